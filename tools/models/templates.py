"""Writes the templates with which the game shows the models."""
import numpy as np

from figure import PARENTS

BASE = 'Assets/ArtRes/Materials/Battle - Base.mat'
# The clips of the three attacks, by job
MOVES = {
    0: (),  # pets and traders
    1: ('attack1', 'attack2', 'attack3'),  # warriors
    2: ('shoot', 'shoot', 'leap'),  # rangers
    3: ('lunge', 'spin', 'leap'),  # swordsmen
    4: ('cast', 'attack2', 'cast'),  # mages
}
WITHOUT_BOW = {'tidewell': ('lunge', 'attack1', 'leap'), 'tindrum': ('attack1', 'attack2', 'leap')}  # rangers with other weapons


def numbers(values):
    """Returns a JSON list with two decimal places."""
    return '[' + ', '.join(f'{round(float(v), 2):g}' for v in values) + ']'


def _marks(figure, part):
    """Returns the nodes of a part to which effects and weapons are attached."""
    if part == 'torso':
        yield f'{{ "name": "chest", "at": {numbers((0, 0.6 * figure.joint("torso")[1], 0))} }}'
    if part == 'head':
        yield f'{{ "name": "brow", "at": {numbers((0, 0.45 * figure.joint("head")[1], 0))} }}'
    if part == 'right arm':
        place = figure.joint('right hand') - figure.joint('right arm')
        yield f'{{ "name": "right hand", "at": {numbers(place)}, "turn": [80, 0, 0] }}'


def _nodes(figure, parts, above, indent):
    """Returns the nodes for the parts below `above`. Clips animate these nodes."""
    for part in [part for part in PARENTS if PARENTS[part] == above and part in parts]:
        mesh = f'Assets/ArtRes/Models/{figure.name}.glb#{part}'
        children = [
            f'{{ "use": "Assets/Prefabs/Actor/Common/Part.prefab", "Renderer": {{ "mesh": "{mesh}" }} }}',
            *_nodes(figure, parts, part, indent + 2),
            *_marks(figure, part),
        ]
        new_line = '\n' + ' ' * (indent + 2)
        place = figure.joint(part) - (figure.joint(above) if above else 0)
        yield f'{{ "name": "{part}", "at": {numbers(place)}, "children": [{new_line}{f",{new_line}".join(children)} ] }}'


def _animator(figure, job):
    """Returns the component that replaces the common clips by those of the job."""
    moves = WITHOUT_BOW.get(figure.name, MOVES[job])
    if not moves:
        return ''
    clips = zip(('attack1', 'attack2', 'attack3', 'win'), (*moves, 'win'))
    lines = [f'    "{name}": "Assets/ArtRes/Animation/Hero/{clip}.anim"' for name, clip in clips]
    return '  "Animator": { "replaced": {\n' + ',\n'.join(lines) + ' } },\n'


def of_figure(figure, built, job=0):
    points = np.concatenate([part[0] for name, part in built.items() if name not in ('cloak', 'tail', 'wings')])
    size = (np.ptp(points[:, 0]), points[:, 1].max(), np.ptp(points[:, 2]))
    nodes = ',\n      '.join(_nodes(figure, built, None, 6))
    return f'''{{ "use": "Assets/Prefabs/Actor/Common/Figure.prefab",
  "Box": {{ "center": {numbers((0, size[1] / 2, 0))}, "size": {numbers(size)} }},
{_animator(figure, job)}  "children": [
    {{ "name": "body", "at": [0, 0, 0], "children": [
      {nodes} ] }} ] }}
'''


def of_weapon(name):
    title = name.capitalize().replace('_', ' ')
    return f'''{{ "at": [0, 0, 0],
  "Equipment": {{ "ChangeWeapon": [{{ "DummyName": "right hand", "ObjectList": ["{title}"] }}] }},
  "children": [
    {{ "name": "{title}", "layer": "Actor", "at": [0, 0, 0],
      "Renderer": {{ "mesh": "Assets/ArtRes/Models/{name}.glb", "materials": ["{BASE}"] }} }} ] }}
'''
