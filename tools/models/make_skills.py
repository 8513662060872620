#!/usr/bin/python3
"""Writes the scripts and effects of skills: make_skills.py

Each entry of SKILLS becomes a script in sample/skills, which controls movements, effects and sounds. The effects consist of the
light textures from light_textures.py. Angles, sizes and times are in the game's units. Requires python3-numpy.
"""
import json
from pathlib import Path

from light_textures import light
from picture import write_png

SAMPLE = Path(__file__).parents[2] / 'sample'
ART = 'Assets/ArtRes'
EFFECTS = 'KV_Effects/Prefab/Skill'
materials = {}  # of the images in the effects, by name


# ---- Parts of effects. The first three functions return components.
def shown(picture, **more):
    """Shows an image, and adds its material to `materials`."""
    name = 'Effect - ' + picture.replace('_', ' ').title()
    folder = 'ItemIcon' if picture == 'feather' else 'Figure'
    materials[name] = {'shader': 'Unlit/Transparent', '_MainTex': f'{ART}/UI/{folder}/{picture}.png'}
    return {'Renderer': {**more, 'materials': [f'{ART}/Materials/{name}.mat']}}


def dots(colour):
    return {'Renderer': {'stretched': True, 'materials': [f'{ART}/Materials/Light - {colour}.mat']}}


def moving(clip):
    return {'ClipPlayer': {'clips': [f'{ART}/Animation/Effect/{clip}.anim']}}


def node(at=(0, 0, 0), **members):
    """Returns a node of a template. members: its other members, such as "turn", "scale", components or "children"."""
    return {'name': '', 'at': at, **members}


def appearing(clip, **members):
    """Returns a node that is invisible until the clip shows it."""
    return node(scale=[0, 0, 0], **moving(clip), **members)


def flash(picture, size, time=0.36, at=(0, 0, 0)):
    """A single image that grows and fades."""
    particle = {'loop': False, 'duration': time, 'lifetime': time, 'count': 1, 'startSize': size, 'startSpeed': 0}
    return node(at, scale=[0.4, 0.4, 0.4], **moving('open'), **shown(picture), Particles=particle)


def glare(size=2.6):
    """The short flash at the beginning of each hit."""
    particle = {'loop': False, 'duration': 0.16, 'lifetime': 0.16, 'count': 1, 'startSize': size, 'startSpeed': 0}
    return node(**dots('Hit'), Particles=particle)


def flying(look, count, size, speed, time=0.4, gravity=0.0, spread=180, radius=0.0, lasts=None, at=(0, 0, 0)):
    """Flying sparks or fragments. They fly upwards unless `spread` is large. With `lasts`, they are emitted over this time."""
    particles = {
        'loop': False, 'duration': lasts or time, 'lifetime': time, 'count': count, 'spread': spread, 'radius': radius,
        'startSize': size, 'startSpeed': speed, 'gravity': gravity,
    }
    return node(at, turn=[-90, 0, 0], **look, Particles=particles)


def cut(picture, angle=0, size=1.7, clip='cut'):
    """A cut across the body, away from the attacker."""
    slash = node(at=[0 if 'claws' in picture else -0.3, 0, 0], **shown(picture))
    tilted = node(turn=[0, 0, angle], children=[appearing(clip, children=[slash])])
    return node(turn=[0, -90, 0], scale=[size, size, size], children=[tilted])


def wave(power, size=2.4):
    """A shock wave on the ground."""
    ring = appearing('wave', **shown('ring_' + power))
    return node(at=[0, 0.06, 0], turn=[90, 0, 0], scale=[size, size, size], children=[ring])


FLIGHT = 0.28  # seconds that a missile flies
CATCH_UP = 0.08  # seconds that it then waits until its trail has caught up


def missile(picture, size, colours, width=0.2):
    """A missile with a trail."""
    trail = {
        'Emit': True, 'LastTime': round(FLIGHT + CATCH_UP, 2), 'lifetime': 0.2, '_maxRenderPoint': 16,
        'widths': [width, 0.02], 'material': f'{ART}/Materials/Trail.mat', 'colors': colours,
    }
    return [
        node(at=[0, 0.05, -0.2], turn=[-90, 0, 0], Tail=trail),
        node(turn=[90, 0, 0], scale=[size, size, size], **shown(picture, facing=True)),
    ]


