// Explains sums of one digit on a number line: the first number, the hops of the second, and where one lands.
#include "boards/expression_row.h"
#include "games/column/counting_aids.h"
#include "platform/data/number.h"
#include "play/column/written_game.h"
#include "play/tutorial/film_of.h"
#include "questions/answer_lines.h"

// The film is driven by one running count: first the ticks that light up, then the hops, then the
// answer. build plans the hops and gives each step its counts; writeUpTo draws the picture for a
// count from nothing, so no picture depends on the one before.
class NumberLineTutorial : public FilmOf<WrittenGame> {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("sum", sum);
        f("line", line);
        f("solved", solved);
        f("solvedLine", solvedLine);
    }

protected:
    std::vector<TutorialStep> build() override;
    void writeUpTo(int count) override;  // numbers of a line that counts in steps, hops, and then the answer

private:
    struct Hop {
        int from, to;
        std::string label, sign;
    };
    void plan(char sign, int first, int second);
    void draw(NumberLine& line, int count) const;
    Spot cellAt(size_t index) const {
        return [=, this] { return spotOf(sum->cells()[index])(); };
    }
    // Looks up the tick only when the spot is asked for, because the line makes its numbers anew
    // at each draw and an object taken earlier would be gone.
    Spot tickAt(int number) const {
        return [=, this] { return spotOf(line->tick(number))(); };
    }
    Spot lastHop() const {
        return [this] { return spotOf(line->lastLabel())(); };
    }

    Ref<ExpressionRow> sum, solved;
    Ref<NumberLine> line, solvedLine;
    std::string task, answer;  // "3+4=", "7"
    // `ticks` is the last tick of the line, `unit` what one tick is worth, and `landing` the tick,
    // not the number, where the hops end.
    int ticks = 0, unit = 1, landing = 0;
    int numbered = 0;  // the ticks that are lit up first, one after the other
    bool isSharing = false;
    std::vector<Hop> hops;
    size_t firstHops = 0;  // these put the first number on the line
};
static Registered<NumberLineTutorial> registered;

// In products each tick stands for the second number.
void NumberLineTutorial::plan(char sign, int first, int second) {
    auto hop = [&](int from, int to, int label) { hops.push_back({from, to, std::to_string(label), ""}); };
    // Reads the member, so build has to set `answer` before it plans.
    int result = readInt(answer);
    landing = result;
    if (sign == '+') {
        // One tick beyond the result, but no more than 18, which is 9 + 9. For 3 + 4 the line goes
        // to 8, with hops from 0 to 3 and from 3 to 7.
        ticks = std::min(result + 1, 18);
        hop(0, first, first);
        hop(first, result, second);
        hops.back().label = "+ " + hops.back().label;
    } else if (sign == '-') {
        ticks = std::min(first + 1, 9);
        hop(0, first, first);
        // Goes back one by one: 7 − 3 hops to 6, 5 and 4, labelled 1, 2 and 3.
        for (int i = 1; i <= second; ++i) hop(first - i + 1, first - i, i);
        // Hop 0 put the first number there, so hop 1 is the first one back. It is missing when
        // nothing is taken away.
        if (second > 0) hops[1].sign = "−";
    } else if (sign == '*') {
        // 3 × 4 has ticks 0 to 4 that read 0, 4, 8, 12 and 16. Three hops of one tick each land on
        // tick 3, which reads 12.
        ticks = first + 1;
        unit = second;
        landing = first;
        numbered = ticks;
        for (int i = 0; i < first; ++i) hop(i, i + 1, i + 1);
    } else {
        ticks = first + 1;
        landing = first;
        hops.push_back({0, first, "", ""});  // all that is shared out
        // 12 ÷ 4 hops from 0 to 4, to 8 and to 12. The labels 1, 2, 3 count the hops, and the last
        // one is the result.
        for (int i = 0; i < result; ++i) hop(i * second, (i + 1) * second, i + 1);
    }
    isSharing = sign == '/';
    firstHops = sign == '*' ? 0 : 1;
}

std::vector<TutorialStep> NumberLineTutorial::build() {
    const ColumnEntry& entry = game().work();
    const auto& numbers = entry.sum().numbers;
    char operation = entry.sum().sign;
    answer = entry.plan().answer;
    plan(operation, static_cast<int>(numbers[0].units), static_cast<int>(numbers[1].units));
    std::string first = numbers[0].digits(), second = numbers[1].digits(), sign = printedSign(operation);
    task = first + sign + second + "=";
    solved->show(task + "<right>" + answer + "</right>");
    // For 3 + 4, `all` is 2 and `start` 1; for 3 × 4 they are 7 and 4, as four counts go to the
    // ticks first.
    const int all = numbered + static_cast<int>(hops.size()), start = numbered + static_cast<int>(firstHops);
    draw(*solvedLine, all);

    const bool isTimes = operation == '*';  // 3 × 4: the line counts in fours, and one hops three times
    TutorialStep begin(isTimes ? second : first), count(isTimes ? first + " ×" : sign + " " + second),
        end(first + " " + sign + " " + second + " = " + answer);
    const Spot from = tickAt(isTimes ? 1 : firstHops > 0 ? hops[0].to : landing);
    begin.look(cellAt(isTimes ? 2 : 0));
    begin.bring(isTimes ? second : first, cellAt(isTimes ? 2 : 0), from, isTimes ? 1 : start);
    // Count 1 came with the number that was brought to tick 1; each further count lights one more
    // tick.
    for (int tick = 2; tick <= numbered; ++tick) begin.write(tick, tickAt(tick));
    count.look(together({cellAt(isTimes ? 0 : 1), cellAt(isTimes ? 1 : 2)}));
    for (int hop = start + 1; hop <= all; ++hop) count.write(hop).rest();
    // In a division the result is the number on the last hop; the tick there shows what was shared
    // out.
    const Spot result = operation == '/' ? lastHop() : tickAt(landing);
    // Cell 4 is the box: number, sign, number and equals sign come before it. One count more than
    // `all` means that the answer is written.
    end.look(result).bring(answer, result, cellAt(4), all + 1).make(all + 1, cellAt(4));
    return {begin, count, end};
}

void NumberLineTutorial::writeUpTo(int count) {
    const bool hasAnswer = count > numbered + static_cast<int>(hops.size());
    sum->show(task + (answer.size() > 1 ? "□□" : "□"));
    if (hasAnswer) sum->boxes()[0]->getBelow<Text>()->set(answer);
    draw(*line, count);
}

// The bar shows how much there is by now; sharing it out takes nothing away.
void NumberLineTutorial::draw(NumberLine& line, int count) const {
    // Counts that only light up ticks give no hops, and the one for the answer gives no more than
    // there are.
    const size_t hopCount = static_cast<size_t>(std::clamp(count - numbered, 0, static_cast<int>(hops.size())));
    line.show(ticks, unit, -1, numbered > 0 ? count : ticks);
    // When sharing, hop 0 is no arrow; it only takes up a count, in which the bar fills.
    for (size_t i = isSharing ? 1 : 0; i < hopCount; ++i)
        line.hop(hops[i].from, hops[i].to, hops[i].label, hops[i].sign);
    // Comes after show, which draws the bar where it was, so it moves on from there. In a
    // subtraction it shrinks with each hop back.
    line.growTo(hopCount == 0 ? 0 : isSharing ? landing : hops[hopCount - 1].to);
}
