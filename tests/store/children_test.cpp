/*
 * Checks how children, their settings and their answers are kept in documents, and what becomes of
 * them when files are old, damaged, lost or can't be written. The tests change something through
 * Children or put files and directories of their own into the private folder, and then call
 * restart or wake to read it all again. Children manages the list and the active child,
 * ChildDocuments reads and saves single documents, and Preferences holds the version that decides
 * whether they are upgraded.
 */
#include "store/children.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "store/child_documents.h"
#include "store/cipher.h"
#include "store/exam.h"
#include "store/report.h"

namespace {
struct ChangeCounter : Living {
    int changes = 0;
    void count() { ++changes; }
};

class ChildrenTest : public testing::Test {
protected:
    void SetUp() override { Children::wake(); }
    // Saving comes first, since reload goes back to what was stored. A test that has removed the
    // preferences file can't use this for the next start, as the file would be written again.
    static void restart() {
        Preferences::save();
        Preferences::reload();
        Children::wake();
    }
    static Path file(const std::string& name) { return privateFolder() / name; }
    using Names = std::vector<std::string>;
};
}  // namespace

TEST(Cipher, GivesBackWhatItGot) {
    EXPECT_EQ(Cipher::enciphered("").size(), 24u);
    for (std::string text : {"", "a", "0123456789abcdef", "<ü√/>"})
        EXPECT_EQ(Cipher::deciphered(Cipher::enciphered(text)), text);
    // 12288 is tried with one character less and one more, and 24576 is twice as long, so a
    // mistake at the seam between two pieces shows.
    for (size_t length : {12287, 12288, 12289, 24576, 100000}) {  // long texts are enciphered in pieces
        std::string text(length, 'x');
        EXPECT_EQ(Cipher::deciphered(Cipher::enciphered(text)), text) << length;
    }
    // A text that was not enciphered comes back as it is, so documents in plain XML can be read.
    // One that is neither gives no value.
    EXPECT_EQ(Cipher::deciphered("<plain/>"), "<plain/>");
    EXPECT_FALSE(Cipher::deciphered("QUJDREVGR0hJSktMTU5PUA=="));
}

TEST_F(ChildrenTest, ANewDeviceHasOneChild) {
    EXPECT_EQ(Children::active(), "Child 1");
    EXPECT_EQ(Children::allNames(), Names{"Child 1"});
    EXPECT_EQ(Children::problemWith("child 1"), NameProblem::Taken);
    EXPECT_EQ(Preferences::get(documentVersion), 89);
    auto text = readFile(file("Child 1.xml"));
    ASSERT_TRUE(text);
    EXPECT_EQ(text->find('<'), text->npos);  // enciphered
}

TEST_F(ChildrenTest, StoriesToldOnceHungOnANameAndNowOnTheChild) {
    Children::add("Mira", false);
    Children::activate("Mira");
    Children::activate("Child 1");
    finishWriting();
    for (const char* name : {"Child 1", "Mira"}) {  // as an older version left them
        auto document = *ChildDocuments::read(file(std::string(name) + ".xml").filename().string());
        // The element is taken out of the document and its text put into a preference whose key
        // ends in the child's name, so the next start has to bring it over.
        document.document_element().child("Prefference").remove_child("UsedWordProblems");
        ChildDocuments::saveNow(document, std::string(name) + ".xml");
        Preferences::set(TextOnDevice{std::string("UsedWordProblems_") + name},
                         name == std::string("Mira") ? "12,3" : "7");
    }
    restart();
    EXPECT_EQ(Children::get(storiesTold), "7");
    Children::rename("Ann", "Mira");
    Children::activate("Ann");
    EXPECT_EQ(Children::get(storiesTold), "12,3");
    Children::add("Mira", true);
    restart();
    EXPECT_EQ(Children::get(storiesTold), "");
}

