// Second half of reading a template: from the expanded tree to objects.
#include "platform/template/template.h"

#include <pugixml.hpp>

#include "platform/template/expand.h"
#include "platform/world/world.h"

namespace {
using pugi::xml_attribute;
using pugi::xml_node;

// Builds a prototype for a template when it is first asked for, and hands out copies of it.
// makeTree() first makes the objects with their components, places and parents; only then does
// fill() read the fields, so that one may name an object or a handler that stands later in the
// file. If either step fails, what was made is destroyed and no prototype is kept. Faults in an
// element carry the origin that expanding left on it.
[[noreturn]] void fault(xml_node node, const std::string& what) {
    throw TemplateFault(std::string(node.attribute(originAttribute).value()) + ": " + what);
}

// --- places ---

struct Side {
    std::string_view name;
    Vec anchorMin, anchorMax;
};
// Anchors are shares of the parent, with 0, 0 at the lower left. Two equal ones pin the object to
// a point; where they differ it stretches, as acrossTop does from x 0 to 1.
constexpr Side sides[] = {
    {"topLeft", {0, 1}, {0, 1}},    {"top", {.5f, 1}, {.5f, 1}},        {"topRight", {1, 1}, {1, 1}},
    {"left", {0, .5f}, {0, .5f}},   {"centre", {.5f, .5f}, {.5f, .5f}}, {"right", {1, .5f}, {1, .5f}},
    {"bottomLeft", {0, 0}, {0, 0}}, {"bottom", {.5f, 0}, {.5f, 0}},     {"bottomRight", {1, 0}, {1, 0}},
    {"acrossTop", {0, 1}, {1, 1}},  {"across", {0, .5f}, {1, .5f}},     {"acrossBottom", {0, 0}, {1, 0}},
    {"downLeft", {0, 0}, {0, 1}},   {"down", {.5f, 0}, {.5f, 1}},       {"downRight", {1, 0}, {1, 1}},
    {"fill", {0, 0}, {1, 1}},
};

// Reads plain values, for which no names need to be looked up.
struct PlainReader : FieldReader {
    Object* objectNamed(const std::string&) override { return nullptr; }
    Handler handlerNamed(const std::string&) override { return {}; }
};

}  // namespace

// Stands outside the unnamed namespace because it specialises a template from there, and before
// read(), which needs it.
template <>
struct FieldAs<Object::Edges> : PlainField {
    static Object::Edges read(const std::string& text, FieldReader& reader) {
        auto edges = FieldAs<std::vector<float>>::read(text, reader);
        // One number counts for all four sides: 8 becomes 8, 8, 8, 8. Two or three numbers are
        // refused.
        if (edges.size() == 1) edges.resize(4, edges[0]);
        if (edges.size() != 4) notReadable(text, "one number, or left, bottom, right and top");
        return {edges[0], edges[1], edges[2], edges[3]};
    }
};

namespace {
// Turns whatever goes wrong into a fault with the line and the attribute. A missing attribute
// would be read as an empty text, so callers check that it is there.
template <class T>
T read(xml_node node, const char* attribute) {
    PlainReader reader;
    try {
        return FieldAs<T>::read(node.attribute(attribute).value(), reader);
    } catch (const std::exception& wrong) {
        fault(node, std::string(attribute) + ": " + wrong.what());
    }
}

// What makeTree() and place() read themselves. An attribute added there has to be added here as
// well, else fill() takes it for a component's field.
constexpr std::string_view placeAttributes[] = {"name",  "to",    "at",   "size",   "edges",
                                                "pivot", "scale", "turn", "active", "direction"};
bool isPlaceAttribute(std::string_view name) {
    return std::find(std::begin(placeAttributes), std::end(placeAttributes), name) != std::end(placeAttributes);
}

void place(Object& object, xml_node node) {
    Placing placing;
    if (node.attribute("to")) {
        try {
            placing = placingOn(node.attribute("to").value(), {}, {});
        } catch (const std::exception& wrong) {
            fault(node, wrong.what());
        }
        // A single anchor point gives no size, so 100 by 100 holds unless `size` says otherwise.
        if (placing.anchorMin == placing.anchorMax) placing.sizeDelta = {100, 100};
    }
    // Read after `to`, so that a pivot of its own wins over the one that comes with the side.
    if (node.attribute("pivot")) placing.pivot = read<Vec>(node, "pivot");
    if (node.attribute("at")) placing.anchoredPosition = read<Vec>(node, "at");
    if (node.attribute("size")) placing.sizeDelta = read<Vec>(node, "size");
    if (node.attribute("scale")) placing.scale = read<Vec>(node, "scale");
    if (node.attribute("turn")) placing.rotation = read<float>(node, "turn");
    object.setPlacing(placing);
    if (node.attribute("edges")) object.setEdges(read<Object::Edges>(node, "edges"));
    if (auto direction = node.attribute("direction")) {
        if (std::string_view(direction.value()) != "fixed") fault(node, "the direction can only be fixed");
        object.setFixedDirection(true);
    }
    if (node.attribute("active")) object.setActive(read<bool>(node, "active"));
}

// --- names that lead to objects and handlers ---

class TreeReader : public FieldReader {
public:
    explicit TreeReader(Object* from) : from(from) {}

