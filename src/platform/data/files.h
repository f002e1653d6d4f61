// Whole files. What is written is there in full or not at all: a crash or a full disk leaves the old file.
#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

using Path = std::filesystem::path;

std::optional<std::string> readFile(const Path& file);       // none: not there, or can't be read
bool writeFile(const Path& file, std::string_view content);  // makes missing folders; false: the old one is still there
bool removeFile(const Path& file);                           // true when it is gone
bool moveFile(const Path& from, const Path& to);             // replaces `to`
std::vector<Path> filesIn(const Path& folder);               // sorted by name

// Written beside the game, so that no frame waits for the disk: one file after the other, and of each only what came
// last. `form` turns the content into what is stored, there as well. The functions above wait for what they need.
void writeSoon(const Path& file, std::string content, std::string (*form)(std::string_view) = nullptr);
void finishWriting();
void writeAgain();         // what couldn't be written: there may be room now. Until then readFile() gives it, too
bool hasWritingFailed();   // something isn't on the disk: it is full, or there are no rights
void noteFailedWriting();  // for who can't even try

// Moves a damaged file out of the way, beside where it was, and says so in the log.
void setAside(const Path& file);

// Where the game keeps its files: the system's place for them, or the folder that SUMWISE_DATA names.
Path privateFolder();
Path temporaryFolder();
Path homeFolder();                          // the user's
void setPrivateFolder(const Path& folder);  // also moves the temporary one below it

// What ships with the game: "texts/EN.xml".
Path asset(std::string_view name);
