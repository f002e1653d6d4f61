/*
 * Plays a Round on the screen: presses, keys and elapsed time go in, and what the round hands back
 * is shown, sounded and recorded. look() is the heart of it. It passes on the time since the last
 * look, lets obey() do all that is due, and sets a timer for the next thing. Events such as an
 * answer or a skip call it before they reach the round, so that the round is up to date, and
 * after, so that what they planned happens at once. purpose has its say in the rules, the first
 * question, the records and the end.
 */
#include "play/round_game.h"

#include "platform/data/preferences.h"
#include "platform/effects/sparks.h"
#include "platform/layout/wide.h"
#include "platform/show/snapshot.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/answer_hint.h"
#include "play/game_bar.h"
#include "play/workout/workout.h"
#include "questions/forms/forms.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"
#include "store/exam.h"
#include "store/settings.h"

namespace {
constexpr float afterHelp = 0.5f;  // longer than a button's press

TimedSettings challenge() { return timedSettings(Games::way()); }
}  // namespace

bool isChallenge() { return Games::way().isTimed(); }

std::string choiceOfButton(const StoredText& setting) {
    return chosen(Children::choice(Games::way(), setting), Games::details().offered);
}

void RoundGame::fields(Fields& f) {
    Game::fields(f);
    f.may("options", options);
    f.may("keypad", keypad);
    f.may("clock", clock);
    f.may("testClock", testClock);
    f.may("timeLeft", timeLeft);
    f.may("page", page);
    f("onAnswer", &RoundGame::onAnswer);
    f("onKey", &RoundGame::onKey);
    f("onSkip", &RoundGame::onSkip);
    f("onWorkout", &RoundGame::onWorkout);
}

void RoundGame::woken() {
    world().input.onKey.subscribe(this, &RoundGame::onHardwareKey);
    world().input.onPress.subscribe(this, &RoundGame::onTouch);
    Screens::onTopChange.subscribe(this, &RoundGame::onScreenChange);
    Exam::onTimeUp.subscribe(this, &RoundGame::examTimeUp);
}

void RoundGame::hidden() { cancelCalls(); }

RoundRules RoundGame::rules() const {
    RoundRules rules;
    if (!isChallenge()) return rules;
    rules.secondsPerQuestion = challenge().timer;
    // A timer of 0 leaves the round untimed, and then Round would allow retries by itself. None
    // also keeps the right answer from being revealed.
    rules.choices.retries = rules.keypad.retries = Retries::None;  // without a limit too
    return rules;
}

int RoundGame::questionCount() const {
    int count = isChallenge() ? challenge().questions : 0;
    return count > 0 ? count : 10;
}

bool RoundGame::canSwitch(const RoundRules& rules) const {
    const bool isFree = rules.answerTypes == AnswerTypes::AsLiked || rules.answerTypes == AnswerTypes::ChoicesFirst;
    return isFree && options && keypad;
}

void RoundGame::newRound(bool) {
    purpose = RoundPurpose::now();
    int count = 0, first = -1;
    // Questions are made anew until purpose finds one to begin with; a negative number means that
    // none of this lot will do.
    while (first < 0) {
        count = generate();
        first = purpose->choose(count, [&](int question) { return stored(question); });
    }
    RoundRules all = rules();
    purpose->settle(all);
    const bool isAgain = !round.questions.empty();  // then it goes on as it was played
    // AsLiked takes the child's stored choice. ChoicesFirst begins with choices, but another round
    // on the same screen keeps the input the last one ended with. Choices gives true and Keypad
    // false. purpose then gets to decide with this as its starting point.
    const bool startsWithChoices =
        all.answerTypes == AnswerTypes::AsLiked                   ? Children::get(Games::way(), answeredByChoices)
        : all.answerTypes == AnswerTypes::ChoicesFirst && isAgain ? round.choices
                                                                  : all.answerTypes != AnswerTypes::Keypad;
    round.load(all, count, purpose->byChoices(startsWithChoices, canSwitch(all)), Children::get(secondTries), first);
    // The clock starts here, so that making the questions costs the child no time.
    lookedAt = world().time();
    wasOnTop = true;
    look();
}

