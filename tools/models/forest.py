"""The heroes of the forest: fur, leather and leaves."""
from people import *
from shapes import *

GREEN = ('#6fb84a', '#3a7a35')
BARK = ('#8a5a35', '#573620')
CREAM = '#fff0d6'
BERRY = ('#e2483d', '#a3242f')


def thistlepaw():
    """Thistlepaw: a swordsman with claws."""
    fur = ('#ff9036', '#e0641f')
    socks = '#5a2f22'
    f = person(
        'thistlepaw', fur, shirt=GREEN, trousers=fur, boots=socks, sleeves=fur, gloves=socks, jaw=0.1, tail=(0, 0.5, -0.12)
    )
    _snout(f, fur, CREAM, 0.13)
    eyes(f, '#f0a020', y=HEAD + 0.035, apart=0.135, lash='#3a1c18', size=1.05)
    brows(f, CREAM, tilt=0.025, y=HEAD + 0.16)
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.18, 1.15, 0.12), (side * 0.28, 1.13, 0.1), (side * 0.41, 1.15, 0.03)],
                [(0.11, 0.11), (0.085, 0.09), 0], CREAM, sides=6,
            ),
            tube(
                [(side * 0.2, 1.08, 0.1), (side * 0.26, 1.05, 0.09), (side * 0.35, 1.0, 0.05)],
                [(0.08, 0.08), (0.07, 0.07), 0], CREAM, sides=5,
            ),
            tube(
                [(side * 0.16, 1.48, 0), (side * 0.24, 1.64, 0), (side * 0.3, 1.84, -0.02)],
                [(0.13, 0.06), (0.1, 0.05), 0], ('#4a2620', fur[0]), sides=6,
            ),
            tube(
                [(side * 0.175, 1.5, 0.05), (side * 0.235, 1.63, 0.045), (side * 0.28, 1.76, 0.02)],
                [(0.07, 0.02), (0.055, 0.02), 0], '#ffc9a8', sides=4,
            ),
        )
    f.add(
        'head',
        lock([(0, 1.52, 0.0), (0.0, 1.64, 0.08), (0.05, 1.72, 0.22)], 0.06, fur[0]),
        lock([(0.04, 1.53, 0.0), (0.07, 1.62, 0.1), (0.14, 1.64, 0.22)], 0.05, fur[0]),
    )
    f.add(
        'torso',
        turned([(0.5, 0.2, 0.16), (0.56, 0.205, 0.165)], BARK),
        box(0.08, 0.07, 0.03, '#e8b84a').at(0, 0.53, 0.165),
        cloth([(0.53, 0.2, 0.16), (0.36, 0.26, 0.22)], GREEN, inside='#2c5a2a', arc=180, columns=10, folds=0.03),
        turned([(0.86, 0.15, 0.13), (0.92, 0.19, 0.17), (0.98, 0.13, 0.12)], BERRY, sides=8),
        tube(
            [(-0.1, 0.92, -0.14), (-0.2, 0.88, -0.34), (-0.26, 0.93, -0.55)],
            [(0.05, 0.03), (0.08, 0.02), (0.09, 0.015)], BERRY, sides=4,
        ),
    )
    f.add(
        'tail',
        tube(
            [(0, 0.5, -0.13), (0.05, 0.48, -0.33), (0.1, 0.66, -0.52), (0.1, 0.9, -0.54)],
            [0.05, 0.14, 0.185, 0.12], ('#ff9a3c', '#e0641f'), steps=2,
        ),
        tube([(0.1, 0.89, -0.545), (0.09, 1.0, -0.5), (0.05, 1.12, -0.4)], [0.128, 0.1, 0], CREAM),
    )
    return f


