#pragma once

#include <QObject>

#include <functional>

class QMediaPlayer;

/// Sends one music file to the sound output. Opening and closing that output can take long, so the work is done on a
/// thread that all track players share, and every call returns at once. Main thread.
class zqTrackPlayer : public QObject
{
    Q_OBJECT
public:
    explicit zqTrackPlayer(QObject* parent = nullptr);
    ~zqTrackPlayer() override;

    /// Loads the system's decoders once, for which the first track would wait up to half a second.
    static void preload();

    /// The file then waits at its beginning.
    void open(const QString& filePath);
    void play();
    void pause();
    /// Lets go of the file and the output.
    void stop();
    void setPosition(qint64 ms);
    void setMuted(bool muted);
    /// 0 to 100.
    void setVolume(int percent);

    /// Milliseconds; between two reports it goes by the clock.
    qint64 position() const;

signals:
    /// What `play` asked for is heard, or there is no output that could play it.
    void started();
    void positionChanged(qint64 ms);
    void durationChanged(qint64 ms);
    void finished();
    /// The file can't be played.
    void failed(const QString& reason);

private:
    class Backstage;

    template <typename... Reported, typename Answer>
    void follow(void (Backstage::*report)(int, Reported...), Answer answer);
    void order(const std::function<void(QMediaPlayer&)>& task);
    void playAnew();
    void onFailed(const QString& reason);
    void noteStart(qint64 at);
    void noteReport(qint64 ms, qint64 at);
    void notePosition(qint64 ms, qint64 at);

    Backstage* m_backstage; ///< lives on the players' thread
    int m_take = 0; ///< counts the files: what is still reported of an earlier one is dropped
    QString m_filePath;
    qint64 m_lostAt = 0; ///< milliseconds: where in the file the output failed last
    bool m_isPlaying = false;
    bool m_hasStarted = false; ///< what `play` asked for sounds
    qint64 m_position = 0; ///< milliseconds
    qint64 m_positionAt = 0; ///< when it was there; a busy main thread hears of it late
};
