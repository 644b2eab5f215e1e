"""Fits few smooth cubic curves through the points of a drawn line."""

from math import acos, hypot

MAX_ERROR = 0.28       # in the units of the letters' grid
CORNER = 0.62          # cosine of the turn at which a line has a corner
STRAIGHT = 6.0         # a segment this long is a straight line of its own
MOST_TURN = 1.1        # radians that one curve may bend: short curves get few points when drawn


def sub(a, b): return (a[0] - b[0], a[1] - b[1])
def add(a, b, k=1.0): return (a[0] + b[0] * k, a[1] + b[1] * k)
def dot(a, b): return a[0] * b[0] + a[1] * b[1]


def unit(a):
    size = hypot(*a) or 1.0
    return (a[0] / size, a[1] / size)


def bezier(curve, t):
    u = 1 - t
    weights = (u * u * u, 3 * u * u * t, 3 * u * t * t, t * t * t)
    return (sum(w * p[0] for w, p in zip(weights, curve)), sum(w * p[1] for w, p in zip(weights, curve)))


def generate(points, params, tangent1, tangent2):
    """The curve between the end points that comes closest to the others, its handles along the tangents."""
    first, last = points[0], points[-1]
    c00 = c01 = c11 = x0 = x1 = 0.0
    for p, t in zip(points, params):
        u = 1 - t
        b1, b2 = 3 * u * u * t, 3 * u * t * t
        a1, a2 = (tangent1[0] * b1, tangent1[1] * b1), (tangent2[0] * b2, tangent2[1] * b2)
        base = bezier((first, first, last, last), t)
        rest = sub(p, base)
        c00 += dot(a1, a1)
        c01 += dot(a1, a2)
        c11 += dot(a2, a2)
        x0 += dot(a1, rest)
        x1 += dot(a2, rest)
    chord = hypot(*sub(last, first))
    determinant = c00 * c11 - c01 * c01
    handle1 = handle2 = chord / 3
    if abs(determinant) > 1e-9:
        fit1, fit2 = (x0 * c11 - x1 * c01) / determinant, (c00 * x1 - c01 * x0) / determinant
        if chord * 0.05 < fit1 < chord * 2 and chord * 0.05 < fit2 < chord * 2:
            handle1, handle2 = fit1, fit2
    return (first, add(first, tangent1, handle1), add(last, tangent2, handle2), last)


def reparameterize(curve, points, params):
    """One Newton step that moves every parameter to the curve's nearest place."""
    d1 = [(3 * (b[0] - a[0]), 3 * (b[1] - a[1])) for a, b in zip(curve, curve[1:])]
    d2 = [(2 * (b[0] - a[0]), 2 * (b[1] - a[1])) for a, b in zip(d1, d1[1:])]
    moved = []
    for p, t in zip(points, params):
        u = 1 - t
        off = sub(bezier(curve, t), p)
        q1 = tuple(d1[0][i] * u * u + 2 * d1[1][i] * u * t + d1[2][i] * t * t for i in (0, 1))
        q2 = tuple(d2[0][i] * u + d2[1][i] * t for i in (0, 1))
        slope = dot(q1, q1) + dot(off, q2)
        moved.append(min(1.0, max(0.0, t - dot(off, q1) / slope)) if abs(slope) > 1e-9 else t)
    return moved


def fit_smooth(points, tangent1, tangent2):
    """Curves through a run without corners; the tangents point into the run."""
    if len(points) == 2:
        third = hypot(*sub(points[1], points[0])) / 3
        return [(points[0], add(points[0], tangent1, third), add(points[1], tangent2, third), points[1])]
    lengths = [0.0]
    for a, b in zip(points, points[1:]):
        lengths.append(lengths[-1] + hypot(*sub(b, a)))
    params = [length / lengths[-1] for length in lengths]
    for _ in range(5):
        curve = generate(points, params, tangent1, tangent2)
        errors = [hypot(*sub(bezier(curve, t), p)) for p, t in zip(points, params)]
        if max(errors) <= MAX_ERROR:
            return [curve]
        params = reparameterize(curve, points, params)
    worst = min(max(errors.index(max(errors)), 1), len(points) - 2)
    middle = unit(sub(points[worst - 1], points[worst + 1]))
    return (fit_smooth(points[:worst + 1], tangent1, middle)
            + fit_smooth(points[worst:], (-middle[0], -middle[1]), tangent2))


def bend(curve):
    """How far the curve turns, both ways added up."""
    edges = [unit(sub(b, a)) for a, b in zip(curve, curve[1:]) if a != b]
    return sum(acos(max(-1.0, min(1.0, dot(a, b)))) for a, b in zip(edges, edges[1:]))


def split_bends(curve):
    """The curve, cut in halves until none bends too far."""
    start, control1, control2, end = curve
    if bend(curve) <= MOST_TURN or hypot(*sub(end, start)) < 0.3:
        return [curve]
    mid = lambda a, b: ((a[0] + b[0]) / 2, (a[1] + b[1]) / 2)
    a, b, c = mid(start, control1), mid(control1, control2), mid(control2, end)
    ab, bc = mid(a, b), mid(b, c)
    return split_bends((start, a, ab, mid(ab, bc))) + split_bends((mid(ab, bc), bc, c, end))


def turns_smoothly(a, b, c):
    return dot(unit(sub(b, a)), unit(sub(c, b))) > CORNER


def end_tangent(points):
    """Direction into the run at its first point, following its bend."""
    if len(points) < 3:
        return unit(sub(points[1], points[0]))
    chord, onward = unit(sub(points[1], points[0])), unit(sub(points[2], points[1]))
    return unit(add(add(chord, chord, 0.5), onward, -0.5))


def fit(points):
    """Cubic curves (start, control, control, end) through a line's points."""
    segments = list(zip(points, points[1:]))
    is_straight = [hypot(*sub(b, a)) >= STRAIGHT for a, b in segments]
    is_loop = len(points) > 3 and points[0] == points[-1] and turns_smoothly(points[-2], points[0], points[1])

    curves = []
    first = 0
    while first < len(segments):
        last = first
        while (last + 1 < len(segments) and not is_straight[first] and not is_straight[last + 1]
               and turns_smoothly(points[last], points[last + 1], points[last + 2])):
            last += 1
        run = points[first:last + 2]
        if len(run) == 2:
            curves.append(line(*run))
        else:
            curves += fit_smooth(run, joint_tangent(points, first, run, is_loop, is_straight),
                                 joint_tangent(points[::-1], len(points) - 2 - last, run[::-1], is_loop,
                                               is_straight[::-1]))
        first = last + 1
    return curves


def joint_tangent(points, first, run, is_loop, is_straight):
    """Direction into a run: on from a straight line that it continues, else by its own bend."""
    if first > 0 and is_straight[first - 1] and turns_smoothly(points[first - 1], run[0], run[1]):
        return unit(sub(run[0], points[first - 1]))
    if first == 0 and is_loop:
        return unit(sub(points[1], points[-2]))
    return end_tangent(run)


def quadratic(start, control, end):
    """The cubic curve that runs like this quadratic one."""
    return (start, add(start, sub(control, start), 2 / 3), add(end, sub(control, end), 2 / 3), end)


def line(a, b):
    third = sub(b, a)
    return (a, add(a, third, 1 / 3), add(b, third, -1 / 3), b)
