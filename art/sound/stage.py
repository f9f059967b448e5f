"""The band on its stage: who plays what, and sounds that are mixed from layers.

band.txt lists the instruments and the people, drums.txt the strokes that songs and effects share."""
import functools
import re

import numpy as np

from sound import noises
from sound.notation import HIT, LOUD, NOTE, Note, beat, degrees, key, lines, options, played
from sound.sampler import stroke, with_under
from sound.singers import call, sung
from sound.waves import RATE, add, filtered, raised, ratio, seeded


@functools.cache
def band() -> dict:
    return {words[0]: options(words[1:]) for words in map(str.split, lines("band.txt"))}


def recipes(file: str) -> dict:
    """name: (how the whole is finished, its layers)"""
    found = {}
    for text in lines(file):
        head, _, layers = text.partition("|")
        name, *how = head.split()
        found[name] = options(how), [layer.split() for layer in layers.split(" + ")]
    return found


@functools.cache
def drums() -> dict:
    return recipes("drums.txt")


# ---- playing notes

def player(notes, voice, length):
    if "sample" in voice:
        return with_under(notes, voice, length)
    if "hits" in voice:
        return drummer(notes, voice, length)
    sound = sung(notes, voice, length)
    for i in range(1, max([len(note.keys) for note in notes] + [1])):  # the lower notes of chords
        lower = [Note(note.time, note.length, note.keys[:-i], note.ornaments, note.force, note.do)
                 for note in notes if len(note.keys) > i]
        sound = sound + sung(lower, voice, length)
    return sound


@functools.cache
def drum_stroke(name: str, variant: int):
    return mixed(drums(), name, variant=variant)


def drummer(notes, voice, length):
    """Each letter is a recipe in four variants, so that no stroke is a copy."""
    names = dict(pair.split(":") for pair in voice["hits"].split(","))
    out, turn = np.zeros(length), 0
    for note in notes:
        strokes = [(note.time, note.force)]
        if "=" in note.ornaments:
            count = max(2, int(note.length / .075))
            strokes = [(note.time + note.length * i / count,
                        note.force * (.55 + .45 * i / count)) for i in range(count)]
        for time, force in strokes:
            turn += 1
            sound = drum_stroke(names[note.keys], 1 + turn * 7 % 4)
            if force < .6:
                sound = sound * (.35 + force)
            add(out, sound * force ** 1.6, max(0, int(time * RATE)))
    return out


# ---- layers

def phrase(how, chance):
    """on (an instrument), notes (beats joined by _), bpm, do, lev, ring."""
    voice = dict(band()[how["on"]])
    hits, beats, written = "hits" in voice, how["notes"].replace("_", " ").split(), []
    for at, word in enumerate(beats):
        for begin, length, cell, ornaments in beat(word, HIT if hits else NOTE):
            if cell == "-":
                written[-1][1] += length
            else:
                chord = cell.strip("0") if hits else [] if cell[0] == "0" else degrees(cell)
                written.append([at + begin, length, chord, ornaments])
    seconds = 60 / how.get("bpm", 120.0)
    lead = .4 if re.search(r"[*&^v]", beats[0]) else 0
    notes = played(written, [(0, LOUD[how.get("lev", "f")], ":")], lambda at: at * seconds + lead,
                   key(how.get("do", "D4")) + int(how.get("pitch", 0)), repr(how))
    return player(notes, voice, int((len(beats) * seconds + lead + how.get("ring", 1.2)) * RATE))


def shot(how, chance):
    """One stroke of a General MIDI sample: of (bank:program), key, len, vel."""
    length = int(how.get("len", 1.0) * RATE)
    sound = stroke(how["of"], how["key"], length, how.get("vel", .85), how.get("pitch", 0))
    quick = 1 + .01 * chance.standard_normal()
    return np.interp(np.arange(int(length / quick)) * quick, np.arange(length), sound)


def voice_call(how, chance):
    return call(band()[how["who"]] | how if "who" in how else how, chance)


LAYERS = {"drum": noises.drum, "wood": noises.wood, "metal": noises.metal, "noise": noises.noise,
          "grains": noises.grains, "shot": shot, "call": voice_call, "play": phrase}
BENDS_ITSELF = "call", "play", "shot"
PLACING = "at", "gain", "x", "gap", "fall", "rush", "loose"


def mixed(table, name: str, over=None, variant=0):
    """A recipe's layers, added up. $other puts in another recipe; what is said beside it holds for all its layers."""
    parts = []
    for i, (kind, *words) in enumerate(table[name][1]):
        how, chance = changed(options(words), over or {}), seeded(name, i, variant)
        if "slow" in how and "len" in how:
            how["len"] *= how["slow"]
        if kind[0] == "$":
            sound = mixed(table, kind[1:], {one: value for one, value in how.items() if one not in PLACING}, variant)
        else:
            sound = layer(kind, how, chance, variant)
        if "hp" in how or "lp" in how:
            sound = filtered(sound, how.get("hp", 0.0), how.get("lp", 0.0))
        if "drive" in how:
            loudest = np.abs(sound).max()
            sound = np.tanh(sound / (loudest + 1e-9) * how["drive"]) * loudest
        parts += repeated(sound, how, name, i)
    out = np.zeros(max(at + len(sound) for at, sound in parts))
    for at, sound in parts:
        add(out, sound, at)
    return out


def changed(how, over):
    for name, value in over.items():
        if name in ("gain", "pitch", "at") and name in how:
            how[name] += value
        elif name == "slow" and name in how:
            how[name] *= value
        else:
            how[name] = value
    return how


def layer(kind, how, chance, variant):
    if kind not in BENDS_ITSELF and how.get("pitch") and "f" in how:
        how["f"] = raised(how["f"], how["pitch"])
    if variant and isinstance(how.get("f"), float):
        how["f"] *= 1 + .012 * chance.standard_normal()
    return LAYERS[kind](how, chance)


def repeated(sound, how, name, i):
    """x times, `gap` seconds apart, each gap `rush` of the one before, each time `fall` decibels louder."""
    at = how.get("at", 0.0)
    for k in range(int(how.get("x", 1))):
        loose = how.get("loose", .05) * seeded(name, i, k).standard_normal() if k else 0
        late = sum(how.get("rush", 1.0) ** j for j in range(k)) + loose
        yield int((at + how.get("gap", .1) * late) * RATE), \
            sound * ratio(how.get("gain", 0.0) + k * how.get("fall", -2.0))
