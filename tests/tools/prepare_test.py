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
    [ -e "build/$file" ] || echo whole >"build/$file"
done
"""


class Prepare(unittest.TestCase):
    def test_what_a_power_cut_has_damaged_is_made_anew(self):
        with tempfile.TemporaryDirectory() as folder:
            home = pathlib.Path(folder)
            for name in "tools", "art", "bin":
                (home / name).mkdir()
            shutil.copy(TOOL, home / "tools")
            (home / "tools" / "packages.txt").touch()
            (home / "art" / "draw.py").touch()
            for name in "cmake", "ninja":
                (home / "bin" / name).write_text(BUILDS)
                (home / "bin" / name).chmod(0o755)

            def prepare():
                subprocess.run([home / "tools" / "prepare"], env=os.environ | {"PATH": f"{home}/bin:{os.environ['PATH']}"},
                               stdout=subprocess.DEVNULL, check=True)
            prepare()
            build = home / "build"
            (build / "launcher").write_text("")
            (build / "assets" / "atlas").write_text("who")
            (build / "world").write_text("roles of an old version")
            (build / "art" / "older").write_text("older")
            os.utime(build / "art" / "older", (time.time() - 3600,) * 2)
            prepare()
            for file, holds in {"launcher": "whole\n", "assets/atlas": "whole\n", "art/older": "older",
                                "world": "roles of an old version"}.items():
                self.assertEqual((build / file).read_text(), holds, file)


if __name__ == "__main__":
    unittest.main()
