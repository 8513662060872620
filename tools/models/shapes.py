"""The shapes that figures consist of: triangles with vertex colours.

x points to the figure's right, y up, and z forwards. Lengths are in the game's units: a hero is 1.8 high.
A colour is "#rrggbb", or a pair for a gradient from the top to the bottom of the shape.
"""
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
    (cx, cy, cz), (sx, sy, sz) = np.cos(np.radians([x, y, z])), np.sin(np.radians([x, y, z]))
    return (np.array([[cy, 0, sy], [0, 1, 0], [-sy, 0, cy]]) @ np.array([[1, 0, 0], [0, cx, -sx], [0, sx, cx]]) @
            np.array([[cz, -sz, 0], [sz, cz, 0], [0, 0, 1]]))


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
        low, high = self.points[:, 1].min(), self.points[:, 1].max()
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
    first, offset = shapes[0].copy(), 0
    first.points, first.colours, first.shine = (np.concatenate([getattr(s, k) for s in shapes]) for k in ('points', 'colours', 'shine'))
    faces = []
    for shape in shapes:
        faces.append(shape.faces + offset)
        offset += len(shape.points)
    first.faces = np.concatenate(faces)
    return first


def _curve(keys, steps):
    """Returns a smooth curve through all keys, with `steps` segments between two of them."""
    if steps < 2 or len(keys) < 3:
        return keys
    padded = np.concatenate([[2 * keys[0] - keys[1]], keys, [2 * keys[-1] - keys[-2]]])
    line = []
    for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:]):
        for t in np.arange(steps) / steps:
            line.append(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3))
    return np.array(line + [keys[-1]])


def tube(path, radii, colour='#ffffff', sides=8, steps=1, square=0.0, ends='round', turn=0, edge=50, side=None, upright=False):
    """A tube along a path, for limbs, horns, tails, locks of hair and blades. radii: a number or (width, depth) for each point.

    square: from 0 for round to 1 for square. ends: "round", "flat" or "open", or a pair of them. A radius of 0 is a pointed end.
    side: direction of the width at the start. upright: all cross-sections are horizontal, whatever the direction of the path.
    """
    keys = np.array([[*p, *(r if np.ndim(r) else (r, r))] for p, r in zip(path, radii)], float)
    line = _curve(keys, steps)
    points, radii = line[:, :3], np.maximum(line[:, 3:], 0)
    along = np.gradient(points, axis=0) if not upright else np.tile([0.0, 1, 0], (len(points), 1))
    along /= np.linalg.norm(along, axis=1)[:, None]
    first, last = (ends, ends) if isinstance(ends, str) else ends
    rings = [(points[i], radii[i], along[i]) for i in range(len(points))]
    if first == 'round' and radii[0].min() > 0:
        rings.insert(0, (points[0] - along[0] * radii[0].min() * 0.6, radii[0] * 0.62, along[0]))
    if last == 'round' and radii[-1].min() > 0:
        rings.append((points[-1] + along[-1] * radii[-1].min() * 0.6, radii[-1] * 0.62, along[-1]))
    across = np.array(side or ((1, 0, 0) if abs(along[0][0]) < 0.9 else (0, 0, 1)), float)
    angles = np.radians(turn) + np.arange(sides) * 2 * np.pi / sides
    power = 2 + 6 * square
    stretch = (np.abs(np.cos(angles)) ** power + np.abs(np.sin(angles)) ** power) ** (-1 / power)
    corners = []
    faces = []
    previous = None
    for centre, radius, direction in rings:
        across = across - direction * (across @ direction)
        across /= np.linalg.norm(across)
        deep = np.cross(across, direction)
        if radius.max() < 1e-4:
            ring = [len(corners)] * sides
            corners.append(centre)
        else:
            ring = list(range(len(corners), len(corners) + sides))
            corners += [centre + across * (c * s * radius[0]) + deep * (d * s * radius[1])
                        for c, d, s in zip(np.cos(angles), np.sin(angles), stretch)]
        if previous is not None:
            for i in range(sides):
                j = (i + 1) % sides
                quad = list(dict.fromkeys([previous[i], ring[i], ring[j], previous[j]]))
                if len(quad) > 2:
                    faces.append(quad)
        previous = ring
        if len(corners) == len(ring) and first != 'open' and ring[0] != ring[-1]:
            faces += [(len(corners), ring[i], ring[(i + 1) % sides]) for i in range(sides)]
            corners.append(centre - direction * (radius.min() * 0.2 if first == 'round' else 0))
    if last != 'open' and previous[0] != previous[-1]:
        faces += [(len(corners), previous[(i + 1) % sides], previous[i]) for i in range(sides)]
        corners.append(rings[-1][0] + rings[-1][2] * (rings[-1][1].min() * 0.2 if last == 'round' else 0))
    return Shape(corners, faces, colour, edge)


