// The painter alone: 600 things, of which 200 texts.
#include <benchmark/benchmark.h>

#include "platform/draw/screen.h"

namespace {
// Lays out 200 cells in ten columns and twenty rows, made for 640 x 1136 at scale 1. Cell 37 is in
// column 7, row 3, so its corner is (7 * 62 + 12, 3 * 55 + 20) = (446, 185).
DrawList busyList(float scale) {
    DrawList list;
    for (int i = 0; i < 200; ++i) {
        Vec corner = Vec{static_cast<float>(i % 10) * 62 + 12, static_cast<float>(i / 10) * 55 + 20} * scale;
        // The box counts y upwards, the pixels downwards, hence -scale: the box's top at y = 50
        // lands on corner.y.
        DrawItem cell{.toPixels = {scale, 0, 0, -scale, corner.x, corner.y + 50 * scale}, .box = {{0, 0}, {56, 50}}};
        cell.sprite = Sprite::named("cell");
        cell.look.mode = SpriteLook::Sliced;
        DrawItem star = cell, text = cell;
        star.sprite = Sprite::named("star");
        star.box = {{2, 2}, {18, 18}};
        // text began as a copy of cell, so its sprite has to go.
        text.sprite = {};
        text.text = TextLayout::make(std::to_string(i * 7), {.bold = true, .size = 30}, text.box.size());
        list.items.insert(list.items.end(), {cell, star, text});
    }
    return list;
}

void PaintedAnew(benchmark::State& state) {
    int width = static_cast<int>(state.range(0)), height = static_cast<int>(state.range(1));
    DrawList list = busyList(static_cast<float>(width) / 640);
    Screen screen(width, height);
    for (auto _ : state) {
        // The list stays the same from pass to pass, so everything is called for anew before each
        // paint.
        screen.paintAll();
        screen.paint(list);
    }
}
BENCHMARK(PaintedAnew)->Args({640, 1136})->Args({1600, 2560})->UseRealTime()->Unit(benchmark::kMillisecond);

void OneCellBlinks(benchmark::State& state) {
    DrawList list = busyList(1);
    Screen screen(640, 1136);
    // The first full paint stays outside the timing.
    screen.paint(list);
    for (auto _ : state) {
        // Three items belong to each cell, so 300 is the box of cell 100. Flipping the top bit of
        // its alpha makes each pass differ from the one before: 255, 127, 255.
        list.items[300].colour.a ^= 0x80;
        screen.paint(list);
    }
}
BENCHMARK(OneCellBlinks)->Unit(benchmark::kMillisecond);
}  // namespace
