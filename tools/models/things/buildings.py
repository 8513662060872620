"""The buildings of the island and the guild's town."""
from things.equipment import SETS, boot
from things.money import diamond, lightning
from things.parts import *

LIGHT_STONE = Material('#efe6d6', '#c4b49c')
TILES = Material('#f06a48', '#b83a30')
SLATE = Material('#5c94e8', '#2f5cb0')
THATCH = Material('#f0cc70', '#c08c3c')
GRASS = Material('#8ed458', '#5aa03c')
EARTH = Material('#b08458', '#7c5636')
LEAVES = Material('#6cc850', '#2f8a3c')
DARK = '#3a2a30'
GLOW = '#ffe9a0'


def yard(radius=1.25, top=GRASS):
    """The ground below a building."""
    return turned([(-0.2, radius * 0.86), (-0.12, radius * 0.98), (0, radius), (0.02, radius * 0.94)], top, sides=18)


def house(x, y, z, wall=LIGHT_STONE, roof=TILES, high=0.6, over=0.12):
    """A house whose gable faces forwards."""
    gable = [(-x / 2, 0), (x / 2, 0), (x / 2, y), (0, y + high), (-x / 2, y)]
    slope = np.degrees(np.arctan2(high, x / 2))
    length = np.hypot(high, x / 2) + over
    sides = [
        box(length, 0.1, z + 2 * over, roof).at(
            side * (length / 2 - 0.02), 0, 0
        ).turn(0, 0, -side * slope).at(0, y + high + 0.04, 0)
        for side in (-1, 1)
    ]
    return [cutout(gable, z, wall, bevel=0.02), *sides]


def tower(radius, height, wall=LIGHT_STONE, roof=SLATE, point=0.7, sides=10):
    return [
        turned([(0, radius * 1.08), (0.12, radius), (height, radius * 0.94)], wall, sides),
        turned([(height, radius * 1.28), (height + point, 0)], roof, sides, edge=40),
        ball(0.05, GOLD, cells=2).at(0, height + point, 0),
    ]


def door(width=0.3, height=0.46, colour=DARK_WOOD):
    arch = [
        (-width / 2, 0), (width / 2, 0), (width / 2, height * 0.65), (width * 0.3, height * 0.92), (0, height),
        (-width * 0.3, height * 0.92), (-width / 2, height * 0.65),
    ]
    return [
        plate([(x * 1.25, y * 1.12) for x, y in arch], 0.08, STONE, bevel=0.02),
        plate(arch, 0.1, colour, bevel=0.01).at(0, 0, 0.01),
    ]


def window(size=0.14, colour=GLOW):
    return [
        plate(
            [(-size / 2, 0), (size / 2, 0), (size / 2, size), (0, size * 1.5), (-size / 2, size)], 0.06, colour, bevel=0.01
        ).shining(0.8)
    ]


@icon_view(0, 0)
def flag(colour=('#f0524a', '#b02a34'), height=0.55):
    return [
        turned([(0, 0.025), (height, 0.02)], GOLD, sides=6),
        plate([(0.02, height), (0.4, height - 0.1), (0.02, height - 0.22)], 0.03, colour, bevel=0.005),
    ]


def tree(x, z, size=0.3, colour=LEAVES):
    return placed(
        [turned([(0, 0.2), (0.6, 0.15)], DARK_WOOD, sides=6), ball((0.7, 0.75, 0.7), colour, cells=3).at(0, 1.05, 0)],
        x, 0, z, size=size,
    )


def pine(x, z, size=0.3):
    return placed(
        [
            turned([(0, 0.16), (0.3, 0.14)], DARK_WOOD, sides=6),
            *(
                turned([(y, r), (y + 0.8, 0)], ('#4cae54', '#24703c'), sides=7)
                for y, r in ((0.25, 0.7), (0.75, 0.55), (1.25, 0.4))
            ),
        ],
        x, 0, z, size=size,
    )


