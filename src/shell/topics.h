// The seventeen topics: their names, colours and pictures.
#pragma once
#include <string>
#include <vector>

#include "platform/draw/geometry.h"

struct Topic {
    std::string name;     // "Addition": as in the child's settings
    std::string text;     // its text's id
    Colour face, deep;    // of tiles and headers; of signs and small text on white
    std::string picture;  // a sprite, or a short sign
};

const std::vector<Topic>& topics();  // in the order of learning
const Topic& topicNamed(const std::string& name);
