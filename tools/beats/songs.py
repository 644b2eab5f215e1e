"""Songs by chance, in many styles, and their beats."""

from random import Random

import midi
import styles

LOUDNESS = {"X": 1, "x": 0.8, "o": 0.55}
BEAT = 4               # sixteenths
SECTION = 4            # bars, in which the same instruments play
STRAIGHT = (0, 1, 2, 3)
TERNARY = (0, None, 4 / 3, 8 / 3)
MINOR, MAJOR = (0, 2, 3, 5, 7, 8, 10), (0, 2, 4, 5, 7, 9, 11)


class Band:
    """What the players of a song share: its bars, its feel and its chords."""

    def __init__(self, random, beats, places=STRAIGHT, unsteadiness=0):
        self.random = random
        self.steps = beats * BEAT
        self.places = places              # of a beat's sixteenths; None isn't played
        self.unsteadiness = unsteadiness  # ticks
        self.track = midi.Track()
        self.key = random.randrange(12)
        self.scale = random.choice((MINOR, MAJOR))
        self.chords = [random.choice((0, 0, 5, 3)), *(random.choice((0, 0, 1, 2, 3, 4, 4, 5, 5)) for _ in range(7))]
        self.chords = self.chords[:random.choice((1, 2, 4, 4, 4, 8))]
        self.chord_steps = random.choice((self.steps // 2, *[self.steps] * 4, *[2 * self.steps] * 2, 4 * self.steps))

    def instrument(self, channel, sounds, softest, loudest):
        random = self.random
        volume, reverb = random.randrange(softest, loudest), random.randrange(10, 90)
        self.track.instrument(channel, random.choice(sounds), volume, reverb)

    def chord(self, bar, step):
        """Its root, in tones of the scale."""
        return self.chords[(bar * self.steps + step) // self.chord_steps % len(self.chords)]

    def pitch(self, tone, lowest):
        octave, tone = divmod(tone, len(self.scale))
        return lowest + self.key + 12 * octave + self.scale[tone]

    def tick(self, bar, step):
        beat, sixteenth = divmod(bar * self.steps + step, BEAT)
        place = beat * BEAT + self.places[sixteenth]
        return max(0, round(place * midi.TICKS / BEAT + self.random.gauss(0, self.unsteadiness)))

    def play(self, channel, bar, step, steps, key, volume):
        if self.places[step % BEAT] is None:
            return
        start = self.tick(bar, step)
        end = max(start + 8, start + round(steps * midi.TICKS / BEAT) - 4)
        volume = volume * self.random.uniform(0.9, 1.05)
        self.track.note(channel, start, end, key, max(1, min(127, round(volume))))


def choose(random, patterns, steps):
    """The sixteenths of a bar that one of the patterns plays, and how loud."""
    signs = (random.choice(patterns.split()) * steps)[:steps]
    loudness = [LOUDNESS.get(sign, sign.isdigit() and random.random() < int(sign) / 10) for sign in signs]
    return {step: float(volume) for step, volume in enumerate(loudness) if volume}


def until_next(steps, end):
    """Each step and how long it is to the next."""
    steps = sorted(steps)
    return [(step, following - step) for step, following in zip(steps, [*steps[1:], end])]


class Drums:
    def __init__(self, band, style):
        self.band = band
        random = band.random
        band.instrument(midi.DRUMS, styles.DRUM_KITS, 75, 127)
        is_odd = random.random() < 0.2
        self.parts = []
        for drum in style.drums:
            if random.random() >= drum.chance:
                continue
            patterns = drum.patterns
            if is_odd and drum.keys in (styles.SNARE, styles.RIM):
                patterns = styles.ODD_SNARES
            elif is_odd and drum.keys == styles.KICK and random.random() < 0.5:
                patterns = styles.ODD_KICKS
            steps = choose(random, patterns, band.steps)
            self.parts.append((random.choice(drum.keys), steps, random.randrange(65, 127)))
        if band.places == TERNARY:
            self.parts = [(key, self.ternary(steps), volume) for key, steps, volume in self.parts]
        self.has_fills = random.random() < 0.5

    def ternary(self, steps):
        """What was in the middle of a beat comes on its last third, or on both."""
        late = {step + 1: volume for step, volume in steps.items() if step % BEAT == 2}
        if self.band.random.random() < 0.7:
            return steps | late
        return {step: volume for step, volume in steps.items() if step % BEAT != 2} | late

    def kick(self):
        return next((steps for key, steps, _ in self.parts if key in styles.KICK), {0: 1})

    def play(self, bar):
        random, band = self.band.random, self.band
        fill = band.steps - BEAT if self.has_fills and bar % SECTION == SECTION - 1 else band.steps
        for key, steps, volume in self.parts:
            for step, loudness in steps.items():
                if step < fill or key in styles.KICK:
                    band.play(midi.DRUMS, bar, step, 1, key, volume * loudness)
        for step in range(fill, band.steps):
            if random.random() < 0.7:
                band.play(midi.DRUMS, bar, step, 1, random.choice(styles.TOMS), random.randrange(70, 120))
        if bar and bar % SECTION == 0 and random.random() < 0.5:
            band.play(midi.DRUMS, bar, 0, BEAT, *styles.CRASH, random.randrange(70, 120))


class Bass:
    CHANNEL = 1

    def __init__(self, band, style, kick):
        self.band = band
        random = band.random
        band.instrument(self.CHANNEL, styles.BASS_SOUNDS, 70, 127)
        pattern = random.choice(style.bass.split())
        steps = kick if pattern == "kick" else choose(random, pattern, band.steps)
        self.notes = [(step, length, random.choice((0, 0, 0, 0, 4, 7, 2, -3)) if step and random.random() < 0.5 else 0)
                      for step, length in until_next(steps, band.steps)]
        self.held = random.uniform(0.5, 1)
        self.lowest = 28 if band.key > 4 else 36

    def play(self, bar):
        for step, length, tone in self.notes:
            key = self.band.pitch(self.band.chord(bar, step) + tone, self.lowest)
            self.band.play(self.CHANNEL, bar, step, length * self.held, max(24, min(60, key)), 100)


class Chords:
    CHANNEL = 2

    def __init__(self, band, style):
        self.band = band
        random = band.random
        band.instrument(self.CHANNEL, styles.CHORD_SOUNDS, 45, 110)
        steps = choose(random, style.chords, band.steps)
        longest = random.choice((0.8, 2)) if 0 not in steps else random.choice((1, 2, 4, 16, 16))
        self.notes = [(step, min(length, longest)) for step, length in until_next(steps, band.steps)]
        self.early = random.choice((0, 0, 0, 0, 0, 0, 0, 1, 2, 2))  # sixteenths, for a bar's first chord
        self.lowest = random.choice((48, 48, 55, 60, 60))

    def play(self, bar):
        for step, length in self.notes:
            root = self.band.chord(bar, step)
            early = self.early if step == 0 and bar else 0
            for tone in (0, 2, 4):
                key = self.band.pitch(root + tone, self.lowest)
                self.band.play(self.CHANNEL, bar, step - early, length + early, key, 85)


class Arpeggio:
    CHANNEL = 3

    def __init__(self, band):
        self.band = band
        random = band.random
        band.instrument(self.CHANNEL, styles.ARPEGGIO_SOUNDS, 45, 105)
        self.tones = [random.choice((0, 2, 4, 7, 9)) for _ in range(random.choice((3, 4, 4, 4, 6, 8, 16)))]
        self.length = random.choice((1, 1, 2, 2))

    def play(self, bar):
        for step in range(0, self.band.steps, self.length):
            tone = self.tones[(bar * self.band.steps + step) // self.length % len(self.tones)]
            key = self.band.pitch(self.band.chord(bar, step) + tone, 60)
            self.band.play(self.CHANNEL, bar, step, self.length * 0.9, key, 80)


class Melody:
    """Three motifs of two bars, which come back."""
    CHANNEL = 4

    def __init__(self, band):
        self.band = band
        random = band.random
        band.instrument(self.CHANNEL, styles.MELODY_SOUNDS, 55, 115)
        motifs = [choose(random, random.choice(("7.4.", "7.4.", "7141")), 2 * band.steps) for _ in range(3)]
        self.order = [random.choice(motifs) for _ in range(4)]
        self.rest = random.choice((2, 4, 99))  # every so many motifs
        self.early = 2 if random.random() < 0.2 else 0
        self.volume = random.randrange(75, 115)
        self.tone = 7

    def play(self, bar):
        random, band = self.band.random, self.band
        motif, half = divmod(bar, 2)
        if motif % self.rest == self.rest - 1:
            return
        for step, length in until_next(self.order[motif % 4], 2 * band.steps):
            step -= half * band.steps
            if not 0 <= step < band.steps:
                continue
            self.tone = max(0, min(18, self.tone + random.choice((-2, -1, -1, 0, 1, 1, 2))))
            key = band.pitch(self.tone, 60 if band.key < 6 else 48)
            early = self.early if step == 0 and bar else 0
            band.play(self.CHANNEL, bar, step - early, length * random.uniform(0.5, 1), key, self.volume)


def beats_in_bar(random, style):
    if style.is_waltz:
        return 3
    if style.is_halved or random.random() < 0.65:
        return 4
    return random.choice((3, 3, 5, 6, 7))


def feel(random, style):
    """Where the sixteenths of a beat are played."""
    late = random.uniform(0.4, 0.72)
    if random.random() < style.swing:
        return (0, 1, 2 + late, 3 + late / 2)
    if random.random() < 0.15:
        return TERNARY
    if random.random() < style.lilt:
        return (0, 1 + late / 2, 2, 3 + late / 2)
    return STRAIGHT


def sections(random, players, count):
    """Who plays in each. Some songs begin with few."""
    for section in range(count):
        chance = 0.45 if section == 0 and random.random() < 0.35 else 0.92
        yield [player for player in players if random.random() < chance] or [random.choice(players)]


def compose(seed, seconds):
    """A song as a MIDI file, and its beats in seconds."""
    random = Random(seed)
    style = random.choices(styles.STYLES, [style.share for style in styles.STYLES])[0]
    bpm = random.uniform(*style.tempos)
    band = Band(random, beats_in_bar(random, style), feel(random, style), random.choice((0, 0, 2, 4, 6)))
    drums = Drums(band, style)
    melody = Melody(band)
    chances = {drums: bool(drums.parts), Bass(band, style, drums.kick()): 0.88, Chords(band, style): 0.82,
               Arpeggio(band): style.arpeggio, melody: 0.65}
    players = [player for player, chance in chances.items() if random.random() < chance] or [melody]

    bars = int(seconds * bpm / 60 * BEAT / band.steps) + 2
    for section, playing in enumerate(sections(random, players, -(-bars // SECTION))):
        for bar in range(section * SECTION, (section + 1) * SECTION):
            for player in playing:
                player.play(bar)
    beat = 60 / bpm * (2 if style.is_halved else 1)
    return midi.file(band.track, bpm), [beat * i for i in range(int(seconds / beat) + 1)]
