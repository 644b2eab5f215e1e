"""Styles of music: which instruments play on which sixteenths of a bar.

A pattern has a sign for each sixteenth: `X` loud, `x` less, `o` soft, `.` silent; `1` to `9` play in so many of ten
songs. It starts over up to the bar's end. Chance chooses one of those that stand side by side.
"""

from dataclasses import dataclass
from typing import NamedTuple

# Keys of General MIDI's drums
KICK = (36,)
SNARE = (38, 38, 38, 40, 39)
RIM = (37, 38, 40)
HAT = (42,)
CYMBAL = (42, 42, 46, 51, 44)
RIDE = (51, 51, 42)
CRASH = (49,)
TOMS = (38, 45, 47, 50)
SHAKER = (70, 42, 54)
WOOD = (37, 56, 75)
CONGA = (63, 62, 45)

ONCE, TWICE, BEATS, EIGHTHS, OFFBEATS = "X...............", "X.......X.......", "X...", "X.X.", "..X."
SIXTEENTHS = "Xoxo"
BACKBEAT = "....X.......X..."
HATS = f"X.o. X.x. {EIGHTHS} {SIXTEENTHS} {BEATS} x.X. {OFFBEATS}"
TRESILLO = "X..X..X.X..X..X. X..X..X...X.X... X.....X.....X... X..X..X........."
KICKS = "X.111.315.311.21"

# Where chance moves the drums to, so that snares and kicks don't give the beat away.
ODD_SNARES = ("......X.......X. ....X.....X..... ....X.........X. ......X......... ..........X..... ....X..X....X... "
              "...X.......X.... ....X.X.....X... ........X.....X. ..X.......X..... ....X......X....")
ODD_KICKS = ("X.............X. X.......X.....X. X..X..X...X..... X.....X.....X... X.X.....X.X..... X.....X.X....... "
             "X..X....X..X.... X.........X.X...")

BASSES = f"{EIGHTHS} {EIGHTHS} kick {ONCE} 9142314231423142 9142314231423142 9142314231423142"
CHORDS = f"{ONCE} {ONCE} {ONCE} {TWICE} {BEATS} {EIGHTHS} {OFFBEATS} X.....X...X..... 7131313131313131 7131313131313131"


class Drum(NamedTuple):
    keys: tuple        # of which one is chosen
    patterns: str
    chance: float = 1  # that it plays along


@dataclass
class Style:
    share: int               # of the songs
    tempos: tuple            # beats a minute
    drums: list
    bass: str = BASSES       # "kick": together with it
    chords: str = CHORDS
    arpeggio: float = 0.15   # chance of one
    swing: float = 0         # chance that the second eighth of a beat comes late
    lilt: float = 0          # the same of the second and the last sixteenth
    is_waltz: bool = False
    is_halved: bool = False  # who listens counts every other beat