TEST_F(ChildrenTest, SettingsBelongToTheChildAndLast) {
    Children::set(musicOn, false);
    Children::setChoice("Addition", "EasyMath", "modeType", "35");
    Children::set(*wayNamed("Addition", "txt_4Add4Digit"), answeredByChoices, true);
    ASSERT_EQ(Children::add("Mira", true), NameProblem::None);
    EXPECT_TRUE(Children::get(musicOn));
    EXPECT_EQ(Children::choice("Addition", "EasyMath", "modeType"), "2");
    Children::activate("Child 1");
    restart();
    EXPECT_FALSE(Children::get(musicOn));
    EXPECT_EQ(Children::choice("Addition", "EasyMath", "modeType"), "35");
    auto button = Children::hubEntryNamed("Addition", "TXT_4add4digit");
    EXPECT_STREQ(button.attribute("isAnsType4Option").value(), "1");
}

TEST_F(ChildrenTest, ADamagedNumberStaysWithinItsLimits) {
    // A number above its limit is cut down to it, 2147483647 to 6 choices and 100 questions. A
    // text too long for a number, one without digits and a negative one fall back to 4 choices and
    // 10 questions.
    for (auto [stored, choices, questions] : {std::tuple{"5", 5, 5},
                                              {"2147483647", 6, 100},
                                              {"99999999999999999999", 4, 10},
                                              {"x", 4, 10},
                                              {"-7", 4, 10}}) {
        SCOPED_TRACE(stored);
        Children::set(StoredText{answerChoices.key}, stored);
        EXPECT_EQ(Children::get(answerChoices), choices);
        Children::setChoice("Squareroot", "ChallengeMode", questionsAsked.key, stored);
        EXPECT_EQ(Children::choice(*wayNamed("Squareroot", "txt_ChallengeMode"), questionsAsked).value_or(10),
                  questions);
    }
}

TEST_F(ChildrenTest, WhatTheTemplateLacksIsReported) {
    std::vector<std::string> faults;
    FaultListener listen([&](std::string_view line) { faults.emplace_back(line); });
    constexpr StoredText unknown{"isMusikEnabled"};
    Children::set(unknown, "1");
    EXPECT_EQ(Children::get(unknown), "");
    EXPECT_EQ(Children::choice("Addition", "EasyMath", "moodType"), "-1");
    EXPECT_EQ(faults.size(), 2u);
}

TEST_F(ChildrenTest, ARenamedChildKeepsEverything) {
    ChangeCounter counter;
    Children::onChange.subscribe(&counter, &ChangeCounter::count);
    for (const char* kind : ChildFile::all)
        ChildDocuments::saveText("<ChildData><Prefference/><SubOperatorSetting/></ChildData>",
                                 ChildFile::of("Child 1", kind));
    ASSERT_EQ(Children::rename("Ann", "Child 1"), NameProblem::None);
    EXPECT_EQ(counter.changes, 1);
    EXPECT_EQ(Children::active(), "Ann");
    for (const char* kind : ChildFile::all) {
        EXPECT_TRUE(ChildDocuments::fileExists(ChildFile::of("Ann", kind)));
        EXPECT_FALSE(ChildDocuments::fileExists(ChildFile::of("Child 1", kind)));
    }
    // Against its own old name a child may differ by letter case alone, or not at all, though for
    // a new child either would be Taken.
    EXPECT_EQ(Children::rename("ann", "Ann"), NameProblem::None);
    EXPECT_EQ(Children::rename("ann", "ann"), NameProblem::None);
    restart();
    EXPECT_EQ(Children::active(), "ann");

    Children::add("Bo", false);
    // Leftovers of a damaged or half-written document carry the child's name too, and must go with
    // the child.
    writeFile(file("ann.xml.damaged1"), "?");
    writeFile(file("ann_Report.xml.new"), "?");
    Children::remove("ann");
    for (const Path& path : filesIn(privateFolder())) EXPECT_FALSE(path.filename().string().starts_with("ann")) << path;
    EXPECT_EQ(Children::active(), "Bo");
    Children::remove("Bo");
    EXPECT_EQ(Children::count(), 1);
}

