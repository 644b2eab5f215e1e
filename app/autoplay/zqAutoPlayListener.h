#pragma once

#include "zqAutoPlay.h"

/// Passes autoplay's steps on to one holder of items, while that holder is on show.
class zqAutoPlayListener : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqAutoPlay* autoPlay READ autoPlay CONSTANT)
    Q_PROPERTY(zqPlayMode* playMode READ playMode CONSTANT)
    ZQ_PROPERTY(bool, isActive, false)
    /// Active, and autoplay plays.
    ZQ_READONLY_PROPERTY(bool, isPlaying, false)
public:
    zqAutoPlayListener(zqAutoPlay* autoPlay, QObject* parent);
    /// Listens to the program's autoplay.
    explicit zqAutoPlayListener(QObject* parent);

    zqAutoPlay* autoPlay() const { return m_autoPlay; }
    zqPlayMode* playMode() const { return m_playMode; }

signals:
    void nextTriggered();
    void previousTriggered();

private:
    void updatePlaying();

    zqAutoPlay* m_autoPlay;
    zqPlayMode* m_playMode;
};
