"""The server's clock, whatever becomes of the machine's."""

import os
import sys
import tempfile
import time
import unittest
from pathlib import Path
from unittest import mock

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

import timing  # noqa: E402
from world import World, day  # noqa: E402

HOUR, DAY = 3600, 24 * 3600
NOON = 1_798_084_800
AT_HOME = -3 * HOUR  # UTC minus the time where the player lives


class Machine(unittest.TestCase):
    def setUp(self):
        self.wall, self.uptime = NOON, 100
        for name, tell in (("time", lambda: self.wall), ("clock_gettime", lambda clock: self.uptime)):
            patch = mock.patch.object(timing.time, name, tell)
            patch.start()
            self.addCleanup(patch.stop)
        self.move("UTC-3")
        self.addCleanup(self.move, os.environ.get("TZ", ""))
        timing.hours.began = None
        timing.hours.go_on(NOON, NOON)

    @staticmethod
    def move(zone):
        os.environ["TZ"] = zone
        time.tzset()

    def live(self, seconds, wall=None):
        self.uptime += seconds
        self.wall = self.wall + seconds if wall is None else wall

    def test_time_goes_on_when_the_clock_is_set_back(self):
        self.assertEqual(timing.now(), NOON)
        self.live(60, wall=NOON - 5 * HOUR)
        self.assertEqual(timing.now(), NOON + 60)
        self.assertEqual((timing.now() - timing.zone()) % 86400, (NOON - 5 * HOUR - AT_HOME) % 86400, "the hour that he reads")
        self.live(60, wall=NOON + 120)
        self.assertEqual((timing.now(), timing.zone()), (NOON + 120, AT_HOME))

    def test_each_evening_is_another_day_and_no_wrong_clock_goes_on_making_the_world_older(self):
        right, tomorrow, ahead, behind = 0, 8 * HOUR, 10 * DAY, 20_000 * DAY
        lives = {  # how wrong the clock is when he comes, and after a minute
            "right": [(right, right)] * 4,
            "ahead for an evening": [(right, right), (ahead, ahead), *[(right, right)] * 3],
            "ahead until it is set": [(ahead, right)] * 20,
            "ahead now and then until it is set": [(ahead, right), (right, right)] * 10,
            "of another time zone until it is set": [(tomorrow, right)] * 20,
            "without a battery": [(-behind, right)] * 20,
            "without a battery or a network": [(-behind - evening * DAY, -behind - evening * DAY) for evening in range(9)],
        }
        for name, evenings in lives.items():
            with self.subTest(name), tempfile.TemporaryDirectory() as folder:
                last = None
                for number, (error, then) in enumerate(evenings):
                    self.uptime, self.wall = 30, NOON + number * DAY + error
                    world = World()
                    world.live_in(Path(folder) / "world")
                    begin = timing.now() if last is None else begin
                    for seconds, change in ((60, then - error), (timing.SOON, 0)):
                        self.live(seconds, self.wall + seconds + change)
                        timing.now()
                    self.assertNotEqual(day(timing.now()), last and day(last), f"evening {number}")
                    self.live(2 * HOUR)
                    world.tokens[number] = ""
                    world.keep()
                    world.copier.shutdown()  # the copy is made beside the game
                    last = timing.now()
                self.assertLess(last - begin, (len(evenings) + 20) * DAY)
                timing.hours.go_on(NOON, NOON)

    def test_a_machine_that_slept_knows_how_long_whatever_its_clock_says(self):
        self.live(14 * HOUR, wall=NOON + 6 * HOUR)
        timing.hours.go_on(NOON, NOON, 100)
        self.assertEqual(timing.now(), NOON + 14 * HOUR)


if __name__ == "__main__":
    unittest.main()
