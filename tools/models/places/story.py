"""The images of the intro story. Heroes and other close objects are separate layers, which move faster."""
import numpy as np

import weapons
from dusk import morrow
from forest import thistlepaw
from kingdom import ada
from light import seraphine
from places import houses, land, sights
from places.cast import person
from places.houses import DARK, GOLD, PALE, SLATE, WOOD
from places.land import dice, smooth, waves
from places.squares import street_lamp
from places.world import Place
from shapes import ball, box, plate, tube

NIGHT = dict(
    sun=(38, 140), bright=1.3, shine='#a8c0ff', sky=('#5c70e0', '#44448c'), light=0.5, haze=('#34449c', 200),
    back=('#0c1038', '#1c2464', '#3c4898', '#6468b8', '#6468b8', '#6468b8'),
)


# ---- "The town never sleeps"
def valley(x, z):
    """Returns the height of a valley with a hill for the castle in the middle."""
    rough = waves(seed=4, size=40)
    return -11 + 2.2 * rough(x, z) + 0.07 * np.abs(x) + 9 * np.exp(
        -((x / 19) ** 2) - ((z - 80) / 15) ** 2
    ) + smooth(z, 96, 160) * 12


def town():
    place = Place(eye=(0, 2.2, 0), tilt=5, angle=40, ground=valley, **NIGHT)
    place.put(
        land.ground(valley, land.patched('#6c9c6c', '#94bc7c', seed=7, size=12), left=-130, right=130, near=10, far=190, cell=1.0)
    )
    place.put(sights.castle(), (0, valley(0, 78) - 0.4, 78), size=8.2)
    random = dice(5)
    kinds = [houses.house(i, high=0.5 + 0.2 * (i % 2), floors=1 + i % 2) for i in range(1, 9)]
    taken = []
    for _ in range(2400):
        x, z = random.uniform(-62, 62), random.uniform(24, 88)
        if abs(x) > 2.6 + (z > 64) * 13 and abs(x) < z * 0.7 and all(np.hypot(x - a, (z - b) * 0.7) > 3 for a, b in taken):
            taken.append((x, z))
            place.put(
                kinds[random.integers(8)], (x, valley(x, z) - 0.2, z), turn=random.uniform(-20, 20), size=random.uniform(2.8, 3.6)
            )
    for x, z in ((-16, 40), (15, 42), (-30, 58), (31, 60), (0, 56)):
        place.lamp((x, -1, z), power=2600, size=3)
    place.strew(
        [land.tree(i) for i in range(4)] + [land.pine(i) for i in range(4)],
        tries=420, area=(-100, 100, 20, 130), sizes=(2.6, 5),
        free=lambda x, z: all(np.hypot(x - a, z - b) > 4 for a, b in taken) and (abs(x) > 16 or z < 62 or z > 92) and abs(x) > 2,
    )
    place.stars(low=100, count=260)
    place.hang([ball(1, '#fff4d0', cells=12).shining(1.4)], -330, 330, far=390, wide=62)
    place.mountains(
        360, ('#4c5ca8', '#3c4c98'), '#9cacf0', (-1050, -20, 620, 250), (-500, -20, 460, 170), (560, -20, 480, 190),
        (1080, -20, 600, 270)
    )
    return place


def watch():
    """Heroes on the wall of the town."""
    place = Place(eye=(0, 2.2, 0), tilt=5, angle=40, **NIGHT)
    random = dice(2)
    stone = ('#a4a0c8', '#6c6898')
    place.put(box(40, 0.2, 12, DARK, bevel=0), (0, -0.2, 4))
    for row in range(10):
        for x in np.arange(-9, 9.1, 1.2) + 0.6 * (row % 2):
            place.put([box(1.16, 0.2, 0.74, stone, bevel=0.03)], (x, -0.1 + random.uniform(-0.012, 0.012), 1.2 + row * 0.78))
    for x in np.arange(-9.6, 9.7, 1.6):
        place.put(
            [box(1.56, 0.62, 0.5, stone, bevel=0.03).at(0, 0.31, 0), box(0.86, 0.5, 0.5, stone, bevel=0.04).at(0, 0.86, 0)],
            (x, 0, 8.8),
        )
    for hero, weapon, x, z, turn in (
        (ada, weapons.sword, -1.35, 7.0, 24), (morrow, weapons.staff, -2.5, 7.3, 20), (thistlepaw, weapons.claws, 1.4, 7.1, -16),
        (seraphine, weapons.lance, 2.55, 7.4, -24),
    ):
        place.put(person(hero(), weapon()), (x, 0, z), turn)
    for x in (-4, 4):
        street_lamp(place, x, 0, 7.9)
    return place


