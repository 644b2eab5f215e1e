"""The single-line font: plain letters from the plotter fonts, the others composed of them and of the strokes below.

A letter is (width, lines); a line is a list of points. The grid has its baseline at 0 and capitals 21 high.
"""

import unicodedata
from math import hypot, sin

import curves

CAPITALS = 21
SMALL = 14             # height of small letters
GAP = 0.18 * CAPITALS  # that a text adds between letters

GREEK_CAPITALS = "ΑΒΓΔΕΖΗΘΙΚΛΜΝΞΟΠΡΣΤΥΦΧΨΩ"
GREEK_SMALL = "αβγδεζηθικλμνξοπρστυφχψω"

# Marks stand around x = 0; those above a letter begin at y = 0, those below hang from the baseline.
MARKS_ABOVE = {
    0x300: "-2.5,4 1,0", 0x301: "-1,0 2.5,4", 0x302: "-3.5,0 0,3.5 3.5,0", 0x30C: "-3.5,3.5 0,0 3.5,3.5",
    0x303: "-4,.5 -3.2,2 -2,2.6 -.8,2.2 .8,1 2,.6 3.2,1.2 4,2.7", 0x304: "-3.5,1.5 3.5,1.5",
    0x306: "-3.5,3 -2,.8 0,0 2,.8 3.5,3", 0x307: "0,2.5 -1,1.5 0,.5 1,1.5 0,2.5",
    0x308: "-3,2.5 -4,1.5 -3,.5 -2,1.5 -3,2.5|3,2.5 2,1.5 3,.5 4,1.5 3,2.5",
    0x30A: "0,4 -1.4,3.4 -2,2 -1.4,.6 0,0 1.4,.6 2,2 1.4,3.4 0,4", 0x30B: "-3,0 -.5,4|1,0 3.5,4",
}
MARKS_BELOW = {
    0x327: "0,0 0,-1.6 1.6,-2.2 2,-3.5 1,-4.7 -1.5,-5", 0x328: "2,0 .6,-1.5 .4,-3.2 1.4,-4.4 3.2,-4.4",
    0x326: "0,-2 -1,-5.5",
}

