"""Whatever a player is asked to do can be done, and brings its reward."""

import unittest

from player import Player  # isort: skip; it finds the server

import answers
import rivals
from answers import tasks
from answers.tasks import ARENA, BATTLE, DAILY, GOVERNOR, NEWER
from belongings import add_equipment, add_gem, add_horse, add_pet, add_skill
from prowess import SCORE
from tables import rows
from timing import hours
from world import world

DAY = 24 * 3600


class Doer(Player):
    """What takes more than one question."""

    async def buy(self, draws, sells, number, *arguments):
        await self.ask(sells, (await self.ask(draws, 2))[number], *arguments)

    async def learn(self):
        await self.ask(34, 2)
        await self.ask(35, [(await self.ask(39))["arr"][0]["skillid"]])

    async def soar(self):
        given = [self.role.recruit(294, level=60) for _ in range(4)]
        await self.ask(24, self.captain, *given, [], 0)

    async def sacrifice(self):
        for shrine in tasks.SHRINES:
            await self.ask(4, shrine)

    async def drill(self):
        await self.ask(73, 1, 1)
        await self.ask(74, 2, [], [], 0, 0)

    async def win_in_arena(self, wins=1, is_stronger=False):
        choose = max if is_stronger else min
        other = choose(rivals.NAMES, key=lambda name: rivals.rival(name, self.role)[0]["attr"])
        while self.role.own("score", int) < SCORE * wins:
            await self.ask(206, other)

    async def win_stage(self, stage):
        self.role.own("stages", list).append(stage - 1)
        await self.ask(62, stage, 1)
        await self.ask(87)

    async def govern(self, task):
        self.role.city = city = next(row["nLevel"] for row in rows("Rule_defend_task") if row["nID"] == task)
        await self.ask(200, city)
        hours.passed += DAY


PIECES = 1001, 1002
DEEDS = {
    (DAILY, 1): lambda one: one.ask(4001),
    (DAILY, 2): lambda one: one.buy(29, 30, "gid", 0, 0),
    (DAILY, 3): lambda one: one.learn(),
    (DAILY, 4): lambda one: one.buy(158, 159, "petid"),
    (DAILY, 5): lambda one: one.ask(154, add_pet(one.role, 851)["petid"], 0),
    (DAILY, 7): lambda one: one.ask(171, 1, 1, 1),
    (DAILY, 8): lambda one: one.ask(43, *(add_equipment(one.role, kind)["equipid"] for kind in PIECES), 0, 0),
    (DAILY, 9): lambda one: one.soar(),
    (DAILY, 10): lambda one: one.ask(206, rivals.NAMES[0]),
    (DAILY, 11): lambda one: one.buy(54, 55, "horseid"),
    (DAILY, 12): lambda one: one.ask(36, add_skill(one.role, 805)["skillid"], 0),
    (DAILY, 15): lambda one: one.ask(124),
    (ARENA, 401): lambda one: one.ask(206, rivals.NAMES[0]),
    (ARENA, 402): lambda one: one.win_in_arena(1),
    (ARENA, 403): lambda one: one.win_in_arena(3),
    (ARENA, 404): lambda one: one.win_in_arena(5),
    (ARENA, 405): lambda one: one.win_in_arena(1, is_stronger=True),
    (ARENA, 406): lambda one: one.win_in_arena(10),
    (NEWER, 501): lambda one: one.ask(37, one.captain, add_skill(one.role, 805)["skillid"], 0),
    (NEWER, 502): lambda one: one.ask(181),
    (NEWER, 503): lambda one: one.ask(171, 1, 1, 1),
    (NEWER, 504): lambda one: one.ask(155, one.captain, add_pet(one.role, 851)["petid"]),
    (NEWER, 505): lambda one: one.win_stage(10012),
    (NEWER, 506): lambda one: one.ask(43, *(add_equipment(one.role, kind)["equipid"] for kind in PIECES), 0, 0),
    (NEWER, 507): lambda one: one.drill(),
    (NEWER, 508): lambda one: one.sacrifice(),
    (NEWER, 509): lambda one: one.soar(),
    (NEWER, 510): lambda one: one.ask(51, one.captain, add_horse(one.role, 1)["horseid"]),
    (NEWER, 511): lambda one: one.ask(206, rivals.NAMES[0]),
    (NEWER, 512): lambda one: one.ask(160, [{"ptype": 1}]),
    (NEWER, 513): lambda one: one.ask(220, add_equipment(one.role, 1001)["equipid"], add_gem(one.role, 5501)["stoneid"]),
}
DEEDS |= {(BATTLE, 200 + campaign): lambda one, stage=10000 + 6 * campaign: one.win_stage(stage) for campaign in range(1, 13)}
DEEDS |= {(GOVERNOR, row["nID"]): lambda one, task=row["nID"]: one.govern(task) for row in rows("Rule_defend_task")}


class Tasks(unittest.IsolatedAsyncioTestCase):
    async def test_each_can_be_done_and_brings_its_reward(self):
        answers.load()
        world.orders = {"easy": "1"}
        hours.began = hours.now()
        for kind, name in (tasks.TABLES | {GOVERNOR: "Rule_defend_task"}).items():
            for row in rows(name):
                player, number = Doer(), row["nID"]
                if kind == NEWER:
                    player.role.stages = [9506 + number]
                with self.subTest(task=number):
                    self.assertNotIn({"taskid": number, "isfinish": 1}, tasks.listed(player.role, kind))
                    await DEEDS[kind, number](player)
                    reward = await player.ask(57, kind, number)
                    self.assertEqual(reward["gold"], row.get("nGold", 500))
                    self.assertNotIn({"taskid": number, "isfinish": 1}, tasks.listed(player.role, kind))
        world.orders = {}


if __name__ == "__main__":
    unittest.main()
