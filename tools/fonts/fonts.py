"""The vector fonts: where their letters come from and how they sit on the line."""

import os
from dataclasses import dataclass

FONTS = "/usr/share/fonts/"
HERSHEY = "/usr/share/hershey-fonts/"
COPYRIGHT = "/usr/share/doc/{}/copyright"

DIGITS = "0123456789+-.,:;%/' KM"  # with the units of counts

# Latin-1, Latin Extended-A, Romanian's commas, Greek, Cyrillic, then punctuation, currency and a few signs.
CHARACTERS = [
    *range(0x20, 0x7F), *range(0xA0, 0x180), *range(0x218, 0x21C), *range(0x384, 0x3CF), *range(0x400, 0x460), 0x490, 0x491,
    *range(0x2010, 0x203B), *range(0x20A0, 0x20C0), 0x2122, 0x2190, 0x2191, 0x2192, 0x2193, 0x2212, 0x2248, 0x2260,
    0x2264, 0x2265, 0x221E, 0x2665,
]


@dataclass
class Font:
    """An outline font. The gap between letters is added when a text is laid out, so it is taken off here."""
    prefix: str
    package: str
    file: str
    capitals: float = 1       # height of the capitals in font sizes
    gap: float = 0.18         # gap between letters at letter space 1, in font sizes
    characters: str = ""      # only these, or all that the font has
    raise_digits: bool = False  # for old-style digits: all as high as capitals, on the baseline
    simplify: bool = False    # for brushes, whose rough edges cost the beam too much time
    instance: int = 0         # which of a variable font's looks


CANTARELL = Font("ubuntu", "fonts-cantarell", FONTS + "opentype/cantarell/Cantarell-Bold.otf")
if not os.path.exists(CANTARELL.file):  # Debian 13 has one file for all weights
    CANTARELL = Font("ubuntu", "fonts-cantarell", FONTS + "opentype/cantarell/Cantarell-VF.otf", instance=4)

OUTLINE_FONTS = [
    CANTARELL,
    # Joined letters: the pages set its letter space to a half.
    Font("pacifico", "fonts-leckerli-one", FONTS + "truetype/leckerli-one/LeckerliOne-Regular.ttf",
         gap=0.09, simplify=True),
    Font("brixtonoutline", "fonts-bebas-neue", FONTS + "opentype/bebas-neue/BebasNeue-Bold.otf"),
    Font("poppins", "fonts-league-spartan", FONTS + "opentype/league-spartan/LeagueSpartan-SemiBold.otf"),
    # The pages enlarge this font by about two.
    Font("doris", "fonts-dancingscript", FONTS + "opentype/dancingscript/DancingScript-Bold.otf",
         capitals=0.55, simplify=True),
    # Spaced widely, with a gap of half a font size.
    Font("elixia", "fonts-yanone-kaffeesatz", FONTS + "opentype/yanone-kaffeesatz/YanoneKaffeesatz-Regular.otf",
         raise_digits=True),
    Font("brave", "fonts-kaushanscript", FONTS + "opentype/kaushanscript/KaushanScript-Regular.otf", simplify=True),
    Font("myriad", "fonts-open-sans", FONTS + "truetype/open-sans/OpenSans-Semibold.ttf", characters=DIGITS),
]

# Prefix: whether the letters look handwritten.
SINGLE_LINE_FONTS = {"roboto": False, "reeniebeanie": True}
SINGLE_LINE_PACKAGE = "hershey-fonts-data"
SINGLE_LINE_LATIN = HERSHEY + "futural.jhf"
SINGLE_LINE_GREEK = HERSHEY + "greeks.jhf"

SOURCES = [SINGLE_LINE_LATIN, SINGLE_LINE_GREEK, *(font.file for font in OUTLINE_FONTS)]
