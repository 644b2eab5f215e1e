#include "FilterColorAcid.h"
#include "FilterColorAura.h"
#include "FilterColorGlass.h"
#include "FilterColorScroll.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqHardware.h"
#include "zqHardwareManager.h"
#include "zqLightPainter.h"
#include "zqRendererOpenlase.h"

#include <benchmark/benchmark.h>

#include <cmath>

static constexpr int Fps = 30;

namespace {

class Projector : public zqHardware
{
public:
    explicit Projector(zqHardwareFilter* filter)
    {
        setFilter(filter);
        setActive(true);
    }
    QString id() const override { return {}; }
};

class Projectors : public zqAbstractHardwareManager
{
public:
    int deviceCount() const override { return int(list.size()); }
    zqHardwareList devices() const override { return list; }
    void setConnectedDevicesActive(bool) override { }

    zqHardwareList list;
};

/// Four effects one after the other, as the user's chain runs them.
class FourEffects : public zqFilter
{
public:
    void process(zqVertex& point) override
    {
        m_aura.processFilter(point);
        m_acid.processFilter(point);
        m_glass.processFilter(point);
        m_scroll.processFilter(point);
    }

private:
    FilterColorAura m_aura{true};
    FilterColorAcid m_acid{true};
    FilterColorGlass m_glass{true};
    FilterColorScroll m_scroll{2};
};

/// Three wavy rings: about a thousand points.
void drawRings(zqRendererOpenlase& renderer, float time)
{
    constexpr int Steps = 60;
    for (int ring = 1; ring <= 3; ring++) {
        renderer.begin(OL_LINESTRIP);
        for (int i = 0; i <= Steps; i++) {
            const float angle = float(i) / Steps * 2 * float(M_PI);
            const float radius = 0.2f * float(ring) + 0.05f * std::sin(5 * angle + time);
            renderer.vertex(radius * std::cos(angle), radius * std::sin(angle), 0xff8040);
        }
        renderer.end();
    }
}

} // namespace

/// Draw, resample, effects, the projectors' corrections, pack: a second of it an iteration.
static void secondOfOutput(benchmark::State& state)
{
    zqRendererOpenlase renderer;
    renderer.init();
    renderer.setRenderParamsQuality();

    zqFilterManager filters;
    FourEffects effects;
    if (state.range(0) > 0)
        filters.setGlobalFilter(&effects);

    Projectors projectors;
    for (int i = 0; i < state.range(1); i++)
        projectors.list.push_back(
            std::make_shared<Projector>(i == 0 ? filters.hardwareFilter() : filters.hardwareFilter2()));
    for (zqHardwareFilter* chain : {filters.hardwareFilter(), filters.hardwareFilter2()}) {
        chain->scaleFilter()->setXScale(0.9f);
        chain->shiftFilter()->x = 0.5f;
        chain->setKeystoneX(0.3f);
        chain->deadzone()->setEnabled(true);
    }
    zqHardwareManager hardware(&filters);
    hardware.addHardwareManager(&projectors);
    zqFrameBuffer buffer;
    buffer.setHardwareManager(&hardware);

    zqVertexFrame points(zqFrameBuffer::Capacity);
    std::vector<zqCompressedSample> samples(zqFrameBuffer::Capacity);
    double seconds = 0;
    for (auto _ : state) {
        for (int frame = 0; frame < Fps; frame++) {
            drawRings(renderer, float(seconds));
            zqVertexFrame rendered = renderer.renderFrame(Fps);
            filters.processEffects(rendered);
            filters.processColours(rendered);
            buffer.pushFrame(rendered);
            buffer.commit();
            for (const auto& device : projectors.list)
                buffer.peekSamples(device.get(), samples.data(), buffer.getAvailable());
            benchmark::DoNotOptimize(buffer.get(points.data(), zqFrameBuffer::Capacity));
            seconds += renderer.getLastFrameDeltaSeconds();
        }
    }
    hardware.removeHardwareManager(&projectors);
    state.counters["real_time_x"] = benchmark::Counter(seconds, benchmark::Counter::kIsRate);
}
BENCHMARK(secondOfOutput)
    ->ArgNames({"effects", "projectors"})
    ->ArgsProduct({{0, 4}, {1, 2}})
    ->Unit(benchmark::kMillisecond);

/// Sixty pictures of the preview at a usual size.
static void secondOfPreview(benchmark::State& state)
{
    const int side = int(state.range(0));
    zqRendererOpenlase renderer;
    renderer.init();
    renderer.setRenderParamsQuality();
    drawRings(renderer, 0);
    const zqVertexFrame frame = renderer.renderFrame(Fps);

    QImage wall(side, side, QImage::Format_RGB32);
    wall.fill(Qt::black);
    zqLightPainter painter;
    painter.setBackground(wall);
    double seconds = 0;
    for (auto _ : state) {
        for (int picture = 0; picture < 60; picture++)
            benchmark::DoNotOptimize(painter.paint(frame, 0, 1 / 60.0f));
        seconds++;
    }
    state.counters["real_time_x"] = benchmark::Counter(seconds, benchmark::Counter::kIsRate);
}
BENCHMARK(secondOfPreview)->ArgName("pixels")->Arg(700)->Unit(benchmark::kMillisecond);
