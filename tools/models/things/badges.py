"""Badges of heroes and players: stars, camps, jobs and VIP ranks, and the trees of the camps."""
from things.money import paw
from things.parts import *
from things.symbols import crown, leafy

# ---- Stars
OUTLINE = '#5a2a08'


def hero_star(top, bottom, *more, size=28):
    """A star for small sizes, at which only its colour and outline are visible."""
    return Thing(
        plate(star(5, 1.24, 0.64), 0.2, OUTLINE, bevel=0.03).at(0, 0, -0.3),
        plate(star(5, 1.0, 0.52), 0.3, Material(top, bottom, gloss=0.3), rise=0.1, bevel=0.12, edge=80),
        *more, turn=0, tilt=0, size=size,
    )


def crowned(size=40):
    """The star of heroes with ten or more stars."""
    points = [(-0.56, -0.31), (0.56, -0.31), (0.71, 0.37), (0.31, 0.03), (0, 0.53), (-0.31, 0.03), (-0.71, 0.37)]
    return hero_star(
        '#ffc8f8', '#c040f0',
        cutout([(x * 1.3, y * 1.35) for x, y in points], 0.2, OUTLINE, bevel=0.02).at(0, 0.98, 0),
        cutout(points, 0.4, Material('#fff0a0', '#ffb020', gloss=0.3), bevel=0.05).at(0, 0.98, 0.3),
        size=size,
    )


# ---- Camps and jobs: simple signs that are recognisable in the corner of a small cell
CREAM = Material('#fff8e4', '#f0d9a8', gloss=0.2, metal=0.2)


def flat(*outline):
    return cutout(outline, 0.16, CREAM)


def blade(turn):
    return [
        piece.turn(0, 0, turn)
        for piece in (
            flat((-0.09, -0.28), (0.09, -0.28), (0.09, 0.5), (0, 0.72), (-0.09, 0.5)),
            bar(0.46, 0.1, y=-0.28, material=CREAM, thick=0.16),
            bar(0.1, 0.3, y=-0.46, material=CREAM, thick=0.16),
        )
    ]


def bow():
    around = np.radians(np.linspace(-75, 75, 9))
    return [
        piece.turn(0, 0, 45)
        for piece in (
            tube([(0.62 * np.cos(a) - 0.3, 0.62 * np.sin(a), 0) for a in around], [0.05, 0.08, *[0.09] * 5, 0.08, 0.05], CREAM),
            bar(0.04, 1.16, x=-0.14, material=CREAM, thick=0.06),
            bar(0.9, 0.08, x=0.02, material=CREAM, thick=0.26),
            flat((0.4, 0.17), (0.72, 0), (0.4, -0.17)).at(0, 0, 0.06),
        )
    ]


def wand():
    return [
        piece.turn(0, 0, -38)
        for piece in (
            tube([(0, -0.72, 0), (0, 0.2, 0)], [0.07, 0.07], CREAM),
            plate(star(5, 0.4, 0.19), 0.16, CREAM, rise=0.05, bevel=0.03).at(0, 0.34, 0.04),
        )
    ]


def skull():
    return [
        turned([(-0.08, 1), (0.06, 1), (0.1, 0.9)], CREAM, sides=20).turn(90).size(0.44, 0.4, 1).at(0, 0.1, 0),
        flat((-0.24, -0.2), (0.24, -0.2), (0.24, -0.5), (-0.24, -0.5)),
        *(ball((0.12, 0.13, 0.06), '#3a2c5c', cells=3).at(s * 0.17, 0.04, 0.12) for s in (-1, 1)),
    ]


def fiend():
    return [
        flat((-0.56, 0.5), (-0.2, 0.2), (0.2, 0.2), (0.56, 0.5), (0.46, -0.16), (0, -0.56), (-0.46, -0.16)),
        *(
            plate([(-0.13 * s, 0.06), (0.13 * s, -0.02), (0.02 * s, -0.12)], 0.1, '#6c1424', bevel=0.01).at(s * 0.2, 0, 0.1)
            for s in (-1, 1)
        ),
    ]


