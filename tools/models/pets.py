"""The pets. They are half as tall as people, with heads of the same size."""
from people import *
from shapes import *

GOLD = ('#ffe27a', '#dd9c34')


def dragonling():
    scale = ('#3fc8a0', '#1f7f78')
    belly = '#fff0b8'
    horn = ('#fff3d6', '#d8b27a')
    f = person(
        'dragonling', scale, shirt=scale, trousers=scale, boots=scale, sleeves=scale, gloves=scale, build=1.2, jaw=0.05,
        tail=(0, 0.5, -0.15),
    )
    eyes(f, '#ff9a2e', size=1.2, y=HEAD + 0.03, apart=0.15, lash='#1a4a4c')
    cheeks(f, '#ffb07a', share=0.5, apart=0.23, y=HEAD - 0.08)
    f.add(
        'head',
        ball((0.2, 0.12, 0.15), scale, cells=3).at(0, HEAD - 0.12, 0.24).shining(0.4),
        *[bead(0.02, '#165a5a').at(side * 0.07, HEAD - 0.07, 0.375) for side in (-1, 1)],
        *[
            tube([(side * 0.08, HEAD - 0.17, 0.35), (side * 0.08, HEAD - 0.23, 0.36)], [0.022, 0], '#ffffff', sides=4).shining()
            for side in (-1, 1)
        ]
    )
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.15, 1.5, -0.05), (side * 0.2, 1.64, -0.12), (side * 0.2, 1.74, -0.24)], [0.06, 0.045, 0], horn, sides=6
            ),
            tube(
                [(side * 0.28, 1.28, -0.05), (side * 0.46, 1.34, -0.14), (side * 0.58, 1.46, -0.2)],
                [(0.03, 0.09), (0.02, 0.08), 0],
                ('#ff9a5a', '#d95a3a'),
                sides=5,
            ),
        )
    f.add(
        'head',
        *[
            tube([(0, y, z), (0, y + 0.1, z - 0.07)], [0.05, 0], ('#ff9a5a', '#d95a3a'), sides=5)
            for y, z in ((1.54, 0.06), (1.53, -0.1), (1.42, -0.23))
        ]
    )
    f.add(
        'torso',
        turned([(0.4, 0.21, 0.19), (0.56, 0.27, 0.24), (0.76, 0.24, 0.2), (0.93, 0.15, 0.14)], scale, ends='round'),
        plate(
            [(0.16 * np.cos(a), 0.23 * np.sin(a)) for a in np.radians(range(0, 360, 36))], 0.05, belly, rise=0.03
        ).at(0, 0.65, 0.215),
    )
    wing = plate(
        [(0, 0), (0.14, 0.3), (0.5, 0.42), (0.42, 0.2), (0.46, 0.02), (0.28, 0.06), (0.2, -0.1)], 0.025, ('#ff9a5a', '#d95a3a')
    )
    f.joints['wings'] = (0, 0.8, -0.16)
    f.both('wings', wing.turn(0, 25).at(0.08, 0.76, -0.22).shining(0.4))
    f.add(
        'tail',
        tube(
            [(0, 0.52, -0.18), (0.04, 0.36, -0.42), (0.12, 0.34, -0.66), (0.18, 0.52, -0.8)],
            [0.14, 0.1, 0.065, 0.03], scale, sides=7, steps=2,
        ),
        plate([(-0.1, 0.02), (0, 0.0), (0.1, 0.02), (0, 0.2)], 0.03, ('#ff9a5a', '#d95a3a')).at(0.18, 0.52, -0.8),
    )
    return f.grown(0.5)


