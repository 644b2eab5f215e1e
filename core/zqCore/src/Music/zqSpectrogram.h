#pragma once

#include "zqSpectrumFrame.h"

#include <vector>

/// The last 12 seconds of spectrum frames, and how much each of them resembles the newest.
class zqSpectrogram
{
public:
    static constexpr int Frames = 720;

    zqSpectrogram();

    void addFrame(const zqSpectrumFrame& frame);
    const zqSpectrumFrame& currentFrame() const { return m_ring[m_current < 0 ? 0 : m_current]; }
    /// Place of the newest frame in the ring, -1 before the first.
    int currentIndex() const { return m_current; }
    /// The frame at a place of the ring (wrapped). A place, not an age: `frame(currentIndex() - age)` goes back in
    /// time.
    const zqSpectrumFrame& frame(int i) const
    {
        return m_ring[i >= 0 && i < Frames ? i : (i % Frames + Frames) % Frames];
    }

    /// Compares the newest frame with all others.
    void calculateS();
    /// Likeness (0 to 1) of the newest frame and the one each number of blocks before it.
    const std::vector<float>& similarity() const { return m_similarity; }

    /// The newest frame without the steady noise of the last `seconds`.
    /// @param factor how far above its quietest level the noise reaches
    /// @param average measure the noise from the mean level, else from the newest frame
    /// @param normalise give the result the frame's loudness back
    zqSpectrumFrame getNoisedFrame(float seconds, float factor, bool average, bool normalise) const;

private:
    int m_current = -1;
    std::vector<zqSpectrumFrame> m_ring;
    std::vector<float> m_similarity;
};
