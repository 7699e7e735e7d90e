"""The taproom that stands behind an inn, with a roof and without one: python3 inn.py"""
from pictures import Picture, blob, disc, edge, figure, polygon, ribbon, turn, write
from stall import lantern

W, H, FLOOR = 720, 342, 282
STOVE = 372             # its middle
BUNK = 512, 702         # three beds, one over the other
STARS = ((38, 22, 1.2), (96, 50, .9), (150, 16, 1), (214, 44, 1.3), (268, 20, .9), (330, 52, 1), (440, 26, 1.2),
         (500, 48, .9), (560, 18, 1.3), (610, 44, 1), (668, 24, 1.1), (704, 56, .9), (404, 12, .8), (64, 8, .8))


def inn(roof=True):
    """Door and two of the band at the left, the stove with its bench, the beds at the right."""
    pic = Picture(W, H)
    wall(pic, roof)
    pic.rect(0, FLOOR, W, H - FLOOR, pic.down(FLOOR, H, (0, '#4a3124'), (1, '#160f11')))
    for x in range(-200, 960, 74):
        pic.fill(polygon((x * .55 + 162, FLOOR), (x * .55 + 163, FLOOR), (x + 3, H), (x, H)), '#150e0f', .6)
    door(pic)
    pic.glow(STOVE, 306, 300, '#f0a050', .5, squash=.14)
    stove(pic, roof)
    beds(pic)
    bench(pic)
    pic.fill(ribbon([(510, 92), (494, 78), (470, 77)], 4, 3, 2.4), '#1d1a1d')
    lantern(pic, 470, 84)
    for name, x, y, time in (('swordsman', 148, 318, .6), ('archer', 236, 328, .2)):
        pic.glow(x + 4, y, 56, '#05080f', .7, squash=.13)
        pic.body.append('<g transform="translate(%d %d) scale(1.6)">%s</g>' % (x, y, figure(name, time=time)[0]))
    return pic.svg()


def wall(pic, roof):
    """Planks, warm round the stove; above them beams, or what the last fire left of the wall, and the stars."""
    planks = pic.across(0, W, (0, '#1d1617'), (.3, '#3c2920'), (.56, '#5f4029'), (.8, '#3a2820'), (1, '#211919'))
    if roof:
        pic.rect(0, 0, W, FLOOR, planks)
    else:
        pic.rect(0, 0, W, FLOOR, pic.down(0, 150, (0, '#0f1827'), (1, '#34506a')))
        for x, y, r in STARS:
            pic.circle(x, y, r, '#c6d4df', .85)
        torn = polygon((-4, FLOOR), (-4, 84), (26, 78), (40, 92), (96, 88), (112, 70), (150, 74), (168, 94),
                       (222, 90),
                       (240, 104), (292, 100), (306, 82), (344, 86), (412, 90), (428, 76), (476, 82), (500, 66),
                       (560, 70), (580, 84), (640, 78), (660, 60), (724, 64), (724, FLOOR))
        pic.fill(torn, planks)
        pic.fill(edge(torn, 0, 3), '#0d0b0e')
        pic.fill(edge(torn, 0, 1.4), '#e09a55', .8)
    top = 20 if roof else 96
    for x in range(28, W, 38):
        pic.rect(x, top, 1.6, FLOOR - top, '#130d0e', .55)
    pic.glow(STOVE + 40, 190, 260, '#ff9c3f', .34)
    pic.rect(0, FLOOR - 9, W, 9, '#1c1415')
    if roof:
        pic.rect(0, 0, W, 22, pic.across(0, W, (0, '#120d0f'), (.6, '#33231c'), (1, '#140f10')))
        pic.rect(0, 20.6, W, 1.6, '#d9974c', .5)
        for x in (106, 300, 500, 690):
            pic.fill(polygon((x - 9, 0), (x + 9, 0), (x + 7, 40), (x - 7, 40)), '#1b1415')


