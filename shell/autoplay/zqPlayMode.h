#pragma once

#include "zqProperty.h"

/// Whether autoplay plays, and whether in random order or one after the other.
class zqPlayMode : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, mode, RandomOff)
    ZQ_READONLY_PROPERTY(bool, isPlaying, false)
    ZQ_READONLY_PROPERTY(bool, isRepeat, false)
    ZQ_READONLY_PROPERTY(bool, isRandom, true)
public:
    enum Mode
    {
        RandomOff = 0,
        Random = 1,
        RepeatOff = 2,
        Repeat = 3,
        First = RandomOff,
        Last = Repeat
    };
    Q_ENUM(Mode)

    static void registerMetatypes();

    explicit zqPlayMode(QObject* parent);

public slots:
    /// The next mode round the circle.
    void toggle();
    void enableAutoplay();
    void disableAutoplay();
    void reset() { update_mode(RandomOff); }
    /// Leaves `RepeatOff` out for good: whoever plays in order then keeps playing.
    void disableRepeat() { m_isRepeatOffDisabled = true; }

private:
    void updateFlags();

    bool m_isRepeatOffDisabled = false;
};
