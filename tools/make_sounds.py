#!/usr/bin/env python3
"""Creates the sounds of the sample world: make_sounds.py [NAME …]

Requires sox to compress them. All music and effects only use the white keys, so that effects are in tune with the music.
"""
import math
import random
import subprocess
import sys
from array import array
from concurrent.futures import ProcessPoolExecutor
from functools import lru_cache
from operator import add, mul
from pathlib import Path

FOLDER = Path(__file__).parents[1] / 'sample/assets/ArtRes/Sound'
RATE = 44100  # the same as in the client: resampling would be audible where the music loops
SEMITONES = {'c': 0, 'd': 2, 'e': 4, 'f': 5, 'g': 7, 'a': 9, 'b': 11}


def pitch(name):
    """Returns the frequency of a note: 440 Hz for "a4"."""
    note, octave = name
    return 440 * 2 ** ((SEMITONES[note] - SEMITONES['a']) / 12 + int(octave) - 4)


# ---- Instruments: attack time, time to fade to a third, and overtones (multiple, strength, relative speed of fading)
INSTRUMENTS = {
    'harp': (0.004, 0.45, ((1, 1, 1), (2, 0.35, 2), (3, 0.12, 3), (4, 0.05, 4))),
    'bell': (0.003, 0.70, ((1, 1, 1), (2, 0.25, 1.6), (3.01, 0.18, 3), (5.4, 0.06, 7))),
    'wood': (0.002, 0.05, ((1, 1, 1), (2.8, 0.30, 2), (5.1, 0.10, 4))),
    'bass': (0.010, 0.35, ((1, 1, 1), (2, 0.40, 1.5), (3, 0.12, 2))),
    'pipe': (0.050, 0.60, ((1, 1, 1), (2, 0.20, 1), (3, 0.10, 1.5))),
    'steel': (0.001, 0.12, ((1, 1, 1), (2.76, 0.8, 1), (5.4, 0.5, 1.5), (8.9, 0.25, 2))),
}


@lru_cache(None)
def tone(instrument, name):
    """A note played on an instrument."""
    attack, fade, overtones = INSTRUMENTS[instrument]
    count = int(RATE * fade * 5)
    whole = [0.0] * count
    for multiple, strength, speed in overtones:
        # Calculates a fading sine from its two previous samples, which is faster than math.sin.
        angle = 2 * math.pi * pitch(name) * multiple / RATE
        damping = math.exp(-speed / fade / RATE)
        twice_cosine = 2 * math.cos(angle) * damping
        damping_squared = damping * damping
        previous = 0.0
        current = strength * math.sin(angle) * damping
        for i in range(1, count):
            whole[i] += current
            previous, current = current, twice_cosine * current - damping_squared * previous
    return shaped(whole, attack, release=0.05)


@lru_cache(None)
def pad(name, seconds):
    """A note that swells and fades, in two slightly detuned voices."""
    count = int(RATE * seconds)
    swell = math.pi / (RATE * seconds)
    low, high = (2 * math.pi * pitch(name) * detuning / RATE for detuning in (0.9985, 1.0015))
    return [math.sin(i * swell) ** 2 * (math.sin(i * low) + math.sin(i * high)) / 2 for i in range(count)]


@lru_cache(None)
def drum(start, end, seconds):
    """A fading tone whose pitch falls from one frequency to another."""
    count = int(RATE * seconds)
    phase = 0.0
    samples = []
    for i in range(count):
        share = i / count
        phase += 2 * math.pi * (end + (start - end) * math.exp(-share * 12)) / RATE
        samples.append(math.sin(phase) * math.exp(-share * 5))
    return shaped(samples, attack=0.002, release=0.02)


@lru_cache(None)
def noise(seconds, start, end, fade):
    """Noise whose brightness changes between two values from 0 (only low frequencies) to 1 (all frequencies). fade: how fast it
    fades."""
    random_numbers = random.Random(7)
    count = int(RATE * seconds)
    filtered = base = 0.0
    samples = []
    for i in range(count):
        share = i / count
        filtered += (random_numbers.uniform(-1, 1) - filtered) * (start + (end - start) * share)
        base += (filtered - base) * 0.02  # the lowest frequencies, which are removed
        samples.append((filtered - base) * math.exp(-share * fade))
    return shaped(samples, attack=0.003, release=seconds * 0.3)


def shaped(samples, attack, release):
    """Fades the samples in and out, to avoid clicks. Both times are in seconds."""
    attack_count = int(RATE * attack)
    for i in range(attack_count):
        samples[i] *= i / attack_count
    release_count = int(RATE * release)
    for i in range(release_count):
        samples[-1 - i] *= i / release_count
    return samples


