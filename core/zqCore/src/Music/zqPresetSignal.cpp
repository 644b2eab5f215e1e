#include "zqPresetSignal.h"

#include "AudioBlock.h"
#include "zqClamp.h"

static constexpr float SpinPrecision = 0.0625f;
static constexpr float WalkerOffset = 0.125f;

zqPresetSignal::zqPresetSignal()
{
    parameters.fill(0.5f);
    init();
}

void zqPresetSignal::init()
{
    setWindow(parameters[HistoryTime]);
    setEnvelope(parameters[SignalScale], parameters[SignalLowerBound], parameters[SignalSustain]);
    setLags(parameters[TrackerSpeed], parameters[TrackerVariability]);
}

float zqPresetSignal::processSignal(float x)
{
    m_statistic.add(x);
    statOutput = clamp01(measure(parameters[StatSelect], parameters[StatScale]));
    output = signalOutput = clamp01(m_envelope.process(statOutput, AudioBlock::Seconds));
    track();
    spin(spinSensitivity, SpinPrecision, spinSpeedup, 0);
    walk(WalkerOffset, 2 * walkerWobble);
    return output;
}
