"""The heroes' weapons. The grip is at 0, the blade points upwards and its edge forwards."""
from figure import Figure
from shapes import *

STEEL = ('#f8fbff', '#a9bcd2')
GOLD = ('#ffdc6b', '#d9902a')
LEATHER = ('#7c4a2c', '#54301c')
WOOD = ('#b98248', '#7d5230')
IRON = ('#8794a8', '#4b566b')


def _weapon(name, *shapes):
    return Figure(name, weapon=(0, 0, 0)).add('weapon', *shapes)


def _pole(name, *shapes):
    """A long weapon. It points away from a waiting hero, so that it does not hide the face."""
    return _weapon(name, *(shape.turn(8, 0, -20) for shape in shapes))


def _shaft(low, high, colour=WOOD, thick=0.026):
    return tube([(0, low, 0), (0, high, 0)], [thick, thick], colour, sides=6)


def _blade(rows, colour=STEEL, thick=0.02):
    """rows: (height, position of the centre, half the width)."""
    return tube(
        [(0, y, z) for y, z, _ in rows],
        [(thick * min(1, half * 20), half) if half else 0 for _, _, half in rows],
        colour, sides=4, ends='flat', edge=20,
        side=(1, 0, 0),
    )


def _flat(outline, thick, colour, **more):
    """A plate with an outline of (forwards, upwards)."""
    return plate(outline, thick, colour, **more).turn(0, -90)


def sword():
    guard = tube(
        [(0, 0.13, -0.17), (0, 0.085, -0.1), (0, 0.085, 0.1), (0, 0.13, 0.17)], [0.022, 0.03, 0.03, 0.022], GOLD, sides=6
    )
    return _weapon(
        'sword',
        _blade([(0.1, 0, 0.06), (0.2, 0, 0.062), (0.72, 0, 0.056), (0.92, 0, 0)]),
        guard,
        _shaft(-0.1, 0.08, LEATHER),
        bead(0.045, '#3f8ee8').at(0, -0.13, 0).shining(0.4),
        bead(0.035, GOLD).at(0, 0.09, 0),
    )


def rapier():
    return _weapon(
        'rapier',
        _blade([(0.08, 0, 0.022), (0.7, 0, 0.018), (0.98, 0, 0)], thick=0.016),
        ball((0.085, 0.05, 0.085), GOLD, cells=3).at(0, 0.07, 0),
        _shaft(-0.1, 0.05, LEATHER, thick=0.022),
        tube([(0, 0.06, 0.075), (0, -0.02, 0.1), (0, -0.11, 0.03)], [0.012] * 3, GOLD, sides=5, steps=2),
        bead(0.034, GOLD).at(0, -0.13, 0),
    )


def sabre():
    return _weapon(
        'sabre',
        _blade(
            [(0.08, 0, 0.04), (0.3, 0.02, 0.05), (0.6, 0.0, 0.055), (0.82, -0.07, 0.04), (0.96, -0.16, 0)], ('#ffffff', '#9fb0ee')
        ),
        _shaft(-0.11, 0.07, ('#6a78d8', '#3c4596'), thick=0.024),
        tube([(0, 0.08, -0.09), (0, 0.07, 0.0), (0, 0.1, 0.13)], [0.014, 0.026, 0.012], GOLD, sides=6),
        bead(0.036, '#8a6ae8').at(0, -0.13, 0),
    )


def mace():
    return _weapon(
        'mace',
        _shaft(-0.14, 0.5, LEATHER),
        ball(0.11, STEEL, cells=3).at(0, 0.55, 0),
        *[
            _flat([(0.08, 0.44), (0.17, 0.5), (0.19, 0.56), (0.17, 0.62), (0.08, 0.67)], 0.035, STEEL).turn(0, a)
            for a in range(0, 360, 60)
        ],
        bead(0.05, GOLD).at(0, 0.68, 0),
        turned([(0.42, 0.05), (0.46, 0.05)], GOLD, sides=8)
    )


