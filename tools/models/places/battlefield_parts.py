"""The parts that all battlefields share: the ground with an even area for the fighters, and objects around it.

Battlefields are rendered with the camera of the battle's scene, which shows the image at a distance of 25, with a width of 48.9
and a height of 22. This camera looks down and does not see the horizon. So each battlefield is on high ground, with land falling
away into the haze.
"""
import numpy as np

from places import land
from places.land import FIFTH, blended, dice, smooth, waves
from places.world import Place
from shapes import tube


def rim(x, z):
    """Returns 0 in the area of the fighters, and 1 outside."""
    return smooth(np.maximum(np.abs(x) / 1.5, np.abs(z - 0.8) * 1.15), 6.4, 10.5)


def field(rough, colour, rise=0.9, fall=46, *, haze, **look):
    """Returns a battlefield without objects: even ground for the fighters, with a rough rim behind and beside them.

    rough: a function for the hills of the rim. colour: of the ground, see soil(). rise: height of the rim. fall: how deep the
    land behind falls, where only haze is visible. look: other arguments of Place.
    """
    edge = waves(seed=2, size=16)

    def height(x, z):
        return rim(x, z) * rise * (1 + 0.8 * rough(x, z)) - fall * smooth(z + 2.2 * edge(x, 0) - 0.006 * x * x, 14.5, 40)

    place = Place(
        eye=(0, 5.5, -11), tilt=22, angle=2 * np.degrees(np.arctan(11 / 25)), ground=height, haze=haze, back=(haze[0], haze[0]),
        **({'sun': (46, 40), 'bright': 2.5} | look),
    )
    place.put(land.ground(height, colour, left=-34, right=34, near=-9, far=22, cell=0.3))
    place.put(land.ground(height, colour, left=-300, right=300, near=21, far=420, cell=5))
    return place


def sow(place, kinds, count, seed, size=(1, 2), left=24, near=8, far=15.5, gap=1.0):
    """Scatters objects, but not in the area of the fighters or in front of it. gap: above 1, the objects are further apart."""
    random = dice(seed)
    taken = []
    for _ in range(count * 12):
        x, z, wide = random.uniform(-left, left), random.uniform(near, far), random.uniform(*size)
        if abs(x) < 11.5 and z < 8:
            continue
        if any(np.hypot(x - a, z - b) < gap * (wide + other) / 2 for a, b, other in taken):
            continue
        taken.append((x, z, wide))
        place.put(kinds[random.integers(len(kinds))], (x, place.ground(x, z) - 0.05, z), turn=random.uniform(0, 360), size=wide)
        if len(taken) == count:
            return


def tufts(place, colours, count, seed, size=(0.16, 0.32)):
    """Scatters grass and flowers, with fewer in the area of the fighters."""
    random = dice(seed)

    def blade(angle, colour):
        x, z = np.cos(angle), np.sin(angle)
        path = [(0, 0, 0), (0.25 * x, 0.7, 0.25 * z), (0.5 * x, 1, 0.5 * z)]
        return tube(path, [(0.12, 0.05), (0.09, 0.04), 0], colour, sides=4)

    kinds = [[blade(angle + i, colours[i % len(colours)]) for angle in np.arange(5) * FIFTH] for i in range(4)]
    for _ in range(count):
        x, z = random.uniform(-20, 20), random.uniform(-6.5, 14)
        if rim(x, z) > 0 or random.random() < 0.12:
            kind = kinds[random.integers(4)]
            place.put(kind, (x, place.ground(x, z), z), turn=random.uniform(0, 360), size=random.uniform(*size))


def soil(light, dark, worn, seed=3):
    """A ground with soft patches in two colours. worn: the colours of the trodden area."""
    patches = waves(seed, size=9)
    small = waves(seed=seed + 1, size=2.2)

    def colour(x, y, z):
        shade = blended(dark, light, 0.5 + 0.42 * patches(x, z) + 0.2 * small(x, z))
        path = 1 - np.hypot(x / 9.2, (z - 0.6) / 5.0) + 0.1 * patches(x * 1.5, z * 1.5) + 0.07 * small(x, z)
        trodden = blended(worn[1], worn[0], 0.5 + 0.35 * small(x * 0.8, z) + 0.25 * patches(x * 2, z * 2))
        return shade + (trodden - shade) * smooth(path, 0, 0.09)[:, None]

    return colour
