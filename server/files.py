"""Files that are there whole or as they were before, also after a power cut, and that nobody else on the machine reads."""

import os


def write_whole(file, text, waits=True):
    """A slow disk takes seconds: who doesn't wait for it calls `settle` later."""
    new = file.with_name(file.name + ".new")
    try:
        with open(os.open(new, os.O_WRONLY | os.O_CREAT | os.O_TRUNC, 0o600), "wb") as out:
            out.write(text.encode("utf-8", "replace"))  # a folder's name may be no text
            out.flush()
            if waits:
                os.fsync(out)
        new.replace(file)
    except OSError:
        new.unlink(missing_ok=True)
        raise


def settle(file):
    """From now on no power cut takes it."""
    with open(file) as written:
        os.fsync(written)
