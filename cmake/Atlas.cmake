# Turns the SVG pictures under content/pictures into atlas/ beside the programs.
add_executable(atlas_tool src/tools/atlas/main.cpp)
target_link_libraries(atlas_tool PRIVATE house_options pugixml::pugixml PkgConfig::RSVG)

file(GLOB_RECURSE pictures CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/pictures/*.svg)
# This list changes when a picture is deleted, so that the atlases are drawn again.
list(JOIN pictures "\n" list)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/pictures.txt CONTENT "${list}\n" @ONLY)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/atlas/atlas.xml
    COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0
            $<TARGET_FILE:atlas_tool> ${CMAKE_BINARY_DIR}/atlas ${CMAKE_SOURCE_DIR}/content/pictures
    DEPENDS atlas_tool ${pictures} ${CMAKE_BINARY_DIR}/pictures.txt
    COMMENT "Drawing the pictures into atlases"
    VERBATIM)
add_custom_target(atlas ALL DEPENDS ${CMAKE_BINARY_DIR}/atlas/atlas.xml)