Ref<Control> RoundGame::firstControl() const {
    Ref<Control> answer;
    if (round.choices && options) answer = options->object->getBelow<Control>();
    if (!round.choices && keypad) answer = keypad->object->getBelow<Control>();
    return answer ? answer : Game::firstControl();
}

void RoundGame::endPlay() {
    round.close();
    cancelCalls();
}

// Time stands still while another screen is on top.
void RoundGame::look() {
    // Counts only if the game was on top at the last look. Adding 0.5 rounds to the nearest
    // millisecond: 16.6 becomes 17.
    if (wasOnTop) round.pass(static_cast<int>((world().time() - lookedAt) * 1000 + 0.5));
    lookedAt = world().time();
    wasOnTop = isOnTop();
    // No timer for look() runs under another screen; onScreenChange() looks again when that one
    // goes.
    if (!wasOnTop) {
        GameBar::stopPointing();
        round.covered();
        return cancel(&RoundGame::look);
    }
    // obey() may plan something new that is due at once, as when a question can't be laid and is
    // left out, so this asks until nothing is left.
    for (Do next; (next = round.take()) != Do::Nothing;) obey(next);
    // Looks come from events as well as from the timer, so the timer set earlier has to go before
    // a new one is set.
    cancel(&RoundGame::look);
    showClock();
    int due = round.due();
    if ((round.isTimed() || !purpose->clock().empty()) && (due < 0 || due > 1000)) due = 1000;  // the child sees it run
    // The extra millisecond is there so that the step is due when the timer fires: 1400 ms becomes
    // 1.401 s. Waking a little early would mean another wait.
    if (due >= 0) after(static_cast<float>(due) / 1000 + 0.001f, &RoundGame::look);
}

void RoundGame::touched() {
    look();
    round.touched();
}

void RoundGame::obey(Do what) {
    switch (what) {
        case Do::Lay: layQuestion(); break;
        case Do::Record: record(); break;
        case Do::Right:
        case Do::Wrong:
            // Without verdicts the pressed button is only marked as chosen, and returning here
            // skips show(), which would be told Right or Wrong.
            if (!purpose->showsVerdicts()) {
                if (options && round.choices) options->choose(lastPressed);
                return;
            }
            showVerdict(what == Do::Right);
            break;
        case Do::Reveal:
            if (!round.choices) return guarded(*this, [&] { writeRight(); }), void();
            if (options) options->reveal();
            break;
        case Do::Leave:
            if (options) options->leave();
            break;
        case Do::Hint: GameBar::pointAtTutorial(true); break;
        case Do::Result:
            showProgress();
            purpose->isPlay() ? showResult() : after(0, &RoundGame::leave);
            break;
        default: break;
    }
    guarded(*this, [&] { show(what); });
}

void RoundGame::layQuestion() {
    GameBar::stopPointing();
    removeHint();
    if (round.why == Why::NewQuestion) {
        // One for each new question; retries and further blanks go on with the same work.
        workDone = std::make_shared<WorkDone>();
        // Has to come before ask(), because the page that turns away is a picture of what still
        // stands there.
        turn();
    }
    if (round.why == Why::Retry && options) options->unmark();
    if (keypad) keypad->show(!round.choices, round.tries > 0);
    if (options) options->setShown(round.choices);
    showProgress();
    // A question that can't be laid out gets no record; the round plans the next one or the
    // result, and the loop in look() picks that up.
    if (!guarded(*this, [&] { ask(round.why); })) round.leaveOut();
    onQuestionShown.raise();
    if (round.why == Why::Retry) GameBar::pointAtTutorial(false);
}

void RoundGame::showVerdict(bool isRight) {
    Audio::play(isRight ? "right" : "wrong");
    if (!isRight) Audio::vibrate();
    if (isRight) {  // the pencil grows at once
        int each = round.rules.answersPerQuestion;
        // If this was its last blank, the question is counted as finished already. With 2 answers
        // to a question, 3 finished make 1 on the counter.
        showDone(round.finished() / each, static_cast<int>(round.questions.size()) / each);
        auto joy = object->findDeep("Joy");
        auto from = answerPlace();
        if (joy && from) joy->get<Sparks>()->burst(joy->fromWorld(from->worldPosition()));
    }
    if (options && round.choices) options->mark(lastPressed, isRight);
}

