"""The backgrounds of battles."""
import numpy as np

import dusk
import kingdom
import light
import weapons
from places import houses, land, rooms, sights
from places.battlefield_parts import field, rim, soil, sow, tufts
from places.cast import statue
from places.houses import LIGHT, WOOD
from places.land import FIFTH, blended, dice, smooth, waves
from shapes import ball, box, mixed, plate, rgb, star, tube, turned
from things.buildings import palm, windmill
from things.lands import boat
from things.parts import placed


def meadow():
    place = field(waves(seed=4, size=13), soil('#9cdc60', '#74bc50', ('#e4cc98', '#ccac78')), haze=('#bfe2f4', 125))
    place.mountains(
        150, ('#7cc4a0', '#60a890'), '#f4fcff', (-980, 300, 420, 250), (-560, 330, 330, 190), (180, 310, 380, 215),
        (700, 320, 420, 260), (1150, 300, 330, 200),
    )
    place.hang(sights.castle(), -190, 322, far=70, wide=92)
    sow(
        place,
        [land.tree(i) for i in range(5)] + [land.pine(i) for i in range(3)],
        count=20, seed=5, size=(3.0, 4.6), near=8.5, gap=0.9,
    )
    sow(place, [land.bush(1), [land.rock(2)], land.bush(2), [land.rock(3)]], count=24, seed=6, size=(0.5, 1.2), near=-5)
    tufts(place, (('#b4ec70', '#70b84c'), ('#a4e068', '#5ca444')), count=380, seed=7)
    tufts(place, ('#fff4f0', '#ffd858', '#ff9cb0'), count=90, seed=8, size=(0.1, 0.16))
    fence = [box(0.1, 0.9, 0.1, WOOD).at(x, 0.4, 0) for x in (-1, 0, 1)] + [
        box(2.2, 0.09, 0.06, WOOD, bevel=0.01).at(0, y, -0.06) for y in (0.35, 0.68)
    ]
    for x in (-9.6, -7.4, -5.2, 5.6, 7.8, 10):
        place.put(fence, (x, place.ground(x, 9.4), 9.4))
    return place


def ruins():
    stone = ('#dcc4bc', '#9c8890')
    random = dice(3)
    place = field(
        waves(seed=9, size=12),
        soil('#a8b078', '#8c9068', ('#c4a890', '#ac9080'), seed=5),
        rise=0.7, sun=(27, 60), shine='#ffc088', bright=3.2, sky=('#a8a0e0', '#e0a090'), light=0.6, haze=('#f6b08c', 130),
    )
    place.mountains(
        150, ('#b07c98', '#986c90'), None, (-1000, 290, 420, 240), (-420, 310, 380, 170), (330, 300, 420, 230),
        (960, 290, 420, 200)
    )
    column = [turned([(0, 0.5), (0.16, 0.5), (0.2, 0.38), (3.2, 0.33), (3.25, 0.5), (3.5, 0.52)], stone, sides=12, edge=30)]
    stump = [
        land.lumpy(
            turned([(0, 0.5), (0.16, 0.5), (0.2, 0.38), (0.9, 0.37), (1.5, 0.36), (1.7, 0.2)], stone, sides=12),
            share=0.04, seed=3,
        )
    ]
    fallen = [column[0].copy().turn(0, 0, 90).at(1.7, 0.34, 0)]
    arch = column + [
        column[0].copy().at(3, 0, 0),
        box(4.4, 0.6, 1.0, stone, bevel=0.06).at(1.5, 3.8, 0),
        box(3.4, 0.4, 0.9, stone, bevel=0.06).at(1.3, 4.3, 0),
    ]
    for kind, x, z, turn, size in (
        (arch, -14.5, 11, 14, 1.0), (column, -8.6, 9.6, 0, 0.95), (stump, -5.8, 9.3, 0, 1.0), (column, 5.4, 10, 0, 0.95),
        (column, 8.6, 10, 0, 0.95), (stump, 11.4, 9.4, 0, 1.0), (arch, 14.5, 11.5, -12, 1.0), (fallen, -1.6, 10.2, 12, 0.9),
        (fallen, -15.5, 3, 40, 0.9), (stump, 13.8, -1.2, 0, 1.0), (column, -20, 12, 0, 1.1), (column, 20.5, 9, 0, 1.1),
    ):
        place.put(kind, (x, place.ground(x, z) - 0.08, z), turn, size)
    slabs = [[box(1.56, 0.1, 1.06, (mixed('#dcc0ac', '#b89c98', share),) * 2, bevel=0.05)] for share in (0, 0.3, 0.6, 0.9)]
    for row, z in enumerate(np.arange(-3.6, 6.4, 1.14)):
        for x in np.arange(-9.6, 9.7, 1.64) + 0.8 * (row % 2):
            if np.hypot(x / 9.4, (z - 0.8) / 5.2) + random.uniform(-0.1, 0.22) < 1:
                place.put(
                    slabs[random.integers(4)], (x, place.ground(x, z) - 0.03 + random.uniform(-0.015, 0.01), z),
                    turn=random.uniform(-1.6, 1.6)
                )
    sow(place, [[land.rock(i, colour=stone)] for i in range(1, 5)], count=26, seed=6, size=(0.4, 1.2), near=-5)
    sow(
        place,
        [land.tree(3, leaf=('#d89060', '#985454')), land.bush(2, leaf=('#c8a868', '#948050'))],
        count=14, seed=8, size=(1.2, 3.6), near=8.6,
    )
    tufts(place, (('#d4c878', '#948c58'), ('#c0c070', '#7c8450')), count=260, seed=7)
    return place


