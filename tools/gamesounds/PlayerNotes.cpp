#include "PlayerNotes.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

namespace {

constexpr double ShortestSeconds = 0.16; ///< between two hits that fingers can tell apart
constexpr double HoldSeconds = 0.9; ///< a note of this length is held
constexpr double HoldBeats = 2;
constexpr double ReleaseSeconds = 0.2; ///< from the end of a hold to the next note, at least
constexpr double PhraseRest = 1; ///< beats of silence after which a melody begins anew
constexpr double StretchSeconds = 0.9; ///< at least, before the rail moves again
constexpr int Surroundings = 8; ///< stretches before and after one that it is compared with
constexpr double RailStep = 1.5; ///< semitones
constexpr int StepsPerBeat = 8; ///< of the ends of holds

struct Hit
{
    double beat;
    double length;
    int key; ///< semitones above c
    double end() const { return beat + length; }
};

std::vector<Hit> playersNotes(const Song& song)
{
    std::vector<Hit> all;
    for (const Song::Part& part : song.parts) {
        for (const SongNote& note : part.notes) {
            if (!note.isPlayers || note.pitches.empty())
                continue;
            float highest = 0;
            for (const SongNote::Pitch& pitch : note.pitches)
                highest = std::max(highest, pitch.from);
            all.push_back({note.beat, note.length, int(std::lround(57 + 12 * std::log2(highest / 440)))});
        }
    }
    std::stable_sort(all.begin(), all.end(), [](const Hit& a, const Hit& b) { return a.beat < b.beat; });
    std::vector<Hit> hits;
    const double apart = ShortestSeconds * song.tempo / 60;
    for (const Hit& hit : all)
        if (hits.empty() || hit.beat - hits.back().beat >= apart)
            hits.push_back(hit);
    return hits;
}

int kindOf(const Hit& hit, const Hit* before)
{
    if (!before || hit.beat - before->end() >= PhraseRest || hit.key == before->key)
        return 1;
    return hit.key > before->key ? 2 : 3;
}

/// The rail follows the melody from bar to bar, in slow songs from half to half: a third of them runs high, a third
/// low.
std::vector<std::pair<double, double>> courseOf(const std::vector<Hit>& hits, const Song& song)
{
    struct Stretch
    {
        double first = -1; ///< beat of its first note
        double sum = 0;
        int count = 0;
        double height() const { return sum / count; }
    };
    const double half = song.beatsPerBar / 2.0;
    const double beats = half * 60 / song.tempo >= StretchSeconds ? half : song.beatsPerBar;
    std::map<int, Stretch> stretches;
    for (const Hit& hit : hits) {
        Stretch& stretch = stretches[int(hit.beat / beats)];
        stretch.first = stretch.count ? stretch.first : hit.beat;
        stretch.sum += hit.key;
        ++stretch.count;
    }
    std::vector<std::pair<double, double>> course;
    for (const auto& [number, stretch] : stretches) {
        Stretch around;
        for (auto near = stretches.lower_bound(number - Surroundings);
             near != stretches.end() && near->first <= number + Surroundings; ++near) {
            around.sum += near->second.height();
            ++around.count;
        }
        const double rise = stretch.height() - around.height();
        const double offset = rise > RailStep ? -0.5 : rise < -RailStep ? 0.5 : 0;
        if (course.empty() || course.back().second != offset)
            course.emplace_back(stretch.first, offset);
    }
    return course;
}

void write(std::ostream& out, const char* name, const std::vector<std::pair<double, double>>& entries)
{
    out << name << ' ';
    for (size_t i = 0; i < entries.size(); ++i)
        out << (i ? ";" : "") << entries[i].first << ',' << entries[i].second;
    out << '\n';
}

} // namespace

std::string toBeats(const Song& song)
{
    const std::vector<Hit> hits = playersNotes(song);
    const double beatsPerSecond = song.tempo / 60;
    std::vector<std::pair<double, double>> beats, holds, moments;
    for (size_t i = 0; i < hits.size(); ++i) {
        const Hit& hit = hits[i];
        double end = hit.end();
        if (i + 1 < hits.size())
            end = std::min(end, hits[i + 1].beat - ReleaseSeconds * beatsPerSecond);
        end = std::floor(end * StepsPerBeat) / StepsPerBeat;
        if (hit.length >= std::max(HoldBeats, HoldSeconds * beatsPerSecond) && end - hit.beat >= 1)
            holds.emplace_back(hit.beat, end);
        else
            beats.emplace_back(kindOf(hit, i ? &hits[i - 1] : nullptr), hit.beat);
    }
    for (const Song::Moment& moment : song.moments)
        moments.emplace_back(moment.beat, moment.picture);
    std::ostringstream out;
    out.precision(7);
    write(out, "beats", beats);
    write(out, "holds", holds);
    write(out, "offsets", courseOf(hits, song));
    write(out, "moments", moments);
    return out.str();
}
