// The names of two joined shapes can be read, wherever their figure stands.
#include <map>

#include "boards/geometry_picture.h"
#include "engines/every_figure.h"
#include "game_player.h"
#include "games/geometry/formula.h"
#include "games/geometry/lessons.h"
#include "platform/world/world.h"

TEST(ShapeNames, HaveRoomInEveryFigure) {
    GamePlayer game;
    Object* object = Object::make("Figure", world().root());
    auto picture = object->add<GeometryPicture>();
    for (Vec room : {Vec{512, 286}, Vec{420, 280}, Vec{528, 210}}) {
        object->setSize(room);
        forEveryFigure(2, [&](const Figure& shape) {
            if (shape.isPerimeter || shape.shapeCount() < 2) return;
            const auto rows = formulaRows(shape);
            picture->showFigure(shape, FigureValues::Worked);
            picture->nameShapes(shapeNames(shape, rows, static_cast<int>(rows.size())));
            // Divided by the scale from the figure to the world, the size of the letters is in the
            // figure's own units, so the limit does not depend on the size of the window.
            for (const char* name : {"A1", "A2"})
                EXPECT_GE(picture->spot(name)().letters / object->toWorld().d, 23.9f) << name;
        });
    }
}

// While a film explains one shape after the other, letters come and go, but neither a value nor a name moves.
TEST(Figures, StandStillWhileLettersChange) {
    GamePlayer game;
    Object* object = Object::make("Figure", world().root());
    auto picture = object->add<GeometryPicture>();
    object->setSize({512, 286});
    forEveryFigure(2, [&](const Figure& shape) {
        if (shape.isPerimeter || shape.shapeCount() < 2) return;
        // The first set has no letters, then comes one for each of the two shapes, so sets 0, 1
        // and 2 are turned through below.
        std::vector<GeometryPicture::Letters> sets{{}};
        for (int part : {1, 2}) {
            sets.emplace_back();
            // A letter that belongs to several places is written at the first of them.
            for (const auto& [letter, places] : formulaLetters(shape, part)) sets.back()[places.front()] = letter;
        }
        const auto rows = formulaRows(shape);
        picture->showFigure(shape, FigureValues::Worked, sets);
        picture->nameShapes(shapeNames(shape, rows, static_cast<int>(rows.size())));
        std::map<std::string, Rect> first;
        for (size_t set = 0; set < sets.size(); ++set) {
            picture->turnToLetters(set);
            for (const char* place : {"1", "2", "3", "4", "5", "6", "7", "8", "D1", "D2", "R", "A1", "A2"}) {
                // try_emplace keeps the box seen with the first set and hands it back for the
                // later ones. A box may change its size with its text, but it must still cover the
                // centre of the first; a place that is empty now is passed over.
                const Rect now = picture->spot(place)().box, &before = first.try_emplace(place, now).first->second;
                EXPECT_TRUE(now.isEmpty() || now.contains(before.centre())) << place;
            }
        }
    });
}

TEST(Figures, NeedNoRoom) {
    GamePlayer game;
    auto picture = Object::make("Figure", world().root())->add<GeometryPicture>();
    forEveryFigure(2, [&](const Figure& shape) {
        for (Vec room : {Vec{}, Vec{5, 5}}) {
            picture->object->setSize(room);
            // Without room no value is written at place 1, though the second set has a letter for
            // it.
            picture->showFigure(shape, FigureValues::Worked, {{}, {{"1", "a"}}});
            EXPECT_TRUE(picture->valueAt("1").empty());
        }
    });
}

// In a narrow triangle, a line already leads from its height to "h = 8.7 ft".
TEST(ShapeNames, LeadToTheirShapeApartFromOtherLines) {
    GamePlayer game;
    const Segment height{{120, 40}, {0, 40}};
    // At y = 40 the triangle reaches from about -28 to 28, too narrow for the name, which must
    // then stand outside with a pointer of its own.
    const Vec left{-50, 0}, right{50, 0}, top{0, 90};
    const ShapeNames names{.shapes = {{left, right, top, left}},
                           .lines = {{left, right, top, left}, {{0, 0}, top}, {height.from, height.to}},
                           .texts = {{{125, 25}, {240, 55}}},
                           .pointers = {height},
                           .room = {512, 286}};
    const auto place = names.placeOf(0, "A2 = 43.5");
    ASSERT_TRUE(place && place->pointer);
    const Vec end = place->pointer->to;
    EXPECT_GE((end - height.to).length(), 18);
    // The line tested is the pointer of the height, made longer by 5 at its start and by 6 beyond
    // its end.
    EXPECT_FALSE(cross(*place->pointer, {{125, 40}, {-6, 40}}));  // nor its dot
}