def turned(profile, colour='#ffffff', sides=10, ends='flat', **more):
    """An upright body with a round profile, from bottom to top: (height, radius), (height, width, depth) or (height, width,
    depth, z)."""
    rows = [(p[0], p[1], p[2] if len(p) > 2 else p[1], p[3] if len(p) > 3 else 0) for p in profile]
    return tube([(0, y, z) for y, _, _, z in rows], [(a, d) for _, a, d, _ in rows], colour, sides, ends=ends, upright=True,
                **more)


def ball(radius, colour='#ffffff', cells=4, square=0.0, edge=100):
    """A ball with evenly distributed vertices. radius: a number, or one for each axis."""
    line = np.tan(np.linspace(-np.pi / 4, np.pi / 4, cells + 1))
    index = {}
    points = []
    faces = []

    def corner(p):
        key = tuple(np.round(p, 5))
        if key not in index:
            index[key] = len(points)
            points.append(p / np.sum(np.abs(p) ** (2 + 6 * square)) ** (1 / (2 + 6 * square)))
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
    return turned([(-radius, 0), (-radius * 0.3, radius), (radius * 0.5, radius * 0.85), (radius, 0)], colour, 6,
                  edge=100).size(1, 1, flat)


def ring(radius, thick, colour='#ffffff', sides=14, edge=100):
    """A horizontal ring, for halos, bangles and wheels."""
    angles = np.arange(sides) * 2 * np.pi / sides
    points = [(np.cos(a) * (radius + out), up, np.sin(a) * (radius + out)) for a in angles
              for out, up in ((thick, 0), (0, thick), (-thick, 0), (0, -thick))]
    faces = [(4 * i + k, 4 * i + (k + 1) % 4, 4 * ((i + 1) % sides) + (k + 1) % 4, 4 * ((i + 1) % sides) + k)
             for i in range(sides) for k in range(4)]
    return Shape(points, faces, colour, edge)


def star(points, outer, inner, first=90):
    """Returns the outline of a star or cog."""
    angles = np.radians(first + np.arange(2 * points) * 180 / points)
    return [(np.cos(a) * r, np.sin(a) * r) for a, r in zip(angles, [outer, inner] * points)]


def cog(teeth, radius, thick, colour='#ffffff', depth=0.2):
    """A cog that faces forwards."""
    step = 360 / teeth
    outline = [(radius * r * np.cos(a), radius * r * np.sin(a)) for i in range(teeth)
               for a, r in zip(np.radians([i * step - step * 0.32, i * step - step * 0.18, i * step + step * 0.18,
                                           i * step + step * 0.32]), (1 - depth, 1, 1, 1 - depth))]
    return plate(outline, thick, colour, bevel=0)


