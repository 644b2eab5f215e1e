#pragma once

#include "zqMidiNote.h"

#include <QElapsedTimer>
#include <QMutex>
#include <QObject>

#include <vector>

/// A note that was played, and for how long.
struct zqMidiNoteRecord
{
    int note = 0;
    bool held = false;
    float velocity = 0; ///< 0 to 1
    float duration = 0; ///< seconds it was held, or has been so far
    float age = 0; ///< seconds since the press
    float releaseAge = -1; ///< seconds since the release, -1 while held
    qint64 pressTime = 0; ///< ms on the manager's clock
    qint64 releaseTime = -1; ///< ms on the manager's clock, -1 while held
};

/// The process-wide record of the notes played last, from every MIDI device and the keys on screen. Any thread.
class zqMidiManager : public QObject
{
    Q_OBJECT
public:
    static constexpr int MaxRecords = 64;

    zqMidiManager();
    static zqMidiManager* getSharedManager();

    /// Fills the caller's list, which serves for every frame: at most 64, newest first, their times up to date.
    void getNotesPlayed(std::vector<zqMidiNoteRecord>& notes);
    /// Forgets all notes.
    void reset();

public slots:
    void addEvent(const zqMidiNote& note);

signals:
    void eventAdded(const zqMidiNote& note);

private:
    QMutex m_mutex; ///< guards the records and the clock
    std::vector<zqMidiNoteRecord> m_records;
    QElapsedTimer m_clock;
};
