#include <algorithm>

#include "platform/world/object.h"
#include "platform/world/world.h"

namespace {
// On the frame of a popup: a card is no taller than its list needs. If the list needs more than there is, the card ends
// within a row, so that one sees that more follows.
//
//     <change name="Frame" ShortCard.list="Grid"/>
class ShortCard : public Component {
public:
    void fields(Fields& f) override { f("list", list); }
    void woken() override { world().onResize.subscribe(this, &ShortCard::resized); }
    void started() override { trim(); }
    int order() const override { return 100; }  // when the list is filled

private:
    void resized(Vec) { after(0, &ShortCard::trim); }  // when the frame has its full size again
    void trim() {
        float room = list->parent()->size().y, wanted = list->preferredHeight(list->size().x) * list->scale().y;
        if (wanted > room) wanted = withinRow(room);
        if (wanted < room) object->setSizeDelta(object->sizeDelta() - Vec{0, room - wanted});
    }
    float withinRow(float room) const {
        constexpr float leastPart = 0.3f, mostPart = 0.5f;
        float last = 0;
        for (const Object* row : list->children()) {
            const Rect box = row->rect();
            const float top = (list->rect().max.y - row->position().y - box.max.y) * list->scale().y;
            const float height = box.height() * list->scale().y;
            if (row->isActive() && top + height * leastPart <= room)
                last = std::max(last, std::min(room, top + height * mostPart));
        }
        return last > 0 ? last : room;
    }
    Ref<Object> list;
};
Registered<ShortCard> registered;
}  // namespace
