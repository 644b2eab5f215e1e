#pragma once

#include <QObject>
#include <QString>

#include <atomic>
#include <vector>

class QSoundEffect;

/// One sound file. `play` and `stop` may be called from any thread and return at once; the file is read when it is
/// first played. A file that can't be played is silent.
class zqQSound : public QObject
{
    Q_OBJECT
public:
    static constexpr int EndlessLoops = -2;

    explicit zqQSound(const QString& path);
    ~zqQSound() override;

    void play();
    void stop();
    bool isPlaying() const { return m_isPlaying; }

    /// Whether a play may overlap an earlier one (the default) or is dropped.
    void setForce(bool overlap) { m_isOverlapping = overlap; }
    /// Of later plays.
    void setLoops(int loops) { m_loops = loops; }
    void setVolumeCoeff(float factor);

private:
    void startInstance();
    void stopInstances();
    void applyVolume();
    void updateIsPlaying();
    QSoundEffect* idleInstance();

    QString m_path;
    std::vector<QSoundEffect*> m_instances; ///< children; those that have ended are played again
    std::atomic<bool> m_isPlaying{false};
    std::atomic<bool> m_isOverlapping{true};
    std::atomic<int> m_loops{1};
    std::atomic<float> m_volumeCoeff{0.5f};
};
