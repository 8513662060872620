"""Backgrounds of windows. They have few details in the middle, which is covered by cards."""
import numpy as np

from places import houses, land, sights
from places.houses import DARK, GOLD, LIGHT, PALE, SLATE, STONE, WOOD, barrel
from places.land import THIRD, dice, edged, lathe, smooth, waves
from places.world import Place
from shapes import ball, box, mixed, plate, tube, turned


def login():
    """The sun rises behind the castle of Dawn."""
    rough = waves(seed=4, size=40)

    def height(x, z):
        hill = 6 * np.exp(-((x / 19) ** 2) - ((z - 62) / 13) ** 2)
        lake = smooth(-np.hypot((x - 2) / 1.9, z - 18), -21, -15)
        return (
            (2.6 + 1.8 * rough(x, z) + 0.06 * np.abs(x)) * (1 - lake)
            + hill
            - 1.6 * lake
            + 5 * smooth(z, 76, 130) * smooth(np.abs(x), 10, 40)
        )

    place = Place(
        eye=(0, 8.5, -26), tilt=-2.2, angle=34, sun=(15, 150), bright=4.8, shine='#ffb878', soft=3, sky=('#a89cf0', '#e898a0'),
        light=0.85, ground=height, haze=('#ffb890', 210),
        back=('#34348c', '#5c4ca8', '#a060b0', '#ec8498', '#ffb88c', '#ffdc9c', '#ffdc9c', '#ffdc9c', '#ffdc9c'),
    )
    place.put(
        land.ground(
            height, land.patched('#5c9c54', '#88c45c', seed=7, size=12), left=-110, right=110, near=-16, far=150, cell=0.9
        )
    )
    place.put(land.water('#7890d8', left=-60, right=60, near=-20, far=60, wet=0.75))
    place.put(sights.castle(), (0, height(0, 58) - 0.4, 58), size=6.8)
    random = dice(5)
    kinds = [houses.house(i) for i in range(1, 7)]
    for _ in range(46):
        x, z = random.uniform(-34, 34), random.uniform(38, 54)
        if abs(x) > 3.5 and height(x, z) > 1.2:
            place.put(
                kinds[random.integers(6)], (x, height(x, z) - 0.2, z), turn=random.uniform(-20, 20), size=random.uniform(2.4, 3)
            )
    place.strew(
        [land.tree(i) for i in range(4)] + [land.pine(i) for i in range(4)],
        tries=420, area=(-75, 75, -12, 105), sizes=(2.6, 5),
        free=lambda x, z: height(x, z) > 1.1 and (abs(x) > 24 or z < 30 or z > 74) and (abs(x) > 15 + z * 0.2 or z > 30),
    )
    place.mountains(
        300, ('#9c7cb8', '#8c6ca8'), '#ffc8b0', (-1050, -90, 520, 260), (-560, -90, 440, 190), (520, -90, 460, 210),
        (1060, -90, 560, 280)
    )
    place.hang([ball(1, '#fff4c0', cells=10).shining(1.6)], 0, 60, far=330, wide=170)
    place.clouds(
        260, ('#ffc0b0', '#b868a0'), (-820, 250, 105), (780, 190, 120), (-560, 440, 70), (1010, 400, 90), (430, 470, 60),
        (-1040, 60, 80), (560, 40, 70),
    )
    return place


def inside(walls, floor):
    """A room with a back wall, seen from the entrance."""
    place = Place(
        eye=(0, 3.0, -8.2), tilt=4, angle=40, sun=(48, 28), bright=1.7, shine='#ffe0b0', sky=('#ffe4c8', '#b08c88'), light=0.62,
        haze=('#3c2434', 70),
    )
    place.put(box(34, 0.2, 18, floor, bevel=0).at(0, -0.1, -1))
    place.put(box(34, 9, 0.2, walls, bevel=0).at(0, 4.5, 5))
    return place


# ---- The tavern: a fire in the middle, and a bar on each side
BEAM = ('#80503c', '#5c3830')
CASK = ('#b87c4c', '#845438')


