"""learn.py FOLDER: learns from the pieces that pieces.py has collected there to tell right beats from wrong ones.

Writes what it has learned for zqBeatSense, and prints how it judges songs that it hasn't learned from.
"""

import argparse
import os
import re
import time
from glob import glob

import numpy as np
import torch
from torch import nn
from torch.nn import functional

import grids

WEIGHTS = os.path.join(os.path.dirname(__file__), "../../core/zqCore/src/Music/zqBeatSenseWeights.h")
MADE = ("songs", "accompaniments")
BEATS = 12          # that are judged at once
BATCH = 96
GAME_SHARE = 0.3    # of the batches
FASTEST_LEARNING = 2e-3
TESTED = 25         # one of so many songs is kept for the test
TESTS = 24          # in each piece


class BeatSense(nn.Module):
    """As zqBeatSense judges: the larger, the likelier are these the beats."""

    def __init__(self):
        super().__init__()
        self.beat = nn.Conv1d(grids.PARTS * grids.BANDS, 24, 1)
        self.bar = nn.Conv1d(24, 32, 4)
        self.phrase = nn.Conv1d(32, 32, 2)
        self.verdict = nn.Linear(2 * 32, 1, bias=False)  # only differences count
        self.forget = nn.Dropout(0.15)

    def forward(self, parts):
        levels, rises = parts.chunk(2, 2)
        levels = 2 * (levels - levels.mean(1, keepdim=True))
        rises = torch.log1p(rises / (rises.mean(1, keepdim=True) + 0.01))
        beats = torch.cat((levels, rises), 2).reshape(len(parts), -1, grids.PARTS * grids.BANDS)
        heard = self.forget(beats.transpose(1, 2))
        for layer in (self.beat, self.bar, self.phrase):
            heard = functional.relu(layer(functional.pad(heard, (layer.kernel_size[0] - 1, 0))))
        return self.verdict(torch.cat((heard.mean(2), heard.amax(2)), 1))[:, 0]


def learn(made, games, minutes):
    random = np.random.default_rng(0)
    torch.manual_seed(0)
    sense = BeatSense()
    optimizer = torch.optim.AdamW(sense.parameters(), weight_decay=0.02)
    start = time.monotonic()
    while (done := (time.monotonic() - start) / 60 / minutes) < 1:
        optimizer.param_groups[0]["lr"] = FASTEST_LEARNING * (1 - done) + 1e-5
        pieces = games if random.random() < GAME_SHARE else made
        beats = BEATS if random.random() < 0.6 else random.integers(2, BEATS + 1)
        chosen = random.integers(len(pieces.count), size=BATCH)
        earliest = grids.earliest_end(beats)
        end = earliest + random.random(BATCH) * np.maximum(0, pieces.count[chosen] - earliest - 1)
        parts = grids.lay(pieces, random, chosen, end, beats)
        verdicts = sense(parts * (1 + 0.1 * torch.randn_like(parts))).reshape(grids.GRIDS, BATCH)
        right = torch.full((BATCH,), grids.RIGHT)
        loss = functional.cross_entropy(verdicts.T, right, label_smoothing=0.02)
        # Half a beat off is what is heard most easily in its place.
        loss += functional.softplus(verdicts[grids.HALF_OFF] - verdicts[grids.RIGHT]).mean()
        optimizer.zero_grad()
        loss.backward()
        optimizer.step()
    return sense.eval()


def judge(sense, pieces):
    """How often the right beats seem likelier than those half a beat off, and than all others."""
    random = np.random.default_rng(5)
    shares = []
    for piece, count in enumerate(pieces.count):
        earliest = grids.earliest_end(BEATS)
        if count < earliest + 3:
            continue
        end = np.linspace(earliest, count - 1, TESTS)
        with torch.no_grad():
            verdicts = sense(grids.lay(pieces, random, np.full(TESTS, piece), end, BEATS)).reshape(grids.GRIDS, TESTS)
        right = verdicts[grids.RIGHT]
        shares.append([(right > verdicts[grids.HALF_OFF]).float().mean(), (right >= verdicts.amax(0)).float().mean()])
    return np.mean(shares, 0)


def write(sense, path):
    layers = {"Beat": sense.beat, "Bar": sense.bar, "Phrase": sense.phrase, "Verdict": sense.verdict}
    code = ["#pragma once", "", "// Written by tools/beats/learn.py.", "namespace BeatSenseWeights {",
            f"constexpr int BeatOutputs = {sense.beat.out_channels};",
            f"constexpr int BarOutputs = {sense.bar.out_channels};"]
    for name, layer in layers.items():
        weight = layer.weight.detach()
        # For each output all inputs of one beat, then those of the next.
        code += literal(name, weight.transpose(1, 2) if weight.dim() == 3 else weight)
        if layer.bias is not None:
            code += literal(name + "Bias", layer.bias.detach())
    code.append("} // namespace BeatSenseWeights")
    with open(path, "w", encoding="ascii") as file:
        file.write("\n".join(code) + "\n")


def literal(name, weights):
    """A printable character for each, finest near 0. There is no quote among them, and the backslash is left out."""
    weights = weights.flatten().numpy()
    largest = np.abs(weights).max()
    codes = 80 + np.rint(np.sign(weights) * np.sqrt(np.abs(weights) / largest) * 45).astype(int)
    text = "".join(chr(code + (code >= ord("\\"))) for code in codes)
    lines = re.findall(r".(?:[^?]|(?<!\?)\?){,99}", text)  # no two question marks in one: they could begin a trigraph
    start = "\n    = " if len(lines) > 1 else " = "
    return [f"constexpr float Largest{name} = {largest:.6g}f;",
            f"constexpr char {name}[]{start}" + "\n      ".join(f'"{line}"' for line in lines) + ";"]


def main():
    parser = argparse.ArgumentParser(description=__doc__.partition("\n")[0])
    parser.add_argument("folder")
    parser.add_argument("--minutes", type=float, default=20)
    parser.add_argument("--without", metavar="GAME", help="judge this game's music, without having learned from it")
    parser.add_argument("--to", metavar="HEADER", default=WEIGHTS)
    options = parser.parse_args()
    torch.set_num_threads(1)  # more don't make such small layers faster
    torch.backends.mkldnn.set_flags(False)  # Debian 13's turns finite numbers into infinite ones

    paths = sorted(glob(os.path.join(options.folder, "*/*.npz")))
    source = {path: path.split(os.sep)[-2] for path in paths}
    made = [path for path in paths if source[path] in MADE]
    tests = {"made": made[::TESTED]}
    games = [path for path in paths if source[path] not in (*MADE, options.without)]
    if options.without:
        tests[options.without] = [path for path in paths if source[path] == options.without]

    sense = learn(grids.Pieces(sorted(set(made) - set(tests["made"]))), grids.Pieces(games), options.minutes)
    for name, test in tests.items():
        half, right = judge(sense, grids.Pieces(test))
        print(f"{name}: {right:.1%} right, {half:.1%} not half a beat off")
    write(sense, options.to)


if __name__ == "__main__":
    main()
