// The files of the children, enciphered XML documents in the game's private folder. One that can't be read is set
// aside, never overwritten, and the game goes on as if it were missing. Writing is done beside the game.
#pragma once
#include <cstdint>
#include <optional>
#include <pugixml.hpp>
#include <string>

struct ChildDocuments {
    // `needed` is its root or stands right below it: another document is of no use and counts as damaged.
    static std::optional<pugi::xml_document> read(const std::string& file, const char* needed = nullptr);
    static void save(const pugi::xml_document& document, const std::string& file);
    static void saveText(std::string text, const std::string& file);                   // of a document written by hand
    static bool saveNow(const pugi::xml_document& document, const std::string& file);  // waits; whether it is kept
    static bool fileExists(const std::string& file);
    static void deleteFile(const std::string& file);
    static constexpr std::int64_t latestTime = 100'000'000'000;  // seconds since 1970: every calendar knows that date
    // A number that a file holds, small enough that nothing the game adds to it overflows.
    static std::int64_t number(pugi::xml_attribute from, std::int64_t most = 100'000'000);
    static pugi::xml_document asset(const std::string& name);  // "DefaultChildUser", as it ships
};

// What belongs to a child, in files named after it.
struct ChildFile {
    static constexpr const char* Settings = "";
    static constexpr const char* Report = "_Report";
    static constexpr const char* Totals = "_ReportAllTime";
    static constexpr const char* Exams = "_ExamReport";
    static constexpr const char* DailyPlayer = "_DailyChallenge";
    static constexpr const char* ChartMistakes = "_Difficulties";
    static constexpr const char* all[] = {Settings, Report, Totals, Exams, DailyPlayer, ChartMistakes};
    static std::string of(const std::string& child, const char* kind) { return child + kind + ".xml"; }
};
