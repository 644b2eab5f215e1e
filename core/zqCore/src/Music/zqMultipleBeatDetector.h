#pragma once

#include "zqProperty.h"

#include <QPointer>
#include <QTimer>

class zqMusicManager;

/// One beat for every few beats of the show, with the progress towards it. Counts only while active. While the music is
/// silent it goes on at the last tempo.
class zqMultipleBeatDetector : public QObject
{
    Q_OBJECT
    ZQ_PROPERTY(bool, isActive, false)
public:
    explicit zqMultipleBeatDetector(const zqMusicManager* music, QObject* parent = nullptr);

    /// The show's beats for one of this.
    void setBeatCount(int count);
    void reset();
    /// The next beat of the show is one of this.
    void endNow() { m_isEnding = true; }
    /// 0 to 1 on the way to the next beat.
    float progress() const;

Q_SIGNALS:
    void beatDetected();

private Q_SLOTS:
    void onActiveChanged(bool active);
    void onBeatDetected();

private:
    void awaitBeat();
    void onBeatMissing();

    QPointer<const zqMusicManager> m_music;
    int m_count = 0;
    int m_beatCount = 1;
    bool m_isEnding = false;
    QTimer m_nextBeat;
};
