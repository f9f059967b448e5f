"""Who plays beside the local server finds his role again, whatever happened to the last start."""

import contextlib
import fcntl
import json
import os
import pathlib
import shutil
import signal
import subprocess
import sys
import tempfile
import time
import unittest
import unittest.mock
import urllib.error
import urllib.parse
import urllib.request

TOOL = pathlib.Path(__file__).resolve().parents[2] / "tools" / "with_server.py"


class World(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory(ignore_cleanup_errors=True)  # the server may still end
        self.addCleanup(folder.cleanup)
        self.world = pathlib.Path(folder.name)
        self.enterContext(unittest.mock.patch.dict(os.environ, DBUS_SESSION_BUS_ADDRESS="disabled:"))  # the tester's keyring

    def play(self, game="echo plays; exec sleep 60"):
        """A copy of the game that does nothing but run."""
        player = subprocess.Popen([TOOL, "sh", "-c", game], stdout=subprocess.PIPE,
                                  env=os.environ | {"GAME_WORLD": str(self.world)})
        self.addCleanup(player.stdout.close)
        self.addCleanup(player.wait)
        self.addCleanup(player.kill)
        self.assertEqual(player.stdout.readline(), b"plays\n")
        return player

    def ask(self, page, **query):
        port = json.loads((self.world / "settings.json").read_text("utf-8"))["httpPort"]
        who = {"servid": "s1", "username": "anna", "password": "token"}
        address = f"http://127.0.0.1:{port}{page}?{urllib.parse.urlencode(who | query)}"
        return json.loads(urllib.request.urlopen(address, timeout=5).read())

    def has_role(self):
        return self.ask("/entry/login")["role_exist"] == 1

    def crash(self, program="--world"):
        """The server, or another program of this world, ends at once and can tell nobody."""
        for process in pathlib.Path("/proc").glob("[0-9]*"):
            with contextlib.suppress(OSError):  # another program has just ended
                if f"{program}\0{self.world}".encode() in (process / "cmdline").read_bytes():
                    os.kill(int(process.name), signal.SIGKILL)

    def wait_until_closed(self):
        patience = time.monotonic() + 10
        while time.monotonic() < patience:
            try:
                self.ask("/version")
            except OSError:
                return
            time.sleep(0.02)
        self.fail("the server runs on without a player")

    def test_a_role_outlives_its_server(self):
        player = self.play()
        self.assertFalse(self.has_role())
        self.ask("/entry/create", nickname="安娜", gtype=298)
        self.crash()
        player.kill()
        self.play()
        self.assertTrue(self.has_role())

    def test_copies_share_a_server_until_the_last_one_ends(self):
        first, second = self.play(), self.play()
        self.assertFalse(self.has_role())
        self.ask("/entry/create", nickname="安娜", gtype=298)
        first.send_signal(signal.SIGTERM)
        self.assertEqual(first.wait(5), -signal.SIGTERM)
        self.assertTrue(self.has_role())
        second.kill()
        self.wait_until_closed()

    def test_an_older_version_that_runs_already_waits_for_this_player(self):
        self.play()
        with open(self.world / "players") as players, self.assertRaises(BlockingIOError):
            fcntl.flock(players, fcntl.LOCK_EX | fcntl.LOCK_NB)

    def test_copies_share_a_server_on_a_drive_that_knows_no_locks(self):
        drive = self.world / "drive"
        drive.mkdir()
        (self.world / "sitecustomize.py").write_text(f"""
import errno, fcntl, os
def on_drive(lock):
    def take(file, how):
        if os.readlink(f"/proc/self/fd/{{getattr(file, 'fileno', lambda: file)()}}").startswith("{drive}"):
            raise OSError(errno.ENOLCK, "No locks available")
        lock(file, how)
    return take
fcntl.flock, fcntl.lockf = on_drive(fcntl.flock), on_drive(fcntl.lockf)
""")
        with unittest.mock.patch.dict(os.environ, PYTHONPATH=str(self.world), XDG_RUNTIME_DIR=str(self.world)):
            self.world = drive
            first, _ = self.play(), self.play()
            self.assertFalse(self.has_role())
            first.kill()
            self.assertFalse(self.has_role())

    def test_no_proxy_is_asked_for_the_local_server(self):
        visit = ("import json, os, urllib.request; port = json.load(open(os.environ['GAME_SETTINGS']))['httpPort'];"
                 "urllib.request.urlopen(f'http://127.0.0.1:{port}/version')")
        proxy = {"http_proxy": "http://127.0.0.1:9", "GAME_WORLD": str(self.world)}
        subprocess.run([TOOL, sys.executable, "-c", visit], env=os.environ | proxy, timeout=20, check=True)

    def test_a_desktop_without_a_keyring_gets_one_that_lasts(self):
        ask = ["gdbus", "call", "--session", "--dest=org.freedesktop.secrets", "--method=org.freedesktop.DBus.Properties.Get",
               "--object-path=/org/freedesktop/secrets/aliases/default", "org.freedesktop.Secret.Collection", "Locked"]
        at_keyring = ('[ "$DBUS_SESSION_BUS_ADDRESS" != "$GAME_KEYRING" ] || exit;'  # the input method isn't there
                      'DBUS_SESSION_BUS_ADDRESS=$GAME_KEYRING exec "$@"')
        ask = ["sh", "-c", at_keyring, "sh", *ask]
        desktops = {"without a bus": [], "whose keyring nobody has set up": ["dbus-run-session", "--"]}
        for number, (desktop, session) in enumerate(desktops.items()):
            world = self.world / str(number)
            world.mkdir()
            (world / "keyring").touch()  # the disk was full at an earlier start
            nowhere = {"GAME_WORLD": str(world), "XDG_DATA_HOME": str(self.world), "XDG_RUNTIME_DIR": ""}
            for start in ("first", "second"):
                with self.subTest(desktop, start=start):
                    answer = subprocess.run([*session, TOOL, *ask], env=os.environ | nowhere, capture_output=True, text=True)
                    self.assertEqual(answer.stdout, "(<false>,)\n", answer.stderr)

    def test_who_starts_his_own_world_finds_his_role_whatever_his_keyring_knows(self):
        open_keyring = ("printf x | gnome-keyring-daemon --unlock --components=secrets >/dev/null;"
                        'gdbus wait --session --timeout=10 org.freedesktop.secrets; exec "$@"')
        desktop, console = ["dbus-run-session", "--", "sh", "-c", open_keyring, "sh"], []

        def come(world, session, machine="his own"):
            home = self.world / machine
            home.mkdir(exist_ok=True)
            nowhere = {"GAME_WORLD": str(self.world / world), "HOME": str(home), "XDG_DATA_HOME": "", "XDG_RUNTIME_DIR": str(home),
                       "PYTHONUTF8": "1"}
            guest = [TOOL, "/usr/bin/python3", pathlib.Path(__file__).with_name("guest.py")]
            return subprocess.run([*session, *guest], env=os.environ | nowhere, stdout=subprocess.PIPE, check=True).stdout
        anna, berta = come("a desktop's", desktop), come("a console's", console)
        self.assertNotEqual(anna, berta)
        for role, *start in ((anna, "a desktop's", console), (anna, "a desktop's", desktop),
                             (anna, "a desktop's", desktop, "another"), (berta, "a console's", desktop)):
            with self.subTest(start):
                self.assertEqual(come(*start), role)
        shared = self.world / "a console's"
        ring = shared / "keyrings" / "login.keyring"
        for damage in (lambda: (shared / "keyring").write_text("that of another machine, which shares this folder"),
                       lambda: shutil.copy(ring, ring.with_name("login.of-another-machine.keyring")), lambda: os.truncate(ring, 40),
                       lambda: (shutil.rmtree(ring.parent), (shared / "world").write_text("{}"))):  # and the copy knows him
            damage()
            self.assertEqual(come("a console's", console), berta)

    def test_nothing_outlives_the_last_player(self):
        self.play("sleep 15 >/dev/null 2>&1 & echo plays; exec sleep 60").kill()  # he has opened a browser
        self.wait_until_closed()
        self.play()
        self.crash("host.py")
        self.wait_until_closed()

    def test_a_damaged_world_comes_back_from_its_copy(self):
        player = self.play()
        self.ask("/entry/login")
        self.ask("/entry/create", nickname="安娜", gtype=298)
        def lose(world):
            world.unlink()
            world.symlink_to("/proc/self/mem")  # whoever reads it gets an error
        damages = {"cut": lambda world: os.truncate(world, world.stat().st_size // 2), "empty": lambda world: os.truncate(world, 0),
                   "changed": lambda world: world.write_bytes(world.read_bytes().replace(b"'silver': 1", b"'silver': 9")),
                   "on a bad sector": lose}
        for name, damage in damages.items():
            with self.subTest(name):
                world, copy = self.world / "world", self.world / "world.copy"
                while not copy.exists() or copy.read_bytes() != world.read_bytes():
                    time.sleep(0.02)  # it is made beside the game
                self.crash()
                player.kill()
                damage(world)
                player = self.play()
                self.assertTrue(self.has_role())
                self.assertIn("备份", json.loads((self.world / "settings.json").read_text("utf-8"))["notice"])
                self.ask("/role/reg", username=name)  # something new is kept

    def test_who_finds_no_server_is_told_in_the_window(self):
        for file in ("players", "environment.json.new"):  # a folder stands in the way, as a full or write-protected disk does
            with self.subTest(file):
                (self.world / file).mkdir()
                told = subprocess.run([TOOL, "sh", "-c", 'cat "$GAME_SETTINGS"'], capture_output=True, timeout=20,
                                      env=os.environ | {"GAME_WORLD": str(self.world)})
                self.assertIn("无法启动", json.loads(told.stdout)["notice"])
                (self.world / file).rmdir()

    def test_nobody_else_on_the_machine_gives_orders(self):
        self.play()
        port = json.loads((self.world / "settings.json").read_text("utf-8"))["httpPort"]
        for page, headers in {"/test/order?quit=1": {}, "/test/order?quit=1&word=": {}, "/version": {"Host": "evil.example"},
                              "/serverlist": {"Origin": "http://evil.example"}}.items():
            with self.subTest(page), self.assertRaisesRegex(urllib.error.HTTPError, "403"):
                urllib.request.urlopen(urllib.request.Request(f"http://127.0.0.1:{port}{page}", headers=headers), timeout=5)
        for file in (self.world, self.world / "world", self.world / "log"):
            self.assertEqual(file.stat().st_mode & 0o077, 0, file)

    def test_a_long_game_leaves_the_server_awake(self):
        self.play()
        for _ in range(100):
            self.ask("/log/log", content="x" * 1000)


if __name__ == "__main__":
    unittest.main()
