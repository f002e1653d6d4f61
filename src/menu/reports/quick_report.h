// The child's answers, newest first: what was right, what was wrong, and of today also where it looked for help. A
// wrong one can be explained again.
#pragma once
#include "menu/reports/figures.h"
#include "platform/control/long_list.h"
#include "shell/screens.h"

class AnswerPagesScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override {
        if (pages.empty()) only.empty() ? fill() : fillPage("total", only);
    }

    void fillPage(const std::string& range, const std::string& page);  // "total" or "today"; the name of a tab
    void onTab(Object* pressed);
    void onSwipe(int pages);
    Sequence onWrongAnswer(Object* pressed);

private:
    void fill();
    void showPage(int page);
    void fillLine(Object* line, int number);
    std::string only;  // the name of a tab: the others aren't there
    Ref<Object> tabs, nothingFound;
    Ref<LongList> list;
    Ref<class Text> rangeText;
    std::string range = "total";
    int page = 0;
    std::vector<Answers> pages;  // in the order of the tabs
};
