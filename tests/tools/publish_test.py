"""What players of each version are told when a new one is published."""

import json
import pathlib
import sys
import tempfile
import unittest

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[2] / "tools"))

import publish  # noqa: E402


class Publish(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = pathlib.Path(folder.name)
        self.key, self.lost_key = (self.make_key(name) for name in ("key", "lost"))

    def make_key(self, name):
        publish.openssl("genpkey", "-algorithm", "ed25519", "-out", self.folder / name)
        return self.folder / name

    def install(self, version, kit="1", key=None, **pictures):
        folder = self.folder / version
        home = folder / "lib" / "yanling"
        (home / "assets" / "ui").mkdir(parents=True)
        settings = {"version": version, "packs": "https://play.example/packs/", "packKey": publish.public_half(key or self.key)}
        files = {"settings.json": json.dumps(settings), f"libkit.so.{kit}": "", "qarn.mod": version}
        for name, text in (files | {f"assets/ui/{name}": text for name, text in pictures.items()}).items():
            (home / name).write_text(text)
        return folder

    def publish(self, *releases, packages=("1.0.3",), key=None):
        site = pathlib.Path(tempfile.mkdtemp(dir=self.folder))
        (site / "packs").mkdir()
        for version in packages:
            (site / "packs" / f"yanling_{version}_amd64.deb").touch()
        publish.publish(key or self.key, site, releases)
        return json.loads((site / "version").read_text()), {file.stem for file in site.glob("packs/*.cclib")}

    def test_who_can_take_an_update_gets_it_and_others_the_package(self):
        first, second, newest = self.install("1.0.1", kit="old"), self.install("1.0.2"), self.install("1.0.3")
        stranger = self.install("1.0.2b", key=self.lost_key)
        for releases, since, updates in (((newest, second), "1.0.2", {"1.0.2"}), ((first, newest, second), "1.0.2", {"1.0.2"}),
                                         ((first, newest), "1.0.3", set()), ((second, stranger, newest), "1.0.3", set()),
                                         ((newest,), "1.0.3", set())):
            with self.subTest([release.name for release in releases]):
                page, packs = self.publish(*releases)
                self.assertEqual((page["version"], page["lastTotalUpdate"], packs), ("1.0.3", since, updates))
                self.assertEqual(page["hotupdate"], "1" if updates else "0")
                self.assertEqual(page["apk_url"], "https://play.example/packs/yanling_1.0.3_amd64.deb")

    def test_an_update_holds_what_has_changed(self):
        old, new = self.install("1", same="a", changed="a", gone="a"), self.install("2", same="a", changed="b", added="b")
        changed = publish.changed(publish.Release(old), publish.Release(new))
        self.assertEqual(changed, {"ui/changed": b"b", "ui/added": b"b", "qarn.mod": b"2"})

    def test_nothing_is_published_that_players_could_not_use(self):
        old, newest, again = self.install("1.0.1"), self.install("1.0.3"), self.folder / "again"
        again.symlink_to(newest)
        for reason, releases, how in (("call themselves", (newest, again), {}), ("missing", (newest,), {"packages": ()}),
                                      ("Players of 1.0.2 ", (old, newest), {"packages": ("1.0.2", "1.0.3")}),
                                      ("packKey", (newest,), {"key": self.lost_key})):
            with self.subTest(reason), self.assertRaisesRegex(SystemExit, reason):
                self.publish(*releases, **how)


if __name__ == "__main__":
    unittest.main()
