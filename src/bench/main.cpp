/*
 * Keeps the benchmarks by their words and runs those named on the command line, in that order.
 * Without words it lists them all.
 */
#include "bench/Bench.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <string>

namespace bench {

static auto& Benches() {
    // Made at the first call, so Register also works while the static objects of other files are
    // being initialized, whatever their order.
    static std::map<std::string, std::function<void()>, std::less<>> benches;
    return benches;
}

bool Register(std::string_view word, std::function<void()> run) {
    // A word that is already taken keeps its first function, and the result is false.
    return Benches().emplace(word, std::move(run)).second;
}

void Report(std::string_view name, double value) {
    std::printf("%.*s: %.4g\n", static_cast<int>(name.size()), name.data(), value);
    // Flushed at once, so a figure isn't lost if a later step aborts.
    std::fflush(stdout);
}

void ReportFrames(std::string_view name, std::vector<double> seconds) {
    std::ranges::sort(seconds);
    // Needs at least one value. Of 1040 frames, the two reports take index 520 and index 1029.
    Report(std::string(name) + "_median_ms", 1e3 * seconds[seconds.size() / 2]);
    Report(std::string(name) + "_99_percent_ms", 1e3 * seconds[seconds.size() * 99 / 100]);
}

} // namespace bench

int main(int argc, char** argv) {
    const auto& benches = bench::Benches();
    if (argc < 2) {
        std::puts("bench WORD… measures:");
        for (const auto& [word, run] : benches) {
            std::printf("  %s\n", word.c_str());
        }
        return 0;
    }
    // Words before an unknown one have already run when the error ends the program.
    for (int i = 1; i < argc; ++i) {
        const auto found = benches.find(std::string_view(argv[i]));
        if (found == benches.end()) {
            std::fprintf(stderr, "bench: there is no \"%s\"\n", argv[i]);
            return 1;
        }
        found->second();
    }
}
