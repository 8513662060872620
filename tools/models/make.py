#!/usr/bin/env python3
"""Makes the figures of the sample world: make.py [--look FOLDER] [NAME …]

Each one's model, portrait and template go to where the packer finds them; without names those of all. --look only draws them,
from all sides, into a folder.
"""
import json
import re
import sys
from multiprocessing import Pool
from pathlib import Path

import numpy as np

import clips
import dusk
import forest
import kingdom
import weapons
from figure import PARENTS, posed, write_glb
from picture import draw, write_png

SAMPLE = Path(__file__).parents[2] / 'sample'
MODELS = 'ArtRes/Models/'


def functions(module):
    """By name: those that are no helpers."""
    return {name: made for name, made in vars(module).items() if getattr(made, '__module__', '') == module.__name__ and name[0] != '_'}


CAST = {name: make for camp in (kingdom, dusk, forest) for name, make in functions(camp).items()}
WEAPONS = functions(weapons)


def held(name):
    """The weapon that the tables give to a hero."""
    heroes = re.findall(r'"Prefab": "Prefabs/Actor/(\w+)".*?"Weapon": "Prefabs/Weapon/(\w+)"', (SAMPLE / 'tables/Hero.json').read_text())
    template = SAMPLE / 'templates/Prefabs/Weapon' / (dict(heroes).get(name, '-') + '.json')
    found = template.exists() and re.search(MODELS + r'(\w+)\.glb', template.read_text())
    return found and found[1]


def armed(name, figure, built):
    weapon = held(name)
    if not weapon:
        return built
    points, *more = WEAPONS[weapon]().built()['weapon']
    return {**built, 'right hand': [points + figure.joint('right hand'), *more]}


# ---- What the game takes
def numbers(values):
    return '[' + ', '.join(f'{round(float(v), 2):g}' for v in values) + ']'


def nodes(figure, parts, above, indent):
    """The parts as the nodes that clips move."""
    lines = []
    for part in [part for part in PARENTS if PARENTS[part] == above and part in parts]:
        place = numbers(figure.joint(part) - (figure.joint(above) if above else 0))
        below = [f'{{ "use": "Assets/Prefabs/Actor/Common/Part.prefab", "Renderer": {{ "mesh": "Assets/{MODELS}{figure.name}.glb#{part}" }} }}']
        below += nodes(figure, parts, part, indent + 2)
        if part == 'torso':
            below.append('{ "name": "chest", "at": [0, 0.3, 0] }')
        if part == 'head':
            below.append('{ "name": "brow", "at": [0, 0.42, 0] }')
        if part == 'right arm':
            below.append('{ "name": "right hand", "at": %s, "turn": [70, 0, 0] }' % numbers(figure.joint('right hand') - figure.joint(part)))
        space = ',\n' + ' ' * (indent + 2)
        lines.append(f'{{ "name": "{part}", "at": {place}, "children": [{space[1:]}{space.join(below)} ] }}')
    return lines


def template(figure, built, old):
    """The actor's file; what is no part of its body stays as it is there."""
    points = np.concatenate([part[0] for name, part in built.items() if name not in ('cloak', 'tail', 'wings')])
    height, width, depth = points[:, 1].max(), np.ptp(points[:, 0]), np.ptp(points[:, 2])
    moves = re.search(r'  "Animator": \{.*?\} \},\n', old, re.S)
    body = ',\n      '.join(nodes(figure, built, None, 6))
    return f'''{{ "use": "Assets/Prefabs/Actor/Common/Figure.prefab",
  "Box": {{ "center": {numbers((0, height / 2, 0))}, "size": {numbers((width, height, depth))} }},
{moves[0] if moves else ''}  "children": [
    {{ "name": "body", "at": [0, 0, 0], "children": [
      {body} ] }} ] }}
'''


def portrait(figure, built):
    """Head and shoulders, turned a little to the side."""
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh = posed(figure, built, {**angles, 'torso': (0, 0, 0), 'head': (0, 0, 0)}, place)
    head = posed(figure, {'head': built['head']}, {})[0]
    top, chin = head[:, 1].max(), figure.joint('head')[1]
    span = max((top - chin) * 1.28, 0.9)
    return draw(mesh, 128, 128, 24, 6, (0, top - span * 0.46, 0), span, 4)


def make(name):
    if name in WEAPONS:
        weapon = WEAPONS[name]()
        return write_glb(SAMPLE / 'assets' / MODELS / (name + '.glb'), weapon, weapon.built())
    figure = CAST[name]()
    built = figure.built()
    write_glb(SAMPLE / 'assets' / MODELS / (name + '.glb'), figure, built)
    write_png(SAMPLE / 'assets/ArtRes/UI/HeroCard' / (name + '.png'), portrait(figure, built))
    file = SAMPLE / 'templates/Prefabs/Actor' / (name + '.json')
    file.write_text(template(figure, built, file.read_text() if file.exists() else ''))


# ---- For those who make them
def look(job):
    name, folder = job
    figure = CAST[name]()
    built = figure.built()
    print(name, sum(len(part[3]) for part in built.values()), 'triangles:', {k: len(part[3]) for k, part in built.items()})
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh = posed(figure, armed(name, figure, built), angles, place)
    views = [draw(mesh, 380, 500, turn, tilt, span=2.15, samples=2) for turn, tilt in ((0, 5), (50, 20), (180, 10))]
    small = [draw(mesh, 166, 166, turn, 24, span=2.2) for turn in (65, 50)] + [np.pad(portrait(figure, built), ((19, 19), (19, 19), (0, 0)))]
    head = draw(posed(figure, built, {}), 500, 500, 12, 5, centre=(0, 1.28, 0), span=1.0, samples=2)
    write_png(Path(folder) / (name + '.png'), np.concatenate([head, *views, np.pad(np.concatenate(small), ((0, 2), (0, 0), (0, 0)))], 1), (0.36, 0.48, 0.4))


if __name__ == '__main__':
    names = sys.argv[1:]
    with Pool(4) as pool:
        if names[:1] == ['--look']:
            pool.map(look, [(name, names[1]) for name in names[2:] or CAST], 1)
        else:
            pool.map(make, names or [*CAST, *WEAPONS], 1)
            for name, made in {} if names else clips.CLIPS.items():
                (SAMPLE / 'assets/ArtRes/Animation/Hero' / (name + '.anim')).write_text(clips.text(made))
