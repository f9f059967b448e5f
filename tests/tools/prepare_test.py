"""A start that was cut off is made good by the next one."""

import os
import pathlib
import shutil
import subprocess
import tempfile
import time
import unittest

TOOL = pathlib.Path(__file__).resolve().parents[2] / "tools" / "prepare"
BUILDS = """#!/bin/sh
for file in build.ninja art/frames/drawn/frames.json assets/atlas launcher; do
    mkdir -p "build/$(dirname $file)"
    [ -e "build/$file" ] || echo "$MADE" >"build/$file"
done
[ -n "$MADE" ] || kill -9 0  # the power fails
"""


class Prepare(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.home = pathlib.Path(folder.name)
        for name in "tools", "art", "bin", "build":
            (self.home / name).mkdir()
        shutil.copy(TOOL, self.home / "tools")
        (self.home / "tools" / "packages.txt").touch()
        (self.home / "art" / "draw.py").touch()
        for name in "cmake", "ninja":
            (self.home / "bin" / name).write_text(BUILDS)
            (self.home / "bin" / name).chmod(0o755)

    def prepare(self, made):
        told = subprocess.run([self.home / "tools" / "prepare"], stdout=subprocess.PIPE, text=True, start_new_session=True,
                              env=os.environ | {"PATH": f"{self.home}/bin:{os.environ['PATH']}", "MADE": made}).stdout
        while made and list(self.home.glob("build/unsettled.*")):
            time.sleep(0.01)  # it goes to the disk beside the game
        return told

    def test_what_a_power_cut_has_damaged_is_made_anew(self):
        build = self.home / "build"
        (build / "older").write_text("older")
        self.prepare("")
        (build / "world").write_text("roles of an old version")
        self.assertIn("cut off", self.prepare("whole"))
        holds = {"launcher": "whole\n", "assets/atlas": "whole\n", "older": "older", "world": "roles of an old version"}
        self.assertEqual({file: (build / file).read_text() for file in holds}, holds)

    def test_what_others_write_is_no_sign_of_one(self):
        self.prepare("whole")
        (self.home / "build" / "battles.txt").touch()
        self.assertEqual(self.prepare("whole"), "")
        self.assertTrue((self.home / "build" / "battles.txt").exists())


if __name__ == "__main__":
    unittest.main()
