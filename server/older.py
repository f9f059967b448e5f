"""What older versions have kept, made fit for this one."""

THINGS = {"equipment": "equipid", "gems": "stoneid", "horses": "horseid", "pets": "petid", "skills": "skillid"}


def renumber(role, ids):
    """They gave some numbers twice, and who gets a second thing under one number loses the first: now each has its own."""
    owned = vars(role)
    pieces = {}  # the old number of each → its new one
    for name, number in THINGS.items():
        things = {next(ids): thing for thing in owned[name].values()}
        if name == "equipment":
            pieces |= {thing[number]: new for new, thing in things.items()}
        for new, thing in things.items():
            thing[number] = new
        owned[name] = things
    for gem in role.gems.values():
        gem["equipid"] = pieces.get(gem["equipid"], -1)
    for offer in owned.get("piece_offers", ()):
        offer["piece"]["equipid"] = next(ids)
        for gem in offer["gems"]:
            gem |= {"stoneid": next(ids), "equipid": offer["piece"]["equipid"]}
    for letter in owned.get("letters", ()):
        letter["mailid"] = next(ids)
