// Whole rounds of all ways to play by choices, with what a new child has set.
#include <algorithm>
#include <set>

#include "game_player.h"

namespace {
// What is wrong with the questions of a round, and the choices beside each.
std::string faultsOfRound(GamePlayer& game) {
    std::string faults;
    std::set<std::string> asked;
    int question = -1;
    for (game.waitForTurn(); !game.hasResult(); game.waitForTurn()) {
        const auto round = game.round();
        const auto options = game.find("Options");
        if (!options || !options->isShown() || !round->usesChoices()) return faults;
        const auto choices = options->get<AnswerOptions>();
        const auto right = choices->rightOption();
        const std::string equation = round->pastAnswer(round->state().question).equation;
        std::set<std::string> values;
        for (const auto& tile : choices->all())
            if (tile->isActive() && !values.insert(choices->valueOf(&*tile)).second)
                faults += equation + ": " + choices->valueOf(&*tile) + " twice\n";
        const bool isNew = std::exchange(question, round->state().question) != round->state().question;
        if (isNew && !equation.empty() && !asked.insert(equation).second) faults += equation + " comes again\n";
        if (!Screens::isOnTop(*round)) game.say("back");  // a hint
        round->answer({choices->valueOf(&*right), right});
        game.wait(0.1);
    }
    if (game.round()->outcome().right != game.round()->outcome().total) faults += "a right answer was refused\n";
    return faults;
}
}  // namespace

TEST(Choices, NoQuestionComesTwiceInARoundNorAChoiceBesideItself) {
    GamePlayer game;
    int played = 0;
    for (const Way& way : allWays()) {
        if (way.name == "txt_DoubleMode") continue;  // there are only eight of one digit
        game.say("set " + way.topic + "/" + way.name + "/isAnsType4Option 1");
        if (!openByName(way.topic + "/" + way.name)) continue;  // not offered on a screen like this
        game.wait(0.3);
        if (Games::screen()->get<RoundGame>()) {
            EXPECT_EQ(faultsOfRound(game), "") << way.topic << " " << way.name;
            played += game.hasResult();
        }
        Games::backToMenu();
        game.wait(0.1);
    }
    EXPECT_GT(played, 100);
}
