#include "Song.h"

#include "Instrument.h"
#include "Pitch.h"
#include "SoundScore.h"
#include "Steps.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <sstream>

namespace {

constexpr int StepsPerBeat = 4;
constexpr float Ghost = 0.45f; ///< volume of a soft stroke

/// The tones that sound together in a bar or a part of it.
struct Chord
{
    std::vector<int> tones; ///< semitones above c, the lowest first, rising
    int step; ///< of the section
};

/// A pitch, or a tone of whatever chord the bar has.
struct Tone
{
    float hertz = 0;
    int place = 0; ///< in the chord, from 1 on; 0 is all of it
    int octaves = 0;
    bool isOwn = false; ///< the voice's own pitch
};

struct Event
{
    int step;
    int steps;
    std::vector<std::pair<Tone, Tone>> tones; ///< from, to
    Glide volume; ///< these change over the section
    Glide brightness;
    float pan, echo, room;
    bool isPlayers;
};

struct Line
{
    const Instrument* instrument = nullptr;
    std::vector<Event> events;
    int steps = 0;
    bool isPlayers = false;
};

struct Section
{
    int steps = 0;
    int rise = 0; ///< semitones that it is played higher than it is written
    std::vector<Chord> chords;
    std::map<std::string, Line> lines;
};

bool readChord(const std::string& name, Chord& chord)
{
    static const std::map<std::string, std::vector<int>> Kinds = {{"", {0, 4, 7}}, {"m", {0, 3, 7}}, {"5", {0, 7}},
        {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}}, {"sus2", {0, 2, 7}}, {"sus4", {0, 5, 7}},
        {"add9", {0, 2, 4, 7}}, {"m9", {0, 2, 3, 7}}, {"6", {0, 4, 7, 9}}, {"dim", {0, 3, 6}}, {"aug", {0, 4, 8}}};
    const char* text = name.c_str();
    const int root = readTone(text);
    const auto slash = std::min(name.find('/'), name.size());
    const auto kind = Kinds.find(name.substr(size_t(text - name.c_str()), slash - size_t(text - name.c_str())));
    if (root < 0 || kind == Kinds.end())
        return false;
    int lowest = root;
    if (slash < name.size()) {
        text = name.c_str() + slash + 1;
        lowest = readTone(text);
        if (lowest < 0 || *text)
            return false;
    }
    chord.tones = {lowest};
    for (const int tone : kind->second)
        if ((root + tone) % 12 != lowest)
            chord.tones.push_back(lowest + (root + tone - lowest + 12) % 12);
    std::sort(chord.tones.begin(), chord.tones.end());
    return true;
}

/// Hertz of a tone above c, in the octave that begins at a pitch.
float pitchAbove(float low, int semitones)
{
    static const float C0 = 440 * std::exp2(-57.0f / 12);
    const float pitch = C0 * std::exp2(float(semitones) / 12);
    return pitch * std::exp2(std::ceil(std::log2(low / pitch) - 0.01f));
}

/// "(x.)3" becomes "x.x.x.". Empty when a bracket has no partner.
std::string unfold(const std::string& text)
{
    const size_t close = text.find(')');
    const size_t open = text.rfind('(', close);
    if (close == std::string::npos)
        return open == std::string::npos ? text : "";
    if (open == std::string::npos)
        return "";
    size_t end = close + 1;
    int times = 0;
    for (; end < text.size() && std::isdigit(text[end]) && times < 1000; ++end)
        times = 10 * times + text[end] - '0';
    std::string all = text.substr(0, open);
    for (int i = 0; i < std::max(times, 1); ++i)
        all += text.substr(open + 1, close - open - 1);
    return unfold(all + " " + text.substr(end));
}

bool readGlide(const std::string& text, Glide& glide)
{
    std::istringstream numbers(text);
    char arrow = 0;
    if (!(numbers >> glide.from))
        return false;
    glide.to = glide.from;
    return !(numbers >> arrow) || (arrow == '>' && bool(numbers >> glide.to) && numbers.peek() == EOF);
}

