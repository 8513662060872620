"""Closed and open chests, bags, heaps of money and presents."""
from things.money import PICTURES as MONEY
from things.parts import *

SILK = Material('#e8484a', '#a8283c', gloss=0.1)


def _lid(material, trim, angle):
    """A rounded lid, opened by this angle."""
    angles = np.radians(np.linspace(0, 180, 9))
    arch = [(0.62 * np.cos(a), 0.46 * np.sin(a)) for a in angles]
    lid = [
        plate([(x, y) for x, y in arch], 1.9, material, bevel=0.04, edge=40).turn(0, 90),
        *(
            plate([(x * 1.05, y * 1.07 - 0.01) for x, y in arch], 0.2, trim, bevel=0.03, edge=40).turn(0, 90).at(x, 0, 0)
            for x in (-0.88, 0, 0.88)
        ),
    ]
    lid.append(box(1.98, 0.1, 1.3, trim, bevel=0.03).at(0, 0.03, 0))
    return [piece.turn(-angle, 0, 0, (0, 0, -0.62)).at(0, 0.42, 0) for piece in lid]


def chest(material=WOOD, trim=GOLD, angle=0, inside=(), lock=GOLD):
    body = [
        box(1.86, 0.84, 1.2, material, bevel=0.04),
        *(box(0.2, 0.9, 1.28, trim, bevel=0.03).at(x, 0, 0) for x in (-0.86, 0.86)),
        box(1.98, 0.1, 1.3, trim, bevel=0.03).at(0, -0.42, 0),
    ]
    if angle:
        body += [box(1.7, 0.06, 1.04, '#2c1a1c', bevel=0.01).at(0, 0.4, 0)]
        body += [bar(0.24, 0.2, y=0.28, material=trim, thick=0.1).at(0, 0, 0.62)]
    else:
        body += [
            plate(shield(0.25), 0.12, lock, rise=0.03, bevel=0.03).at(0, 0.36, 0.68),
            ball(0.05, '#3a2418', cells=2).at(0, 0.4, 0.75),
        ]
    return Thing(*body, *_lid(material, trim, angle), *inside, turn=-28, tilt=24)


def gold_in(colour=GOLD, y=0.42):
    """A heap of coins that is visible above the rim."""
    random = np.random.default_rng(4)
    heap = [turned([(-0.1, 0.8, 0.48), (0.06, 0.74, 0.44), (0.26, 0.34, 0.2), (0.3, 0)], colour, sides=12).at(0, y, 0.02)]
    for i in range(16):
        a, r = random.uniform(0, 6.3), random.uniform(0, 0.85)
        x = 0.72 * r * np.cos(a)
        z = 0.46 * r * np.sin(a)
        heap.append(
            turned([(-0.035, 0.15), (0.035, 0.15)], colour).turn(*random.uniform(-35, 35, 3)).at(x, y + 0.34 * (1 - r) + 0.06, z)
        )
    return heap


def gems_in(count=7, y=0.46):
    random = np.random.default_rng(8)
    return [
        faceted(turned([(-0.2, 0), (0.06, 0.22), (0.16, 0.13)], '#ffffff', sides=6, edge=1), *shades, gloss=0.4)
        .turn(*random.uniform(-30, 30, 3))
        .at(x, y + 0.1 + 0.12 * (i % 2), z)
        for i, (x, z, shades) in enumerate(
            zip(
                (-0.6, -0.3, 0.05, 0.4, 0.66, -0.1, 0.25), (0.2, -0.1, 0.25, 0.0, 0.25, -0.25, 0.3),
                (BLUES, REDS, BLUES, GREENS, BLUES, VIOLETS, YELLOWS),
            )
        )
    ][:count]


def rays():
    return [
        sparkle(-0.75, 1.25, z=0.2, size=0.3, colour='#fff4b0'),
        sparkle(0.7, 1.45, z=0.2, size=0.22, colour='#fff4b0'),
        sparkle(0.15, 1.12, z=0.6),
    ]


GREY = Material('#9a9aa6', '#6c6c7a', gloss=0.05), Material('#c4c8d2', '#8c92a2', gloss=0.1, metal=0.3)
FULL = lambda: chest(WOOD, GOLD, angle=50, inside=[*gold_in(), *gems_in(4, y=0.62), *rays()])
EMPTY = lambda: chest(*GREY, 95)