def bramblehorn():
    """Bramblehorn: a warrior with a club."""
    fur = ('#b9814f', '#7a4c2e')
    moss = ('#8fc850', '#4a8a35')
    f = person(
        'bramblehorn', fur, shirt=fur, trousers=fur, boots='#4a3222', sleeves=fur, gloves='#4a3222', build=1.36, jaw=0.3,
        tail=(0, 0.55, -0.2),
    )
    _snout(f, fur, CREAM, 0.15, 0.17, HEAD - 0.1)
    eyes(f, '#5a8a2a', size=0.95, y=HEAD + 0.04, apart=0.15, lid=0.12, lash='#4a2c1c', slant=6)
    brows(f, '#5a3a22', tilt=0.02, y=HEAD + 0.145, width=0.045, apart=0.15)
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.26, 1.4, -0.02), (side * 0.4, 1.42, -0.02), (side * 0.52, 1.34, -0.02)],
                [(0.05, 0.08), (0.04, 0.1), 0], fur, sides=6,
            ),
            tube(
                [(side * 0.12, 1.53, -0.02), (side * 0.2, 1.72, -0.06), (side * 0.4, 1.82, -0.04), (side * 0.46, 2.04, 0.0)],
                [0.05, 0.048, 0.042, 0],
                BARK, sides=6, steps=2,
            ),
            tube(
                [(side * 0.22, 1.74, -0.05), (side * 0.18, 1.88, 0.02), (side * 0.2, 2.0, 0.04)], [0.035, 0.03, 0], BARK, sides=5
            ),
            tube(
                [(side * 0.38, 1.81, -0.04), (side * 0.54, 1.86, 0.0), (side * 0.62, 1.98, 0.02)], [0.035, 0.03, 0], BARK, sides=5
            ),
            ball((0.07, 0.035, 0.07), moss, cells=2).at(side * 0.27, 1.8, -0.04),
        )
    f.add(
        'head',
        ball((0.2, 0.09, 0.18), moss, cells=3).at(0, 1.53, 0.0),
        *[bead(0.032, BERRY[0]).at(x, 1.6, z) for x, z in ((-0.07, 0.08), (0.06, 0.1), (0.02, -0.02))]
    )
    f.add(
        'torso',
        turned([(0.45, 0.25, 0.2), (0.62, 0.31, 0.25), (0.82, 0.31, 0.24), (0.93, 0.17, 0.15)], fur, sides=12),
        turned([(0.52, 0.29, 0.235), (0.6, 0.31, 0.25)], BARK, sides=12),
        cloth(
            [(0.55, 0.3, 0.24), (0.38, 0.35, 0.3), (0.25, 0.37, 0.33)],
            moss, inside='#2f5a26', arc=180, columns=14, folds=0.07, waves=7,
        ),
        turned([(0.8, 0.33, 0.27), (0.93, 0.28, 0.23), (1.0, 0.16, 0.15)], CREAM),
    )
    f.both(
        'arm',
        ball((0.17, 0.12, 0.17), moss, cells=3).at(0.33, 0.9, 0),
        turned([(0, 0.1), (0.1, 0.11)], BARK, sides=8).turn(0, 0, 20).at(0.46, 0.62, 0.03),
    )
    f.add(
        'left arm',
        *[
            tube([(-0.33 + x, 0.97, z), (-0.35 + x * 1.5, 1.13, z * 1.3)], [0.02, 0.018], '#fff6e0', sides=5)
            for x, z in ((0.03, 0.07), (-0.08, 0))
        ],
        *[
            turned([(1.1 + y, 0.07), (1.13 + y, 0.06), (1.16 + y, 0.02)], BERRY, sides=8).at(-0.35 + x, 0, z)
            for x, z, y in ((0.045, 0.09, 0), (-0.12, 0, -0.01))
        ]
    )
    f.add('tail', tube([(0, 0.58, -0.22), (0, 0.66, -0.34), (0, 0.76, -0.38)], [0.07, 0.08, 0], CREAM, sides=6))
    return f.grown(1.04)