def rocks(shades=('#a0a4b4', '#868a9c', '#b8bcc8', '#74788c')):
    """A rocky hill with the entrance of a mine."""
    random = np.random.default_rng(6)
    return [
        faceted(ball((r * 1.1, r, r), cells=2, square=0.1), *shades, gloss=0.0).turn(*random.uniform(0, 90, 3)).at(x, y, z)
        for x, y, z, r in (
            (-0.5, 0.3, -0.2, 0.55), (0.5, 0.28, -0.22, 0.58), (0, 0.62, -0.35, 0.62), (-0.86, 0.12, 0.15, 0.3),
            (0.88, 0.12, 0.12, 0.32),
        )
    ]


def mine(ore, shades=('#a0a4b4', '#868a9c', '#b8bcc8', '#74788c')):
    """ore: a function that returns a piece of the ore."""
    frame = [
        plate([(-0.3, 0), (0.3, 0), (0.3, 0.42), (0, 0.56), (-0.3, 0.42)], 0.3, DARK, bevel=0.02).at(0, 0, 0.3),
        *(box(0.12, 0.62, 0.14, WOOD).at(x, 0.3, 0.46) for x in (-0.34, 0.34)),
        box(0.98, 0.14, 0.16, WOOD).at(0, 0.64, 0.46),
    ]
    rails = [box(0.05, 0.04, 0.7, IRON, bevel=0.01).at(x, 0.03, 0.8) for x in (-0.14, 0.14)]
    cart = [
        box(0.5, 0.26, 0.4, IRON, bevel=0.03).at(0, 0.24, 0.92),
        *(
            turned([(-0.03, 0.09), (0.03, 0.09)], DARK_WOOD, sides=8).turn(0, 0, 90).at(x, 0.1, z)
            for x in (-0.26, 0.26)
            for z in (0.8, 1.04)
        ),
    ]
    load = [
        piece
        for x, y, z in ((-0.12, 0.42, 0.9), (0.13, 0.42, 0.96), (0, 0.52, 0.86))
        for piece in placed(ore(), x, y, z, turn=x * 200, size=0.16)
    ]
    veins = [
        piece
        for x, y, z, size in ((-0.62, 0.62, 0.28, 0.2), (0.62, 0.58, 0.3, 0.22), (0.2, 1.08, 0.2, 0.2), (-0.92, 0.34, 0.4, 0.14))
        for piece in placed(ore(), x, y, z, turn=x * 60, size=size)
    ]
    return Thing(yard(1.28), *rocks(shades), *frame, *rails, *cart, *load, *veins, *pine(-1.0, -0.4), turn=-24, tilt=26)


def nugget():
    return [faceted(ball((1, 0.8, 0.9), cells=2), *YELLOWS, gloss=0.4)]


def altar(material, *sign, flames=()):
    """A round altar with steps and pillars. Its sign floats above the centre."""
    steps = [turned([(y, r), (y + 0.12, r)], material, sides=16) for y, r in ((0, 1.0), (0.12, 0.82))]
    pillars = [
        piece
        for a in (0, 72, 144, 216, 288)
        for piece in placed(
            [turned([(0.2, 0.11), (0.28, 0.08), (0.62, 0.075), (0.68, 0.12), (0.76, 0.12)], material, sides=8)],
            0.68 * np.sin(np.radians(a + 36)),
            0,
            0.68 * np.cos(np.radians(a + 36)),
        )
    ]
    table = [turned([(0.24, 0.26), (0.32, 0.18), (0.46, 0.18), (0.54, 0.3), (0.6, 0.3)], material, sides=12)]
    return Thing(
        yard(1.2), *steps, *pillars, *table, *placed(sign, 0, 1.16, 0.1, turn=-14, size=0.62), *flames, turn=-14, tilt=24
    )


def castle():
    keep = [
        *tower(0.42, 1.35, point=0.85),
        *placed(tower(0.24, 0.95, point=0.6), 0.78, 0, 0.5),
        *placed(tower(0.24, 0.95, point=0.6), -0.78, 0, 0.5),
        *placed(tower(0.22, 1.1, point=0.6), 0.72, 0, -0.5),
        *placed(tower(0.22, 1.1, point=0.6), -0.72, 0, -0.5),
    ]
    walls = [
        box(1.4, 0.62, 0.22, LIGHT_STONE).at(0, 0.3, 0.52),
        *(box(0.2, 0.6, 1.0, LIGHT_STONE).at(x, 0.3, 0) for x in (-0.76, 0.76)),
        *(box(0.14, 0.14, 0.24, LIGHT_STONE).at(x, 0.66, 0.52) for x in (-0.45, -0.15, 0.15, 0.45)),
    ]
    return Thing(
        yard(1.32),
        *keep, *walls,
        *placed(door(0.34, 0.46), 0, 0, 0.64),
        *placed(window(), 0, 0.95, 0.4),
        *placed(window(), 0.78, 0.6, 0.73),
        *placed(window(), -0.78, 0.6, 0.73),
        *placed(flag(), 0, 2.18, 0),
        *tree(-1.12, 0.2, size=0.2),
        *tree(1.1, 0.1, size=0.22),
        turn=-20, tilt=22, size=256,
    )


