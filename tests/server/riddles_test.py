"""Whoever solves a riddle is rewarded once."""

import unittest

from player import Player  # isort: skip; it finds the server

import answers
from answers.generals import let_go
from answers.riddles import ASKS, HOUSE_IS_FULL, NEWS, NO_MORE, SOLVED, TOMORROW, WRONG
from belongings import form_up
from tables import table
from timing import hours

DAY = 24 * 3600


class Riddles(unittest.IsolatedAsyncioTestCase):
    def setUp(self):
        answers.load()
        hours.began = hours.now()
        self.player = Player()
        self.role, self.told = self.player.role, []
        answers.ears[self.role.uid] = {lambda number, reply: number == NEWS and self.told.append(reply)}

    async def win(self, level):
        self.told.clear()
        await self.player.ask(73, level, 1)
        await self.player.ask(74, 1, [], [], 0, 0)
        return [one for one in self.told if one["result"] == ASKS]

    async def solve(self, question, is_right=True):
        rules, key = ("Rule_npc_question", "nLevel") if question < 0 else ("Rule_tower_question", "nType")
        right = table(rules, key)[abs(question)]["nAnswer"]
        await self.player.ask(180, question, right if is_right else right % 4 + 1)
        return self.told[-1]["result"]

    async def test_a_beaten_general_joins_once(self):
        self.role.level_passed = 11
        self.assertEqual(await self.solve(-12), WRONG, "he was never beaten")
        self.assertEqual(await self.win(12), [{"result": ASKS, "question": -12}])
        self.assertEqual([await self.solve(-12, False), await self.solve(-12)], [WRONG, WRONG], "one try for a victory")
        await self.win(12)
        self.assertEqual(await self.solve(-12), SOLVED)
        general = self.role.generals[self.told[-1]["gid"]]
        self.assertEqual((general["type"], general["level"], general["work"]), (12, 10, 1))
        self.assertFalse(await self.win(12))
        let_go(self.role, general["gid"])
        self.assertFalse(await self.win(12), "nobody is won over twice")

    async def test_a_full_house_leaves_the_chance(self):
        others = [self.role.recruit(80) for _ in range(104)]
        form_up(self.role, dict(enumerate(others[:9])))
        self.role.level_passed = 1
        for expected in HOUSE_IS_FULL, SOLVED:
            await self.win(2)
            self.assertEqual(await self.solve(-2), expected)
            let_go(self.role, others.pop())

    async def test_levels_without_a_riddle_end_as_always(self):
        self.role.level_passed = 72
        self.assertFalse(await self.win(67))

    async def test_the_strategist_has_one_a_day(self):
        silver = self.role.silver
        self.assertEqual([await self.solve(1, False), await self.solve(1)], [WRONG, TOMORROW])
        self.assertEqual(await self.player.ask(179), {"result": TOMORROW})
        for number, rule in table("Rule_tower_question").items():
            hours.passed += DAY
            self.assertEqual(await self.player.ask(179), {"result": ASKS, "question": number})
            self.assertEqual([await self.solve(number), await self.solve(number)], [SOLVED, TOMORROW])
            silver += rule["nGold"]
        hours.passed += DAY
        self.assertEqual(await self.player.ask(179), {"result": NO_MORE})
        self.assertEqual(self.role.silver, silver)


if __name__ == "__main__":
    unittest.main()