# width: lines
DRAWN = {
    " ": "9:", "[": "8:7,24 3,24 3,-4 7,-4", "]": "8:1,24 5,24 5,-4 1,-4",
    "-": "15:3,8 12,8", "'": "6:3,21 3,15", '"': "10:3,21 3,15|7,21 7,15", "`": "8:2,21 5,17", "^": "14:2,14 7,21 12,14",
    "~": "18:3,7 4,9 6,10 8,9.4 10,8 12,7 14,8 15,10", "|": "8:4,24 4,-4",
    "¢": "18:15,11 13,13 11,14 8,14 6,13 4,11 3,8 3,6 4,3 6,1 8,0 11,0 13,1 15,3|9.5,17 9.5,-3",
    "£": "20:16,17 15,19.5 13,21 10,21 8,20 7,18 7,4 6,1.5 4,0 17,0|3.5,10.5 13,10.5",
    "¤": "20:10,15 7,14 5.5,11 7,8 10,7 13,8 14.5,11 13,14 10,15|3,18 7,14|17,18 13,14|3,4 7,8|17,4 13,8",
    "¥": "18:1,21 9,11 17,21|9,11 9,0|3,9 15,9|3,5 15,5", "¦": "8:4,22 4,13|4,8 4,-1",
    "§": "17:13,18 11.5,20.4 8.5,21 5.5,20.3 4,18 5,15.5 12,11.5 13.5,9 12,6.8|5,13.8 3.6,11.5 4.8,9 12,5 13,2.5 11.5,"
         "0 8.5,-.8 5.5,0 4,2.3",
    "©": "26:13,21 8,19.5 4,16 2.5,10.5 4,5 8,1.5 13,0 18,1.5 22,5 23.5,10.5 22,16 18,19.5 13,21|17,13.5 15,15.5 12,"
         "15.5 9.5,13.5 8.5,10.5 9.5,7.5 12,5.5 15,5.5 17,7.5",
    "®": "26:13,21 8,19.5 4,16 2.5,10.5 4,5 8,1.5 13,0 18,1.5 22,5 23.5,10.5 22,16 18,19.5 13,21|10,5.5 10,15.5 14,"
         "15.5 16,14.5 16,11.5 14,10.5 10,10.5|13.5,10.5 16.5,5.5",
    "«": "17:8,13 3,8 8,3|14,13 9,8 14,3", "»": "17:3,13 8,8 3,3|9,13 14,8 9,3",
    "‹": "11:8,13 3,8 8,3", "›": "11:3,13 8,8 3,3", "¬": "20:3,10 17,10 17,5", "¯": "14:2,19 12,19",
    "°": "11:5.5,21 3.4,20.1 2.5,18 3.4,15.9 5.5,15 7.6,15.9 8.5,18 7.6,20.1 5.5,21",
    "±": "20:10,18 10,6|4,12 16,12|4,1 16,1", "´": "8:3,17 6,21",
    "µ": "19:4,14 4,-6|4,4 5,1 7,0 10,0 12,1 15,4|15,14 15,0", "¶": "19:14,21 14,-3|10,-3 10,21|16,21 8,21 5,20 3,17.5 "
    "3,14.5 5,12 8,11 10,11", "·": "8:4,11 3,10 4,9 5,10 4,11",
    "×": "20:4,14 16,2|16,14 4,2", "÷": "20:4,8 16,8|10,14.5 9,13.5 10,12.5 11,13.5 10,14.5|10,3.5 9,2.5 10,1.5 11,2.5 "
    "10,3.5",
    "Æ": "27:2,0 13,21 25,21|13,21 13,0 25,0|13,11 21,11|5.7,7 13,7", "Ð": "22:5,21 5,0 12,0 15,1 17,3 18,5 19,8 19,13 "
    "18,16 17,18 15,20 12,21 5,21|2,11 10,11",
    "Þ": "20:4,21 4,0|4,16.5 12,16.5 15,15.5 16.5,13 16.5,9.5 15,7 12,6 4,6",
    "ß": "18:4,0 4,16 5,19.2 7.5,21 10.5,21 13,19.3 13.6,16.5 12.3,14 9.5,12 12,11.3 14.5,9.3 15.3,6 14.3,2.5 12,.4 9,0",
    "æ": "28:14.5,7.5 24.5,7.5 24.5,10 23.3,12.4 21.3,13.7 18.6,14 16.3,12.6 15,10 14.5,7 15,4 16.5,1.3 19,0 22,.2 "
         "24.5,2.6|4,12 6.5,13.8 10,14 13,12.6 14.5,9.5|14.5,7.5 8,7.5 5,6.6 3.5,4 4.5,1.2 7,0 10,.2 12.8,1.8 14.5,4.5",
    "ð": "19:9,15 6,14 4,11.5 3,7.5 4,3.5 6,1 9.5,0 13,1 15,3.5 16,7.5 15,12 12.5,16.5 9,20 6,21.5|6,16.5 14,20.5",
    "þ": "19:4,21 4,-7|4,11 6,13 8,14 11,14 13,13 15,11 16,8 16,6 15,3 13,1 11,0 8,0 6,1 4,3",
    "Œ": "29:27,21 12,21 8,20 5,17 3.5,13 3.5,8 5,4 8,1 12,0 27,0|15,21 15,0|15,11 23,11",
    "œ": "30:16,7.5 27,7.5 27,10 25.5,12.5 23.5,14 20.5,14 18,12.5 16.5,10 16,7 16.5,4 18,1.5 20.5,0 23.5,0 26.5,2.5|16,"
         "7.5 15,11 13,13 10.5,14 8,14 5.5,12.5 4,10.5 3,7 4,3.5 5.5,1.5 8,0 10.5,0 13,1 15,3.5 16,7.5",
    "ı": "8:4,14 4,0", "ȷ": "8:5,14 5,-3 4,-6 2,-7 0,-7", "ĸ": "17:4,14 4,0|14,14 4,4|8,8 15,0",
    "Ŋ": "22:4,0 4,21 18,0|18,21 18,-2 17,-5 15,-6 12,-6", "ŋ": "19:4,14 4,0|4,10 7,13 9,14 12,14 14,13 15,10 15,-3 14,-6 "
    "12,-7 10,-7", "ſ": "11:4,0 4,17 5,20 7,21 9,21",
    "–": "18:2,8 16,8", "—": "28:2,8 26,8", "‘": "7:4.5,21 3,18 3,16", "’": "7:4,21 4,19 2.5,16", "‚": "7:4,2 4,0 2.5,-3",
    "“": "12:4.5,21 3,18 3,16|9,21 7.5,18 7.5,16", "”": "12:4,21 4,19 2.5,16|8.5,21 8.5,19 7,16",
    "„": "12:4,2 4,0 2.5,-3|8.5,2 8.5,0 7,-3", "•": "12:6,14 3.5,13 2.5,10.5 3.5,8 6,7 8.5,8 9.5,10.5 8.5,13 6,14",
    "€": "20:17,17.5 15,20 12.5,21 10,20.5 7.5,18.5 6,15 5.5,10.5 6,6 7.5,2.5 10,.5 12.5,0 15,1 17,3.5|2,13 13,13|2,8 12,8",
    "₽": "20:5,0 5,21 12,21 15,20 16.5,17.5 16.5,13.5 15,11 12,10 2,10|2,5.5 11,5.5",
    "₴": "20:4,17 6,20 10,21 14,19.5 15,16.5 13,13.5 6,8 4.5,5 5.5,1.5 9.5,0 13.5,1 16,4|2,12.5 18,12.5|2,8.5 18,8.5",
    "₿": "20:4,21 4,0|2,21 11,21 14,20 15.5,17.5 15.5,14.5 14,12 11,11 4,11|11,11 14.5,10 16.5,7.5 16.5,3.5 14.5,1 11,0 2,"
         "0|7,24 7,21|11,24 11,21|7,0 7,-3|11,0 11,-3",
    "™": "26:2,21 11,21|6.5,21 6.5,12|13,12 13,21 18,14 23,21 23,12", "←": "26:23,9 3,9|9,15 3,9 9,3",
    "→": "26:3,9 23,9|17,15 23,9 17,3", "↑": "18:9,0 9,20|3,14 9,20 15,14", "↓": "18:9,20 9,0|3,6 9,0 15,6",
    "−": "20:4,9 16,9", "≈": "20:3,10 5,12 7,12.2 10,11 13,9.8 15,10 17,12|3,5 5,7 7,7.2 10,6 13,4.8 15,5 17,7",
    "≠": "20:4,12 16,12|4,6 16,6|14,17 6,1", "≤": "20:16,17 4,11 16,5|4,1 16,1", "≥": "20:4,17 16,11 4,5|4,1 16,1",
    "∞": "28:14,9 10.5,5.5 7,4.3 4,5.8 2.8,9 4,12.2 7,13.7 10.5,12.5 14,9 17.5,5.5 21,4.3 24,5.8 25.2,9 24,12.2 21,13.7 "
         "17.5,12.5 14,9",
    "♥": "24:12,0 6,5.5 2.8,10 2.3,14 4,17.5 7,18.5 10,17 12,13.5 14,17 17,18.5 20,17.5 21.7,14 21.2,10 18,5.5 12,0",
    "Б": "20:15.5,21 4,21 4,0 11.5,0 14.8,1 16.8,3.2 17,6 16.5,9 14.5,11 11.5,12 4,12",
    "Д": "22:2,-5 2,0 20,0 20,-5|4,0 6.3,5 7.3,12 7.5,21 17,21 17,0",
    "Ж": "28:14,21 14,0|3,21 10,11 2.5,0|25,21 18,11 25.5,0|10,11 18,11",
    "З": "19:3.5,17.5 5.5,20 8.5,21 12,20.6 14.5,18.8 15.2,16 14.3,13.2 12,11.6 8,11.2|12,11.6 15,10 16.2,7 15.8,3.5 13.5,"
         "1 10,0 6.5,.4 4,2 2.8,4.2",
    "И": "22:4,21 4,0 18,21 18,0", "Л": "21:2,0 4,.8 5.3,4 6,10 6.3,21 17,21 17,0", "У": "19:2,21 10,7|17,21 8.5,4 7,1.5 "
    "5,0 2.5,0", "Ц": "23:4,21 4,0 20,0 20,-5|17,21 17,0", "Ч": "20:4,21 4,13.5 5,10.5 7.5,9 11,9 16,10.5|16,21 16,0",
    "Ш": "28:4,21 4,0 24,0 24,21|14,21 14,0", "Щ": "30:4,21 4,0 27,0 27,-5|14,21 14,0|24,21 24,0",
    "Ъ": "23:2,21 7,21 7,0 14.5,0 17.8,1 19.8,3.2 20,6 19.5,9 17.5,11 14.5,12 7,12",
    "Ы": "26:4,21 4,0 10.5,0 13.8,1 15.8,3.2 16,6 15.5,9 13.5,11 10.5,12 4,12|22,21 22,0",
    "Ь": "20:4,21 4,0 11.5,0 14.8,1 16.8,3.2 17,6 16.5,9 14.5,11 11.5,12 4,12",
    "Э": "21:3,16.5 5,19.5 8,21 11.5,21 14.5,19.5 16.8,16.5 17.8,12.5 17.8,8.5 16.8,4.5 14.5,1.5 11.5,0 8,0 5,1.5 3,4.5"
         "|8,11 17.8,11",
    "Є": "21:18,16.5 16,19.5 13,21 9.5,21 6.5,19.5 4.2,16.5 3.2,12.5 3.2,8.5 4.2,4.5 6.5,1.5 9.5,0 13,0 16,1.5 18,4.5|3.2,"
         "11 13,11",
    "Ю": "29:4,21 4,0|4,11 10,11|18,21 14.5,20 12,17 10.5,13 10.5,8 12,4 14.5,1 18,0 21.5,1 24,4 25.5,8 25.5,13 24,17 21.5,"
         "20 18,21",
    "Я": "21:17,0 17,21 9.5,21 6,20 4.2,17.5 4.2,14 6,11.5 9.5,10.5 17,10.5|10,10.5 3.5,0", "Ґ": "18:4,0 4,21 15,21 15,25",
    "Ђ": "24:1,21 17,21|8,21 8,0|8,10 10.5,12.3 14,13 17.5,12 19.5,9.5 20,6.5 19.5,3 17.5,.8 14,0",
    "Ћ": "24:1,21 17,21|8,21 8,0|8,10 10.5,12.3 14,13 17.5,12 19.5,9.5 20,6.5 20,0",
    "Љ": "30:2,0 4,.8 5.3,4 6,10 6.3,21 15,21 15,0 21.5,0 24.8,1 26.8,3.2 27,6 26.5,9 24.5,11 21.5,12 15,12",
    "Њ": "30:4,21 4,0|15,21 15,0 21.5,0 24.8,1 26.8,3.2 27,6 26.5,9 24.5,11 21.5,12 4,12",
    "Џ": "22:4,21 4,0 18,0 18,21|11,0 11,-5",
    "б": "19:14.5,21.5 12.5,20 8,19 5,17 3.3,13 3,7 4,3.3 6.3,1 9.5,0 12.7,1 15,3.3 16,6.8 15,10.4 12.7,12.8 9.5,13.8 6.3,"
         "12.6 4,10 3,7",
    "ς": "17:14.5,12.3 12.3,13.6 9.8,14 6.7,13 4.4,10.5 3.4,7 4.2,4 6.5,2 10.5,.6 12.8,-1 13.2,-3.2 11.8,-5.2 9,-6",
    "ђ": "19:4,21 4,0|1,18 10,18|4,10 7,13 9,14 12,14 14,13 15,10 15,-3 14,-6 12,-7 10,-7",
}

