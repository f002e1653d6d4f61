// The game in its window. It can be opened by a link: sumwise "https://.../?event=bingo".
#include <cstdio>

#include "app/game.h"
#include "platform/app/stage.h"
#include "platform/app/window.h"
#include "platform/desktop/only_copy.h"
#include "platform/device/device.h"

namespace {
constexpr const char* name = "Sumwise";

int play(const std::string& link) {
    // Looked for before anything is opened, so that the message in main can name the part.
    for (const char* part :
         {"data/DefaultChildUser.xml", "data/Ways.xml", "texts/Languages.xml", "screens/MainScreen.xml"})
        if (!std::filesystem::exists(asset(part))) throw std::runtime_error(std::string("no ") + part);
    OnlyCopy copy(privateFolder());
    if (!copy) {
        // The copy that is already open gets the link, and the message appears only if that call
        // fails. Either way this one ends with 0.
        if (!copy.call(link)) showMessage(name, "Sumwise is already open.");
        return 0;
    }
    Stage stage(screenSize());
    beginGame("");
    beginRehearsals();
    copy.listen(callWindow);
    // Raised after beginGame, so that the game has been set up when the link arrives.
    if (!link.empty()) Device::onLink.raise(link);
    int result = runWindow(stage, name);
    endGame();
    return result;
}
}  // namespace

int main(int count, char** words) {
    if (!hasDisplay()) {
        std::puts(
            "There is no display here. To see the game all the same: echo -e 'start\\nwait 3\\npicture game.png' | "
            "build/player -");
        return 1;
    }
    try {
        return play(count > 1 ? words[1] : "");
    } catch (const std::exception& fault) {
        // Whatever std::exception leaves play ends here, including one thrown while the window
        // runs.
        showMessage(name, "Sumwise isn't installed completely: " + std::string(fault.what()));
        return 1;
    }
}
