// What a counting game shows in its panel. Each kind of question has a board that builds it from parts and arranges
// them in whatever room there is. Gaps are asked one after the other; a board without any just shows something to
// count.
#pragma once
#include "boards/squares.h"
#include "games/counting/counting_question.h"
#include "platform/show/text.h"
#include "platform/world/layout.h"

class CountingBoard : public Layout {
public:
    void fields(Fields& f) override;
    void woken() override { object->setFixedDirection(true); }  // numbers read the same in all languages
    void arrange() override;
    void show(const CountingQuestion& question);
    const std::vector<std::string>& answers() const { return expected; }  // in the order in which they are asked

    virtual void ask(int gap);  // it is empty now, and stands out
    virtual void write(int gap, const std::string& answer, bool right);
    Object* gapAt(int gap) const;                       // none: the board has no gaps
    virtual bool choose(const Object* other, int gap);  // that is asked next; false: it is filled already
    virtual std::vector<std::string> wrongAnswers(int gap, int optionCount) const;  // to show beside the right one
    virtual Object* solved() const;  // a copy as it stands now, with all answers in it and all things counted

protected:
    virtual void build(const CountingQuestion& question) = 0;  // adds the parts, and says what is expected
    virtual void layOut(Vec room) = 0;                         // places them
    virtual void done(int gap) {}                              // the right answer stands there for good
    using Things = std::vector<Ref<Object>>;
    virtual std::vector<Things> counted() const { return {}; }  // each group by itself

    Object* add(Object* part);
    Object* addCell(const std::string& value);  // a number that is given
    Object* addGap(const std::string& answer);
    Object* addText(const std::string& text, float size);
    static Object* picture(const std::string& sprite, Colour colour = {});
    static void crossOut(Object* part);
    static void comeIn(Object* part, size_t number);  // one after the other, as one counts them
    static void place(Object* part, Vec centre, Vec size);

    std::vector<std::string> expected;
    std::vector<Ref<Object>> gaps;

private:
    Ref<Object> cell;  // the model for all
};