SAME = dict(zip("АВЕКМНОРСТХІЈЅаеорсухіјѕ\u037e–‐‑−∙΄", "ABEKMHOPCTXIJSaeopcyxijs;-----·´"))
SAME.update({"Г": "Γ", "П": "Π", "Ф": "Φ", "\u00a0": " ", "Ω": "Ω", "—": "—", "–": "–", "−": "−"})
SMALL_CAPITALS = "вгджзиклмнптфцчшщъыьэюяєґљњџ"
STROKED = {  # letter: base and the line across it
    "Ø": ("O", "3,-1.5 19,22.5"), "ø": ("o", "3,-1.5 16,15.5"), "Đ": ("Ð", ""), "đ": ("d", "9,18 18,18"),
    "Ħ": ("H", "1,16.5 21,16.5"), "ħ": ("h", "1,18 10,18"), "ћ": ("h", "1,18 10,18"),
    "Ł": ("L", "1,8 11,14"), "ł": ("l", "1,9 7,13"), "Ŧ": ("T", "4,11 12,11"), "ŧ": ("t", "2,8 9,8"),
}
RAISED = {"²": "2", "³": "3", "¹": "1", "ª": "a", "º": "o"}
JOINED = {"¼": "¹⁄4", "½": "¹⁄2", "¾": "³⁄4", "Ĳ": "IJ", "ĳ": "ij", "ŉ": "’n", "…": "...", "Ŀ": "L·", "ŀ": "l·", "‼": "!!", "⁇": "??"}
TALL = "bdfhkltıĸ"  # marks stand higher on these small letters, the dotless i aside


