#pragma once

#include "zqFigure.h"
#include "zqMidiManager.h"

/// Base of the visualizers that show the notes played last. They follow the record of notes alone, so they play without
/// any sound input, too.
class zqMidiVisualizer : public zqFigure
{
public:
    QString visualizerName() const override { return m_name; }
    void draw() override;

protected:
    explicit zqMidiVisualizer(const QString& name);

    virtual void drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst) = 0;

    /// The pitch class has a place from left to right, C at -1, and a hue, where C is red.
    static float getX(int note);
    static float getY(int note);
    static float getHue(int note); ///< degrees
    /// Brighter for a harder stroke.
    static unsigned getColor(int note, float velocity);

private:
    QString m_name;
    std::vector<zqMidiNoteRecord> m_notes;
};