# ---- Mixing
class Sound:
    def __init__(self, seconds, loops=False):
        self.samples = [0.0] * round(RATE * seconds)
        self.loops = loops

    def put(self, seconds, samples, volume=1.0):
        """Adds samples from this time on. In a loop, what is beyond the end continues at the beginning."""
        start = round(seconds * RATE)
        end = len(self.samples)
        while samples:
            start %= end
            part = samples[:end - start]
            mixed = map(add, self.samples[start:], map(mul, part, [volume] * len(part)))
            self.samples[start:start + len(part)] = mixed
            samples = samples[len(part):] if self.loops else None
            start = 0

    def write(self, path, peak):
        if not self.loops:
            shaped(self.samples, 0, 0.3 * len(self.samples) / RATE)
        scale = peak * 32767 / max(map(abs, self.samples))
        raw = array('h', [round(x * scale) for x in self.samples])
        # -R: the same sound always gives the same file.
        command = ['sox', '-R', '-D', '-t', 'raw', '-r', str(RATE), '-e', 'signed', '-b', '16', '-c', '1', '-', '-C', '1', path]
        subprocess.run(command, input=raw.tobytes(), check=True)


CHORDS = {
    'C': 'c3 g3 c4 e4', 'Dm': 'd3 a3 d4 f4', 'Em': 'e3 b3 e4 g4', 'F': 'f3 c4 f4 a4', 'G': 'g3 d4 g4 b4', 'Am': 'a3 e4 a4 c5',
}

# bars: each has a chord and a melody of eight steps. beat: seconds of two steps. lead: the instrument of the melody.
# steps: when a harp plays. order: which notes of the chord it plays. pads, drums: their volumes.
TUNES = {
    'login': dict(beat=0.9, lead='bell', steps=(0, 2, 4, 6), order=(0, 1, 3, 2), pads=0.30, bars='''
        F  c5 . . . a5 . . .   | C  g5 . . . . . e5 .  | Am e5 . . . c6 . . .  | G  b5 . . . . . . .
        F  a5 . . . f5 . . .   | C  e5 . . . g5 . . .  | Dm f5 . . . a5 . g5 . | G  d5 . . . . . . .
        Am c5 . . . e5 . . .   | F  a5 . . . c6 . . .  | C  g5 . . . e5 . d5 . | G  d5 . . . . . . .'''),
    'story': dict(beat=1.0, lead='bell', steps=(0, 3, 6), order=(0, 2, 1), pads=0.36, bars='''
        Am e5 . . . . . c5 .   | F  a4 . . . . . . .   | C  g4 . . . . . e5 .  | G  d5 . . . . . . .
        Am e5 . . . . . a5 .   | Em g5 . . . . . . .   | F  f5 . . . e5 . c5 . | C  e5 . . . . . . .'''),
    'city': dict(beat=0.6, lead='harp', steps=(0, 2, 3, 4, 6, 7), order=(0, 2, 1, 3, 2, 1), pads=0.16, bass=True, bars='''
        C  e5 . . g5 . . e5 .  | Am c5 . . e5 . . d5 c5 | F  a4 . . c5 . . d5 . | G  d5 . . . b4 . . .
        C  e5 . . g5 . . a5 .  | Am g5 . . e5 . . d5 c5 | F  a4 . c5 . f5 . e5 . | G  d5 . . . . . . .
        F  a5 . . . g5 . f5 .  | G  g5 . . . f5 . d5 .  | Em e5 . . g5 . . b5 . | Am a5 . . . e5 . . .
        F  f5 . e5 . d5 . c5 . | G  b4 . . d5 . . g5 .  | C  e5 . . . c5 . . .  | C  . . . . . . g4 .'''),
    'fight': dict(beat=0.5, lead='pipe', steps=(0, 1, 3, 4, 6), order=(0, 1, 2, 1, 2), pads=0.12, bass=True, drums=0.7, bars='''
        Am a4 . . c5 . . e5 .  | Am d5 . c5 . a4 . . .  | F  a4 . . c5 . . f5 . | G  d5 . . . b4 . . .
        Am a4 . . c5 . . e5 .  | Am g5 . e5 . c5 . . .  | F  f5 . . e5 . . c5 . | G  d5 . . . . . . .
        F  a5 . . g5 . . f5 .  | G  g5 . . f5 . . d5 .  | Em e5 . . g5 . . b5 . | Am a5 . . . . . . .
        F  c5 . . d5 . . f5 .  | G  d5 . . e5 . . g5 .  | Am e5 . c5 . d5 . b4 . | Am a4 . . . . . . .'''),
    'boss': dict(beat=0.62, lead='pipe', steps=(0, 3, 6), order=(0, 1, 2), pads=0.26, bass=True, drums=1.0, bars='''
        Am a4 . . . . . e4 .   | F  f4 . . . e4 . c4 .  | Dm d4 . . . . . a4 .  | Em g4 . . . e4 . . .
        Am a4 . . . . . c5 .   | F  c5 . . . a4 . f4 .  | Dm d4 . . f4 . . a4 . | Em b4 . . . g4 . e4 .
        C  c5 . . . . . g4 .   | G  b4 . . . . . d5 .   | Dm d5 . . . c5 . a4 . | Am a4 . . . . . . .
        F  f4 . . . a4 . c5 .  | Dm d5 . . . a4 . f4 .  | Em e4 . . . g4 . b4 . | Em e4 . . . . . . .'''),
}


