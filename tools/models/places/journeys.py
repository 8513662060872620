"""Maps seen from above: roads with the stations of a window, and the player's island."""
from collections import namedtuple

import numpy as np

from places import houses, land, sights
from places.land import dice, smooth, waves
from places.world import Place
from shapes import smooth_curve, ball, rgb, turned
from things.buildings import palm, windmill
from things.lands import boat
from things.parts import placed

TREES = {
    'green': [land.tree(1), land.tree(2), land.pine(1)],
    'autumn': [land.tree(i, leaf=('#f0a850', '#c0643c')) for i in (1, 3)],
    'dark': [land.pine(i, colour=('#3c8c74', '#205860')) for i in (1, 2)],
    'snow': [land.pine(i, colour=('#4ca08c', '#2c6c70'), snow='#fafcff') for i in (1, 2)],
    'rock': [[land.rock(i)] for i in (1, 2, 3)],
    'ash': [[land.rock(i, colour=('#7c5468', '#4c3044'))] for i in (1, 2)],
}

# A part of a map. x: its centre on the canvas. light, dark: the colours of its ground. trees: a key of TREES.
Region = namedtuple('Region', 'x light dark trees density steepness')


def above(ground, size=(2400, 1440), tilt=52):
    """Returns a place that is seen from far above."""
    distance = 150
    down = np.radians(tilt)
    eye = (0, distance * np.sin(down), -distance * np.cos(down))
    return Place(eye=eye, tilt=tilt, angle=13, size=size, ground=ground, sun=(40, 55))


class Journey:
    """A road through several regions.

    way: points of the road. lands: the values of each Region, from left to right. lakes: (x, y, radius).
    sights: (x, y, shapes, width). All positions and sizes are on the canvas.
    """

    def __init__(self, way, lands, size=(2400, 1440), lakes=(), seed=5, sights=()):
        self.place = above(lambda x, z: 0 * x, size)
        self.scale = self.place.spot(100, 0)[0][0] / 100  # units of the landscape per canvas unit
        self.half_width = size[0] * 0.62 * self.scale
        self.depth = size[1] * 0.024
        self.seed = seed
        self.rough = waves(seed, size=24)
        self.fine = waves(seed=seed + 1, size=8)
        self.regions = [Region(*values) for values in lands]
        self.centres = np.array([region.x for region in self.regions]) * self.scale
        self.off_road = land.away_from(smooth_curve(np.array([self.flat_spot(x, y) for x, y in way]), 5))
        self.lakes = [(*self.flat_spot(x, y), radius * self.scale) for x, y, radius in lakes]
        self.sights = [(*self.flat_spot(x, y), width * self.scale) for x, y, _, width in sights]
        self.taken = []  # occupied areas: x, z and radius

        self.place.ground = self.height
        area = dict(left=-self.half_width, right=self.half_width, near=-self.depth, far=self.depth * 1.2)
        self.place.put(land.ground(self.height, self.colour, **area, cell=0.3, edge=24))
        self.place.put(land.water('#58bce8', **area, y=-0.35, wet=0.2))
        self.add_sights(sights)
        self.add_plants(int(4800 * size[0] * size[1] / 2.6e6))

    def flat_spot(self, x, y):
        """Returns the x and z of the point on the ground at these canvas coordinates."""
        return self.place.spot(x, y)[0][[0, 2]]

    def slope(self, x, z):
        """Returns 0 on the road and up to 1 away from it, averaged to be smooth between close bends. The ground below buildings
        is level."""
        around = [(0, 0)] + [(1.5 * np.sin(a), 1.5 * np.cos(a)) for a in np.arange(0, 6.2, np.pi / 4)]
        rise = np.mean([smooth(self.off_road(x + a, z + b), 1.6, 6) for a, b in around], 0)
        for a, b, width in self.sights:
            rise = rise * smooth(np.hypot(x - a, z - b), 0.9 * width, 2.2 * width)
        return rise

    def wet(self, x, z):
        """Returns 1 in lakes and 0 outside."""
        shore = 0.6 * self.fine(x, z)
        return np.max([smooth(-np.hypot((x - a) / 1.5, z - b) + shore, -r, -r + 1.4) for a, b, r in self.lakes], 0)

    def height(self, x, z):
        steepness = np.interp(x, self.centres, [region.steepness for region in self.regions])
        hills = self.slope(x, z) * steepness * (1 + self.rough(x, z) + 0.3 * self.fine(x, z))
        wet = self.wet(x, z)
        return hills * (1 - wet) - 0.8 * wet

    def colour(self, x, y, z):
        rough, fine = self.rough(x, z), self.fine(x, z)
        shifted = x + 4 * rough + 1.6 * fine  # gives the regions irregular borders

        def between(colours):
            """Mixes the colours of neighbouring regions."""
            return np.stack([np.interp(shifted, self.centres, [rgb(colour)[i] for colour in colours]) for i in range(3)], 1)

        light = between([region.light for region in self.regions])
        dark = between([region.dark for region in self.regions])
        ground = land.blended(dark, light, 0.5 + 0.35 * fine + 0.3 * rough)
        beach = land.blended(ground, '#f4e0b0', smooth(self.wet(x, z), 0.02, 0.3))
        road = smooth(-self.off_road(x, z) + 0.12 * self.fine(x * 3, z * 3), -0.86, -0.66)
        return land.blended(beach, '#f0d8a8', road)

    def add_sights(self, sights):
        for x, y, shapes, width in sights:
            where = self.place.spot(x, y)[0]
            size = width * self.scale
            self.taken.append((where[0], where[2] - 0.4 * size, size * 1.2))  # keeps the area in front of it free
            self.place.put(shapes, where - (0, 0.1, 0), size=size)

    def is_free(self, x, z):
        if self.off_road(x, z) < 2.5 or self.wet(x, z) > 0.01:
            return False
        return all(np.hypot(x - a, z - b) >= radius for a, b, radius in self.taken)

    def add_plants(self, tries):
        """Scatters the trees and rocks of each region."""
        random = dice(self.seed)
        for _ in range(tries):
            x, z = random.uniform(-self.half_width, self.half_width), random.uniform(-self.depth, self.depth * 1.2)
            region = self.regions[int(np.argmin(np.abs(self.centres - x - random.normal(0, 2))))]
            density = region.density * (0.25 + smooth(self.rough(x * 2, z * 2), -0.3, 0.5))
            if random.random() > density or not self.is_free(x, z):
                continue
            size = random.uniform(1.3, 2.2) * (0.5 if region.trees in ('rock', 'ash') else 1)
            self.taken.append((x, z, size * 0.42))
            kinds = TREES[region.trees]
            kind = kinds[random.integers(len(kinds))]
            self.place.put(kind, (x, self.height(x, z) - 0.05, z), turn=random.uniform(0, 360), size=size)


