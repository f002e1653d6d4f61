// Lines and angles are drawn, not written: play/answer_picture.h
#pragma once
#include <optional>

#include "engines/geometry/line_question.h"
#include "questions/forms/forms.h"

struct LineForm {  // 1@txt_Ray@35@0@txt_Ray@1@PQ
    static std::string write(const LineQuestion& question);
    static std::optional<LineQuestion> read(const Answer& answer);
    static std::string writeAngle(const LineQuestion& angle);  // a wrong one that was chosen: 60@-35@-95@1
    static LineQuestion readAngle(const std::string& given, LineQuestion question);  // in place of the right one
};
