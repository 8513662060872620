"""Buildings. They stand on y = 0, face the camera (-z) and are about one unit wide."""
import numpy as np

from places.land import BARK, EIGHTH, dice, edged, lathe
from shapes import Shape, ball, box, plate, tube, turned
from things.parts import placed

CREAM = ('#fff2d8', '#e8ccA0')
STONE = ('#dcd8dc', '#a8a2b0')
PALE = ('#fffaf0', '#dccdb8')
TILES = ('#f4744c', '#c0443c')
SLATE = ('#5c98f0', '#3464c4')
GOLD = ('#ffd858', '#e09a30')
WOOD = ('#b8804c', '#845634')
DARK = '#3a2c38'
LIGHT = '#ffe49a'
FIRE = '#ffa040'
ROOFS = (TILES, ('#f08c50', '#c05c38'), ('#e06058', '#a83c48'), ('#f0a45c', '#cc7440'))


def roof(wide, high, deep, colour=TILES, over=0.07, hip=0.0, thick=0.045):
    """A roof with a ridge from left to right. hip: how far its ends lean inwards."""
    x, z = wide / 2 + over, deep / 2 + over
    base = [(-x, 0, -z), (x, 0, -z), (x, 0, z), (-x, 0, z)]
    top = [(-x + hip, high, 0), (x - hip, high, 0)]
    points = [(a, b - thick, c) for a, b, c in base] + base + top
    faces = [
        (0, 1, 5, 4), (1, 2, 6, 5), (2, 3, 7, 6), (3, 0, 4, 7), (4, 5, 9, 8), (6, 7, 8, 9), (5, 6, 9), (7, 4, 8), (0, 3, 2, 1)
    ]
    return Shape(points, faces, colour, 10)


def window(x, y, z, size=0.09, light=LIGHT):
    return [
        box(size * 1.35, size * 1.7, 0.02, WOOD, bevel=0.004).at(x, y, z),
        box(size, size * 1.3, 0.03, light, bevel=0.004).at(x, y, z - 0.006).shining(0.7),
    ]


def door(x, z, size=0.16, colour=WOOD):
    arch = [(-0.5, 0), (0.5, 0), (0.5, 1.1), (0.3, 1.45), (0, 1.6), (-0.3, 1.45), (-0.5, 1.1)]
    return [
        plate([(a * size * 1.3, b * size * 1.12) for a, b in arch], 0.03, STONE, bevel=0.004).at(x, 0, z),
        plate([(a * size, b * size) for a, b in arch], 0.045, colour, bevel=0.004).at(x, 0, z),
    ]


def house(seed=1, wide=0.8, high=0.42, deep=0.6, wall=None, top=None, floors=1):
    """A house with a door, windows and a chimney. seed: chooses the colours that are not given, and the places of the parts."""
    random = dice(seed)
    wall = wall or (CREAM, PALE, ('#ffe8c8', '#e4bc90'), ('#f4dcd0', '#d4a898'))[seed % 4]
    top = top or ROOFS[seed % len(ROOFS)]
    front = -deep / 2
    peak = random.uniform(0.34, 0.44) * (deep + 0.2)  # height of the roof
    parts = [
        box(wide, high, deep, wall, bevel=0.012).at(0, high / 2, 0),
        roof(wide, peak, deep, top, hip=0.12 * (seed % 3 == 0)).at(0, high, 0),
        *(box(0.035, high, 0.03, WOOD, bevel=0.004).at(x * wide / 2, high / 2, front) for x in (-0.96, 0.96)),
    ]
    gable = ((high, front), (high, deep / 2), (high + peak * 0.94, 0))
    gables = [(side * (wide / 2 - 0.01), y, z) for side in (-1, 1) for y, z in gable]
    parts.append(edged(Shape(gables, [(0, 1, 2), (3, 5, 4), (0, 2, 5, 3), (1, 4, 5, 2)], wall), 10))

    columns = max(2, int(wide / 0.26))  # of windows
    places = np.linspace(-0.5, 0.5, columns + 1)[:-1] + 0.5 / columns
    door_column = int(random.integers(len(places)))
    for floor in range(floors):
        for column, x in enumerate(places):
            if column == door_column and not floor:
                parts += door(x * wide, front, size=0.13)
            else:
                parts += window(x * wide, high * (floor + 0.58) / floors, front, size=0.085)
    chimney = random.choice([-0.28, 0.28]) * wide
    return parts + [box(0.1, 0.3, 0.1, STONE, bevel=0.01).at(chimney, high + peak * 0.8, 0.06)]


def flag(high=0.5, colour=('#f85c50', '#c43040'), wide=0.26):
    """A flag with waves, on a pole."""
    points = []
    for share in np.linspace(0, 1, 6):  # from the pole to the end of the cloth
        z = 0.03 * np.sin(share * 5)
        points += [(share * wide, high - 0.16 * (1 - 0.3 * share), z), (share * wide, high, z)]
    faces = [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(5)]
    return [tube([(0, 0, 0), (0, high + 0.04, 0)], [0.012, 0.01], GOLD, sides=5), Shape(points, faces, colour, 60)]


def banner(colour=('#f85c50', '#c43040')):
    """A banner that hangs down from y = 0. It is one unit wide."""
    cloth = [(-0.5, 0), (0.5, 0), (0.5, -1.15), (0, -1.4), (-0.5, -1.15)]
    return [plate(cloth, 0.05, colour, bevel=0.01), plate([(x * 0.45, y * 0.45 - 0.3) for x, y in cloth], 0.09, GOLD, bevel=0.01)]