def village(seed=1):
    """A few houses around a square, two units wide."""
    return [
        part
        for i, (x, z, turn) in enumerate(((-0.6, 0.35, 20), (0.1, 0.6, 0), (0.7, 0.2, -24), (-0.5, -0.5, 14), (0.45, -0.55, -12)))
        for part in placed(houses.house(seed + i, high=0.62), x, 0, z, turn, size=0.52)
    ]


def camp():
    return (
        placed(houses.tent(), -0.3, 0, 0.1, turn=12)
        + placed(houses.tent(('#f86c58', '#c04048')), 0.4, 0, 0.2, turn=-20, size=0.8)
        + placed(houses.fire(), 0.1, 0, -0.35)
    )


def ruin():
    stone = ('#dcc4bc', '#9c8890')
    return [
        turned(
            [(0, 0.14), (0.05, 0.1), (h, 0.09), (h + 0.04, 0.13)], stone, sides=9, edge=30
        ).at(np.sin(a) * 0.6, 0, np.cos(a) * 0.6)
        for a, h in ((0, 0.9), (1, 0.5), (2.1, 0.8), (3.3, 0.3), (4.3, 0.7), (5.3, 0.9))
    ] + [turned([(0, 0.85), (0.04, 0.85)], stone, sides=16)]


def expedition():
    marks = [
        (-1260, -60), (-960, -90), (-784, 45), (-672, 157), (-560, 149), (-448, 26), (-336, -128), (-224, -209), (-112, -161),
        (0, -18), (112, 124), (224, 168), (336, 85), (448, -70), (560, -191), (672, -196), (784, -81), (960, 60), (1260, 120),
    ]
    lands = [
        (-1000, '#a0dc64', '#78bc50', 'green', 0.5, 0.8), (-560, '#98d460', '#68ac4c', 'green', 0.6, 1.3),
        (-180, '#d8c464', '#b0984c', 'autumn', 0.5, 1.5), (180, '#e0a468', '#b47850', 'autumn', 0.3, 2.2),
        (430, '#f4f8ff', '#d0dff0', 'snow', 0.5, 1.3), (720, '#f0f4fc', '#c4d0e4', 'snow', 0.35, 1.2),
        (1000, '#906878', '#6c4c60', 'ash', 0.35, 2.0),
    ]
    stands = (
        (-1010, 250, village(2), 140),
        (-560, -420, placed(windmill(), turn=180), 105),
        (-420, 330, camp(), 90),
        (40, -400, village(5), 140),
        (130, 390, ruin(), 90),
        (330, -330, houses.tower(), 130),
        (640, 180, camp(), 85),
        (720, -420, houses.tower(0.2, 0.8), 120),
        (1010, -260, sights.lair(), 130),
        (1090, 420, ruin(), 90),
    )
    return Journey(marks, lands, lakes=[(-250, 120, 105), (-900, -330, 120)], sights=stands).place


