#include "zqHarpMidiPlayer.h"

static constexpr unsigned char NoteOff = 0x80;
static constexpr unsigned char NoteOn = 0x90;
static constexpr unsigned char ProgramChange = 0xC0;
static constexpr unsigned char Velocity = 90;

zqHarpMidiPlayer::zqHarpMidiPlayer(zqMidiOutput* output, QObject* parent)
    : QObject(parent)
    , m_output(output)
{
    m_output->setParent(this);
    m_output->setChannel(0);
    connect(m_output, &zqMidiOutput::portAboutToClose, this, &zqHarpMidiPlayer::stop);
}

zqHarpMidiPlayer::~zqHarpMidiPlayer()
{
    m_output->closePort();
}

void zqHarpMidiPlayer::setMidiOutPort(int id)
{
    m_output->closePort();
    if (id >= 0 && m_output->openPort(id))
        setInstrument(m_instrument);
}

void zqHarpMidiPlayer::setInstrument(int instrument)
{
    m_instrument = instrument;
    m_output->sendMessage({ProgramChange, static_cast<unsigned char>(instrument & 0x7F)});
}

void zqHarpMidiPlayer::play(uint8_t note, bool enabled)
{
    const QMutexLocker lock(&m_mutex);
    if (enabled)
        m_soundingNotes.insert(note);
    else if (!m_soundingNotes.remove(note))
        return;
    m_output->sendMessage({enabled ? NoteOn : NoteOff, note, Velocity});
}

void zqHarpMidiPlayer::stop()
{
    m_mutex.lock();
    const QSet<uint8_t> notes = m_soundingNotes;
    m_mutex.unlock();
    for (uint8_t note : notes)
        play(note, false);
}
