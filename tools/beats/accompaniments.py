"""Accompaniments by mma in any of its grooves, most with a melody above, and their beats."""

import os
import re
import subprocess
from glob import glob
from random import Random

import midi
import songs

MMA_FOLDER = "/usr/share/mma"
NO_MUSIC = re.compile("metronome|none|ending|intro|count")
UNEVEN = re.compile(r"54|5-4|/thr|mide|128|hrk|rd\.")  # five beats, or notes that don't tell what a beat is
NO_GROOVE = re.compile("intro|end|fill|fa$|fb$|mute", re.I)
SLOW = re.compile("ballad|slow|lullaby|hymn|serenade")
ROOTS = "C Db D Eb E F F# G Ab A Bb B".split()
CHORDS = {  # by semitones above the key
    0: ("", "", "M7", "6"), 2: ("m", "m7"), 4: ("m", "m7"), 5: ("", "M7"), 7: ("", "7"), 9: ("m", "m7"), 10: ("", "7"),
}
GROOVE_BARS = 8


def read_grooves(file):
    """The names of a file's grooves, and how many of mma's beats are in a bar."""
    with open(file, encoding="latin1") as text:
        text = text.read()
    grooves = [name for name in re.findall(r"^\s*DefGroove\s+(\S+)", text, re.M | re.I) if not NO_GROOVE.search(name)]
    times = re.findall(r"^\s*Time(?:Sig)?\s+(\d+)", text, re.M | re.I)
    return grooves, 6 if "68" in os.path.basename(file) else int(times[0]) if times else 4


def choose_grooves(random):
    files = [file for file in sorted(glob(f"{MMA_FOLDER}/lib/*/*.mma"))
             if not NO_MUSIC.search(os.path.basename(file)) and not UNEVEN.search(file)]
    while True:
        file = random.choice(files)
        grooves, beats = read_grooves(file)
        if grooves and beats in (2, 3, 4, 6):
            return file, grooves, beats


def choose_tempo(random, file, beats):
    if beats == 6:
        return random.uniform(60, 120)
    return random.uniform(66, 120) if SLOW.search(file) else min(164, max(70, random.lognormvariate(4.78, 0.2)))


def write_chords(random, bars, key):
    """A bar each, or two in it."""
    in_bar = random.choice((1, 1, 1, 2))
    loop = [" / ".join(ROOTS[(key + tone) % 12] + random.choice(CHORDS[tone])
                       for tone in random.choices(tuple(CHORDS), k=in_bar)) for _ in range(random.choice((2, 4, 4, 8)))]
    return [loop[bar % len(loop)] for bar in range(bars)]


def compose(seed, seconds, folder):
    """A MIDI file, written in the folder, and its beats in seconds. Some grooves are none that mma can play alone."""
    random = Random(seed)
    file, grooves, beats = choose_grooves(random)
    counted = 3 if beats == 6 else 1  # mma's beats in one that is heard
    tempo = round(choose_tempo(random, file, beats) * counted)
    bars = int(seconds * tempo / 60 / beats) + 1
    band = songs.Band(random, beats)
    band.scale = songs.MAJOR

    lines = [f"RndSeed {seed}", f"Include {file}", f"Tempo {tempo}"]
    for bar, chords in enumerate(write_chords(random, bars, band.key)):
        if bar % GROOVE_BARS == 0:
            lines.append("Groove " + random.choice(grooves))
        lines.append(f"{bar + 1} {chords}")
    data = play(lines, folder)
    if data and random.random() < 0.75:
        melody = songs.Melody(band)
        for bar in range(bars):
            melody.play(bar)
        data = midi.add(data, band.track)
    beat = 60 / tempo * counted
    return data, [beat * i for i in range(int(seconds / beat) + 1)]


def play(lines, folder):
    source, played = os.path.join(folder, "song.mma"), os.path.join(folder, "song.mid")
    with open(source, "w", encoding="ascii") as file:
        file.write("\n".join(lines) + "\n")
    subprocess.run(["mma", source, "-f", played], cwd=MMA_FOLDER, stdout=subprocess.DEVNULL, check=False)
    if not os.path.exists(played):
        return None
    with open(played, "rb") as file:
        return file.read()