def snow():
    place = field(
        waves(seed=14, size=13),
        soil('#f6faff', '#dce8f8', ('#e8eef8', '#d4deee'), seed=7),
        rise=1.0, sun=(34, 46), shine='#ffecd4', bright=2.2, sky=('#a0c4ff', '#c8d4f0'), light=0.6, haze=('#c4dcf4', 130),
    )
    place.mountains(
        150, ('#94b0dc', '#84a0cc'), '#ffffff', (-1020, 300, 400, 300), (-520, 310, 360, 230), (60, 300, 420, 280),
        (560, 310, 340, 220), (1050, 300, 420, 310),
    )
    sow(
        place,
        [land.pine(i, colour=('#4ca08c', '#2c6c70'), snow='#fafcff') for i in range(5)],
        count=24, seed=5, size=(3.0, 5.0), near=8.6, gap=0.8,
    )
    ice = land.crystals(('#c8f0ff', '#78c0f0'))
    for x, z, size in ((-12.8, 8.2, 1.3), (12, 8.8, 1.6), (15.5, 1.5, 1.1), (-16, 1.0, 1.1)):
        place.put(ice, (x, place.ground(x, z), z), turn=x * 30, size=size)
    sow(place, [[land.rock(i, colour=('#f4f8ff', '#8c9cb8'))] for i in range(1, 5)], count=26, seed=6, size=(0.5, 1.4), near=-5)
    tufts(place, (('#f0f8ff', '#a8c4dc'),), count=150, seed=7)
    place.put(houses.house(3, top=('#fcfdff', '#d0dcf0')), (-6.6, place.ground(-6.6, 11.6), 11.6), turn=18, size=3.0)
    return place


