"""The theatre's own noises. Each takes the options of its layer and gives samples."""
import numpy as np

from sound.waves import RATE, add, curve, hiss, ringing

SETS = {  # partials above the lowest
    "bar": (1, 2.756, 5.404, 8.933, 13.34), "bell": (.5, 1, 1.2, 1.5, 2, 2.52, 3.01, 4.1, 5.4),
    "plate": (1, 1.48, 1.87, 2.31, 2.9, 3.37, 4.18, 4.95, 5.9, 7.1, 8.6, 10.3),
    "gong": (1, 1.52, 1.97, 2.44, 2.96, 3.41, 4.03, 4.72, 5.36, 6.27, 7.3, 8.4, 9.7),
    "glass": (1, 2.32, 4.25, 6.63, 9.38),
}


def drum(how, chance):
    """A skin: f, len, drop (semitones that it falls), snap and stick (the blow), tone (its upper partials)."""
    seconds, frequency = how.get("len", .8), how.get("f", 90.0)
    length = int(seconds * RATE)
    partials = np.array([1, 1.59, 2.14, 2.3, 2.65, 2.92, 3.5, 3.6, 4.06])
    time = np.arange(length) / RATE
    skin = ringing(frequency * partials * (1 + .01 * chance.standard_normal(9)),
                   np.r_[1, how.get("tone", .5) * partials[1:] ** -1.0], seconds / 6 * partials ** -.9, length,
                   bend=how.get("drop", 5) * np.exp(-time / .028))

    def stick(frequencies, times):
        return np.exp(-((np.log2(np.maximum(frequencies, 20) / how.get("stick", 1800.0))) / 1.2) ** 2)

    return skin * .6 + hiss(length, stick, chance, 256) * np.exp(-time / .006) * how.get("snap", .5)


def wood(how, chance):
    """A clapper or a woodblock: f, len, snap."""
    seconds = how.get("len", .12)
    length = int(seconds * RATE)
    partials = np.array([1, 1.42, 2.41, 2.98, 4.3, 5.6])
    block = ringing(how.get("f", 1100.0) * partials, np.array([1, .5, .45, .3, .2, .1]), seconds / 7 * partials ** -.7,
                    length)
    blow = hiss(length, lambda f, t: (f > 900) / (1 + (f / 7000) ** 4), chance, 256)
    return block * .5 + blow * np.exp(-np.arange(length) / RATE / .0025) * how.get("snap", .35)


def metal(how, chance):
    """set (one of SETS, or cymbal), f, len, bright, bend (semitones at the start), settle, bloom (seconds), snap."""
    seconds, frequency, bright = how.get("len", 1.0), how.get("f", 400.0), how.get("bright", .5)
    length, cymbal = int(seconds * RATE), how.get("set", "gong") == "cymbal"
    partials = np.sort(np.exp(chance.uniform(0, np.log(22), 70))) if cymbal else \
        np.array(SETS[how.get("set", "gong")], float)
    decay = seconds / 6.5 * partials ** (-.75 + .35 * bright)
    loud = partials ** (-1.5 + 1.5 * bright) * (1 + .2 * chance.standard_normal(len(partials)))
    if cymbal:
        loud = np.abs(chance.standard_normal(len(partials))) * partials ** (-.5 + bright) * .35
    beating = 1 + chance.uniform(.0012, .0045, len(partials))  # each partial is two that are almost one
    bloom, time = how.get("bloom", 0.0), np.arange(length) / RATE
    rise = np.tile(bloom * np.log(partials + .1).clip(.02), 2) if bloom else None
    ring = ringing(np.r_[partials, partials * beating] * frequency, np.r_[loud, loud * .6], np.tile(decay, 2), length,
                   rise, how.get("bend", 0.0) * np.exp(-time / how.get("settle", .22)))
    blow = hiss(length, lambda f, t: (f > frequency) / (1 + (f / 9000) ** 4), chance, 256)
    return ring / np.sqrt((loud ** 2).sum()) * .5 + blow * np.exp(-time / how.get("hit", .004)) * how.get("snap", .25)


def noise(how, chance):
    """Air: f (its middle), w (width in octaves), len, env (hit, hump, rise, hold), att, skew, flut (beats a second)."""
    seconds = how.get("len", .5)
    length = int(seconds * RATE)
    middle, width = curve(how.get("f", 1500.0), 400), curve(how.get("w", 1.0), 400)

    def gain(frequencies, times):
        i = np.clip(times / seconds * 399, 0, 399).astype(int)
        return np.exp(-(np.log2(np.maximum(frequencies, 15) / middle[i]) / width[i]) ** 2) * np.sqrt(1000 / middle[i])

    air = hiss(length, gain, chance, int(how.get("grain", 1024)))
    part = np.arange(length) / max(length, 1)
    attack = np.clip(part * seconds / how.get("att", .003), 0, 1)
    shape = {"hit": lambda: attack * np.exp(-part * 6.5),
             "hump": lambda: np.sin(np.pi * part ** how.get("skew", .7)) ** 2,
             "rise": lambda: part ** 2.2 * np.clip((1 - part) / .04, 0, 1),
             "hold": lambda: attack * np.clip((1 - part) / .35, 0, 1)}[how.get("env", "hit")]()
    if "flut" in how:
        beats = np.sin(2 * np.pi * np.cumsum(curve(how["flut"], length)) / RATE)
        shape = shape * (1 - how.get("fdepth", .6) * (.5 + .5 * beats))
    return air * shape


GRAINS = {"wood": (1, 2.41, 4.3), "metal": (1, 2.76, 5.4), "glass": (1, 2.32, 4.25)}


def grains(how, chance):
    """Many small things: rate (a second), lev, f and to (range of pitch), set (one of GRAINS, or spark), size, len."""
    seconds, kind = how.get("len", .8), how.get("set", "spark")
    out = np.zeros(int(seconds * RATE) + RATE)
    rate, level, time = curve(how.get("rate", 30.0), 200), curve(how.get("lev", 1.0), 200), 0.0
    while True:
        time += chance.exponential(1 / rate[int(min(199, time / seconds * 199))]) if time else 1e-4
        if time >= seconds:
            return out
        frequency = np.exp(chance.uniform(np.log(how.get("f", 800.0)), np.log(how.get("to", 5000.0))))
        size = how.get("size", .03) * chance.uniform(.5, 1.5)
        passed = np.arange(int(size * 7 * RATE)) / RATE
        if kind == "spark":
            grain = chance.standard_normal(len(passed)) * np.exp(-passed / size * 3) * .5 \
                + np.sin(2 * np.pi * frequency * passed) * np.exp(-passed / size * 2) * .5
        else:
            grain = sum(np.sin(2 * np.pi * frequency * part * passed) * np.exp(-passed / size * part ** .6) / part
                        for part in GRAINS[kind] if frequency * part < 15000)
        add(out, np.exp(.6 * chance.standard_normal()) * level[int(time / seconds * 199)] * .4 * grain,
            int(time * RATE))
