#pragma once

#include "zqBurnPath.h"
#include "zqBurner.h"

/// Burns lines. Where they are bright the beam may go slower than where they are dark.
class zqBurnVisualizer : public zqBurner
{
public:
    QString visualizerName() const override { return "Burn"; }

    /// Any thread. `hasTwoSpeeds` lets the brightness choose between both; otherwise the first one holds.
    void setLines(const zqBurnPath::Lines& lines, bool hasTwoSpeeds = false);

private:
    /// A corner of a line, and the way to it from the one before.
    struct Corner
    {
        float x, y;
        float light; ///< brightness, 0 to 1
        float length; ///< of the way
        bool isStart; ///< of a line: the beam comes here in the dark
    };

    void rewind() override;
    bool burn(std::vector<OLPoint>& points) override;
    float burntPart() const override;
    float secondsToBurn() const override;
    void preview() override;

    void jump(std::vector<OLPoint>& points) const;
    void advance();
    float partOfWay() const;
    float speedAt(float light) const;

    std::vector<Corner> m_corners;
    float m_length = 0; ///< of all ways, also the dark ones
    zqBurnPath::Lines m_sketch; ///< as few corners as show the shape
    unsigned m_sketchColor = 0;
    bool m_hasTwoSpeeds = false;
    size_t m_next = 0; ///< corner that the beam goes to
    double m_way = 0; ///< that it has gone since the one before; in a float small steps would get lost
};
