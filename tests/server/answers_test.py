"""The local server tells the right players, and no answer loses what it says."""

import sys
import unittest
from pathlib import Path

sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "server"))

import answers  # noqa: E402
from schema import CHAT, Schema  # noqa: E402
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

    def test_a_misspelt_field_is_a_fault(self):
        with self.assertRaises(KeyError):
            Schema().write_reply(2, {"sliver": 5})


if __name__ == "__main__":
    unittest.main()