def halberd():
    return _pole(
        'halberd',
        _shaft(-0.6, 0.86, WOOD, thick=0.028),
        _blade([(0.84, 0, 0.045), (1.16, 0, 0)]),
        _flat([(0.02, 0.6), (0.15, 0.54), (0.25, 0.68), (0.22, 0.8), (0.15, 0.87), (0.02, 0.8)], 0.035, STEEL),
        _flat([(-0.02, 0.66), (-0.02, 0.78), (-0.17, 0.71)], 0.03, STEEL),
        turned([(0.54, 0.045), (0.6, 0.045)], GOLD, sides=8),
        tube([(0, 0.56, 0), (0, 0.46, 0.04), (0, 0.34, 0.05)], [0.03, 0.05, 0], ('#4a90f0', '#2350b4'), sides=6),
    )


def harpoon():
    return _pole(
        'harpoon',
        _shaft(-0.5, 0.66, WOOD),
        _blade([(0.62, 0, 0.03), (0.8, 0, 0.03), (0.98, 0, 0)]),
        *[tube([(0, 0.66, 0), (0, 0.7, s * 0.1), (0, 0.88, s * 0.115)], [0.022, 0.022, 0], STEEL, sides=5) for s in (-1, 1)],
        *[ring(0.036, 0.014, '#fff2d0', sides=8).at(0, 0.42 + i * 0.035, 0) for i in range(4)],
        tube([(0, 0.44, 0.03), (0, 0.2, 0.12), (0, -0.1, 0.06), (0, -0.4, 0.03)], [0.011] * 4, '#fff2d0', sides=4, steps=2)
    )


def lantern():
    lamp = [
        turned([(0, 0.07), (0.03, 0.085)], IRON, sides=6, edge=30),
        turned([(0.03, 0.066), (0.17, 0.066)], ('#fff3b0', '#ffb03a'), sides=6, edge=30).shining(),
        turned([(0.17, 0.09), (0.24, 0.03), (0.27, 0.02)], IRON, sides=6, edge=30),
        *[
            tube(
                [(0.075 * np.cos(a), 0.02, 0.075 * np.sin(a)), (0.075 * np.cos(a), 0.18, 0.075 * np.sin(a))],
                [0.009] * 2, IRON, sides=4,
            )
            for a in np.radians(range(0, 360, 60))
        ],
    ]
    return _pole(
        'lantern',
        _shaft(-0.5, 0.86, WOOD),
        tube([(0, 0.82, 0), (0, 0.94, 0.05), (0, 0.92, 0.18), (0, 0.84, 0.2)], [0.018] * 4, GOLD, sides=5, steps=2),
        *(piece.at(0, 0.56, 0.2) for piece in lamp)
    )


def staff():
    claws = [
        tube(
            [
                (0.03 * np.cos(a), 0.72, 0.03 * np.sin(a)), (0.1 * np.cos(a), 0.82, 0.1 * np.sin(a)),
                (0.06 * np.cos(a), 0.96, 0.06 * np.sin(a)),
            ],
            [0.022, 0.02, 0],
            ('#7a5a9c', '#4a3270'),
            sides=5,
        )
        for a in np.radians((0, 120, 240))
    ]
    return _pole(
        'staff',
        tube(
            [(0, -0.55, 0), (0.01, 0.0, 0.01), (-0.01, 0.4, -0.01), (0, 0.76, 0)],
            [0.02, 0.028, 0.026, 0.034], ('#7a5a9c', '#4a3270'), sides=6,
        ),
        *claws,
        turned([(0.76, 0), (0.85, 0.065), (0.92, 0.058), (1.04, 0)], ('#d8fff0', '#3fe0b0'), sides=6, edge=20).shining()
    )