class Reader
{
public:
    Song read(std::istream& score)
    {
        std::string text;
        for (int number = 1; std::getline(score, text); ++number) {
            std::istringstream words(
                text.substr(0, !text.empty() && text[0] == '#' ? 0 : text.find(" # "))); // not "F# | G"
            std::string word;
            if (words >> word && !readLine(word, words))
                throw ScoreError("line " + std::to_string(number) + ": " + text);
        }
        return play();
    }

private:
    bool readLine(const std::string& word, std::istringstream& words)
    {
        if (word == "tempo")
            return bool(words >> m_tempo) && m_tempo >= 20 && m_tempo <= 400;
        if (word == "bar")
            return !m_section && words >> m_beatsPerBar && m_beatsPerBar >= 2 && m_beatsPerBar <= 16;
        if (word == "swing")
            return words >> m_middle && m_middle >= 0.5 && m_middle < 0.8;
        if (word == "order") {
            for (std::string name; words >> name;)
                m_order.push_back(name);
            return !m_order.empty();
        }
        if (word == "section")
            return readSection(words);
        if (word == "chords")
            return readChords(words, m_section ? m_section->chords : m_chords);
        return m_section && readVoice(word, words);
    }

    bool readSection(std::istringstream& words)
    {
        std::string name, like, model;
        double bars = 0;
        if (!(words >> name >> bars) || bars <= 0 || m_sections.count(name))
            return false;
        Section section;
        section.chords = m_chords;
        if (words >> like) {
            if (like != "like" || !(words >> model) || !m_sections.count(model))
                return false;
            section = m_sections[model];
            int rise = 0;
            if (words >> rise)
                section.rise += rise;
            else if (!words.eof())
                return false;
        }
        section.steps = int(std::lround(bars * stepsPerBar()));
        m_section = &(m_sections[name] = section);
        m_written.clear();
        return true;
    }

    int stepsPerBar() const { return m_beatsPerBar * StepsPerBeat; }

    bool readChords(std::istringstream& words, std::vector<Chord>& chords) const
    {
        std::string bar;
        chords.clear();
        int step = 0;
        for (; std::getline(words, bar, '|'); step += stepsPerBar()) {
            std::istringstream names(bar);
            const size_t first = chords.size();
            for (std::string name; names >> name;) {
                chords.push_back({});
                if (!readChord(name, chords.back()))
                    return false;
            }
            const size_t count = chords.size() - first;
            if (count == 0)
                return false;
            for (size_t i = 0; i < count; ++i)
                chords[first + i].step = step + int(i) * stepsPerBar() / int(count);
        }
        return step > 0;
    }

    bool readVoice(std::string name, std::istringstream& words)
    {
        Event event{};
        event.isPlayers = name.back() == '!';
        if (event.isPlayers)
            name.pop_back();
        std::string volume;
        const Instrument* instrument = Instrument::find(name.substr(0, name.find('/')));
        if (!instrument || !(words >> volume) || !readGlide(volume, event.volume))
            return false;
        event.pan = instrument->pan;
        event.echo = instrument->echo;
        event.room = instrument->room;
        event.brightness = {};
        std::string notes;
        for (std::string word; words >> word;) {
            const size_t colon = word.find(':');
            if (colon == std::string::npos)
                notes += word + " ";
            else if (!readSetting(word.substr(0, colon), word.substr(colon + 1), event))
                return false;
        }
        // What a section writes anew takes the place of its model's.
        if (m_written.insert(name).second)
            m_section->lines.erase(name);
        if (event.isPlayers)
            eraseModelsPlayer();
        Line& line = m_section->lines[name];
        line.instrument = instrument;
        line.isPlayers = event.isPlayers;
        notes = unfold(notes);
        return !notes.empty() && addNotes(notes.c_str(), event, line);
    }

    /// A player has one melody at a time: a new one takes the place of the model's, whatever voice had it.
    void eraseModelsPlayer()
    {
        for (auto line = m_section->lines.begin(); line != m_section->lines.end();)
            line = line->second.isPlayers && !m_written.count(line->first) ? m_section->lines.erase(line) : next(line);
    }

    static bool readSetting(const std::string& name, const std::string& value, Event& event)
    {
        Glide glide;
        if (!readGlide(value, glide))
            return false;
        if (name == "bright")
            event.brightness = glide;
        else if (name == "pan")
            event.pan = glide.from;
        else if (name == "echo")
            event.echo = glide.from;
        else if (name == "room")
            event.room = glide.from;
        else
            return false;
        return true;
    }

