"""What a bad line makes of the server's words, from the moment that a test has ordered it: /test/order?mischief=17"""

import itertools
import random

from world import world

words = itertools.count()


def delay():
    """In how many seconds something arrives: at once or, with mischief, late; None: never."""
    seed = world.orders.get("mischief")
    if not seed:
        return 0
    luck = random.Random(f"{seed} {next(words)}")
    return luck.choices([0, luck.uniform(0, 1.5), None], weights=[76, 20, 4])[0]
