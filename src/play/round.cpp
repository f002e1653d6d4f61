/*
 * Works out what a round does next from events and passing milliseconds. An event such as answer()
 * or giveUp() updates the current question and plans steps, each with the time left until it is
 * due; pass() counts them down, take() hands out the first one that is due, and due() says how
 * long to wait for the next thing. A Lay step goes through lay(), which opens the question to the
 * child, and a Result step ends the round. Call take() until it returns Nothing, as several steps
 * can be due together.
 */
#include "play/round.h"

#include <algorithm>

// The reset comes before the rules are copied, so newRules must not be this round's own rules. A
// count of 0 or less gives a round that goes straight to its result.
void Round::load(const RoundRules& newRules, int count, bool byChoices, bool retries, int first) {
    *this = {};
    rules = newRules;
    choices = byChoices;
    retriesOn = retries;
    questions.resize(static_cast<size_t>(std::max(0, count)));
    left = rules.secondsPerRound * 1000;
    state = Busy;
    if (questions.empty())
        plan({{0, Do::Result}});
    else
        plan({{0, Do::Lay, Why::NewQuestion, first}});
}

// Steps have to come in the order of their times, because take() looks only at the first.
void Round::plan(std::vector<Step> next) {
    steps = std::move(next);
    state = Busy;
}

// Counts the tries after the first. With 1, the first slip makes tries 1 and allows a retry; the
// second makes it 2, and the blank is lost.
int Round::triesAllowed() const {
    if (rules.exam || isTimed()) return 0;
    switch (input().retries) {
        case Retries::None: return 0;
        case Retries::One: return 1;
        case Retries::OneIfOn: return retriesOn ? 1 : 0;
        case Retries::ManyIfOn: return retriesOn ? 100 : 0;
        case Retries::UntilRight: return 1 << 30;
    }
    return 0;
}

// Goes round once from the question after the current one, ending with the current one itself.
// finishQuestion() therefore marks it done first, or the last open question would follow itself.
int Round::nextQuestion() const {
    int count = static_cast<int>(questions.size());
    for (int i = 1; i <= count; ++i)
        if (int next = (question + i) % count; !questions[next].done) return next;
    return -1;
}

void Round::finishQuestion(std::vector<Step> next, int nextAt, int resultAt) {
    questions[question].done = true;
    int following = rules.exam ? -1 : nextQuestion();
    if (following >= 0)
        next.push_back({nextAt, Do::Lay, Why::NewQuestion, following});
    else
        next.push_back({rules.exam ? rules.times.examNext : resultAt, Do::Result});
    plan(std::move(next));
}

void Round::answer(Verdict verdict, bool lastBlank, const std::string& given) {
    if (state != Open || verdict == Verdict::Unfinished) return;
    const RoundTimes& t = rules.times;
    Question& now = questions[question];
    bool right = verdict == Verdict::Right;
    std::vector<Step> next;
    const bool isRetry = tries > 0;
    if (right) {
        // A right retry redeems a wrong question, unless the rules let wrong stick or an earlier
        // blank was lost for good.
        if (now.mark == Mark::NotYet || (now.mark == Mark::Wrong && !rules.wrongSticks && !blankLost))
            now.mark = Mark::Right;
    } else {
        now.mark = Mark::Wrong;
        ++now.slips;
        ++tries;
    }
    now.typed = !choices;
    if (!right || !isRetry || now.mark == Mark::Right) now.given = given;
    bool lost = !right && tries > triesAllowed();
    status = right ? Answer::Right : Answer::Wrong;
    // One record at most, even if WhenWrong and WhenLost both apply. It stands before the next
    // Lay, since it is written from the question on the screen.
    if (records(right ? WhenRight : WhenWrong) || (lost && records(WhenLost))) next.push_back({0, Do::Record});
    next.push_back({0, right ? Do::Right : Do::Wrong});

    if (!right && !lost) {
        next.push_back({t.retry, Do::Lay, Why::Retry, question});
        return plan(std::move(next));
    }
    blankLost = blankLost || lost;
    const bool isShort = rules.secondsPerRound > 0;
    const bool shows = lost && !rules.exam && !isTimed() && input().retries != Retries::None;
    if (shows) next.push_back({t.reveal, Do::Reveal});
    if (choices && !rules.exam)
        next.push_back({isShort ? t.shortLeaves : shows ? t.revealedLeaves : t.chosenLeaves, Do::Leave});
    // By default a lost choice is revealed at 1200 ms, leaves at 2400 and is followed at 2800. A
    // right typed answer is followed after 1000, or by the result after 1000 + 500.
    const int nextAt = shows ? t.revealedNext : !choices ? t.typedNext : isShort ? t.shortNext : t.chosenNext;
    if (!lastBlank) {
        next.push_back({choices || shows ? nextAt : t.typedNextBlank, Do::Lay, Why::NextBlank, question});
        return plan(std::move(next));
    }
    finishQuestion(std::move(next), nextAt, shows ? t.revealedNext : choices ? t.chosenResult : nextAt + t.typedResult);
}