def lines_of(text):
    return [[tuple(map(float, point.split(","))) for point in line.split()] for line in text.split("|") if line]


def read_hershey(path):
    """One letter a line: a number, the count of pairs, then the sides and the points as characters around "R"."""
    letters = {}
    with open(path, encoding="ascii") as file:
        for code, record in enumerate(file, start=32):
            pairs = record[8:].rstrip("\n")
            left, right = ord(pairs[0]) - 82, ord(pairs[1]) - 82
            lines = [[(ord(x) - 82 - left, 9 - (ord(y) - 82)) for x, y in zip(line[::2], line[1::2])]
                     for line in pairs[2:].split(" R")]
            letters[chr(code)] = (right - left, [line for line in lines if line])
    return letters


def moved(letter, x=0.0, y=0.0, scale_x=1.0, scale_y=1.0):
    width, lines = letter
    return width * scale_x, [[(p[0] * scale_x + x, p[1] * scale_y + y) for p in line] for line in lines]


def middle_and_top(letter):
    points = [p for line in letter[1] for p in line]
    return (min(p[0] for p in points) + max(p[0] for p in points)) / 2, max(p[1] for p in points)


def marked(letters, base, marks):
    """The base letter with its accents, None when any of them is not known."""
    base = {"i": "ı", "j": "ȷ"}.get(base, base) if marks[0] in MARKS_ABOVE else base
    if base not in letters or not all(mark in MARKS_ABOVE | MARKS_BELOW for mark in marks):
        return None
    width, lines = letters[base]
    middle, top = middle_and_top(letters[base])
    for mark in marks:
        if mark in MARKS_BELOW:
            shape, lift = MARKS_BELOW[mark], 0
        else:
            shape, lift = MARKS_ABOVE[mark], (SMALL if top < CAPITALS - 2 else CAPITALS) + 2.5
        lines = lines + moved((0, lines_of(shape)), middle, lift)[1]
    return width, lines


