"""Backgrounds of windows for shops and events. Cards cover the middle."""
import numpy as np

import kingdom
import light
import traders
import weapons
from places import houses, land, sights
from places.cast import person, statue
from places.houses import DARK, GOLD, LIGHT, WOOD
from places.land import dice, edged, smooth, waves
from places.world import Place
from shapes import Shape, ball, box, mixed, tube, turned
from things.parts import placed

STRIPES = (('#f85c50', '#fff6e4'), ('#58a8f0', '#fff6e4'), ('#f8b840', '#fff6e4'), ('#78c860', '#fff6e4'))
PENNANTS = ('#f85c50', '#ffd858', '#58a8f0', '#78c860', '#fff6e4')


def paving(place, stone, left=12, near=-9, far=14, seed=3):
    """Covers the ground with slabs in shades between two colours, from -left to left and from near to far."""
    random = dice(seed)
    slabs = [[box(1.16, 0.1, 0.86, (mixed(*stone, share),) * 2, bevel=0.04)] for share in (0, 0.3, 0.6, 0.9)]
    place.put(box(300, 0.1, 300, stone[1], bevel=0), (0, -0.12, 0))
    for row, z in enumerate(np.arange(near, far, 0.9)):
        for x in np.arange(-left, left + 0.1, 1.2) + 0.6 * (row % 2):
            place.put(slabs[random.integers(4)], (x, -0.05 + random.uniform(-0.01, 0.01), z))


def pennants(place, a, b, sag=0.8, count=14, lamps=False):
    """A line between two points with flags or small lamps."""
    a, b = np.array(a, float), np.array(b, float)
    line = [a + (b - a) * t - (0, 4 * sag * t * (1 - t), 0) for t in np.linspace(0, 1, count + 1)]
    place.put(tube(line, [0.015] * len(line), DARK, sides=4))
    for i, (p, q) in enumerate(zip(line, line[1:])):
        middle = (p + q) / 2
        if lamps:
            place.put(ball(0.09, (LIGHT, '#ffb0a0', '#a8e0ff')[i % 3], cells=2).shining(1.6), middle - (0, 0.1, 0))
        else:
            corners = [p + (q - p) * 0.1, p + (q - p) * 0.9, middle - (0, 0.42, 0)]
            place.put(edged(Shape(corners, [(0, 1, 2)], PENNANTS[i % 5]), 0))


def street_lamp(place, x, y, z, power=60):
    """A lamp on a post, which lights what is around it."""
    place.put(
        [
            tube([(0, 0, 0), (0, 1.7, 0)], [0.05, 0.04], DARK, sides=6),
            box(0.24, 0.04, 0.24, DARK, bevel=0.01).at(0, 1.72, 0),
            box(0.18, 0.26, 0.18, LIGHT).at(0, 1.87, 0).shining(2),
            turned([(2.0, 0.17), (2.14, 0)], DARK, sides=4, turn=45),
        ],
        (x, y, z),
    )
    place.lamp((x, y + 1.87, z), power)


def market():
    """The market in the evening with lit lamps."""
    place = Place(
        eye=(0, 2.7, -9), tilt=2, angle=40, sun=(24, 130), bright=2.0, shine='#ffb070', sky=('#8c98f0', '#d0908c'), light=0.6,
        haze=('#e0a0b0', 130), back=('#3c3c90', '#6c58b0', '#b878b8', '#f0a8a8', '#f8c8a8', '#f8c8a8'),
    )
    paving(place, ('#d8bc9c', '#b0948c'))
    for i, z in enumerate((-1.6, 2.2, 6.2, 10.4)):
        for side in (-1, 1):
            place.put(
                houses.stall(STRIPES[(i + (side > 0)) % 4], seed=i + 1), (side * (5.9 + 0.1 * z), 0, z), turn=side * 52, size=4.2
            )
            place.lamp((side * (4.6 + 0.1 * z), 1.5, z - 1.2), power=36)
            if i < 3:
                place.put(houses.barrel(0, 0, size=0.34), (side * 4.3, 0, z + 1.7))
                place.put(box(0.7, 0.6, 0.6, WOOD, bevel=0.04), (side * 4.9, 0.3, z + 1.9), turn=20 * i)
    place.put(person(traders.trader()), (-4.5, 0, -1.2), turn=150)
    place.put(person(traders.pedlar()), (4.4, 0, -1.4), turn=206)
    kinds = [houses.house(i, high=0.62, floors=2) for i in range(1, 9)]
    for i, x in enumerate(np.arange(-24, 25, 3.7)):
        place.put(kinds[i % 8], (x, 0, 16 + 0.02 * x * x), size=4.4)
    place.put(sights.castle(), (0, 3, 44), size=7)
    place.put(houses.fountain(), (0, 0, 9), size=2.6)
    for z in (0.5, 5, 9.5):
        pennants(place, (-7, 4.6, z), (7, 4.6, z), sag=0.9, count=18, lamps=z == 5)
    return place


