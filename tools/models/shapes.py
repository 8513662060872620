"""The shapes that figures consist of: triangles with vertex colours.

x points to the figure's right, y up, and z forwards. Lengths are in the game's units: a hero is 1.8 high.
A colour is "#rrggbb", or a pair for a gradient from the top to the bottom of the shape.
"""
import itertools

import numpy as np


def rgb(colour):
    """Converts a colour to an array. Uses the first colour of a pair."""
    text = colour if isinstance(colour, str) else colour[0]
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def mixed(a, b, share):
    """Mixes two colours. `share` 0 is the first, 1 the second."""
    return '#' + ''.join(f'{round(255 * v):02x}' for v in rgb(a) * (1 - share) + rgb(b) * share)


def rotation(x=0, y=0, z=0):
    """Returns a rotation matrix. The angles are in degrees, and applied in the order z, x, y as in the game."""
    (cx, cy, cz) = np.cos(np.radians([x, y, z]))
    (sx, sy, sz) = np.sin(np.radians([x, y, z]))
    around_x = np.array([[1, 0, 0], [0, cx, -sx], [0, sx, cx]])
    around_y = np.array([[cy, 0, sy], [0, 1, 0], [-sy, 0, cy]])
    around_z = np.array([[cz, -sz, 0], [sz, cz, 0], [0, 0, 1]])
    return around_y @ around_x @ around_z


class Material(tuple):
    """A pair of colours, with its reflections in icons. gloss: white reflections, as on glass. metal: reflections in the own
    colour."""

    def __new__(cls, top, bottom, gloss=0.0, metal=0.0):
        material = super().__new__(cls, (top, bottom))
        material.shine = (gloss, metal)
        return material


class Shape:
    def __init__(self, points, faces, colour='#ffffff', edge=50):
        """faces: polygons with any number of corners. edge: minimum angle of a hard edge."""
        self.points = np.array(points, float)
        self.faces = np.array([(face[0], b, c) for face in faces for b, c in zip(face[1:], face[2:])], int).reshape(-1, 3)
        self.edge = edge
        self.glow = 0.0  # 1: without shadows
        self.calm = 0.0  # 1: lit like a flat surface that faces forwards, which avoids dark chins
        self.paint(colour)

    def paint(self, colour):
        top, bottom = (colour, colour) if isinstance(colour, str) else colour
        low = self.points[:, 1].min()
        high = self.points[:, 1].max()
        share = ((high - self.points[:, 1]) / max(high - low, 1e-6))[:, None]
        self.colours = rgb(top) * (1 - share) + rgb(bottom) * share
        self.shine = np.tile(getattr(colour, 'shine', (0.0, 0.0)), (len(self.points), 1))
        return self

    def copy(self):
        other = Shape.__new__(Shape)
        other.__dict__.update({k: v.copy() if isinstance(v, np.ndarray) else v for k, v in self.__dict__.items()})
        return other

    def at(self, x=0, y=0, z=0):
        self.points = self.points + (x, y, z)
        return self

    def turn(self, x=0, y=0, z=0, around=(0, 0, 0)):
        self.points = (self.points - around) @ rotation(x, y, z).T + around
        return self

    def size(self, x=1, y=None, z=None):
        self.points = self.points * (x, x if y is None else y, x if z is None else z)
        return self

    def warp(self, move):
        """move(x, y, z) takes arrays of coordinates and returns new ones."""
        self.points = np.stack(np.broadcast_arrays(*move(*self.points.T)), 1).astype(float)
        return self

    def mirrored(self):
        other = self.copy()
        other.points = other.points * (-1, 1, 1)
        other.faces = other.faces[:, ::-1]
        return other

    def shining(self, share=1.0):
        self.glow = share
        return self


def joined(*shapes):
    """Combines shapes into one, without merging their vertices."""
    whole = shapes[0].copy()
    for values in ('points', 'colours', 'shine'):
        setattr(whole, values, np.concatenate([getattr(shape, values) for shape in shapes]))
    offset = 0
    faces = []
    for shape in shapes:
        faces.append(shape.faces + offset)
        offset += len(shape.points)
    whole.faces = np.concatenate(faces)
    return whole


