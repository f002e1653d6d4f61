// A window on something larger: it follows the finger, runs on when it is let go, and comes back at its ends. What fits
// isn't scrolled; where there is more above or below, a thin bar at its side says so. When the screen has turned, it
// goes back to where it was brought before. The content hangs in the window; give the window a Cut.
#pragma once
#include "platform/input/receiver.h"

class ScrollView : public Receiver {
public:
    void fields(Fields& f) override;
    void woken() override;
    int order() const override { return 200; }  // a turned screen lays out the content first
    void frame() override;
    bool needsFrames() const override { return runs; }
    bool isRunning() const override;  // so that it can be seen
    bool wantsDrag(const Touch& touch, Vec way) override;
    void dragBegan(const Touch& touch) override;
    void dragged(const Touch& touch) override;
    void dragEnded(const Touch& touch) override;
    void pressed(const Touch&) override { stop(); }
    void released(const Touch&) override { comeBack(); }
    bool wheeled(Vec steps) override;

    Vec position() const;  // 0, 0 is the start: left and top; 1, 1 the end
    void setPosition(Vec position);
    void show(const Object& part);  // scrolls just as far as needed
    Vec offset() const;             // how far it has gone
    void glideFrom(Vec offset);     // to where it was just brought: a row that comes into view would jump
    float partSeen() const;         // of its height: 1 shows all
    bool wholeRows = false;         // rests where one of the content's children begins, so that none is cut at the top
    Handler moved;                  // after every change of the position
    Vec kept;                       // the position that it goes back to when the screen has turned

private:
    std::vector<float> rowOffsets() const;  // that bring a child of the content to the top
    Vec room() const;                       // how far the content can go
    Vec offsetFor(const Object& part) const;
    Vec restFrom(Vec offset) const;  // the nearest within its ends, and not within a row
    void setOffset(Vec offset);
    void keepPlace();
    bool isLedBy(const Touch& touch) const;  // of several fingers the last one leads: a thumb may rest there
    void stop();
    void comeBack();  // to its rest
    void resized(Vec);
    void goBack();
    Ref<Object> content;
    Ref<const Object> keptPart;  // what is to be seen there
    bool across = false, down = true;
    bool runs = false;    // by itself, after it was let go
    bool glides = false;  // to where it rests
    Vec speed;            // in units a second
    float restsAt = 0;    // with whole rows, or as it glides
    double movedAt = 0;
};
