"""Where heroes fight: seen with the eye of the battle's scene, which holds the picture 25 in front of it, 48.9 wide and 22 high.

That eye looks down and sees no horizon. So each field is a height with a view: behind it the land falls away into the haze.
"""
import numpy as np

from places import houses, land
from places.land import blended, dice, smooth, waves
from places.world import Place
from shapes import mixed, rgb


def rim(x, z):
    """0 where figures stand, 1 outside."""
    return smooth(np.maximum(np.abs(x) / 1.5, np.abs(z - 0.8) * 1.15), 6.4, 10.5)


def field(rough, colour, rise=0.9, **look):
    edge = waves(2, 16)

    def height(x, z):
        return rim(x, z) * rise * (1 + 0.8 * rough(x, z)) - 46 * smooth(z + 2.2 * edge(x, 0) - 0.006 * x * x, 14.5, 40)
    place = Place(eye=(0, 5.5, -11), tilt=22, angle=2 * np.degrees(np.arctan(11 / 25)), ground=height,
        **({'sun': (46, 40), 'bright': 2.5} | look))
    place.put(land.ground(height, colour, -34, 34, -9, 22, 0.3))
    place.put(land.ground(height, colour, -300, 300, 21, 420, 5))
    return place


def sow(place, kinds, count, seed, size=(1, 2), left=24, near=8, far=15.5, gap=1.0):
    """Strews things about, none where figures stand nor before them."""
    random, taken = dice(seed), []
    for _ in range(count * 12):
        x, z, big = random.uniform(-left, left), random.uniform(near, far), random.uniform(*size)
        if (abs(x) < 11.5 and z < 8) or any(np.hypot(x - a, z - b) < gap * (big + c) / 2 for a, b, c in taken):
            continue
        taken.append((x, z, big))
        place.put(kinds[random.integers(len(kinds))], (x, place.ground(x, z) - 0.05, z), random.uniform(0, 360), big)
        if len(taken) == count:
            return


def tufts(place, colours, count, seed, size=(0.16, 0.32)):
    """Blades and flowers, few where feet go."""
    random = dice(seed)
    kinds = [[land.tube([(0, 0, 0), (0.25 * np.cos(a + i), 0.7, 0.25 * np.sin(a + i)),
        (0.5 * np.cos(a + i), 1, 0.5 * np.sin(a + i))], [(0.12, 0.05), (0.09, 0.04), 0], colours[i % len(colours)], 4)
        for a in np.arange(5) * 1.26] for i in range(4)]
    for _ in range(count):
        x, z = random.uniform(-20, 20), random.uniform(-6.5, 14)
        if rim(x, z) > 0 or random.random() < 0.12:
            place.put(kinds[random.integers(4)], (x, place.ground(x, z), z), random.uniform(0, 360), random.uniform(*size))


def soil(light, dark, worn, seed=3):
    """Two tones in soft patches; worn: what is seen where many feet have gone."""
    patches, small = waves(seed, 9), waves(seed + 1, 2.2)

    def colour(x, y, z):
        shade = blended(dark, light, 0.5 + 0.42 * patches(x, z) + 0.2 * small(x, z))
        path = 1 - np.hypot(x / 9.2, (z - 0.6) / 5.0) + 0.1 * patches(x * 1.5, z * 1.5) + 0.07 * small(x, z)
        trodden = blended(worn[1], worn[0], 0.5 + 0.35 * small(x * 0.8, z) + 0.25 * patches(x * 2, z * 2))
        return shade + (trodden - shade) * smooth(path, 0, 0.09)[:, None]
    return colour


def far_hills(place, colour, snow, *hills):
    for i, (x, y, wide, high) in enumerate(hills):
        place.hang([land.mountain(i + 2, colour, snow, 0.6, 30)], x, y, 150 + 12 * i, (wide, high, wide))


