#pragma once

#include "quarrixsimulation.h"
#include "zqBufferManager.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqSettingsWrapper.h"
#include "zqSimulatorEngine.h"
#include "zqUsbDataWorker.h"

#include <QCoreApplication>

#include <gmock/gmock.h>

#include <atomic>
#include <cmath>
#include <thread>

/// The whole way from the frame buffer to simulated controllers, in time that the test moves.
class OutputTest : public testing::Test
{
protected:
    OutputTest()
    {
        quarrix::simulation::pullOutAll();
        quarrix::simulation::holdTime();
        QObject::connect(
            &m_buffers, &zqBufferManager::bufferNeedsContent, &m_buffers,
            [this](zqFrameBuffer* buffer) {
                if (m_isDrawing) {
                    std::this_thread::sleep_for(m_drawingTime);
                    quarrix::simulation::advance(m_drawingTime);
                    zqVertexFrame frame = circle();
                    frame.resize(m_framePoints);
                    for (size_t i = 0; i < m_darkPoints; i++)
                        frame[i].clearColor();
                    buffer->pushFrame(frame);
                    buffer->commit();
                }
            },
            Qt::DirectConnection);
    }

    ~OutputTest() override
    {
        QCoreApplication::sendPostedEvents();
        appSettings()->remove("hardware");
    }

    /// A lit circle of 1000 points.
    static zqVertexFrame circle()
    {
        zqVertexFrame frame;
        for (int i = 0; i < 1000; i++) {
            const float angle = float(i) / 1000 * 2 * float(M_PI);
            frame.emplace_back(0.5f * std::cos(angle), 0.5f * std::sin(angle), 1, 1, 1);
        }
        return frame;
    }

    /// Each turn comes when the last one wanted it, or after `pause`.
    void run(zqUsbDataWorker& worker, std::chrono::milliseconds time, std::chrono::milliseconds pause = {})
    {
        for (const auto end = m_now + time; m_now < end;) {
            const auto wanted = worker.turn(m_now);
            const auto passed = std::max(wanted, pause);
            m_now += passed;
            quarrix::simulation::advance(passed);
        }
    }

    /// The first place keeps the left half dark and dims the rest.
    void limitFirstPlace()
    {
        m_filters.hardwareFilter()->deadzone()->setDeadzones({{QRectF(-1, 0, 0.5, 1), 1}});
        m_filters.hardwareFilter()->deadzone()->setEnabled(true);
        m_filters.hardwareFilter()->powerFilter()->factor = 0.2f;
    }

    zqFilterManager m_filters;
    zqBufferManager m_buffers;
    zqSimulatorEngine m_simulator;
    std::atomic<bool> m_isDrawing{true};
    std::chrono::milliseconds m_drawingTime{0};
    size_t m_framePoints = 1000;
    size_t m_darkPoints = 0;
    zqUsbDataWorker::Clock::time_point m_now{std::chrono::hours(1)};
};
