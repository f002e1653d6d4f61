/*
 * Lets one process per folder hold a file lock, and lets later ones reach it through a local
 * datagram socket in the same folder. The constructor tries for the lock without waiting. The copy
 * that got it calls listen(), which receives on a thread of its own; one that didn't uses call().
 */
#include "platform/desktop/only_copy.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

namespace {
constexpr size_t longest = 4000;

bool addressOf(const Path& door, sockaddr_un& address) {
    address = {.sun_family = AF_UNIX};
    // One byte must be left for the zero at the end, so a path that just fills the field is
    // refused too.
    if (door.native().size() >= sizeof address.sun_path) return false;
    std::strcpy(address.sun_path, door.c_str());
    return true;
}
const sockaddr* plain(const sockaddr_un& address) { return reinterpret_cast<const sockaddr*>(&address); }
}  // namespace

// The system lets go of the lock when its process ends, however it ends.
OnlyCopy::OnlyCopy(const Path& folder) : door(folder / "door") {
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    // Closed on exec: a program started from here would otherwise inherit the lock and hold it
    // after the game has ended.
    lock = ::open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // Where nothing can be locked, the game starts all the same.
    isOnly = lock < 0 || ::flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

OnlyCopy::~OnlyCopy() {
    if (listener.joinable()) {
        ::shutdown(calls, SHUT_RDWR);
        listener.join();
        ::unlink(door.c_str());
    }
    if (calls >= 0) ::close(calls);
    if (lock >= 0) ::close(lock);
}

bool OnlyCopy::call(const std::string& link) const {
    using namespace std::chrono_literals;
    sockaddr_un address;
    if (!addressOf(door, address)) return false;
    int sender = ::socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    // A link that is too long is left out, but the call still goes through. With the "!" in front,
    // 3999 characters just fill the receiver's 4000.
    std::string call = "!" + (link.size() < longest ? link : "");  // never empty: that's how listening ends
    bool came = false;
    // 200 tries, 50 ms apart.
    for (auto left = 10s / 50ms; sender >= 0 && !came && left > 0; --left) {
        came = ::sendto(sender, call.data(), call.size(), MSG_DONTWAIT, plain(address), sizeof address) >= 0;
        if (!came) std::this_thread::sleep_for(50ms);  // a child taps twice: the other one is still starting
    }
    if (sender >= 0) ::close(sender);
    return came;
}

void OnlyCopy::listen(std::function<void(std::string link)> called) {
    sockaddr_un address;
    if (!addressOf(door, address)) return;
    ::unlink(door.c_str());  // of one that was killed
    calls = ::socket(AF_UNIX, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    if (calls < 0 || ::bind(calls, plain(address), sizeof address) != 0) return;
    listener = std::thread([this, called = std::move(called)] {
        char call[longest];
        for (;;) {
            ssize_t size = ::recv(calls, call, sizeof call, 0);
            if (size < 0 && errno == EINTR) continue;
            if (size <= 0) return;
            // Without its "!" a call that carried no link arrives as an empty string.
            called(std::string(call + 1, static_cast<size_t>(size) - 1));
        }
    });
}
