/*
 * Builds rounds of multiplication questions for three charts and keeps the child's mistakes as XML
 * entries. addChartRound picks a length, reads the stored mistakes, settles the mix, draws the
 * questions, takes what is asked again out of the file and appends the sorted round.
 * rememberMistake adds the entries that later rounds on the same chart read, both to see how a
 * level went and to find what to repeat. The charts array is shared state in memory: the lengths
 * not used yet, and whether a chart is new.
 */
#include "games/chart/chart_round.h"

#include <algorithm>
#include <pugixml.hpp>

#include "platform/data/clock.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "store/child_documents.h"
#include "store/children.h"

namespace {
struct Chart {
    const char* name;
    int size, fewest, most;   // questions
    std::vector<int> counts;  // not used in this run yet, so that rounds differ in length
    bool isNew = true;
};
// Indexed by MultiplicationChart, so the order has to match that enum.
Chart charts[] = {{"Chart_5x5", 5, 4, 8, {}}, {"Chart_10x10", 10, 8, 12, {}}, {"Chart_12x12", 12, 12, 20, {}}};

// A picked length leaves the pool, which is refilled once it is empty. A new chart, and the 12
// chart on its first level, get the fewest instead, such as 4 on the 5 chart. That length is
// struck out too; if it had gone already, erase does nothing.
int nextCount(Chart& chart, bool isFirstLevel) {
    if (chart.counts.empty()) chart.counts = numbersFrom(chart.fewest, chart.most);
    bool isShortest = chart.isNew || (isFirstLevel && chart.size == 12);
    int count = isShortest ? chart.fewest : chance().pick(chart.counts);
    std::erase(chart.counts, count);
    return count;
}

std::string mistakesFile() { return ChildFile::of(Children::active(), ChildFile::ChartMistakes); }

// If nothing usable is stored, the root is made here, so callers can loop over it or append to it
// without a check.
pugi::xml_document mistakes() {
    auto stored = ChildDocuments::read(mistakesFile());
    if (stored && stored->child("DifficultiesData")) return std::move(*stored);
    pugi::xml_document none;
    none.append_child("DifficultiesData");
    return none;
}

using Questions = std::vector<Sum>;

// 3 × 4 and 4 × 3 count as the same question, and the second one is refused.
bool add(Questions& questions, int a, int b) {
    if (isAsked(questions, a, b) || isAsked(questions, b, a)) return false;
    questions.push_back({a, '*', b});
    return true;
}

struct Mistake {
    int first = 0, second = 0;
    int level = 0, total = 0;  // of its round: so many questions
    bool isWrong = false;
    long long at = 0;
};

struct Mistakes {                          // on one chart
    std::vector<Mistake> ofLevel, before;  // before: on lower levels, the oldest first
};

Mistakes mistakesOn(MultiplicationChart chart, int level) {
    const auto document = mistakes();
    Mistakes all;
    for (auto entry : document.document_element().children("EquationEntry")) {
        // The string_view makes this compare text; two plain pointers would compare addresses.
        if (entry.attribute("selected_chart").value() != std::string_view(chartName(chart))) continue;
        auto number = [&](const char* name) { return entry.attribute(name).as_int(); };
        const Mistake kept{number("first_no"),  number("second_no"),       number("level_count"),
                           number("total_que"), number("retry_count") > 0, entry.attribute("timestamp").as_llong()};
        // Entries of higher levels fit neither list and are left out.
        if (kept.level == level) all.ofLevel.push_back(kept);
        if (kept.level < level) all.before.push_back(kept);
    }
    std::ranges::stable_sort(all.before, {}, &Mistake::at);
    return all;
}

// How a round is put together. What is left of it comes from the whole chart.
struct Mix {
    int small = 0, large = 0, repeated = 0;
};

// With 10 questions, two older mistakes and an all-correct round before, repeated is min(3, 2) =
// 2, small 3 and large 10 - 3 - 2 = 5. If more than half of the level's round was wrong, small is
// 5 and large 3. In between only repeated is set, and draw takes the rest from the whole chart.
Mix mixFor(int count, int level, const Mistakes& made, bool wasAllCorrect) {
    if (level < 1) return {};
    // Rounds up: 30 percent of 8 is (240 + 99) / 100 = 3.
    auto share = [&](int percent) { return (count * percent + 99) / 100; };
    const auto wrong = std::ranges::count(made.ofLevel, true, &Mistake::isWrong);
    Mix mix{.repeated = std::min(share(30), static_cast<int>(made.before.size()))};
    if (made.ofLevel.empty() ? wasAllCorrect : wrong == 0)
        mix.small = share(30);
    else if (!made.ofLevel.empty() && wrong > made.ofLevel[0].total / 2)
        mix.small = share(50);
    else
        return mix;
    mix.large = count - mix.small - mix.repeated;
    return mix;
}

Questions draw(int size, int count, const Mix& mix, const Mistakes& made) {
    Questions round;
    // mixFor caps repeated at the size of before, so the index stays in range. A pair stored twice
    // is added once, and the last addNew makes up for it.
    for (int i = 0; i < mix.repeated; ++i) add(round, made.before[i].first, made.before[i].second);
    // A try fails when add refuses the pair. That happens often on the 5 chart, which has just 15
    // different pairs.
    auto addNew = [&](int wanted, int from, int to) {
        drawUntil(wanted, 50 * wanted,
                  [&] { return add(round, chance().between(from, to), chance().between(from, to)); });
    };
    addNew(mix.small, 1, 5);
    addNew(mix.large, 6, size);
    addNew(count - static_cast<int>(round.size()), 1, size);
    return round;
}

// Takes out at most one entry for each question, whatever its level, and also when the question
// was drawn by chance. The factors match in either order.
void forget(const Questions& askedAgain, MultiplicationChart chart) {
    auto document = mistakes();
    auto root = document.document_element();
    for (const Sum& question : askedAgain)
        for (auto entry : root.children("EquationEntry")) {
            const Decimal a = entry.attribute("first_no").as_int(), b = entry.attribute("second_no").as_int();
            bool isSame = std::minmax(a, b) == std::minmax(question.first, question.second);
            if (!isSame || entry.attribute("selected_chart").value() != std::string_view(chartName(chart))) continue;
            // The loop has to end right after this, because its iterator stands on the removed
            // entry.
            root.remove_child(entry);
            break;
        }
    ChildDocuments::save(document, mistakesFile());
}
}  // namespace

