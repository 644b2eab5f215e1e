#pragma once

#include "openlase.h"
#include "zqAnimatedAngle.h"
#include "zqTurn.h"
#include "zqVAColors.h"
#include "zqVAData.h"
#include "zqVASpeed.h"

#include <vector>

/// What a figure hears in one frame.
struct zqVAMoment
{
    float level = 1; ///< of the music beside its loudest within a second, 0 to 1
    float beatStep = 0; ///< radians that an angle turns with the beat in a usual frame
    float pace = 1; ///< length of the frame by that of a usual one
    int pitch = 0; ///< what the melody stands on: the loudest bin of the spectrum from 100 to 10,000 Hz
};

/// Takes the lines of a figure.
class zqVAPen
{
public:
    virtual ~zqVAPen() = default;
    virtual void drawLine(const std::vector<OLPoint>& line) = 0;
};

/// Seen from before the picture, where depth 0 keeps its size. The result is flat: the user turns the picture.
zqVec3 inPerspective(const zqVec3& point);

/// What the figures of all generators have in common: angles that turn all the time, with the beat where they are
/// linked to it, sizes that follow the music, and colours. It needs neither music nor laser, so that it can be drawn
/// into a picture, too.
class zqVAFigure
{
public:
    /// The time of a list of beat steps has come: all angles turn the other way from now on.
    void onBeats(int list);

protected:
    static constexpr float QuietestSize = 0.2f;

    explicit zqVAFigure(int angleCount);

    /// Once a frame, before anything below.
    void startFrame(const zqVABaseData& data, const zqVAMoment& moment);
    /// Turns an angle by the way of one frame.
    void turn(zqAnimatedAngle& angle, const zqVASpeed& speed) const;
    /// The size of what the music scales. It never shrinks to a single bright spot.
    float loudness(bool isLinked, float quietest = QuietestSize) const;
    /// The music's level as the user wants it treated, 0 to 1.
    float level() const { return m_level; }
    float pace() const { return m_moment.pace; }
    int pitch() const { return m_moment.pitch; }
    /// `beatHue` is the hue that turns with the beat, in radians; `quietestHue` the one that silence has where the
    /// sound gives it, in turns.
    zqVAColors colors(float beatHue = 0, float quietestHue = 0) const;
    /// About the middle of the picture, by which copy 0 or more is turned.
    float copyAngle(int copy) const;
    int copies() const { return m_data.echoNumber + 1; }
    /// For closed lines that are alike in all copies: tells the effort for those of one copy, as the length of a circle
    /// that takes the beam as long. If a frame has no room for all copies, each line shows a part, which travels along
    /// it.
    void share(int lines, float effort);
    /// The place on a copy's line, 0 to 1, at so much of what it shows.
    float placeAt(int copy, float way) const;
    /// The colour there; a part has a tail that fades.
    unsigned colorAt(const zqVAColors& colors, int copy, float way) const;

    std::vector<zqAnimatedAngle> m_angles;
    std::vector<OLPoint> m_line; ///< room for the line under way

private:
    zqVABaseData m_data;
    zqVAMoment m_moment;
    float m_level = 1;
    float m_shownPart = 1; ///< of each line
    float m_travel = 0; ///< of that part, 0 to 1
};
