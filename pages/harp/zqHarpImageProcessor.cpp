#include "zqHarpImageProcessor.h"

#include "harpStrings.h"
#include "zqImageHelper.h"
#include "zqVisionImageUtil.h"

#include <QDebug>

#include <opencv2/imgproc.hpp>

#include <algorithm>

/// How far a dot may tremble, in distances between the strings of a harp that fills the picture.
static constexpr float Tolerance = 0.5f * 0.33f;

void zqHarpImageProcessor::start()
{
    m_isNew = true;
    m_isRunning = true;
}

void zqHarpImageProcessor::stop()
{
    m_isRunning = false;
}

int zqHarpImageProcessor::stringCount() const
{
    return harp::stringCount(m_isMajorScale);
}

/// The brightest channel counts: a pure blue dot is almost black in a grey picture.
zqHarpImageProcessor::Dots zqHarpImageProcessor::findDots(const cv::Mat& frame)
{
    cv::extractChannel(frame, m_bright, 0);
    for (int channel = 1; channel < frame.channels(); ++channel) {
        cv::extractChannel(frame, m_channel, channel);
        cv::max(m_bright, m_channel, m_bright);
    }
    cv::threshold(m_bright, m_thresholded, m_threshold, 255, cv::THRESH_BINARY);

    Dots dots;
    for (const zqVisionImageUtil::Contour& contour : zqVisionImageUtil::con_findContours(m_thresholded)) {
        const cv::Rect2f bounds = cv::boundingRect(contour);
        dots.push_back((bounds.tl() + bounds.br()) / 2);
    }
    // The first string is the lowest one, or the rightmost.
    std::sort(dots.begin(), dots.end(), [isHorizontal = m_isHorizontal.load()](cv::Point2f a, cv::Point2f b) {
        return isHorizontal ? a.x > b.x : a.y > b.y;
    });
    return dots;
}

bool zqHarpImageProcessor::isNear(cv::Point2f a, cv::Point2f b) const
{
    const float radius = float(std::min(m_thresholded.rows, m_thresholded.cols)) / float(stringCount()) * Tolerance;
    return float(int(cv::norm(a - b))) < radius;
}

/// A camera is late: its first frame may show the strings as they were before.
void zqHarpImageProcessor::learnStrings(const Dots& dots)
{
    const Dots before = std::exchange(m_before, dots);
    if (int(dots.size()) == stringCount()
        && std::equal(dots.begin(), dots.end(), before.begin(), before.end(),
            [this](cv::Point2f a, cv::Point2f b) { return isNear(a, b); })) {
        m_strings = dots;
        m_isLearning = false;
    } else if (m_sinceStart.elapsed() >= m_patienceMs) {
        qDebug() << "The harp's camera sees" << dots.size() << "dots";
        m_isLearning = false;
        emit sendError(tr("Analyzer should recognize %1 white dots, please check.").arg(stringCount()));
    }
}

std::vector<bool> zqHarpImageProcessor::brokenStrings(const Dots& dots) const
{
    std::vector<bool> broken(m_strings.size());
    if (!m_isRunning)
        return broken;
    for (size_t i = 0; i < m_strings.size(); ++i)
        broken[i] = std::none_of(
            dots.begin(), dots.end(), [this, string = m_strings[i]](cv::Point2f dot) { return isNear(dot, string); });
    return broken;
}

void zqHarpImageProcessor::processFrame(const cv::Mat& frame)
{
    if (frame.empty())
        return;
    const Dots dots = findDots(frame);
    if (m_isNew.exchange(false)) {
        m_isLearning = true;
        m_sinceStart.start();
        m_strings.clear();
        m_before.clear();
    }
    if (m_isLearning && m_isRunning)
        learnStrings(dots);
    emit sendNotes(brokenStrings(dots));
    emit sendPreviewImage(m_isPreviewEnabled
            ? zqImageHelper::QImageFromMat(zqVisionImageUtil::img_letterboxExpandToSquare(m_thresholded, {}))
            : QImage());
}
