// Everything that screens are made of, on one sheet: to see at a glance whether it still looks right.
#include "platform/effects/page.h"
#include "platform/effects/sparks.h"
#include "platform/show/graphic.h"
#include "platform/show/snapshot.h"
#include "platform/world/object.h"
#include "shell/screens.h"
#include "shell/topics.h"

class GalleryScreen : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("lines", lines);
        f("areas", areas);
        f("page", page);
        f("sparks", sparks);
        f("turn", &GalleryScreen::turn);
        f("burst", &GalleryScreen::burst);
        f("pie", pie);
        f("cutPie", &GalleryScreen::cutPie);
    }
    // Fills the sheet with one of each shape: lines, dots, a curve and an arc in one drawing,
    // filled areas in the other. cutPie() doesn't look at its argument, so it can be called
    // without a button.
    void started() override {
        Shape line, area;
        line.line({{-130, -30}, {-100, 30}, {-70, -30}}, 8).dots({{-50, -30}, {-20, 30}, {10, -30}}, 8, 14);
        line.curve({{30, -30}, {55, 25}, {80, -25}, {105, 30}}, 8).arc({150, 0}, 30, 20, 300, 8);
        area.disc({-110, 0}, 30).sector({-40, 0}, 30, 0, 250).ring({35, 0}, 26, 10);
        area.polygon({{90, -30}, {150, -30}, {165, 15}, {120, 32}, {80, 10}});
        lines->setShape(std::move(line));
        areas->setShape(std::move(area));
        cutPie(nullptr);
    }

private:
    void turn(Object*) {
        // The snapshot is taken before the page begins to turn, so that the page shows the sheet
        // as it was.
        page->show(snapshotOf(*page->object->parent()));
        turnPage(page, 0.8f);
    }
    void burst(Object*) { sparks->burst(); }

    // One pie in two to ten wedges, each in a topic's colour.
    void cutPie(Object*) {
        // From 1 at the start to 2, then up to 10 and back to 2. topics() has to hold at least ten
        // entries, as each wedge takes its colour by index.
        pieces = pieces == 10 ? 2 : pieces + 1;
        // The old wedges go first, or the new ones would lie among them.
        destroyChildren(pie);
        const float part = 360.f / static_cast<float>(pieces);
        for (int i = 0; i < pieces; ++i) {
            auto wedge = Object::make("Wedge_" + std::to_string(i), pie)->add<Drawing>();
            // Wedges start at 90 degrees and go down. With four pieces, each part is 90: the first
            // spans 0 to 90, the second -90 to 0, the last -270 to -180.
            wedge->setShape(std::move(
                Shape().sector({}, 44, 90 - part * static_cast<float>(i + 1), 90 - part * static_cast<float>(i))));
            wedge->setColour(topics()[i].face);
        }
    }
    int pieces = 1;
    Ref<Object> pie;
    Ref<Drawing> lines, areas;
    Ref<TurningPage> page;
    Ref<Sparks> sparks;
};
static Registered<GalleryScreen> registered;
