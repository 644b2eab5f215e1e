#include "zqFluidSynthPlayer.h"

#include "Synthesizer.h"
#include "zqTools.h"

#include <QFile>

#include <qqml.h>

#include <memory>

static constexpr double Gain = 1; ///< loud, and still clean with both hands on the keys

static constexpr int SynthPatienceMs = 1000; ///< with a sound output that hangs when the program ends

static constexpr struct
{
    const char* name;
    const char* soundFont;
    int program;
} Instruments[] = {
    {QT_TRANSLATE_NOOP("zqFluidSynthPlayer", "Piano"), "Piano.sf2", 0},
    {QT_TRANSLATE_NOOP("zqFluidSynthPlayer", "Laser Piano"), "HarpeLaser.SF2", 127},
    {QT_TRANSLATE_NOOP("zqFluidSynthPlayer", "Synth"), "HarpeLaser.SF2", 126},
};

/// In the order to try. The last one plays to nobody, but in real time: keys and beams still light up.
static constexpr const char* Drivers[] = {"pulseaudio", "alsa", "file"};

/// What happens on the synthesizer's thread.
class zqFluidSynthPlayer::Worker : public QObject
{
public:
    void loadDriver();
    void unloadDriver();
    void setInstrument(int instrument);
    void play(uint8_t note, bool enabled);

private:
    void loadInstrument();
    void initSoundFont(const QString& fileName, int program);

    int m_instrument = 0;
    bool m_isInstrumentLoaded = false;
    std::unique_ptr<Synthesizer> m_synth; ///< null before the first driver
};

/// ALSA complains on the terminal when there is no sound card.
static bool isWorthTrying(const QByteArray& driver)
{
    return driver != "alsa" || QFile::exists("/dev/snd");
}

void zqFluidSynthPlayer::Worker::loadDriver()
{
    unloadDriver();
    if (!m_synth)
        m_synth = Synthesizer::create(Gain, [](const char* line) { qDebug() << "fluidsynth:" << line; });
    if (!m_synth) {
        qWarning() << "Can't initialize " << m_synth.get();
        return;
    }
    // Before the first note, which would wait for it.
    loadInstrument();
    for (const char* driver : Drivers)
        if (isWorthTrying(driver) && m_synth->openOutput(driver))
            break;
    qDebug() << "Fluidsynth driver is loaded" << m_synth->isOutputOpen();
}

void zqFluidSynthPlayer::Worker::unloadDriver()
{
    if (m_synth)
        m_synth->closeOutput();
}

void zqFluidSynthPlayer::Worker::setInstrument(int instrument)
{
    m_instrument = instrument;
    m_isInstrumentLoaded = false;
    if (m_synth && m_synth->isOutputOpen())
        loadInstrument();
}

void zqFluidSynthPlayer::Worker::play(uint8_t note, bool enabled)
{
    if (!m_synth || !m_synth->isOutputOpen())
        return;
    if (!enabled)
        m_synth->releaseNote(note);
    else if (!m_synth->startNote(note))
        qWarning() << "play" << note << "error";
}

/// Once for each choice, also when it fails.
void zqFluidSynthPlayer::Worker::loadInstrument()
{
    if (m_isInstrumentLoaded)
        return;
    m_isInstrumentLoaded = true;
    // Whatever happens next, the instrument before must not play on under this one's name.
    m_synth->unloadInstrument();
    if (m_instrument >= 0 && m_instrument < int(std::size(Instruments)))
        initSoundFont(Instruments[m_instrument].soundFont, Instruments[m_instrument].program);
}

void zqFluidSynthPlayer::Worker::initSoundFont(const QString& fileName, int program)
{
    qDebug() << "initSoundFont" << fileName << program;
    const QString path = zqTools::resourceDir() + "/soundfonts/" + fileName;
    if (!QFile::exists(path))
        qWarning() << "Sound font doesn't exist" << path;
    else if (!m_synth->loadInstrument(QFile::encodeName(path), program))
        qWarning() << "Can't init soundfont" << path;
}

zqFluidSynthPlayer::zqFluidSynthPlayer(QObject* parent)
    : QObject(parent)
    , m_worker(new Worker, "The sound output", SynthPatienceMs)
{
    qmlRegisterAnonymousType<zqFluidSynthPlayer>("Corvane", 1);
    qRegisterMetaType<uint8_t>("uint8_t");
    for (const auto& instrument : Instruments)
        m_instruments.append(tr(instrument.name));
    connect(this, &zqFluidSynthPlayer::instrumentChanged, this,
        [this](int instrument) { m_worker.post([=](Worker* worker) { worker->setInstrument(instrument); }); });
}

zqFluidSynthPlayer::~zqFluidSynthPlayer()
{
    unloadDriver();
}

zqSoundDeviceInfo zqFluidSynthPlayer::availableOutput() const
{
    return {zqSoundDeviceInfo::Stub, tr("Laser Harp")};
}

void zqFluidSynthPlayer::loadDriver()
{
    if (!m_isLoaded.exchange(true))
        m_worker.post([](Worker* worker) { worker->loadDriver(); });
}

void zqFluidSynthPlayer::unloadDriver()
{
    if (!m_isLoaded)
        return;
    stop();
    const QMutexLocker lock(&m_mutex);
    m_isLoaded = false;
    m_soundingNotes.clear();
    m_worker.post([](Worker* worker) { worker->unloadDriver(); });
}

bool zqFluidSynthPlayer::isNotePlaying(uint8_t note) const
{
    const QMutexLocker lock(&m_mutex);
    return m_soundingNotes.contains(note);
}

void zqFluidSynthPlayer::play(uint8_t note, bool enabled)
{
    {
        const QMutexLocker lock(&m_mutex);
        if (!m_isLoaded) {
            qWarning() << "Can't play fluid synth note, driver is not loaded!";
            return;
        }
        const bool wasPlaying = m_soundingNotes.contains(note);
        if (enabled)
            m_soundingNotes.insert(note);
        else
            m_soundingNotes.remove(note);
        if (enabled || wasPlaying)
            m_worker.post([=](Worker* worker) { worker->play(note, enabled); });
    }
    emit notePlayed(note, enabled);
}

void zqFluidSynthPlayer::stop()
{
    QSet<uint8_t> notes;
    {
        const QMutexLocker lock(&m_mutex);
        notes = m_soundingNotes;
    }
    for (uint8_t note : notes)
        play(note, false);
}
