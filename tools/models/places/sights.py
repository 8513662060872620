"""The buildings that are buttons in the city. They stand on y = 0, face the camera (-z) and are about one unit wide."""
import numpy as np

from places.houses import DARK, FIRE, GOLD, PALE, SLATE, STONE, WOOD
from places.houses import barrel, door, fire, flag, house, roof, stall, tent, tower, window
from places.land import SAND, SIXTH, dice, lathe, lumpy, rock
from shapes import Shape, ball, box, plate, star, tube, turned
from things.buildings import palm
from things.parts import placed


def castle():
    """The castle, about two units wide: a keep with towers, and a wall with a gate."""
    parts = [box(0.9, 0.75, 0.5, PALE).at(0, 0.45, 0.1), roof(0.9, 0.4, 0.5, SLATE, hip=0.2).at(0, 0.82, 0.1)]
    for x, z, radius, height, point in (
        (0, 0.25, 0.2, 1.55, 0.75), (-0.45, -0.1, 0.14, 1.05, 0.5), (0.45, -0.1, 0.14, 1.05, 0.5), (-0.3, 0.42, 0.11, 1.3, 0.45),
        (0.32, 0.42, 0.11, 1.22, 0.45), (-0.95, -0.35, 0.15, 0.62, 0.42), (0.95, -0.35, 0.15, 0.62, 0.42),
        (-0.24, -0.52, 0.12, 0.55, 0.36), (0.24, -0.52, 0.12, 0.55, 0.36),
    ):
        parts += placed(tower(radius, height, wall=PALE, top=SLATE, point=point), x, 0, z)
    for x in (-0.6, 0.6):
        parts.append(box(0.62, 0.42, 0.1, PALE, bevel=0.01).at(x, 0.2, -0.42))
        parts += [box(0.06, 0.07, 0.12, PALE, bevel=0.006).at(x + (i - 2) * 0.13, 0.44, -0.42) for i in range(5)]
    parts += [
        box(0.4, 0.5, 0.14, PALE, bevel=0.01).at(0, 0.25, -0.5),
        *placed(door(0, 0, size=0.2, colour=DARK), 0, 0, -0.585),
        *(part for x in (-0.28, 0, 0.28) for part in window(x, 0.62, -0.16, size=0.08)),
    ]
    banner = plate([(-0.07, 0.3), (0.07, 0.3), (0.07, 0.06), (0, 0), (-0.07, 0.06)], 0.02, ('#f85c50', '#c43040'), bevel=0.004)
    return parts + placed(flag(0.45), 0, 2.34, 0.25) + [banner.copy().at(x, 0.52, z) for x, z in ((-0.45, -0.26), (0.45, -0.26))]


def arena():
    parts = [
        lathe(
            [
                (0, 0.6), (0.2, 0.6), (0.22, 0.63), (0.26, 0.63), (0.28, 0.58), (0.46, 0.58), (0.48, 0.62), (0.52, 0.62),
                (0.52, 0.53),
            ],
            ('#ffe0b0', '#d8a070'), sides=28,
        ),
        *(
            lathe(
                [(0.5 - 0.07 * i, 0.53 - 0.05 * i), (0.43 - 0.07 * i, 0.53 - 0.05 * i), (0.43 - 0.07 * i, 0.48 - 0.05 * i)],
                ('#ffe8c4', '#e0a878'), sides=28,
            )
            for i in range(5)
        ),
        turned([(0.1, 0.34), (0.12, 0.34)], SAND, sides=28),
    ]
    arch = [(-0.045, 0), (0.045, 0), (0.045, 0.09), (0, 0.13), (-0.045, 0.09)]
    for i in range(18):
        parts += [
            plate(arch, 0.03, DARK, bevel=0.004).at(0, y, -r).turn(0, i * 20 + 10) for y, r in ((0.04, 0.595), (0.31, 0.575))
        ]
    for i in range(6):
        parts += placed(
            flag(0.3, colour=(('#f85c50', '#c43040'), ('#5c98f0', '#3464c4'))[i % 2], wide=0.2),
            0.56 * np.sin(i * SIXTH + 0.5),
            0.5,
            0.56 * np.cos(i * SIXTH + 0.5),
        )
    return parts + placed(door(0, 0, size=0.2, colour=DARK), 0, 0, -0.62)


