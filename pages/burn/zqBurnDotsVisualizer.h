#pragma once

#include "zqRasterBurner.h"

/// Burns a picture dot by dot: the beam stands on each one, and waits dark in the middle between them. The slower speed
/// tells how long it stands on a black dot; greys take less, towards what the faster speed gives.
class zqBurnDotsVisualizer : public zqRasterBurner
{
public:
    QString visualizerName() const override { return "BurnDots"; }

protected:
    void setGrid(const zqBurnGrid& grid) override;
    void rewind() override;
    bool burn(std::vector<OLPoint>& points) override;
    float burntPart() const override;
    float secondsToBurn() const override;
    void preview() override;

private:
    struct Dot
    {
        float x;
        float y;
        int value; ///< as of its cell
    };

    static int dotsOf(const zqBurnGrid& sketch);
    int flashes() const;
    int litPoints(int value) const;

    std::vector<Dot> m_dots; ///< column by column
    zqBurnGrid m_sketch; ///< as many of them as a frame can show
    size_t m_dot = 0;
    int m_spent = 0; ///< points on this dot
};