# ---- "A fire fell from the sky"
BURNING = dict(
    sun=(16, 176), bright=3.0, shine='#ff7040', sky=('#6c4ca8', '#a85458'), light=0.55, haze=('#e0685c', 130),
    back=('#180c3c', '#44206c', '#9c3c6c', '#f07850', '#ffb868', '#ffb868', '#ffb868'),
)


def fire():
    rough = waves(seed=4, size=26)

    def height(x, z):
        return (0.9 * rough(x, z) + 0.05 * np.abs(x)) * smooth(np.abs(x + 0.1 * z), 1.5, 9) + 0.03 * z

    place = Place(eye=(0, 2.2, -4), tilt=-2, angle=40, ground=height, **BURNING)
    road = land.away_from([(0, -10), (0, 8), (-5, 30), (7, 62), (-6, 130)])

    def colour(x, y, z):
        return land.blended(
            land.patched('#6c8c54', '#94a45c', seed=5, size=9)(x, y, z), '#e0b488', smooth(-road(x, z), -1.9, -1.4)
        )

    place.put(land.ground(height, colour, left=-90, right=90, near=-4, far=160, cell=0.6))
    place.strew(
        [land.pine(i, colour=('#6c8468', '#3c5450')) for i in range(4)] + [land.tree(2, leaf=('#a88468', '#5c4850'))],
        tries=420, area=(-80, 80, 12, 130), sizes=(3, 5.5),
        free=lambda x, z: road(x, z) > 4 + z * 0.06,
    )
    place.mountains(
        300, ('#8c4468', '#7c3c60'), None, (-1000, -70, 560, 270), (-480, -70, 460, 190), (430, -70, 460, 210),
        (980, -70, 600, 290)
    )
    for x, z, size in (
        (-11, 16, 1.5), (-19, 27, 2.2), (9, 34, 1.7), (-4, 44, 2), (24, 46, 2.6), (-34, 52, 3), (13, 13, 1), (38, 70, 3)
    ):
        place.put(houses.fire(1), (x, height(x, z), z), size=size * 0.5)
        place.lamp((x, height(x, z) + size, z - 1), power=500 * size, colour='#ff8840', size=0.6)
    place.clouds(
        130, ('#4c2458', '#d8604c'), (-780, 330, 190), (-330, 210, 130), (130, 360, 150), (820, 260, 190), (480, 140, 110),
        (-1060, 150, 140), (1120, 420, 130),
    )
    return place


def comet():
    place = Place(size=(1000, 640), angle=40, eye=(0, 0, 0), tilt=0, **BURNING)
    random = dice(4)
    for i, (wide, long, colour) in enumerate(((0.34, 4.2, '#ff4c30'), (0.26, 3.4, '#ff8438'), (0.16, 2.6, '#ffc860'))):
        for _ in range(7):
            length = long * random.uniform(0.5, 1)
            out = random.uniform(-1, 1) * wide
            tail = tube(
                [(0, out * 0.7, 0), (0.3 * length, out, 0), (length, out * 0.4, 0)],
                [wide * 0.5, wide * 0.45, 0], colour, sides=9, steps=5,
            )
            place.hang([tail.turn(0, 0, 30).shining(1 + 0.5 * i)], -340, -190, far=12 - i, wide=170)
    place.hang([land.lumpy(ball(0.3, '#fff0b0'), share=0.08, seed=3, edge=60).shining(2.5)], -340, -190, far=9, wide=170)
    return place


def home():
    place = Place(eye=(0, 2.2, -4), tilt=-2, angle=40, **BURNING)
    for hero, weapon, x, z, turn in ((ada, weapons.sword, -0.85, 6.6, 188), (morrow, weapons.staff, 0.85, 7.2, 170)):
        place.put(person(hero(), weapon(), clip='run', time=0.05), (x, 0.1, z), turn)
    place.lamp((0, 3, 1), power=420)
    return place


# ---- "Its gate stands open"
MORNING = dict(
    sun=(20, 140), bright=3.4, shine='#ffc888', soft=3, sky=('#a8a8f0', '#e8a8a0'), light=0.8, haze=('#ffd8a8', 130),
    back=('#5c68c0', '#9480cc', '#e8a0b0', '#ffc8a0', '#ffe8b8', '#ffe8b8'),
)


