#include "zqFluidSynthPlayer.h"

#include "zqTools.h"

#include <QFile>

#include <fluidsynth.h>
#include <qqml.h>

static constexpr int Channel = 0;
static constexpr int Velocity = 100;
static constexpr double Gain = 1; ///< loud, and still clean with both hands on the keys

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

void zqFluidSynthPlayer::Delete::operator()(_fluid_hashtable_t* settings) const
{
    delete_fluid_settings(settings);
}

void zqFluidSynthPlayer::Delete::operator()(_fluid_synth_t* synth) const
{
    delete_fluid_synth(synth);
}

void zqFluidSynthPlayer::Delete::operator()(_fluid_audio_driver_t* driver) const
{
    delete_fluid_audio_driver(driver);
}

/// ALSA complains on the terminal when there is no sound card.
static bool isWorthTrying(const QByteArray& driver)
{
    return driver != "alsa" || QFile::exists("/dev/snd");
}

zqFluidSynthPlayer::zqFluidSynthPlayer(QObject* parent)
    : QObject(parent)
{
    qmlRegisterAnonymousType<zqFluidSynthPlayer>("Corvane", 1);
    qRegisterMetaType<uint8_t>("uint8_t");
    for (const auto& instrument : Instruments)
        m_instruments.append(tr(instrument.name));
    connect(this, &zqFluidSynthPlayer::instrumentChanged, this, [this] { m_isInstrumentLoaded = false; });
}

void zqFluidSynthPlayer::createSynth()
{
    // A driver that is missing is no error as long as another one plays, and empty channels are none at all.
    fluid_set_log_function(
        FLUID_ERR, [](int, const char* message, void*) { qDebug() << "fluidsynth:" << message; }, nullptr);
    fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    fluid_set_log_function(FLUID_INFO, nullptr, nullptr);

    m_settings.reset(new_fluid_settings());
    fluid_settings_setnum(m_settings.get(), "synth.gain", Gain);
    fluid_settings_setint(m_settings.get(), "synth.dynamic-sample-loading", true);
    fluid_settings_setstr(m_settings.get(), "audio.file.name", "/dev/null");
    fluid_settings_setstr(m_settings.get(), "audio.file.type", "raw");
    m_synth.reset(new_fluid_synth(m_settings.get()));
    if (!m_synth)
        qWarning() << "Can't initialize " << m_synth.get();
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
    unloadDriver();
    if (!m_synth)
        createSynth();
    if (!m_synth)
        return;
    for (const char* driver : Drivers) {
        if (m_driver)
            break;
        if (isWorthTrying(driver) && fluid_settings_setstr(m_settings.get(), "audio.driver", driver) == FLUID_OK)
            m_driver.reset(new_fluid_audio_driver(m_settings.get(), m_synth.get()));
    }
    qDebug() << "Fluidsynth driver is loaded" << bool(m_driver);
}

void zqFluidSynthPlayer::unloadDriver()
{
    if (!m_driver)
        return;
    stop();
    m_driver.reset();
    qDebug() << "Fluidsynth driver is unloaded";
}

void zqFluidSynthPlayer::play(uint8_t note, bool enabled)
{
    qDebug() << "zqFluidSynthPlayer::play" << int(note) << enabled;
    if (!m_driver) {
        qWarning() << "Can't play fluid synth note, driver is not loaded!";
        return;
    }
    loadInstrument();

    int result = FLUID_OK;
    if (enabled) {
        result = fluid_synth_noteon(m_synth.get(), Channel, note, Velocity);
        if (result == FLUID_OK)
            m_soundingNotes.insert(note);
    } else if (m_soundingNotes.remove(note)) {
        // Fails when the note has died away by itself.
        fluid_synth_noteoff(m_synth.get(), Channel, note);
    }
    if (result != FLUID_OK)
        qWarning() << "play"
                   << "res: " << result << "error";
    emit notePlayed(note, enabled);
}

void zqFluidSynthPlayer::stop()
{
    const QSet<uint8_t> notes = m_soundingNotes;
    for (uint8_t note : notes)
        play(note, false);
}

/// Once for each choice, also when it fails.
void zqFluidSynthPlayer::loadInstrument()
{
    if (m_isInstrumentLoaded)
        return;
    m_isInstrumentLoaded = true;
    const int index = get_instrument();
    if (index >= 0 && index < int(std::size(Instruments)))
        initSoundFont(Instruments[index].soundFont, Instruments[index].program);
    else
        unloadSoundFont();
}

void zqFluidSynthPlayer::unloadSoundFont()
{
    if (m_soundFont != -1 && fluid_synth_sfunload(m_synth.get(), m_soundFont, true) != FLUID_OK)
        qWarning() << "Can't unload sf " << m_soundFont;
    m_soundFont = -1;
}

bool zqFluidSynthPlayer::initSoundFont(const QString& fileName, int program)
{
    qDebug() << "initSoundFont" << fileName << program;
    // Whatever happens next, the instrument before must not play on under this one's name.
    unloadSoundFont();
    const QString path = zqTools::resourceDir() + "/soundfonts/" + fileName;
    if (!QFile::exists(path)) {
        qWarning() << "Sound font doesn't exist" << path;
        return false;
    }
    m_soundFont = fluid_synth_sfload(m_synth.get(), QFile::encodeName(path), false);
    if (m_soundFont == FLUID_FAILED) {
        m_soundFont = -1;
        qWarning() << "Can't init soundfont" << path;
        return false;
    }
    const int result = fluid_synth_program_select(m_synth.get(), Channel, m_soundFont, 0, program);
    if (result != FLUID_OK)
        qWarning() << "fluid_synth_program_change error " << result;
    return true;
}
