/*
 * Copies the pixels within `radius` of the centre into the slices whose range of angles holds
 * them; those further out are not copied to any slice.
 */
#include "engines/puzzles/pie.h"

#include <cmath>

std::vector<PieSlice> cutPie(const Picture& disc, int slices, float radius) {
    std::vector<PieSlice> pie;
    std::vector<std::shared_ptr<Picture>> pictures;
    for (int i = 0; i < slices; ++i) {
        float step = 360.f / static_cast<float>(slices);
        pictures.push_back(std::make_shared<Picture>(disc.width, disc.height));
        pie.push_back({step * static_cast<float>(i), step * static_cast<float>(i + 1), pictures.back()});
    }
    for (int row = 0; row < disc.height; ++row)
        for (int x = 0; x < disc.width; ++x) {
            float right = static_cast<float>(x) - static_cast<float>(disc.width) / 2;
            // Rows count downwards, so they are turned round here to make angles grow
            // counter-clockwise.
            float up = static_cast<float>(disc.height - 1 - row) - static_cast<float>(disc.height) / 2;
            if (std::hypot(right, up) > radius) continue;
            float angle = std::atan2(up, right) * 57.29578f;
            // `atan2` gives -180 to 180 degrees, but slices count from 0 to 360: -90 becomes 270.
            if (angle < 0) angle += 360;
            for (size_t i = 0; i < pie.size(); ++i)  // the pixels between two slices belong to both: no gap shows
                if (angle >= pie[i].from && angle <= pie[i].to) pictures[i]->row(row)[x] = disc.row(row)[x];
        }
    return pie;
}
