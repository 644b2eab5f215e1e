#pragma once

#include "zqAbstractGameVisualizer.h"
#include "zqRendererOpenlase.h"

#include <QCoreApplication>

/// A game's engine without a task: the test draws its frames and drives its timers.
template <class Engine> class StagedEngine : public Engine
{
public:
    using Engine::m_countdownTimer;

    StagedEngine()
    {
        m_ownRenderer.init();
        this->setRenderer(&m_ownRenderer);
        this->prepare();
        this->start();
    }

    /// Draws frames of that many a second, or fewer where they take longer.
    void play(double seconds, int fps = 30)
    {
        for (double time = 0.5 / fps; time < seconds; time += double(m_ownRenderer.getLastFrameDeltaSeconds())) {
            this->draw();
            m_ownRenderer.renderFrame(fps);
        }
    }

    /// Lets a timer that was just started take that many steps of a second.
    static void step(zqGameTimer& timer, int seconds)
    {
        QCoreApplication::processEvents();
        for (int i = 1; i <= seconds; ++i)
            timer.advanceTo(i * 1000);
    }
    void getReady() { step(m_countdownTimer, zqAbstractGameVisualizer::GAME_DEFAULT_RESET_TIME); }

private:
    zqRendererOpenlase m_ownRenderer;
};
