#include "Mixer.h"

#include "Filter.h"
#include "Groove.h"
#include "Instrument.h"

#include <array>
#include <deque>
#include <map>
#include <tuple>

namespace {

constexpr float Rate = GameSound::SampleRate;
constexpr float Ceiling = 0.89f; ///< of the peaks; players that resample need some room
constexpr float Loudness = 0.165f; ///< mean level of the loud parts
constexpr float FadeSeconds = 0.4f; ///< at the very end

/// What a voice's notes are added to.
struct Desk
{
    Stereo dry, echo, room;

    explicit Desk(size_t samples)
        : dry(samples)
        , echo(samples)
        , room(samples)
    {
    }
};

float loudestOf(const SongNote& note)
{
    return std::max(note.volume.from, note.volume.to);
}

/// Remembers how notes sound: a long song plays most of them again and again.
class Memory
{
public:
    /// As if it were a note of full volume.
    const Stereo& play(const Instrument& voice, const SongNote::Pitch& pitch, float seconds, const SongNote& note)
    {
        constexpr unsigned Takes = 2; // no two neighbours are quite the same
        constexpr size_t MostSamples = 20'000'000;
        const unsigned take = ++m_seed % Takes;
        const float loudest = loudestOf(note);
        const Glide volume{note.volume.from / loudest, note.volume.to / loudest};
        const SongNote model{0, 0, {}, coarse(volume), coarse(note.brightness)};
        const Key key{&voice, take, pitch.from, pitch.to, seconds, model.volume.from, model.volume.to,
            model.brightness.from, model.brightness.to};
        const auto known = m_sounds.find(key);
        if (known != m_sounds.end())
            return known->second;
        if (m_samples > MostSamples) {
            m_sounds.clear();
            m_samples = 0;
        }
        const Stereo& sound = m_sounds[key] = voice.play(pitch, seconds, model, m_seed);
        m_samples += sound.size();
        return sound;
    }

private:
    /// In steps that nobody hears: what changes evenly has many notes in common, too.
    static Glide coarse(const Glide& glide)
    {
        constexpr float StepsPerOctave = 12;
        const auto nearest = [](float value) {
            return value > 0 ? std::exp2(std::round(std::log2(value) * StepsPerOctave) / StepsPerOctave) : 0;
        };
        return {nearest(glide.from), nearest(glide.to)};
    }

    using Key = std::tuple<const Instrument*, unsigned, float, float, float, float, float, float, float>;
    std::map<Key, Stereo> m_sounds;
    size_t m_samples = 0;
    unsigned m_seed = 0;
};

/// How far the kick pushes the others back, 1 to 0, sample by sample.
std::vector<float> kicks(const Song& song, size_t samples)
{
    constexpr float Push = 0.004f, Return = 0.26f; ///< seconds
    std::vector<float> push(samples);
    for (const Song::Part& part : song.parts) {
        if (part.name != "kick")
            continue;
        for (const SongNote& note : part.notes) {
            const auto first = size_t(note.beat * 60 / song.tempo * double(Rate));
            for (size_t i = 0; i < size_t((Push + Return) * Rate) && first + i < samples; ++i) {
                const float time = float(i) / Rate;
                const float back = 1 - std::max(time - Push, 0.0f) / Return;
                const float depth = std::min(time / Push, 1.0f) * back * back * std::min(note.volume.from, 1.0f);
                push[first + i] = std::max(push[first + i], depth);
            }
        }
    }
    return push;
}

void addNote(Desk& desk, const Instrument& voice, const SongNote& note, const Stereo& sound, size_t first,
    const std::vector<float>& push)
{
    const float left = std::min(1.0f, 1 - note.pan), right = std::min(1.0f, 1 + note.pan);
    const float volume = voice.volume * loudestOf(note);
    const size_t count = std::min(sound.size(), desk.dry.size() - std::min(first, desk.dry.size()));
    for (size_t i = 0; i < count; ++i) {
        const size_t at = first + i;
        const float level = volume * (1 - voice.duck * push[at]);
        const float l = sound.left[i] * left * level, r = sound.right[i] * right * level;
        desk.dry.left[at] += l;
        desk.dry.right[at] += r;
        desk.echo.left[at] += l * note.echo;
        desk.echo.right[at] += r * note.echo;
        desk.room.left[at] += l * note.room;
        desk.room.right[at] += r * note.room;
    }
}

/// Repeats on the beat, from side to side; each time softer and duller.
void addEcho(const Stereo& in, double beatSeconds, Stereo& out, Stereo& room)
{
    constexpr float Feedback = 0.46f, ToRoom = 0.25f;
    const auto delay = size_t(0.75 * beatSeconds * double(Rate));
    std::vector<float> left(delay), right(delay);
    Filter dull[2], thin[2];
    for (int side = 0; side < 2; ++side) {
        dull[side].set(4200, 0);
        thin[side].set(260, 0);
    }
    for (size_t i = 0, head = 0; i < in.size(); ++i, head = (head + 1) % delay) {
        const float l = left[head], r = right[head];
        left[head] = thin[0].high(dull[0].low(0.5f * (in.left[i] + in.right[i]) + Feedback * r));
        right[head] = thin[1].high(dull[1].low(l));
        out.left[i] += l;
        out.right[i] += r;
        room.left[i] += ToRoom * l;
        room.right[i] += ToRoom * r;
    }
}

/// A hall: eight ways of different length, whose sound mixes at every return.
void addRoom(const Stereo& in, Stereo& out)
{
    constexpr std::array<size_t, 8> Ways = {1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797};
    constexpr float DecaySeconds = 0.75f; ///< to a third
    constexpr size_t Distance = 900; ///< samples to the nearest wall
    constexpr float Level = 0.42f;
    std::array<std::vector<float>, 8> lines;
    std::array<size_t, 8> heads{};
    std::array<float, 8> dull{}, keep{};
    for (size_t k = 0; k < Ways.size(); ++k) {
        lines[k].resize(Ways[k]);
        keep[k] = std::exp(-float(Ways[k]) / (Rate * DecaySeconds));
    }
    Filter thin[2];
    thin[0].set(220, 0);
    thin[1].set(220, 0);
    for (size_t i = Distance; i < in.size(); ++i) {
        const float l = thin[0].high(in.left[i - Distance]), r = thin[1].high(in.right[i - Distance]);
        std::array<float, 8> back;
        float sum = 0;
        for (size_t k = 0; k < 8; ++k) {
            dull[k] += 0.55f * (lines[k][heads[k]] - dull[k]);
            back[k] = dull[k] * keep[k];
            sum += back[k];
        }
        for (size_t k = 0; k < 8; ++k) {
            lines[k][heads[k]] = (k % 2 ? r : l) * (k % 4 < 2 ? 1.0f : -1.0f) + back[k] - 0.25f * sum;
            heads[k] = (heads[k] + 1) % Ways[k];
        }
        out.left[i] += Level * (back[0] + back[2] - back[4] - back[6]);
        out.right[i] += Level * (back[1] + back[3] - back[5] - back[7]);
    }
}

/// Root mean square of the loud half second blocks.
float loudnessOf(const Stereo& sound)
{
    constexpr size_t Block = size_t(Rate / 2);
    std::vector<double> blocks;
    Filter thin[2];
    thin[0].set(90, 0); // ears hear little of the deepest
    thin[1].set(90, 0);
    double sum = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        const float l = thin[0].high(sound.left[i]), r = thin[1].high(sound.right[i]);
        sum += double(l * l + r * r) / 2;
        if ((i + 1) % Block == 0) {
            blocks.push_back(sum / double(Block));
            sum = 0;
        }
    }
    double loudest = 0;
    for (const double block : blocks)
        loudest = std::max(loudest, block);
    double total = 0;
    int count = 0;
    for (const double block : blocks) {
        if (block > loudest / 6) {
            total += block;
            ++count;
        }
    }
    return count ? float(std::sqrt(total / count)) : 0;
}

