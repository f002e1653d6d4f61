/*
 * Each burst throws new sparks into one shared list, every frame moves, spins and ages them, and
 * drawing turns each into a square around its place. The list alone keeps the effect going: once
 * the last spark has outlived `life`, no more frames are asked for.
 */
#include "platform/effects/sparks.h"

#include "platform/data/random.h"
#include "platform/world/world.h"

static Registered<Sparks> registered;

void Sparks::fields(Fields& f) {
    Graphic::fields(f);
    f("sprite", sprite);
    f.may("colours", colours);
    f.may("count", count);
    f.may("speed", speed);
    f.may("gravity", gravity);
    f.may("life", life);
    f.may("size", size);
}

void Sparks::burst(Vec from) {
    for (int i = 0; i < count; ++i) {
        // Between 20 and 160 degrees every spark starts upwards; a `speed` of 700 gives 280 to 700
        // units a second.
        float angle = dice().between(20.f, 160.f), fast = speed * dice().between(.4f, 1.f);
        Colour colour = colours.empty() ? tint : dice().pick(colours);
        flying.push_back({from, Affine::rotation(angle)({fast, 0}), 0, dice().between(0.f, 360.f),
                          size * dice().between(.5f, 1.f), colour});
    }
    looksNew();
}

void Sparks::frame() {
    auto passed = static_cast<float>(world().frameSeconds());
    for (Spark& spark : flying) {
        spark.speed.y -= gravity * passed;
        spark.at += spark.speed * passed;
        spark.turn += 200 * passed;
        spark.age += passed;
    }
    std::erase_if(flying, [&](const Spark& spark) { return spark.age > life; });
    looksNew();
}

void Sparks::addTo(View& view) {
    for (const Spark& spark : flying) {
        // Opaque for the first half of its life, then fading: at 0.9 of 1.2 seconds `left` is
        // 0.25, so alpha is about 127.
        float left = 1 - spark.age / life;
        DrawItem item = view.item(spark.colour.withAlpha(static_cast<int>(255 * std::min(1.f, left * 2))));
        item.sprite = sprite;
        item.toPixels = view.toPixels * Affine::translation(spark.at) * Affine::rotation(spark.turn);
        Vec half = Vec{spark.size, spark.size} / 2;
        item.box = {-half, half};
        view.add(std::move(item), this);
    }
}
