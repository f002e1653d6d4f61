// What an object can do. A component is woken once, shown and hidden with its object, and started before its first
// frame, when whoever made it has set its fields. Derive from it in one chain: Component > Game > WrittenGame.
#pragma once
#include <memory>
#include <optional>

#include "platform/world/callback.h"
#include "platform/world/fields.h"
#include "platform/world/sequence.h"

class Object;
struct View;

class Component : public Living {
public:
    Object* object = nullptr;  // the one that carries it; there as long as the component is

    virtual void fields(Fields&) {}  // what a template may set and a copy takes over
    virtual void woken() {}          // once, when it first comes into the world
    virtual void shown() {}          // whenever it can be seen from now on
    virtual void started() {}        // once, before its first frame
    virtual void rehearsed() {}      // instead of that, where nobody sees it: what it will show first
    virtual void frame() {}          // in every frame while shown: it keeps the game from sleeping ...
    virtual bool needsFrames() const { return true; }  // ... unless it says that it needs none now
    virtual void hidden() {}  // whenever it can't be seen any more, also before it is destroyed
    virtual void destroyed() {}
    // Those with less are woken, started and stepped first, and so hear first of what they subscribe to when woken.
    virtual int order() const { return 0; }

    // How much room it wants; less than 0: it doesn't care.
    virtual float preferredWidth() const { return -1; }
    virtual float preferredHeight(float width) const { return -1; }

    // For the picture: first all parts of an object may change how it and what is below it is seen, then they add to
    // it.
    virtual void frameView(View&) {}
    virtual void addTo(View&) {}

    bool isEnabled() const { return enabled; }
    void setEnabled(bool on);  // a component can be off while its object stays
    bool isShown() const override { return onShow; }
    std::string title() const override;
    const struct ComponentType& type() const { return *kind; }

    // Sequences end when the component is hidden; started on a hidden one they do nothing.
    void start(Sequence&& sequence);
    void stop(std::string_view name);  // "turnPage"
    void stopSequences();

    // Calls go on while the component is hidden. The same one may be pending twice; delay 0 is the next frame.
    template <class T>
    void after(float seconds, void (T::*method)()) {
        callLater(seconds, 0, Callback<>(static_cast<T*>(this), method));
    }
    template <class T>
    void every(float seconds, void (T::*method)(), std::optional<float> first = {}) {
        callLater(first.value_or(seconds), seconds, Callback<>(static_cast<T*>(this), method));
    }
    template <class T>
    bool isPending(void (T::*method)()) const {
        return isPending(Callback<>(static_cast<T*>(const_cast<Component*>(this)), method));
    }
    template <class T>
    void cancel(void (T::*method)()) {
        cancel(Callback<>(static_cast<T*>(this), method));
    }
    void cancelCalls();

protected:
    // Whatever changes how it looks says so; whatever changes how much room it wants says that.
    void looksNew();
    void sizesNew();

private:
    friend class Object;
    friend class World;
    friend void destroy(Component* component);
    void showOrHide();
    void callLater(float delay, float interval, Callback<> call);
    bool isPending(const Callback<>& call) const;
    void cancel(const Callback<>& call);

    const ComponentType* kind = nullptr;
    bool enabled = true, onShow = false, wasWoken = false, wasStarted = false;
};

// What the game knows of a kind of component: its name in templates, and how to make one.
struct ComponentType {
    std::string_view name;
    Component* (*make)();
    bool hasFrame;  // it has a frame() of its own

    const Fields& fieldsOf(Component& any) const;  // the same for every component of the type
    mutable std::unique_ptr<Fields> known;
};

template <class T>
const ComponentType& componentType() {
    static const ComponentType type{nameOf<T>(),
                                    []() -> Component* { return new T; },
                                    !std::is_same_v<decltype(&T::frame), void (Component::*)()>,
                                    {}};
    return type;
}

const ComponentType* componentNamed(std::string_view name);  // none: templates can't use it
void registerComponent(const ComponentType& type);

// `static Registered<PausePopup> registered;` in its .cpp lets templates use it.
template <class T>
struct Registered {
    Registered() { registerComponent(componentType<T>()); }
};
