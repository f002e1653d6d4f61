/*
 * A screen shows a child's answers in tabs. fill() sorts them into one list for each page,
 * showPage() colours the tabs and hands the chosen list on, and fillLine() fills a line for one
 * answer. The lists hold pointers into the report, so they are gathered anew when the children
 * change. Tabs, lists and `page` share one numbering.
 */
#include "menu/reports/quick_report.h"

#include "menu/reports/answer_details.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "play/answer_picture.h"
#include "play/replay.h"
#include "questions/attempts.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<AnswerPagesScreen> registered;
// Reordering these means reordering the tabs and the lists in fill() as well.
enum Page { Right, Wrong, Explained };
}  // namespace

void AnswerPagesScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tabs", tabs);
    f("list", list);
    f("nothingFound", nothingFound);
    f("rangeText", rangeText);
    f.may("only", only);
    f("onTab", &AnswerPagesScreen::onTab);
    f("onSwipe", &AnswerPagesScreen::onSwipe);
    f("onWrongAnswer", &AnswerPagesScreen::onWrongAnswer);
}

void AnswerPagesScreen::woken() { Children::onChange.subscribe(this, &AnswerPagesScreen::fill); }

// The page is set first because fill() ends by showing it. If this runs before started(), the
// lists are no longer empty and started() leaves the choice alone.
void AnswerPagesScreen::fillPage(const std::string& wantedRange, const std::string& wantedPage) {
    range = wantedRange;
    page = tabs->find(wantedPage)->index();
    fill();
}

void AnswerPagesScreen::fill() {
    Today today;
    bool ofToday = range == "today";
    rangeText->setId(ofToday ? "txt_Today" : "txt_AllTime");
    auto isInRange = [&](const KeptAnswer& answer) { return !ofToday || today.has(answer); };
    // Whatever isn't right goes to the second list, skipped answers too.
    pages = {answersThat([&](auto& answer) { return isInRange(answer) && answer.status == Answer::Right; }),
             answersThat([&](auto& answer) { return isInRange(answer) && answer.status != Answer::Right; })};
    // An answer with help stands here in addition to its place in one of the first two lists.
    if (ofToday)
        pages.push_back(answersThat(
            [&](auto& answer) { return isInRange(answer) && answer.marks.find('T') != std::string::npos; }));
    for (Object* tab : tabs->children()) {
        auto place = static_cast<size_t>(tab->index());
        // Over all time there are just two lists, so the third tab is switched off; `only` leaves
        // a single one of the rest.
        tab->setActive(place < pages.size() && (only.empty() || tab->name == only));
        if (place < pages.size()) tab->find("Count")->get<Text>()->set(std::to_string(pages[place].size()));
    }
    showPage(page);
}

void AnswerPagesScreen::showPage(int wanted) {
    page = wanted;
    for (Object* tab : tabs->children())
        tab->get<Image>()->setColour(tab->index() == page ? colours::chosen : colours::otherTab);
    const Answers& answers = pages[page];
    nothingFound->setActive(answers.empty());
    // It looks the answer up through `this` and not through the local `answers`, so it doesn't
    // depend on this call still running.
    auto heightOf = [this](int number) { return AnswerPicture::lineHeight(list->model(), *pages[page][number]); };
    list->show(answers.size(), heightOf, {this, &AnswerPagesScreen::fillLine});
}

void AnswerPagesScreen::fillLine(Object* line, int number) {
    const KeptAnswer& answer = *pages[page][number];
    line->getBelow<AnswerPicture>(true)->show(answer);
    std::string marks = attempts(answer);
    // Help is counted on the page of explained answers, wrong tries on the others: two W in the
    // marks of a right answer give 2.
    auto count = std::count(marks.begin(), marks.end(), page == Explained ? 'T' : 'W');
    // One of three things stands in the line: the button to explain again on the wrong page, a
    // count on the other pages, or else the picture of the outcome. The two conditions can't both
    // hold.
    bool replays = page == Wrong && canReplay(answer), counts = count > 0 && page != Wrong;
    line->findDeep("Explain")->setActive(replays);
    line->findDeep("Icon")->setActive(!replays && !counts);
    line->findDeep("Icon")->get<Image>()->setSprite(Sprite::named(pictureOf(outcomeOf(answer))));
    line->findDeep("Icon_retry")->setActive(counts);
    line->findDeep("Icon_retry")->get<Image>()->setSprite(Sprite::named(page == Right ? "retries" : "button-round"));
    line->findDeep("Icon_retry/Txt")->get<Text>()->set(std::to_string(count));
    line->findDeep("Book")->setActive(page != Explained && marks.find('T') != marks.npos);
}

void AnswerPagesScreen::onTab(Object* tab) {
    if (!Gate::isOpen() || tab->index() == page) return;
    Audio::press();
    showPage(tab->index());
}

void AnswerPagesScreen::onSwipe(int way) {
    int next = page + way;
    // With way 1 on the last page, or -1 on the first, nothing happens.
    if (!Gate::isOpen() || !only.empty() || next < 0 || next >= static_cast<int>(pages.size())) return;
    Audio::play("page");
    showPage(next);
    // A slide that is still running would pull against the new one. The list then starts a full
    // width aside, on the right for way 1, and moves to 0.
    stopTweens(list->object);
    list->object->setAnchoredPosition({static_cast<float>(way) * list->object->size().x, 0});
    moveXTo(list->object, 0, 0.3f).ease(Ease::Linear);
}

Sequence AnswerPagesScreen::onWrongAnswer(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // Looked up after the wait, so that number and page belong together; a negative number is no
    // line of the list.
    int number = list->numberOf(*button);
    if (number >= 0) replay(*pages[page][number]);
}