def meadow():
    place = field(waves(4, 13), soil('#9cdc60', '#74bc50', ('#e4cc98', '#ccac78')), haze=('#bfe2f4', 125),
        back=('#bfe2f4', '#bfe2f4'))
    far_hills(place, ('#7cc4a0', '#60a890'), '#f4fcff', (-980, 300, 420, 250), (-560, 330, 330, 190), (180, 310, 380, 215),
        (700, 320, 420, 260), (1150, 300, 330, 200))
    place.hang(houses.castle(), -190, 322, 70, 92)
    sow(place, [land.tree(i) for i in range(5)] + [land.pine(i) for i in range(3)], 20, 5, (3.0, 4.6), near=8.5, gap=0.9)
    sow(place, [land.bush(1), [land.rock(2)], land.bush(2), [land.rock(3)]], 24, 6, (0.5, 1.2), near=-5)
    tufts(place, (('#b4ec70', '#70b84c'), ('#a4e068', '#5ca444')), 380, 7)
    tufts(place, ('#fff4f0', '#ffd858', '#ff9cb0'), 90, 8, (0.1, 0.16))
    fence = [houses.box(0.1, 0.9, 0.1, houses.WOOD, 0.02).at(x, 0.4, 0) for x in (-1, 0, 1)] + [houses.box(2.2, 0.09, 0.06,
        houses.WOOD, 0.01).at(0, y, -0.06) for y in (0.35, 0.68)]
    for x in (-9.6, -7.4, -5.2, 5.6, 7.8, 10):
        place.put(fence, (x, place.ground(x, 9.4), 9.4))
    return place


def ruins():
    stone, random = ('#dcc4bc', '#9c8890'), dice(3)
    place = field(waves(9, 12), soil('#a8b078', '#8c9068', ('#c4a890', '#ac9080'), 5), 0.7, sun=(27, 60), shine='#ffc088',
        bright=3.2, sky=('#a8a0e0', '#e0a090'), light=0.6, haze=('#f6b08c', 130), back=('#f6b08c', '#f6b08c'))
    far_hills(place, ('#b07c98', '#986c90'), None, (-1000, 290, 420, 240), (-420, 310, 380, 170),
        (330, 300, 420, 230), (960, 290, 420, 200))
    column = [land.turned([(0, 0.5), (0.16, 0.5), (0.2, 0.38), (3.2, 0.33), (3.25, 0.5), (3.5, 0.52)], stone, 12, edge=30)]
    stump = [land.lumpy(land.turned([(0, 0.5), (0.16, 0.5), (0.2, 0.38), (0.9, 0.37), (1.5, 0.36),
        (1.7, 0.2)], stone, 12), 0.04, 3)]
    fallen = [column[0].copy().turn(0, 0, 90).at(1.7, 0.34, 0)]
    arch = column + [column[0].copy().at(3, 0, 0), houses.box(4.4, 0.6, 1.0, stone, 0.06).at(1.5, 3.8, 0),
        houses.box(3.4, 0.4, 0.9, stone, 0.06).at(1.3, 4.3, 0)]
    for kind, x, z, turn, size in ((arch, -14.5, 11, 14, 1.0), (column, -8.6, 9.6, 0, 0.95), (stump, -5.8, 9.3, 0, 1.0),
            (column, 5.4, 10, 0, 0.95), (column, 8.6, 10, 0, 0.95), (stump, 11.4, 9.4, 0, 1.0), (arch, 14.5, 11.5, -12, 1.0),
            (fallen, -1.6, 10.2, 12, 0.9), (fallen, -15.5, 3, 40, 0.9), (stump, 13.8, -1.2, 0, 1.0), (column, -20, 12, 0, 1.1),
            (column, 20.5, 9, 0, 1.1)):
        place.put(kind, (x, place.ground(x, z) - 0.08, z), turn, size)
    slabs = [[houses.box(1.56, 0.1, 1.06, (mixed('#dcc0ac', '#b89c98', share),) * 2, 0.05)] for share in (0, 0.3, 0.6, 0.9)]
    for row, z in enumerate(np.arange(-3.6, 6.4, 1.14)):
        for x in np.arange(-9.6, 9.7, 1.64) + 0.8 * (row % 2):
            if np.hypot(x / 9.4, (z - 0.8) / 5.2) + random.uniform(-0.1, 0.22) < 1:
                place.put(slabs[random.integers(4)], (x, place.ground(x, z) - 0.03 + random.uniform(-0.015, 0.01), z),
                    random.uniform(-1.6, 1.6))
    sow(place, [[land.rock(i, stone)] for i in range(1, 5)], 26, 6, (0.4, 1.2), near=-5)
    sow(place, [land.tree(3, ('#d89060', '#985454')), land.bush(2, ('#c8a868', '#948050'))], 14, 8, (1.2, 3.6), near=8.6)
    tufts(place, (('#d4c878', '#948c58'), ('#c0c070', '#7c8450')), 260, 7)
    return place


