#include "Synthesizer.h"

#include "LateLibrary.h"

std::unique_ptr<Synthesizer> Synthesizer::create(double gain, Log log)
{
    static const auto make = findLate<Synthesizer*(double, Log)>("libfluidsynthesizer.so", "createSynthesizer");
    return std::unique_ptr<Synthesizer>(make ? make(gain, log) : nullptr);
}
