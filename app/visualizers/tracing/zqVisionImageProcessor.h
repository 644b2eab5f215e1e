#pragma once

#include "zqVisionImageUtil.h"

#include <QImage>
#include <QObject>

#include <atomic>

/// Traces pictures into lines for the laser: it lowers the contrast that makes an edge until the picture yields enough,
/// then keeps the longest lines that the beam has time for. Whoever calls it waits, about 10 ms a picture, so call it
/// on a worker; one thread at a time, the two switches aside.
class zqVisionImageProcessor : public QObject
{
    Q_OBJECT
public:
    using Contours = zqVisionImageUtil::Contours;
    using Curves = std::vector<std::vector<cv::Point2f>>; ///< laser coordinates, y up

    zqVisionImageProcessor();

    /// Of the last frame.
    const Curves& resultForLaser() const { return m_curves; }

    /// A picture's lines by the caller's measure: `sens` 0 to 1 is how faint an edge may be, `maxlen` multiplies the
    /// number and length of the lines, `detail` their exactness.
    static Curves processImageCustom(int refSize, const QImage& image, float sens, float maxlen, float detail);
    /// The same as `processFrame` finds at this quality.
    static Curves processImage(int refSize, const cv::Mat& image, int quality);
    static Curves processImageFile(int refSize, const QString& path, int quality = 100);
    /// A picture file upright and no larger than the square; empty when it can't be read.
    static cv::Mat readImageFile(int refSize, const QString& path);

public slots:
    /// Fits the frame into a square of `refSize` pixels, traces it and emits the results. A frame without pixels is
    /// ignored.
    void processFrame(int refSize, const cv::Mat& input);
    /// Stores the result and emits nothing.
    void processFrameCustom(int refSize, const cv::Mat& input, float sens, float maxlen, float detail);

    /// On at first; off, a null picture is sent. Any thread.
    void setPreviewOutputEnabled(bool isEnabled) { m_isPreviewEnabled = isEnabled; }
    /// Off at first; off, empty lists are sent. Any thread.
    void setLaserOutputEnabled(bool isEnabled) { m_isLaserEnabled = isEnabled; }
    /// Percent; more gives more lines in more detail.
    void setProcessorQuality1(int quality);

signals:
    void sendCurves(const std::vector<std::vector<cv::Point2f>>& curves);
    /// The same as pixels of the picture fitted into the square.
    void sendOriginalCurves(const std::vector<std::vector<cv::Point>>& contours);
    /// The frame as it came, in a square.
    void sendPreviewImage(const QImage& image);

private:
    /// Multiplies the budgets, and divides the corners that go.
    struct Measure
    {
        float amount;
        float detail;
    };

    template <class FindContours> void trace(int refSize, const cv::Mat& input, Measure measure, FindContours find);

    std::atomic<bool> m_isPreviewEnabled{true};
    std::atomic<bool> m_isLaserEnabled{false};
    float m_quality = 1;
    Contours m_contours;
    Curves m_curves;
};
