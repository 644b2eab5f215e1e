#pragma once

#include "zqSoundOutput.h"

#include <QString>

/// One sound file. All calls may come from any thread and return at once; the file is read when it is first played. A
/// file that can't be played is silent.
class zqQSound
{
public:
    static constexpr int EndlessLoops = zqSoundMixer::EndlessLoops;

    explicit zqQSound(const QString& path);
    ~zqQSound() { stop(); }
    Q_DISABLE_COPY_MOVE(zqQSound)

    void play();
    void stop();
    bool isPlaying() const;

    /// Whether a play may overlap an earlier one (the default) or is dropped.
    void setForce(bool overlap) { m_isOverlapping = overlap; }
    /// Of later plays.
    void setLoops(int loops) { m_loops = loops; }
    void setVolumeCoeff(float factor) { m_sound->volume = factor; }

private:
    QString m_path;
    std::shared_ptr<zqSoundMixer::Sound> m_sound = std::make_shared<zqSoundMixer::Sound>();
    std::atomic<bool> m_isOverlapping{true};
    std::atomic<int> m_loops{1};
};