def play(bars, beat, lead, steps, order, pads, bass=False, drums=0.0):
    bars = [bar.split() for line in bars.strip().splitlines() for bar in line.split('|')]
    length = beat * 4
    tune = Sound(length * len(bars), loops=True)
    for number, (chord, *melody) in enumerate(bars):
        start = number * length
        notes = CHORDS[chord].split()
        for step, note in enumerate(melody):
            if note != '.':
                tune.put(start + step * beat / 2, tone(lead, note), 0.42)
        for step, note in zip(steps, order):
            tune.put(start + step * beat / 2, tone('harp', notes[note]), 0.22 if step else 0.28)
        for note in notes[1:]:
            tune.put(start - length * 0.2, pad(note, length * 1.4), pads / 2)
        if bass:
            for step in (0, 3, 4) if drums else (0, 4):
                tune.put(start + step * beat / 2, tone('bass', notes[0][0] + '2'), 0.36)
        if drums:
            for step, volume in ((0, 0.5), (3, 0.25), (4, 0.4)):
                tune.put(start + step * beat / 2, drum(150, 55, 0.3), volume * drums)
            for step in (2, 6):
                tune.put(start + step * beat / 2, noise(0.12, start=0.6, end=0.9, fade=6), 0.10 * drums)
    return tune


# ---- Effects
def run(instrument, notes, step, volume=1.0):
    """Notes that follow each other after `step` seconds."""
    return [(i * step, tone(instrument, note), volume) for i, note in enumerate(notes.split())]


def clash(seconds):
    """The sound of blades, after this time."""
    return [(seconds, noise(0.14, start=0.95, end=0.3, fade=6), 0.72), (seconds, tone('steel', 'a5'), 0.198)]


