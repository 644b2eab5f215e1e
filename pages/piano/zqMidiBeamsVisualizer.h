#pragma once

#include "zqMidiVisualizer.h"

/// A sparkling beam for every held note, brighter when it was struck harder.
class zqMidiBeamsVisualizer : public zqMidiVisualizer
{
public:
    zqMidiBeamsVisualizer();

protected:
    void drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst) override;
};
