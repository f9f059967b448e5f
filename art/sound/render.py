"""Looks that sound: each gives an MP3 file."""
import pathlib
import struct
import subprocess
import tempfile

import numpy as np

import recipes
from sound import effects, songs
from sound.loudness import loudness, moments
from sound.waves import RATE

HERE = pathlib.Path(__file__).resolve().parent


def song(size, scale, title: str):
    """Playing takes minutes, so the songs lie finished beside the scores; only a changed one is played again."""
    finished = HERE / "finished" / f"{title}.{scores()[title]}.mp3"
    if not finished.exists():
        unfinished = finished.with_suffix(".part")
        unfinished.write_bytes(played(title))
        for old in finished.parent.glob(f"{title}.*.mp3"):
            old.unlink()
        unfinished.rename(finished)
    yield f"{title}.mp3", finished.read_bytes()


def scores() -> dict[str, str]:
    """A hash of all that each song is played from."""
    shared = [f"art/sound/{file}.txt" for file in ("band", "drums", "themes")]
    return {score.stem: recipes.fingerprint("sound.songs.song", (*shared, f"art/sound/songs/{score.name}"))[:8]
            for score in (HERE / "songs").glob("*.song")}


def played(title: str) -> bytes:
    file = encoded(songs.song(title), "80.2")
    off = loudness(moments(decoded(file, 2))) - songs.LOUD
    if abs(off) > 1:
        raise ValueError(f"{title} is {off:+.1f} decibels off the other songs")
    return file


def effect(size, scale, title: str):
    yield f"{title}.mp3", encoded(effects.effect(title), "64.2")


def encoded(channels, quality: str) -> bytes:
    samples = np.stack(channels, 1).astype("<f4").tobytes()
    with tempfile.NamedTemporaryFile(suffix=".mp3") as file:
        subprocess.run(["sox", "-V1", "-D", "-t", "f32", "-r", str(RATE), "-c", str(len(channels)), "-", "-C", quality,
                        file.name], input=samples, check=True)
        frames = pathlib.Path(file.name).read_bytes()
    return heading(frames, len(channels[0])) + frames


LATE = 576       # samples of silence that the encoder puts before a sound
HEADING = 208    # bytes of a frame of 64 kilobits
KILOBITS = 0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320


def heading(frames: bytes, length: int) -> bytes:
    """A first frame that tells players where the sound begins and ends. Without it every tap would answer 25 ms late
    and every song would stumble before it starts again."""
    count, at = 0, 0
    while at + 4 <= len(frames):
        _, _, kind, _ = frames[at:at + 4]
        at += 144000 * KILOBITS[kind >> 4] // RATE + (kind >> 1 & 1)
        count += 1
    mode = frames[3] & 0xC0
    after = count * 1152 - LATE - length
    info = struct.pack(">4sIII", b"Info", 0b0011, count, len(frames) + HEADING)
    encoder = b"LAME3.100" + bytes(12) + (LATE << 12 | after).to_bytes(3, "big") + bytes(12)
    side = 17 if mode == 0xC0 else 32
    return (b"\xff\xfb\x50" + bytes([mode]) + bytes(side) + info + encoder).ljust(HEADING, b"\0")


def decoded(file: bytes, channels: int):
    raw = subprocess.run(["sox", "-V1", "-t", "mp3", "-", "-t", "f32", "-"], input=file, capture_output=True,
                         check=True)
    return np.frombuffer(raw.stdout, "<f4").reshape(-1, channels).T.astype(float)
