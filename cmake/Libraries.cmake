# Everything that comes from Debian, gathered in one target.
find_package(Threads REQUIRED)
find_package(SDL2 CONFIG REQUIRED)
find_package(glm CONFIG REQUIRED)
find_package(Freetype REQUIRED)
find_package(OpenAL REQUIRED)
find_package(TinyGLTF CONFIG REQUIRED)
find_package(pugixml CONFIG REQUIRED)
find_package(nlohmann_json CONFIG REQUIRED)
find_package(SQLite3 REQUIRED)
find_package(CURL REQUIRED)
find_package(ZLIB REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(PkgConfig REQUIRED)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET egl glesv2)
pkg_check_modules(HARFBUZZ REQUIRED IMPORTED_TARGET harfbuzz)
pkg_check_modules(ICU REQUIRED IMPORTED_TARGET icu-i18n icu-uc)
pkg_check_modules(BULLET REQUIRED IMPORTED_TARGET bullet)
pkg_check_modules(SNDFILE REQUIRED IMPORTED_TARGET sndfile)
pkg_check_modules(STB REQUIRED IMPORTED_TARGET stb)
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0) # only for the build's own tool
find_path(RECAST_INCLUDE_DIR DetourNavMesh.h PATH_SUFFIXES recastnavigation REQUIRED)
find_library(RECAST_LIB Recast REQUIRED)
find_library(DETOUR_LIB Detour REQUIRED)

add_library(third_party INTERFACE)
target_include_directories(third_party SYSTEM INTERFACE ${RECAST_INCLUDE_DIR})
target_compile_definitions(third_party INTERFACE GLM_FORCE_LEFT_HANDED GLM_ENABLE_EXPERIMENTAL)
target_link_libraries(third_party INTERFACE
    Threads::Threads SDL2::SDL2 glm::glm Freetype::Freetype OpenAL::OpenAL TinyGLTF::TinyGLTF
    pugixml::pugixml nlohmann_json::nlohmann_json SQLite::SQLite3 CURL::libcurl ZLIB::ZLIB OpenSSL::Crypto
    PkgConfig::GLES PkgConfig::HARFBUZZ PkgConfig::ICU PkgConfig::BULLET PkgConfig::SNDFILE PkgConfig::STB
    ${DETOUR_LIB} ${RECAST_LIB} ${CMAKE_DL_LIBS})