def snow():
    place = field(waves(14, 13), soil('#f6faff', '#dce8f8', ('#e8eef8', '#d4deee'), 7), 1.0, sun=(34, 46), shine='#ffecd4',
        bright=2.2, sky=('#a0c4ff', '#c8d4f0'), light=0.6, haze=('#c4dcf4', 130), back=('#c4dcf4', '#c4dcf4'))
    far_hills(place, ('#94b0dc', '#84a0cc'), '#ffffff', (-1020, 300, 400, 300), (-520, 310, 360, 230), (60, 300, 420, 280),
        (560, 310, 340, 220), (1050, 300, 420, 310))
    sow(place, [land.pine(i, ('#4ca08c', '#2c6c70'), '#fafcff') for i in range(5)], 24, 5, (3.0, 5.0), near=8.6, gap=0.8)
    ice = [land.turned([(0, 0.3), (0.7, 0.24), (1.6, 0)], ('#c8f0ff', '#78c0f0'), 6, edge=10).turn(0, 0, a).size(s)
        for a, s in ((0, 1), (24, 0.7), (-28, 0.6))]
    for x, z, size in ((-12.8, 8.2, 1.3), (12, 8.8, 1.6), (15.5, 1.5, 1.1), (-16, 1.0, 1.1)):
        place.put(ice, (x, place.ground(x, z), z), x * 30, size)
    sow(place, [[land.rock(i, ('#f4f8ff', '#8c9cb8'))] for i in range(1, 5)], 26, 6, (0.5, 1.4), near=-5)
    tufts(place, (('#f0f8ff', '#a8c4dc'),), 150, 7)
    place.put(houses.house(3, 0.8, top=('#fcfdff', '#d0dcf0')), (-6.6, place.ground(-6.6, 11.6), 11.6), 18, 3.0)
    return place


def embers():
    stone, cracks, ground = ('#80586c', '#503448'), waves(31, 7, 2), soil('#906878', '#6c4c60', ('#a87c74', '#8c6468'), 9)

    def colour(x, y, z):
        shade = ground(x, y, z)
        glow = smooth(-np.abs(cracks(x, z)), -0.045, -0.012) * rim(x, z) * (z < 20)
        return np.where((y < -30)[:, None], rgb('#ff8040'), shade + (rgb('#ff9444') - shade) * glow[:, None])
    place = field(waves(19, 12), colour, 0.9, sun=(38, 42), shine='#ffc8a0', bright=2.6, sky=('#9880c0', '#ff9868'), light=0.66,
        haze=('#d8584c', 135), back=('#d8584c', '#d8584c'))
    far_hills(place, ('#7c3c5c', '#6c3454'), '#ffc060', (-900, 300, 460, 300), (-260, 310, 300, 170), (420, 300, 460, 320),
        (1060, 310, 330, 200))
    place.put(houses.lair(), (-3.4, place.ground(-3.4, 12.6) - 0.2, 12.6), 0, 3.4)
    spike = [land.lumpy(land.turned([(-0.2, 0.5), (0.8, 0.36), (2.4, 0)], stone, 7), 0.07, 4, 15).turn(0, 0, 9)]
    sow(place, [spike, [land.rock(2, stone)], [land.rock(4, stone)]], 26, 5, (0.8, 1.7), near=8.6)
    sow(place, [[land.rock(i, stone)] for i in range(1, 4)], 22, 6, (0.4, 1.1), near=-5)
    pool = [land.turned([(0, 1.1), (0.06, 1)], ('#ffd070', '#ff8430'), 14).shining(1.3),
        land.lathe([(-0.1, 1.5), (0.16, 1.2), (0.12, 1.02), (-0.1, 1.0)], stone, 14, 20)]
    for x, z, size in ((-12.5, 9.4, 1.3), (13, 9.0, 1.2), (17, 1.0, 1.1), (3, 11.4, 1.2)):
        place.put(pool, (x, place.ground(x, z) + 0.05, z), 0, size)
    return place


PICTURES = {f'Map/{make.__name__}_hd.jpg': lambda make=make: (make(), {'small': f'{make.__name__}.jpg'})
    for make in (meadow, ruins, snow, embers)}
