// What a child has done in all, and today. Where answers stand behind a figure, it opens their list.
#pragma once
#include "shell/screens.h"

class ReportCardScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { fill(); }
    void fill();

    Sequence onFigure(Object* pressed, std::string list);  // "today wrong"

private:
    void showMostPlayed();
    void showFigure(const char* name, const std::string& text, bool opens = false);
    void localeChanged(const struct Language&) { fill(); }
    void topChanged(std::string top);
    Ref<Object> figures, child;
    Ref<class Text> topic, way;
};

// Children as they stand over a report: a press lets the grown-up look at another one.
void showReportChild(Object* button);

std::string minutesAndSeconds(std::int64_t seconds);  // "3 min 14 s"
std::string shortSeconds(std::int64_t seconds);       // "14 s"
