"""The town of Dawn with its castle, as three layers."""
import numpy as np

from places import houses, land, sights
from places.land import smooth
from places.world import Place

# Position of each building's button on the canvas, and canvas units per unit of the building.
SIGHTS = {
    'lair': (-615, 190, 150), 'high_tower': (-312, 138, 150), 'castle': (-8, 92, 158), 'expedition': (300, 150, 165),
    'isle': (618, 200, 180), 'oracle_tree': (-572, -34, 158), 'arena': (-290, -26, 180), 'summon': (0, -54, 170),
    'guild': (284, -30, 180), 'lucky_wheel': (572, -24, 172), 'dungeon': (-574, -206, 152), 'tavern': (-288, -250, 172),
    'market': (2, -268, 186), 'challenges': (292, -246, 164), 'stable': (574, -230, 176),
}
ROADS = (
    [(0, -760), (0, -330), (4, -285), (10, -170), (0, -100), (-20, 10), (-30, 80)],
    [(-1700, -330), (-1000, -300), (-574, -246), (-288, -290), (2, -305), (292, -286), (574, -266), (1000, -300), (1700, -340)],
    [(-1700, -90), (-900, -60), (-560, -62), (-290, -72), (0, -96), (272, -74), (560, -62), (900, -50), (1700, -110)],
    [(-290, -72), (-430, 40), (-330, 120), (-480, 165), (-615, 175)], [(272, -74), (400, 30), (340, 90), (288, 130)],
)
SEA = 13.0  # height of the sea
MARKET = 16.1  # distance of the market
HAZE = '#cfe4f4'


def hillside(x, z):
    """Returns the height of the land. It rises from the market to the castle, and ends at the sea on the right."""
    rough = land.waves(seed=5, size=34)(x, z)
    height = 0.33 * np.clip(z, -30, 88) + 0.9 * rough * smooth(z, 10, 40)
    hills = 9 * smooth(-x, 22, 60) * smooth(z, 50, 90) + 3 * smooth(z, 60, 85)
    coast = smooth(x + 4 * rough - 0.12 * (z - 50), 27, 37) * smooth(z + 4 * rough, 50, 60)
    beyond = smooth(z, 95, 128) * 50
    return (height + hills) * (1 - coast) + (SEA - 6) * coast - beyond


def terraced(height, pads):
    """Returns the height of the land with level ground below the buildings."""
    pads = np.array(pads)

    def at(x, z):
        x, z = np.asarray(x, float), np.asarray(z, float)
        result = height(x, z)
        for px, py, pz, radius in pads:
            result = result + (py - result) * smooth(-np.hypot(x - px, z - pz), -radius * 1.35, -radius * 0.95)
        return result

    return at