    /// False for a sign that is none, and for bars that are too short or too long.
    bool addNotes(const char* text, const Event& model, Line& line) const
    {
        const auto readEvent = [&](const char*& sign) {
            line.events.push_back(model);
            line.events.back().step = line.steps;
            line.events.back().steps = 1;
            return readTones(sign, line.events.back());
        };
        if (!readSteps(text, stepsPerBar(), line, readEvent))
            return false;
        return line.steps > 0 && (line.steps % stepsPerBar() == 0 || stepsPerBar() % line.steps == 0);
    }

    static bool readTones(const char*& text, Event& event)
    {
        if (*text == 'o') {
            event.volume.from *= Ghost;
            event.volume.to *= Ghost;
        }
        for (;; ++text) {
            Tone from, to;
            if (!readTone(text, from))
                return false;
            to = from;
            if (*text == '>' && !readTone(++text, to))
                return false;
            event.tones.emplace_back(from, to);
            if (*text != '+')
                return true;
        }
    }

    static bool readTone(const char*& text, Tone& tone)
    {
        if (*text == 'x' || *text == 'o') {
            tone.isOwn = true;
            ++text;
        } else if (*text == '*' || (*text >= '1' && *text <= '9')) {
            tone.place = *text == '*' ? 0 : *text - '0';
            for (++text; *text == '\'' || *text == ','; ++text)
                tone.octaves += *text == '\'' ? 1 : -1;
        } else {
            tone.hertz = readPitch(text);
            return tone.hertz > 0;
        }
        return true;
    }

    Song play() const
    {
        Song song;
        song.tempo = m_tempo;
        std::map<std::string, Song::Part> parts;
        double beat = 0;
        song.beatsPerBar = m_beatsPerBar;
        for (const std::string& name : m_order) {
            if (name.front() == '[') {
                song.moments.push_back({beat, readPicture(name)});
                continue;
            }
            const auto section = m_sections.find(name);
            if (section == m_sections.end())
                throw ScoreError("order: there is no section " + name);
            const double beats = double(section->second.steps) / StepsPerBeat;
            for (const auto& [voice, line] : section->second.lines)
                play(section->second, line, beat, parts[voice]);
            playChords(section->second, beat, song.chords);
            song.sections.push_back({name, beat, beats});
            beat += beats;
        }
        if (song.sections.empty())
            throw ScoreError("there is no order of sections");
        for (auto& [voice, part] : parts) {
            part.name = voice;
            song.parts.push_back(std::move(part));
        }
        return song;
    }

    static double readPicture(const std::string& mark)
    {
        std::istringstream text(mark.substr(1));
        double picture = 0;
        char end = 0;
        if (!(text >> picture >> end) || end != ']' || picture < 0 || picture > 1)
            throw ScoreError("order: " + mark + " is no picture from [0] to [1]");
        return picture;
    }

    /// A swing moves what lies between two beats.
    double beatOf(int step) const
    {
        const double part = double(step % StepsPerBeat) / StepsPerBeat;
        const double swung = part < 0.5 ? part * 2 * m_middle : m_middle + (part - 0.5) * 2 * (1 - m_middle);
        return double(step / StepsPerBeat) + swung;
    }

    void play(const Section& section, const Line& line, double beat, Song::Part& part) const
    {
        part.instrument = line.instrument;
        for (int start = 0; line.steps > 0 && start < section.steps; start += line.steps) {
            for (const Event& event : line.events) {
                const int step = start + event.step;
                if (step >= section.steps)
                    break;
                const int steps = std::min(event.steps, section.steps - step);
                const auto during = [&](const Glide& glide) {
                    const auto whole = float(section.steps);
                    return Glide{glide.at(float(step) / whole), glide.at(float(step + steps) / whole)};
                };
                SongNote note;
                note.beat = beat + beatOf(step);
                note.length = beatOf(step + steps) - beatOf(step);
                note.isPlayers = event.isPlayers;
                note.volume = during(event.volume);
                note.brightness = during(event.brightness);
                note.pan = event.pan;
                note.echo = event.echo;
                note.room = event.room;
                const Chord* chord = chordAt(section, step);
                for (const auto& [from, to] : event.tones)
                    addPitches(from, to, chord, section.rise, *line.instrument, note.pitches);
                part.notes.push_back(std::move(note));
            }
        }
    }

