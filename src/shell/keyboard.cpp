#include "shell/keyboard.h"

#include <algorithm>
#include <map>

#include "platform/control/field.h"
#include "platform/control/scroll.h"
#include "platform/device/device.h"
#include "platform/layout/groups.h"
#include "platform/layout/wide.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "shell/colours.h"
#include "shell/screens.h"

bool isPc() { return Device::hasFeature("com.google.android.play.feature.HPE_EXPERIENCE"); }

bool isKeyboardDevice() { return isPc() || Device::hasFeature("org.chromium.arc"); }

bool isPlayedByKeys() { return isKeyboardDevice() && Wide::isNow(); }

namespace {
constexpr float frameEdge = 8, lineWidth = 6;
constexpr int above = 6;  // what lies beside its control doesn't cover it

// Tab goes on as one reads, and from the end to the beginning.
Ref<Control> following(const Control& from, const Object& area, bool backwards) {
    auto all = area.allBelow<Control>();
    std::erase_if(all, [&](const Control* each) {
        if (each == &from) return false;
        auto top = world().scene.topAt(each->object->toWorld()(each->object->rect().centre()));
        bool isCovered = !top || !top->isWithin(each->object);
        return !each->isShown() || !each->isUsable() || (isCovered && !each->object->getAbove<ScrollView>());
    });
    auto at = static_cast<size_t>(std::ranges::find(all, &from) - all.begin());
    return all[(at + (backwards ? all.size() - 1 : 1)) % all.size()];
}

std::optional<Direction> directionOf(Key key) {
    switch (key) {
        case Key::Left: return Direction::Left;
        case Key::Right: return Direction::Right;
        case Key::Up: return Direction::Up;
        case Key::Down: return Direction::Down;
        default: return {};
    }
}

// A text that is longer than its window is read to its end before the frame passes it.
bool scrollsText(const Object& area, const Control& from, const Control& to) {
    const float start = from.object->worldRect().centre().y, end = to.object->worldRect().centre().y;
    for (ScrollView* list : area.allBelow<ScrollView>()) {
        const Rect window = list->object->worldRect();
        const bool isPassed = std::max(start, end) > window.max.y && std::min(start, end) < window.min.y;
        if (!isPassed || !list->isShown() || !list->object->allBelow<Control>().empty()) continue;
        if (list->wheeled({0, end > start ? 1.f : -1.f})) return true;
    }
    return false;
}

bool writes(const KeyPress& key) {
    return key.digit() || key.key == Key::Backspace || key.key == Key::Other || !key.sign().empty();
}

class KeyDriver : public Component {
public:
    void woken() override {
        world().input.onKey.subscribe(this, &KeyDriver::onKey);
        world().input.onPress.subscribe(this, &KeyDriver::touched);
        world().input.onWheel.subscribe(this, &KeyDriver::touched);
        world().focus.onChange.subscribe(this, &KeyDriver::focusMoved);
        world().onResize.subscribe(this, &KeyDriver::resized);
        Screens::onTopChange.subscribe(this, &KeyDriver::screenChanged);
        object->setActive(true);
        rest();
    }

private:
    void screenChanged(std::string) {
        world().focus.choose(nullptr);
        rest();
        beginSoon();
    }

    void beginSoon() {
        if (keysInUse && !isPending(&KeyDriver::begin)) after(0, &KeyDriver::begin);
    }

    // Who uses keys sees at once where they act: where they did before, or at the start. Where digits are typed it
    // waits for an arrow, for then Enter after an answer presses nothing.
    void begin() {
        auto top = Screens::topScreen();
        auto root = top ? top->get<ScreenRoot>() : Ref<ScreenRoot>();
        if (!root || world().focus.chosen()) return;
        if (root->takesDigits() && !steers) return;
        Ref<Control> before = lastChosen[top->name];
        world().focus.choose(before && before->isShown() && before->isUsable() ? before : root->firstControl());
    }

    void focusMoved(Control* control) {
        if (isKeyboardDevice() && world().input.wasKey()) keysInUse = true;  // Enter led here from a field
        enclose(keysInUse ? control : nullptr);
        if (!control) beginSoon();  // what was chosen has gone
        if (auto top = Screens::topScreen(); top && control) lastChosen[top->name] = control;
    }

    void resized(Vec) { after(0.01f, &KeyDriver::encloseAgain); }  // when lists have laid out their lines anew
    void encloseAgain() {
        if (object->isActive()) enclose(world().focus.chosen());
    }

    void touched() {
        keysInUse = steers = false;
        rest();
    }

