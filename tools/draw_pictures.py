#!/usr/bin/env python3
"""Draws the pictures that the windows of the sample world share: draw_pictures.py sample/assets

Sliced pictures carry their border (left, bottom, right, top) in the PNG text "Border".
"""
import math
import struct
import sys
import zlib
from pathlib import Path


def colour(text):
    return [int(text[i:i + 2], 16) for i in (0, 2, 4)]


def mix(a, b, share):
    return [x + (y - x) * share for x, y in zip(a, b)]


class Picture:
    def __init__(self, width, height):
        self.width, self.height = width, height
        self.pixels = [[0.0, 0.0, 0.0, 0.0] for _ in range(width * height)]  # red, green, blue, alpha 0..1

    def paint(self, distance, top, bottom=None, alpha=1.0):
        """Fills where distance(x, y) is negative, with soft edges, from the upper colour to the lower one."""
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
            rows.append(0)
            for pixel in self.pixels[y * self.width:(y + 1) * self.width]:
                rows += bytes(round(value) for value in pixel[:3])
                if not opaque:
                    rows.append(round(pixel[3] * 255))

        def chunk(kind, data):
            return struct.pack('>I', len(data)) + kind + data + struct.pack('>I', zlib.crc32(kind + data))

        header = struct.pack('>IIBBBBB', self.width, self.height, 8, 2 if opaque else 6, 0, 0, 0)
        text = chunk(b'tEXt', b'Border\0' + ' '.join(map(str, border)).encode()) if border else b''
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(b'\x89PNG\r\n\x1a\n' + chunk(b'IHDR', header) + text + chunk(b'IDAT', zlib.compress(bytes(rows), 9)) +
                         chunk(b'IEND', b''))


# Shapes, by their signed distance: negative inside.
def box(left, top, right, bottom, radius):
    cx, cy, hx, hy = (left + right) / 2, (top + bottom) / 2, (right - left) / 2 - radius, (bottom - top) / 2 - radius

    def distance(x, y):
        dx, dy = abs(x - cx) - hx, abs(y - cy) - hy
        return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - radius
    return distance


def disc(cx, cy, radius):
    return lambda x, y: math.hypot(x - cx, y - cy) - radius


def line(x0, y0, x1, y1, width):
    def distance(x, y):
        along = ((x - x0) * (x1 - x0) + (y - y0) * (y1 - y0)) / ((x1 - x0) ** 2 + (y1 - y0) ** 2)
        along = min(1, max(0, along))
        return math.hypot(x - x0 - along * (x1 - x0), y - y0 - along * (y1 - y0)) - width / 2
    return distance


def polygon(*points):
    def distance(x, y):
        near, inside = 1e9, False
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


def frame(size, radius, rim, fill, thick=3, shine=0.25):
    """A rounded plate: dark edge, rim, filling and a line of light below the upper rim."""
    picture = Picture(size, size)
    picture.paint(box(0, 0, size, size, radius), '070B16', alpha=0.75)
    picture.paint(box(2, 2, size - 2, size - 2, radius - 2), *rim)
    inner = 2 + thick
    picture.paint(box(inner, inner, size - inner, size - inner, radius - inner), *fill)
    if shine:
        light = without(box(inner, inner, size - inner, size - inner, radius - inner),
                        box(inner, inner + 2, size - inner, size + 20, radius - inner))
        picture.paint(light, 'FFFFFF', alpha=shine)
    return picture


GOLD, STEEL = ('F3D38A', '9A6A2C'), ('6F86BD', '39497A')


