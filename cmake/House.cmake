# How the project's own libraries, programs and tests are built.
add_library(house_options INTERFACE)
target_compile_options(house_options INTERFACE -Wall -Wextra -Wpedantic
    -Wno-missing-field-initializers # a designated initialiser may leave fields at their defaults
    -Wno-subobject-linkage # takes files that are read at once for headers
    -ffp-contract=off # no fused multiplication and addition: ARM would round otherwise than x86
    # False alarms of GCC 12 in optimised builds; the sanitizers find the true ones.
    "$<$<CXX_COMPILER_ID:GNU>:-Wno-maybe-uninitialized;-Wno-use-after-free>")
target_include_directories(house_options INTERFACE ${CMAKE_SOURCE_DIR}/src)
if(SANITIZE)
    set(sanitizers -fsanitize=address,undefined -fno-sanitize=vptr -fno-sanitize-recover=undefined)
    target_compile_options(house_options INTERFACE ${sanitizers} -fno-omit-frame-pointer)
    target_compile_definitions(house_options INTERFACE _GLIBCXX_ASSERTIONS)
    target_link_options(house_options INTERFACE ${sanitizers})
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # Paths relative to the project, so that a clone elsewhere finds what this one compiled.
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
    set(CMAKE_C_COMPILER_LAUNCHER ${CMAKE_CXX_COMPILER_LAUNCHER})
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

if(BUILD_TESTING)
    find_package(GTest CONFIG REQUIRED)
    enable_testing()
endif()

# A library of src/<folder>… Components register themselves by name, so whoever links the library
# takes all of it.
function(house_sources name)
    cmake_parse_arguments(arg "" "" "FOLDERS;USES" ${ARGN})
    list(TRANSFORM arg_FOLDERS REPLACE ".+" "${CMAKE_SOURCE_DIR}/src/\\0/*.cpp")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${arg_FOLDERS})
    if(sources)
        add_library(${name}_code STATIC ${sources})
        target_link_libraries(${name}_code PUBLIC house_options ${arg_USES})
        add_library(${name} INTERFACE)
        target_link_libraries(${name} INTERFACE "$<LINK_LIBRARY:WHOLE_ARCHIVE,${name}_code>")
    else()
        add_library(${name} INTERFACE)
        target_link_libraries(${name} INTERFACE house_options ${arg_USES})
    endif()
endfunction()

# The tests in tests/<folder>… as one program, which links a library and what else they need. PIECES
# is how many copies of it run at once, each with another part of the tests; those with the most
# pieces begin first.
function(house_tests name)
    cmake_parse_arguments(arg "" "PIECES" "FOLDERS;USES" ${ARGN})
    list(TRANSFORM arg_FOLDERS REPLACE ".+" "${CMAKE_SOURCE_DIR}/tests/\\0/*.cpp")
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS ${arg_FOLDERS})
    if(NOT BUILD_TESTING OR NOT tests)
        return()
    endif()
    file(GLOB_RECURSE support CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/support/*.cpp)
    add_executable(${name}_tests ${tests} ${support})
    set_target_properties(${name}_tests PROPERTIES UNITY_BUILD OFF) # their names may collide
    target_include_directories(${name}_tests PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(${name}_tests PRIVATE ${arg_USES} GTest::gtest GTest::gmock)
    set(environment SDL_VIDEODRIVER=offscreen ALSOFT_DRIVERS=null
        "LSAN_OPTIONS=suppressions=\"${CMAKE_SOURCE_DIR}/tests/support/leaks.txt\"")
    if(NOT arg_PIECES)
        set(arg_PIECES 1)
    endif()
    foreach(piece RANGE 1 ${arg_PIECES})
        set(test ${name})
        if(arg_PIECES GREATER 1)
            set(test ${name}/${piece})
        endif()
        math(EXPR index "${piece} - 1")
        add_test(NAME ${test} COMMAND ${name}_tests)
        set_tests_properties(${test} PROPERTIES TIMEOUT 900 COST ${arg_PIECES} ENVIRONMENT
            "${environment};GTEST_TOTAL_SHARDS=${arg_PIECES};GTEST_SHARD_INDEX=${index}")
    endforeach()
endfunction()

# A library below the features has tests that link nothing above it.
function(house_library name)
    cmake_parse_arguments(arg "" "PIECES" "FOLDERS;USES" ${ARGN})
    house_sources(${name} FOLDERS ${arg_FOLDERS} USES ${arg_USES})
    house_tests(${name} PIECES ${arg_PIECES} FOLDERS ${arg_FOLDERS} USES ${name})
endfunction()

# A library of one feature. An empty program links it alone: this fails if the feature calls a
# library above it.
function(house_feature name)
    house_sources(${name} FOLDERS ${name} ${ARGN})
    set_property(GLOBAL APPEND PROPERTY house_features ${name})
    if(BUILD_TESTING AND TARGET ${name}_code)
        file(WRITE ${CMAKE_BINARY_DIR}/alone.cpp.in "int main() {}\n")
        configure_file(${CMAKE_BINARY_DIR}/alone.cpp.in ${CMAKE_BINARY_DIR}/alone.cpp COPYONLY)
        add_executable(${name}_alone ${CMAKE_BINARY_DIR}/alone.cpp)
        target_link_libraries(${name}_alone PRIVATE ${name})
        target_link_options(${name}_alone PRIVATE -s)
    endif()
endfunction()

# The tests play in the game's scenes, which name classes of all features: so they are one program.
function(house_feature_tests)
    get_property(features GLOBAL PROPERTY house_features)
    house_tests(features PIECES 8 FOLDERS ${features} USES ${features} ${ARGN})
endfunction()

function(house_program name)
    cmake_parse_arguments(arg "" "FOLDER" "USES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${arg_FOLDER}/*.cpp)
    if(sources)
        add_executable(${name} ${sources})
        target_link_libraries(${name} PRIVATE ${arg_USES})
    endif()
endfunction()
