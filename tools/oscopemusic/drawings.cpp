#include "Drawing.h"
#include "Piece.h"

#include <cmath>

/// Every edge in one line, four of them twice: without jumps it sounds soft.
static Beam glassCube()
{
    std::vector<Point3> edges;
    for (int corner : {0, 1, 3, 2, 0, 4, 5, 1, 5, 7, 3, 7, 6, 2, 6, 4, 0})
        edges.push_back({corner & 1 ? 0.4 : -0.4, corner & 2 ? 0.4 : -0.4, corner & 4 ? 0.4 : -0.4});
    return
        [cube = Drawing().line(edges), pen = Turn(), bass = Tune(E1, 0.5, "0 0 3 0 5 0 7 3 0 0 3 0 5 3 -2 -2"),
            lead = Voice(), drums = Drums(1, 1),
            song = Tune(E1, 0.25, "36 . 39 . 43 . 48 46 43 . 39 . 36 . 34 .  36 . 39 . 43 . 51 50 48 . 46 . 43 . - -")](
            const Moment& now) mutable {
            const Note tone = song.at(now);
            const double turned = 0.09 + now.beat / 16 + 0.03 * wave(now.beat / 4);
            return seen(cube.at(pen.next(bass.at(now).hz)), turned, 0.08 + 0.04 * wave(now.beat / 32))
                + lead.next(tone.hz, 0.045 * pluck(tone, 0.2)) + drums.next(now);
        };
}

/// Its wings beat with the music.
static Beam butterfly()
{
    const std::vector<Point3> wing = {{0, -0.25}, {0.02, 0.08}, {0.25, 0.5}, {0.62, 0.62}, {0.72, 0.35}, {0.5, 0.06},
        {0.24, 0}, {0.5, -0.12}, {0.52, -0.42}, {0.3, -0.55}, {0.1, -0.35}, {0, -0.25}};
    std::vector<Point3> both = wing;
    for (size_t i = 1; i < wing.size(); ++i)
        both.push_back({-wing[i].x, wing[i].y});
    return [wings = Drawing().curve(both), pen = Turn(), bass = Tune(G1, 2, "0 5 7 0 9 5 2 7"), flute = Voice(),
               song = Tune(G1, 0.5,
                   "28 - 31 33  36 - 33 29  31 - 35 38  36 - 35 31  28 - 31 33  36 - 33 29  26 - 29 33  35 - 31 -")](
               const Moment& now) mutable {
        Point3 point = wings.at(pen.next(bass.at(now).hz));
        // The wings fold away from the viewer: towards him they would outgrow the picture.
        const double fold = 0.55 + 0.5 * wave(now.beat / 2);
        point.z = -std::abs(point.x) * std::sin(fold);
        point.x *= std::cos(fold);
        const Note tone = song.at(now);
        const Point flight(0.06 * wave(now.beat / 16), 0.04 * wave(now.beat / 2 + 0.3));
        return seen(point, 0.06 * wave(now.beat / 12), -0.05) + flight + flute.next(tone.hz, 0.04 * swell(tone, 0.05));
    };
}

/// The heart itself sings, and beats with the drum.
static Beam heartbeat()
{
    std::vector<Point3> outline;
    for (int i = 0; i <= 64; ++i) {
        const double t = 2 * M_PI * i / 64;
        outline.push_back({0.64 * std::pow(std::sin(t), 3),
            0.52 * std::cos(t) - 0.2 * std::cos(2 * t) - 0.08 * std::cos(3 * t) - 0.04 * std::cos(4 * t)});
    }
    return [heart = Drawing().line(outline), pen = Turn(), drums = Drums(2, 0), echo = Voice(),
               song = Tune(D2, 0.5,
                   "12 - - 10 12 - 15 -  17 - 15 12 10 - - -  8 - - 10 12 - 8 -  7 - 5 3 5 - 7 - "
                   "12 - - 10 12 - 15 -  19 - 17 15 17 - - -  15 - 12 10 8 - 10 -  12 - - - - - - -")](
               const Moment& now) mutable {
        const Note tone = song.at(now);
        const double sinceBeat = std::fmod(now.beat, 2) * now.secondsPerBeat;
        const double size = 0.85 + 0.2 * std::exp(-sinceBeat / 0.15);
        return seen(heart.at(pen.next(tone.hz)), 0.13 * wave(now.beat / 16)) * size
            + echo.next(4 * tone.hz, 0.03 * pluck(tone, 0.5)) + drums.next(now);
    };
}

