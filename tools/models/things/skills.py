"""Icons of skills and of their effects."""
from things.buildings import rocks
from things.buttons import ON_BLUE, ON_BROWN, ON_GREEN, ON_RED, ON_VIOLET
from things.creatures import rose
from things.equipment import SETS, boot, feather, horn, mail, sword
from things.money import PICTURES as MONEY
from things.parts import *
from things.potions import fist, wind
from things.signs import bolt_of_ice, eye
from things.tools import *

ICY = ('#a8e4ff', '#3c7cc4')
NIGHT = ('#6a5ca8', '#2a2258')


def drop(colours=('#a8e8ff', '#2c7ce0')):
    return [
        turned(
            [(-0.9, 0.1), (-0.8, 0.42), (-0.4, 0.68), (0.0, 0.6), (0.45, 0.3), (1.0, 0)],
            Material(*colours, gloss=0.95), sides=16, steps=3,
        ),
        sparkle(0.3, -0.1, z=0.7, size=0.22),
    ]


def wave():
    """A wave that breaks to the right."""
    foam, sea = Material('#ffffff', '#c0ecff', gloss=0.3), Material('#7cd0ff', '#2468d0', gloss=0.7)
    crest = [(-1.0, -0.7, 0), (-0.7, 0.1, 0), (-0.1, 0.66, 0), (0.52, 0.5, 0), (0.6, 0.06, 0), (0.3, 0.0, 0)]
    return [
        tube(crest, [(0.5, 0.4), (0.44, 0.4), (0.32, 0.36), (0.22, 0.3), (0.13, 0.22), 0.02], sea, sides=10, steps=4),
        box(2.1, 0.5, 0.7, sea, bevel=0.2).at(0.05, -0.72, 0),
        *(
            ball(r, foam, cells=3).at(x, y, 0.16)
            for x, y, r in ((0.5, 0.72, 0.17), (0.74, 0.42, 0.15), (0.2, 0.86, 0.13), (0.72, 0.1, 0.11))
        ),
    ]


def drawn_bow():
    around = np.radians(np.linspace(-78, 78, 11))
    bow = [
        tube(
            [(0.95 * np.cos(a) - 0.35, 0.95 * np.sin(a), 0) for a in around],
            [0.05, *[0.1] * 9, 0.05], Material('#e8a860', '#9a5c2c', gloss=0.3),
        ),
        tube([(-0.15, -0.92, 0), (-0.72, 0, 0), (-0.15, 0.92, 0)], [0.025] * 3, '#fff6dc', sides=5),
        tube([(0.5, -0.14, 0), (0.6, 0, 0), (0.5, 0.14, 0)], [0.13] * 3, CLOTH_RED),
    ]
    arrow = [
        tube([(-0.72, 0, 0.08), (0.95, 0, 0.08)], [0.05, 0.05], WOOD, sides=6),
        cutout([(0.9, 0.2), (1.35, 0), (0.9, -0.2)], 0.14, STEEL).at(0, 0, 0.08),
        *(
            plate([(-0.8, 0), (-0.4, 0), (-0.55, s * 0.2), (-0.95, s * 0.2)], 0.06, CLOTH_BLUE, bevel=0.01).at(0, 0, 0.08)
            for s in (-1, 1)
        ),
    ]
    return [piece.turn(0, 0, 40) for piece in bow + arrow]


def claw_marks():
    return [
        tube(
            [(x - 0.3, 0.9, 0), (x, 0.1, 0.12), (x + 0.3, -0.9, 0)],
            [0.02, (0.17, 0.1), 0.02], Material('#fff4e0', '#ffb070', gloss=0.3), steps=4,
        )
        for x in (-0.55, 0, 0.55)
    ]


def rainbow():
    around = np.radians(np.arange(0, 181, 15))
    return (
        [
            tube([(r * np.cos(a), r * np.sin(a) - 0.45, 0) for a in around], [0.085] * 13, Material(colour, colour, gloss=0.3))
            for r, colour in ((1.0, '#f0524a'), (0.84, '#ffb040'), (0.68, '#ffe860'), (0.52, '#5cc860'), (0.36, '#4c8ef0'))
        ]
        + placed(cloud(), -0.72, -0.48, 0.2, size=0.42)
        + placed(cloud(), 0.72, -0.48, 0.2, size=0.42)
    )


def moon():
    return [
        crescent(Material('#fff4c0', '#f0c060', gloss=0.4, metal=0.5), radius=0.72, thick=0.3).at(-0.1),
        sparkle(0.4, 0.3, z=0.2, size=0.26),
        sparkle(0.62, -0.25, z=0.2, size=0.18),
    ]


def shell():
    """An empty snail shell."""
    horny = Material('#ffd8a0', '#b8703c', gloss=0.5)
    turns = np.radians(np.arange(0, 800, 36))
    return [
        tube(
            [
                ((0.12 + 0.62 * i / 22) * np.cos(a), (0.12 + 0.62 * i / 22) * np.sin(a), 0.3 - 0.3 * i / 22)
                for i, a in enumerate(turns)
            ],
            [0.1 + 0.2 * i / 22 for i in range(23)],
            horny, sides=10,
        )
    ]


