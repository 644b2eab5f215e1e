#include "zqFluidSynthPlayer.h"

#include "LateLibrary.h"
#include "zqTools.h"

#include <QFile>

#include <fluidsynth.h>
#include <qqml.h>

#include <memory>

namespace {
/// What is used of the synthesizer's library.
struct FluidSynth : LateLibrary
{
    FluidSynth()
        : LateLibrary("libfluidsynth-late.so")
    {
    }

    LATE_FUNCTION(delete_fluid_settings);
    LATE_FUNCTION(delete_fluid_synth);
    LATE_FUNCTION(delete_fluid_audio_driver);
    LATE_FUNCTION(fluid_set_log_function);
    LATE_FUNCTION(new_fluid_settings);
    LATE_FUNCTION(fluid_settings_setnum);
    LATE_FUNCTION(fluid_settings_setint);
    LATE_FUNCTION(fluid_settings_setstr);
    LATE_FUNCTION(new_fluid_synth);
    LATE_FUNCTION(new_fluid_audio_driver);
    LATE_FUNCTION(fluid_synth_all_sounds_off);
    LATE_FUNCTION(fluid_synth_noteoff);
    LATE_FUNCTION(fluid_synth_noteon);
    LATE_FUNCTION(fluid_synth_sfunload);
    LATE_FUNCTION(fluid_synth_sfload);
    LATE_FUNCTION(fluid_synth_program_select);
};
} // namespace

/// Loads it with the first call.
static const FluidSynth& fluid()
{
    static const FluidSynth library;
    return library;
}

static constexpr int Channel = 0;
static constexpr int Velocity = 100;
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
    struct Delete
    {
        void operator()(fluid_settings_t* settings) const { fluid().delete_fluid_settings(settings); }
        void operator()(fluid_synth_t* synth) const { fluid().delete_fluid_synth(synth); }
        void operator()(fluid_audio_driver_t* driver) const { fluid().delete_fluid_audio_driver(driver); }
    };

    void createSynth();
    void loadInstrument();
    void initSoundFont(const QString& fileName, int program);
    void unloadSoundFont();

    int m_instrument = 0;
    bool m_isInstrumentLoaded = false;
    int m_soundFont = -1; ///< the synthesizer's number for it, -1 for none
    std::unique_ptr<fluid_settings_t, Delete> m_settings;
    std::unique_ptr<fluid_synth_t, Delete> m_synth; ///< null before the first driver
    std::unique_ptr<fluid_audio_driver_t, Delete> m_driver; ///< null while unloaded
};

/// ALSA complains on the terminal when there is no sound card.
static bool isWorthTrying(const QByteArray& driver)
{
    return driver != "alsa" || QFile::exists("/dev/snd");
}

void zqFluidSynthPlayer::Worker::createSynth()
{
    if (!fluid().isUsable())
        return;
    // A driver that is missing is no error as long as another one plays, and empty channels are none at all.
    fluid().fluid_set_log_function(
        FLUID_ERR, [](int, const char* message, void*) { qDebug() << "fluidsynth:" << message; }, nullptr);
    fluid().fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    fluid().fluid_set_log_function(FLUID_INFO, nullptr, nullptr);

    m_settings.reset(fluid().new_fluid_settings());
    fluid().fluid_settings_setnum(m_settings.get(), "synth.gain", Gain);
    fluid().fluid_settings_setint(m_settings.get(), "synth.dynamic-sample-loading", true);
    fluid().fluid_settings_setstr(m_settings.get(), "audio.file.name", "/dev/null");
    fluid().fluid_settings_setstr(m_settings.get(), "audio.file.type", "raw");
    m_synth.reset(fluid().new_fluid_synth(m_settings.get()));
    if (!m_synth)
        qWarning() << "Can't initialize " << m_synth.get();
}

void zqFluidSynthPlayer::Worker::loadDriver()
{
    unloadDriver();
    if (!m_synth)
        createSynth();
    if (!m_synth)
        return;
    // Before the first note, which would wait for it.
    loadInstrument();
    for (const char* driver : Drivers) {
        if (m_driver)
            break;
        if (isWorthTrying(driver)
            && fluid().fluid_settings_setstr(m_settings.get(), "audio.driver", driver) == FLUID_OK)
            m_driver.reset(fluid().new_fluid_audio_driver(m_settings.get(), m_synth.get()));
    }
    qDebug() << "Fluidsynth driver is loaded" << bool(m_driver);
}

void zqFluidSynthPlayer::Worker::unloadDriver()
{
    // The next driver would play what is dying away now.
    if (m_driver)
        fluid().fluid_synth_all_sounds_off(m_synth.get(), Channel);
    m_driver.reset();
}

void zqFluidSynthPlayer::Worker::setInstrument(int instrument)
{
    m_instrument = instrument;
    m_isInstrumentLoaded = false;
    if (m_driver)
        loadInstrument();
}

void zqFluidSynthPlayer::Worker::play(uint8_t note, bool enabled)
{
    if (!m_driver)
        return;
    // A release fails when the note has died away by itself.
    if (!enabled)
        fluid().fluid_synth_noteoff(m_synth.get(), Channel, note);
    else if (const int result = fluid().fluid_synth_noteon(m_synth.get(), Channel, note, Velocity); result != FLUID_OK)
        qWarning() << "play"
                   << "res: " << result << "error";
}

/// Once for each choice, also when it fails.
void zqFluidSynthPlayer::Worker::loadInstrument()
{
    if (m_isInstrumentLoaded)
        return;
    m_isInstrumentLoaded = true;
    if (m_instrument >= 0 && m_instrument < int(std::size(Instruments)))
        initSoundFont(Instruments[m_instrument].soundFont, Instruments[m_instrument].program);
    else
        unloadSoundFont();
}

void zqFluidSynthPlayer::Worker::unloadSoundFont()
{
    if (m_soundFont != -1 && fluid().fluid_synth_sfunload(m_synth.get(), m_soundFont, true) != FLUID_OK)
        qWarning() << "Can't unload sf " << m_soundFont;
    m_soundFont = -1;
}

void zqFluidSynthPlayer::Worker::initSoundFont(const QString& fileName, int program)
{
    qDebug() << "initSoundFont" << fileName << program;
    // Whatever happens next, the instrument before must not play on under this one's name.
    unloadSoundFont();
    const QString path = zqTools::resourceDir() + "/soundfonts/" + fileName;
    if (!QFile::exists(path)) {
        qWarning() << "Sound font doesn't exist" << path;
        return;
    }
    m_soundFont = fluid().fluid_synth_sfload(m_synth.get(), QFile::encodeName(path), false);
    if (m_soundFont == FLUID_FAILED) {
        m_soundFont = -1;
        qWarning() << "Can't init soundfont" << path;
        return;
    }
    const int result = fluid().fluid_synth_program_select(m_synth.get(), Channel, m_soundFont, 0, program);
    if (result != FLUID_OK)
        qWarning() << "fluid_synth_program_change error " << result;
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
