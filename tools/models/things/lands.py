"""Floating islands with landscapes: the chapters of the world map and the homes of the camps."""
from things.buildings import DARK, EARTH, GRASS, LEAVES, LIGHT_STONE, SLATE, THATCH, TILES
from things.buildings import door, flag, house, mine, pine, tower, tree, window, windmill
from things.parts import *
from things.symbols import skull
from things.tools import gear

SAND = Material('#ffe8b0', '#dcb878')
SNOW = Material('#ffffff', '#ccdcf4')
WATER = Material('#6cc8f8', '#2c7cd0', gloss=0.5)
ASH = Material('#6a5a66', '#443a48')


def land(*on_it, top=GRASS, below=EARTH, **more):
    """An island that floats in the air."""
    rock = faceted(
        turned([(-1.15, 0), (-0.7, 0.5), (-0.3, 0.98), (-0.1, 1.22)], '#ffffff', edge=1),
        *(mixed(below[0], below[1], share) for share in (0.1, 0.5, 0.9, 0.3)),
        gloss=0.0,
    )
    return Thing(
        rock, turned([(-0.14, 1.2), (-0.08, 1.3), (0, 1.28), (0.03, 1.2)], top, sides=20), *on_it, turn=-14, tilt=22, size=192
    )


def cottage(x, z, turn=0, size=0.5, roof=TILES):
    return placed(
        [
            *house(1.0, 0.6, 0.9, wall=LIGHT_STONE, roof=roof, high=0.55),
            *(piece.at(0, 0, 0.45) for piece in door()),
            *(piece.at(0.32, 0.26, 0.46) for piece in window()),
        ],
        x, 0, z, turn, size,
    )


def peak(x, z, size=1.0, shades=('#9aa4b8', '#7c869c', '#b4bccc'), cap=SNOW):
    rock = [faceted(turned([(0, 0.62), (0.4, 0.42), (0.75, 0.24)], '#ffffff', sides=7, edge=1), *shades, gloss=0.0)]
    return placed(rock + [turned([(0.7, 0.28), (0.8, 0.22), (1.16, 0)], cap, sides=7, edge=20)], x, 0, z, turn=20 * x, size=size)


def grave(x, z, turn=0):
    return placed(
        [
            plate([(-0.3, 0), (0.3, 0), (0.3, 0.5), (0.16, 0.72), (-0.16, 0.72), (-0.3, 0.5)], 0.16, STONE, bevel=0.03),
            box(0.3, 0.06, 0.05, '#5c6478', bevel=0.01).at(0, 0.42, 0.08),
            box(0.06, 0.3, 0.05, '#5c6478', bevel=0.01).at(0, 0.38, 0.08),
        ],
        x, 0, z, turn, size=0.55,
    )


def bare(x, z, size=0.5):
    """A tree without leaves."""
    bark = ('#6a5a64', '#3c3242')
    return placed(
        [
            tube([(0, 0, 0), (0.06, 0.6, 0), (-0.02, 1.3, 0)], [0.14, 0.1, 0.04], bark, sides=6, steps=2),
            *(
                tube([(0.03, y, 0), (s * 0.4, y + 0.34, 0.06), (s * 0.5, y + 0.7, 0)], [0.07, 0.05, 0.01], bark, sides=5, steps=2)
                for s, y in ((1, 0.5), (-1, 0.7), (1, 0.95))
            ),
        ],
        x, 0, z, size=size,
    )


def boat():
    return [
        cutout([(-0.6, 0.25), (0.6, 0.25), (0.4, -0.05), (-0.4, -0.05)], 0.4, WOOD),
        tube([(0, 0.2, 0), (0, 1.2, 0)], [0.035, 0.03], DARK_WOOD, sides=5),
        plate([(0.06, 0.35), (0.62, 0.42), (0.06, 1.15)], 0.04, '#ffffff', bevel=0.005),
        plate([(-0.06, 0.35), (-0.4, 0.4), (-0.06, 0.95)], 0.04, '#f0524a', bevel=0.005),
    ]


def flowers(count, colours=('#ff7a90', '#ffd040', '#ffffff')):
    random = np.random.default_rng(3)
    return [
        bead(0.05, colours[i % len(colours)]).at(r * np.cos(a), 0.07, r * np.sin(a))
        for i, (a, r) in enumerate(zip(random.uniform(0, 6.3, count), random.uniform(0.55, 1.1, count)))
    ]


