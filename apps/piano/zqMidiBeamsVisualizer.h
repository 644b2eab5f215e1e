#pragma once

#include "zqMidiVisualizer.h"

/// A steady beam for every held note, stronger when it was struck harder.
class zqMidiBeamsVisualizer : public zqMidiVisualizer
{
public:
    zqMidiBeamsVisualizer();

protected:
    void drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst) override;

private:
    void drawBeam(const zqMidiNoteRecord& note);
};
