// A popup on which a child works out one operation of a larger question in columns: "SubGameplayOfOperators". It counts
// and records nothing; when all is right it closes by itself.
#pragma once
#include "play/column/board.h"
#include "play/keypad.h"
#include "shell/stack.h"

// The sums that this comes to, one after the other: "12×3×5" is 12 × 3, then 36 × 5. None: it can't be written in
// columns.
std::vector<ColumnSum> columnWork(const std::string& expression);

void openWorkout(const std::vector<ColumnSum>& sums);

class SubGameplayOfOperators : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;
    void hidden() override;
    void setSums(std::vector<ColumnSum> sums);

    void onKey(Object* pressed, std::string value);
    void onReplayButtonClick(Object* pressed);
    void onFillButtonClick(Object* pressed);  // shows the whole work
    Sequence onTableButtonClick(Object* pressed);
    const ColumnEntry& work() const { return entry; }

private:
    void lay();
    void judge();
    void again();  // what was right stays
    void next();
    void onHardwareKey(KeyPress key);
    Ref<ColumnBoard> board;
    Ref<Keypad> keypad;
    Ref<class Text> question;
    Ref<Object> table;
    std::vector<ColumnSum> sums;
    size_t current = 0;
    ColumnEntry entry;
    bool isOpen = false;
    double openedAt = 0;
};