/// Turns the level down a moment before each peak, so that none is cut.
void limit(Stereo& sound)
{
    constexpr size_t Ahead = 220; ///< samples
    const size_t count = sound.size();
    std::vector<float> need(count);
    for (size_t i = 0; i < count; ++i)
        need[i] = std::min(1.0f, Ceiling / std::max({std::fabs(sound.left[i]), std::fabs(sound.right[i]), 1e-6f}));
    // The least of the next samples, then the mean of the last ones: smooth, and low enough at the peak.
    std::deque<size_t> least;
    std::vector<float> held(count);
    for (size_t i = 0, next = 0; i < count; ++i) {
        for (; next < std::min(count, i + Ahead); ++next) {
            while (!least.empty() && need[least.back()] >= need[next])
                least.pop_back();
            least.push_back(next);
        }
        while (least.front() < i)
            least.pop_front();
        held[i] = need[least.front()];
    }
    // It comes back slowly, or the bass would be distorted.
    const float back = 1 - std::exp(-1 / (Rate * 0.09f));
    for (size_t i = 1; i < count; ++i)
        held[i] = std::min(held[i], held[i - 1] + back * (1 - held[i - 1]));
    double sum = double(held[0]) * Ahead;
    for (size_t i = 0; i < count; ++i) {
        sum += double(held[i] - held[i >= Ahead ? i - Ahead : 0]);
        const auto gain = float(sum / Ahead);
        sound.left[i] *= gain;
        sound.right[i] *= gain;
    }
}

void finish(Stereo& sound)
{
    const float loudness = loudnessOf(sound);
    const float gain = loudness > 0 ? Loudness / loudness : 0;
    Filter rumble[2];
    rumble[0].set(24, 0);
    rumble[1].set(24, 0);
    const auto fade = size_t(FadeSeconds * Rate);
    for (size_t i = 0; i < sound.size(); ++i) {
        const float end = std::min(1.0f, float(sound.size() - i) / float(fade));
        sound.left[i] = rumble[0].high(sound.left[i]) * gain * end;
        sound.right[i] = rumble[1].high(sound.right[i]) * gain * end;
    }
    limit(sound);
}

/// Plays those notes that `isHeard` lets pass, with their echo and their room.
template <class IsHeard> Stereo play(const Song& written, IsHeard isHeard)
{
    const Song song = withGroove(written);
    const auto samples = size_t(std::llround(song.seconds() * double(Rate)));
    Desk desk(samples);
    const std::vector<float> push = kicks(song, samples);
    Memory memory;
    for (const Song::Part& part : song.parts) {
        for (const SongNote& note : part.notes) {
            if (loudestOf(note) <= 0 || !isHeard(note))
                continue;
            const auto first = size_t(std::llround(note.beat * 60 / song.tempo * double(Rate)));
            const auto seconds = float(note.length * 60 / song.tempo);
            for (const SongNote::Pitch& pitch : note.pitches)
                addNote(desk, *part.instrument, note, memory.play(*part.instrument, pitch, seconds, note), first, push);
        }
    }
    addEcho(desk.echo, 60 / song.tempo, desk.dry, desk.room);
    addRoom(desk.room, desk.dry);
    return std::move(desk.dry);
}

} // namespace

Stereo mixSong(const Song& song)
{
    Stereo sound = play(song, [](const SongNote&) { return true; });
    finish(sound);
    return sound;
}

Stereo mixPart(const Song& song, bool isPlayers)
{
    return play(song, [isPlayers](const SongNote& note) { return note.isPlayers == isPlayers; });
}
