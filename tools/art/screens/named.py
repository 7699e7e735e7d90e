"""What belongs to the named foes in the pictures of their deeds, on the 584 x 250 of story_pictures.foe().

Each function gives three texts: what is behind the foe, what is before it, and air, which keeps its colour while the
foe is only a shadow.
"""
import math

from pen import blob, curve, disc, edge, join, move, outline, polygon, rect, ribbon, turn

FEET = 222
WARM = '#e0a860'
THORNS = '#28352c'


def paint(*things):
    """Each thing: shape, colour and, if wanted, opacity."""
    return ''.join('<path d="%s" fill="%s" fill-opacity="%g"/>\n' % (outline(shape), colour, *(more or (1,)))
                   for shape, colour, *more in things)


def stone(x, wide, tall, lean):
    """A grave stone."""
    top = FEET + 2 - tall
    return turn(join(rect(x - wide / 2, top + wide / 2, wide, tall - wide / 2), disc(x, top + wide / 2, wide / 2)),
                lean, (x, FEET))


def mother_fog():
    """The fog is her breath."""
    graves = join(stone(70, 34, 58, -7), stone(128, 28, 40, 6), stone(468, 36, 62, 5), stone(522, 28, 42, -6))
    breath = (ribbon([(278, 78), (244, 92), (196, 78), (140, 96), (76, 74), (-30, 92)], 3, 14, 30, 40, 50, 66),
              ribbon([(278, 80), (240, 106), (190, 118), (120, 140), (50, 128), (-30, 150)], 2, 14, 30, 44, 56, 60))
    ground = (ribbon([(-30, 196), (90, 204), (210, 192), (330, 208), (460, 194), (620, 204)], 44, 22, 34, 18, 40, 26),
              ribbon([(-30, 222), (120, 216), (280, 224), (420, 214), (620, 222)], 18, 30, 14, 32, 18))
    return (paint((graves, '#1a2835'), (edge(graves, 1.4, 1.2), '#8d8468', .7)), '',
            paint(*((shape, '#b4c8bd', .3) for shape in breath), *((shape, '#a9bdb6', .26) for shape in ground)))


def bell_ringer():
    """Six strokes are cut into the post, and half of the seventh."""
    frame = join(rect(126, 64, 9, 160), rect(214, 64, 9, 160), rect(112, 56, 125, 10),
                 polygon((135, 92), (135, 84), (156, 64), (164, 64)),
                 polygon((214, 92), (214, 84), (193, 64), (185, 64)))
    bell = turn(blob((168, 72, 0), (181, 72, 0), (194, 86), (197, 112), (208, 132, 0), (174, 138), (141, 132, 0),
                     (152, 112), (155, 86)), 13, (174, 66))
    clapper = disc(186, 140, 7)
    rope = ribbon([(187, 142), (212, 162), (250, 156), (281, 128)], 2.4, 2.4)
    strokes = join(*(rect(127.5, 150 + 7 * i, 6 if i < 6 else 3, 2.2) for i in range(7)))
    return paint((frame, '#241f24'), (edge(frame, 1.6, 1.2), WARM, .6), (strokes, '#a98a62'), (clapper, '#2a2a2f'),
                 (bell, '#8a6a3c'),
                 (bell.intersection(polygon((176, 60), (220, 60), (220, 160), (160, 160))), '#4a3b2c'),
                 (edge(bell, 2, 1.2), '#ffdd9f', .9),
                 (rope, '#a08a63')), '', ''


def briar(points, width):
    """A stem with thorns."""
    line = curve(points)
    thorns = []
    for i in range(6, len(line) - 3, 9):
        (x, y), (ahead, below) = line[i], line[i + 2]
        length = math.dist((x, y), (ahead, below)) or 1
        side = 1 if i % 2 else -1
        dx, dy = (ahead - x) / length, (below - y) / length
        thorns.append(polygon((x - 2 * dx, y - 2 * dy), (x + 2 * dx, y + 2 * dy),
                              (x - side * dy * 7 + dx * 2, y + side * dx * 7 + dy * 2)))
    return join(ribbon(points, width, width * .8, width * .3), *thorns)


def old_bramble():
    """In spring they even bloom; a bird has noticed."""
    stems = join(briar([(366, 156), (364, 112), (350, 76), (322, 54), (290, 58), (262, 84)], 6),
                 briar([(350, 128), (338, 88), (312, 68), (286, 78), (276, 112)], 5),
                 briar([(358, 96), (372, 66), (366, 40)], 5), briar([(322, 56), (320, 34), (304, 16)], 4),
                 briar([(364, 118), (380, 106), (392, 84)], 4))
    blossoms = [(262, 84), (288, 58), (334, 62), (366, 40), (304, 16), (321, 38), (276, 112), (354, 84), (392, 84),
                (312, 69), (364, 124), (371, 66)]
    petals = join(*(disc(x + 3.4 * math.cos(a), y + 3.4 * math.sin(a), 2.6)
                    for x, y in blossoms for a in (i * math.tau / 5 for i in range(5))))
    bird = move(join(blob((340, 24), (348, 15), (356, 14), (364, 20), (378, 26, 0), (362, 29), (350, 31)),
                     disc(346, 17, 5), polygon((342, 15), (334, 18), (342, 20))), 8, 7)
    return '', paint((stems, THORNS), (edge(stems, 1, 1), '#7d8a62', .8), (petals, '#d9a8a0'),
                     (join(*(disc(x, y, 1.9) for x, y in blossoms)), '#e8c97a'),
                     (bird, '#3a2f33'), (edge(bird, 1.2, 1), WARM, .8)), ''


