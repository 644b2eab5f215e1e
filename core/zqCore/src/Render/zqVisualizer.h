#pragma once

#include "zqShape.h"

#include <QMutex>
#include <QObject>
#include <QString>

#include <memory>

class zqMusicManager;
struct zqMusic;
class zqSoundData;

/// Base of everything that fills the beam: visualizers, drawings, games.
/// `onUpdate` and `draw` run on the task thread; start and stop on the main thread, never while drawing.
class zqVisualizer : public QObject, public zqShape
{
    Q_OBJECT
    Q_PROPERTY(bool isMusicAware READ isMusicAware CONSTANT)
public:
    explicit zqVisualizer(QObject* parent = nullptr);
    ~zqVisualizer() override;

    virtual QString visualizerName() const { return {}; }
    /// Frames a second to render.
    virtual int targetFPS() const { return 30; }
    virtual bool isValid() const { return true; }
    virtual bool isMusicAware() const { return m_isMusicAware; }
    virtual bool is3d() const { return m_is3d; }

    /// Reads files and does other long work. Called on the main thread before the visualizer is put on the
    /// task, without any lock: the output can't wait for a disk. What takes more than a few milliseconds is only
    /// begun here (`zqJobAside`), for the window can't wait either.
    virtual void prepare() { }
    /// False while that goes on: the picture before runs on, for a second at most. Any thread.
    virtual bool isReady() const { return true; }

    void start();
    void stop();
    bool isRunning() const { return m_isRunning; }
    /// For `withoutLockOf`: whoever else holds the lock lets it go within a moment.
    virtual bool isLockedByCaller() const;
    /// Hands on one analysed sound block, or clears the visualizer when there is none.
    void updateWith(zqSoundData* data, float seconds);

    /// @name What a visualizer fills in
    virtual void onShouldStart() { }
    virtual void onShouldStop() { }
    virtual void clearBuffer() { }
    /// Every analysed sound block, 60 a second.
    virtual void onUpdate(zqSoundData*, float /*seconds*/) { }

private:
    void hear();

    const zqMusicManager* m_musicManager = nullptr;
    const std::unique_ptr<zqMusic> m_heard; ///< apart, so that a new value in it compiles only those who read it

protected:
    const zqMusic& m_music; ///< all that is heard, from before `onShouldStart` on; see zqMusic.h
    bool m_isMusicAware = true;
    bool m_is3d = false;
    int m_rate = 0; ///< own point rate, one of zqPointRate.h; 0 for none
    /// Guards the visualizer's own state; not recursive. The task draws without holding it.
    mutable QMutex m_mutex;
    bool m_isRunning = false;
};
