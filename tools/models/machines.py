"""The heroes of the machines: brass, copper, rivets and lamps."""
from people import *
from shapes import *

BRASS = ('#ffcf66', '#c07a28')
COPPER = ('#f08a50', '#a8482a')
IRON = ('#8794a8', '#4b566b')
HOT = '#ffe27a'


def machine(name, shirt=BRASS, trousers=IRON, boots=COPPER, sleeves=IRON, gloves=COPPER, **more):
    """The metal body that the machines share. Each one adds its own head."""
    f = person(name, BRASS, shirt, trousers, boots, sleeves, gloves, **more)
    f.parts['head'].clear()
    f.both(
        'arm',
        ball(0.095, shirt, cells=2).at(0.24 * more.get('build', 1), 0.85, 0),
        turned([(0, 0.075), (0.04, 0.08)], BRASS, sides=8).turn(0, 0, 20).at(0.34 * more.get('build', 1), 0.64, 0.035),
    )
    return f


def lamps(f, colour='#6fe8ff', y=HEAD, apart=0.125, size=0.085, rim=BRASS, z=None):
    """Round, lit eyes."""
    for side in (-1, 1):
        front = z or f.front(y)
        f.add(
            'head',
            turned([(0, size + 0.024), (0.05, size + 0.014), (0.05, size - 0.004), (0.03, size - 0.008)], rim, sides=12, edge=30)
            .turn(90)
            .at(side * apart, y, front - 0.01),
            turned(
                [(0, size), (0.034, size * 0.8)], (light(colour, 0.5), colour), edge=100
            ).turn(90).at(side * apart, y, front).shining(),
            turned(
                [(0, size * 0.42), (0.012, size * 0.4)], '#15202e', sides=8
            ).turn(90).at(side * apart * 0.96, y - 0.005, front + 0.032).shining(),
            bead(size * 0.2, '#ffffff', flat=0.4).at(side * apart + size * 0.3, y + size * 0.36, front + 0.04).shining(),
        )


def cogwin():
    """Cogwin: a ranger with a crossbow."""
    f = machine('cogwin', shirt=('#45b0b8', '#23707c'))
    f.face = box(0.6, 0.5, 0.5, ('#ffd470', '#c9832e'), bevel=0.07).at(0, HEAD, 0)
    f.add('head', f.face, box(0.5, 0.25, 0.04, IRON, bevel=0.03).at(0, HEAD + 0.02, 0.25))
    lamps(f, '#63e6ff', HEAD + 0.02, z=0.265)
    f.add(
        'head',
        *[box(0.03, 0.06, 0.02, '#5a3a20', bevel=0.006).at(x * 0.055, HEAD - 0.17, 0.252) for x in (-2, -1, 0, 1, 2)],
        tube([(0, 1.48, 0), (0, 1.62, 0)], [0.022, 0.018], IRON, sides=6),
        ball(0.05, '#ff6a4a', cells=2).at(0, 1.66, 0).shining(0.7),
        turned([(1.49, 0.12), (1.54, 0.07)], COPPER, sides=8)
    )
    for side in (-1, 1):
        f.add(
            'head',
            turned([(0, 0.12), (0.05, 0.11), (0.07, 0.05)], COPPER).turn(0, 0, -90 * side).at(side * 0.295, HEAD, 0),
            cog(8, 0.085, 0.03, BRASS).turn(0, 90).at(side * 0.37, HEAD, 0),
            box(0.2, 0.035, 0.05, IRON, bevel=0.012).turn(0, 0, side * 14).at(side * 0.125, HEAD + 0.155, 0.265),
        )
    f.add(
        'torso',
        turned([(0.47, 0.19, 0.15), (0.55, 0.2, 0.16)], IRON),
        plate(star(16, 0.1, 0.094), 0.05, BRASS).at(0, 0.73, 0.155),
        turned([(0, 0.07), (0.03, 0.06)], '#ffb03a').turn(90).at(0, 0.73, 0.17).shining(),
        turned([(0.88, 0.12), (0.98, 0.11)], IRON, sides=8),
        cog(10, 0.2, 0.05, COPPER).turn(0, 0, 9).at(0, 0.72, -0.2),
        cog(8, 0.1, 0.04, BRASS).at(0.16, 0.9, -0.2),
        tube([(-0.1, 0.6, -0.2), (-0.26, 0.8, -0.3), (-0.3, 1.0, -0.3)], [0.05, 0.055, 0.07], IRON, sides=6, ends='flat'),
    )
    return f


