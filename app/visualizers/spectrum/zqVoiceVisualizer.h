#pragma once

#include "zqFigure.h"
#include "zqFilterColorFade.h"

/// The wave of the sound as a string and its mirror image, held at their ends, in colours that drift with the music.
class zqVoiceVisualizer : public zqFigure
{
public:
    zqVoiceVisualizer();

    QString visualizerName() const override { return "Voice"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    void drawString(float side);

    static constexpr int Samples = 735; ///< half a sound block

    std::array<float, Samples> m_wave{}; ///< both channels together, -0.25 to 0.25
    zqFilterColorFade m_fade{false};
    zqAnimatedAngle m_swing{0, 0.08f, 1}; ///< of the string in silence
};