def healing(power, *own):
    """Rising crosses in the colour of the power, and additional parts."""
    return [
        wave(power),
        flying(shown('cross_' + power), count=8, size=0.6, speed=2.4, time=0.8, spread=4, radius=0.7, lasts=1.1),
        flying(dots(COLOURS[power]), count=14, size=0.15, speed=3.2, time=0.6, spread=4, radius=0.7, lasts=1.0),
        *own,
    ]


# The colour of each power's sparks: "Gold" is the material "Light - Gold".
COLOURS = {'steel': 'Hit', 'fire': 'Fire', 'light': 'Gold', 'ice': 'Ice', 'shadow': 'Shadow', 'thorn': 'Green', 'earth': 'Dust'}
MISSILES = {
    'arrow': missile('dart_steel', size=1.1, colours=['#E8F0FF', '#E8F0FF00'], width=0.12),
    'icicle': missile('dart_ice', size=1.5, colours=['#8CDCFF', '#8CDCFF00']),
    'fire_arrow': missile('dart_fire', size=1.4, colours=['#FF9A3C', '#FF9A3C00']),
    'light_ball': missile('comet_light', size=1.0, colours=['#FFD860', '#FFD86000'], width=0.3),
    'shadow_ball': missile('comet_shadow', size=1.0, colours=['#A050E8', '#A050E800'], width=0.3),
    'fire_ball': missile('comet_fire', size=1.1, colours=['#FF7A2C', '#FF7A2C00'], width=0.3),
    'water_ball': missile('comet_ice', size=1.0, colours=['#60C0FF', '#60C0FF00'], width=0.3),
    'stone': missile('rock', size=0.5, colours=['#E0D0B0', '#E0D0B000'], width=0.1),
}
HITS = {  # shown at the body
    'cut': [
        cut('slash_steel', angle=24, size=2),
        flash('burst_steel', size=1.1),
        flying(dots('Hit'), count=9, size=0.13, speed=6, time=0.3, gravity=0.6),
    ],
    'three_cuts': [
        cut('slash_steel', angle=40, size=1.9),
        cut('slash_steel', angle=-40, size=1.9, clip='cut_later'),
        cut('slash_light', angle=4, size=2.3, clip='cut_last'),
        flash('burst_light', size=1.9, time=0.4),
        flying(dots('Hit'), count=14, size=0.15, speed=7, gravity=0.6),
    ],
    'shadow_cut': [
        cut('slash_shadow', angle=35, size=2.2),
        cut('slash_shadow', angle=-30, size=2.2, clip='cut_later'),
        flash('burst_shadow', size=1.9, time=0.4),
        flying(shown('puff_shadow'), count=5, size=0.7, speed=1.6, time=0.5),
    ],
    'claw': [
        cut('claws_steel', angle=12),
        flying(dots('Hit'), count=8, size=0.12, speed=5, time=0.3, gravity=0.6),
    ],
    'thorns': [
        cut('claws_thorn', angle=16, size=2.1),
        cut('claws_thorn', angle=-28, size=1.9, clip='cut_later'),
        flash('burst_thorn', size=1.6, time=0.4),
        flying(dots('Green'), count=14, size=0.16, speed=5, time=0.5, gravity=0.9),
    ],
    'knock': [
        flash('burst_light', size=1.8),
        flying(shown('puff_steel'), count=4, size=0.5, speed=1.8, time=0.35),
        flying(dots('Gold'), count=7, size=0.14, speed=5, time=0.3, gravity=0.6),
    ],
    'smash': [
        flash('burst_light', size=2.8, time=0.4),
        flying(shown('puff_steel'), count=6, size=0.7, speed=2.6, time=0.45),
        flying(dots('Gold'), count=14, size=0.18, speed=7, gravity=0.7),
    ],
    'prick': [
        flash('burst_steel', size=1.2, time=0.25),
        flying(dots('Hit'), count=9, size=0.12, speed=5, time=0.3, gravity=0.6),
    ],
    'light': [flash('burst_light', size=1.7), flying(dots('Gold'), count=12, size=0.16, speed=4)],
    'shadow': [
        flash('burst_shadow', size=1.7),
        flying(shown('puff_shadow'), count=4, size=0.5, speed=1.6, time=0.45),
    ],
    'fire': [
        flash('burst_fire', size=1.7),
        flying(shown('fire'), count=4, size=0.5, speed=1.8),
        flying(dots('Fire'), count=10, size=0.14, speed=4.5),
    ],
    'water': [
        flash('burst_ice', size=1.6),
        flying(dots('Ice'), count=16, size=0.2, speed=5, time=0.45, gravity=1.2),
    ],
    'frost': [
        flash('burst_ice', size=2.3, time=0.4),
        flying(shown('frost'), count=7, size=0.5, speed=3.4, time=0.45, gravity=0.4),
        flying(dots('Ice'), count=12, size=0.14, speed=5),
    ],
    'rubble': [
        flash('burst_earth', size=2.3, time=0.4),
        flying(shown('rock'), count=7, size=0.4, speed=5, time=0.55, gravity=1.2),
        flying(shown('puff_earth'), count=5, size=0.8, speed=1.8, time=0.6),
    ],
}
GROUND = {  # shown on the ground
    'shadow_fire': [
        wave('shadow', size=2.2),
        flying(shown('puff_shadow'), count=7, size=0.8, speed=3.4, time=0.5, spread=12, radius=0.4, lasts=0.8),
        flying(dots('Shadow'), count=12, size=0.18, speed=4.5, time=0.5, spread=12, radius=0.5, lasts=0.8),
    ],
    'flames': [
        wave('fire', size=2.2),
        flying(shown('fire'), count=7, size=0.95, speed=3, time=0.5, spread=12, radius=0.4, lasts=0.8, at=(0, 0.3, 0)),
        flying(dots('Fire'), count=12, size=0.16, speed=4.5, time=0.5, spread=14, radius=0.5, lasts=0.8),
    ],
    'lightning': [
        node(at=[0, 1.6, 0], scale=[1.3, 3.4, 1], children=[appearing('strike', **shown('bolt_ice'))]),
        wave('ice', size=2.2),
        flash('burst_light', size=1.8, time=0.4, at=(0, 0.4, 0)),
        flying(dots('Ice'), count=10, size=0.13, speed=5, gravity=0.6, at=(0, 0.3, 0)),
    ],
    'quake': [
        wave('earth', size=3.4),
        flying(shown('rock'), count=9, size=0.55, speed=7, time=0.7, gravity=1.6, spread=35, radius=0.7),
        flying(shown('puff_earth'), count=8, size=1.1, speed=2, time=0.8, spread=80, radius=0.8),
    ],
    'pillar': [
        wave('light', size=3),
        flash('burst_light', size=2.6, time=0.4, at=(0, 0.9, 0)),
        flying(dots('Gold'), count=26, size=0.2, speed=7, time=0.5, spread=3, radius=0.7, lasts=0.8),
    ],
    'steam': [
        wave('steel', size=2.6),
        flying(shown('puff_steel'), count=10, size=1.0, speed=3.6, time=0.6, spread=40, radius=0.4, lasts=0.8),
    ],
    'repair': healing(
        'steel',
        flying(shown('cog_steel'), count=5, size=0.7, speed=2.2, time=0.8, spread=10, radius=0.6, lasts=1.0),
    ),
    'tide': healing(
        'ice',
        flying(dots('Ice'), count=22, size=0.3, speed=5.5, time=0.6, gravity=1.1, spread=28, radius=0.6),
        flash('burst_ice', size=2, time=0.4, at=(0, 0.9, 0)),
    ),
    'honey': healing(
        'light',
        flying(shown('comb_light'), count=6, size=0.65, speed=1.8, time=0.9, spread=12, radius=0.7, lasts=1.0),
    ),
    'choir': healing(
        'light',
        flying(shown('feather'), count=7, size=0.6, speed=2, time=1.0, gravity=0.3, spread=60, radius=0.4, at=(0, 1.3, 0)),
        flying(dots('Gold'), count=26, size=0.2, speed=7, time=0.5, spread=3, radius=0.7, lasts=0.9),
        flash('burst_light', size=2.6, time=0.5, at=(0, 0.9, 0)),
    ),
    'flood': [
        wave('ice', size=3),
        flying(dots('Ice'), count=24, size=0.3, speed=6, time=0.6, gravity=1.2, spread=30, radius=0.7),
        flash('burst_ice', size=2, time=0.4, at=(0, 0.9, 0)),
    ],
    'feathers': [
        flying(shown('feather'), count=8, size=0.7, speed=2.4, time=0.9, gravity=0.3, spread=60, radius=0.3, at=(0, 1.2, 0)),
        flash('burst_steel', size=1.9, time=0.35, at=(0, 0.9, 0)),
    ],
    'rainbow': [
        flash('burst_light', size=2.6, time=0.4, at=(0, 0.9, 0)),
        *(
            flying(dots(colour), count=7, size=0.24, speed=6, time=0.6, gravity=0.8, spread=50, radius=0.4, at=(0, 0.6, 0))
            for colour in COLOURS.values()
        ),
    ],
    **{
        'gather_' + power: [
            wave(power, size=2.6),
            flying(dots(colour), count=14, size=0.16, speed=3.4, spread=3, radius=0.8, lasts=0.6),
        ]
        for power, colour in COLOURS.items()
    },
}
IMPACTS = {'struck': {'white': 0.85}, 'strikes': {}}  # how the target and the attacker react to a blow
REVIVAL = [
    wave('light', size=3),
    flash('burst_light', size=3.2, time=0.6, at=(0, 0.9, 0)),
    flying(dots('Gold'), count=30, size=0.22, speed=4.5, time=0.7, spread=3, radius=0.7, lasts=1.4),
    flying(shown('feather'), count=6, size=0.6, speed=2.2, time=1.1, gravity=0.25, spread=50, radius=0.4, at=(0, 1, 0)),
]


