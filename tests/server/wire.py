"""A local server of its own for a test, and lines to it that speak as the game does."""

import json
import os
import socket
import struct
import subprocess
import sys
import time
import urllib.parse
import urllib.request
from pathlib import Path

SERVER = Path(__file__).resolve().parents[2] / "server"
sys.path.insert(0, str(SERVER))

from schema import CHAT, MESSAGE_PACK, Reader, Schema, write_record  # noqa: E402

WORD, PATIENCE = "known to tests", 10  # seconds
NO_ANSWER = 77, 177
schema = Schema()


class Server:
    """Its world lies in a folder and outlives it. Its clock tells the seconds since that world began."""

    def __init__(self, folder):
        self.folder = folder

    def start(self, clock):
        settings = self.folder / "settings.json"
        settings.unlink(missing_ok=True)
        command = [sys.executable, "-B", "-X", "utf8", SERVER, "--settings", settings, "--world", self.folder / "world"]
        with open(self.folder / "log", "a") as log:
            self.program = subprocess.Popen(command, stdout=log, stderr=log, env=os.environ | {"GAME_TESTS": WORD})
        while not settings.exists():
            if self.program.poll() is not None:
                raise ConnectionError("the server does not start")
            time.sleep(0.01)
        self.ports = json.loads(settings.read_text("utf-8"))
        self.pass_until(clock)

    def page(self, path, **query):
        address = f"http://127.0.0.1:{self.ports['httpPort']}{path}?{urllib.parse.urlencode(query)}"
        return json.loads(urllib.request.urlopen(address, timeout=PATIENCE).read())

    def order(self, **wanted):
        self.page("/test/order", word=WORD, **wanted)

    def give(self, **gifts):
        self.page("/test/give", word=WORD, **gifts)

    def pass_until(self, clock):
        self.page("/test/pass", word=WORD, player="clock", seconds=clock)

    def end(self, signal):
        self.program.send_signal(signal)
        self.program.wait(PATIENCE)


class Line:
    """To the game or to the chat."""

    def __init__(self, server, is_chat=False):
        self.is_chat = is_chat
        self.size, self.form = (2, "<H") if is_chat else (4, "<I")
        self.socket = socket.create_connection(("127.0.0.1", server.ports["chatPort" if is_chat else "gamePort"]), PATIENCE)
        self.stream = self.socket.makefile("rb")

    def tell(self, number, *arguments):
        fields = schema.requests[number]
        values = dict(zip((one.array or one.name for one in fields), arguments))
        body = struct.pack(">h", number - CHAT * self.is_chat) + write_record(fields, values)
        self.socket.sendall(struct.pack(self.form, self.size + len(body)) + body)

    def ask(self, number, *arguments):
        """The answer; what comes unasked is passed over."""
        self.tell(number, *arguments)
        answered = None
        while answered != number and number not in NO_ANSWER:
            answered, reply = self.hear()
        return reply if answered else {}

    def hear(self):
        head = self.stream.read(self.size)
        if not head:
            raise ConnectionError("the server has hung up")
        body = self.stream.read(struct.unpack(self.form, head)[0] - self.size)
        number = struct.unpack(">h", body[:2])[0] + CHAT * self.is_chat
        return number, read_reply(Reader(body[2:]), schema.replies[number])

    def close(self):
        self.stream.close()
        self.socket.close()


def read_reply(reader, fields):
    values = {}
    for one in fields:
        if one.kind == MESSAGE_PACK:  # the report of a battle
            break
        value = reader.value(one.kind)
        if one.array:
            value = [read_reply(reader, one.records) for _ in range(value)]
        if one.name == "object":
            return value
        values[one.array or one.name] = value
        if one.name == "result" and value < 0:
            break
    return values
