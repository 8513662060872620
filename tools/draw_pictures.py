#!/usr/bin/env python3
"""Draws the images that the windows of the sample world share: draw_pictures.py

Sliced images contain their border (left, bottom, right, top) in the PNG text "Border".
"""
import math
import struct
import zlib
from pathlib import Path


def colour(text):
    return [int(text[i:i + 2], 16) for i in (0, 2, 4)]


def mix(a, b, share):
    return [x + (y - x) * share for x, y in zip(a, b)]


class Picture:
    def __init__(self, width, height):
        self.width = width
        self.height = height
        self.pixels = [[0.0, 0.0, 0.0, 0.0] for _ in range(width * height)]  # red, green, blue, alpha 0..1

    def paint(self, distance, top, bottom=None, alpha=1.0):
        """Fills the area where distance(x, y) is negative, with soft edges and a vertical gradient from `top` to `bottom`."""
        top = colour(top)
        bottom = colour(bottom) if bottom else top
        for y in range(self.height):
            shade = mix(top, bottom, y / max(1, self.height - 1))
            for x in range(self.width):
                cover = min(1.0, max(0.0, 0.5 - distance(x + 0.5, y + 0.5))) * alpha
                if cover <= 0:
                    continue
                pixel = self.pixels[y * self.width + x]
                whole = cover + pixel[3] * (1 - cover)
                for i in range(3):
                    pixel[i] = (shade[i] * cover + pixel[i] * pixel[3] * (1 - cover)) / whole
                pixel[3] = whole

    def save(self, path, border=None):
        rows = bytearray()
        opaque = all(pixel[3] > 0.999 for pixel in self.pixels)
        for y in range(self.height):
            rows.append(0)  # the filter of this row: none
            for pixel in self.pixels[y * self.width:(y + 1) * self.width]:
                rows += bytes(round(value) for value in pixel[:3])
                if not opaque:
                    rows.append(round(pixel[3] * 255))

        def chunk(kind, data):
            return struct.pack('>I', len(data)) + kind + data + struct.pack('>I', zlib.crc32(kind + data))

        header = struct.pack('>IIBBBBB', self.width, self.height, 8, 2 if opaque else 6, 0, 0, 0)
        text = chunk(b'tEXt', b'Border\0' + ' '.join(map(str, border)).encode()) if border else b''
        data = chunk(b'IDAT', zlib.compress(bytes(rows), 9))
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(b'\x89PNG\r\n\x1a\n' + chunk(b'IHDR', header) + text + data + chunk(b'IEND', b''))


# ---- Shapes: functions that return the signed distance from the edge, which is negative inside
def box(left, top, right, bottom, radius):
    """A box with rounded corners."""
    center_x, center_y = (left + right) / 2, (top + bottom) / 2
    half_width, half_height = (right - left) / 2 - radius, (bottom - top) / 2 - radius

    def distance(x, y):
        dx = abs(x - center_x) - half_width
        dy = abs(y - center_y) - half_height
        return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - radius

    return distance


def disc(center_x, center_y, radius):
    return lambda x, y: math.hypot(x - center_x, y - center_y) - radius


def ring(center_x, center_y, radius, width):
    return without(disc(center_x, center_y, radius), disc(center_x, center_y, radius - width))


def line(x0, y0, x1, y1, width):
    def distance(x, y):
        along = ((x - x0) * (x1 - x0) + (y - y0) * (y1 - y0)) / ((x1 - x0) ** 2 + (y1 - y0) ** 2)
        along = min(1, max(0, along))
        return math.hypot(x - x0 - along * (x1 - x0), y - y0 - along * (y1 - y0)) - width / 2

    return distance


def polygon(*points):
    def distance(x, y):
        near = 1e9
        inside = False
        for (x0, y0), (x1, y1) in zip(points, points[1:] + points[:1]):
            near = min(near, line(x0, y0, x1, y1, 0)(x, y))
            if (y0 > y) != (y1 > y) and x < (x1 - x0) * (y - y0) / (y1 - y0) + x0:
                inside = not inside
        return -near if inside else near

    return distance


def any_of(*shapes):
    return lambda x, y: min(shape(x, y) for shape in shapes)


def both(*shapes):
    return lambda x, y: max(shape(x, y) for shape in shapes)


