# ctest reads this when it starts: one entry for each suite of each program, found in the sources. The longest begin.

file(GLOB folders "@CMAKE_SOURCE_DIR@/tests/*/")
foreach(folder ${folders})
    get_filename_component(name ${folder} NAME)
    file(GLOB_RECURSE sources "${folder}/*.cpp")
    set(suites)
    foreach(source ${sources})
        file(STRINGS ${source} begins REGEX "^TEST(_F|_P)?\\(")
        list(TRANSFORM begins REPLACE "^TEST[_FP]*\\(([A-Za-z0-9_]+).*" "\\1")
        list(APPEND suites ${begins})
    endforeach()
    list(REMOVE_DUPLICATES suites)
    foreach(suite ${suites})
        set(test ${name}.${suite})
        # The sanitizer misreads thread data of some graphics drivers, and then fails a test that passed.
        add_test(${test} "@CMAKE_RUNTIME_OUTPUT_DIRECTORY@/test_${name}" "--gtest_filter=${suite}.*:*/${suite}.*")
        set_tests_properties(${test} PROPERTIES WORKING_DIRECTORY "@CMAKE_SOURCE_DIR@" TIMEOUT 600
                             ENVIRONMENT ASAN_OPTIONS=intercept_tls_get_addr=0
                             FAIL_REGULAR_EXPRESSION "Running 0 tests")
    endforeach()
endforeach()
set_tests_properties(engine.Screens engine.Pictures battle.BattleCourse engine.Crowd engine.FilesTest engine.Web
                     app.Battles app.KoreanStories app.EnglishStories app.JapaneseStories app.ChineseStories
                     content.PlantedFault PROPERTIES COST 10)
