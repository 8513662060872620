"""Places heroes and traders in a scene."""
import clips
from figure import posed
from shapes import Shape, rgb


def person(figure, weapon=None, clip='idle', time=0.0):
    """Returns the figure at one moment of a clip, with its back to the camera."""
    if weapon:
        figure.add('right hand', *(shape.at(*figure.joint('right hand')) for shape in weapon.parts['weapon']))
    place, angles = clips.at(clips.CLIPS[clip], time)
    points, normals, colours, faces = posed(figure, figure.built(), angles, place)
    shape = Shape(points, faces, edge=180)
    shape.colours = colours
    shape.normals = normals
    return [shape]


def statue(stone, *person_and_pose):
    """The same figure as a stone statue. Light colours become light stone."""
    shapes = person(*person_and_pose)
    for shape in shapes:
        tone = shape.colours.mean(1, keepdims=True) ** 0.5
        shape.colours = rgb(stone[1]) * (1 - tone) + rgb(stone[0]) * tone
    return shapes
