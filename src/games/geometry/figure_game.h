// How large is the figure? Its area or its perimeter is chosen, or worked out from the formula.
#pragma once
#include "boards/steps/board.h"
#include "games/geometry/geometry_game.h"
#include "platform/show/text.h"
#include "play/workout/workout.h"
#include "questions/forms/figure.h"

enum class FigureKind { Area, Perimeter };  // of the ways to play

class FigureGame : public GeometryGame {
public:
    FigureGame() { signsFillAtFirst = false; }  // a formula is written whole
    void fields(Fields& f) override;
    void onSigns(Object* pressed);  // signs between numbers fill themselves, or not
    Sequence onShapeInfo(Object* pressed);
    const StepEntry& work() const { return entry; }
    const Figure& asked() const { return figures.at(state().question); }
    std::vector<StepRow> solution() const;  // that goes on from what the child has written
    std::string tutorialScreen() const override;

protected:
    int generate() override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    std::string keyMeant(const std::string& sign) const override;
    RoundRules rules() const override;
    std::string stored(int question) const override { return FigureForm::write(figures.at(question)); }
    std::string slipOnTheWay() const override { return ::slipOnTheWay(entry); }
    void show(Do what) override;
    void writeRight() override;
    Object* answerPlace() const override {
        return state().choices ? RoundGame::answerPlace() : steps->cell(entry.row(), entry.box());
    }
    std::vector<ColumnSum> workNow() const override;  // what gives the numbers of this row
    void explainNew() override;
    void shareRoom() override;

private:
    void showWork();
    void showRows();
    std::string hintKind() const;

    Ref<Object> answerRow, answer, signs, shapeInfo, workout;
    Ref<Text> formulaLetter;
    Ref<LinesBoard> steps;
    StepEntry entry;
    std::vector<Figure> figures;  // of this round
    bool isFirstTime = false;
};
