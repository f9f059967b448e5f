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

    def test_a_misspelt_field_is_a_fault(self):
        with self.assertRaises(KeyError):
            Schema().write_reply(2, {"sliver": 5})


if __name__ == "__main__":
    unittest.main()
