// What the games of geometry share: a picture of what is asked with Nib beside it, and help with what is new.
#pragma once
#include "boards/geometry_picture.h"
#include "boards/nib.h"
#include "play/round_game.h"

class GeometryGame : public RoundGame {
public:
    void fields(Fields& f) override;
    void woken() override;

protected:
    static std::string levels(char last);  // "13", as the child has chosen, up to this one
    void ask(Why why) override;
    void describe(Answer& data) const override;
    void show(Do what) override;
    void explainSoon();
    virtual void explainNew() = 0;  // once for each kind of question and each shape
    virtual void shareRoom() = 0;   // between the question and its answers

    Ref<GeometryPicture> picture;
    Ref<Object> panel;
    Ref<Nib> nib;

private:
    void explain();
    void resized(Vec);
};
