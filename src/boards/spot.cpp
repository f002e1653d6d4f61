/*
 * Builds functions that measure when they are called, so none of them keeps an old place. `spotOf`
 * measures one thing; the others wrap spots and can be nested, as each passes on the size of the
 * letters, by which room is reckoned.
 */
#include "boards/spot.h"

#include "platform/show/text.h"
#include "platform/world/object.h"

Spot spotOf(Object* thing) {
    return [thing = Ref<Object>(thing)]() -> Place {
        if (!thing) return {};
        auto text = thing->getBelow<Text>(true);
        Rect box = thing->rect();
        if (text && text->object == thing) {  // what is written, not the room around it
            // A text 60 wide in a box of 200 gives (200 - 60) / 2 - 4 = 66 off each side, so 4
            // stay free beside it.
            const float aside = (box.size().x - sizeOfText(text->text(), text->style()).x) / 2 - 4;
            if (aside > 0) box = {{box.min.x + aside, box.min.y}, {box.max.x - aside, box.max.y}};
        }
        return {thing->toWorld().boundsOf(box), text ? text->style().size * text->object->toWorld().d : 0};
    };
}

Spot together(std::vector<Spot> spots) {
    return [spots = std::move(spots)] {
        Place all;
        for (const Spot& spot : spots) {
            Place part = spot();
            all = {united(all.box, part.box), std::max(all.letters, part.letters)};
        }
        return all;
    };
}

Spot withRoom(Spot spot, float part) {
    return [spot = std::move(spot), part] {
        Place place = spot();
        // Where there is no text `letters` is 0, and nothing is added.
        place.box = place.box.grownBy(place.letters * part);
        return place;
    };
}

Spot inFraction(Spot spot, bool isAbove) {
    return [spot = std::move(spot), isAbove] {
        constexpr float line = 0.08f;    // its frame covers that
        constexpr float around = 0.28f;  // small digits stand free of its round corners
        Place place = withRoom(spot, around)();
        // For letters of 50 that is 14 around, but 4 towards the line.
        const Rect upToLine = withRoom(spot, line)().box;
        (isAbove ? place.box.min : place.box.max).y = isAbove ? upToLine.min.y : upToLine.max.y;
        return place;
    };
}
