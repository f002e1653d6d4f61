/*
 * Runs a round of questions about naming lines and naming, measuring or picking angles, answered
 * by choice. generate fills the questions, ask shows one and deals its options, and dress gives
 * each option the face that the task needs. Drawn angles are kept by their value, so that entered
 * can later write down the one that was picked. The protractor's state lives in the picture;
 * showTools reads it and must run after each change between laid on and put away, as it sets the
 * tools and the room together.
 */
#include "games/geometry/line_game.h"

#include "boards/line_answers.h"
#include "engines/geometry/geometry_maker.h"
#include "games/geometry/help_screens.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "platform/motion/tween.h"
#include "play/replay.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"

namespace {
Registered<LineGame> registered;

// A hand shows once how to turn the protractor, and once more when the game was started six times since. The child's
// file lists when: "0", then "0,3", then "0,3,9".
bool takeTurningHelp() {
    const std::string shown = Children::choice(Games::way(), turningShown);
    const auto times = split(shown, ",");
    const int launch = Preferences::get(launches);
    // The leading "0" is a mere placeholder, so two entries mean one showing and three mean both.
    // If the first was at launch 3, launches up to 8 are refused and launch 9 is accepted. Saying
    // yes also stores the launch, so this may be asked only when the hand will really be shown.
    if (times.size() > 2 || (times.size() == 2 && launch < readInt(times[1]) + 6)) return false;
    Children::setChoice(Games::way(), turningShown, (shown.empty() ? "0" : shown) + "," + std::to_string(launch));
    return true;
}

bool hasTwins(const std::vector<LineQuestion>& questions) {  // the same line or angle twice in a row
    // A question without a name never counts as a twin.
    return std::adjacent_find(questions.begin(), questions.end(), [](auto& one, auto& next) {
               return one.name && one.name == next.name;
           }) != questions.end();
}
}  // namespace

RoundRules LineGame::rules() const {
    RoundRules rules = GeometryGame::rules();
    rules.answerTypes = AnswerTypes::Choices;
    return rules;
}

void LineGame::fields(Fields& f) {
    GeometryGame::fields(f);
    f("protractor", protractor);
    f("turners", turners);
    f("onProtractor", &LineGame::onProtractor);
    f("onTurn", &LineGame::onTurn);
}

int LineGame::generate() {
    questions = askedAgainOr(LineForm::read, [this] {
        const bool isAngle = Games::kind<LineKind>() == LineKind::Angles;
        const std::string chosen = levels(isAngle ? '5' : '3');
        // Rounds up so that the levels together yield enough: 10 questions from 3 levels make (10
        // + 2) / 3 = 4 each, 12 in all, of which 2 are cut off later. At least one level has to be
        // chosen, as this divides by their count.
        const int count = static_cast<int>(chosen.size()), each = (questionCount() + count - 1) / count;
        std::vector<LineQuestion> all;
        for (char digit : chosen) {
            // Kept in a variable because StoredText gets a bare pointer to its characters, which
            // must stay valid during the call.
            const std::string firstTime = std::string("isOnceOpen_") + digit;
            GeometryMaker::addLines(all, each, *lineTask(isAngle, digit - '0'),
                                    takeFirstTime(StoredText{firstTime.c_str()}));
        }
        if (count > 1) {
            chance().shuffle(all);
            // Tries at most five more orders. Few different names may leave no order without
            // twins, so the last one is then taken as it is.
            for (int i = 0; i < 5 && hasTwins(all); ++i) chance().shuffle(all);
        }
        // Cut after shuffling, so that the loss doesn't always fall on the last level.
        if (std::ssize(all) > questionCount()) all.resize(questionCount());
        return all;
    });
    return static_cast<int>(questions.size());
}