def high_tower():
    parts = []
    bottom = 0
    colours = (('#f0e4f8', '#b8a4d0'), ('#e0d0f0', '#a890c8'))
    for i, (radius, height) in enumerate(((0.34, 0.42), (0.29, 0.4), (0.24, 0.38), (0.19, 0.36), (0.15, 0.34))):
        top = bottom + height
        profile = [(bottom, radius), (top - 0.07, radius * 0.9), (top - 0.05, radius * 1.1), (top, radius * 1.1)]
        parts.append(turned(profile, colours[i % 2], edge=30))
        for angle in (-50, 0, 50):
            light = window(0, 0, -radius * 0.95, size=0.055, light='#ffe070')
            parts += placed(light, 0, bottom + height * 0.42, 0, turn=angle)
        bottom = top
    crystal = turned([(0, 0), (0.16, 0.09), (0.36, 0)], ('#ffd860', '#ff5cc8'), sides=6, edge=10)
    parts.append(crystal.size(1.5).at(0, top + 0.1, 0).shining(0.3))
    for angle in (0.5, 2.07, 3.64, 5.21):  # the claws that hold the crystal
        x, z = np.sin(angle), np.cos(angle)
        path = [(0.13 * x, top, 0.13 * z), (0.17 * x, top + 0.2, 0.17 * z), (0.06 * x, top + 0.3, 0.06 * z)]
        parts.append(tube(path, [0.03, 0.025, 0], GOLD, sides=5, steps=3))
    return parts + placed(door(0, 0, size=0.15), 0, 0, -0.34)


def tavern():
    parts = house(5, wide=0.95, high=0.62, wall=('#ffeccc', '#e8c090'), top=('#e8604c', '#a83c44'), floors=2) + placed(
        house(2, wide=0.4, high=0.5, deep=0.5, wall=('#ffeccc', '#e8c090'), top=('#e8604c', '#a83c44')), 0.42, 0, -0.16, turn=90
    )
    mug = [
        turned([(0, 0.1), (0.2, 0.1)], GOLD),
        turned([(0.2, 0.115), (0.25, 0.1), (0.28, 0.04)], '#fffaf0'),
        tube([(-0.1, 0.04, 0), (-0.18, 0.06, 0), (-0.18, 0.14, 0), (-0.1, 0.16, 0)], [0.02] * 4, GOLD, sides=5),
    ]
    sign = [
        tube([(0, 0, 0), (0, 0.62, 0)], [0.022, 0.02], WOOD, sides=6),
        tube([(0, 0.56, 0), (-0.24, 0.56, 0)], [0.018, 0.018], WOOD, sides=5),
        *placed(mug, -0.2, 0.24, 0),
    ]
    return (
        parts
        + placed(sign, -0.5, 0, -0.55, size=1.15)
        + barrel(-0.14, -0.5)
        + barrel(0.06, -0.56, size=0.09)
        + [box(0.4, 0.03, 0.14, WOOD, bevel=0.005).at(-0.16, 0.13, -0.78)]
    )


