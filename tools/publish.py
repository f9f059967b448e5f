#!/usr/bin/python3
"""Makes what the web server tells players of the newest version, and the updates that lead to it:

    tools/publish.py KEY SITE RELEASE …

Each RELEASE is a folder in which a version is installed. SITE gets the page `version`, and in `packs/`, where the package
lies, an update from every version that can take one. KEY signs them. docs/publishing.md tells the whole way.
"""

import filecmp
import hashlib
import json
import struct
import subprocess
import sys
import tempfile
from pathlib import Path


def openssl(*arguments):
    return subprocess.run(["openssl", *arguments], check=True, stdout=subprocess.PIPE).stdout


def public_half(key):
    return openssl("pkey", "-in", key, "-pubout", "-outform", "DER")[-32:].hex()


class Release:
    def __init__(self, folder):
        self.home = Path(folder, "lib", "yanling")
        settings = json.loads((self.home / "settings.json").read_text("utf-8"))
        self.version, self.packs, self.trusts = (settings[name] for name in ("version", "packs", "packKey"))
        self.kit = next(self.home.glob("libkit.so.*")).name

    def files(self):
        """By their names in an update."""
        assets = self.home / "assets"
        pictures = {file.relative_to(assets).as_posix(): file for file in assets.rglob("*") if file.is_file()}
        return pictures | {"qarn.mod": self.home / "qarn.mod"}


def changed(old, new):
    before = old.files()
    return {name: file.read_bytes() for name, file in new.files().items()
            if name not in before or not filecmp.cmp(file, before[name], shallow=False)}


def pack(files, since, version, key):
    """One record after another, each a name and a content with their lengths. `contents.signed` vouches for the others."""
    hashes = {name: hashlib.sha256(data).hexdigest() for name, data in files.items()}
    with tempfile.NamedTemporaryFile() as contents:
        contents.write(json.dumps({"version": version, "since": since, "files": hashes}).encode())
        contents.flush()
        signature = openssl("pkeyutl", "-sign", "-rawin", "-inkey", key, "-in", contents.name)
        files = files | {"contents.signed": signature + Path(contents.name).read_bytes()}
    names = {name: name.encode() for name in files}
    return b"".join(struct.pack(">H", len(names[name])) + names[name] + struct.pack(">I", len(data)) + data
                    for name, data in files.items())


def publish(key, site, folders):
    *older, newest = sorted(map(Release, folders), key=lambda release: release.version)
    packs, since = Path(site, "packs"), newest.version
    packages = {file.name.split("_")[1]: file.name for file in packs.glob("*.deb")}
    if since in [release.version for release in older]:
        sys.exit(f"Two releases call themselves {since}: data/settings.json names the version.")
    if newest.trusts != public_half(key):
        sys.exit(f'{since} would take no update signed by {key}: "packKey" in data/settings.json is not its public half.')
    if since not in packages:
        sys.exit(f"The package of {since} is missing in {packs}.")
    for old in reversed(older):
        if (old.kit, old.trusts) != (newest.kit, newest.trusts):
            print(f"{old.version} and older: the whole package, because {'the key' if old.kit == newest.kit else 'libkit'} is new")
            break
        files = changed(old, newest)
        if "qarn.mod" not in files:  # it holds its version
            sys.exit(f"{newest.version} has the same game as {old.version}: was it built to the end before it was installed?")
        update = pack(files, old.version, newest.version, key)
        (packs / f"{old.version}.cclib").write_bytes(update)
        since = old.version
        print(f"{old.version}: an update of {len(update) / 1e6:.1f} MB")
    given = [release.version for release in (*older, newest)]
    if forgotten := [version for version in packages if since <= version and version not in given]:
        sys.exit(f"Players of {', '.join(forgotten)} would find no update: name the folder of that version, too.")
    page = {"version": newest.version, "hotupdate": str(int(since < newest.version)), "lastTotalUpdate": since}
    address = newest.packs + packages[newest.version]
    Path(site, "version").write_text(json.dumps(page | {"apk_url": address, "ipa_url": address}))


if __name__ == "__main__":
    if len(sys.argv) < 4:
        sys.exit(__doc__)
    publish(sys.argv[1], sys.argv[2], sys.argv[3:])