    void playChords(const Section& section, double beat, std::vector<Song::Chord>& chords) const
    {
        if (section.chords.empty()) {
            chords.push_back({beat, {}});
            return;
        }
        for (int start = 0; start < section.steps; start += stepsOfChords(section)) {
            for (const Chord& chord : section.chords) {
                if (start + chord.step >= section.steps)
                    break;
                chords.push_back({beat + beatOf(start + chord.step), {}});
                for (const int tone : chord.tones)
                    chords.back().tones.push_back((tone + section.rise + 120) % 12);
            }
        }
    }

    /// After these the chords start over.
    int stepsOfChords(const Section& section) const
    {
        return (section.chords.back().step / stepsPerBar() + 1) * stepsPerBar();
    }

    const Chord* chordAt(const Section& section, int step) const
    {
        if (section.chords.empty())
            return nullptr;
        const int round = stepsOfChords(section);
        const Chord* found = nullptr;
        for (const Chord& chord : section.chords)
            if (chord.step <= step % round)
                found = &chord;
        return found;
    }

    static void addPitches(const Tone& from, const Tone& to, const Chord* chord, int rise, const Instrument& instrument,
        std::vector<SongNote::Pitch>& pitches)
    {
        const bool isWhole = !from.isOwn && from.hertz <= 0 && from.place == 0;
        if (!isWhole) {
            pitches.push_back({pitchOf(from, chord, rise, instrument), pitchOf(to, chord, rise, instrument)});
            return;
        }
        if (!chord)
            throw ScoreError("a voice plays a chord, but the section has none");
        for (const int tone : chord->tones) {
            // Every tone in the same octave: the hand moves little from chord to chord.
            const float pitch = pitchAbove(instrument.low, tone + rise) * std::exp2(float(from.octaves));
            pitches.push_back({pitch, pitch});
        }
        spread(pitches);
    }

    /// Of two neighbours in a chord the lower one goes up an octave: so close together they would grate.
    static void spread(std::vector<SongNote::Pitch>& pitches)
    {
        constexpr float Neighbour = 1.08f; // a semitone, and a little
        std::sort(pitches.begin(), pitches.end(), [](const auto& a, const auto& b) { return a.from < b.from; });
        for (size_t i = 0; i + 1 < pitches.size(); ++i)
            if (pitches[i + 1].from < Neighbour * pitches[i].from)
                pitches[i] = {2 * pitches[i].from, 2 * pitches[i].to};
    }

    static float pitchOf(const Tone& tone, const Chord* chord, int rise, const Instrument& instrument)
    {
        if (tone.hertz > 0)
            return tone.hertz * std::exp2(float(rise) / 12);
        if (tone.isOwn)
            return instrument.low;
        if (!chord)
            throw ScoreError("a voice plays a tone of the chord, but the section has none");
        const int count = int(chord->tones.size());
        const int place = std::max(tone.place, 1) - 1;
        const int above = chord->tones[size_t(place % count)] - chord->tones.front();
        const int octaves = tone.octaves + place / count;
        return pitchAbove(instrument.low, chord->tones.front() + rise) * std::exp2(float(above) / 12 + float(octaves));
    }

    double m_tempo = 120;
    int m_beatsPerBar = 4;
    double m_middle = 0.5; ///< where the second half of a beat begins
    std::vector<std::string> m_order;
    std::vector<Chord> m_chords; ///< of sections without their own
    std::map<std::string, Section> m_sections;
    Section* m_section = nullptr; ///< being read
    std::set<std::string> m_written; ///< its voices so far
};

} // namespace

Song readSong(std::istream& score)
{
    return Reader().read(score);
}

std::string toLua(const Song& song)
{
    std::ostringstream lua;
    lua.precision(10);
    lua << "return {\n  tempo = " << song.tempo << ", beats = " << song.beats() << ",\n  sections = {\n";
    for (const Song::Section& section : song.sections)
        lua << "    {name = \"" << section.name << "\", beat = " << section.beat << ", beats = " << section.beats
            << "},\n";
    lua << "  },\n  -- Each note: its beat, its length, and the numbers of its keys.\n  notes = {\n";
    for (const Song::Part& part : song.parts) {
        lua << "    [\"" << part.name << "\"] = {";
        for (const SongNote& note : part.notes) {
            lua << "{" << note.beat << ", " << note.length;
            for (const SongNote::Pitch& pitch : note.pitches)
                lua << ", " << std::lround(69 + 12 * std::log2(pitch.from / 440));
            lua << "}, ";
        }
        lua << "},\n";
    }
    lua << "  },\n}\n";
    return lua.str();
}