/// A fish that swims against the stream.
static Beam goldfish()
{
    const std::vector<Point3> body
        = {{-0.7, 0.02}, {-0.45, 0.2}, {-0.1, 0.3}, {0.05, 0.52}, {0.25, 0.24}, {0.5, 0.06}, {0.8, 0.34}, {0.72, 0},
            {0.8, -0.34}, {0.5, -0.06}, {0.2, -0.2}, {0.1, -0.4}, {-0.1, -0.27}, {-0.45, -0.17}, {-0.7, 0.02}};
    std::vector<Point3> eye;
    for (int i = 0; i <= 12; ++i)
        eye.push_back({-0.42 + 0.05 * std::cos(M_PI * i / 6), 0.06 + 0.05 * std::sin(M_PI * i / 6)});
    return [fish = Drawing().curve(body).line(eye), pen = Turn(),
               bass = Tune(G1, 1, "0 7 4 7  5 9 5 0  -3 4 0 4  7 2 7 2"), bubbles = Voice(),
               song = Tune(
                   G1, 0.5, "28 31 36 . 33 31 . 28  29 33 36 . 33 . 29 .  28 31 . 33 . 31 28 .  26 31 35 . 33 31 . .")](
               const Moment& now) mutable {
        Point3 point = fish.at(pen.next(bass.at(now).hz));
        // The bend runs from the head to the tail, and grows.
        const double bend = 0.12 * (point.x + 0.8);
        point.y += bend * wave(now.beat / 2 - point.x * 0.5);
        point.z = bend * wave(now.beat / 2 - point.x * 0.4);
        const Note tone = song.at(now);
        const Point drift(0.05 * wave(now.beat / 8), 0.1 * wave(now.beat / 12));
        return seen(point, 0.08 * wave(now.beat / 16)) + drift + bubbles.next(tone.hz, 0.06 * pluck(tone, 0.2));
    };
}

/// Four strings, plucked in turn; the beam goes to and fro over them.
static Beam fourStrings()
{
    return [pen = Turn(), bass = Tune(E2, 4, "0 -4 3 -2"), chord = Tune(1, 0.5, "12 19 24 31 24 19 31 24"),
               ring = Voice()](const Moment& now) mutable {
        static constexpr int Picked[] = {0, 2, 1, 3, 2, 3, 1, 2};
        constexpr int Strings = 4;
        const double root = bass.at(now).hz;
        const double way = Strings * pen.next(root);
        const int string = int(way);
        const double along = string % 2 ? string + 1 - way : way - string;
        double height = 0.54 - 0.36 * string;
        // It still swings from its last pick.
        for (int pick = int(now.beat * 2), back = 0; back < 8 && pick >= back; ++back) {
            if (Picked[(pick - back) % 8] != string)
                continue;
            const double age = (now.beat - (pick - back) / 2.0) * now.secondsPerBeat;
            const int bellies = 1 + (pick - back) % 3;
            height += 0.15 * std::exp(-age / 0.5) * std::sin(M_PI * bellies * along) * std::cos(2 * M_PI * 6 * age);
            break;
        }
        const Note tone = chord.at(now);
        return Point(1.5 * (along - 0.5), height) + ring.next(root * tone.hz, 0.06 * pluck(tone, 0.4));
    };
}

/// A boat that rocks on the waves of a waltz, again in one line.
static Beam sailingHome()
{
    const std::vector<Point3> way = {{-0.74, -0.42}, {-0.4, -0.42}, {-0.52, -0.2}, {0.04, -0.2}, {0.04, 0.74},
        {-0.44, -0.08}, {0.04, -0.08}, {0.5, -0.08}, {0.04, 0.74}, {0.04, -0.2}, {0.6, -0.16}, {0.42, -0.42},
        {0.74, -0.42}, {0.42, -0.42}, {0.3, -0.52}, {-0.28, -0.52}, {-0.4, -0.42}, {-0.74, -0.42}};
    return [boat = Drawing().line(way), pen = Turn(), bass = Tune(E1, 3, "0 5 0 7 9 5 7 0"), fiddle = Voice(),
               song = Tune(E1, 1, "40 43 40  45 - 41  43 40 36  38 - -  40 43 45  48 45 41  43 42 38  36 - -")](
               const Moment& now) mutable {
        const Point3 point = boat.at(pen.next(bass.at(now).hz));
        const Note tone = song.at(now);
        const double swell = 0.05 * wave(0.7 * point.x - now.beat / 3) + 0.03 * wave(1.7 * point.x - now.beat / 2);
        const double rocking = 0.16 * wave(now.beat / 6);
        // The sea stays level while the boat rocks.
        const bool isSea = std::abs(point.x) > 0.42 && point.y < -0.4;
        const Point place(point.x, point.y);
        return (isSea ? place + Point(0, swell) : place * std::polar(1.0, rocking))
            + fiddle.next(tone.hz, 0.035 * ::swell(tone, 0.08));
    };
}

std::vector<Piece> drawings()
{
    return {
        {"Glass Cube", 118, 64, glassCube},
        {"Butterfly", 100, 48, butterfly},
        {"Heartbeat", 88, 48, heartbeat},
        {"Goldfish", 104, 48, goldfish},
        {"Four Strings", 92, 48, fourStrings},
        {"Sailing Home", 132, 72, sailingHome},
    };
}
