#include "questions/topics.h"

#include "platform/data/number.h"
#include "store/children.h"
#include "store/settings.h"

std::string signOf(const std::string& topic) {
    return topic == "Addition"         ? "+"
           : topic == "Subtraction"    ? "-"
           : topic == "Multiplication" ? "*"
           : topic == "Division"       ? "/"
                                       : "";
}

TimedSettings timedSettings(const std::string& topic, const std::string& element) {
    auto stored = [&](const char* name) {
        std::string value = Children::choice(topic, element, name);
        return readInt(value, -1) < 0 ? "1" : value;
    };
    return {Children::choice(topic, element, questionsAsked).value_or(10),
            Children::choice(topic, element, secondsPerQuestion).value_or(30), stored("questionDigits"),
            stored("difficultyLevel")};
}
