#include "play/tutorial/lines.h"

#include "platform/show/graphic.h"
#include "questions/answer_lines.h"

namespace {
constexpr float aLook = 1.8f, aResult = 2.2f;
}  // namespace

void LinesTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("model", model);
    f("solvedModel", solvedModel);
}

// All lines share the height that there is.
std::vector<Ref<ExpressionRow>> LinesTutorial::write(const Ref<ExpressionRow>& model) {
    std::vector<Ref<ExpressionRow>> rows;
    Object* place = model->object->parent();
    model->object->setActive(false);
    float share = 1 / static_cast<float>(all.size());
    for (size_t i = 0; i < all.size(); ++i) {
        Object* row = model->object->copy("Line_" + std::to_string(i));
        float top = 1 - share * static_cast<float>(i);
        row->setAnchors({0, top - share}, {1, top});
        row->setEdges({8, 6, 8, 6});
        row->setActive(true);
        row->setParent(place);
        rows.emplace_back(row->get<ExpressionRow>());
        rows.back()->show(all[i].line);
    }
    return rows;
}

std::vector<TutorialStep> LinesTutorial::build() {
    all = lines();
    write(solvedModel);
    shown = write(model);
    std::vector<TutorialStep> steps;
    for (size_t i = 1; i < all.size(); ++i) {
        const std::string& caption = all[i].caption;
        steps.push_back({spaced(caption.empty() ? all[i].line : caption),
                         {{aLook, [=, this] { ring(i - 1, all[i].from, false); }}, {aResult, [=, this] {
                                                                                        shown[i]->object->setActive(
                                                                                            true);
                                                                                        ring(i, all[i].to, true);
                                                                                    }}}});
    }
    return steps;
}

void LinesTutorial::setScene(size_t step) {
    for (size_t i = 0; i < shown.size(); ++i) shown[i]->object->setActive(i <= step);
}

void LinesTutorial::ring(size_t line, const std::vector<int>& cells, bool isResult) {
    const auto& there = shown[line]->cells();
    std::vector<Object*> around;
    for (size_t i = 0; i < there.size(); ++i)
        if (cells.empty() || std::find(cells.begin(), cells.end(), static_cast<int>(i)) != cells.end())
            around.push_back(there[i]);
    marks->ring(around, isResult);
}
