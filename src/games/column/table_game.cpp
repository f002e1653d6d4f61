// One table in its order: 7 × 1, 7 × 2 ... Each new round goes on to the next one that the child has chosen.
#include "games/column/counting_aids.h"
#include "games/column/table_choice.h"
#include "games/column/tables.h"
#include "play/column/written_game.h"
#include "play/replay.h"
#include "questions/forms/sum.h"
#include "questions/sums/drills.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"

namespace {
// Used both to open the popup and to find out whether there is one to offer.
constexpr const char* chooser = "ChooseTable";

// `practised` decides the table and generate turns it into a round, so started and newRound set it
// before they call the base class. From then on ask moves the list of lines along with the
// question, and show writes the child's answers into it.
class TableGame : public WrittenGame {
public:
    void fields(Fields& f) override {
        WrittenGame::fields(f);
        f("tableButton", tableButton);
        f("table", table);
        f("onTable", &TableGame::onTable);
    }
    void started() override {
        practised = firstTable(operatorOfRound(), chosenTables());
        WrittenGame::started();
    }
    void newRound(bool fromResult) override {
        // Only a round begun from the result moves on to the next table. One begun otherwise keeps
        // its table, which practise relies on.
        if (fromResult) practised = nextTable(operatorOfRound(), chosenTables(), practised);
        WrittenGame::newRound(fromResult);
    }
    std::string tutorialScreen() const override { return ""; }
    void onTable(Object* button) {
        if (!press(button)) return;
        takeFirstTimeInRun("OtherTableHelp");  // it leads here
        Screens::open(chooser)->get<TableSelectionPopup>()->offer(practised, {this, &TableGame::practise});
    }
    // Gets the number from the popup and begins at once; false keeps newRound from going on to the
    // table after it.
    void practise(int number) {
        practised = number;
        newRound(false);
    }

protected:
    int generate() override {
        return beginRound(askedAgainOr(SumForm::read, [this] {
            const char sign = operatorOfRound();
            std::vector<Sum> lines;
            // Subtraction gets fewer lines the higher the table: 18 for table 3, and 11 for table
            // 10, the last one.
            addTable(lines, sign == '*' ? 12 : sign == '-' ? 21 - practised : 20, sign, practised);
            return lines;
        }));
    }
    RoundRules rules() const override {
        RoundRules rules;
        rules.answerTypes = AnswerTypes::Choices;
        rules.answersPerPage = 0;
        rules.choices.retries = Retries::None;
        // Replaces the whole set of rules for choices, so the retries set just above hold only for
        // other purposes.
        if (Games::isFor(Purpose::Practice)) rules.choices = {.retries = Retries::UntilRight, .records = 0};
        return rules;
    }
    bool hasRoomForNib() const override { return false; }
    // The wrong choices come from lines close to the one that is asked, and none lies below 0.
    NumberChoices likelySlips() const override { return {.least = 0, .among = answersNear(sums, state().question)}; }
    ColumnSettings settings() const override {
        ColumnSettings settings = WrittenGame::settings();
        settings.inOneLine = settings.leftToRight = true;
        settings.longForm = false;
        settings.carries = Carries::None;
        return settings;
    }
    void ask(Why why) override {
        clearBoard(why);
        // The first question of a round builds the list anew; it must be there before turnTo picks
        // a line.
        if (state().question == 0) table->build(sums);
        table->turnTo(state().question);
        // Not at the first question, so the child has begun with the table before the hint comes.
        if (state().question > 0) firstHelp("OtherTableHelp");
    }
    void show(Do what) override {
        WrittenGame::show(what);
        if (what == Do::Right || what == Do::Wrong) table->answer(given, what == Do::Right);
        // Happens while the line is still the current one. If 24 was given for 7 × 3, the line
        // reads 21 from then on, and the lines above stay fit to learn from.
        if (what == Do::Leave && given != rightAnswer) table->correct(rightAnswer);
    }
    void updateButtons() override {
        directionButton->setActive(false);
        offerCarries(false);
        tableButton->setActive(Screens::exists(chooser));
    }

private:
    int practised = 2;  // the table
    Ref<Object> tableButton;
    Ref<TableLines> table;
};
Registered<TableGame> registered;
}  // namespace
