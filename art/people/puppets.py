"""Battle figures: jointed puppets before a lamp."""
import math

import cairo

from material import rgb
from people import heads, things, weapons
from people.beards import beard
from people.cloths import Sheet, cloth, ribbon, rows_of_plates, sign
from people.curves import strip
from people.dressing import HEAD, WEAPON, chains
from people.limbs import arm, hand, leg, trunk
from people.pen import GLOW
from people.shields import SHIELDS
from people.skeleton import TRUNK, skeleton
from people.small import darker
from people.sway import performed

SILK = .56, .66, .9, 1, .86, .8, 1, 1.12, 1  # how a long sleeve widens and narrows
NOTHING = None, "silk"  # what is not held like a thing


class Puppet:
    """One frame of a figure: what it wears, its joints, and the points of all that swings."""

    def __init__(self, pen, wear, bones, hanging):
        self.pen, self.wear, self.bones, self.hanging = pen, wear, bones, hanging

    def draw(self):
        """Back to front."""
        self.behind()
        self.far_side()
        self.legs()
        raised = self.raised()
        if raised:  # the shaft passes behind the head, never across the face
            self.weapon()
        trunk(self.pen, self.wear, self.bones.trunk)
        on_shoulder = self.bones.pose.get("on_shoulder")
        if on_shoulder:
            self.weapon()
        self.head()
        if not raised and not on_shoulder:
            self.weapon()
        self.near_side()

    # ---- what is held

    def raised(self) -> bool:
        bones, (x, y) = self.bones, self.bones.near_arm.end
        return (self.wear.get("weapon") != "bow" and y < bones.neck[1] - 4 and x < bones.neck[0] + 4
                and not bones.lies)

    def weapon(self):
        kind, bones = self.wear.get("weapon"), self.bones
        if kind == "silk":
            self.silk("near silk")
        elif kind == "bow":  # the far hand carries it
            self.held(kind, bones.far_arm.end, bones.other)
            hand(self.pen, self.wear, bones.far_arm, True)
        elif kind:
            if kind == "whisk":
                size = WEAPON * self.wear["weapon_size"]
                with self.pen.large(size) as large:
                    weapons.whisk_hair(large, [(x / size, y / size) for x, y in self.hanging["whisk"]])
            self.held(kind, bones.near_arm.end, bones.weapon)

    def held(self, kind, place, angle):
        """Beside the dead it lies flat, its edge up."""
        (x, y), lies, draw = place, self.bones.lies, self.bones.pose["draw"] / WEAPON
        with self.pen.at(x, min(y, -6) if lies else y, -angle if kind == "bow" else 90 - angle):
            mirrored = lies or kind == "gourd_staff" and math.cos(math.radians(angle)) > 0  # it hangs below its staff
            with self.pen.large(WEAPON * self.wear["weapon_size"]) as large, large.at(mirrored=mirrored):
                arrows = self.bones.pose.get("arrows", 1) if draw > 8 else 0
                thing = getattr(weapons, kind, None) or getattr(things, kind)
                thing(large, {**self.wear, "loose_hair": True, "draw": draw, "arrows": arrows})

    def silk(self, name):
        with self.pen.large(WEAPON) as large:
            outline, middle = strip([(x / WEAPON, y / WEAPON) for x, y in self.hanging[name]], 38, SILK, 110)
            with large.carved(outline, "white"):
                large.piece(strip(middle[92:], 50)[0], "rose")

    # ---- from behind to the front

    def behind(self):
        pen, wear, hanging, place = self.pen, self.wear, self.hanging, self.bones.trunk
        if "cape" in wear:
            cloth(pen, Sheet(hanging["cape rear"], hanging["cape front"], 3), wear["cape"], wear["trim"], 4, .1,
                  sign(wear["emblem"], .34, .55, 6.4, wear["cape"]))
        if "flags" in wear:
            self.flags()
        if "quiver" in wear:
            with pen.at(*place.at(-11, 10 - TRUNK), place.turn - 24), pen.large(.25) as large:
                things.quiver(large, wear)
        if "scarf" in wear:
            ribbon(pen, hanging["scarf"], 6, 8.4, wear["scarf"], forked=True)
        size = HEAD * self.bones.head.size
        with pen.large(size) as large:
            for i, row in enumerate(heads.swaying(wear)):
                heads.sway(large, row, [(x / size, y / size) for x, y in hanging[f"hair {i}"]])

    def flags(self):
        """On the back of an opera's general."""
        pen, place, dye = self.pen, self.bones.trunk, self.wear["flags"]
        for turn in (-162, -138, -114):
            with pen.at(*place.at(-7, 9 - TRUNK), place.turn + turn):
                with pen.carved("16,0! 54,0! 41,10 25,25! 22,11", dye, cut="white"):
                    pen.emblem(self.wear["emblem"], 31, 8.4, 4.6, dye)
                pen.line("0,0 57,0", "walnut", 1.8)
                pen.dot(58, 0, 1.7, "gold")

    def far_side(self):
        wear, bones = self.wear, self.bones
        other = wear.get("other")
        if other and not bones.lies:  # the dying let it go; the falcon flies
            self.held(other, bones.far_arm.end, bones.other)
        if "far silk" in self.hanging:
            self.silk("far silk")
        holds = other or wear.get("weapon") == "bow" or bones.pose.get("at_beard") or self.both_hands()
        hand(self.pen, wear, bones.far_arm, bool(holds))
        arm(self.pen, wear, bones.far_arm, False)
        if "shield" in wear and self.shield_behind():
            SHIELDS[wear["shield"]](self.pen, wear, bones.far_arm.end)
        if not bones.riding:
            leg(self.pen, wear, bones.far_leg, False)

    def both_hands(self) -> bool:
        return self.wear["two_hands"] and self.bones.pose["grip"] > 0

    def shield_behind(self) -> bool:
        return self.bones.far_arm.end[0] < self.bones.neck[0] + 3

    def legs(self):
        """And the skirt over them."""
        pen, wear, hanging, armoured = self.pen, self.wear, self.hanging, self.wear["body"] == "armour"
        if "skirt rear" in hanging:
            leg(pen, wear, self.bones.near_leg, True)
            cloth(pen, Sheet(hanging["skirt rear"], hanging["skirt front"], 2.4), wear["skirt"], wear["trim"], 5, .13,
                  sign(wear["emblem"], .27, .52, 6, wear["skirt"]))
        else:
            if not self.bones.riding:
                cloth(pen, Sheet(hanging["far rear"], hanging["far front"], 3), darker(wear["skirt"], .22),
                      darker(wear["trim"], .2), 1, .2, fringe=darker("cinnabar", .28) if armoured else None)
            leg(pen, wear, self.bones.near_leg, True)
            cloth(pen, Sheet(hanging["near rear"], hanging["near front"], 3.5), wear["front"], wear["trim"],
                  1 if armoured else 3, .2, rows_of_plates(wear["front"]) if armoured else None,
                  "cinnabar" if armoured else None)
        ribbon(pen, hanging["sash"], 6, 7, wear["accent"], wear["trim"])

    def in_head(self, draw, who):
        """With the pen of the large pictures, in the units of a head."""
        place, wide = self.bones.head, self.wear.get("wide", 1)
        with self.pen.at(place.x, place.y, place.turn), self.pen.large(HEAD * place.size) as large:
            with large.at(1 + 34 * wide, -104, narrow=wide):
                draw(large, who)

    def head(self):
        """Its eyes are a little larger than life."""
        place, who = self.bones.head, {**self.wear, "eye_size": self.wear.get("eye_size", 1) * 1.14}
        with self.pen.at(place.x, place.y, place.turn):
            self.pen.c.scale(place.size, place.size)
            self.pen.piece("-6,-9! 4,-5! 4.5,2 6,7! -8,7! -6.5,0", self.wear["flesh"], cut=False, pool=.2)
        self.in_head(heads.behind, who)
        self.in_head(heads.front, who)

    def near_side(self):
        pen, wear, bones = self.pen, self.wear, self.bones
        if "shield" in wear and not self.shield_behind():
            SHIELDS[wear["shield"]](pen, wear, bones.far_arm.end)
        if self.both_hands():
            hand(pen, wear, bones.far_arm, True)
        arm(pen, wear, bones.near_arm, True)
        hand(pen, wear, bones.near_arm, True)
        if wear.get("beard") == "long":  # it falls over everything
            self.in_head(beard, wear)
        if bones.pose.get("at_beard"):
            hand(pen, wear, bones.far_arm, True)


