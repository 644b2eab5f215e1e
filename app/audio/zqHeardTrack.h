#pragma once

#include "zqHeardTime.h"

#include <QObject>

#include <mutex>

class zqTrackPlayer;

/// One music file, and the time that is heard: it begins with the sound, and runs on without a sound output. Main
/// thread, `seconds` aside.
class zqHeardTrack : public QObject
{
    Q_OBJECT
public:
    explicit zqHeardTrack(QObject* parent = nullptr);

    /// From a place in seconds.
    void play(const QString& path, double from = 0);
    void pause();
    void resume();
    /// Lets go of the file and the output; the time stays where it was.
    void stop();
    /// Between `play` and `stop`.
    bool isOn() const { return m_player; }

    /// Any thread.
    double seconds() const;

private:
    void begin();
    void follow(qint64 ms);

    zqTrackPlayer* m_player = nullptr; ///< null while there is no file
    qint64 m_lastReport = -1; ///< milliseconds
    mutable std::mutex m_mutex; ///< guards the time
    zqHeardTime m_time;
};
