/*
 * Reads and writes whole files, either at once or through a background thread that works off a
 * list of orders. New content goes into a file beside the old one and is then renamed over it, so
 * that a reader finds the old or the new, not a half. What the thread couldn't write stays in
 * memory, and `readFile` prefers it to what the disk holds. `writeFile`, `removeFile`, `moveFile`
 * and `filesIn` first wait for the thread, so that no late write undoes or escapes what they do.
 * The folders come from a chosen one, then the environment, then the home folder.
 */
#include "platform/data/files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <mutex>

#include "platform/log.h"
#include "platform/thread.h"

namespace {
Path chosenFolder;

Path fromEnvironment(const char* name) {
    const char* value = std::getenv(name);
    return value ? Path(value) : Path();
}

bool writeAll(int file, std::string_view rest) {
    while (!rest.empty()) {
        ssize_t written = ::write(file, rest.data(), rest.size());
        if (written < 0 && errno == EINTR) continue;
        // Also ends when nothing at all was taken, which could otherwise repeat forever.
        if (written <= 0) return false;
        rest.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

bool hasFailed = false;

// Its thread lives only as long as there is something to write. What can't be written is kept until it can be.
class Writer {
    struct Order {
        Path file;
        std::string content;
        // May be null. It is applied only when the stored form is needed, for a write on the
        // writing thread.
        std::string (*form)(std::string_view);
        std::string stored() const { return form ? form(content) : content; }
    };
    static auto isOf(const Path& file) {
        return [&file](const Order& order) { return order.file == file; };
    }

public:
    // As the program ends, this waits until the last orders are carried out.
    ~Writer() { finish(); }

    void add(const Path& file, std::string content, std::string (*form)(std::string_view)) {
        std::lock_guard lock(mutex);
        // Only the newest content of a file counts. An order already in `now` stays; the new one
        // is written in the next round.
        std::erase_if(waiting, isOf(file));
        std::erase_if(kept, isOf(file));
        waiting.push_back({file, std::move(content), form});
        begin();
    }
    void retry() {
        std::lock_guard lock(mutex);
        if (kept.empty()) return;
        std::ranges::move(std::exchange(kept, {}), std::back_inserter(waiting));
        begin();
    }
    void finish() {
        // Must not hold the mutex, which `work` needs to come to its end.
        if (thread.joinable()) thread.join();
    }
    void finish(const Path& file) {
        std::unique_lock lock(mutex);
        if (std::ranges::none_of(waiting, isOf(file)) && std::ranges::none_of(now, isOf(file))) return;
        lock.unlock();
        finish();
    }

    // Of a file that isn't being written at the moment.
    std::optional<std::string> keptFor(const Path& file) {
        std::lock_guard lock(mutex);
        auto order = std::ranges::find_if(kept, isOf(file));
        return order == kept.end() ? std::nullopt : std::optional(order->stored());
    }
    bool keepsAny() {
        std::lock_guard lock(mutex);
        return !kept.empty();
    }
    void forget(const Path& file) {
        std::lock_guard lock(mutex);
        std::erase_if(kept, isOf(file));
    }
    void forgetAll() {
        std::lock_guard lock(mutex);
        kept.clear();
    }
    void move(const Path& from, const Path& to) {
        // Takes the lock itself, so it has to come before the next line: the mutex can't be locked
        // twice.
        forget(to);
        std::lock_guard lock(mutex);
        if (auto order = std::ranges::find_if(kept, isOf(from)); order != kept.end()) order->file = to;
    }

private:
    void begin() {
        if (std::exchange(isWorking, true)) return;
        // The last thread gave up the mutex after it cleared `isWorking`, so joining it here, with
        // the mutex held, can't block for good.
        if (thread.joinable()) thread.join();
        thread = Thread(&Writer::work, this);
    }
    void work();
    std::mutex mutex;
    // Orders go from `waiting` to `now` and, if writing fails, to `kept`, from where `retry` puts
    // them back into `waiting`.
    std::vector<Order> waiting, now, kept;
    bool isWorking = false;
    Thread thread;
};
Writer& writer() {
    static Writer writer;
    return writer;
}

// A new name lasts through a power cut only when its folder is written, too.
void flushFolder(const Path& folder) {
    int handle = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (handle < 0) return;
    ::fsync(handle);
    ::close(handle);
}

bool write(const Path& file, std::string_view content) {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    Path fresh = file;
    fresh += ".new";
    int handle = ::open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    // The content must be on the disk before the rename: otherwise a power cut could leave the
    // name with nothing behind it.
    bool written = handle >= 0 && writeAll(handle, content) && ::fsync(handle) == 0;
    if (handle >= 0 && ::close(handle) != 0) written = false;
    if (written && ::rename(fresh.c_str(), file.c_str()) == 0) {
        flushFolder(file.parent_path());
        return true;
    }
    logLine("Can't write " + file.string());
    ::unlink(fresh.c_str());
    return false;
}

void Writer::work() {
    std::unique_lock lock(mutex);
    while (!waiting.empty()) {
        now = std::exchange(waiting, {});
        // New orders can come in while the disk is busy; the loop then finds them in `waiting`.
        // Only this thread changes `now`, so it is read here without the lock.
        lock.unlock();
        std::vector<Order> failed;
        for (const Order& order : now)
            if (!write(order.file, order.stored())) failed.push_back(order);
        lock.lock();
        // A failed order is dropped when newer content for its file already waits.
        for (Order& order : failed)
            if (std::ranges::none_of(waiting, isOf(order.file))) kept.push_back(std::move(order));
        now.clear();
    }
    isWorking = false;
}
}  // namespace

std::optional<std::string> readFile(const Path& file) {
    // First wait, then ask: an order that fails meanwhile is in `kept` only afterwards.
    writer().finish(file);
    if (auto content = writer().keptFor(file)) return content;
    int handle = ::open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) return {};
    std::string content;
    struct stat facts;
    bool readable = ::fstat(handle, &facts) == 0 && S_ISREG(facts.st_mode);
    if (readable) content.resize(static_cast<size_t>(facts.st_size));
    size_t have = 0;
    while (readable && have < content.size()) {
        ssize_t got = ::read(handle, content.data() + have, content.size() - have);
        if (got < 0 && errno == EINTR) continue;
        if (got < 0) readable = false;
        // At 0 the file has shrunk since its size was asked; what was read still counts.
        if (got <= 0) break;
        have += static_cast<size_t>(got);
    }
    ::close(handle);
    if (!readable) return {};
    content.resize(have);
    return content;
}

bool writeFile(const Path& file, std::string_view content) {
    finishWriting();
    if (!write(file, content)) {
        hasFailed = true;
        return false;
    }
    // Otherwise `readFile` would go on giving the older kept content.
    writer().forget(file);
    return true;
}

void writeSoon(const Path& file, std::string content, std::string (*form)(std::string_view)) {
    writer().add(file, std::move(content), form);
}
void finishWriting() { writer().finish(); }
void writeAgain() { writer().retry(); }
bool hasWritingFailed() { return hasFailed || writer().keepsAny(); }
void noteFailedWriting() { hasFailed = true; }

bool removeFile(const Path& file) {
    finishWriting();
    writer().forget(file);
    std::error_code error;
    std::filesystem::remove(file, error);
    return !error;
}

bool moveFile(const Path& from, const Path& to) {
    finishWriting();
    if (::rename(from.c_str(), to.c_str()) != 0) return false;
    writer().move(from, to);
    flushFolder(to.parent_path());
    return true;
}

std::vector<Path> filesIn(const Path& folder) {
    finishWriting();
    std::vector<Path> files;
    std::error_code error;
    for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        if (entry->is_regular_file(error)) files.push_back(entry->path());
    // A folder lists its files in no fixed order.
    std::sort(files.begin(), files.end());
    return files;
}

void setAside(const Path& file) {
    for (int number = 1; number < 1000; ++number) {
        Path aside = file;
        aside += ".damaged" + std::to_string(number);
        std::error_code ignored;
        // Takes the first free number: with .damaged1 there, the file becomes .damaged2.
        if (std::filesystem::exists(aside, ignored)) continue;
        if (moveFile(file, aside)) logLine("Damaged file set aside as " + aside.string());
        return;
    }
}

Path homeFolder() {
    if (Path folder = fromEnvironment("HOME"); !folder.empty()) return folder;
    const passwd* user = ::getpwuid(::getuid());
    return user ? user->pw_dir : "";
}

Path privateFolder() {
    if (!chosenFolder.empty()) return chosenFolder;
    if (Path folder = fromEnvironment("SUMWISE_DATA"); !folder.empty()) return folder;
    // An unset variable gives an empty path, which isn't absolute either, so both cases go on to
    // the home folder.
    if (Path folder = fromEnvironment("XDG_DATA_HOME"); folder.is_absolute()) return folder / "sumwise";
    return homeFolder() / ".local/share/sumwise";
}

Path temporaryFolder() {
    if (!chosenFolder.empty()) return chosenFolder / "temporary";
    if (Path folder = fromEnvironment("SUMWISE_DATA"); !folder.empty()) return folder / "temporary";
    if (Path folder = fromEnvironment("XDG_CACHE_HOME"); folder.is_absolute()) return folder / "sumwise";
    return homeFolder() / ".cache/sumwise";
}

void setPrivateFolder(const Path& folder) {
    finishWriting();
    // Comes after the waiting, which may still add to `kept`; what belongs to the old folder isn't
    // tried again.
    writer().forgetAll();
    chosenFolder = folder;
    hasFailed = false;
}

Path asset(std::string_view name) {
    // Found once, at the first call. From /a/build/bin it tries that folder, then /a/build, then
    // /a.
    static const Path folder = [] {
        if (Path named = fromEnvironment("SUMWISE_ASSETS"); !named.empty()) return named;
        // The program lies in build/, the assets beside that folder.
        std::error_code error;
        Path at = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
        for (; !at.empty() && at != at.root_path(); at = at.parent_path())
            if (std::filesystem::is_directory(at / "assets", error)) return at / "assets";
        // Relative to the working directory.
        return Path("assets");
    }();
    return folder / name;
}
