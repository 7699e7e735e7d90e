"""The great foes (64 x 64): heads, each known by its outline first and by its one accent second."""
from icon import *
from geometry import *
from parts import *

FIELD = 64


def mother_fog(i):
    """Mother Fog"""
    hair = form('0,-31! 14,-28 23,-16 25,0 29,12! 20,8 21,16! 14,12! -14,12! -21,16! -20,8 -29,12! -25,0 -23,-16 -14,-28')
    i.over(hair, TAN)
    face = form('0,-23! 8,-17 15,-6 17,6 14,17 7,23 0,24.4 -7,23 -14,17 -17,6 -15,-6 -8,-17')
    i.over(face, CREAM, 1.4)
    i.shade(-4, -1)
    i.cut(both(form('3.4,-1! 8,-4.6 13.4,-1! 8,.6')))
    i.cut(disc(0, 9, 4.8, 5.6))
    i.add(disc(0, 9.8, 3, 3.4), GHOST_LIGHT)
    i.over(taper('-32,20 -20,16.6 -8,20 4,23.4 16,20 26,17 33,19.4', 0, 5.4, 6, 5.4, 6, 5, 0), GHOST, 1.3)    # the fog is her breath
    i.over(taper('-24,28.4 -12,25.6 0,28.4 12,31 25,27.6', 0, 5, 5.4, 5, 0), GHOST, 1.3)


def bell_ringer(i):
    """the Bell Ringer"""
    skull = form('-15,0! 15,0! 16.6,7 13,14! 11.4,17 10.4,27! 0,29.4 -10.4,27! -11.4,17 -13,14! -16.6,7')
    i.add(skull)
    i.shade(-4, 0)
    i.cut(both(disc(7, 8.4, 4.9, 4.7)))
    i.add(both(disc(7, 8.8, 2.3)), GHOST)
    i.cut(poly('0,12 2.6,17 -2.6,17'))
    i.cut(join(*[rect(x - .9, 20.4, 1.8, 9) for x in (-6.4, -2.2, 2.2, 6.4)]))
    i.over(minus(join(disc(0, -29, 5.6), rect(-3.4, -28, 6.8, 6)), disc(0, -29.4, 2.5)), GOLD_DARK, 1)
    i.over(form('0,-25.4 9,-23 13.6,-14 15,-6 19,-1 26,3.6! 25,7.6! 0,4 -25,7.6! -26,3.6! -19,-1 -15,-6 -13.6,-14 -9,-23'), GOLD, 1.6)
    i.tone(form('4,-40! 40,-40! 40,40! 14,40! 9,-8'), GOLD_DARK)
    i.cut(form('-20,-1.4! 0,-4.6 20,-1.4! 20,.4! 0,-2.8 -20,.4!'))


def old_bramble(i):
    """Old Bramble"""
    briar = ('-18,-8 -25,-18 -20,-27 -10,-28 -7,-20 -13,-16', '4,-12 2,-24 9,-31 18,-29 19,-21 13,-18',
             '17,-6 27,-12 30,-4 26,2')
    for text in briar:
        i.over(taper(text, 4.6, 4, 3.4, 3, 2.4, 0), MOSS, 1)
    i.add(join(poly('-25,-18 -31,-21 -24,-22'), poly('-14,-28 -15,-34 -10,-28'), poly('3,-24 -3,-27 4.6,-28'),
               poly('18,-28 24,-32 20,-25'), poly('28,-10 34,-12 30,-6')), MOSS)
    head = form('-19,-12! -8,-16 8,-16 19,-11! 24,3 23,17! 17,27 0,29 -17,27 -23,17! -24,3')
    i.over(head, CREAM)
    i.shade(-5, -1)
    i.cut(form('-17,-3! 0,0 17,-3! 17,.4! 0,4 -17,.4!'))
    i.cut(both(form('4,4.6! 14,2.4! 12,8.6 7,9')))
    i.add(both(disc(9.2, 5.8, 1.9)), GHOST)
    i.cut(form('-16,15! 0,13 16,15! 14,22 0,24.6 -14,22'))
    i.add(both(poly('7,23.6 9.4,12 13,21.6')), CREAM)
    i.add(both(poly('1.4,24.4 3.6,17.4 6,24')), CREAM)
    rose = join(*[move(disc(0, -4, 3), 0, 0) if k == 0 else turn(disc(0, -4, 3), 72 * k) for k in range(5)])
    i.over(move(rose, -7, -19), RED_LIGHT, 1)
    i.add(disc(-7, -19, 2), GOLD_LIGHT)


