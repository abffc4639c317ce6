# How everything is compiled. The presets choose between these settings; nothing else does.
option(WARNINGS_AS_ERRORS "Let a warning fail the build" OFF)
option(SANITIZE "Check addresses, leaks and undefined behaviour at run time" OFF)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# Optimised a little, because the tests play thousands of games. Line numbers only: they are what a
# back trace needs, and a third of the size. For a debugger, configure with -DCMAKE_CXX_FLAGS=-g.
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1 -D_GLIBCXX_ASSERTIONS")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")

add_compile_options(
    -ffp-contract=off # one seed must replay a game exactly, whatever the processor offers
    -Wall -Wextra -Wnon-virtual-dtor -Woverloaded-virtual -Wsuggest-override -Wextra-semi
    -Wno-missing-field-initializers) # constants name the fields that differ from the defaults
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
    add_compile_options(-Wshadow=local -Wlogical-op -Wduplicated-cond
        -Wno-restrict) # g++ 12 suspects every `text + std::string`
endif()
if(WARNINGS_AS_ERRORS)
    add_compile_options(-Werror)
endif()
if(SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all
        -fno-omit-frame-pointer
        -Wno-maybe-uninitialized) # the added checks confuse this one
    add_link_options(-fsanitize=address,undefined)
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
add_link_options(-Wl,--as-needed)
find_package(Threads REQUIRED)
link_libraries(Threads::Threads)
include_directories(src)

# Worktrees share one cache. Paths are therefore made relative before the compiler sees them, and
# put right again in its messages.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_ABSSTDERR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
