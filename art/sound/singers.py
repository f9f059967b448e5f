"""What is bowed, blown or sung: harmonics under the resonances of a body or a throat."""
import functools

import numpy as np

from sound.waves import FRAMES, HOP, RATE, add, harmonics, hertz, hiss, seeded, smooth

# ---- instruments

BODIES = {  # broad resonances (hertz, sharpness, gain), how strong the many small ones are that make vibrato shimmer
    "bow": (((430, 1.6, .9), (900, 2.2, 1), (1650, 2, .8), (2900, 2.4, .75), (4800, 2, .3)), .55),
    "reed": (((650, 1.2, .35), (1500, 2.3, 1), (3000, 2.6, .7), (4600, 2.4, .35)), .25),
    "flute": (((700, .5, 1), (2600, 1.4, .5), (4300, 2.2, .55)), .06),
    "pipe": (((500, .45, 1), (2000, 1, .25)), .04),
}
FALL = {"bow": -.85, "reed": -.75, "flute": -1.75, "pipe": -2.6}  # of harmonic k, as a power of it
AIR = {"bow": (.035, 1.5), "reed": (.02, 1.5), "flute": (.05, 1), "pipe": (.075, 1.2)}  # always, and more at the start


@functools.cache
def body(kind: str):
    """Its gain, every 8 hertz."""
    frequencies, chance = np.arange(1, 2756) * 8.0, seeded("body", kind)

    def peak(middle, sharp, gain):
        return gain / np.sqrt(1 + (sharp * (frequencies / middle - middle / frequencies)) ** 2)

    broad, fine = BODIES[kind]
    total = sum(peak(*one) for one in broad)
    for middle in np.exp(chance.uniform(np.log(250), np.log(7000), 34)):
        total = total * (1 + fine * chance.uniform(-.8, 1.6) * peak(middle, chance.uniform(9, 22), 1))
    return np.maximum(total, .01)


def through(table, frequencies):
    return np.interp(frequencies.ravel(), np.arange(1, len(table) + 1) * 8.0, table).reshape(frequencies.shape)


def phrases(notes):
    """Notes that touch are played in one breath."""
    found = []
    for note in notes:
        if found and note.time - (found[-1][-1].time + found[-1][-1].length) < .03:
            found[-1].append(note)
        else:
            found.append([note])
    return found


class Phrase:
    """One breath or bow, frame by frame: pitch, loudness, depth of vibrato, and air at the start of notes."""

    def __init__(self, notes, voice):
        self.begin, self.end = notes[0].time, notes[-1].time + notes[-1].length
        frames = int((self.end - self.begin + .25) * FRAMES) + 2
        self.time = np.arange(frames) / FRAMES
        self.pitch, self.loud, self.vibrato, self.air = (np.zeros(frames) for _ in range(4))
        for i, note in enumerate(notes):
            until = notes[i + 1].time - self.begin if i + 1 < len(notes) else frames / FRAMES
            own = (self.time >= note.time - self.begin) & (self.time < until)
            self.lay(note, own, self.time[own] - (note.time - self.begin), notes[i - 1] if i else None, voice)

    def lay(self, note, own, passed, before, voice):
        length = max(.05, note.length)
        self.pitch[own] = pitch_of(note, passed, length)
        deep = voice.get("vib", 28) / 100 * (2 if "~" in note.ornaments else 1)
        self.vibrato[own] = deep * np.clip((passed - .16) / .3, 0, 1) * (length > .3) * ("t" not in note.ornaments)
        part = np.clip(passed / length, 0, 1)
        if "stroke" in voice:
            shape = np.clip(passed / .012, 0, 1) * (.3 + .7 * np.exp(-passed / voice["stroke"])) \
                * np.clip((length - passed) / .03, .15, 1)
        else:  # long notes breathe
            shape = 1 - min(1, length / .5) * voice.get("swell", .4) * (1 - np.sin(np.pi * part ** .62) ** .8)
        if "." in note.ornaments:
            shape = shape * np.clip((length * .5 - passed) / .04, 0, 1)
        self.loud[own] = note.force ** 1.7 * shape
        accent = "!" in note.ornaments
        if before:
            tongue = max(voice.get("tongue", .12), .5 if accent or note.keys == before.keys else 0)
            self.loud[own] *= 1 - tongue * np.exp(-passed / .024)
        self.air[own] = np.exp(-passed / .05) * (1 if not before or accent else .35)


