"""The songs, from sound/songs."""
import numpy as np

from sound.loudness import ear, limited, loudness, moments
from sound.notation import key, lines, options, played, read
from sound.stage import band, player
from sound.waves import RATE, hall, ratio, slopes

LOUD, PEAK = -17.0, -2.0  # of every song: its loudness, and its highest peak, in decibels


class Song:
    """Its heads, its voices, and its parts in the order in which they are played."""

    def __init__(self, name: str):
        self.name, self.heads, self.voices, self.parts, self.order = name, {}, {}, {}, []
        part = None
        for text in lines(f"songs/{name}.song"):
            first, *words = text.split()
            if first == "part":
                part = self.parts[words[0]] = options(words[1:]), {}
            elif first == "play":
                self.order = words
            elif first == "voice":
                self.voices[words[0]] = band()[words[1]] | options(words[2:])
            elif part is None:
                self.heads[first] = " ".join(words)
            else:
                part[1].setdefault(first, []).append(text[len(first):].strip())
        self.beats, self.do = int(self.heads.get("beats", 4)), key(self.heads["do"])
        self.read_voices()
        self.set_clock()

    def read_voices(self):
        themes = {}
        for text in lines("themes.txt"):
            name, _, notes = text.partition(" ")
            tune, _, bars = read(notes, 4, False, {})
            themes[name] = tune, bars, 4
        self.bars = {}
        for name, (how, voices) in self.parts.items():
            for voice, texts in voices.items():
                if voice not in self.voices:
                    raise ValueError(f"{self.name}: nobody plays {voice}")
                joined = " | ".join(text.strip("| ") for text in texts)
                try:
                    voices[voice] = read(joined, self.beats, "hits" in self.voices[voice], themes)
                except Exception as fault:
                    raise ValueError(f"{self.name}, part {name}, {voice}: {fault}") from fault
            self.bars[name] = int(how.get("bars", max(bars for _, _, bars in voices.values())))

    def set_clock(self):
        """The moment of each beat; the last bar of a part takes a breath."""
        speeds, self.begins, beat = [], [], 0
        for name in self.order:
            beats = self.bars[name] * self.beats
            for left in range(beats, 0, -1):
                slow = float(self.heads.get("breath", 0)) / 100 * max(0, 1 - (left - 1) / self.beats)
                speeds.append(float(self.heads["tempo"]) * self.parts[name][0].get("tempo", 1.0) * (1 - slow))
            self.begins.append((beat, name))
            beat += beats
        self.moments = np.r_[0, np.cumsum(60 / np.array(speeds))]
        self.length = int(round(self.moments[-1] * RATE / 4096)) * 4096
        self.moments *= self.length / RATE / self.moments[-1]
        self.last_beat = 60 / speeds[-1]

    def clock(self, beat):
        count = len(self.moments) - 1
        return float(np.interp(beat, np.arange(count + 1), self.moments)) + max(0, beat - count) * self.last_beat

    def notes(self, voice: str):
        found = []
        for begin, name in self.begins:
            how, voices = self.parts[name]
            if voice not in voices:
                continue
            written, marks, bars = voices[voice]
            whole, notes, marked = self.bars[name] * self.beats, [], []
            for again in range(-(-self.bars[name] // bars)):  # a shorter voice begins again
                late = again * bars * self.beats
                notes += [[at + late + begin, length, chord, ornaments] for at, length, chord, ornaments in written
                          if at + late < whole]
                marked += [(at + late + begin, aim, kind) for at, aim, kind in marks]
            do = self.do + int(how.get("up", 0)) + 12 * int(self.voices[voice].get("oct", 0))
            found += played(notes, marked, self.clock, do, (f"songs/{self.name}.song", voice, begin))
        return found


def folded(sound, length):
    """What rings on after the end sounds at the beginning: there is no seam."""
    out = np.zeros(length)
    for begin in range(0, len(sound), length):
        part = sound[begin:begin + length]
        out[:len(part)] += part
    return out


def song(name: str):
    """Both ears."""
    piece = Song(name)
    length = piece.length
    frequencies = np.fft.rfftfreq(length, 1 / RATE)
    weights, lead = ear(frequencies), RATE // 2  # room for what begins before the first beat
    left, right, send = (np.zeros(len(frequencies), complex) for _ in range(3))
    for voice, how in piece.voices.items():
        notes = piece.notes(voice)
        if not notes:
            continue
        for note in notes:
            note.time += .5
        sound = np.roll(folded(player(notes, how, length + lead + 5 * RATE), length), -lead)
        spectrum = np.fft.rfft(sound) * slopes(frequencies, how.get("cut", 80.0), how.get("dark", 0.0),
                                               how.get("dip", ""), how.get("air", 0.0))
        heard = loudness(moments([np.fft.irfft(spectrum, length)], weights=weights))
        spectrum = spectrum * ratio(how.get("level", 0.0) - 20 - heard)
        side = (how.get("pan", 0.0) / 100 + 1) * np.pi / 4
        left += spectrum * np.cos(side) * 1.41
        right += spectrum * np.sin(side) * 1.41
        send += spectrum * ratio(-26 + .3 * how.get("room", 50.0))
    warm, send = slopes(frequencies, 32.0, 15500.0, "300:-1.5", 3.5), send * slopes(frequencies, 160.0)
    ears = [np.fft.irfft((dry + send * np.fft.rfft(room, length)) * warm, length)
            for dry, room in zip((left, right), hall(float(piece.heads.get("hall", 1.1))))]
    return begun_in_silence(levelled(ears, weights))


def levelled(ears, weights):
    """A soft hand on the fader, then the same loudness for every song; peaks round off as on tape."""
    length, step = len(ears[0]), 2048
    power = np.add.reduceat(sum(sound * sound for sound in ears), np.arange(0, length, step)) / step
    window = np.hanning(23)[1:-1]
    power = np.convolve(np.r_[power[-11:], power, power[:11]], window / window.sum(), "same")[11:-11]
    gain = (power / np.median(power) + .05) ** -.17
    gain = np.interp(np.arange(length), np.arange(len(gain) + 1) * step, np.r_[gain, gain[0]])
    ears = [sound * gain for sound in ears]
    for is_pressed in True, True, False:
        more = ratio(LOUD - loudness(moments(ears, weights=weights)))
        ears = [np.tanh(sound * more * 1.1) / 1.1 if is_pressed else sound * more for sound in ears]
        ears = limited(ears, PEAK, loops=True)
    return ears


def begun_in_silence(ears):
    """Turns the song so that it begins at the quietest moment of its last quarter second."""
    back = RATE // 4
    power = sum((sound[-back:] ** 2).reshape(-1, 75).sum(1) for sound in ears)
    power = np.convolve(power, np.ones(5), "same")
    power += power.max() * np.linspace(.02, 0, len(power))
    return [np.roll(sound, back - 75 * int(np.argmin(power[2:-2]) + 2)) for sound in ears]