void RoundGame::turn() {
    GameBar::beginQuestion();
    AnswerReport::beginQuestion();
    backspaces = 0;
    const int each = round.rules.answersPerPage;
    // With 3 to a page it turns when 3, 6 and so on are finished, but not before the very first
    // question.
    if (!page || each == 0 || round.finished() == 0 || round.finished() % each > 0) return;
    Audio::play("page");
    page->show(snapshotOf(*page->object->parent()));
    turnPage(page, 0.5f);
}

void RoundGame::show(Do) {}

void RoundGame::showProgress() {
    int total = static_cast<int>(round.questions.size()) / round.rules.answersPerQuestion;
    int finished = round.finished() / round.rules.answersPerQuestion;
    purpose->count(finished, total);
    // The number of the current question stops at the total, so after the last of 10 it says 10
    // and not 11.
    Game::showProgress(std::min(total, finished + 1), finished, total);
}

bool RoundGame::hasClock() const { return round.isTimed() || isChallenge(); }

void RoundGame::showClock() {
    if (clock) clock->set(round.isTimed() ? std::to_string(round.secondsLeft()) : isChallenge() ? "∞" : "");
    if (const std::string ofTest = purpose->clock(); testClock && !ofTest.empty()) {
        testClock->object->parent()->setActive(true);
        object->findDeep("Title")->setActive(false);
        testClock->set(ofTest);
        if (purpose->isNearlyOver() && !isTweening(testClock)) {
            testClock->setColour(colours::wrongText);
            fadeTo(testClock, 0.3f, 0.5f).swings();
        }
    }
    if (!timeLeft) return;
    timeLeft->parent()->setActive(round.isTimed());
    if (round.isTimed()) measure(timeLeft, round.partLeft());
}

void RoundGame::examTimeUp() {
    look();
    round.timeIsUp();
    look();
    // One of the looks may already have asked to leave because of a Result; that call is taken
    // back so that purpose isn't ended twice.
    cancel(&RoundGame::leave);
    after(0, &RoundGame::leave);
}

// The next game doesn't come below a popup that was opened in the same moment.
void RoundGame::leave() {
    if (isOnTopOrLater(&RoundGame::leave)) purpose->end();
}

void RoundGame::record() {
    Answer data;
    data.topic = Games::way().topic;
    data.button = Games::way().name;
    data.seconds = round.takeSeconds();
    data.status = round.status;
    data.tries = 1;
    data.answeredBy = round.choices ? Answer::Picked : Answer::Typed;
    // -1 tells that nothing was typed, which 0 backspaces wouldn't.
    data.backspaces = round.choices ? -1 : backspaces;
    data.marks = AnswerReport::takeTutorialMarks();
    data.slips = round.questions[round.question].slips;
    data.equation = stored(round.question);
    describe(data);
    const std::string& told = round.questions[round.question].given;
    // The answer itself is put in only when answer() has added a slip behind slipSign; other
    // answers leave what describe() set.
    if (data.status == Answer::Wrong && told.find(slipSign) != told.npos) data.given = told;
    purpose->keep(data);
}

void RoundGame::answer(const AnswerEntry& entry) {
    look();
    // Tested after look(), which may have ended the question by its countdown a moment ago.
    if (round.state != Round::Open || round.isTooLate()) return;
    round.touched();
    GameBar::stopPointing();
    removeHint();
    lastPressed = entry.pressed;
    Verdict verdict = judge(entry);
    if (verdict != Verdict::Unfinished && round.choices) Gate::closeFor(0.5f);  // who types goes on at once
    const std::string slip = verdict == Verdict::Wrong && !round.choices ? slipOnTheWay() : "";
    round.answer(verdict, lastBlank(), slip.empty() ? entered() : entered() + slipSign + slip);
    look();
}