def smooth_curve(keys, steps):
    """Returns a smooth curve through all keys, with `steps` segments between two of them."""
    if steps < 2 or len(keys) < 3:
        return keys
    padded = np.concatenate([[2 * keys[0] - keys[1]], keys, [2 * keys[-1] - keys[-2]]])
    line = []
    for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:]):
        for t in np.arange(steps) / steps:  # a Catmull-Rom spline
            line.append(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3))
    return np.array(line + [keys[-1]])


class _Tube:
    """The triangles of a tube, which is built from one end to the other."""

    def __init__(self, sides, turn, square):
        angles = np.radians(turn) + np.arange(sides) * 2 * np.pi / sides
        power = 2 + 6 * square
        stretch = (np.abs(np.cos(angles)) ** power + np.abs(np.sin(angles)) ** power) ** (-1 / power)
        self.outline = list(zip(np.cos(angles) * stretch, np.sin(angles) * stretch))  # of a cross-section with radius 1
        self.corners = []
        self.faces = []

    def add_ring(self, centre, radius, across, direction):
        """Adds the corners of a cross-section and returns their indices. A pointed end is a single corner."""
        first = len(self.corners)
        if radius.max() < 1e-4:
            self.corners.append(centre)
            return [first] * len(self.outline)
        deep = np.cross(across, direction)
        self.corners += [centre + across * (x * radius[0]) + deep * (y * radius[1]) for x, y in self.outline]
        return list(range(first, len(self.corners)))

    def connect(self, ring, following):
        for i in range(len(ring)):
            j = (i + 1) % len(ring)
            face = list(dict.fromkeys([ring[i], following[i], following[j], ring[j]]))  # a triangle at a pointed end
            if len(face) > 2:
                self.faces.append(face)

    def close(self, ring, middle, outwards):
        """Closes an end with triangles between its ring and a new corner in the middle. Pointed ends are closed already.
        outwards: 1 at the last ring, -1 at the first one."""
        if ring[0] != ring[-1]:
            for pair in zip(ring, ring[1:] + ring[:1]):
                self.faces.append((len(self.corners), *pair[::-outwards]))
            self.corners.append(middle)


def tube(path, radii, colour='#ffffff', sides=8, steps=1, square=0.0, ends='round', turn=0, edge=50, side=None, upright=False):
    """A tube along a path, for limbs, horns, tails, locks of hair and blades. radii: a number or (width, depth) for each point.

    sides: number of its sides. steps: segments between two points, for a smooth curve. square: from 0 for round to 1 for square.
    ends: "round", "flat" or "open", or a pair of them. A radius of 0 is a pointed end. side: direction of the width at the start.
    upright: all cross-sections are horizontal, whatever the direction of the path.
    """
    keys = np.array([[*p, *(r if np.ndim(r) else (r, r))] for p, r in zip(path, radii)], float)
    line = smooth_curve(keys, steps)
    points = line[:, :3]
    radii = np.maximum(line[:, 3:], 0)
    along = np.gradient(points, axis=0) if not upright else np.tile([0.0, 1, 0], (len(points), 1))
    along /= np.linalg.norm(along, axis=1)[:, None]
    start, end = (ends, ends) if isinstance(ends, str) else ends

    sections = list(zip(points, radii, along))
    if start == 'round' and radii[0].min() > 0:
        sections.insert(0, (points[0] - along[0] * radii[0].min() * 0.6, radii[0] * 0.62, along[0]))
    if end == 'round' and radii[-1].min() > 0:
        sections.append((points[-1] + along[-1] * radii[-1].min() * 0.6, radii[-1] * 0.62, along[-1]))

    made = _Tube(sides, turn, square)
    across = np.array(side or ((1, 0, 0) if abs(along[0][0]) < 0.9 else (0, 0, 1)), float)
    previous = None
    for centre, radius, direction in sections:
        across = across - direction * (across @ direction)  # changes as little as possible, so that the tube is not twisted
        across /= np.linalg.norm(across)
        ring = made.add_ring(centre, radius, across, direction)
        if previous is not None:
            made.connect(previous, ring)
        elif start != 'open':
            made.close(ring, centre - direction * (radius.min() * 0.2 if start == 'round' else 0), outwards=-1)
        previous = ring
    if end != 'open':
        centre, radius, direction = sections[-1]
        made.close(previous, centre + direction * (radius.min() * 0.2 if end == 'round' else 0), outwards=1)
    return Shape(made.corners, made.faces, colour, edge)