def without(shape, hole):
    return lambda x, y: max(shape(x, y), -hole(x, y))


def within(shape, by):
    """Moves the edge inwards by this distance."""
    return lambda x, y: shape(x, y) + by


def above(height):
    """The part of the image above this height."""
    return lambda x, y: y - height


def frame(size, radius, rim, fill, thick=1, shine=0.25, lip=None, gloss=0, line=None):
    """A rounded plate with a dark edge, a rim, a filling and a highlight below the upper rim.

    lip: colour of the visible lower side, which makes the plate look thick. gloss: how much lighter the upper half is.
    line: colour of a second, thin rim.
    """
    plate = box(0, 0, size, size, radius)
    inside = within(plate, 2 + thick)
    face = box(2 + thick, 2 + thick, size - 2 - thick, size - 2 - thick - (4 if lip else 0), radius - 2 - thick)
    picture = Picture(size, size)
    picture.paint(plate, '070B16', alpha=0.75)
    picture.paint(within(plate, 2), *rim)
    picture.paint(inside, lip or fill[1])
    picture.paint(face, *fill)
    if gloss:
        picture.paint(both(within(face, 1), above(size * 0.46)), 'FFFFFF', alpha=gloss)
    if shine:
        picture.paint(without(face, lambda x, y: face(x, y - 2)), 'FFFFFF', alpha=shine)
    if line:
        picture.paint(without(inside, within(inside, 2)), '070B16', alpha=0.35)
        picture.paint(without(within(inside, 5), within(inside, 6.6)), line, alpha=0.45)
    return picture


GOLD = ('FFE6A4', 'A8742E')
STEEL = ('8098D2', '3C4C80')


def knob(size, fill, lip, sign):
    """A small round button. `sign` is a shape for a size of 64 × 64."""
    def fitting(shape):
        return lambda x, y: shape(x * 64 / size, y * 64 / size) * size / 64
    picture = Picture(size, size)
    picture.paint(fitting(disc(32, 32, 31)), '070B16', alpha=0.75)
    picture.paint(fitting(disc(32, 32, 29)), *GOLD)
    picture.paint(fitting(disc(32, 32, 25)), lip)
    picture.paint(fitting(both(disc(32, 32, 25), disc(32, 29, 25))), *fill)
    picture.paint(fitting(both(disc(32, 31, 23), above(29))), 'FFFFFF', alpha=0.16)
    picture.paint(fitting(lambda x, y: sign(x, y - 2)), lip, alpha=0.6)
    picture.paint(fitting(sign), 'FFF8E8', 'FFE2C0')
    return picture


def draw_frames(folder):
    """The backgrounds of windows, buttons and bars."""
    def plate(name, border, **look):
        frame(**look).save(folder / f'{name}.png', (border,) * 4)

    plate('panel', border=32, size=88, radius=26, rim=GOLD, fill=('2E4580', '18234A'), thick=3, shine=0.18, line='F3D38A')
    plate('card', border=16, size=48, radius=14, rim=('6C86C8', '33437A'), fill=('3A5494', '293E74'), shine=0.16)
    plate('paper', border=16, size=48, radius=14, rim=GOLD, fill=('FBF2DC', 'EAD9B2'), shine=0.3)
    plate('field', border=14, size=40, radius=12, rim=('2A3966', '6C86C8'), fill=('0C1328', '172242'), shine=0)
    plate(
        'button', border=22, size=64, radius=20, rim=('FFF3CC', 'A8641C'), fill=('FFD566', 'F29A2E'), thick=2, shine=0.7,
        lip='B8621A', gloss=0.16,
    )
    plate(
        'button2', border=22, size=64, radius=20, rim=('C8DCFF', '2E4688'), fill=('6BA0F4', '3B68C4'), thick=2, shine=0.5,
        lip='254690', gloss=0.12,
    )
    plate('bar', border=8, size=24, radius=8, rim=('FFF3CC', 'A8641C'), fill=('FFDE78', 'F29A2E'), shine=0.6, gloss=0.2)
    plate(
        'bar2', border=8, size=24, radius=8, rim=('C4F0B0', '2C6A3A'), fill=('6CC870', '2F8A4A'), shine=0.4, gloss=0.15
    )  # white numbers are shown on it
    plate('tab', border=20, size=56, radius=18, rim=STEEL, fill=('34508E', '243766'), shine=0.14, lip='182548')


