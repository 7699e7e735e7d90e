"""The last tower as a deed (content/art/pictures): lit, and before that only its shadow against the moon.

    python3 beacon.py
"""
import math
import random
import sys

sys.dont_write_bytecode = True
from pictures import write    # noqa: E402
from pen import *             # noqa: E402

W, H = 584, 250
X, TOP = 330, 112       # the tower's middle, and the walk behind its battlements
ROAD = [(250, 226), (150, 214), (66, 200), (140, 190), (236, 186), (252, 178), (190, 172), (110, 168),
        (98, 162), (150, 158), (206, 155)]
RIVER = [(594, 158), (520, 162), (470, 170), (500, 182), (560, 192), (540, 208), (470, 222), (440, 244)]
FARMS = ((452, 186, .9), (470, 189, 1), (556, 180, .7), (570, 182, .7), (430, 164, .5), (441, 165, .5),
         (30, 190, .8), (44, 194, .9),
         (500, 206, 1.2), (520, 210, 1.2), (128, 178, .6))
PEAKS = [(0, 150), (48, 122), (92, 146), (146, 112), (204, 148), (250, 134), (300, 150), (392, 148), (430, 120), (474, 146),
         (524, 108), (584, 142)]


def tower():
    """Shaft, battlements, the bowl with its tines, and the masts with their chains."""
    teeth = [rect(X - 41 + i * 14.4, TOP - 10, 10, 11) for i in range(6)]
    shaft = polygon((X - 42, 230), (X - 30, TOP + 26), (X - 41, TOP + 13), (X - 41, TOP), (X + 41, TOP), (X + 41, TOP + 13),
                    (X + 30, TOP + 26), (X + 42, 230))
    bowl = join(polygon((X - 10, TOP), (X - 6, TOP - 12), (X + 6, TOP - 12), (X + 10, TOP)),
                blob((X - 28, TOP - 28, 1), (X - 20, TOP - 15), (X, TOP - 11), (X + 20, TOP - 15), (X + 28, TOP - 28, 1)))
    tines = [ribbon([(X + dx, TOP - 26), (X + dx * 1.08, TOP - 32), (X + dx * 1.2, TOP - 39)], 2.4, 2, .5)
             for dx in (-25, -14, -4, 6, 25)]
    masts = [join(rect(X + side * 38 - 1.2, TOP - 62, 2.4, 62), rect(X + side * 38 - 4, TOP - 40, 8, 1.6)) for side in (-1, 1)]
    return join(shaft, *teeth, bowl, *tines, *masts)


def chains():
    """Lines from which lanterns hang."""
    return ([(X - 38, TOP - 60), (X - 34, TOP - 44), (X - 28, TOP - 29)],
            [(X + 38, TOP - 60), (X + 34, TOP - 44), (X + 28, TOP - 29)],
            [(X - 38, TOP - 60), (X - 50, TOP - 14), (X - 74, TOP + 36), (X - 108, TOP + 84)],
            [(X + 38, TOP - 60), (X + 50, TOP - 14), (X + 74, TOP + 36), (X + 108, TOP + 84)])


def along(points, step):
    """Points on a smooth line; step gives the way to the next one, by the share of the line that is done."""
    line, found, at = LineString(curve(points)), [], 0
    while at < line.length:
        found.append((line.interpolate(at).x, line.interpolate(at).y, at / line.length))
        at += step(at / line.length)
    return found


def dot(x, y, r):
    """A round spot so small that six corners will do."""
    return Polygon([(x + r * math.cos(k * math.pi / 3), y + r * math.sin(k * math.pi / 3)) for k in range(6)])


def roofs():
    """The capital at the tower's foot."""
    def house(x, top, width, roof):
        return polygon((x - width / 2, 240), (x - width / 2, top + roof), (x - width / 2 - 3, top + roof), (x, top),
                       (x + width / 2 + 3, top + roof), (x + width / 2, top + roof), (x + width / 2, 240))
    back = [house(*h) for h in ((268, 184, 22, 14), (246, 196, 24, 13), (394, 182, 22, 15), (418, 194, 24, 13),
                                 (290, 176, 12, 22), (376, 172, 12, 24))]
    front = [house(*h) for h in ((280, 200, 26, 14), (230, 208, 24, 12), (312, 206, 26, 13), (348, 204, 26, 14),
                                  (384, 202, 26, 14), (436, 208, 24, 12))]
    return join(*back), join(*front)


def flames(x, y, size):
    """As over the bowl of the battle ground: tongues that bend, in four values."""
    def tongue(dx, w, h, lean):
        return blob((dx - w / 2, 0, 1), (dx - w * .56, -h * .2), (dx - w * .36 + lean * .1, -h * .48),
                    (dx - w * .2 + lean * .62, -h * .76), (dx + lean, -h, 1), (dx + w * .1 + lean * .8, -h * .74),
                    (dx + w * .4 + lean * .3, -h * .46), (dx + w * .57, -h * .2), (dx + w / 2, 0, 1))
    values = (('#e0692e', ((0, 130, 290, 12), (-44, 96, 214, -30), (48, 100, 236, 34), (-74, 62, 136, -22), (74, 64, 156, 14))),
              ('#f7973c', ((4, 108, 228, 2), (-40, 80, 164, -20), (44, 82, 182, 26), (-66, 50, 96, -20), (68, 52, 108, 22))),
              ('#ffc863', ((2, 84, 168, 8), (-34, 58, 112, -10), (36, 60, 126, 14))),
              ('#fff3d2', ((0, 64, 112, 0), (-28, 42, 66, -4), (30, 42, 76, 6))))
    return [(move(grow(join(*[tongue(*t) for t in tongues]), size), x, y), colour) for colour, tongues in values]