def embers():
    stone = ('#80586c', '#503448')
    cracks = waves(seed=31, size=7, rough=2)
    ground = soil('#906878', '#6c4c60', ('#a87c74', '#8c6468'), seed=9)

    def colour(x, y, z):
        shade = ground(x, y, z)
        glow = smooth(-np.abs(cracks(x, z)), -0.045, -0.012) * rim(x, z) * (z < 20)
        return np.where((y < -30)[:, None], rgb('#ff8040'), shade + (rgb('#ff9444') - shade) * glow[:, None])

    place = field(
        waves(seed=19, size=12),
        colour, sun=(38, 42), shine='#ffc8a0', bright=2.6, sky=('#9880c0', '#ff9868'), light=0.66, haze=('#d8584c', 135),
    )
    place.mountains(
        150, ('#7c3c5c', '#6c3454'), '#ffc060', (-900, 300, 460, 300), (-260, 310, 300, 170), (420, 300, 460, 320),
        (1060, 310, 330, 200)
    )
    place.put(sights.lair(), (-3.4, place.ground(-3.4, 12.6) - 0.2, 12.6), size=3.4)
    spike = [land.lumpy(turned([(-0.2, 0.5), (0.8, 0.36), (2.4, 0)], stone, sides=7), share=0.07, seed=4, edge=15).turn(0, 0, 9)]
    sow(place, [spike, [land.rock(2, colour=stone)], [land.rock(4, colour=stone)]], count=26, seed=5, size=(0.8, 1.7), near=8.6)
    sow(place, [[land.rock(i, colour=stone)] for i in range(1, 4)], count=22, seed=6, size=(0.4, 1.1), near=-5)
    pool = [
        turned([(0, 1.1), (0.06, 1)], ('#ffd070', '#ff8430'), sides=14).shining(1.3),
        land.lathe([(-0.1, 1.5), (0.16, 1.2), (0.12, 1.02), (-0.1, 1.0)], stone, sides=14, edge=20),
    ]
    for x, z, size in ((-12.5, 9.4, 1.3), (13, 9.0, 1.2), (17, 1.0, 1.1), (3, 11.4, 1.2)):
        place.put(pool, (x, place.ground(x, z) + 0.05, z), size=size)
    return place


def coast():
    place = field(
        waves(seed=8, size=12), soil('#fcecc0', '#ecd098', ('#f4dca8', '#e0c088'), seed=11), rise=0.8, fall=5,
        haze=('#c4e8f4', 260)
    )
    place.put(land.water('#48b8dc', left=-500, right=500, near=12, far=1500, y=-0.7, wet=0.25))
    foam = land.ground(
        lambda x, z: -0.68 + 0 * x,
        lambda x, y, z: blended('#48b8dc', '#f4ffff', smooth(place.ground(x, z), -1.5, -0.8)),
        left=-40, right=40, near=12, far=24, cell=0.2,
    )
    place.put(foam)
    sow(place, [palm()], count=14, seed=5, size=(2.0, 3.1), near=8.2, far=12.5)
    sow(place, [land.bush(1), land.bush(2)], count=12, seed=7, size=(0.7, 1.3), near=8.2, far=12.5)
    sow(
        place,
        [[land.rock(i, colour=('#dcd0c8', '#a89898'))] for i in range(1, 5)],
        count=24, seed=6, size=(0.4, 1.3), near=-5, far=14,
    )
    shell = [turned([(0, 0.5), (0.3, 0.4), (0.9, 0)], ('#ffc8c0', '#e88c90'), sides=7, edge=20).turn(70)]
    sow(
        place,
        [shell, [plate(star(5, 0.6, 0.28), 0.2, ('#ff9c70', '#e06450'), rise=0.1, bevel=0.05).turn(90)]],
        count=18, seed=9, size=(0.22, 0.4), near=-5,
    )
    for x, z, size in ((-13, 34, 2.4), (7, 44, 2.6), (30, 60, 3)):
        place.put(boat(), (x, -0.8, z), size=size * 1.7)
    return place


def wood():
    place = field(
        waves(seed=6, size=12),
        soil('#74b068', '#508858', ('#b0a474', '#908860'), seed=13),
        rise=0.8, sun=(40, 20), shine='#e8ffb0', bright=2.2, sky=('#5c9ca0', '#4c7c60'), light=0.6, haze=('#7cb89c', 60),
    )
    trunk = [
        tube([(0, -0.2, 0), (0.1, 2, 0), (-0.1, 5, 0), (0.1, 9, 0)], [0.75, 0.5, 0.45, 0.4], land.BARK, sides=9, steps=3)
    ] + [
        tube(
            [(0, 0.7, 0), (0.6 * np.sin(a), 0.2, 0.6 * np.cos(a)), (1.3 * np.sin(a), -0.15, 1.3 * np.cos(a))],
            [0.3, 0.2, 0.05], land.BARK, sides=6, steps=2,
        )
        for a in np.arange(5) * FIFTH
    ]
    leaves = [
        land.lumpy(ball((1.9, 1.3, 1.6), ('#6cbc5c', '#2c7848')), share=0.08, seed=i).at(x, y, z)
        for i, (x, y, z) in enumerate(((0, 5.6, 0), (1.5, 4.9, 0.3), (-1.5, 5.1, -0.2)))
    ]
    sow(place, [trunk + leaves], count=20, seed=5, size=(0.9, 1.3), near=8.4, far=15.5, gap=2.8)
    sow(
        place, [land.bush(i, leaf=('#5cac5c', '#2c7048')) for i in (1, 2)] + [[land.rock(2, colour=('#8ca08c', '#5c7468'))]],
        count=34, seed=6, size=(0.5, 1.3), near=-5
    )
    cap = [
        turned([(0, 0.14), (0.5, 0.1)], '#fff0d8', sides=7),
        turned([(0.42, 0.5), (0.56, 0.44), (0.8, 0)], ('#ff7c60', '#d84c50'), sides=9, edge=60),
        *(ball(0.07, '#fff6e0', cells=1).at(0.26 * np.sin(a), 0.66, 0.26 * np.cos(a)) for a in np.arange(5) * FIFTH),
    ]
    sow(place, [cap], count=26, seed=9, size=(0.4, 0.9), near=-5)
    tufts(place, (('#7ccc68', '#3c8450'), ('#9cd868', '#4c9450')), count=420, seed=7)
    return place


