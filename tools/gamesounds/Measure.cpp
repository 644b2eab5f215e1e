#include "Measure.h"

#include "Filter.h"
#include "Loudness.h"
#include "Mixer.h"

#include <algorithm>
#include <iomanip>
#include <map>
#include <set>
#include <sstream>

namespace {

constexpr const char* Leaders[] = {"lead", "square", "flute", "brass", "bell"}; ///< who has the tune, the first first
constexpr int WidestStep = 2, WidestLeap = 4; ///< semitones; beyond these a voice jumps
constexpr double HeldSeconds = 0.4; ///< a note of this length doesn't just pass
constexpr float VoiceLow = 250, VoiceHigh = 5000; ///< hertz between which a tune is heard
constexpr double Grid = 4; ///< parts of a beat; a swing moves notes a little beside it

struct Tone
{
    double beat;
    double length;
    int key; ///< semitones above c
    double end() const { return beat + length; }
};

struct Figures
{
    int notes = 0;
    int chordTones = 0;
    int strong = 0, strongChordTones = 0; ///< on the first beat of a bar and in its middle
    int grating = 0;
    int intervals = 0, steps = 0, jumps = 0;
    int mostOfOneLength = 0;
    int syncopations = 0;
};

bool isIn(const Song::Section& section, double beat)
{
    return beat >= section.beat && beat < section.beat + section.beats;
}

/// Marks the leading voice's notes wherever the score marks none.
Song withTune(Song song)
{
    for (const Song::Section& section : song.sections) {
        const auto forNotes = [&](const auto& see) {
            for (Song::Part& part : song.parts)
                for (SongNote& note : part.notes)
                    if (isIn(section, note.beat))
                        see(part, note);
        };
        bool isMarked = false;
        std::set<std::string> singing;
        forNotes([&](const Song::Part& part, const SongNote& note) {
            isMarked |= note.isPlayers;
            if (note.pitches.size() == 1)
                singing.insert(part.name);
        });
        const auto leader = std::find_if(
            std::begin(Leaders), std::end(Leaders), [&](const char* name) { return singing.count(name); });
        if (isMarked || leader == std::end(Leaders))
            continue;
        forNotes([&](const Song::Part& part, SongNote& note) { note.isPlayers = part.name == *leader; });
    }
    return song;
}

std::vector<Tone> tuneOf(const Song& song, const Song::Section& section)
{
    std::vector<Tone> tune;
    for (const Song::Part& part : song.parts)
        for (const SongNote& note : part.notes)
            if (note.isPlayers && !note.pitches.empty() && isIn(section, note.beat))
                tune.push_back({std::round(note.beat * Grid) / Grid, std::round(note.length * Grid) / Grid,
                    int(std::lround(57 + 12 * std::log2(note.pitches.back().from / 440)))});
    std::stable_sort(tune.begin(), tune.end(), [](const Tone& a, const Tone& b) { return a.beat < b.beat; });
    return tune;
}

std::vector<int> chordAt(const Song& song, double beat)
{
    const auto next = std::upper_bound(song.chords.begin(), song.chords.end(), beat + 0.5 / Grid,
        [](double at, const Song::Chord& chord) { return at < chord.beat; });
    return next == song.chords.begin() ? std::vector<int>() : std::prev(next)->tones;
}

bool has(const std::vector<int>& chord, int key)
{
    return std::find(chord.begin(), chord.end(), (key + 120) % 12) != chord.end();
}

Figures figuresOf(const Song& song, const Song::Section& section)
{
    const std::vector<Tone> tune = tuneOf(song, section);
    Figures figures;
    figures.notes = int(tune.size());
    std::map<double, int> lengths;
    for (size_t i = 0; i < tune.size(); ++i) {
        const Tone& tone = tune[i];
        const std::vector<int> chord = chordAt(song, tone.beat);
        const bool fits = has(chord, tone.key);
        figures.chordTones += fits;
        const double inBar = std::fmod(tone.beat - section.beat, song.beatsPerBar);
        if (inBar == 0 || inBar == song.beatsPerBar / 2.0) {
            ++figures.strong;
            figures.strongChordTones += fits;
        }
        figures.mostOfOneLength = std::max(figures.mostOfOneLength, ++lengths[tone.length]);
        figures.syncopations += tone.beat != std::floor(tone.beat) && tone.end() > std::ceil(tone.beat);
        const int next = i + 1 < tune.size() ? tune[i + 1].key - tone.key : 0;
        // A semitone above one of the chord's tones: it has to pass, or to sink into it.
        figures.grating += tone.length * 60 / song.tempo >= HeldSeconds && has(chord, tone.key - 1)
            && (next >= 0 || next < -WidestStep);
        if (i + 1 == tune.size())
            break;
        ++figures.intervals;
        figures.steps += next && std::abs(next) <= WidestStep;
        figures.jumps += std::abs(next) > WidestLeap;
    }
    return figures;
}

/// The energy of each section's notes where ears look for a tune.
std::vector<double> energiesOf(const Stereo& sound, const Song& song)
{
    std::vector<double> energies;
    Filter low[2], high[2];
    for (int side = 0; side < 2; ++side) {
        low[side].set(VoiceHigh, 0);
        high[side].set(VoiceLow, 0);
    }
    size_t at = 0;
    for (const Song::Section& section : song.sections) {
        const auto end = size_t((section.beat + section.beats) * 60 / song.tempo * GameSound::SampleRate);
        double sum = 0;
        for (; at < std::min(end, sound.size()); ++at) {
            const double l = double(low[0].low(high[0].high(sound.left[at])));
            const double r = double(low[1].low(high[1].high(sound.right[at])));
            sum += l * l + r * r;
        }
        energies.push_back(sum);
    }
    return energies;
}

std::string decibels(double energy, double others)
{
    std::ostringstream text;
    text << std::fixed << std::setprecision(1) << 10 * std::log10(energy / std::max(others, 1e-9));
    return energy > 1e-9 ? text.str() : "-";
}

std::string percent(int part, int all)
{
    return all ? std::to_string((100 * part + all / 2) / all) + " %" : "-";
}

} // namespace

std::string measure(const Song& written)
{
    const Song song = withTune(written);
    const Loudness loudness(mixSong(song));
    const std::vector<double> tune = energiesOf(mixPart(song, true), song);
    const std::vector<double> others = energiesOf(mixPart(song, false), song);
    std::ostringstream table;
    table << std::fixed << std::setprecision(1);
    const auto write = [&table](const auto&... cells) {
        ((table << std::setw(10) << cells), ...) << '\n';
    };
    table << std::left;
    write("section", "bars", "a second", "in chord", "on strong", "grating", "steps", "jumps", "one value", "off beat",
        "LUFS", "tune dB");
    std::set<std::string> told;
    for (size_t i = 0; i < song.sections.size(); ++i) {
        const Song::Section& section = song.sections[i];
        if (!told.insert(section.name).second)
            continue;
        const Figures figures = figuresOf(song, section);
        const double start = section.beat * 60 / song.tempo, end = start + section.beats * 60 / song.tempo;
        write(section.name, section.beats / song.beatsPerBar, figures.notes / (end - start),
            percent(figures.chordTones, figures.notes), percent(figures.strongChordTones, figures.strong),
            figures.grating, percent(figures.steps, figures.intervals), percent(figures.jumps, figures.intervals),
            percent(figures.mostOfOneLength, figures.notes), figures.syncopations, loudness.between(start, end),
            decibels(tune[i], others[i]));
    }
    table << "all: " << loudness.between(0, song.seconds()) << " LUFS, a range of " << loudness.range() << " LU\n";
    return table.str();
}
