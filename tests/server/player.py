"""Somebody who plays at the local server without a client."""

import asyncio
import sys
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

from answers import live  # noqa: E402
from belongings import give  # noqa: E402
from connection import Connection  # noqa: E402
from schema import Schema  # noqa: E402
from world import LED, Role, world  # noqa: E402

schema = Schema()


class Player:
    """He owns whatever he needs, and asks as a client does."""

    def __init__(self):
        self.role = world.roles["s1", "player"] = Role("马岱", "player", captain=1, silver=10 ** 9, ingots=10 ** 6)
        for item in (12, 22, 31, *range(5001, 5006)):
            give(self.role, item, 10 ** 5)
        for place in range(1, 5):
            self.role.formation[place] = self.role.recruit(294, level=60, works=True)
            self.role.generals[self.role.formation[place]]["armnum"] = LED
        self.captain = self.role.formation[0]
        self.line = Connection(None, None, is_chat=False)
        self.told = {}  # message → what it said last
        self.line.send = self.hear
        self.line.play_as(self.role)

    def hear(self, message, reply):
        schema.write_reply(message, reply)
        self.told[message] = reply

    async def ask(self, message, *arguments):
        """He sees a battle to its end; some answers come no sooner."""
        self.told.pop(message, None)
        reply = self.line.reply_to(message, arguments)
        await asyncio.sleep(0.001)  # what comes right after the answer
        live.finish_all()
        reply = reply or self.told.get(message, {})
        if reply.get("result", 1) < 0:
            raise AssertionError(f"message {message} is refused with {reply['result']}")
        return reply