# Duration, peak, and a function that returns the parts: when each starts, its samples and its volume
EFFECTS = {
    'press': (0.12, 0.20, lambda: run('wood', 'g5', 0)),
    'tab': (0.16, 0.18, lambda: run('wood', 'e5 a5', 0.04)),
    'open': (0.45, 0.18, lambda: run('harp', 'g4 c5 e5', 0.05)),
    'close': (0.40, 0.16, lambda: run('harp', 'e5 c5 g4', 0.05)),
    'refuse': (0.35, 0.25, lambda: run('bass', 'e3 c3', 0.11)),
    'coin': (0.60, 0.20, lambda: run('bell', 'e6 a6', 0.07)),
    'levelup': (1.90, 0.30, lambda: [
        *run('bell', 'c5 e5 g5 c6 e6', 0.11),
        *run('pipe', 'c4 e4 g4', 0.11, 0.5),
    ]),
    'strike': (0.35, 0.32, lambda: [
        (0, noise(0.16, start=0.9, end=0.3, fade=6), 0.9),
        (0.02, tone('steel', 'a5'), 0.25),
        (0.01, drum(220, 90, 0.15), 0.6),
    ]),
    'blow': (0.35, 0.36, lambda: [
        (0, drum(190, 50, 0.32), 1),
        (0, noise(0.10, start=0.5, end=0.1, fade=6), 0.8),
    ]),
    'bolt': (0.60, 0.30, lambda: [
        (0, drum(1400, 180, 0.4), 0.6),
        (0.02, noise(0.5, start=0.8, end=0.1, fade=5), 0.7),
        (0.04, tone('bell', 'e5'), 0.3),
    ]),
    'cuts': (0.60, 0.34, lambda: [
        *clash(0),
        *clash(0.11),
        *clash(0.22),
        (0.22, drum(220, 70, 0.25), 0.8),
    ]),
    'claw': (0.35, 0.30, lambda: [
        *((at, noise(0.09, start=0.75, end=0.25, fade=5), 0.8) for at in (0, 0.05, 0.10)),
        (0.05, drum(260, 110, 0.15), 0.5),
    ]),
    'throw': (0.35, 0.20, lambda: [(0, noise(0.3, start=0.08, end=0.4, fade=3), 1)]),
    'shine': (0.90, 0.28, lambda: [
        *run('bell', 'e5 b5 e6', 0.04, 0.6),
        (0, noise(0.5, start=0.5, end=0.95, fade=4), 0.25),
    ]),
    'whisper': (1.00, 0.28, lambda: [
        (0, noise(0.9, start=0.03, end=0.12, fade=2), 1),
        (0, pad('a3', 0.9), 0.3),
        (0, pad('f4', 0.9), 0.2),
    ]),
    'frost': (0.80, 0.28, lambda: [
        *((i * 0.035, tone('steel', note), 0.3) for i, note in enumerate(('e6', 'b6', 'a6', 'e7'))),
        (0, noise(0.35, start=0.9, end=0.5, fade=5), 0.5),
        (0, drum(300, 90, 0.2), 0.4),
    ]),
    'splash': (0.80, 0.28, lambda: [
        (0, noise(0.7, start=0.45, end=0.08, fade=4), 1),
        (0, drum(90, 320, 0.16), 0.4),
        (0.1, drum(120, 420, 0.12), 0.25),
    ]),
    'thunder': (1.20, 0.38, lambda: [
        (0, noise(0.12, start=1.0, end=0.8, fade=4), 1),
        (0.05, noise(1.1, start=0.2, end=0.03, fade=3), 0.9),
        (0.03, drum(110, 40, 0.8), 0.8),
    ]),
    'quake': (1.10, 0.38, lambda: [
        (0, drum(130, 34, 0.9), 1),
        (0, noise(0.9, start=0.16, end=0.04, fade=3), 0.8),
        (0.14, drum(110, 40, 0.5), 0.5),
    ]),
    'steam': (0.90, 0.28, lambda: [
        (0, noise(0.85, start=0.8, end=0.4, fade=3), 0.8),
        (0, drum(190, 50, 0.32), 0.8),
    ]),
    'gather': (0.70, 0.20, lambda: [
        *run('harp', 'a4 e5 a5', 0.06),
        (0, noise(0.6, start=0.03, end=0.4, fade=0), 0.3),
    ]),
    'flame': (0.90, 0.30, lambda: [
        (0, noise(0.85, start=0.05, end=0.35, fade=3), 1),
        (0, drum(120, 60, 0.5), 0.25),
    ]),
    'heal': (1.40, 0.24, lambda: [
        *run('bell', 'c5 e5 g5 a5 c6', 0.09),
        (0, pad('c4', 1.2), 0.4),
        (0, pad('g4', 1.2), 0.4),
    ]),
    'summon': (1.50, 0.30, lambda: [
        *run('bell', 'a4 c5 e5 a5 c6 e6', 0.10, 0.6),
        (0, pad('a3', 1.4), 0.8),
        (0, noise(1.2, start=0.02, end=0.5, fade=1), 0.3),
    ]),
    'spin': (1.60, 0.18, lambda: [
        *((1.4 * (i / 16) ** 1.6, tone('wood', 'e5' if i % 4 else 'a5'), 1) for i in range(17)),
    ]),
    'victory': (2.80, 0.34, lambda: [
        *run('pipe', 'g4 c5 e5 g5', 0.14),
        *((0.7, tone('pipe', n), 0.7) for n in ('c4', 'g4', 'e5', 'c6')),
        (0.7, tone('bell', 'c6'), 0.5),
        (0.7, drum(150, 55, 0.4), 0.6),
    ]),
    'defeat': (2.80, 0.30, lambda: [
        *run('pipe', 'e5 c5 b4', 0.32),
        *((0.96, tone('pipe', n), 0.7) for n in ('a3', 'e4', 'a4')),
    ]),
}


def make(name):
    if name in TUNES:
        return play(**TUNES[name]).write(FOLDER / f'{name}.ogg', 0.35)
    seconds, peak, parts = EFFECTS[name]
    sound = Sound(seconds)
    for at, samples, volume in parts():
        sound.put(at, samples, volume)
    sound.write(FOLDER / f'{name}.ogg', peak)


if __name__ == '__main__':
    names = sys.argv[1:] or [*TUNES, *EFFECTS]
    if unknown := [name for name in names if name not in TUNES and name not in EFFECTS]:
        sys.exit(f'Neither TUNES nor EFFECTS has {", ".join(unknown)}')
    with ProcessPoolExecutor() as workers:
        list(workers.map(make, names))  # rethrows the exceptions of the workers