def cone(radius, high, colour=SLATE, sides=10):
    return [
        turned([(0, radius), (0.03, radius * 1.02), (high * 0.4, radius * 0.52), (high, 0)], colour, sides, edge=30),
        ball(radius * 0.13, GOLD, cells=2).at(0, high, 0),
    ]


def battlements(radius, wall=PALE, count=8):
    rim = turned([(-0.06, radius), (0, radius * 1.16), (0.05, radius * 1.16)], wall, sides=12, edge=30)
    merlon = box(0.07, 0.07, 0.05, wall, bevel=0.006).at(0, 0.08, radius * 1.08)
    return [rim, *(merlon.copy().turn(0, 360 / count * i) for i in range(count))]


def tower(radius=0.16, high=1.0, wall=PALE, top=SLATE, point=0.45):
    """A round tower. top: colour of its roof, or None. point: height of the roof."""
    profile = [(-0.1, radius * 1.12), (0.06, radius * 1.06), (0.1, radius), (high, radius * 0.94)]
    parts = [turned(profile, wall, sides=12, edge=30)]
    for angle, share in ((-20, 0.62), (24, 0.82)):
        parts += placed(window(0, 0, -radius - 0.004, size=0.05), 0, high * share, 0, turn=angle)
    parts += placed(battlements(radius, wall), 0, high, 0)
    if top:
        parts += placed(cone(radius * 1.06, point, colour=top), 0, high + 0.05, 0)
    return parts


def barrel(x, z, size=0.1):
    return [
        turned([(0, 0.8), (0.9, 1), (1.8, 0.8)], WOOD, sides=9).size(size).at(x, 0, z),
        *(turned([(y, 1.0), (y + 0.12, 1.0)], STONE, sides=9).size(size).at(x, 0, z) for y in (0.35, 1.3)),
    ]


def tent(colour=('#58a8f0', '#3468c0'), high=0.5):
    """A round tent with stripes and a flag."""
    def triangle(points, shade):
        return edged(Shape(points, [(0, 1, 2)], shade), 0)

    parts = []
    for i, angle in enumerate(np.arange(8) * EIGHTH):
        left = (0.36 * np.cos(angle), 0, 0.36 * np.sin(angle))
        right = (0.36 * np.cos(angle + EIGHTH), 0, 0.36 * np.sin(angle + EIGHTH))
        parts.append(triangle([(0, high, 0), left, right], (colour, ('#fff6e4', '#e4d4bc'))[i % 2]))
    parts.append(triangle([(0, high * 0.62, -0.16), (-0.1, 0, -0.36), (0.1, 0, -0.36)], DARK))  # the entrance
    return parts + placed(flag(0.2, wide=0.16), 0, high, 0)


def fire(size=0.1):
    """A camp fire with three logs."""
    logs = [
        tube([(-1.2 * np.cos(a), 0, -1.2 * np.sin(a)), (1.2 * np.cos(a), 0.4, 1.2 * np.sin(a))], [0.22, 0.2], BARK, sides=5)
        for a in (0, 1.05, 2.1)
    ]
    flame = turned([(0.2, 0.7), (0.7, 0.6), (2.2, 0)], (FIRE, '#ffe880'), sides=6, edge=20)
    return [*(log.size(size) for log in logs), flame.size(size).shining(1.6)]


def stall(stripes=('#f85c50', '#fff6e4'), seed=1):
    random = dice(seed)
    parts = []
    for i, x in enumerate(np.linspace(-0.36, 0.36, 7)):
        parts.append(
            Shape(
                [
                    (x - 0.06, 0.62, 0.16), (x + 0.06, 0.62, 0.16), (x + 0.06, 0.46, -0.26), (x - 0.06, 0.46, -0.26),
                    (x + 0.06, 0.4, -0.27), (x - 0.06, 0.4, -0.27),
                ],
                [(0, 1, 2, 3), (3, 2, 4, 5)], stripes[i % 2], 10,
            )
        )
    parts += [
        tube([(x, 0, z), (x, h, z)], [0.02, 0.02], WOOD, sides=5) for x in (-0.4, 0.4) for z, h in ((-0.24, 0.46), (0.16, 0.6))
    ]
    parts += [
        box(0.84, 0.2, 0.26, WOOD, bevel=0.01).at(0, 0.1, -0.06),
        box(0.9, 0.03, 0.32, ('#d8a468', '#b07c48'), bevel=0.006).at(0, 0.21, -0.06),
    ]
    return parts + [
        ball(0.045, ('#ff6050', '#ffc040', '#78d058', '#b078f0')[int(k)], cells=2).at(x, 0.26, z)
        for x, z, k in zip(np.linspace(-0.34, 0.34, 9), np.tile([-0.12, -0.02, -0.1], 3), np.sort(random.integers(0, 4, 9)))
    ]


def fountain():
    parts = [
        lathe([(0, 0.5), (0.14, 0.5), (0.14, 0.43), (0.02, 0.42)], STONE, sides=20),
        turned([(0.08, 0.43), (0.1, 0.43)], ('#90e0ff', '#60b8f0'), sides=20),
        turned([(0.05, 0.09), (0.36, 0.07), (0.4, 0.2), (0.44, 0.2)], STONE, sides=12, edge=30),
        turned([(0.43, 0.17), (0.45, 0.17)], ('#b0ecff', '#80d0f8'), sides=12),
    ]
    return parts + [
        tube(
            [
                (0.05 * np.sin(a), 0.45, 0.05 * np.cos(a)),
                (0.16 * np.sin(a), 0.62, 0.16 * np.cos(a)),
                (0.3 * np.sin(a), 0.12, 0.3 * np.cos(a)),
            ],
            [0.02, 0.028, 0.015], '#d8f6ff', sides=5, steps=4,
        ).shining(0.4)
        for a in np.arange(8) * EIGHTH
    ]
