// Plays the game by a script: build/player FILE, or - for standard input.
#include "platform/app/player.h"

#include <cstdlib>
#include <fstream>
#include <iostream>

#include "app/game.h"

int main(int count, char** words) {
    if (count != 2) {
        std::cerr << "player FILE, or - for standard input\n";
        return 2;
    }
    // The 0 keeps a value that is already set, so the caller can choose another driver.
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    int faults = 0;
    FaultListener listener([&](std::string_view line) {
        ++faults;
        std::cerr << "Fault: " << line << '\n';
    });
    Player player({beginGame, openByName, setChildValue, endGame});
    std::string name = words[1];
    std::ifstream file(name);
    if (name != "-" && !file) {
        std::cerr << "can't read " << name << '\n';
        return 2;
    }
    // The count is read after the run, so a script that succeeds but caused a fault still ends
    // with 1.
    return player.run(name == "-" ? std::cin : file, name) && faults == 0 ? 0 : 1;
}
