"""Plays MIDI files as if they had been recorded, mixed and mastered, and asks Ravelin what it hears."""

import os
import subprocess
import wave

import numpy as np

SOUND_FONTS = ("/usr/share/sounds/sf2/TimGM6mb.sf2", "/usr/share/sounds/sf2/FluidR3_GM.sf2")
HEAR = os.path.join(os.path.dirname(__file__), "../../build/bin/beats")
RATE = 44100
BANDS = 26
ENVELOPE_STEP = 30  # frames


def play(data, font, has_room, seconds, folder):
    """Both channels of the beginning."""
    path = os.path.join(folder, "played.mid")
    with open(path, "wb") as file:
        file.write(data)
    command = ["fluidsynth", "-niq", "-C0", f"-R{has_room:d}", "-g0.5", f"-r{RATE}", "-Ofloat", "-Traw",
               "-F/dev/stdout", font, path]
    with subprocess.Popen(command, stdout=subprocess.PIPE, stderr=subprocess.DEVNULL) as synthesizer:
        sound = synthesizer.stdout.read(seconds * RATE * 2 * 4)
        synthesizer.kill()
    return np.frombuffer(sound, np.float32).reshape(-1, 2).T


def decibels(random, least, most):
    return 10 ** (random.uniform(least, most) / 20)


def master(sound, random):
    """Another tone, compression, saturation and at times noise, each by chance."""
    sound = equalize(sound, random)
    if random.random() < 0.7:
        sound = sound * compression(sound, random)
    drive = random.choice((random.uniform(0.5, 2), random.uniform(2, 9)))
    sound = np.tanh(3 * drive * sound) * (0.4 * random.uniform(0.3, 1.6) / np.tanh(drive))
    if random.random() < 0.3:
        noise = np.random.default_rng(random.getrandbits(32)).random(sound.shape, np.float32)
        sound += decibels(random, -70, -48) * (2 * noise - 1)
    return sound


def equalize(sound, random):
    frequencies = np.fft.rfftfreq(sound.shape[1], 1 / RATE)
    below_bass = 1 / (1 + 1j * frequencies / random.uniform(90, 260))
    below_treble = 1 / (1 + 1j * frequencies / random.uniform(1500, 5000))
    gains = 1 + (decibels(random, -8, 8) - 1) * below_bass + (decibels(random, -9, 9) - 1) * (1 - below_treble)
    return np.fft.irfft(np.fft.rfft(sound) * gains, sound.shape[1]).astype(np.float32)


def compression(sound, random):
    """The gain of each frame."""
    threshold, strength = decibels(random, -30, -10), random.uniform(0.3, 0.9)
    attack, release = (1 - np.exp(-ENVELOPE_STEP / RATE / seconds)
                       for seconds in (random.uniform(0.0005, 0.02), random.uniform(0.04, 0.4)))
    peaks = np.abs(sound).max(0)
    starts = np.arange(0, len(peaks), ENVELOPE_STEP)
    envelope, current = [], 0.0
    for peak in np.maximum.reduceat(peaks, starts).tolist():
        current += (attack if peak > current else release) * (peak - current)
        envelope.append(current)
    gains = (threshold / np.maximum(envelope, threshold)) ** strength
    return np.interp(np.arange(len(peaks)), starts, gains).astype(np.float32)


def hear(sound, folder):
    """How loud each block of a sixtieth of a second is, in each band."""
    path = os.path.join(folder, "heard.wav")
    with wave.open(path, "wb") as file:
        file.setnchannels(2)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((np.clip(sound.T, -1, 1) * 32767).astype("<i2").tobytes())
    levels = subprocess.run([HEAR, "--levels", path], check=True, stdout=subprocess.PIPE).stdout
    return np.frombuffer(levels, np.float32).reshape(-1, BANDS)
