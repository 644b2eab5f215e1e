# A room is a folder that builds by itself. These functions keep its CMakeLists.txt to a few lines.

# Adds a floor of rooms: every folder that matches a pattern and holds a CMakeLists.txt.
function(ravelin_add_rooms)
    foreach(pattern IN LISTS ARGN)
        file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_SOURCE_DIR}/${pattern})
        foreach(folder IN LISTS folders)
            if(EXISTS ${folder}/CMakeLists.txt)
                add_subdirectory(${folder})
            endif()
        endforeach()
    endforeach()
    # What is still missing when a floor is complete may not come on a lower one.
    get_property(used GLOBAL PROPERTY RAVELIN_USED)
    set_property(GLOBAL PROPERTY RAVELIN_USED_ABOVE ${used})
endfunction()

# The files with these endings in a folder and the folders below it that are no rooms of their own.
function(ravelin_files result)
    set(here ${CMAKE_CURRENT_SOURCE_DIR})
    list(TRANSFORM ARGN PREPEND ${here}/*)
    file(GLOB_RECURSE found RELATIVE ${here} CONFIGURE_DEPENDS ${ARGN})
    file(GLOB_RECURSE rooms RELATIVE ${here} CONFIGURE_DEPENDS ${here}/*/CMakeLists.txt)
    # As seen from here: the project may lie in a folder such as "c++", which is no pattern.
    foreach(room IN LISTS rooms)
        get_filename_component(folder ${room} DIRECTORY)
        list(FILTER found EXCLUDE REGEX "^${folder}/")
    endforeach()
    list(TRANSFORM found PREPEND ${here}/)
    set(${result} ${found} PARENT_SCOPE)
endfunction()

# ravelin_late_library(name module source target...): a static library of this folder's sources, but for one. That one
# needs libraries that take long to load: it makes a module with them, which `findLate` loads at its first use.
function(ravelin_late_library name module source)
    add_library(${module} MODULE ${source})
    target_link_libraries(${module} PRIVATE ${ARGN})
    ravelin_files(sources .cpp .h)
    list(FILTER sources EXCLUDE REGEX "/${source}$")
    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_CURRENT_SOURCE_DIR})
    target_link_libraries(${name} PRIVATE latelibrary)
    add_dependencies(${name} ${module})
endfunction()

# What Qt's moc makes from a target's classes, as more of its sources: they are compiled along with the others, which
# takes half the time of CMake's own way.
function(ravelin_qt_classes target)
    set(maker ${CMAKE_SOURCE_DIR}/tools/qtclasses.py)
    set(folder ${CMAKE_CURRENT_BINARY_DIR}/${target}_moc)
    set(read "")
    set(made "")
    get_target_property(sources ${target} SOURCES)
    foreach(source IN LISTS sources)
        cmake_path(ABSOLUTE_PATH source)
        cmake_path(GET source STEM name)
        if(source MATCHES "\\.h$")
            list(APPEND made ${folder}/${name}.cpp)
        else()
            file(STRINGS ${source} wanted REGEX "^#include \"${name}\\.moc\"")
            if(NOT wanted)
                continue()
            endif()
            list(APPEND made ${folder}/${name}.moc)
            target_include_directories(${target} PRIVATE ${folder})
        endif()
        list(APPEND read ${source})
    endforeach()
    if(NOT made)
        return()
    endif()
    set(includes $<FILTER:$<TARGET_PROPERTY:${target},INCLUDE_DIRECTORIES>,EXCLUDE,^/usr/>)
    add_custom_command(OUTPUT ${made} COMMAND /usr/bin/python3 ${maker} ${folder} "$<JOIN:${includes},:>" ${read}
        DEPENDS ${read} ${maker} DEPFILE ${folder}/read.d COMMENT "Qt classes of ${target}" VERBATIM)
    target_sources(${target} PRIVATE ${made})
endfunction()

# ravelin_resources(name file...): objects with the files that these .qrc files name. CMake's own way, AUTORCC, fails in
# folders like "ravelin (copy)".
function(ravelin_resources name)
    set(made "")
    foreach(file IN LISTS ARGN)
        cmake_path(ABSOLUTE_PATH file)
        cmake_path(GET file STEM stem)
        set(code ${CMAKE_CURRENT_BINARY_DIR}/qrc_${stem}.cpp)
        add_custom_command(OUTPUT ${code}
            COMMAND Qt5::rcc --name ${stem} --output ${code} --depfile ${code}.d ${file}
            DEPENDS ${file} DEPFILE ${code}.d COMMENT "Resources of ${stem}" VERBATIM)
        list(APPEND made ${code})
    endforeach()
    add_library(${name} OBJECT ${made})
    set_target_properties(${name} PROPERTIES UNITY_BUILD OFF)
