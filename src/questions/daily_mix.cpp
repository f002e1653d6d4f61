#include "questions/daily_mix.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/sums/sums.h"
#include "questions/topics.h"

namespace {
constexpr int wanted = DailyChallengeController::storeQuestion;

struct Kind {
    const char* button;
    int from, to, secondDigits;
    bool isShared;  // as many as an equal share for every button; the harder ones are prepared in full
};
constexpr Kind kinds[] = {
    {"txt_1DigitSub", 1, 9, 0, true},          {"txt_1DigitMulMain", 1, 9, 0, true},
    {"txt_1DigitDiv", 1, 9, 0, true},          {"txt_2DigitAdd", 10, 99, 0, true},
    {"txt_2DigitSub", 10, 99, 0, true},        {"txt_2DigitMulMain", 10, 99, 0, false},
    {"txt_2DigitDiv", 10, 99, 0, false},       {"txt_2Div2Digit", 10, 99, 2, true},
    {"txt_2Add1Digit", 10, 99, 1, true},       {"txt_2Sub1Digit", 10, 99, 1, true},
    {"txt_3Add2Digit", 100, 999, 2, false},    {"txt_3Sub2Digit", 100, 999, 2, false},
    {"txt_3DigitAdd", 100, 999, 0, false},     {"txt_3DigitSub", 100, 999, 0, false},
    {"txt_3DigitMulMain", 100, 999, 0, false}, {"txt_3DigitDiv", 100, 999, 0, false},
};

EquationFractionDetail inWords(const EquationDetail& sum) {
    EquationFractionDetail question;
    question.FirstNumberStr = general(sum.FirstNumber);
    question.SecondNumberStr = general(sum.SecondNumber);
    question.AnsStr = general(sum.Ans);
    question.operatorType = sum.operatorType;
    question.subModeName = sum.subModeName;
    return question;
}
}  // namespace

std::vector<EquationFractionDetail> dailyMix(const std::vector<DailyChallengeDetails>& buttons) {
    auto open = buttons;
    std::erase_if(open,
                  [](auto& button) { return button.rightAnswerCount < 5 || button.subModeName == "txt_1DigitAdd"; });
    int share = open.empty() ? 0 : (wanted + static_cast<int>(open.size()) - 1) / static_cast<int>(open.size());

    std::vector<EquationDetail> sums;
    for (const DailyChallengeDetails& button : open)
        for (const Kind& kind : kinds) {
            if (button.subModeName != kind.button) continue;
            SumSettings settings{.operatorType = signOf(button.modeName), .startFrom = kind.from, .endTo = kind.to};
            settings.secondDigits = kind.secondDigits;
            settings.mostWithOne = 2;
            GeneratQuestions(sums, kind.isShared ? share : wanted, settings);
        }
    std::vector<EquationFractionDetail> mix;
    for (const EquationDetail& sum : sums) mix.push_back(inWords(sum));
    chance().shuffle(mix);

    std::vector<EquationDetail> easy;
    GeneratQuestions(easy, std::max(wanted - static_cast<int>(mix.size()), 10), {.mostWithOne = wanted});
    for (const EquationDetail& sum : easy) mix.push_back(inWords(sum));
    return mix;
}
