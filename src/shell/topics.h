// The seventeen topics: their names, colours and pictures.
#pragma once
#include <string>
#include <vector>

#include "platform/draw/geometry.h"
#include "store/settings.h"

class Object;

struct Topic {
    std::string name;     // "Addition": as in the child's settings
    std::string text;     // its text's id
    Colour face, deep;    // of tiles and headers; of signs and small text on white
    std::string picture;  // a sprite, or a short sign

    std::vector<StoredText> badges = {};  // "new" until these values of the child hold a 1; none: it always was there
    bool isNewUntilPlayed = false;        // else for one look
};

const std::vector<Topic>& topics();  // in the order of learning
const Topic& topicNamed(const std::string& name);

// Puts a topic's or a game's picture on its white disc, which has a "Picture" and a "Sum": a sprite, or a short sum.
void showPicture(Object* disc, const std::string& picture, Colour deep);
