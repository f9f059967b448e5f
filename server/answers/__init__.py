"""What the server answers to each message of the game's connection."""

import importlib
import pkgutil

handlers = {}


def answers(*numbers):
    """Marks the function that answers these messages: it gets the role and the request's arguments."""
    def mark(function):
        for number in numbers:
            handlers[number] = function
        return function
    return mark


def load():
    for module in pkgutil.iter_modules(__path__):
        importlib.import_module(f"answers.{module.name}")
