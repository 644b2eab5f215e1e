#include "visualizerTable.h"

#include "zq3dCircleArcVisualizer.h"
#include "zqLissajousVisualizer.h"
#include "zqOscilloscopeVisualizer.h"
#include "zqSpectrumCircleVisualizer.h"

using Maker = zqVisualizer* (*)();

template <class Visualizer> static zqVisualizer* make()
{
    return new Visualizer;
}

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

// One line a visualizer. `build/bin/look --icons apps/visualizers/icons` draws its icon.
static constexpr Maker Makers[] = {
    make<zq3dCircleArcVisualizer>,
    make<zqLissajousVisualizer>,
    make<zqOscilloscopeVisualizer>,
    make<zqSpectrumCircleVisualizer>,
};

std::vector<zqVisualizer*> createVisualizers()
{
    std::vector<zqVisualizer*> visualizers;
    for (const Maker maker : Makers)
        visualizers.push_back(maker());
    return visualizers;
}
