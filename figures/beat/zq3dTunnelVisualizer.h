#pragma once

#include "zqFlight.h"
#include "zqGliding.h"

/// A flight through a winding tunnel of frames whose sides show how loud it is. The beat bends the tunnel, and new
/// frames come in other sizes.
class zq3dTunnelVisualizer : public zqVantrelVisualizer
{
public:
    zq3dTunnelVisualizer();

    QString visualizerName() const override { return "Tunnel"; }
    void onUpdate(zqSoundData* soundData, float seconds) override;
    void draw() override;

protected:
    void setupNextStepForAnimAndFamily(int anim, int family, int step) override;

private:
    enum Family
    {
        Bends,
        Sizes,
        Depth
    };

    struct Tunnel
    {
        float depth = 1.5f;
    };
    struct Size
    {
        float width = 1.9f;
        float height = 1;
    };
    void chooseSize(bool isWidth);
    void drawFrame(const zqFlight::Ring& ring, const Size& size);

    zqGliding<Tunnel> m_tunnel;
    zqFlight::Path m_path;
    zqFlight m_flight;
    Size m_newSize{1.999f, 1.999f}; ///< of frames that begin now
    std::array<Size, zqFlight::Rings> m_sizes;
    float m_level = 0; ///< 0 to 1
};
