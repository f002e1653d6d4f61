#include "questions/topics.h"

#include "platform/data/number.h"
#include "store/children.h"

std::string signOf(const std::string& topic) {
    return topic == "Addition"         ? "+"
           : topic == "Subtraction"    ? "-"
           : topic == "Multiplication" ? "*"
           : topic == "Division"       ? "/"
                                       : "";
}

TimedSettings timedSettings(const std::string& topic, const std::string& element) {
    auto stored = [&](const char* name, const char* otherwise) {
        std::string value = Children::choice(topic, element, name);
        return readInt(value, -1) < 0 ? otherwise : value;
    };
    return {readInt(stored("numberOfQuestion", "10")), readInt(stored("timer", "30")), stored("questionDigits", "1"),
            stored("difficultyLevel", "1")};
}
