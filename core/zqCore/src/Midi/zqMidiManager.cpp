#include "zqMidiManager.h"

static constexpr float MaxVelocity = 127;

zqMidiManager::zqMidiManager()
{
    qRegisterMetaType<zqMidiNote>("zqMidiNote");
    qRegisterMetaType<zqMidiCCMessage>("zqMidiCCMessage");
    qRegisterMetaType<QList<zqMidiNote>>("QList<zqMidiNote>");
    m_records.reserve(MaxRecords);
    m_clock.start();
}

zqMidiManager* zqMidiManager::getSharedManager()
{
    static zqMidiManager manager;
    return &manager;
}

void zqMidiManager::getNotesPlayed(std::vector<zqMidiNoteRecord>& notes)
{
    QMutexLocker lock(&m_mutex);
    const qint64 now = m_clock.elapsed();
    for (zqMidiNoteRecord& record : m_records) {
        const qint64 end = record.held ? now : record.releaseTime;
        record.age = float(now - record.pressTime) / 1000;
        record.duration = float(end - record.pressTime) / 1000;
        record.releaseAge = record.held ? -1 : float(now - record.releaseTime) / 1000;
    }
    notes = m_records;
}

void zqMidiManager::reset()
{
    QMutexLocker lock(&m_mutex);
    m_records.clear();
    m_clock.restart();
}

void zqMidiManager::addEvent(const zqMidiNote& note)
{
    {
        QMutexLocker lock(&m_mutex);
        const qint64 now = m_clock.elapsed();
        for (zqMidiNoteRecord& record : m_records) {
            if (record.held && record.note == note.note) {
                record.held = false;
                record.releaseTime = now;
                record.releaseAge = 0;
            }
        }
        if (note.on) {
            if (m_records.size() == MaxRecords)
                m_records.pop_back();
            zqMidiNoteRecord record;
            record.note = note.note;
            record.held = true;
            record.velocity = note.velocity / MaxVelocity;
            record.pressTime = now;
            m_records.insert(m_records.begin(), record);
        }
    }
    emit eventAdded(note);
}
