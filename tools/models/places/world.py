"""A landscape with shapes that is rendered by Blender.

x points to the right, y up, and z away from the camera, as in the game's scenes. Many positions are canvas coordinates: they tell
where something appears in the image. (0, 0) is its centre, and y = 540 its upper edge, as on the game's canvas.
"""
import tempfile
from pathlib import Path

import bpy
import numpy as np

from picture import write_png
from places import land
from places.finish import FARTHEST, before_sky, calmed, glowing, hazy
from places.land import dice, edged
from shapes import ball, rgb

# Blender's render passes, and their names in finish.py
LAYERS = {
    'Image': 'all', 'DiffDir': 'direct', 'DiffInd': 'indirect', 'DiffCol': 'colour', 'Normal': 'normal', 'Depth': 'depth',
    'Mist': 'mist',
}


def linear(colours):
    """Converts sRGB colours to linear ones."""
    return np.where(colours < 0.04045, colours / 12.92, ((colours + 0.055) / 1.055) ** 2.4)


class Place:
    """eye: position of the camera. tilt: how far it looks down. angle: the vertical field of view for 1080 canvas units.
    size: the height is 1080, or 1440 if controls of a window belong to points of the image, which also match on 4:3 screens then.

    sun: height and direction in degrees; 0 is behind the camera, 90 to the right. bright, shine, soft: its strength, colour and
    size. sky: colours of the light from above and below. light: its strength. haze: colour, and the distance at which most is
    hidden by it. back: colours of the visible sky from top to bottom. ground: a function for the height of the land at x, z.
    """

    def __init__(
        self, eye=(0, 5, -10), tilt=20, angle=40, size=(2400, 1080), sun=(42, 50), bright=2.7, shine='#fff0d0', soft=2.5,
        sky=('#a8c8ff', '#d8c0a0'), light=0.62, haze=('#c8dcf0', 1e5), back=('#6cb4ee', '#dceef6'),
        ground=lambda x, z: 0 * x,
    ):
        bpy.ops.wm.read_factory_settings(use_empty=True)
        self.scene = bpy.context.scene
        self.meshes = {}
        self.eye = np.array(eye, float)
        self.tilt = np.radians(tilt)
        self.size = size
        self.focal = 540 / np.tan(np.radians(angle / 2))  # size on the canvas of an object of size 1 at distance 1
        self.haze = haze
        self.back = back
        self.ground = ground
        self._add_camera()
        self._add_sun(*sun, bright, shine, soft)
        self._light_sky(sky, light)

    def _add_camera(self):
        camera = self._add(bpy.data.cameras.new('eye'), self.eye)
        camera.rotation_euler = (np.pi / 2 - self.tilt, 0, 0)
        camera.data.sensor_fit = 'VERTICAL'
        camera.data.clip_end = 5000
        camera.data.angle = 2 * np.arctan(self.size[1] / 2 / self.focal)
        self.scene.camera = camera

    def _add_sun(self, height, direction, strength, colour, size):
        lamp = self._add(bpy.data.lights.new('sun', 'SUN'))
        lamp.rotation_euler = (np.pi / 2 - np.radians(height), 0, np.radians(direction))
        lamp.data.energy = strength
        lamp.data.color = linear(rgb(colour))
        lamp.data.angle = np.radians(size)

    def _add(self, data, at=(0, 0, 0)):
        thing = bpy.data.objects.new(data.name, data)
        thing.location = (at[0], at[2], at[1])
        self.scene.collection.objects.link(thing)
        return thing

    def _light_sky(self, colours, strength):
        """Lights the scene from all sides. colours: of the light from above and from below."""
        world = self.scene.world = bpy.data.worlds.new('sky')
        world.use_nodes = True
        nodes, links = world.node_tree.nodes, world.node_tree.links
        way = nodes.new('ShaderNodeTexCoord')
        part = nodes.new('ShaderNodeSeparateXYZ')
        ramp = nodes.new('ShaderNodeValToRGB')
        links.new(way.outputs['Generated'], part.inputs[0])
        links.new(part.outputs['Z'], ramp.inputs[0])
        links.new(ramp.outputs[0], nodes['Background'].inputs['Color'])
        nodes['Background'].inputs['Strength'].default_value = strength
        for element, shade in zip(ramp.color_ramp.elements, reversed(colours)):
            element.color = (*linear(rgb(shade)), 1)
        ramp.color_ramp.elements[1].position = 0.5

    def lamp(self, at, power, colour='#ffb868', size=0.2):
        """Adds an invisible light source."""
        light = self._add(bpy.data.lights.new('lamp', 'POINT'), at)
        light.data.energy = power
        light.data.color = linear(rgb(colour))
        light.data.shadow_soft_size = size

    # ---- Placing shapes
    def put(self, shapes, at=(0, 0, 0), turn=0, size=1.0):
        """Adds a shape or a list of shapes. Adding the same list several times reuses its meshes."""
        shapes = shapes if isinstance(shapes, list) else [shapes]
        if id(shapes) not in self.meshes:
            self.meshes[id(shapes)] = (shapes, [_mesh(shape) for shape in shapes])
        for mesh in self.meshes[id(shapes)][1]:
            thing = self._add(mesh, at)
            thing.rotation_euler = (0, 0, -np.radians(turn))
            thing.scale = (size,) * 3 if np.ndim(size) == 0 else (size[0], size[2], size[1])

    def stand(self, shapes, x, y, wide, turn=0):
        """Places shapes on the ground at these canvas coordinates. wide: canvas units per unit of the shapes."""
        place, far = self.spot(x, y)
        self.put(shapes, place, turn, wide * far / self.focal)
        return place

    def hang(self, shapes, x, y, far, wide, turn=0):
        """Places shapes at these canvas coordinates and this distance, independent of the ground."""
        self.put(shapes, self.eye + self._way(x, y) * far, turn, np.array(wide) * far / self.focal)

    def _way(self, x, y):
        """Returns the direction from the camera to these canvas coordinates. Its length is 1 along the view direction."""
        c = np.cos(self.tilt)
        s = np.sin(self.tilt)
        return np.array([x / self.focal, y / self.focal * c - s, c + y / self.focal * s])

    def spot(self, x, y):
        """Returns the point on the ground at these canvas coordinates, and its distance from the camera."""
        way = self._way(x, y)
        far = np.geomspace(0.5, 3000, 6000)
        places = self.eye + way * far[:, None]
        below = np.flatnonzero(places[:, 1] < self.ground(places[:, 0], places[:, 2]))
        if not len(below):
            raise ValueError(f'no ground is seen at {x}, {y}')
        return places[below[0]], far[below[0]]

    # ---- Placing many shapes
    def strew(self, kinds, tries, area, sizes, seed=1, free=lambda x, z: True):
        """Scatters shapes where free(x, z) returns true. area: left, right, near, far."""
        random = dice(seed)
        for _ in range(tries):
            x, z = random.uniform(*area[:2]), random.uniform(*area[2:])
            if free(x, z):
                kind = kinds[random.integers(len(kinds))]
                turn = random.uniform(0, 360)
                size = random.uniform(*sizes)
                self.put(kind, (x, self.ground(x, z) - 0.1, z), turn, size)

    def mountains(self, far, colour, snow, *all_of_them):
        """Adds mountains, each given as (x, y, width, height) on the canvas."""
        for i, (x, y, wide, high) in enumerate(all_of_them):
            self.hang([land.mountain(i + 2, colour, snow, from_height=0.6, cells=30)], x, y, far + 10 * i, (wide, high, wide))

    def clouds(self, far, colour, *all_of_them):
        for i, (x, y, wide) in enumerate(all_of_them):
            shapes = [edged(piece.paint(colour), 60) for piece in land.cloud(i + 1)]
            self.hang(shapes, x, y, far, (wide, wide * 0.55, wide))

    def stars(self, low, count=200):
        """low: y of the lowest star on the canvas."""
        random = dice(9)
        for _ in range(count):
            x = random.uniform(-1250, 1250)
            y = 560 - (560 - low) * random.random() ** 1.4
            self.hang([ball(1, '#fff8e0', cells=1).shining(random.uniform(1, 2))], x, y, 400, random.uniform(0.8, 2.2))

    # ---- Rendering
    def draw(self, path, share=1.0, samples=24, quality=88, skyline=0, small=None, glow=0.0):
        """Renders the image to a file. The sky of a PNG is transparent. share: scale of the image.

        skyline: number of upper rows that are written to a separate PNG. small: name of an additional image with half the size,
        for low-resolution screens. glow: strength of the glow around light sources.
        """
        path = Path(path)
        layers = self._layers(share, samples)
        picture = hazy(calmed(layers), layers, self.haze)
        if path.suffix == '.png':
            return write_png(path, glowing(picture, layers, glow))
        whole = glowing(before_sky(picture, self.back), layers, glow)
        if small:
            height, width = (side // 2 * 2 for side in whole.shape[:2])
            halved = whole[:height, :width].reshape(height // 2, 2, width // 2, 2, 4).mean((1, 3))
            self._write(path.with_name(small), halved, quality)
        if skyline:
            upper, fade = round(skyline * share), round(16 * share)
            top = picture[:upper].copy()
            top[-fade:, :, 3] *= np.linspace(1, 0, fade)[:, None]  # fades into the lower image
            write_png(path.with_name(path.stem + '_top.png'), top)
            whole = whole[upper - 2 * fade :]
        self._write(path, whole, quality)

    def _set_quality(self, share, samples):
        scene = self.scene
        scene.render.engine = 'CYCLES'
        scene.render.film_transparent = True
        scene.render.resolution_x, scene.render.resolution_y = (round(side * share) for side in self.size)
        scene.render.threads_mode = 'FIXED'
        scene.render.threads = 4
        scene.cycles.samples = samples
        scene.cycles.use_adaptive_sampling = False
        scene.cycles.use_denoising = False
        scene.cycles.max_bounces = 3
        scene.cycles.sample_clamp_indirect = 2
        scene.cycles.sample_clamp_direct = 8
        scene.view_settings.view_transform = 'Standard'

    def _layers(self, share, samples):
        """Renders the scene and returns the render passes."""
        self._set_quality(share, samples)
        scene = self.scene
        mist = scene.world.mist_settings
        mist.start = 0
        mist.depth = FARTHEST * self.haze[1]
        mist.falloff = 'LINEAR'
        for name in ('diffuse_direct', 'diffuse_indirect', 'diffuse_color', 'normal', 'z', 'mist'):
            setattr(scene.view_layers[0], 'use_pass_' + name, True)
        folder = Path(tempfile.mkdtemp())
        scene.use_nodes = True
        nodes = scene.node_tree.nodes
        nodes.clear()
        source = nodes.new('CompositorNodeRLayers')
        files = nodes.new('CompositorNodeOutputFile')
        files.base_path = str(folder)
        files.format.file_format = 'OPEN_EXR'
        files.format.color_depth = '32'
        files.file_slots.clear()
        for output, name in LAYERS.items():
            files.file_slots.new(name)
            scene.node_tree.links.new(source.outputs[output], files.inputs[name])
        bpy.ops.render.render()
        return {name: _read(next(folder.glob(name + '*.exr'))) for name in LAYERS.values()}

    def _write(self, path, picture, quality):
        path.parent.mkdir(parents=True, exist_ok=True)
        height, width, _ = picture.shape
        grain = np.random.default_rng(1).uniform(-0.5, 0.5, (height, width, 1)) / 255  # avoids banding in the sky
        image = bpy.data.images.new('picture', width, height)
        image.pixels.foreach_set(np.clip(picture + grain, 0, 1)[::-1].ravel().astype('f4'))
        settings = self.scene.render.image_settings
        settings.file_format = 'JPEG'
        settings.quality = quality
        image.save_render(str(path), scene=self.scene)


def _read(path):
    image = bpy.data.images.load(str(path))
    image.colorspace_settings.name = 'Non-Color'
    width, height = image.size
    pixels = np.empty(width * height * 4, 'f4')
    image.pixels.foreach_get(pixels)
    bpy.data.images.remove(image)
    path.unlink()
    return pixels.reshape(height, width, 4)[::-1]


def _mesh(shape):
    mesh = bpy.data.meshes.new('shape')
    # z points up in Blender. Swapping y and z mirrors the shape, so the faces are reversed.
    mesh.from_pydata(shape.points[:, [0, 2, 1]].tolist(), [], shape.faces[:, ::-1].tolist())
    colours = mesh.color_attributes.new('colour', 'FLOAT_COLOR', 'POINT')
    opaque = np.concatenate([linear(shape.colours), np.ones((len(shape.points), 1))], 1)
    colours.data.foreach_set('color', opaque.ravel().astype('f4'))
    mesh.polygons.foreach_set('use_smooth', np.full(len(mesh.polygons), shape.edge > 0))
    if hasattr(mesh, 'set_sharp_from_angle'):  # Blender 4.1 and later
        mesh.set_sharp_from_angle(angle=np.radians(shape.edge))
    else:
        mesh.use_auto_smooth = True
        mesh.auto_smooth_angle = np.radians(shape.edge)
    if hasattr(shape, 'normals'):
        mesh.normals_split_custom_set_from_vertices(shape.normals[:, [0, 2, 1]].tolist())
    mesh.materials.append(_material(round(float(shape.glow), 2), getattr(shape, 'wet', 0)))
    return mesh


def _material(glow, wet):
    """glow: strength of the emitted light. wet: strength of reflections."""
    name = f'glow {glow} wet {wet}'
    if name in bpy.data.materials:
        return bpy.data.materials[name]
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    nodes, links = made.node_tree.nodes, made.node_tree.links
    nodes.clear()
    colour = nodes.new('ShaderNodeVertexColor')
    colour.layer_name = 'colour'
    last = nodes.new('ShaderNodeBsdfDiffuse')
    links.new(colour.outputs[0], last.inputs[0])
    for share, kind in ((glow, 'ShaderNodeEmission'), (wet, 'ShaderNodeBsdfGlossy')):
        if not share:
            continue
        added = nodes.new(kind)
        if glow:
            links.new(colour.outputs[0], added.inputs[0])
            added.inputs['Strength'].default_value = max(1, glow)
        else:
            added.inputs['Roughness'].default_value = 0.12
        mix = nodes.new('ShaderNodeMixShader')
        mix.inputs[0].default_value = min(1, share)
        links.new(last.outputs[0], mix.inputs[1])
        links.new(added.outputs[0], mix.inputs[2])
        last = mix
    links.new(last.outputs[0], nodes.new('ShaderNodeOutputMaterial').inputs[0])
    return made
