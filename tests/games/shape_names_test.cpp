// The names of two joined shapes can be read, wherever their figure stands.
#include "boards/geometry_picture.h"
#include "engines/every_figure.h"
#include "game_player.h"
#include "games/geometry/formula.h"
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
            for (const char* name : {"A1", "A2"})
                EXPECT_GE(picture->spot(name)().letters / object->toWorld().d, 23.9f) << name;
        });
    }
}