def boilerbess():
    """Boiler Bess: a warrior with a shovel, built like a locomotive."""
    red = ('#ff5548', '#b3262c')
    black = ('#56607a', '#2a3146')
    f = machine('boilerbess', shirt=red, trousers=black, boots=black, sleeves=black, gloves=BRASS, build=1.4)
    f.face = turned([(0, 0.33), (0.02, 0.345), (0.5, 0.345), (0.52, 0.32)], black, sides=14, edge=40).turn(90).at(0, HEAD, -0.26)
    f.add(
        'head', f.face,
        turned([(0, 0.36), (0.05, 0.36)], BRASS, sides=14).turn(90).at(0, HEAD, 0.2),
        turned([(0, 0.36), (0.05, 0.36)], BRASS, sides=14).turn(90).at(0, HEAD, -0.2),
        turned([(0, 0.3), (0.03, 0.27)], red, sides=14, edge=40).turn(90).at(0, HEAD, 0.26),
    )
    lamps(f, '#ffd34a', HEAD + 0.06, 0.13, 0.082, z=0.29)
    f.add(
        'head',
        tube([(0, 1.52, 0.1), (0, 1.7, 0.1), (0, 1.78, 0.1)], [0.09, 0.1, 0.16], black, sides=10, ends='flat', edge=35),
        turned([(1.75, 0.165), (1.8, 0.17)], BRASS).at(0, 0, 0.1),
        ball((0.1, 0.09, 0.1), BRASS, cells=2).at(0, 1.58, -0.13),
    )
    for x in (-0.12, -0.06, 0, 0.06, 0.12):  # the grate forms her mouth
        f.add(
            'head',
            box(0.035, 0.1 - abs(x) * 0.3, 0.03, '#ffe9b0', bevel=0.01).at(x, HEAD - 0.13 + abs(x) * 0.25, 0.3).shining(0.6),
        )
    for i, (x, y, z, r) in enumerate(((0.02, 1.92, 0.06, 0.1), (0.1, 2.03, -0.04, 0.13), (-0.02, 2.1, -0.14, 0.1))):
        f.add('head', ball(r, ('#ffffff', '#c9d2e4'), cells=2).at(x, y, z).shining(0.4))
    f.add(
        'torso',
        turned([(0.46, 0.3, 0.25), (0.62, 0.34, 0.28), (0.8, 0.32, 0.26), (0.9, 0.24, 0.2)], red, sides=12),
        turned([(0.6, 0.345, 0.285), (0.645, 0.345, 0.285)], BRASS, sides=12),
        turned([(0, 0.12), (0.03, 0.1)], BRASS).turn(90).at(0, 0.76, 0.25),
        turned([(0, 0.08), (0.03, 0.075)], '#ff9a2e').turn(90).at(0, 0.76, 0.262).shining(),
    )
    for i in range(-3, 4):  # the cowcatcher
        f.add('torso', tube([(i * 0.055, 0.5, 0.24), (i * 0.1, 0.22, 0.34 - abs(i) * 0.025)], [0.024, 0.024], BRASS, sides=4))
    for side in (-1, 1):
        wheel = [
            ring(0.16, 0.035, red, sides=12),
            *[
                tube([(0, 0, 0), (0.15 * np.cos(a), 0, 0.15 * np.sin(a))], [0.016, 0.016], BRASS, sides=4)
                for a in np.radians(range(0, 360, 60))
            ],
            ball(0.05, BRASS, cells=2),
        ]
        f.add('right arm' if side > 0 else 'left arm', joined(*wheel).turn(0, 0, 90).at(side * 0.45, 0.86, 0))
    return f