def balloon(colours):
    """A hot-air balloon."""
    strips = [
        tube(
            [
                (0, -1.15, 0),
                (0.34 * np.sin(a), -0.85, 0.34 * np.cos(a)),
                (0.96 * np.sin(a), 0.1, 0.96 * np.cos(a)),
                (0.6 * np.sin(a), 0.85, 0.6 * np.cos(a)),
                (0, 1.05, 0),
            ],
            [0.05, (0.14, 0.05), (0.4, 0.05), (0.26, 0.05), 0.03], colours[i % 2], sides=4, steps=5,
            side=(np.cos(a), 0, -np.sin(a)),
        )
        for i, a in enumerate(np.arange(16) * np.pi / 8)
    ]
    return (
        strips
        + [box(0.4, 0.3, 0.4, WOOD, bevel=0.05).at(0, -1.75, 0)]
        + [
            tube([(0.16 * x, -1.6, 0.16 * z), (0.26 * x, -1.0, 0.26 * z)], [0.015] * 2, DARK, sides=4)
            for x in (-1, 1)
            for z in (-1, 1)
        ]
    )


def fair(night):
    """A meadow with tents, stalls and balloons."""
    if night:
        look = dict(
            sun=(30, 140), bright=1.2, shine='#a8b8ff', sky=('#6470e0', '#6c4890'), light=0.55, haze=('#40409c', 110),
            back=('#101040', '#28287c', '#5c48a4', '#8c60b0', '#8c60b0'),
        )
    else:
        look = dict(sun=(44, 50), haze=('#cfe8f4', 150), back=('#4c9ce8', '#7cc0f4', '#bce4fa', '#e4f4f8', '#e4f4f8'))
    rough = waves(seed=5, size=18)
    place = Place(eye=(0, 2.6, -10), tilt=-3, angle=40, **look)
    place.ground = lambda x, z: 0.4 * rough(x, z) * smooth(np.abs(x), 2, 9) + 5 * smooth(z, 26, 60) * (1 + 0.4 * rough(x, z))
    path = land.away_from([(0, -10), (0, 6), (-3, 20)], [(-20, 4), (0, 6), (20, 5)])

    def colour(x, y, z):
        grass = land.patched(land.GRASS[1], land.GRASS[0], seed=5, size=8)(x, y, z)
        return land.blended(grass, '#ecd4a8', smooth(-path(x, z), -1.8, -1.3))

    place.put(land.ground(place.ground, colour, left=-50, right=50, near=-9, far=80, cell=0.5))

    def stand(shapes, x, z, turn=0, size=1.0):
        place.put(shapes, (x, place.ground(x, z), z), turn, size)

    for i, (x, z, size) in enumerate(
        ((-11, 6, 7), (11.2, 7, 7), (-17, 13, 8), (17.5, 14, 8), (-5.5, 15, 7), (6, 17, 8), (-24, 22, 10), (25, 21, 10))
    ):
        stand(houses.tent(('#f85c50', '#c43040') if i % 2 else ('#58a8f0', '#3468c0'), high=0.62), x, z, 22 * i, size)
        if night:
            place.lamp((x * 0.94, 2, z - 4), power=240)
    stand(houses.stall(STRIPES[2], seed=3), -7.2, 0.4, -40, 3.6)
    stand(houses.stall(STRIPES[3], seed=4), 7.3, 0.6, 40, 3.6)
    stand(sights.castle(), 0, 66, 0, 9)
    for i, (x, y, wide) in enumerate(
        ((-760, 330, 88), (-180, 420, 52), (350, 330, 60), (850, 380, 95), (-1080, 180, 50), (1100, 140, 46))
    ):
        place.hang(balloon((PENNANTS[i % 4], '#fff6e4')), x, y, far=60, wide=wide)
    for z, y in ((-1, 5.0), (5, 5.4)):
        for side in (-1, 1):
            pole = tube([(0, 0, 0), (0, y + 0.3, 0)], [0.07, 0.05], WOOD, sides=6)
            stand([pole, ball(0.12, GOLD, cells=2).at(0, y + 0.35, 0)], side * 5.6, z)
            pennants(place, (side * 5.6, y, z), (side * 13, y + 0.8, z + 2), sag=0.9, count=12, lamps=night)
        pennants(place, (-5.6, y, z), (5.6, y, z), sag=1.0, count=16, lamps=night)
    place.strew(
        [land.tree(i) for i in range(4)] + [land.pine(1)],
        tries=240, area=(-46, 46, 24, 60), sizes=(3, 5), free=lambda x, z: abs(x) > z * 0.5 - 3,
    )
    if night:
        for x in (-3.2, 3.2):
            street_lamp(place, x, place.ground(x, 1), 1.5, power=110)
        place.stars(low=60)
    else:
        place.clouds(260, ('#ffffff', '#e4ecf8'), (-520, 260, 70), (120, 210, 60), (620, 250, 80), (-950, 440, 90))
    return place