def salt_widow(i):
    """the Salt Widow"""
    jaw = form('5,17! 13,15 20,19 19,28 8,31! 12,25 10,21!')
    i.add(both(jaw), CREAM)
    veil = form('0,-31! 13,-27 22,-15 25,2 29,18! 22,14 20,21! 14,16! -14,16! -20,21! -22,14 -29,18! -25,2 -22,-15 -13,-27')
    i.over(veil, PITCH)
    i.tone(form('5,-40! 40,-40! 40,40! 12,40! 12,-8'), PITCH_DARK)
    i.over(form('0,-17 12,-12 17,1 14,13 0,20 -14,13 -17,1 -12,-12'), CREAM, 1.6)
    i.shade(-4, -1)
    i.cut(both(disc(7.4, 4, 4.4)))
    i.add(both(disc(7.4, 4, 2.5)), LIGHT)
    i.cut(both(join(disc(12, -4, 1.7), disc(3, 11, 1.6))))
    i.over(poly('0,-14 5,-7 0,0 -5,-7'), LIGHT, 1.1)
    i.add(poly('0,-10 2,-7 0,-4 -2,-7'), LIGHT_CORE)


def grey_hound(i):
    """the Grey Hound"""
    i.add(form('8,-22! 12,-32 22,-33 31,-28! 26,-24 31,-17! 24,-16 28,-7! 19,-10'), THUNDER)
    i.tone(lower_half(-19), '#557f9f')
    dome = form('-9,-17 0,-26 12,-25 21,-14 23,2 21,15! 15,24! 3,26! 1,10!')
    i.over(dome, CREAM)
    i.tone(form('12,-40! 40,-40! 40,40! 8,40! 14,10'))
    visor = form('-7,-17! 3,-13 8,-2 6,10! -6,14 -20,13 -31,9! -31,3! -21,-1 -13,-6')
    i.over(visor, CREAM, 1.6)
    i.tone(form('-40,5.4! -10,4 12,2! 12,40! -40,40!'))
    i.cut(form('-10,-8.6! 3,-7! 2.4,-3.4! -12,-4.6!'))
    i.add(form('-7,-7.4! 1,-6.4! .6,-4.6! -7.6,-5.6!'), THUNDER_LIGHT)
    i.cut(join(*[disc(x, y, 1.1) for x, y in ((-25, 8.6), (-20, 9.4), (-15, 9.6), (-10, 9.4), (-17.6, 5.4), (-12.6, 5.2))]))
    i.over(disc(5, 4, 3), CREAM, 1)


def ember_king(i):
    """the Ember King"""
    i.add(flame(-9, -17, 12, 8), FIRE)
    i.add(flame(9, -17, 12, 8), FIRE)
    i.add(flame(0, -17, 17, 10.6), FIRE)
    i.add(tongue(0, -17, 9, 5), FIRE_CORE)
    horn = form('13,-7! 22,-9 25,-18 22,-29! 31,-21 31,-8 24,2 16,5!')
    i.over(both(horn), TAN)
    face = form('-16,-11! 16,-11! 18,2 14,12! 9,22 4,29! 0,27.4 -4,29! -9,22 -14,12! -18,2')
    i.over(face, PITCH_LIGHT)
    i.tone(form('4,-40! 40,-40! 40,40! 4,40! 7,10'), PITCH)
    i.cut(both(form('3,4! 13,-1.6! 12.4,5 7,7')))
    i.add(both(form('5.4,4! 11.4,.6! 10.6,4.4 7.4,5.6')), FIRE_CORE)
    i.add(join(taper('-10,9 -7,14 -8.4,19', 0, 2, 0), taper('9,9 6,13 8,18', 0, 2, 0), taper('0,8 1.4,12 -1,17', 0, 2.2, 0)), FIRE)
    i.cut(form('-6,20! 0,18.6 6,20! 0,23!'))
    i.over(poly('-18,-8 -19,-18 -12,-13.6 -7,-20 0,-13.6 7,-20 12,-13.6 19,-18 18,-8'), GOLD, 1.4)