void Round::again(Why reason) {
    if (state != Open) return;
    if (reason == Why::OtherInput) choices = !choices;
    plan({{0, Do::Lay, reason, question}});
}

// After a slip the second try comes at once, to be left.
bool Round::leaveBlank() {
    if (state != Busy) return state == Open;
    const auto next = std::ranges::find(steps, Do::Lay, &Step::what);
    if (next == steps.end() || !isOnThisPage(*next)) return false;
    if (next->why == Why::Retry) next->at = 0;
    return true;
}

void Round::goTo(int wanted) {
    if (wanted < 0 || wanted >= static_cast<int>(questions.size()) || questions[wanted].done) return;
    if (state == Open) return plan({{0, Do::Lay, Why::OtherBlank, wanted}});
    goOnWith(wanted);
    hurry();
}

void Round::goOnWith(int wanted) {
    for (Step& step : steps)
        if (step.what == Do::Lay && step.why == Why::NewQuestion) step.question = wanted;
}

void Round::giveUp() {
    if (state != Open || choices || tries == 0) return;
    std::vector<Step> next;
    status = Answer::Wrong;
    if (records(WhenGivenUp)) next.push_back({0, Do::Record});
    next.push_back({0, Do::Reveal});
    // The reveal comes now and not after 1200 ms, so only the rest of the pause is left: 2800 -
    // 1200 = 1600.
    const int nextAt = rules.times.revealedNext - rules.times.reveal;
    finishQuestion(std::move(next), nextAt, nextAt);
}

void Round::leaveOut() {
    if (state == Over || state == Closed) return;
    questions[question].mark = Mark::LeftOut;
    finishQuestion({}, 0, 0);
}

void Round::timeIsUp() {
    if (state != Open && state != Busy) return;
    bool open = state == Open;
    if (open) {
        questions[question].mark = Mark::Skipped;
        questions[question].done = true;
        status = Answer::Skipped;
    }
    // From Busy, what was planned is dropped and nothing comes after it, so the caller has to end
    // the game, as RoundGame::examTimeUp() does.
    plan(open ? std::vector<Step>{{0, Do::Record}} : std::vector<Step>{});
}

void Round::close() {
    steps.clear();
    state = Closed;
}

void Round::touched() {
    idle = 0;
    hinted = false;
    if (rules.pressRefills) left = std::max(rules.secondsPerQuestion, rules.secondsPerRound) * 1000;
}

void Round::lookLonger(int ms) {
    for (Step& step : steps)
        if (step.what == Do::Lay || step.what == Do::Result) step.at += ms;
}

void Round::hurry() {
    constexpr int least = 400;  // else the second half of a double tap would do it
    if (state != Busy || looked < least) return;
    // All steps move by the same amount, which keeps their gaps: Leave at 500 and Lay at 900
    // become 0 and 400.
    const int sooner = due();
    for (Step& step : steps) step.at -= sooner;
}

bool Round::isOnThisPage(const Step& next) const {
    const int each = rules.answersPerPage;
    // The finished question is counted already: with 3 per page, 2 finished means the next is in
    // view, 3 that the page turns first.
    return next.why != Why::NewQuestion || each == 0 || finished() % each > 0;
}

// What is typed right after a slip still belongs to it, and so does the same digit after a right answer.
void Round::typeOn(bool sameKey) {
    if (state != Busy || steps.empty() || steps.front().what != Do::Lay) return;
    Step& next = steps.front();
    if (!isOnThisPage(next)) return;
    if (next.why == Why::Retry) return hurry();
    constexpr int bounce = 250;  // of a key. Whoever writes 32 and 28 is hardly slower
    if (!sameKey || looked >= bounce) next.at = 0;
}

