"""One client's connection, to the game or to the chat."""

import asyncio
import secrets
import struct
import sys
import traceback

import answers
import mischief
from answers.chat import catch_up
from answers.live import come_back, has_heard
from answers.player import login
from answers.tasks import did
from answers.teams import miss
from pages import WRONG_PASSWORD
from results import FAULT, PLAYS_ELSEWHERE
from schema import CHAT, Schema
from timing import later
from world import MOST, sealed, world

LOGIN, CHAT_LOGIN = 1, CHAT + 1
HEARTBEATS = 4000, CHAT + 1024
schema = Schema()


class Connection:
    """The game counts a frame's length in four bytes, the chat in two. `CHAT` keeps the numbers of their messages apart.
    The chat's login is a number alone: each login to the game is answered with a new one, which nobody else is told."""

    everybody = set()
    unsent = []     # (whose, frame), until the world is kept …
    is_due = False  # … which is about to happen

    def __init__(self, reader, writer, is_chat):
        self.reader, self.writer, self.is_chat = reader, writer, is_chat
        self.role, self.is_game = None, False
        self.key = None  # to the chat
        self.late = []   # frames

    async def run(self):
        self.everybody.add(self)
        try:
            while True:
                number, payload = await self.read()
                if number not in HEARTBEATS and not world.orders.get("silent"):
                    self.answer(number, payload)
        except (asyncio.IncompleteReadError, ConnectionError):
            pass
        finally:
            self.everybody.discard(self)
            self.play_as(None)
            self.writer.close()

    async def read(self):
        """Whoever doesn't begin with a login is no game: a web page, maybe."""
        size, longest = (2, 2 ** 15) if self.is_chat else (4, 2 ** 22)
        head = await self.reader.readexactly(size + 2)
        length = int.from_bytes(head[:size], "little")
        number = int.from_bytes(head[size:], "big", signed=True) + CHAT * self.is_chat
        self.is_game |= number in HEARTBEATS or number == (CHAT_LOGIN if self.is_chat else LOGIN)
        if not self.is_game or not len(head) <= length < longest or (number > CHAT) != self.is_chat:
            raise ConnectionError
        return number, await self.reader.readexactly(length - len(head))

    def send(self, number, reply):
        body = struct.pack(">h", number - CHAT * self.is_chat) + schema.write_reply(number, reply)
        size, form = (2, "<H") if self.is_chat else (4, "<I")
        self.unsent.append((self, struct.pack(form, size + len(body)) + body))
        self.keep_soon()

    def keep_soon(self):
        """Once for all who are told something in the same moment: with many people it takes long."""
        if not Connection.is_due:
            Connection.is_due = True
            asyncio.get_running_loop().call_soon(self.deliver)

    @classmethod
    def deliver(cls):
        """Whoever is told of a change finds it again, however the server ends."""
        cls.is_due, frames = False, cls.unsent[:]
        cls.unsent.clear()
        world.keep()
        for connection, frame in frames:
            connection.write(mischief.delay(), frame)

    def write(self, delay, frame):
        """In order: what follows something late is late as well."""
        if delay is None:
            return
        self.late.append(frame)
        if len(self.late) == 1:
            later(delay, self.arrive) if delay else self.arrive()

    def arrive(self):
        self.writer.write(b"".join(self.late))
        self.late.clear()

    def hear(self, number, reply):
        """What the player is told unasked; his other connection takes the rest."""
        is_mine = self.is_chat == (number > CHAT)
        if is_mine:
            self.send(number, reply)
        return is_mine

    def answer(self, number, payload):
        try:
            reply = self.reply_to(number, schema.read_request(number, payload))
            if str(number) == world.orders.get("lost"):
                del world.orders["lost"]
                return self.writer.close()
            if reply is None:
                return self.keep_soon()
            self.send(number, reply)
        except Exception:  # a fault of this server's, or a request for what is not there
            print(f"server: message {number} has no answer", file=sys.stderr)
            traceback.print_exc()
            if schema.has_refusals(number):
                self.send(number, {"result": FAULT})

    def reply_to(self, number, arguments):
        if number == LOGIN:
            account, server, token, _ = arguments
            self.play_as(world.role_of(server, account) if world.tokens.get(account) == sealed(token) else None)
            if not self.role:
                return {"result": WRONG_PASSWORD}
            self.send_others_away()
            did(self.role, LOGIN)
            later(0, come_back, self.role)
            self.key = secrets.randbelow(MOST) + 1
            return login(self.role) | {"uid": self.key}
        if number == CHAT_LOGIN:
            self.play_as(next((one.role for one in self.everybody if one.role and one.key in arguments), None))
            if not self.role:
                return self.writer.close()  # a game whose player is back again tries once more
            later(0, catch_up, self.role)
            return {"result": 1}
        if number not in answers.handlers:
            return print(f"server: nobody answers message {number}", file=sys.stderr)
        if not self.role:
            return None
        has_heard(self.role)
        reply = answers.handlers[number](self.role, *arguments)
        if reply is not None and reply.get("result", 1) > 0:
            did(self.role, number)
        return reply

    def send_others_away(self):
        """Nobody plays in two windows at once: the older one is told."""
        for other in self.everybody - {self}:
            if other.role is self.role and not other.is_chat:
                other.send(LOGIN, {"result": PLAYS_ELSEWHERE})
                other.play_as(None)

    def play_as(self, role):
        if self.role:
            answers.ears[self.role.uid].discard(self.hear)
            miss(self.role)
        if role:
            answers.ears.setdefault(role.uid, set()).add(self.hear)
        self.role = role