def marauder_king(i):
    """the king of the marauders"""
    beam = taper('9,-8 17,-13 23,-22 22,-32', 5, 4.6, 4, 0)
    tines = [taper('19,-15 27,-16 31,-23', 4, 3.2, 0), taper('22.6,-21 15.6,-24 15,-31', 3.6, 3, 0)]
    i.add(both(join(beam, *tines)), TAN)
    beard = form('-14,6! 14,6! 18,14 13,22! 10,20 6,29! 3,25 0,32! -3,25 -6,29! -10,20 -13,22! -18,14')
    i.over(beard, RED)
    i.tone(form('3,-40! 40,-40! 40,40! 4,40!'), RED_DARK)
    i.over(form('-13,-2! 13,-2! 13.6,8 8,13! 4,11.4 0,12.6 -4,11.4 -8,13! -13.6,8'), CREAM, 1.4)
    i.cut(both(form('3,3! 10.6,1! 9.6,5.4 5.4,5.6')))
    i.over(form('-16,0! -15,-11 -8,-18 0,-20 8,-18 15,-11 16,0! 4,-2.4! 0,5! -4,-2.4!'), CREAM, 1.6)
    i.tone(form('3,-40! 40,-40! 40,40! 4,40!'))
    i.cut(form('-15,-6! 0,-8.6 15,-6! 15,-4.4! 0,-7 -15,-4.4!'))
    i.over(form('-3,15.6! 3,15.6! 3.4,20! -3.4,20!'), GOLD, 1)


def mistress(i):
    """the mistress of the knives"""
    blade = lambda angle: turn(poly('-1.6,-22 -3,-25 -3,-38 1,-47 3,-38 3,-25 1.6,-22'), angle, 0, 8)
    for angle, colour in ((-64, TAN), (64, TAN), (-40, CREAM), (40, CREAM), (-16, TAN), (16, TAN)):
        i.over(blade(angle), colour, 1)
    hood = form('0,-23 13,-20 20,-9 20,6 14,20! 22,29! 10,27 0,31! -10,27 -22,29! -14,20! -20,6 -20,-9 -13,-20')
    i.over(hood, CURSE)
    i.tone(form('4,-40! 40,-40! 40,40! 4,40! 12,0'), '#74557f')
    mask = form('0,-14 9,-11 12,-2 10,9 0,24! -10,9 -12,-2 -9,-11')
    i.over(mask, CREAM, 1.7)
    i.tone(right_half(1.4))
    i.cut(both(form('2.4,1.6! 10,-3.4! 8.6,3 5.4,3.6')))
    i.cut(form('-3,12.4! 0,11.4 3,12.4! 0,14!'))
    i.add(form('-6,5! -4.8,9 -6,13.4! -7.2,9'), CURSE)


def champion(i):
    """the champion of the crown"""
    helm = form('-17,-13! 0,-16 17,-13! 18,10 14,24! 0,31! -14,24! -18,10')
    i.add(helm)
    i.tone(form('0,-40! 40,-40! 40,40! 0,40!'))
    i.cut(join(poly('-15,-1.6 15,-1.6 14.4,3.2 2,2.4 -2,2.4 -14.4,3.2')))
    i.cut(join(*[disc(x * side, y, 1.3) for side in (1, -1) for x, y in ((5, 10), (9.6, 9), (5, 15.4), (9.6, 14.4), (5, 20.8))]))
    i.over(join(rect(-2, -12, 4, 41), rect(-15, -5.4, 30, 3.6)), GOLD, .9)
    crown = poly('-20,-10 -24,-29 -14,-21 -8,-32 0,-22 8,-32 14,-21 24,-29 20,-10')
    i.over(crown, GOLD)
    i.tone(right_half(2), GOLD_DARK)
    i.cut(poly('-21,-14.6 21,-14.6 20.8,-13 -20.8,-13'))
    i.over(poly('0,-21 3.4,-17.6 0,-14 -3.4,-17.6'), RED, 1)


