#include "TempoDetector.h"

#include "LateLibrary.h"

static auto maker()
{
    static const auto make = findLate<TempoDetector*(int, int, int)>("libaubiotempo.so", "createTempoDetector");
    return make;
}

std::unique_ptr<TempoDetector> TempoDetector::create(int window, int hop, int sampleRate)
{
    return std::unique_ptr<TempoDetector>(maker() ? maker()(window, hop, sampleRate) : nullptr);
}

void TempoDetector::load()
{
    maker();
}