endfunction()

# ravelin_room(name [USES target...]): a static library of the folder's sources; headers are included by plain
# name, whatever folder of the room they lie in. Programs get what its .qrc files name along with it. Ravelin links
# every room.
function(ravelin_room name)
    cmake_parse_arguments(ROOM "" "" "USES" ${ARGN})
    get_property(usedAbove GLOBAL PROPERTY RAVELIN_USED_ABOVE)
    if(name IN_LIST usedAbove)
        message(FATAL_ERROR "A room on a floor above uses ${name}. Move what both need up.")
    endif()
    set_property(GLOBAL APPEND PROPERTY RAVELIN_USED ${ROOM_USES})
    ravelin_files(sources .cpp .h)
    add_library(${name} STATIC ${sources})
    ravelin_qt_classes(${name})
    set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
    list(TRANSFORM sources REPLACE "/[^/]+$" "" OUTPUT_VARIABLE folders)
    list(REMOVE_DUPLICATES folders)
    target_include_directories(${name} PUBLIC ${folders})
    target_link_libraries(${name} PUBLIC ${ROOM_USES})
    if(TARGET zqCore) # every room below it uses it
        target_precompile_headers(${name} REUSE_FROM zqCoreObjects)
    endif()
    ravelin_files(resources .qrc)
    if(resources)
        ravelin_resources(${name}_resources ${resources})
        # In the library itself the linker would drop them.
        target_sources(${name} INTERFACE
            $<$<STREQUAL:$<TARGET_PROPERTY:TYPE>,EXECUTABLE>:$<TARGET_OBJECTS:${name}_resources>>)
    endif()
    set_property(GLOBAL APPEND PROPERTY RAVELIN_ROOMS ${name})
endfunction()

# ravelin_icons(name folder pattern...): the drawings that match are compiled into this resource folder, under their
# own file names.
function(ravelin_icons name folder)
    file(GLOB icons CONFIGURE_DEPENDS ${ARGN})
    set(entries "")
    foreach(icon IN LISTS icons)
        get_filename_component(file ${icon} NAME)
        string(APPEND entries "<file alias=\"${file}\">${icon}</file>\n")
    endforeach()
    string(REPLACE "&" "&amp;" entries "${entries}")
    file(CONFIGURE OUTPUT ${name}.qrc
        CONTENT "<RCC><qresource prefix=\"@folder@\">\n@entries@</qresource></RCC>\n" @ONLY)
    ravelin_resources(${name} ${CMAKE_CURRENT_BINARY_DIR}/${name}.qrc)
    set_property(GLOBAL APPEND PROPERTY RAVELIN_ROOMS ${name})
endfunction()

# ravelin_test([name] [USES target...] [LABELS label...]): a GoogleTest program of the folder's sources, which sets
# by itself what it needs (tests/main). Without a name it is called after its folder: test_tankDuel, test_output.
function(ravelin_test)
    cmake_parse_arguments(TEST "" "" "USES;LABELS" ${ARGN})
    set(name ${TEST_UNPARSED_ARGUMENTS})
    if(NOT name)
        cmake_path(GET CMAKE_CURRENT_SOURCE_DIR FILENAME folder)
        string(SUBSTRING ${folder} 0 1 first)
        string(SUBSTRING ${folder} 1 -1 others)
        string(TOLOWER ${first} first)
        set(name test_${first}${others})
    endif()
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp ${CMAKE_CURRENT_SOURCE_DIR}/*.h)
    add_executable(${name} ${sources})
    ravelin_qt_classes(${name})
    target_link_libraries(${name} PRIVATE ${TEST_USES} ravelinTestMain GTest::gmock)
    target_link_options(${name} PRIVATE -Wl,--gc-sections)
    target_compile_options(${name} PRIVATE -O0 -Wno-subobject-linkage) # fixtures of several files at once
    target_compile_definitions(${name} PRIVATE
        TEST_DATA_DIR="${CMAKE_CURRENT_SOURCE_DIR}/data" RESOURCES_DIR="${RAVELIN_RESOURCES_DIR}")
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tests)
    add_test(NAME ${name} COMMAND ${name})
    set_tests_properties(${name} PROPERTIES TIMEOUT 300 LABELS "${TEST_LABELS}")
endfunction()