def marsh():
    pools = waves(seed=23, size=7, rough=2)
    own = soil('#a8c468', '#7ca058', ('#ccbc88', '#b0a06c'), seed=15)

    def wet(x, z):
        return smooth(pools(x, z), 0.12, 0.3) * smooth(rim(x, z), 0.2, 0.7)

    place = field(
        waves(seed=5, size=14),
        lambda x, y, z: blended(own(x, y, z), '#6c7c54', wet(x, z)),
        rise=0.5, fall=8, sun=(24, 60), shine='#ffd890', bright=2.8, sky=('#b0c8d8', '#c0b888'), light=0.7, haze=('#e8e0b0', 100),
    )
    place.put(
        land.ground(
            lambda x, z: place.ground(x, z) + 0.05 - 0.4 * (1 - wet(x, z)),
            lambda x, y, z: blended('#6cb4b0', '#98d0c0', 0.5 + 0.5 * pools(x * 2, z * 2)),
            left=-30, right=30, near=-8, far=16, cell=0.3,
        )
    )
    dead = [tube([(0, -0.1, 0), (0.1, 1.4, 0), (-0.1, 3, 0)], [0.3, 0.2, 0.1], ('#8c7c68', '#5c5048'), sides=7, steps=3)] + [
        tube(
            [(0, y, 0), (s * 0.6, y + 0.5, 0), (s * 0.9, y + 1.2, 0.1)], [0.1, 0.07, 0], ('#8c7c68', '#5c5048'), sides=5, steps=2
        )
        for y, s in ((1.5, 1), (2.0, -1), (2.6, 1))
    ]
    sow(place, [dead, land.tree(2, leaf=('#c8b458', '#7c8448')), dead], count=16, seed=5, size=(1.2, 2.2), near=8.6, gap=1.6)
    reed = [
        tube([(x, 0, z), (x * 1.2, 1.1, z)], [0.03, 0.02], '#8c9c50', sides=4)
        for x, z in ((0, 0), (0.16, 0.1), (-0.15, 0.08), (0.05, -0.14))
    ]
    reed += [
        turned([(0.95, 0.05), (1.3, 0.05)], ('#a0704c', '#7c5038'), sides=6).at(x, 0, z)
        for x, z in ((0, 0), (0.19, 0.1), (-0.18, 0.08))
    ]
    sow(place, [reed], count=90, seed=6, size=(0.8, 1.5), near=-5, gap=0.5)
    lily = [
        turned([(0.1, 0.5), (0.13, 0.46)], ('#8ccc68', '#5c9c50'), sides=9),
        turned([(0.13, 0.1), (0.3, 0.2), (0.34, 0.05)], ('#ffe0f0', '#f0a0c0'), sides=6),
    ]
    sow(place, [lily], count=26, seed=8, size=(0.5, 0.9), near=-4)
    return place