// No key says that an answer is ready: it is judged once it is as long as the right one. For 12,
// typing 1 is Unfinished, and then 3 is Wrong. Backspace on nothing changes nothing. A choice is
// compared whole.
Verdict RoundGame::judgeWritten(const AnswerEntry& pressed) {
    if (round.choices)
        given = pressed.value;
    else if (pressed.value != Keypad::backspace)
        given += pressed.value;
    else if (!given.empty())
        given.pop_back();
    if (!round.choices && given.size() < rightAnswer.size()) return Verdict::Unfinished;
    return given == rightAnswer ? Verdict::Right : Verdict::Wrong;
}

void RoundGame::onAnswer(Object* pressed, std::string value) {
    look();
    if (!Gate::isOpen() || round.state != Round::Open || round.isTooLate()) return;  // without a sound
    Audio::choose();
    answer({std::move(value), pressed});
}

Verdict RoundGame::judge(const AnswerEntry& pressed) {
    given = pressed.value;
    return given == rightAnswer ? Verdict::Right : Verdict::Wrong;
}

// Digits aren't held back by the gate, nor by joy over the last blank: quick typists lose nothing that is meant for
// what they see.
void RoundGame::typeOn(const std::string& key) {
    look();
    // given still ends with the last key typed, which tells a key pressed twice from the next
    // digit.
    round.typeOn(given.ends_with(key));
    look();
}

void RoundGame::onKey(Object* pressed, std::string value) {
    Audio::choose();
    if (round.state == Round::Busy) {
        typeOn(value);
        // typeOn() may have laid the next question, whose keys can differ. If the round is still
        // waiting instead, answer() ignores the key.
        if (keypad->keyFor(value).empty()) return;  // other keys are there now; and backspace has wiped the slip
    }
    if (value == Keypad::backspace) ++backspaces;
    answer({std::move(value), pressed});
}

// Whoever has seen how it went needn't wait: a press on an answer or beside all buttons goes on at once. Only a finger
// that drums on a wrong answer doesn't.
void RoundGame::onTouch() {
    auto taker = world().input.touches().back().pressed;
    if (taker && taker->object == lastPressed && round.status == Answer::Wrong) return;
    if (!taker || (options && taker->object->isWithin(options->object))) hurry();
}

void RoundGame::hurry() {
    if (!isShown() || !isOnTop()) return;
    look();
    round.hurry();
    look();
}

void RoundGame::onHardwareKey(KeyPress key) {
    if (round.state == Round::Busy && key.submits()) return hurry();
    if (!keypad || !isShown() || round.choices || !isOnTop()) return;
    if (key.key == Key::Backspace) return onKey(nullptr, Keypad::backspace);
    const std::string typed = key.digit() ? std::to_string(*key.digit()) : key.sign();
    // First typeOn(), then keyFor(): the key has to fit the question that is open afterwards, and
    // if none is open it is dropped.
    if (!typed.empty()) typeOn(typed);
    const std::string sign = keypad->keyFor(typed);
    if (!sign.empty() && round.state == Round::Open) onKey(nullptr, keyMeant(sign));
}

std::vector<ColumnSum> RoundGame::workNow() const { return {}; }
std::vector<ColumnSum> RoundGame::workOffered() const {
    return purpose->offersWorkout() ? workNow() : std::vector<ColumnSum>{};
}

Sequence RoundGame::onWorkout(Object* button) {
    if (state().state != Round::Open || workOffered().empty() || !press(button)) co_return;
    touched();
    co_await pressed();
    // Asked again after the wait for the button, in which another screen may have come up.
    if (isOnTop()) openWorkout(workOffered(), workAbout(), workDone);
}

bool RoundGame::leaveBlank(const Object& other) {
    if (!Gate::isOpen()) return false;
    look();
    const bool counts = round.leaveBlank();
    look();
    return counts && other.get<Control>();  // it has none any more if the next one has come in this moment
}

void RoundGame::goTo(int question) {
    Audio::press();
    given.clear();  // or the next digit may seem to be the last one pressed twice
    round.goTo(question);
    look();
}

void RoundGame::onSkip() {
    if (!Gate::isOpen()) return;
    Audio::press();
    look();
    round.giveUp();
    look();
}

// A child who has never changed it is told first what the button does; then it does it.
void RoundGame::switchInput() {
    // If help is shown, the switch is put off until onScreenChange() finds the game on top again.
    switchesLater = firstHelp("AnswerTypeHelp");
    if (!switchesLater) switchAnswers();
}

