// One description of what a component holds serves three purposes: a template fills it, a copy carries it over, and a
// check proves that every template fills what must be filled.
//
//     void PausePopup::fields(Fields& f) {
//         Popup::fields(f);                        // what it inherits
//         f("title", title);                       // a template must fill it
//         f.may("keys", keys);                     // a template may leave it out
//         f.state("typed", typed);                 // copied, never in a template
//         f("onKey", &PausePopup::onKey);          // a handler that controls can name: click="onKey(7)"
//     }
//
// A field is a member of the component itself: a number, bool, text, enum, Colour, Vec, Sprite, Ref<Object>,
// Ref<SomeComponent>, Handler, or a list of these. A new kind of value needs one more FieldAs<>, as below.
#pragma once
#include <algorithm>
#include <array>
#include <concepts>
#include <optional>
#include <string>
#include <vector>

#include "platform/draw/geometry.h"
#include "platform/draw/sprite.h"
#include "platform/world/callback.h"

class Component;
class Object;

// What a control calls when it is used, with the object that was pressed and a text: that of the template, or else
// the control's new value.
class Handler {
public:
    using Call = Callback<Object*, std::string>;
    Handler() = default;
    template <class T, class Method>
    Handler(T* target, Method method, std::string text = "") : call(target, method), text(std::move(text)) {}
    Handler(Call call, std::string text) : call(call), text(std::move(text)) {}

    explicit operator bool() const { return static_cast<bool>(call); }
    void operator()(Object* pressed, std::string value = "") const {
        call(pressed, text.empty() ? std::move(value) : text);
    }

    Call call;
    std::string text;
};

// Where a template's names lead to. Throws std::runtime_error with a plain sentence for a name that leads nowhere.
class FieldReader {
public:
    virtual ~FieldReader() = default;
    virtual Object* objectNamed(const std::string& path) = 0;
    virtual Handler handlerNamed(const std::string& call) = 0;  // "onKey(7)"
};

// Where the parts of a copied tree have gone.
class CopyMap {
public:
    virtual ~CopyMap() = default;
    virtual Living* copyOf(Living* original) const = 0;  // the thing itself when it wasn't copied
};

class Fields;

struct FieldKind {
    void (*read)(void* value, const std::string& text, FieldReader& reader);
    void (*copy)(void* to, const void* from, const CopyMap& map);
    std::pair<void*, Fields> (*addRecord)(void* list);  // a list of records gets one more; none for other kinds
};

struct Field {
    enum Need { Must, May, State } need;
    std::string_view name;
    std::ptrdiff_t place;  // of the value, from the start of its component
    const FieldKind* kind;
    Handler::Call call;                                                        // a handler's; then there is no value
    void* in(void* owner) const { return static_cast<char*>(owner) + place; }  // a component or a record
};

template <class T>
struct FieldAs;

template <class T>
const FieldKind& fieldKind() {
    static constexpr FieldKind kind{[](void* value, const std::string& text, FieldReader& reader) {
                                        *static_cast<T*>(value) = FieldAs<T>::read(text, reader);
                                    },
                                    [](void* to, const void* from, const CopyMap& map) {
                                        *static_cast<T*>(to) = *static_cast<const T*>(from);
                                        FieldAs<T>::follow(*static_cast<T*>(to), map);
                                    }};
    return kind;
}

class Fields {
public:
    explicit Fields(Component& of);
    explicit Fields(void* record) : start(static_cast<char*>(record)) {}

    template <class T>
    void operator()(std::string_view name, T& value) {
        all.push_back({Field::Must, name, placeOf(&value), &fieldKind<T>(), {}});
    }
    template <class T>
    void may(std::string_view name, T& value) {
        all.push_back({Field::May, name, placeOf(&value), &fieldKind<T>(), {}});
    }
    template <class T>
    void state(std::string_view name, T& value) {
        all.push_back({Field::State, name, placeOf(&value), &fieldKind<T>(), {}});
    }
    // A list of records with fields of their own, each an element in the template: <choice value="1"/>.
    template <class Record>
    void records(std::string_view name, std::vector<Record>& list) {
        all.push_back({Field::May, name, placeOf(&list), &recordKind<Record>(), {}});
    }
    template <class Owner, class Result, class... Taken>
    void operator()(std::string_view name, Result (Owner::*method)(Taken...)) {
        all.push_back({Field::May, name, 0, nullptr, Handler::Call(static_cast<Owner*>(component), method)});
    }

    const Field* find(std::string_view name) const {
        for (const Field& field : all)
            if (field.name == name) return &field;
        return nullptr;
    }
    std::vector<Field> all;

private:
    template <class Record>
    static const FieldKind& recordKind();
    std::ptrdiff_t placeOf(void* value) const { return static_cast<char*>(value) - start; }
    Component* component = nullptr;
    char* start;
};

