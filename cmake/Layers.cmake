include(GoogleTest)

# One precompiled header serves all layers and a second one all tests. They hold library headers alone, so they are built once.
set(common_headers
    <algorithm> <array> <chrono> <cmath> <coroutine> <deque> <filesystem> <functional> <map> <memory> <optional> <ranges> <set> <span>
    <string> <unordered_map> <unordered_set> <variant> <vector> <boost/describe.hpp> <boost/mp11.hpp> <fmt/format.h> <nlohmann/json.hpp>)
file(CONFIGURE OUTPUT empty.cpp CONTENT "")

function(plumvine_headers name)
    add_library(${name} OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
    target_link_libraries(${name} PUBLIC libraries)
    target_precompile_headers(${name} PRIVATE ${ARGN})
    string(SHA256 checksum "${ARGN} ${Boost_VERSION} ${nlohmann_json_VERSION} ${GTest_VERSION} ${System_fmt_VERSION}")
    file(CONFIGURE OUTPUT CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum CONTENT ${checksum})
endfunction()

plumvine_headers(headers ${common_headers})
plumvine_headers(test_headers ${common_headers} <gmock/gmock.h> <gtest/gtest.h>)
target_link_libraries(test_headers PUBLIC GTest::gmock)

# Under the sanitizers the tests spend their time in the layers, not in their own files, which compile faster as they are.
target_compile_options(headers PUBLIC $<$<CONFIG:Debug>:-O1>)

function(plumvine_sources result folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

function(plumvine_compile target headers)
    target_link_libraries(${target} PRIVATE ${headers})
    target_precompile_headers(${target} REUSE_FROM ${headers})
endfunction()

# The given layers and all that they stand on.
function(plumvine_closure result)
    set(layers "")
    foreach(layer IN LISTS ARGN)
        get_target_property(own ${layer} PLUMVINE_LAYERS)
        list(APPEND layers ${own})
    endforeach()
    list(REMOVE_DUPLICATES layers)
    set(${result} ${layers} PARENT_SCOPE)
endfunction()

# A layer is an object library: a static one would drop the components that only layout files name.
function(plumvine_layer name folder)
    cmake_parse_arguments(ARG "" "" "ON" ${ARGN})
    plumvine_sources(sources ${folder})
    add_library(${name} OBJECT ${PROJECT_BINARY_DIR}/empty.cpp ${sources})
    plumvine_compile(${name} headers)
    set_target_properties(${name} PROPERTIES UNITY_BUILD ${PLUMVINE_UNITY} UNITY_BUILD_BATCH_SIZE 12)
    plumvine_closure(layers ${ARG_ON})
    list(APPEND layers ${name})
    set_target_properties(${name} PROPERTIES PLUMVINE_LAYERS "${layers}")
endfunction()

function(plumvine_program name main)
    cmake_parse_arguments(ARG "" "" "WITH" ${ARGN})
    file(GLOB sources CONFIGURE_DEPENDS ${main})
    if(sources)
        add_executable(${name} ${sources})
        plumvine_compile(${name} headers)
        plumvine_closure(layers ${ARG_WITH})
        target_link_libraries(${name} PRIVATE ${layers})
    endif()
endfunction()

# tests/LAYER becomes LAYER_tests. What lies in tests/LAYER/support serves the tests of the layers built on it as well.
function(plumvine_tests layer)
    cmake_parse_arguments(ARG "" "" "WITH" ${ARGN})
    plumvine_sources(support tests/${layer}/support)
    add_library(${layer}_support OBJECT ${PROJECT_BINARY_DIR}/empty.cpp ${support})
    plumvine_compile(${layer}_support test_headers)

    plumvine_sources(sources tests/${layer})
    list(FILTER sources EXCLUDE REGEX "/tests/${layer}/support/")
    if(NOT sources)
        return()
    endif()
    add_executable(${layer}_tests ${sources})
    plumvine_compile(${layer}_tests test_headers)
    set_target_properties(${layer}_tests PROPERTIES UNITY_BUILD ${PLUMVINE_UNITY} UNITY_BUILD_BATCH_SIZE 6)
    plumvine_closure(layers ${layer} ${ARG_WITH})
    plumvine_closure(supports ${layer})
    list(TRANSFORM supports APPEND _support)
    target_link_libraries(${layer}_tests PRIVATE ${layers} ${supports} PkgConfig::Tls)
    gtest_discover_tests(${layer}_tests TEST_PREFIX ${layer}. DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 120 NO_PRETTY_VALUES
        PROPERTIES TIMEOUT 900)
endfunction()

function(plumvine_benchmarks name folder)
    cmake_parse_arguments(ARG "" "" "WITH" ${ARGN})
    plumvine_sources(sources ${folder})
    add_executable(${name} EXCLUDE_FROM_ALL ${PROJECT_BINARY_DIR}/empty.cpp ${sources})
    plumvine_compile(${name} headers)
    plumvine_closure(layers ${ARG_WITH})
    target_link_libraries(${name} PRIVATE ${layers} benchmark::benchmark_main)
endfunction()