def tavern():
    place = inside(('#ecc498', '#b88c70'), '#b07c50')
    timber(place)
    place.put(hearth(), (0, 0, 4.3))
    place.put(houses.fire(0.42), (0, 0.05, 3.75))
    for side in (-1, 1):
        bar(place, side)
        place.put([box(4.0, 0.12, 1.1, WOOD, bevel=0.03).at(0, 2.5, 0)], (side * 5.6, 0, 4.2))  # the shelf of the casks
        table = turned([(0, 0.08), (0.62, 0.08), (0.64, 0.8), (0.74, 0.8)], CASK, sides=16, edge=30)
        place.put([table], (side * 5.2, 0, -2.2), size=1.25)
        place.put(barrel(0, 0, size=0.42), (side * 8.6, 0, 2.6))
        place.put(barrel(0, 0, size=0.36), (side * 9.5, 0, 2.0))
        place.put(bright_window(), (side * 8.3, 3.5, 4.85))
        lamp = hanging_lamp()
        for x, z in ((2.1, 1.5), (5.2, 0.6), (8.4, 1.5)):
            place.put(lamp, (side * x, 4.4, z))
    return place


def timber(place):
    """Adds floorboards, and the beams of the walls and the ceiling."""
    random = dice(4)
    for x in np.arange(-14.2, 14.3, 0.95):
        shade = mixed('#d0a070', '#a87850', random.random())
        place.put([box(0.92, 0.05, 16, (shade, shade))], (x, 0.02, -1))
    for x in (-13.2, -9.9, -6.6, -3.3, 3.3, 6.6, 9.9, 13.2):
        post = box(0.34, 6.6, 0.3, BEAM, bevel=0.04).at(0, 3.3, 4.8)
        place.put([post, box(0.3, 0.34, 9, BEAM, bevel=0.04).at(0, 5.6, 0.6)], (x, 0, 0))
    place.put(box(30, 0.34, 0.3, BEAM, bevel=0.04).at(0, 2.0, 4.78))


def hearth():
    opening = [(-0.9, 0), (0.9, 0), (0.9, 1.2), (0.5, 1.62), (-0.5, 1.62), (-0.9, 1.2)]
    return [
        box(3.0, 2.3, 0.9, STONE, bevel=0.06).at(0, 1.15, 0),
        box(3.4, 0.22, 1.2, WOOD, bevel=0.04).at(0, 2.4, 0),
        box(2.0, 3.6, 0.7, STONE, bevel=0.06).at(0, 4.2, 0.1),
        plate(opening, 0.1, '#30202c', bevel=0.02).at(0, 0, -0.46),
    ]


def bar(place, side):
    """Adds a counter with bottles and mugs, and casks above it."""
    counter = [
        box(3.4, 1.15, 0.8, ('#a86c48', '#7c4c38'), bevel=0.05).at(0, 0.57, 0),
        box(3.7, 0.14, 1.0, ('#d89c60', '#a87040'), bevel=0.04).at(0, 1.2, 0),
    ]
    place.put(counter, (side * 5.6, 0, 2.2))
    for i, colour in enumerate(('#78c868', '#5c94e0', '#e87c6c')):
        cask = [
            turned([(0, 0.44), (0.5, 0.54), (1, 0.44)], CASK, sides=14).turn(90),
            lathe([(0.2, 0.52), (0.3, 0.53)], STONE, sides=14).turn(90),
        ]
        bottle = [turned([(0, 0.1), (0.24, 0.1), (0.3, 0.05), (0.42, 0.05)], colour, sides=8)]
        mug = [turned([(0, 0.12), (0.24, 0.12)], GOLD), turned([(0.23, 0.13), (0.3, 0.1)], '#fffaf0')]
        place.put(cask, (side * (4.5 + i * 1.15), 3.1, 3.9))
        place.put(bottle, (side * (4.8 + i * 0.5), 1.27, 2.2))
        place.put(mug, (side * (6.4 + i * 0.36), 1.27, 2.1))


def bright_window():
    return [
        box(1.7, 1.5, 0.12, WOOD, bevel=0.03),
        box(1.4, 1.2, 0.16, '#fff0b8').shining(0.9),
        box(0.08, 1.2, 0.2, WOOD, bevel=0.01),
        box(1.4, 0.08, 0.2, WOOD, bevel=0.01),
    ]


def hanging_lamp():
    return [
        tube([(0, 0, 0), (0, 1.1, 0)], [0.02, 0.02], DARK, sides=5),
        turned([(-0.46, 0.16), (-0.1, 0.2), (0, 0.05)], LIGHT, sides=8).shining(1.5),
        turned([(-0.1, 0.26), (0.08, 0.04)], DARK, sides=8),
    ]


