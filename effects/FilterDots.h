#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// Counts the steps of the beam: a point each, or several together where they lie closer than the beam is wide.
class zqBeamSteps
{
public:
    /// Takes the next point. Tells whether a step begins with it.
    bool isNext(const zqVertex& point);

private:
    float m_x = 0;
    float m_y = 0;
    bool m_isDense = false; ///< the points of this stroke
    float m_way = 0; ///< since the last step in such a stroke, laser units
};

/// Counts the steps along the beam into lit dots or dashes and gaps. Two points of each gap lie on one another, so
/// that the beam has time to go dark.
class zqDotCycle
{
public:
    explicit zqDotCycle(bool dashes)
        : m_isDashes(dashes)
    {
    }
    /// With each picture, so that the dots stay where they are while it does.
    void startAgain() { *this = zqDotCycle(m_isDashes); }
    /// Takes the next point, and may move it back. Tells whether it is lit.
    bool step(zqVertex& point);

private:
    zqBeamSteps m_steps;
    bool m_isDashes; ///< of random lengths
    bool m_isLit = true;
    int m_gap = 0; ///< steps since the last lit one
    float m_lastX = 0;
    float m_lastY = 0;
};

/// Leaves only dots or dashes of each stroke.
class FilterDots : public zqFilter
{
public:
    explicit FilterDots(bool dashes)
        : m_isDashes(dashes)
        , m_dots(dashes)
    {
    }
    void beginPass() override { m_dots.startAgain(); }
    void process(zqVertex& point) override;
    QString name() const override { return m_isDashes ? tr("Dashes") : tr("Dots"); }

private:
    bool m_isDashes;
    zqDotCycle m_dots;
};

/// Dots or dashes in the colour of the picture, with its opposite between them.
class FilterDotsBright : public zqFilter
{
public:
    explicit FilterDotsBright(bool dashes)
        : m_isDashes(dashes)
        , m_dots(dashes)
    {
    }
    void beginPass() override { m_dots.startAgain(); }
    void process(zqVertex& point) override;
    QString name() const override { return m_isDashes ? tr("Dashes Bright") : tr("Dots Bright"); }

private:
    bool m_isDashes;
    zqDotCycle m_dots;
};

/// Sets dots of one slowly changing colour, or of white, onto the strokes.
class FilterDotsColor : public zqFilter
{
public:
    explicit FilterDotsColor(bool white)
        : m_isWhite(white)
    {
    }
    void beginPass() override { m_dots.startAgain(); }
    void process(zqVertex& point) override;
    QString name() const override { return m_isWhite ? tr("Dots White") : tr("Dots Color"); }

private:
    bool m_isWhite;
    zqDotCycle m_dots{false};
    zqFilterMath::FramePulse m_hue{1.0f / 12, 0};
};

/// Marks that crawl along every stroke with the beat: in the opposite colour (A), or dark and sixteen times as fast
/// (B).
class FilterDots2 : public zqMusicFilter
{
public:
    explicit FilterDots2(bool variantB);
    void beginPass() override;
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Dots Pulse B") : tr("Dots Pulse A"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    void takeStep(bool isLit);
    void mark(zqVertex& point) const;

    bool m_isB;
    zqBeamSteps m_beamSteps;
    zqFilterMath::FramePulse m_step{1, 0};
    zqFilterMath::FramePulse m_turn{1, 0};
    bool m_isReversed = false;
    int m_place = 0; ///< of the mark among four steps
    int m_run = 0; ///< place in the lit stroke, 0 to 3
    int m_markStepsLeft = 0;
    bool m_isHeld = false; ///< stays where the mark is
    float m_lastX = 0;
    float m_lastY = 0;
};