def oracle_tree():
    random = dice(4)
    leaf = ('#ffc8ec', '#c070d8')
    roots = [
        tube(
            [(0, 0.3, 0), (0.16 * np.sin(a), 0.1, 0.16 * np.cos(a)), (0.36 * np.sin(a), -0.03, 0.36 * np.cos(a))],
            [0.1, 0.07, 0.02], ('#a07880', '#6c4c60'), sides=6, steps=2,
        )
        for a in np.arange(6) * SIXTH
    ]
    crown = [
        lumpy(ball((r, r * 0.8, r), leaf), share=0.05, seed=i).at(x, y, z).paint(leaf)
        for i, (x, y, z, r) in enumerate(
            (
                (0, 1.12, 0, 0.42), (-0.38, 0.92, 0, 0.3), (0.38, 0.94, -0.02, 0.3), (0.05, 0.86, -0.3, 0.26),
                (-0.16, 0.9, 0.3, 0.28), (0.22, 1.22, 0.1, 0.28),
            )
        )
    ]
    lamps = [
        ball(0.035, '#fff0a0', cells=2).at(0.52 * np.sin(a), 0.62 + random.uniform(0, 0.25), -0.4 * abs(np.cos(a))).shining()
        for a in np.linspace(-1.4, 1.4, 8)
    ]
    eyes = [
        plate([(-0.05, 0.0), (0, 0.03), (0.05, 0.0), (0, -0.03)], 0.02, '#fff4a0', bevel=0.003).at(x, 0.42, -0.125).shining()
        for x in (-0.06, 0.06)
    ]
    return (
        roots
        + [tube([(0, 0, 0), (0.02, 0.4, 0), (-0.02, 0.85, 0)], [0.17, 0.11, 0.13], ('#a07880', '#6c4c60'), sides=9, steps=3)]
        + crown
        + lamps
        + eyes
    )


def lucky_wheel():
    colours = (('#ff6c58', '#e04848'), ('#ffd858', '#f0b030'), ('#58b8f8', '#3888e0'), ('#fff6e0', '#f0e0c0'))
    parts = []
    for i in range(12):
        a, b = i * np.pi / 6, (i + 1) * np.pi / 6
        parts.append(
            plate(
                [(0, 0), (0.4 * np.cos(a), 0.4 * np.sin(a)), (0.4 * np.cos(b), 0.4 * np.sin(b))],
                0.05, colours[i % 4], bevel=0.002,
            ).at(0, 0.56, 0)
        )
        parts.append(ball(0.034, '#fff4b0', cells=2).at(0.44 * np.cos(a), 0.56 + 0.44 * np.sin(a), -0.04).shining(0.8))
    ring = [
        tube(
            [(0.44 * np.cos(a), 0.56 + 0.44 * np.sin(a), 0) for a in np.linspace(0, 2 * np.pi, 29)],
            [0.045] * 29, GOLD, sides=6, ends='open',
        )
    ]
    stand = [tube([(0.42 * s, 0, 0.1), (0.06 * s, 0.56, 0.08)], [0.045, 0.04], WOOD, sides=6) for s in (-1, 1)] + [
        box(1.0, 0.08, 0.4, WOOD).at(0, 0.03, 0.05)
    ]
    return (
        parts
        + ring
        + stand
        + [
            ball(0.07, GOLD, cells=3).at(0, 0.56, -0.05),
            plate([(-0.06, 0.1), (0.06, 0.1), (0, -0.04)], 0.04, '#ff4848', bevel=0.004).at(0, 1.0, -0.06),
        ]
    )


def isle():
    """An isle in the sea."""
    ground = [
        turned([(-0.2, 0.7), (0.0, 0.62), (0.05, 0.5), (0.08, 0.46)], SAND, sides=16, edge=60),
        turned([(0.05, 0.44), (0.13, 0.38), (0.17, 0.2)], ('#a0e060', '#70b84c'), sides=14, edge=40),
    ]
    cabin = placed(house(3, high=0.4), 0.2, 0.13, 0.02, turn=-14, size=0.34)
    return ground + placed(palm(), -0.2, 0.1, 0.05, size=0.55) + placed(palm(), 0.02, 0.1, -0.06, turn=90, size=0.42) + cabin


