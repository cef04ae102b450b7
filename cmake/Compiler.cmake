set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)

# Without these settings ccache misses every file that uses a precompiled header. That header differs from checkout to checkout, so
# a checksum of its sources stands for it (see Layers.cmake).
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include-pch <PCH_FILE>)
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1 CCACHE_DEPEND=1 ${CCACHE})
endif()

# An upgraded package keeps the old dates of its headers, so neither ninja nor ccache would see that the precompiled headers are out of
# date. The versions of all packages with headers are therefore part of every command.
set(package_database /var/lib/dpkg/status)
if(EXISTS ${package_database})
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${package_database})
    execute_process(COMMAND dpkg-query -W *-dev clang-19 OUTPUT_VARIABLE packages ERROR_QUIET)
    string(REGEX REPLACE "[^\n\t]+\t\n" "" installed_packages "${packages}")
    string(MD5 packages_checksum "${installed_packages}")
    add_compile_definitions(PLUMVINE_PACKAGES=${packages_checksum})
endif()

# Records have default values, so naming only some members is no fault. The library's own stable_sort calls a deprecated function.
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-deprecated-declarations "SHELL:-Xclang -fno-pch-timestamp")
add_link_options(-fuse-ld=lld)

if(PLUMVINE_SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
endif()