def door(pic):
    """Open to the night. Axes stay outside."""
    pic.rect(14, 92, 88, FLOOR - 90, '#1a1314')
    pic.rect(22, 100, 72, FLOOR - 98, pic.down(100, FLOOR, (0, '#14202f'), (.7, '#34506a'), (1, '#1f2c3a')))
    pic.circle(76, 124, 1.2, '#c6d4df')
    pic.circle(40, 138, 1, '#c6d4df', .8)
    pic.fill(blob((22, 238), (48, 226), (70, 232), (94, 222, 0), (94, FLOOR, 0), (22, FLOOR, 0)), '#1a2735')
    haft = turn(polygon((52, 172), (55.4, 172), (56, 284), (52.4, 284)), -7, (54, 284))
    head = turn(blob((55, 176, 0), (66, 168, 0), (72, 184), (66, 200, 0), (55, 192, 0)), -7, (54, 284))
    pic.fill(haft, '#5b4334')
    pic.fill(head, '#768a9f')
    pic.fill(edge(head, -2, 0), '#dfe9ef', .8)
    pic.fill(polygon((94, 100), (118, 108), (118, 292), (94, FLOOR + 2)), pic.across(94, 118, (0, '#30221d'),
                                                                                     (1, '#553a29')))
    pic.rect(110, 194, 5, 5, '#dca552')


def stove(pic, roof):
    """Iron, with a pipe that goes where a roof is or was; socks dry above it, a kettle stands on it."""
    x, top = STOVE, 186
    pic.rect(x - 8, 0 if roof else 34, 16, top, pic.across(x - 8, x + 8, (0, '#12161d'), (1, '#39424d')))
    pic.rect(x - 10, 66, 20, 5, '#2c343e')
    pic.rect(x - 10, 130, 20, 5, '#2c343e')
    if not roof:
        pic.fill(polygon((x - 17, 32), (x, 22), (x + 17, 32)), '#2c343e')
    pic.glow(x, 236, 84, '#ff8a35', .55)
    body = blob((x - 44, top + 6, 0), (x - 38, top, 0), (x + 38, top, 0), (x + 44, top + 6, 0), (x + 47, 240),
                (x + 40, 284, 0),
                (x - 40, 284, 0), (x - 47, 240))
    pic.fill(body, pic.across(x - 46, x + 46, (0, '#12161d'), (.5, '#262e38'), (1, '#424c57')))
    pic.fill(edge(body, -1.8, 1), '#ffc073', .6)
    pic.rect(x - 50, top - 5, 100, 8, '#3a444f')
    pic.rect(x - 50, top - 5, 100, 1.8, '#d9a05f', .9)
    for side in (-34, 24):
        pic.rect(x + side, 282, 10, 14, '#12161d')
    mouth = blob((x - 24, 262, 0), (x - 24, 226), (x, 212), (x + 24, 226), (x + 24, 262, 0))
    pic.fill(mouth, pic.down(212, 262, (0, '#a8482a'), (.55, '#ee8c3c'), (1, '#ffcf7d')))
    for dx in (-14, -5, 4, 13):
        pic.rect(x + dx, 210, 3, 54, '#1a1d23')
    pic.rect(x - 26, 260, 52, 5, '#1a1d23')
    pic.fill(ribbon([(x - 38, top - 26), (x - 30, top - 42), (x - 12, top - 42), (x - 4, top - 26)], 2.4, 2.4),
             '#59646f')
    pot = blob((x - 42, top - 27, 0), (x + 0, top - 27, 0), (x + 4, top - 14), (x - 4, top - 4, 0),
               (x - 38, top - 4, 0), (x - 46, top - 14))
    spout = ribbon([(x - 2, top - 10), (x + 10, top - 16), (x + 15, top - 25)], 8, 5, 4)
    pic.fill(pot.union(spout), pic.across(x - 46, x + 14, (0, '#1b222b'), (1, '#56616c')))
    pic.fill(edge(pot.union(spout), -1.4, 1.2), '#ffc073', .75)
    pic.rect(x - 44, top - 30, 46, 4, '#69747f')
    pic.circle(x - 21, top - 32, 3, '#69747f')
    pic.fill(ribbon([(306, 128), (x - 30, 138), (x + 30, 137), (438, 126)], 1.6, 1.6), '#8d7c66')
    for dx, colour, tilt in ((-52, '#8d3c42', 4), (-36, '#8d3c42', -3), (24, '#5d7f7c', 3), (41, '#a8926c', -4)):
        sock = blob((-5, 0, 0), (5, 0, 0), (5, 17), (14, 22), (13, 28, 0), (-2, 28), (-5, 20))
        sock = turn(sock, tilt)
        y = 131 + 5 * (1 - abs(dx) / 60)
        pic.body.append('<g transform="translate(%d %.1f)">' % (x + dx, y))
        pic.fill(sock, colour)
        pic.fill(edge(sock, -1.6, -1.4), '#120d0f', .35)
        pic.body.append('</g>')


