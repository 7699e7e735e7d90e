"""The bones of a figure in one moment of an animation, and the shapes of picture files."""
import functools
import math
import pathlib
import re

LAYERS = ['shield', 'lower', 'upper']    # back to front


def times(a, b):
    """a after b; matrices as in SVG: x' = a x + c y + e, y' = b x + d y + f."""
    return (a[0] * b[0] + a[2] * b[1], a[1] * b[0] + a[3] * b[1], a[0] * b[2] + a[2] * b[3], a[1] * b[2] + a[3] * b[3],
            a[0] * b[4] + a[2] * b[5] + a[4], a[1] * b[4] + a[3] * b[5] + a[5])


def value_at(keys, time, rest):
    """Straight lines between the keys; the first and the last value hold."""
    if not keys:
        return rest
    if time <= keys[0][0] or time >= keys[-1][0]:
        return keys[0 if time <= keys[0][0] else -1][1:]
    i = next(i for i, key in enumerate(keys) if key[0] > time)
    before, after = keys[i - 1], keys[i]
    t = (time - before[0]) / (after[0] - before[0])
    return [a + (b - a) * t if isinstance(a, (int, float)) else a for a, b in zip(before[1:], after[1:])]


def bones_at(figure, animation, time):
    matrices = {}
    for bone in figure['bones']:
        name, (x, y) = bone['name'], bone.get('at', (0, 0))
        dx, dy = value_at(animation.get('move', {}).get(name), time, (0, 0))
        sx, sy = value_at(animation.get('scale', {}).get(name), time, (1, 1))
        turn = -math.radians(bone.get('turn', 0) + value_at(animation.get('turn', {}).get(name), time, (0,))[0])
        c, s = math.cos(turn), math.sin(turn)
        own = (c * sx, s * sx, -s * sy, c * sy, x + dx, -y - dy)
        matrices[name] = times(matrices[bone['parent']], own) if 'parent' in bone else own
    return matrices


@functools.lru_cache(None)
def part(file, width):
    """The shapes of a picture file, with names that no other file uses, and what brings them to their size."""
    svg = pathlib.Path(file).read_text()
    left, top, own = map(float, re.search(r'viewBox="([^"]+)"', svg).group(1).replace(',', ' ').split()[:3])
    inner = svg[svg.index('>', svg.index('<svg')) + 1:svg.rindex('</svg>')]
    prefix = re.sub(r'\W', '', pathlib.Path(file).stem)
    inner = inner.replace('id="', 'id="' + prefix).replace('url(#', 'url(#' + prefix)
    return inner, (width / own, 0, 0, width / own, -left * width / own, -top * width / own)