def turned(profile, colour='#ffffff', sides=10, ends='flat', **more):
    """An upright body with a round profile, from bottom to top: (height, radius), (height, width, depth) or (height, width,
    depth, z)."""
    path = []
    radii = []
    for height, width, *rest in profile:
        depth = rest[0] if rest else width
        z = rest[1] if len(rest) > 1 else 0
        path.append((0, height, z))
        radii.append((width, depth))
    return tube(path, radii, colour, sides, ends=ends, upright=True, **more)


def ball(radius, colour='#ffffff', cells=4, square=0.0, edge=100):
    """A ball with evenly distributed vertices: a rounded cube. radius: a number, or one for each axis. cells: along an edge of
    the cube. square: from 0 for round to 1 for square."""
    power = 2 + 6 * square
    line = np.tan(np.linspace(-np.pi / 4, np.pi / 4, cells + 1))
    index = {}
    points = []
    faces = []

    def corner(p):
        key = tuple(np.round(p, 5))
        if key not in index:
            index[key] = len(points)
            points.append(p / np.sum(np.abs(p) ** power) ** (1 / power))
        return index[key]

    for axis in range(3):
        for side in (-1, 1):
            for i in range(cells):
                for j in range(cells):
                    quad = [corner(np.roll([side, line[i + a], line[j + b]], axis))
                            for a, b in ((0, 0), (1, 0), (1, 1), (0, 1))]
                    faces.append(quad if side > 0 else quad[::-1])
    return Shape(points, faces, colour, edge).size(*(radius if np.ndim(radius) else (radius,)))


def bead(radius, colour='#ffffff', flat=1.0):
    """A small ball with few triangles."""
    return turned([(-radius, 0), (-radius * 0.3, radius), (radius * 0.5, radius * 0.85), (radius, 0)], colour, sides=6,
                  edge=100).size(1, 1, flat)


def ring(radius, thick, colour='#ffffff', sides=14, edge=100):
    """A horizontal ring, for halos, bangles and wheels."""
    angles = np.arange(sides) * 2 * np.pi / sides
    section = ((thick, 0), (0, thick), (-thick, 0), (0, -thick))
    points = [(np.cos(a) * (radius + out), up, np.sin(a) * (radius + out)) for a in angles for out, up in section]
    faces = []
    for i in range(sides):
        here, there = 4 * i, 4 * ((i + 1) % sides)  # the first points of this section and the next one
        faces += [(here + k, here + (k + 1) % 4, there + (k + 1) % 4, there + k) for k in range(4)]
    return Shape(points, faces, colour, edge)


def star(points, outer, inner, first=90):
    """Returns the outline of a star or cog."""
    angles = np.radians(first + np.arange(2 * points) * 180 / points)
    return [(np.cos(a) * r, np.sin(a) * r) for a, r in zip(angles, [outer, inner] * points)]


def cog(teeth, radius, thick, colour='#ffffff', depth=0.2):
    """A cog that faces forwards. depth: of its teeth, relative to the radius."""
    step = 360 / teeth
    outline = []
    for i in range(teeth):
        angles = np.radians([i * step - step * 0.32, i * step - step * 0.18, i * step + step * 0.18, i * step + step * 0.32])
        for angle, distance in zip(angles, (1 - depth, 1, 1, 1 - depth)):
            outline.append((radius * distance * np.cos(angle), radius * distance * np.sin(angle)))
    return plate(outline, thick, colour, bevel=0)