def expedition():
    """A camp beside the road into the mountains."""
    pole = [
        tube([(0, 0, 0), (0, 0.8, 0)], [0.03, 0.025], WOOD, sides=6),
        plate(
            [(0, 0.08), (0.3, 0.08), (0.38, 0), (0.3, -0.08), (0, -0.08)], 0.03, ('#ffe0a0', '#d8a868'), bevel=0.004
        ).at(-0.02, 0.68, -0.03),
        plate(
            [(0, 0.07), (-0.24, 0.07), (-0.31, 0), (-0.24, -0.07), (0, -0.07)], 0.03, ('#ffe0a0', '#d8a868'), bevel=0.004
        ).at(0.02, 0.48, -0.03),
    ]
    return (
        placed(tent(), -0.2, 0, 0.1, turn=12, size=1.15)
        + placed(tent(('#f86c58', '#c04048')), 0.36, 0, 0.24, turn=-20, size=0.85)
        + placed(fire(), 0.16, 0, -0.28)
        + placed(pole, 0.56, 0, -0.1, size=0.9)
        + [box(0.16, 0.12, 0.12, WOOD, bevel=0.01).at(-0.12, 0.06, -0.36)]
    )


def lair():
    """The lair of the world boss: a skull made of rock with fire inside."""
    bone = ('#e4d8e8', '#9c88ac')
    parts = []
    parts += [
        lumpy(ball((0.5, 0.42, 0.42), bone), share=0.04, seed=3, edge=25).at(0, 0.56, 0).paint(bone),
        lumpy(ball((0.32, 0.26, 0.3), bone, cells=3), share=0.05, seed=5, edge=25).at(0, 0.2, -0.16).paint(bone),
    ]
    parts += [ball((0.125, 0.13, 0.08), '#402038', cells=3).at(x, 0.54, -0.37) for x in (-0.18, 0.18)] + [
        ball(0.05, '#ff9040', cells=2).at(x, 0.53, -0.46).shining(1.8) for x in (-0.17, 0.17)
    ]
    parts += [
        plate([(-0.05, 0), (0.05, 0), (0, 0.1)], 0.05, '#402038', bevel=0.004).at(0, 0.3, -0.45),
        plate([(-0.2, 0), (0.2, 0), (0.16, 0.16), (-0.16, 0.16)], 0.05, '#381828', bevel=0.004).at(0, 0.0, -0.45),
    ]
    parts += [tube([(x, 0.18, -0.48), (x, 0.08, -0.49)], [0.03, 0.01], '#fff8ec', sides=5) for x in (-0.12, -0.04, 0.04, 0.12)]
    parts += [
        tube(
            [(0.3 * s, 0.84, 0), (0.56 * s, 1.0, 0), (0.6 * s, 1.28, -0.06)],
            [0.11, 0.08, 0], ('#7c6480', '#4c3c58'), sides=7, steps=3,
        )
        for s in (-1, 1)
    ]
    return parts + [
        piece
        for i, (x, z, s) in enumerate(((-0.6, 0, 0.5), (0.62, 0.05, 0.55), (-0.42, -0.4, 0.24), (0.46, -0.42, 0.26)))
        for piece in placed([rock(i + 3, colour=('#8c7894', '#5c4c6c'))], x, 0, z, size=s)
    ]


