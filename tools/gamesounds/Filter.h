#pragma once

#include "SoundScore.h"

#include <algorithm>
#include <cmath>

/// Parts a sound into what lies below and above a pitch; with much resonance that pitch whistles.
class Filter
{
public:
    void set(float hertz, float resonance)
    {
        const float nyquist = GameSound::SampleRate * 0.5f;
        m_slope = std::tan(3.14159265f * std::clamp(hertz, 10.0f, nyquist * 0.9f) / GameSound::SampleRate);
        m_damping = 1.414f - 1.35f * std::clamp(resonance, 0.0f, 1.0f);
        m_gain = 1 / (1 + m_slope * (m_slope + m_damping));
    }
    float low(float in)
    {
        step(in);
        return m_low;
    }
    float high(float in)
    {
        step(in);
        return in - m_damping * m_band - m_low;
    }
    float band(float in)
    {
        step(in);
        return m_band * m_damping;
    }

private:
    void step(float in)
    {
        const float rest = in - m_state2;
        m_band = m_gain * (m_state1 + m_slope * rest);
        m_low = m_state2 + m_slope * m_band;
        m_state1 = 2 * m_band - m_state1;
        m_state2 = 2 * m_low - m_state2;
    }

    float m_slope = 0, m_damping = 0, m_gain = 0;
    float m_state1 = 0, m_state2 = 0;
    float m_band = 0, m_low = 0;
};
