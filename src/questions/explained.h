// Which answers of a report can be explained once more.
#pragma once
#include <string>

// `difficulty` matters for lines only.
bool isExplained(const std::string& topic, const std::string& button, const std::string& equation,
                 const std::string& difficulty = "");