def dungeon():
    stone = ('#a8a4bc', '#706c88')
    parts = []
    parts += [
        rock(i + 1, colour=stone).size(s).at(x, y, z)
        for i, (x, y, z, s) in enumerate(
            (
                (-0.4, 0.05, 0.1, 0.6), (0.42, 0.04, 0.12, 0.62), (0, 0.4, 0.16, 0.85), (-0.62, 0, -0.05, 0.36),
                (0.66, 0, -0.02, 0.34),
            )
        )
    ]
    frame = [
        plate(
            [(0.2 * np.cos(a) * r, 0.26 + 0.2 * np.sin(a) * r) for a in np.linspace(0, np.pi, 9)] + [(-0.2 * r, 0), (0.2 * r, 0)],
            t, c, bevel=0.01,
        ).at(0, 0, -0.34)
        for r, t, c in ((1.4, 0.16, STONE), (1.05, 0.2, '#281c34'))
    ]
    bars = [box(0.018, 0.42, 0.02, STONE, bevel=0.003).at(x, 0.22, -0.45) for x in (-0.12, -0.04, 0.04, 0.12)] + [
        box(0.36, 0.02, 0.02, STONE, bevel=0.003).at(0, y, -0.455) for y in (0.14, 0.3)
    ]
    torches = [
        part
        for x in (-0.36, 0.36)
        for part in [
            tube([(x, 0.2, -0.44), (x, 0.36, -0.46)], [0.02, 0.025], WOOD, sides=5),
            turned([(0, 0.03), (0.04, 0.04), (0.14, 0)], (FIRE, '#ffe880'), sides=6).at(x, 0.36, -0.46).shining(1.6),
        ]
    ]
    return parts + frame + bars + torches


def summon():
    """A ring of stones around a light."""
    parts = [
        turned([(y, r), (y + 0.05, r)], (('#e0d8f4', '#a498c8'), ('#c8bce8', '#8c80b8'))[i], sides=20, edge=30)
        for i, (y, r) in enumerate(((0, 0.6), (0.05, 0.48)))
    ]
    for i in range(7):
        a = i * 2 * np.pi / 7 + 0.45
        parts += placed(
            [
                lumpy(box(0.13, 0.42, 0.09, ('#d0c8ec', '#8c84b4'), bevel=0.03), share=0.03, seed=i, edge=20).at(0, 0.22, 0),
                box(0.03, 0.16, 0.1, '#9ce8ff', bevel=0.004).at(0, 0.26, 0).shining(0.9),
            ],
            0.52 * np.sin(a),
            0.04,
            0.52 * np.cos(a),
            turn=np.degrees(a),
        )
    points = [
        ((0.2 if i % 2 else 0.44) * np.sin(i * np.pi / 5), (0.2 if i % 2 else 0.44) * np.cos(i * np.pi / 5)) for i in range(10)
    ]
    star = plate(points, 0.06, ('#fff6b8', '#ffc850'), rise=0.05, bevel=0.02).size(0.62).at(0, 0.62, 0).shining(0.75)
    return parts + [turned([(0.1, 0.3), (0.112, 0.3)], '#a8f0ff', sides=20).shining(0.9), star]


def market():
    return (
        placed(stall(), -0.42, 0, 0.1, turn=14)
        + placed(stall(('#58a8f0', '#fff6e4'), seed=2), 0.46, 0, 0.02, turn=-12)
        + barrel(0, -0.34, size=0.08)
        + [box(0.15, 0.13, 0.13, WOOD, bevel=0.01).at(-0.16, 0.065, -0.4)]
    )


def challenges():
    """A giant sword in a rock."""
    blade = [
        tube(
            [(0, 0, 0), (0, 0.72, 0), (0, 0.74, 0)], [(0.075, 0.02), (0.085, 0.022), (0.085, 0.022)], ('#f4faff', '#a8bcdc'),
            sides=4,
            ends='flat', edge=10,
        ),
        tube([(-0.24, 0.76, 0), (0, 0.73, 0), (0.24, 0.76, 0)], [0.035, 0.04, 0.035], GOLD, sides=6),
        tube([(0, 0.76, 0), (0, 0.98, 0)], [0.032, 0.03], ('#c04858', '#803048'), sides=6),
        ball(0.055, GOLD, cells=3).at(0, 1.02, 0),
    ]
    ring = [turned([(0, 0.58), (0.05, 0.58), (0.06, 0.54)], STONE, sides=20, edge=30)]
    return ring + [rock(4).size(0.62).at(0, 0.1, 0), rock(6).size(0.3).at(0.34, 0.05, -0.1), *placed(blade, 0.02, 0.22, -0.02)]


