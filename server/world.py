"""Accounts, roles and what they own."""

import ast
import asyncio
import errno
import hashlib
import secrets
import sys
import time
from concurrent.futures import ThreadPoolExecutor
from dataclasses import dataclass, field
from pathlib import Path

import older
from files import settle, write_whole
from tables import table
from timing import hours, now, zone


class Numbers:
    """For whatever is new: each only once, however often the server starts."""
    last = 1000

    def __next__(self):
        self.last += 1
        return self.last


ids = Numbers()
MOST = 2 ** 31 - 1  # of anything that a player has: messages tell no more
LED = 17            # soldiers, by a general who has enough of them
WARNS_EVERY = 60    # seconds, while nothing can be saved


def day(moment):
    """Of the server's calendar."""
    return (moment - zone()) // 86400


def of_today(moments):
    return [moment for moment in moments if day(moment) == day(now())]


@dataclass
class Role:
    name: str
    account: str
    captain: int
    level: int = 1  # of his captain at first
    uid: int = field(default_factory=lambda: secrets.randbelow(MOST) + 1)  # as others know him
    country: int = 1
    logins: int = 0
    silver: int = 100_000
    ingots: int = 1_000
    vip: int = 0
    repute: float = 0
    generals: dict = field(default_factory=dict)      # by id, in the fields of the general list
    formation: dict = field(default_factory=dict)     # place → general id
    items: dict = field(default_factory=lambda: {1: 5, 2: 3, 12: 200, 14: 5, 16: 20, 19: 3, 22: 50, 23: 5, 25: 5, 26: 5,
                                                 28: 5, 31: 3})
    equipment: dict = field(default_factory=dict)
    gems: dict = field(default_factory=dict)
    horses: dict = field(default_factory=dict)
    pets: dict = field(default_factory=dict)
    skills: dict = field(default_factory=dict)
    soldiers: dict = field(default_factory=lambda: {1: 60})
    buildings: dict = field(default_factory=lambda: {kind: 1 for kind in range(1, 14)})
    upgraded: dict = field(default_factory=dict)      # building → when, in seconds
    sciences: dict = field(default_factory=dict)      # type → {level, until}
    riddles: set = field(default_factory=set)         # solved
    missed_riddles: set = field(default_factory=set)  # another try costs silver
    tutorial: tuple = (0, "")                         # how far it is: not begun, begun or done; which lessons
    battles: list = field(default_factory=list)       # when today's were fought

    def __post_init__(self):
        self.formation[0] = self.recruit(self.captain, self.level, works=True)
        self.generals[self.formation[0]]["armnum"] = LED

    def __setattr__(self, name, value):
        super().__setattr__(name, min(value, MOST) if name in ("silver", "ingots") else value)

    @property
    def picture(self):
        return table("Rule_general_text")[self.captain]["nHeadPic"]

    def recruit(self, kind, level=1, works=False):
        rule = table("Rule_general_text")[kind]
        gid = next(ids)
        grown = {stat: int(rule["n" + stat] + rule[f"f{stat}Add"] * level) for stat in ("Force", "Defend", "Power", "Speed")}
        self.generals[gid] = {
            "gid": gid, "type": kind, "name": rule["strName"], "level": level, "work": int(works), "skill_hole": 2,
            "force": grown["Force"], "defend": grown["Defend"], "power": grown["Power"], "speed": grown["Speed"],
            "armtype": 1, "armnum": 0,
        }
        return gid

    def fought(self):
        """One more of the battles that a day has."""
        self.battles = of_today(self.battles) + [now()]

    def own(self, name, first=dict):
        """What a feature keeps with the role, under a name of its own; `first` makes what he begins with."""
        if name not in vars(self):
            setattr(self, name, first())
        return getattr(self, name)


def sealed(token):
    return hashlib.sha256(token.encode()).hexdigest()


SEAL = "\n# "  # goes before the digest that ends a kept world
DAMAGES = OSError, ValueError, SyntaxError, TypeError, KeyError, MemoryError, RecursionError  # when it is damaged


def opened(file):
    """What a kept world holds; an error when somebody has damaged it."""
    text, seal, digest = file.read_text("utf-8").partition(SEAL)
    if seal and sealed(text) != digest:
        raise ValueError("damaged")
    return ast.literal_eval(text)


