#pragma once

#include "zqMidiVisualizer.h"
#include "zqNoiseField.h"

/// Rings that are born at their notes' places, grow and rise; released ones fray as they fade.
class zqMidiCirclesVisualizer : public zqMidiVisualizer
{
public:
    zqMidiCirclesVisualizer();

protected:
    void drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst) override;

private:
    void drawRing(const zqMidiNoteRecord& note, float light);

    /// What moves the rings' threads, and darkens them.
    zqNoiseField m_noiseX{13, 15, 0.12f, true, 2};
    zqNoiseField m_noiseY{11, 17, 0.12f, true, 2};
};
