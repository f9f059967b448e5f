#!/usr/bin/python3
"""Somebody lives in one world: three sessions a day, in which he does whatever can be done. In between the server is
ended or killed, and the clock goes on. What he owns is counted after each deed and after each start.

    week_test.py [DAYS [SEED]]
"""

import random
import signal
import sys
import tempfile
from pathlib import Path

from wire import CHAT, Line, Server  # isort: skip; it finds the server
from tables import rows, table

SESSIONS, DEEDS, BATTLES, WHILE_AWAY = 3, 60, 25, 7 * 3600
WHO = {"servid": "s1", "username": "anna", "password": "token"}
ALLOWANCE = {"silver": 2 ** 31 - 1, "ingots": 5000}
FAULT, LAST_LEVEL = -500, 72
PEOPLE = "貂蝉", "小乔", "太史慈"

# The messages that list what he has: things with a number and a type, and counts of a kind.
GENERALS, SKILLS, EQUIPMENT, HORSES, PETS, GEMS = 22, 33, 40, 48, 152, 222
THINGS = {GENERALS: ("gid", "type"), SKILLS: ("skillid", "skillType"), EQUIPMENT: ("equipid", "equipType"),
          HORSES: ("horseid", "type"), PETS: ("petid", "type"), GEMS: ("stoneid", "stone_type")}
COINS, ITEMS, SOLDIERS = 2, 9, 19
COUNTS = {ITEMS: ("type", "num"), SOLDIERS: ("armtype", "armnum")}
OFFERS = {30: (31, "wineid"), 35: (39, "skillid"), 55: (49, "horseid"), 159: (153, "petid")}  # by what accepts them
SILVER, PIECES = MARKETS = 114, 115
DEALS = {118: (PIECES, False), 119: (SILVER, False), 122: (PIECES, True), 123: (SILVER, True)}
OTHERS = 3, 5, 10, 116, 117, *(one for one, _ in OFFERS.values())

# What an answer says was paid: silver, ingots and so many of this item.
NO_ITEM, PEARL, KEY = 0, 12, 31
PAID = {**dict.fromkeys((18, 20, 27, 118, 121, 170), NO_ITEM), **dict.fromkeys((23, 24, 36, 50, 154), PEARL),
        **dict.fromkeys((32, 38, 46, 219, 221), KEY), 212: 14, 213: 25, 214: 23, 215: 28}

FIGHTS, LONGEST_FIGHT = (87, 206), 200  # seconds until they have brought what they bring
GIVES_AWAY = 24, 43, 44, 53, 120, 157, 221, 223, 224  # things that the request names
COMES_BACK = None, 122  # what nobody wants, after a while or when he asks for it
BRINGS_NOTHING = 46, 139, 172, 174, 187, 198, CHAT + 4, CHAT + 8  # that stands in a list, or not always


def numbers(argument):
    return {one for each in argument for one in numbers(each)} if isinstance(argument, (list, tuple)) else {argument}