TEST_F(ChildrenTest, NamesThatWouldMeetOtherFilesAreRefused) {
    Children::add("Ann_Report", false);
    // A child Ann would keep its report in Ann_Report.xml, which here is the document of the child
    // Ann_Report, so Ann is refused. In the same way child 1_report would meet the report of Child
    // 1, letter case aside. userdata and Preferences would meet files the game uses itself. Blank
    // characters of several kinds count like a space, and a name of nothing else is Empty.
    const std::pair<std::string, NameProblem> cases[] = {
        {"  ", NameProblem::Empty},
        {"CHILD 1", NameProblem::Taken},
        {"Child\u00a01", NameProblem::Taken},  // looks like it
        {"\u00a0\u2003", NameProblem::Empty},
        {"\u2800\u2028\u1680", NameProblem::Empty},
        {"Child  1", NameProblem::Taken},
        {"userdata", NameProblem::Forbidden},
        {"Preferences", NameProblem::Forbidden},
        {"Ann", NameProblem::Forbidden},
        {"child 1_report", NameProblem::Forbidden},
        {"../x", NameProblem::Forbidden},
        {"..", NameProblem::Forbidden},
        {"a\\b", NameProblem::Forbidden},
        {"a\nb", NameProblem::Forbidden},
        {std::string(201, 'x'), NameProblem::TooLong},
        {"अनु", NameProblem::None},
    };
    for (const auto& [name, problem] : cases) EXPECT_EQ(Children::add(name, false), problem) << name;
    EXPECT_EQ(Children::count(), 3);
    EXPECT_EQ(Children::rename("Child 1_Report", "Child 1"), NameProblem::Forbidden);  // its own report
}

TEST_F(ChildrenTest, NobodyInheritsFromAChildLongGone) {
    ChildDocuments::saveText("<ReportData/>", "Ann_Report.xml");
    ChildDocuments::saveText("<ReportData/>", "Bo_Report.xml");
    Children::add("Ann", false);
    Children::rename("Bo", "Ann");
    EXPECT_FALSE(ChildDocuments::fileExists("Ann_Report.xml"));
    EXPECT_FALSE(ChildDocuments::fileExists("Bo_Report.xml"));
}

TEST_F(ChildrenTest, AFullDiskChangesNoName) {
    finishWriting();
    std::filesystem::create_directory(file("UserData.xml.new"));  // the list can't be written
    EXPECT_EQ(Children::add("Ann", true), NameProblem::NotSaved);
    EXPECT_EQ(Children::rename("Ann", "Child 1"), NameProblem::NotSaved);
    EXPECT_EQ(Children::allNames(), Names{"Child 1"});
    EXPECT_TRUE(ChildDocuments::fileExists("Child 1.xml"));
    restart();
    EXPECT_EQ(Children::active(), "Child 1");
}

TEST_F(ChildrenTest, WhatAFullDiskRefusedFollowsWhenThereIsRoom) {
    Children::add("Ann", false);
    Children::add("Bo", false);
    finishWriting();
    std::filesystem::create_directory(file("UserData.xml.new"));  // the list can't be written
    // Both changes are made while the list can't be stored. writeAgain must bring them to the file
    // once the directory is out of the way, and the restart shows what was stored.
    Children::setPicture("Child 1", "face-3");
    Children::remove("Ann");
    finishWriting();
    std::filesystem::remove(file("UserData.xml.new"));
    writeAgain();
    restart();
    EXPECT_EQ(Children::pictureOf("Child 1"), "face-3");
    EXPECT_EQ(Children::allNames(), (Names{"Child 1", "Bo"}));
}

TEST_F(ChildrenTest, AFullDiskDelaysTheUpgrade) {
    writeFile(file("Child 1.xml"), R"(<Child><Prefference><BingoModeBadgeStatus Value="1"/></Prefference></Child>)");
    Preferences::set(documentVersion, 12);
    std::filesystem::create_directory(file("Child 1.xml.new"));  // it can't be written
    // The upgraded document is used from memory while its file can't be replaced. The version
    // stays 12, since 89 would tell the next start that the file had been upgraded already, and
    // its old value 1 would come back.
    restart();
    EXPECT_EQ(Children::get(StoredText{"BingoModeBadgeStatus"}), "0");  // all the same the game plays by the new one
    EXPECT_EQ(Preferences::get(documentVersion), 12);
    std::filesystem::remove(file("Child 1.xml.new"));
    restart();
    EXPECT_EQ(Preferences::get(documentVersion), 89);
    EXPECT_EQ(Children::get(StoredText{"BingoModeBadgeStatus"}), "0");
}