def wings():
    """Wings with four feathers on each side."""
    white = Material('#ffffff', '#a8c4f0', gloss=0.3)
    right = [
        tube(
            [(0.08, -0.3 + 0.14 * i, 0), (0.55, 0.06 + 0.22 * i, 0.04 * i), (1.1 - 0.1 * i, -0.1 + 0.34 * i, 0)],
            [(0.06, 0.04), (0.17, 0.05), (0.05, 0.02)],
            white, steps=4,
        )
        for i in range(4)
    ]
    return right + [one.mirrored() for one in right]


def angel():
    return wings() + [
        ring(0.5, 0.085, Material('#fff0a0', '#ffb830', gloss=0.4, metal=0.4), sides=28).turn(26).at(0, 1.12, 0.1).shining(0.4)
    ]


def bricks():
    return [
        box(w, 0.42, 0.6, Material('#f0906a', '#a84c38', gloss=0.1), bevel=0.05).at(x, y, 0)
        for y, row in (
            (-0.5, ((-0.5, 0.94), (0.5, 0.94))), (0, ((-0.75, 0.44), (0, 0.94), (0.75, 0.44))), (0.5, ((-0.5, 0.94), (0.5, 0.94)))
        )
        for x, w in row
    ]


def burst():
    return [
        plate(star(9, 1.0, 0.52), 0.16, Material('#ffd860', '#f0602a', gloss=0.3), rise=0.05, bevel=0.03),
        plate(star(9, 0.6, 0.3), 0.16, '#fff8d0', rise=0.05, bevel=0.03).turn(0, 0, 20).at(0, 0, 0.14),
    ]


def storm():
    return placed(cloud(), 0, 0.36, 0.1, size=0.95) + [
        plate(bolt(0.62), 0.2, Material('#fff08a', '#ffb01c', gloss=0.3), rise=0.05, bevel=0.04).shining(0.4).at(x, y, 0)
        for x, y in ((-0.36, -0.5), (0.34, -0.42))
    ]


def steam():
    """Cogs with steam."""
    return placed(gear(BRONZE), -0.2, -0.25, 0, size=0.78) + placed(cloud(), 0.4, 0.62, 0.3, size=0.6)


def muzzled():
    """A speech bubble with a cross, for silenced heroes."""
    return bubble(dots=('#8890a8',) * 3) + [piece.size(0.62).at(0, 0.12, 0.45) for piece in cross()]


def hit():
    """The centre of a target with an arrow. The arrow is short, as the target would otherwise be too small on its button."""
    return [piece.size(1, 1, 0.3) for piece in target()]


def palm(skin=Material('#ffe0c0', '#e8a878')):
    """A raised hand."""
    return [
        box(0.95, 0.9, 0.3, skin, bevel=0.14).at(0, -0.35, 0),
        *(
            tube([(x * 0.8, 0, 0), (x, h, 0.02)], [0.13, 0.115], skin, sides=10)
            for x, h in ((-0.42, 0.6), (-0.14, 0.82), (0.14, 0.8), (0.44, 0.55))
        ),
        tube([(0.3, -0.6, 0.04), (0.66, -0.3, 0.06), (0.82, 0.02, 0.06)], [0.16, 0.14, 0.12], skin, sides=10, steps=3),
        turned([(-1.08, 0.42, 0.24), (-0.8, 0.44, 0.26)], CLOTH_BLUE, sides=12),
    ]


def of(made):
    """Returns the shapes of another icon."""
    return made().shapes


FIRE = lambda: flame()
DARK_FIRE = lambda: flame(outer=('#b070ff', '#4a1ca0'), inner=('#ffd0ff', '#d050e0'))
BLOWN = lambda: placed(
    of(lambda: boot(SETS['sunfire'])), 0.2, -0.6, 0, turn=52, size=0.9
) + placed(wind(), -0.85, -0.3, 0.1, size=0.7)
HEART = lambda: [full_heart()]
STAR = lambda: [full_star()]
CURE = lambda: [
    full_heart('#a0ffb0', '#28a04c'),
    bar(0.8, 0.24, y=0.06, material=WHITE).at(0, 0, 0.36),
    bar(0.24, 0.8, y=0.06, material=WHITE).at(0, 0, 0.36),
]
RAGE = lambda: fist(Material('#ff9a80', '#d03c34', gloss=0.2)) + [piece.at(0.9, 0.9, 0.4) for piece in placed(burst(), size=0.4)]
STRUCK = lambda: placed(burst(), 0, 0, -0.5, size=1.3) + fist()

