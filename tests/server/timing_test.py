"""The server's clock, whatever becomes of the machine's."""

import sys
import tempfile
import unittest
from pathlib import Path
from unittest import mock

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

import timing  # noqa: E402
from world import World  # noqa: E402

HOUR, DAY = 3600, 24 * 3600
NOON = 1_798_084_800


class Machine(unittest.TestCase):
    def setUp(self):
        self.wall, self.uptime = NOON, 100
        for name, tell in (("time", lambda: self.wall), ("clock_gettime", lambda clock: self.uptime)):
            patch = mock.patch.object(timing.time, name, tell)
            patch.start()
            self.addCleanup(patch.stop)
        timing.hours.began = None
        timing.hours.go_on(0, 0)

    def live(self, seconds, wall=None):
        self.uptime += seconds
        self.wall = self.wall + seconds if wall is None else wall

    def test_time_goes_on_when_the_clock_is_set_back(self):
        self.assertEqual(timing.now(), NOON)
        self.live(60, wall=NOON - 5 * HOUR)
        self.assertEqual(timing.now(), NOON + 60)
        self.assertEqual((timing.now() - timing.zone()) % 86400, (NOON - 5 * HOUR - timing.ZONE) % 86400, "the hour that he reads")
        self.live(60, wall=NOON + 120)
        self.assertEqual((timing.now(), timing.zone()), (NOON + 120, timing.ZONE))

    def test_closed_hours_count_whatever_the_clock_tells(self):
        right, ahead, behind = 0, 10 * DAY, -1000 * DAY
        evenings = {"it was ahead once": (ahead, right, right, right), "ahead again": (right, ahead, right, ahead, right),
                    "behind until it was set": (right, behind, right, right), "ahead for good": (right, ahead, ahead)}
        for name, errors in evenings.items():
            with self.subTest(name), tempfile.TemporaryDirectory() as folder:
                before = 0
                for evening, error in enumerate(errors):
                    self.wall = NOON + evening * DAY + error
                    world = World()
                    world.live_in(Path(folder) / "world")
                    self.assertGreaterEqual(timing.now(), before + (DAY if error != behind else 0))
                    self.assertLess(timing.now(), NOON + 60 * DAY)
                    self.live(HOUR)
                    world.tokens[evening] = ""
                    world.keep()
                    world.copier.shutdown()  # the copy is made beside the game
                    before = timing.now() - HOUR
                timing.hours.go_on(0, 0)


if __name__ == "__main__":
    unittest.main()