def windmill(roof=TILES):
    sails = [
        piece.turn(0, 0, 24 + 90 * a).at(0, 1.08, 0.6)
        for a in range(4)
        for piece in (
            box(0.06, 1.05, 0.05, DARK_WOOD, bevel=0.01).at(0, 0.52, 0),
            box(0.24, 0.78, 0.03, Material('#fffaf0', '#e4d8c0'), bevel=0.005).at(0.14, 0.62, 0),
        )
    ]
    return [
        turned([(0, 0.62), (0.1, 0.56), (1.1, 0.4)], LIGHT_STONE),
        turned([(1.08, 0.52), (1.6, 0)], roof, edge=40),
        *sails,
        ball(0.09, GOLD, cells=2).at(0, 1.08, 0.64),
        *placed(door(0.3, 0.46), 0, 0, 0.56),
        *placed(window(), 0.3, 0.62, 0.42, turn=36),
    ]


def mill(*more, roof=TILES, size=192):
    """The windmill with sacks of flour in front."""
    flour = (
        ball((0.16, 0.2, 0.14), Material('#e8d0a0', '#b89460'), cells=3).at(x, 0.14, z)
        for x, z in ((-0.62, 0.55), (-0.82, 0.36), (0.7, 0.5))
    )
    return Thing(yard(1.1), *windmill(roof), *flour, *more, turn=-20, tilt=16, size=size)


def shop(stripes=('#f0524a', '#fff4e0')):
    """A stall below a striped awning."""
    awning = [
        tube(
            [(x, 1.12, 0.0), (x, 0.98, 0.5), (x, 0.8, 0.82)],
            [(0.115, 0.035)] * 3, stripes[i % 2], sides=4, square=1, turn=45, side=(1, 0, 0),
        )
        for i, x in enumerate(np.linspace(-0.8, 0.8, 8))
    ]
    walls = [
        box(1.6, 1.05, 0.5, LIGHT_STONE).at(0, 0.52, -0.3),
        *house(1.8, 0.02, 0.8, wall=LIGHT_STONE, roof=SLATE, high=0.45)[1:],
    ]
    walls[1:] = [piece.at(0, 1.02, -0.3) for piece in walls[1:]]
    walls.append(cutout([(-0.86, 0), (0.86, 0), (0, 0.45)], 0.6, LIGHT_STONE, bevel=0.02).at(0, 1.04, -0.3))
    counter = [
        box(1.5, 0.42, 0.34, WOOD, bevel=0.03).at(0, 0.21, 0.5),
        box(1.62, 0.08, 0.44, DARK_WOOD).at(0, 0.45, 0.5),
        *(box(0.07, 0.9, 0.07, WOOD, bevel=0.01).at(x, 0.45, 0.76) for x in (-0.8, 0.8)),
    ]
    goods = [
        ball(0.11, colour, cells=3).at(x, 0.58, 0.5)
        for x, colour in ((-0.58, '#f0524a'), (-0.38, '#ffb840'), (0.38, '#7ad06a'), (0.58, '#a880f0'))
    ]
    sign = [
        turned([(-0.05, 0.24), (0.05, 0.24)], GOLD, sides=14).turn(90).at(0, 1.32, 0.12),
        plate(star(5, 0.16, 0.07), 0.08, TILES, bevel=0.01).at(0, 1.32, 0.2),
    ]
    return Thing(yard(1.2), *walls, *awning, *counter, *goods, *sign, turn=-22, tilt=18, size=192)


