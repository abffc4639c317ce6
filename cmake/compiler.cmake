# How everything is compiled. The presets choose between these settings; nothing else does.
option(SANITIZE "Check addresses, leaks and undefined behaviour at run time" OFF)
option(FUZZ "Build the fuzzers (clang only)" OFF)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# Optimised a little, because the tests play thousands of games. Line numbers only: they are what a
# back trace needs, and a third of the size. For a debugger, configure with -DCMAKE_CXX_FLAGS=-g.
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1 -D_GLIBCXX_ASSERTIONS")
# Silent, because g++ 12 suspects its own string class at this level; dev looks for warnings.
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG -w")

add_compile_options(
    -ffp-contract=off # one seed must replay a game exactly, whatever the processor offers
    -Wall -Wextra -Wconversion -Wsign-conversion
    -Wnon-virtual-dtor -Woverloaded-virtual -Wsuggest-override -Wextra-semi
    -Wno-missing-field-initializers) # constants name the fields that differ from the defaults
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    add_compile_options(-Werror # clang is only asked for its opinion
        -Wshadow=local -Wlogical-op -Wduplicated-cond
        -Wno-restrict) # g++ 12 suspects every `text + std::string`
else() # clang finds some in the standard library's sorting; g++ looks for ours
    add_compile_options(-Wno-deprecated-declarations)
endif()
if(SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all
        -fno-omit-frame-pointer
        $<$<CXX_COMPILER_ID:GNU>:-Wno-maybe-uninitialized>) # the added checks confuse this one
    add_link_options(-fsanitize=address,undefined)
endif()
if(FUZZ)
    add_compile_options(-fsanitize=fuzzer-no-link)
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
add_link_options(-Wl,--as-needed)
find_package(Threads REQUIRED)
link_libraries(Threads::Threads)
include_directories(src)

# The compiler never writes the same precompiled header twice, which the cache would take for changed
# source. So it is told what the header was made from. `headers` lists those of libraries.
function(name_precompiled_headers target headers)
    set(made_from "${CMAKE_CXX_COMPILER_ID} ${CMAKE_CXX_COMPILER_VERSION} ${CMAKE_BUILD_TYPE}")
    foreach(header IN LISTS headers)
        file(SHA256 ${header} checksum)
        string(APPEND made_from " ${checksum}")
    endforeach()
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum "${made_from}")
endfunction()

# Standard headers are read once, in a form the compiler loads quickly: it halves the build. They stay
# out of fuzzing builds, which thereby find the file that forgot to include what it uses.
function(use_standard_headers target)
    if(NOT TARGET standard_headers)
        file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/empty.cpp CONTENT "") # a library needs a source
        add_library(standard_headers OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
        name_precompiled_headers(standard_headers "")
        target_precompile_headers(standard_headers PRIVATE <algorithm> <array> <chrono> <cmath>
            <coroutine> <cstdint> <functional> <map> <memory> <optional> <set> <span> <stdexcept>
            <string> <string_view> <unordered_map> <utility> <variant> <vector>)
    endif()
    target_precompile_headers(${target} REUSE_FROM standard_headers)
endfunction()

# Worktrees share one cache. So nothing that is compiled may say in which of them it was: __FILE__, by
# which tests name a failure, begins at the root of the project.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_ABSSTDERR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1
        CCACHE_INODECACHE=1 # or it reads the large precompiled headers again for each file
        CCACHE_DEPEND=1 # or a header that is edited while it compiles spoils the cache for everybody
        ${CCACHE})
    add_compile_options(-fdebug-prefix-map=${CMAKE_SOURCE_DIR}=.
        -fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)
    if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
        add_compile_options(-fpch-preprocess) # or ccache doesn't see which headers were precompiled
    endif()
endif()