# ---- Steps of a script
def step(command, **parameters):
    return {'Command': command, **parameters}


def point(actor, bind, attached=False):
    return {'Actor': actor, 'Type': 2, 'BindName': bind, 'BindToBindPoint': attached}


def effect(name, actor, bind, attached=False):
    """Shows an effect at a point of the fighter. attached: the effect then moves with the fighter."""
    location = point(actor, bind, attached)
    return step('CreateActor', ActorName=name, PrefabPath=f'{EFFECTS}/{name}', ParentActor=None, Location=location)


def sound(name):
    return step('PlaySoundEffect', SoundEffectPath=name)


def wait(seconds):
    return step('WaitSecond', Duration=seconds)


def wait_for(event):
    return step('CheckEvent', Sender='sender', Event=event)


def emit(event):
    return step('EmitEvent', Sender='sender', Event=event)


def play(clip):
    return step('PlayAnimation', Actor='sender', AnimationTrigger=clip)


HOME = {'Actor': 'sender', 'Type': 0, 'PosIndex': 0}  # the fighter's own place
HIT = wait_for('attackFrame1')  # sent by the clip of the attack
OUTCOME = step('HandlingHits', Actor='receiver')
BLOW = [effect('struck', 'receiver', 'Spine', attached=True), wait(0.05), OUTCOME]


