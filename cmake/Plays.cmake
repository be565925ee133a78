# What players do, with the client as it is shipped. A play may go on where another one ended, which
# then runs first. What several plays share is in steps/.
file(GLOB plays CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/play/*.drive)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/play)
set(environment SDL_VIDEODRIVER=offscreen ALSOFT_DRIVERS=null LP_NUM_THREADS=2 ASAN_OPTIONS=detect_leaks=0)
foreach(play ${plays})
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${play})
    get_filename_component(name ${play} NAME_WE)
    file(STRINGS ${play} other LIMIT_COUNT 1 REGEX "^# after: ")
    string(REPLACE "# after: " "" other "${other}")
    add_test(NAME play/${name} COMMAND ${CMAKE_SOURCE_DIR}/tests/play/play $<TARGET_FILE:client> ${name}
        WORKING_DIRECTORY ${CMAKE_BINARY_DIR}/play)
    set_tests_properties(play/${name} PROPERTIES
        TIMEOUT 300 FIXTURES_SETUP "${name}" FIXTURES_REQUIRED "${other}"
        ENVIRONMENT "${environment}")
endforeach()

# A player on a phone network, who never waits for an answer; in real time.
add_test(NAME play/slow-line
    COMMAND ${CMAKE_SOURCE_DIR}/tests/play/slow-line/play $<TARGET_FILE:client> $<TARGET_FILE:world>
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR}/play)
set_tests_properties(play/slow-line PROPERTIES TIMEOUT 600 COST 90 ENVIRONMENT "${environment}")

# Two players in one world, in real time: it takes the longest, so it begins first.
add_test(NAME play/friends
    COMMAND ${CMAKE_SOURCE_DIR}/tests/play/friends/play $<TARGET_FILE:client> $<TARGET_FILE:world>
    WORKING_DIRECTORY ${CMAKE_BINARY_DIR}/play)
set_tests_properties(play/friends PROPERTIES
    TIMEOUT 900 COST 100 FIXTURES_REQUIRED newcomer ENVIRONMENT "${environment}")