def desert():
    place = field(
        waves(seed=17, size=11),
        soil('#f8cc84', '#e0a460', ('#f0c080', '#d8a060'), seed=17),
        rise=1.3, sun=(36, 50), shine='#ffe0a0', bright=3.0, sky=('#a8c8f0', '#e8b880'), light=0.6, haze=('#fcdca8', 130),
    )
    place.mountains(
        150, ('#e8a070', '#d08460'), None, (-980, 300, 420, 230), (-380, 310, 300, 130), (360, 300, 440, 240),
        (1000, 300, 380, 170)
    )
    cactus = [tube([(0, -0.1, 0), (0, 2, 0)], [0.26, 0.24], ('#7cc070', '#3c8858'))] + [
        tube(
            [(0, y, 0), (s * 0.6, y + 0.1, 0), (s * 0.62, y + 0.9, 0)],
            [0.17, 0.17, 0.15], ('#7cc070', '#3c8858'), sides=7, steps=3,
        )
        for y, s in ((0.7, 1), (1.0, -1))
    ]
    table = [
        land.lumpy(
            turned([(-0.2, 1.3), (0.6, 1.1), (1.8, 0.9), (2.4, 1.15), (2.7, 1.0)], ('#e89868', '#b06850')),
            share=0.05, seed=4, edge=15,
        )
    ]
    sow(place, [cactus, table, cactus], count=15, seed=5, size=(0.9, 1.6), near=8.8, gap=2)
    glass = land.crystals(('#e0fff4', '#70d0c8'), sides=5)
    sow(
        place,
        [glass, [land.rock(1, colour=('#f0b080', '#b87858'))], [land.rock(3, colour=('#f0b080', '#b87858'))]],
        count=30, seed=6, size=(0.4, 1.1), near=-5,
    )
    ribs = [
        tube([(s * 0.1, 1.1, z), (s * 0.8, 0.8, z), (s * 0.7, -0.1, z)], [0.08, 0.1, 0.05], '#fff4e0', sides=5, steps=3)
        for z in (0, 0.5, 1.0, 1.5)
        for s in (-1, 1)
    ]
    place.put(ribs, (13.5, place.ground(13.5, 3), 3), turn=70, size=1.1)
    tufts(place, (('#d8c070', '#a08850'),), count=140, seed=7)
    return place


def mine():
    """Underground, with walls in the background."""
    stone = ('#8c84a8', '#544c70')
    place = field(
        waves(seed=16, size=10),
        soil('#a098b4', '#7c7494', ('#c4b4ac', '#a0908c'), seed=19),
        rise=1.0, fall=2, sun=(60, 20), shine='#c0c8ff', bright=1.3, sky=('#8480bc', '#a08078'), light=0.7, haze=('#2c2444', 70),
    )
    random = dice(3)
    for x in np.arange(-27, 28, 3.2):
        for y in (0.5, 4.5):
            place.put(
                [land.rock(int(random.integers(1, 7)), colour=stone, edge=12)],
                (x + random.uniform(-1, 1), y, 14.5 + y * 0.3 - 0.005 * x * x),
                turn=random.uniform(0, 360),
                size=random.uniform(5, 7),
            )
    timber = [box(0.4, 4.4, 0.4, WOOD, bevel=0.04).at(x, 2.2, 0) for x in (-1.9, 1.9)] + [
        box(5, 0.45, 0.5, WOOD, bevel=0.04).at(0, 4.5, 0),
        plate([(-1.7, 0), (1.7, 0), (1.7, 3.2), (0.9, 4.2), (-0.9, 4.2), (-1.7, 3.2)], 0.2, '#181028', bevel=0).at(0, 0, 0.3),
    ]
    for x in (-9.5, 8.5):
        place.put(timber, (x, place.ground(x, 10.6), 10.6))
        for side in (-2.6, 2.6):
            place.put([box(0.3, 0.42, 0.3, LIGHT, bevel=0.04).shining(2)], (x + side, 3.4, 10.2))
            place.lamp((x + side, 3.3, 9.6), power=260)
    ore = [land.crystals(colour, glow=0.5) for colour in (('#a0f0ff', '#40a0f0'), ('#ffb8f0', '#b060e0'), ('#ffe890', '#f0a040'))]
    sow(place, ore, count=22, seed=5, size=(0.8, 1.5), near=8, far=12, gap=1.6)
    sow(place, ore + [[land.rock(i, colour=stone)] for i in range(1, 7)], count=30, seed=6, size=(0.35, 1.0), near=-5)
    rails = [box(0.1, 0.08, 7, ('#a0a4b8', '#6c7088'), bevel=0.01).at(x, 0.12, 0) for x in (-0.5, 0.5)] + [
        box(1.6, 0.06, 0.24, WOOD, bevel=0.01).at(0, 0.05, z) for z in np.arange(-3.2, 3.3, 0.7)
    ]
    place.put(rails, (14.5, place.ground(14.5, 4), 4), turn=64)
    return place


