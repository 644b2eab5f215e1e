#pragma once

#include "zqAutoPlay.h"

class zqManagerInterface;

/// Takes autoplay's steps on a holder of items, while that holder is on show.
class zqAutoPlayListener : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqAutoPlay* autoPlay READ autoPlay CONSTANT)
    Q_PROPERTY(zqPlayMode* playMode READ playMode CONSTANT)
    ZQ_PROPERTY(bool, isActive, false)
    /// Active, and autoplay plays.
    ZQ_READONLY_PROPERTY(bool, isPlaying, false)
public:
    /// Listens to the program's autoplay. The holder is normally the parent.
    zqAutoPlayListener(zqManagerInterface* holder, QObject* parent);

    zqAutoPlay* autoPlay() const { return m_autoPlay; }
    zqPlayMode* playMode() const { return m_playMode; }

    /// The user chose an item: autoplay rests, unless it changes only effects.
    void stopForChoice() const;

private:
    void updatePlaying();

    zqAutoPlay* m_autoPlay;
    zqPlayMode* m_playMode;
};
