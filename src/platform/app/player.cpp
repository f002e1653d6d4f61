/*
 * Plays the game from a script, one command to a line, without a real screen or finger. start sets
 * up a device with its own folder, clock and seed, so that the same script runs the same way
 * again. After that, say turns commands into input and lets a frame pass, so the game has reacted
 * before the next line. Whatever goes wrong throws Failed, and run reports it with the line's
 * number and ends the script.
 */
#include "platform/app/player.h"

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <sstream>

#include "platform/app/finder.h"
#include "platform/control/control.h"
#include "platform/data/clock.h"
#include "platform/data/files.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "platform/device/device.h"
#include "platform/show/text.h"

namespace {
constexpr double frameLength = Stage::frameLength;

std::vector<std::string> wordsOf(const std::string& line) {  // "two words" are one
    std::vector<std::string> words;
    std::string word;
    // begun tells an empty word in quotes from no word at all: expect Score "" has three words. A
    // # starts a remark only where a word could begin, so a#b stays one word.
    bool quoted = false, begun = false;
    for (char c : line) {
        if (c == '"')
            quoted = !quoted, begun = true;
        else if (c == '#' && !quoted && !begun)
            break;
        else if ((c == ' ' || c == '\t' || c == '\r') && !quoted) {
            if (begun) words.push_back(std::exchange(word, ""));
            begun = false;
        } else
            word += c, begun = true;
    }
    if (begun) words.push_back(word);
    return words;
}

std::int64_t readTime(const std::string& text) {
    std::tm parts{};
    if (!strptime(text.c_str(), "%Y-%m-%dT%H:%M", &parts)) throw Player::Failed("no time: " + text);
    // Lets mktime find out itself whether summer time holds on that day; 0 would shift summer
    // dates by an hour.
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}

Vec sizeOf(const std::string& width, const std::string& height) {
    Vec size{readFloat(width), readFloat(height)};
    if (size.x < 100 || size.y < 100) throw Player::Failed("too small a screen");
    return size;
}
}  // namespace

Player::~Player() { stop(); }

// Can be called at any time and more than once: start uses it to clear away the game before, the
// destructor the last one.
void Player::stop() {
    // The hook runs while the game still exists. Only then does the stage go, the writing finish
    // and the claim on the folder end.
    if (game && hooks.end) hooks.end();
    game.reset();
    finishWriting();
    copy.reset();
    // Empty when the script named its own data folder, which is then left as it is.
    if (ownFolder.empty()) return;
    // With an error code remove_all doesn't throw when a file can't be deleted; a throw here would
    // end the program when called from the destructor.
    std::error_code ignored;
    std::filesystem::remove_all(ownFolder, ignored);
    ownFolder.clear();
}

void Player::start(const Words& settings) {
    stop();
    Vec size{640, 1136};
    std::string data, language, device = "phone";
    std::uint64_t seed = 1;
    // Set before the settings are read, so that clock= can replace it. The fixed date keeps runs
    // alike.
    Clock::set(readTime("2026-01-31T08:00"));
    for (const std::string& setting : settings) {
        auto equals = setting.find('=');
        // "size=640x1136" gives the key size and the value 640x1136, which is split at the x
        // further down. Without an equals sign the value is empty.
        std::string key = setting.substr(0, equals), value = equals == setting.npos ? "" : setting.substr(equals + 1);
        if (key == "data")
            data = value;
        else if (key == "seed")
            seed = static_cast<std::uint64_t>(readInt(value));
        else if (key == "language")
            language = value;
        else if (key == "device")
            device = value;
        else if (key == "clock")
            Clock::set(readTime(value));
        else if (key == "size")
            size = sizeOf(value.substr(0, value.find('x')), value.substr(value.find('x') + 1));
        else
            throw Failed("no setting " + key);
    }
    if (data.empty()) {
        ownFolder = (std::filesystem::temp_directory_path() / "sumwise.XXXXXX").string();
        // mkdtemp replaces the six X in the string itself, so ownFolder then holds the real name,
        // for stop to delete.
        if (!mkdtemp(ownFolder.data())) throw Failed("no folder for a new device");
        data = ownFolder;
    }
    // Claimed before anything is read from the folder or written to it, so two games can't mix
    // their data.
    copy = std::make_unique<OnlyCopy>(data);
    if (!*copy) throw Failed("another copy of the game writes into " + data);
    setPrivateFolder(data);
    Preferences::reload();
    Device::turn(false);
    Device::shape({});  // a new device isn't turned back
    // Each feature is set to false as well as true, as a data folder may hold those of another
    // device. An unknown device such as "tablet" has none of the three.
    auto setFeature = [](const char* feature, bool has) { Preferences::set(OnDevice<bool>{feature}, has); };
    setFeature("device.feature.org.chromium.arc", device == "chromebook");
    setFeature("device.feature.com.google.android.play.feature.HPE_EXPERIENCE", device == "pc");
    setFeature("device.feature.android.hardware.vibrator", device == "phone");
    const TextOnDevice pictures{"device.pictures"};
    Preferences::set(pictures, (temporaryFolder() / "pictures").string());  // none of the user's own
    // Both start from the same seed, before the stage exists, so that no random number is drawn
    // from an unset one.
    chance() = dice() = Random(seed);
    game = std::make_unique<Stage>(size);
    game->paints = false;
    if (hooks.begin) hooks.begin(language);
    // One frame passes first, so that the first command meets a game that has begun.
    frame(frameLength);
}

