"""Icons of game modes: gates, arenas, the tower, the dungeon and the expedition."""
from things.buildings import DARK, SLATE, TILES, door, mill, placed, yard
from things.chests import gold_bag, lying
from things.money import book, grade_stone, orb
from things.parts import *
from things.symbols import CLOTH_BLUE, CLOTH_RED, CLOTH_VIOLET
from things.symbols import crown, dragon, laurel, party, shield_of
from things.tools import flag_on_pole, lock


def dull(thing):
    """The same object in grey, for a locked mode."""
    for shape in thing.shapes:
        grey = shape.colours @ (0.3, 0.5, 0.2)
        shape.colours = (grey[:, None] * 0.62 + 0.12) * (0.88, 0.94, 1.1)
        shape.glow = 0.0
    return thing


def gate(stones, light, *more):
    """The gate of light from which summoned heroes come."""
    arch = [
        box(0.4, 0.36, 0.46, stones, bevel=0.05).turn(0, 0, 90 - a).at(
            0.86 * np.cos(np.radians(a)), 0.42 + 0.86 * np.sin(np.radians(a)), 0
        )
        for a in np.linspace(0, 180, 9)
    ]
    pillars = [box(0.42, 0.4, 0.48, stones, bevel=0.05).at(x, -0.02 - 0.42 * i, 0) for x in (-0.86, 0.86) for i in range(3)]
    shine = [
        plate(
            [
                (0.72 * np.cos(a), 0.42 + 0.72 * np.sin(a)) for a in np.radians(np.linspace(0, 180, 13))
            ] + [(-0.72, -1.0), (0.72, -1.0)],
            0.1, light, bevel=0.01,
        ).shining(),
        *(
            plate(
                [(r * np.cos(a), r * np.sin(a)) for a in np.radians(np.arange(0, 360, 24))],
                0.05, mixed(light[0], '#ffffff', share), bevel=0.005,
            )
            .at(0, 0.05, 0.04 + 0.012 * i)
            .shining()
            for i, (r, share) in enumerate(((0.62, 0.12), (0.54, 0.24), (0.46, 0.38), (0.37, 0.54), (0.28, 0.72), (0.18, 1.0)))
        ),
    ]
    return Thing(
        box(2.6, 0.2, 1.1, stones, bevel=0.04).at(0, -1.14, 0.1), *arch, *pillars, *shine, *more, turn=-16, tilt=12, size=192
    )


def podium(*above, material=GOLD, cloth=CLOTH_RED):
    steps = [
        turned([(-0.2, 1.06), (0, 1.0)], STONE, sides=20),
        turned([(0, 0.8), (0.22, 0.76)], STONE, sides=20),
        turned([(0.22, 0.6), (0.26, 0.6)], cloth, sides=20),
        turned([(0.02, 0.83), (0.07, 0.83)], material, sides=20),
        turned([(-0.18, 1.08), (-0.12, 1.08)], material, sides=20),
    ]
    return Thing(*steps, *above, turn=-12, tilt=16, size=256)


def champion():
    return podium(*placed(crown(), 0, 0.86, 0, size=0.62), *placed(laurel(), 0, 1.05, -0.5, size=1.05))


def crystal_arena():
    return podium(
        stone(BLUES, width=0.95, height=1.45).at(0, 0.24, 0),
        stone(BLUES, width=0.5, height=0.8).turn(0, 20, -24).at(-0.3, 0.24, 0.2),
        stone(BLUES, width=0.5, height=0.75).turn(0, 10, 24).at(0.32, 0.24, 0.22),
        *placed(crossed(), 0, 1.15, -0.42),
        cloth=CLOTH_BLUE, material=SILVER,
    )


