#include <gtest/gtest.h>

// The sanitizer misreads where some libraries keep their thread-local data, and may crash over it
// when it looks for leaks at the end.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