def draw_common(folder):
    def plate(name, border, *look, **more):
        frame(*look, **more).save(folder / f'{name}.png', (border,) * 4)

    plate('panel', 28, 80, 24, GOLD, ('26375F', '16203C'))
    plate('card', 16, 48, 14, STEEL, ('2F4373', '243358'), thick=1, shine=0.1)
    plate('paper', 16, 48, 14, GOLD, ('F6EBD0', 'E6D6AE'), thick=1, shine=0.3)
    plate('field', 14, 40, 12, STEEL, ('0E1528', '131D36'), thick=1, shine=0)
    plate('button', 20, 56, 18, ('FFEFC0', 'B77A2B'), ('F7C65A', 'DC8A2C'), thick=2, shine=0.55)
    plate('button2', 20, 56, 18, ('B9D0FF', '3A5596'), ('5583D6', '31559F'), thick=2, shine=0.4)
    plate('bar', 8, 24, 8, ('FFEFC0', 'B77A2B'), ('F7C65A', 'DC8A2C'), thick=1, shine=0.4)
    plate('tab', 20, 56, 18, STEEL, ('2A3B66', '1F2C50'), thick=1, shine=0.1)

    ring = Picture(56, 56)
    ring.paint(without(box(1, 1, 55, 55, 17), box(5, 5, 51, 51, 13)), 'FFE28A', 'F2A93B')
    ring.save(folder / 'light.png', (20,) * 4)
    round_one = Picture(128, 128)
    round_one.paint(without(box(3, 3, 125, 125, 61), box(19, 19, 109, 109, 45)), 'FFE28A', 'F2A93B')
    round_one.save(folder / 'ring.png')

    title = Picture(160, 56)
    ends = polygon((0, 28), (22, 4), (138, 4), (160, 28), (138, 52), (22, 52))
    title.paint(ends, *GOLD)
    title.paint(lambda x, y: ends(x, y) + 4, '7A3040', '4E1C30')
    title.save(folder / 'title.png', (40, 4, 40, 4))

    band = Picture(256, 64)
    for i in range(256 * 64):
        x, y = i % 256, i // 256
        light = 1 if y in (4, 5, 58, 59) else 0.55 + 0.25 * math.sin(y / 63 * math.pi)
        band.pixels[i] = [255 * light] * 3 + [math.sin(x / 255 * math.pi) ** 0.7 if 2 < y < 61 else 0]
    band.save(folder / 'band.png')

    close = Picture(56, 56)
    close.paint(disc(28, 28, 27), '070B16', alpha=0.75)
    close.paint(disc(28, 28, 25), *GOLD)
    close.paint(disc(28, 28, 22), 'D8574A', '96302F')
    close.paint(any_of(line(20, 20, 36, 36, 5), line(36, 20, 20, 36, 5)), 'FFF3D6')
    close.save(folder / 'close.png')

    music = Picture(48, 48)
    music.paint(any_of(disc(15, 37, 6), disc(35, 33, 6), line(19.5, 37, 19.5, 10, 3), line(39.5, 33, 39.5, 6, 3),
                       line(19.5, 12, 39.5, 8, 6)), 'FFF3D6')
    music.save(folder / 'music.png')
    sound = Picture(48, 48)
    waves = any_of(*(without(without(disc(22, 24, r), disc(22, 24, r - 3)), lambda x, y: x - 28) for r in (13, 20)))
    sound.paint(any_of(polygon((6, 18), (14, 18), (24, 8), (24, 40), (14, 30), (6, 30)), waves), 'FFF3D6')
    sound.save(folder / 'sound.png')
    off = Picture(48, 48)
    off.paint(any_of(without(disc(24, 24, 22), disc(24, 24, 18)), line(9, 39, 39, 9, 4)), 'E25B4C')
    off.save(folder / 'off.png')

    for name, shut in (('lock', True), ('unlock', False)):
        lock = Picture(48, 48)
        lift = 0 if shut else -6
        bow = without(box(14, 6 + lift, 34, 40 + lift, 10), box(18, 10 + lift, 30, 44 + lift, 6))
        lock.paint(lambda x, y: max(bow(x, y), y - (24 if shut or x < 24 else 15)), 'D5DEF2')  # open: out on one side
        lock.paint(box(9, 22, 39, 43, 5), *GOLD)
        lock.paint(disc(24, 32, 3.5), '4A2A0A')
        lock.save(folder / f'{name}.png')

    new = Picture(64, 32)
    new.paint(polygon((0, 2), (64, 2), (54, 16), (64, 30), (0, 30)), 'E8604C', 'B5363A')
    new.save(folder / 'new.png', (8, 2, 16, 2))

    for name, turned, fill in (('up', False, ('8DF5A0', '2FA35A')), ('down', True, ('FF9A86', 'C53C3C'))):
        arrow = polygon((24, 5), (43, 25), (31, 25), (31, 42), (17, 42), (17, 25), (5, 25))
        shape = (lambda x, y: arrow(x, 48 - y)) if turned else arrow
        mark = Picture(48, 48)
        mark.paint(lambda x, y: shape(x, y) - 3, '070B16', alpha=0.75)
        mark.paint(shape, *fill)
        mark.save(folder / f'{name}.png')

    wait = Picture(128, 128)
    for i in range(10):
        turn = i * math.tau / 10
        wait.paint(disc(64 + 46 * math.sin(turn), 64 - 46 * math.cos(turn), 5 + i * 0.6), 'FFE9B8', alpha=0.15 + i * 0.09)
    wait.save(folder / 'wait.png')