class Town:
    """Places the buildings with buttons, then houses along the roads and woods between them. These must not hide the
    buildings."""

    def __init__(self):
        self.place = Place(eye=(0, 34, -70), tilt=9.3, angle=30, size=(3200, 1440), sun=(44, 52), haze=(HAZE, 620))
        self.place.ground = lambda x, z: np.where(z > 46, np.maximum(hillside(x, z), SEA), hillside(x, z))
        self.random = land.dice(12)
        self.off_road = land.away_from(*([self.place.spot(*point)[0][[0, 2]] for point in road] for road in ROADS))
        self.taken = []  # occupied areas on the canvas: centre of the base, half the width, height
        self.pads = []
        self.standing = []

    def sights(self):
        """Adds the buildings with buttons, and the fountain of the market."""
        where, far = self.place.spot(2, -372)
        self.taken.append((2, -402, 130, 90))
        self.build(houses.fountain(), where, 90 * far / self.place.focal, 1)
        for name, (x, y, wide) in SIGHTS.items():
            broad = 1.05 if name == 'castle' else 0.62
            tall = 2.2 if name in ('castle', 'high_tower') else 1.15
            self.taken.append((x, y - 52, wide * broad, wide * tall + 52))  # includes the name below it
            where, far = self.place.spot(x, y)
            size = wide * far / self.place.focal
            if name == 'isle':
                self.place.put(sights.isle(), (where[0], SEA, where[2]), size=size)
            else:
                self.build(getattr(sights, name)(), where, size, 1.05 if name == 'castle' else 0.72)

    def build(self, shapes, where, size, room, turn=0):
        """room: radius of the level ground around the building."""
        self.standing.append((shapes, where, turn, size))
        self.pads.append((*where, size * room))

    def free(self, x, y, wide, high):
        """Returns whether there is room for an object at these canvas coordinates."""
        if 690 < abs(x) < 1000 and y < 330:  # these areas contain buttons with names
            return False
        for other_x, other_y, half_width, height in self.taken:
            if abs(x - other_x) <= wide / 2 + half_width and y <= other_y + height and y + high >= other_y:
                return False
        return True

    def houses(self):
        random = self.random
        kinds = [houses.house(i, wide=0.7 + 0.12 * (i % 3)) for i in range(1, 9)]
        for _ in range(1000):
            x, y, size = random.uniform(-1560, 1560), random.uniform(-560, 150), random.uniform(3, 3.85)
            where, far = self.place.spot(x, y)
            wide = size * self.place.focal / far
            if is_dry(where) and 2.4 < self.off_road(where[0], where[2]) < 9 and self.free(x, y, wide * 0.9, wide * 0.75):
                self.taken.append((x, y, wide * 0.56, wide * 0.5))
                self.build(kinds[random.integers(8)], where, size, 0.6, random.choice([-16, 0, 12, 20]))

    def woods(self):
        random = self.random
        dense = land.waves(seed=21, size=30)
        leafy = [land.tree(i) for i in range(5)]
        pines = [land.pine(i) for i in range(3)]
        for _ in range(5600):
            x, y, size = random.uniform(-1600, 1600), random.uniform(-720, 300), random.uniform(2, 3.2)
            where, far = self.place.spot(x, y)
            wide = size * self.place.focal / far
            if (
                dense(where[0], where[2]) > random.uniform(-0.1, 0.3)
                and is_dry(where)
                and self.off_road(where[0], where[2]) > 1.9
                and self.free(x, y, wide * 0.6, wide)
            ):
                self.taken.append((x, y, wide * 0.3, wide * 0.3))
                kinds = leafy + pines if dense(where[0] + 40, where[2]) > 0 else pines
                self.standing.append((kinds[random.integers(len(kinds))], where, random.uniform(0, 360), size))

    def finished(self):
        ground = self.place.ground = terraced(hillside, self.pads)
        self.place.put(land.ground(ground, self.colour, left=-150, right=150, near=-14, far=128, cell=0.5))
        self.place.put(land.water('#58c0ec', left=-400, right=1500, near=40, far=2600, y=SEA))
        for shapes, where, turn, size in self.standing:
            self.place.put(shapes, (where[0], ground(where[0], where[2]), where[2]), turn, size)
        return self.place

    def colour(self, x, y, z):
        grass = land.patched(*reversed(land.GRASS), 8, 15)(x, y, z)
        high = land.blended(grass, '#8c9c7c', smooth(z, 70, 95) * 0.5)
        beach = land.blended(high, land.SAND[0], smooth(-y, -SEA - 1.6, -SEA - 0.9) * (z > 46))
        market = smooth(-np.hypot(x, (z - MARKET) * 1.3), -12.6, -12)
        paved = np.maximum(smooth(-self.off_road(x, z), -1.7, -1.2), market)[:, None]
        return beach * (1 - paved) + land.patched('#ecd8b4', '#d8bc94', seed=2, size=2.2)(x, y, z) * paved


def is_dry(where):
    return hillside(where[0], where[2]) > SEA * (where[2] > 48) + 0.4


def town():
    made = Town()
    made.sights()
    made.houses()
    made.woods()
    return made.finished()


def sky():
    place = Place(
        eye=(0, 0, 0), tilt=9.3, angle=30, size=(2720, 1440), sun=(44, 52), haze=(HAZE, 1500),
        back=('#3c94e4', '#54aaee', '#9cd4f8', '#dcf0fa', '#e8f4fa', '#e8f4fa', '#e8f4fa'),
    )
    for i, (x, z, high, wide) in enumerate(
        (
            (-560, 1500, 210, 330), (-250, 1700, 260, 330), (40, 1900, 200, 380), (330, 1750, 250, 330), (620, 1500, 180, 340),
            (-820, 1600, 200, 300), (880, 1700, 230, 330), (-1120, 1700, 240, 340), (1160, 1600, 220, 330),
        )
    ):
        place.put([land.mountain(i + 2, colour=('#8ca4d0', '#7c98c4'), cells=30)], (x, -20, z), size=(wide, high * 0.72, wide))
    for i, (x, y, z, size) in enumerate(
        ((-420, 250, 1300, 60), (250, 310, 1400, 75), (640, 230, 1300, 52), (-40, 220, 1500, 44), (-700, 330, 1400, 66))
    ):
        place.put(land.cloud(i + 1), (x, y, z), size=size)
    return place


PICTURES = {
    'Map/city_sky.jpg': lambda: (sky(), {'share': 0.8, 'quality': 80}),
    'Map/city.jpg': lambda: (town(), {'skyline': 452, 'small': 'town.jpg'}),
}