def owl():
    brown = ('#b07a4c', '#6f4630')
    cream = ('#fff0d2', '#e0bf90')
    beak = ('#ffc24a', '#e8841c')
    f = person(
        'owl', brown, shirt=brown, trousers=brown, boots=beak, sleeves=brown, gloves=brown, build=1.3, jaw=0.0,
        tail=(0, 0.45, -0.2),
    )
    for side in (-1, 1):
        f.add(
            'head',
            spot(f.face, side * 0.135, HEAD - 0.0, 0.155, cream, lift=0.008, sides=14),
            tube(
                [(side * 0.18, 1.46, 0.06), (side * 0.27, 1.62, 0.04), (side * 0.36, 1.76, 0.0)],
                [(0.1, 0.07), (0.07, 0.05), 0], brown, sides=6,
            ),
        )
    eyes(f, '#ffa82e', size=1.25, y=HEAD + 0.01, apart=0.135, pupil=1.2, lash=None, lift=0.008, lid=0.0)
    f.add(
        'head',
        tube(
            [
                (0, HEAD - 0.06, f.front(HEAD) - 0.02), (0, HEAD - 0.09, f.front(HEAD) + 0.07),
                (0, HEAD - 0.17, f.front(HEAD) + 0.07),
            ],
            [0.05, 0.045, 0],
            beak, sides=6,
        ).shining(0.5),
    )
    f.add(
        'torso',
        turned([(0.3, 0.2, 0.19), (0.5, 0.31, 0.28), (0.74, 0.3, 0.26), (0.95, 0.2, 0.18)], brown, sides=12, ends='round'),
        plate(
            [(0.2 * np.cos(a), 0.27 * np.sin(a)) for a in np.radians(range(0, 360, 30))], 0.05, cream, rise=0.035
        ).at(0, 0.6, 0.25),
        *[
            plate([(-0.035, 0), (0.035, 0), (0, -0.05)], 0.02, '#c98f5a').at(x, y, 0.3 - abs(x) * 0.15)
            for x, y in (
                (-0.08, 0.72), (0, 0.74), (0.08, 0.72), (-0.05, 0.62), (0.05, 0.62), (-0.08, 0.52), (0, 0.53), (0.08, 0.52)
            )
        ]
    )
    for side, arm in ((1, 'right arm'), (-1, 'left arm')):
        f.parts[arm] = [
            tube(
                [(side * 0.27, 0.88, 0), (side * 0.42, 0.7, -0.02), (side * 0.46, 0.42, -0.06)],
                [(0.07, 0.12), (0.06, 0.16), (0.02, 0.05)], brown, sides=7
            )
        ]
    f.add(
        'tail',
        *[tube([(0, 0.42, -0.2), (x, 0.28, -0.42)], [(0.06, 0.02), (0.05, 0.015)], brown, sides=4) for x in (-0.1, 0, 0.1)],
    )
    return f.grown(0.5)


def turtle():
    skin = ('#9ad86a', '#4f9a4c')
    shell = ('#c98a4a', '#8a5530')
    plates = ('#e8b86a', '#b87a3c')
    f = person(
        'turtle', skin, shirt=skin, trousers=skin, boots=skin, sleeves=skin, gloves=skin, build=1.15, jaw=0.0,
        tail=(0, 0.45, -0.15),
    )
    eyes(f, '#4a8ad4', size=1.1, y=HEAD + 0.03, apart=0.14, lid=0.14, lash='#2f5a34')
    mouth(f, smile=0.035, width=0.1, y=HEAD - 0.14, colour='#2f5a34')
    cheeks(f, '#ff9a7a', share=0.5, apart=0.22)
    f.add(
        'torso',
        ball((0.36, 0.36, 0.22), shell, cells=5).at(0, 0.68, -0.17),
        ring(1, 0.16, plates).size(0.34, 0.1, 0.35).turn(90).at(0, 0.68, -0.1),
        turned([(0.42, 0.21, 0.18), (0.6, 0.25, 0.2), (0.8, 0.23, 0.18), (0.92, 0.15, 0.13)], skin),
        plate(
            [(0.19 * np.cos(a), 0.24 * np.sin(a)) for a in np.radians(range(0, 360, 36))], 0.05, '#fff0b8', rise=0.02
        ).at(0, 0.66, 0.175),
        *[
            plate(star(3, 0.1, 0.095), 0.04, plates).turn(*a).at(x, 0.68 + y, -0.365 + (x * x + y * y) * 0.9)
            for x, y, a in (
                (0, 0, (0, 180)),
                (0.19, 0.09, (0, 150)),
                (-0.19, 0.09, (0, 210)),
                (0.12, -0.19, (-20, 165)),
                (-0.12, -0.19, (-20, 195)),
                (0, 0.22, (25, 180)),
            )
        ]
    )
    for x, z, tilt in ((0.1, 0.02, -38), (-0.09, 0.04, 34)):  # a sprout on its head
        f.add(
            'head',
            plate([(0, 0), (0.07, 0.08), (0.05, 0.2), (0, 0.27), (-0.05, 0.2), (-0.07, 0.08)], 0.03, ('#c8f070', '#5aa83c'))
            .turn(-20, 0, tilt)
            .at(x * 0.3, 1.57, z),
        )
    f.add('tail', tube([(0, 0.42, -0.18), (0, 0.36, -0.42)], [0.06, 0], skin, sides=6))
    return f.grown(0.5)