def compose(letters):
    for character, text in DRAWN.items():
        width, lines = text.split(":")
        letters[character] = (float(width), lines_of(lines))
    # The plotter font sets full stop and comma above the line.
    for character in ".,":
        letters[character] = moved(letters[character], y=-3)
    for character, other in SAME.items():
        letters.setdefault(character, letters[other])
    for character in SMALL_CAPITALS:
        letters[character] = moved(letters[character.upper()], scale_x=0.8, scale_y=SMALL / CAPITALS)
    for character, (base, across) in STROKED.items():
        letters[character] = (letters[base][0], letters[base][1] + lines_of(across))
    for character, base in RAISED.items():
        letters[character] = moved(letters[base], y=10, scale_x=0.55, scale_y=0.52)
    letters["⁄"] = (10, lines_of("0,0 10,21"))
    letters["¡"] = moved(letters["!"], y=CAPITALS, scale_y=-1)
    width, lines = moved(letters["?"], y=CAPITALS, scale_x=-1, scale_y=-1)
    letters["¿"] = moved((-width, lines), x=-width)
    for character, parts in JOINED.items():
        x, lines = 0.0, []
        for part in parts:
            scale = 0.52 if part == "4" or (part == "2" and "⁄" in parts) else 1
            lines += moved(letters[part], x=x, scale_x=scale, scale_y=scale)[1]
            x += letters[part][0] * scale
        letters[character] = (x, lines)
    for code in [*range(0xA0, 0x180), *range(0x218, 0x21C), *range(0x384, 0x3CF), *range(0x400, 0x460)]:
        base, *marks = unicodedata.normalize("NFD", chr(code))
        if marks and chr(code) not in letters:
            letter = marked(letters, base, list(map(ord, marks)))
            if letter:
                letters[chr(code)] = letter


