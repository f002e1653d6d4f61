/*
 * Paints small scenes in memory and checks the pixels, the order of letters and the measured
 * sizes, without stored reference images. Most tests compare two ways to one result: repainting
 * changes against painting afresh, a whole row against single pixels, a growing sprite against one
 * drawn at its final size. Scenes are placed with at() on a square screen of side pixels, and
 * random ones are built from anything(). The last but one test instead ends a whole process while
 * a drawing is under way.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <numeric>

#include "platform/data/random.h"
#include "platform/draw/rows.h"
#include "platform/draw/screen.h"

namespace {
constexpr int side = 240;

// Units from the lower left corner of the screen.
Affine at(Vec place, float degrees = 0, float scale = 1) {
    // Read from the right: scale, turn, move, then turn y over, because pixel rows count
    // downwards. A place at y = 10 thus lands at pixel height 230.
    return Affine{1, 0, 0, -1, 0, side} * Affine::translation(place) * Affine::rotation(degrees) *
           Affine::scaling({scale, scale});
}

DrawItem anything() {
    auto any = [](int from, int to) { return static_cast<float>(chance().between(from, to)); };
    // Two items in three stand upright, the others are turned by whole degrees. Scales run from
    // 0.5 to 1.5, and the colour is often translucent, so a wrong painting order or a region
    // painted twice would show.
    DrawItem item{
        .toPixels = at({any(0, side), any(0, side)}, chance().between(0, 2) ? 0 : any(0, 359), any(5, 15) / 10),
        .box = {{-30, -20}, {30, 20}},
        .colour = Colour{200, 90, 40}.withAlpha(chance().between(60, 255))};
    switch (chance().between(0, 4)) {
        case 0: item.sprite = Sprite::named("cell"), item.look.mode = SpriteLook::Sliced; break;
        case 1:
            item.sprite = Sprite::named("star"), item.look.fill = SpriteLook::Clockwise, item.look.amount = .6f;
            break;
        case 2: item.shape = std::make_shared<Shape>(Shape().ring({5, 5}, 25, 6).line({{-40, 0}, {40, 9}}, 5)); break;
        case 3:
            item.text = TextLayout::make("7<size=90>8</size>", {.outline = {255, 255, 255}, .shadow = {0, 0, 0, 90}},
                                         item.box.size());
            break;
        default: break;
    }
    return item;
}
}  // namespace

TEST(Draw, aTurnedClipCutsAtItsEdgesAndInsideTheOuterOne) {
    Affine turned = at({120, 120}, 30);
    Rect inner{{-80, -30}, {80, 30}};
    // The item's clip is an index into clips, and the last field of the second clip names the
    // first as its outer one. Black may therefore appear only inside the turned rectangle and from
    // x = 60 on.
    DrawList list{.items = {{.toPixels = at({}), .box = {{0, 0}, {side, side}}, .colour = {0, 0, 0}, .clip = 1}},
                  .clips = {{at({}), {{60, 0}, {side, side}}}, {turned, inner, 0}}};
    Screen screen(side, side, {255, 255, 255});
    screen.paint(list);
    int wrong = 0;
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Takes the pixel's centre back into the clip's own coordinates, where the turned edge
            // is a plain rectangle. Centres within 0.01 of that edge are skipped below, since
            // rounding may decide them either way.
            Vec point = turned.inverse()({static_cast<float>(x) + .5f, static_cast<float>(y) + .5f});
            if (inner.grownBy(.01f).contains(point) != inner.grownBy(-.01f).contains(point)) continue;  // on the edge
            wrong += (screen.picture().at(x, y).r == 0) != (x >= 60 && inner.contains(point));
        }
    EXPECT_EQ(wrong, 0);
}

TEST(Draw, paintingOnlyWhatChangedLooksLikePaintingAll) {
    DrawList list;
    for (int i = 0; i < 12; ++i) list.items.push_back(anything());
    Screen kept(side, side);
    for (int turn = 0; turn < 60; ++turn) {
        // The list has 12 items after every change, as the second kind of change adds one for the
        // one it erases, so 0 to 11 is a valid range on each turn.
        auto place = list.items.begin() + chance().between(0, 11);
        if (turn % 3 == 0)
            *place = anything();
        else if (turn % 3 == 1)
            list.items.erase(place), list.items.push_back(anything());
        else
            place->toPixels = at({static_cast<float>(turn * 4), 100}, 0, 1.3f);
        // The kept screen may show a rough picture first, so it is painted until it no longer asks
        // for a sharper one. Only then is it fair to compare it with the fresh screen.
        kept.paint(list);
        while (kept.wantsSharper()) kept.paint(list);
        Screen fresh(side, side);
        fresh.paint(list);
        int most = 0;
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x) {
                Colour one = kept.picture().at(x, y), other = fresh.picture().at(x, y);
                most =
                    std::max({most, std::abs(one.r - other.r), std::abs(one.g - other.g), std::abs(one.b - other.b)});
            }
        // Stops at the first bad turn, because later turns build on the same kept picture and
        // would only repeat the fault.
        ASSERT_LE(most, 1) << "after change " << turn;  // turned sprites round a little differently
    }
}

TEST(Draw, aSpriteStretchedWholeAndSlicedToOneSizeAreTwoPictures) {
    auto painted = [](SpriteLook::Mode mode) {
        // Sprite, place and size are equal in both calls, so a stored picture looked up by those
        // alone would wrongly serve both modes.
        DrawItem card{.toPixels = at({10, 10}), .box = {{0, 0}, {210, 90}}, .sprite = Sprite::named("card")};
        card.look.mode = mode;
        Screen screen(side, side);
        screen.paint({.items = {card}});
        return screen.picture().pixels;
    };
    EXPECT_NE(painted(SpriteLook::Whole), painted(SpriteLook::Sliced));
}

TEST(Draw, mixedDirectionsStandInTheOrderTheyAreReadIn) {
    struct Case {
        const char* text;
        bool rightToLeft;
        std::vector<int> fromLeft;  // letters in reading order
    };
    // In the first case the letters د and و are numbers 3 and 4 and the digits 6 and 7. From the
    // left one sees "ab ", then 12 in its usual order, a space, and the two letters reversed: 0 1
    // 2 6 7 5 4 3. No-break spaces hold a sum together from left to right, and the mark U+200E in
    // the last case makes the line run from the left despite rightToLeft.
    for (const Case& each :
         {Case{"ab دو 12", false, {0, 1, 2, 6, 7, 5, 4, 3}}, Case{"دو 12 ab", true, {3, 4, 5, 6, 7, 2, 1, 0}},
          Case{"12+3", true, {0, 1, 2, 3}}, Case{"9 = دو", true, {5, 4, 3, 2, 1, 0}},
          Case{"دو (1, 2) = 2", true, {3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 2, 1, 0}},
          Case{"1\u00A0+\u00A02  3", true, {7, 6, 5, 0, 1, 2, 3, 4}},
          Case{"دو، 2، 3 PM", true, {7, 8, 9, 10, 6, 5, 4, 3, 2, 1, 0}},
          Case{"9 دو \u200E2", true, {0, 1, 3, 2, 4, 5, 6}}}) {
        auto layout = TextLayout::make(each.text, {.rightToLeft = each.rightToLeft}, {600, 50});
        std::vector<int> order(layout->letterCount());
        std::iota(order.begin(), order.end(), 0);
        // Sorts the letter numbers by where their centres stand, which gives the order seen from
        // the left. This works only while the text stays on one line, hence the wide room.
        std::ranges::sort(order, {}, [&](int letter) { return layout->letter(letter).centre().x; });
        EXPECT_EQ(order, each.fromLeft) << each.text;
    }
}

TEST(Draw, wrappedLinesFitTheirRoom) {
    const char* text = "Which number is three times as large as twenty-one?";
    for (float width : {150.f, 260.f, 400.f}) {
        auto layout = TextLayout::make(text, {.size = 30}, {width, 400});
        EXPECT_GT(layout->lineCount(), 1);
        EXPECT_LE(layout->bounds().width(), width + .5f);
        EXPECT_LE(sizeOfText(text, {.size = 30}, width).x, width + .5f);
    }
}

TEST(Draw, ALongWordPartsWithAHyphenOnlyWhereItMust) {
    const char *whole = "Kreisdiagramm", *soft = "Kreis\u00ADdiagramm";
    const TextStyle style{.size = 30};
    EXPECT_FLOAT_EQ(sizeOfText(soft, style).x, sizeOfText(whole, style).x);
    EXPECT_EQ(TextLayout::make(soft, style, {400, 100})->glyphs().size(), std::string(whole).size());
    // The room just holds the second part, so the word must break at its soft hyphen. Unbroken it
    // has 13 glyphs and the soft hyphen takes no width; broken it has 14, as the hyphen becomes
    // visible.
    auto parted = TextLayout::make(soft, style, {sizeOfText("diagramm", style).x + 1, 100});
    EXPECT_EQ(parted->lineCount(), 2);
    EXPECT_EQ(parted->glyphs().size(), std::string(whole).size() + 1);
    EXPECT_EQ(sizeOfText(soft, style, 1).x, sizeOfText("diagramm", style).x);
}

TEST(Draw, OneOrTwoLettersStayWithTheirHyphen) {
    const TextStyle style{.size = 30};
    // A room of width 1 forces every permitted break, so an unchanged size proves that there is
    // none in these words. "peut-être" does break, and its wider part "peut-" sets the width.
    for (const char* whole : {"reste-t-il", "écris-la", "s-a", "i-type"})
        EXPECT_EQ(sizeOfText(whole, style, 1), sizeOfText(whole, style)) << whole;
    EXPECT_EQ(sizeOfText("peut-être", style, 1).x, sizeOfText("peut-", style).x);
}

// Where many neighbours are alike, a row takes a short cut.
TEST(Draw, AGrownPictureLooksTheSameInOneGoAndPixelByPixel) {
    Picture picture(60, 6);
    // Every 23 pixels a run of 14 equal ones, 15 in odd rows, gives way to translucent ones. The
    // samples so cross both long even stretches and borders that differ between neighbouring rows.
    for (int y = 0; y < 6; ++y)
        for (int x = 0; x < 60; ++x)
            picture.row(y)[x] = x % 23 < 14 + y % 2 ? 0xff3060c0 : premultiplied({200, 90, 40, 128});
    for (float step : {.4f, .9f, 1.f, 1.4f, 1.6f}) {
        // Keeps the samples inside the picture's 60 columns: starting at 2.3, they advance by no
        // more than about 56.
        const int count = static_cast<int>(56 / step);
        std::vector<std::uint32_t> together(count, 0xffffffff), apart = together;
        sampleRow(together.data(), picture, {2.3f, 2.7f}, {step, 0}, count, {}, false);
        for (int i = 0; i < count; ++i)
            sampleRow(&apart[i], picture, {2.3f + step * static_cast<float>(i), 2.7f}, {step, 0}, 1, {}, false);
        int farthest = 0;  // the steps are rounded a little differently
        for (int i = 0; i < count; ++i)
            for (int shift : {0, 8, 16, 24})
                farthest = std::max(farthest, std::abs(static_cast<int>(together[i] >> shift & 255) -
                                                       static_cast<int>(apart[i] >> shift & 255)));
        EXPECT_LE(farthest, 2) << step;
    }
}

TEST(Draw, WhatGrowsKeepsItsCorners) {
    auto paint = [](Screen& screen, float scale) {
        DrawItem card{.toPixels = at({40, 120}),
                      .box = {{-30, -110}, {30, 110}},
                      .colour = {0, 0, 0},
                      .sprite = Sprite::named("panel")};
        card.look.mode = SpriteLook::Sliced;
        DrawItem title = card;
        title.toPixels = at({150, 120}, 0, scale);
        title.box = {{-70, -25}, {70, 25}};
        screen.paint({.items = {title, card}});
    };
    Screen growing(side, side), rested(side, side);
    // Each step may reuse what was drawn for a smaller scale. Still wanting a sharper picture
    // afterwards shows that the last one was only provisional, and its corners must be in place
    // even so.
    for (float scale : {.1f, .4f, .83f, .91f, 1.04f}) paint(growing, scale);
    EXPECT_TRUE(growing.wantsSharper());
    paint(rested, 1.04f);
    int others = 0;  // its edges may be a little blurred
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x)
            others += std::abs(growing.picture().at(x, y).b - rested.picture().at(x, y).b) > 128;
    EXPECT_LT(others, 40);
}

TEST(Draw, ShapesMayShrinkToNothing) {
    Shape shape = Shape().line({{-40, 0}, {40, 9}}, 5).ring({}, 20, 4).polygon({{0, 0}, {9, 0}, {9, 9}});
    // Scale 0 cannot be inverted and the tiny ones come close to it, so the mask has to stay tiny
    // without dividing its way to a huge size.
    for (float scale : {0.f, 1e-6f, .001f, .01f}) {
        Mask mask = shape.drawn(Affine::scaling({scale, scale}));
        EXPECT_LE(mask.width * mask.height, 4) << scale;
    }
    // A line whose ends coincide still leaves a dot about as wide as its stroke.
    EXPECT_GT(Shape().line({{3, 3}, {3, 3}}, 8).drawn({}).width, 6);
}

// Whoever closes it at once must be able to open it again: only one copy runs.
TEST(Draw, AGameEndsWhileABackgroundIsDrawn) {
    // The child process starts the test program anew instead of merely forking, so it does not
    // inherit a process whose other threads are missing.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto endSoon = [] {
        // Should the exit hang, the signal kills the child after ten seconds and the test fails
        // instead of waiting forever.
        alarm(10);
        Sprite::exists("back-menu");
        inBands(0, 1000, 1'000'000, [](int, int) {});  // something else was drawn before
        Sprite::named("back-menu").drawSoon(1200, 1200);
        // Destroys static objects while the drawing started just above may still be using them.
        std::exit(0);
    };
    // Must be set before the child starts, since glibc reads these settings at program start.
    // Freed memory is then overwritten, so use after destruction shows up.
    setenv("GLIBC_TUNABLES", "glibc.malloc.perturb=128:glibc.malloc.tcache_count=0", 1);  // a lost lock looks taken
    EXPECT_EXIT(endSoon(), testing::ExitedWithCode(0), "");
    unsetenv("GLIBC_TUNABLES");
}

TEST(Draw, aSentenceReadsFromWhereItsFirstLetterDoes) {
    // Digits and signs have no say, so the first letter decides, here an Arabic one. Letters
    // inside a tag do not count, and a text without letters begins on the left.
    EXPECT_TRUE(beginsOnRight("6 + 8 = 14، نحمل 1"));
    EXPECT_TRUE(beginsOnRight("<color=#007A22>5</color> دو"));
    EXPECT_FALSE(beginsOnRight("x = دو"));
    EXPECT_FALSE(beginsOnRight("6 + 8 < 15"));
}
