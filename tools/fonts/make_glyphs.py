"""Writes one SVG file per character: OUT/<font prefix>/<character code>.svg.

A page is 200 units high, its baseline 140 below the top; 100 units are one font size. It is as wide as the letter
without the gap to the next one.
"""

import os
import shutil
import sys
from concurrent.futures import ProcessPoolExecutor

from fontTools.pens.basePen import BasePen
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont

import curves
import fonts
import singleline

SIZE = 100
BASELINE = 140
HEIGHT = 200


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


def bottom_and_top(glyphs, name):
    pen = BoundsPen(glyphs)
    glyphs[name].draw(pen)
    return pen.bounds[1], pen.bounds[3]


def write_outlines(out, entry):
    folder = start_font(out, entry.prefix, entry.package)
    font = TTFont(entry.file, lazy=True)
    glyphs = font.getGlyphSet()
    names = font.getBestCmap()
    capital_height = bottom_and_top(glyphs, names[ord("H")])[1]
    gap = SIZE * entry.gap
    wanted = [ord(c) for c in entry.characters] or fonts.CHARACTERS
    for code in wanted:
        if code not in names:
            continue
        glyph = glyphs[names[code]]
        pen = OutlinePen(entry.simplify)
        bottom, height = 0, capital_height
        if entry.raise_digits and chr(code).isdecimal():
            bottom, top = bottom_and_top(glyphs, names[code])
            height = top - bottom
        scale = SIZE * entry.capitals / height
        # Half of the gap lies on either side of a letter.
        glyph.draw(TransformPen(pen, (scale, 0, 0, -scale, -gap / 2, BASELINE + bottom * scale)))
        write(folder, code, glyph.width * scale - gap, commands(pen.curves))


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


class OutlinePen(BasePen):
    """Collects an outline as cubic curves; `simplify` redraws it with as few as look the same."""
    STEPS = 6
    SCALE = singleline.CAPITALS / SIZE

    def __init__(self, simplify):
        super().__init__(None)
        self.simplify = simplify
        self.curves = []

    def _moveTo(self, p):
        self.contour = []
        self.first = self.last = p

    def _lineTo(self, p):
        if p != self.last:
            self.contour.append(curves.line(self.last, p))
        self.last = p

    def _curveToOne(self, control1, control2, p):
        self.contour.append((self.last, control1, control2, p))
        self.last = p

    def _closePath(self):
        self._lineTo(self.first)
        for curve in self.refitted() if self.simplify else self.contour:
            self.curves += curves.split_bends(curve)

    def refitted(self):
        points = [self.first]
        for curve in self.contour:
            is_line = curve == curves.line(curve[0], curve[3])
            points += [curve[3]] if is_line else [curves.bezier(curve, i / self.STEPS) for i in range(1, self.STEPS + 1)]
        fitted = curves.fit([(x * self.SCALE, y * self.SCALE) for x, y in points])
        return [[(x / self.SCALE, y / self.SCALE) for x, y in curve] for curve in fitted]


def write_single_lines(out, prefix, is_handwritten):
    folder = start_font(out, prefix, fonts.SINGLE_LINE_PACKAGE)
    scale = SIZE / singleline.CAPITALS
    glyphs = singleline.glyphs(fonts.SINGLE_LINE_LATIN, fonts.SINGLE_LINE_GREEK, is_handwritten)
    for code, (width, fitted) in glyphs.items():
        placed = [[(x * scale, BASELINE - y * scale) for x, y in curve] for curve in fitted]
        write(folder, code, width * scale, commands(placed))


def main(out):
    shutil.rmtree(out, ignore_errors=True)
    os.makedirs(out)
    with ProcessPoolExecutor() as pool:
        jobs = [pool.submit(write_single_lines, out, *font) for font in fonts.SINGLE_LINE_FONTS.items()]
        jobs += [pool.submit(write_outlines, out, entry) for entry in fonts.OUTLINE_FONTS]
        for job in jobs:
            job.result()


if __name__ == "__main__":
    if sys.argv[1] == "--sources":
        print(";".join(fonts.SOURCES), end="")
    else:
        main(sys.argv[1])
