"""Update packs (.cclib): one record after another, each a name and a content with their lengths."""

import hashlib
import json
import struct
import subprocess
import tempfile
from pathlib import Path

FILES = ("qarn.mod", "images/login/login.ccax")  # what an ordered pack brings: the game and one picture
CONTENTS = "contents.signed"                     # … and what vouches for them
signing_key = None                               # the client knows its public half


def openssl(*arguments, input=None):
    return subprocess.run(["openssl", *arguments], input=input, check=True, capture_output=True).stdout


def make_key():
    """Signs with a new key from now on, and gives its public half in hex."""
    global signing_key
    signing_key = openssl("genpkey", "-algorithm", "ed25519")
    return openssl("pkey", "-pubout", "-outform", "DER", input=signing_key)[-32:].hex()


def record(name, data):
    return struct.pack(">H", len(name.encode())) + name.encode() + struct.pack(">I", len(data)) + data


def contents(files, since, version):
    """Says what a pack holds and which versions it joins, behind the signature of those who publish it."""
    hashes = {name: hashlib.sha256(data).hexdigest() for name, data in files.items()}
    text = json.dumps({"version": version, "since": since, "files": hashes}).encode()
    with tempfile.NamedTemporaryFile() as signed:
        signed.write(text)
        signed.flush()
        return openssl("pkeyutl", "-sign", "-rawin", "-inkey", "/dev/stdin", "-in", signed.name, input=signing_key) + text


def content(program, name):
    return next(file for file in (program / name, program / "assets" / name) if file.is_file()).read_bytes()


def made(program, version, kind="whole"):
    """A pack of what lies in the program's folder, or one that no client can use: forged, cut, or made for another machine."""
    files = {name: content(Path(program), name) for name in FILES}
    if kind == "foreign":
        files["qarn.mod"] = b"MZ"
    files[CONTENTS] = contents(files, "1.0.0", version)
    if kind == "forged":
        files["qarn.mod"] += b"\0"
    pack = b"".join(record(name, data) for name, data in files.items())
    return pack[:-1] if kind == "cut" else pack