def team_arena():
    banners = [
        piece
        for x, turn, colours in ((-0.62, 14, CLOTH_BLUE), (0, 0, CLOTH_RED), (0.62, -14, CLOTH_VIOLET))
        for piece in placed(
            shield_of(colours, plate(star(5, 0.42, 0.2), 0.1, GOLD, rise=0.04, bevel=0.02), rim=GOLD),
            x,
            0.82 + 0.14 * (x == 0),
            0.2 - 0.3 * abs(x),
            turn,
            size=0.5 + 0.08 * (x == 0),
        )
    ]
    return podium(*banners, cloth=CLOTH_VIOLET)


def tower_door():
    """The entrance of the tower between torches."""
    wall = turned([(0, 1.0), (0.1, 0.94), (1.7, 0.86)], Material('#c8cede', '#8890a8'), sides=14)
    blocks = [
        box(0.3, 0.14, 0.05, Material('#dce0ec', '#a4acc0')).at(0, y, 0.9 - y * 0.04).turn(0, a)
        for y, a in ((0.5, -58), (0.86, 52), (1.3, -24), (1.34, 40), (1.1, -44), (0.3, 60))
    ]
    top = [
        turned([(1.66, 1.02), (1.86, 1.02)], STONE, sides=14),
        *(box(0.26, 0.24, 0.16, STONE, bevel=0.03).at(0, 1.96, 0.92).turn(0, a) for a in range(0, 360, 40)),
    ]
    lights = [
        piece
        for s in (-1, 1)
        for piece in (
            tube([(0, 0.72, 0.9), (0, 0.95, 1.06)], [0.04, 0.06], DARK_WOOD, sides=6).turn(0, 40 * s),
            *(f.at(0, 0.96, 1.06).turn(0, 40 * s) for f in flame(0.26)),
        )
    ]
    return Thing(
        yard(1.25),
        wall, *blocks, *top,
        *placed(door(0.66, 1.0), 0, 0.02, 0.9),
        *placed(crown(), 0, 1.4, 0.92, size=0.16),
        *lights, turn=-14, tilt=12, size=256,
    )


def dungeon_gate():
    arch = gate(Material('#8c86a4', '#5c5674'), ('#2a2036', '#181020')).shapes[:-6]
    bars = [
        tube([(x, -1.0, 0.1), (x, 0.42 + 0.7 * np.cos(x * 1.2), 0.1)], [0.05, 0.05], IRON, sides=6)
        for x in np.linspace(-0.56, 0.56, 5)
    ] + [
        box(1.5, 0.09, 0.08, IRON).at(0, y, 0.12) for y in (-0.5, 0.2)
    ]
    return Thing(*arch, *bars, *placed(lock(), 0, -0.16, 0.3, size=0.36), turn=-14, tilt=12, size=256)


def stairs():
    return Thing(
        *(box(1.5, 0.28 * (i + 1), 0.36, STONE, bevel=0.03).at(0, 0.14 * (i + 1), -0.36 * i) for i in range(5)), turn=-38, tilt=24
    )


def torch():
    return Thing(
        tube([(0, -1.0, 0), (0, 0.1, 0)], [0.1, 0.14], WOOD),
        turned([(0.0, 0.18), (0.24, 0.3), (0.3, 0.3)], IRON),
        *(piece.at(0, 0.22, 0) for piece in flame(0.9)),
        turn=0, tilt=10,
    )


@icon_view(-14, 10)
def tent(colours=CLOTH_RED):
    return [
        turned([(-0.6, 1.0), (0.7, 0.05)], colours, sides=6, edge=30),
        plate([(-0.3, 0), (0.3, 0), (0, 0.75)], 0.06, DARK, bevel=0.01).turn(-33).at(0, -0.58, 0.86),
        ball(0.08, GOLD, cells=2).at(0, 0.74, 0),
    ]


def grown_mill(level):
    """The mill with more sacks at each level, and a golden roof at the last one."""
    return mill(*sacks(level), roof=GOLD if level > 6 else SLATE if level > 3 else TILES, size=128)


