"""The potions and the experience jar."""
from things.parts import *


def bottle(profile, colours, *more, sides=16, cork=WOOD, roll=0):
    """A full bottle with a cork.

    profile: (height, radius) from the bottom to the neck; colours: of its contents; more: shapes in front of it.
    """
    top = profile[-1][0]
    radius = profile[-1][1]
    body = turned(profile, Material(*colours, gloss=0.95), sides, edge=60, steps=1 if sides < 9 else 3)
    lip = turned(
        [(top - 0.02, radius * 1.1), (top + 0.03, radius * 1.45), (top + 0.12, radius * 1.45), (top + 0.15, radius * 1.1)],
        GLASS, sides=14,
    )
    return Thing(
        body, lip, turned([(top + 0.13, radius * 0.92), (top + 0.13 + 0.24, radius * 1.08)], cork), *more, turn=-15,
        tilt=16, roll=roll
    )


def label(*shapes, y=0.42, z=0.62, size=0.5):
    """Places the shapes on the front of a bottle."""
    return [shape.size(size).at(0, y, z) for shape in shapes]


ROUND = [(0, 0.34), (0.06, 0.52), (0.34, 0.66), (0.62, 0.54), (0.84, 0.22), (1.08, 0.19)]
SLIM = [(0, 0.36), (0.05, 0.42), (0.8, 0.42), (1.0, 0.2), (1.2, 0.18)]
CONE = [(0, 0.62), (0.08, 0.7), (0.3, 0.62), (0.86, 0.2), (1.1, 0.18)]
SQUARE = [(0, 0.5), (0.06, 0.58), (0.72, 0.58), (0.88, 0.2), (1.06, 0.2)]
DROP = [(0, 0.2), (0.1, 0.4), (0.4, 0.58), (0.75, 0.42), (1.0, 0.2), (1.22, 0.17)]


def fist(glove=Material('#ffe0c0', '#e8a878')):
    """A fist with its back to the left and the thumb in front of the fingers."""
    fingers = [
        tube([(x, 0.34, -0.1), (x, 0.42, 0.2), (x, 0.1, 0.36), (x, -0.12, 0.2)], [0.2, 0.21, 0.2, 0.17], glove, steps=2)
        for x in (-0.54, -0.18, 0.18, 0.54)
    ]
    return [
        box(1.4, 0.95, 0.7, glove, bevel=0.2).at(0, -0.1, -0.1),
        *fingers,
        tube([(-0.72, -0.4, 0.2), (-0.4, -0.3, 0.5), (0.1, -0.16, 0.56)], [0.24, 0.22, 0.18], glove, steps=3),
        turned([(-1.1, 0.42, 0.34), (-0.5, 0.5, 0.38)], glove, sides=12),
    ]


def leaf():
    return [
        plate(
            [(0, 0.62), (0.3, 0.3), (0.36, -0.05), (0.2, -0.4), (0, -0.56), (-0.2, -0.4), (-0.36, -0.05), (-0.3, 0.3)],
            0.1, ('#e4ffb0', '#a8e070'), rise=0.06, bevel=0.03,
        ),
        tube([(0, -0.8, 0.08), (0, 0.4, 0.12)], [0.04, 0.015], '#2a7a34', sides=5),
    ]


def wind():
    """Wind in the shape of a spiral."""
    turns = np.radians(np.arange(-60, 560, 40))
    return [
        tube(
            [((0.12 + 0.5 * i / 16) * np.cos(a), (0.12 + 0.5 * i / 16) * np.sin(a), 0) for i, a in enumerate(turns)],
            [0.03 + 0.07 * np.sin(np.pi * i / 15) ** 0.7 for i in range(16)],
            '#ffffff', sides=6,
        ).shining(0.7)
    ]


def jar():
    """A jar full of stars, for experience."""
    glass = turned(
        [(0, 0.5), (0.08, 0.66), (0.8, 0.66), (0.94, 0.5)], Material('#8cc4ff', '#2c62d0', gloss=0.9), sides=16, edge=60
    )
    lid = [turned([(0.92, 0.58), (1.12, 0.58)], GOLD, sides=16), ball((0.16, 0.12, 0.16), GOLD, cells=3).at(0, 1.16, 0)]
    stars = [
        plate(star(5, r, r * 0.46), 0.08, '#fff2a0', rise=0.03, bevel=0.01).turn(0, 0, lean).at(x, y, 0.68).shining(0.7)
        for x, y, r, lean in (
            (0, 0.46, 0.32, 0), (-0.34, 0.22, 0.14, 20), (0.34, 0.24, 0.16, -14), (0.36, 0.7, 0.12, 10), (-0.33, 0.7, 0.13, -10)
        )
    ]
    return Thing(glass, *lid, *stars, turn=-12, tilt=16)


PICTURES = {
    'ItemIcon/potion_red': lambda: bottle(
        ROUND, ('#ff8a7a', '#c81c38'), *label(plate(heart(0.7), 0.1, '#ffe4e0', rise=0.04, bevel=0.03), y=0.32, z=0.66)
    ),
    'ItemIcon/potion_blue': lambda: bottle(
        SLIM, ('#8ad0ff', '#2050d0'), *label(plate(star(4, 0.6, 0.2), 0.1, '#e4f4ff', bevel=0.02), y=0.42, z=0.43), cork=SILVER
    ),
    'ItemIcon/elixir': lambda: bottle(
        DROP,
        ('#fff0a0', '#f09a20'),
        sparkle(-0.55, 1.0, z=0.2, size=0.26),
        sparkle(0.62, 0.72),
        *(
            tube([(s * 0.5, 0.7, 0), (s * 0.86, 0.9, 0), (s * 0.7, 1.2, 0)], [0.06, 0.06, 0.02], GOLD, sides=6, steps=3)
            for s in (-1, 1)
        ),
        turned([(-0.08, 0.36), (0.06, 0.3)], GOLD, sides=12),
        cork=GOLD
    ),
    'ItemIcon/potion_strength': lambda: bottle(SQUARE, ('#ffb060', '#d84a18'), *label(*fist(), y=0.42, z=0.6, size=0.4), sides=8),
    'ItemIcon/potion_skin': lambda: bottle(CONE, ('#9ae070', '#1f7a3a'), *label(*leaf(), y=0.34, z=0.6, size=0.5)),
    'ItemIcon/potion_speed': lambda: bottle(
        ROUND, ('#c8fff4', '#28a8b8'), *label(*wind(), y=0.36, z=0.66, size=0.72), cork=SILVER, roll=10
    ),
    'ItemIcon/exp_jar': jar,
}
