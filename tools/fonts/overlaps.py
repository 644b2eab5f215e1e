"""Joins the parts of a letter that overlap, as they do in variable fonts."""

from itertools import combinations, pairwise
from math import dist

from curves import bezier, sub

STEPS = 24     # lines that stand for a curve where it meets others
BESIDE = 0.2   # how far from a curve its two sides are looked at


def are_apart(one, two):
    return any(max(one[axis]) < min(two[axis]) or max(two[axis]) < min(one[axis]) for axis in (0, 1))


def crossing(a, b, c, d):
    """How far along a-b and c-d these lines meet, if they do."""
    one, two, between = sub(b, a), sub(d, c), sub(c, a)
    cross = one[0] * two[1] - one[1] * two[0]
    if cross:
        t = (between[0] * two[1] - between[1] * two[0]) / cross
        u = (between[0] * one[1] - between[1] * one[0]) / cross
        if 0 <= t < 1 and 0 <= u < 1:
            yield t, u


def part(curve, first, last):
    """A curve from one of its places to another."""
    def blend(*places):
        points = curve
        for t in places:
            points = [(a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t) for a, b in pairwise(points)]
        return points[0]
    return blend(first, first, first), blend(first, first, last), blend(first, last, last), blend(last, last, last)


def is_covered(x, y, lines):
    turns = 0
    for (ax, ay), (bx, by) in lines:
        if (ay <= y) != (by <= y) and ax + (y - ay) * (bx - ax) / (by - ay) > x:
            turns += 1 if by > ay else -1
    return turns != 0


def is_border(curve, lines):
    """Whether the letter lies on only one side of a curve."""
    (x, y), (dx, dy) = bezier(curve, 0.5), sub(bezier(curve, 0.51), bezier(curve, 0.49))
    scale = BESIDE / (dist((0, 0), (dx, dy)) or 1)
    dx, dy = dx * scale, dy * scale
    return is_covered(x - dy, y + dx, lines) != is_covered(x + dy, y - dx, lines)


def cut(curves, drawn):
    """The curves, cut where they cross."""
    cuts = [[0, 1] for _ in curves]
    reaches = [list(zip(*curve)) for curve in curves]  # all x, all y
    for i, j in combinations(range(len(curves)), 2):
        if are_apart(reaches[i], reaches[j]):
            continue
        for m, one in enumerate(drawn[i]):
            for n, two in enumerate(drawn[j]):
                for t, u in crossing(*one, *two):
                    cuts[i].append((m + t) / STEPS)
                    cuts[j].append((n + u) / STEPS)
    return [part(curve, first, last) for curve, places in zip(curves, cuts)
            for first, last in pairwise(sorted(places)) if last - first > 0.001]


def joined(contours):
    """The contours around all that these cover."""
    curves = [curve for contour in contours for curve in contour]
    drawn = [list(pairwise(bezier(curve, i / STEPS) for i in range(STEPS + 1))) for curve in curves]
    lines = [line for curve in drawn for line in curve]
    rest = [curve for curve in cut(curves, drawn) if is_border(curve, lines)]
    found = []
    while rest:
        contour = [rest.pop(0)]
        while True:
            end = contour[-1][3]
            onward = min([contour[0], *rest], key=lambda curve: dist(curve[0], end))
            if onward is contour[0]:
                break
            rest.remove(onward)
            contour.append((end, *onward[1:]))
        contour[-1] = (*contour[-1][:3], contour[0][0])
        # Where edges lay on one another, some are left over that go there and back.
        if abs(sum(start[0] * end[1] - end[0] * start[1] for start, _, _, end in contour)) > 1:
            found.append(contour)
    return found