void Round::pass(int ms) {
    if (state == Over || state == Closed) return;
    for (Step& step : steps) step.at -= ms;
    looked += ms;
    // The round's clock runs on through pauses, a question's only while the child can answer.
    if (rules.secondsPerRound > 0) left -= ms;
    if (state != Open) return;
    solving += ms;
    unseen -= ms;
    idle += ms;
    if (rules.secondsPerQuestion > 0) left -= ms;
}

void Round::covered() {
    constexpr int doubleTap = 250;  // that closes a hint: its second half answers nothing
    unseen = std::min(unseen, doubleTap);
}

int Round::takeSeconds() {
    untold += std::exchange(solving, 0);
    // Whole seconds go out and the rest stays: 2600 ms tells 2 and keeps 600, so 1500 more tell 2
    // again and keep 100.
    return std::exchange(untold, untold % 1000) / 1000;
}

// Rounded up, so that 0 appears only when the time is really over.
int Round::secondsLeft() const { return isTimed() ? std::max(0, (left + 999) / 1000) : -1; }

float Round::partLeft() const {
    int all = std::max({1, rules.secondsPerQuestion, rules.secondsPerRound}) * 1000;
    return std::clamp(static_cast<float>(left) / static_cast<float>(all), 0.f, 1.f);
}

int Round::due() const {
    int next = -1;
    auto sooner = [&](int ms) { next = next < 0 ? std::max(0, ms) : std::min(next, std::max(0, ms)); };
    for (const Step& step : steps) sooner(step.at);
    if (state == Open || (state == Busy && rules.secondsPerRound > 0)) {
        if (isTimed()) sooner(left);
        if (state == Open && !hinted) sooner(rules.times.idle - idle);
    }
    return next;
}

void Round::lay(const Step& step) {
    why = step.why;
    bool isNew = why == Why::NewQuestion || (why == Why::OtherBlank && step.question != question);
    question = step.question;
    if (why == Why::NextBlank) ++blank;
    if (isNew) {
        blank = 0;
        blankLost = false;
        if (rules.secondsPerQuestion > 0) left = rules.secondsPerQuestion * 1000;
    }
    // Replay and OtherInput keep the count, or switching the input would give back tries already
    // used.
    if (isNew || why == Why::NextBlank || why == Why::OtherBlank) tries = 0;
    if (why != Why::Retry) solving = 0;
    const bool wasTimeUp = status == Answer::Skipped && why == Why::NewQuestion;
    // New choices appear where the finger may still be going down for the old ones, and typing may
    // go on for a question that just ran out. RoundGame ignores presses in this half second.
    unseen = (choices && why != Why::Retry) || wasTimeUp ? 500 : 0;
    idle = 0;
    hinted = false;
    state = Open;
}

Do Round::take() {
    if (state == Over || state == Closed) return Do::Nothing;
    if (!steps.empty() && steps.front().at <= 0) {
        Step step = steps.front();
        steps.erase(steps.begin());
        looked = 0;
        if (step.what == Do::Lay) lay(step);
        if (step.what == Do::Result) {
            state = Over;
            steps.clear();
        }
        return step.what;
    }
    if (isTimed() && left <= 0 && (state == Open || rules.secondsPerRound > 0)) {
        if (state == Open) {
            questions[question].mark = Mark::Skipped;
            status = Answer::Skipped;
        }
        if (rules.secondsPerRound > 0) {
            state = Over;
            steps.clear();
            return Do::Result;
        }
        finishQuestion({}, 0, rules.times.typedResult);
        // The record goes out before the Lay just planned, while question still names the one
        // skipped. Without a record the call goes on to that step.
        return records(WhenTimeUp) ? Do::Record : take();
    }
    if (state == Open && !hinted && idle >= rules.times.idle) {
        hinted = true;
        return Do::Hint;
    }
    return Do::Nothing;
}

int Round::count(Mark mark) const {
    return static_cast<int>(
        std::count_if(questions.begin(), questions.end(), [&](const Question& each) { return each.mark == mark; }));
}
int Round::finished() const {
    return static_cast<int>(
        std::count_if(questions.begin(), questions.end(), [](const Question& each) { return each.done; }));
}
