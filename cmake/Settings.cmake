# Language, output folders, warnings and the build variants that all rooms share.
set(CMAKE_CXX_STANDARD 17)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/lib)
set(CMAKE_ARCHIVE_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/archive)
set(RAVELIN_RESOURCES_DIR ${CMAKE_BINARY_DIR}/Resources)
# Programs find the libraries beside them, so the folder may move.
set(CMAKE_BUILD_RPATH_USE_ORIGIN ON)

if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release CACHE STRING "Release, Debug or RelWithDebInfo" FORCE)
endif()
# A debug build still has to keep up with 30,000 points and 60 sound blocks a second.
set(CMAKE_CXX_FLAGS_DEBUG "-O2 -g")
set(CMAKE_CXX_FLAGS_RELEASE "-O2")

option(BUILD_TESTING "Build the tests" ON)
option(RAVELIN_PUBLIC "Leave out what only developers need" ON)
set(RAVELIN_SANITIZE "" CACHE STRING "Sanitizers to build with: address,undefined or thread")

# Tests link only what they reach: the linker drops the rest, section by section.
add_compile_options(-ffunction-sections -fdata-sections)
add_compile_options(-Wall -Wextra -Wfloat-conversion -Wno-deprecated-declarations -fno-math-errno)
# A newer compiler's warning stops who tests, not who only runs the program. The compilers read that from a file: their
# command lines stay the same, so that ./test uses what ./run has built. Fuzzers are built with clang, which warns of
# other things.
set(strictness "")
if(BUILD_TESTING AND NOT RAVELIN_FUZZERS)
    set(strictness -Werror)
endif()
file(CONFIGURE OUTPUT strictness.txt CONTENT "${strictness}")
add_compile_options(@${CMAKE_BINARY_DIR}/strictness.txt)
if(RAVELIN_SANITIZE)
    # Enough for reports with lines and for keeping up; more of both doubles the time to compile. The checks inside the
    # code mislead the compiler about what is initialized.
    add_compile_options(-fsanitize=${RAVELIN_SANITIZE} -fno-omit-frame-pointer -O1 -g1 -Wno-maybe-uninitialized)
    add_link_options(-fsanitize=${RAVELIN_SANITIZE})
    # Qt itself leaks a little, which must not stop the build where it runs its own programs.
    set_property(GLOBAL PROPERTY RULE_LAUNCH_CUSTOM "env ASAN_OPTIONS=detect_leaks=0")
endif()
# Links six times as fast as the standard one. On Debian 13 it is a package of its own.
if(EXISTS /usr/bin/ld.gold)
    add_link_options(-fuse-ld=gold)
endif()
add_compile_definitions(QT_NO_CAST_TO_ASCII QT_MESSAGELOGCONTEXT)

# A source file is small beside the headers that it includes, so sixteen at a time share them: a third of the time
# to build. The names that a file keeps to itself must differ from its neighbours'.
option(CMAKE_UNITY_BUILD "Compile several sources at once" ON)
set(CMAKE_UNITY_BUILD_BATCH_SIZE 16)

find_program(CCACHE ccache)
if(CCACHE)
    # Without these it keeps nothing that was compiled with precompiled headers, and preprocesses everything that it
    # doesn't have yet.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_DEPEND=1 ${CCACHE})
endif()
# A new libzqCore needs no new programs.
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
enable_testing()
