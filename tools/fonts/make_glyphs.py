"""Writes one SVG file per character: OUT/<font prefix>/<character code>.svg.

A page is 200 units high, its baseline 140 below the top; 100 units are one font size. It is as wide as the letter
without the gap to the next one.
"""

import os
import re
import shutil
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor

import curves
import fonts
import overlaps
import singleline

SIZE = 100
BASELINE = 140
HEIGHT = 200
CURVE_STEPS = 6
TO_GRID = singleline.CAPITALS / SIZE  # on which curves are fitted


def number(value):
    return f"{value:.2f}".rstrip("0").rstrip(".")


def write(folder, code, width, path):
    with open(os.path.join(folder, f"{code}.svg"), "w", encoding="ascii") as file:
        file.write(f'<svg xmlns="http://www.w3.org/2000/svg" width="{number(max(width, 1))}" height="{HEIGHT}">'
                   f'<path fill="none" stroke="#fff" d="{path}"/></svg>\n')


def start_font(out, prefix, package):
    """The font's folder, with the terms that its letters come under."""
    folder = os.path.join(out, prefix)
    os.makedirs(folder)
    shutil.copyfile(fonts.COPYRIGHT.format(package), os.path.join(folder, "copyright"))
    return folder


class Letter:
    """A letter's width and outline, from a line of what tools/fonts/outlines.cpp prints."""

    def __init__(self, width, path):
        self.width = int(width)
        self.path = path

    def steps(self, place):
        """Each move, line and curve: its sign in SVG's path data, and its points where `place` puts them."""
        for step in re.findall("[MLQC][^MLQC]+", self.path):
            numbers = list(map(int, step[1:].split()))
            yield step[0], [place(point) for point in zip(numbers[::2], numbers[1::2])]

    def bottom_and_top(self):
        heights = [points[-1][1] for _, points in self.steps(lambda point: point)]
        return min(heights), max(heights)


def read_letters(program, entry):
    command = [program, entry.file, str(entry.instance)]
    printed = subprocess.run(command, check=True, capture_output=True, encoding="ascii").stdout
    lines = (line.split(" ", 2) for line in printed.splitlines())
    return {int(code): Letter(width, "".join(path)) for code, width, *path in lines}


def write_outlines(out, program, entry):
    folder = start_font(out, entry.prefix, entry.package)
    letters = read_letters(program, entry)
    capital_height = letters[ord("H")].bottom_and_top()[1]
    gap = SIZE * entry.gap
    wanted = [ord(c) for c in entry.characters] or fonts.CHARACTERS
    for code in wanted:
        if code not in letters:
            continue
        letter = letters[code]
        bottom, height = 0, capital_height
        if entry.raise_digits and chr(code).isdecimal():
            bottom, top = letter.bottom_and_top()
            height = top - bottom
        scale = SIZE * entry.capitals / height
        # Half of the gap lies on either side of a letter.
        place = lambda point: (point[0] * scale - gap / 2, BASELINE + (bottom - point[1]) * scale)
        write(folder, code, letter.width * scale - gap, commands(outline(letter.steps(place), entry)))


def commands(fitted):
    """SVG commands of cubic curves."""
    place = lambda p: f"{number(p[0])} {number(p[1])}"
    path, end = "", None
    for start, control1, control2, last in fitted:
        if start != end:
            path += "M" + place(start)
        path += "C" + " ".join(map(place, (control1, control2, last)))
        end = last
    return path


def outline(steps, entry):
    """A letter's cubic curves; `simplify` redraws its contours with as few as look the same."""
    contours = []
    last = None
    for sign, points in steps:
        if sign == "M":
            contours.append([])
        elif sign == "L" and points[0] != last:
            contours[-1].append(curves.line(last, points[0]))
        elif sign == "Q":
            contours[-1].append(curves.quadratic(last, *points))
        elif sign == "C":
            contours[-1].append((last, *points))
        last = points[-1]
    if entry.instance:
        contours = overlaps.joined(contours)
    drawn = [curve for contour in contours for curve in (refitted(contour) if entry.simplify else contour)]
    return [part for curve in drawn for part in curves.split_bends(curve)]


def refitted(contour):
    points = [contour[0][0]]
    for curve in contour:
        is_line = curve == curves.line(curve[0], curve[3])
        points += [curve[3]] if is_line else [curves.bezier(curve, i / CURVE_STEPS) for i in range(1, CURVE_STEPS + 1)]
    fitted = curves.fit([(x * TO_GRID, y * TO_GRID) for x, y in points])
    return [[(x / TO_GRID, y / TO_GRID) for x, y in curve] for curve in fitted]


def write_single_lines(out, prefix, is_handwritten):
    folder = start_font(out, prefix, fonts.SINGLE_LINE_PACKAGE)
    scale = SIZE / singleline.CAPITALS
    glyphs = singleline.glyphs(fonts.SINGLE_LINE_LATIN, fonts.SINGLE_LINE_GREEK, is_handwritten)
    for code, (width, fitted) in glyphs.items():
        placed = [[(x * scale, BASELINE - y * scale) for x, y in curve] for curve in fitted]
        write(folder, code, width * scale, commands(placed))


def main(out, program):
    shutil.rmtree(out, ignore_errors=True)
    os.makedirs(out)
    with ProcessPoolExecutor() as pool:
        jobs = [pool.submit(write_single_lines, out, *font) for font in fonts.SINGLE_LINE_FONTS.items()]
        jobs += [pool.submit(write_outlines, out, program, entry) for entry in fonts.OUTLINE_FONTS]
        for job in jobs:
            job.result()


if __name__ == "__main__":
    if sys.argv[1] == "--sources":
        print(";".join(fonts.SOURCES), end="")
    else:
        main(*sys.argv[1:])