def lake(x=0.0, z=0.3, radius=0.7, colour=WATER):
    return [turned([(0.02, radius), (0.05, radius * 0.98)], colour, sides=18).size(1, 1, 0.8).at(x, 0, z)]


def volcano(size=1.0):
    return placed(
        [
            faceted(
                turned([(0, 0.85), (0.5, 0.5), (0.95, 0.3)], '#ffffff', sides=9, edge=1),
                '#5c4c5c', '#483a48', '#6e5c6c', gloss=0.0,
            ),
            turned([(0.9, 0.28), (0.98, 0.24)], ('#ffd060', '#ff7020'), sides=9).shining(),
            *(
                tube(
                    [
                        (0.24 * np.sin(a), 0.95, 0.24 * np.cos(a)),
                        (0.46 * np.sin(a), 0.52, 0.46 * np.cos(a)),
                        (0.8 * np.sin(a), 0.03, 0.8 * np.cos(a)),
                    ],
                    [0.04, 0.045, 0.07],
                    ('#ffc040', '#ff5a20'),
                    sides=5,
                ).shining()
                for a in (0.3, -0.7, 1.6)
            ),
            *(piece.size(0.42).at(0, 0.9, 0) for piece in flame()),
        ],
        0, 0, -0.2, size=size,
    )


def temple(x=0, z=-0.1, size=0.8, roof=GOLD):
    return placed(
        [
            *(box(1.5 - 0.16 * i, 0.1, 1.2 - 0.16 * i, LIGHT_STONE).at(0, 0.05 + 0.1 * i, 0) for i in range(2)),
            *(
                turned([(0.2, 0.09), (0.9, 0.075)], '#ffffff', sides=8).at(px, 0, pz)
                for px in (-0.5, 0, 0.5)
                for pz in (-0.35, 0.35)
            ),
            *placed(house(1.3, 0.02, 0.95, wall=LIGHT_STONE, roof=roof, high=0.36), 0, 0.92, 0),
        ],
        x, 0, z, turn=12, size=size,
    )


def oracle():
    """The prophet tree with lights in its branches."""
    bark = Material('#a87850', '#6c4630')
    leaves = ('#8cdc6c', '#2c8048')
    roots = [
        tube(
            [(0, 0.5, 0), (0.5 * np.cos(a), 0.12, 0.5 * np.sin(a)), (0.95 * np.cos(a), -0.06, 0.95 * np.sin(a))],
            [0.26, 0.15, 0], bark, sides=7, steps=3,
        )
        for a in np.radians(np.arange(0, 360, 51))
    ]
    boughs = [
        tube(
            [(0, 0.95, 0), (0.5 * np.cos(a), 1.45, 0.5 * np.sin(a)), (1.0 * np.cos(a), 1.7, 1.0 * np.sin(a))],
            [0.22, 0.14, 0.06], bark, sides=7, steps=3,
        )
        for a in np.radians(np.arange(20, 360, 72))
    ]
    crowns = [
        ball(r, leaves).at(x, y, z)
        for x, y, z, r in (
            (0, 2.5, 0, 0.85), (-0.95, 2.0, 0.1, 0.62), (0.95, 2.05, 0.1, 0.64), (-0.45, 2.1, 0.7, 0.5), (0.5, 2.15, 0.7, 0.52),
            (0, 2.0, -0.7, 0.7), (-1.35, 1.7, 0.1, 0.36), (1.38, 1.75, 0.1, 0.36),
        )
    ]
    lights = [
        piece
        for x, y, z, colour in (
            (-1.15, 1.25, 0.3, '#ffe890'), (-0.5, 1.4, 0.85, '#a8e8ff'), (0.5, 1.3, 0.9, '#ffb8d0'), (1.15, 1.35, 0.3, '#d0b0ff'),
            (0.0, 1.62, 0.95, '#ffe890'),
        )
        for piece in (
            ball(0.11, colour, cells=3).at(x, y, z).shining(), tube([(x, y, z), (x, y + 0.4, z)], [0.012, 0.012], bark, sides=4)
        )
    ]
    return Thing(
        turned([(0, 0.42), (0.5, 0.3), (1.0, 0.26), (1.5, 0.1)], bark, steps=2), *roots, *boughs, *crowns, *lights, turn=0,
        tilt=4, size=512
    )


def meadow():
    return land(*cottage(-0.4, 0.0, turn=18, size=0.75), *tree(0.62, -0.3, size=0.42), *tree(0.95, 0.2, size=0.28), *flowers(14))


