// Which line or angle is this, and how wide is the angle?
#pragma once
#include "games/geometry/geometry_game.h"
#include "questions/forms/line.h"

enum class LineKind { Lines, Angles };  // of the ways to play

class LineGame : public GeometryGame {
public:
    void fields(Fields& f) override;
    void onProtractor(Object* pressed);
    void onTurn(Object* pressed, float degrees);
    std::string tutorialScreen() const override { return "LineTutorial"; }
    const LineQuestion& asked() const { return questions.at(state().question); }

protected:
    int generate() override;
    void ask(Why why) override;
    RoundRules rules() const override;
    std::string entered() const override;
    std::string stored(int question) const override { return LineForm::write(questions.at(question)); }
    void explainNew() override;
    void shareRoom() override;

private:
    void dress(Object& option, const std::string& value);
    void showTools();
    void putAway();  // the protractor

    Ref<Object> protractor, turners;
    std::vector<LineQuestion> questions;        // of this round
    std::map<std::string, LineQuestion> drawn;  // angles to choose from, by their degrees
};
