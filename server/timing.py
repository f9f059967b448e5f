"""The server's clock, and what it does later. Beside a test, whose game hurries, its time passes as the game's does."""

import asyncio
import heapq
import itertools
import time


class Hours:
    def __init__(self):
        self.passed = 0     # seconds, as the game tells them
        self.began = None   # when a test did
        self.players = {}   # who tells → the moment at which he came
        self.deeds = []     # (when, number, what)
        self.numbers = itertools.count()

    def later(self, seconds, call, *arguments):
        """With no seconds, right after the answer that is being given."""
        if self.players and seconds:
            heapq.heappush(self.deeds, (self.passed + seconds, next(self.numbers), lambda: call(*arguments)))
        else:
            asyncio.get_running_loop().call_later(seconds, call, *arguments)

    def now(self):
        return int(self.began + self.passed if self.began else time.time())

    def tell(self, player, seconds):
        """How long somebody has played; of several the one who is ahead counts."""
        self.began = self.began or time.time()
        until = max(self.passed, self.players.setdefault(player, self.passed) + seconds)
        while self.deeds and self.deeds[0][0] <= until:
            self.passed, _, deed = heapq.heappop(self.deeds)
            deed()
        self.passed = until


hours = Hours()
later, now = hours.later, hours.now
