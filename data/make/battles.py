#!/usr/bin/env python3
"""Writes the 72 solo levels and the 72 campaign stages. What a campaign looks like stands in campaigns.tsv."""

from tables import nearest, read, write

STAGES = 6  # in a campaign
TOP_LEVEL = 70


def stages():
    """Each campaign gives its six stages' own values, six to a field; a stage takes those of its place."""
    for campaign, row in enumerate(read("make/campaigns.tsv"), 1):
        name = row.pop("strName")
        for place in range(STAGES):
            values = {field: int(text.split()[place]) for field, text in row.items()}
            yield STAGES * (campaign - 1) + place + 1, campaign, name, values


def enemy(number, own):
    """What a stage and the solo level of the same number have in common, in the order of their fields."""
    campaign = (number - 1) // STAGES + 1
    rank = number // STAGES + 1
    return {
        "fExp": 1,
        "nSkillNum": 2 if number % STAGES == 0 else 1,
        "nSkillLevel": rank,
        "nSkillRate": number + 14,
        "nPetLevel": rank,
        "nPetRate": number + 4,
        "nHorseLevel": rank - 1,
        "nBlood": 2 if number == 72 else 1,
        "nResMin": number + 10,
        "nResMax": 2 * number + 28,
        "nBossRes": min(number + 4, 15),
        "nEquipMin": min(campaign, 11),
        "nEquipMax": number + 4,
        "nStoneMin": 1,
        "nStoneMax": min(campaign + 1, 12),
        "nCrystalNum": 1,
        "nArtificeStone": 1,
        "nUpgradeBall": 1,
    } | own | {"fElite": 0.4, "fChallenge": 0.7, "fHell": 1}


def solo_level(number, campaign, values, names):
    return {
        "nType": number,
        "strName": names[number],
        "strKindName": names[number],
        "nKind": campaign,
        "nGen": number,
        "nGenLevel": min(number, TOP_LEVEL),
        "nArm1": values["nArm1"], "nArm2": values["nArm2"], "nArm3": values["nArm3"],
        "nArmnum": 20 + 2 * number,
        "nGuardArmNum": number - 1,
        "nArmLevel": min(number, TOP_LEVEL),
        "nArmFormation": min(number + 2, 9),
        "fAdd": -0.1 if number == 1 else (number - 2) * 0.05,
        "nCaptive": values["nCaptive"],
    } | enemy(number, {"nTime": 50 + 5 * number, "nScence": values["nScence"]})


def strength(number):
    """A level's enemies are measured by a player who has just come so far: how many of his blows they bear, and how many
    of theirs he does."""
    generals = min(1 + number // 4, 3 + (number + 1) // 7, 9)  # a new player has his captain alone
    own = {"nOwnNum": generals, "nOwnLevel": min(number, TOP_LEVEL), "nOwnForce": 50 + 6 * number,
           "nOwnDefend": 20 + 2 * number, "nOwnPower": 60 + 8 * number, "nOwnSpeed": 15 + number,
           "nOwnSkillLevel": 1 + number // 8}
    attack = 1.3 * (100 + own["nOwnForce"])
    defence = 0.5 * (100 + own["nOwnDefend"])
    life = 10 * (100 + own["nOwnPower"])
    hard = (1 + number / 55) * min(1, (generals / 4) ** 1.5)
    blow = life * 0.02 * hard
    body = attack * 1.6 * hard
    return {
        "nType": number,
        "nArmForce": nearest(defence + blow), "nArmDefend": nearest(attack * 0.1), "nArmPower": nearest(body),
        "nArmSpeed": 5 + number, "nFarForce": nearest(defence + blow * 0.4), "nFarPower": nearest(body * 0.8),
        "nGenForce": nearest(defence + life * 0.08 * hard), "nGenDefend": nearest(attack * 0.2),
        "nGenPower": nearest(attack * 40 * hard), "nGenSpeed": 10 + number,
    } | own


def campaign_stage(number, campaign, name, values):
    place = (number - 1) % STAGES + 1
    strength = {71: 0.7, 72: 0.75}.get(number, (number - 5) / 100 if number > 5 else (number - 5) * 0.05)
    return {
        "nType": 10000 + number,
        "strName": f"{name}{place}",
        "strKindName": name,
        "nKind": campaign,
        "nGen": values["nGen"],
        "nGenLevel": min(number, TOP_LEVEL),
        "nGenNum": values["nGenNum"],
        "nGenMin": values["nGenMin"], "nGenMax": values["nGenMax"],
        "nArm1": values["nArm1"], "nArm2": values["nArm2"], "nArm3": values["nArm3"],
        "nArmLevel": min(number, TOP_LEVEL),
        "fAdd": strength,
        "nCaptive": min(5, 73 - number),
    } | enemy(number, {"nScence": values["nScence"]})


if __name__ == "__main__":
    write("rules/Rule_round_npc.tsv", [campaign_stage(*stage) for stage in stages()])
    names = {int(row["nType"]): row["strName"] for row in read("rules/Rule_general_text.tsv")}
    write("rules/Rule_npc.tsv", [solo_level(number, campaign, values, names)
                                 for number, campaign, _, values in stages()])
    write("rules/Rule_npc_war.tsv", [strength(number) for number, *_ in stages()])
