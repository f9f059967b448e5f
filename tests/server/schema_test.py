"""Somebody who owns a bit of everything asks everything that can be asked. Whatever he hears fits the schema: a client
waits in vain for an answer that does not, and gives up the line."""

import asyncio
import sys
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

import answers  # noqa: E402
import rivals  # noqa: E402
from answers import boxes, live, tasks, teams  # noqa: E402
from answers.country_war import city_of  # noqa: E402
from belongings import add_equipment, add_gem, add_horse, add_pet, add_skill  # noqa: E402
from schema import CHAT, Schema  # noqa: E402
from tables import rows, table  # noqa: E402
from world import Role, world  # noqa: E402

NOBODY_ASKS = {47}  # refused to everybody
PLENTY = 10 ** 6


def rich(name):
    role = world.roles["s1", name] = Role(name, name, captain=1, silver=100 * PLENTY, ingots=PLENTY)
    role.items = dict.fromkeys([kind for kind in table("Rule_prop") if kind < 34 or 5000 < kind < 5006], PLENTY)
    role.soldiers[1] = PLENTY
    return role


def requests(role, other):
    """(message, its arguments): each is made up when those before it are answered."""
    me = role.formation[0]
    sword, spare, old = (add_equipment(role, 1001)["equipid"] for _ in range(3))
    ruby, flawed, dull = (add_gem(role, 5501)["stoneid"] for _ in range(3))
    horse, pet, skill = add_horse(role, 1)["horseid"], add_pet(role, 851)["petid"], add_skill(role, 806)["skillid"]
    friend, given = role.recruit(75), role.recruit(76)
    goods = {row["nKind"]: row["nType"] for row in rows("Rule_good_buy")}

    def offer(house, number):
        return role.offers[house][0][number]

    yield from ((4, 1), (6, 1), (7, 1), (8, 1, 1, 0), (20, 1), (172, 1, 1))
    yield from ((11, 18), (13, 13), (14, 29, 1), (15, 0), (17, 10), (18, 12, 2), (139, 1, 1), (188, 7, me), (198, 0))
    yield from ((23, me, 0), (24, me, given, 0, 0, 0, [0, 0], 0), (26, friend, 1), (25, friend), (27, me, "关", 0))
    yield from ((46, 0), (86, 1, [{"pos": 0, "gid": me}]), (160, [1, 2]), (204, 1), (231, me, 1, 5), (235, 1, 0))
    yield from ((236, goods[1], 0, -1), (170, goods[2]), (237, goods[3]))
    yield from ((32, me, 0), (36, skill, 0), (37, me, skill, 0), (38, me, skill, 0))
    yield from ((41, me, sword), (42, me, sword), (43, sword, spare, 0, 1), (171, 1, 1, 1))
    yield from ((219, sword, 0), (220, sword, ruby), (221, sword, ruby, 2, 0), (223, ruby, flawed, 0))
    yield from ((50, horse, 0), (51, me, horse), (52, me, horse), (154, pet, 0), (155, me, pet), (156, me, pet))
    yield from ((44, [old]), (53, [horse]), (157, pet), (224, [dull]))

    yield from ((29, 3), (34, 3), (54, 3), (158, 3))
    yield from ((30, offer("wine bar", "wineid"), 0, -1), (35, [offer("skill hall", "skillid")]))
    yield from ((55, offer("stable", "horseid")), (159, offer("pet shrine", "petid")))
    yield from ((212, 0), (213, 0), (214, 0), (215, 0))

    yield from ((60, 1), (61, 2, 1), (73, 1, 1))
    yield 74, 1, [{"gid": me, "dead": 1, "arr": [{"armtype": 1, "armnum": 5}]}], [{"ptype": 1, "pnum": 1}], 0, 0
    yield from ((180, -1, 4), (180, 1, 3))
    yield from ((62, 10001, 1), (71, 10001), (72, 1), (239, 10001), (162, other.uid), (70,), (87,))
    for member in (other, world.named("小乔")):
        teams.join(member, teams.team_of(role).number)
    yield from ((67, other.name, 1), (69, other.name), (196, 10001), (65,))
    yield 63, min(teams.teams)
    boxes.win(role, 10001)
    yield from ((186, 10001), (216, 10001), (187, 10001, 3))
    tasks.finish(role, tasks.DAILY, 1)
    yield from ((56, 1), (57, 1, 1), (177, 1, "7"), (192, "YANLING"))

    name = other.name
    yield from ((107, name), (110, name), (109, 1, 20), (111, [other.uid]), (112, name), (108, 1, 20), (113, [other.uid]))
    yield from ((CHAT + 2, name, "在吗？", "", 1), (CHAT + 4, "在吗？", 1, "", 1, 0), (CHAT + 8, "在吗？", "", 1))
    yield from ((81, name, "近来可好", "甚好。"), (79, 1, 99, 1), (80, 1, 1))
    letter = role.letters[0]["mailid"]
    yield from ((84, letter), (193, letter), (83, [letter]))
    yield from ((103, 1, 20), (104, 1, 20), (184, 1, 20), (211, name))

    yield from ((114, 1, 5), (115, 1, 5))
    trader = world.named("西凉马商")
    yield from ((118, trader.piece_offers[0]["tradeid"]), (119, trader.silver_orders[0]["tradeid"]))
    yield from ((120, sword, 0, 50), (121, 1, 5), (116,), (117,))
    yield from ((122, role.piece_offers[0]["tradeid"]), (123, role.silver_orders[0]["tradeid"]))

    yield from ((174,), (206, rivals.NAMES[0]))
    role.prizes = {225: 5001, 226: 5501, 227: 1001}
    yield from ((225,), (226,), (227,), (199,), (200, city_of(role)), (201,), (124,), (132,))


class EveryAnswer(unittest.IsolatedAsyncioTestCase):
    async def test_fits_the_schema(self):
        answers.load()
        role, other = rich("甘宁"), rich("凌统")
        told = []
        for one in (role, other):
            answers.ears[one.uid] = {lambda *news: told.append(news)}
        asked = set()

        def ask(message, *arguments):
            asked.add(message)
            reply = answers.handlers[message](role, *arguments) or {}
            with self.subTest(message=message):
                self.assertGreater(reply.get("result", 1), 0, "a refusal shows nothing")
            told.append((message, reply))

        for message, *arguments in requests(role, other):
            ask(message, *arguments)
        for message in answers.handlers.keys() - asked - NOBODY_ASKS:
            ask(message)  # all that are left have no arguments
        await asyncio.sleep(0.1)  # some news come later
        live.finish_all()
        schema = Schema()
        for message, reply in told:
            with self.subTest(message=message):
                schema.write_reply(message, reply)


if __name__ == "__main__":
    unittest.main()