def salt_widow():
    """She is in mourning; her children bring up the rear."""
    veil = blob((262, 133), (236, 141), (218, 162), (206, 200, 0), (220, 194), (231, 204, 0), (245, 195), (258, 206, 0),
                (271, 195), (284, 205, 0), (300, 190), (306, 156), (288, 137))
    band = ribbon([(240, 142), (264, 133), (292, 141)], 5, 8, 5)
    salt = join(*(polygon((x - s, FEET + 3), (x - s * .3, FEET + 3 - s * 1.5), (x + s * .5, FEET + 3 - s * 1.1),
                          (x + s, FEET + 3))
                  for x, s in ((26, 7), (44, 11), (64, 8), (150, 6), (168, 9), (186, 5))))
    bodies, lamps = [], []
    for x, size in ((462, 1), (518, .8), (560, .62)):
        rings = [disc(x + 8.4 * i * size, FEET - 5 * size, (7.4 - .5 * i) * size, 8 * size) for i in range(5)]
        bodies += [*rings, ribbon([(x + 33 * size, FEET - 5 * size), (x + 42 * size, FEET - 14 * size),
                                   (x + 36 * size, FEET - 26 * size)], 9 * size, 7 * size, 3 * size)]
        lamps.append(disc(x + 30 * size, FEET - 22 * size, 4 * size, 5.4 * size))
    children = join(*bodies)
    return (paint((salt, '#9fb0bb'), (edge(salt, 1, -1), '#dfe7ea', .8), (children, '#7d8478'),
                  (edge(children, 1.2, 1.4), '#c9c9ac', .8), (join(*lamps), '#c8f2dc')),
            paint((veil, '#0d0f16', .72), (edge(veil, 1.6, 0), WARM, .5), (band, '#15131b'),
                  (disc(272, 135, 4.4), '#8d3c42')), '')


def grey_hound():
    """A leash holds him, and a stone holds the leash."""
    pines = join(*(join(polygon((x - w, FEET + 4), (x - w * .7, -4), (x + w * .7, -4), (x + w, FEET + 4)),
                        ribbon([(x, y), (x + d * .6, y + 4), (x + d, y - 8)], 7, 4, 1))
                   for x, w, y, d in ((24, 17, 70, 44), (446, 14, 92, -40), (528, 22, 58, 50))))
    grave = stone(150, 54, 86, -4)
    sign = blob((150, 152, 0), (157, 168), (158, 176), (150, 184), (142, 176), (143, 168))
    leash = ribbon([(176, 196), (206, 214), (256, 190), (306, 98)], 2.6, 2.6)
    collar = ribbon([(302, 90), (314, 98), (330, 94)], 5, 6, 5)
    flowers = join(*(disc(x, 217, 2.8) for x in (122, 131, 183)),
                   *(ribbon([(x, 222), (x + 1, 212)], 1.4, 1) for x in (122, 131, 183)))
    return (paint((pines, '#101b27'), (edge(pines, 1.6, 0), '#3f5a70', .7), (grave, '#36434f'),
                  (edge(grave, 2, 1.4), '#ffdd9f', .7), (sign, '#1a242f'),
                  (flowers, '#9a9482')),
            paint((leash, '#7d4a35'), (collar, '#8f5038'), (disc(310, 101, 3), '#dca552'),
                  (disc(176, 196, 3.4), '#6f7c88')), '')


def ember_king():
    """The throne burned, and he remained seated until you came."""
    back = join(polygon((352, FEET + 4), (356, 58), (366, 44), (372, 20), (384, 42), (398, 8), (410, 40), (424, 22),
                        (430, 46), (440, 60), (446, FEET + 4)),
                rect(300, 158, 150, 16), polygon((300, 158), (316, 158), (316, FEET + 4), (304, FEET + 4)))
    back = back.difference(join(polygon((384, 132), (384, 84), (398, 58), (412, 84), (412, 132))))
    cracks = join(ribbon([(368, 62), (374, 84), (366, 108), (374, 136)], 1, 3, 2, .6),
                  ribbon([(428, 60), (422, 84), (432, 108), (426, 148)], 1, 3, 2, .6),
                  ribbon([(396, 180), (404, 196), (398, 214)], .8, 2.4, .6))
    embers = join(*(disc(x, y, r) for x, y, r in ((372, 10, 1.8), (404, 4, 1.4), (446, 26, 2), (458, 60, 1.5),
                                                  (470, 20, 1.2), (344, 30, 1.4))))
    crown = turn(polygon((296, 82), (292, 62), (301, 71), (307, 58), (313, 71), (322, 62), (319, 82)), -6, (308, 80))
    return (paint((back, '#17141a'), (edge(back, 2, 1.6), '#d9602c', .9), (cracks, '#e8793a')),
            paint((crown, '#dca552'), (edge(crown, 1.6, 1), '#ffe9b8'), (disc(308, 76, 2.2), '#8d3c42')),
            paint((embers, '#ff9c3f', .9)))


# Foe: the figure that it is, and what belongs to it.
FOES = {'named-zombie': ('zombie', mother_fog), 'named-skeleton': ('skeleton', bell_ringer),
        'named-giant': ('giant', old_bramble),
        'named-larva': ('larva', salt_widow), 'named-ghostknight': ('ghost-knight', grey_hound),
        'named-demon': ('demon', ember_king)}
