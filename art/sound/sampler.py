"""Plucked and struck instruments: General MIDI samples, played by fluidsynth."""
import ctypes
import functools

import numpy as np

from sound.waves import RATE, ratio, seeded

FONT = b"/usr/share/sounds/sf3/FluidR3Mono_GM.sf3"
CHANNELS = [channel for channel in range(16) if channel != 9]


class Synthesizer:
    """A new one for each sound: a used one would colour the next a little."""

    def __init__(self):
        self.library = ctypes.CDLL("libfluidsynth.so.3")
        self.library.new_fluid_settings.restype = self.library.new_fluid_synth.restype = ctypes.c_void_p
        self.settings = ctypes.c_void_p(self.library.new_fluid_settings())
        self.library.fluid_settings_setnum(self.settings, b"synth.sample-rate", ctypes.c_double(RATE))
        self.library.fluid_settings_setnum(self.settings, b"synth.gain", ctypes.c_double(.4))
        for name, value in ((b"reverb.active", 0), (b"chorus.active", 0), (b"dynamic-sample-loading", 1),
                            (b"polyphony", 256)):
            self.library.fluid_settings_setint(self.settings, b"synth." + name, value)
        self.synth = ctypes.c_void_p(self.library.new_fluid_synth(self.settings))
        if self.library.fluid_synth_sfload(self.synth, FONT, 1) < 0:
            raise RuntimeError(f"no soundfont at {FONT.decode()}")

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.library.delete_fluid_synth(self.synth)
        self.library.delete_fluid_settings(self.settings)

    def __getattr__(self, name):
        """synthesizer.noteon(…) is fluid_synth_noteon."""
        function = getattr(self.library, f"fluid_synth_{name}")
        return lambda *values: function(self.synth, *values)

    def choose(self, channel, sample: str):
        bank, program = (int(number) for number in sample.split(":"))
        self.program_select(channel, 1, bank, program)
        self.pitch_wheel_sens(channel, 12)

    def write(self, left, right, begin, end):
        if end > begin:
            to = [ears[begin:].ctypes.data_as(ctypes.c_void_p) for ears in (left, right)]
            self.write_float(ctypes.c_int(end - begin), to[0], 0, 1, to[1], 0, 1)


class Score:
    """What the strings are told to do, and when. Each note has a channel of its own, so that it can bend alone."""

    def __init__(self, tune=0.0, ring=0.0, early=0.0):
        self.tune, self.ring, self.early = tune, ring, early
        self.events, self.turn = [], 0

    def strike(self, time, key, force, length, bends=()):
        channel = CHANNELS[self.turn % len(CHANNELS)]
        self.turn += 1
        time = max(0, time - self.early)
        for after, semitones in [(0, 0), *bends]:
            wheel = int(np.clip(8192 + 8192 * (semitones + self.tune) / 12, 0, 16383))
            self.events.append((time + after, 0 if after == 0 else 2, "pitch_bend", channel, wheel))
        self.events.append((time, 1, "noteon", channel, int(key), int(np.clip(force * 127, 8, 127))))
        self.events.append((time + max(length, self.ring), 3, "noteoff", channel, int(key)))


def sampled(notes, voice, length):
    score = Score(voice.get("tune", 0) / 100, voice.get("ring", 0), voice.get("early", 0) / 1000)
    chance = seeded("pluck", int(str(voice["sample"]).split(":")[1]), len(notes))
    for note in notes:
        for i, key in enumerate(note.keys):
            pluck(score, note, key, note.time + .013 * i, i == len(note.keys) - 1, chance)
    left, right, at = np.zeros(length + 1, np.float32), np.zeros(length + 1, np.float32), 0
    with Synthesizer() as synth:
        for channel in CHANNELS:
            synth.choose(channel, str(voice["sample"]))
        for time, _, action, *values in sorted(score.events, key=lambda event: event[:2]):
            until = max(at, min(int(time * RATE), length))
            synth.write(left, right, at, until)
            at = until
            getattr(synth, action)(*values)
        synth.write(left, right, at, length)
    return (left + right)[:length] * .5


def pluck(score, note, key, time, top, chance):
    """One string, with the ornaments of its note; only the highest of a chord slides, runs and trills."""
    ornaments = note.ornaments
    length = note.length * (.4 if "." in ornaments else 1)
    if top and ("^" in ornaments or "v" in ornaments):
        score.strike(time - .075, note.step(key, 1 if "^" in ornaments else -1), note.force * .72, .08)
    if top and ("*" in ornaments or "&" in ornaments):
        count, way = 11 if score.ring > 2 else 5, -1 if "*" in ornaments else 1  # a long run on a zither
        for k in range(count, 0, -1):
            score.strike(time - .047 * k - .0012 * k * k, note.step(key, way * k),
                         note.force * (.42 + .4 * (count - k) / count), .3)
    if top and ("=" in ornaments or "t" in ornaments):
        roll(score, note, key, time, length, chance)
    else:
        score.strike(time, key, note.force, length, bends_of(note, key, length, top))


def roll(score, note, key, time, length, chance):
    """轮指, or a trill."""
    strokes, passed = 0, 0.0
    while passed < length - .05:
        pitch = note.step(key, 1) if "t" in note.ornaments and strokes % 2 else key
        force = note.force * (.66 + .2 * (strokes % 2 == 0) + .16 * passed / length)
        score.strike(time + passed, pitch, force * (1 + .05 * chance.standard_normal()), .12)
        passed += .088 * (1 + .06 * chance.standard_normal()) + (.03 if strokes < 2 else 0)
        strokes += 1


def bends_of(note, key, length, top):
    """(seconds after the stroke, semitones)"""
    bends, below = [], note.step(key, -1) - key
    if top and "/" in note.ornaments:
        bends += [(.01 * k, below * (.5 + .5 * np.cos(np.pi * max(0, k - 3) / 10))) for k in range(14)]
    if "~" in note.ornaments:
        for k in range(11, int(max(length, .7) / .012)):
            after = k * .012 - .12
            bends.append((k * .012, .38 * min(1, after / .2) * np.sin(2 * np.pi * 5.4 * after)))
    if top and "\\" in note.ornaments:
        begin = max(.12, length * .5)
        bends += [(begin + .01 * k, below * (.5 - .5 * np.cos(np.pi * k / 14))) for k in range(15)]
    return bends


@functools.cache
def stroke(sample: str, key: float, length: int, force: float, pitch: float):
    """One stroke that fades out."""
    left, right = np.zeros(length, np.float32), np.zeros(length, np.float32)
    with Synthesizer() as synth:
        synth.choose(0, sample)
        synth.pitch_bend(0, int(8192 + 8191 * np.clip(pitch, -12, 12) / 12))
        synth.noteon(0, int(key), int(127 * force))
        synth.write(left, right, 0, length)
    end = int(length * .5)
    sound = (left + right).astype(float) / force
    sound[-end:] *= np.cos(np.linspace(0, np.pi / 2, end)) ** 2
    return sound


def with_under(notes, voice, length):
    """With a second sample below the first, if the voice has one: "bank:program:decibels"."""
    sound = sampled(notes, voice, length)
    if "under" in voice:
        sample, _, level = voice["under"].rpartition(":")
        sound = sound + sampled(notes, voice | {"sample": sample, "tune": 0.0}, length) * ratio(float(level))
    return sound