def library():
    """The building for the guild's skills: a hall with columns below an open book."""
    steps = [box(2.1 - 0.2 * i, 0.12, 1.4 - 0.16 * i, STONE).at(0, 0.06 + 0.12 * i, 0) for i in range(3)]
    pillars = [
        turned([(0.36, 0.11), (0.42, 0.085), (1.02, 0.08), (1.1, 0.12)], LIGHT_STONE, sides=9).at(x, 0, 0.5)
        for x in (-0.72, -0.26, 0.26, 0.72)
    ]
    hall = [
        box(1.5, 0.8, 0.7, Material('#c8bca8', '#9c8c78')).at(0, 0.72, -0.1),
        box(1.86, 0.14, 1.24, LIGHT_STONE).at(0, 1.16, 0),
        *placed(house(1.86, 0.02, 1.1, wall=LIGHT_STONE, roof=SLATE, high=0.42), 0, 1.22, 0),
    ]
    pages = [
        box(0.42, 0.05, 0.5, PAPER, bevel=0.01).at(0.2 * s, 0, 0).turn(0, 0, 14 * s).turn(58).at(0, 1.98, 0.3) for s in (-1, 1)
    ]
    return Thing(
        yard(1.3),
        *steps, *pillars, *hall,
        *placed(door(0.34, 0.6), 0, 0.34, 0.27),
        *pages,
        box(0.9, 0.05, 0.56, ('#4c8cf0', '#2450b4'), bevel=0.01).turn(58).at(0, 1.92, 0.24),
        turn=-22, tilt=18, size=192,
    )


def cave():
    """The cave of the guild's boss, with eyes in the dark and teeth around the entrance."""
    den = [
        faceted(
            ball((0.62, 0.62, 0.5), cells=2), '#6a5c78', '#54485f', '#7c6e8a', '#443a50', gloss=0.0
        ).turn(30 * i, 50 * i).at(x, y, z)
        for i, (x, y, z) in enumerate(
            ((-0.72, 0.4, -0.1), (0.72, 0.42, -0.1), (-0.4, 0.98, -0.25), (0.42, 1.0, -0.25), (0, 1.2, -0.3))
        )
    ]
    mouth = plate(
        [(-0.62, 0), (0.62, 0), (0.66, 0.5), (0.36, 0.92), (0, 1.02), (-0.36, 0.92), (-0.66, 0.5)], 0.3, '#1c1424', bevel=0.03
    ).at(0, 0, 0.26)
    teeth = [
        tube([(x, y, 0.42), (x * 0.86, y + d, 0.5)], [0.1, 0], '#fff2d8', sides=5)
        for x, y, d in (
            (-0.5, 0.0, 0.34), (0.5, 0.0, 0.34), (-0.28, 0.94, -0.34), (0.28, 0.94, -0.34), (0, 1.0, -0.26), (-0.24, 0, 0.22),
            (0.24, 0, 0.22),
        )
    ]
    gaze = [
        plate(
            [(-0.15 * s, 0.08), (0.14 * s, 0.0), (0.02 * s, -0.09), (-0.1 * s, -0.05)], 0.04, '#ffd840', bevel=0.01
        ).at(0.22 * s, 0.5, 0.46).shining()
        for s in (-1, 1)
    ]
    return Thing(yard(1.2, top=EARTH), *den, mouth, *teeth, *gaze, *pine(-1.0, 0.36, size=0.22), turn=-12, tilt=14, size=192)


def war_camp():
    """A tent with a banner and swords."""
    tent = turned([(0, 0.95), (0.55, 0.72), (1.25, 0.06)], Material('#f0524a', '#a82a34'), sides=8, edge=30)
    bands = [
        tube(
            [(0.0, 1.28, 0.03), (0.0, 0.56, 0.74), (0, 0.02, 0.96)],
            [(0.03, 0.02), (0.08, 0.02), (0.1, 0.02)], '#ffe9b0', sides=4, side=(1, 0, 0),
        ).turn(0, a)
        for a in range(-90, 271, 45)
    ]
    opening = plate([(-0.3, 0), (0.3, 0), (0, 0.8)], 0.06, '#2c1420', bevel=0.01).turn(-19).at(0, 0.02, 0.92)
    return Thing(
        yard(1.2, top=EARTH),
        tent, *bands, opening,
        *placed(flag(SLATE, height=0.6), 0, 1.2, 0),
        *placed(crossed(), 0.1, 0.62, 1.3, size=0.55),
        turn=-16, tilt=16, size=192,
    )


