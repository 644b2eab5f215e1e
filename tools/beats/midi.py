"""Reads and writes MIDI files."""

import struct
from dataclasses import dataclass

TICKS = 192  # a beat, in what is written; as many as mma has
DRUMS = 9    # their channel

NOTE_OFF, NOTE_ON, CONTROL, PROGRAM, SYSTEM = 0x8, 0x9, 0xB, 0xC, 0xF  # upper half of a status
VOLUME, REVERB = 7, 91
TEMPO, TIME, END = 0x51, 0x58, 0x2F


class Track:
    """Notes of any channels, in any order."""

    def __init__(self):
        self.events = []

    def instrument(self, channel, program, volume, reverb):
        for message in ((PROGRAM << 4 | channel, program), (CONTROL << 4 | channel, VOLUME, volume),
                        (CONTROL << 4 | channel, REVERB, reverb)):
            self.events.append((0, bytes(message)))

    def note(self, channel, start, end, key, volume):
        self.events.append((start, bytes((NOTE_ON << 4 | channel, key, volume))))
        self.events.append((end, bytes((NOTE_OFF << 4 | channel, key, 0))))

    def chunk(self):
        # Of the events at one time, notes end before others begin, and instruments are chosen between.
        order = (NOTE_OFF, CONTROL, PROGRAM, NOTE_ON)
        body, last = b"", 0
        for time, message in sorted(self.events, key=lambda event: (event[0], order.index(event[1][0] >> 4))):
            body += length(time - last) + message
            last = time
        return chunk(body)


def chunk(body):
    body += bytes((0, 0xFF, END, 0))
    return b"MTrk" + struct.pack(">I", len(body)) + body


def length(value):
    """Seven bits a byte; all but the last have the eighth set."""
    written = [value & 127]
    while value := value >> 7:
        written.append(value & 127 | 128)
    return bytes(reversed(written))


def file(track, bpm):
    tempo = bytes((0, 0xFF, TEMPO, 3)) + round(6e7 / bpm).to_bytes(3, "big")
    return b"MThd" + struct.pack(">IHHH", 6, 1, 2, TICKS) + chunk(tempo) + track.chunk()


def add(data, track):
    """The file with one more track."""
    kind, tracks, ticks = struct.unpack(">HHH", data[8:14])
    assert ticks == TICKS
    return data[:8] + struct.pack(">HHH", kind, tracks + 1, ticks) + data[14:] + track.chunk()


@dataclass
class Score:
    ticks: int    # a beat
    tempos: list  # (tick, microseconds a beat)
    times: list   # ticks at which a time signature stands
    notes: list   # ticks at which one begins

    def seconds(self, ticks):
        """When these ticks, in rising order, are played."""
        tempos = [(0, 500000), *self.tempos]
        seconds, current, start = [], 0, 0.0
        for tick in ticks:
            while current + 1 < len(tempos) and tempos[current + 1][0] <= tick:
                start += (tempos[current + 1][0] - tempos[current][0]) * tempos[current][1] / self.ticks / 1e6
                current += 1
            seconds.append(start + (tick - tempos[current][0]) * tempos[current][1] / self.ticks / 1e6)
        return seconds


def read(data):
    header, _, _, ticks = struct.unpack(">IHHH", data[4:14])
    score = Score(ticks, [], [], [])
    place = 8 + header
    while place + 8 < len(data):
        size = struct.unpack(">I", data[place + 4:place + 8])[0]
        if data[place:place + 4] == b"MTrk":
            read_track(data[place + 8:place + 8 + size], score)
        place += 8 + size
    for events in (score.tempos, score.times, score.notes):
        events.sort()
    return score


def read_track(data, score):
    rest = iter(data)
    time = status = 0
    for first in rest:
        time += read_length(rest, first)
        value = next(rest)
        if value >= 128:
            status, value = value, next(rest)
        kind = status >> 4
        if kind == SYSTEM:
            size = read_length(rest, next(rest) if status == 0xFF else value)
            content = bytes(next(rest) for _ in range(size))
            if status == 0xFF and value == TEMPO:
                score.tempos.append((time, int.from_bytes(content, "big")))
            elif status == 0xFF and value == TIME:
                score.times.append(time)
            elif status == 0xFF and value == END:
                return
        elif kind not in (PROGRAM, PROGRAM + 1):  # whose messages have one value
            if next(rest) > 0 and kind == NOTE_ON:
                score.notes.append(time)


def read_length(rest, byte):
    value = byte & 127
    while byte >= 128:
        byte = next(rest)
        value = value << 7 | byte & 127
    return value
