/*
 * Holds the data layer to its promises: how numbers are printed and read, exact decimals, random
 * ranges, text encoding, files, stored preferences and the hand-over between two running copies.
 * The tests that touch the disk work in privateFolder(). Text queued with writeSoon reaches the
 * disk later, so a test either reads it back through readFile, which must know it already, or
 * calls finishWriting before it looks at the disk itself.
 */
#include <gtest/gtest.h>

#include <future>

#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/files.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "platform/desktop/only_copy.h"

TEST(Number, PrintsWithSevenDigitsAndAPoint) {
    EXPECT_EQ(general(0.1f), "0.1");
    EXPECT_EQ(general(1234567), "1234567");
    // Seven significant digits are kept: 1234567 fits as it is, while 12345678 is rounded to
    // 1.234568 and takes an exponent.
    EXPECT_EQ(general(12345678), "1.234568E+07");
    EXPECT_EQ(general(0.00001f), "1E-05");
    EXPECT_EQ(general(-0.0f), "0");
    EXPECT_EQ(fixed(78.5, 2), "78.50");
    EXPECT_EQ(fixed(-0.001, 2), "0.00");
}

TEST(Number, ReadsOnlyWholeTexts) {
    EXPECT_EQ(wholeNumber(" +12 "), 12);
    // A leading zero goes only when a digit follows it, so "000" keeps its last one and "0.50" its
    // first.
    for (auto [written, seen] : {std::pair{"043", "43"}, {"000", "0"}, {"0.50", "0.50"}, {"05×20=", "5×20="}, {"", ""}})
        EXPECT_EQ(withoutZeros(written), seen);
    EXPECT_EQ(readInt("12a", 7), 7);
    // Too large for an int, so the fallback 7 comes back instead of a clipped number.
    EXPECT_EQ(readInt("99999999999", 7), 7);
    EXPECT_EQ(readFloat("-3.5"), -3.5f);
    EXPECT_EQ(readFloat("3,5", 1), 1);
    EXPECT_FALSE(decimalNumber("nan"));
}

TEST(Decimal, CalculatesExactly) {
    auto d = [](std::string_view text) { return Decimal::read(text).value(); };
    EXPECT_EQ(d("0.1") + d("0.2"), d("0.30"));
    EXPECT_EQ((d("1.25") * 4).text(), "5");
    EXPECT_EQ((d("-7") / 2).text(), "-3.5");
    // A third has no finite decimal form, so the product may miss 1 by a trace, which rounding to
    // 20 places removes.
    EXPECT_EQ((Decimal(1) / 3 * 3).rounded(20).text(), "1");
    EXPECT_EQ((d("100") / d("0.04")).text(), "2500");
    EXPECT_EQ(d("12.5").text(2), "12.50");
    // 0.125 lies exactly halfway: the default goes to 0.12, Half::Up to 0.13. Below, cut just
    // drops digits, where rounding -0.129 would give -0.13.
    EXPECT_EQ(d("0.125").rounded(2).text(), "0.12");
    EXPECT_EQ(d("0.125").rounded(2, Decimal::Half::Up).text(), "0.13");
    EXPECT_EQ(d("-0.129").cut(2).text(), "-0.12");
    EXPECT_LT(d("-1.5"), d("-1.49"));
    EXPECT_EQ(Decimal::from(0.1).text(), "0.1");
    EXPECT_EQ(d("9999999999999999999999999999") + d("0.5"), d("9999999999999999999999999999") + 0);
    for (auto text : {"", ".", "1.2.3", "1e5", "--1", "12345678901234567890123456789"})
        EXPECT_FALSE(Decimal::read(text));
}

TEST(Random, DrawsBothEndsAndNothingElse) {
    int seen[5] = {};
    // Adding 2 maps -2..2 to the indices 0..4. Each should come up about 100 times, so a floor of
    // 50 leaves ample room for chance.
    for (int i = 0; i < 500; ++i) ++seen[chance().between(-2, 2) + 2];
    for (int count : seen) EXPECT_GT(count, 50);
    EXPECT_EQ(chance().between(5, 2), 5);
    EXPECT_GE(chance().between(-2147483647 - 1, 2147483647), -2147483647 - 1);
}

TEST(Characters, CountSigns) {
    EXPECT_EQ(signCount("√9×2²"), 5);
    EXPECT_EQ(encoded(decoded("अ√9")), "अ√9");
    // A byte that cannot occur in UTF-8 becomes the replacement character, and the text before it
    // survives.
    EXPECT_EQ(decoded("a\xff"), U"a\uFFFD");
    EXPECT_EQ(split("a,,b", ",").size(), 3u);
    EXPECT_EQ(replaced("aaa", "a", "aa"), "aaaaaa");
}

