"""What pieces of music sound like between the beats of a grid: of the right one, and of wrong ones."""

import numpy as np
import torch

BLOCKS_PER_SECOND = 60
BANDS = 26          # a part's levels, then its rises, of two neighbouring bands each
PARTS = 8           # of a beat
FEWEST_BEATS = 20   # in a piece: the slowest grid has room
MARGIN = 20         # blocks at a piece's ends without beats: a grid may lie beside them
GRIDS = 5           # the right one, the one half a beat off, and others
RIGHT, HALF_OFF = 0, 1
WRONG_BEATS = np.array((2 / 3, 3 / 4, 4 / 3, 3 / 2))  # in right ones, as zqBeatGrid compares them


class Pieces:
    """All pieces, one after the other."""

    def __init__(self, paths):
        sums, beats, first_block = [], [], 0
        for path in paths:
            piece = np.load(path)
            levels = piece["levels"].astype(np.float32)
            places = piece["beats"] * BLOCKS_PER_SECOND
            places = places[(places > MARGIN) & (places < len(levels) - MARGIN)]
            if len(places) < FEWEST_BEATS:
                continue
            sums.append(sum_up(levels))
            beats.append(first_block + places)
            first_block += len(sums[-1])
        self.sums = np.concatenate(sums)
        self.beats = np.concatenate(beats)  # blocks
        self.count = np.array([len(places) for places in beats])
        self.first = np.cumsum(self.count) - self.count

    def parts(self, begin, beat, beats, offset):
        """The mean in each part of so many beats. Their begin and length are in right beats, the offset in blocks."""
        edges = begin[..., None] + beat[..., None] * np.arange(PARTS * beats + 1) / PARTS
        blocks = np.interp(edges, np.arange(len(self.beats)), self.beats) + offset[..., None]
        blocks = np.rint(blocks).astype(int)
        start = blocks[..., :-1]
        end = np.maximum(blocks[..., 1:], start + 1)
        return (self.sums[end] - self.sums[start]) / (end - start)[..., None].astype(np.float32)


def sum_up(levels):
    """What all blocks before each have in sum, so that a mean takes one subtraction."""
    rises = np.maximum(0, np.diff(levels, axis=0, prepend=levels[:1]))
    bands = np.concatenate((levels, rises), 1).reshape(len(levels), BANDS, 2).mean(2)
    return np.concatenate((np.zeros((1, BANDS)), np.cumsum(bands, 0, dtype=np.float64))).astype(np.float32)


def earliest_end(beats):
    """Where the slowest grid has room before it."""
    return WRONG_BEATS.max() * beats + 1


def lay(pieces, random, chosen, end, beats):
    """The parts of grids over the last beats before `end` in each chosen piece: grid by grid, each in all pieces."""
    count = len(chosen)
    beat = WRONG_BEATS[random.integers(len(WRONG_BEATS), size=(GRIDS, count))]
    shift = random.integers(12, size=(GRIDS, count)) / 12 * beat
    beat[:2] = 1
    begin = end - beat * beats
    begin[:2] = np.floor(begin[:2])
    shift[RIGHT], shift[HALF_OFF] = 0, 0.5

    first = pieces.first[chosen]
    begin = np.clip(first + begin + shift, first, first + pieces.count[chosen] - 1 - beat * beats)
    # As exact as grids are that Ravelin finds.
    offset = random.uniform(-2.5, 2.5, count) + random.uniform(-0.7, 0.7, (GRIDS, count))
    return torch.from_numpy(pieces.parts(begin, beat, beats, offset).reshape(GRIDS * count, PARTS * beats, BANDS))