    Object* objectNamed(const std::string& path) override {  // below first, then further and further out
        // The nearest wins: where two tiles each hold a Label, a button in one of them finds the
        // Label of its own tile before the search gets as far as the other.
        for (Object* at = from; at; at = at->parent()) {
            if (at->name == path) return at;
            if (auto found = at->findDeep(path)) return found;
        }
        throw std::runtime_error("nothing named " + path);
    }

    // "open(shop)" gives the name open and the text shop; without brackets the text stays empty.
    // The search goes through the object and its ancestors, not through what lies below them, and
    // takes the first field of that name that has no kind.
    Handler handlerNamed(const std::string& call) override {
        auto open = call.find('(');
        std::string name = call.substr(0, open), text;
        if (open != call.npos) text = call.substr(open + 1, call.rfind(')') - open - 1);
        for (Object* at = from; at; at = at->parent())
            for (const auto& part : at->parts())
                if (const Field* field = part->type().fieldsOf(*part).find(name); field && !field->kind) {
                    Handler handler(field->call, text);
                    handler.call.pointTo(part.get());
                    return handler;
                }
        throw std::runtime_error("no handler " + name);
    }

private:
    Object* from;
};

// --- objects and their components ---

struct Made {
    xml_node node;
    Object* object;
};

// Gives the component that is there, or adds it. So makeTree() and fill() get the same one, and
// several dotted attributes share one component.
Component* componentFor(Object& object, xml_node node, std::string_view type) {
    for (const auto& part : object.parts())
        if (part->type().name == type) return part.get();
    const ComponentType* known = componentNamed(type);
    if (!known) fault(node, "no component or template " + std::string(type));
    return object.add(*known);
}

// "Button.click" names a field of a further component; a name alone one of the element's own.
std::pair<std::string_view, std::string_view> typeAndField(xml_node node, xml_attribute attribute) {
    // The names are views into the document and hold only as long as it does.
    std::string_view name = attribute.name();
    auto dot = name.find('.');
    if (dot == name.npos) return {node.name(), name};
    return {name.substr(0, dot), name.substr(dot + 1)};
}

Object* makeTree(xml_node node, std::vector<Made>& made) {
    auto name = node.attribute("name");
    Object* object = Object::make(name ? name.value() : node.name());
    // Noted before its children, so fill() goes from the outside inwards.
    made.push_back({node, object});
    try {
        // A plain Object has no component of its own. Those with dotted names are made here
        // already, so that a handler on them can be found before their own fields are read.
        if (std::string_view(node.name()) != "Object") componentFor(*object, node, node.name());
        for (auto attribute : node.attributes())
            if (std::string_view(attribute.name()).find('.') != std::string_view::npos)
                componentFor(*object, node, typeAndField(node, attribute).first);
        place(*object, node);
        for (auto child : node.children())
            if (isObject(child)) makeTree(child, made)->setParent(object);
    } catch (...) {
        // A child that fails has destroyed itself and was not yet hung below this object, so
        // nothing is destroyed twice on the way out.
        destroy(object);
        throw;
    }
    return object;
}

void readField(xml_node node, xml_attribute attribute, std::string_view name, const Fields& fields, void* owner,
               FieldReader& reader) {
    const Field* field = fields.find(name);
    // State fields, handlers and kinds that can't be read from a text are refused like unknown
    // names.
    if (!field || field->need == Field::State || !field->kind || !field->kind->read)
        fault(node, std::string(node.name()) + " has no field " + attribute.name());
    try {
        field->kind->read(field->in(owner), attribute.value(), reader);
    } catch (const std::exception& wrong) {
        fault(node, std::string(attribute.name()) + ": " + wrong.what());
    }
}

void fill(const Made& made) {
    auto [node, object] = made;
    TreeReader reader(object);
    // What the element has set, to be held against the required fields at the end.
    std::vector<std::pair<Component*, std::string_view>> given;
    for (auto attribute : node.attributes()) {
        if (attribute.name() == std::string_view(originAttribute) || isPlaceAttribute(attribute.name())) continue;
        auto [type, name] = typeAndField(node, attribute);
        if (type == "Object") fault(node, "an object has no " + std::string(name) + ": is its class registered?");
        Component* part = componentFor(*object, node, type);
        if (name == "enabled") {
            part->setEnabled(read<bool>(node, attribute.name()));
            continue;
        }
        readField(node, attribute, name, part->type().fieldsOf(*part), part, reader);
        given.emplace_back(part, name);
    }
    for (auto child : node.children()) {
        if (isObject(child)) continue;
        Component* part = nullptr;
        const Field* list = nullptr;
        // Goes on after a match: if two components have a list of this name, the last one gets the
        // record.
        for (const auto& each : object->parts()) {
            const Field* field = each->type().fieldsOf(*each).find(child.name());
            if (!field || !field->kind || !field->kind->addRecord) continue;
            part = each.get();
            list = field;
        }
        if (!list) fault(child, "no list " + std::string(child.name()));
        auto [record, fields] = list->kind->addRecord(list->in(part));
        for (auto attribute : child.attributes())
            if (attribute.name() != std::string_view(originAttribute))
                readField(child, attribute, attribute.name(), fields, record, reader);
    }
    // Can only be judged once the attributes are read. Component and name count together, since
    // two components may each have a field of the same name.
    for (const auto& part : object->parts())
        for (const Field& field : part->type().fieldsOf(*part).all)
            if (field.need == Field::Must &&
                std::find(given.begin(), given.end(), std::pair{part.get(), field.name}) == given.end())
                fault(node, std::string(part->type().name) + " needs " + std::string(field.name));
}
}  // namespace