def scythe():
    return _pole(
        'scythe',
        tube([(0, -0.6, 0.02), (0, 0.0, 0), (0, 0.5, -0.03), (0, 0.9, 0)], [0.024, 0.026, 0.026, 0.03], WOOD, sides=6, steps=2),
        tube(
            [(0, 0.88, -0.06), (0, 0.93, 0.16), (0, 0.82, 0.42), (0, 0.6, 0.6)],
            [(0.012, 0.05), (0.014, 0.075), (0.012, 0.05), 0],
            STEEL, sides=4, steps=2,
            side=(1, 0, 0),
            edge=20,
        ),
        turned([(0.82, 0.045), (0.92, 0.045)], IRON, sides=6),
        tube([(0, 0.2, 0), (0, 0.22, 0.1)], [0.02, 0.02], WOOD, sides=5),
        tube([(0, 0.8, 0), (0, 0.7, -0.06), (0, 0.56, -0.05)], [0.02, 0.045, 0], ('#8a5fd6', '#4a2d8c'), sides=4),
    )


def pan():
    return _weapon(
        'pan',
        _shaft(-0.12, 0.3, IRON, thick=0.022),
        turned([(0, 0.17), (0.05, 0.205), (0.05, 0.185), (0.015, 0.16)], IRON, sides=14, edge=40).turn(90).at(0, 0.48, -0.02),
        turned([(0, 0.075), (0.015, 0.05)], '#ffffff', sides=8).turn(90).at(0.02, 0.49, 0.0).shining(0.5),
        ball((0.036, 0.036, 0.025), '#ffb52e', cells=2).at(0.02, 0.49, 0.02).shining(0.6),
    )


def _bow(name, limb, grip, string, tip=None):
    arc = [(0, -0.56, -0.12), (0, -0.44, 0.0), (0, -0.2, 0.07), (0, 0, 0.03), (0, 0.2, 0.07), (0, 0.44, 0.0), (0, 0.56, -0.12)]
    return _weapon(
        name,
        tube(arc, [0.012, 0.024, 0.034, 0.028, 0.034, 0.024, 0.012], limb, sides=6),
        tube([(0, -0.08, 0.04), (0, 0.08, 0.04)], [0.038] * 2, grip, sides=6),
        tube([(0, -0.55, -0.12), (0, 0.55, -0.12)], [0.006] * 2, string, sides=3).shining(),
        *[bead(0.03, tip).at(0, s * 0.56, -0.12).shining(0.5) for s in (-1, 1) if tip]
    )


def bow():
    return _bow('bow', ('#a06a3a', '#6d4526'), ('#3f9a6a', '#1f5c48'), '#fff6dc')


def ghost_bow():
    return _bow('ghost_bow', ('#f2f8ff', '#9fb6e8'), ('#6a5aa8', '#443878'), '#7fe9ff', '#7fe9ff')


def sun_bow():
    return _bow('sun_bow', GOLD, ('#8fd0ff', '#4a8ad4'), '#ffffff', '#8fd0ff')


def ember_bow():
    return _bow('ember_bow', ('#5a4f5c', '#2b2430'), ('#ff8a2e', '#d9382a'), '#ffb03a', '#ffb03a')


def crossbow():
    limb = tube(
        [(0, 0.36, -0.34), (0, 0.46, -0.2), (0, 0.5, 0), (0, 0.46, 0.2), (0, 0.36, 0.34)],
        [0.014, 0.026, 0.032, 0.026, 0.014],
        ('#f08a50', '#a8482a'),
        sides=6,
    )
    parts = [
        limb,
        box(0.07, 0.62, 0.06, WOOD, bevel=0.015).at(0, 0.24, 0),
        tube([(0, 0.36, -0.33), (0, 0.14, 0), (0, 0.36, 0.33)], [0.006] * 3, '#fff6dc', sides=3).shining(),
        tube([(0.045, 0.14, 0), (0.045, 0.62, 0)], [0.012] * 2, IRON, sides=4),
        _blade([(0.58, 0, 0.03), (0.7, 0, 0)]).at(0.045, 0, 0),
        cog(8, 0.06, 0.03, GOLD).turn(0, 90).at(0.05, 0.1, 0),
    ]
    return _weapon('crossbow', *(part.turn(0, 90) for part in parts), _shaft(-0.1, 0.02, LEATHER))