const char* chartName(MultiplicationChart chart) { return charts[chart].name; }
int sizeOf(MultiplicationChart chart) { return charts[chart].size; }
bool isNewChart(MultiplicationChart chart) { return charts[chart].isNew; }
void beginChart(MultiplicationChart chart) { charts[chart].isNew = false; }
void renewCharts() {
    for (Chart& chart : charts) {
        chart.counts.clear();
        chart.isNew = true;
    }
}

void addChartRound(Questions& questions, MultiplicationChart chart, int level) {
    const int size = sizeOf(chart), count = nextCount(charts[chart], level < 1);
    const Mistakes made = mistakesOn(chart, level);
    const bool wasAllCorrect = Preferences::get(OnDevice<bool>{"IsAllCorrect_" + std::string(chartName(chart))});
    // The 5 chart has no factors from 6 up for a large share, so it goes without a mix and without
    // repeats.
    Questions round = draw(size, count, size == 5 ? Mix{} : mixFor(count, level, made, wasAllCorrect), made);
    forget(round, chart);
    std::ranges::sort(round, {}, [](const Sum& sum) { return std::pair(sum.first, sum.second); });
    // Only the new round is sorted; questions that were in the list before keep their places.
    questions.insert(questions.end(), round.begin(), round.end());
}

// Each call appends an entry, even if the same question is stored already. mistakesOn reads back
// the factors, level, total, chart, time and retry_count, where the 1 marks the entry as wrong.
void rememberMistake(const Sum& question, const std::string& given, MultiplicationChart chart, int level, int total) {
    auto document = mistakes();
    auto entry = document.document_element().append_child("EquationEntry");
    auto set = [&](const char* key, auto value) { entry.append_attribute(key).set_value(value); };
    std::string a = question.first.text(), b = question.second.text(), answer = question.answer().text();
    set("mode_name", "txt_Chart");
    set("first_no", a.c_str());
    set("second_no", b.c_str());
    set("ans", answer.c_str());
    set("retry_count", 1);
    set("ans_status", -1);
    set("given_ans", given.c_str());
    set("level_count", level);
    set("selected_chart", chartName(chart));
    set("timestamp", static_cast<long long>(Clock::now()));
    set("equation", (a + "*" + b + "=" + answer).c_str());
    set("total_que", total);
    ChildDocuments::save(document, mistakesFile());
}

// One flag for each chart, shared by its levels. mixFor looks at it only when no mistakes of the
// level are stored.
void rememberAllCorrect(MultiplicationChart chart) {
    Preferences::set(OnDevice<bool>{"IsAllCorrect_" + std::string(chartName(chart))}, true);
}
