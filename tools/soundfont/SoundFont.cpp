#include "SoundFont.h"

#include "Riff.h"

#include <algorithm>
#include <cmath>

static constexpr size_t NameLength = 20;
static constexpr size_t SilenceBehindSample = 46; // the format asks for it
static constexpr int HighestKey = 127;

int timeCents(double seconds)
{
    return int(std::lround(1200 * std::log2(seconds)));
}

int absoluteCents(double hz)
{
    return int(std::lround(1200 * std::log2(hz / 8.176)));
}

void SoundFont::addPreset(const std::string& name, int program, const std::vector<Sample>& samples,
    const std::vector<std::vector<Setting>>& layers)
{
    Preset preset{name, program, {}};
    for (const std::vector<Setting>& layer : layers) {
        int firstKey = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            // Up to halfway to the next sample.
            const int lastKey = i + 1 < samples.size() ? (samples[i].key + samples[i + 1].key) / 2 : HighestKey;
            std::vector<Setting> zone = {{Generator::KeyRange, lastKey << 8 | firstKey}};
            zone.insert(zone.end(), layer.begin(), layer.end());
            zone.push_back({Generator::SampleModes, 1});
            zone.push_back({Generator::SampleNumber, int(m_samples.size() + i)});
            preset.zones.push_back(zone);
            firstKey = lastKey + 1;
        }
    }
    m_samples.insert(m_samples.end(), samples.begin(), samples.end());
    m_presets.push_back(preset);
}

namespace {
/// The lists of presets and of instruments have the same shape: heads point to zones, zones to settings.
struct Zones
{
    explicit Zones(const std::string& letter)
        : bags(letter + "bag")
        , modulators(letter + "mod")
        , generators(letter + "gen")
    {
    }

    void add(const std::vector<Setting>& zone)
    {
        bags.add(generatorCount).add(uint16_t(0));
        ++bagCount;
        for (const Setting& setting : zone) {
            generators.add(uint16_t(setting.generator)).add(int16_t(setting.amount));
            ++generatorCount;
        }
    }

    RiffChunk bags;
    RiffChunk modulators;
    RiffChunk generators;
    uint16_t bagCount = 0;
    uint16_t generatorCount = 0;
};
} // namespace

static void addSampleHead(RiffChunk& heads, const Sample& sample, uint32_t begin)
{
    constexpr uint16_t Mono = 1;
    heads.add("note " + std::to_string(sample.key), NameLength);
    for (size_t place : {size_t(0), sample.wave.size(), sample.loopBegin, sample.loopEnd})
        heads.add(uint32_t(begin + place));
    heads.add(SampleRate).add(uint8_t(sample.key)).add(int8_t(0)).add(uint16_t(0)).add(Mono);
}

bool SoundFont::write(const std::string& path) const
{
    RiffChunk waves("smpl");
    RiffChunk sampleHeads("shdr");
    uint32_t begin = 0;
    for (const Sample& sample : m_samples) {
        addSampleHead(sampleHeads, sample, begin);
        for (float value : sample.wave)
            waves.add(int16_t(std::lround(32767 * std::clamp(value, -1.0f, 1.0f))));
        waves.add("", SilenceBehindSample * sizeof(int16_t));
        begin += uint32_t(sample.wave.size() + SilenceBehindSample);
    }

    RiffChunk presetHeads("phdr");
    RiffChunk instrumentHeads("inst");
    Zones presetZones("p");
    Zones instrumentZones("i");
    auto addPresetHead = [&](const std::string& name, int program) {
        presetHeads.add(name, NameLength).add(uint16_t(program)).add(uint16_t(0)).add(presetZones.bagCount);
        presetHeads.add("", 3 * sizeof(uint32_t));
    };
    for (const Preset& preset : m_presets) {
        addPresetHead(preset.name, preset.program);
        presetZones.add({{Generator::Instrument, int(&preset - m_presets.data())}});
        instrumentHeads.add(preset.name, NameLength).add(instrumentZones.bagCount);
        for (const std::vector<Setting>& zone : preset.zones)
            instrumentZones.add(zone);
    }

    // Every list ends with an entry that only says where the one before ends.
    addPresetHead("EOP", 0);
    instrumentHeads.add("EOI", NameLength).add(instrumentZones.bagCount);
    addSampleHead(sampleHeads, {0, {}, 0, 0}, 0);
    for (Zones* zones : {&presetZones, &instrumentZones}) {
        zones->add({});
        zones->modulators.add("", 10);
        zones->generators.add("", 4);
    }

    RiffChunk info("LIST");
    info.add("INFO", 4).add(RiffChunk("ifil").add(uint16_t(2)).add(uint16_t(1)));
    info.add(RiffChunk("isng").add("EMU8000", 8)).add(RiffChunk("INAM").add(m_name, NameLength));
    RiffChunk lists("LIST");
    lists.add("pdta", 4).add(presetHeads).add(presetZones.bags).add(presetZones.modulators).add(presetZones.generators);
    lists.add(instrumentHeads).add(instrumentZones.bags).add(instrumentZones.modulators);
    lists.add(instrumentZones.generators).add(sampleHeads);
    return RiffChunk("RIFF")
        .add("sfbk", 4)
        .add(info)
        .add(RiffChunk("LIST").add("sdta", 4).add(waves))
        .add(lists)
        .write(path);
}
