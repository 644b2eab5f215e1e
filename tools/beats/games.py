"""The music of games that Debian has as MIDI files, and its beats."""

import os
import struct
import subprocess
from glob import glob

import numpy as np

import midi

PACKAGES = ("freedoom", "openttd-openmsx", "planetblupi-music-midi", "simutrans-data")
FEWEST_NOTES = 100
SHORTEST = 25  # seconds
FASTEST = 168  # beats a minute; of faster ones Ravelin counts every other
NEAR = 0.035   # beats
SHIFTS = np.arange(-0.08, 0.15, 0.01)  # beats by which all notes may be beside what the file calls a beat


def collect(folder):
    """Unpacks the packages there, installs nothing. Each piece: its game, its name, its MIDI file and its beats."""
    subprocess.run(["apt-get", "download", *PACKAGES], cwd=folder, check=True, stdout=subprocess.DEVNULL)
    for package in PACKAGES:
        subprocess.run(["dpkg-deb", "-x", *glob(f"{folder}/{package}_*.deb"), f"{folder}/{package}"], check=True)
        known = set()
        for name, data in sorted(read_music(f"{folder}/{package}")):
            beats = find_beats(data) if data not in known else None
            known.add(data)
            if beats:
                yield package, name, data, beats


def read_music(folder):
    for path in glob(f"{folder}/usr/share/**/*", recursive=True):
        name, kind = os.path.splitext(os.path.basename(path))
        if kind in (".mid", ".wad"):
            with open(path, "rb") as file:
                data = file.read()
            yield from [(name, data)] if kind == ".mid" else read_lumps(data)


def read_lumps(data):
    """The MIDI files in an archive of lumps, with a directory at its end."""
    count, directory = struct.unpack("<II", data[4:12])
    for start, size, name in struct.iter_unpack("<II8s", data[directory:directory + 16 * count]):
        if data[start:start + 4] == b"MThd":
            yield name.rstrip(b"\0").decode("latin1"), data[start:start + size]


def find_beats(data):
    """In seconds, or None where the notes don't keep to the beats that the file claims, or these are too fast."""
    score = midi.read(data)
    if len(score.notes) < FEWEST_NOTES or score.seconds(score.notes[-1:])[0] < SHORTEST:
        return None
    upbeat = max([time for time in score.times if time < 2 * score.ticks], default=0) % score.ticks
    places = (np.array(score.notes) - upbeat) / score.ticks

    def share(shift, *parts):
        """Of the notes, those on these parts of a beat."""
        return sum(np.mean(np.abs((places - shift - part + 0.5) % 1 - 0.5) < NEAR) for part in parts)

    shift = max(SHIFTS, key=lambda shift: share(shift, 0, 0.25, 0.5, 0.75) - abs(shift) / 2)
    on_beat, between = share(shift, 0), share(shift, 0.5)
    even = on_beat + between + share(shift, 0.25, 0.75)
    if even < 0.8 and even + share(shift, 1 / 3, 2 / 3) < 0.85 and (on_beat < 0.45 or between > 0.12):
        return None
    first = round(upbeat + max(0, shift) * score.ticks)
    beats = score.seconds(range(first, score.notes[-1] + score.ticks, score.ticks))
    return beats if np.median(np.diff(beats)) > 60 / FASTEST else None
