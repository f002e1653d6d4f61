/*
 * Turns gestures into a list of beats, in the order of the calls. Nothing is drawn here: a beat
 * keeps a function that gets the marks when it is shown, so it holds copies of its spots and
 * texts. Where a gesture is complete only with a second beat, the first has goesOn set. The count
 * of what is written belongs to the beat in which the board changes, mostly the last.
 */
#include "play/tutorial/step.h"

#include <numeric>

#include "locale/locale.h"
#include "platform/data/characters.h"
#include "play/tutorial/marks.h"

namespace {
// Long enough for the tweens of the marks, or the next beat would begin while they move: a flight
// takes 0.35 + 0.8 = 1.15 of its 1.25, a glide 0.35 + 0.45 = 0.8 of 0.85.
constexpr float aLook = 1.3f, aRefusal = 1.1f, aMeeting = 0.45f, aResult = 1.5f, aFlight = 1.25f, anArrival = 0.7f,
                aStroke = 0.6f, aCopy = 0.4f, aGlide = 0.85f, aCount = 0.7f, aNote = 0.9f;
}

float TutorialStep::seconds() const {
    return std::accumulate(beats.begin(), beats.end(), 0.f,
                           [](float sum, const Beat& beat) { return sum + beat.seconds; });
}

bool TutorialStep::isSum() const {
    return caption.find(": ") == caption.npos && caption.find_first_of("=<") != caption.npos;
}

std::string TutorialStep::told() const {
    const size_t colon = caption.find(": ");
    // Where the sum begins: at 0 if there is nothing else, at 5 in "Add: 3 + 4", at the end if all
    // is words.
    const size_t words = isSum() ? 0 : colon == caption.npos ? caption.size() : colon + 2;
    const std::string sum = replaced(caption.substr(words), " ", "\u00a0");
    // Without a bracket rfind gives npos, and npos + 1 is 0: then all commas are replaced.
    const size_t inside = sum.rfind(')') + 1;  // the commas of "(4, 6)" belong to the sum
    return caption.substr(0, words) + sum.substr(0, inside) +
           replaced(sum.substr(inside), ",\u00a0", Languages::text("txt_Comma"));  // 9 + 6 = 15, carry 1
}

TutorialStep& TutorialStep::add(float seconds, std::function<void(TutorialMarks&)> shows, int written) {
    beats.push_back({seconds, std::move(shows), written});
    return *this;
}

TutorialStep& TutorialStep::look(Spot at, std::string sign) {
    return add(aLook, [=](TutorialMarks& marks) { marks.look(at, sign); });
}

TutorialStep& TutorialStep::lookFar(Spot at, std::string sign) {
    return add(aLook, [=](TutorialMarks& marks) {
        // Without a sign look() draws no link, which would run across the digits between.
        marks.look(at, "");
        marks.signOn(at, sign);
    });
}

TutorialStep& TutorialStep::rule(Spot at) {
    return add(aLook, [=](TutorialMarks& marks) { marks.rule(at); });
}

TutorialStep& TutorialStep::refuse() {
    return add(aRefusal, [](TutorialMarks& marks) { marks.refuse(); });
}

TutorialStep& TutorialStep::make(int written, Spot result, std::string guest, Spot guestAt) {
    Spot all = guestAt ? together({result, guestAt}) : result;
    add(aMeeting, [=](TutorialMarks& marks) { marks.meet(all); });
    beats.back().goesOn = true;
    return add(
        aResult,
        [=](TutorialMarks& marks) {
            // result() leaves guests alone, so this one stands there until bring() fetches it from
            // the same spot.
            if (guestAt) marks.guest(guest, guestAt);
            marks.result(all);
        },
        written);
}

TutorialStep& TutorialStep::bring(std::string text, Spot from, Spot to, int written, std::string becomes) {
    add(aFlight, [=](TutorialMarks& marks) { marks.fly(text, from, to, becomes); });
    // Nothing is written then, so no arrival follows and the text stays where it landed as a
    // guest.
    if (written < 0) return *this;
    beats.back().goesOn = true;
    return add(
        anArrival, [](TutorialMarks& marks) { marks.settle(); }, written);
}

TutorialStep& TutorialStep::bring(std::string text, std::vector<std::pair<Spot, Spot>> ways, int written) {
    add(aFlight, [=](TutorialMarks& marks) {
        // They fly together: each call fades what stands there, but spares guests, and so those
        // already on their way.
        for (auto& [from, to] : ways) marks.fly(text, from, to, "");
    });
    beats.back().goesOn = true;
    return add(
        anArrival, [](TutorialMarks& marks) { marks.settle(); }, written);
}

TutorialStep& TutorialStep::both(std::string text, Spot one, Spot other, Spot row, Spot to) {
    add(aResult, [=](TutorialMarks& marks) { marks.both(text, one, other, row); });
    // The glide of join() takes 0.8 and runs on during the copy() that is told next. With nowhere
    // to go both only fade, and that needs a time of its own.
    const float length = to ? 0 : aCopy;  // it comes with all that is copied
    return add(length, [=](TutorialMarks& marks) { marks.join(to); });
}

TutorialStep& TutorialStep::strike(Spot old) {
    return add(aStroke, [=](TutorialMarks& marks) { marks.strike(old); });
}

TutorialStep& TutorialStep::write(int written, Spot at) {
    return add(
        anArrival, [=](TutorialMarks& marks) { marks.change(at); }, written);
}

TutorialStep& TutorialStep::write(int written) {
    return add(
        aCopy, [](TutorialMarks& marks) { marks.settle(); }, written);
}

TutorialStep& TutorialStep::copy(std::vector<std::pair<Spot, Spot>> ways, int written) {
    add(aGlide, [ways = std::move(ways)](TutorialMarks& marks) {
        for (auto& [from, to] : ways) marks.carry(from, to);
    });
    beats.back().goesOn = true;
    // The frames have come down by now; this beat removes them and lets the board write the cells.
    return write(written);
}

TutorialStep& TutorialStep::count(std::vector<Spot> things) {
    for (size_t i = 0; i < things.size(); ++i)
        add(aCount, [=](TutorialMarks& marks) { marks.count(static_cast<int>(i) + 1, things[i]); });
    return *this;
}

TutorialStep& TutorialStep::note(std::string text, Spot at) {
    return add(aNote, [=](TutorialMarks& marks) { marks.note(text, at); });
}

TutorialStep& TutorialStep::choose(Spot noted) {
    // The notes are guests, so all of them stay while the frame goes around this one.
    return add(aResult, [=](TutorialMarks& marks) { marks.result(noted); });
}

TutorialStep& TutorialStep::rest(float seconds) {
    return add(seconds, [](TutorialMarks&) {});
}
