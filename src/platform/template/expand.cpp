/*
 * Writes each template that an element uses out in that element's place, until one plain tree is
 * left. expandObject() and expandChildren() call each other down the tree, and meet slots and
 * repeats on the way. They work with a Use, which ties a file to its parameter values and to the
 * Use that called for it; slots follow this chain outwards to find their filling. Parsed files are
 * kept by name and shared, so expanding only reads them and writes into a new document.
 */
#include "platform/template/expand.h"

#include <algorithm>
#include <map>
#include <memory>

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/number.h"
#include "platform/template/template.h"
#include "platform/world/component.h"

using pugi::xml_node;

// Text and missing nodes have an empty name, so they count as no object.
bool isObject(xml_node node) { return node.name()[0] >= 'A' && node.name()[0] <= 'Z'; }

namespace {

struct Source {
    std::string file, text;
    pugi::xml_document document;
    xml_node root() const { return document.document_element(); }
    std::string at(xml_node node) const {
        auto lines = std::count(text.begin(), text.begin() + std::max<std::ptrdiff_t>(0, node.offset_debug()), '\n');
        return file + ":" + std::to_string(lines + 1);
    }
};

Path fileOf(std::string_view name) {
    // Parts come first, so a part hides a screen of the same name.
    for (const char* folder : {"parts/", "screens/"}) {
        Path file = asset(folder + std::string(name) + ".xml");
        std::error_code error;
        if (std::filesystem::exists(file, error)) return file;
    }
    return {};
}

auto& sources() {
    static std::map<std::string, std::unique_ptr<Source>> known;
    return known;
}

std::unique_ptr<Source> parsed(std::string file, std::string text) {
    auto source = std::make_unique<Source>();
    source->file = std::move(file);
    source->text = std::move(text);
    auto result = source->document.load_buffer(source->text.data(), source->text.size());
    if (result) return source;
    auto line = std::count(source->text.begin(), source->text.begin() + result.offset, '\n') + 1;
    throw TemplateFault(source->file + ":" + std::to_string(line) + ": " + result.description());
}

// A name without a file is remembered too, as null, so plain component names aren't looked for on
// the disk again and again. A file that can't be parsed throws before it is stored, and is read
// again the next time.
const Source* sourceNamed(const std::string& name) {
    auto known = sources().find(name);
    if (known == sources().end()) {
        Path file = fileOf(name);
        auto text = file.empty() ? std::nullopt : readFile(file);
        known = sources().emplace(name, text ? parsed(file.filename().string(), std::move(*text)) : nullptr).first;
    }
    return known->second.get();
}

using Values = std::map<std::string, std::string>;

// One use of a template: its file, its parameters, and what its slots are filled with.
struct Use {
    const Source& source;
    Values values;
    const Use* user = nullptr;  // who uses it, in whose words the fillings are written
    // The element in the user's file that asked for this template. Its children fill the slots,
    // and faults name its line as well.
    xml_node filling;

    [[noreturn]] void fault(xml_node node, const std::string& what) const {
        std::string line = source.at(node) + ": " + what;
        if (user) line += " (used in " + user->source.at(filling) + ")";
        throw TemplateFault(line);
    }