def box(x, y, z, colour='#ffffff', bevel=0.02, edge=60):
    """A box with the given side lengths. Its edges are bevelled to get highlights."""
    half = np.array([x, y, z]) / 2
    points = []
    faces = []
    bevel = min(bevel, half.min() * 0.95)
    signs = [(a, b, c) for a in (-1, 1) for b in (-1, 1) for c in (-1, 1)]
    index = {}
    for sign in signs:
        for axis in range(3):
            index[sign, axis] = len(points)
            points.append([s * (h if i == axis else h - bevel) for i, (s, h) in enumerate(zip(sign, half))])
        faces.append([index[sign, axis] for axis in range(3)])
    for axis in range(3):
        b, c = (axis + 1) % 3, (axis + 2) % 3
        for s in (-1, 1):
            def at(u, v):
                sign = [0, 0, 0]
                sign[axis], sign[b], sign[c] = s, u, v
                return tuple(sign)
            faces.append([index[at(u, v), axis] for u, v in ((-1, -1), (1, -1), (1, 1), (-1, 1))])
            for t in (-1, 1):  # the bevel between this side and the one of the next axis
                faces.append([index[at(t, -1), axis], index[at(t, 1), axis], index[at(t, 1), b], index[at(t, -1), b]])
    return _outward(Shape(points, faces, colour, edge))


def _outward(shape):
    """Makes all triangles of a convex shape face outwards."""
    a, b, c = (shape.points[shape.faces[:, i]] for i in range(3))
    inward = np.einsum('ij,ij->i', np.cross(b - a, c - a), a + b + c - 3 * shape.points.mean(0)) < 0
    shape.faces[inward] = shape.faces[inward][:, ::-1]
    return shape


def cloth(rows, colour='#ffffff', inside=None, arc=100, columns=8, folds=0.0, waves=5, thick=0.02, hem=None, edge=50):
    """Cloth around the body, for cloaks, skirts, coats and long hair. rows: (height, width, depth, z) from top to bottom.

    arc: angle that it covers to each side, from the middle of the back. folds: their depth at the bottom.
    hem: colour of the part between the last two rows. thick: 0 for a single layer.
    """
    rows = [(*row, 0)[:4] for row in rows]
    depths = [folds * (rows[0][0] - row[0]) / (rows[0][0] - rows[-1][0]) for row in rows]
    if hem:
        return joined(_hung(rows[:-1], depths[:-1], colour, inside, arc, columns, waves, thick, edge),
                      _hung(rows[-2:], depths[-2:], hem, None, arc, columns, waves, thick, edge))
    return _hung(rows, depths, colour, inside, arc, columns, waves, thick, edge)


def _hung(rows, depths, colour, inside, arc, columns, waves, thick, edge):
    angles = np.radians(np.linspace(-arc, arc, columns + 1))
    outer, inner = [], []
    for (y, across, deep, z), depth in zip(rows, depths):
        fold = depth * np.cos(angles * waves)
        for grid, less in ((outer, 0), (inner, thick)):
            grid.append(np.stack([np.sin(angles) * (across - less + fold), np.full(len(angles), y),
                                  z - np.cos(angles) * (deep - less + fold)], 1))
    count, width = len(rows) * (columns + 1), columns + 1
    faces = []
    for i in range(len(rows) - 1):
        for j in range(columns):
            a, b, c, d = i * width + j, i * width + j + 1, (i + 1) * width + j + 1, (i + 1) * width + j
            faces += [(a, b, c, d), (count + a, count + d, count + c, count + b)]
    if not thick:
        return Shape(np.concatenate(outer), [face for face in faces if max(face) < count], colour, edge)
    rim = list(range(width)) + [i * width + columns for i in range(1, len(rows))]
    rim += [count - 1 - j for j in range(1, width)] + [i * width for i in range(len(rows) - 2, 0, -1)]
    faces += [(a, count + a, count + b, b) for a, b in zip(rim, rim[1:] + rim[:1])]
    shape = Shape(np.concatenate(outer + inner), faces, colour, edge)
    if inside:
        shape.colours[count:] = Shape(shape.points[count:], [], inside).colours
    return shape


