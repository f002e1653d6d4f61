// Works out one calculation in columns, over the game that needs its result:
//
//     openWorkout(columnWork("12 × 34"));
//
// The child tries until it is right, then the board closes by itself. Nothing is counted or recorded.
#pragma once
#include <memory>

#include "boards/column/board.h"
#include "boards/keypad.h"
#include "shell/screens.h"

// The sums that this comes to, one after the other: "12×3×5" is 12 × 3, then 36 × 5. None: it can't be written in
// columns. Numbers below zero lose their sign: -3 + 7 is worked out as 7 - 3.
std::vector<ColumnSum> columnWork(const std::string& expression);

struct WorkDone {  // for a question: what is done needn't be done again, as long as the sums stay the same
    std::vector<ColumnSum> sums;
    size_t count = 0;
    size_t of(const std::vector<ColumnSum>& now) const { return sums == now ? count : 0; }
};

// `about` stands above each of them: what is to be solved. Without it the sums that are done stand there.
void openWorkout(const std::vector<ColumnSum>& sums, const std::vector<std::string>& about = {},
                 std::shared_ptr<WorkDone> done = std::make_shared<WorkDone>());
void offerWorkout(Object& button, bool isOffered);  // it grows and shakes when it comes

class WorkoutScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { lay(); }
    void hidden() override;
    bool takesDigits() const override { return true; }
    void onKey(Object* pressed, std::string value);
    void onReplay(Object* pressed);
    Sequence onTable(Object* pressed);  // of the second number
    Sequence onFill(Object* pressed);   // the whole working
    const ColumnEntry& work() const { return entry; }

    std::vector<ColumnSum> sums{{.numbers = {{}, {}}}};
    std::vector<std::string> about;
    size_t now = 0;  // which of them
    std::shared_ptr<WorkDone> finished = std::make_shared<WorkDone>();

private:
    void lay();
    void showBoard();
    bool judgesEachCell() const;
    const ColumnSum& sum() const { return sums[now]; }
    void onHardwareKey(KeyPress key);
    void judge();
    void resume();
    void next();
    void tellAnswer();
    void close();

    Ref<ColumnBoard> board;
    Ref<Keypad> keypad;
    Ref<class Text> title, done;
    Ref<Object> table;
    ColumnEntry entry;
    bool isOpen = false;  // it waits for digits
    double openedAt = 0, judgedAt = 0;
};