STYLES = [
    # Rock and pop
    Style(18, (75, 160), [
        Drum(KICK, f"{KICKS} {KICKS} {KICKS} {TWICE} {BEATS}"),
        Drum(SNARE, BACKBEAT),
        Drum(SNARE, ".......o........ .........o...... ..............o.", 0.25),
        Drum(CYMBAL, HATS),
    ]),
    # The same with synthesizers
    Style(5, (75, 160), [
        Drum(KICK, f"{KICKS} {BEATS}"),
        Drum(SNARE, BACKBEAT),
        Drum(CYMBAL, HATS),
    ], arpeggio=0.45),
    # Half time
    Style(4, (120, 164), [
        Drum(KICK, "X.212.32.131212."),
        Drum(SNARE, "........X......."),
        Drum((42, 49, 51), f"{EIGHTHS} {BEATS} {SIXTEENTHS}"),
    ]),
    # Punk
    Style(3, (80, 110), [
        Drum(KICK, f"{BEATS} {BEATS} X..XX...X..XX... X...X..XX...X..."),
        Drum(SNARE, OFFBEATS),
        Drum(CYMBAL, f"{EIGHTHS} {SIXTEENTHS} {BEATS}"),
    ], bass=f"{EIGHTHS} {EIGHTHS} {BEATS} XXXX", chords=f"{EIGHTHS} {EIGHTHS} {EIGHTHS} {ONCE}"),
    # Metal
    Style(4, (85, 164), [
        Drum(KICK, "XXXX X.X. X244244424442444"),
        Drum(SNARE, f"{BACKBEAT} {BACKBEAT} ........X....... {OFFBEATS}"),
        Drum((49, 51, 46), f"{BEATS} {EIGHTHS}"),
    ], bass=f"{EIGHTHS} {EIGHTHS} {BEATS} XXXX", chords=f"{EIGHTHS} {EIGHTHS} {EIGHTHS} {ONCE}"),
    # House, techno, trance and disco
    Style(17, (115, 150), [
        Drum(KICK, BEATS),
        Drum(SNARE, BACKBEAT, 0.7),
        Drum((46, 42, 46), OFFBEATS, 0.8),
        Drum(SHAKER, SIXTEENTHS, 0.5),
        Drum(KICK, "...x............ .......x........ ..............x.", 0.2),
        Drum((37, 56, 63, 45), "2222222222222222", 0.3),
    ], bass=f"{OFFBEATS} .XXX ..XX {EIGHTHS} XXXX ..X...X...X...XX {BASSES}", arpeggio=0.25, lilt=0.1),
    # Drum and bass
    Style(4, (165, 185), [
        Drum(KICK, "X.........X..... X.........X..... X..........X.... X.......X......."),
        Drum(SNARE, BACKBEAT),
        Drum(SNARE, ".......o........ .........o...... ...............o", 0.5),
        Drum(RIDE, f"{EIGHTHS} {SIXTEENTHS} {BEATS}"),
    ], is_halved=True),
    # Breakbeats and hip-hop
    Style(13, (72, 150), [
        Drum(KICK, "X.X.......X..... X.X.......XX.... X.........X..... X......X..X..... X..X......X..... "
                   "X.X.....X.X..... X.....X...X..... X.......X.X..... X..X..X...X..... X..........X.... "
                   "X......XX......."),
        Drum(SNARE, f"{BACKBEAT} {BACKBEAT} {BACKBEAT} {BACKBEAT} ....X.........X. ....X........X.."),
        Drum((38,), ".4.....4.4.....4", 0.6),
        Drum(RIDE, HATS),
    ], lilt=0.2),
    # Funk
    Style(6, (85, 122), [
        Drum(KICK, "X133.1333153.232"),
        Drum(SNARE, BACKBEAT),
        Drum((38,), ".3.3..33.3.3..33"),
        Drum(HAT, f"{SIXTEENTHS} {EIGHTHS} x.X."),
    ], lilt=0.4),
    # Reggae
    Style(4, (65, 90), [
        Drum(KICK, f"........X....... ........X....... {TWICE} {BEATS}"),
        Drum(RIM, "........X......."),
        Drum(HAT, f"{EIGHTHS} x.X. {SIXTEENTHS} {OFFBEATS}"),
    ], bass="6.3.6.5.6.3.6.5.", chords=f"{BACKBEAT} {BACKBEAT} {OFFBEATS}"),
    # Ska
    Style(3, (110, 164), [
        Drum(KICK, f"{TWICE} {BEATS}"),
        Drum(SNARE, BACKBEAT),
        Drum(HAT, f"{EIGHTHS} {OFFBEATS} x.X. {BEATS}"),
    ], bass=f"{TWICE} {BEATS} {BEATS}", chords=OFFBEATS),
    # Waltz
    Style(5, (80, 164), [
        Drum(KICK, ONCE, 0.7),
        Drum((38, 37, 42, 51), "....x...x...", 0.7),
        Drum(RIDE, f"{EIGHTHS} {BEATS}", 0.3),
    ], bass=ONCE, chords=f"....X...X... ....X...X... {ONCE}", is_waltz=True),
    # Country
    Style(4, (80, 130), [
        Drum(KICK, f"{TWICE} {BEATS}"),
        Drum(RIM, f"{BACKBEAT} {OFFBEATS}"),
        Drum(HAT, f"{EIGHTHS} {SIXTEENTHS} {OFFBEATS}", 0.4),
    ], bass=f"{TWICE} {TWICE} {BEATS}", chords=f"{OFFBEATS} {OFFBEATS} {BACKBEAT}"),
    # Marches
    Style(3, (90, 130), [
        Drum(KICK, f"{TWICE} {TWICE} {BEATS}"),
        Drum((38,), f"{BACKBEAT} X...x.x.X...x... X.xxX.xxX.xxx... ....X.x.....X.x."),
        Drum(CRASH, BACKBEAT, 0.5),
    ], bass=f"{TWICE} {BEATS}", chords=f"{OFFBEATS} {BACKBEAT}"),
    # Swing
    Style(5, (95, 164), [
        Drum(RIDE, "X...X.x.X...X.x. X.x."),
        Drum((44,), BACKBEAT, 0.7),
        Drum(KICK, "o...", 0.4),
    ], bass=f"{BEATS} {BEATS} {BEATS} {TWICE}", swing=1),
    # Shuffle
    Style(4, (80, 145), [
        Drum(RIDE, "X...X.x.X...X.x. X.x."),
        Drum(KICK, f"{TWICE} X.....X.X....... {BEATS}"),
        Drum(SNARE, BACKBEAT),
    ], bass=f"{BEATS} {EIGHTHS} {BASSES}", swing=1),
    # Bossa nova and other Latin music
    Style(8, (75, 160), [
        Drum(KICK, f"x.....x.x.....x. {TWICE} ......x.....x... x.....x.x......."),
        Drum(WOOD, "X..X..X...X.X... X..X..X...X..X.. ..X.X...X..X..X. X..X...X..X.X... X.....X.X.....X."),
        Drum((42, 70, 51), f"{EIGHTHS} {SIXTEENTHS} x.X."),
        Drum(CONGA, "......x.......xx ....x.xx....x.xx ...x..xx......x.", 0.5),
    ], bass="X.....X.X.....X. ......X.....X... X.....X.....X... X.....X........."),
    # Reggaeton, and what else divides a bar into three, three and two
    Style(6, (75, 160), [
        Drum(KICK, f"{BEATS} {TRESILLO} {TWICE}"),
        Drum(SNARE, f"{BACKBEAT} {BACKBEAT} ...X..X....X..X. ......X.......X. ...X..X.....X... ........X.......", 0.8),
        Drum(HAT, f"{EIGHTHS} {SIXTEENTHS} {OFFBEATS}", 0.5),
    ], bass=f"{TRESILLO} {BASSES}", chords=f"{TRESILLO} X..X..X..X..X.X. {CHORDS}"),
    # Ballads
    Style(5, (60, 95), [
        Drum(KICK, f"{TWICE} X.....X.X....... X.........X.....", 0.6),
        Drum(RIM, BACKBEAT, 0.6),
        Drum(RIDE, f"{EIGHTHS} {SIXTEENTHS} {BEATS}", 0.6),
    ], bass=f"{ONCE} {TWICE} {BASSES}", arpeggio=0.45),
    # Without drums
    Style(6, (62, 150), [], bass=f"{ONCE} {TWICE} {BASSES}", arpeggio=0.45),
]

# Programs of General MIDI
BASS_SOUNDS = (32, 33, 33, 34, 35, 36, 37, 38, 38, 39, 39, 87)
CHORD_SOUNDS = (0, 0, 1, 4, 5, 6, 11, 16, 18, 24, 25, 26, 27, 28, 29, 30, 48, 49, 50, 51, 61, 62, 63, 80, 81, 88, 89,
                90, 91, 95)
ARPEGGIO_SOUNDS = (0, 4, 10, 11, 24, 25, 46, 80, 81, 84, 87, 99)
MELODY_SOUNDS = (0, 4, 11, 22, 25, 27, 29, 30, 40, 48, 52, 56, 61, 65, 66, 68, 71, 73, 75, 80, 81, 81, 87)
DRUM_KITS = (0, 0, 0, 8, 16, 24, 25, 25, 26, 32, 40, 48)