template <class Record>
const FieldKind& Fields::recordKind() {
    static constexpr FieldKind kind{nullptr,
                                    [](void* to, const void* from, const CopyMap& map) {
                                        auto& list = *static_cast<std::vector<Record>*>(to);
                                        list = *static_cast<const std::vector<Record>*>(from);
                                        for (Record& record : list) {
                                            Fields fields(static_cast<void*>(&record));
                                            record.fields(fields);
                                            Record original = record;
                                            for (const Field& field : fields.all)
                                                field.kind->copy(field.in(&record), field.in(&original), map);
                                        }
                                    },
                                    [](void* list) {
                                        Record& record = static_cast<std::vector<Record>*>(list)->emplace_back();
                                        Fields fields(static_cast<void*>(&record));
                                        record.fields(fields);
                                        return std::pair<void*, Fields>(&record, std::move(fields));
                                    }};
    return kind;
}

// --- the kinds of values ---

struct PlainField {
    static void follow(auto&, const CopyMap&) {}
};

[[noreturn]] void notReadable(std::string_view text, std::string_view wanted);

template <class T>
    requires std::is_arithmetic_v<T>
struct FieldAs<T> : PlainField {
    static T read(const std::string& text, FieldReader&) {
        if constexpr (std::is_same_v<T, bool>) {
            if (text == "true") return true;
            if (text == "false") return false;
            notReadable(text, "true or false");
        } else {
            auto number = decimalNumber(text);
            if (!number || (std::integral<T> && *number != static_cast<T>(*number))) notReadable(text, "a number");
            return static_cast<T>(*number);
        }
    }
};

template <>
struct FieldAs<std::string> : PlainField {
    static std::string read(const std::string& text, FieldReader&) { return text; }
};

template <>
struct FieldAs<Vec> : PlainField {  // "12 8", or "12" for both
    static Vec read(const std::string& text, FieldReader&);
};

template <>
struct FieldAs<Colour> : PlainField {
    static Colour read(const std::string& text, FieldReader&);
};

template <>
struct FieldAs<Sprite> : PlainField {  // by its name
    static Sprite read(const std::string& text, FieldReader&);
};

template <class T>
struct FieldAs<std::shared_ptr<const T>> : PlainField {  // state only
    static std::shared_ptr<const T> read(const std::string& text, FieldReader&) { notReadable(text, "made by code"); }
};

// The names of an enum's values are read from the compiler, for values 0 to 31.
template <class E, E value>
constexpr std::string_view nameOfValue() {  // "[E = Align, value = Align::TopLeft]"; a bare number when there is none
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.rfind("value = ") + 8);
    name.remove_suffix(1);
    auto colon = name.rfind(':');
    return colon == name.npos ? std::string_view() : name.substr(colon + 1);
}

template <class E>
constexpr auto namesOfValues = []<int... values>(std::integer_sequence<int, values...>) {
    return std::array{nameOfValue<E, static_cast<E>(values)>()...};
}(std::make_integer_sequence<int, 32>());

template <class E>
std::string nameOfValue(E value) {
    return std::string(namesOfValues<E>[static_cast<size_t>(value)]);
}

template <class E>
std::optional<E> enumNamed(std::string_view wanted) {
    const auto found = std::ranges::find(namesOfValues<E>, wanted);
    if (wanted.empty() || found == namesOfValues<E>.end()) return {};
    return static_cast<E>(found - namesOfValues<E>.begin());
}

template <class T>
    requires std::is_enum_v<T>
struct FieldAs<T> : PlainField {
    static T read(const std::string& text, FieldReader&) {
        auto value = enumNamed<T>(text);
        if (!value) notReadable(text, nameOf<T>());
        return *value;
    }
};

template <class T>
T* componentOn(Object& object);  // in object.h

template <class T>
struct FieldAs<Ref<T>> {
    static Ref<T> read(const std::string& text, FieldReader& reader) {
        if (text.empty()) return {};
        Object* object = reader.objectNamed(text);
        if constexpr (std::is_same_v<T, Object>) {
            return object;
        } else {
            T* component = componentOn<T>(*object);
            if (!component) notReadable(text, nameOf<T>());
            return component;
        }
    }
    static void follow(Ref<T>& ref, const CopyMap& map) {
        if (ref) ref = static_cast<T*>(map.copyOf(ref.get()));
    }
};

template <>
struct FieldAs<Handler> {
    static Handler read(const std::string& text, FieldReader& reader) { return reader.handlerNamed(text); }
    static void follow(Handler& handler, const CopyMap& map) {
        if (handler) handler.call.pointTo(map.copyOf(handler.call.whose()));
    }
};

template <class T>
struct FieldAs<std::vector<T>> {  // separated by blanks
    static std::vector<T> read(const std::string& text, FieldReader& reader) {
        std::vector<T> list;
        for (size_t at = 0; (at = text.find_first_not_of(' ', at)) != text.npos;) {
            size_t end = std::min(text.find(' ', at), text.size());
            list.push_back(FieldAs<T>::read(text.substr(at, end - at), reader));
            at = end;
        }
        return list;
    }
    static void follow(std::vector<T>& list, const CopyMap& map) {
        for (T& value : list) FieldAs<T>::follow(value, map);
    }
};
