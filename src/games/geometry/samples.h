// A picture of what a level of geometry asks, for the popup before the game: always the same.
#pragma once

// Whether the picture stands above the label, as a question does above its answer; else it is the answer.
bool showSample(class GeometryPicture& picture, const struct Way& way, int level);
