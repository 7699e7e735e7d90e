# ctest counts suites. What follows its summary names the single tests.
set(CTEST_CUSTOM_POST_TEST "\"@CMAKE_SOURCE_DIR@/scripts/count-tests\" \"@CMAKE_BINARY_DIR@/Testing/Temporary\"")
