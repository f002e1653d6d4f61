/*
 * Turns two text assets into lists of shapes and picks the shapes that suit a level. Each asset is
 * read once, the first time its list is asked for, and the list then stays the same for the rest
 * of the run. Both templatesFor walk through these lists and hand out copies, so a caller may
 * change what it gets.
 */
#include "engines/algebra/templates.h"

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/log.h"

namespace {
std::vector<std::vector<std::string>> linesOf(const char* name) {
    auto text = readFile(asset(name));
    // Without the file the text counts as empty, and the list stays empty because it isn't read
    // again.
    if (!text) logFault(std::string("no equation templates: ") + name);
    std::vector<std::vector<std::string>> lines;
    for (const std::string& line : split(text.value_or(""), "\n")) {
        if (trimmed(line).empty()) continue;
        auto fields = split(line, "#");
        for (std::string& field : fields) field = trimmed(field);
        // Makes line[0] to line[3] valid even for a short line; a fifth field is dropped.
        fields.resize(4);
        lines.push_back(std::move(fields));
    }
    return lines;
}

bool hasPower(const EquationShape& shape) { return shape.pattern.find("X^") != std::string::npos; }
}  // namespace

const std::vector<EquationShape>& algebraTemplates() {
    static const auto all = [] {
        std::vector<EquationShape> shapes;
        for (const auto& line : linesOf("data/AlgebraTemplates.txt"))
            shapes.push_back({line[0], line[1], line[2], line[3]});
        return shapes;
    }();
    return all;
}

const std::vector<EquationShape>& simplifyTemplates() {
    static const auto all = [] {
        std::vector<EquationShape> shapes;
        for (const auto& line : linesOf("data/SimplifyTemplates.txt"))
            if (line[1] != "0") shapes.push_back({line[0], "", "", line[3]});
        return shapes;
    }();
    return all;
}

std::vector<EquationShape> templatesFor(int difficulty, const std::string& filter) {
    std::vector<EquationShape> fitting;
    bool wantsPower = filter == "X^2" || filter == "X^3";
    for (EquationShape shape : algebraTemplates()) {
        // The level is looked up as text, so 2 is found in "23". The overload for several levels
        // compares the whole field instead.
        if (shape.levels.find(std::to_string(difficulty)) == std::string::npos) continue;
        if ((filter == "X" && hasPower(shape)) || (wantsPower && !hasPower(shape))) continue;
        // Changes the loop's own copy: with the filter "X^2", X^3_C=C becomes X^2_C=C.
        if (wantsPower) shape.pattern = replaced(shape.pattern, filter == "X^2" ? "X^3" : "X^2", filter);
        fitting.push_back(std::move(shape));
    }
    return fitting;
}

std::vector<EquationShape> templatesFor(const std::vector<int>& levels) {
    if (levels.empty()) return simplifyTemplates();
    std::vector<EquationShape> fitting;
    for (int level : levels)
        for (const EquationShape& shape : simplifyTemplates())
            if (shape.levels == std::to_string(level)) fitting.push_back(shape);
    return fitting;
}
