// What can be seen: pictures, texts and drawings, each filling its object's rectangle.
#pragma once
#include "platform/draw/list.h"
#include "platform/motion/tween.h"
#include "platform/show/scene.h"
#include "platform/world/component.h"

class Graphic : public Component {
public:
    void fields(Fields& f) override;
    virtual bool covers(Vec) const { return true; }  // whether a finger at this place, in its own units, meets it

    Colour colour() const { return tint; }
    void setColour(Colour colour);
    void setAlpha(int alpha) { setColour(tint.withAlpha(alpha)); }
    void setGrey(bool grey);
    bool takesTaps = true;

    static const TweenProperty colourProperty, alphaProperty;

protected:
    Colour tint;
    bool grey = false;
};

class Image : public Graphic {
public:
    void fields(Fields& f) override;
    void addTo(View& view) override;
    float preferredWidth() const override;
    float preferredHeight(float width) const override;

    const Sprite& sprite() const { return shape; }
    void setSprite(const Sprite& sprite);
    void setLook(const SpriteLook& look);  // sliced, tiled, filled in part
    const SpriteLook& look() const { return manner; }
    void setFill(float amount);

    static const TweenProperty fillProperty;

private:
    Sprite shape;
    SpriteLook manner;
    bool flips = false;  // looks the other way where everything is mirrored: an arrow, an animal
};

class Drawing : public Graphic {  // lines and areas made by code, around the middle of its object
public:
    void fields(Fields& f) override {
        Graphic::fields(f);
        f.state("shape", shape);
    }
    void addTo(View& view) override;
    void setShape(Shape shape);

private:
    std::shared_ptr<const Shape> shape;
};

// --- what changes how everything below is seen ---

class Fade : public Component {
public:
    void fields(Fields& f) override;
    void frameView(View& view) override;
    float alpha() const { return part; }
    void setAlpha(float alpha);
    void setTakesTaps(bool takes);

    static const TweenProperty alphaProperty;

private:
    float part = 1;
    bool takesTaps = true;
};

class Cut : public Component {  // at the edges of its object
public:
    void fields(Fields& f) override;
    void frameView(View& view) override;
    float edge = 0;  // how far things may reach over
    float side = 0;  // and further to the left and right
};

class Layer : public Component {  // lies above or below others whatever the tree says; not cut by what is around it
public:
    void fields(Fields& f) override;
    void frameView(View& view) override;
    int height() const { return order; }
    void setHeight(int order);

private:
    int order = 1;
};

TweenHandle fadeTo(Graphic* graphic, float alpha, float seconds);  // 0 to 1
TweenHandle fadeTo(Fade* group, float alpha, float seconds);
TweenHandle colourTo(Graphic* graphic, Colour colour, float seconds);
TweenHandle fillTo(Image* image, float amount, float seconds);
