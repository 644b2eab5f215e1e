#pragma once

#include "zqAnimationSequenceBezier.h"
#include "zqMidiVisualizer.h"

/// Notes that wander from right to left over a staff, or over a dark wall.
class zqMidiStaffVisualizer : public zqMidiVisualizer
{
public:
    enum Kind
    {
        Staff = 1, ///< with its five lines and a treble clef
        Notes = 2 ///< heads alone
    };
    explicit zqMidiStaffVisualizer(Kind kind);

    void prepare() override;

protected:
    void drawNotes(const std::vector<zqMidiNoteRecord>& newestFirst) override;

private:
    void drawClef();
    void drawHead(const zqMidiNoteRecord& note);
    void drawLines();

    bool m_hasStaff;
    float m_seconds; ///< that a note is seen
    size_t m_maxNotes;
    zqAnimationSequenceBezier m_clef;
};