def smithy():
    """The home of the machines."""
    chimneys = [
        piece
        for x, high in ((-0.45, 1.35), (-0.1, 1.1))
        for piece in (
            turned([(0, 0.13), (high, 0.1)], TILES, sides=8).at(x, 0, -0.2),
            *(ball(r, '#e8ecf4', cells=3).at(x + dx, high + dy, -0.2) for r, dx, dy in ((0.12, 0.02, 0.12), (0.17, 0.1, 0.34))),
        )
    ]
    return land(
        box(1.3, 0.7, 0.8, Material('#c88a5c', '#8c5a3c'), bevel=0.03).at(0, 0.35, 0),
        *chimneys,
        *placed(gear(BRONZE), 0.32, 0.52, 0.45, size=0.36),
        *placed(gear(STEEL), 0.72, 0.22, 0.6, size=0.22),
        *placed(door(), -0.3, 0, 0.41),
        top=Material('#c4b088', '#94805c'),
    )


def graveyard():
    return land(
        *grave(-0.5, 0.5, turn=12),
        *grave(0.1, 0.7, turn=-6),
        *grave(0.62, 0.42, turn=-16),
        *placed(house(0.9, 0.7, 0.8, wall=STONE, roof=Material('#6a5a8c', '#443a64'), high=0.55), -0.1, 0, -0.35),
        *placed(door(0.3, 0.5, colour=DARK), -0.1, 0, 0.06),
        *bare(0.75, -0.3, size=0.8),
        *bare(-0.95, -0.1, size=0.6),
        top=Material('#8c9a78', '#5c6a58'),
        below=ASH,
    )


def castle_road():
    return land(
        *placed(tower(0.3, 1.0, point=0.6), -0.5, 0, -0.3),
        *placed(tower(0.24, 0.75, point=0.5), 0.5, 0, -0.3),
        box(0.9, 0.5, 0.2, LIGHT_STONE).at(0, 0.25, -0.25),
        *placed(door(0.3, 0.42), 0, 0, -0.14),
        *placed(flag(), -0.5, 1.6, -0.3),
        plate(
            [(-0.14, 0.0), (0.14, 0.0), (0.3, -1.1), (-0.16, -1.15)], 0.03, '#f0d8a0', bevel=0.005
        ).turn(-90).at(0, 0.035, -0.05),
        *flowers(16, ('#f0405a', '#ff90a0')),
        *tree(0.95, 0.25, size=0.26),
    )


