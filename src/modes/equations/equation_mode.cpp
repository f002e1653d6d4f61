#include "modes/equations/equation_mode.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/answer_box.h"
#include "play/answer_hint.h"
#include "questions/choices.h"
#include "questions/question_generator.h"
#include "shell/gate.h"
#include "store/children.h"

std::string emptyBox(const std::string& answer) {
    std::string box;
    for (size_t i = 0; i < answer.size(); ++i) box += GameUIController::MissingSquareBox;
    return box;
}

std::string inverseSign(const std::string& sign) {
    return sign == "+" ? "-" : sign == "-" ? "+" : sign == "*" ? "÷" : "×";
}

void EquationMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("row", row);
    f("nib", nib);
    f("workout", workout);
    f("onWorkout", &EquationMode::onWorkout);
}

void EquationMode::woken() {
    RoundMode::woken();
    world().onResize.subscribe(this, &EquationMode::resized);
}

int EquationMode::begin(std::vector<EquationAlgebraDetail> questions) {
    QuestionGenerator::instance.clearAllQuestionList();
    QuestionGenerator::instance.lstOfAlgebraEquations = std::move(questions);
    return static_cast<int>(QuestionGenerator::instance.lstOfAlgebraEquations.size());
}

EquationAlgebraDetail& EquationMode::asked() const {
    return QuestionGenerator::instance.getCurrentAlgebraEquation(state().question);
}

void EquationMode::setQuestionAndOpion(Why why) {
    given.clear();
    if (why == Why::Retry) {
        entry.resume();
    } else {
        row->show(expression());
        entry = StepEntry({{boxes()}}, isAutoSignEnter);
        currentRunningAns = entry.rows()[0].boxes.back().text;
        if (state().choices) dealOptions();
    }
    placeNib();
    showWork(true);
}

void EquationMode::dealOptions() {
    int count = std::clamp(MultiUserController::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
    options->deal(Generat4AnsOption(readFloat(currentRunningAns), count), currentRunningAns);
}

void EquationMode::setSignsFill(bool on) {
    isAutoSignEnter = on;
    entry.setSignsFill(on);
    showWork(true);
}

Sequence EquationMode::onWorkout(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    openWorkout(workNow());
}

void EquationMode::showWork(bool isOpen) {
    workout->setActive(!state().choices && !workNow().empty());
    for (size_t i = 0; i < row->boxes().size(); ++i) {
        Object* box = row->boxes()[i];
        box->find("Txt")->get<Text>()->set(state().choices ? given : entry.textOf(0, static_cast<int>(i)));
        showBox(*box, isOpen && static_cast<int>(i) == entry.box());
    }
    if (!isOpen || state().choices) return;
    bool isSign = entry.now().kind == StepBox::Sign;
    keypad->setKeys(isSign ? std::vector<std::string>{"+", "-", "×", "÷"}
                           : std::vector<std::string>{"1", "2", "3", "4", "5", "6", "7", "8", "9", "0"});
    if (!hintKind().empty())
        SetHintForCurrentBox(row->boxes()[static_cast<size_t>(entry.box())], entry.now().text, hintKind());
}

Verdict EquationMode::judge(const AnswerEntry& pressed) {
    Verdict verdict = Verdict::Unfinished;
    if (state().choices) {
        given = pressed.value;
        verdict = RoundMode::judge(pressed);
    } else if (pressed.value == "10") {
        entry.back();
    } else {
        verdict = entry.type(pressed.value);
        if (verdict != Verdict::Unfinished) given = entry.textOf(0, static_cast<int>(row->boxes().size()) - 1);
    }
    showWork(verdict == Verdict::Unfinished);
    return verdict;
}

void EquationMode::show(Do what) {
    const auto& all = row->boxes();
    if (what == Do::Reveal) {
        for (size_t i = 0; i < all.size(); ++i)
            all[i]->find("Txt")->get<Text>()->set(entry.rows()[0].boxes[i].text), showBox(*all[i], false);
        markBox(*all.back(), true);
    }
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    nib->answered(right);
    asked().enterAnsStr = given;
    asked().answered(right, !right, false);
    if (right && !state().choices && !hintKind().empty()) CompleteHintForCurrentOperator(hintKind());
    // A slip in the line before the answer colours that line.
    bool isAnswer = right || state().choices || entry.box() + 1 == static_cast<int>(all.size());
    for (size_t i = 0; i < all.size(); ++i)
        if ((i + 1 == all.size()) == isAnswer) markBox(*all[i], right);
}

void EquationMode::describe(SumwiseData& data) const {
    data.CurrentWrongAnswer = given;
    data.BackspaceCount = backspaces;
}

void EquationMode::drawAnswer(int question, Object& line) const {
    RoundMode::drawAnswer(question, line);
    auto text = line.getBelow<Text>(true);
    TextStyle inOneLine = text->style();
    inOneLine.wraps = false;
    text->setStyle(inOneLine);
}
