#pragma once

#include "zqFigure.h"
#include "zqFilterColorFade.h"

/// The wave of the sound as a string, held at its ends, in colours that drift with the music.
class zqVoiceVisualizer : public zqFigure
{
public:
    zqVoiceVisualizer();

    QString visualizerName() const override { return "Voice"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Samples = 499; ///< the first third of a sound block

    std::array<float, Samples> m_wave{}; ///< both channels together, -0.25 to 0.25
    zqFilterColorFade m_fade{false};
};
