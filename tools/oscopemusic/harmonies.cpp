#include "Piece.h"

#include <algorithm>
#include <cmath>

/// Two voices that turn against each other draw a star, and the interval is the number of its points: an octave has
/// three, a fifth five, a fourth seven, a sixth eight.
static Beam firstLight()
{
    return [low = Tune(G2, 4, "0 0 5 3 -2 0 5 0"), interval = Tune(1, 4, "12 7 5 9 7 12 7 7"),
               song = Tune(G2, 0.5,
                   "24 - - 31 - 29 - 27  24 - 22 - 19 - - -  29 - 31 - 34 - 31 -  27 - - 31 - 34 - 31 "
                   "29 - - 34 - 31 - 29  31 - - - 27 - 24 -  29 - - 36 - 34 - 31  24 - - - 31 - 36 -"),
               root = Voice(), partner = Voice(), bell = Voice()](const Moment& now) mutable {
        // Each bar the points grow out of a circle and sink back.
        const double breath = 0.5 - 0.5 * std::cos(2 * M_PI * now.beat / 4);
        const Note note = low.at(now);
        const Note tone = song.at(now);
        return root.next(note.hz, 0.55) + std::conj(partner.next(note.hz * interval.at(now).hz, 0.1 + 0.26 * breath))
            + bell.next(tone.hz, 0.06 * pluck(tone, 0.9));
    };
}

/// A wheel whose teeth are the overtones that the arpeggio plays.
static Beam clockwork()
{
    return [bass = Tune(E2, 4, "0 -4 3 -2"), wheel = Voice(), teeth = Voice(), pendulum = Voice(), drums = Drums(1, 1)](
               const Moment& now) mutable {
        static constexpr int Minor[] = {8, 12, 16, 12, 18, 12, 16, 12, 8, 12, 16, 12, 24, 18, 16, 12};
        static constexpr int Major[] = {8, 10, 12, 16, 20, 16, 12, 10, 8, 10, 12, 16, 24, 20, 16, 12};
        const Note root = bass.at(now);
        const int step = int(now.beat * 4) % 16;
        const int count = int(now.beat / 4) % 4 == 0 ? Minor[step] : Major[step];
        const Note tick{count * root.hz, std::fmod(now.beat, 0.25) * now.secondsPerBeat};
        const Point beat = now.beat >= 16 ? drums.next(now) : 0;
        return wheel.next(root.hz, 0.52) + std::conj(teeth.next(tick.hz, 0.9 / count * pluck(tick, 0.16)))
            + std::conj(pendulum.next(root.hz, 0.07 * wave(now.beat / 8))) + beat;
    };
}

/// One note in each ear, one across and one upright: every interval ties its own knot, and it turns like a wire.
static Beam tides()
{
    return [left = Tune(E2, 4, "0 0 3 -2 -4 5 -2 0"), interval = Tune(1, 4, "7 12 5 7 4 7 9 12"), across = Turn(),
               upright = Turn(),
               song = Tune(E2, 0.5,
                   "31 - 27 - 24 - 31 -  34 - - 31 - 27 - 24  32 - - 31 - 27 - 24  26 - 29 - 34 - 29 - "
                   "27 - - 32 - 31 - 27  29 - 31 - 29 - 24 -  31 - - 34 - 31 - 27  24 - - - - - 31 -"),
               bell = Voice()](const Moment& now) mutable {
        const Note note = left.at(now);
        const double x = wave(across.next(note.hz));
        const double y = wave(upright.next(note.hz * interval.at(now).hz) + 0.12 * now.seconds());
        const Note tone = song.at(now);
        return Point(0.62 * x, 0.62 * y) + bell.next(tone.hz, 0.05 * pluck(tone, 0.7));
    };
}

/// A flower that is plucked: n petals sound as the overtones n - 1 and n + 1 of its stem.
static Beam dandelion()
{
    static constexpr double PetalLength = 1.1; // of a single one; many are shorter
    return [stem = Tune(E2, 4, "0 5 -4 -2 0 5 7 0"), turn = Turn(), size = 0.0](const Moment& now) mutable {
        static constexpr int Petals[] = {5, 3, 7, 5, 9, 7, 5, 3, 5, 9, 11, 9, 7, 5, 4, 3};
        const int count = Petals[int(now.beat * 2) % 16];
        const Note blow{1, std::fmod(now.beat, 0.5) * now.secondsPerBeat};
        size += (PetalLength / count * pluck(blow, 0.35) - size) * 0.004;
        const double phase = 2 * M_PI * turn.next(stem.at(now).hz);
        return std::polar(0.5 + size * std::cos(count * phase), phase + 0.3 * now.seconds());
    };
}

/// A ring wound with wire, as many turns as the overtone that the melody plays; it sways like a coin on a table.
static Beam carousel()
{
    return
        [bass = Tune(G1, 3, "0 7 0 5 0 7 7 0"), ring = Turn(), wire = Turn(), size = 0.0](const Moment& now) mutable {
            static constexpr int Windings[]
                = {12, 10, 8, 8, 9, 10, 12, 16, 12, 10, 9, 8, 12, 10, 8, 8, 9, 10, 8, 10, 12, 16, 12, 16};
            const int count = Windings[int(now.beat) % 24];
            const Note root = bass.at(now);
            const Note tone{root.hz * count, std::fmod(now.beat, 1) * now.secondsPerBeat};
            size += (1.3 / count * (0.35 + 0.65 * pluck(tone, 0.4)) - size) * 0.004;
            const double along = 2 * M_PI * ring.next(root.hz);
            const double round = 2 * M_PI * wire.next(tone.hz);
            const double tilt = 0.8 + 0.45 * wave(now.beat / 24);
            const Point ground = std::polar(0.6 + size * std::cos(round), along);
            const Point leaned(ground.real(), ground.imag() * std::cos(tilt) + size * std::sin(round) * std::sin(tilt));
            return leaned * std::polar(1.0, 0.4 * wave(now.beat / 18));
        };
}

/// Four voices enter one after the other, each a moon of the one before.
static Beam lastOrbit()
{
    return [bass = Tune(E2, 8, "0 3 5 -2"), middle = Tune(1, 4, "12 7 12 7 7 12 12 7"),
               upper = Tune(1, 2, "24 19 24 31 24 28 31 28 24 19 24 31 24 28 19 24"),
               song = Tune(
                   E2, 0.5, "31 - 36 34 31 - 27 29  31 - 27 24 22 - - -  34 - 39 38 34 - 31 29  27 - 29 26 22 - - -"),
               sun = Voice(), planet = Voice(), moon = Voice(), comet = Voice()](const Moment& now) mutable {
        auto entered = [&](double beat) {
            return std::clamp((now.beat - beat) / 4, 0.0, 1.0);
        };
        const double root = bass.at(now).hz;
        const Note tone = song.at(now);
        return sun.next(root, 0.5) + std::conj(planet.next(root * middle.at(now).hz, 0.2 * entered(4)))
            + moon.next(root * upper.at(now).hz, 0.08 * entered(12))
            + std::conj(comet.next(tone.hz, 0.045 * entered(20) * pluck(tone, 0.4)));
    };
}

std::vector<Piece> harmonies()
{
    return {
        {"First Light", 72, 32, firstLight},
        {"Clockwork", 124, 64, clockwork},
        {"Tides", 66, 32, tides},
        {"Dandelion", 96, 48, dandelion},
        {"Carousel", 138, 72, carousel},
        {"Last Orbit", 84, 48, lastOrbit},
    };
}
