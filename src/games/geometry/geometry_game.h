// Geometry: which line or angle is this, how wide is the angle, how large the figure?
#pragma once
#include "boards/geometry_picture.h"
#include "boards/nib.h"
#include "boards/steps/lines_board.h"
#include "games/geometry/answered.h"
#include "platform/show/text.h"
#include "play/round_game.h"
#include "play/workout/workout.h"
#include "questions/forms/forms.h"

class GeometryGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    void onProtractor(Object* pressed);
    void onTurn(Object* pressed, float degrees);
    std::string answerLine(int question) const override;
    void drawAnswer(int question, Object& line) const override;
    bool offersAnswerTypes() const override;
    void onSigns(Object* pressed);  // signs between numbers fill themselves, or not
    Sequence onShapeInfo(Object* pressed);
    const StepEntry& work() const { return entry; }
    const GeometryQuestion& asked() const { return figures.at(state().question); }
    std::vector<GeometryQuestion> figures;  // of this round
    std::string tutorialScreen() const override;

protected:
    int generate() override;
    void ask(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    std::string keyMeant(const std::string& sign) const override;
    bool startsWithChoices() const override;
    RoundRules rules() const override;
    std::string entered() const override;
    std::string stored(int question) const override { return FigureForm::write(figures.at(question)); }
    void describe(Answer& data) const override;
    void show(Do what) override;
    void writeRight() override;
    Object* answerPlace() const override {
        return state().choices ? RoundGame::answerPlace() : steps->cell(entry.row(), entry.box());
    }
    std::vector<ColumnSum> workNow() const override;  // what gives the numbers of this row

private:
    FigureAnswer answerTo(int question) const;
    void dealOptions();
    void showWork();
    void showRows();
    std::string hintKind() const;
    void dress(Object& option, const std::string& value) const;
    void shareRoom();
    void showTools();
    void helpWithQuestion();  // once for each kind of question and each shape
    void resized(Vec) { shareRoom(); }

    Ref<GeometryPicture> figure;
    Ref<Object> panel, answerRow, answer, protractor, turners, signs, shapeInfo, workout;
    Ref<Text> formulaLetter;
    Ref<Nib> nib;
    Ref<LinesBoard> steps;
    StepEntry entry;
    bool isFirstTime = false;
};
