# How the project's own libraries, programs and tests are built.
add_library(house_options INTERFACE)
target_compile_options(house_options INTERFACE -Wall -Wextra -Wpedantic -Werror
    -Wno-missing-field-initializers # a designated initialiser may leave fields at their defaults
    -Wno-maybe-uninitialized)       # false alarms of GCC 12 in optimised builds
target_include_directories(house_options INTERFACE ${CMAKE_SOURCE_DIR}/src)
if(SANITIZE)
    set(sanitizers -fsanitize=address,undefined -fno-sanitize=vptr -fno-sanitize-recover=undefined)
    target_compile_options(house_options INTERFACE ${sanitizers} -fno-omit-frame-pointer)
    target_link_options(house_options INTERFACE ${sanitizers})
endif()

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
    set(CMAKE_C_COMPILER_LAUNCHER ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

if(BUILD_TESTING)
    find_package(GTest CONFIG REQUIRED)
    enable_testing()
endif()

# A library of src/<folder>… with its tests in tests/<folder>…. Components register themselves by
# name, so whoever links the library takes all of it.
function(house_library name)
    cmake_parse_arguments(arg "" "" "FOLDERS;USES" ${ARGN})
    set(sources)
    set(tests)
    foreach(folder ${arg_FOLDERS})
        file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.cpp)
        list(APPEND sources ${found})
        file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
        list(APPEND tests ${found})
    endforeach()

    if(sources)
        add_library(${name}_code STATIC ${sources})
        target_link_libraries(${name}_code PUBLIC house_options ${arg_USES})
        add_library(${name} INTERFACE)
        target_link_libraries(${name} INTERFACE "$<LINK_LIBRARY:WHOLE_ARCHIVE,${name}_code>")
    else()
        add_library(${name} INTERFACE)
        target_link_libraries(${name} INTERFACE house_options ${arg_USES})
    endif()

    if(BUILD_TESTING AND tests)
        file(GLOB_RECURSE support CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/support/*.cpp)
        add_executable(${name}_tests ${tests} ${support})
        target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
        target_link_libraries(${name}_tests PRIVATE ${name} GTest::gtest GTest::gmock)
        add_test(NAME ${name} COMMAND ${name}_tests)
        set_tests_properties(${name} PROPERTIES TIMEOUT 900
            ENVIRONMENT "SDL_VIDEODRIVER=offscreen;ALSOFT_DRIVERS=null;LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/support/leaks.txt")
    endif()
endfunction()

function(house_program name)
    cmake_parse_arguments(arg "" "FOLDER" "USES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${arg_FOLDER}/*.cpp)
    if(sources)
        add_executable(${name} ${sources})
        target_link_libraries(${name} PRIVATE ${arg_USES})
    endif()
endfunction()
