"""Update packs (.cclib): one record after another, each a name and a content with their lengths."""

import struct
import subprocess
import tempfile
from pathlib import Path

FILES = ("qarn.mod", "images/login/login.ccax")  # what an ordered pack brings: the game and one picture
signing_key = None                               # a PEM file; the client knows the public half


def record(name, data):
    return struct.pack(">H", len(name.encode())) + name.encode() + struct.pack(">I", len(data)) + data


def proof(module, version):
    """Who made the module, and for which version: the signature covers both."""
    with tempfile.NamedTemporaryFile() as signed:
        signed.write(version.encode() + b"\0" + module)
        signed.flush()
        sign = ["openssl", "pkeyutl", "-sign", "-rawin", "-inkey", signing_key, "-in", signed.name]
        return subprocess.run(sign, check=True, capture_output=True).stdout + version.encode()


def content(program, name):
    return next(file for file in (program / name, program / "assets" / name) if file.is_file()).read_bytes()


def made(program, version, kind="whole"):
    """A pack of what lies in the program's folder, or one that no client may take: forged, or cut."""
    files = {name: content(Path(program), name) for name in FILES}
    files["qarn.mod.sig"] = proof(files["qarn.mod"], version)
    if kind == "forged":
        files["qarn.mod"] += b"\0"
    pack = b"".join(record(name, data) for name, data in files.items())
    return pack[:-1] if kind == "cut" else pack