class Life:
    def __init__(self, folder, dice):
        self.server, self.dice = Server(folder), dice
        self.clock, self.session, self.level = 0, 0, 0
        self.has = {}     # message → what it lists
        self.had = set()  # the numbers of all things that he has ever owned
        self.faults = []

    def blame(self, deed, fault):
        self.faults.append(f"day {1 + self.session // SESSIONS}, session {1 + self.session % SESSIONS}, {deed}: {fault}")

    # ---- his days

    def live(self, days):
        self.server.start(self.clock)
        self.server.order(lessons="done")
        self.server.page("/entry/login", **WHO)
        self.server.page("/entry/create", nickname="安娜", gtype=298, **WHO)
        self.server.end(signal.SIGTERM)
        for self.session in range(days * SESSIONS):
            self.enter()
            for item, count in self.dice.sample(list(self.has[ITEMS].items()), len(self.has[ITEMS]) // 2):
                self.do(139, item, count)  # what is used up is missed now and then
            for _ in range(DEEDS):
                self.do(*self.dice.choice(self.wishes()))
            self.fight()
            self.collect()
            self.leave()

    def enter(self):
        """The clock stands still until he has seen that all is as he left it."""
        self.server.start(self.clock)
        self.server.order(easy=1)
        self.line = Line(self.server)
        login = self.ask(1, WHO["username"], WHO["servid"], WHO["password"], 1)
        if login["result"] != 1:
            raise ConnectionError("he can't log in any more")
        self.chat = Line(self.server, is_chat=True)
        self.ask(CHAT + 1, login["uid"])
        had, self.has = self.has, self.look()
        for one in had:
            if had[one] != self.has[one]:
                self.blame("the start", f"list {one} was {had[one]} and is {self.has[one]}")
        if self.session and login["newer_step"] != str(self.session - 1):
            self.blame("the start", "the last lesson is forgotten")
        self.server.give(**ALLOWANCE)
        self.let_pass(WHILE_AWAY)
        self.judge("time passes", {})

    def leave(self):
        """Right after he has learnt something."""
        self.line.tell(177, 2, str(self.session))
        how = self.dice.choice((signal.SIGTERM, signal.SIGKILL))
        if how == signal.SIGKILL:
            self.ask(4001)  # it has arrived
        self.line.close()
        self.chat.close()
        self.server.end(how)

    def let_pass(self, seconds):
        self.clock += seconds
        self.server.pass_until(self.clock)

    def ask(self, number, *arguments):
        return (self.chat if number > CHAT else self.line).ask(number, *arguments)

    # ---- what he does

    def any(self, things, is_free=lambda thing: True):
        return self.dice.choice([number for number, thing in self.has[things].items() if is_free(thing)] or [None])

    def pair(self, things, rules):
        """Two of one kind, to be merged: the first he has had for long."""
        def kind(thing):
            return table(rules)[thing[THINGS[things][1]]]["nKind"]
        first = min(self.has[things], default=None)
        return first, self.any(things, lambda one: kind(one) == kind(self.has[things][first]))

    def wishes(self):
        """What his screens offer him: messages with their arguments."""
        dice, who, friend = self.dice, self.any(GENERALS), self.any(GENERALS, lambda one: not one["work"])
        piece, spare = self.any(EQUIPMENT), self.any(EQUIPMENT, lambda one: one["gid"] == -1)
        gem, loose = self.any(GEMS), self.any(GEMS, lambda one: one["equipid"] == -1)
        skill, horse, pet, item = self.any(SKILLS), self.any(HORSES), self.any(PETS), self.any(ITEMS)
        building, kind, name = dice.randint(1, 13), dice.randint(1, 6), dice.choice(PEOPLE)
        good, new_name = dice.choice(rows("Rule_good_buy")), f"关{dice.randrange(10 ** 6)}"
        places = [{"pos": place, "gid": gid} for place, gid in enumerate({who, friend}) if gid]
        wanted = [
            # the city
            (4, building), (6, kind), (7, kind), (8, kind, 1, 0), (20, kind), (172, dice.randint(1, 60), dice.randint(1, 4)),
            (171, dice.randint(1, 5), 1, 1), (217,), (218,),
            (29, 2), (34, 2), (54, 2), (158, 2), (212, 0), (213, 0), (214, 0), (215, 0),
            # the bag and the shop
            (11, 18), (13, dice.choice((6, 13, 15, 17, 20, 24, 33))), (14, dice.choice((29, 30)), 1), (15, 0), (17, 10),
            (18, dice.choice((1, 7, 12, 14, 22, 23, 25, 28, 31)), 2), (139, item, 1), (188, 7, who),
            (192, "YANLING"), (198, 0),
            # the command room
            (23, who, 0), (24, who, friend, 0, 0, 0, [0, 0], 0), (25, who), (26, who, dice.randrange(9)),
            (27, who, new_name, 0), (86, 1, places), (46, 0), (160, [1, 2]), (204, 1), (231, who, 1, 5), (238,),
            ({1: 236, 2: 170, 3: 237}[good["nKind"]], good["nType"], *((0, -1) if good["nKind"] == 1 else ())),
            (32, who, 0), (36, skill, 0), (37, who, skill, 0), (38, who, skill, 0),
            (41, who, piece), (42, who, piece), (43, *self.pair(EQUIPMENT, "Rule_equip"), 1000, 1), (44, [spare]),
            (219, piece, 0), (220, piece, loose), (221, piece, gem, dice.randint(1, 2), 0),
            (223, *self.pair(GEMS, "Rule_stone"), 1000), (224, [loose]),
            (50, horse, 0), (51, who, horse), (52, who, horse), (53, [horse]),
            (154, pet, 0), (155, who, pet), (156, who, pet), (157, pet),
            # other people
            (79, 1, 99, 1), (81, name, "近来可好", "甚好。"), (112, name), (110, name),
            (CHAT + 2, name, "在吗？", "", 1), (CHAT + 4, "在吗？", 1, "", 1, 0),
            (174,), (206, "赤兔追风"), (225,), (226,), (227,), (120, spare, 0, 50), (121, 1, dice.randint(1, 9)),
        ]
        for message, (listed, number) in OFFERS.items():
            offer = dice.choice([one[number] for one in self.has[listed]["arr"]] or [None])
            wanted.append((message, [offer] if message == 35 else offer, *((0, -1) if message == 30 else ())))
        for message, (market, is_own) in DEALS.items():
            trades = [one["tradeid"] for one in self.has[market]["arr"] if one["isself"] == is_own]
            wanted.append((message, dice.choice(trades or [None])))
        return [one for one in wanted if None not in one and [None] not in one]

    def do(self, message, *arguments):
        reply = self.ask(message, *arguments)
        if message in FIGHTS and reply["result"] == 1:
            self.let_pass(LONGEST_FIGHT)
        self.judge(f"message {message}{arguments}", reply, message, arguments)

    def fight(self):
        """A campaign's stage with all that it leaves, a tournament, then levels as far as he gets."""
        stage = 10000 + min(self.session + 1, LAST_LEVEL)
        for message, *arguments in ((62, stage, 1), (238,), (87,), (65,), (186, stage), (216, stage), (187, stage, 3)):
            self.do(message, *arguments)
        self.do(124)
        for _ in range(30):
            self.let_pass(10)
        captain = min(self.has[GENERALS])
        for _ in range(BATTLES):
            self.level = min(self.level + 1, LAST_LEVEL)
            self.ask(73, self.level, 1)
            won = self.ask(74, 1, [{"gid": captain, "dead": 3, "arr": [{"armtype": 1, "armnum": 235}]}], [], 0, 0)
            if won["result"] != 1:
                self.blame(f"level {self.level}", won)
        self.judge("battles", {})

    def collect(self):
        """The rewards for what he has done, and what lies in his letters."""
        for kind in range(1, 6):
            for task in self.ask(56, kind)["arr"]:
                if task["isfinish"]:
                    self.do(57, kind, task["taskid"])
        for letter in self.ask(79, 1, 99, 1)["arr"]:
            self.do(84, letter["mailid"])
            self.do(193, letter["mailid"])
            self.do(83, [letter["mailid"]])

    # ---- what he has

    def look(self):
        has = {market: self.ask(market, 1, 99) for market in MARKETS}  # who looks there lets others trade
        has |= {one: self.ask(one) for one in (*THINGS, *COUNTS, COINS, *OTHERS)}
        for one, (number, _) in THINGS.items():
            has[one] = {thing[number]: thing for thing in has[one]["arr"]}
        for one, (kind, count) in COUNTS.items():
            has[one] = {each[kind]: each[count] for each in has[one]["arr"]}
        has[COINS] = {name: has[COINS][name] for name in ("gold", "money")}
        return has

    def judge(self, deed, reply, message=None, arguments=()):
        """Nothing is lost or paid but for what he has asked, and a refusal changes nothing."""
        before, self.has = self.has, self.look()
        if reply.get("result", 1) < 0:
            if reply["result"] == FAULT:
                self.blame(deed, "a fault of the server's")
            if before != self.has:
                self.blame(deed, f"refused with {reply['result']}, and yet {self.changes(before)}")
            return
        given = numbers(arguments) if message in GIVES_AWAY else set()
        for one, (_, kind) in THINGS.items():
            for number, thing in before[one].items():
                now = self.has[one].get(number)
                if now and now[kind] != thing[kind]:
                    self.blame(deed, f"{thing} has become {now}")
                if not now and number not in given and thing.get("equipid") not in given:
                    self.blame(deed, f"{thing} is gone")
            for number in self.has[one].keys() - before[one].keys():
                if (one, number) in self.had and message not in COMES_BACK:
                    self.blame(deed, f"the new {self.has[one][number]} has an old number")
                self.had.add((one, number))
        self.count(deed, reply, message, before)

    def changes(self, before):
        return {one: (before[one], self.has[one]) for one in before if before[one] != self.has[one]}

    def count(self, deed, reply, message, before):
        """What he has paid is what he was told, and he got something for it."""
        spent = {(one, kind): before[one].get(kind, 0) - self.has[one].get(kind, 0)
                 for one in (COINS, *COUNTS) for kind in before[one].keys() | self.has[one].keys()}
        if message in PAID:
            told = {(COINS, "gold"): reply.get("gold", 0), (COINS, "money"): reply.get("money", 0)}
            if PAID[message]:
                told[ITEMS, PAID[message]] = reply["pnum"]
            for what, count in told.items():
                if spent.get(what, 0) != count:
                    self.blame(deed, f"{count} of {what} is said to be paid, and {spent.get(what, 0)} is")
        lost = [what for what, count in spent.items() if count > 0]
        has_got = min(spent.values()) < 0 or self.changes(before).keys() - {COINS, *COUNTS}
        if lost and message not in BRINGS_NOTHING and not (has_got and message):
            self.blame(deed, f"{lost} is less, and he has got nothing for it")


def main():
    days, seed = (*map(int, sys.argv[1:]), *(2, 1)[len(sys.argv) - 1:])
    with tempfile.TemporaryDirectory() as folder:
        life = Life(Path(folder), random.Random(seed))
        try:
            life.live(days)
        except (OSError, KeyError) as fault:
            life.blame("the end", repr(fault))
            life.server.end(signal.SIGKILL)
        log = (Path(folder) / "log").read_text("utf-8")
    print(*life.faults[:20], sep="\n")
    if "Traceback" in log:
        print(log[-5000:])
    sys.exit(bool(life.faults) or "Traceback" in log)


if __name__ == "__main__":
    main()