def handwritten(letter, code):
    """The letter as a quick pen would leave it: narrow, slanted and never quite straight."""
    width, lines = letter
    lean, lift = 0.16 + 0.05 * sin(code * 1.7), 0.5 * sin(code * 2.3)
    def place(x, y):
        return (x * 0.74 + y * lean + 0.45 * sin(y * 0.31 + code), y * 0.97 + lift + 0.5 * sin(x * 0.35 + code * 0.7))
    drawn = []
    for line in lines:
        points = [line[0]]
        for a, b in zip(line, line[1:]):
            steps = max(1, round(hypot(b[0] - a[0], b[1] - a[1]) / 5))
            points += [(a[0] + (b[0] - a[0]) * k / steps, a[1] + (b[1] - a[1]) * k / steps)
                       for k in range(1, steps + 1)]
        drawn.append([place(*point) for point in points])
    return width * 0.74, drawn


def spaced(letter, is_digit):
    """The letter with sides for text of even colour; the plotter font is set too widely. Half of the gap goes off."""
    width, lines = letter
    if not lines:
        return width - GAP, lines
    xs = [p[0] for line in lines for p in line]
    left, right = min(xs), width - max(xs)
    # Digits keep one width, so that clocks stand still.
    new_left, new_right = (left - 0.9, right - 0.9) if is_digit else (0.9 + 0.4 * left, 0.9 + 0.4 * right)
    return (width - left - right + new_left + new_right - GAP,
            moved(letter, x=new_left - left - GAP / 2)[1])


def glyphs(latin, greek, is_handwritten):
    """Character code: (width without the gap, curves)."""
    letters = read_hershey(latin)
    greek_letters = read_hershey(greek)
    for small, character in zip("ABCDEFGHIJKLMNOPQRSTUVWX", GREEK_CAPITALS):
        letters[character] = greek_letters[small]
    for small, character in zip("abcdefghijklmnopqrstuvwx", GREEK_SMALL):
        letters[character] = greek_letters[small]
    compose(letters)

    result = {}
    for character, letter in letters.items():
        if is_handwritten:
            letter = handwritten(letter, ord(character))
        width, lines = spaced(letter, character.isdecimal())
        fitted = [curve for line in lines for curve in curves.fit(line)]
        result[ord(character)] = (width, [part for curve in fitted for part in curves.split_bends(curve)])
    return result