def plain():
    place = field(
        waves(seed=4, size=15),
        soil('#f0d468', '#d4b04c', ('#e8d0a0', '#d0b080'), seed=21),
        rise=0.8, sun=(40, 55), shine='#ffe8b0', haze=('#d8ecf4', 140),
    )
    place.mountains(
        150, ('#b8cc80', '#98b070'), None, (-900, 310, 460, 120), (-200, 310, 420, 90), (500, 310, 460, 130),
        (1080, 300, 360, 110)
    )
    for x, z, size in ((-12.5, 13.4, 3.2), (3.5, 14.5, 2.8), (15.5, 14, 3.4)):
        place.put(placed(windmill(), turn=180), (x, place.ground(x, z) - 0.1, z), turn=14, size=size)
    ear = [
        tube([(x, 0, z), (x * 1.3, 0.9, z * 1.2)], [0.03, 0.02], '#e0b850', sides=4) for x in (-0.2, 0, 0.2) for z in (-0.12, 0.1)
    ]
    ear += [
        turned([(0.8, 0.03), (0.95, 0.07), (1.25, 0)], ('#ffe088', '#e8b048'), sides=5).at(x * 1.3, 0, z * 1.2)
        for x in (-0.2, 0, 0.2)
        for z in (-0.12, 0.1)
    ]
    sow(place, [ear], count=420, seed=5, size=(0.7, 1.1), near=8, far=14, gap=0.5)
    sow(place, [ear], count=120, seed=6, size=(0.6, 0.9), near=-5, gap=0.5)
    bale = [turned([(-0.5, 0.55), (0.5, 0.55)], ('#f8dc80', '#d8a850'), sides=14).turn(0, 0, 90).at(0, 0.5, 0)]
    sow(place, [bale, land.bush(1)], count=12, seed=8, size=(0.9, 1.4), near=2, gap=2)
    tufts(place, (('#f8e08c', '#d0a850'), ('#d8d878', '#a8a850')), count=300, seed=7)
    return place


def hills():
    place = field(
        waves(seed=13, size=12),
        soil('#e8a860', '#c47c48', ('#e8c8a0', '#cca07c'), seed=23),
        rise=1.4, sun=(32, 55), shine='#ffdca0', bright=2.8, sky=('#a8c0f0', '#e0a880'), haze=('#f8d8b8', 125),
    )
    place.mountains(
        150, ('#d89068', '#bc7458'), None, (-960, 300, 420, 250), (-400, 310, 360, 180), (280, 300, 420, 230),
        (900, 300, 460, 270)
    )
    leaves = (('#ffb850', '#d87038'), ('#f88c48', '#b84838'), ('#f8d060', '#d89040'))
    sow(place, [land.tree(i, leaf=leaves[i % 3]) for i in range(6)], count=24, seed=5, size=(2.8, 4.6), near=8.4, gap=0.85)
    sow(
        place,
        [land.bush(i, leaf=leaves[i]) for i in range(3)] + [[land.rock(i, colour=('#d8a080', '#a07060'))] for i in (1, 2)],
        count=30, seed=6, size=(0.5, 1.2), near=-5,
    )
    place.put(houses.house(5), (6.4, place.ground(6.4, 12), 12), turn=-14, size=3.2)
    tufts(place, (('#f0b868', '#b87848'), ('#e8d080', '#b09050')), count=320, seed=7)
    return place


