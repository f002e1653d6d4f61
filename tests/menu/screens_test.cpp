// Every screen can be built, and every text of it can be read in every language.
#include <gtest/gtest.h>

#include "app/game.h"
#include "locale/locale.h"
#include "platform/app/player.h"
#include "platform/data/files.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "shell/screens.h"
#include "shell/topics.h"
#include "store/ways.h"

namespace {
// templateNames() can also give names that have no file under screens/. The tests below pass over
// those.
bool isScreen(const std::string& name) { return std::filesystem::exists(asset("screens/" + name + ".xml")); }
}  // namespace

TEST(Screens, AllTemplatesAreWhole) {
    Player player({beginGame, openByName, setChildValue, endGame});
    player.say("start language=EN");
    for (const std::string& name : templateNames()) {
        if (!isScreen(name)) continue;
        SCOPED_TRACE(name);
        // Stays null if fromTemplate throws, so a broken template is reported under its name and
        // the loop goes on to the next one.
        Object* screen = nullptr;
        EXPECT_NO_THROW(screen = fromTemplate(name));
        if (screen) destroy(screen);
    }
}

TEST(Screens, WhatMayOpenNextIsReadyBefore) {
    Player player({beginGame, openByName, setChildValue, endGame});
    player.say("start language=EN");
    beginRehearsals();
    // Nothing is pressed while this time passes, so only the rehearsals can have made the
    // prototype looked for below, and they must not leave a screen of their own on top.
    player.wait(5);  // the child only looks
    EXPECT_TRUE(world().prototypes.contains("RoundResult"));
    EXPECT_EQ(Screens::topName(), "MainScreen");
}

TEST(Screens, EveryTextIsThereInEveryLanguage) {
    Player player({beginGame, openByName, setChildValue, endGame});
    player.say("start language=EN");
    std::set<std::string> ids;
    for (const std::string& name : templateNames()) {
        if (!isScreen(name)) continue;
        Object* screen = fromTemplate(name);
        for (Text* text : screen->allBelow<Text>(true))
            if (!text->id().empty()) ids.insert(text->id());
        // The set holds copies of the ids, so the screen can go before any text is looked up.
        destroy(screen);
    }
    for (const Way& way : allWays()) {
        ids.insert(captionOf(way));
        EXPECT_TRUE(hasTemplate(way.screen)) << way.topic << "/" << way.name << " has no " << way.screen;
    }
    for (const Topic& topic : topics()) ids.insert(topic.text);
    // With few or no ids the loops below would pass without having checked much.
    ASSERT_GT(ids.size(), 100u);
    for (const Language& locale : Languages::all()) {
        // If the language didn't change, the texts of the one before would be read again, so a
        // failure ends the test here.
        ASSERT_TRUE(Languages::choose(locale.code));
        for (const std::string& id : ids) EXPECT_NE(Languages::text(id), "") << id << " is missing in " << locale.name;
    }
}

TEST(Screens, AllDrawingsAreDrawnRightly) {
    for (const Path& file : filesIn(asset("sprites")))
        if (file.extension() == ".svg") EXPECT_EQ(faultInDrawing(*readFile(file)), "") << file.filename();
}