PICTURES = {
    'WorldMap/map_1': meadow,
    'WorldMap/map_2': lambda: land(
        *(
            piece
            for x, z, turn, size, roof in (
                (-0.62, 0.1, 20, 0.62, SLATE), (0.0, -0.35, 0, 0.7, TILES), (0.62, 0.05, -18, 0.62, THATCH),
                (0.05, 0.55, 6, 0.5, SLATE),
            )
            for piece in cottage(x, z, turn, size, roof)
        ),
        *placed(tower(0.16, 1.2, point=0.4), -0.45, 0, -0.6),
        top=Material('#d0c8b4', '#a09880'),
    ),
    'WorldMap/map_3': lambda: land(
        *lake(0.2, 0.35, radius=0.9),
        *placed(boat(), 0.2, 0, 0.45, turn=20, size=0.6),
        *placed(tower(0.17, 0.9, wall='#ffffff', roof=TILES, point=0.3), -0.75, 0, -0.4),
        *cottage(0.3, -0.65, turn=-8, size=0.45),
        top=SAND,
    ),
    'WorldMap/map_4': lambda: land(
        *placed(
            mine(
                lambda: [faceted(ball((1, 0.8, 0.9), cells=2), '#f0a060', '#c87038', '#ffc090')],
                ('#c89468', '#a87850', '#dcb088', '#8c6040')
            ).shapes[1:-3],
            0, 0, 0, size=0.9,
        ),
        *pine(0.95, 0.3, size=0.24),
    ),
    'WorldMap/map_5': lambda: land(
        *(
            piece
            for x, z, size in (
                (-0.7, -0.2, 0.46), (-0.2, -0.55, 0.56), (0.4, -0.4, 0.5), (0.8, 0.0, 0.4), (-0.45, 0.35, 0.36),
                (0.15, 0.1, 0.42), (0.6, 0.5, 0.3),
            )
            for piece in pine(x, z, size)
        ),
        *(
            piece
            for x, z in ((-0.05, 0.75), (0.25, 0.85))
            for piece in (
                tube([(x, 0, z), (x, 0.16, z)], [0.05, 0.04], '#fff4e0', sides=6),
                turned([(0.14, 0.13), (0.2, 0.12), (0.28, 0)], TILES, sides=8).at(x, 0, z),
            )
        ),
    ),
    'WorldMap/map_6': lambda: land(
        *lake(0, 0.1, radius=1.05),
        *cottage(-0.45, -0.35, turn=16, roof=THATCH),
        *tree(0.6, -0.4, size=0.34),
        *(turned([(0.05, 0.13), (0.07, 0.13)], LEAVES, sides=9).at(x, 0, z) for x, z in ((0.1, 0.5), (0.42, 0.35), (-0.2, 0.72))),
        *(bead(0.06, '#ff9ab8').at(x, 0.1, z) for x, z in ((0.1, 0.5), (-0.2, 0.72))),
    ),
    'WorldMap/map_7': lambda: land(
        *placed(windmill(), -0.25, 0, -0.25, turn=10, size=0.72),
        *(
            turned([(0, 0.05), (0.2, 0.09), (0.3, 0.02)], Material('#ffe070', '#d89830'), sides=5).at(x, 0, z)
            for x in (0.35, 0.55, 0.75, 0.95)
            for z in (-0.3, -0.08, 0.14, 0.36)
        ),
        top=Material('#c8dc60', '#8cac40'),
    ),
    'WorldMap/map_8': castle_road,
    'WorldMap/map_9': lambda: land(
        *peak(-0.45, -0.2, size=1.1),
        *peak(0.45, -0.3, size=0.95),
        *peak(0.05, -0.55, size=1.3),
        *pine(-0.6, 0.55, size=0.24),
        *pine(0.7, 0.45, size=0.28),
        top=SNOW,
        below=Material('#9cb0cc', '#6c80a0'),
    ),
    'WorldMap/map_10': lambda: land(
        *placed(skull(), -0.2, 0.4, 0.2, turn=14, size=0.55),
        *(
            tube([(x, 0, z), (x * 1.1, 0.5, z), (x * 0.8, 0.8, z + 0.04)], [0.06, 0.05, 0.01], '#fff4e0', sides=6, steps=3)
            for x, z in ((0.55, -0.3), (0.75, 0.0), (0.85, 0.3), (-0.85, -0.2))
        ),
        *bare(0.2, -0.6, size=0.8),
        top=Material('#b8a488', '#88765c'),
        below=ASH,
    ),
    'WorldMap/flag': alone(flag, height=1.0),
    'Tree/oracle': oracle,
    'common/camp_back_renlei': castle_road,
    'common/camp_back_busi': graveyard,
    'common/camp_back_jixie': smithy,
    'common/camp_back_yeshou': lambda: land(
        *tree(-0.45, -0.2, size=0.62),
        *tree(0.4, -0.35, size=0.7),
        *tree(0.75, 0.25, size=0.4),
        *pine(-0.85, 0.3, size=0.36),
        *flowers(14, ('#c080ff', '#ffd040', '#ffffff')),
    ),
    'common/camp_back_tianshi': lambda: land(
        *temple(size=1.05),
        *(
            ball(r, '#ffffff', cells=3).at(x, y, z)
            for x, y, z, r in (
                (-1.1, -0.1, 0.5, 0.26), (-0.85, -0.16, 0.72, 0.3), (1.05, -0.1, 0.5, 0.28), (0.8, -0.18, 0.78, 0.26)
            )
        ),
        top=Material('#fff4d8', '#e0c890'),
        below=Material('#e4e8f8', '#acb8dc'),
    ),
    'common/camp_back_emo': lambda: land(*volcano(size=1.1), *bare(0.9, 0.35, size=0.4), top=ASH, below=ASH),
}
# The wheels of the camps: the camp's home on a light in its colour
PICTURES |= {
    f'Turntable/{colour}fg': PICTURES[f'common/camp_back_{camp}']
    for colour, camp in (
        ('blue', 'renlei'), ('red', 'busi'), ('green', 'jixie'), ('yellow', 'yeshou'), ('qing', 'tianshi'), ('purple', 'emo')
    )
}
PICTURES |= {
    f'Turntable/{colour}bg': lambda shade=shade: light(shade)
    for colour, shade in (
        ('blue', '#5c9cff'), ('red', '#ff6a5a'), ('green', '#6ce080'), ('yellow', '#ffd860'), ('qing', '#7ce8f0'),
        ('purple', '#b070ff'),
    )
}