TEST(Files, WritesAllOrNothing) {
    Path file = privateFolder() / "deep/er/note.txt";
    ASSERT_TRUE(writeFile(file, "one"));
    EXPECT_EQ(readFile(file), "one");
    std::filesystem::create_directory(file.string() + ".new");  // the way is blocked
    EXPECT_FALSE(writeFile(file, "two"));
    EXPECT_EQ(readFile(file), "one");
    EXPECT_FALSE(readFile(file.parent_path()));
    setAside(file);
    EXPECT_FALSE(readFile(file));
    EXPECT_EQ(filesIn(file.parent_path()).size(), 1u);
}

TEST(Files, WritesBesideTheGame) {
    Path first = privateFolder() / "first", second = privateFolder() / "second";
    auto doubled = [](std::string_view text) { return std::string(text) + std::string(text); };
    for (int i = 0; i < 100; ++i) {
        writeSoon(first, std::to_string(i));
        writeSoon(second, std::to_string(i), doubled);
        // The disk may still lag behind here, yet the text queued in this very round must come
        // back.
        if (i % 10 == 0) EXPECT_EQ(readFile(first), std::to_string(i));
    }
    // Removing must also cancel a write still waiting, or the file would reappear afterwards.
    EXPECT_TRUE(removeFile(first));
    EXPECT_FALSE(readFile(first));
    EXPECT_EQ(readFile(second), "9999");
}

TEST(Files, WritesAgainWhatHadNoRoom) {
    const Path full = privateFolder() / "full", other = privateFolder() / "other";
    auto onDisk = [](const Path& file) { return std::filesystem::file_size(file); };
    ASSERT_TRUE(writeFile(full, "1"));
    std::filesystem::create_directory(full.string() + ".new");  // nothing can be written
    writeSoon(full, "12");
    writeSoon(full, "123");
    finishWriting();
    EXPECT_TRUE(hasWritingFailed());
    EXPECT_EQ(onDisk(full), 1u);
    EXPECT_EQ(readFile(full), "123");
    // The unwritten "123" has to move along with the file: the retry then puts three bytes into
    // other and does not bring full back.
    ASSERT_TRUE(moveFile(full, other));
    std::filesystem::remove(full.string() + ".new");
    writeAgain();
    finishWriting();
    EXPECT_EQ(onDisk(other), 3u);
    EXPECT_FALSE(hasWritingFailed());
    EXPECT_FALSE(std::filesystem::exists(full));
}

TEST(OnlyCopy, ASecondStartHandsItsLinkToTheFirst) {
    const std::string link = "https://x.example/?event=bingo";
    std::promise<std::string> called;
    {
        OnlyCopy first(privateFolder()), second(privateFolder());
        ASSERT_TRUE(first);
        ASSERT_FALSE(second);
        // Runs on its own thread because the call may wait for the first copy to listen, which
        // happens only further down.
        auto came = std::async(std::launch::async, [&] { return second.call(link); });
        std::this_thread::sleep_for(std::chrono::milliseconds(20));  // the first one is still starting
        first.listen([&](const std::string& came) { called.set_value(came); });
        EXPECT_TRUE(came.get());
        EXPECT_EQ(called.get_future().get(), link);
    }
    EXPECT_TRUE(OnlyCopy(privateFolder()));
}

TEST(Preferences, LastAndKeepTheirKind) {
    constexpr OnDevice<int> count{"count"};
    constexpr TextOnDevice name{"name"}, countAsText{"count", "none"};
    Preferences::set(count, 3);
    Preferences::set(name, " Ann & \"Bo\" ");
    Preferences::save();
    Preferences::reload();
    EXPECT_EQ(Preferences::get(count), 3);
    EXPECT_EQ(Preferences::get(name), " Ann & \"Bo\" ");
    // The entry was saved as a number, so asking for it as text yields the default, not "3".
    EXPECT_EQ(Preferences::get(countAsText), "none");

    // Unreadable XML resets the values to their defaults, but its content is kept under a numbered
    // name.
    ASSERT_TRUE(writeFile(privateFolder() / "preferences.xml", "<prefer"));
    Preferences::reload();
    EXPECT_EQ(Preferences::get(count), 0);
    EXPECT_EQ(readFile(privateFolder() / "preferences.xml.damaged1"), "<prefer");
}