def gold_bag(size=1.0, material=('#d8a060', '#9a6636')):
    bag = turned(
        [(-0.8, 0.5), (-0.72, 0.72), (-0.3, 0.86), (0.15, 0.66), (0.42, 0.3), (0.52, 0.28), (0.74, 0.48), (0.78, 0.4)],
        Material(*material, gloss=0.05), sides=14, edge=70,
    )
    bag = bag.warp(
        lambda x, y, z: (
            x * (1 + 0.05 * np.sin(9 * np.arctan2(z, x)) * (y > 0.1)),
            y,
            z * (1 + 0.05 * np.sin(9 * np.arctan2(z, x)) * (y > 0.1)),
        )
    )
    rope = [turned([(0.4, 0.3), (0.44, 0.36), (0.52, 0.36), (0.56, 0.3)], SILK, sides=12)]
    mark = [piece.size(0.46).at(0, -0.3, 0.84) for piece in disc(GOLD, [relief_star()])]
    return [piece.size(size) for piece in (bag, *rope, *mark, hole(0.4, 0.4, colour='#5c3a20').at(0, 0.74, 0))]


def relief_star():
    return plate(star(5, 0.56, 0.26), 0.14, GOLD, rise=0.05, bevel=0.03)


def lying(x, z, y=0.0, tip=0.0, size=0.34, material=GOLD):
    """A coin on the ground."""
    return turned(
        [(-0.055, size), (0.055, size), (0.055, size * 0.78), (0.03, size * 0.74)], material, sides=16, edge=40
    ).turn(tip, 0, tip * 0.6).at(x, y, z)


@icon_view(-20, 30)
def heap(levels):
    """A heap of coins with `levels` layers in the middle and fewer around it."""
    piles = [
        (0, 0, levels), (0.72, 0.2, levels - 2), (-0.68, 0.3, levels - 1), (0.1, 0.68, levels - 3), (-0.35, -0.5, levels),
        (0.55, -0.42, levels - 1),
    ]
    return [
        lying(x + 0.03 * np.sin(7 * i + x), z, y=i * 0.12, tip=2 * np.sin(5 * i + z))
        for x, z, count in piles
        for i in range(max(count, 1))
    ]


@icon_view(-28, 22)
def present(colour=SILK, ribbon=GOLD):
    loops = [
        tube(
            [(0, 0.62, 0), (side * 0.42, 0.98, 0.05), (side * 0.62, 0.7, 0.1), (0, 0.6, 0.05)],
            [(0.05, 0.12), (0.05, 0.15), (0.05, 0.14), (0.04, 0.08)],
            ribbon, sides=6, steps=4,
        )
        for side in (-1, 1)
    ]
    return [
        box(1.4, 0.98, 1.4, colour, bevel=0.04).at(0, -0.14, 0),
        box(1.56, 0.3, 1.56, Material(mixed(colour[0], '#ffffff', 0.12), colour[0], gloss=0.1), bevel=0.05).at(0, 0.42, 0),
        box(0.3, 1.24, 1.44, ribbon).at(0, -0.03, 0),
        box(1.44, 1.24, 0.3, ribbon).at(0, -0.03, 0),
        box(0.32, 0.34, 1.6, ribbon).at(0, 0.42, 0),
        box(1.6, 0.34, 0.32, ribbon).at(0, 0.42, 0),
        *loops,
        ball((0.14, 0.11, 0.14), ribbon, cells=2).at(0, 0.66, 0.04),
    ]


def egg():
    shell = turned(
        [(-0.95, 0.3), (-0.78, 0.56), (-0.3, 0.76), (0.2, 0.68), (0.65, 0.4), (0.9, 0.15)],
        Material('#fff2d8', '#e8c4a0', gloss=0.5), sides=18, edge=80, steps=3
    )
    spots = [
        ball((0.17, 0.17, 0.08), colour, cells=3).turn(0, turn).at(np.sin(np.radians(turn)) * r, y, np.cos(np.radians(turn)) * r)
        for y, turn, r, colour in (
            (-0.35, 10, 0.72, '#ff7a8a'), (0.2, 36, 0.64, '#5cb8f0'), (0.22, -22, 0.65, '#7ad06a'), (-0.2, -48, 0.74, '#ffb840'),
            (-0.4, 58, 0.72, '#a880f0'), (0.6, 8, 0.42, '#ffb840'),
        )
    ]
    return Thing(shell, *spots, roll=12, tilt=8)


