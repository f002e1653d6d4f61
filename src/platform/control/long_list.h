// A list of any length in a ScrollView: only the lines in view have objects, and these are used again. It is the
// content of the view and as high as all its lines together. A line stretches across it and hangs from its top.
#pragma once
#include <functional>

#include "platform/world/component.h"
#include "platform/world/object.h"

class LongList : public Component {
public:
    using Fill = Callback<Object*, int>;       // a line's object, and its number
    using Height = std::function<float(int)>;  // of a line, as wide as the list is now
    void fields(Fields& f) override;
    void woken() override;

    void show(size_t count, Height heightOf, Fill fill);  // from its start
    const Object& model() const { return *line; }         // of all lines
    Ref<Object> lineAt(int number) const;                 // none: it isn't in view
    int numberOf(const Object& part) const;               // of the line that it is in; -1: in none

private:
    void look();
    int numberAt(float down) const;  // of the line that lies there
    void resized(Vec) { after(0, &LongList::layOutAgain); }
    void layOutAgain();
    void measure();
    void put(int number);
    void seat(Object* shown, int number);
    Ref<Object> line;
    Ref<class ScrollView> window;
    std::vector<float> tops{0};  // and the end of the last one
    Height heightOf;
    Fill fill;
    std::map<int, Ref<Object>> inView;
    std::vector<Ref<Object>> spare;
};