def beds(pic):
    """Three. In the middle one lies somebody who is longer than the bed."""
    left, right = BUNK
    blankets = ('#3f6a68', '#7a3a3a', '#51684a')
    for y, blanket in zip((104, 176, 248), blankets):
        pic.rect(left, y - 26, right - left, 34, '#140f11', .6)
        pic.fill(blob((right - 46, y, 0), (right - 44, y - 13), (right - 26, y - 16), (right - 10, y - 12),
                      (right - 8, y, 0)), '#b9ab93')
        pic.rect(left + 4, y - 4, right - left - 8, 10, '#8d7c66')
        cover = blob((left + 8, y + 5, 0), (left + 8, y - 8), (left + 50, y - 13), (right - 70, y - 12),
                     (right - 48, y - 7), (right - 50, y + 5, 0))
        if blanket == blankets[1]:
            sleeper(pic, left, right, y)
            cover = blob((left + 26, y + 5, 0), (left + 24, y - 10), (left + 34, y - 22), (left + 70, y - 18),
                         (right - 84, y - 28), (right - 56, y - 18), (right - 50, y + 5, 0))
        pic.fill(cover, pic.across(left, right, (0, blanket), (1, '#1d1b20')))
        pic.fill(edge(cover, 0, 1.8), '#ffc073', .5)
        pic.rect(left - 2, y + 5, right - left + 4, 10, pic.across(left, right, (0, '#8a5f3c'), (1, '#3a2820')))
        pic.rect(left - 2, y + 5, right - left + 4, 1.8, '#ffc98a', .8)
    for x in (left - 6, right - 4):
        pic.rect(x, 62, 10, 234, pic.across(x, x + 10, (0, '#7a5438'), (1, '#33231c')))
        pic.rect(x, 62, 1.6, 234, '#ffc073', .7)
    for y in range(92, 290, 22):
        pic.rect(left + 58, y, 22, 4, '#6a4a33')
    for x in (left + 54, left + 79):
        pic.rect(x, 84, 5, 212, pic.across(x, x + 5, (0, '#a4764c'), (1, '#4e3729')))


def sleeper(pic, left, right, y):
    """Feet beyond one end, a nightcap at the other."""
    for dx, dy, skin in ((2, -4, '#9a6f52'), (-10, 0, '#d19d72')):
        leg = ribbon([(left + 34, y - 4 + dy), (left + dx + 6, y - 3 + dy)], 12, 9)
        foot = blob((left + dx + 9, y + 2 + dy), (left + dx, y + 4 + dy), (left + dx - 3, y - 6 + dy),
                    (left + dx - 7, y - 17 + dy), (left + dx - 6, y - 24 + dy), (left + dx, y - 24 + dy),
                    (left + dx + 2, y - 16 + dy), (left + dx + 9, y - 7 + dy))
        pic.fill(leg.union(foot), skin)
        pic.fill(edge(foot, 1.4, 1), '#ffe0b0', .8)
    pic.fill(disc(right - 36, y - 15, 10, 9).union(disc(right - 41, y - 24, 3.4, 3.6)), '#c08a62')
    pic.fill(blob((right - 60, y - 6), (right - 50, y - 21), (right - 42, y - 19), (right - 37, y - 10),
                  (right - 42, y - 2)), '#a8502f')
    cap = blob((right - 36, y - 26, 0), (right - 24, y - 24), (right - 13, y - 12), (right - 8, y + 6, 0),
               (right - 18, y - 5), (right - 29, y - 5, 0))
    pic.fill(cap, '#4f6f86')
    pic.fill(ribbon([(right - 36, y - 26), (right - 31, y - 15), (right - 29, y - 5)], 4.4, 4.4), '#d8cdb8')
    pic.circle(right - 8, y + 7, 4, '#d8cdb8')


def bench(pic):
    """With a cup that somebody forgot."""
    pic.rect(424, 262, 74, 7, pic.across(424, 498, (0, '#9a6b43'), (1, '#5b4030')))
    pic.rect(424, 262, 74, 1.8, '#ffd79a', .9)
    for x in (430, 484):
        pic.rect(x, 269, 7, 30, '#3d2a21')
    pic.rect(433, 280, 54, 4, '#2c1f1a')
    pic.fill(polygon((462, 250), (474, 250), (473, 262), (463, 262)), '#8b6a4a')
    pic.rect(462, 249, 12, 2.4, '#d9b27a')


if __name__ == '__main__':
    write([('store-inn', inn, 'taproom behind an inn', {}),
           ('store-inn-open', lambda: inn(False), 'the same without a roof, under the stars', {})])
