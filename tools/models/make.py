#!/usr/bin/env python3
"""Makes the figures of the sample world, which need python3-numpy: make.py [--look FOLDER] [NAME …]

Models, pictures and templates go to where the packer finds them; without names those of all, and the clips. --look only draws
figures, from all sides, into a folder.
"""
import re
import sys
from multiprocessing import Pool
from pathlib import Path

import numpy as np

import clips
import dusk
import ember
import forest
import kingdom
import light
import machines
import pets
import traders
import weapons
from figure import PARENTS, posed, write_glb
from picture import draw, write_png
from shapes import rgb

SAMPLE = Path(__file__).parents[2] / 'sample'
ART, PREFABS = SAMPLE / 'assets/ArtRes', SAMPLE / 'templates/Prefabs'


def functions(*modules):
    """By name: those that take nothing and are no helpers."""
    return {name: made for module in modules for name, made in vars(module).items()
            if getattr(made, '__module__', '') == module.__name__ and name[0] != '_' and not made.__code__.co_argcount}


HEROES, PETS, TRADERS = functions(kingdom, dusk, machines, forest, light, ember), functions(pets), functions(traders)
CAST, WEAPONS = {**HEROES, **PETS, **TRADERS}, functions(weapons)


def row(name):
    """The first one of a hero in its table."""
    found = re.search(r'"Job": (\d).*"Prefab": "Prefabs/Actor/%s".*?"Weapon": "Prefabs/Weapon/(\w+)"' % name, (SAMPLE / 'tables/Hero.json').read_text())
    return (int(found[1]), found[2]) if found else (0, None)


# ---- Templates
# What they do when they attack, by their job: warriors, rangers, swordsmen, mages. Pets and traders have none.
MOVES = {0: (), 1: ('attack1', 'attack2', 'attack3'), 2: ('shoot', 'shoot', 'leap'), 3: ('lunge', 'spin', 'leap'), 4: ('cast', 'attack2', 'cast')}
THROWERS = ('tidewell', 'tindrum')  # rangers without a bow


def numbers(values):
    return '[' + ', '.join(f'{round(float(v), 2):g}' for v in values) + ']'


def nodes(figure, parts, above, indent):
    """The parts as the nodes that clips move, with the places where effects and weapons go."""
    marks = {'torso': '{ "name": "chest", "at": %s }' % numbers((0, 0.6 * figure.joint('torso')[1], 0)), 'head': '{ "name": "brow", "at": %s }' % numbers((0, 0.45 * figure.joint('head')[1], 0)),
             'right arm': '{ "name": "right hand", "at": %s, "turn": [70, 0, 0] }' % numbers(figure.joint('right hand') - figure.joint('right arm'))}
    lines, line = [], ',\n' + ' ' * (indent + 2)
    for part in [part for part in PARENTS if PARENTS[part] == above and part in parts]:
        place = numbers(figure.joint(part) - (figure.joint(above) if above else 0))
        below = [f'{{ "use": "Assets/Prefabs/Actor/Common/Part.prefab", "Renderer": {{ "mesh": "Assets/ArtRes/Models/{figure.name}.glb#{part}" }} }}']
        below += nodes(figure, parts, part, indent + 2) + ([marks[part]] if part in marks else [])
        lines.append(f'{{ "name": "{part}", "at": {place}, "children": [{line[1:]}{line.join(below)} ] }}')
    return lines


def template(figure, built):
    points = np.concatenate([part[0] for name, part in built.items() if name not in ('cloak', 'tail', 'wings')])
    size = (np.ptp(points[:, 0]), points[:, 1].max(), np.ptp(points[:, 2]))
    moves = MOVES[row(figure.name)[0]] if figure.name not in THROWERS else ('lunge', 'attack1', 'leap')
    replaced = ',\n'.join(f'    "{name}": "Assets/ArtRes/Animation/Hero/{clip}.anim"' for name, clip in zip(('attack1', 'attack2', 'attack3', 'win'), (*moves, 'win')))
    animator = f'  "Animator": {{ "replaced": {{\n{replaced} }} }},\n' if moves else ''
    body = ',\n      '.join(nodes(figure, built, None, 6))
    return f'''{{ "use": "Assets/Prefabs/Actor/Common/Figure.prefab",
  "Box": {{ "center": {numbers((0, size[1] / 2, 0))}, "size": {numbers(size)} }},
{animator}  "children": [
    {{ "name": "body", "at": [0, 0, 0], "children": [
      {body} ] }} ] }}
'''


def weapon_template(name):
    title = name.capitalize().replace('_', ' ')
    return f'''{{ "at": [0, 0, 0],
  "Equipment": {{ "ChangeWeapon": [{{ "DummyName": "right hand", "ObjectList": ["{title}"] }}] }},
  "children": [
    {{ "name": "{title}", "layer": "Actor", "at": [0, 0, 0],
      "Renderer": {{ "mesh": "Assets/ArtRes/Models/{name}.glb", "materials": ["Assets/ArtRes/Materials/Battle - Base.mat"] }} }} ] }}
'''


# ---- Pictures
# Behind heads, by their camp: most places that show one have nothing behind it.
BACKDROPS = {kingdom: '#4a74c8', dusk: '#7256b4', machines: '#b87a4c', forest: '#5a9a58', light: '#c9a45c', ember: '#a84a4c', pets: '#4f98b8'}


