# Everything from outside, all of it from Debian's packages (packages.txt).
find_package(Threads REQUIRED)
find_package(OpenMP REQUIRED COMPONENTS CXX)
find_package(Qt5 5.15 REQUIRED COMPONENTS
    Core DBus Gui Widgets Qml Quick QuickControls2 Network Multimedia Gamepad Svg NetworkAuth)
find_package(PkgConfig REQUIRED)
pkg_check_modules(ALSA REQUIRED IMPORTED_TARGET alsa)
pkg_check_modules(AUBIO REQUIRED IMPORTED_TARGET aubio)
pkg_check_modules(KISSFFT REQUIRED IMPORTED_TARGET kissfft-float)
pkg_check_modules(FFMPEG REQUIRED IMPORTED_TARGET libavformat libavcodec libavutil libswresample)
pkg_check_modules(FREETYPE REQUIRED IMPORTED_TARGET freetype2)
pkg_check_modules(PULSE REQUIRED IMPORTED_TARGET libpulse)
pkg_check_modules(XCB REQUIRED IMPORTED_TARGET xcb xcb-shm)
pkg_check_modules(RTMIDI REQUIRED IMPORTED_TARGET rtmidi)
pkg_check_modules(FLUIDSYNTH REQUIRED IMPORTED_TARGET fluidsynth)
# The build for C++: a script's error unwinds the native calls that it passes.
pkg_check_modules(LUA REQUIRED IMPORTED_TARGET lua5.3-c++)
# A game with falling bodies USES box2d::box2d.
find_package(box2d 2.4 REQUIRED)
# OpenCV's own package for CMake brings a hundred packages along, for modules that nothing here uses.
find_path(OPENCV_HEADERS opencv2/core.hpp PATH_SUFFIXES opencv4 REQUIRED)
foreach(module opencv_core opencv_imgproc opencv_videoio)
    find_library(${module}_FILE ${module} REQUIRED)
    add_library(${module} SHARED IMPORTED)
    set_target_properties(${module} PROPERTIES
        IMPORTED_LOCATION ${${module}_FILE} INTERFACE_INCLUDE_DIRECTORIES ${OPENCV_HEADERS})
endforeach()
if(BUILD_TESTING)
    find_package(benchmark REQUIRED)
    find_package(GTest REQUIRED)
    find_package(Qt5 REQUIRED COMPONENTS Test)
endif()
