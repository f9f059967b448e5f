"""The effects, from effects.txt."""
import functools

import numpy as np

from sound.loudness import limited, moments
from sound.songs import PEAK
from sound.stage import drums, mixed, recipes
from sound.waves import RATE, filtered, hall, ratio, slopes


@functools.cache
def table() -> dict:
    return drums() | recipes("effects.txt")


def effect(name: str):
    """One ear."""
    how = table()[name][0]
    sound = filtered(mixed(table(), name), how.get("cut", 45.0), 15500.0)
    if how.get("room", 0):
        sound = in_hall(sound, how["room"])
    sound = trimmed(sound)
    if "max" in how:
        sound = sound[:int(how["max"] * RATE)]
        end = min(len(sound) // 3, int(.12 * RATE))
        sound[-end:] *= np.linspace(1, 0, end) ** 1.5
    loudest = moments([np.pad(sound, (0, RATE // 2))], .2).max()
    return limited([np.tanh(sound * ratio(how.get("loud", -20.0) - loudest) * 1.1) / 1.1], PEAK)


def in_hall(sound, amount):
    room = hall(.7)[0]
    size = 1 << int(np.ceil(np.log2(len(sound) + len(room))))
    wet = np.fft.rfft(sound, size) * np.fft.rfft(room, size) * slopes(np.fft.rfftfreq(size, 1 / RATE), 200.0)
    return np.pad(sound, (0, len(room))) + np.fft.irfft(wet, size)[:len(sound) + len(room)] * ratio(-27 + .3 * amount)


def trimmed(sound):
    """From where it is heard first to where it has died away."""
    begin = np.flatnonzero(np.abs(sound) > np.abs(sound).max() * ratio(-26))[0]
    step = 441
    level = np.sqrt(np.add.reduceat(sound * sound, np.arange(0, len(sound), step)) / step)
    end = min(len(sound), (np.flatnonzero(level > level.max() * ratio(-48))[-1] + 2) * step)
    sound = sound[max(0, begin - 60):end].copy()
    rise = min(60, begin)
    if rise:
        sound[:rise] *= np.linspace(0, 1, rise)
    fall = min(len(sound) // 3, int(.06 * RATE))
    sound[-fall:] *= np.cos(np.linspace(0, np.pi / 2, fall)) ** 2
    return sound
