#pragma once

#include <opencv2/core.hpp>

#include <memory>

/// A camera of the system, open while this lives.
class VideoCamera
{
public:
    /// What the camera is asked for; -1 leaves a value as it is.
    struct Settings
    {
        int width = -1;
        int height = -1;
        int fps = -1;
        int brightness = -1;
    };

    /// Null when there is no camera of that number, or when it is in use. It may take seconds.
    static std::unique_ptr<VideoCamera> open(int number, const Settings& settings);

    virtual ~VideoCamera() = default;

    /// Waits for the next picture. False when none comes; with a dead camera that takes ten seconds.
    [[nodiscard]] virtual bool read(cv::Mat& picture) = 0;
};
