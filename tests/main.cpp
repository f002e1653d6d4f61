// Runs the tests of one room. A test in which the game reports a fault fails.
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>

#include "platform/data/clock.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "platform/log.h"
#include "platform/sound/sound.h"

namespace {
class Fresh : public testing::EmptyTestEventListener {
    std::unique_ptr<FaultListener> listener;
    // In memory where there is such a folder: every save waits for the disk, and others keep it busy.
    std::string folder = (access("/dev/shm", W_OK) == 0 ? "/dev/shm" : "/tmp") + std::string("/sumwise-test.XXXXXX");

    void OnTestProgramStart(const testing::UnitTest&) override {
        if (!mkdtemp(folder.data())) std::abort();
    }
    // Every test begins on a new device, with the same chances.
    void OnTestStart(const testing::TestInfo&) override {
        std::filesystem::remove_all(folder);
        setPrivateFolder(folder);
        Preferences::reload();
        Clock::release();
        chance() = Random(1);
        listener = std::make_unique<FaultListener>(
            [](std::string_view line) { ADD_FAILURE() << "The game reported a fault: " << line; });
    }
    void OnTestEnd(const testing::TestInfo&) override {
        finishWriting();
        listener.reset();
    }
    void OnTestProgramEnd(const testing::UnitTest&) override {
        std::filesystem::remove_all(folder);
        Speaker::close();
    }
};
}  // namespace

int main(int count, char** words) {
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    for (const char* desktop : {"DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(desktop);  // no browser opens
    testing::InitGoogleTest(&count, words);
    testing::UnitTest::GetInstance()->listeners().Append(new Fresh);
    return RUN_ALL_TESTS();
}