    // Puts the values in: with 3 for size, "{size}0" becomes "30". The search goes on behind the
    // value, so braces inside a value are not read again.
    std::string text(xml_node node, std::string text) const {
        for (size_t open = 0; (open = text.find('{', open)) != text.npos;) {
            if (text[open + 1] == ' ') {  // "{ }" is a text
                ++open;
                continue;
            }
            size_t close = text.find('}', open);
            auto value = values.find(text.substr(open + 1, close == text.npos ? close : close - open - 1));
            if (value == values.end()) fault(node, "no value for " + text.substr(open));
            text.replace(open, close - open + 1, value->second);
            open += value->second.size();
        }
        return text;
    }
};

std::string nameOf(xml_node node) { return node.attribute("name").value(); }

// Looks only below the tree that it is given: find_node() doesn't test the node it starts from.
xml_node named(xml_node tree, const std::string& path) {  // "Tile/Txt": the first Txt in the first Tile
    for (const auto& name : split(path, "/"))
        tree = tree.find_node([&](xml_node node) { return isObject(node) && nameOf(node) == name; });
    return tree;
}

// Overwrites what is there instead of adding a second attribute of that name. This is how a use
// wins over the template's own words.
void set(xml_node node, const char* attribute, const std::string& value) {
    auto there = node.attribute(attribute);
    (there ? there : node.append_attribute(attribute)).set_value(value.c_str());
}

// Bits, so that All lets both kinds through. Slots and repeats pass as Objects.
enum Which { Objects = 1, Records = 2, All = 3 };
void expandChildren(const Use& use, xml_node from, xml_node into, Which which = All);

// The template that an element uses, if it is more than a component.
const Source* partOf(const Use& use, xml_node node) {
    // `over` wins over the element's own name. The root is left out of the second case because a
    // root named like its file would otherwise lead back to itself without end.
    std::string over = use.text(node, node.attribute("over").value());
    const Source* part = nullptr;
    if (!over.empty())
        part = sourceNamed(over);
    else if (node != use.source.root())
        part = sourceNamed(node.name());  // in its own file a name means the component
    if (!over.empty() && !part) use.fault(node, "no template " + over);
    return part;
}

bool hasSlot(xml_node tree, std::string_view name) {
    return tree.find_node([&](xml_node node) {
        return std::string_view(node.name()) == "slot" && node.attribute("name").value() == name;
    });
}

// Whether children without <fill> have a slot to go to, in this template or in the one that its root builds on.
bool takesChildren(const Source& source) {
    if (hasSlot(source.root(), "")) return true;
    const Source* base = sourceNamed(source.root().attribute("over").value());
    return base && takesChildren(*base);
}

// Does what <change> and <remove> in `node` say of the object that it has become.
void changeParts(const Use& use, xml_node node, xml_node object) {
    for (auto child : node.children()) {
        std::string_view instruction = child.name();
        if (instruction != "change" && instruction != "remove") continue;
        std::string name = use.text(child, child.attribute("name").value());
        // Searched in the expanded tree and in the order written, so a later instruction can't
        // find what an earlier one removed.
        xml_node wanted = named(object, name);
        if (!wanted) use.fault(child, "nothing named " + name);
        if (instruction == "remove") {
            wanted.parent().remove_child(wanted);
            continue;
        }
        // Here `name` only says which object is meant, so a change can't rename it.
        for (auto attribute : child.attributes())
            if (std::string_view(attribute.name()) != "name")
                set(wanted, attribute.name(), use.text(child, attribute.value()));
        // What stands inside <change> is added behind the children that the object already has.
        expandChildren(use, child, wanted);
    }
}

// Without a template behind it, the element is copied with its values put in. With one, the
// template's root is expanded first, which may itself build on another, and then the user's
// attributes, children and changes are laid over the result.
xml_node expandObject(const Use& use, xml_node node, xml_node into) {
    std::string type = node.name();
    const Source* part = partOf(use, node);
    if (!part) {
        xml_node object = into.append_child(type.c_str());
        object.append_attribute(originAttribute) = use.source.at(node).c_str();
        for (auto attribute : node.attributes())
            if (!std::string_view(attribute.name()).starts_with("let-"))
                set(object, attribute.name(), use.text(node, attribute.value()));
        expandChildren(use, node, object);
        return object;
    }

    Use inner{*part, {}, &use, node};
    // The root's let- attributes are the parameters and their defaults, taken as they stand. With
    // let-size="3" there, size="5" at the use only sets {size} to 5. An attribute that is no
    // parameter goes to `changes` and ends up on the object.
    for (auto attribute : part->root().attributes())
        if (std::string_view name = attribute.name(); name.starts_with("let-"))
            inner.values[std::string(name.substr(4))] = attribute.value();
    Values changes;
    for (auto attribute : node.attributes()) {
        std::string name = attribute.name(), value = use.text(node, attribute.value());
        auto parameter = inner.values.find(name);
        if (parameter != inner.values.end())
            parameter->second = value;
        else if (name.starts_with("let-"))
            continue;
        else if (name != "over")
            changes[name] = value;
    }
    xml_node object = expandObject(inner, part->root(), into);
    // With `over`, the element's own name replaces that of the template's root if it is a
    // component's: the tree stays, its root becomes something else.
    if (node.attribute("over") && componentNamed(type)) object.set_name(type.c_str());
    for (const auto& [name, value] : changes) set(object, name.c_str(), value);
    set(object, originAttribute, use.source.at(node));
    // Where a nameless slot exists, the objects among the children have already gone there, and
    // only records are left to add. Else they all go to the end of the root.
    expandChildren(use, node, object, takesChildren(*part) ? Records : All);

    // Comes last, so that it also reaches the children added just before.
    changeParts(use, node, object);
    return object;
}

// What the user has for a slot, else what stands in it. Children outside of any <fill> go into the slot without a name.
// A template that builds on another passes on what it is given itself, unless it has a slot of its own for that.
void fillSlot(const Use& use, xml_node slot, xml_node into) {
    std::string name = slot.attribute("name").value();
    // A new last child shows that the slot was filled. A filling that yields nothing, such as a
    // repeat with a count of 0, therefore leaves the slot's own content in place.
    xml_node before = into.last_child();
    for (const Use* at = &use; at->user; at = at->user) {
        if (name.empty()) expandChildren(*at->user, at->filling, into, Objects);
        for (auto fill : at->filling.children("fill"))
            if (fill.attribute("slot").value() == name) expandChildren(*at->user, fill, into);
        // Say the root of A builds on B, and a screen uses A. For a slot in B the first round
        // looks into A's root and the second into the screen's element, where it ends.
        if (at->filling != at->user->source.root() || hasSlot(at->filling, name)) break;
    }
    if (into.last_child() == before) expandChildren(use, slot, into);
}

// A count of 3 gives the values 1, 2 and 3, and goes before `each`. A list is split at blanks, and
// doubled blanks add no empty value.
void repeat(const Use& use, xml_node node, xml_node into) {
    std::string as = node.attribute("as").value();
    std::vector<std::string> each;
    if (auto count = node.attribute("count"))
        for (int i = 1; i <= readInt(use.text(node, count.value())); ++i) each.push_back(std::to_string(i));
    else
        for (auto& part : split(use.text(node, node.attribute("each").value()), " "))
            if (!part.empty()) each.push_back(part);
    for (const auto& value : each) {
        // A copy, so the value holds only inside the repeat. It keeps the same user, so slots in
        // there still find their filling.
        Use inner = use;
        inner.values[as] = value;
        expandChildren(inner, node, into);
    }
}

void expandChildren(const Use& use, xml_node from, xml_node into, Which which) {
    for (auto child : from.children()) {
        if (child.type() != pugi::node_element) continue;
        std::string name = child.name();
        if (name == "fill" || name == "change" || name == "remove") continue;  // for the part that is used
        bool isRecord = !isObject(child) && name != "slot" && name != "repeat";
        if (!(which & (isRecord ? Records : Objects))) continue;
        if (name == "slot")
            fillSlot(use, child, into);
        else if (name == "repeat")
            repeat(use, child, into);
        else if (!isRecord)
            expandObject(use, child, into);
        else {
            // Only the attributes of a record are copied, not what is nested in it.
            xml_node record = into.append_child(name.c_str());
            record.append_attribute(originAttribute) = use.source.at(child).c_str();
            for (auto attribute : child.attributes()) set(record, attribute.name(), use.text(child, attribute.value()));
        }
    }
}
}  // namespace