def beacon(lit):
    pic, chance = Picture(W, H), random.Random(7)
    sky = ('#0b1424', '#1c3550', '#6f8090') if lit else ('#0c1220', '#1b2a3f', '#46607a')
    pic.fill(rect(0, 0, W, H), pic.down(0, 190, *((i / 2, colour) for i, colour in enumerate(sky))))
    if lit:
        stars = [diamond(chance.uniform(0, W), 110 * chance.random() ** 1.4, chance.uniform(.6, 1.3)) for _ in range(64)]
        pic.fill(join(*stars), '#c9d8e2', .8)
        pic.glow(X, 62, 250, '#ff9c3f', .62)
        pic.glow(X, 62, 110, '#ffc478', .5)
    else:
        pic.glow(X, 92, 230, '#a6c0d4', .55)
        pic.fill(disc(X, 92, 64), '#bccbd6')
    peaks = polygon(*PEAKS, (W, 200), (0, 200))
    pic.fill(peaks, pic.down(108, 180, (0, '#22384f' if lit else '#253a50'), (1, '#5a7287' if lit else '#3f566c')))
    for level, top, low in ((154, '#43596d', '#33495e'), (176, '#2a4055', '#203448'), (200, '#1c3044', '#14222f')):
        land = blob((-10, level, 1), (90, level - 4), (220, level + 3), (360, level - 3), (480, level + 3),
                    (594, level - 2, 1), (594, 260, 1), (-10, 260, 1))
        if not lit:
            top, low = mix(top, '#0c1420', .45), mix(low, '#0c1420', .45)
        pic.fill(land, pic.down(level, level + 40, (0, top), (1, low)))
    if lit:
        pic.fill(ribbon(RIVER, 1, 2, 4, 6, 9), '#9fb4c4', .5)
        farms = [polygon(*((x + a * s, y + b * s) for a, b in ((-6, 0), (-6, -6), (-8, -6), (0, -12), (8, -6), (6, -6), (6, 0))))
                 for x, y, s in FARMS]
        pic.fill(join(*farms), '#12202f')
        pic.fill(join(*[rect(x - 2 * s, y - 5 * s, 4 * s, 3.4 * s) for x, y, s in FARMS]), '#ffc671')
        pic.fill(ribbon(ROAD, 9, 7, 5, 4, 3, 2, 1.2), '#ff9c3f', .28)
        lamps = along(ROAD, lambda share: 15 * (1 - share) + 4)
        pic.fill(join(*[dot(x, y, 3.4 * (1 - share) + 1) for x, y, share in lamps if share < .75]), '#ffb560', .35)
        pic.fill(join(*[diamond(x, y, 1.7 * (1 - share) + .6) for x, y, share in lamps]), '#ffe9b8')
        for x, y in ((146, 110), (524, 106), (48, 120), (430, 118)):
            pic.glow(x, y, 13, '#ffb560', .9)
            pic.fill(disc(x, y, 1.4), '#fffaf0')
    back, front = roofs()
    pic.fill(back, '#1f3348' if lit else '#111a27')
    whole = tower()
    if lit:
        for shape, colour in flames(X, TOP - 27, .245):
            pic.fill(shape, colour)
    pic.fill(whole, pic.down(TOP - 60, 220, (0, '#33262a'), (.4, '#26303f'), (1, '#16222f')) if lit else '#0a1019')
    if lit:
        head = whole.intersection(rect(0, 0, W, TOP + 26))
        pic.fill(edge(head, 0, 1.5), '#ffc27a', .95)
        pic.fill(join(rect(X - 3, TOP + 40, 6, 13), rect(X - 3, TOP + 72, 6, 13)), '#ffc671')
    for line in chains():
        pic.fill(stroke(line, .8, flat=True), '#2a2024' if lit else '#0a1019')
        hung = along(line, lambda _: 8.5)[1:]
        if lit:
            pic.fill(join(*[dot(x, y + 3, 4.4) for x, y, _ in hung]), '#ff9c3f', .35)
        pic.fill(join(*[polygon((x - 1.7, y + 1.4), (x, y), (x + 1.7, y + 1.4), (x + 1.2, y + 5), (x - 1.2, y + 5))
                        for x, y, _ in hung]), '#ffe2a0' if lit else '#0a1019')
    pic.fill(front, '#142536' if lit else '#0b121c')
    if lit:
        pic.fill(join(edge(front, 0, 1.1), edge(back.difference(front), 0, 1)), '#d9985a', .55)
        panes = [(277, 219), (284, 219), (228, 224), (310, 223), (344, 222), (352, 222), (382, 221), (434, 224),
                 (289, 203), (375, 201), (244, 214), (417, 212)]
        pic.fill(join(*[rect(x, y, 3, 4) for x, y in panes]), '#ffc671')
        sparks = [diamond(X + chance.gauss(8, 30), 50 - 46 * chance.random(), chance.uniform(.7, 1.5)) for _ in range(26)]
        pic.fill(join(*sparks), '#ffdf9a')
    ground = blob((0, 250, 1), (0, 236, 1), (90, 231), (200, 236), (330, 230), (470, 235), (584, 231, 1), (584, 250, 1))
    pic.fill(ground, '#070b12')
    return pic.svg()


def pictures():
    yield 'deed-beacon', lambda: beacon(True), 'a deed that is known', {}
    yield 'deed-beacon-unknown', lambda: beacon(False), 'a deed that is still hidden', {}


if __name__ == '__main__':
    write(pictures())
