#pragma once

#include "zqBezierPath.h"

#include <QByteArray>
#include <QString>

#include <vector>

class zqRendererOpenlase;

/// A vector animation and its files (".zqva2", ".zqva4" and their enciphered forms).
class zqAnimationSequenceBezier
{
public:
    using Frame = std::vector<zqBezierPath>;
    /// Frames that belong together, both ends included.
    struct FrameRange
    {
        int first = 0;
        int last = 0;
    };
    enum RenderAlgorithm
    {
        BezierStrips = 3,
        LineStrips = 4,
        ChasingLights = 5
    };

    float fps = 60;
    float bpm = 80; ///< the tempo that the animation was made for

    /// Drawing colours, 0xRRGGBB. A point takes the inner or the outer one by its relative position along the path.
    unsigned firstColor = 0xFFFFFF;
    unsigned insideColor = 0xFFFFFF;
    unsigned outsideColor = 0xFFFFFF;
    float rangeStart = 0;
    float rangeEnd = 1;

    /// Whether the name is that of a vector animation; nothing is opened.
    static bool isValid(const QString& path);

    /// False, with a warning and no frames, when the file can't be read or is damaged.
    bool load(const QString& path);
    /// Takes the numbered SVG files of a folder as frames. With `keepPage` every drawing keeps its place on the page,
    /// otherwise each is fitted by itself.
    void loadDir(const QString& dir, const QString& prefix, int maskSize, bool keepPage);
    /// Writes the form ZQVA4; false when the file can't be written.
    [[nodiscard]] bool save4(const QString& path) const;

    const std::vector<Frame>& frames() const { return m_frames; }
    /// One range then spans them all.
    void setFrames(std::vector<Frame> frames);
    const std::vector<FrameRange>& ranges() const { return m_ranges; }
    /// Ranges are limited to the frames that there are.
    void setRanges(std::vector<FrameRange> ranges);
    int renderAlg() const { return m_renderAlg; }
    void setRenderAlg(int algorithm) { m_renderAlg = algorithm; }

    /// Fits all frames together into -1..1, with one factor for both axes.
    void autoscale();
    void scale(float x, float y);
    void move(float dx, float dy);
    /// Drops frames without paths.
    void removeblank();

    void drawFrame(zqRendererOpenlase* renderer, int index);

private:
    void drawBezierStrips(zqRendererOpenlase* renderer, const Frame& frame) const;
    void drawLineStrips(zqRendererOpenlase* renderer, const Frame& frame) const;
    unsigned colorAlong(float position) const;

    std::vector<Frame> m_frames;
    std::vector<FrameRange> m_ranges;
    int m_renderAlg = LineStrips;
};