def sable():
    """Sable: a ranger with a bow."""
    fur = ('#7a86a8', '#48506e')
    pale = '#dfe6f4'
    f = person(
        'sable', fur, shirt=('#5a4a7a', '#3a2f56'), trousers=fur, boots='#3a3f58', sleeves=fur, gloves='#3a3f58', jaw=0.16,
        tail=(0, 0.5, -0.12)
    )
    _snout(f, fur, pale, 0.125, 0.2)
    eyes(f, '#ffd23e', size=1.05, y=HEAD + 0.035, apart=0.135, lid=0.1, slant=10, wild=0.1, lash='#23283c')
    brows(f, pale, tilt=0.035, y=HEAD + 0.14, width=0.036)
    for side in (-1, 1):
        f.add(
            'head',
            *[
                tube(
                    [(side * 0.17, y, 0.1), (side * 0.28, y - 0.02, 0.06), (side * x, y - 0.05, -0.02)],
                    [(0.1, 0.1), (0.085, 0.09), 0],
                    pale if i else fur, sides=5,
                )
                for i, (y, x) in enumerate(((1.22, 0.47), (1.12, 0.4)))
            ],
            tube(
                [(side * 0.16, 1.47, -0.02), (side * 0.22, 1.62, -0.02), (side * 0.24, 1.8, -0.04)],
                [(0.12, 0.06), (0.09, 0.05), 0], fur, sides=6,
            ),
            tube(
                [(side * 0.17, 1.5, 0.03), (side * 0.215, 1.62, 0.025), (side * 0.23, 1.72, 0.0)],
                [(0.065, 0.02), (0.05, 0.02), 0], '#e8a8b4', sides=4,
            )
        )
    hood = ('#3f9a6a', '#1f5c48')
    f.add(
        'torso',
        turned([(0.5, 0.2, 0.16), (0.56, 0.205, 0.165)], BARK),
        cloth([(0.53, 0.2, 0.16), (0.36, 0.255, 0.22)], ('#5a4a7a', '#3a2f56'), arc=180, columns=10, folds=0.03),
        turned([(0.84, 0.27, 0.22), (0.95, 0.2, 0.19), (1.0, 0.16, 0.15)], hood),
        tube([(-0.2, 0.86, 0.1), (0.0, 0.72, 0.18), (0.18, 0.58, 0.15)], [(0.02, 0.035)] * 3, BARK, sides=4),
        bead(0.045, '#ffd23e').at(0, 0.88, 0.22),
    )
    f.add(
        'cloak',
        cloth(
            [(0.94, 0.18, 0.17), (0.75, 0.28, 0.24), (0.5, 0.34, 0.32)],
            hood, inside='#163f38', arc=85, columns=9, folds=0.09, waves=8,
        ),
    )
    f.add(
        'tail',
        tube(
            [(0, 0.5, -0.13), (0.06, 0.38, -0.32), (0.08, 0.42, -0.54), (0.04, 0.56, -0.68)], [0.06, 0.12, 0.125, 0], fur, steps=2
        ),
    )
    return f


def honeymum():
    """Mother Honey: a mage with a honey dipper."""
    fur = ('#c98a4c', '#8a5530')
    honey = ('#ffc83e', '#e08a1c')
    f = person('honeymum', fur, shirt=fur, trousers=fur, boots=fur, sleeves=fur, gloves=fur, build=1.4, jaw=-0.05)
    _snout(f, (CREAM,), '#e0b98a', 0.14, 0.12, HEAD - 0.1)
    eyes(f, '#5a3420', size=0.92, y=HEAD + 0.03, apart=0.14, pupil=1.3, lash='#4a2a1a')
    brows(f, '#7a4a28', tilt=-0.008, y=HEAD + 0.13, width=0.03, apart=0.14)
    cheeks(f, share=0.5, apart=0.22, y=HEAD - 0.08)
    for side in (-1, 1):
        f.add(
            'head', ball((0.11, 0.11, 0.06), fur, cells=3).at(side * 0.23, 1.5, -0.02),
            ball((0.065, 0.065, 0.03), '#ffcf9a', cells=2).at(side * 0.23, 1.5, 0.035)
        )
    for i, (x, colour) in enumerate(
        ((-0.2, '#ff9ac0'), (-0.1, '#ffffff'), (0.01, '#ff7a5a'), (0.11, '#ffffff'), (0.2, '#ffd23e'))
    ):
        f.add(
            'head',
            plate(star(5, 0.065, 0.036), 0.03, colour).turn(-40, x * 90).at(x, 1.55 - x * x * 1.6, 0.19 - x * x),
            bead(0.022, '#ffb52e').at(x, 1.57 - x * x * 1.6, 0.21 - x * x),
        )
    f.add(
        'torso',
        turned([(0.4, 0.27, 0.24), (0.55, 0.34, 0.31), (0.74, 0.33, 0.29), (0.92, 0.19, 0.17)], fur, sides=12, ends='round'),
        cloth(
            [(0.66, 0.33, 0.31), (0.5, 0.37, 0.345), (0.3, 0.4, 0.37), (0.25, 0.405, 0.375)], ('#fff6e0', '#e0cba8'), arc=75,
            columns=10, waves=6, hem=BERRY
        ).turn(0, 180),
        turned([(0.64, 0.345, 0.315), (0.69, 0.34, 0.31)], BERRY, sides=14),
        _pot(honey),
    )
    return f.grown(1.03)


