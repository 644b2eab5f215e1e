#include "Tones.h"

#include <iostream>

/// Two layers, one towards each ear and slightly out of tune with the other: the tone gets width.
static std::vector<std::vector<Setting>> wide(const std::vector<Setting>& settings, int cents)
{
    std::vector<std::vector<Setting>> layers(2, settings);
    for (int side : {-1, 1}) {
        layers[side > 0].push_back({Generator::Pan, side * 350});
        layers[side > 0].push_back({Generator::FineTune, side * cents});
    }
    return layers;
}

int main(int argc, char** argv)
{
    if (argc != 2) {
        std::cerr << "usage: makesoundfont <file>\n";
        return 2;
    }
    SoundFont font("Laser Harp");
    font.addPreset("Synth", 126, ensembleTones(),
        wide(
            {
                {Generator::VibratoToPitch, 7},
                {Generator::FilterCutoff, absoluteCents(900)},
                {Generator::FilterResonance, 40},
                {Generator::SweepToFilter, 3800},
                {Generator::Chorus, 150},
                {Generator::Reverb, 350},
                {Generator::VibratoDelay, timeCents(0.6)},
                {Generator::VibratoFrequency, absoluteCents(5.2)},
                {Generator::SweepAttack, timeCents(0.01)},
                {Generator::SweepDecay, timeCents(1.6)},
                {Generator::SweepSustain, 650},
                {Generator::SweepRelease, timeCents(0.8)},
                {Generator::Attack, timeCents(0.012)},
                {Generator::Decay, timeCents(4)},
                {Generator::Sustain, 50},
                {Generator::Release, timeCents(0.7)},
            },
            4));
    font.addPreset("Laser Piano", 127, laserTones(),
        wide(
            {
                {Generator::FilterCutoff, absoluteCents(14000)},
                {Generator::Chorus, 100},
                {Generator::Reverb, 300},
                {Generator::Attack, timeCents(0.001)},
                {Generator::Decay, timeCents(14)},
                {Generator::Sustain, 1000},
                {Generator::Release, timeCents(0.9)},
                {Generator::KeyToDecay, 22},
            },
            2));
    if (font.write(argv[1]))
        return 0;
    std::cerr << "Can't write " << argv[1] << "\n";
    return 1;
}