def pitch_of(note, passed, length):
    key, ornaments = note.keys[-1], note.ornaments
    pitch = np.full(len(passed), float(key))
    below = key - note.step(key, -1)
    if "^" in ornaments:
        pitch[passed < .075] = note.step(key, 1)
    if "v" in ornaments:
        pitch[passed < .075] = note.step(key, -1)
    if "/" in ornaments:
        pitch -= below * (.5 + .5 * np.cos(np.pi * np.clip((passed - .03) / .17, 0, 1)))
    if "\\" in ornaments:
        pitch -= below * (.5 - .5 * np.cos(np.pi * np.clip((passed - length * .6) / (length * .38), 0, 1)))
    if "t" in ornaments:
        trill = (np.sin(2 * np.pi * 6.6 * (passed - .12)) > .1) * (passed > .12) * (passed < length * .86)
        pitch += (note.step(key, 1) - key) * trill
    return pitch


def sung(notes, voice, length):
    """One player. There are real slides between the notes of a phrase."""
    out, chance = np.zeros(length), seeded("sung", voice["sung"], len(notes))
    for one in phrases(notes):
        phrase = Phrase(one, voice)
        # A slow attack must start before the beat.
        add(out, breath(phrase, voice, chance), int((phrase.begin - voice.get("early", 0) / 1000) * RATE))
    return out * .25


def breath(phrase, voice, chance):
    kind, time, whole = voice["sung"], phrase.time, phrase.end - phrase.begin
    pitch = smooth(phrase.pitch, FRAMES * voice.get("glide", .05))
    loud = smooth(phrase.loud, FRAMES * .02)
    arc = voice.get("arc", .12) * min(1, whole / 3)  # the phrase breathes as its notes do
    loud *= 1 - arc + arc * np.sin(np.pi * np.clip(time / whole, 0, 1) ** .8)
    loud *= np.clip(time / voice.get("attack", .045), 0, 1) ** .8 \
        * np.clip((whole + .02 - time) / voice.get("release", .13) + 1, 0, 1) ** 1.5
    drift = smooth(chance.standard_normal(len(time)), FRAMES * .12) * .35
    sway = 2 * np.pi * np.cumsum(voice.get("rate", 5.4) * (1 + .25 * drift)) / FRAMES
    pitch = pitch + phrase.vibrato * np.sin(sway) + .06 * drift + voice.get("tune", 0) / 100
    deepest = max(voice.get("vib", 28) / 100, .01)
    loud = loud * (1 + .1 * drift) \
        * (1 + voice.get("trem", 0) / 100 * np.minimum(phrase.vibrato / deepest, 1) * np.sin(sway - .6))
    frequency, table, bright = hertz(pitch), body(kind), .9 * (np.clip(loud, 0, 1) - .5)

    sound = harmonics(frequency, loud, lambda f, k: through(table, f) * k ** (FALL[kind] + bright[:, None]), chance)
    air, more = AIR[kind]
    level = np.interp(np.arange(len(sound)), np.arange(len(time)) * HOP, air * loud * (1 + more * 3 * phrase.air))
    coarse = frequency[::4]

    def noise(frequencies, times):
        middle = np.interp(times.ravel(), np.arange(len(coarse)) * 4 / FRAMES, coarse)[:, None]
        gain = through(table, frequencies) * (frequencies > 150) / (1 + (frequencies / 5000) ** 3)
        return gain * (.35 + np.exp(-((np.log2(np.maximum(frequencies, 20) / middle) - .2) / 1.1) ** 2))

    return sound + hiss(len(sound), noise, chance) * level * 2.2


# ---- voices

VOWELS = {  # the five resonances of a throat
    "a": (760, 1180, 2600, 3300, 4300), "o": (480, 860, 2550, 3250, 4200), "u": (330, 720, 2350, 3150, 4100),
    "e": (480, 1280, 2500, 3300, 4250), "E": (560, 1800, 2550, 3400, 4300), "i": (300, 2250, 2980, 3600, 4500),
    "y": (290, 1900, 2350, 3250, 4200),
}
WIDTHS = 80, 95, 130, 170, 260


def throat(frequencies, resonances):
    gain = np.ones_like(frequencies)
    for i, width in enumerate(WIDTHS):
        middle = resonances[:, i:i + 1]
        gain = gain * middle ** 2 / np.sqrt((middle ** 2 - frequencies ** 2) ** 2 + (width * frequencies) ** 2)
    return gain