    // Lies in the control that it frames; when that goes, it comes back here first.
    void enclose(Control* control) {
        rest();
        if (!control) return;
        Object* box = object;
        box->setParent(control->object);
        box->setAnchors({0, 0}, {1, 1});
        const Rect whole = control->object->rect();
        auto image = control->object->get<Image>();
        Rect shown = whole;
        if (auto seen = control->object->find("Seen")) {  // it can be touched beside it, too
            image = seen->get<Image>();
            shown = {seen->position() + seen->rect().min, seen->position() + seen->rect().max};
        }
        Vec low = shown.min - whole.min, high = whole.max - shown.max;
        if (control->object->isMirrored()) std::swap(low.x, high.x);
        box->setEdges({low.x - frameEdge, low.y - frameEdge, high.x - frameEdge, high.y - frameEdge});
        box->setScale(1);
        box->setActive(true);
        Rect r = box->rect();
        bool isRound = image && image->sprite().name().starts_with("button");
        float bend = isRound ? std::min(r.width(), r.height()) / 2 : 20;
        auto corner = [&](Vec at, float from) { return arcPoints(at, bend, from, from + 90); };
        std::vector<Vec> line;
        for (auto [x, y, from] : {std::tuple{r.max.x - bend, r.max.y - bend, 0.f},
                                  {r.min.x + bend, r.max.y - bend, 90.f},
                                  {r.min.x + bend, r.min.y + bend, 180.f},
                                  {r.max.x - bend, r.min.y + bend, 270.f}})
            for (Vec p : corner({x, y}, from)) line.push_back(p);
        box->get<Drawing>()->setShape(Shape().line(line, lineWidth, true));
        for (const Control* inside : control->object->allBelow<Control>()) {  // the pencil in the corner of a tile
            if (inside == control || inside->object->get<Layer>()) continue;
            lifted.emplace_back(inside->object->add<Layer>());
            lifted.back()->setHeight(above + 1);
        }
        if (auto scroll = control->object->getAbove<ScrollView>()) {
            scroll->show(*control->object);  // now a long list has the line above it, too
            auto up = control->neighbour(Direction::Up);
            if (up && up->object->isWithin(control->object)) up = up->neighbour(Direction::Up);  // its own pencil
            if (up && up->object->isWithin(scroll->object)) return;
            scroll->setPosition({scroll->position().x, 0});  // headings
            scroll->show(*control->object);
        }
    }

    void frameView(View& view) override {
        if (!isInWindow()) view.alpha = 0;
    }

    bool isInWindow() const {  // a film scrolls its list on
        auto list = object->getAbove<ScrollView>();
        return !list || list->object->worldRect().contains(object->worldRect().centre());
    }

    void rest() {
        for (const auto& layer : lifted) destroy(layer);
        lifted.clear();
        object->setParent(world().root());
        object->setActive(false);
    }

    void hidden() override {
        if (object->parent() && object->parent() != world().root() && object->isActive()) rest();
    }

    void onKey(KeyPress key) {
        if (key.key == Key::Escape && !isKeyboardDevice()) return;  // the back key of a phone
        keysInUse = true;
        auto top = Screens::topScreen();
        if (!top) return;
        auto root = top->get<ScreenRoot>();
        Ref<Object> area = top;  // with the buttons around a game
        if (auto around = top->parent() ? top->parent()->getAbove<ScreenRoot>() : Ref<ScreenRoot>())
            area = around->object;
        Ref<Control> here = world().focus.chosen();
        if (here && !(here->isShown() && here->object->isWithin(area))) here = nullptr;

        if (writes(key) && root && root->takesDigits()) {
            steers = false;
            world().focus.choose(nullptr);
        } else if (writes(key) && object->isActive() && dynamic_cast<TextField*>(here.get())) {
            world().focus.submit();  // what is typed goes into the framed field
        } else if (key.key == Key::Tab || directionOf(key.key)) {
            steers = true;
            if (here)
                moveOn(*here, key, *area);
            else if (auto first = root ? root->firstControl() : Ref<Control>())
                world().focus.choose(first);
        } else if (key.submits()) {
            if (!here)
                begin();
            else if (object->isActive() && isInWindow())
                world().focus.submit();
            else
                enclose(here);  // first it shows what it would press
        }
    }

    void moveOn(Control& from, KeyPress key, const Object& area) {
        const auto way = directionOf(key.key);
        const Ref<Control> next = way ? from.neighbour(*way) : following(from, area, key.shift);
        if (way && next && scrollsText(area, from, *next)) return;
        if (next && next != &from && next->object->isWithin(&area))
            world().focus.choose(next);
        else
            enclose(&from);  // a finger had sent the frame away
    }

    bool keysInUse = false, steers = false;          // steers: by arrows
    std::map<std::string, Ref<Control>> lastChosen;  // on each screen
    std::vector<Ref<Layer>> lifted;                  // what lies on the framed control, so that it can be seen
};
}  // namespace

void beginKeyboard() {
    Object* frame = Object::make("KeyFrame");
    auto drawing = frame->add<Drawing>();
    drawing->setColour(colours::ink);
    drawing->takesTaps = false;
    frame->add<GroupMember>()->setOptedOut(true);
    frame->add<Layer>()->setHeight(above);
    frame->add<KeyDriver>();
    frame->setParent(world().root());
}
