// The game in its window. It can be opened by a link: sumwise "https://.../?event=bingo".
#include <cstdio>

#include "app/game.h"
#include "platform/app/stage.h"
#include "platform/app/window.h"
#include "platform/device/device.h"

int main(int count, char** words) {
    if (!hasDisplay()) {
        std::puts(
            "There is no display here. To see the game all the same: echo -e 'start\\nwait 3\\npicture game.png' | "
            "build/player -");
        return 1;
    }
    Stage stage({480, 852});
    beginGame("");
    if (count > 1) Device::onLink.raise(words[1]);
    int result = runWindow(stage, "Sumwise");
    endGame();
    return result;
}
