#pragma once

#include <QObject>

/// While a page holds the output, nothing of the program comes between what it draws and the laser: the controls of the
/// sound input are hidden, the sound-level gate rests, and effects are blocked. Giving back undoes exactly what was
/// taken; what the user chose meanwhile stays.
class zqOutputHold : public QObject
{
public:
    /// One bit each, to leave some out.
    enum Part
    {
        SoundInput = 1,
        SoundGate = 2,
        Effects = 4,
        All = SoundInput | SoundGate | Effects
    };

    explicit zqOutputHold(int parts = All)
        : m_parts(parts)
    {
    }
    ~zqOutputHold() override { giveBack(); }

    /// Both may be called again: only the first call counts.
    void take() { set(true); }
    void giveBack() { set(false); }
    bool isTaken() const { return m_isTaken; }

private:
    void set(bool isTaken);

    const int m_parts;
    bool m_isTaken = false;
};