def heights():
    """A mountain top above the clouds at night."""
    stone = ('#a8a0e0', '#6458a8')
    place = field(
        waves(seed=3, size=12),
        soil('#9c98d4', '#7c78b8', ('#c0b8e8', '#a098d0'), seed=25),
        rise=0.5, fall=30, sun=(44, 50), shine='#c8d0ff', bright=1.7, sky=('#7c84f0', '#a868d0'), light=0.6,
        haze=('#443894', 110),
    )
    random = dice(6)
    place.clouds(90, ('#b8a8f0', '#5c4cac'), *((random.uniform(-1250, 1250), random.uniform(240, 420), 90) for _ in range(60)))
    place.stars(low=400)
    pillar = [
        land.lumpy(box(1.2, 4, 0.8, stone, bevel=0.2), share=0.03, seed=2, edge=20).at(0, 1.8, 0),
        box(0.26, 1.6, 0.92, '#8cecff', bevel=0.03).at(0, 2.2, 0).shining(1.5),
    ]
    for i, x in enumerate((-19, -13.5, -8.5, -3.6, 3.6, 8.5, 13.5, 19)):
        place.put(pillar, (x, place.ground(x, 10) - 0.2, 10.4 - 0.01 * x * x), turn=x * 2, size=0.9 + 0.16 * (i % 3))
    ring = [
        land.lathe([(0.02, r), (0.06, r), (0.06, r - 0.12), (0.02, r - 0.12)], '#8cecff', sides=60).shining(1.2)
        for r in (5.4, 5.0)
    ]
    place.put(ring, (0, 0.02, 0.8), size=(1.5, 1, 0.86))
    crystal = land.crystals(('#e0b0ff', '#8c60f0'), glow=0.35)
    sow(place, [crystal, [land.rock(2, colour=stone)], [land.rock(3, colour=stone)]], count=34, seed=8, size=(0.4, 1.1), near=-5)
    return place


def giants():
    """Statues of heroes around the battlefield."""
    stone = ('#dcd4cc', '#6c6468')
    place = field(
        waves(seed=15, size=13),
        soil('#98c078', '#74a060', ('#d8ccb4', '#b8a890'), seed=27),
        rise=0.8, sun=(40, 46), haze=('#c8dce8', 125),
    )
    place.mountains(
        150, ('#98b0b8', '#7c949c'), '#f4f8fc', (-980, 300, 400, 280), (-460, 310, 340, 190), (420, 300, 400, 250),
        (960, 300, 420, 300)
    )
    for hero, weapon, x, turn in (
        (kingdom.ada, weapons.sword, -13, 160), (light.seraphine, weapons.lance, -4.6, 172),
        (dusk.morrow, weapons.staff, 4.6, 188),
        (kingdom.oswin, weapons.halberd, 13, 200),
    ):
        y = place.ground(x, 12.4)
        place.put([box(2.8, 1.2, 2.6, stone, bevel=0.1).at(0, 0.4, 0)], (x, y, 12.4))
        place.put(statue(stone, hero(), weapon()), (x, y + 1, 12.4), turn, size=2.1)
    sow(
        place,
        [land.pine(i) for i in range(3)] + [[land.rock(i)] for i in (1, 2, 3)],
        count=20, seed=5, size=(1.4, 3.4), near=9, gap=1.2,
    )
    sow(place, [[land.rock(i, colour=stone)] for i in range(1, 5)] + [land.bush(1)], count=28, seed=6, size=(0.4, 1.1), near=-5)
    tufts(place, (('#a8d880', '#6c9c5c'), ('#c0dc90', '#80a868')), count=340, seed=7)
    return place


def sand():
    """The sand of the arena."""
    place = field(
        waves(seed=3, size=5),
        soil('#f0d09c', '#d8ac74', ('#f4d8a8', '#e0b880'), seed=29),
        rise=0.1, fall=0, sun=(42, 46), shine='#ffe4b8', haze=('#e8c0a8', 130),
    )
    rooms.ranks(place, 0.76)
    sow(
        place,
        [[land.rock(i, colour=('#e8cca0', '#b89068'))] for i in range(1, 4)],
        count=16, seed=6, size=(0.15, 0.4), near=-5, far=10,
    )
    return place


PICTURES = {
    f'Map/{make.__name__}_hd.jpg': lambda make=make: (make(), {'small': f'{make.__name__}.jpg'})
    for make in (meadow, ruins, snow, embers, coast, wood, marsh, desert, mine, plain, hills, heights, giants, sand)
}
