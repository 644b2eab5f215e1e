#pragma once

#include <QMetaType>

#include <array>
#include <memory>

/// One piece of music for the analysers: 1/30 s of stereo sound, the older half known from the block before.
struct AudioBlock
{
    static constexpr int SampleRate = 44100;
    static constexpr int BlocksPerSecond = 60;
    static constexpr float BlocksPerMinute = 60 * BlocksPerSecond;
    static constexpr int IntervalMs = 1000 / BlocksPerSecond;
    static constexpr float Seconds = 1.0f / BlocksPerSecond; ///< from one block to the next
    static constexpr int HopFrames = SampleRate / BlocksPerSecond; ///< new in each block
    static constexpr int Frames = 2 * HopFrames;

    /// Silence.
    static const AudioBlock EMPTY_AUDIO_BLOCK;

    std::array<float, 2 * Frames> samples{}; ///< -1 to 1; frame i is left 2i, right 2i + 1

    /// Shared by all copies, so that the sender can count those still on their way to another thread.
    std::shared_ptr<const void> receipt;
};

inline const AudioBlock AudioBlock::EMPTY_AUDIO_BLOCK{};

Q_DECLARE_METATYPE(AudioBlock)
