"""What players are asked to do, and what it brings them."""

from answers import answers
from answers.country_war import DAY, holds
from belongings import give
from tables import rows
from world import now

GOVERNOR = 3
FINISHED, NOTHING = 1, -1


def governors_tasks(role):
    """One for each city that he holds."""
    return [{"taskid": task["nID"], "isfinish": int(now() - holds[task["nLevel"]][1] >= DAY)}
            for task in rows("Rule_defend_task") if holds.get(task["nLevel"], (None,))[0] is role]


@answers(56)
def tasks(role, kind):
    return {"task_type": kind, "arr": governors_tasks(role) if kind == GOVERNOR else []}


@answers(57)
def reward(role, kind, number):
    if {"taskid": number, "isfinish": FINISHED} not in governors_tasks(role):
        return {"result": NOTHING}
    task = next(row for row in rows("Rule_defend_task") if row["nID"] == number)
    holds[task["nLevel"]] = role, now()
    role.silver += task["nGold"]
    give(role, task["nProp"], task["nPropNum"])
    return {"result": 1, "gold": task["nGold"], "ptype": task["nProp"], "pnum": task["nPropNum"], "taskid": number,
            "task_type": kind}