void LineGame::ask(Why why) {
    GeometryGame::ask(why);
    rightAnswer = asked().answer();
    // A retry keeps the options, the drawn angles and a protractor that was laid on.
    if (why == Why::Retry) return;
    picture->setProtractor({});
    picture->showLine(asked());
    // Must be emptied before dress fills it for the new options, or entered could find an angle of
    // an earlier question.
    drawn.clear();
    options->deal(wrongAnswers(asked(), choicesWanted()), rightAnswer);
    for (const auto& option : options->all()) dress(*option, options->valueOf(option));
    showTools();
    // Works only after showTools, which decides whether this question has a protractor at all.
    if (protractor->isActive()) punchScale(protractor, {.25f, .25f}, 0.8f, 4, 0.5f);
}

void LineGame::dress(Object& option, const std::string& value) {
    const AnswerFace face = faceOf(asked().task);
    auto text = option.find("Txt")->get<Text>();
    auto symbol = option.find("Symbol")->get<Drawing>();
    auto angle = option.find("Picture")->get<GeometryPicture>();
    symbol->object->setActive(face == AnswerFace::Letters);
    angle->object->setActive(face == AnswerFace::Angle);
    text->object->setFixedDirection(face != AnswerFace::Name);
    switch (face) {
        case AnswerFace::Name: text->setId(value); break;
        case AnswerFace::Letters:
            text->set(lettersOf(asked(), *lineNamed(value)));
            symbol->setShape(symbolOf(*lineNamed(value)));
            break;
        case AnswerFace::Degrees: text->set(value + "°"); break;
        case AnswerFace::Angle:
            text->set("");
            // Kept as drawn, under the option's value, for entered to look up.
            drawn[value] = drawnAngle(asked(), value);
            angle->showLine(drawn[value], LineView::Choice);
    }
}

// Drawn answers get the room that the degrees to look for don't need.
void LineGame::shareRoom() {
    const AnswerFace face = faceOf(asked().task);
    options->shareRoom(*panel, face == AnswerFace::Angle ? Vec{380, 180} : Vec{});
    options->setTextSize(face == AnswerFace::Name ? 42 : face == AnswerFace::Letters ? 52 : 62);
    // The nib gets its room only while no protractor lies on the picture and the picture leaves
    // that place free. This is why showTools calls here whenever the protractor comes or goes.
    nib->setRoom(!picture->protractor() && picture->leavesFree(nib->place()));
}

void LineGame::explainNew() { showLineHelp(asked().task); }

void LineGame::onProtractor(Object* button) {
    if (!press(button)) return;
    constexpr float askew = 35, laying = 0.3f;  // so that the child lays it on
    if (picture->protractor()) {
        // The protractor stays set while it fades and is removed by putAway after 0.3 seconds. The
        // turners go at once, so that it isn't turned on its way out.
        tween(picture, GeometryPicture::laid, {0}, laying).then(this, &LineGame::putAway);
        return turners->setActive(false);
    }
    picture->setProtractor(askew);
    tween(picture, GeometryPicture::laid, {1}, laying).from({0});
    showTools();
    // The order of the conditions matters: in a test takeTurningHelp isn't called, so neither of
    // its two showings is used up.
    if (!Games::isFor(Purpose::Test) && takeTurningHelp()) openHelp("ProtractorHelp", turners->find("TurnRight"));
}

void LineGame::putAway() {
    picture->setProtractor({});
    showTools();
}

// Needs a protractor on the picture, since its angle is read without a check. showTools has the
// turners active only then.
void LineGame::onTurn(Object*, float degrees) { picture->setProtractor(*picture->protractor() + degrees); }

void LineGame::showTools() {
    protractor->setActive(asked().task == LineTask::NameAngle || asked().task == LineTask::MeasureAngle);
    turners->setActive(picture->protractor().has_value());
    shareRoom();
}

// An angle that was picked wrongly is kept as it was drawn.
std::string LineGame::entered() const {
    // Finds something only if the options were drawn angles. If 60 was picked where 45 is right,
    // the angle drawn for "60" is written out; the right answer and other kinds of answers stay as
    // given.
    const auto angle = drawn.find(given);
    return given == rightAnswer || angle == drawn.end() ? given : LineForm::writeAngle(angle->second);
}