void RoundGame::onScreenChange(std::string) {
    look();
    if (!switchesLater || !isOnTop()) return;
    // Cleared before the delay, so that a further screen change doesn't ask for the switch once
    // more.
    switchesLater = false;
    after(afterHelp, &RoundGame::switchAnswers);
}

void RoundGame::switchAnswers() {
    cancel(&RoundGame::switchAnswers);  // the press that closed the help may have been on the button itself
    look();
    if (round.state != Round::Open) return;
    round.again(Why::OtherInput);
    if (!Games::isFor(Purpose::Practice))  // that has no place in the hub
        Children::set(Games::way(), answeredByChoices, round.choices);
    look();
}

void RoundGame::askAgain() {
    look();
    round.again(Why::Replay);
    look();
}

bool RoundGame::signsFillThemselves() const {
    return Preferences::get(OnDevice<bool>{signsFilled.key, signsFillAtFirst});
}

bool RoundGame::switchSigns(Object* pressed) {
    if (!press(pressed) || round.state != Round::Open) return false;
    Preferences::set(signsFilled, !signsFillThemselves());
    touched();
    return true;
}

void RoundGame::showSigns(Object& button) const {
    button.find("Icon")->get<Image>()->setAlpha(signsFillThemselves() ? 255 : 110);
}

Outcome RoundGame::outcome() const {
    Outcome outcome;
    outcome.rows = round.rules.tellsRetries ? Outcome::RightRetried
                   : round.isTimed()        ? Outcome::RightWrongSkipped
                                            : Outcome::RightWrong;
    outcome.right = round.count(Mark::Right);
    outcome.wrong = round.count(Mark::Wrong);
    outcome.skipped = round.count(Mark::Skipped);
    // Right, wrong and skipped may add up to less: questions not reached before time ran out are
    // in the total with no count of their own.
    outcome.total = static_cast<int>(round.questions.size()) - round.count(Mark::LeftOut);
    for (const Round::Question& each : round.questions) {
        // A choice that came right after 1 slip is a guess, a typed answer only after 2.
        // praiseFor() takes half a point off for each.
        const int free = each.typed ? 1 : 0;  // a number is seldom typed by luck
        outcome.retried += each.mark == Mark::Right && each.slips > 0;
        outcome.guesses += each.mark == Mark::Right && each.slips > free;
    }
    // Questions without an equation get no line, so places in answers needn't match question
    // numbers.
    for (int i = 0; i < std::ssize(round.questions); ++i)
        if (Answer told = pastAnswer(i); !told.equation.empty())
            outcome.answers.push_back({round.questions[i].mark, round.questions[i].slips, std::move(told)});
    return outcome;
}

Ref<RoundGame> RoundGame::live() {
    auto screen = Games::screen();
    return screen ? screen->get<RoundGame>() : Ref<RoundGame>();
}

void RoundGame::workedSince(double openedAt) {
    // look() counts nothing while the work-out covers the game, so its time is added here, as
    // solving time and not against a countdown.
    auto game = live();
    if (game && Screens::isOnTop(*game))  // a screen in between counts for itself
        game->round.work(static_cast<int>((world().time() - openedAt) * 1000));
}

Answer RoundGame::pastAnswer(int question) const {
    const Round::Question& played = round.questions[question];
    Answer answer;
    answer.topic = Games::way().topic;
    answer.button = Games::way().name;
    answer.equation = stored(question);
    answer.given = played.given;
    // NotYet and LeftOut are told as Skipped too, but the popup picks by mark and so doesn't list
    // them.
    answer.status = played.mark == Mark::Right   ? Answer::Right
                    : played.mark == Mark::Wrong ? Answer::Wrong
                                                 : Answer::Skipped;
    answer.answeredBy = played.typed ? Answer::Typed : Answer::Picked;
    return answer;
}

void RoundGame::takeWholeHeight(bool isLong) {
    Long::arrange(*object, isLong);
    object->findDeep("Counter")->get<Text>()->setAlign(isLong ? Align::Centre : Align::Right);  // below the title
    if (keypad) keypad->arrange();
}
