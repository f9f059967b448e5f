"""How loud the ear finds a sound (ITU-R BS.1770), and a hand that keeps peaks down."""
import numpy as np

from sound.waves import HOP, RATE, ratio


def ear(frequencies):
    """How strongly it weighs them."""
    z = np.exp(-2j * np.pi * frequencies / 48000)
    head = (1.53512485958697 - 2.69169618940638 * z + 1.19839281085285 * z * z) \
        / (1 - 1.69065929318241 * z + .73248077421585 * z * z)
    rumble = (1 - 2 * z + z * z) / (1 - 1.99004745483398 * z + .99007225036621 * z * z)
    return np.abs(head * rumble)


def moments(channels, window=.4, weights=None):
    """Decibels of every window; they overlap by three quarters."""
    length, step, total = len(channels[0]), int(window * RATE / 4), 0
    weights = ear(np.fft.rfftfreq(length, 1 / RATE)) if weights is None else weights
    for sound in channels:
        heard = np.fft.irfft(np.fft.rfft(sound) * weights, length) ** 2
        total = total + np.add.reduceat(heard, np.arange(0, length, step))
    power = np.convolve(np.r_[total, total[:3]], np.ones(4), "valid") / (4 * step)
    return -.691 + 10 * np.log10(power + 1e-12)


def loudness(windows) -> float:
    """Of a whole piece; its silences don't count."""
    def mean(values):
        return 10 * np.log10((10 ** (values / 10)).mean()) if len(values) else -70.0

    heard = windows[windows > -70]
    return mean(heard[heard > mean(heard) - 10]) if len(heard) else -70.0


def limited(channels, top, loops=False):
    """Keeps peaks under `top` decibels with a gain that moves smoothly, 6 ms ahead of them."""
    length = len(channels[0])
    frames = -(-length // HOP)
    peaks = np.max([np.abs(np.pad(sound, (0, frames * HOP - length))).reshape(frames, HOP).max(1)
                    for sound in channels], 0)
    gain = np.minimum(1, ratio(top) / np.maximum(peaks, 1e-9))
    if gain.min() >= 1:
        return channels
    reach = 5
    around = np.min([np.roll(gain, i) for i in range(-reach, reach + 1)], 0)
    window = np.hanning(2 * reach + 1)[1:-1]
    soft = np.convolve(np.r_[around[-reach:], around, around[:reach]], window / window.sum(), "same")[reach:-reach]
    soft = np.interp(np.arange(length), np.arange(frames + 1) * HOP, np.r_[soft, soft[0] if loops else soft[-1]])
    return [np.clip(sound * soft, -ratio(top), ratio(top)) for sound in channels]
