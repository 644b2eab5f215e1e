#include "VideoCamera.h"

#include "LateLibrary.h"

#include <string>
#include <unistd.h>

namespace {
struct OpenCvCameras : LateLibrary
{
    using Open = VideoCamera* (*)(int number, const VideoCamera::Settings& settings);

    OpenCvCameras()
        : LateLibrary("libopencvcamera.so")
    {
    }
    const Open open = find<Open>("openCamera");
};
} // namespace

std::unique_ptr<VideoCamera> VideoCamera::open(int number, const Settings& settings)
{
    if (access(("/dev/video" + std::to_string(number)).c_str(), F_OK) != 0)
        return nullptr;
    static const OpenCvCameras cameras;
    return std::unique_ptr<VideoCamera>(cameras.isUsable() ? cameras.open(number, settings) : nullptr);
}