def shaking(power):
    return [step('ShakeCamera', ShakeTime=0.3, ShakePower=power)] if power else []


def struck(hit, shake):
    """Shows the effects of a hit, mirrored to match the attacker's side."""
    return [
        effect(hit, 'receiver', 'Spine' if hit in HITS else 'UnderFoot'),
        step('SetMirror', Actor=hit, ConsultationActor='sender'),
        *shaking(shake),
        *BLOW,
    ]


def gathering(power):
    """Darkens the scene and lights the fighter who uses the skill. Returns the steps before the skill and those after it."""
    if not power:
        return [], []
    darken = [
        step('BackgroundMask', TargetAlpha=0.55, Duration=0.2),
        sound('gather'),
        effect('gather_' + power, 'sender', 'UnderFoot'),
        wait(0.4),
    ]
    return darken, [wait(0.25), step('BackgroundMask', TargetAlpha=0, Duration=0.3)]


def approach(ghosts):
    """Moves the fighter to the target. `ghosts` is the colour of the afterimages of a fast movement, if any."""
    def move(seconds):
        return step('MoveToActor', Actor='sender', TargetActor='receiver', Spacing=0.4, Duration=seconds)

    if not ghosts:
        return [move(0.4)]
    colour = dict(zip('RGB', ghosts))
    return [
        step('StartGhostShadow', ActorName='sender', **colour, InitAlpha=0.5, Duration=0.4, DeltaTime=0.05),
        move(0.25),
        step('StopGhostShadow', ActorName='sender'),
    ]


