#include "SoundScore.h"

#include "Filter.h"
#include "Pitch.h"
#include "Riff.h"
#include "Steps.h"
#include "Voice.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

namespace {

constexpr int StepsPerBeat = 4;
constexpr float UsualLoudness = 0.6f; ///< of a sound that doesn't say how loud it is

/// What one voice plays.
struct Part
{
    struct Event
    {
        int step;
        int steps;
        std::vector<std::pair<float, float>> pitches; ///< from, to; several for a chord
        float volume;
    };
    std::vector<Event> events;
    int steps = 0;
};

class Player
{
public:
    std::vector<GameSound> play(std::istream& score)
    {
        std::string line;
        for (int number = 1; std::getline(score, line); ++number) {
            std::istringstream words(line.substr(0, line.find("# ")));
            std::string word;
            if (words >> word && !playLine(word, words))
                throw ScoreError("line " + std::to_string(number) + ": " + line);
        }
        finish();
        return std::move(m_sounds);
    }

private:
    bool playLine(const std::string& word, std::istringstream& words)
    {
        if (word == "tempo") {
            finish(); // what came before keeps its own
            return bool(words >> m_tempo) && m_tempo > 0;
        }
        if (word == "sound" || word == "loop") {
            finish();
            m_isLoop = word == "loop";
            m_loudness = UsualLoudness;
            return words >> m_name && ((words >> std::ws).eof() || (words >> m_loudness && m_loudness > 0));
        }
        const Voice* voice = Voice::find(word);
        float volume = 0;
        std::string notes;
        return voice && !m_name.empty() && words >> volume && std::getline(words, notes)
            && addNotes(notes.c_str(), volume, *voice);
    }

    bool addNotes(const char* notes, float volume, const Voice& voice)
    {
        constexpr int StepsPerBar = 1; // a "|" only helps the eye
        Part& part = m_parts[&voice];
        return readSteps(notes, StepsPerBar, part, [&](const char*& text) {
            part.events.push_back({part.steps, 1, {}, volume});
            return readChord(text, part.events.back(), voice.usualPitch);
        });
    }

    static bool readChord(const char*& text, Part::Event& event, float usualPitch)
    {
        if (*text == 'x') {
            ++text;
            event.pitches.push_back({usualPitch, usualPitch});
            return true;
        }
        for (;;) {
            const float from = readPitch(text);
            const float to = *text == '>' ? readPitch(++text) : from;
            if (from <= 0 || to <= 0)
                return false;
            event.pitches.push_back({from, to});
            if (*text != '+')
                return true;
            ++text;
        }
    }

    /// Mixes the sound that the lines so far describe.
    void finish()
    {
        if (m_name.empty())
            return;
        int steps = 0;
        for (const auto& [voice, part] : m_parts)
            steps = std::max(steps, part.steps);
        std::vector<float> mix(sampleAt(steps));
        for (const auto& [voice, part] : m_parts)
            for (int start = 0; part.steps > 0 && start < steps; start += part.steps)
                for (const Part::Event& event : part.events)
                    if (start + event.step < steps)
                        addEvent(mix, *voice, event, start);
        m_sounds.push_back({m_name, level(mix, m_loudness)});
        m_name.clear();
        m_parts.clear();
    }

    size_t sampleAt(int step) const
    {
        return size_t(std::lround(double(step) * 60 / m_tempo / StepsPerBeat * GameSound::SampleRate));
    }

    void addEvent(std::vector<float>& mix, const Voice& voice, const Part::Event& event, int start) const
    {
        const size_t first = sampleAt(start + event.step);
        const float seconds = float(sampleAt(event.steps)) / GameSound::SampleRate;
        for (const auto& [from, to] : event.pitches) {
            const std::vector<float> samples = voice.play({from, to, seconds, event.volume});
            if (!m_isLoop)
                mix.resize(std::max(mix.size(), first + samples.size()));
            // The last notes of a loop fade into its beginning.
            for (size_t i = 0; i < samples.size(); ++i)
                mix[(first + i) % mix.size()] += samples[i];
        }
    }

    /// The loudest moment as ears take it in: over some hundredths of a second, and with little of the deepest.
    static float heard(const std::vector<float>& mix)
    {
        constexpr float Seconds = 0.05f, Deep = 120;
        const float share = 1 - std::exp(-1 / (Seconds * GameSound::SampleRate));
        Filter filter;
        filter.set(Deep, 0);
        float power = 0, most = 0;
        for (const float sample : mix) {
            const float high = filter.high(sample);
            power += share * (high * high - power);
            most = std::max(most, power);
        }
        return std::sqrt(most);
    }

    static std::vector<int16_t> level(const std::vector<float>& mix, float loudness)
    {
        constexpr float Full = 0.28f; ///< what is heard of a sound of loudness 1
        constexpr float Ceiling = 0.95f; ///< peaks bend below it: a blast may be hot, but never cracks
        const float sound = heard(mix);
        const float scale = sound > 0 ? Full * loudness / sound : 0;
        std::vector<int16_t> samples;
        samples.reserve(mix.size());
        for (const float sample : mix)
            samples.push_back(int16_t(std::lround(32767 * Ceiling * std::tanh(sample * scale / Ceiling))));
        return samples;
    }

    float m_tempo = 120;
    std::string m_name;
    bool m_isLoop = false;
    float m_loudness = UsualLoudness;
    std::map<const Voice*, Part> m_parts;
    std::vector<GameSound> m_sounds;
};

} // namespace

std::vector<GameSound> playScore(std::istream& score)
{
    return Player().play(score);
}

std::string toWav(const GameSound& sound)
{
    return wavFile(1, GameSound::SampleRate, sound.samples).bytes();
}
