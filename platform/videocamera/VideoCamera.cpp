#include "VideoCamera.h"

#include <cstdio>
#include <dlfcn.h>
#include <string>
#include <unistd.h>

using OpenCamera = VideoCamera* (*)(int number, const VideoCamera::Settings& settings);

static OpenCamera loadLibrary()
{
    void* library = dlopen("libopencvcamera.so", RTLD_NOW);
    if (library)
        return reinterpret_cast<OpenCamera>(dlsym(library, "openCamera"));
    std::fprintf(stderr, "Can't use cameras: %s\n", dlerror());
    return nullptr;
}

std::unique_ptr<VideoCamera> VideoCamera::open(int number, const Settings& settings)
{
    if (access(("/dev/video" + std::to_string(number)).c_str(), F_OK) != 0)
        return nullptr;
    static const OpenCamera openCamera = loadLibrary();
    return std::unique_ptr<VideoCamera>(openCamera ? openCamera(number, settings) : nullptr);
}
