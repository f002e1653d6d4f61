/*
 * Reads and writes the children's documents. read() takes a file through deciphering, parsing and
 * checks of its depth and root, and sets it aside if one of them fails. A file that is there but
 * can't be read is remembered in a set instead, and both ways of saving refuse to write over it
 * until a later read() gets through.
 */
#include "store/child_documents.h"

#include <algorithm>
#include <set>

#include "platform/data/files.h"
#include "platform/log.h"
#include "store/cipher.h"

namespace {
struct TextWriter : pugi::xml_writer {
    std::string text;
    void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
};

// 64 << 20 is 67,108,864 bytes; a larger file isn't even deciphered.
constexpr std::uintmax_t largest = 64 << 20;  // no child has answered that much

// Files that are there but can't be read at the moment: they stay as they are until they can be.
std::set<Path> unread;

std::string textOf(const pugi::xml_document& document) {
    TextWriter writer;
    document.save(writer, "  ", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
    return std::move(writer.text);
}

bool isNamed(pugi::xml_node node, std::string_view name) { return node.name() == name; }

// With its lines indented, a damaged file of many elements inside each other would fill the disk.
bool isTooDeep(pugi::xml_document& document) {
    struct Walker : pugi::xml_tree_walker {
        // The root has depth 0, so an element at depth 20 ends the walk, and traverse() then
        // returns false.
        bool for_each(pugi::xml_node&) override { return depth() < 20; }
    } walker;
    return !document.traverse(walker);
}
}  // namespace

std::optional<pugi::xml_document> ChildDocuments::read(const std::string& file, const char* needed) {
    Path path = privateFolder() / file;
    auto content = readFile(path);
    std::error_code error;
    // A file that doesn't exist is no damage: there is nothing to set aside or to protect from
    // writing.
    if (!content && !std::filesystem::exists(path, error)) return {};
    if (!content && std::filesystem::is_regular_file(path, error)) {
        logLine("Can't read " + path.string());
        unread.insert(path);
        return {};
    }
    // From here on the file may be written again: its content was read, or what stands there is no
    // regular file.
    unread.erase(path);
    auto plain = content && content->size() <= largest ? Cipher::deciphered(*content) : std::nullopt;
    pugi::xml_document document;
    if (plain && document.load_buffer(plain->data(), plain->size()) && !isTooDeep(document))
        if (auto root = document.document_element(); root && (!needed || root.child(needed) || isNamed(root, needed)))
            return document;
    // Reached by whatever failed above: too large, not to be deciphered, not XML, too deep or with
    // the wrong root.
    setAside(path);
    return {};
}

void ChildDocuments::save(const pugi::xml_document& document, const std::string& file) {
    saveText(textOf(document), file);
}

void ChildDocuments::saveText(std::string text, const std::string& file) {
    Path path = privateFolder() / file;
    if (unread.contains(path)) return noteFailedWriting();  // what it holds may come back
    writeSoon(path, std::move(text), Cipher::enciphered);
}

bool ChildDocuments::saveNow(const pugi::xml_document& document, const std::string& file) {
    Path path = privateFolder() / file;
    return !unread.contains(path) && writeFile(path, Cipher::enciphered(textOf(document)));
}

bool ChildDocuments::fileExists(const std::string& file) {
    // A document that save() has handed over may not be on the disk yet and would seem to be
    // missing.
    finishWriting();
    std::error_code error;
    return std::filesystem::is_regular_file(privateFolder() / file, error);
}

void ChildDocuments::deleteFile(const std::string& file) { removeFile(privateFolder() / file); }

std::int64_t ChildDocuments::number(pugi::xml_attribute from, std::int64_t most) {
    // A value of 5,000,000,000 becomes 100,000,000 with the usual limit; a missing attribute gives
    // 0.
    return std::clamp<std::int64_t>(from.as_llong(), -most, most);
}

pugi::xml_document ChildDocuments::asset(const std::string& name) {
    pugi::xml_document document;
    // The leading colons call the global function; without them this would mean the member itself.
    auto text = readFile(::asset("data/" + name + ".xml"));
    if (!text || !document.load_buffer(text->data(), text->size())) logFault("no data " + name);
    return document;
}
