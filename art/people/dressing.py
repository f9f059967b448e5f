"""What a battle figure wears and how its cloth, hair and plumes hang."""
import math
import pathlib
import tomllib

from people import heads
from people.curves import even, line
from people.dyes import flat, skin
from people.skeleton import TRUNK, Limb, turned
from people.sway import Chain

CARRIED = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
WEAPON = .26   # units to one of weapons.py
HEAD = .268    # units to one of faces.toml; the neck is the head's point (-35, 104)
BODIES = {     # how long the skirt is (2 reaches the floor), and the sleeves
    "armour": {"skirt_length": 1.3, "sleeves": "tight"},
    "robe": {"skirt_length": 1.9, "sleeves": "wide"},
    "dress": {"skirt_length": 1.9, "sleeves": "wide"},
    "wild": {"skirt_length": 1.25, "sleeves": "bare"},
    "vest": {"skirt_length": .95, "sleeves": "tight", "trousers": "bone", "sash_length": 22},
}
LAGS = {  # stiffness at the root and at the tip, and how far waves bend it
    "plume": (.6, .05, 3), "crest": (1, .25, 4), "hair": (.5, .07, 9), "ribbon": (.45, .08, 18), "cloth": (.5, .1, 8),
    "braid": (.5, .1, 5),
}


def dressed(row) -> dict:
    """A person's row with all that it leaves open."""
    woman, dye, armoured = row.get("woman", False), row["dye"], row["body"] == "armour"
    usual = {
        **BODIES[row["body"]], "bulk": 1, "size": 1, "belly": 0, "stance": "guard", "woman": woman, "soft": woman,
        "trunk": row.get("plate", dye) if armoured else dye, "sleeve": row.get("under_dye", dye), "skirt": dye,
        "front": row.get("plate", row.get("skirt", dye)), "boot": "ink", "belt": row.get("sash", "ink"),
        "bracer": row["trim"],
        "accent": row.get("panel") or row.get("sash") or row.get("belt", "cinnabar"), "sash_length": 36,
        "waist": 7.6 if woman else 9.5, "vest": "strap", "weapon_size": 1, "hold": "pole",
    }
    usual.setdefault("trousers", row.get("under_dye", row.get("skirt", dye)))
    weapon = CARRIED.get(row.get("weapon"), {})
    wear = {**usual, **{key: weapon[key] for key in ("up", "down") if key in weapon}, **row, "flesh": flat(skin(row)),
            "two_hands": weapon.get("two_hands", False)}
    wear["reach"] = (weapon.get("up", 0) + weapon.get("tip", 0)) * WEAPON * wear["weapon_size"]
    if wear["trousers"] == "flesh":
        wear["trousers"] = wear["flesh"]
    return wear


# ---- places of rest

def links(root, length, count, angle, floor=-1.0) -> list:
    """A chain whose i-th link points along angle(i): 0 forward, 90 up."""
    found = [root]
    for i in range(count):
        (x, y), way = found[-1], math.radians(angle(i))
        found.append((x + math.cos(way) * length / count, min(y - math.sin(way) * length / count, floor)))
    return found


def hanging(root, length, count, breeze, curl, wave, phase) -> list:
    """In a light wind from the front; waves run down it once in a loop."""
    return links(root, length, count,
                 lambda i: -90 - breeze - curl * i - wave * math.sin(phase - i * .95) * (.4 + i / count))


def skirt_edge(waist, leg, front, length, flare) -> list:
    """From waist to hem, pushed out by the knee."""
    side = 1 if front else -1
    x, y = leg.end[0] - waist[0], leg.end[1] - waist[1]
    down = math.hypot(x, y) or 1
    across, along = y / down * side, -x / down * side
    hem = leg.end[0] + across * flare, leg.end[1] + along * flare
    middle = (waist[0] + hem[0]) / 2, (waist[1] + hem[1]) / 2
    room = (middle[0] - leg.joint[0]) * across + (middle[1] - leg.joint[1]) * along
    push = max(0, (7.5 if length < 1.5 else 9) - room)
    whole = line([waist, (middle[0] + across * push, middle[1] + along * push), hem], steps=12)
    part = whole[:max(3, round(24 * min(length / 2, 1)) + 1)]
    return [(x, min(y, -1)) for x, y in even(part, 7).tolist()]


