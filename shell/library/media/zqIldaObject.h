#pragma once

#include "openlase.h"
#include "zqJobAside.h"
#include "zqOutputHold.h"

#include <QImage>
#include <QObject>
#include <QTimer>

#include <atomic>
#include <vector>

class zqAnimationBpmDelegator;
class zqHeardTrack;
class zqRendererOpenlase;
class zqVisDirectionCtrl;

/// Plays the frames of an ILDA show, or the strokes of a drawing, to the tempo of the music. Music that lies beside the
/// show under the same name plays with it; the show then keeps its own speed and goes by the time that is heard. Main
/// thread, `draw` aside; it holds the frames only while it plays.
class zqIldaObject : public QObject
{
    Q_OBJECT
public:
    static constexpr int ForEver = -1; ///< loops

    /// ".ild", ".ild.zqs" or ".zqdr1"; may be empty.
    zqIldaObject(const QString& filePath, QObject* parent);
    ~zqIldaObject() override;

    QString filePath() const { return m_filePath; }
    /// `start` loads by itself; call one of these before where nothing may wait for a disk.
    void load();
    /// Returns at once; the show begins when its frames are there.
    void loadAside();
    void unload();
    /// Any thread.
    bool isLoaded() const { return m_isLoaded; }
    /// Reads the file when it is not loaded, and forgets it again.
    int frameSize() const;
    /// True once all loops have played.
    bool isFinished() const { return m_isFinished; }
    /// A preview picture; null without frames. Any thread.
    QImage getScreenshot() const;

public slots:
    /// Counts from the next load.
    void setFilePath(const QString& filePath) { m_filePath = filePath; }
    void start();
    void stop();
    /// Where a show's music lies, if it has any.
    static QString musicPath(const QString& showPath);
    /// Milliseconds at 80 beats a minute; an impossible value changes nothing.
    void setBaseFrameDuration(double frameDurationMs);
    void setDirectionCtrl(zqVisDirectionCtrl* directionCtrl);
    void setLoopCount(int loopCount) { m_loopCount = loopCount; }
    void draw(zqRendererOpenlase* renderer) const;

signals:
    void finished();

private slots:
    void onFinished();

private:
    using Frames = std::vector<std::vector<OLPoint>>;

    static Frames loadFrameList(const QString& path);
    static Frames read(const QString& path);
    void take(Frames frames);
    static void giveBack(Frames& frames);
    static void discard(Frames frames);
    bool needsLoading() const { return !m_loading.isStarted() && !m_isLoaded && !m_filePath.isEmpty(); }
    void beginIfLoaded();
    void playMusic(double from);
    void stopMusic();
    bool isPicture() const { return m_frames.size() == 1; }
    bool lastsAsLongAsMusic() const;
    bool isOver() const;
    void watchMusic();
    int currentFrame() const;

    std::atomic<bool> m_isLoaded{false};
    int m_loopCount = ForEver;
    int m_loopsPlayed = 0;
    std::atomic<bool> m_isFinished{false};
    QString m_filePath;
    Frames m_frames;
    zqAnimationBpmDelegator* m_pacer;
    bool m_isWaiting = false; ///< started, but not begun
    std::atomic<double> m_fps; ///< at 80 beats a minute, or with music
    zqHeardTrack* m_music;
    std::atomic<bool> m_hasMusic{false}; ///< the show that plays goes by it
    QTimer m_musicWatch; ///< looks for the end of a show with music
    zqOutputHold m_hold{zqOutputHold::SoundGate}; ///< where the music is the show's own, a mute input is no silence
    zqJobAside m_loading; ///< the last member, so that it ends first
};
