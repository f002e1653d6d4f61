// The files of the children, enciphered XML documents in the game's private folder. One that can't be read is set
// aside, never overwritten, and the game goes on as if it were missing.
#pragma once
#include <optional>
#include <pugixml.hpp>
#include <string>
#include <vector>

struct XMLParser {
    static std::optional<pugi::xml_document> ParseXML(const std::string& file);
    static bool SaveXML(const pugi::xml_document& document, const std::string& file);
    static bool SaveText(const std::string& text, const std::string& file);  // of a document that was written by hand
    static bool fileExists(const std::string& file);
    static void deleteFile(const std::string& file);
    static pugi::xml_document asset(const std::string& name);  // "DefaultChildUser", as it ships
};

// What belongs to a child, in files named after it.
struct ChildFile {
    static constexpr const char* Settings = "";
    static constexpr const char* Report = "_Report";
    static constexpr const char* Totals = "_ReportAllTime";
    static constexpr const char* Exams = "_ExamReport";
    static constexpr const char* DailyChallenge = "_DailyChallenge";
    static constexpr const char* ChartMistakes = "_Difficulties";
    static constexpr const char* all[] = {Settings, Report, Totals, Exams, DailyChallenge, ChartMistakes};
    static std::string of(const std::string& child, const char* kind) { return child + kind + ".xml"; }
};
