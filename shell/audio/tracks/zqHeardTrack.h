#pragma once

#include "zqHeardTime.h"

#include <QObject>

#include <functional>
#include <mutex>
#include <utility>

class zqTrackPlayer;

/// One music file, and the time that is heard: it begins with the sound, and runs on without a sound output. Main
/// thread, `seconds` aside.
class zqHeardTrack : public QObject
{
    Q_OBJECT
public:
    explicit zqHeardTrack(QObject* parent = nullptr);

    /// From now on all tracks run by this clock (seconds) and nothing sounds: for tests and pictures, which don't wait
    /// for the music.
    static void playSilently(std::function<double()> clock) { s_clock = std::move(clock); }

    /// The analysis hears it, too, in place of the live input, and the music page's player makes way for it.
    void setAnalysed(bool isAnalysed) { m_isAnalysed = isAnalysed; }
    /// 0 to 100; the analysis still hears the music.
    void setVolume(int percent);

    /// From a place in seconds; behind the end of the music, if that was heard, the time alone runs on.
    void play(const QString& path, double from = 0);
    void pause();
    void resume();
    /// Lets go of the file and the output; the time stays where it was.
    void stop();
    /// Between `play` and `stop`.
    bool isOn() const { return m_isOn; }

    /// Any thread.
    double seconds() const;

signals:
    /// The music has been heard to its end; the time runs on.
    void finished();

private:
    static double now();
    void createPlayer();
    double placeInMusic() const; ///< seconds
    void begin();
    void follow(qint64 ms);
    bool leadsAnalysis() const;
    void leadAnalysis();
    void leaveAnalysis();

    static inline std::function<double()> s_clock;

    zqTrackPlayer* m_player = nullptr; ///< null while there is no file
    bool m_isOn = false;
    QString m_path;
    bool m_isHeardOut = false; ///< the music has come to its end
    bool m_isAnalysed = false;
    int m_volume = 100; ///< percent
    qint64 m_lastReport = -1; ///< milliseconds
    mutable std::mutex m_mutex; ///< guards the time
    zqHeardTime m_time;
};