def sacks(count):
    places = ((0, 0.95), (0.42, 0.86), (-0.4, 0.9), (0.75, 0.6), (-0.78, 0.62), (0.2, 0.86), (-0.16, 0.84), (0.56, 0.7))
    return [
        ball((0.15, 0.19, 0.14), Material('#f4e0b4', '#c0a068'), cells=3).at(x, 0.14 + 0.26 * (i > 4), z)
        for i, (x, z) in enumerate(places[:count])
    ]


def flour(count):
    """Sacks of flour, for the mill's orders."""
    bag = lambda x, y, z: [piece.copy().size(0.62).at(x, y, z) for piece in gold_bag(1.0, material=('#f8ecd0', '#c8b080'))[:2]]
    return Thing(
        *(
            piece
            for x, y, z in (
                (0, 0, 0.5), (-0.95, 0, 0.1), (0.95, 0, 0.12), (-0.5, 0.8, -0.2), (0.5, 0.8, -0.2), (0.0, 0.05, -0.75),
                (0, 1.55, -0.3),
            )[
                :count
            ]
            for piece in bag(x, y, z)
        ),
        turn=-18, tilt=18,
    )


def trial(*shapes):
    return Thing(
        *shapes,
        sparkle(-0.95, 1.0, z=0.5, size=0.24, colour='#fff4b0'),
        sparkle(1.0, 0.7, z=0.5, size=0.3, colour='#fff4b0'),
        turn=-16, tilt=16, size=256,
    )


PICTURES = {
    'Summon/plain': lambda: gate(STONE, ('#8cc8ff', '#3a6ae0')),
    'Summon/great': lambda: gate(GOLD, ('#e0a0ff', '#7a30d8'), *placed(crown(), 0, 1.66, 0, size=0.42)),
    'Summon/friendship': lambda: gate(
        Material('#ffd0dc', '#d88ca8', gloss=0.1), ('#ffc0d0', '#f0608c'), *placed([full_heart()], 0, 1.5, 0.1, size=0.36)
    ),
    'Summon/energy': alone(orb, ('#8ce8ff', '#3a50e0')),
    'Arena/champion': champion,
    'Arena/champion_closed': lambda: dull(champion()),
    'Arena/crystal': crystal_arena,
    'Arena/crystal_closed': lambda: dull(crystal_arena()),
    'Arena/team': team_arena,
    'Arena/team_closed': lambda: dull(team_arena()),
    'TeamArena/no_team': lambda: Thing(*party(), *placed(flag_on_pole(), 0.2, 0.9, -0.5, size=0.7), turn=0, tilt=8),
    'Tower/door': tower_door,
    'Dungeon/gate': dungeon_gate,
    'Dungeon/stairs': stairs,
    'Dungeon/torch': torch,
    'Island/boss': alone(dragon, size=256),
    'Island/boss_beaten': lambda: dull(Thing(*dragon(), turn=-24, tilt=10, size=256)),
    'Activity/gold_trial': lambda: trial(
        *gold_bag(), lying(0.86, 0.7, y=-0.74), lying(-0.9, 0.6, y=-0.74, tip=6), lying(0.3, 1.1, y=-0.74, tip=4)
    ),
    'Activity/exp_trial': lambda: trial(
        *(piece.turn(-90).at(0, -0.62, 0) for piece in book(Material('#5cc06a', '#2c8a46', gloss=0.15))),
        *(piece.turn(-90).turn(0, 24).at(0.05, -0.02, 0) for piece in book(Material('#f0524a', '#b02a34', gloss=0.15))),
        *(
            piece.size(0.9).turn(-20, 12).at(0, 1.1, 0)
            for piece in book(
                Material('#4c8cf0', '#2450b4', gloss=0.15), plate(star(5, 0.46, 0.21), 0.1, GOLD, rise=0.05, bevel=0.02)
            )
        ),
    ),
    'Activity/grade_trial': lambda: trial(*grade_stone().shapes),
    **{f'Guild/mill_{level}': lambda level=level: grown_mill(level) for level in range(1, 9)},
    **{f'Guild/mill_task_{count}': lambda count=count: flour(count) for count in range(1, 8)},
}