def stone_box():
    """Grade stones in a crate."""
    crate = [
        *(box(1.8, 0.25, 0.1, WOOD).at(0, y, z) for y in (-0.45, -0.15, 0.15) for z in (-0.6, 0.6)),
        *(box(0.1, 0.25, 1.2, WOOD).at(x, y, 0) for y in (-0.45, -0.15, 0.15) for x in (-0.85, 0.85)),
        *(box(0.16, 0.98, 0.16, DARK_WOOD).at(x, -0.12, z) for x in (-0.86, 0.86) for z in (-0.6, 0.6)),
        box(1.7, 0.5, 1.1, '#3a2418').at(0, -0.3, 0),
    ]
    stones = [
        faceted(ball((0.42, 0.36, 0.36), cells=2, square=0.1), '#9aa2b8', '#848ca4', '#b4bccc', '#747c94', gloss=0.05)
        .turn(20 * i, 40 * i, 15 * i)
        .at(x, 0.25, z)
        for i, (x, z) in enumerate(((-0.45, 0.1), (0.42, 0.15), (0.0, -0.2)))
    ]
    arrows = [
        plate([(-0.2, 0), (0, 0.2), (0.2, 0), (0.2, -0.13), (0, 0.07), (-0.2, -0.13)], 0.06, ('#ffb060', '#ff5a30'), bevel=0.01)
        .shining(0.9)
        .at(x, 0.3, 0.53)
        for x in (-0.45, 0.42)
    ]
    return Thing(*crate, *stones, *arrows, turn=-28, tilt=24)


def diamonds(count):
    """A pile of up to six diamonds."""
    gem = lambda x, y, z, size, turn: [
        piece.size(size).turn(0, turn, turn * 0.4).at(x, y, z) for piece in MONEY['ItemIcon/diamond']().shapes[:1]
    ]
    places = (
        (0, 0, 0, 1.0, 0), (-0.95, -0.25, 0.3, 0.66, 25), (0.95, -0.28, 0.35, 0.62, -20), (0.05, -0.5, 0.95, 0.6, 10),
        (-0.6, 0.62, -0.4, 0.6, -30), (0.66, 0.6, -0.4, 0.62, 15),
    )
    return Thing(
        *(piece for place in places[:count] for piece in gem(*place)), sparkle(-0.3, 0.75, z=1.2, size=0.24), turn=-12, tilt=20
    )


PICTURES = {
    'Campaign/chest': lambda: chest(WOOD, GOLD),
    'SevenDay/chest': lambda: chest(Material('#9a6af0', '#5c34b4', gloss=0.1), GOLD, lock=SILVER),
    'Island/chest_open': EMPTY,
    'Expedition/chest': lambda: chest(WOOD, IRON),
    'Expedition/chest_able': FULL,
    'Expedition/chest_open': lambda: chest(WOOD, IRON, angle=95),
    'Expedition/chest_over': lambda: chest(*GREY, 0, lock=GREY[1]),
    'ItemIcon/diamond_chest': lambda: chest(Material('#4c8ef0', '#2a55b4', gloss=0.15), SILVER, angle=55, inside=[*gems_in()]),
    'ItemIcon/stone_box': stone_box,
    'ItemIcon/gold_bag': lambda: Thing(
        *gold_bag(), lying(0.82, 0.62, y=-0.74), lying(-0.86, 0.5, y=-0.74, tip=6), turn=-12, tilt=16
    ),
    'ItemIcon/egg': egg,
    'Gold/free': alone(heap, 2),
    'Gold/heap_1': alone(heap, 5),
    'Gold/heap_2': lambda: Thing(
        *(piece.at(0, 0.7, -0.1) for piece in gold_bag(0.9)),
        *(lying(x, z, y=0.02, tip=t) for x, z, t in ((0.9, 0.5, 0), (-0.85, 0.55, 0), (0.3, 0.95, 4), (1.1, 0.1, 8))),
        turn=-14,
        tilt=22
    ),
    'Gold/heap_3': lambda: chest(
        WOOD, GOLD, angle=60,
        inside=[
            *gold_in(),
            *(
                lying(x, z, y, tip=t)
                for x, z, y, t in ((0.5, 0.95, -0.4, 0), (-0.5, 1.0, -0.4, 4), (0.0, 1.1, -0.4, 0), (1.25, 0.5, -0.4, 0))
            ),
        ],
    ),
    'Gifts/welcome': alone(present),
    'Friend/gift': alone(present, Material('#5cc06a', '#2c8a46', gloss=0.1)),
    'Pay/diamonds_1': lambda: diamonds(1),
    'Pay/diamonds_2': lambda: diamonds(3),
    'Pay/diamonds_3': lambda: diamonds(6),
    'Pay/diamonds_4': lambda: chest(
        Material('#9a6af0', '#5c34b4', gloss=0.15), GOLD, angle=60,
        inside=[*gems_in(), *(piece.at(0, 0.22, -0.2) for piece in gems_in(5)), *rays()]
    ),
}
