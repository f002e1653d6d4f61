/*
 * Stores the children's documents enciphered in the private folder and reads them back, with the
 * writing done before SaveXML() and SaveText() return. A file whose content can't be deciphered or
 * parsed is set aside, and the caller gets nothing, just as for a missing one.
 */
#include "store/child_files.h"

#include "platform/data/files.h"
#include "platform/log.h"
#include "store/cipher.h"

namespace {
struct TextWriter : pugi::xml_writer {
    std::string text;
    void write(const void* data, size_t size) override { text.append(static_cast<const char*>(data), size); }
};
}  // namespace

std::optional<pugi::xml_document> XMLParser::ParseXML(const std::string& file) {
    auto content = readFile(privateFolder() / file);
    // Missing or unreadable: the file isn't touched, since its content was never seen.
    if (!content) return {};
    pugi::xml_document document;
    auto plain = DataEncryptor::Decrypt(*content);
    // Text that parses but has no root element counts as damaged too.
    if (plain && document.load_buffer(plain->data(), plain->size()) && document.document_element()) return document;
    setAside(privateFolder() / file);
    return {};
}

bool XMLParser::SaveXML(const pugi::xml_document& document, const std::string& file) {
    TextWriter writer;
    document.save(writer, "  ", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
    return SaveText(writer.text, file);
}

bool XMLParser::SaveText(const std::string& text, const std::string& file) {
    return writeFile(privateFolder() / file, DataEncryptor::Encrypt(text));
}

bool XMLParser::fileExists(const std::string& file) {
    std::error_code error;
    // With the error argument a failing query gives false instead of throwing.
    return std::filesystem::is_regular_file(privateFolder() / file, error);
}

void XMLParser::deleteFile(const std::string& file) { removeFile(privateFolder() / file); }

pugi::xml_document XMLParser::asset(const std::string& name) {
    pugi::xml_document document;
    // The global function, not this member.
    auto text = readFile(::asset("data/" + name + ".xml"));
    if (!text || !document.load_buffer(text->data(), text->size())) logFault("no data " + name);
    return document;
}
