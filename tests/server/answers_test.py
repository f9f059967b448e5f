"""The local server tells the right players, and no answer loses what it says."""

import asyncio
import contextlib
import io
import random
import re
import struct
import sys
import types
import unittest
import unittest.mock
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

import answers  # noqa: E402
import armies  # noqa: E402
import duels  # noqa: E402
from answers import arena, boxes, recruiting  # noqa: E402
from belongings import add_equipment, add_horse  # noqa: E402
from connection import Connection  # noqa: E402
from prowess import learn, strength  # noqa: E402
from schema import CHAT, Schema  # noqa: E402
from tables import table  # noqa: E402
from timing import hours  # noqa: E402
from world import Role, world  # noqa: E402

WHISPER, WHISPERED = CHAT + 2, CHAT + 3


def enter(name):
    """A new player, and what he hears."""
    role = world.roles["s1", name] = Role(name, name, captain=1)
    heard = []
    answers.ears[role.uid] = {lambda number, reply: heard.append((number, reply["nickname"]))}
    return role, heard


class Answers(unittest.TestCase):
    def test_a_player_of_the_servers_own_answers_him_who_spoke(self):
        answers.load()
        (anna, annas), (_, berts) = enter("安娜"), enter("伯特")
        self.assertEqual(answers.handlers[WHISPER](anna, "貂蝉", "在吗？", "", 1), {"result": 1})
        self.assertEqual((annas, berts), ([(WHISPERED, "貂蝉")], []))

    def test_a_won_level_opens_the_next_and_pays_once(self):
        answers.load()
        role, _ = enter("关平")
        start, finish = answers.handlers[73], answers.handlers[74]
        Schema().write_reply(73, start(role, 1, 1))
        self.assertEqual(start(role, 2, 1), {"kind": 0})
        gid, potions, silver = role.formation[0], role.items[1], role.silver
        kills = [{"gid": gid, "dead": 1, "arr": [{"armtype": 1, "armnum": 5}]}]
        won = finish(role, 1, kills, [{"ptype": 1, "pnum": 2}], 0, 0)
        Schema().write_reply(74, won)
        self.assertEqual((role.items[1], role.silver), (potions - 2, silver + won["gold"]))
        self.assertLess(finish(role, 1, kills, [], 0, 0)["result"], 0)
        self.assertEqual(start(role, 2, 4)["kind"], 2)

    def test_a_player_who_has_grown_wins_where_he_lost(self):
        answers.load()
        role, _ = enter("关兴")
        role.formation[1] = role.recruit(75)
        answers.handlers[238](role)  # he gets soldiers
        role.silver = role.items[12] = 10 ** 6

        def wins():
            enemies = sys.modules["answers.teams"].enemies
            return [duels.fight(armies.troops(role), enemies(10005, 1), random.Random(seed)).result
                    for seed in range(50)].count(duels.WON)
        self.assertLess(wins(), 5)
        for gid in list(role.generals) * 14:
            self.assertEqual(answers.handlers[23](role, gid, 0)["result"], 1)
        self.assertGreater(wins(), 45)
        before = strength(role)
        answers.handlers[41](role, role.formation[1], add_equipment(role, 1010)["equipid"])
        self.assertEqual(strength(role), before + 10)

    def test_who_rises_after_a_battle_pays_no_ingots_unasked(self):
        answers.load()
        role, _ = enter("关银屏")
        role.items.clear()
        captain, pearl = role.formation[0], table("Rule_prop")[12]["nMoney"]
        role.generals[captain]["experience"] = 10 ** 6
        self.assertEqual([answers.handlers[23](role, captain, agreed)["money"] for agreed in (0, pearl)], [0, pearl])

    def test_what_the_texts_promise_makes_an_army_stronger(self):
        answers.load()
        role, _ = enter("关索")
        captain, horse, archers = role.formation[0], add_horse(role, 1)["horseid"], 2
        for what, comes in (("a shrine", lambda: role.buildings.update({7: 50, 12: 50})),
                            ("a horse", lambda: answers.handlers[51](role, captain, horse)),
                            ("better soldiers", lambda: role.generals[captain].update(armtype=archers)),
                            ("their science", lambda: role.sciences.update({archers: {"level": 30, "until": 0}}))):
            before = armies.might(armies.troops(role))
            comes()
            with self.subTest(what):
                self.assertGreater(armies.might(armies.troops(role)), before)

    def test_incense_lets_generals_learn_half_as_much_again(self):
        answers.load()
        role, _ = enter("关银屏")
        captain, incense = role.formation[0], 18
        self.assertEqual(learn(role, {captain: 100}), [{"gid": captain, "exp": 100}])
        role.items[incense] = 1
        answers.handlers[11](role, incense)
        self.assertEqual(learn(role, {captain: 100}), [{"gid": captain, "exp": 150}])
        self.assertEqual(role.generals[captain]["experience"], 250)

    def test_what_is_opened_holds_as_much_as_its_text_says(self):
        answers.load()
        role, _ = enter("糜芳")
        purse, pack, crystals = 17, 13, range(5001, 5006)
        for kind, item in table("Rule_prop").items():
            said = re.search(r"打开可得\D*?(\d+)(万?)", item["strIntro"])
            if said:
                role.items, count = {kind: 1}, int(said[1]) * (10_000 if said[2] else 1)
                with self.subTest(item["strName"]):
                    if said[2]:
                        self.assertEqual(answers.handlers[purse](role, kind)["gold"], count)
                    else:
                        answers.handlers[pack](role, kind)
                        self.assertEqual(set(role.items.values()), {count})
                        self.assertEqual(role.items.keys() == set(crystals), "五色" in item["strIntro"])

    def test_what_was_won_is_shown_however_late_its_box_is_opened(self):
        answers.load()
        player = Role("马岱", "player", captain=1)
        box, gem, start, letters, stage = 186, 226, 197, 79, 10001
        for _ in range(3):  # his captain waits for nobody
            boxes.win(player, stage)
            arena.outcome(player, True)
        for _ in range(2):
            self.assertEqual(answers.handlers[box](player, stage)["result"], 1)
            self.assertGreater(answers.handlers[gem](player)["pnum"], 0)
        for told in ["战利品"], []:  # he has closed the game
            before = answers.handlers[letters](player, 1, 9, 1)["arr"]
            answers.handlers[start](player)
            after = answers.handlers[letters](player, 1, 9, 1)["arr"]
            self.assertEqual([one["title"] for one in after[len(before):]], told)
            self.assertEqual(len(player.gems), 3)

    def test_a_larger_house_draws_better_offers(self):
        answers.load()
        role, _ = enter("马云騄")

        def prices(house):
            return sum(recruiting.table(house.rules)[recruiting.drawn(role, house)[house.kind]][house.price] for _ in range(400))
        houses = recruiting.WINE_BAR, recruiting.SKILL_HALL, recruiting.STABLE, recruiting.PET_SHRINE
        small = [prices(house) for house in houses]
        role.buildings = dict.fromkeys(role.buildings, 50)
        for house, before in zip(houses, small):
            with self.subTest(house.name):
                self.assertGreater(prices(house), 1.1 * before)

    def test_a_tournament_goes_on_until_one_is_left(self):
        answers.load()
        role, _ = enter("张苞")
        heard, schema = [], Schema()
        for orders, places in (({"contenders": 11}, [16, 8, 4, 2, 1]), ({"contenders": 31, "strength": 900}, [32, 16, 8, 4, 2, 1])):
            world.orders = orders
            heard.clear()

            def hear(number, reply):
                schema.write_reply(number, reply)
                heard.append((number, reply))
            answers.ears[role.uid] = {hear}

            async def play():
                hours.tell("test", hours.passed)
                self.assertEqual(answers.handlers[124](role)["result"], 1)
                while heard[-1][0] != 82:  # the letter with the prize
                    hours.tell("test", hours.passed + 1)
                    await asyncio.sleep(0)
            asyncio.run(play())
            self.assertEqual([len(reply["playerArr"]) for number, reply in heard if number in (127, 128)], places)
            ranking = next(reply["playerArr"] for number, reply in heard if number == 134)
            self.assertEqual(len({one["nickname"] for one in ranking}), orders["contenders"] + 1)
            self.assertEqual(answers.handlers[133](role), {})
        world.orders = {}

    def test_who_asks_for_what_is_not_there_is_refused_and_not_left_waiting(self):
        answers.load()
        frames, lead, nobody = [], 231, 0
        line = Connection(None, types.SimpleNamespace(write=frames.append), is_chat=False)
        line.play_as(enter("关兴平")[0])

        async def ask():
            line.answer(lead, struct.pack(">ihh", nobody, 1, 5))
            await asyncio.sleep(0)
        with contextlib.redirect_stderr(io.StringIO()):
            asyncio.run(ask())
        size, number, result = struct.unpack("<I", frames[0][:4]) + struct.unpack(">hh", frames[0][4:])
        self.assertEqual((size, number), (8, lead))
        self.assertLess(result, 0)

    def test_what_many_are_told_at_once_is_kept_once_and_before_they_hear_it(self):
        seen = []
        lines = [Connection(None, types.SimpleNamespace(write=lambda frame: seen.append("told")), is_chat=True) for _ in range(3)]

        async def speak():
            for line in lines:
                line.send(WHISPERED, {"msg": "诸位好"})
            await asyncio.sleep(0)
        with unittest.mock.patch.object(world, "keep", lambda: seen.append("kept")):
            asyncio.run(speak())
        self.assertEqual(seen, ["kept"] + ["told"] * 3)

    def test_a_misspelt_field_is_a_fault(self):
        with self.assertRaises(KeyError):
            Schema().write_reply(2, {"sliver": 5})


if __name__ == "__main__":
    unittest.main()