# ---- light

def lamplit(c, bones, draw):
    """Dyes burn warm behind the chest and sink towards hem and feet."""
    c.save()
    c.rectangle(-400, -500, 800, 503)  # nothing sinks below the floor
    c.clip()
    c.push_group()
    draw()
    figure = c.pop_group()
    c.set_source(figure)
    c.paint()
    c.set_operator(cairo.OPERATOR_SOFT_LIGHT)
    x, y = bones.neck[0], bones.neck[1] + 12
    lamp, floor = cairo.RadialGradient(x, y, 4, x, y, 74), cairo.LinearGradient(0, -62, 0, 0)
    for place, alpha in ((0, .62), (.4, .34), (1, 0)):
        lamp.add_color_stop_rgba(place, *rgb("FFF0C8"), alpha)
    for place, alpha in ((0, 0), (1, .55)):
        floor.add_color_stop_rgba(place, *rgb("2A0E08"), alpha)
    for light in (lamp, floor):
        c.set_source(light)
        c.mask(figure)
    c.restore()


def streak(pen, wear, bones):
    """A thrust: one long spindle of light along the shaft and two short ones beside it."""
    with pen.at(*bones.near_arm.end, -bones.weapon):
        for y, begin, end, width in ((0, -76, 20, 12), (-9, -60, -2, 4.4), (9, -66, -8, 4.4)):
            shape = [(wear["reach"] + begin, y), (wear["reach"] + end, y)]
            pen.brush(shape, width + 1.6 * pen.thin, rgb("7A4A16"), .85)
            pen.brush(shape, width, rgb("E9BE62"))
            if not y:
                pen.brush(shape, width * .36, GLOW)