def draw_highlights(folder):
    """A square and a round light around selected things."""
    square = Picture(56, 56)
    glow = colour('FFD870')
    for i in range(56 * 56):  # a glow from the edges inwards
        depth = -box(4, 4, 52, 52, 14)(i % 56 + 0.5, i // 56 + 0.5)
        square.pixels[i] = [*glow, 0.42 * max(0, 1 - depth / 14) ** 2 if depth > 0 else 0]
    square.paint(without(box(1, 1, 55, 55, 17), box(5, 5, 51, 51, 13)), 'FFF0B0', 'F2A93B')
    square.save(folder / 'light.png', (20,) * 4)
    round_one = Picture(128, 128)
    round_one.paint(without(box(3, 3, 125, 125, 61), box(19, 19, 109, 109, 45)), 'FFE28A', 'F2A93B')
    round_one.save(folder / 'ring.png')


def draw_title(folder):
    title = Picture(192, 64)
    ends = polygon((3, 32), (26, 4), (166, 4), (189, 32), (166, 60), (26, 60))
    title.paint(within(ends, -2), '070B16', alpha=0.6)
    title.paint(ends, *GOLD)
    title.paint(within(ends, 4), '5A1526')
    title.paint(both(within(ends, 4), above(54)), 'B8404E', '6E1E34')
    title.paint(both(within(ends, 5), above(30)), 'FFFFFF', alpha=0.08)
    title.paint(without(within(ends, 8), within(ends, 9.5)), 'F3D38A', alpha=0.5)
    title.save(folder / 'title.png', (48, 4, 48, 4))


def draw_bands(folder):
    """Bands with transparent ends, for texts."""
    band = Picture(256, 64)
    for i in range(256 * 64):
        x, y = i % 256, i // 256
        is_line = y in (4, 5, 58, 59)
        light = 1 if is_line else 0.55 + 0.25 * math.sin(y / 63 * math.pi)
        alpha = math.sin(x / 255 * math.pi) ** 0.7 if 2 < y < 61 else 0
        band.pixels[i] = [255 * light] * 3 + [alpha]
    band.save(folder / 'band.png')

    tip = Picture(160, 32)  # covers what is behind it
    for i in range(160 * 32):
        x, y = i % 160 + 0.5, i // 160
        is_line = y in (1, 30)
        shade = colour('D9A850') if is_line else mix(colour('22346A'), colour('121C40'), y / 31)
        near = min(1, min(x, 160 - x) / 72)  # 0 at the ends, 1 in the middle
        alpha = 0 if y in (0, 31) else near * near * (3 - 2 * near) * 0.97
        tip.pixels[i] = [*shade, alpha]
    tip.save(folder / 'tip.png', (76, 4, 76, 4))


def draw_signs(folder):
    """The signs on small buttons."""
    cross = any_of(line(23, 22, 41, 40, 6.5), line(41, 22, 23, 40, 6.5))
    knob(64, ('FF7A66', 'C8323A'), '7A1C22', cross).save(folder / 'close.png')

    white_signs = {
        'next': any_of(line(18, 10, 31, 24, 8), line(31, 24, 18, 38, 8)),
        'play': within(polygon((16, 12), (36, 24), (16, 36)), -3),
        'cross': any_of(line(13, 13, 35, 35, 8), line(35, 13, 13, 35, 8)),
    }
    for name, sign in white_signs.items():
        mark = Picture(48, 48)
        mark.paint(lambda x, y: sign(x, y - 2.5), '0A1128', alpha=0.5)
        mark.paint(sign, 'FFFFFF', 'FFE9C4')
        mark.save(folder / f'{name}.png')

    heads = (disc(15, 37, 6), disc(35, 33, 6))
    stems = (line(19.5, 37, 19.5, 10, 3), line(39.5, 33, 39.5, 6, 3), line(19.5, 12, 39.5, 8, 6))
    music = Picture(48, 48)
    music.paint(any_of(*heads, *stems), 'FFF3D6')
    music.save(folder / 'music.png')

    waves = [without(ring(22, 24, radius, 3), lambda x, y: x - 28) for radius in (13, 20)]
    speaker = polygon((6, 18), (14, 18), (24, 8), (24, 40), (14, 30), (6, 30))
    sound = Picture(48, 48)
    sound.paint(any_of(speaker, *waves), 'FFF3D6')
    sound.save(folder / 'sound.png')

    off = Picture(48, 48)
    off.paint(any_of(ring(24, 24, 22, 4), line(9, 39, 39, 9, 4)), 'E25B4C')
    off.save(folder / 'off.png')

    new = Picture(64, 32)
    new.paint(polygon((0, 2), (64, 2), (54, 16), (64, 30), (0, 30)), 'E8604C', 'B5363A')
    new.save(folder / 'new.png', (8, 2, 16, 2))


def draw_wait(folder):
    """The spinning circle of dots that is shown while the player waits."""
    wait = Picture(128, 128)
    for i in range(10):
        turn = i * math.tau / 10
        wait.paint(disc(64 + 46 * math.sin(turn), 64 - 46 * math.cos(turn), 5 + i * 0.6), 'FFE9B8', alpha=0.15 + i * 0.09)
    wait.save(folder / 'wait.png')


# The colours of items and heroes by quality, from 0: white, white, green, blue, purple, orange, red.
QUALITIES = ('B9BDC9', 'B9BDC9', '55C46E', '4FA9E8', 'B06AE6', 'F0A040', 'E8504A')


def star(center_x, center_y, radius):
    points = []
    for i in range(10):
        reach = radius if i % 2 == 0 else radius * 0.48
        turn = i * math.tau / 10
        points.append((center_x + reach * math.sin(turn), center_y - reach * math.cos(turn)))
    return polygon(*points)


def towards(shade, end, share):
    """Mixes two colours, and returns the result as text."""
    return ''.join(f'{round(c):02X}' for c in mix(colour(shade), colour(end), share))


def draw_cells(folder):
    """The parts of item cells and hero portraits."""
    for quality, shade in enumerate(QUALITIES):
        if quality:
            back = Picture(72, 72)
            back.paint(box(1, 1, 71, 71, 12), towards(shade, '000000', 0.28), towards(shade, '000000', 0.68))
        else:  # an empty cell
            back = frame(72, 13, ('3C4E82', '5A74B8'), ('111A34', '1E2C54'), shine=0)
        back.save(folder / f'cell_back_{quality}.png', (16,) * 4)
        rim = Picture(72, 72)
        rim.paint(without(box(0, 0, 72, 72, 13), box(7, 7, 65, 65, 7)), '070B16', alpha=0.8)
        inner = without(box(1, 1, 71, 71, 12), box(6, 6, 66, 66, 8))
        rim.paint(inner, towards(shade, 'FFFFFF', 0.5), towards(shade, '000000', 0.2))
        rim.save(folder / f'cell_frame_{quality}.png', (16,) * 4)
        if quality:
            rim.save(folder / f'head_frame_{quality}.png', (16,) * 4)


def draw_marks(folder):
    """Marks that are shown on top of buttons. The buttons are made by tools/models/make_things.py."""
    cross = any_of(line(32, 18, 32, 44, 8), line(19, 31, 45, 31, 8))
    knob(96, ('7CE08C', '2C9A58'), '14562E', cross).save(folder / 'plus.png')
    point = Picture(32, 32)
    point.paint(disc(16, 16, 15), 'FFF3D6')
    point.paint(disc(16, 16, 12), 'FF5A48', 'C81E1E')
    point.save(folder / 'red_point.png')


def draw_plates(folder):
    """Backgrounds for the signs in `sample/signs.txt`."""
    def plate(name, *layers):
        picture = Picture(96, 96)
        for layer in layers:
            picture.paint(*layer)
        picture.save(folder / f'{name}.png')

    def card(rim, fill):
        return (box(0, 0, 96, 96, 13), '070B16'), (box(1, 1, 95, 95, 12), *rim), (box(4, 4, 92, 92, 9), *fill)

    def coin(rim, fill):
        return (disc(48, 48, 48), '070B16'), (disc(48, 48, 46), *rim), (disc(48, 48, 42), *fill)

    plate('plate', *card(STEEL, ('2F4373', '243358')))
    plate('medal', *coin(GOLD, ('7A4FC0', '3A2468')))
    plate('token', *coin(STEEL, ('2E6C78', '173A48')))


def shine(size, tint, strength):
    """A light. `strength` is a function of the distance from the centre, 0 to 1, and the angle."""
    picture = Picture(size, size)
    for place, pixel in enumerate(picture.pixels):
        x, y = place % size + 0.5 - size / 2, place // size + 0.5 - size / 2
        distance = min(1.0, math.hypot(x, y) * 2 / size)
        pixel[:3] = colour(tint)
        pixel[3] = min(1.0, max(0.0, strength(distance, math.atan2(y, x))))
    return picture


def draw_summon(folder):
    """The lights, the magic circle and the back of the card in the window for summoning heroes."""
    shine(256, 'FFF3D6', lambda far, angle: (1 - far) ** 2).save(folder / 'glow.png')
    shine(256, 'FFE08A', lambda far, angle: (1 - far) * (0.25 + 0.75 * max(0, math.cos(angle * 12)))).save(folder / 'rays.png')
    circle = Picture(256, 256)
    for radius, width in ((124, 4), (108, 2), (70, 2)):
        circle.paint(ring(128, 128, radius, width), 'FFFFFF')
    corners = [(128 + 106 * math.sin(i * math.pi / 3), 128 - 106 * math.cos(i * math.pi / 3)) for i in range(6)]
    for i in range(6):
        circle.paint(line(*corners[i], *corners[(i + 2) % 6], 2.5), 'FFFFFF')
        circle.paint(disc(*corners[i], 9), 'FFFFFF')
    circle.save(folder / 'circle.png')
    card = Picture(150, 150)
    card.paint(box(5, 5, 145, 145, 14), 'FFD070', 'B07020')
    card.paint(box(11, 11, 139, 139, 10), '4A3C8C', '241C50')
    card.paint(star(75, 75, 44), 'FFE9B8', 'E0A040')
    card.save(folder / 'card.png')


def draw_wheel(folder):
    """The wheel of fortune with eight fields. The first one is to the right of the top."""
    middle, radius = 410, 390
    wheel = Picture(820, 820)
    wheel.paint(disc(middle, middle, 406), 'FFD070', 'B07020')
    wheel.paint(disc(middle, middle, radius), '26386A', '1C2850')

    def edge(field, distance=820):
        """Returns a point on the line between this field and the previous one."""
        return middle + distance * math.sin(field * math.pi / 4), middle - distance * math.cos(field * math.pi / 4)

    for field in range(0, 8, 2):
        sector = polygon((middle, middle), edge(field), edge(field + 1))
        wheel.paint(both(disc(middle, middle, radius), sector), '4A6CB4', '34508C')
    for field in range(8):
        wheel.paint(both(disc(middle, middle, radius), line(middle, middle, *edge(field), 5)), 'E0A040')
        wheel.paint(disc(*edge(field, 398), 10), 'FFF3D6')
    wheel.save(folder / 'wheel.png')


def draw_shadow(path):
    """The shadow under a hero."""
    size = 64
    picture = Picture(size, size)
    for i in range(size * size):
        away = math.hypot(i % size - size / 2 + 0.5, i // size - size / 2 + 0.5) / (size / 2)
        picture.pixels[i] = [0, 0, 0, min(1, max(0, (1 - away) * 2.2))]
    picture.save(path)


def draw_streak(path):
    """The texture of the trails that missiles leave: light with soft edges."""
    width, height = 8, 32
    picture = Picture(width, height)
    for i in range(width * height):
        beside = abs(i // width - height / 2 + 0.5) / (height / 2)
        picture.pixels[i] = [255, 255, 255, min(1, (1 - beside) * 2)]
    picture.save(path)


if __name__ == '__main__':
    sample = Path(__file__).parents[1] / 'sample'
    pictures = sample / 'assets/ArtRes'
    for draw in (draw_frames, draw_highlights, draw_title, draw_bands, draw_signs, draw_wait, draw_cells):
        draw(pictures / 'UI' / 'common')
    draw_summon(pictures / 'UI' / 'Summon')
    draw_wheel(pictures / 'UI' / 'Turntable')
    draw_marks(pictures / 'UI' / 'main')
    draw_plates(sample / 'plates')
    draw_shadow(pictures / 'Map' / 'shadow.png')
    draw_streak(pictures / 'Map' / 'streak.png')