def _pot(honey):
    return joined(
        turned([(0.36, 0.07), (0.42, 0.1), (0.5, 0.095), (0.54, 0.07)], ('#e8683a', '#a83a28'), sides=8),
        turned([(0.52, 0.085), (0.56, 0.08)], honey, sides=8)
    ).at(0, 0, 0.43)


def quickwhisker():
    """Quickwhisker: a ranger with a slingshot."""
    fur = ('#b8b2c4', '#807a94')
    pink = '#ffb0b8'
    f = person(
        'quickwhisker', fur,
        shirt=('#ff8a3c', '#c4541c'),
        trousers=BARK, boots=BARK,
        sleeves=('#fff0d6', '#d0b890'),
        gloves=fur, build=0.92, jaw=0.34,
        tail=(0, 0.5, -0.12),
    )
    _snout(f, fur, '#f4eef6', 0.1, 0.17, HEAD - 0.1, tip='#ff7a8a')
    eyes(f, '#3a2a3c', size=1.12, y=HEAD + 0.02, pupil=1.3, lash='#3a3044')
    brows(f, '#5f5872', tilt=0.014, y=HEAD + 0.125, width=0.026)
    for side in (-1, 1):
        f.add(
            'head',
            turned(
                [(-0.025, 0.17), (0.0, 0.2), (0.03, 0.18)], fur, sides=12, edge=60
            ).turn(90, side * 14).at(side * 0.32, 1.54, -0.03),
            turned([(0.0, 0.145), (0.02, 0.13)], pink, sides=12, edge=60).turn(90, side * 14).at(side * 0.32, 1.54, 0.0),
            *[
                tube(
                    [(side * 0.06, HEAD - 0.12, f.front(HEAD - 0.1) + 0.08), (side * 0.26, HEAD - y, f.front(HEAD - 0.1) + 0.06)],
                    [0.006, 0.004],
                    '#ffffff', sides=3,
                ).shining()
                for y in (0.09, 0.14)
            ],
            turned([(0, 0.085), (0.05, 0.08), (0.05, 0.06)], BARK).turn(60).at(side * 0.1, 1.45, 0.17),
            turned([(0, 0.066), (0.045, 0.06)], '#7fe0ff').turn(60).at(side * 0.1, 1.455, 0.18).shining(0.6)
        )
    f.add('head', turned([(1.39, 0.3), (1.43, 0.29)], BARK, sides=12).turn(-18, 0, 0, (0, 1.41, 0)))
    f.add(
        'torso',
        turned([(0.5, 0.18, 0.15), (0.56, 0.185, 0.155)], BARK),
        *[box(0.07, 0.08, 0.05, BARK, bevel=0.012).at(x, 0.51, 0.15 - abs(x) * 0.3) for x in (-0.12, 0.12)],
        cloth([(0.54, 0.185, 0.15), (0.4, 0.23, 0.2)], ('#ff8a3c', '#c4541c'), arc=180, columns=10, folds=0.02),
        turned([(0.86, 0.16, 0.15), (0.94, 0.15, 0.14)], GREEN),
        tube([(0.02, 0.9, 0.16), (0.07, 0.78, 0.19), (0.06, 0.68, 0.2)], [(0.04, 0.02), (0.05, 0.02), 0], GREEN, sides=4)
    )
    f.add(
        'tail',
        tube(
            [(0, 0.5, -0.12), (0.08, 0.3, -0.3), (0.3, 0.26, -0.42), (0.44, 0.44, -0.44), (0.4, 0.62, -0.4)],
            [0.035, 0.03, 0.024, 0.018, 0],
            pink, sides=6, steps=2,
        ),
    )
    return f.grown(0.9)


