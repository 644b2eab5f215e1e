#pragma once

#include "zqMidiVisualizer.h"

/// Notes that fly into the depth: each is a block of light, as long as it was held during the last second.
class zqMidi3dVisualizer : public zqMidiVisualizer
{
protected:
    explicit zqMidi3dVisualizer(const QString& name);

    /// A corner of a block is a sum of these, 0 is the near one at the outer side and the bottom.
    enum Corner
    {
        Inner = 1, ///< towards the middle of the picture, from left or right
        Upper = 2,
        Far = 4,
        Dark = 8 ///< the beam goes there without light
    };
    struct Block
    {
        float outerX = 0;
        float innerX = 0;
        float lowerY = 0;
        float upperY = 0;
        unsigned color = 0;
    };
    virtual Block blockOf(const zqMidiNoteRecord& note) const = 0;
    /// The way of the beam round every block.
    std::vector<int> m_path;
    /// The same with fewer edges, for chords that would flicker otherwise; empty when there is no need.
    std::vector<int> m_shortPath;

private:
    void drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst) override;
    void drawBlock(const zqMidiNoteRecord& note, const std::vector<int>& path);

    float m_room = 0; ///< way of the beam that the frame has left for blocks, in laser units
};

/// A grid of square shafts: a column for each pitch class, a row for each octave.
class zqMidi3dCubesVisualizer : public zqMidi3dVisualizer
{
public:
    zqMidi3dCubesVisualizer();

private:
    Block blockOf(const zqMidiNoteRecord& note) const override;
};

/// A slab for each pitch class, as high as the key was struck hard.
class zqMidi3dSlatesVisualizer : public zqMidi3dVisualizer
{
public:
    zqMidi3dSlatesVisualizer();

private:
    Block blockOf(const zqMidiNoteRecord& note) const override;
};