def bone():
    return _weapon(
        'bone',
        tube([(0, -0.12, 0), (0, 0.2, 0), (0, 0.6, 0)], [0.035, 0.036, 0.05], ('#fff6e0', '#cdbb98'), sides=7),
        *[ball((0.05, 0.055, 0.065), ('#fff6e0', '#cdbb98'), cells=2).at(0, y, s * 0.05) for y in (-0.14, 0.64) for s in (-1, 1)]
    )


def shovel():
    return _pole(
        'shovel',
        _shaft(-0.2, 0.5, WOOD),
        _flat([(-0.13, 0.5), (0.13, 0.5), (0.14, 0.76), (0, 0.9), (-0.14, 0.76)], 0.035, STEEL, rise=0.02),
        box(0.05, 0.04, 0.17, ('#ff5548', '#b3262c'), bevel=0.012).at(0, -0.2, 0),
        *[bead(0.05, '#3a3444').at(0.04, y, z) for y, z in ((0.66, -0.04), (0.7, 0.05))],
        bead(0.045, '#ff9a2e').at(0.045, 0.74, -0.01).shining()
    )


def clock_hand():
    return _weapon(
        'clock_hand',
        _shaft(-0.12, 0.1, IRON),
        ring(0.065, 0.02, GOLD, sides=10).turn(0, 0, 90).at(0, 0.16, 0),
        _blade([(0.22, 0, 0.03), (0.5, 0, 0.04), (0.56, 0, 0.1), (0.86, 0, 0)], ('#ff7a5a', '#c9302e'), thick=0.024),
        _flat(star(4, 0.09, 0.035), 0.03, GOLD).at(0, 0.54, 0),
    )


def spark():
    return _pole(
        'spark',
        _shaft(-0.45, 0.6, ('#2fb5b0', '#1a6a78'), thick=0.024),
        turned([(0.58, 0.05), (0.66, 0.06)], IRON, sides=8),
        ball((0.1, 0.12, 0.1), ('#ffffff', '#ffe27a'), cells=3).at(0, 0.77, 0).shining(),
        *[ring(0.15, 0.012, GOLD, sides=12).turn(*a).at(0, 0.77, 0) for a in ((0, 0, 90), (90, 0, 0))]
    )


def drumstick():
    return _weapon(
        'drumstick',
        tube([(0, -0.12, 0), (0, 0.36, 0)], [0.03, 0.022], ('#ffffff', '#d0c0a0'), sides=6),
        ball((0.07, 0.085, 0.07), ('#ff5548', '#b3262c'), cells=2).at(0, 0.42, 0),
        turned([(0.3, 0.035), (0.34, 0.035)], GOLD, sides=8),
    )


def claws():
    blades = [
        tube(
            [(x, 0.04, 0.05), (x * 1.2, 0.2, 0.09), (x * 1.3, 0.36, 0.05)],
            [(0.014, 0.026), (0.012, 0.022), 0], STEEL, sides=4, steps=2, side=(1, 0, 0),
        )
        for x in (-0.055, 0, 0.055)
    ]
    return _weapon(
        'claws', *blades,
        box(0.17, 0.09, 0.12, LEATHER, bevel=0.03).at(0, 0.0, 0.03),
        box(0.18, 0.03, 0.13, GOLD, bevel=0.01).at(0, 0.035, 0.03),
    )


def club():
    return _weapon(
        'club',
        tube(
            [(0, -0.15, 0), (0, 0.2, 0.01), (0.01, 0.5, 0), (0, 0.8, 0)],
            [0.045, 0.06, 0.11, 0.12], ('#a06a3a', '#5c3a22'), sides=7,
        ),
        turned([(0.78, 0.1), (0.83, 0.06)], ('#f2cf98', '#d9a86a'), sides=7),
        ball((0.09, 0.07, 0.09), ('#8fc850', '#4a8a35'), cells=2).at(-0.07, 0.7, 0.05),
        tube([(0, 0.5, 0.08), (0, 0.6, 0.2), (0, 0.7, 0.23)], [0.03, 0.022, 0.015], ('#a06a3a', '#5c3a22'), sides=5),
        _flat([(0, 0), (0.06, 0.05), (0.05, 0.13), (0, 0.17), (-0.04, 0.08)], 0.015, ('#8fd850', '#4a9a35')).at(0, 0.66, 0.26),
    )