def palm():
    leaves = [
        tube(
            [(0, 1.05, 0), (0.42 * np.cos(a), 1.25, 0.42 * np.sin(a)), (0.82 * np.cos(a), 0.91, 0.82 * np.sin(a))],
            [(0.05, 0.02), (0.19, 0.03), 0], LEAVES, sides=5, steps=3,
        )
        for a in np.radians(np.arange(0, 360, 60) + 15)
    ]
    nuts = [ball(0.08, DARK_WOOD, cells=2).at(x, 0.99, z) for x, z in ((0.08, 0.08), (-0.08, 0.06))]
    return [tube([(0, 0, 0), (0.12, 0.5, 0), (0, 1.05, 0)], [0.11, 0.085, 0.07], WOOD, steps=3), *leaves, *nuts]


def isle(*more):
    """An isle, seen from the sea."""
    ground = [
        turned([(-0.2, 1.3), (-0.06, 1.34), (0.05, 1.2)], Material('#ffeab8', '#d8b070'), sides=18),
        turned([(0.02, 1.0), (0.16, 0.92), (0.3, 0.6), (0.34, 0.3)], GRASS, sides=14),
    ]
    return Thing(*ground, *more, turn=-10, tilt=26)


def field():
    """A free site for a building. It is seen from above, as the image is shown flat on the ground."""
    stones = [
        faceted(ball((0.1, 0.1, 0.1), cells=2), '#a8a498', '#8c8880', gloss=0.0).at(np.cos(a), 0.02, np.sin(a))
        for a in np.radians(np.arange(0, 360, 30))
    ]
    return Thing(turned([(-0.05, 1.0), (0.02, 0.96)], Material('#a87c50', '#94683e'), sides=24), *stones, turn=0, tilt=78)


ALTARS = {
    5: lambda: altar(
        Material('#ffe8b0', '#d8a860'),
        *(
            tube(
                [(x * 0.3, -0.9, 0), (x, 0.2, 0), (x * 1.5, 0.9, 0)],
                [0.07, 0.08, 0.19], Material('#ffe070', '#d89020'), sides=6, steps=3,
            )
            for x in (-0.7, -0.42, -0.14, 0.14, 0.42, 0.7)
        ),
        turned([(-0.3, 0.34), (-0.1, 0.34)], TILES),
    ),
    6: lambda: altar(
        Material('#e4f4d0', '#9cc488'), *lightning(('#c8ff8a', '#4cc83c'), Material('#2c9a4c', '#1c6a3c', gloss=0.2)).shapes
    ),
    7: lambda: altar(Material('#d8ecff', '#94b4dc'), *placed(boot(SETS['moonlight']).shapes, 0, -0.7, 0, turn=52)),
    8: lambda: altar(Material('#ffd8c8', '#d09080'), *crossed()),
    9: lambda: altar(Material('#ffdce8', '#d898b0'), full_heart()),
}

PICTURES = {
    'Island/building_1': castle,
    'Island/building_2': lambda: mine(nugget),
    'Island/building_3': lambda: mine(lambda: diamond().shapes[:1], ('#9c94c0', '#8078a8', '#b4acd4', '#6c6494')),
    'Island/building_4': lambda: mine(lambda: [stone(VIOLETS).at(0, -0.6, 0)], ('#8c98b8', '#74809f', '#a4b0cc', '#5c6888')),
    **{f'Island/building_{kind}': make for kind, make in ALTARS.items()},
    'Island/field': field,
    'Island/isle': lambda: isle(*placed(palm(), 0.1, 0.25, 0)),
    'Island/isle_beaten': lambda: isle(*placed(flag(('#ffffff', '#d0d8e8'), height=1.3), 0, 0.3, 0.1)),
    'Guild/mill': mill,
    'Guild/shop': shop,
    'Guild/skills': library,
    'Guild/boss': cave,
    'Guild/war': war_camp,
}
PICTURES |= {f'Island/slot_{kind}': PICTURES[f'Island/building_{kind}'] for kind in range(1, 10)}
