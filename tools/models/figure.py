"""A figure consists of parts that rotate around joints. This file also writes the model file for the game."""
import json
import struct

import numpy as np

from shapes import rotation

# The parent of each part. All positions are given for the standing figure, not relative to the parent.
PARENTS = {'torso': None, 'head': 'torso', 'left arm': 'torso', 'right arm': 'torso', 'cloak': 'torso', 'wings': 'torso',
           'tail': 'torso', 'left leg': None, 'right leg': None, 'right hand': 'right arm'}


class Figure:
    def __init__(self, name, **joints):
        self.name = name
        self.parts = {}  # name to shapes
        self.joints = {'torso': (0, 0.5, 0)}
        for part, place in joints.items():
            self.joints[part.replace('_', ' ')] = place

    def add(self, part, *shapes):
        self.parts.setdefault(part, []).extend(shapes)
        return self

    def both(self, part, *shapes):
        """Adds the shapes and their mirror images: for "arm" and "leg" to the right and the left part, otherwise to both sides of
        the part."""
        pair = part in ('arm', 'leg')
        self.add('right ' + part if pair else part, *shapes)
        return self.add('left ' + part if pair else part, *(shape.mirrored() for shape in shapes))

    def grown(self, share):
        for shape in (shape for shapes in self.parts.values() for shape in shapes):
            shape.points = shape.points * share
        self.joints = {part: np.array(place) * share for part, place in self.joints.items()}
        return self

    def joint(self, part):
        return np.array(self.joints.get(part, self.joints['torso']), float)

    # ---- Triangles
    def built(self):
        """Returns positions, normals, colours (including shadows) and triangles of each part."""
        parts = {name: _without_hidden([corners_of(shape) for shape in shapes]) for name, shapes in self.parts.items() if shapes}
        sky = Sky([piece for part in parts.values() for piece in part], 0.03, spread(90, -0.5))

        def shaded(points, normals, colours, glow, faces):
            return points, normals, _shaded(sky, points, normals, colours, glow), faces

        return {name: packed([shaded(*piece) for piece in part]) for name, part in parts.items()}


def corners_of(shape):
    """Returns the vertices and triangles of a shape. Vertices are duplicated at hard edges. Normals are weighted by area, so that
    bevelled edges get highlights."""
    a, b, c = (shape.points[shape.faces[:, i]] for i in range(3))
    across = np.cross(b - a, c - a)  # perpendicular to each triangle; its length is twice the area
    area = np.linalg.norm(across, axis=1)
    faces = shape.faces[area > 1e-9]
    across = across[area > 1e-9]
    unit = across / np.linalg.norm(across, axis=1)[:, None]
    faces_at = [[] for _ in shape.points]
    for i, face in enumerate(faces):
        for corner in face:
            faces_at[corner].append(i)

    index = {}
    points = []
    normals = []
    colours = []
    triangles = []
    limit = np.cos(np.radians(shape.edge))
    for i, face in enumerate(faces):
        triangle = []
        for corner in face:
            around = np.array(faces_at[corner])
            normal = across[around[unit[around] @ unit[i] >= limit - 1e-6]].sum(0)
            normal /= np.linalg.norm(normal) + 1e-12
            key = (corner, *np.round(normal, 2))
            if key not in index:
                index[key] = len(points)
                points.append(shape.points[corner])
                normals.append(normal)
                colours.append(shape.colours[corner])
            triangle.append(index[key])
        triangles.append(triangle)

    normals = np.array(normals)
    calm = shape.calm * np.clip(normals[:, 2:] + 0.4, 0, 1)
    normals = normals * (1 - calm) + np.array([0, 0.3, 0.95]) * calm
    normals = normals / np.linalg.norm(normals, axis=1)[:, None]
    return np.array(points), normals, np.array(colours), shape.glow, np.array(triangles)


def packed(pieces):
    """Combines the vertices and triangles of several pieces."""
    offset = 0
    faces = []
    for points, _, _, triangles in pieces:
        faces.append(triangles + offset)
        offset += len(points)
    return [np.concatenate([piece[i] for piece in pieces]) for i in range(3)] + [np.concatenate(faces)]