# By quality, from 0: white, white, green, blue, purple, orange, red.
QUALITIES = ('B9BDC9', 'B9BDC9', '55C46E', '4FA9E8', 'B06AE6', 'F0A040', 'E8504A')


def star(cx, cy, radius):
    points = []
    for i in range(10):
        reach, turn = radius if i % 2 == 0 else radius * 0.48, i * math.tau / 10
        points.append((cx + reach * math.sin(turn), cy - reach * math.cos(turn)))
    return polygon(*points)


def back_of(shade):
    back, dark = Picture(72, 72), ''.join(f'{round(c * 0.3):02X}' for c in colour(shade))
    back.paint(box(1, 1, 71, 71, 12), dark, ''.join(f'{round(c * 0.6):02X}' for c in colour(shade)))
    return back


def empty_place():
    return frame(72, 13, ('3C4E82', '4E64A0'), ('121B36', '1D2A50'), thick=1, shine=0)


def draw_cells(folder):
    """The parts of item cells and hero heads."""
    for quality, shade in enumerate(QUALITIES):
        (back_of(shade) if quality else empty_place()).save(folder / f'cell_back_{quality}.png', (16,) * 4)
        rim = Picture(72, 72)
        rim.paint(without(box(0, 0, 72, 72, 13), box(6, 6, 66, 66, 8)), '070B16', alpha=0.8)
        rim.paint(without(box(1, 1, 71, 71, 12), box(5, 5, 67, 67, 9)), shade)
        rim.save(folder / f'cell_frame_{quality}.png', (16,) * 4)
        if quality:
            rim.save(folder / f'head_frame_{quality}.png', (16,) * 4)


def draw_marks(folder):
    """What lies on other buttons; these themselves are made by tools/models/make_things.py."""
    plus = Picture(96, 96)
    plus.paint(disc(48, 48, 47), '070B16', alpha=0.7)
    plus.paint(disc(48, 48, 43), *GOLD)
    plus.paint(disc(48, 48, 38), '3FA36A', '1F6A44')
    plus.paint(any_of(line(48, 26, 48, 70, 12), line(26, 48, 70, 48, 12)), 'FFF8E2', 'F0D9A8')
    plus.save(folder / 'plus.png')
    point = Picture(32, 32)
    point.paint(disc(16, 16, 15), 'FFF3D6')
    point.paint(disc(16, 16, 12), 'FF5A48', 'C81E1E')
    point.save(folder / 'red_point.png')