def syllable(text: str, first: bool):
    """"ha/0>5>3/.3", a sound, its pitch in semitones and its seconds, as frames of pitch, resonances, loudness, air."""
    sound, pitch, seconds = text.split("/")
    seconds = float(seconds)
    part = np.linspace(0, 1, int(seconds * FRAMES))
    passed = part * seconds
    glide = {"y": "i", "w": "u"}.get(sound[0], "") if len(sound) > 1 else ""
    vowels = sound[1:] if len(sound) > 1 and sound[0] in "hyw" else sound
    places = [0.0, *np.linspace(min(.45, .1 / seconds), 1, len(vowels))] if glide else \
        list(np.linspace(.15, .85, len(vowels)))
    path = np.array([VOWELS[vowel] for vowel in glide + vowels], float)
    resonances = np.stack([np.interp(part, places, path[:, i]) for i in range(5)], 1)
    steps = [float(step) for step in pitch.split(">")]
    loud = np.clip(passed / .03, 0, 1) * (.7 + .3 * np.sin(np.pi * part ** .6))
    if not first:
        loud = loud * np.clip(.4 + passed / .05, 0, 1)
    if sound[0] == "h":
        loud = loud * np.clip((passed - .02) / .04, 0, 1)
    air = np.exp(-passed / .03) * (1.2 if sound[0] == "h" else .12)
    return np.interp(part, np.linspace(0, 1, len(steps)), steps), resonances, loud, air


def call(person, chance):
    """An opera call without words. `person` has f, its middle pitch; tract, the size of the throat; rough, a growl;
    press, how bright; breath; vib in cents; reed, how much of a reed plays at being a voice; punch at the start."""
    rough, press = person.get("rough", 0.0), person.get("press", .5)
    said = [syllable(text, i == 0) for i, text in enumerate(person["say"].split(","))]
    pitch, resonances, loud, air = (np.concatenate(part) for part in zip(*said))
    frames = len(pitch)
    time = np.arange(frames) / FRAMES
    pitch = smooth(pitch, FRAMES * .045)
    resonances = np.stack([smooth(resonances[:, i] / person.get("tract", 1.0), FRAMES * .04) for i in range(5)], 1)
    loud = smooth(loud, FRAMES * .015) * np.clip((time[-1] - time) / .09, 0, 1) ** 1.3
    loud = loud * (.8 + person.get("punch", .5) * np.exp(-time / .09))
    vibrato = 1.35 * person.get("vib", 45) / 100 * np.clip((time - .18) / .25, 0, 1)
    drift = smooth(chance.standard_normal(frames), FRAMES * .05)
    sway = vibrato * np.sin(2 * np.pi * person.get("rate", 5.8) * time) + .12 * drift
    middle = person.get("f", 150.0) * 2 ** (person.get("pitch", 0) / 12)
    frequency = middle * 2 ** ((pitch + sway) / 12) * (1 + .004 * chance.standard_normal(frames) * (1 + 4 * rough))
    if rough:  # every second pulse is weaker, and unsteady
        growl = np.sin(np.pi * np.cumsum(frequency) / FRAMES + 2.5 * smooth(chance.standard_normal(frames),
                                                                            FRAMES * .02))
        loud = loud * (1 - rough * .6 * (.5 + .5 * growl) * np.clip(time / .05, 0, 1))

    def gain(frequencies, numbers):  # a singer evens out the vowels
        voice = throat(frequencies, resonances) * numbers ** (-1.35 + .6 * press)
        voice = voice / np.sqrt((voice ** 2).sum(1, keepdims=True)) ** .8
        reed = through(body("reed"), frequencies) * numbers ** -.6
        return voice + person.get("reed", .3) * reed / np.sqrt((reed ** 2).sum(1, keepdims=True))

    def breathed(frequencies, times):
        i = np.clip(times.ravel() * FRAMES, 0, frames - 1).astype(int)
        spread = np.broadcast_to(frequencies, (len(i), frequencies.shape[1]))
        return throat(spread, resonances[i]) * (frequencies > 300) / (1 + (frequencies / 5000) ** 2)

    sound = harmonics(frequency, loud, gain, chance, 9000.0) * 1.6
    level = np.interp(np.arange(len(sound)), np.arange(frames) * HOP,
                      person.get("breath", .05) * loud * (1 + 2 * rough) + .3 * air)
    return .3 * sound + hiss(len(sound), breathed, chance) * level * .5
