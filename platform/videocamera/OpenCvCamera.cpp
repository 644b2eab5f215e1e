#include "VideoCamera.h"

#include <opencv2/videoio.hpp>

namespace {
class OpenCvCamera : public VideoCamera
{
public:
    OpenCvCamera(int number, const Settings& settings)
        : m_capture(number, cv::CAP_V4L2)
        , m_formerBrightness(settings.brightness == -1 ? -1 : int(m_capture.get(cv::CAP_PROP_BRIGHTNESS)))
    {
        set(cv::CAP_PROP_FRAME_WIDTH, settings.width);
        set(cv::CAP_PROP_FRAME_HEIGHT, settings.height);
        set(cv::CAP_PROP_FPS, settings.fps);
        set(cv::CAP_PROP_BRIGHTNESS, settings.brightness);
    }
    /// Cameras keep it when they are closed: the next video call would be dark.
    ~OpenCvCamera() override { set(cv::CAP_PROP_BRIGHTNESS, m_formerBrightness); }

    bool isOpen() const { return m_capture.isOpened(); }
    bool read(cv::Mat& picture) override
    {
        try {
            return m_capture.read(picture);
        } catch (const cv::Exception&) { // from the decoder, for a picture that came damaged
            return false;
        }
    }

private:
    void set(cv::VideoCaptureProperties property, int value)
    {
        if (value != -1 && isOpen())
            m_capture.set(property, value);
    }

    cv::VideoCapture m_capture;
    const int m_formerBrightness;
};
} // namespace

extern "C" VideoCamera* openCamera(int number, const VideoCamera::Settings& settings)
{
    auto camera = std::make_unique<OpenCvCamera>(number, settings);
    return camera->isOpen() ? camera.release() : nullptr;
}