# ---- The arena
ARENA_STONE = ('#f0d4ac', '#c49468')
TEAM_COLOURS = (('#f85c50', '#c43040'), ('#5c98f0', '#3464c4'))


def ranks(place, size=1.0):
    """The ranks around the arena, full of spectators."""
    def put(shapes, distance, height, degrees, turn=None, grown=1.0):
        """Places shapes in this direction from the middle of the arena. They face it unless `turn` is given."""
        angle = np.radians(degrees)
        where = np.array((distance * np.sin(angle), height, distance * np.cos(angle))) * size
        place.put(shapes, where, turn=degrees if turn is None else turn, size=grown * size)

    put([*walls()], 0, 0, 0)
    random = dice(8)
    people = [
        [ball((0.3, 0.42, 0.3), colour, cells=2).at(0, 0.4, 0), ball(0.2, '#f8d0a8', cells=2).at(0, 0.95, 0)]
        for colour in ('#e8645c', '#5c90e0', '#f0b850', '#78b868', '#a878d0', '#f0e8e0')
    ]
    for row in range(6):
        for angle in np.arange(-78, 79, 2.2 - row * 0.1):
            if random.random() < 0.72:
                person = people[random.integers(6)]
                sway = random.uniform(-0.5, 0.5)
                put(person, 23.1 + row * 1.5, 3.45 + row * 0.95, angle + sway, turn=angle, grown=1.25)
    arch = [plate([(-0.9, 0), (0.9, 0), (0.9, 2.3), (0.5, 3.0), (-0.5, 3.0), (-0.9, 2.3)], 0.3, '#7c5058', bevel=0.04)]
    for angle in range(-80, 81, 10):
        put(arch, 31.8, 10, angle)
        put(houses.flag(0.5, colour=TEAM_COLOURS[angle // 10 % 2]), 32, 14, angle + 5, turn=0, grown=6.5)
    for i, angle in enumerate(range(-66, 67, 12)):
        put(houses.banner(TEAM_COLOURS[i % 2]), 21.7, 3, angle, grown=1.8)
    gate = [
        plate([(-1.7, 0), (1.7, 0), (1.7, 2.6), (0.9, 3.6), (-0.9, 3.6), (-1.7, 2.6)], 0.5, ARENA_STONE, bevel=0.08),
        plate([(-1.3, 0), (1.3, 0), (1.3, 2.4), (0.7, 3.1), (-0.7, 3.1), (-1.3, 2.4)], 0.7, '#4c3040', bevel=0.04),
    ]
    put(gate, 21.6, 0, 0)


def walls():
    """The wall around the sand, the steps with the seats, and the outer wall."""
    yield lathe([(0, 22), (3.2, 22), (3.3, 21.6), (3.6, 21.6), (3.6, 22.4)], ARENA_STONE, sides=48, edge=20)
    for i in range(6):
        height, radius = 3.4 + i * 0.95, 22.4 + i * 1.5
        step = [(height, radius), (height, 23.9 + i * 1.5), (4.35 + i * 0.95, 23.9 + i * 1.5)]
        yield lathe(step, ('#e8c8a0', '#b88c64'), sides=48, edge=20)
    yield lathe([(9, 32), (13.5, 32), (13.7, 31.4), (14.4, 31.4)], ARENA_STONE, sides=48, edge=20)


def arena():
    place = Place(
        eye=(0, 3.4, -16), tilt=3, angle=44, sun=(38, 50), bright=2.7, shine='#ffdca8', sky=('#a8c0ff', '#e0b890'),
        haze=('#e8c0a8', 130), back=('#5c84dc', '#98b8f0', '#f4d0b8', '#f8d8b8'),
    )
    rough = waves(seed=3, size=5)
    place.put(
        land.ground(
            lambda x, z: 0.05 * rough(x, z),
            land.patched('#f0d09c', '#d8ac74', seed=6, size=6),
            left=-30, right=30, near=-18, far=30, cell=0.7,
        )
    )
    ranks(place)
    return place


def tower():
    """The top of the tower above the clouds."""
    place = Place(
        eye=(0, 20, -30), tilt=4, angle=38, sun=(24, 70), bright=2.6, shine='#ffc8a0', sky=('#8c94f0', '#e0a0c0'), light=0.65,
        haze=('#c8a8dc', 260), back=('#2c3488', '#5c5cb8', '#a880cc', '#f0a8b8', '#ffc8a8'),
    )
    random = dice(6)
    clouds = [[edged(piece.paint(('#fff0f4', '#a890d0')), 60) for piece in land.cloud(i + 1)] for i in range(5)]
    for _ in range(210):
        z = 6 + 240 * random.random() ** 1.5
        place.put(
            clouds[random.integers(5)],
            (random.uniform(-1, 1) * (34 + z * 0.8), random.uniform(-2, 1.5) + z * 0.012, z),
            turn=random.uniform(-30, 30),
            size=random.uniform(5, 9),
        )
    place.put(sights.high_tower(), (-21.5, -2, 24), size=17)
    place.put(sights.high_tower(), (34, 0, 74), size=17)
    rock = [
        turned([(-1.3, 0), (-0.7, 0.36), (-0.2, 0.7), (0, 0.74)], ('#a08cb8', '#6c5c90'), sides=9, edge=15),
        turned([(0, 0.74), (0.08, 0.66)], land.GRASS, sides=9),
    ]
    for x, y, z, size, top in (
        (15, 23, 22, 3.2, sights.oracle_tree()),
        (-31, 29, 50, 4.0, houses.house(3)),
        (33, 32, 58, 4.6, houses.tower(0.2, 0.9)),
        (21, 15.5, 16, 2.0, land.pine(2)),
    ):
        place.put(rock, (x, y, z), size=size)
        place.put(top, (x, y + size * 0.08, z), size=size * 0.8)
    return place


def magic_circle():
    """A round floor with two rings and a star of light."""
    light = '#8cecff'
    parts = [
        turned([(0, 8.2), (0.14, 8.1)], ('#a498d8', '#7c70b8'), sides=40),
        turned([(0.1, 6.9), (0.24, 6.8)], ('#b8a8e8', '#8c7cc8'), sides=40),
    ]
    for radius in (6.4, 3.6):
        profile = [(0.25, radius), (0.28, radius), (0.28, radius - 0.14), (0.25, radius - 0.14)]
        parts.append(lathe(profile, light, sides=48).shining(1.5))
    for start in (0, np.pi / 3):  # the star consists of two triangles
        corners = [(6.3 * np.sin(i * THIRD + start), 0.26, 6.3 * np.cos(i * THIRD + start)) for i in range(3)]
        for side in zip(corners, corners[1:] + corners[:1]):
            parts.append(tube(side, [(0.07, 0.03)] * 2, light, sides=4).shining(1.5))
    return parts


def summon():
    """A circle of stones on a clear night."""
    rough = waves(seed=6, size=14)
    place = Place(
        eye=(0, 6.4, -14), tilt=13, angle=42, sun=(40, 120), bright=1.5, shine='#b8c8ff', sky=('#7c84f0', '#a868d0'), light=0.62,
        haze=('#3c2c80', 110), back=('#14103c', '#2c2070', '#5c3c9c', '#8c58b0'),
    )
    place.ground = lambda x, z: smooth(np.hypot(x, z - 2), 11, 17) * (1.5 + 1.4 * rough(x, z))
    grass = land.patched('#5c6cb0', '#4c5094', seed=2, size=6)
    place.put(land.ground(place.ground, grass, left=-44, right=44, near=-12, far=60, cell=0.6))
    place.put(magic_circle(), (0, 0, 2))
    for i in range(11):
        angle = i * 2 * np.pi / 11 + 0.14
        x = 9.4 * np.sin(angle)
        z = 2 + 9.4 * np.cos(angle)
        if z > -5.2:  # not in front of the camera
            stone = land.lumpy(box(1.5, 4.2, 0.9, ('#a8a0e0', '#6860a8'), bevel=0.2), share=0.03, seed=i, edge=20)
            light = box(0.3, 1.7, 1.02, '#ffb0f8', bevel=0.03).at(0, 2.3, 0).shining(1.5)
            place.put([stone.at(0, 2, 0), light], (x, 0, z), turn=np.degrees(angle), size=1.0 + 0.2 * (i % 3))
    crystal = land.crystals(('#e0b0ff', '#8c60f0'), glow=0.35)
    for x, z, size in ((-11.5, 0, 1.2), (11.8, 1.5, 1.4), (-14, 8, 2.0), (14.5, 9, 2.2), (-6, 13.5, 1.4), (6.5, 13, 1.2)):
        place.put(crystal, (x, place.ground(x, z), z), turn=x * 20, size=size)
    place.strew(
        [land.pine(i, colour=('#4c6cb0', '#2c3c80')) for i in range(4)],
        tries=110, area=(-36, 36, 12, 46), sizes=(4, 7.5),
        free=lambda x, z: np.hypot(x, z - 2) > 14,
    )
    place.stars(low=200)
    place.hang([ball(1, '#fff0d0', cells=8).shining(1.2)], -420, 390, far=78, wide=70)
    return place


def guild_town():
    """Walled ground with a free site for each building of the window."""
    yards = ((-560, 90), (0, 130), (560, 90), (-300, -280), (300, -280))
    place = Place(
        eye=(0, 34, -46), tilt=33, angle=27, size=(2400, 1440), sun=(46, 50), haze=('#cfe4f4', 250), back=('#cfe4f4', '#cfe4f4')
    )
    spots = [place.spot(*yard)[0] for yard in yards]
    square = place.spot(0, -90)[0]
    off_road = land.away_from(*([square[[0, 2]], spot[[0, 2]]] for spot in spots))

    def paved(x, z):
        yards = [smooth(-np.hypot(x - spot[0], z - spot[2]), -5.0, -4.6) for spot in (square, *spots)]
        return np.max([*yards, smooth(-off_road(x, z), -1.5, -1.2)], 0)

    grass = land.patched(land.GRASS[1], land.GRASS[0], seed=8, size=9)

    def colour(x, y, z):
        return land.blended(grass(x, y, z), '#ecd8b4', paved(x, z) * (0.9 + 0.1 * waves(seed=2, size=1.5)(x, z)))

    rough = waves(seed=3, size=20)
    place.ground = lambda x, z: smooth(z + 3 * rough(x, 0), 27, 48) * (5 + 3 * rough(x, z))
    place.put(land.ground(place.ground, colour, left=-66, right=66, near=-32, far=150, cell=0.36))
    place.put(houses.fountain(), square, size=3.4)
    wall = [box(6.2, 2.3, 0.8, PALE, bevel=0.05).at(0, 1.15, 0)] + [
        box(0.7, 0.6, 0.9, PALE, bevel=0.04).at(x, 2.55, 0) for x in np.arange(-2.7, 3, 1.08)
    ]
    for i, x in enumerate(np.arange(-35, 36, 7.0)):
        z = 25.5 - 0.004 * x * x
        place.put(wall, (x + 3.5, 0, z))
        place.put(houses.tower(0.2, 0.72, wall=PALE, top=SLATE, point=0.42), (x, 0, z), size=5.2)
    random = dice(7)
    taken = []
    plants = [land.tree(i) for i in range(4)] + [land.pine(i) for i in range(2)] + [land.bush(1)]
    for _ in range(1600):
        x, z = random.uniform(-48, 48), random.uniform(-22, 70)
        size = random.uniform(2.4, 3.8)
        # Keeps the roads, the wall and the sites of the buildings free, including the areas in front of and beside them.
        around = paved(np.array([x, x - 1.2, x + 1.2, x, x]), np.array([z, z, z, z - 1.2, z + 2.4]))
        if np.max(around) > 0 or 22.5 < z < 28 or rough(x * 3, z * 3) < -0.05:
            continue
        if any(np.hypot(x - a, z - b) < 1.9 for a, b in taken):
            continue
        if z < 20 and any(abs(x - site[0]) < 5.2 and site[2] - 8.5 < z < site[2] for site in spots):
            continue
        taken.append((x, z))
        place.put(plants[random.integers(7)], (x, place.ground(x, z), z), turn=random.uniform(0, 360), size=size * 0.8)
    return place


PICTURES = {
    'LoginBg/login.jpg': lambda: (login(), {'samples': 56}),
    **{
        f'Map/{make.__name__}.jpg': lambda make=make: (make(), {'share': 0.8})
        for make in (tavern, arena, tower, summon, guild_town)
    },
}
