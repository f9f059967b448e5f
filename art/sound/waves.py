"""What all sounds are made of: harmonics, shaped noise, filters. Every chance is seeded by what it is for, so the same
text gives the same samples."""
import re
import zlib

import numpy as np

RATE = 44100  # samples a second
HOP = 64      # samples to a frame of control
FRAMES = RATE / HOP


def ratio(decibels):
    return 10 ** (np.asarray(decibels, float) / 20)


def seeded(*what):
    return np.random.default_rng(zlib.crc32(repr(what).encode()))


def hertz(key):
    """Of a MIDI number."""
    return 440 * 2 ** ((np.asarray(key, float) - 69) / 12)


def curve(value, count: int) -> np.ndarray:
    """"800>2500@.2>300" glides over `count` steps; @ gives the place from 0 to 1, else they are even."""
    if not isinstance(value, str):
        return np.full(count, float(value))
    points = [point.split("@") for point in value.split(">")]
    values = np.array([float(point[0]) for point in points])
    places = [float(point[1]) if len(point) > 1 else i / max(1, len(points) - 1) for i, point in enumerate(points)]
    at = np.linspace(0, 1, count)
    if (values > 0).all():
        return np.exp(np.interp(at, places, np.log(values)))
    return np.interp(at, places, values)


def raised(value, semitones):
    """A frequency, or a glide of them, moved up."""
    factor = 2 ** (semitones / 12)
    if isinstance(value, float):
        return value * factor
    return ">".join(re.sub(r"^[\d.]+", lambda number: f"{float(number[0]) * factor:g}", point)
                    for point in value.split(">"))


def smooth(values, width):
    width = max(1, int(width))
    if width < 2:
        return values
    window = np.hanning(width + 2)[1:-1]
    return np.convolve(np.pad(values, width, "edge"), window / window.sum(), "same")[width:-width]


def add(target, sound, at: int):
    """Lays a sound into a longer one; what lies outside falls away."""
    if at < 0:
        sound, at = sound[-at:], 0
    length = min(len(sound), len(target) - at)
    if length > 0:
        target[at:at + length] += sound[:length]


# ---- sources

def between_frames(values):
    """From one value a frame to one a sample; `values` has one more than there are frames."""
    return (values[:-1, None] + np.diff(values)[:, None] * (np.arange(HOP) / HOP)).ravel()


def harmonics(pitch, loud, gain, chance, top=11000.0):
    """`pitch` in hertz and `loud` for each frame; `gain(frequencies, numbers)` is frames × harmonics."""
    frames = len(pitch)
    count = int(np.clip(top / max(60, np.percentile(pitch, 10)), 1, 90))
    numbers = np.arange(1, count + 1)
    frequencies = pitch[:, None] * numbers
    strength = gain(frequencies, numbers) * np.clip((15000 - frequencies) / 3000, 0, 1)
    flicker = chance.standard_normal((frames // 24 + 3, count)) * .09  # each harmonic lives a little
    place = np.arange(frames) / 24
    whole = place.astype(int)
    part = (place - whole)[:, None]
    strength = strength * (1 + flicker[whole] * (1 - part) + flicker[whole + 1] * part) * loud[:, None]
    strength = np.vstack([strength, strength[-1:]])
    turn = np.exp(2j * np.pi * np.cumsum(between_frames(np.append(pitch, pitch[-1]))) / RATE)
    wave, out = turn.copy(), np.zeros(frames * HOP)
    for i in range(count):
        out += wave.imag * between_frames(strength[:, i])
        if i < count - 1:
            wave *= turn
    return out


def hiss(length: int, gain, chance, size=1024):
    """Noise whose spectrum moves: `gain(frequencies, times)` is frames × frequencies."""
    step = size // 4
    frames = length // step + 5
    frequencies = np.fft.rfftfreq(size, 1 / RATE)
    shape = gain(frequencies[None], (np.arange(frames)[:, None] - 2) * step / RATE)
    spectrum = (chance.standard_normal((frames, len(frequencies)))
                + 1j * chance.standard_normal((frames, len(frequencies)))) * shape
    pieces = np.fft.irfft(spectrum, size, axis=1) * np.hanning(size) * np.sqrt(size) * .58
    out = np.zeros((frames + 4) * step)
    for quarter in range(4):
        out[quarter * step:(quarter + frames) * step] += pieces[:, quarter * step:(quarter + 1) * step].ravel()
    return out[2 * step:2 * step + length]


def ringing(frequencies, loud, decay, length, rise=None, bend=0.0):
    """Struck things: partials that die away. `rise` makes them bloom, `bend` moves them by semitones."""
    time, out = np.arange(length) / RATE, np.zeros(length)
    phase = 2 * np.pi * (np.cumsum(2 ** (bend / 12)) / RATE if np.ndim(bend) else time)
    for i, frequency in enumerate(frequencies):
        if frequency > 16000 or loud[i] < 1e-4:
            continue
        end = min(length, int(decay[i] * 7.5 * RATE) + 1)
        shape = np.exp(-time[:end] / decay[i])
        shape = shape * (1 - np.exp(-time[:end] / max(.0004, rise[i] if rise is not None else 0)))
        out[:end] += loud[i] * shape * np.sin(frequency * phase[:end] + i * 1.7)
    return out


# ---- filters

def slopes(frequencies, low=0.0, high=0.0, dip="", air=0.0):
    """Gain over frequency. It fades below `low` and above `high`; `dip` is "hertz:decibels", `air` more above 3 kHz."""
    gain = ratio(air / (1 + (3200 / np.maximum(frequencies, 1)) ** 3))
    if low:
        gain = gain * (frequencies ** 2 / (frequencies ** 2 + low ** 2)) ** 1.25
    if high:
        gain = gain / np.sqrt(1 + (frequencies / high) ** 4)
    if dip:
        middle, depth = (float(number) for number in dip.split(":"))
        gain = gain * ratio(depth * np.exp(-(np.log2(np.maximum(frequencies, 1) / middle) / .8) ** 2))
    return gain


def filtered(sound, low=0.0, high=0.0):
    size = 1 << int(np.ceil(np.log2(len(sound) + 4096)))
    spectrum = np.fft.rfft(sound, size) * slopes(np.fft.rfftfreq(size, 1 / RATE), low, high)
    return np.fft.irfft(spectrum, size)[:len(sound)]


def hall(seconds=1.05):
    """A small wooden hall as each ear hears it: ten early walls, then a tail that darkens as it dies."""
    length, ears = int(seconds * 1.3 * RATE), []

    def dying(frequency, time):
        last = seconds / (1 + (frequency / 3200) ** 1.2 + (60 / np.maximum(frequency, 20)) ** 2)
        return np.exp(-6.9 * np.maximum(time, 0) / last) / (1 + (frequency / 5200) ** 2)

    for ear in (0, 1):
        chance = seeded("hall", ear)
        tail = hiss(length, dying, chance)
        tail *= np.clip((np.arange(length) / RATE - .014) / .02, 0, 1)
        tail *= .8 / np.sqrt((tail ** 2).sum())
        for wall in (.0071, .0113, .0149, .0197, .0231, .0293, .0347, .0411, .0479, .0557):
            at = int((wall + chance.uniform(-.0012, .0012)) * RATE)
            tail[at:at + 24] += np.hanning(24) / 12 * chance.choice([-1, 1]) * .75 * np.exp(-wall / .03)
        ears.append(tail)
    return ears
