// Explains a puzzle with shapes: its whole working on one page.
#pragma once
#include "play/tutorial/tutorial.h"

class ShapeTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;
    void setScene(size_t) override {}

private:
    Ref<Object> parts;  // each an expression
};

class ShapeBoxTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;
    void setScene(size_t) override {}

private:
    Ref<Object> puzzle;
    Ref<class ShapeGrid> result;
};
