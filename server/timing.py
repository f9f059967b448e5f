"""The server's clock, and what it does later. Beside a test, whose game hurries, its time passes as the game's does."""

import asyncio
import heapq
import itertools
import time

HOUR, DAY = 3600, 24 * 3600  # seconds
ZONE = -8 * HOUR  # UTC minus the server's time
LONGEST = 30 * DAY  # that a world counts as closed: a clock that was years behind may have been set right
UPTIME = getattr(time, "CLOCK_BOOTTIME", time.CLOCK_MONOTONIC)  # goes on while the machine sleeps


class Hours:
    def __init__(self):
        self.passed = 0     # seconds, as the game tells them
        self.began = None   # when a test did
        self.players = {}   # who tells → the moment at which he came
        self.deeds = []     # (when, number, what)
        self.numbers = itertools.count()
        self.last = 0, 0    # the moment that was told last, and the machine's uptime then

    def later(self, seconds, call, *arguments):
        """With no seconds, right after the answer that is being given."""
        if self.players and seconds:
            heapq.heappush(self.deeds, (self.passed + seconds, next(self.numbers), lambda: call(*arguments)))
        else:
            asyncio.get_running_loop().call_later(seconds, call, *arguments)

    def now(self):
        """Goes on, also when somebody sets the machine's clock back."""
        if self.began:
            return int(self.began + self.passed)
        (moment, then), uptime = self.last, time.clock_gettime(UPTIME)
        self.last = max(time.time(), moment + uptime - then), uptime
        return int(self.last[0])

    def go_on(self, moment, clock):
        """From a moment before this start, at which the machine's clock told another one, maybe. The hours since then count;
        when the clock was set back meanwhile nobody knows them, and a day has passed."""
        closed = time.time() - clock
        if closed < -HOUR:
            closed = DAY
        self.last = moment + min(max(0, closed), LONGEST), time.clock_gettime(UPTIME)

    def zone(self):
        """With it days and hours are those of the machine's clock, also when that was set back."""
        ahead = 0 if self.began else self.now() - int(time.time())
        return ZONE + (ahead if ahead > 60 else 0)

    def tell(self, player, seconds):
        """How long somebody has played; of several the one who is ahead counts."""
        self.began = self.began or time.time()
        until = max(self.passed, self.players.setdefault(player, self.passed) + seconds)
        while self.deeds and self.deeds[0][0] <= until:
            self.passed, _, deed = heapq.heappop(self.deeds)
            deed()
        self.passed = until


hours = Hours()
later, now, zone = hours.later, hours.now, hours.zone