// Nobody uses the outermost template, so its parameters keep their defaults and its slots what
// stands in them.
pugi::xml_document expandedTemplate(std::string_view name) {
    const Source* source = sourceNamed(std::string(name));
    if (!source) throw TemplateFault("no template " + std::string(name));
    Use use{*source, {}, nullptr, {}};
    for (auto attribute : source->root().attributes())
        if (std::string_view parameter = attribute.name(); parameter.starts_with("let-"))
            use.values[std::string(parameter.substr(4))] = attribute.value();
    pugi::xml_document expanded;
    expandObject(use, source->root(), expanded);
    return expanded;
}

// Parsing comes before the assignment, so a text that can't be read throws and leaves the old
// template. Not to be called while expanding, as a Use holds a reference to its Source.
void addTemplate(const std::string& name, std::string text) { sources()[name] = parsed(name, std::move(text)); }
void forgetTemplate(const std::string& name) { sources().erase(name); }

// Reads and parses the file if it isn't known yet, so a broken one throws here too.
bool hasTemplate(std::string_view name) { return sourceNamed(std::string(name)); }

// Lists what lies on the disk; what addTemplate() brought in is not among it.
std::vector<std::string> templateNames() {
    std::vector<std::string> names;
    for (const char* folder : {"parts", "screens"})
        for (const Path& file : filesIn(asset(folder)))
            if (file.extension() == ".xml") names.push_back(file.stem().string());
    return names;
}
