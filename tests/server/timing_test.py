"""The server's clock, whatever becomes of the machine's."""

import sys
import tempfile
import unittest
from pathlib import Path
from unittest import mock

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

import timing  # noqa: E402
from world import World  # noqa: E402

HOUR = 3600
NOON = 1_798_084_800


class Machine(unittest.TestCase):
    def setUp(self):
        self.wall, self.uptime = NOON, 100
        for name, tell in (("time", lambda: self.wall), ("clock_gettime", lambda clock: self.uptime)):
            patch = mock.patch.object(timing.time, name, tell)
            patch.start()
            self.addCleanup(patch.stop)
        timing.hours.began = None
        timing.hours.go_on(0)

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

    def test_it_goes_on_after_a_restart(self):
        with tempfile.TemporaryDirectory() as folder:
            file = Path(folder) / "world"
            for change, expected in (("a", NOON), ("b", NOON)):
                world = World()
                world.live_in(file)
                self.assertEqual(timing.now(), expected)
                world.tokens[change] = ""
                world.keep()
                world.copier.shutdown()  # the copy is made beside the game
                self.live(0, wall=NOON - 5 * HOUR)
                timing.hours.go_on(0)


if __name__ == "__main__":
    unittest.main()