def plate(outline, thick, colour='#ffffff', rise=0.0, bevel=0.015, edge=35):
    """A flat body with an outline of (x, y), for shields, feathers and cogs. rise: how far the centre bulges."""
    outline, count = np.array(outline, float), len(outline)
    if np.cross(outline, np.roll(outline, -1, 0)).sum() < 0:
        outline = outline[::-1]
    middle, rings = outline.mean(0), [(outline, thick / 2 - bevel), (outline, bevel - thick / 2)]
    if bevel:
        inner = outline + (middle - outline) * np.minimum(bevel / np.linalg.norm(outline - middle, axis=1), 0.9)[:, None]
        rings = [(inner, thick / 2), *rings, (inner, -thick / 2)]
    points = [(*p, z) for ring, z in rings for p in ring] + [(*middle, thick / 2 + rise), (*middle, -thick / 2)]
    last, faces = (len(rings) - 1) * count, []
    for i in range(count):
        j = (i + 1) % count
        faces += [(len(points) - 2, i, j), (len(points) - 1, last + j, last + i)]
        faces += [(r + i, r + count + i, r + count + j, r + j) for r in range(0, last, count)]
    return Shape(points, faces, colour, edge)


# ---- Parts of faces: flat shapes on the front of a head
def front(on, x, y, lift=0.0):
    """Returns the z of the shape's front surface at x, y, plus a small distance."""
    a, b, c = (on.points[on.faces[:, i]] for i in range(3))
    across = np.cross(b - a, c - a)
    keep = np.abs(across[:, 2]) > 1e-9
    a, b, c, across = a[keep], b[keep], c[keep], across[keep]
    v = ((x - a[:, 0]) * (c[:, 1] - a[:, 1]) - (c[:, 0] - a[:, 0]) * (y - a[:, 1])) / across[:, 2]
    w = ((b[:, 0] - a[:, 0]) * (y - a[:, 1]) - (x - a[:, 0]) * (b[:, 1] - a[:, 1])) / across[:, 2]
    hit = (v >= -1e-6) & (w >= -1e-6) & (v + w <= 1 + 1e-6)
    if not hit.any():
        return on.points[:, 2].mean()
    z = (a + (b - a) * v[:, None] + (c - a) * w[:, None])[hit][:, 2]
    slope = np.linalg.norm(across[hit][z.argmax()]) / abs(across[hit][z.argmax(), 2])
    return z.max() + lift * min(slope, 4)


def laid(on, outline, colour='#ffffff', lift=0.006):
    """A patch with an outline of (x, y) on the front of a shape. Large patches have more rings to follow the surface."""
    outline = np.array(outline, float)
    middle, count = outline.mean(0), len(outline)
    rings = 1 + int(np.ptp(outline, 0).max() / 0.08)
    flat = np.concatenate([[middle]] + [middle + (outline - middle) * (i + 1) / rings for i in range(rings)])
    points = [(x, y, front(on, x, y, lift)) for x, y in flat]
    faces = []
    for i in range(count):
        j = (i + 1) % count
        faces += [(0, 1 + i, 1 + j)] + [(1 + r * count + i, 1 + (r + 1) * count + i, 1 + (r + 1) * count + j,
                                         1 + r * count + j) for r in range(rings - 1)]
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
    across, high = radius if np.ndim(radius) else (radius, radius)
    angles = np.arange(sides) * 2 * np.pi / sides + np.pi / sides
    u, v = np.cos(angles) * across, np.minimum(np.sin(angles), 1 - flat_top * 2) * high
    c, s = np.cos(np.radians(turn)), np.sin(np.radians(turn))
    return laid(on, np.stack([x + u * c - v * s, y + u * s + v * c], 1), colour, lift)


def stroke(on, line, width, colour='#ffffff', lift=0.006):
    """A line that is thicker in the middle, for mouths, brows and scars."""
    line = _curve(np.array(line, float), 3)
    along = np.gradient(line, axis=0)
    side = np.stack([-along[:, 1], along[:, 0]], 1) / np.linalg.norm(along, axis=1)[:, None]
    half = width / 2 * (0.35 + 0.65 * np.sin(np.linspace(0, np.pi, len(line))))[:, None]
    upper, lower = line + side * half, line - side * half
    flat, count = np.concatenate([upper, lower]), len(line)
    points = [(x, y, front(on, x, y, lift)) for x, y in flat]
    faces = [(i, count + i, count + i + 1, i + 1) for i in range(count - 1)]
    return _forward(Shape(points, faces, colour, 80))
