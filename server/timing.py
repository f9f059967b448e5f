"""The world's time, and what is done later. Beside a test, whose game hurries, it passes as the game's does.

It goes on by as much as the machine's clock, also while the world is closed, or by a day when that was set back meanwhile.
"""

import asyncio
import heapq
import itertools
import time

HOUR, DAY = 3600, 24 * 3600  # seconds
MONTH = 30 * DAY             # for longer no world counts as closed
SOON = 120                   # after a start: a network that sets the machine's clock has done so
ZONE = -8 * HOUR             # UTC minus the time of China, where all tests play
UPTIME = getattr(time, "CLOCK_BOOTTIME", time.CLOCK_MONOTONIC)  # goes on while the machine sleeps


def uptime():
    return time.clock_gettime(UPTIME)


class Hours:
    def __init__(self):
        self.passed = 0     # seconds, as the game tells them
        self.began = None   # when a test did
        self.players = {}   # who tells → the moment at which he came
        self.deeds = []     # (when, number, what)
        self.numbers = itertools.count()
        self.go_on(time.time(), time.time())

    def later(self, seconds, call, *arguments):
        """With no seconds, right after the answer that is being given."""
        if self.players and seconds:
            heapq.heappush(self.deeds, (self.passed + seconds, next(self.numbers), lambda: call(*arguments)))
        else:
            asyncio.get_running_loop().call_later(seconds, call, *arguments)

    def go_on(self, moment, clock, up=0, sets=()):
        """From what `kept` has told: the world's time, the machine's clock and uptime, and after which of the last starts that
        clock was set."""
        self.moment, self.clock, self.sets, self.start = moment, clock, sets, uptime()
        self.told, self.is_set = time.time() - clock, False
        self.closed = max(0, self.start - up) if up else 0  # the machine may have slept since

    def kept(self):
        return self.now(), int(time.time()), int(uptime()), [*self.sets[-3:], self.is_set]

    def now(self):
        if self.began:
            return int(self.began + self.passed)
        passed = uptime() - self.start
        told = time.time() - passed - self.clock  # how long the world was closed
        self.is_set |= abs(told - self.told) > 60
        if told > MONTH:  # or the clock was years behind when it was closed
            told = min(max(DAY, told + self.clock - self.moment), MONTH)
        if self.is_set:
            self.closed = max(self.closed, told)
        elif sum(self.sets) < 2 or passed > SOON:  # else it is about to be set
            self.closed = max(self.closed, told if told > -HOUR else DAY)
        return int(self.moment + self.closed + passed)

    def zone(self):
        """UTC minus the world's time. With it days and hours are those that the player reads on his own clock."""
        if self.began:
            return ZONE
        ahead = self.now() - int(time.time())
        return (ahead if abs(ahead) > 60 else 0) - time.localtime().tm_gmtoff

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
