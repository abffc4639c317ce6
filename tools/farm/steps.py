"""The steps of a scene, as the game numbers them, and the results that a task can have."""
from enum import IntEnum


class Step(IntEnum):
    MOVE = 1
    SAY = 2
    ACT = 3
    WAIT = 4
    DARKEN = 5
    LIGHTEN = 6
    CHANGE = 7
    TALK = 8
    CHOOSE = 9
    FOLLOW = 10
    BUILD = 11
    TRY = 12
    HIDE = 13
    FINISH = 14  # without a change
    LOOK = 15
    PRIZE = 16
    FACE = 17
    MIND_EACH_OTHER = 18  # only while a phrase is shown


BUILDING = 1  # while a timer runs
DONE = 10
CHOICES = 11, 12, 13  # and what costs something, from 14 on
