"""Parts that many icons share: raised signs, cut stones, coins and flames."""
from shapes import *
from studio import Thing, seen
from things.materials import *


def icon_view(turn=0, tilt=0, roll=0):
    """Decorates a function that returns shapes. Sets the view for an icon that only shows these shapes."""

    def mark(make):
        make.view = {'turn': turn, 'tilt': tilt, 'roll': roll}
        return make

    return mark


def alone(make, *arguments, **more):
    """Returns an entry for PICTURES that shows the shapes made by `make`. Accepts the arguments of `make` and of Thing."""
    view = {key: more.pop(key) for key in ('turn', 'tilt', 'roll', 'size') if key in more}
    return lambda: Thing(*make(*arguments, **more), **{**getattr(make, 'view', {'turn': -12, 'tilt': 6}), **view})


def faceted(shape, *shades, gloss=0.5):
    """Gives each flat side one of the colours, as in cut stones."""
    corners = shape.points[shape.faces]
    across = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    planes = np.round(across / (np.linalg.norm(across, axis=1)[:, None] + 1e-9), 1)
    kinds = np.unique(planes, axis=0, return_inverse=True)[1].reshape(-1)
    cut = Shape(corners.reshape(-1, 3), np.arange(len(corners) * 3).reshape(-1, 3), edge=1)
    order = np.random.default_rng(5).permutation(kinds.max() + 1)
    cut.colours = np.repeat(np.array([rgb(shades[i % len(shades)]) for i in order[kinds]]), 3, 0)
    cut.shine = np.tile((gloss, 0.25), (len(cut.points), 1))
    return cut


def stone(shades, width=0.9, height=1.35, sides=6, shoulder=0.68, top=0.0, **more):
    """A crystal standing on its tip."""
    return faceted(
        turned([(0, 0), (height * 0.3, width * 0.46), (height * shoulder, width * 0.5), (height, top)], '#ffffff', sides, edge=1),
        *shades, **more
    )


# Colours of cut stones
BLUES = ('#7fd4ff', '#3b9df0', '#a9e6ff', '#2a78d8')
REDS = ('#ff8a80', '#e8394a', '#ffb0a0', '#b81e3c')
GREENS = ('#8cf0a0', '#34b860', '#c0ffc8', '#1f8c4c')
VIOLETS = ('#d0a0ff', '#9050e8', '#e8ccff', '#6a34c0')
YELLOWS = ('#ffe680', '#f8b020', '#fff4b8', '#e08818')


def _triangles(outline):
    """Triangulates an outline by ear clipping. It must be counterclockwise and not cross itself."""

    def side(a, b, c):
        """Returns a value above 0 if c is to the left of the line from a to b."""
        return (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])

    def contains(triangle, point):
        a, b, c = triangle
        return side(a, b, point) >= 0 and side(b, c, point) >= 0 and side(c, a, point) >= 0

    left = list(range(len(outline)))
    faces = []
    while len(left) > 3:
        for i in range(len(left)):
            ear = [left[i - 1], left[i], left[(i + 1) % len(left)]]
            triangle = outline[ear]
            others = outline[[j for j in left if j not in ear]]
            if side(*triangle) > 1e-9 and not any(contains(triangle, point) for point in others):
                break
        faces.append(ear)
        left.remove(ear[1])
    return faces + [left]


def cutout(outline, thick, colour, bevel=0.03, edge=35):
    """A flat body like plate(), but also for concave outlines, such as letters, clouds and puzzle pieces."""
    outline = np.array(outline, float)
    count = len(outline)
    if np.cross(outline, np.roll(outline, -1, 0)).sum() < 0:
        outline = outline[::-1]
    along = np.roll(outline, -1, 0) - outline
    along /= np.linalg.norm(along, axis=1)[:, None]
    inward = np.stack([-along[:, 1], along[:, 0]], 1)
    corner = inward + np.roll(inward, 1, 0)
    inner = outline + corner * (bevel / np.maximum((corner * inward).sum(1), 0.35))[:, None]
    rings = [(inner, thick / 2), (outline, thick / 2 - bevel), (outline, bevel - thick / 2), (inner, -thick / 2)]
    cap = _triangles(outline)
    faces = cap + [[3 * count + i for i in reversed(face)] for face in cap]
    for ring in range(0, 3 * count, count):
        for i in range(count):
            j = (i + 1) % count
            faces.append((ring + i, ring + count + i, ring + count + j, ring + j))
    return Shape([(*point, z) for ring, z in rings for point in ring], faces, colour, edge)