Placing placingOn(const std::string& side, Vec at, Vec size, const std::string& edges) {
    auto known = std::find_if(std::begin(sides), std::end(sides), [&](const Side& each) { return each.name == side; });
    if (known == std::end(sides)) throw std::runtime_error("no side " + side);
    Placing placing;
    placing.anchorMin = known->anchorMin;
    placing.anchorMax = known->anchorMax;
    placing.pivot = (known->anchorMin + known->anchorMax) / 2;  // it hangs on the side that it is put to
    placing.anchoredPosition = at;
    placing.sizeDelta = size;
    if (edges.empty()) return placing;
    PlainReader reader;
    // Edges replace both `at` and `size`. On the side "fill", 10, 20, 30 and 40 give the size -40,
    // -60, so 40 narrower and 60 lower than the parent, and with the pivot in the middle the
    // position -10, -10.
    const auto [left, bottom, right, top] = FieldAs<Object::Edges>::read(edges, reader);
    const Vec low{left, bottom}, high{-right, -top};
    placing.sizeDelta = high - low;
    placing.anchoredPosition = low + placing.sizeDelta * placing.pivot;
    return placing;
}

// A template is read and expanded once for its name. The prototype stays in world() and is not
// handed out itself, so a caller may change its copy.
Object* fromTemplate(std::string_view name) {
    auto known = world().prototypes.find(name);
    if (known == world().prototypes.end()) {
        // `made` and the names noted in fill() point into this document, so it has to live until
        // the filling is done.
        pugi::xml_document tree = expandedTemplate(name);
        std::vector<Made> made;
        Object* prototype = makeTree(tree.document_element(), made);
        // makeTree() clears up after itself; from here on the whole tree has to be destroyed if a
        // field can't be filled.
        try {
            for (const Made& each : made) fill(each);
        } catch (...) {
            destroy(prototype);
            throw;
        }
        known = world().prototypes.emplace(name, prototype).first;
    }
    return known->second->copy(std::string(name));
}
