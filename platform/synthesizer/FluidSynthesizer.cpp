#include "Synthesizer.h"

#include <fluidsynth.h>

static constexpr int Channel = 0;
static constexpr int Velocity = 100;

namespace {
class FluidSynthesizer : public Synthesizer
{
public:
    FluidSynthesizer(double gain, Log log)
    {
        // A driver that is missing is no error as long as another one plays, and empty channels are none at all.
        fluid_set_log_function(
            FLUID_ERR, [](int, const char* message, void* log) { reinterpret_cast<Log>(log)(message); },
            reinterpret_cast<void*>(log));
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        fluid_set_log_function(FLUID_INFO, nullptr, nullptr);

        m_settings.reset(new_fluid_settings());
        fluid_settings_setnum(m_settings.get(), "synth.gain", gain);
        fluid_settings_setint(m_settings.get(), "synth.dynamic-sample-loading", true);
        fluid_settings_setstr(m_settings.get(), "audio.file.name", "/dev/null");
        fluid_settings_setstr(m_settings.get(), "audio.file.type", "raw");
        m_synth.reset(new_fluid_synth(m_settings.get()));
    }
    bool isUsable() const { return bool(m_synth); }

    bool openOutput(const char* driver) override
    {
        closeOutput();
        if (fluid_settings_setstr(m_settings.get(), "audio.driver", driver) == FLUID_OK)
            m_driver.reset(new_fluid_audio_driver(m_settings.get(), m_synth.get()));
        return isOutputOpen();
    }

    void closeOutput() override
    {
        // The next driver would play what is dying away now.
        if (m_driver)
            fluid_synth_all_sounds_off(m_synth.get(), Channel);
        m_driver.reset();
    }

    bool isOutputOpen() const override { return bool(m_driver); }

    bool loadInstrument(const char* soundFont, int program) override
    {
        unloadInstrument();
        m_soundFont = fluid_synth_sfload(m_synth.get(), soundFont, false);
        return m_soundFont != FLUID_FAILED
            && fluid_synth_program_select(m_synth.get(), Channel, m_soundFont, 0, program) == FLUID_OK;
    }

    void unloadInstrument() override
    {
        if (m_soundFont != FLUID_FAILED)
            fluid_synth_sfunload(m_synth.get(), m_soundFont, true);
        m_soundFont = FLUID_FAILED;
    }

    bool startNote(int note) override { return fluid_synth_noteon(m_synth.get(), Channel, note, Velocity) == FLUID_OK; }
    /// It fails when the note has died away by itself.
    void releaseNote(int note) override { fluid_synth_noteoff(m_synth.get(), Channel, note); }

private:
    struct Delete
    {
        void operator()(fluid_settings_t* settings) const { delete_fluid_settings(settings); }
        void operator()(fluid_synth_t* synth) const { delete_fluid_synth(synth); }
        void operator()(fluid_audio_driver_t* driver) const { delete_fluid_audio_driver(driver); }
    };

    std::unique_ptr<fluid_settings_t, Delete> m_settings;
    std::unique_ptr<fluid_synth_t, Delete> m_synth;
    std::unique_ptr<fluid_audio_driver_t, Delete> m_driver; ///< null while closed
    int m_soundFont = FLUID_FAILED; ///< the library's number for it
};
} // namespace

extern "C" Synthesizer* createSynthesizer(double gain, Synthesizer::Log log)
{
    auto synthesizer = std::make_unique<FluidSynthesizer>(gain, log);
    return synthesizer->isUsable() ? synthesizer.release() : nullptr;
}
