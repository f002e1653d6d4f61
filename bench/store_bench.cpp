// One answer stored with 5,000 in the report: at most 8 ms. Reading that report at the start: at most 30 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "platform/data/files.h"
#include "store/children.h"
#include "store/report.h"

namespace {
struct FullReport {
    std::string folder = "/tmp/sumwise-bench.XXXXXX";
    FullReport() {
        if (!mkdtemp(folder.data())) std::abort();
        // The folder is set before the children are woken, so that the report grows in this folder
        // and not in a real one.
        setPrivateFolder(folder);
        Children::wake();
        for (int i = 0; i < 5000; ++i) answer(i);
    }
    ~FullReport() {
        // Has to come before the folder is removed, or late writes could still go there.
        finishWriting();
        std::filesystem::remove_all(folder);
    }
    // The number makes each equation differ: 12 gives "12+7=19", and as it is even, the topic is
    // Multiplication.
    static void answer(int i) {
        Answer data;
        data.topic = i % 2 ? "Addition" : "Multiplication";
        data.button = "txt_2DigitAdd";
        data.equation = std::to_string(i) + "+7=" + std::to_string(i + 7);
        data.status = Answer::Right;
        AnswerReport::add(data);
    }
};

void AnswerStored(benchmark::State& state) {
    FullReport report;
    int i = 5000;
    for (auto _ : state) report.answer(++i);
}
// Fixed at 200 passes, so that the report stays close to its 5,000 answers while it is measured.
BENCHMARK(AnswerStored)->Unit(benchmark::kMillisecond)->Iterations(200);

void ReportRead(benchmark::State& state) {
    FullReport report;
    for (auto _ : state) AnswerReport::load();
}
BENCHMARK(ReportRead)->Unit(benchmark::kMillisecond)->Iterations(50);
}  // namespace
