"""The messages, as data/coding.xml lays them out, read and written from the server's side."""

import struct
import xml.etree.ElementTree as ElementTree
from dataclasses import dataclass, field
from pathlib import Path

DATA = Path(__file__).resolve().parent.parent / "data"
CHAT = 10000  # added to the ids of chat messages

TEXT, SHORT, INT, FLOAT, DOUBLE, BOOLEAN, MESSAGE_PACK = range(7)
REPLY_TYPES = [TEXT, SHORT, INT, FLOAT, DOUBLE, BOOLEAN, MESSAGE_PACK]
REQUEST_TYPES = [TEXT, SHORT, INT, FLOAT, BOOLEAN]
FORMATS = {SHORT: ">h", INT: ">i", FLOAT: ">f", DOUBLE: ">d", BOOLEAN: ">?"}
LARGEST = {SHORT: 2 ** 15 - 1, INT: 2 ** 31 - 1}


@dataclass
class Field:
    name: str
    kind: int
    array: str = ""
    records: list = field(default_factory=list)


def fields_of(side, types, mark):
    """The fields of one side; those of an array's records follow its count, one `arrNum` deeper."""
    if side is None:
        return []
    levels = [[]]
    for element in side:
        depth = int(element.get("arrNum") or 0)
        del levels[depth + 1:]
        if depth == len(levels):
            levels.append(levels[-1][-1].records)
        levels[depth].append(Field(element.get("name"), types[int(element.get("type"))], element.get(mark) or ""))
    return levels[0]


class Schema:
    def __init__(self, path=DATA / "coding.xml"):
        self.requests, self.replies = {}, {}
        for message in ElementTree.parse(path).getroot():
            number = int(message.findtext("nID"))
            self.requests[number] = fields_of(message.find("cs"), REQUEST_TYPES, "dataType")
            self.replies[number] = fields_of(message.find("sc"), REPLY_TYPES, "arr")

    def read_request(self, number, payload):
        """The request's arguments in their order; lists hold one dict, or bare value, for each element."""
        return Reader(payload).record(self.requests.get(number, []), as_list=True)

    def has_refusals(self, number):
        return [one.name for one in self.replies.get(number, [])[:1]] == ["result"]

    def write_reply(self, number, reply):
        """A reply's bytes. What is not given is 0, empty or no records; behind a refusal nothing is sent."""
        return write_record(self.replies.get(number, []), reply or {})


class Reader:
    def __init__(self, payload):
        self.payload, self.place = payload, 0

    def value(self, kind):
        if kind == TEXT:
            length = self.take(">H")
            self.place += length
            return self.payload[self.place - length:self.place].decode("utf-8")
        return self.take(FORMATS[kind])

    def take(self, form):
        (value,) = struct.unpack_from(form, self.payload, self.place)
        self.place += struct.calcsize(form)
        return value

    def record(self, fields, as_list=False):
        values = {}
        for one in fields:
            value = self.value(one.kind)
            if one.array:
                value = [self.record(one.records) for _ in range(value)]
            if one.name == "object":
                return value
            values[one.name] = value
        return list(values.values()) if as_list else values


def write_record(fields, record):
    if isinstance(record, dict):
        unknown = record.keys() - {one.array or one.name for one in fields}
        if unknown and fields[0].name != "object":
            raise KeyError(f"the reply has no field {', '.join(unknown)}")
    out = b""
    for one in fields:
        if one.array:
            records = ((record or {}).get(one.array) or [])[:LARGEST[SHORT]]
            out += write_value(one.kind, len(records))
            out += b"".join(write_record(one.records, each) for each in records)
            continue
        value = record if one.name == "object" else (record or {}).get(one.name)
        out += write_value(one.kind, value)
        if one.name == "result" and (value or 0) < 0:
            break
    return out


def write_value(kind, value):
    if kind == TEXT:
        encoded = str(value or "").encode("utf-8")
        return struct.pack(">H", len(encoded)) + encoded
    if kind == MESSAGE_PACK:
        return pack(value)
    if kind in LARGEST:  # a message that can't be written keeps its player out for ever
        value = max(-LARGEST[kind], min(int(value or 0), LARGEST[kind]))
    return struct.pack(FORMATS[kind], value or 0)


def pack(value):
    """MessagePack as first published: texts are raw."""
    if value is None:
        return b"\xc0"
    if isinstance(value, bool):
        return b"\xc3" if value else b"\xc2"
    if isinstance(value, int):
        return b"\xd2" + write_value(INT, value)
    if isinstance(value, float):
        return b"\xcb" + struct.pack(">d", value)
    if isinstance(value, str):
        encoded = value.encode("utf-8")
        return b"\xdb" + struct.pack(">I", len(encoded)) + encoded
    if isinstance(value, (list, tuple)):
        return b"\xdd" + struct.pack(">I", len(value)) + b"".join(map(pack, value))
    return b"\xdf" + struct.pack(">I", len(value)) + b"".join(pack(str(k)) + pack(v) for k, v in value.items())