def _without_hidden(pieces):
    """Removes the triangles that are always hidden by others of the same part."""
    sky = Sky(pieces, 0.02, spread(60, -1))
    kept = []
    for points, normals, colours, glow, faces in pieces:
        middles = points[faces].mean(1)
        across = normals[faces].mean(1)
        samples = [middles] + [middles + (points[faces[:, i]] - middles) * 0.7 for i in range(3)]
        visible = np.any([sky.open(places, across, 0.004, 0.012)[1] > 3 for places in samples], 0)
        faces = faces[visible]
        if len(faces):
            used, faces = np.unique(faces, return_inverse=True)
            kept.append((points[used], normals[used], colours[used], glow, faces.reshape(-1, 3)))
    return kept


def spread(count, lowest):
    """Returns directions that are evenly distributed over the sky, down to the height `lowest`."""
    i = np.arange(count) + 0.5
    height, turn = 1 - (1 - lowest) * i / count, np.pi * (1 + 5 ** 0.5) * i
    flat = np.sqrt(1 - height ** 2)
    return np.stack([np.cos(turn) * flat, height, np.sin(turn) * flat], 1)


class Sky:
    """Calculates ambient occlusion: how much of the sky is visible from a point of the figure. Uses depth maps from many
    directions."""

    def __init__(self, pieces, cell, directions):
        """cell: size of a pixel of the depth maps."""
        points = self._points_on(pieces, cell)
        self.cell = cell
        self.views = []
        for direction in directions:
            across = np.cross(direction, (0.3, 0.2, 0.9))
            across /= np.linalg.norm(across)
            axes = np.stack([across, np.cross(direction, across), direction], 1)
            seen = points @ axes
            corner = seen[:, :2].min(0) - 2 * cell
            pixels = ((seen[:, :2] - corner) / cell).astype(int)
            nearest = np.full(pixels.max(0) + 3, -9.0)
            np.maximum.at(nearest, (pixels[:, 0], pixels[:, 1]), seen[:, 2])
            self.views.append((direction, axes, corner, nearest))

    @staticmethod
    def _points_on(pieces, cell):
        """Returns random points on all triangles, about eight for each pixel of a depth map."""
        random = np.random.default_rng(1)
        points = []
        for corners, _, _, _, faces in pieces:
            a, b, c = (corners[faces[:, i]] for i in range(3))
            counts = np.maximum(1, np.linalg.norm(np.cross(b - a, c - a), axis=1) / 2 / cell ** 2 * 8).astype(int)
            pick = np.repeat(np.arange(len(faces)), counts)
            u, v = np.sort(random.random((2, len(pick))), axis=0)[:, :, None]
            points.append(a[pick] * u + b[pick] * (v - u) + c[pick] * (1 - v))
        return np.concatenate(points)

    def open(self, points, normals, above, spare):
        """Returns the share of unobstructed directions, weighted by their effect on the surface, and their number.

        above: distance from the surface at which to look. spare: obstacles that are less far in front are ignored.
        """
        lit = np.zeros(len(points))
        whole = np.zeros(len(points))
        count = np.zeros(len(points))
        for direction, axes, corner, nearest in self.views:
            facing = np.maximum(normals @ direction, 0)
            seen = (points + normals * above) @ axes
            pixels = np.clip(((seen[:, :2] - corner) / self.cell).astype(int), 0, np.array(nearest.shape) - 1)
            free = seen[:, 2] > nearest[pixels[:, 0], pixels[:, 1]] - spare
            lit += facing * free
            count += free & (facing > 0)
            whole += facing
        return np.where(whole > 0, lit / np.maximum(whole, 1e-6), 0.5), count


def _shaded(sky, points, normals, colours, glow):
    """Returns the colours with ambient occlusion. They are also darker near the ground."""
    ground = np.clip(points[:, 1] / 0.25, 0, 1) * 0.15 + 0.85
    share = (np.clip(sky.open(points, normals, 0.03, 0.035)[0] * 1.2, 0, 1) * ground)[:, None]
    share = share + (1 - share) * glow
    deep = colours ** 1.5 * (0.5, 0.46, 0.56)  # shadows are more saturated, not greyer
    return np.clip(deep + (colours - deep) * share, 0, 1)


# ---- Writing the file
MIRROR = np.array([-1.0, 1, 1])  # the x axis of glTF has the opposite direction