# ---- Kinds of skills. Each consists of subscripts that run at the same time. hit: the effect, from HITS or GROUND. noise: its
# sound. swing: the clip of the attack. power: the light that gathers around the fighter before it, from COLOURS. shake: how
# strongly the camera shakes.
def melee(hit, noise, swing='attack1', power=None, shake=0, ghosts=None):
    """Runs to the target, strikes and leaps back. The movement waits for the running clip, so that the blow cannot come first."""
    darken, brighten = gathering(power)
    return {
        'Feet': [*darken, play('run'), wait_for('home'), play('back')],
        'Sender': [
            wait_for('runs'),
            *approach(ghosts),
            play(swing),
            *brighten,
            emit('home'),
            wait_for('leaps'),
            step('MoveTo', Actor='sender', Location=HOME, Duration=0.34),
        ],
        'Receiver': [HIT, sound(noise), effect('strikes', 'sender', 'Spine', attached=True), *struck(hit, shake)],
    }


def shot(missile, hit, launch, noise, power=None, shake=0, swing='attack1'):
    """A missile flies to the target. launch: the sound at the start."""
    darken, brighten = gathering(power)
    return {
        'Sender': [*darken, play(swing), *brighten],
        'Other': [
            HIT,
            effect(missile, 'sender', 'Spine'),
            sound(launch),
            step('RotateToActor', Actor=missile, TargetActor='receiver'),
            step('MoveTo', Actor=missile, Location=point('receiver', 'Spine'), Duration=FLIGHT),
            emit('bulletHit'),
            wait(CATCH_UP),
            step('DestroyActor', ActorName=missile),
        ],
        'Receiver': [wait_for('bulletHit'), sound(noise), *struck(hit, shake)],
    }


def spell(hit, noise, power, shake=0.0, swing='attack2'):
    """Hits all enemies."""
    darken, brighten = gathering(power)
    return {
        'Sender': [*darken, play(swing), *brighten],
        'Other': [HIT, sound(noise)],
        'Receiver': [HIT, effect(hit, 'receiver', 'UnderFoot'), wait(0.12), *shaking(shake), *BLOW],
    }


def help_from(help, noise, power):
    """Helps an ally."""
    helped = [HIT, sound('heal'), effect(help, 'receiver', 'UnderFoot', attached=True), wait(0.17), OUTCOME]
    return {**spell(help, noise, power), 'Receiver': helped}


GOLD = (255, 220, 120)
VIOLET = (170, 90, 240)
WHITE = (230, 240, 255)
SKILLS = {
    # plain attacks
    1001: melee('cut', 'strike'),
    1003: melee('knock', 'blow'),
    1004: melee('claw', 'claw'),
    1002: shot('arrow', 'prick', launch='bolt', noise='strike'),
    1005: shot('light_ball', 'light', launch='shine', noise='blow'),
    1006: shot('shadow_ball', 'shadow', launch='whisper', noise='blow'),
    1007: shot('fire_ball', 'fire', launch='flame', noise='blow'),
    1008: shot('water_ball', 'water', launch='splash', noise='splash'),
    1009: shot('stone', 'knock', launch='throw', noise='blow'),
    1010: shot('fire_arrow', 'fire', launch='bolt', noise='flame'),
    # one enemy
    1101: melee('smash', 'blow', swing='attack3', power='steel', shake=0.15, ghosts=GOLD),
    1111: melee('quake', 'quake', swing='attack3', power='earth', shake=0.3),
    1121: melee('pillar', 'shine', swing='attack3', power='light', shake=0.12, ghosts=GOLD),
    1131: melee('steam', 'steam', swing='attack3', power='steel', shake=0.15, ghosts=WHITE),
    1201: melee('three_cuts', 'cuts', swing='attack2', power='steel', shake=0.1, ghosts=WHITE),
    1202: melee('shadow_cut', 'cuts', swing='attack2', power='shadow', shake=0.1, ghosts=VIOLET),
    1203: melee('thorns', 'claw', swing='attack2', power='thorn', shake=0.1),
    1204: shot('stone', 'smash', launch='throw', noise='blow', power='earth', shake=0.12),
    1205: shot('water_ball', 'flood', launch='splash', noise='splash', power='ice', shake=0.1),
    1301: shot('icicle', 'frost', launch='bolt', noise='frost', power='ice', shake=0.08),
    1401: melee('rubble', 'quake', swing='attack2', power='earth', shake=0.2),
    # all enemies
    1102: spell('shadow_fire', 'whisper', power='shadow', shake=0.06),
    1112: spell('flames', 'flame', power='fire', shake=0.06),
    1122: spell('lightning', 'thunder', power='ice', shake=0.12),
    # an ally
    1103: help_from('repair', 'steam', power='steel'),
    1113: help_from('tide', 'splash', power='ice'),
    1123: help_from('honey', 'shine', power='light'),
    1133: help_from('choir', 'shine', power='light'),
    # pets
    2101: spell('feathers', 'summon', power='steel', swing='attack1'),
    2201: spell('flood', 'splash', power='ice', shake=0.1, swing='attack1'),
    2301: spell('flames', 'flame', power='fire', shake=0.08, swing='attack1'),
    2401: spell('rainbow', 'shine', power='light', shake=0.08, swing='attack1'),
}