def puddle():
    """Puddle: a frog and a mage with a reed."""
    skin = ('#7fd65a', '#3f9a44')
    belly = '#f0f6c0'
    f = person(
        'puddle', skin, shirt=('#ffd9a0', '#d99a5a'), trousers=skin, boots=skin, sleeves=skin, gloves=skin, build=1.12, jaw=-0.1
    )
    f.parts['head'][0].size(1.14, 0.86, 1.04).at(0, HEAD * 0.14 - 0.03, 0)
    f.add(
        'head',
        stroke(
            f.face,
            [(-0.27, HEAD - 0.08), (-0.12, HEAD - 0.125), (0, HEAD - 0.135), (0.12, HEAD - 0.125), (0.27, HEAD - 0.08)],
            0.024, '#2a5c34', lift=0.012,
        ),
        *[spot(f.face, side * 0.03, HEAD - 0.035, 0.011, '#2a5c34', lift=0.008, sides=6) for side in (-1, 1)]
    )
    for side in (-1, 1):
        f.add(
            'head',
            ball(0.13, skin, cells=3).at(side * 0.17, 1.46, 0.1),
            ball((0.1, 0.105, 0.09), '#ffffff', cells=3).at(side * 0.175, 1.465, 0.16).shining(0.8),
            ball((0.062, 0.07, 0.03), '#e8a82a', cells=2).at(side * 0.17, 1.465, 0.235).shining(0.8),
            ball((0.036, 0.05, 0.02), '#1c1a24', cells=2).at(side * 0.167, 1.465, 0.257).shining(),
            bead(0.017, '#ffffff', flat=0.5).at(side * 0.167 + 0.025, 1.495, 0.275).shining(),
        )
    cheeks(f, '#ff9a7a', share=0.5, size=0.05, y=HEAD - 0.06, apart=0.26)
    leaf = (
        plate(
            [(0.27 * np.cos(a), 0.27 * np.sin(a)) for a in np.radians(range(20, 341, 32))] + [(0.05, 0)],
            0.035, ('#5cc46a', '#2f8a4c'), rise=0.02,
        )
        .turn(-90)
        .turn(0, 40)
    )
    lily = [
        leaf,
        *[
            plate(
                [(0, 0), (0.05, 0.07), (0, 0.16), (-0.05, 0.07)], 0.02, ('#ffd0e6', '#ff7ab4')
            ).turn(32).turn(0, i * 72).at(0.05, 0.02, 0)
            for i in range(5)
        ],
        bead(0.035, '#ffd23e').at(0.05, 0.05, 0),
    ]
    f.add('head', *(piece.turn(-14).at(0, 1.52, -0.13) for piece in lily))
    f.add(
        'torso',
        turned([(0.44, 0.22, 0.19), (0.6, 0.25, 0.215), (0.78, 0.23, 0.19), (0.92, 0.14, 0.13)], skin, sides=12),
        cloth(
            [(0.88, 0.19, 0.165), (0.7, 0.265, 0.22), (0.5, 0.27, 0.235), (0.26, 0.32, 0.29), (0.22, 0.325, 0.295)],
            ('#7ab8e8', '#3f74b8'),
            inside='#2a4f84', arc=146, columns=12, folds=0.02, waves=6, hem='#fff0d6',
        ),
        plate(
            [(0.11 * np.cos(a), 0.2 * np.sin(a)) for a in np.radians(range(0, 360, 36))], 0.04, belly, rise=0.02
        ).at(0, 0.66, 0.2),
        turned([(0.5, 0.262, 0.225), (0.55, 0.262, 0.225)], BARK, sides=12),
    )
    return f.grown(0.94)


def _snout(f, top, below, size=0.12, length=0.2, y=HEAD - 0.09, tip=DARK):
    """A muzzle with nose and mouth."""
    z = f.front(y)
    f.add(
        'head',
        tube(
            [(0, y, z - 0.08), (0, y - 0.01, z + length * 0.5), (0, y - 0.015, z + length)],
            [(size, size * 0.85), (size * 0.7, size * 0.62), (size * 0.4, size * 0.4)],
            (mixed(top[0], below, 0.1), below),
        ).shining(0.4),
        bead(size * 0.36, tip).at(0, y + size * 0.3, z + length + 0.015).shining(0.5),
    )