TEST_F(ChildrenTest, LostAndDamagedFilesCostNobodyElseAnything) {
    Children::add("Mira", true);
    Children::set(musicOn, false);
    removeFile(file("UserData.xml"));
    restart();
    EXPECT_EQ(Children::allNames(), (Names{"Child 1", "Mira"}));
    EXPECT_EQ(Children::active(), "Mira");

    removeFile(file("Mira.xml"));
    restart();
    EXPECT_EQ(Children::active(), "Child 1");

    writeFile(file("Child 1.xml"), "QUJDREVGR0hJSktMTU5PUA==");
    writeFile(file("UserData.xml"), "<UserDa");
    restart();
    EXPECT_EQ(Children::count(), 1);
    EXPECT_TRUE(Children::get(musicOn));
    // Damaged files are kept under a new name with their content unchanged, numbered from 1. A
    // second one gets damaged2, so it doesn't replace the first.
    EXPECT_EQ(readFile(file("Child 1.xml.damaged1")), "QUJDREVGR0hJSktMTU5PUA==");
    EXPECT_EQ(readFile(file("UserData.xml.damaged1")), "<UserDa");

    std::string deep, end;
    // 300000 elements inside one another would use up the stack of a reader that calls itself for
    // each level.
    for (int i = 0; i < 300000; ++i) deep += "<a>", end += "</a>";
    writeFile(file("UserData.xml"), deep + end);
    restart();
    EXPECT_TRUE(std::filesystem::exists(file("UserData.xml.damaged2")));

    // Nothing is overwritten because it is something else.
    finishWriting();
    std::filesystem::remove(file("Child 1.xml"));
    std::filesystem::create_directory(file("Child 1.xml"));
    writeFile(file("Child 1_Report.xml"), "<Letter/>");
    restart();
    EXPECT_TRUE(std::filesystem::is_directory(file("Child 1.xml.damaged2")));
    EXPECT_EQ(readFile(file("Child 1_Report.xml.damaged1")), "<Letter/>");
}

TEST_F(ChildrenTest, AListCannotReachOutOfItsFolder) {
    Children::add("Mira", false);
    // The path in Name, the entry without a name and the second Mira are dropped. Cy stays, though
    // its From points outside the folder. Child 1 isn't listed properly, but its document is in
    // the folder, so it is added at the end.
    writeFile(file("UserData.xml"), R"(<UserData>
        <StudentName Name="../Child 1"/> <StudentName/> <StudentName Name="Mira"/> <StudentName Name="Mira"/>
        <StudentName Name="Bo" From="Mira"/> <StudentName Name="Cy" From="../../x"/></UserData>)");
    restart();
    EXPECT_EQ(Children::allNames(), (Names{"Mira", "Bo", "Cy", "Child 1"}));  // who was lost is back
}

TEST_F(ChildrenTest, AChildWhoseVersionIsForgottenCanStoreEverything) {
    writeFile(file("Child 1.xml"), R"(<Child><Prefference><isMusicEnabled Value="1"/></Prefference></Child>)");
    removeFile(file("preferences.xml"));
    // Reload without saving, as restart would write the preferences again and the version would
    // not be forgotten.
    Preferences::reload();
    Children::wake();
    Children::set(raceRecord, 7);
    restart();
    EXPECT_EQ(Children::get(raceRecord), 7);
    EXPECT_FALSE(Children::get(musicOn));

    Preferences::set(documentVersion, 95);  // a newer game was here
    restart();
    EXPECT_EQ(Preferences::get(documentVersion), 89);
}