def tick():
    """Tick: a clockwork swordsman with the hand of a clock."""
    mint = ('#6fe0b8', '#2f9a80')
    cream = '#fffbe8'
    f = machine('tick', shirt=mint, trousers=IRON, boots=mint, sleeves=IRON, gloves='#ffffff', build=0.9)
    f.face = turned([(0, 0.3), (0.05, 0.35), (0.3, 0.35), (0.36, 0.31)], mint, sides=16, edge=40).turn(90).at(0, HEAD, -0.14)
    f.add(
        'head', f.face,
        turned([(0, 0.335), (0.05, 0.32)], BRASS, sides=16).turn(90).at(0, HEAD, 0.19),
        turned([(0, 0.29), (0.06, 0.285)], cream, sides=16).turn(90).at(0, HEAD, 0.19).shining(0.7),
    )
    for i in range(12):
        a = np.radians(i * 30)
        f.add(
            'head',
            box(0.02, 0.05 if i % 3 == 0 else 0.025, 0.01, '#c9802a', bevel=0.003)
            .turn(0, 0, -i * 30)
            .at(np.sin(a) * 0.245, HEAD + np.cos(a) * 0.245, 0.253)
            .shining(0.6),
        )
    for side in (-1, 1):
        f.add(
            'head',
            turned(
                [(0, 0.06), (0.012, 0.056)], '#1c2a3a'
            ).turn(90).size(1, 1.35, 1).at(side * 0.105, HEAD + 0.02, 0.25).shining(0.6),
            bead(0.018, '#ffffff', flat=0.4).at(side * 0.105 + 0.02, HEAD + 0.055, 0.268).shining(),
            tube([(side * 0.2, 1.53, 0), (side * 0.24, 1.6, 0)], [0.025, 0.025], IRON, sides=5),
            ball((0.125, 0.1, 0.125), BRASS, cells=3).warp(
                lambda x, y, z: (x, np.maximum(y, -0.03), z)
            ).turn(0, 0, -side * 28).at(side * 0.26, 1.64, 0),
        )
    f.add(
        'head',
        tube(
            [(0, HEAD - 0.16, 0.262), (0.16, HEAD - 0.08, 0.262)],
            [(0.02, 0.008), (0.006, 0.006)], '#e8483a', sides=4, side=(0, 1, 0),
        ).shining(0.6),
        tube(
            [(0, HEAD - 0.16, 0.262), (-0.13, HEAD - 0.09, 0.262)],
            [(0.02, 0.008), (0.006, 0.006)], '#e8483a', sides=4, side=(0, 1, 0),
        ).shining(0.6),
        tube([(0, 1.58, 0), (0, 1.7, 0)], [0.016, 0.016], IRON, sides=5),
        ball(0.045, BRASS, cells=2).at(0, 1.72, 0),
    )
    # the winding key
    f.add(
        'torso',
        turned([(0.47, 0.18, 0.15), (0.53, 0.185, 0.155)], BRASS),
        turned([(0.88, 0.11), (0.98, 0.1)], IRON, sides=8),
        turned([(0, 0.09), (0.03, 0.08)], cream).turn(90).at(0, 0.72, 0.13).shining(0.5),
        cog(8, 0.06, 0.02, '#e8483a').at(0, 0.72, 0.165),
        tube([(0, 0.75, -0.12), (0, 0.75, -0.3)], [0.03, 0.03], IRON, sides=6),
        *[ring(0.075, 0.025, BRASS, sides=10).turn(90).at(side * 0.09, 0.75, -0.32) for side in (-1, 1)]
    )
    return f.grown(0.94)


def lumen():
    """Lumen: a mage with a glowing staff."""
    teal = ('#2fb5b0', '#1a6a78')
    glass = ('#fffbd0', '#ffe27a')
    f = machine('lumen', shirt=teal, trousers=IRON, boots=BRASS, sleeves=('#ffffff', '#c5d4dc'), gloves=BRASS, build=0.92)
    f.face = ball((0.315, 0.31, 0.3), glass, cells=5).warp(
        lambda x, y, z: (x * (1 - 0.3 * (-y / 0.31).clip(0) ** 2), y, z)
    ).at(0, HEAD, 0).shining(0.85)
    f.face.calm = 0.4
    f.skin = glass[0]
    f.add(
        'head', f.face,
        *[
            turned([(y, r), (y + 0.035, r + 0.012), (y + 0.05, r)], IRON if i % 2 else BRASS)
            for i, (y, r) in enumerate(((0.92, 0.14), (0.965, 0.155)))
        ]
    )
    eyes(f, '#e8862a', size=1.12, lash='#8a4a1c')
    brows(f, '#e0a03c', tilt=0.004)
    mouth(f, smile=0.03, colour='#c4602a')
    cheeks(f, '#ff9a5a', share=0.6)
    nose(f, size=0.024)
    shade_hat = [
        turned([(1.37, 0.45), (1.4, 0.45), (1.74, 0.24), (1.76, 0.24)], teal, sides=14, edge=30),
        turned([(1.355, 0.455), (1.395, 0.46)], BRASS, sides=14),
        turned([(1.74, 0.25), (1.775, 0.245)], BRASS, sides=14),
        turned([(1.77, 0.08), (1.83, 0.05)], BRASS, sides=8),
        *[bead(0.026, HOT).at(0.455 * np.sin(a), 1.33, 0.455 * np.cos(a)).shining(0.6) for a in np.radians(range(0, 360, 30))],
    ]
    f.add('head', *(piece.turn(-20, 0, 0, (0, 1.38, -0.1)) for piece in shade_hat))
    f.add(
        'torso',
        turned([(0.55, 0.18, 0.15), (0.6, 0.185, 0.15)], BRASS, sides=12),
        cloth(
            [(0.58, 0.18, 0.145), (0.4, 0.29, 0.26), (0.24, 0.34, 0.31), (0.19, 0.35, 0.32)],
            teal, arc=180, columns=12, folds=0.03, waves=6, hem=BRASS,
        ),
        tube([(0, 0.84, 0.15), (-0.06, 0.76, 0.175), (0.05, 0.74, 0.175), (0, 0.65, 0.165)], [0.014] * 4, HOT, sides=4).shining(),
        turned([(0.87, 0.15, 0.14), (0.93, 0.13, 0.13)], BRASS),
    )
    return f


