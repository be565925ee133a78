# Works out where one can walk in the outside areas, into ground/ beside the programs.
add_executable(ground_tool src/tools/ground/main.cpp)
target_link_libraries(ground_tool PRIVATE engine)

file(GLOB areas CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/models/areas/*.glb)
set(keys)
set(grounds)
foreach(area ${areas})
    get_filename_component(key ${area} NAME_WE)
    list(APPEND keys ${key})
    list(APPEND grounds ${CMAKE_BINARY_DIR}/ground/${key}.nav)
endforeach()
add_custom_command(
    OUTPUT ${grounds}
    COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0
            $<TARGET_FILE:ground_tool> ${CMAKE_BINARY_DIR}/ground ${keys}
    DEPENDS ground_tool ${areas}
    COMMENT "Working out the ground of the outside areas"
    VERBATIM)
add_custom_target(ground ALL DEPENDS ${grounds})
