#include "VideoCamera.h"

#include "LateLibrary.h"

#include <string>
#include <unistd.h>

std::unique_ptr<VideoCamera> VideoCamera::open(int number, const Settings& settings)
{
    if (access(("/dev/video" + std::to_string(number)).c_str(), F_OK) != 0)
        return nullptr;
    static const auto openCamera = findLate<VideoCamera*(int, const Settings&)>("libopencvcamera.so", "openCamera");
    return std::unique_ptr<VideoCamera>(openCamera ? openCamera(number, settings) : nullptr);
}