def on_backdrop(picture, colour):
    size = len(picture)
    x, y = np.meshgrid(*[(np.arange(size) + 0.5) / size] * 2)
    light_disc = np.clip((0.4 - np.hypot(x - 0.5, y - 0.46)) * size, 0, 1)[..., None] * 0.22
    back = rgb(colour) * (1.15 - 0.6 * np.round(y * 16) / 16)[..., None]
    back = back + (1 - back) * light_disc
    below = 1 - 0.5 * np.clip(y * 4 - 3, 0, 1)[..., None]  # where stars and levels are written
    return np.concatenate([(picture[..., :3] * picture[..., 3:] + back * (1 - picture[..., 3:])) * below, np.ones((size, size, 1))], 2)


def portrait(figure, built, size=128):
    """Head and shoulders, turned a little to the side."""
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh = posed(figure, built, {**angles, 'body': (0, 0, 0), 'torso': (0, 0, 0), 'head': (0, 0, 0)}, place)
    top, chin = built['head'][0][:, 1].max(), figure.joint('head')[1]
    span = chin * np.clip((top / chin - 0.85) * 1.03, 0.94, 1.12)  # high hats are cut off, not the faces smaller
    camp = next(camp for camp in BACKDROPS if figure.name in functions(camp))
    return on_backdrop(draw(mesh, size, size, 24, 6, (0, chin * 0.87 + span / 2, 0), span, 4), BACKDROPS[camp])


def fragment(picture):
    """The same as a piece of a puzzle, with a golden rim."""
    size = len(picture)
    x, y = np.meshgrid(*[(np.arange(size) + 0.5) / size] * 2)

    def piece(more):
        inside = np.minimum(0.34 + more - np.abs(x - 0.46), 0.34 + more - np.abs(y - 0.54))
        inside = np.maximum(inside, np.maximum(0.11 + more - np.hypot(x - 0.46, y - 0.14), 0.11 + more - np.hypot(x - 0.86, y - 0.54)))
        inside = np.minimum(inside, np.minimum(np.hypot(x - 0.14, y - 0.54), np.hypot(x - 0.46, y - 0.86)) - 0.11 + more)
        return np.clip(inside * size + 0.5, 0, 1)[..., None]
    rim = np.where(piece(0.02) > 0, rgb('#ffd765') * (1.1 - 0.5 * y[..., None]), rgb('#3a2410'))
    return np.concatenate([picture[..., :3] * piece(0) + rim * (1 - piece(0)), piece(0.035)], 2)


def whole(figure, built, size=128):
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh = posed(figure, built, {**angles, 'body': (0, 0, 0), 'right arm': (-130, 0, 40)}, place)  # it waves
    top = mesh[0][:, 1].max()
    return draw(mesh, size, size, 20, 8, (0, top / 2, 0), top * 1.08, 4)


def make(name):
    figure = CAST[name]() if name in CAST else WEAPONS[name]()
    built = figure.built()
    write_glb(ART / 'Models' / (name + '.glb'), figure, built)
    if name in WEAPONS:
        (PREFABS / 'Weapon' / (name + '.json')).write_text(weapon_template(name))
    elif name in TRADERS:
        (PREFABS / 'Npc' / (traders.TEMPLATES[name] + '.json')).write_text(template(figure, built))
    elif name in PETS:
        (PREFABS / 'Pet' / (name + '.json')).write_text(template(figure, built))
        write_png(ART / 'UI/PetIcon' / (name + '_head.png'), portrait(figure, built))
        write_png(ART / 'UI/PetIcon' / (name + '_card.png'), whole(figure, built))
        if name == 'owl':
            write_png(ART / 'UI/Guide/owl.png', whole(figure, built, 300))
    else:
        (PREFABS / 'Actor' / (name + '.json')).write_text(template(figure, built))
        card = portrait(figure, built)
        write_png(ART / 'UI/HeroCard' / (name + '.png'), card)
        if f'"ItemIcon/fragment_{name}"' in (SAMPLE / 'tables/Item.json').read_text():
            write_png(ART / 'UI/ItemIcon' / f'fragment_{name}.png', fragment(card))


# ---- For those who make them
def armed(name, figure, built):
    weapon = row(name)[1]
    if weapon not in WEAPONS:
        return built
    points, *more = WEAPONS[weapon]().built()['weapon']
    return {**built, 'right hand': [points + figure.joint('right hand'), *more]}


def look(job):
    name, folder = job
    figure = CAST[name]()
    built = figure.built()
    print(name, sum(len(part[3]) for part in built.values()), 'triangles:', {k: len(part[3]) for k, part in built.items()})
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh, neck = posed(figure, armed(name, figure, built), angles, place), figure.joint('head')
    views = [draw(mesh, 380, 500, turn, tilt, neck, 2.4 * neck[1], samples=2) for turn, tilt in ((30, 5), (75, 20), (200, 10))]
    small = [draw(mesh, 166, 166, turn, 24, span=2.2) for turn in (90, 75)] + [np.pad(portrait(figure, built), ((19, 21), (19, 19), (0, 0)))]
    head = draw(posed(figure, built, {}), 500, 500, 12, 5, neck * 1.375, 1.08 * neck[1], samples=2)
    write_png(Path(folder) / (name + '.png'), np.concatenate([head, *views, np.concatenate(small)], 1), (0.36, 0.48, 0.4))


if __name__ == '__main__':
    names = sys.argv[1:]
    with Pool(4) as pool:
        if names[:1] == ['--look']:
            pool.map(look, [(name, names[1]) for name in names[2:] or CAST], 1)
            sys.exit()
        pool.map(make, names or [*CAST, *WEAPONS], 1)
    for name, made in {} if names else clips.CLIPS.items():
        (ART / 'Animation/Hero' / (name + '.anim')).write_text(clips.text(made))