class _Buffer:
    """The binary data of a glTF file, with the lists that describe it."""

    def __init__(self):
        self.data = b''
        self.views = []
        self.accessors = []

    def _add(self, array, kind, component, target, more):
        self.views.append(
            {'buffer': 0, 'byteOffset': len(self.data), 'byteLength': array.nbytes, 'target': target}
        )
        self.data += array.tobytes() + b'\0' * (-array.nbytes % 4)
        view = len(self.views) - 1
        self.accessors.append({'bufferView': view, 'componentType': component, 'count': len(array), 'type': kind, **more})
        return len(self.accessors) - 1

    def add_vectors(self, array, **more):
        return self._add(array.astype('<f4'), 'VEC3', 5126, 34962, more)  # 5126: floats, 34962: vertices

    def add_colours(self, colours):
        opaque = np.concatenate([np.round(colours * 255), np.full((len(colours), 1), 255)], 1)
        return self._add(opaque.astype('u1'), 'VEC4', 5121, 34962, {'normalized': True})  # 5121: bytes

    def add_triangles(self, faces):
        return self._add(faces.reshape(-1).astype('<u2'), 'SCALAR', 5123, 34963, {})  # 5123: 16-bit numbers, 34963: indices


def write_glb(path, figure, built):
    """Writes a glTF file with one node per part. Each node is at the part's joint."""
    buffer = _Buffer()
    meshes = []
    nodes = []
    names = [name for name in PARENTS if name in built] + [name for name in built if name not in PARENTS]
    for name in names:
        points, normals, colours, faces = built[name]
        places = ((points - figure.joint(name)) * MIRROR).astype('<f4')
        attributes = {
            'POSITION': buffer.add_vectors(places, min=places.min(0).tolist(), max=places.max(0).tolist()),
            'NORMAL': buffer.add_vectors(normals * MIRROR),
            'COLOR_0': buffer.add_colours(colours),
        }
        indices = buffer.add_triangles(faces[:, ::-1])  # mirroring has turned them over
        meshes.append({'name': name, 'primitives': [{'attributes': attributes, 'indices': indices}]})
        parent = PARENTS.get(name)
        offset = (figure.joint(name) - (figure.joint(parent) if parent else 0)) * MIRROR
        nodes.append({'name': name, 'mesh': len(meshes) - 1, 'translation': [round(float(v), 4) for v in offset]})
    for i, name in enumerate(names):
        children = [j for j, other in enumerate(names) if PARENTS.get(other) == name]
        if children:
            nodes[i]['children'] = children

    description = {
        'asset': {'version': '2.0'},
        'scene': 0,
        'nodes': nodes,
        'meshes': meshes,
        'scenes': [{'nodes': [i for i, name in enumerate(names) if not PARENTS.get(name)]}],
        'accessors': buffer.accessors,
        'bufferViews': buffer.views,
        'buffers': [{'byteLength': len(buffer.data)}],
    }
    text = json.dumps(description, separators=(',', ':')).encode()
    text += b' ' * (-len(text) % 4)
    chunks = struct.pack('<I4s', len(text), b'JSON') + text + struct.pack('<I4s', len(buffer.data), b'BIN\0') + buffer.data
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(struct.pack('<4sII', b'glTF', 2, 12 + len(chunks)) + chunks)


def posed(figure, built, angles, place=(0, 0, 0)):
    """Returns the mesh of the whole figure in a pose. `angles` contains the rotation of each part."""

    def joint_of(name):
        """Returns the rotation and the position of a part's joint. Both depend on the parts above it."""
        if not name:
            return rotation(*angles.get('body', (0, 0, 0))), np.array(place, float)
        parent = PARENTS.get(name)
        parent_turn, parent_place = joint_of(parent)
        offset = figure.joint(name) - (figure.joint(parent) if parent else 0)
        return parent_turn @ rotation(*angles.get(name, (0, 0, 0))), parent_place + parent_turn @ offset

    pieces = []
    for name, (points, normals, colours, faces) in built.items():
        turn, joint = joint_of(name)
        pieces.append(((points - figure.joint(name)) @ turn.T + joint, normals @ turn.T, colours, faces))
    return packed(pieces)