def box(x, y, z, colour='#ffffff', bevel=0.02, edge=60):
    """A box with the given side lengths. Its edges are bevelled to get highlights."""
    half = np.array([x, y, z]) / 2
    bevel = min(bevel, half.min() * 0.95)
    points = []
    faces = []
    index = {}  # Each corner consists of three points, one on each of the sides that meet there.
    for corner in itertools.product((-1, 1), repeat=3):
        for axis in range(3):
            index[corner, axis] = len(points)
            points.append([sign * (h if i == axis else h - bevel) for i, (sign, h) in enumerate(zip(corner, half))])
        faces.append([index[corner, axis] for axis in range(3)])
    for axis in range(3):
        second, third = (axis + 1) % 3, (axis + 2) % 3
        for side in (-1, 1):

            def point(u, v, on):
                """Returns the point of a corner of this side that lies on the side in the direction of the axis `on`."""
                corner = [0, 0, 0]
                corner[axis], corner[second], corner[third] = side, u, v
                return index[tuple(corner), on]

            faces.append([point(u, v, axis) for u, v in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
            for u in (-1, 1):  # the bevel between this side and the one of the next axis
                faces.append([point(u, -1, axis), point(u, 1, axis), point(u, 1, second), point(u, -1, second)])
    return _outward(Shape(points, faces, colour, edge))


def _outward(shape):
    """Makes all triangles of a convex shape face outwards."""
    a, b, c = (shape.points[shape.faces[:, i]] for i in range(3))
    inward = np.einsum('ij,ij->i', np.cross(b - a, c - a), a + b + c - 3 * shape.points.mean(0)) < 0
    shape.faces[inward] = shape.faces[inward][:, ::-1]
    return shape


def cloth(rows, colour='#ffffff', inside=None, hem=None, folds=0.0, **more):
    """Cloth around the body, for cloaks, skirts, coats and long hair. rows: (height, width, depth, z) from top to bottom.

    inside: colour of the other side. hem: colour of the part between the last two rows. folds: their depth at the bottom.
    more: arguments of _hanging.
    """
    rows = [(*row, 0)[:4] for row in rows]
    top = rows[0][0]
    bottom = rows[-1][0]
    depths = [folds * (top - row[0]) / (top - bottom) for row in rows]
    if hem:
        body = _hanging(rows[:-1], depths[:-1], colour, inside, **more)
        return joined(body, _hanging(rows[-2:], depths[-2:], hem, None, **more))
    return _hanging(rows, depths, colour, inside, **more)


def _hanging(rows, depths, colour, inside, arc=100, columns=8, waves=5, thick=0.02, edge=50):
    """arc: angle that the cloth covers to each side, from the middle of the back. waves: how close the folds are. thick: 0 for a
    single layer."""
    angles = np.radians(np.linspace(-arc, arc, columns + 1))

    def layer(inset):
        points = []
        for (height, width, depth, z), fold_depth in zip(rows, depths):
            fold = fold_depth * np.cos(angles * waves)
            x = np.sin(angles) * (width - inset + fold)
            points.append(np.stack([x, np.full(len(angles), height), z - np.cos(angles) * (depth - inset + fold)], 1))
        return points

    # The points of the outer layer come first, row by row, followed by those of the inner layer.
    width = columns + 1
    count = len(rows) * width
    outer = []
    inner = []
    for row in range(len(rows) - 1):
        for column in range(columns):
            a = row * width + column
            b = a + 1
            c = b + width
            d = a + width
            outer.append((a, b, c, d))
            inner.append((count + a, count + d, count + c, count + b))
    if not thick:
        return Shape(np.concatenate(layer(0)), outer, colour, edge)
    faces = [face for pair in zip(outer, inner) for face in pair]
    rim = list(range(width)) + [i * width + columns for i in range(1, len(rows))]
    rim += [count - 1 - j for j in range(1, width)] + [i * width for i in range(len(rows) - 2, 0, -1)]
    faces += [(a, count + a, count + b, b) for a, b in zip(rim, rim[1:] + rim[:1])]
    shape = Shape(np.concatenate(layer(0) + layer(thick)), faces, colour, edge)
    if inside:
        shape.colours[count:] = Shape(shape.points[count:], [], inside).colours
    return shape


def plate(outline, thick, colour='#ffffff', rise=0.0, bevel=0.015, edge=35):
    """A flat body with an outline of (x, y), for shields, feathers and cogs. rise: how far the centre bulges."""
    outline = np.array(outline, float)
    count = len(outline)
    if np.cross(outline, np.roll(outline, -1, 0)).sum() < 0:
        outline = outline[::-1]
    middle = outline.mean(0)
    rings = [(outline, thick / 2 - bevel), (outline, bevel - thick / 2)]  # from the front to the back: outline and z
    if bevel:
        inner = outline + (middle - outline) * np.minimum(bevel / np.linalg.norm(outline - middle, axis=1), 0.9)[:, None]
        rings = [(inner, thick / 2), *rings, (inner, -thick / 2)]
    points = [(*point, z) for ring, z in rings for point in ring]
    front_middle = len(points)
    back_middle = len(points) + 1
    points += [(*middle, thick / 2 + rise), (*middle, -thick / 2)]
    back_ring = (len(rings) - 1) * count
    faces = []
    for i in range(count):
        j = (i + 1) % count
        faces += [(front_middle, i, j), (back_middle, back_ring + j, back_ring + i)]
        faces += [(ring + i, ring + count + i, ring + count + j, ring + j) for ring in range(0, back_ring, count)]
    return Shape(points, faces, colour, edge)


# ---- Parts of faces: flat shapes on the front of a head
def front(on, x, y, lift=0.0):
    """Returns the z of the shape's front surface at x, y, plus a small distance."""
    a, b, c = (on.points[on.faces[:, i]] for i in range(3))
    normal = np.cross(b - a, c - a)
    visible = np.abs(normal[:, 2]) > 1e-9  # from the front
    a = a[visible]
    b = b[visible]
    c = c[visible]
    normal = normal[visible]
    # The position of the point in each triangle: a + (b - a) * v + (c - a) * w
    v = ((x - a[:, 0]) * (c[:, 1] - a[:, 1]) - (c[:, 0] - a[:, 0]) * (y - a[:, 1])) / normal[:, 2]
    w = ((b[:, 0] - a[:, 0]) * (y - a[:, 1]) - (x - a[:, 0]) * (b[:, 1] - a[:, 1])) / normal[:, 2]
    inside = (v >= -1e-6) & (w >= -1e-6) & (v + w <= 1 + 1e-6)
    if not inside.any():
        return on.points[:, 2].mean()
    z = (a + (b - a) * v[:, None] + (c - a) * w[:, None])[inside][:, 2]
    foremost = normal[inside][z.argmax()]
    slope = np.linalg.norm(foremost) / abs(foremost[2])
    return z.max() + lift * min(slope, 4)


def laid(on, outline, colour='#ffffff', lift=0.006):
    """A patch with an outline of (x, y) on the front of a shape. Large patches have more rings to follow the surface."""
    outline = np.array(outline, float)
    middle = outline.mean(0)
    count = len(outline)
    rings = 1 + int(np.ptp(outline, 0).max() / 0.08)
    flat = np.concatenate([[middle]] + [middle + (outline - middle) * (i + 1) / rings for i in range(rings)])
    points = [(x, y, front(on, x, y, lift)) for x, y in flat]
    faces = []
    for i in range(count):
        j = (i + 1) % count
        faces.append((0, 1 + i, 1 + j))
        for ring in range(1, 1 + (rings - 1) * count, count):  # the first point of each ring that has another one around it
            faces.append((ring + i, ring + count + i, ring + count + j, ring + j))
    return _forward(Shape(points, faces, colour, 80))


def _forward(shape):
    """Makes all triangles face forwards, and reduces shadows, so that faces are easy to recognise."""
    a, b, c = (shape.points[shape.faces[:, i]] for i in range(3))
    if np.cross(b - a, c - a)[:, 2].sum() < 0:
        shape.faces = shape.faces[:, ::-1]
    shape.calm = 0.5
    return shape.shining(0.8)


def spot(on, x, y, radius, colour='#ffffff', lift=0.006, sides=10, turn=0, flat_top=0.0):
    """An oval patch. flat_top: how much is cut off at the top, as by an eyelid."""
    width, height = radius if np.ndim(radius) else (radius, radius)
    angles = np.arange(sides) * 2 * np.pi / sides + np.pi / sides
    u = np.cos(angles) * width
    v = np.minimum(np.sin(angles), 1 - flat_top * 2) * height
    cos = np.cos(np.radians(turn))
    sin = np.sin(np.radians(turn))
    return laid(on, np.stack([x + u * cos - v * sin, y + u * sin + v * cos], 1), colour, lift)


def stroke(on, line, width, colour='#ffffff', lift=0.006):
    """A line that is thicker in the middle, for mouths, brows and scars."""
    line = smooth_curve(np.array(line, float), 3)
    along = np.gradient(line, axis=0)
    side = np.stack([-along[:, 1], along[:, 0]], 1) / np.linalg.norm(along, axis=1)[:, None]
    half = width / 2 * (0.35 + 0.65 * np.sin(np.linspace(0, np.pi, len(line))))[:, None]
    flat = np.concatenate([line + side * half, line - side * half])  # the upper edge, then the lower one
    count = len(line)
    points = [(x, y, front(on, x, y, lift)) for x, y in flat]
    faces = [(i, count + i, count + i + 1, i + 1) for i in range(count - 1)]
    return _forward(Shape(points, faces, colour, 80))
