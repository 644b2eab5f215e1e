#include "visualizerTable.h"

#include "zq2dSpaceVisualizer.h"
#include "zq2dSymmetryVisualizer.h"
#include "zq3dAutoDrawVisualizer.h"
#include "zq3dChaosVisualizer.h"
#include "zq3dCircleArcVisualizer.h"
#include "zq3dCornersVisualizer.h"
#include "zq3dCubeVisualizer.h"
#include "zq3dRailVisualizer.h"
#include "zq3dRibbonVisualizer.h"
#include "zq3dSphereDancingAVisualizer.h"
#include "zq3dSpiralsVisualizer.h"
#include "zq3dTunnelVisualizer.h"
#include "zq3dVortexVisualizer.h"
#include "zq3dWaveVisualizer.h"
#include "zqAtomicVisualizer.h"
#include "zqBeamCrossedLinesVisualizer.h"
#include "zqBeamRosaceVisualizer.h"
#include "zqBeamSnakeVisualizer.h"
#include "zqBlackHoleVisualizer.h"
#include "zqBubblesVisualizer.h"
#include "zqDanceFloorVisualizer.h"
#include "zqDiscVisualizer.h"
#include "zqEchoElipseVisualizer.h"
#include "zqFlyingStarsVisualizer.h"
#include "zqFractal4Visualizer.h"
#include "zqHaloVisualizer.h"
#include "zqHypnoticLinesVisualizer.h"
#include "zqIncalVisualizer.h"
#include "zqInscribedTrianglesVisualizer.h"
#include "zqLissajousVisualizer.h"
#include "zqLogoTavrinVisualizer.h"
#include "zqLotusVisualizer.h"
#include "zqOscilloscopeVisualizer.h"
#include "zqParticleVisualizer.h"
#include "zqPendulumsVisualizer.h"
#include "zqPlasmaBallVisualizer.h"
#include "zqPod2Visualizer.h"
#include "zqPodVisualizer.h"
#include "zqPolygonVisualizer.h"
#include "zqRotCirclesVisualizer.h"
#include "zqSpectrum3dOneVisualizer.h"
#include "zqSpectrumBandVisualizer.h"
#include "zqSpectrumCircleVisualizer.h"
#include "zqSpectrumMountainVisualizer.h"
#include "zqSpinningArcsVisualizer.h"
#include "zqSpiralTunnelVisualizer.h"
#include "zqStellarSphereVisualizer.h"
#include "zqStreamVisualizer.h"
#include "zqStructureVisualizer.h"
#include "zqSunshineVisualizer.h"
#include "zqSuperPolartryVisualizer.h"
#include "zqSuperSymmetryVisualizer.h"
#include "zqSwirlySphereVisualizer.h"
#include "zqSymmetryVisualizer.h"
#include "zqSymmetryVisualizer5.h"
#include "zqSynesthesiaVisualizer3.h"
#include "zqTerraVisualizer.h"
#include "zqTunerBasicVisualizer.h"
#include "zqVoiceVisualizer.h"
#include "zqWaveCirclesVisualizer.h"
#include "zqWormVisualizer.h"
#include "zqXmasTreeVisualizer.h"

using AutoDraw = zq3dAutoDrawVisualizer;
using Chaos = zq3dChaosVisualizer;
using Net = zq2dSpaceVisualizer;
using Particles = zqParticleVisualizer;
using Pendulums = zqPendulumsVisualizer;
using Polygon = zqPolygonVisualizer;
using SpectrumBand = zqSpectrumBandVisualizer;
using Symmetry = zq2dSymmetryVisualizer;
using Terra = zqTerraVisualizer;

namespace {
/// A visualizer with settings and a name of its own.
template <class Base> class Variant : public Base
{
public:
    template <class... Arguments>
    explicit Variant(const char* name, Arguments... arguments)
        : Base(arguments...)
        , m_name(name)
    {
    }
    QString visualizerName() const override { return m_name; }

private:
    const char* m_name;
};
} // namespace

