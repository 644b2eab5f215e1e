#pragma once

#include "zqArcadeEngine.h"
#include "zqRandomGenerator.h"

/// Chance plays the same in each run.
struct SameChance
{
    SameChance() { zqRandomGenerator::instance()->seed(1); }
};

/// A game's engine on show without a task: the test presses its keys and draws its frames.
template <class Engine> class StagedEngine : private SameChance, public Engine
{
public:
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
        for (double time = 0.5 / fps; time < seconds; time += double(m_ownRenderer.getLastFrameDeltaSeconds()))
            drawFrame(fps);
    }

    /// Lets the rules run so many times.
    void playSteps(int count = 1) { play(count / 30.0); }

    /// Up to the next moment in which the rules run: past countdowns and other captions that interrupt.
    void getReady()
    {
        for (int frame = 0; frame < 3000 && !this->isInPlay(); ++frame)
            drawFrame(30);
    }

    /// Presses a key for so long; 0 is the shortest tap.
    void press(Qt::Key key, double seconds = 0)
    {
        this->pressKey(key, true);
        play(seconds);
        this->pressKey(key, false);
    }

    std::string caption() { return this->shownCaptions().text().toStdString(); }

private:
    void drawFrame(int fps)
    {
        this->draw();
        m_ownRenderer.renderFrame(fps);
    }

    zqRendererOpenlase m_ownRenderer;
};
