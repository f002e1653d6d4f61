/*
 * A popup asks by the active child's name whether its results shall go; a yes leads to the
 * question for a grown-up, and from there to the removal of answers and exams and the closing of
 * the popup.
 */
#include "locale/locale.h"
#include "menu/family/grown_up_gate.h"
#include "menu/reports/advanced_report.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
// Asks whether all results of the child shall go, then for a grown-up.
class DeleteReportPopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("question", question);
        f("onYes", &DeleteReportPopup::onYes);
    }
    void started() override {
        const std::string name = replaced(Children::active(), " ", "\u00A0");  // in one line
        question->set(Languages::textWith("txt_DeleteReportConfirm", name));
    }

    Sequence onYes(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        // Nothing is removed yet: deleteReport is only handed over here.
        askGrownUp({this, &DeleteReportPopup::deleteReport});
    }

private:
    Ref<Text> question;
    void deleteReport() {
        AnswerReport::removeAll();
        Exam::removeAll();
        Screens::close(object);
        // Asked after closing, as until then the popup itself would be on top; a list of all
        // answers below it has to be filtered anew.
        if (auto report = Screens::topScreen()->get<AllAnswersScreen>()) report->filter();
    }
};
Registered<DeleteReportPopup> registered;
}  // namespace
