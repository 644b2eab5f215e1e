#pragma once

#include <QElapsedTimer>
#include <QImage>
#include <QObject>

#include <opencv2/core.hpp>

#include <atomic>
#include <vector>

/// Sees which strings are broken. Each string ends in a bright dot on the ceiling; a hand in the beam makes it vanish
/// from the camera's picture. Frames come on the camera's thread, all other calls from any thread.
class zqHarpImageProcessor : public QObject
{
    Q_OBJECT
public:
    /// How long it waits for a frame that shows every dot: the first ones of a camera are often dark.
    explicit zqHarpImageProcessor(int patienceMs = 2000)
        : m_patienceMs(patienceMs)
    {
    }

    void processFrame(const cv::Mat& frame);

    /// Takes the dots as the places of the strings as soon as all are there and stand still, and watches them.
    void start();
    void stop();
    /// A dot is what is brighter, 0 to 255.
    void setThreshold(int threshold) { m_threshold = threshold; }
    /// @name How the harp is drawn, see `zqHarpVisualizer`
    void setHorizontal(bool isHorizontal) { m_isHorizontal = isHorizontal; }
    void setMajorScale(bool isMajorScale) { m_isMajorScale = isMajorScale; }
    void setPreviewEnabled(bool isEnabled) { m_isPreviewEnabled = isEnabled; }
    bool isPreviewEnabled() const { return m_isPreviewEnabled; }

signals: // on the camera's thread
    /// For every frame, once the strings are known: whether each one is broken.
    void sendNotes(const std::vector<bool>& broken);
    /// What it takes for dots, in white; null while there is no preview.
    void sendPreviewImage(const QImage& picture);
    /// The strings weren't found; the text is for the user.
    void sendError(const QString& text);

private:
    using Dots = std::vector<cv::Point2f>;
    Dots findDots(const cv::Mat& frame);
    void learnStrings(const Dots& dots);
    std::vector<bool> brokenStrings(const Dots& dots) const;
    bool isNear(cv::Point2f a, cv::Point2f b) const;
    int stringCount() const;

    const int m_patienceMs;
    std::atomic<int> m_threshold{127};
    std::atomic<bool> m_isHorizontal{false};
    std::atomic<bool> m_isMajorScale{false};
    std::atomic<bool> m_isPreviewEnabled{false};
    std::atomic<bool> m_isRunning{false};
    std::atomic<bool> m_isNew{false}; ///< started, and no frame has come since

    /// @name The camera's thread
    bool m_isLearning = false;
    QElapsedTimer m_sinceStart; ///< since the first frame after it
    cv::Mat m_channel;
    cv::Mat m_bright; ///< the brightest channel of each pixel
    cv::Mat m_thresholded;
    Dots m_before; ///< in the frame before, while it learns
    Dots m_strings; ///< pixels of the camera's frame; empty until they are known
};