# ---- Writing
LINE_LENGTH = 130


def json_text(value, indent='  '):
    """Returns JSON text like that of files written by hand: as many members as possible share a line."""
    short = json.dumps(value).replace('{}', '{ }').replace('{', '{ ').replace('}', ' }').replace('{   }', '{}')
    if len(indent) + len(short) <= LINE_LENGTH or not isinstance(value, (dict, list)):
        return short
    if isinstance(value, list):
        return '[\n' + ',\n'.join(indent + json_text(item, indent + '  ') for item in value) + ' ]'
    text = '{'
    length = 0  # of the last line, or 0 if nothing may follow on it
    for name, member in value.items():
        part = json.dumps(name) + ': ' + json_text(member, indent + '  ')
        is_long = '\n' in part
        follows = length and length + len(part) < LINE_LENGTH and not is_long
        text += ('' if text == '{' else ',') + (' ' if follows else '\n' + indent) + part
        length = 0 if is_long else (length if follows else len(indent)) + len(part) + 2
    return text + ' }'


def template(parts, seconds, turn=0):
    return {'at': [0, 0, 0], 'turn': [0, turn, 0], 'Actor': {}, 'DelayDestroy': {'ManualDuration': seconds}, 'children': parts}


def before(parts):
    """Moves the parts in front of the target, towards the camera."""
    return [{**part, 'at': (0.6, 0.2, 0)} for part in parts]


def script(subscripts):
    """Returns the whole script: the list of the effects that have to be loaded, and the subscripts."""
    used = {step['PrefabPath'] for steps in subscripts.values() for step in steps if 'PrefabPath' in step}
    return {'ResPath': sorted(used), **subscripts}


def write(path, made):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(json_text(made) + '\n')


if __name__ == '__main__':
    for number, subscripts in SKILLS.items():
        write(SAMPLE / f'skills/{number}.json', script(subscripts))
    templates = {
        **{name: template(parts, seconds=3) for name, parts in MISSILES.items()},
        **{name: template(before([glare(), *parts]), seconds=0.8, turn=90) for name, parts in HITS.items()},
        **{name: template(parts, seconds=1.2) for name, parts in GROUND.items()},
        **{name: {'Actor': {}, 'DelayDestroy': {'ManualDuration': 0.2}, 'Impact': how} for name, how in IMPACTS.items()},
    }
    for name, made in templates.items():
        write(SAMPLE / f'templates/{EFFECTS}/{name}.json', made)
    write(SAMPLE / 'templates/Prefabs/Effect1/Prefabs/General_Effects/fuhuo_01.json', template(REVIVAL, seconds=1.6))
    for name, material in materials.items():
        write(SAMPLE / f'assets/ArtRes/Materials/{name}.mat', material)
        picture = Path(material['_MainTex'])
        if (drawn := light(picture.stem)) is not None:
            write_png(SAMPLE / 'assets' / picture.relative_to('Assets'), drawn)