def dipper():
    return _pole(
        'dipper',
        _shaft(-0.3, 0.5, WOOD),
        *[
            turned([(y, r * 0.7), (y + 0.02, r), (y + 0.04, r * 0.7)], WOOD)
            for y, r in ((0.46, 0.07), (0.51, 0.1), (0.56, 0.115), (0.61, 0.1), (0.66, 0.07))
        ],
        tube([(0, 0.5, 0.06), (0, 0.4, 0.11), (0, 0.3, 0.11)], [0.05, 0.03, 0.018], ('#ffe07a', '#ffae2e'), sides=6).shining(0.5),
        ball((0.07, 0.12, 0.07), ('#ffd85a', '#ffae2e'), cells=2).at(0, 0.6, 0).shining(0.5)
    )


def slingshot():
    return _weapon(
        'slingshot',
        _shaft(-0.12, 0.12, WOOD, thick=0.028),
        *[tube([(0, 0.1, 0), (0, 0.2, s * 0.09), (0, 0.36, s * 0.11)], [0.03, 0.026, 0.024], WOOD, sides=6) for s in (-1, 1)],
        tube([(0, 0.34, -0.11), (-0.1, 0.26, 0), (0, 0.34, 0.11)], [(0.008, 0.012)] * 3, '#e2483d', sides=4),
        bead(0.035, '#8794a8').at(-0.1, 0.27, 0)
    )


def reed():
    return _pole(
        'reed',
        tube([(0, -0.5, 0), (0, 0.2, 0.02), (0, 0.72, 0)], [0.022, 0.02, 0.016], ('#7fc850', '#3f8a3c'), sides=5),
        tube([(0, 0.6, 0), (0, 0.82, -0.01)], [0.055, 0.05], ('#a8683a', '#6d4024'), sides=7),
        tube([(0, 0.82, 0), (0, 0.94, 0)], [0.014, 0], '#a8683a', sides=4),
        *[
            tube(
                [(0, 0.1, 0), (x, 0.42, z), (x * 2.4, 0.62, z * 2.4)],
                [(0.01, 0.015), (0.01, 0.03), 0], ('#8fd850', '#3f8a3c'), sides=4,
            )
            for x, z in ((0.02, 0.07), (-0.02, -0.07))
        ],
        bead(0.04, '#7fe0ff').at(0, 0.62, 0.16).shining()
    )


def lance():
    return _pole(
        'lance',
        _shaft(-0.55, 0.5, ('#ffffff', '#c9d4ea')),
        turned([(0.2, 0.085), (0.25, 0.075), (0.3, 0.04)], GOLD),
        tube([(0, 0.46, 0), (0, 0.6, 0), (0, 1.08, 0)], [(0.03, 0.05), (0.03, 0.085), 0], GOLD, sides=4, edge=20, side=(1, 0, 0)),
        *[
            _flat([(0.03, 0.48), (s * 0.2, 0.58), (s * 0.26, 0.74), (s * 0.1, 0.64), (0.03, 0.6)], 0.02, ('#ffffff', '#c9d4ea'))
            for s in (-1, 1)
        ],
        bead(0.042, '#8fd0ff').at(0.03, 0.6, 0).shining(0.6)
    )


def sun():
    return _pole(
        'sun',
        _shaft(-0.55, 0.62, ('#ffffff', '#c9d4ea')),
        _flat(star(8, 0.22, 0.12), 0.04, GOLD).at(0, 0.8, 0),
        ball((0.05, 0.1, 0.1), ('#fffbe0', '#ffe27a'), cells=3).at(0, 0.8, 0).shining(),
        turned([(0.56, 0.045), (0.61, 0.05)], GOLD, sides=8),
    )