def rustin():
    """Rustin: a rusty warrior with a sword."""
    rust = ('#e07a44', '#94412c')
    f = machine('rustin', shirt=IRON, trousers=IRON, boots=rust, sleeves=rust, gloves=IRON, build=1.18)
    f.face = turned(
        [(-0.3, 0.25), (-0.28, 0.28), (0.12, 0.31), (0.28, 0.24), (0.32, 0.1)], ('#a9b7c9', '#5c6a80'), sides=12, edge=40
    ).at(0, HEAD, 0)
    f.add(
        'head', f.face,
        box(0.46, 0.13, 0.1, '#1d2330', bevel=0.03).at(0, HEAD + 0.03, 0.245),
        box(0.07, 0.5, 0.06, rust).at(0, HEAD + 0.0, 0.3),
        turned([(-0.3, 0.3), (-0.25, 0.305)], rust, sides=12).at(0, HEAD, 0),
        turned([(0.11, 0.325), (0.15, 0.32)], rust, sides=12).at(0, HEAD, 0),
    )
    for side in (-1, 1):
        f.add(
            'head',
            turned([(0, 0.05), (0.02, 0.035)], '#ffe27a', sides=8).turn(90).at(side * 0.12, HEAD + 0.03, 0.285).shining(),
            *[
                turned([(0, 0.018), (0.02, 0.016)], '#1d2330', sides=6).turn(90).at(side * x, HEAD - y, 0.272 - x * 0.32)
                for x, y in ((0.09, 0.13), (0.15, 0.13), (0.09, 0.19), (0.15, 0.19))
            ],
            turned([(0, 0.07), (0.05, 0.06)], rust, sides=8).turn(0, 0, -90 * side).at(side * 0.29, HEAD + 0.08, 0)
        )
    f.add(
        'head',
        tube(
            [(0, 1.55, -0.02), (0, 1.68, -0.06), (0, 1.66, -0.28), (0, 1.44, -0.42)],
            [(0.03, 0.04), (0.05, 0.09), (0.06, 0.1), 0],
            ('#ff5a4a', '#a82a2c'),
            sides=6, steps=2,
        ),
    )
    f.add(
        'torso',
        turned([(0.52, 0.225, 0.175), (0.58, 0.23, 0.18)], LEATHER),
        *[
            box(0.14, 0.17, 0.04, rust if i % 2 else ('#a9b7c9', '#5c6a80'), bevel=0.012)
            .turn(14)
            .turn(0, i * 45)
            .at(np.sin(np.radians(i * 45)) * 0.235, 0.45, np.cos(np.radians(i * 45)) * 0.2)
            for i in range(8)
        ],
        plate(
            [(-0.15, 0.87), (-0.17, 0.68), (0, 0.6), (0.17, 0.68), (0.15, 0.87)], 0.06, ('#a9b7c9', '#5c6a80'), rise=0.03
        ).at(0, 0, 0.17),
        *[bead(0.02, BRASS).at(x, y, 0.205) for x, y in ((-0.12, 0.83), (0.12, 0.83), (-0.13, 0.7), (0.13, 0.7))],
        _stain(rust)
    )
    f.both(
        'arm', ball((0.14, 0.1, 0.14), ('#a9b7c9', '#5c6a80'), cells=3).at(0.29, 0.88, 0),
        turned([(0.8, 0.145), (0.835, 0.15)], rust).at(0.29, 0, 0)
    )
    return f


