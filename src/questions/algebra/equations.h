// Equations with one number to find: x + 5 = 12, and balanced ones: 5 + □ = 4 + 8. Signs are + - * and /.
#pragma once
#include <string>
#include <vector>

struct FindX {  // x + 5 = 12
    int x = 0, other = 0, result = 0;
    char sign = '+';
    bool operator==(const FindX&) const = default;
};

struct Side {  // 4 + 8, or a number alone: then it has no sign
    int first = 0, second = 0;
    char sign = 0;
    int weight() const;
    std::string text() const;  // for an expression row
    bool operator==(const Side&) const = default;
};

struct Balance {  // 5 + □ = 4 + 8
    Side left, right;
    bool isLeftOpen = true, isFirstOpen = true;  // where a number is missing: on which side, and which one of it
    const Side& open() const { return isLeftOpen ? left : right; }
    const Side& full() const { return isLeftOpen ? right : left; }
    int missing() const { return isFirstOpen ? open().first : open().second; }
    int partner() const { return isFirstOpen ? open().second : open().first; }
    std::string with(const std::string& answer) const;  // in place of the missing number, for an expression row
    bool operator==(const Balance&) const = default;
};

enum class SideDigits { _1Dx1D, _2Dx1D, _2Dx2D, _3Dx3D, Any };

struct EquationSettings {
    char sign = '+';  // '?' in balanced ones: two different signs
    int startFrom = 2, endAt = 9;
    SideDigits digits = SideDigits::_1Dx1D;
};

void addFindX(std::vector<FindX>& questions, int total, const EquationSettings& s);
void addBalanced(std::vector<Balance>& questions, int total, const EquationSettings& s);