TEST_F(ChildrenTest, AKilledProcessLeavesTheStateBeforeOrAfter) {
    Children::add("Mira", true);
    Children::set(topicShown, "0");
    Preferences::save();
    size_t stored = 0;
    for (int round = 0; round < 200; ++round) {
        // Nothing may be waiting to be written when fork copies the process, or both would hold
        // the same unfinished work.
        finishWriting();
        pid_t child = fork();
        // The copy goes on changing things until it is killed after 200 to 4000 microseconds.
        // raceRecord and topicShown get the same number, so if they differ after reading, half of
        // a change was stored. The renames alternate: i = 0 gives Nora, 5 gives Mira, 10 Nora
        // again.
        if (child == 0) {
            for (int i = 0;; ++i) {
                Children::set(raceRecord, i, false);
                Children::set(topicShown, std::to_string(i));
                AnswerReport::beginQuestion();
                AnswerReport::add({.topic = "Addition", .equation = std::to_string(i)});
                if (i % 5 == 0) Children::rename(i % 2 ? "Mira" : "Nora", Children::active());
            }
        }
        usleep(static_cast<useconds_t>(chance().between(200, 4000)));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        Preferences::reload();
        Children::wake();
        ASSERT_EQ(Children::count(), 2);
        ASSERT_NE(Children::active(), "Child 1");
        ASSERT_EQ(std::to_string(Children::get(raceRecord)), Children::get(topicShown));
        // The count of answers may grow from round to round but not shrink, so neither a kill nor
        // a rename may lose answers already found stored.
        size_t answers = 0;
        for (const TopicAnswers& group : AnswerReport::report()) answers += group.answers.size();
        ASSERT_GE(answers, stored);
        stored = answers;
    }
    for (const Path& path : filesIn(privateFolder()))
        EXPECT_EQ(path.string().find("damaged"), std::string::npos) << path;
}

TEST_F(ChildrenTest, HostileDocumentsNeverHurt) {
    Children::add("Mira", true);
    Children::activate("Child 1");
    std::string others = *readFile(file("Mira.xml"));
    // A report and an exam are begun first, so that documents of these kinds exist and get damaged
    // too.
    AnswerReport::add({.topic = "Addition", .button = "txt_2DigitAdd"});
    Exam::start({.topic = "Addition", .ways = {"txt_1DigitAdd"}});
    Exam::nextQuestion();
    Exam::add({.topic = "Addition"});
    std::vector<std::pair<Path, std::string>> files;
    for (const Path& path : filesIn(privateFolder()))
        if (path.stem() != "Mira") files.emplace_back(path, *readFile(path));

    for (int round = 0; round < 150; ++round) {
        const auto& [path, good] = files[round % files.size()];
        bool isPlain = chance().oneIn(2);
        // About half the rounds damage the readable text. Of these about half are enciphered
        // again, so that the damage gets as far as the XML reader and isn't stopped by the cipher.
        // The other rounds damage the file as stored. The text may be cut short, up to nine bytes
        // are overwritten, and about one time in ten it becomes 100000 opening brackets.
        std::string bad = isPlain ? *Cipher::deciphered(good) : good;
        if (chance().oneIn(4)) bad.resize(static_cast<size_t>(chance().below(static_cast<int>(bad.size()))));
        for (int i = chance().below(10); i > 0 && !bad.empty(); --i)
            bad[static_cast<size_t>(chance().below(static_cast<int>(bad.size())))] =
                static_cast<char>(chance().below(256));
        if (chance().oneIn(10)) bad = std::string(100000, '<');
        writeFile(path, isPlain && chance().oneIn(2) ? Cipher::enciphered(bad) : bad);
        Preferences::set(documentVersion, chance().oneIn(5) ? chance().below(89) : 89);
        bool isUpgraded = Preferences::get(documentVersion) < 89;
        Children::wake();
        EXPECT_EQ(Children::problemWith("Child 1"), NameProblem::Taken);
        EXPECT_EQ(Children::problemWith("Mira"), NameProblem::Taken)
            << round << " " << path << isPlain << " " << bad.substr(0, 600);
        AnswerReport::add({.topic = "Addition", .button = "txt_2DigitAdd"});
        for (const auto& exam : Exam::reports()) Exam::start(ExamSettings::of(exam));
        // An upgrade may rewrite Mira's document, so it is put back before the comparison. In the
        // other rounds it must be the same byte for byte.
        if (isUpgraded) writeFile(file("Mira.xml"), others);
        EXPECT_EQ(*readFile(file("Mira.xml")), others);
        for (const auto& [other, content] : files) writeFile(other, content);
    }
}
