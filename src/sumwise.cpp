// The game in its window.
#include <cstdio>

#include "platform/app/stage.h"
#include "platform/app/window.h"
#include "menu/game.h"

int main() {
    if (!hasDisplay()) {
        std::puts("There is no display here. To see the game all the same: echo -e 'start\\nwait 3\\npicture game.png' | build/player -");
        return 1;
    }
    Stage stage({480, 852});
    beginGame("");
    int result = runWindow(stage, "Sumwise");
    endGame();
    return result;
}