def draw_plates(folder):
    """What the signs of `sample/signs.txt` stand on."""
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
    """A light whose strength is given by the distance from its middle, 0 to 1, and the angle."""
    picture = Picture(size, size)
    for place, pixel in enumerate(picture.pixels):
        x, y = place % size + 0.5 - size / 2, place // size + 0.5 - size / 2
        pixel[:3] = colour(tint)
        pixel[3] = min(1.0, max(0.0, strength(min(1.0, math.hypot(x, y) * 2 / size), math.atan2(y, x))))
    return picture


def draw_summon(folder):
    shine(256, 'FFF3D6', lambda far, angle: (1 - far) ** 2).save(folder / 'glow.png')
    shine(256, 'FFE08A', lambda far, angle: (1 - far) * (0.25 + 0.75 * max(0, math.cos(angle * 12)))).save(folder / 'rays.png')
    gate = Picture(256, 256)
    for radius, width in ((124, 4), (108, 2), (70, 2)):
        gate.paint(without(disc(128, 128, radius), disc(128, 128, radius - width)), 'FFFFFF')
    corners = [(128 + 106 * math.sin(i * math.pi / 3), 128 - 106 * math.cos(i * math.pi / 3)) for i in range(6)]
    for i in range(6):
        gate.paint(line(*corners[i], *corners[(i + 2) % 6], 2.5), 'FFFFFF')
        gate.paint(disc(*corners[i], 9), 'FFFFFF')
    gate.save(folder / 'circle.png')
    card = Picture(150, 150)
    card.paint(box(5, 5, 145, 145, 14), 'FFD070', 'B07020')
    card.paint(box(11, 11, 139, 139, 10), '4A3C8C', '241C50')
    card.paint(star(75, 75, 44), 'FFE9B8', 'E0A040')
    card.save(folder / 'card.png')


def draw_wheel(folder):
    """Eight fields, the first of them to the right of the top."""
    middle, radius = 200, 190
    wheel = Picture(400, 400)
    wheel.paint(disc(middle, middle, 198), 'FFD070', 'B07020')
    wheel.paint(disc(middle, middle, radius), '26386A', '1C2850')

    def rim(field):
        return middle + 400 * math.sin(field * math.pi / 4), middle - 400 * math.cos(field * math.pi / 4)
    for field in range(0, 8, 2):
        wheel.paint(both(disc(middle, middle, radius), polygon((middle, middle), rim(field), rim(field + 1))), '4A6CB4', '34508C')
    for field in range(8):
        x, y = rim(field)
        wheel.paint(both(disc(middle, middle, radius), line(middle, middle, x, y, 2.5)), 'E0A040')
        wheel.paint(disc(middle + (x - middle) * 0.485, middle + (y - middle) * 0.485, 5), 'FFF3D6')
    wheel.save(folder / 'wheel.png')


def draw_shadow(path):
    """What lies under a hero's feet."""
    size = 64
    picture = Picture(size, size)
    for i in range(size * size):
        away = math.hypot(i % size - size / 2 + 0.5, i // size - size / 2 + 0.5) / (size / 2)
        picture.pixels[i] = [0, 0, 0, min(1, max(0, (1 - away) * 2.2))]
    picture.save(path)


def draw_streak(path):
    """What a ribbon in the air is made of: light with soft edges."""
    width, height = 8, 32
    picture = Picture(width, height)
    for i in range(width * height):
        beside = abs(i // width - height / 2 + 0.5) / (height / 2)
        picture.pixels[i] = [255, 255, 255, min(1, (1 - beside) * 2)]
    picture.save(path)


if __name__ == '__main__':
    pictures = Path(sys.argv[1]) / 'ArtRes'
    draw_common(pictures / 'UI' / 'common')
    draw_cells(pictures / 'UI' / 'common')
    draw_summon(pictures / 'UI' / 'Summon')
    draw_wheel(pictures / 'UI' / 'Turntable')
    draw_marks(pictures / 'UI' / 'main')
    draw_plates(Path(sys.argv[1]).parent / 'plates')
    draw_shadow(pictures / 'Map' / 'shadow.png')
    draw_streak(pictures / 'Map' / 'streak.png')