def crescent(pen, way):
    """The cut of a blade, from where its tip was to where it is."""
    way = [ends for ends in way[-12:] if ends[0][1] < -2]  # not along the floor
    if len(way) < 6 or sum(math.dist(a[0], b[0]) for a, b in zip(way, way[1:])) < 62:
        return
    last = len(way) - 1

    def inner(part):
        return [(x + (x0 - x) * part * (i / last) ** 1.2, y + (y0 - y) * part * (i / last) ** 1.2)
                for i, ((x, y), (x0, y0)) in enumerate(way)]

    shape = inner(0) + inner(.72)[::-1]
    shape[0], shape[last], shape[last + 1], shape[-1] = ((*shape[i], 1) for i in (0, last, last + 1, -1))
    pen.path(shape)
    pen.dip("gold", .62)
    pen.c.fill_preserve()
    pen.dip(rgb("7A4A16"), .9)
    pen.c.set_line_width(.8 * pen.thin)
    pen.c.stroke()
    for part, width in ((.216, 1.7), (.446, 1.2)):
        pen.brush(inner(part)[4:], width, GLOW)


def show(pen, wear, frame):
    """The marks of a blow behind the figure, the figure before the lamp."""
    bones, hanging, way = frame
    cut = bones.pose.get("cut")
    if cut == "sweep" and wear.get("weapon") not in NOTHING:
        crescent(pen, way)
    if cut == "thrust":
        streak(pen, wear, bones)
    lamplit(pen.c, bones, Puppet(pen, wear, bones, hanging).draw)


def played(wear, poses, loops) -> list:
    """The frames of an action, for `show`."""
    def tip(bones):
        turn, (x, y), reach = math.radians(bones.weapon), bones.near_arm.end, wear["reach"]
        return [(x + math.cos(turn) * reach * part, min(y - math.sin(turn) * reach * part, floor))
                for part, floor in ((1, -2), (.4, -4))]

    return performed(poses, loops, lambda pose: skeleton(wear, pose), lambda bones, phase: chains(wear, bones, phase),
                     tip)