class World:
    def __init__(self):
        self.tokens = {}   # account → its sealed token
        self.roles = {}    # (server, account) → Role
        self.memory = {}   # what features keep with the world: name → value
        self.orders = {}   # what a test has asked for: name → value
        self.files = []    # keep accounts and roles from one start to the next, both the same
        self.kept = ""     # what stands in them
        self.newest = self.copied = ""  # all that the first holds, and the second
        self.copier = ThreadPoolExecutor(1)
        self.retry = None
        self.warn = print  # all who play …
        self.warned = 0    # … and when

    def owner(self, account):
        """Whose roles it plays: its own or, when a keyring has forgotten who he was, those of the older account."""
        return self.memory.get("older accounts", {}).get(account, account)

    def role_of(self, server, account):
        return self.roles.get((server, self.owner(account)))

    def welcome(self, account, seal):
        """The world belongs to him, though it doesn't know him: he goes on as whoever has played here the most."""
        players = [role for (server, _), role in self.roles.items() if server]
        if players:
            most = max(players, key=lambda role: role.logins)
            self.tokens.setdefault(account, seal)
            self.memory.setdefault("older accounts", {}).setdefault(account, most.account)

    def with_id(self, uid):
        return next((role for role in self.roles.values() if role.uid == uid), None)

    def named(self, nickname):
        return next((role for role in self.roles.values() if role.name == nickname), None)

    def keep(self):
        """Writes what has changed. Whoever is told of a change finds it again, however the server ends."""
        if not self.files:
            return
        roles = {key: vars(role) for key, role in self.roles.items()}
        text = repr({"next id": ids.last + 1, "one counter": True, "tokens": self.tokens, "roles": roles, "memory": self.memory})
        if text == self.kept:
            return
        whole = f"{text[:-1]}, 'hours': {hours.kept()}}}"  # alone they are no change
        try:
            self.write(whole + SEAL + sealed(whole))
        except OSError as fault:  # a full disk ends no game
            print(f"The world is not saved: {fault}", file=sys.stderr)
            if self.retry:
                self.retry.cancel()
            self.retry = asyncio.get_running_loop().call_later(1, self.keep)
            if self.warned + WARNS_EVERY <= now():
                self.warned = now()
                self.warn("磁盘已满或无法写入，新的进度还没有保存！腾出空间后会自动保存。")
            return
        self.kept = text
        if self.warned:
            self.warned = 0
            self.warn("新的进度已经保存。")

    def write(self, text):
        """The player waits for no slow disk: beside the game all is made to last, and copied. Where there is no room for
        both, the copy makes way."""
        file, copy = self.files
        try:
            write_whole(file, text, waits=False)
        except OSError as fault:
            if fault.errno not in (errno.ENOSPC, errno.EDQUOT) or not file.exists():
                raise
            self.copier.submit(copy.unlink, missing_ok=True).result()
            write_whole(file, text, waits=False)
        self.newest = text
        self.copier.submit(self.copy)

    def copy(self):
        file, copy = self.files
        text = self.newest
        if text != self.copied:
            settle(file)
            write_whole(copy, text)
            self.copied = text

    def live_in(self, file):
        """Goes on as the file tells, or its copy, and keeps everything there from now on. Gives what players have to know."""
        self.files = [file, file.with_name(file.name + ".copy")]
        damaged = None
        for kept in filter(Path.exists, self.files):
            try:
                self.take(opened(kept))
                return f"存档已损坏，游戏从备份中恢复了进度。损坏的文件另存为：{damaged}" if damaged else ""
            except PermissionError:  # it is whole, and another user's
                raise
            except DAMAGES:
                damaged = kept.replace(kept.with_name(kept.name + ".damaged"))
        return f"存档已损坏，无法恢复，只能重新开始。损坏的文件另存为：{damaged}" if damaged else ""

    def take(self, saved):
        is_old = "one counter" not in saved
        for key, values in saved["roles"].items():
            role = self.roles[key] = Role(values["name"], values["account"], values["captain"])
            for name, value in values.items():
                if name != "uid" or not is_old:  # some were given twice
                    setattr(role, name, value)
        hours.go_on(*saved.get("hours", [saved.get("moment", time.time())] * 2))
        self.tokens, self.memory = saved["tokens"], saved.get("memory", {})
        ids.last = saved["next id"] - 1
        if is_old:
            for role in self.roles.values():
                older.renumber(role, ids)


world = World()
