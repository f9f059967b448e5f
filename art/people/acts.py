"""The file act.gifa beside the atlas of a battle figure: how long its frames last, where it stands in them, and when
its blows land. It is one zlib stream of arrays, an array for each action, in AMF 3."""
import struct
import zlib
from typing import NamedTuple

from people.poses import BREATH, BREATH_MS, STAND, STEP_MS, WALK

ACTIONS = range(STAND, 10)  # in this order


class Note(NamedTuple):
    """What the frames tell of themselves."""
    ms: int
    floor: int       # from the lower edge of the frame up to the feet
    lands: bool      # a blow lands on this frame
    muzzle_x: int
    muzzle_y: int


RUNNING = {  # generals on foot stand and walk in another atlas
    STAND: [Note(BREATH_MS, 5, False, 0, 0)] * len(BREATH), WALK: [Note(STEP_MS, 5, False, 0, 0)] * 8,
}


def write(folder, frames):
    strips = {}
    for name, *note in frames:
        strips.setdefault(int(name.partition("_")[0]), []).append(Note(*note[0]))
    records = (record(strips.get(action) or RUNNING.get(action) or [Note(0, 5, True, 0, 0)]) for action in ACTIONS)
    (folder / "act.gifa").write_bytes(zlib.compress(b"".join(array(one) for one in records), 9))


def record(strip) -> list:
    """Unused, the feet from the middle of the frame and from its lower edge, unused, unused, unused, the durations, the
    muzzle, the frame on which a blow lands. An action without frames has a single duration of 0."""
    lands = next((i for i, note in enumerate(strip) if note.lands), 0)
    blow = strip[lands]
    return [0, 0, strip[0].floor, 0, 0, 0, [note.ms for note in strip], -blow.muzzle_x, blow.muzzle_y, lands]


# ---- AMF 3

def array(values) -> bytes:
    """A dense array without keys."""
    return b"\x09" + varying(len(values) << 1 | 1) + b"\x01" + b"".join(
        array(value) if isinstance(value, list) else number(value) for value in values)


def number(value) -> bytes:
    """Integers have 29 bits; all else is a double."""
    if isinstance(value, int) and -2 ** 28 <= value < 2 ** 28:
        return b"\x04" + varying(value & 0x1FFFFFFF)
    return b"\x05" + struct.pack(">d", value)


def varying(value: int) -> bytes:
    """Seven bits a byte, the highest first; a fourth byte has eight."""
    if value < 0x80:
        return bytes([value])
    if value < 0x4000:
        return bytes([value >> 7 | 0x80, value & 0x7F])
    if value < 0x200000:
        return bytes([value >> 14 | 0x80, value >> 7 & 0x7F | 0x80, value & 0x7F])
    return bytes([value >> 22 | 0x80, value >> 15 & 0x7F | 0x80, value >> 8 & 0x7F | 0x80, value & 0xFF])