def heart(size=1.0):
    """The outline of a heart."""
    outline = []
    for angle in np.linspace(0, 2 * np.pi, 22, endpoint=False) + 0.01:
        x = 16 * np.sin(angle) ** 3
        y = 13 * np.cos(angle) - 5 * np.cos(2 * angle) - 2 * np.cos(3 * angle) - np.cos(4 * angle) + 2.5
        outline.append((size * 0.06 * x, size * 0.06 * y))
    return outline


def full_heart(top='#ff7a90', bottom='#d82a50'):
    return plate(heart(), 0.5, Material(top, bottom, gloss=0.8), rise=0.14, bevel=0.2, edge=70)


def full_star(size=1.0):
    return plate(
        star(5, size, size * 0.47), 0.4 * size,
        Material('#fff0a0', '#ffb830', gloss=0.4, metal=0.4),
        rise=0.14 * size, bevel=0.06 * size,
    )


def bolt(size=1.0):
    """The outline of a flash of lightning."""
    return [
        (x * size, y * size)
        for x, y in ((0.2, 1), (-0.5, -0.12), (-0.06, -0.12), (-0.22, -1), (0.5, 0.2), (0.06, 0.2), (0.42, 1))
    ]


def shield(size=1.0):
    """The outline of a shield."""
    return [
        (x * size, y * size)
        for x, y in ((-0.75, 0.8), (0, 0.95), (0.75, 0.8), (0.74, 0.1), (0.48, -0.5), (0, -1), (-0.48, -0.5), (-0.74, 0.1))
    ]


def round_of(sides, radius):
    """The outline of a regular polygon."""
    angles = np.arange(sides) * 2 * np.pi / sides
    return [(radius * np.cos(a), radius * np.sin(a)) for a in angles]


def crescent(colour, radius=0.5, thick=0.2):
    angles = np.radians(np.linspace(40, 320, 13))
    return tube(
        [(radius * np.cos(a), radius * np.sin(a), 0) for a in angles],
        [(thick * np.sin(i * np.pi / 12) ** 0.8, thick * 0.6 * np.sin(i * np.pi / 12) ** 0.8) for i in range(13)],
        colour,
        side=(1, 0, 0.0),
    )


def clover(colour, size=1.0, stem=True):
    leaves = [
        plate(
            heart(size * 0.5), 0.16 * size, colour, rise=0.05 * size, bevel=0.04 * size
        ).at(0, 0.42 * size, 0).turn(0, 0, 45 + 90 * i)
        for i in range(4)
    ]
    return leaves + (
        [
            tube(
                [(0, 0, -0.02), (0.08 * size, -0.5 * size, 0), (0.3 * size, -0.95 * size, 0)],
                [0.05 * size, 0.05 * size, 0.06 * size], colour, sides=6, steps=3,
            )
        ]
        if stem
        else []
    )


def disc(material, mark=(), back=None, sides=30):
    """A disc that faces forwards, with a raised sign."""
    rim = turned(
        [(-0.13, 0.9), (-0.1, 1.0), (0.1, 1.0), (0.13, 0.9), (0.12, 0.8), (0.05, 0.76)],
        material, sides, ends=('flat', 'open'), edge=40,
    ).turn(90)
    ground = turned([(0.02, 0.77), (0.05, 0.76)], back or material, sides, edge=40).turn(90)
    return [rim, ground, *(piece.at(0, 0, 0.1) for piece in mark)]


def coin(material, *mark, back=None):
    return Thing(*disc(material, mark, back), turn=-30, tilt=10)