void Player::frame(double seconds) {
    game->frame(seconds);
    // The frame may have turned the device, so the shape is checked after it; the stage is resized
    // only if it differs.
    if (Vec shape = Device::shape(world().pixels()); shape != world().pixels()) game->resize(shape);
}

// Passes over the time in which nothing happens.
void Player::wait(double seconds) {
    // Each step leaps to the next thing due or to the end: if something is due in 3 of 10 seconds,
    // the first step is 3 long. A last rest shorter than a frame is rounded up to one, so the wait
    // may end slightly late. The tiny margin keeps rounding errors from adding another frame.
    const double end = world().time() + seconds;
    while (end - world().time() > 1e-6) frame(std::min(game->nextDue(), std::max(end - world().time(), frameLength)));
}

bool Player::waitFor(const std::string& name, double seconds) {
    // Goes frame by frame rather than leaping, so that something shown only briefly is noticed. It
    // looks before the first frame, too: what is already there costs no time.
    for (; seconds > 0 && !find(name); seconds -= frameLength) frame(frameLength);
    return find(name);
}

Ref<Object> Player::find(const std::string& name) const { return findShown(name); }

Ref<Object> Player::needed(const std::string& name) const {
    auto object = find(name);
    if (!object) throw Failed("nothing named " + name + " is there");
    return object;
}

std::string Player::textOf(const std::string& name) const {
    auto text = needed(name)->getBelow<Text>();
    // An object without any text counts as saying "", so expecting "" of it succeeds.
    return text ? text->text() : "";
}

// The middle of the object in pixels. For a tap it must also be where a finger would really get
// through; the end of a drag only has to exist.
Vec Player::pixelOf(const std::string& name, bool mustBeTappable) const {
    auto object = needed(name);
    Vec pixel = world().toPixels()(object->worldRect().centre());
    if (!mustBeTappable) return pixel;
    if (!Rect{{}, world().pixels()}.contains(pixel)) throw Failed(name + " is off the screen");
    auto top = touchedAt(*object);
    if (!top) throw Failed(name + " takes no taps");
    // The finger may meet a part of the object, such as the label on a button, so being within it
    // is enough.
    if (!top->isWithin(object)) throw Failed(name + " is covered by " + pathOf(top));
    if (auto control = object->get<Control>(); control && !control->isUsable()) throw Failed(name + " is greyed out");
    return pixel;
}

// Knows three forms: expect Score, expect Score 10 and expect no Score. It looks at the present
// moment only; waiting is left to "wait for".
void Player::expect(const Words& words) {
    if (words.size() < 2) throw Failed("expect what?");
    if (words[1] == "no") {
        if (words.size() < 3) throw Failed("expect no what?");
        if (find(words[2])) throw Failed(words[2] + " is there");
        return;
    }
    needed(words[1]);
    if (words.size() > 2 && textOf(words[1]) != words[2]) throw Failed(words[1] + " says \"" + textOf(words[1]) + "\"");
}

void Player::printTree(const Object& object, int depth) const {
    std::cout << std::string(static_cast<size_t>(depth) * 2, ' ') << object.name;
    for (const auto& part : object.parts()) std::cout << ' ' << part->type().name;
    if (auto text = object.get<Text>()) std::cout << " \"" << text->text() << '"';
    // The middle is in pixels, as "touch" takes it, but the size is in the object's own units.
    Vec at = world().toPixels()(object.worldRect().centre()), size = object.size();
    std::cout << "  " << std::lround(at.x) << ' ' << std::lround(at.y) << "  " << std::lround(size.x) << 'x'
              << std::lround(size.y) << '\n';
    for (const Object* child : object.children())
        if (child->isShown()) printTree(*child, depth + 1);
}