def festival():
    """Lanterns that rise above the roofs."""
    place = Place(
        eye=(0, 5.5, -12), tilt=-4, angle=40, sun=(20, 140), bright=1.0, shine='#b0a8ff', sky=('#6464dc', '#a05c8c'), light=0.55,
        haze=('#6c4ca0', 100), back=('#181448', '#38287c', '#7c4c9c', '#c870a0', '#e898a0'),
    )
    random = dice(6)
    paving(place, ('#b0a0b8', '#80708c'), left=14)
    kinds = [houses.house(i, high=0.66, floors=2) for i in range(1, 9)]
    for i, z in enumerate((-3, 1.2, 5.4, 9.6, 14, 18.5)):
        for side in (-1, 1):
            place.put(kinds[(2 * i + (side > 0)) % 8], (side * 9.4, 0, z), turn=side * 82, size=4.8)
        place.lamp((0, 4, z), power=130)
        pennants(place, (-7.6, 5.4, z), (7.6, 5.4, z), sag=1.1, count=16, lamps=True)
    place.put(sights.castle(), (0, 0, 40), size=8)
    paper = [
        [turned([(-0.5, 0.3), (-0.4, 0.34), (0.3, 0.42), (0.5, 0.3)], colours, sides=8).shining(1.1)]
        for colours in (('#ffb050', '#fff0a0'), ('#ff8050', '#ffd890'), ('#ffc870', '#fff8c0'))
    ]
    for _ in range(90):
        far = random.uniform(20, 90)
        place.hang(paper[random.integers(3)], random.uniform(-1200, 1200), random.uniform(90, 540), far, wide=0.75 * 1483 / far)
    return place


def trials():
    """Stone giants guard the way to the challenges."""
    stone = ('#dccce0', '#5c4c74')
    place = Place(
        eye=(0, 2.4, -12), tilt=-6, angle=40, sun=(30, 60), bright=2.6, shine='#ffd0a0', sky=('#98a0f0', '#b888a8'), light=0.6,
        haze=('#c8a0c8', 110), back=('#4c58b8', '#8474cc', '#c898d0', '#f0c0c0', '#f0c0c0'),
    )
    random = dice(5)
    paving(place, ('#b8a8c0', '#8c7c9c'), left=10, near=-11, far=10)
    for i in range(9):
        place.put(box(12, 0.3, 1.2, stone, bevel=0.05), (0, 0.15 + 0.3 * i, 8 + i))
    place.put(sights.guild(), (0, 2.7, 21), size=13)
    cliffs = [[land.rock(i, colour=('#a890b8', '#6c5888'), edge=12)] for i in range(1, 6)]
    for side in (-1, 1):
        for i in range(26):
            z = random.uniform(2, 40)
            place.put(
                cliffs[random.integers(5)],
                (side * (15 + random.uniform(0, 10) + 0.05 * z), random.uniform(-1, 2), z),
                turn=i * 50,
                size=(random.uniform(5, 9), random.uniform(7, 18), random.uniform(5, 9)),
            )
        giant = statue(stone, *((kingdom.ada(), weapons.sword()) if side < 0 else (light.seraphine(), weapons.lance())))
        place.put([box(4, 1.6, 4, stone, bevel=0.12).at(0, 0.8, 0)], (side * 8.6, 0, 3.4))
        place.put(giant, (side * 8.6, 1.6, 3.4), turn=180 + side * 24, size=3.4)
        for z in (-4, 7):
            place.put(
                [
                    turned([(0, 0.4), (0.2, 0.3), (1.2, 0.24), (1.4, 0.55), (1.6, 0.6)], stone, edge=30),
                    *placed(houses.fire(0.34), 0, 1.5, 0),
                ],
                (side * 4.6, 0, z),
            )
            place.lamp((side * 4.6, 2.8, z), power=260, colour='#ff9a50', size=0.3)
    return place


PICTURES = {
    'Map/market.jpg': lambda: (market(), {'share': 0.8, 'glow': 0.3}),
    'Map/fair.jpg': lambda: (fair(False), {'share': 0.8}),
    'Map/fair_night.jpg': lambda: (fair(True), {'share': 0.8, 'glow': 0.4}),
    'Map/festival.jpg': lambda: (festival(), {'share': 0.8, 'glow': 0.4}),
    'Map/trials.jpg': lambda: (trials(), {'share': 0.8, 'glow': 0.3}),
}