def campaign():
    marks = [
        (230, -110), (535, 90), (840, -60), (1145, 120), (1450, -90), (1755, 80), (2060, -130), (2365, 70), (2670, -70),
        (2975, 60),
    ]
    marks = [(-1700, -190)] + [(x - 1600, y - 110) for x, y in marks] + [(1700, 0)]  # below the signs of the chapters
    looks = (
        ('#a0dc64', '#78bc50', 'green', 0.35, 0.8), ('#a8d468', '#7cb454', 'green', 0.3, 0.8),
        ('#f8e8b8', '#d8d088', 'rock', 0.2, 0.5), ('#e8a868', '#b87850', 'autumn', 0.4, 2.4),
        ('#6cb058', '#3c8048', 'dark', 0.9, 1.4), ('#90d080', '#68b078', 'green', 0.3, 0.4),
        ('#ecd870', '#ccb050', 'autumn', 0.15, 0.6), ('#a4dc6c', '#74b450', 'green', 0.4, 1.0),
        ('#f6faff', '#d0dff0', 'snow', 0.6, 2.6), ('#b0a0a8', '#847484', 'ash', 0.4, 1.6),
    )
    lands = [(x - 1600, *look) for x, look in zip(range(230, 3000, 305), looks)]
    stands = (
        (-1500, 190, village(1), 100),
        (-1180, -420, placed(windmill(), turn=180), 110),
        (-1090, 330, village(4), 110),
        (-990, 20, houses.tower(), 120),
        (-380, -310, sights.dungeon(), 110),
        (-390, 375, village(7), 95),
        (-210, -330, sights.oracle_tree(), 90),
        (-60, 190, ruin(), 80),
        (425, 375, village(3), 95),
        (480, -400, placed(windmill(), turn=180), 120),
        (600, 260, placed(windmill(), turn=180), 100),
        (760, -330, village(6), 100),
        (900, 330, houses.tower(0.2, 0.8), 120),
        (1010, -400, camp(), 90),
        (1220, 340, houses.tower(), 120),
        (1280, -330, ruin(), 90),
        (1500, 300, sights.lair(), 120),
        (1450, -300, ruin(), 85),
    )
    lakes = [(-760, -330, 190), (-700, 330, 130), (120, 300, 115), (190, -260, 150), (40, -450, 120)]
    return Journey(marks, lands, (3200, 1440), lakes, seed=9, sights=stands).place