std::vector<zqVisualizer*> createVisualizers()
{
    // One line each. `build/bin/look --icons pages/visualizers/icons` draws the icon.
    return {
        new zq3dCircleArcVisualizer,
        new zqLissajousVisualizer,
        new zqOscilloscopeVisualizer,
        new zqSpectrumCircleVisualizer,
        new Variant<AutoDraw>("Auto Draw 1", AutoDraw::ThreePens),
        new Variant<AutoDraw>("Auto Draw 2", AutoDraw::TwoPens),
        new Variant<AutoDraw>("Auto Draw 3", AutoDraw::OneAngle),
        new Variant<Symmetry>("Symmetry 1", Symmetry::Settings{3, false, 30, 0.07f}),
        new Variant<Symmetry>("Symmetry 2", Symmetry::Settings{4, false, 30, 0.065f}),
        new Variant<Symmetry>("Symmetry 3", Symmetry::Settings{5, true, 180, 0.06f}),
        new Variant<Symmetry>("Symmetry 4", Symmetry::Settings{6, true, 180, 0.06f}),
        new zq3dRailVisualizer,
        new zq3dRibbonVisualizer,
        new zq3dSphereDancingAVisualizer,
        new zq3dSpiralsVisualizer,
        new zqFlyingStarsVisualizer,
        new zqInscribedTrianglesVisualizer,
        new zq3dTunnelVisualizer,
        new zqBlackHoleVisualizer,
        new Variant<Chaos>("Chaos 1", Chaos::Spirals),
        new Variant<Chaos>("Chaos 2", Chaos::Leaves),
        new Variant<Chaos>("Chaos 3", Chaos::FoldedLeaves),
        new zq3dCornersVisualizer,
        new zqIncalVisualizer,
        new zqLotusVisualizer,
        new zqStellarSphereVisualizer,
        new zq3dVortexVisualizer,
        new zq3dWaveVisualizer,
        new zqAtomicVisualizer,
        new zqSunshineVisualizer,
        new zqWaveCirclesVisualizer,
        new zqBeamCrossedLinesVisualizer,
        new zqBeamRosaceVisualizer,
        new zqBeamSnakeVisualizer,
        new Variant<SpectrumBand>("Spectrum 1", SpectrumBand::Settings{6, 0.2f, true, false}),
        new Variant<SpectrumBand>("Spectrum 2", SpectrumBand::Settings{8, 0.2f, false, false}),
        new Variant<SpectrumBand>("Spectrum 3", SpectrumBand::Settings{10, 0.6f, true, true}),
        new zqSpectrum3dOneVisualizer,
        new zqSpectrumMountainVisualizer,
        new zqLogoTavrinVisualizer,
        new zqFractal4Visualizer,
        new zqStreamVisualizer,
        new zqVoiceVisualizer,
        new zqTunerBasicVisualizer,
        new Variant<Terra>("Spectrum Wave 1", Terra::AcrossBands),
        new Variant<Terra>("Spectrum Wave 2", Terra::ByHeight),
        new zqSpiralTunnelVisualizer,
        new zqSwirlySphereVisualizer,
        new zqSynesthesiaVisualizer3,
        new zqBubblesVisualizer,
        new zqDanceFloorVisualizer,
        new Variant<Net>("Grid 1", Net::Settings{6, Net::Flower, false}),
        new Variant<Net>("Grid 2", Net::Settings{7, Net::Ripples, true}),
        new zqDiscVisualizer,
        new Variant<Polygon>("Polygon 1", Polygon::Inwards),
        new Variant<Polygon>("Polygon 2", Polygon::Outwards),
        new zqHaloVisualizer,
        new zqPodVisualizer,
        new zqPod2Visualizer,
        new zqXmasTreeVisualizer,
        new zq3dCubeVisualizer,
        new Variant<Pendulums>("Pendulums 1", Pendulums::Star),
        new Variant<Pendulums>("Pendulums 2", Pendulums::Gate),
        new zqHypnoticLinesVisualizer,
        new zqRotCirclesVisualizer,
        new zqEchoElipseVisualizer,
        new zqPlasmaBallVisualizer,
        new zqSpinningArcsVisualizer,
        new zqWormVisualizer,
        new zqStructureVisualizer,
        new zqSuperPolartryVisualizer,
        new zqSuperSymmetryVisualizer,
        new zqSymmetryVisualizer,
        new zqSymmetryVisualizer5,
        new Variant<Particles>("Particles 1", Particles::Tumbling),
        new Variant<Particles>("Particles 2", Particles::Blooming),
    };
}