BLUE = ('#6c9cf0', '#28509c')
GREEN = ('#5cc870', '#1f7a40')
RED = ('#f0625c', '#9a2434')
VIOLET = ('#a878e8', '#50308c')
BROWN = ('#e09a58', '#8c5226')
GREY = ('#8a7ab8', '#463a70')
AMBER = ('#f0b040', '#a8641c')
CAMPS = {
    'renlei': (
        BLUE, lambda: [flat((-0.5, -0.36), (0.5, -0.36), (0.56, 0.34), (0.25, 0.02), (0, 0.46), (-0.25, 0.02), (-0.56, 0.34))]
    ),
    'busi': (GREY, skull),
    'jixie': (
        BROWN, lambda: [cog(8, 0.56, 0.16, CREAM, depth=0.24), turned([(0, 0.2), (0.12, 0.2)], BROWN[1], sides=16).turn(90)]
    ),
    'yeshou': (GREEN, lambda: paw(CREAM, 0.95)),
    'tianshi': (
        AMBER,
        lambda: [
            plate(star(8, 0.66, 0.42), 0.12, CREAM, bevel=0.03),
            ball((0.3, 0.3, 0.14), Material('#f0b040', '#d88c28', gloss=0.3)).at(0, 0, 0.06),
        ],
    ),
    'emo': (RED, fiend),
}
JOBS = {
    'warrior': (RED, lambda: blade(-42)), 'ranger': (GREEN, bow),
    'swordsman': (BLUE, lambda: blade(-42) + blade(42)),
    'mage': (VIOLET, wand),
}


def camp_badge(camp, size=64):
    colours, sign = CAMPS[camp]
    return Thing(*disc(GOLD, sign(), Material(*colours, gloss=0.1), sides=40), turn=0, tilt=0, size=size)


def job_badge(job):
    """Hexagonal, to distinguish it from the badge of the camp beside it."""
    colours, sign = JOBS[job]
    return Thing(
        plate(round_of(6, 1.1), 0.2, SILVER, bevel=0.06).turn(0, 0, 30),
        plate(round_of(6, 0.9), 0.2, Material(*colours, gloss=0.1), bevel=0.02).turn(0, 0, 30).at(0, 0, 0.02),
        *(piece.at(0, 0, 0.18) for piece in sign()),
        turn=0, tilt=0, size=64,
    )


# ---- VIP ranks. The segments of digits: width, height, position. a is at the top, b to f follow clockwise, g is in the middle.
STROKES = {
    'a': (0.5, 0.17, 0, 0.42),
    'b': (0.17, 0.5, 0.2, 0.21),
    'c': (0.17, 0.5, 0.2, -0.21),
    'd': (0.5, 0.17, 0, -0.42),
    'e': (0.17, 0.5, -0.2, -0.21),
    'f': (0.17, 0.5, -0.2, 0.21),
    'g': (0.5, 0.17, 0, 0),
}
DIGITS = ('abcdef', 'bc', 'abged', 'abgcd', 'fgbc', 'afgcd', 'afgedc', 'abc', 'abcdefg', 'abcdfg')
INK = Material('#ffffff', '#ffe8a8', gloss=0.3, metal=0.3)


def number(text):
    first = -0.33 * (len(text) - 1)
    return [
        bar(*STROKES[stroke], INK, 0.2).at(first + 0.66 * i, 0, 0) for i, one in enumerate(text) for stroke in DIGITS[int(one)]
    ]


def vip(level):
    return Thing(
        *disc(GOLD, placed(number(str(level)), 0, -0.14, 0.02, size=1.05), Material('#a06af0', '#5a2cac', gloss=0.3)),
        *placed(crown(), 0, 0.86, 0.3, size=0.46),
        turn=0, tilt=4,
    )


TREES = {
    'renlei': (('#8cc0ff', '#2c5cc0'), ('#ffe070', '#ffffff')),
    'busi': (('#b8a8d0', '#5c4a80'), ('#c0ff90', '#f0f0ff')),
    'jixie': (('#f0b070', '#a0582c'), ('#e0e8f4', '#7fd4ff')),
    'yeshou': (('#8ce060', '#2f8a3c'), ('#ff8a60', '#ffd040')),
    'tianshi': (('#fff0a0', '#e8a838'), ('#ffffff', '#9cd8ff')),
    'emo': (('#ff8a70', '#b02a3c'), ('#5a2c40', '#ffb040')),
}
# The hero window's names for the camps
HALLS = {'renlei': 'renlei', 'yaomo': 'busi', 'shenxian': 'jixie', 'fojia': 'yeshou', 'zhengyi': 'tianshi', 'xiee': 'emo'}

PICTURES = {
    'KVUI/Star/star_1': lambda: hero_star('#fff2a0', '#ffb020'),
    'KVUI/Star/star_6': lambda: hero_star('#ff9a80', '#e8302c'),
    'KVUI/Star/star_10': crowned,
    'common/crowned_star': lambda: crowned(240),
    **{f'common/camp_{camp}': lambda camp=camp: camp_badge(camp) for camp in CAMPS},
    **{f'KVUI/HeroBg/shenjiang_{hall}': lambda camp=camp: camp_badge(camp, 88) for hall, camp in HALLS.items()},
    **{f'common/job_{job}': lambda job=job: job_badge(job) for job in JOBS},
    **{f'common/vip_{level}': lambda level=level: vip(level) for level in range(32)},
    **{
        f'common/tree_{camp}': lambda look=look: Thing(*leafy(look[0], look[1] * 3), turn=0, tilt=8)
        for camp, look in TREES.items()
    },
}