def candlestick():
    arms = [
        part
        for s in (-1, 1)
        for part in (
            tube([(0, 0.46, 0), (0, 0.46, s * 0.13), (0, 0.58, s * 0.17)], [0.02] * 3, GOLD, sides=5, steps=2),
            _candle(s * 0.17, 0.58),
        )
    ]
    return _pole('candlestick', _shaft(-0.45, 0.6, GOLD, thick=0.024), *arms, _candle(0, 0.62), bead(0.05, GOLD).at(0, 0.46, 0))


def _candle(z, y):
    return joined(
        turned([(0, 0.06), (0.025, 0.065)], GOLD, sides=7),
        turned([(0.02, 0.038), (0.16, 0.034)], ('#ffffff', '#eadcc4'), sides=6).shining(0.5),
        tube([(0, 0.16, 0), (0, 0.22, 0), (0, 0.32, 0.01)], [0.016, 0.034, 0], ('#ffe98a', '#ff9a2e'), sides=5).shining(),
    ).at(0, y, z)


def axe():
    edge = [(0.03, 0.42), (0.14, 0.36), (0.3, 0.28), (0.37, 0.52), (0.3, 0.78), (0.14, 0.68), (0.03, 0.64)]
    return _weapon(
        'axe',
        _shaft(-0.3, 0.72, WOOD, thick=0.034),
        _flat(edge, 0.06, IRON, bevel=0.03),
        _flat([(0.29, 0.28), (0.37, 0.52), (0.29, 0.78), (0.4, 0.68), (0.44, 0.52), (0.4, 0.38)], 0.035, STEEL, bevel=0.012),
        _flat([(-0.03, 0.46), (-0.03, 0.6), (-0.2, 0.53)], 0.05, IRON),
        turned([(0.38, 0.05), (0.43, 0.05)], ('#ffb03a', '#c9602a'), sides=8),
        turned([(0.64, 0.05), (0.69, 0.05)], ('#ffb03a', '#c9602a'), sides=8),
    )


def torch():
    fire = [
        tube(
            [(x, 0.46, z), (x * 1.3, 0.62, z * 1.3), (x * 0.4, 0.62 + height, z * 0.4)],
            [0.05, 0.07, 0], colours, sides=6, steps=2,
        ).shining()
        for x, z, height, colours in (
            (0.04, 0.02, 0.26, ('#ffe27a', '#ff5a2a')),
            (-0.04, 0.02, 0.2, ('#ffe27a', '#ff5a2a')),
            (0, -0.05, 0.24, ('#ffe27a', '#ff5a2a')),
            (0, 0.02, 0.34, ('#fff3b0', '#ffb03a')),
        )
    ]
    return _pole(
        'torch', _shaft(-0.4, 0.4, ('#5a4f5c', '#2b2430')),
        turned([(0.36, 0.04), (0.46, 0.09), (0.48, 0.09)], ('#ffb03a', '#c9602a'), sides=8), *fire
    )


def dagger():
    return _weapon(
        'dagger',
        _blade([(0.06, 0, 0.035), (0.2, 0.015, 0.045), (0.42, -0.01, 0)]),
        _shaft(-0.08, 0.05, ('#5a4a78', '#382d50'), thick=0.024),
        box(0.05, 0.03, 0.16, GOLD, bevel=0.01).at(0, 0.055, 0),
        ring(0.035, 0.012, GOLD, sides=8).turn(0, 0, 90).at(0, -0.12, 0),
    )


def fork():
    return _pole(
        'fork',
        _shaft(-0.4, 0.5, STEEL, thick=0.024),
        box(0.045, 0.1, 0.26, STEEL).at(0, 0.55, 0),
        *[
            tube([(0, 0.58, z), (0, 0.86, z)], [(0.018, 0.02), (0.01, 0.012)], STEEL, sides=4)
            for z in (-0.105, -0.035, 0.035, 0.105)
        ],
        bead(0.06, '#ff9a5a').at(0, 0.82, 0.035)
    )
