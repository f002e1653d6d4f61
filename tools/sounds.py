#!/usr/bin/env python3
"""Renders all sounds and music of the game from notes: tools/sounds.py, then listen to assets/sounds.

Needs sox. Every tone is a soft mallet on wood: a sine with a little of its octave and a quick, warm decay.
"""
import array, math, os, subprocess, tempfile

RATE = 32000
FOLDER = os.path.join(os.path.dirname(__file__), "..", "assets", "sounds")
SEMITONES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name):  # "A4", "F#5"
    steps = SEMITONES[name[0]] + (1 if "#" in name else 0) + 12 * (int(name[-1]) - 4)
    return 440 * 2 ** ((steps - 9) / 12)


class Sound:
    def __init__(self, seconds, loops=False):
        self.samples = [0.0] * int(seconds * RATE)
        self.loops = loops

    def add(self, at, index, value):
        i = at + index
        if self.loops:
            self.samples[i % len(self.samples)] += value  # what rings on past the end is heard at the start
        elif i < len(self.samples):
            self.samples[i] += value

    def mallet(self, note, at, volume=0.5, decay=0.35, bright=0.25):
        f, start = pitch(note), int(at * RATE)
        for i in range(int(decay * 6 * RATE)):
            t = i / RATE
            attack = min(1, t / 0.004)
            tone = math.sin(2 * math.pi * f * t) + bright * math.sin(4 * math.pi * f * t) * math.exp(-t / (decay * 0.4))
            self.add(start, i, volume * attack * tone * math.exp(-t / decay))

    def pad(self, note, at, length, volume=0.08):
        f, start = pitch(note), int(at * RATE)
        for i in range(int(length * RATE)):
            t = i / RATE
            swell = math.sin(math.pi * t / length) ** 0.7
            self.add(start, i, volume * swell * (math.sin(2 * math.pi * f * t) + 0.4 * math.sin(2 * math.pi * f * 1.003 * t)))

    def swish(self, at, length, volume=0.12):
        state, low = 12345, 0.0
        for i in range(int(length * RATE)):
            state = (state * 1103515245 + 12345) & 0x7FFFFFFF
            t = i / RATE / length
            low += (0.08 + 0.25 * math.sin(math.pi * t)) * (state / 0x3FFFFFFF - 1 - low)
            self.add(int(at * RATE), i, volume * 2 * low * math.sin(math.pi * t) ** 2)

    def save(self, name, loud, quality):
        peak = max(abs(s) for s in self.samples)
        data = array.array("h", (int(s / peak * loud * 32767) for s in self.samples))
        with tempfile.NamedTemporaryFile(suffix=".raw") as raw:
            raw.write(data.tobytes())
            raw.flush()
            target = os.path.join(FOLDER, name + ".ogg")
            subprocess.run(["sox", "-t", "raw", "-r", str(RATE), "-e", "signed", "-b", "16", "-c", "1", raw.name, "-C", str(quality), target], check=True)


def effect(name, length, notes, decay=0.12, volume=0.5, loud=0.5):
    sound = Sound(length)
    for at, note in notes:
        sound.mallet(note, at, volume, decay)
    sound.save(name, loud, 3)


def music(name, bars, bass, melody, beat):
    """Chords of four beats each; the melody is a text of notes and rests, two to a beat."""
    sound = Sound(len(bars) * 4 * beat, loops=True)
    for i, chord in enumerate(bars):
        start = i * 4 * beat
        for note in chord:
            sound.pad(note, start, 4 * beat)
        sound.mallet(bass[i % len(bass)], start, 0.35, 0.6, 0.1)
        sound.mallet(bass[i % len(bass)], start + 2.5 * beat, 0.2, 0.5, 0.1)
    for i, note in enumerate(melody.split()):
        if note != "-":
            sound.mallet(note, i * beat / 2, 0.3 if i % 2 else 0.38, 0.4)
    sound.save(name, 0.35, -1)


effect("press", 0.18, [(0, "G5")], 0.035, loud=0.35)
effect("choose", 0.2, [(0, "C5"), (0.03, "E5")], 0.04, loud=0.35)
effect("right", 0.8, [(0, "E5"), (0.09, "G5"), (0.18, "C6")], 0.16)
effect("wrong", 0.6, [(0, "E4"), (0.13, "C4")], 0.14, loud=0.45)
effect("opening", 0.7, [(0, "C5"), (0.07, "E5"), (0.14, "G5"), (0.21, "B5")], 0.13, loud=0.45)
effect("closing", 0.5, [(0, "G5"), (0.07, "D5")], 0.1, loud=0.4)
effect("star", 0.7, [(0, "A5"), (0.06, "E6")], 0.16, loud=0.45)
page = Sound(0.45)
page.swish(0, 0.42)
page.save("page", 0.3, 3)

C, G, A, F = ("C4", "E4", "G4"), ("B3", "D4", "G4"), ("A3", "C4", "E4"), ("A3", "C4", "F4")
D, E = ("A3", "D4", "F4"), ("B3", "E4", "G4")
music("music-menu", [C, G, A, F, C, G, F, G, A, E, F, C, D, G, C, G, C, G, A, F, D, G, C, C],
      ["C3", "G2", "A2", "F2", "C3", "G2", "F2", "G2", "A2", "E2", "F2", "C3", "D3", "G2", "C3", "G2", "C3", "G2", "A2", "F2", "D3", "G2", "C3", "C3"],
      "E5 - G5 - E5 - C5 -  D5 - - B4 D5 - - -  C5 - E5 - A5 - G5 -  F5 - - A5 G5 - - - "
      "E5 - G5 - C6 - B5 -  G5 - D5 - G5 - - -  A5 - F5 - C5 - F5 -  G5 - - - - - - - "
      "C5 - E5 - A5 - E5 -  G5 - E5 - B4 - - -  A4 - C5 - F5 - C5 -  E5 - - G5 E5 - - - "
      "F5 - A5 - D5 - F5 -  G5 - F5 - D5 - B4 -  C5 - - E5 G5 - - -  - - - - D5 - - - "
      "E5 - G5 - E5 - C5 -  D5 - - B4 D5 - - -  C5 - E5 - A5 - G5 -  F5 - - A5 G5 - - - "
      "D5 - F5 - A5 - F5 -  D5 - G5 - B5 - - -  C6 - - G5 E5 - - -  C5 - - - - - - - ", 0.66)
music("music-play", [C, A, F, G, C, A, D, G, F, G, E, A, D, G, C, C, C, A, F, G, D, G, C, C],
      ["C3", "A2", "F2", "G2", "C3", "A2", "D3", "G2", "F2", "G2", "E2", "A2", "D3", "G2", "C3", "C3", "C3", "A2", "F2", "G2", "D3", "G2", "C3", "C3"],
      "- - G4 - - - E4 -  - - A4 - - - - -  - - A4 - - - C5 -  - - B4 - - - - - "
      "- - G4 - - - C5 -  - - E5 - - - C5 -  - - D5 - - - A4 -  - - - - G4 - - - "
      "- - C5 - - - A4 -  - - B4 - - - D5 -  - - B4 - - - G4 -  - - C5 - - - - - "
      "- - F4 - - - A4 -  - - B4 - - - D5 -  - - C5 - - - - -  - - - - - - - - "
      "- - G4 - - - E4 -  - - A4 - - - - -  - - A4 - - - C5 -  - - B4 - - - - - "
      "- - A4 - - - D5 -  - - B4 - - - G4 -  - - C5 - - - E5 -  - - - - - - - - ", 0.72)
