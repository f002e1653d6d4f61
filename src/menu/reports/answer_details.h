// One answer with all that is known of it.
#pragma once
#include "shell/screens.h"
#include "store/report.h"

class AnswerDetailsScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void fillPage(const KeptAnswer& answer);

private:
    Ref<Object> rows, grid;
    Ref<class Text> title, way;
    Ref<class AnswerPicture> picture;
};

// A sign for each attempt; see questions/attempts.h. The first sign of the row is the model of all.
const char* pictureOf(char attempt);
void showAttempts(Object& row, const std::string& attempts);