def unicorn():
    coat = ('#ffffff', '#d8d4f0')
    mane = ('#ff9ad0', '#a86ae8')
    pink = '#ffc0d4'
    f = person(
        'unicorn', coat, shirt=coat, trousers=coat, boots=GOLD, sleeves=coat, gloves=GOLD, build=1.12, jaw=0.12,
        tail=(0, 0.5, -0.13),
    )
    eyes(f, '#7a5ae8', size=1.15, y=HEAD + 0.03, apart=0.15, lash='#5a3a7c')
    cheeks(f, '#ff8ab4', share=0.5, apart=0.22, y=HEAD - 0.07)
    f.add(
        'head',
        ball((0.17, 0.13, 0.17), pink, cells=3).at(0, HEAD - 0.13, 0.22).shining(0.5),
        *[bead(0.018, '#c46a90').at(side * 0.06, HEAD - 0.1, 0.385) for side in (-1, 1)],
        tube([(0, 1.5, 0.14), (0, 1.9, 0.26)], [0.055, 0], GOLD, sides=6, edge=20).shining(0.4)
    )
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.17, 1.47, 0), (side * 0.22, 1.6, 0), (side * 0.25, 1.72, 0)],
                [(0.07, 0.04), (0.055, 0.035), 0], coat, sides=6,
            ),
        )
    f.add(
        'head',
        *[
            lock([(0, y, z), (x, y + 0.08, z - 0.04), (x * 2, y - 0.02, z - 0.14), (x * 2.4, y - 0.2, z - 0.14)], 0.1, colours)
            for y, z, x, colours in (
                (1.53, 0.12, 0.09, mane),
                (1.53, 0.0, -0.09, ('#a8c8ff', '#7a6ae8')),
                (1.48, -0.14, 0.09, mane),
                (1.36, -0.24, -0.08, ('#a8c8ff', '#7a6ae8')),
                (1.2, -0.26, 0.08, mane),
            )
        ]
    )
    f.add(
        'torso',
        turned([(0.42, 0.2, 0.18), (0.58, 0.24, 0.21), (0.78, 0.22, 0.18), (0.93, 0.15, 0.14)], coat, ends='round'),
        _flat_star(),
    )
    f.add(
        'tail',
        tube(
            [(0, 0.52, -0.16), (0.04, 0.6, -0.36), (0.1, 0.4, -0.5), (0.08, 0.18, -0.44)],
            [0.05, 0.11, 0.1, 0], mane, sides=7, steps=2,
        ),
    )
    return f.grown(0.5)


def _flat_star():
    return plate(star(5, 0.1, 0.045), 0.04, GOLD, rise=0.015).at(0, 0.68, 0.2)
