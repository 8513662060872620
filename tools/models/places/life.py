"""The moving objects in the town. The clips in Animation/City animate their parts."""
from figure import Figure
from places import houses
from places.houses import GOLD, STONE, WOOD
from shapes import Shape, ball, plate, tube, turned
from things.parts import placed

RED = ('#f85c50', '#c43040')


def banner():
    """A banner on a pole."""
    pole = [
        turned([(0, 0.16), (0.1, 0.14), (0.14, 0.06)], STONE, sides=8),
        tube([(0, 0, 0), (0, 3.1, 0)], [0.05, 0.04], WOOD, sides=7),
        ball(0.09, GOLD, cells=2).at(0, 3.16, 0),
        tube([(-0.5, 2.9, 0), (0.5, 2.9, 0)], [0.035, 0.035], GOLD, sides=6),
    ]
    return Figure('banner', cloth=(0, 2.9, 0)).add('torso', *pole).add('cloth', *placed(houses.banner(RED), 0, 2.9, 0, size=0.9))


def flag():
    """A flag whose cloth consists of five parts. Each is attached to the previous one."""
    made = Figure('flag', **{f'cloth {i}': (0.16 * i, 0.8, 0) for i in range(5)})
    made.add('torso', tube([(0, 0, 0), (0, 1.04, 0)], [0.03, 0.025], GOLD, sides=6), ball(0.05, GOLD, cells=2).at(0, 1.06, 0))
    for i in range(5):
        edges = ((0.16 * i, 0.22 - 0.025 * i), (0.16 * i + 0.162, 0.195 - 0.025 * i))
        made.add(f'cloth {i}', Shape([(x, 0.8 + s * y, 0) for x, y in edges for s in (-1, 1)], [(0, 2, 3, 1)], RED))
    return made


def bird():
    """A bird that faces forwards like the figures."""
    white = ('#ffffff', '#c8d4e8')
    wing = [(0, -0.16), (0.34, -0.14), (0.85, -0.3), (0.5, 0.08), (0.2, 0.16), (0, 0.12)]
    made = Figure('bird', left_wing=(-0.05, 0.05, 0), right_wing=(0.05, 0.05, 0))
    made.add(
        'torso',
        tube(
            [(0, 0, -0.45), (0, 0, -0.2), (0, 0.02, 0.1), (0, 0.08, 0.3)],
            [(0.1, 0.01), (0.07, 0.06), (0.1, 0.1), 0.07], white, sides=7, steps=3,
        ),
        tube([(0, 0.08, 0.34), (0, 0.06, 0.46)], [0.03, 0], '#f8a840', sides=5),
    )
    right = plate(wing, 0.03, white, bevel=0.01).turn(90).at(0.05, 0.05, 0)
    return made.add('right wing', right).add('left wing', right.mirrored())


PICTURES = {'Models/banner.glb': banner, 'Models/flag.glb': flag, 'Models/bird.glb': bird}
