#pragma once

#include <QObject>
#include <QTimer>

#include <atomic>

class zqMusicManager;
class zqVisDirectionCtrl;

/// Walks through the frames of a show at a speed that follows the tempo of the music. Main thread; the current frame
/// may be read from any.
class zqAnimationBpmDelegator : public QObject
{
    Q_OBJECT
public:
    static constexpr float DefaultBpm = 80;
    static constexpr float DefaultFps = 60;

    explicit zqAnimationBpmDelegator(QObject* parent);

    /// Whether the settings let a show that starts again begin with its first frame.
    static inline bool s_isRewinding = true;

    /// Whether the music sets the speed; otherwise it is that of music at 80 beats a minute.
    void setEnabled(bool enabled) { m_isEnabled = enabled; }
    /// Begins with the next beat, and goes a little faster or slower until the show's beats meet those of the music.
    void stayOnBeat() { m_isOnBeat = true; }
    /// Not owned; null plays forwards.
    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl) { m_directionCtrl = directionCtrl; }
    void setFrameCount(unsigned long count);
    /// The tempo and frame rate that the show was made for. Impossible values give the defaults.
    void setBpm(float bpm);
    void setFps(float fps);

    int currentFrame() const { return m_currentFrame; }

    /// Goes to the frame that it starts with: where it stopped, or the first one if the settings say so.
    void cue();
    void start();
    void stop() { m_timer.stop(); }

public slots:
    /// One tick of the clock.
    void onTimerUpdate();

signals:
    /// Forwards at the last frame, backwards at the first, back and forth after both ways.
    void finished();

private:
    const zqMusicManager* beatToMeet() const;
    float tempo() const;
    float bend(bool isBackwards) const;
    bool waitsForBeat();

    bool m_isEnabled = true;
    bool m_isOnBeat = false;
    int m_frameCount = 0;
    float m_bpm = DefaultBpm;
    float m_fps = DefaultFps;
    QTimer m_timer;
    zqVisDirectionCtrl* m_directionCtrl = nullptr;
    bool m_isGoingBack = false; ///< of back and forth
    float m_fraction = 0; ///< of a frame, carried to the next tick
    int m_waitTicks = 0; ///< at most, until a beat starts the show
    int m_waitBeat = 0;
    std::atomic<int> m_currentFrame{0};
};