def island():
    """The player's island, with free ground in the middle for the window's buildings."""
    bays = waves(seed=3, size=30)

    def inland(x, z):
        """Returns a value above 0 on land."""
        return 1 - (np.abs(x / 27.5) ** 2.8 + np.abs((z - 0.6) / 16.5) ** 2.8) ** (1 / 2.8) + 0.05 * bays(x, z)

    def height(x, z):
        land_ = inland(x, z)
        return np.where(land_ > 0, 0.9 * smooth(land_, 0, 0.07) + 0.5 * smooth(land_, 0.08, 0.11), 8 * np.maximum(land_, -0.4))

    def colour(x, y, z):
        land_ = inland(x, z)
        patches = waves(seed=8, size=7)(x, z)
        grass = land.blended('#78c054', '#a0e068', 0.5 + 0.45 * patches)
        return land.blended(
            land.blended('#ffeec0', '#f0d49c', 0.5 + 0.5 * patches), grass, smooth(land_ + 0.012 * patches, 0.088, 0.104)
        )

    place = above(height, tilt=58)
    place.put(land.ground(height, colour, left=-36, right=36, near=-28, far=30, cell=0.28, edge=24))

    def sea(x, y, z):
        land_ = inland(x, z)
        foam = np.maximum(
            smooth(land_, -0.03, -0.006),
            0.6 * smooth(-np.abs(land_ + 0.085 + 0.012 * waves(seed=5, size=5)(x, z)), -0.008, -0.004),
        )
        return land.blended(land.blended('#2c88c4', '#58c8e4', smooth(land_, -0.32, -0.04)), '#f4ffff', foam)

    place.put(land.ground(lambda x, z: 0.12 + 0 * x, sea, left=-60, right=60, near=-40, far=46, cell=0.3, edge=60))
    random = dice(2)
    tall = palm()
    kinds = [tall, land.bush(1), [land.rock(2)], land.tree(2), tall]
    flowers = [
        [ball(0.1, colour, cells=1).at(x, 0.12, z) for x, z in ((0, 0), (0.3, 0.1), (-0.2, 0.24), (0.1, -0.28))]
        for colour in ('#fff4f0', '#ffe070', '#ffb0c8')
    ] + [[ball((0.3, 0.2, 0.3), ('#a8e070', '#68b04c'), cells=2)]]
    for _ in range(1500):
        x, z = random.uniform(-30, 30), random.uniform(-19, 20)
        coast = inland(x, z)
        kind = int(random.integers(5))
        turn = random.uniform(0, 360)
        if (0.045 < coast < 0.13 or (0.045 < coast < 0.2 and z > 11.5)) and random.random() < 0.14:
            place.put(
                kinds[kind],
                (x, height(x, z) - 0.05, z),
                turn,
                size=random.uniform(1.5, 2.1) if kinds[kind] is tall else random.uniform(0.8, 1.9),
            )
        elif coast > 0.13 and random.random() < 0.2:
            place.put(flowers[int(random.integers(4))], (x, height(x, z), z), turn, size=random.uniform(0.6, 1.2))
    for x, y, turn, size in ((-850, 360, 20, 1.5), (860, 350, -10, 1.4), (-700, -475, 160, 1.6), (1090, -420, 10, 1.6)):
        where = place.spot(x, y)[0]
        place.put(boat(), (where[0], 0.1, where[2]), turn, size=size * 1.6)
    return place


def isles():
    """The sea around the island. It is shallow where the window places other isles."""
    place = above(lambda x, z: 0 * x, tilt=58)
    marks = [(222, 235, 1), (582, 126, 1), (720, -50, 1), (582, -226, 1), (222, -335, 1)]
    marks = [(0, -165, 1.9)] + marks + [(-x, y, wide) for x, y, wide in marks]
    spots = [(*place.spot(x, y)[0][[0, 2]], 2.3 * wide) for x, y, wide in marks]
    slow, quick = waves(seed=4, size=16), waves(seed=5, size=4)

    def shore(x, z):
        """Returns 1 at an isle, and falls to 0 and below in the open sea."""
        return np.max(
            [1 - np.hypot(x - a, (z - b) * 1.1) / (3 * wide) for a, b, wide in spots], 0
        ) + 0.09 * slow(x, z) + 0.03 * quick(x, z)

    def sea(x, y, z):
        near = shore(x, z)
        ripple = quick(2.4 * x, 5 * z)
        deep = land.blended('#2078b8', '#2c90cc', 0.5 + 0.5 * slow(x, z))
        water = land.blended(land.blended(deep, '#50c4e0', smooth(near, 0, 0.55)), '#a8ecdc', smooth(near, 0.5, 0.78))
        foam = smooth(-np.abs(near - 0.52 + 0.03 * slow(3 * x, 3 * z)), -0.022, -0.008)
        return land.blended(water, '#f4ffff', np.maximum(0.75 * foam, 0.3 * smooth(ripple, 0.68, 0.84) * smooth(-near, -0.5, 0)))

    place.put(land.ground(lambda x, z: 0 * x, sea, left=-60, right=60, near=-40, far=46, cell=0.2, edge=60))
    random = dice(7)
    for _ in range(70):
        x, z = random.uniform(-32, 32), random.uniform(-20, 22)
        if 0.02 < shore(x, z) < 0.34:
            place.put(
                [land.rock(int(random.integers(1, 4)))], (x, -0.15, z), turn=random.uniform(0, 360), size=random.uniform(0.4, 1)
            )
    for x, y, turn, size in (
        (-420, 30, 30, 1.7), (420, -60, -150, 1.5), (-900, 330, 160, 1.6), (960, 260, 10, 1.5), (-930, -330, 70, 1.6)
    ):
        where = place.spot(x, y)[0]
        place.put(boat(), (where[0], 0, where[2]), turn, size=size * 1.3)
    return place


PICTURES = {
    'Map/expedition.jpg': lambda: (expedition(), {'share': 0.8}),
    'Map/campaign.jpg': lambda: (campaign(), {'share': 0.8}),
    'Map/island.jpg': lambda: (island(), {'share': 0.8}),
    'Map/isles.jpg': lambda: (isles(), {'share': 0.8}),
}