SKILLS = {
    'angel': (ON_BLUE, alone(angel, turn=0)),
    'arrow': (ON_GREEN, alone(drawn_bow, turn=0, tilt=0)),
    'block': (ON_RED, alone(palm, turn=0, tilt=0)),
    'book': (ON_BROWN, MONEY['ItemIcon/hero_exp']),
    'boots': (ON_GREEN, lambda: boot(SETS['steel'])),
    'charge': (ON_VIOLET, alone(BLOWN, turn=0, tilt=12)),
    'claw': (ON_RED, alone(claw_marks, turn=0, tilt=0)),
    'cogs': (ON_BROWN, alone(gear)),
    'eye': (ON_BLUE, alone(eye, turn=0)),
    'feather': (ON_VIOLET, feather),
    'fire': (ON_RED, alone(FIRE)),
    'flower': (ON_GREEN, alone(rose, turn=0)),
    'frost': (ICY, alone(bolt_of_ice, turn=0, tilt=0)),
    'guild_1': (ON_RED, alone(HEART)),
    'guild_2': (ON_RED, alone(crossed, turn=0, tilt=0)),
    'guild_3': (ON_BLUE, alone(lambda: shield_of(CLOTH_BLUE, rim=GOLD))),
    'guild_4': (ON_GREEN, lambda: boot(SETS['moonlight'])),
    'guild_5': (ON_BROWN, alone(hit, turn=0, tilt=0)),
    'guild_6': (ON_VIOLET, alone(burst, turn=0, tilt=0)),
    'guild_7': (ON_BROWN, alone(palm, turn=0, tilt=0)),
    'guild_8': (ON_GREEN, alone(bricks)),
    'heal': (ON_GREEN, alone(CURE)),
    'heart': (ON_VIOLET, alone(HEART)),
    'horn': (ON_BROWN, horn),
    'knife': (ON_RED, lambda: sword(SETS['iron'])),
    'moon': (NIGHT, alone(moon, turn=0, tilt=0)),
    'night_eye': (NIGHT, alone(lambda: placed(eye(), 0, -0.2) + placed(moon(), 0.5, 0.72, 0.2, size=0.4), turn=0)),
    'owl_gaze': (
        ON_BROWN,
        alone(
            lambda: placed(eye(), -0.56, 0, 0, size=0.56)
            + placed(eye(), 0.56, 0, 0, size=0.56)
            + [tube([(0, 0, 0.2), (0, -0.5, 0.3)], [0.16, 0.0], Material('#ffc850', '#f08a20', gloss=0.3), sides=6)],
            turn=0,
        ),
    ),
    'rage': (ON_RED, alone(RAGE)),
    'rainbow': (ON_BLUE, alone(rainbow, turn=0, tilt=0)),
    'rock': (ON_BROWN, alone(lambda: list(rocks()), tilt=14)),
    'shadow_fire': (NIGHT, alone(DARK_FIRE)),
    'sharpness': (ON_BLUE, lambda: sword(SETS['steel'])),
    'shell': (ON_BLUE, alone(shell, turn=0)),
    'shield': (ON_VIOLET, alone(lambda: shield_of(CLOTH_RED, rim=SILVER))),
    'star': (ON_BLUE, alone(STAR)),
    'strike': (ON_RED, alone(STRUCK)),
    'target': (ON_GREEN, alone(hit, turn=0, tilt=0)),
    'toughness': (ON_BROWN, lambda: mail(SETS['steel'])),
    'water': (ON_BLUE, alone(drop)),
    'wave': (ON_GREEN, alone(wave, turn=0)),
    'wings': (ON_VIOLET, alone(wings, turn=0)),
}
BUFFS = {
    'attack_up': (ON_RED, alone(lambda: changed(crossed()), turn=0, tilt=0)),
    'chenmo': (ON_BROWN, alone(muzzled, turn=0)),
    'health_up': (ON_VIOLET, alone(lambda: changed(HEART()), turn=0)),
    'power_gained': (ON_GREEN, alone(lambda: changed(fist()), turn=0)),
    'power_lost': (ON_VIOLET, alone(lambda: changed(fist(), False), turn=0)),
    'stun': (NIGHT, alone(lambda: STAR() + [sparkle(0.9, 0.7), sparkle(-0.9, 0.5)])),
}
# Strengths of the heroes that main tasks promise as rewards
TALENTS = {
    'beasts': (ON_GREEN, alone(claw_marks, turn=0, tilt=0)),
    'flames': (ON_RED, alone(FIRE)),
    'healer': (ON_GREEN, alone(CURE)),
    'horn': (ON_BROWN, horn),
    'iron': (ON_BROWN, lambda: mail(SETS['steel'])),
    'steam': (ON_BLUE, alone(steam)),
    'storm': (NIGHT, alone(storm, turn=0)),
    'swift': (ON_VIOLET, alone(BLOWN, turn=0, tilt=12)),
}
PICTURES = {
    f'{folder}/{name}': lambda sign=sign, size=size: button(sign[0], sign[1](), pixels=size)
    for folder, signs, size in (('SkillIcon', SKILLS, 128), ('BuffIcon', BUFFS, 128), ('KVUI/MainTask/ch', TALENTS, 144))
    for name, sign in signs.items()
}