@icon_view(0, 6)
def flame(size=1.0, outer=('#ff9a2a', '#e8402a'), inner=('#fff2a0', '#ffc030')):
    """A flame that stands on y = 0."""
    tongues = [
        tube(
            [(x, 0.1, z), (x * 1.5, h * 0.35, z), (x * 0.9 + lean * 0.4, h * 0.7, z), (x + lean, h, z)],
            [(w * 0.7, w * 0.6), (w, w * 0.8), (w * 0.55, w * 0.45), 0],
            colour, steps=3,
        ).shining(0.9)
        for x, z, w, h, lean, colour in (
            (0, 0, 0.36, 1.3, 0.1, outer), (-0.26, 0.02, 0.22, 0.85, -0.12, outer), (0.27, 0.02, 0.2, 0.75, 0.12, outer),
            (0.02, 0.24, 0.2, 0.7, 0.04, inner),
        )
    ]
    return [tongue.size(size) for tongue in tongues]


def puzzle(size=1.0):
    """The outline of a puzzle piece, with knobs at the top and on the right, and holes at the bottom and on the left."""
    side = [
        (-1, 0),
        (-0.22, 0),
        *((0.3 * np.cos(a), 0.24 + 0.3 * np.sin(a)) for a in np.radians(np.linspace(222, -42, 9))),
        (0.22, 0),
    ]
    outline = []
    for turn, out in ((0, 1), (90, -1), (180, -1), (270, 1)):
        a = np.radians(turn)
        way = side if out > 0 else [(x, -y) for x, y in side]
        outline += [
            (0.72 * size * (x * np.cos(a) - (1 + y) * np.sin(a)), 0.72 * size * (x * np.sin(a) + (1 + y) * np.cos(a)))
            for x, y in [(-x, y) for x, y in way]
        ]
    return outline


def sparkle(x, y, z=0.3, size=0.2, colour='#ffffff'):
    return plate(star(4, size, size * 0.22), 0.03, colour, bevel=0.005).at(x, y, z).shining()


def hole(across, deep, colour='#2a2030'):
    """The dark inside of an open container."""
    return turned([(-0.02, across, deep), (0, across, deep)], colour, sides=14)


def bar(width, height, x=0, y=0, material=GOLD, thick=0.12):
    """A bar of a raised sign."""
    return box(width, height, thick, material, bevel=0.025).at(x, y, 0)


def placed(pieces, x=0, y=0, z=0, turn=0, size=1.0):
    return [piece.copy().size(size).turn(0, turn).at(x, y, z) for piece in pieces]


def button(colours, thing, pixels=128):
    """A round button with an object on it."""
    bowl = [
        turned(
            [(-0.12, 0.9), (-0.1, 1.0), (0.04, 1.0), (0.1, 0.93), (0.02, 0.84), (-0.02, 0.84)],
            GOLD, sides=40, ends=('flat', 'open'), edge=50,
        ).turn(90),
        turned([(-0.03, 0.85), (-0.02, 0.85)], colours, sides=40).turn(90).shining(0.3),
    ]
    shapes = placed(seen(thing)[0], size=0.75)
    deep = -min(shape.points[:, 2].min() for shape in shapes)
    return Thing(*bowl, *placed(shapes, 0, 0, deep * 0.6 + 0.02), turn=0, tilt=0, size=pixels)


def light(colour, size=128):
    """A soft, round light without an object."""
    across = np.linspace(-1, 1, size)
    away = np.hypot(across, across[:, None]).clip(0, 1)
    return np.concatenate([np.tile(rgb(colour), (size, size, 1)), ((1 - away) ** 2 * (1 + away) * 0.9)[..., None]], 2)


@icon_view(0, 0)
def crossed(handle=GOLD):
    """Two swords."""
    blade = [
        tube([(0, -0.5, 0), (0, 0.8, 0), (0, 1.1, 0)], [(0.15, 0.05), (0.14, 0.05), 0], STEEL, sides=4, ends='flat', edge=20),
        tube([(-0.34, -0.52, 0), (0.34, -0.52, 0)], [0.075, 0.075], handle, sides=6),
        tube([(0, -0.9, 0), (0, -0.52, 0)], [0.065, 0.065], LEATHER, sides=6),
        ball(0.11, handle, cells=2).at(0, -0.95, 0),
    ]
    return [piece.copy().turn(0, 0, 42 * s).at(0, 0, 0.07 * s) for s in (-1, 1) for piece in blade]
