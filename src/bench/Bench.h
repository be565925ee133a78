#pragma once

#include <chrono>
#include <functional>
#include <string_view>
#include <vector>

// Defines the measurement that `bench WORD` runs. One file for each word:
//
//     BENCH(catalogs) {
//         Report("lookup_ns", 1e9 * SecondsOf([] { … }) / 1'000'000);
//     }
#define BENCH(word)                                                                                \
    static void Bench_##word();                                                                    \
    [[maybe_unused]] static const bool registered_##word = bench::Register(#word, Bench_##word);   \
    static void Bench_##word()

namespace bench {

bool Register(std::string_view word, std::function<void()> run);

// Prints "name: value".
void Report(std::string_view name, double value);

// Prints the median and the 99th percentile.
void ReportFrames(std::string_view name, std::vector<double> seconds);

template<class Work>
double SecondsOf(Work&& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

} // namespace bench
