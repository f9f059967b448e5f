"""The notation of the songs: numbered notes, as in 简谱. sound/README.md tells how to write it."""
import pathlib
import re

import numpy as np

from sound.waves import seeded

HERE = pathlib.Path(__file__).resolve().parent
LOUD = {"ppp": .3, "pp": .38, "p": .48, "mp": .58, "mf": .7, "f": .84, "ff": 1.0}
MAJOR = 0, 2, 4, 5, 7, 9, 11
FIVE = 0, 2, 4, 7, 9              # semitones of the five-note scale
FIVE_DEGREES = 0, 1, 2, 4, 5      # and its places in the scale of seven
NOTE = re.compile(r"(\[[^\]]*\]|[#b]?[0-7][',]*|-)([~/\\^vt=*&!?.]*)")
HIT = re.compile(r"([A-Za-z]|0|-)([=!?.]*)")


def lines(file: str):
    """Without comments; a line that begins with a blank goes on with the one before."""
    found = []
    for raw in (HERE / file).read_text().splitlines():
        text = re.sub(r"(^|\s)#(\s.*)?$", "", raw.rstrip())
        if text.strip() and text[0].isspace() and found:
            found[-1] += " " + text.strip()
        elif text.strip():
            found.append(text)
    return found


def options(words) -> dict:
    """["pan=-20", "ring=2"] by name; numbers become numbers."""
    found = {}
    for word in words:
        name, _, value = word.partition("=")
        try:
            found[name] = float(value)
        except ValueError:
            found[name] = value
    return found


def degrees(text: str):
    """"1'" or "[6,36]" as (places above do, semitones of # or b)."""
    return [(int(number) - 1 + 7 * (octave.count("'") - octave.count(",")), {"#": 1, "b": -1, "": 0}[sign])
            for sign, number, octave in re.findall(r"([#b]?)([1-7])([',]*)", text)]


def beat(text: str, cell):
    """(begin, length, note, ornaments) in parts of the beat. Brackets halve what stands in them once more."""
    stack, at = [[]], 0
    while at < len(text):
        if text[at] == "(":
            stack.append([])
            at += 1
        elif text[at] == ")":
            group = stack.pop()
            stack[-1].append(group)
            at += 1
        else:
            found = cell.match(text, at)
            if not found:
                raise ValueError(f"cannot read {text[at:]!r} in the beat {text!r}")
            stack[-1].append(found.groups())
            at = found.end()

    def spread(cells, begin, length):
        for i, one in enumerate(cells):
            part = length / len(cells)
            if isinstance(one, list):
                yield from spread(one, begin + i * part, part)
            else:
                yield begin + i * part, part, *one

    return list(spread(stack[0], 0, 1))


def moved(degree, steps: int):
    """Along the five notes: the same tune in another mode."""
    place, sign = degree
    i = FIVE_DEGREES.index(place % 7) + steps + 5 * (place // 7)
    return 7 * (i // 5) + FIVE_DEGREES[i % 5], sign


QUOTE = re.compile(r"\{(\w+)(?::(\d+)-(\d+))?([+-]\d+)?([',]*)([*/]\d+)?\}$")  # {name:2-4+1'*2}


def quoted(text: str, themes, at):
    """The notes of a theme, or of some of its bars, and how many beats they take."""
    name, first, last, steps, octave, speed = QUOTE.match(text).groups()
    source, bars, beats = themes[name]
    begin, end = ((int(first) - 1) * beats, int(last) * beats) if first else (0, bars * beats)
    slow = int(speed[1:]) if speed else 1
    if speed and speed[0] == "/":
        slow = 1 / slow
    up = 7 * (octave.count("'") - octave.count(","))
    notes = []
    for when, length, chord, ornaments in source:
        if begin <= when < end:
            chord = [moved(degree, int(steps or 0)) for degree in chord]
            notes.append([at + (when - begin) * slow, length * slow, [(place + up, sign) for place, sign in chord],
                          ornaments])
    return notes, (end - begin) * slow


def read(text: str, beats: int, hits: bool, themes):
    """A voice as notes [begin, length, chord or hit, ornaments], marks of loudness, and its number of bars."""
    notes, marks, at, before = [], [], 0.0, None
    for bar in text.strip().strip("|").split("|"):
        words = bar.split()
        if words == ["%"]:
            words = before
        elif words and words[0] != "%":
            before = words
        time = 0
        for word in words:
            if word[0] in ":<>":
                marks.append((at + time, LOUD[word[1:]], word[0]))
            elif word[0] == "{":
                theme, length = quoted(word, themes, at + time)
                notes += theme
                time += length
            else:
                write(notes, word, hits, at + time)
                time += 1
        if time % beats:
            raise ValueError(f"{time:g} beats, not {beats:g}, in the bar |{bar}|")
        at += time
    return notes, marks, int(round(at / beats))


def write(notes, word, hits, at):
    """Adds one beat; a dash holds on to the note before."""
    for begin, length, cell, ornaments in beat(word, HIT if hits else NOTE):
        if cell == "-":
            if notes:
                notes[-1][1] += length
        elif hits:
            notes.append([at + begin, length, cell.strip("0"), ornaments])
        else:
            notes.append([at + begin, length, [] if cell[0] == "0" else degrees(cell), ornaments])


def level(marks, at, end):
    """":f" holds from here; "<f" and ">p" are reached by the next mark or the end of the part."""
    now = LOUD["mf"]
    for i, (begin, aim, kind) in enumerate(marks):
        if begin > at + 1e-6:
            break
        reached = marks[i + 1][0] if i + 1 < len(marks) else end
        if kind == ":" or at >= reached:
            now = aim
        else:
            now += (aim - now) * (at - begin) / max(reached - begin, 1e-6)
    return now


def key(name: str) -> int:
    """"D4" or "F#4" as a MIDI number."""
    letter = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}[name[0]]
    return 12 * (int(name[-1]) + 1) + letter + name.count("#") - name.count("b")


class Note:
    """`time` and `length` in seconds, `keys` as MIDI numbers or the letter of a hit, `force` from 0 to 1; `do` is
    where its scale begins."""

    def __init__(self, time, length, keys, ornaments, force, do):
        self.time, self.length, self.keys = time, length, keys
        self.ornaments, self.force, self.do = ornaments, force, do

    def step(self, pitch, steps):
        """Some steps of the five-note scale away."""
        way = int(np.sign(steps))
        while steps:
            pitch += way
            if (pitch - self.do) % 12 in FIVE:
                steps -= way
        return pitch


def played(written, marks, clock, do, name):
    """As a person plays them: a little early or late, the beat a little stronger."""
    chance, notes = seeded("human", name), []
    end = max([begin + length for begin, length, _, _ in written] + [0])
    for begin, length, chord, ornaments in written:
        if not chord:
            continue
        force = level(marks, begin, end) * (1 + .04 * chance.standard_normal())
        force *= 1.05 if begin % 4 < .01 else 1.0 if begin % 1 < .01 else .93
        force *= 1.18 if "!" in ornaments else .62 if "?" in ornaments else 1
        time = clock(begin)
        late = .004 * chance.standard_normal() if begin % 4 > .01 else 0
        keys = chord if isinstance(chord, str) else \
            sorted(do + 12 * (place // 7) + MAJOR[place % 7] + sign for place, sign in chord)
        notes.append(Note(time + late, clock(begin + length) - time, keys, ornaments, float(np.clip(force, .15, 1)),
                          do))
    return notes
