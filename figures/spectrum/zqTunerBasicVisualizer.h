#pragma once

#include "zqFigure.h"
#include "zqPitchTrack.h"

#include <memory>

class zqTextLabel;

/// A tuner: the name of the note that sounds, a needle for how far it is out of tune, and arrows that tell flat from
/// sharp.
class zqTunerBasicVisualizer : public zqFigure
{
public:
    zqTunerBasicVisualizer();
    ~zqTunerBasicVisualizer() override;

    QString visualizerName() const override { return "Tuner"; }
    void prepare() override;
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Notes = 12;

    void drawGauge();
    void drawArrow(float side, unsigned color);
    void drawNames();

    zqPitchTrack m_pitch;
    float m_level = 0; ///< how clearly a note sounds, 0 to 1
    float m_offset = 0; ///< from the note, -0.5 to 0.5 semitones
    int m_note = 0; ///< the last one that was sure, from A on
    float m_shownNote = 0; ///< glides there, 0 to 12
    std::array<std::unique_ptr<zqTextLabel>, Notes> m_names; ///< round the middle
};
