#include "store/child_documents.h"

#include <algorithm>

#include "platform/data/files.h"
#include "platform/log.h"
#include "store/cipher.h"

namespace {
struct TextWriter : pugi::xml_writer {
    std::string text;
    void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
};

constexpr std::uintmax_t largest = 64 << 20;  // no child has answered that much

std::optional<std::string> readable(const Path& path) {
    std::error_code error;
    if (std::filesystem::file_size(path, error) > largest || error) return {};
    auto content = readFile(path);
    return content ? Cipher::deciphered(*content) : std::nullopt;
}

bool isNamed(pugi::xml_node node, std::string_view name) { return node.name() == name; }
}  // namespace

std::optional<pugi::xml_document> ChildDocuments::read(const std::string& file, const char* needed) {
    Path path = privateFolder() / file;
    std::error_code missing;
    if (!std::filesystem::exists(path, missing)) return {};
    auto plain = readable(path);
    pugi::xml_document document;
    if (plain && document.load_buffer(plain->data(), plain->size()))
        if (auto root = document.document_element(); root && (!needed || root.child(needed) || isNamed(root, needed)))
            return document;
    setAside(path);
    return {};
}

bool ChildDocuments::save(const pugi::xml_document& document, const std::string& file) {
    TextWriter writer;
    document.save(writer, "  ", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
    return saveText(writer.text, file);
}

bool ChildDocuments::saveText(const std::string& text, const std::string& file) {
    return writeFile(privateFolder() / file, Cipher::enciphered(text));
}

bool ChildDocuments::fileExists(const std::string& file) {
    std::error_code error;
    return std::filesystem::is_regular_file(privateFolder() / file, error);
}

void ChildDocuments::deleteFile(const std::string& file) { removeFile(privateFolder() / file); }

std::int64_t ChildDocuments::number(pugi::xml_attribute from, std::int64_t most) {
    return std::clamp<std::int64_t>(from.as_llong(), -most, most);
}

pugi::xml_document ChildDocuments::asset(const std::string& name) {
    pugi::xml_document document;
    auto text = readFile(::asset("data/" + name + ".xml"));
    if (!text || !document.load_buffer(text->data(), text->size())) logFault("no data " + name);
    return document;
}
