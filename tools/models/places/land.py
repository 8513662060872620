"""Parts of landscapes: ground, water, rocks, trees, clouds and mountains."""
import numpy as np

from shapes import Shape, ball, joined, rgb, tube, turned

GRASS = ('#9ad85c', '#6cb84c')
LEAF = ('#8cd858', '#3f9a48')
PINE = ('#58b468', '#28704c')
BARK = ('#9c6c48', '#6c4630')
ROCK = ('#b4b8c8', '#84889c')
SNOW = '#f4f8ff'
SAND = ('#f8e4b4', '#e0c088')
EARTH = ('#c89c6c', '#a0744c')

# Parts of a full turn, in radians
THIRD = 2.0944
FIFTH = 1.26
SIXTH = 1.047
EIGHTH = 0.7854


def dice(seed):
    """Returns a random number generator."""
    return np.random.default_rng(seed)


def smooth(value, low, high):
    """Returns 0 below `low`, 1 above `high`, and a smooth transition between them."""
    share = np.clip((value - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def away_from(*ways):
    """Returns a function for the distance between a point and the nearest of these lines. A line is a list of (x, z)."""
    pieces = [(a, b - a) for way in ways for a, b in zip(np.array(way), np.array(way)[1:])]

    def at(x, z):
        near = np.full(np.shape(x), 1e9)
        for a, way in pieces:
            along = np.clip(((x - a[0]) * way[0] + (z - a[1]) * way[1]) / (way**2).sum(), 0, 1)
            near = np.minimum(near, np.hypot(x - a[0] - along * way[0], z - a[1] - along * way[1]))
        return near

    return at


def waves(seed, size, rough=3):
    """Returns a function for gentle hills with heights between about -1 and 1. size: distance between two hills."""
    random = dice(seed)
    parts = [(random.uniform(0, 2 * np.pi), random.uniform(0, 2 * np.pi), 1.9**i) for i in range(rough) for _ in range(3)]

    def at(x, z):
        return sum(
            np.sin((x * np.cos(way) + z * np.sin(way)) * 2 * np.pi * fine / size + start) / fine for way, start, fine in parts
        ) / 4

    return at


def ground(height, colour, left, right, near, far, cell, edge=0, seed=1):
    """A ground with the given functions for height and colour. Its vertices are moved randomly, so that the grid is not
    visible."""
    xs, zs = np.arange(left, right + cell, cell), np.arange(near, far + cell, cell)
    x, z = np.meshgrid(xs, zs)
    shake = dice(seed).uniform(-0.32, 0.32, (2, *x.shape)) * cell
    x, z = x + shake[0], z + shake[1]
    places = np.stack([x, height(x, z), z], -1).reshape(-1, 3)
    i = (np.arange(len(zs) - 1)[:, None] * len(xs) + np.arange(len(xs) - 1)).ravel()
    a = i
    b = i + 1
    c = i + len(xs) + 1
    d = i + len(xs)
    shape = Shape(places, [(0, 1, 2)])
    flip = (np.arange(len(a)) % 2)[:, None]
    shape.faces = np.concatenate(
        [
            np.where(flip, np.stack([a, b, c], 1), np.stack([a, b, d], 1)),
            np.where(flip, np.stack([a, c, d], 1), np.stack([b, c, d], 1)),
        ]
    )
    shape.edge = edge
    shape.colours = colour(*places.T)
    return shape


def blended(a, b, share):
    """Mixes two colours or rows of colours. `share` has a value for each row."""
    share = np.clip(share, 0, 1)[:, None]
    a, b = (rgb(one) if isinstance(one, str) else one for one in (a, b))
    return a * (1 - share) + b * share


def patched(dark, light, seed, size):
    """Returns a function for a ground with patches in two colours. size: distance between two patches."""
    patches = waves(seed, size)
    return lambda x, y, z: blended(dark, light, 0.5 + 0.5 * patches(x, z))


def water(colour, left, right, near, far, y=0.0, wet=0.35):
    shape = Shape([(left, y, near), (right, y, near), (right, y, far), (left, y, far)], [(0, 1, 2, 3)], colour)
    shape.wet = wet
    return shape


def edged(shape, edge):
    shape.edge = edge
    return shape


def lumpy(shape, share, seed, edge=30):
    shape.points = shape.points * (1 + dice(seed).uniform(-share, share, (len(shape.points), 1)))
    return edged(shape, edge)


def lathe(profile, colour, sides=24, edge=30):
    """A round body with a profile of (height, radius). Unlike with tubes, the profile may lead down again, as for bowls and
    rings."""
    angles = np.arange(sides) * 2 * np.pi / sides
    points = [(r * np.sin(a), y, r * np.cos(a)) for y, r in profile for a in angles]
    faces = [
        (i * sides + j, i * sides + (j + 1) % sides, (i + 1) * sides + (j + 1) % sides, (i + 1) * sides + j)
        for i in range(len(profile) - 1)
        for j in range(sides)
    ]
    return Shape(points, faces, colour, edge)


def rock(seed=1, colour=ROCK, edge=18):
    """A rock, about as wide as high, with its lower half in the ground."""
    return lumpy(
        ball((0.6, 0.5, 0.55), colour, cells=3), share=0.16, seed=seed, edge=edge
    ).turn(0, seed * 77).at(0, 0.12, 0).paint(colour)


def crystals(colour, sides=6, glow=0.0):
    """Three crystals on a common base."""
    return [
        turned([(0, 0.3), (0.7, 0.28), (1.6, 0)], colour, sides, edge=10).turn(0, 0, lean).size(size).shining(glow)
        for lean, size in ((0, 1), (26, 0.7), (-28, 0.6))
    ]


def tree(seed=1, leaf=LEAF, edge=30):
    """A tree, one unit high."""
    random = dice(seed)
    crown = [
        lumpy(ball((r, r * 0.86, r), leaf, cells=3), share=0.07, seed=seed + i, edge=edge).at(x, y, z)
        for i, (x, y, z, r) in enumerate(
            [(0, 0.68, 0, 0.32)]
            + [(0.2 * np.sin(a), 0.52 + random.uniform(0, 0.08), 0.2 * np.cos(a), 0.22) for a in np.arange(3) * 2.1 + seed]
        )
    ]
    return [
        tube([(0, -0.05, 0), (0.02, 0.2, 0), (0, 0.5, 0)], [0.07, 0.05, 0.04], BARK, sides=6)
    ] + [part.paint(leaf) for part in crown]


def pine(seed=1, colour=PINE, snow=None):
    tiers = [
        lumpy(turned([(y, r), (y + h, 0)], colour, sides=8, edge=30), share=0.03, seed=seed + i)
        for i, (y, r, h) in enumerate(((0.14, 0.3, 0.42), (0.36, 0.24, 0.36), (0.58, 0.17, 0.42)))
    ]
    if snow:
        tiers += [
            turned([(y + h * 0.36, r * 0.7), (y + h * 1.03, 0)], snow, sides=8, edge=30)
            for y, r, h in ((0.14, 0.3, 0.42), (0.36, 0.24, 0.36), (0.58, 0.17, 0.42))
        ]
    return [turned([(-0.05, 0.05), (0.2, 0.045)], BARK, sides=6)] + tiers


def bush(seed=1, leaf=LEAF):
    return [
        lumpy(ball((r, r * 0.8, r), leaf, cells=2), share=0.08, seed=seed + i).at(x, r * 0.5, z)
        for i, (x, z, r) in enumerate(((0, 0, 0.4), (0.36, 0.1, 0.28), (-0.34, 0.05, 0.3)))
    ]


def mountain(seed=1, colour=ROCK, snow=SNOW, from_height=0.55, cells=22):
    """A mountain with snow on its top, one unit high and about two wide."""
    rough = waves(seed, size=0.9, rough=4)

    def height(x, z):
        far = np.hypot(x, z * 1.2)
        return np.clip(1 - far, 0, 1) ** 1.15 * (
            1 + 0.35 * rough(x, z)
        ) + 0.1 * np.clip(1 - far, 0, 1) * rough(x * 2.5, z * 2.5) - 0.05

    def shade(x, y, z):
        base = blended(colour[1], colour[0], y / 0.6)
        return np.where((y + 0.1 * rough(x * 2, z * 2) > from_height)[:, None], rgb(snow), base) if snow else base

    return ground(height, shade, left=-1.05, right=1.05, near=-0.9, far=0.9, cell=2 / cells, seed=seed)


def cloud(seed=1, colour=('#ffffff', '#e4ecf8')):
    random = dice(seed)
    parts = [
        ball((r * 1.25, r, r), colour).at(x, r * 0.55, 0)
        for x, r in zip(np.linspace(-1, 1, 6), random.uniform(0.25, 0.5, 6) * (0.6, 1, 1.2, 1.1, 0.9, 0.5))
    ]
    for part in parts:
        part.points[:, 1] = np.maximum(part.points[:, 1], -0.02)
    return [joined(*parts).paint(colour).shining(0.35)]
