#pragma once

#include "zqBeamPainter.h"

#include <array>

/// Panel: on a beat a new colour drops onto a canvas of panels and spreads from there over the whole picture.
/// Crumble: tile by tile, from the top, one colour breaks away and the next one glows up behind it.
class FilterColorPanels : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorPanels(bool crumble);
    QString name() const override { return m_isCrumbling ? tr("Colorize Crumble") : tr("Colorize Panel"); }
    bool isMusicAware() const override { return !m_isCrumbling; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    static constexpr int Side = 10; ///< panels a row

    struct Drop
    {
        int column = 0;
        int row = 0;
        float reach = 2 * Side; ///< panels around the first one
        float hue = 0;
    };

    void drop();
    void breakAgain();
    zqRgb panelColor(int column, int row) const;
    zqRgb crumbColor(int column, int row) const;

    bool m_isCrumbling;
    float m_hue = 0; ///< turns, of the newest colour
    std::array<Drop, 6> m_drops; ///< newest first
    float m_sinceDrop = 0; ///< seconds
    float m_progress = 0; ///< of the crumbling, 0 to 1
    std::array<float, Side * Side> m_order{}; ///< when a tile breaks, 0 to 1
};