def night(i):
    """the Night itself"""
    spikes = [turn(poly('-5.4,-14 0,-34 5.4,-14'), angle, 0, 2) for angle in (-100, -75, -50, -25, 0, 25, 50, 75, 100)]
    i.add(join(*spikes, disc(0, 2, 19)), PITCH_LIGHT)
    i.tone(form('5,-40! 40,-40! 40,40! 5,40! 10,0'), PITCH)
    i.cut(both(disc(10.4, -6, 4.8)))
    i.add(both(disc(10.4, -6, 2.7)), '#9ff7f0')
    jaws = form('-20,5! 0,1 20,5! 19,20 10,29 0,31 -10,29 -19,20')
    i.over(jaws, '#241c2c', 1.6)
    i.cut(jaws)
    def fang(x, root, tip, half):
        return poly('%g,%g %g,%g %g,%g' % (x - half, root, x + half, root, x, tip))
    upper = [fang(x, 2.6 + abs(x) / 9, 12.4 - abs(x) * .1, 2.6) for x in (-16, -10.6, -5.2, 5.2, 10.6, 16)]
    lower = [fang(x, 30.6 - abs(x) * .44, 22.6 - abs(x) * .5, 2.8) for x in (-13, -7.6, 7.6, 13)]
    i.add(join(*upper, *lower), CREAM)
    lamp = lambda s: move(size(s, .56), 0, 8)
    i.add(lamp(join(poly('-12,14 0,4 12,14'), rect(-10, 34, 20, 4, 1))), CREAM)
    i.add(lamp(poly('-9,16 9,16 7.4,32.4 -7.4,32.4')), LIGHT)
    i.add(lamp(tongue(0, 31, 12, 7)), LIGHT_CORE)


# Whose people come next: the signs of their standards, too (../figures/standard.js).

def marauders(i):
    """marauders"""
    i.add(both(form('8,-10! 19,-9 25,-17 23,-29! 32,-20 32,-7 24,2 10,3!')), TAN)
    i.over(form('0,-15 10,-14 14,-8 13,0 8,8! 7.4,20 4,28 -4,28 -7.4,20 -8,8! -13,0 -14,-8 -10,-14'), CREAM)
    i.shade(-3.4, -1)
    i.cut(both(form('4,-1! 11.4,-5! 10.6,2 7,4')))
    i.cut(both(disc(3, 21.4, 1.3, 2.2)))


def the_dead(i):
    """the dead"""
    i.add(form('0,-28 15,-25 23,-12 22,2 15,10! 12,13 11.4,26! -11.4,26! -12,13 -15,10! -22,2 -23,-12 -15,-25'))
    i.shade(-4, -1)
    i.cut(both(disc(9.4, -3, 6.2, 6.6)))
    i.add(both(disc(9.4, -2.4, 2.8)), GHOST)
    i.cut(poly('0,5 3.4,12 -3.4,12'))
    i.cut(join(*[rect(x - 1, 18, 2, 9) for x in (-6, 0, 6)]))


def the_crown(i):
    """the crown's men"""
    i.add(poly('-23,14 -29,-17 -15,-5 0,-27 15,-5 29,-17 23,14'), GOLD)
    i.tone(right_half(5), GOLD_DARK)
    i.over(rect(-23, 17, 46, 8, 1.4), GOLD, 1.4)
    i.cut(form('0,-8! 5,2 0,9! -5,2'))
    i.add(form('0,-5! 3,2 0,6! -3,2'), RED)


def the_dark(i):
    """what lives in the dark"""
    i.add(form('2,-31! 16,-22 24,-6 23,12 27,27! 15,21 9,29! 0,22 -9,29! -15,21 -27,27! -23,12 -24,-6 -13,-22'))
    i.shade(-4, -1)
    i.cut(both(form('3.4,1! 13,-7.4! 17,-3 11,4.4')))
    i.add(both(disc(10.8, -1.2, 2.2)), GHOST_LIGHT)
    i.cut(form('-9,9! 0,12.4 9,9! 5,17.6 -5,17.6'))


ICONS = [mother_fog, bell_ringer, old_bramble, salt_widow, grey_hound, ember_king, marauder_king, mistress, champion,
         night, marauders, the_dead, the_crown, the_dark]
