// The game in a web page. What is made here stays when main() is over: the page goes on.
#include <emscripten.h>

#include "app/game.h"
#include "platform/app/finder.h"
#include "platform/app/stage.h"
#include "platform/app/window.h"
#include "platform/show/text.h"

int main() {
    auto& stage = *new Stage({1, 1});  // the page says at once how large it is
    runWindow(stage, "Sumwise");
    beginGame("");
    beginRehearsals();
}

// For tests of the page.
extern "C" {
EMSCRIPTEN_KEEPALIVE bool openScreen(const char* name) { return openByName(name); }
// "x y text", in pixels; empty when it isn't there.
EMSCRIPTEN_KEEPALIVE const char* whereIs(const char* name) {
    static std::string answer;
    answer.clear();
    if (auto object = findShown(name)) {
        const Vec at = world().toPixels()(object->toWorld()(object->rect().centre()));
        const auto text = object->getBelow<Text>();
        answer = std::to_string(at.x) + " " + std::to_string(at.y) + " " + (text ? text->text() : "");
    }
    return answer.c_str();
}
}