void Player::say(const std::string& line) {
    Words words = wordsOf(line);
    // Blank lines and remarks do nothing, even before start.
    if (words.empty()) return;
    std::string command = words[0];
    // Comes before the check for a game, being the one command that works without one.
    if (command == "start") return start({words.begin() + 1, words.end()});
    if (!game) throw Failed("start comes first");
    // Fails with a message when the line is too short. Once word(1) has been read, words[1] can be
    // used directly.
    auto word = [&](size_t i) { return i < words.size() ? words[i] : throw Failed(command + " needs more words"); };
    Input& input = world().input;
    if (command == "tap" || command == "press") {
        // Remembered because "release" names no place: it lifts the finger where "press" or
        // "touch" last put it.
        finger = pixelOf(word(1), true);
        input.press(0, finger);
        frame(frameLength);
        if (command == "press") return;
        input.release(0, finger);
        frame(frameLength);
    } else if (command == "touch") {
        // Goes by bare pixels, without looking for an object or checking what lies there.
        finger = {readFloat(word(1)), readFloat(word(2))};
        input.press(0, finger);
        frame(frameLength);
        input.release(0, finger);
        frame(frameLength);
    } else if (command == "release") {
        input.release(0, finger);
        frame(frameLength);
    } else if (command == "drag") {
        // Reads as "drag Card to Slot": the word between isn't looked at. Both places are found
        // before the press, so the path is fixed even if the target moves meanwhile.
        Vec from = pixelOf(word(1), true), to = pixelOf(word(3), false);
        input.press(0, from);
        frame(frameLength);
        // Ten moves with a frame after each let the game follow the finger: from 100 to 300 it
        // passes 120, 140 and so on.
        for (int i = 1; i <= 10; ++i) {
            input.move(0, from + (to - from) * (static_cast<float>(i) / 10));
            frame(frameLength);
        }
        input.release(0, to);
        frame(frameLength);
    } else if (command == "key") {
        auto key = keyNamed(word(1));
        if (!key) throw Failed("no key " + words[1]);
        input.keyDown({*key});
        // A key with a one-letter name also types that letter, as a keyboard would; a longer name
        // is only pressed.
        if (words[1].size() == 1) input.text(words[1]);
        frame(frameLength);
    } else if (command == "type") {
        input.text(word(1));
        frame(frameLength);
    } else if (command == "back") {
        input.keyDown({Key::Escape});
        frame(frameLength);
    } else if (command == "wait" && word(1) == "for") {
        // "wait for Shop within 5" gives up after 5 seconds, without "within" after 20. This
        // branch must stand before the plain wait, which would read "for" as a number.
        double limit = words.size() > 4 && words[3] == "within" ? readFloat(words[4]) : 20;
        if (!waitFor(word(2), limit)) throw Failed(words[2] + " didn't come");
    } else if (command == "wait") {
        wait(readFloat(word(1)));
    } else if (command == "expect") {
        expect(words);
    } else if (command == "tree") {
        printTree(words.size() > 1 ? *needed(words[1]) : *world().root(), 0);
    } else if (command == "picture") {
        if (!game->picture().save(word(1))) throw Failed("can't write " + words[1]);
    } else if (command == "link") {
        Device::onLink.raise(word(1));
        frame(frameLength);
    } else if (command == "resize") {
        game->resize(sizeOf(word(1), word(2)));
        frame(frameLength);
    } else if (command == "open") {
        // A program that has set no hook fails in the same way as one whose hook refuses.
        if (!hooks.open || !hooks.open(word(1))) throw Failed("can't open " + words[1]);
        frame(frameLength);
    } else if (command == "set") {
        if (!hooks.set || !hooks.set(word(1), word(2))) throw Failed("there is no " + words[1]);
    } else {
        throw Failed("no command " + command);
    }
}

bool Player::run(std::istream& script, const std::string& name) {
    std::string line;
    // Lines count from 1, as in an editor, and those without a command count too.
    for (int number = 1; std::getline(script, line); ++number) {
        try {
            say(line);
        } catch (const std::exception& failure) {
            // Puts out what "tree" has printed before the failure is logged, so that the two
            // appear in order.
            std::cout.flush();
            logLine(name + ":" + std::to_string(number) + ": " + line + ": " + failure.what());
            return false;
        }
    }
    return true;
}
