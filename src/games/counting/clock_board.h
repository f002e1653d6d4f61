// A clock to read, and one whose hands the child turns.
#pragma once
#include "games/counting/counting_board.h"
#include "platform/control/control.h"

class ClockBoard : public CountingBoard {
public:
    void fields(Fields& f) override;
    void ask(int gap) override;
    void write(int gap, const std::string& answer, bool right) override;
    std::vector<std::string> wrongAnswers(int gap, int optionCount) const override;
    Object* solved() const override;

    bool isSet() const { return sets; }  // by the child, to the written time
    std::string time() const;            // that the hands show: "07:45"
    void showHow();                      // until the child turns a hand
    void pointOut();                     // where the hands belong
    Ref<Control> shortHand() const { return clock->find("Hour")->get<Control>(); }
    void leadKeys(Control& done) const;  // from the short hand over the long one to there

protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    void countMinutes(Object& face) const;
    Ref<Object> model, clock, written;
    bool sets = false;
    ClockTime asked;
};

// Follows a finger, in steps. By keys, Left and Right turn it by a quarter of an hour, or five minutes; Enter by one
// number of the clock. Each hand turns alone.
class ClockHand : public Control {
public:
    void fields(Fields& f) override;
    bool wantsDrag(const Touch&, Vec) override { return true; }
    void pressed(const Touch& touch) override;
    void dragBegan(const Touch& touch) override { dragged(touch); }
    void dragged(const Touch& touch) override;
    void clicked(const Touch&) override {}
    void submit() override { turn(object->rotation() - 30); }
    bool editsWith(const KeyPress& key) override;

private:
    void turn(float degrees);
    float distanceTo(Vec inWorld) const;
    float step = 30;  // degrees
    Ref<ClockHand> moved;
};