LEATHER = ('#8b5a36', '#5c3820')


def _stain(colour):
    """A stain on the breastplate."""
    return plate(star(5, 0.045, 0.032), 0.02, colour, bevel=0.004).at(-0.06, 0.68, 0.212)


def tindrum():
    """Tindrum: a ranger with drumsticks."""
    red = ('#ff4f44', '#b82430')
    blue = ('#3a62c8', '#24408c')
    f = machine('tindrum', shirt=red, trousers=('#ffffff', '#c5cddd'), boots=IRON, sleeves=red, gloves='#ffffff', build=0.98)
    f.face = turned(
        [(-0.29, 0.25), (-0.25, 0.285), (0.2, 0.295), (0.27, 0.26)], ('#ffe0bc', '#f0b890'), sides=14, edge=50
    ).at(0, HEAD, 0).shining(0.6)
    f.face.calm = 0.4
    f.skin = '#ffe0bc'
    f.add('head', f.face)
    eyes(f, '#2a3a5c', size=0.9, lid=0.02, pupil=1.4, lash=None)
    mouth(f, smile=0.03, width=0.08, y=HEAD - 0.15)
    cheeks(f, '#ff4a4a', share=0.75, size=0.05, y=HEAD - 0.12, apart=0.17)
    nose(f)
    for side in (-1, 1):
        f.add(
            'head',
            lock(
                [(0, HEAD - 0.125, 0.3), (side * 0.08, HEAD - 0.13, 0.3), (side * 0.16, HEAD - 0.08, 0.27)],
                0.026, '#3a2a2c', flat=0.8,
            ),
        )
    f.add(
        'head',
        turned([(1.42, 0.31), (1.46, 0.29), (1.78, 0.25), (1.8, 0.27), (1.84, 0.27)], ('#4a5266', '#262c3c'), sides=14, edge=35),
        turned([(1.47, 0.297), (1.52, 0.293)], BRASS, sides=14),
        tube([(0, 1.44, 0.24), (0, 1.4, 0.4)], [(0.22, 0.02), (0.16, 0.015)], ('#4a5266', '#262c3c'), sides=6),
        plate(star(8, 0.09, 0.05), 0.04, BRASS, rise=0.015).at(0, 1.65, 0.275),
        tube([(0, 1.8, 0.2), (0, 1.98, 0.2), (0, 2.1, 0.16)], [0.03, 0.075, 0], red, sides=7, steps=2),
    )
    f.add(
        'torso',
        turned([(0.5, 0.19, 0.15), (0.56, 0.195, 0.155)], '#ffffff'),
        *[
            box(0.2 - i * 0.02, 0.025, 0.02, BRASS, bevel=0.008).at(0, 0.82 - i * 0.055, 0.155 + (i > 0) * 0.005)
            for i in range(3)
        ],
        turned([(0.87, 0.13), (0.95, 0.12)], BRASS)
    )
    drum = [
        turned([(0, 0.17), (0.2, 0.17)], blue, sides=14),
        turned([(-0.01, 0.185), (0.03, 0.185)], BRASS, sides=14),
        turned([(0.17, 0.185), (0.215, 0.185)], BRASS, sides=14),
        turned([(0.215, 0.165), (0.22, 0.165)], '#fff8e4', sides=14),
    ]
    f.add(
        'torso',
        *(piece.turn(14).at(0, 0.42, 0.33) for piece in drum),
        tube([(-0.2, 0.92, 0.08), (0.0, 0.74, 0.2), (0.17, 0.6, 0.24)], [(0.02, 0.035)] * 3, '#ffffff', sides=4),
        tube([(0, 0.68, -0.13), (0, 0.68, -0.26)], [0.025, 0.025], BRASS, sides=6),
        *[ring(0.06, 0.022, BRASS, sides=10).turn(90).at(side * 0.075, 0.68, -0.28) for side in (-1, 1)]
    )
    f.both('arm', turned([(0, 0.11), (0.03, 0.12)], BRASS).at(0.24, 0.9, 0))
    return f
