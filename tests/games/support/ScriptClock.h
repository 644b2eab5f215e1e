#pragma once

#include "zqLuaGameVisualizer.h"
#include "zqRendererOpenlase.h"

#include <cmath>

/// A script game whose clock goes with its frames, however fast they are drawn.
template <class Engine> class ScriptClock : public Engine
{
public:
    using Engine::Engine;
    using Engine::run;

    void prepare() override
    {
        Engine::prepare();
        setTime();
    }

    void draw() override
    {
        m_seconds += this->m_renderer->getLastFrameDeltaSeconds();
        setTime();
        Engine::draw();
    }

private:
    void setTime()
    {
        const int milliseconds = int(std::lround(m_seconds * 1000)) % 1000;
        run("QTime = { currentTime = function() return { msec = function() return " + std::to_string(milliseconds)
                + " end } end }",
            "clock");
    }

    double m_seconds = 0;
};
