#pragma once

#include "zqElasticLine.h"
#include "zqFigure.h"
#include "zqSelector.h"

/// Whips that the music cracks, eight times round a ring that opens with the bass; the style of the music colours them.
class zqSymmetryVisualizer5 : public zqFigure
{
public:
    zqSymmetryVisualizer5();

    QString visualizerName() const override { return "Symmetry 5"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    void crack();
    Vertex vertexAt(int whip, float way, int copy) const;

    static constexpr int Whips = 3;
    std::array<zqElasticLine, Whips> m_whips{zqElasticLine({}), zqElasticLine({}), zqElasticLine({})};
    zqSelector m_rootSelector;
    zqSelector m_tipSelector;
    float m_rootHue = 0; ///< degrees
    float m_tipHue = 0;
    float m_rootSaturation = 0;
    float m_ring = 0; ///< radius
    float m_size = 1;
    zqAnimatedAngle m_turn{0, 0.005f, -1};
};
