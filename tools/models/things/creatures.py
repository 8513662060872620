"""Bosses, and the banners of guilds with their emblems."""
from make_figures import HEROES, PETS
from things.parts import *
from things.symbols import bear, dragon, sun_face


@icon_view(-16, 6)
def face(name):
    """The head of a hero or pet, about 2 units high."""
    head = [shape.mirrored() for shape in {**HEROES, **PETS}[name]().parts['head']]
    places = joined(*head).points
    low = places.min(0)
    high = places.max(0)
    return placed([shape.at(*-(low + high) / 2) for shape in head], size=2 / max((high - low)[:2]))


@icon_view(-10, 14)
def kraken(skin=Material('#f07a9a', '#a83468', gloss=0.35)):
    arms = [
        tube(
            [
                (0.4 * np.sin(a), -0.3, 0.4 * np.cos(a)),
                (0.95 * np.sin(a), -0.75, 0.8 * np.cos(a)),
                (1.25 * np.sin(a + 0.2), -0.55, 0.95 * np.cos(a + 0.2)),
                (1.3 * np.sin(a + 0.4), -0.2, 0.9 * np.cos(a + 0.4)),
            ],
            [0.24, 0.2, 0.13, 0.03],
            skin, steps=3,
        )
        for a in np.radians(np.arange(-150, 180, 47))
    ]
    eyes = [
        piece
        for s in (-1, 1)
        for piece in (
            ball((0.2, 0.22, 0.1), '#fff4c0', cells=3).at(s * 0.3, 0.12, 0.62).shining(0.6),
            ball((0.08, 0.16, 0.06), '#2c1020', cells=2).at(s * 0.29, 0.11, 0.7),
            tube([(s * 0.08, 0.26, 0.74), (s * 0.54, 0.44, 0.6)], [0.07, 0.05], skin, sides=5),
        )
    ]
    return [
        turned([(-0.5, 0.5), (-0.2, 0.62), (0.4, 0.74), (0.9, 0.56), (1.15, 0.2)], skin, sides=14, steps=3, edge=80),
        *arms, *eyes,
        *(
            ball((0.09, 0.09, 0.05), '#ffc0d0', cells=2).at(x, y, z)
            for x, y, z in ((-0.3, 0.75, 0.6), (0.1, 0.88, 0.55), (0.36, 0.68, 0.62))
        ),
    ]


@icon_view(-12, 4)
def bat(skin=Material('#7a5a9c', '#46305f', gloss=0.1)):
    wing = [
        (0.3, 0.3), (0.8, 0.72), (1.5, 0.55), (1.35, 0.05), (1.12, 0.16), (0.95, -0.22), (0.72, -0.02), (0.48, -0.3), (0.3, -0.2)
    ]
    return [
        ball((0.52, 0.5, 0.45), skin, cells=5),
        *(
            piece
            for s in (-1, 1)
            for piece in (
                cutout([(s * x, y) for x, y in wing], 0.08, Material('#5c4080', '#34224c'), bevel=0.02),
                tube([(s * 0.2, 0.34, 0), (s * 0.36, 0.86, 0)], [0.17, 0], skin, sides=5),
                ball((0.12, 0.1, 0.06), '#ffd840', cells=3).at(s * 0.2, 0.1, 0.4).shining(0.7),
                ball(0.045, '#2c1020', cells=2).at(s * 0.18, 0.1, 0.46),
                tube([(s * 0.1, -0.18, 0.42), (s * 0.1, -0.36, 0.42)], [0.05, 0], '#ffffff', sides=5),
            )
        ),
    ]


@icon_view(-24, 28)
def scorpion(skin=Material('#f0a040', '#a85420', gloss=0.4)):
    body = [ball((0.46 - 0.04 * i, 0.3, 0.3), skin).at(0, 0, 0.3 - 0.42 * i) for i in range(3)]
    tail = [
        ball((0.2, 0.2, 0.2), skin, cells=3).at(0, y, z) for y, z in ((0.2, -0.9), (0.52, -1.05), (0.86, -1.0), (1.15, -0.8))
    ] + [
        tube([(0, 1.25, -0.7), (0, 1.35, -0.35), (0, 1.12, -0.1)], [0.18, 0.13, 0], ('#f0524a', '#98242c'), sides=6, steps=3)
    ]
    claws = [
        piece
        for s in (-1, 1)
        for piece in (
            tube([(s * 0.36, 0, 0.4), (s * 0.85, 0.1, 0.5), (s * 0.8, 0.1, 0.95)], [0.11, 0.12, 0.12], skin, sides=6, steps=2),
            tube([(s * 0.8, 0.1, 0.9), (s * 1.0, 0.12, 1.2), (s * 0.8, 0.12, 1.5)], [0.17, 0.15, 0], skin, sides=6, steps=2),
            tube([(s * 0.8, 0.1, 0.95), (s * 0.6, 0.12, 1.2), (s * 0.68, 0.12, 1.42)], [0.12, 0.1, 0], skin, sides=6, steps=2),
        )
    ]
    legs = [
        tube([(s * 0.3, 0, z), (s * 0.85, 0.2, z - 0.05), (s * 1.05, -0.35, z - 0.1)], [0.07, 0.06, 0.02], skin, sides=5)
        for s in (-1, 1)
        for z in (0.1, -0.2, -0.5)
    ]
    return [*body, *tail, *claws, *legs, *(ball(0.07, '#2c1020', cells=2).at(s * 0.14, 0.2, 0.54) for s in (-1, 1))]


def lion():
    mane = [
        ball(0.3, Material('#d87a34', '#9c4c20'), cells=3).at(0.88 * np.cos(a), 0.86 * np.sin(a), -0.1)
        for a in np.radians(np.arange(0, 360, 30))
    ]
    return mane + bear()


