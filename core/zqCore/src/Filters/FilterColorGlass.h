#pragma once

#include "zqBeamPainter.h"

#include <vector>

/// Glass: a stained window of uneven panes around the middle, dark lead between them; beats turn it by a notch.
/// Mosaic: rings of small tiles that turn against each other; beats lay some of them anew.
class FilterColorGlass : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorGlass(bool mosaic);
    QString name() const override { return m_isMosaic ? tr("Colorize Mosaic") : tr("Colorize Glass"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    struct Pane
    {
        float end = 1; ///< turns, the next pane's start
        zqRgb color;
    };
    using Ring = std::vector<Pane>;

    static Ring cutRing(int panes);
    zqRgb drawColor() const;
    void relay(float share);

    bool m_isMosaic;
    std::vector<Ring> m_rings;
    float m_turn = 0; ///< turns
    float m_notches = 0; ///< turns still to go
};
