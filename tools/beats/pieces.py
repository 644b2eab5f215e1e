"""pieces.py FOLDER: collects the music that learn.py learns from, as what Ravelin hears in it, with its beats.

FOLDER/<source>/<name>.npz is a piece. What is there already isn't made again.
"""

import argparse
import os
from concurrent.futures import ProcessPoolExecutor, as_completed
from random import Random
from tempfile import TemporaryDirectory

import numpy as np

import accompaniments
import games
import songs
import sound

MADE_SECONDS = 30
GAME_SECONDS = 110


def write(path, data, beats, seconds, font, folder):
    random = Random(path.rpartition("/")[2])
    played = sound.play(data, font, random.random() < 0.6, seconds, folder)
    levels = sound.hear(sound.master(played, random), folder)
    # A file that is half written must not pass for a piece.
    with open(path + ".part", "wb") as file:
        np.savez(file, levels=levels.astype(np.float16), beats=beats)
    os.replace(path + ".part", path)


def write_song(path, seed):
    with TemporaryDirectory() as folder:
        data, beats = songs.compose(seed, MADE_SECONDS)
        write(path, data, beats, MADE_SECONDS, Random(seed).choice(sound.SOUND_FONTS), folder)


def write_accompaniment(path, seed):
    with TemporaryDirectory() as folder:
        data, beats = accompaniments.compose(seed, MADE_SECONDS, folder)
        if data:
            write(path, data, beats, MADE_SECONDS, Random(seed).choice(sound.SOUND_FONTS), folder)


def write_game_music(path, data, beats, font):
    with TemporaryDirectory() as folder:
        write(path, data, beats, GAME_SECONDS, font, folder)


def list_pieces(folder, count):
    """Each piece's path in the folder, and what writes it."""
    for seed in range(count):
        yield f"songs/{seed}", write_song, seed
        if seed % 2:
            yield f"accompaniments/{seed}", write_accompaniment, seed
    packages = os.path.join(folder, "packages")
    os.makedirs(packages, exist_ok=True)
    for game, name, data, beats in games.collect(packages):
        for i, font in enumerate(sound.SOUND_FONTS):
            yield f"{game}/{name}-{i}", write_game_music, data, beats, font


def main():
    parser = argparse.ArgumentParser(description=__doc__.partition("\n")[0])
    parser.add_argument("folder")
    parser.add_argument("--songs", type=int, default=5000, help="made by chance, and half as many accompaniments")
    options = parser.parse_args()

    with ProcessPoolExecutor(len(os.sched_getaffinity(0))) as pool:
        jobs = []
        for name, make, *content in list_pieces(options.folder, options.songs):
            path = os.path.join(options.folder, name + ".npz")
            os.makedirs(os.path.dirname(path), exist_ok=True)
            if not os.path.exists(path):
                jobs.append(pool.submit(make, path, *content))
        for done, job in enumerate(as_completed(jobs), 1):
            job.result()
            print(f"\r{done} of {len(jobs)}", end="", flush=True)
    print()


if __name__ == "__main__":
    main()