def anchor():
    arc = [(0.85 * np.sin(a), -0.15 - 0.72 * np.cos(a), 0) for a in np.radians(np.arange(-80, 81, 20))]
    return [
        tube([(0, -0.85, 0), (0, 0.7, 0)], [0.11, 0.1], GOLD),
        tube(arc, [0.04, 0.1, 0.12, 0.13, 0.13, 0.13, 0.12, 0.1, 0.04], GOLD),
        tube([(-0.45, 0.45, 0), (0.45, 0.45, 0)], [0.09, 0.09], GOLD),
        turned(
            [(-0.07, 0.13), (-0.07, 0.25), (0.07, 0.25), (0.07, 0.13), (-0.07, 0.13)], GOLD, sides=14, ends='open'
        ).turn(90).at(0, 0.88, 0),
    ]


def rose():
    petals = [
        ball((0.4, 0.4, 0.2), Material('#ff6a80', '#c02848', gloss=0.2)).turn(-24).at(0, 0.46, 0).turn(0, 0, 72 * i)
        for i in range(5)
    ] + [
        ball((0.26, 0.26, 0.2), Material('#ff8a98', '#d83858', gloss=0.2), cells=3).at(0, 0.2, 0.2).turn(0, 0, 36 + 72 * i)
        for i in range(5)
    ]
    return [
        *petals,
        ball((0.2, 0.2, 0.16), '#ffd060', cells=3).at(0, 0, 0.3),
        *(
            plate(
                [(0, 0.2), (0.16, 0), (0, -0.34), (-0.16, 0)], 0.08, '#4cae54', rise=0.03, bevel=0.02
            ).at(0, -0.86, -0.05).turn(0, 0, 36 + 72 * i)
            for i in range(5)
        ),
    ]


def snake(skin=Material('#8cdc60', '#38903c', gloss=0.2)):
    return [
        tube(
            [
                (0.75, -0.75, 0), (-0.2, -0.95, 0.1), (-0.75, -0.5, 0), (0.1, -0.28, -0.1), (0.6, 0.05, 0), (0.1, 0.4, 0.1),
                (-0.2, 0.62, 0.2),
            ],
            [0.03, 0.18, 0.22, 0.23, 0.22, 0.2, 0.2],
            skin, sides=10, steps=4,
        ),
        ball((0.36, 0.26, 0.36), skin).at(-0.3, 0.8, 0.3),
        *(ball((0.08, 0.1, 0.05), '#ffd840', cells=2).at(-0.3 + s * 0.16, 0.9, 0.58) for s in (-1, 1)),
        tube([(-0.32, 0.7, 0.62), (-0.36, 0.62, 0.95)], [0.03, 0.02], '#f0405a', sides=4),
    ]


def banner(colours, *emblem):
    """A banner that hangs from a rod."""
    cloth_of = cutout(
        [(-0.78, 0.95), (0.78, 0.95), (0.78, -0.7), (0, -1.12), (-0.78, -0.7)], 0.08, Material(*colours, gloss=0.05), bevel=0.02
    )
    hem = cutout([(-0.86, 0.95), (0.86, 0.95), (0.86, -0.76), (0, -1.22), (-0.86, -0.76)], 0.06, GOLD, bevel=0.02).at(0, 0, -0.03)
    rod = [
        turned([(-1.0, 0.07), (1.0, 0.07)], WOOD, sides=8).turn(0, 0, 90).at(0, 0.98, 0.02),
        *(ball(0.12, GOLD, cells=3).at(x, 0.98, 0.02) for x in (-1.02, 1.02)),
    ]
    return Thing(cloth_of, hem, *rod, *placed(emblem, 0, 0.02, 0.4, size=0.7), turn=-8, tilt=4)


MOON = lambda: [
    crescent(Material('#fff4c0', '#f0c060', gloss=0.4, metal=0.5), radius=0.7, thick=0.3),
    *placed([plate(star(5, 0.34, 0.15), 0.1, '#fff4c0', rise=0.03, bevel=0.01)], 0.42, 0.1),
]
FLAGS = (
    (RED, lion),
    (BLUE, lambda: face('halcyon')),
    (('#8a94ac', '#565f78'), lambda: face('sable')),
    (VIOLET, dragon), (GREEN, bear),
    (('#ffc060', '#d0802c'), lambda: face('bramblehorn')),
    (VIOLET, snake),
    (BLUE, lambda: face('owl')),
    (('#3c4890', '#222a5c'), MOON),
    (('#f07a5c', '#b0303c'), sun_face),
    (('#4cb4d0', '#1f6c94'), anchor),
    (('#fff0dc', '#d8bc98'), rose),
)

PICTURES = {
    f'Guild/flag_{i + 1}': lambda colours=colours, emblem=emblem: banner(colours, *emblem())
    for i, (colours, emblem) in enumerate(FLAGS)
}
PICTURES |= {
    'Guild/boss_2': alone(dragon, Material('#f0a04a', '#a8502c', gloss=0.15), '#ffe0a8', turn=24),
    'Guild/boss_3': alone(scorpion),
    'Guild/boss_4': alone(kraken, Material('#a07af0', '#5a34a8', gloss=0.35)),
    'Guild/boss_5': alone(bat),
    'Guild/boss_6': alone(face, 'gorrim'),
    'WorldBoss/boss_1': alone(dragon, Material('#f06a5a', '#982a34', gloss=0.2), '#ffd8a0', size=256),
    'WorldBoss/boss_2': alone(kraken, size=256),
    'WorldBoss/boss_3': alone(face, 'gorrim', size=256),
}