def guild():
    parts = [box(1.1 - 0.08 * i, 0.05, 0.8 - 0.08 * i, STONE, bevel=0.01).at(0, 0.025 + 0.05 * i, 0) for i in range(3)] + [
        box(0.8, 0.48, 0.44, PALE, bevel=0.01).at(0, 0.38, 0.06),
        roof(0.92, 0.28, 0.6, SLATE, over=0.03).turn(0, 90).size(1.53, 1, 0.65).at(0, 0.66, 0),
    ]
    front = Shape([(-0.46, 0.66, -0.3), (0.46, 0.66, -0.3), (0, 0.92, -0.3)], [(0, 1, 2)], PALE, 10)
    parts += [front, box(0.98, 0.05, 0.66, PALE, bevel=0.008).at(0, 0.63, 0)] + [
        turned([(0.15, 0.05), (0.19, 0.038), (0.58, 0.034), (0.61, 0.055)], PALE, sides=9).at(x, 0, -0.26)
        for x in (-0.4, -0.2, 0.2, 0.4)
    ]
    banner = [(-0.075, 0.34), (0.075, 0.34), (0.075, 0.06), (0, 0), (-0.075, 0.06)]
    return (
        parts
        + placed(door(0, 0), 0, 0.15, -0.17)
        + [plate(banner, 0.02, ('#58a8f0', '#2c5cc0'), bevel=0.004).at(x, 0.22, -0.185) for x in (-0.3, 0.3)]
        + [plate(star(8, 0.1, 0.055), 0.03, GOLD, rise=-0.02, bevel=0.004).at(0, 0.76, -0.32)]
        + placed(flag(0.36, colour=('#58a8f0', '#2c5cc0')), 0, 0.92, 0)
    )


def stable():
    """The stable of the pets."""
    parts = house(7, wide=0.7, deep=0.5, wall=('#f88460', '#c04c44'), top=('#8c6858', '#5c4448'))[:3]
    parts += [
        box(0.28, 0.3, 0.02, '#4a2c30', bevel=0.004).at(0, 0.15, -0.255),
        *(box(0.03, 0.32, 0.04, '#fff6e4', bevel=0.004).at(x, 0.16, -0.26) for x in (-0.15, 0.15)),
        box(0.33, 0.03, 0.04, '#fff6e4', bevel=0.004).at(0, 0.32, -0.26),
    ]
    paw = [ball((0.07, 0.055, 0.02), '#fff6e4', cells=2)] + [
        ball((0.025, 0.03, 0.02), '#fff6e4', cells=2).at(x, y, 0)
        for x, y in ((-0.08, 0.05), (-0.03, 0.09), (0.03, 0.09), (0.08, 0.05))
    ]
    fence = [
        box(0.03, 0.17, 0.03, WOOD, bevel=0.004).at(x, 0.08, z)
        for x, z in ((-0.6, -0.1), (-0.6, -0.5), (-0.3, -0.5), (0.3, -0.5), (0.6, -0.5), (0.6, -0.1))
    ]
    fence += [
        box(w, 0.025, 0.02, WOOD, bevel=0.004).at(x, y, -0.5) for y in (0.06, 0.13) for x, w in ((-0.45, 0.3), (0.45, 0.3))
    ] + [
        box(0.02, 0.025, 0.4, WOOD, bevel=0.004).at(x, y, -0.3) for y in (0.06, 0.13) for x in (-0.6, 0.6)
    ]
    eggs = [
        ball((0.055, 0.075, 0.055), colour, cells=3).at(x, 0.08, -0.36)
        for x, colour in ((0.36, ('#a0e8ff', '#60a8e8')), (0.47, ('#ffe0a0', '#f0a850')))
    ]
    return (
        parts
        + placed(paw, 0, 0.52, -0.29, size=1.1)
        + fence
        + eggs
        + [turned([(0, 0.15), (0.05, 0.14)], ('#ffe080', '#d8a840'), sides=9).at(0.42, 0, -0.36)]
    )