def strand(bones, shape, wave, phase) -> list:
    """The line that the large picture draws is its rest; it turns with the head."""
    head, curve = bones.head, even(line(shape), 10).tolist()
    size, found = HEAD * head.size, [head.at((curve[0][0] + 35) * HEAD, (curve[0][1] - 104) * HEAD)]
    for i, ((x0, y0), (x1, y1)) in enumerate(zip(curve, curve[1:])):
        turn = head.turn * .8 + wave * math.sin(phase - i * .9) * (i + 1) / 9
        x, y = turned((x1 - x0) * size, (y1 - y0) * size, turn)
        found.append((found[-1][0] + x, min(found[-1][1] + y, -1)))
    return found


def folded(angle) -> float:
    """Between -180 and 180 degrees."""
    return (angle + 180) % 360 - 180


def silk(hand, length, angle, flies, curl, phase) -> list:
    """A dancer's sleeve hangs, or is thrown at an angle."""
    return links(hand, length, 12, lambda i: -90 + folded(angle + curl * i + 90) * flies
                 + (10 + 8 * flies) * math.sin(phase - i * .8), -2)


def whisk(wear, bones) -> list:
    """Its hair starts along the handle and falls, but in a blow it flies."""
    size, turn = WEAPON * wear["weapon_size"], math.radians(bones.weapon)
    x, y = bones.near_arm.end
    flies, away = .2 if "cut" in bones.pose else 1, folded(bones.weapon + 90)
    return links((x + math.cos(turn) * 62 * size, y - math.sin(turn) * 62 * size), 189 * size, 9,
                 lambda i: -90 + away * (1 - min(1, .1 + i * .2) * flies), -2)


# ---- all that hangs

def chains(wear, bones, phase) -> dict:
    found = {**skirts(wear, bones), "sash": Chain(
        hanging(bones.trunk.at(wear["waist"] * .55, -4), wear["sash_length"], 6, -2, 1, 3, phase), .5, .08)}
    if "cape" in wear:
        rear, front = bones.trunk.at(-9 * wear["bulk"], 3 - TRUNK), bones.trunk.at(4, 3 - TRUNK)
        found["cape rear"] = Chain(hanging(rear, 82, 8, 12, 5.5, 7, phase), .4, .08)
        found["cape front"] = Chain(hanging(front, 76, 8, 5, 1, 5, phase - .6), .4, .08)
    for i, row in enumerate(heads.swaying(wear)):
        root, tip, wave = LAGS[row["kind"]]
        found[f"hair {i}"] = Chain(strand(bones, row["line"], wave, phase + i), root, tip)
    if "scarf" in wear:
        found["scarf"] = Chain(hanging(bones.trunk.at(-6, 2 - TRUNK), 62, 10, 72, -5, 26, phase), .4, .07)
    if wear.get("weapon") == "whisk":
        found["whisk"] = Chain(whisk(wear, bones), 1.8, .8, 12)
    if wear.get("weapon") == "silk":
        pose, length = bones.pose, wear["silk"] * bones.pose["silk_length"]
        found["near silk"] = Chain(silk(bones.near_arm.end, length, pose["weapon"], *pose["silk"], phase), 1.9, 1.3, 12)
        found["far silk"] = Chain(silk(bones.far_arm.end, length, pose["other"], *pose["other_silk"], phase + 1.5), 1.9,
                                  1.3, 12)
    return found


def skirts(wear, bones) -> dict:
    """One wide cloth round both legs, or a panel for each."""
    waist, length = wear["waist"] * wear["bulk"], min(wear["skirt_length"], 1.2 if bones.riding else 2)

    def edge(x, leg, front, flare):
        return skirt_edge(bones.trunk.at(x, -3), leg, front, length, flare)

    near, far = bones.near_leg, bones.far_leg
    if wear["body"] in ("robe", "dress"):
        rear, front = (Limb((0, 0), pick(near.joint, far.joint), pick(near.end, far.end)) for pick in (min, max))
        return {"skirt rear": Chain(edge(-waist, rear, False, 10), .5, .12, 5),
                "skirt front": Chain(edge(waist + wear["belly"] * .6, front, True, 9), .5, .16, 2)}
    return {"near rear": Chain(edge(-waist, near, False, 13), .55, .2, 9),
            "near front": Chain(edge(waist * .45, near, True, 13), .55, .2, 9),
            "far rear": Chain(edge(-waist * .2, far, False, 13), .55, .2, 9),
            "far front": Chain(edge(waist, far, True, 13), .55, .2, 9)}
