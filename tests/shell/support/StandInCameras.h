#pragma once

#include "zqCaptureCameraImpl.h"

#include <QMutex>
#include <QThread>
#include <QTimer>

#include <opencv2/imgproc.hpp>

#include <atomic>
#include <memory>

/// What the cameras of a test do, and what is done with them. Any thread.
struct CameraBench
{
    std::atomic<int> count{1};
    std::atomic<bool> isSlow{false}; ///< counting, opening and reading don't return while this is set
    std::atomic<bool> isReadable{true};

    std::atomic<int> open{-1}; ///< index of the open camera, whose light is on; -1 for none
    std::atomic<int> openings{0};
    std::atomic<int> countings{0};
    std::atomic<bool> isHanging{false}; ///< in one of the slow calls
    std::atomic<int> seen{0}; ///< of the test's pictures; whoever got them is done with them

    /// The cameras see this picture from now on, in place of their own ones.
    void show(const cv::Mat& picture)
    {
        const QMutexLocker lock(&m_mutex);
        m_picture = picture.clone();
    }
    cv::Mat shown()
    {
        const QMutexLocker lock(&m_mutex);
        return m_picture;
    }

private:
    QMutex m_mutex;
    cv::Mat m_picture;
};

/// Draws the pictures of cameras that are not there: a white disc on black, further right for each camera, that moves
/// up and down.
class StandInCameras : public zqCaptureCameraImpl
{
public:
    explicit StandInCameras(std::shared_ptr<CameraBench> bench)
        : m_bench(std::move(bench))
    {
        connect(&m_timer, &QTimer::timeout, this, &StandInCameras::read);
    }

    int countCameras() override
    {
        hangWhileSlow();
        ++m_bench->countings;
        return m_bench->count;
    }
    void loadCamera() override
    {
        hangWhileSlow();
        m_bench->open = m_index;
        ++m_bench->openings;
    }
    void start() override { m_timer.start(); }
    void stop() override
    {
        m_timer.stop();
        m_bench->open = -1;
    }
    bool setCameraIndex(int index) override
    {
        if (index < 0 || index >= m_bench->count)
            return false;
        m_index = index;
        return true;
    }
    void setCameraSettings(int, int, int, int) override { }
    void setIntervalMs(int intervalMs) override { m_timer.setInterval(intervalMs); }

private:
    void hangWhileSlow()
    {
        while ((m_bench->isHanging = m_bench->isSlow.load()))
            QThread::msleep(1);
    }
    void read()
    {
        hangWhileSlow();
        if (!m_bench->isReadable)
            return emit error("Can't read from camera");
        if (const cv::Mat shown = m_bench->shown(); !shown.empty()) {
            emit captured(shown);
            ++m_bench->seen;
            return;
        }
        cv::Mat picture(480, 640, CV_8UC3, cv::Scalar());
        const int y = 240 + int(80 * std::sin(m_frame++ * 0.1));
        cv::circle(picture, {160 + 160 * m_index, y}, 60, {255, 255, 255}, cv::FILLED);
        emit captured(picture);
    }

    std::shared_ptr<CameraBench> m_bench;
    int m_index = 0;
    int m_frame = 0;
    QTimer m_timer{this};
};
