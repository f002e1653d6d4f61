// The games of the youngest: things to count, numbers in order, gaps in rows.
#pragma once
#include "boards/nib.h"
#include "games/counting/clock_board.h"
#include "games/counting/counting_kind.h"
#include "play/round_game.h"

class CountingGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void onGap(Object* gap);          // the child would rather fill this one
    Sequence onDone(Object* button);  // the hands of the clock are set
    Ref<Control> firstControl() const override;
    std::string tutorialScreen() const override;
    void showSolved(Object& page) const override;

    bool tellsReason() const { return kind->tellsReason; }  // below its solution
    const CountingBoard& shownBoard() const { return *board; }
    const std::vector<CountingQuestion>& questions() const { return tasks; }  // of this round
    const CountingQuestion& asked() const { return tasks.at(state().question); }

protected:
    int generate() override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    bool lastBlank() const override { return state().blank + 1 >= static_cast<int>(board->answers().size()); }
    RoundRules rules() const override;
    void show(Do what) override;
    Object* answerPlace() const override {
        if (hands) return hands->object;
        return state().choices ? RoundGame::answerPlace() : board->gapAt(state().blank);
    }

private:
    void dealOptions();
    void showHint();
    void writeTyped();
    static void showFaint(Object& gap, const std::string& answer);
    void shareRoom();
    void placeNib();
    void resized(Vec) { after(0, &CountingGame::placeNib); }  // when the board has its new place

    std::vector<CountingQuestion> tasks;
    Ref<Object> boards, done;
    Ref<Text> title;
    Ref<CountingBoard> board;
    Ref<ClockBoard> hands;  // none: there are answers to choose from
    Ref<Nib> nib;
    const CountingKind* kind = nullptr;
    bool isNewToChild = false;  // then the first question shows faintly what belongs in its gaps
};