def gate():
    rough = waves(seed=4, size=20)

    def height(x, z):
        return 0.7 * rough(x, z) * smooth(np.abs(x), 3, 12) + 0.03 * z + 11 * smooth(z, 34, 70)

    place = Place(eye=(0, 2.0, -6), tilt=-7, angle=40, ground=height, **MORNING)

    def colour(x, y, z):
        return land.blended(
            land.patched(land.GRASS[1], land.GRASS[0], seed=5, size=9)(x, y, z), '#ecd0a4', smooth(-np.abs(x), -2.4, -2)
        )

    place.put(land.ground(height, colour, left=-60, right=60, near=-6, far=120, cell=0.5))
    wall = 24
    floor = height(0, 24)
    for side in (-1, 1):
        place.put(houses.tower(0.2, 0.8, wall=PALE, top=SLATE, point=0.5), (side * 4.6, floor, wall), size=9)
        place.put(
            [box(40, 4.4, 1.6, PALE, bevel=0.06).at(side * 25, 2.2, 0)]
            + [box(1.1, 0.8, 1.8, PALE, bevel=0.05).at(side * (6.9 + i * 1.9), 4.8, 0) for i in range(16)],
            (0, floor, wall),
        )
        door = plate([(0, 0), (2.6, 0), (2.6, 3.4), (1.8, 4.4), (0, 5.0)], 0.25, WOOD, bevel=0.03)
        place.put(
            [door, *(box(2.5, 0.2, 0.32, GOLD).at(1.3, y, 0) for y in (0.8, 3.0))], (side * 2.9, floor, wall - 0.9),
            turn=90 - side * 28
        )
        place.put(houses.banner(), (side * 4.6, floor + 5.4, wall - 2.0), size=1.2)
        for z in (12, 18):
            street_lamp(place, side * 2.9, height(2.9, z), z, power=90)
    place.put(
        [box(6.4, 1.6, 1.5, PALE, bevel=0.06).at(0, 5.8, 0)] + [
            box(0.9, 0.7, 1.7, PALE, bevel=0.05).at(x, 6.9, 0) for x in (-2.2, -0.75, 0.75, 2.2)
        ],
        (0, floor, wall),
    )
    place.put(sights.castle(), (0, height(0, 80), 80), size=11)
    place.hang([ball(1, '#fff4c0', cells=10).shining(1.6)], 0, 190, far=330, wide=200)
    kinds = [houses.house(i) for i in range(1, 7)]
    random = dice(4)
    for z in np.arange(30, 66, 4.5):
        for side in (-1, 1):
            place.put(kinds[random.integers(6)], (side * (3.4 + 0.045 * z), height(4, z), z), turn=-side * 64, size=3.4)
    place.strew(
        [land.tree(i) for i in range(4)] + [land.pine(i) for i in range(2)] + [land.bush(1)],
        tries=260, area=(-40, 40, 10, 22), sizes=(1.6, 3),
        free=lambda x, z: abs(x) > 5 + (22 - z) * 0.3,
    )
    return place


def wayside():
    """The end of the road to the gate."""
    place = Place(eye=(0, 2.0, -6), tilt=-7, angle=40, **MORNING)
    for side in (-1, 1):
        for x, z, kind, size in (
            (6.6, 4.5, land.tree(2, edge=60), 4.6),
            (4.6, 2.0, land.bush(1), 1.3),
            (3.9, 4.2, land.bush(2), 1.0),
            (5.0, 5.0, [land.rock(3)], 0.9),
            (8.9, 7.5, land.tree(4, edge=60), 5.2),
        ):
            place.put(kind, (side * x, -0.1, z), turn=side * 50, size=size)
        street_lamp(place, side * 2.9, 0, 5.2, power=90)
    return place


PICTURES = {
    'Map/story_town.jpg': lambda: (town(), {'glow': 0.5}),
    'Map/story_watch.png': lambda: (watch(), {}),
    'Map/story_fire.jpg': lambda: (fire(), {'glow': 0.5}),
    'Map/story_comet.png': lambda: (comet(), {'glow': 0.7}),
    'Map/story_home.png': lambda: (home(), {}),
    'Map/story_gate.jpg': lambda: (gate(), {'glow': 0.4}),
    'Map/story_wayside.png': lambda: (wayside(), {}),
}
