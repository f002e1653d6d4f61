// Marks that a tutorial puts over its board: frames, arrows, numbers that fly. They lie in a layer of their own, so
// that one clear() takes them all away, whatever was moving.
#pragma once
#include <string>
#include <vector>

#include "platform/world/component.h"
#include "platform/world/object.h"

class TutorialMarks : public Component {
public:
    void fields(Fields& f) override;

    void ring(const std::vector<Object*>& around, bool isResult = false);  // blinks; green around a result
    void ring(Object* around, bool isResult = false) { ring(std::vector<Object*>{around}, isResult); }
    void arrow(Object* from, Object* to);  // grows from one to the other
    void fly(const std::string& text, Object* from, Object* to);
    void clear();

private:
    Rect placeOf(const Object& thing) const;  // in this layer
    Object* add(const std::string& name, const char* sprite, Rect place);
};
