"""The riddles of beaten generals, each of whom joins whoever solves his, and the strategist's in the town, one a day."""

from answers import answers, push
from belongings import PLACES, give, hire, is_full
from prowess import BY_BATTLES
from tables import table
from world import now, of_today

NEWS = 179
WRONG, SOLVED, ASKS, TOMORROW, NO_MORE, HOUSE_IS_FULL = range(6)


# ---- of the solo levels; the messages number them below zero

def ask(role, level):
    """Its general was beaten just now: he has a riddle, unless he has followed the player before."""
    kind = table("Rule_npc")[level]["nGen"]
    has_joined = level in role.own("won_over", list) or any(one["type"] == kind for one in role.generals.values())
    role.asked_by = 0 if has_joined or level not in table("Rule_npc_question", "nLevel") else level
    if role.asked_by:
        push(role, NEWS, {"result": ASKS, "question": -level})


def judge(role, level, choice):
    """One try for each victory. Who is won over takes the first free place of the formation."""
    if role.own("asked_by", int) != level:
        return {"result": WRONG}
    role.asked_by = 0
    if choice != table("Rule_npc_question", "nLevel")[level]["nAnswer"]:
        return {"result": WRONG}
    place = next((place for place in range(PLACES + role.own("extra_places", int)) if place not in role.formation), -1)
    if place < 0 and is_full(role):
        return {"result": HOUSE_IS_FULL}
    role.won_over.append(level)
    return hire(role, table("Rule_npc")[level]["nGen"], int(place >= 0), place, min(level, BY_BATTLES))


# ---- of the strategist, in the order of his table

@answers(NEWS)
def next_riddle(role):
    number = role.own("town_riddle", lambda: 1)
    if number not in table("Rule_tower_question"):
        return {"result": NO_MORE}
    if of_today([role.own("town_answered", int)]):
        return {"result": TOMORROW}
    return {"result": ASKS, "question": number}


def reward(role, number, choice):
    if next_riddle(role) != {"result": ASKS, "question": number}:
        return {"result": TOMORROW}
    role.town_answered = now()
    riddle = table("Rule_tower_question")[number]
    if choice != riddle["nAnswer"]:
        return {"result": WRONG}
    role.town_riddle += 1
    role.silver += riddle["nGold"]
    give(role, riddle["nProp"])
    return {"result": SOLVED}


@answers(180)
def hear_answer(role, question, choice):
    verdict = judge(role, -question, choice) if question < 0 else reward(role, question, choice)
    push(role, NEWS, {"question": question} | verdict)
