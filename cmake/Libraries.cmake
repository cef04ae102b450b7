find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Boost 1.81 REQUIRED)
find_package(nlohmann_json REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
pkg_check_modules(Tls REQUIRED IMPORTED_TARGET libssl)
pkg_check_modules(System REQUIRED IMPORTED_TARGET
    sdl2 SDL2_image SDL2_mixer glesv2 freetype2 harfbuzz fontconfig libcurl pugixml libcrypto spdlog fmt libpcre2-8 libsecret-1
    gio-2.0 x11 libzip libexif)

add_library(libraries INTERFACE)
target_include_directories(libraries INTERFACE ${PROJECT_SOURCE_DIR}/src ${PROJECT_SOURCE_DIR})
target_link_libraries(libraries INTERFACE PkgConfig::System Boost::headers nlohmann_json::nlohmann_json Threads::Threads ${CMAKE_DL_LIBS})
