// All answers of the child, newest first, as four filters let them through. Topic and game say how many were right
// there, whichever are shown. A press on an answer shows all that is known of it.
#pragma once
#include "menu/reports/figures.h"
#include "platform/control/long_list.h"
#include "shell/screens.h"

class AllAnswersScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { filter(); }
    void filter();

    Sequence onFilter(Object* pressed, std::string of);
    Sequence onAnswer(Object* pressed);

private:
    std::int64_t begin() const;  // of the chosen time
    void fillLine(Object* line, int number);
    void choose(std::string value);  // for the filter that was pressed last
    void localeChanged(const struct Language&) { filter(); }
    Ref<Object> filters, child, nothing;
    Ref<LongList> list;
    struct {
        std::string topic = "All", way = "txt_All", time = "All", status = "All";
    } wanted;
    std::string* choosing = nullptr;
    Answers answers;
};

// One value of several. What is chosen already only closes it.
class ReportFilterPopup : public ScreenRoot {
public:
    struct Choice {
        std::string value, label;  // a text's id
        std::string more = {};     // behind it
    };
    void fields(Fields& f) override;
    void offer(const std::vector<Choice>& choices, const std::string& current, Callback<std::string> chosen);
    Sequence onItemClick(Object* pressed, std::string value);

private:
    Ref<Object> item;
    std::string now;
    Callback<std::string> chosen;
};
