"""What the stories can let be heard with {PlaySound("…")}: one thing, close to the ear or far off, nothing explained.
Small things are dry, because the reader bends down to them; whatever stands outdoors has the valley behind it."""
import numpy as np
from scipy import signal
from dsp import (RATE, band, count, curve, drift, drive, fall, gain, glide, in_air, layers, level, low,
                 moving_band, noise, ring, scatter, swell, times, tone)
from effects.magic import flame
from materials import (AH, OH, UH, about, bone, cloth, coin, crackle, flesh, gravel, mail, plate, steel, throat,
                       thump, tick,
                       whoosh, wood)
from recipe import sound

A3, D4, G4, A4, B4, D5 = 220.0, 293.66, 392.0, 440.0, 493.88, 587.33
# what a board lets through: Hz, how sharply
OAK = ((190, 9), (310, 11), (455, 12), (720, 14), (1130, 16), (1790, 16))
IRON = ((140, 18), (233, 24), (392, 26), (610, 30), (985, 34), (1540, 36), (2430, 36))


def creak(r, seconds, pace, body=OAK, dull=1.0):
    """Something sticks and slips, sticks and slips: `pace` is how often a second, as a curve."""
    steps = np.cumsum(pace * (1 + drift(seconds, 14, r, 0.22))) / RATE
    slips = np.diff(np.floor(steps), prepend=0) > 0
    x = np.zeros(count(seconds))
    x[slips] = r.uniform(0.45, 1, np.sum(slips)) * r.choice([1, 1, 1, -0.6], np.sum(slips))
    x = low(x, 5200 * dull, 1) + 0.02 * band(noise(seconds, r), 500, 3500)
    out = np.zeros(len(x))
    for i, (f, sharp) in enumerate(body):
        f = about(r, f, 0.04)
        out += gain(-1.5 * i) * band(x, f * (1 - 0.5 / sharp), f * (1 + 0.5 / sharp), 1) * np.sqrt(sharp)
    return out


def bronze(r, freq, seconds, t60, blow=0.5):
    """A cast bell: hum, prime, the minor third that makes bells sad, fifth, octave, and each of them beating."""
    modes = []
    for ratio, share, db in ((0.5, 1.0, -8), (1, 0.75, -3), (1.19, 0.6, -2), (1.5, 0.4, -8), (2, 0.5, 0), (2.51, 0.28,
            -8),
                             (2.66, 0.25, -7), (3.01, 0.24, -5), (4.17, 0.16, -8), (5.43, 0.11, -12), (6.8, 0.08, -16)):
        for side in (-1, 1):
            beat = side * r.uniform(0.15, 0.6)
            modes.append((freq * ratio + beat, t60 * share * r.uniform(0.9, 1.1),
                          db - 4 * (1 - blow) * np.log2(ratio + 1) - 4 * (side + 1)))
    x = ring(seconds, modes, r)
    clapper = band(noise(0.05, r), 700, 4200) * fall(0.05, 0.03, 0.0005)
    x[: len(clapper)] += 0.35 * blow * np.max(np.abs(x)) * level(clapper)
    return x


def drops(r, seconds, rate, bottom=420, top=1500, shape=None):
    """Bubbles and drops: each a small tone that rises while it closes."""

    def one(r):
        f, long = np.exp(r.uniform(np.log(bottom), np.log(top))), r.uniform(0.018, 0.06)
        path = glide(long, (0, f), (long, f * r.uniform(1.15, 1.7)))
        return tone(path) * fall(long, long, 0.002) * r.uniform(0.15, 1) ** 1.6

    return scatter(seconds, rate, one, r, shape)


def step_on_plank(r):
    return layers(
        (0, -4, thump(r, about(r, 150), 84, 0.10, 0.5)),
        (0.001, 0, wood(r, about(r, 175), 0.11, 0.3)),
        (0.055, -7, wood(r, about(r, 235), 0.06, 0.2)),
        (0.01, -17, gravel(r, 0.08, 300)),
    )


# --- bells and beasts


@sound(0.55, "a bell, close: one stroke")
def bell(r):
    rung = bronze(r, A3, 2.97, 8.0, 0.7) * curve(2.97, (0, 1), (1.2, 0.8), (2.3, 0.25), (2.97, 0))
    return layers((0, 0, rung), air=(0.9, -17, 0.3))[: count(2.98)]


@sound(0.42, "a bell a long way off, on the wind")
def bell_far(r):
    stroke = low(bronze(r, D4, 2.4, 3.4, 0.15), 1100, 2)
    away = low(in_air(stroke, 1.6, 1, 0.1), 1500, 1)[: count(2.95)]
    return away * (1 + drift(2.95, 1.6, r, 0.35)) * np.minimum(1, times(2.95) / 0.03)


@sound(0.40, "ravens: two have something to say to each other", takes=2)
def ravens(r):
    def caw(r, pitch, long):
        path = glide(long, (0, pitch * 0.86), (long * 0.25, pitch), (long, pitch * 0.78))
        beak = ((980, 260, 0), (1650, 300, -1), (2700, 450, -7), (3900, 600, -14))
        return throat(r, long, path, beak, 0.9, 0.30, curve(long, (0, 0), (0.03, 1), (long * 0.7, 0.8), (long, 0)))

    first, second = about(r, 410, 0.05), about(r, 335, 0.05)
    wings = scatter(0.9, 9, lambda r: cloth(r, 0.09, 250, 1500), r)
    return layers(
        (0, 0, caw(r, first, 0.27)),
        (about(r, 0.40), -1, caw(r, first * 0.97, 0.31)),
        (about(r, 1.02, 0.05), -6, caw(r, second, 0.36)),
        (0.75, -17, wings),
        air=(1.1, -14, 0.35),
    )


@sound(0.45, "a wolf, beyond the hill; another one listens")
def wolf(r):
    def howl(r, n, low_note, high_note):
        path = glide(n, (0, low_note), (0.22 * n, high_note * 0.97), (0.55 * n, high_note), (0.8 * n, high_note * 0.94),
                     (n, low_note * 0.9)) * (1 + 0.006 * np.sin(2 * np.pi * 5.2 * times(n)))
        return throat(r, n, path, ((430, 160, 0), (900, 200, -8), (2200, 300, -24)), 0.04, 0.10,
                      curve(n, (0, 0), (0.15 * n, 0.6), (0.5 * n, 1), (0.85 * n, 0.5), (n, 0)) ** 1.3)

    far = layers((0, 0, low(howl(r, 2.0, 300, 468), 1700, 1)), (0.9, -13, low(howl(r, 1.5, 262, 392), 1000, 1)))
    return in_air(far, 1.7, -3, 0.15)[: count(2.95)]


# --- doors and what opens them


@sound(0.46, "a wooden door opens")
def door_wood(r):
    n = 0.85
    return layers(
        (0, -4, plate(r, 620, 0.07)),
        (0.03, -3, wood(r, 260, 0.07, 0.4)),
        (0.12, 0, creak(r, n, glide(n, (0, 30), (0.25, 105), (0.45, 150), (0.62, 90), (n, 24))) * swell(n, 0.4, 0.7)),
        (1.02, -5, wood(r, 120, 0.14, 0.2)),
        (1.02, -7, thump(r, 120, 70, 0.13, 0.4)),
        air=(0.5, -17, 0.3),
    )


@sound(0.55, "a door of iron falls shut, and the bolt after it")
def door_iron(r):
    n = 0.75
    clang = ring(1.5, [(about(r, f, 0.02), t, db) for f, t, db in (
        (96, 1.3, -2), (143, 1.1, 0), (231, 0.9, -1), (318, 0.8, -3), (467, 0.6, -5), (702, 0.45, -8), (1130, 0.3, -12),
        (1710, 0.2, -16))], r)
    return layers(
        (0, -9, creak(r, n, glide(n, (0, 26), (0.5, 60), (n, 90)), IRON, 0.7) * swell(n, 0.5)),
        (0.70, 0, drive(clang, 1.4)),
        (0.70, -2, thump(r, 120, 58, 0.3, 0.6)),
        (0.70, -9, tick(r, 500, 3000, 0.012)),
        (1.30, -9, band(noise(0.13, r), 600, 2600) * swell(0.13, 0.09)),
        (1.42, -5, plate(r, 390, 0.16)),
        (1.42, -8, thump(r, 190, 100, 0.08)),
        air=(1.1, -10, 0.2),
    )


@sound(0.55, "a town gate: the beam is lifted out, two men push")
def gate(r):
    n = 1.3
    return layers(
        (0, -5, wood(r, 110, 0.16, 0.3)),
        (0.16, -4, wood(r, 92, 0.18, 0.25)),
        (0.16, -5, thump(r, 120, 60, 0.2, 0.5)),
        (0.55, 0, creak(r, n, glide(n, (0, 18), (0.5, 46), (0.9, 62), (n, 20)), ((95, 7),) + OAK[:5], 0.6) * swell(n,
                0.6, 0.6)),
        (0.60, -10, gravel(r, 1.1, 160, 1.3, swell(1.1, 0.6))),
        (1.86, -4, thump(r, 100, 52, 0.25, 0.6)),
        (1.86, -6, wood(r, 84, 0.18, 0.2)),
        air=(0.9, -13, 0.25),
    )


@sound(0.46, "three knocks, polite")
def knock(r):
    def knuckle(r):
        return layers((0, 0, wood(r, about(r, 205, 0.02), 0.11, 0.3)), (0, -6, thump(r, 210, 120, 0.07, 0.2)),
                      (0, -15, flesh(r, 0.05)))

    return layers((0, -1.5, knuckle(r)), (0.29, 0, knuckle(r)), (0.60, -3, knuckle(r)), air=(0.45, -18, 0.3))


@sound(0.40, "a key goes in and turns; the lock agrees")
def key(r):
    teeth = [(0.07 + 0.045 * i, -9 + r.normal(0, 2), steel(r, about(r, 2300, 0.1), 0.03, -2)) for i in range(4)]
    return layers(
        (0, -8, plate(r, 1100, 0.05)),
        *teeth,
        (0.36, -12, band(noise(0.22, r), 900, 3300) * np.maximum(0, drift(0.22, 30, r))),
        (0.58, 0, wood(r, 330, 0.06, 0.4)),
        (0.58, -1, plate(r, 560, 0.11)),
        (0.585, -7, thump(r, 190, 105, 0.08)),
        air=(0.4, -20),
    )


@sound(0.44, "a pin of a lock goes up and stays there", takes=2)
def lock_up(r):
    return layers(
        (0, -13, band(noise(0.07, r), 1600, 4200) * swell(0.07, 0.05)),
        (0.065, 0, steel(r, about(r, 1750, 0.05), 0.07, -3)),
        (0.065, 0, wood(r, about(r, 560, 0.05), 0.06, 0.4)),
        (0.066, -4, thump(r, 290, 170, 0.07, 0.2)),
        (0.069, -11, plate(r, 900, 0.06)),
        air=(0.25, -23),
    )


@sound(0.38, "a pin of a lock is stuck; the pick slips off")
def lock_stuck(r):
    n = 0.20
    return layers(
        (0, -5, creak(r, n, glide(n, (0, 120), (n, 260)), IRON[3:]) * swell(n, 0.17)),
        (0.19, 0, wood(r, 300, 0.05, 0.3)),
        (0.19, -4, plate(r, 480, 0.05)),
        (0.235, -8, steel(r, 1250, 0.05, -4)),
        (0.30, -12, steel(r, 1050, 0.04, -4)),
        air=(0.25, -23),
    )


@sound(0.44, "the lock is open: the bow springs up")
def lock_open(r):
    return layers(
        (0, -7, steel(r, 1500, 0.05, -3)),
        (0.06, 0, plate(r, 610, 0.13)),
        (0.06, -2, wood(r, 380, 0.06, 0.4)),
        (0.063, -5, thump(r, 210, 110, 0.09)),
        (0.07, -8, ring(0.5, [(A4 * 2, 0.35, 0), (D5 * 2, 0.3, -4), (A4 * 4.1, 0.2, -10)], r)),
        (0.24, -10, plate(r, 760, 0.08)),
        air=(0.45, -19),
    )


@sound(0.46, "the lid of a chest")
def chest(r):
    n = 0.5
    return layers(
        (0, -6, plate(r, 700, 0.06)),
        (0.07, -1, creak(r, n, glide(n, (0, 48), (0.35, 110), (n, 95))) * swell(n, 0.35, 0.7)),
        (0.62, 0, wood(r, 165, 0.12, 0.3)),
        (0.62, -4, thump(r, 150, 85, 0.12, 0.4)),
        (0.65, -11, mail(r, 0.15, 40)),
        air=(0.4, -19),
    )


# --- a table


@sound(0.42, "coins are counted out on wood: one, two, three, and one more")
def coins_wood(r):
    def put(r):
        return layers((0.002, -6, coin(r, about(r, 3500, 0.05), 0.13)), (0, 0, wood(r, about(r, 290, 0.04), 0.07, 0.3)),
                      (0.03, -9, coin(r, about(r, 3300, 0.05), 0.07)))

    return layers(*[(at, db, put(r)) for at, db in ((0, -1), (0.24, 0), (0.47, -1), (0.93, -2))], air=(0.35, -21))


@sound(0.36, "a page of a heavy book is turned")
def page(r):
    n = 0.62
    hand = curve(n, (0, 0), (0.04, 0.35), (0.20, 0.22), (0.36, 0.55), (0.44, 1), (0.50, 0.35), (n, 0)) ** 1.4
    paper = band(noise(n, r, 0.3), 500, 4600, 1) * hand * (1 + drift(n, 85, r, 0.75))
    return layers((0, 0, paper), (0.12, -9, whoosh(r, 0.34, 300, 700, 0.7)), (0.44, -6, flesh(r, 0.09)))


@sound(0.34, "a quill writes half a line and makes a full stop")
def quill(r):
    line, at = [], 0.0
    while at < 1.05:                                      # up strokes are thin, down strokes bite
        for long, db, pitch in ((about(r, 0.055, 0.25), -7, 2900), (about(r, 0.095, 0.25), 0, 2000)):
            path = glide(long, (0, pitch), (long, pitch * r.uniform(0.75, 1.2)))
            nib = moving_band(noise(long, r), path, 0.35) * swell(long, 0.4 * long, 0.7) * (1 + drift(long, 160, r,
                    0.6))
            line.append((at, db + r.normal(0, 1.5), nib))
            at += long * 0.95
        at += 0.13 if r.random() < 0.22 else 0.0          # to the next word
    return layers(*line, (at + 0.12, 0, wood(r, 620, 0.03, 0.4)))


@sound(0.38, "a spoon in a bowl that is nearly empty")
def spoon(r):
    def clay(r, f):
        return ring(0.16, [(about(r, f * m, 0.01), t, db) for m, t, db in (
            (1, 0.11, 0), (1.63, 0.08, -3), (2.44, 0.06, -5), (3.7, 0.04, -9))], r)

    n = 0.42
    round_it = band(noise(n, r), 800, 3000) * swell(n, 0.2) * (1 + drift(n, 60, r, 0.7))
    wall = clay(r, 1050)
    scrape = signal.fftconvolve(round_it, wall)[: count(n)]
    return layers(
        (0, 0, clay(r, 1120)), (0, -7, wood(r, 480, 0.04, 0.4)),
        (0.09, -7, scrape),
        (0.60, -3, clay(r, 1080)), (0.60, -9, wood(r, 460, 0.04, 0.4)),
        air=(0.3, -22),
    )


@sound(0.40, "soup is ladled into a bowl")
def soup(r):
    n = 0.95
    pour = curve(n, (0, 0), (0.10, 1), (0.55, 0.8), (0.75, 0.25), (n, 0))
    wet = band(noise(n, r, 0.6), 260, 1500) * pour * (1 + drift(n, 28, r, 0.6))
    return layers(
        (0.05, 0, drops(r, n, 90, 260, 900, pour)),
        (0.05, -7, wet),
        (0.98, -7, drops(r, 0.3, 9, 500, 900)),
        (1.12, -4, wood(r, 420, 0.06, 0.3)),
        air=(0.3, -22),
    )


@sound(0.38, "a kettle over the fire: it simmers, and the lid has begun to talk")
def kettle(r):
    n = 2.3
    warm = curve(n, (0, 0.2), (0.3, 0.8), (1.8, 1), (n, 0))
    lid = scatter(n, 7, lambda r: plate(r, about(r, 1250, 0.03), 0.06) * r.uniform(0.3, 1), r, warm)
    steam = band(noise(n, r, 0.4), 1400, 5200, 1) * warm * (1 + drift(n, 10, r, 0.35))
    return layers((0, 0, drops(r, n, 60, 230, 820, warm)), (0, -7, lid), (0, -13, steam), (0, -12, crackle(r, n, 14,
            warm)))


# --- work, water, weather


@sound(0.44, "a boat's pole goes into the water, and the boat moves")
def boat_pole(r):
    n = 1.5
    push = band(noise(n, r, 0.8), 220, 1400) * curve(n, (0, 0), (0.35, 0.7), (0.7, 1), (n, 0)) * (1 + drift(n, 9, r,
            0.6))
    return layers(
        (0, -3, thump(r, 260, 120, 0.12, 0.9)),
        (0.01, 0, drops(r, 0.45, 60, 240, 900, fall(0.45, 0.6))),
        (0.02, -7, band(noise(0.25, r, 0.4), 500, 3200) * fall(0.25, 0.25, 0.01)),
        (0.25, -6, push),
        (0.55, -8, wood(r, 130, 0.13, 0.2)),
        (0.9, -5, drops(r, 1.1, 11, 500, 1500, fall(1.1, 2.2))),
        air=(0.8, -15, 0.3),
    )


@sound(0.42, "a bucket meets the water at the bottom of a well")
def well(r):
    splash = layers(
        (0, 0, thump(r, 210, 90, 0.2, 0.9)),
        (0.01, -2, drops(r, 0.6, 70, 220, 800, fall(0.6, 0.9))),
        (0.01, -6, band(noise(0.4, r, 0.5), 350, 2200) * fall(0.4, 0.45, 0.01)),
        (0.75, -10, drops(r, 0.8, 7, 500, 1100)),
    )
    tube = splash.copy()                                  # the shaft answers at even distances
    for i in range(1, 7):
        late = count(0.031 * i)
        tube[late:] += 0.62**i * (-1) ** i * splash[:-late]
    return in_air(low(tube, 2600, 1), 1.2, -6, 0.15)[: count(2.8)]


@sound(0.40, "a saw: there, back, there, back")
def saw(r):
    def stroke(r, n, pitch, strong):
        speed = np.sin(np.pi * np.clip(times(n) / n, 0, 1)) ** 0.6
        teeth = 0.5 + 0.5 * np.sin(2 * np.pi * np.cumsum(pitch * speed * (1 + drift(n, 20, r, 0.1))) / RATE)
        bite = band(noise(n, r, 0.3), 450, 5200, 1) * teeth**3 * speed
        board = sum(gain(db) * band(bite, f * 0.94, f * 1.06, 1) for f, db in ((280, 13), (560, 10), (1180, 7), (2150,
                4)))
        return strong * (0.5 * bite + board)

    return layers(*[
        (at, db, stroke(r, n, about(r, pitch, 0.04), 1))
        for at, db, n, pitch in ((0, 0, 0.40, 105), (0.45, -5, 0.36, 88), (0.86, 0, 0.41, 108), (1.32, -5, 0.36, 86))
    ], air=(0.5, -18))


@sound(0.38, "a kite's string hums in the wind")
def kite(r):
    n = 2.7
    gust = np.exp(drift(n, 1.1, r, 0.45)) * swell(n, 1.2, 0.6)
    pull = 0.5 + 0.5 * np.clip(gust / np.max(gust), 0, 1)
    f = A3 * 2 ** (0.10 * pull + drift(n, 3, r, 0.012))
    phase = 2 * np.pi * np.cumsum(f) / RATE
    hum = sum(k**-0.9 * np.sin(k * phase + r.uniform(0, 6)) * (1 + drift(n, 5, r, 0.6)) for k in range(1, 15))
    paper = band(noise(n, r, 0.3), 500, 3000) * np.maximum(0, np.sin(2 * np.pi * np.cumsum(19 + 9 * pull) / RATE)) ** 4
    wind = moving_band(noise(n, r, 0.6), 420 * pull**0.8, 0.4)
    return layers((0, 0, hum * gust * pull), (0, -9, paper * gust), (0, -10, wind * gust))


@sound(0.36, "somebody hammers, far away: a roof, or a gallows")
def hammer_far(r):
    blows = layers(*[
        (at, db, layers((0, 0, wood(r, about(r, 330, 0.03), 0.09, 0.5)), (0, -6, steel(r, about(r, 1500, 0.02), 0.12,
                -3))))
        for at, db in ((0, -2), (0.46, 0), (0.91, -1), (1.38, 0), (1.66, -6))
    ])
    return low(in_air(low(blows, 1900, 2), 1.3, 0, 0.2), 2600, 1)[: count(2.9)]


@sound(0.40, "four steps on planks")
def planks(r):
    return layers(
        (0, -1, step_on_plank(r)),
        (about(r, 0.44, 0.04), 0, step_on_plank(r)),
        (about(r, 0.90, 0.02), -2, step_on_plank(r)),
        (0.93, -11, creak(r, 0.34, glide(0.34, (0, 40), (0.34, 85))) * swell(0.34, 0.2)),
        (about(r, 1.36, 0.02), 0, step_on_plank(r)),
        air=(0.5, -18, 0.3),
    )


@sound(0.38, "four steps on stone stairs, going down")
def stairs(r):
    def step(r, f):
        return layers((0, 0, thump(r, about(r, f), f * 0.6, 0.07, 0.8)), (0.002, -3, bone(r, about(r, 620), 0.03)),
                      (0.012, -7, gravel(r, 0.10, 380, 0.8)))

    return layers(*[(about(r, 0.42 * i + 0.001, 0.02), -1.2 * i, step(r, 190 - 6 * i)) for i in range(4)], air=(1.1,
            -9, 0.35))


@sound(0.40, "a rope takes a weight")
def rope(r):
    n = 1.25
    return layers(
        (0, 0, creak(r, n, glide(n, (0, 55), (0.35, 130), (0.7, 90), (n, 40)), ((420, 6), (760, 7), (1350, 8), (2200,
                8))) * swell(n, 0.4)),
        (0, -12, cloth(r, n, 700, 3600)),
        (0.9, -7, wood(r, 140, 0.12, 0.2)),
        air=(0.4, -20),
    )


@sound(0.36, "a clock that nobody has stopped: two ticks, two tocks")
def clock(r):
    def beat(r, f):
        return layers((0, 0, wood(r, f, 0.045, 0.5)), (0.001, -6, steel(r, f * 3.1, 0.05, -4)), (0.03, -14, wood(r,
                f * 1.4, 0.02, 0.5)))

    return layers(*[(0.5 * i + 0.001, -2 * (i % 2), beat(r, (610, 480)[i % 2])) for i in range(4)], air=(0.45, -16,
            0.3))


# --- people and light


@sound(0.34, "a crowd that waits: half a word here and there, feet, a cough")
def crowd(r):
    n = 2.7
    out = np.zeros(count(n))
    for _ in range(26):                                   # half words, far back
        long = r.uniform(0.16, 0.42)
        pitch = np.exp(r.uniform(np.log(95), np.log(215)))
        word = throat(r, long, glide(long, (0, pitch * r.uniform(0.95, 1.12)), (long, pitch * r.uniform(0.8, 1.0))),
                      (AH, UH, OH)[r.integers(3)], 0.1, 0.45)
        i = count(r.uniform(0, n - long))
        out[i : i + len(word)] += word / (np.std(word) + 1e-9) * r.uniform(0.2, 1)
    cough = layers(*[(at, db, throat(r, 0.15, glide(0.15, (0, 190), (0.15, 120)), UH, 0.7, 0.65, fall(0.15, 0.16,
            0.008)))
                     for at, db in ((0, 0), (0.21, -4))])
    feet = scatter(n, 5, lambda r: layers((0, 0, gravel(r, 0.12, 300)), (0, -6, cloth(r, 0.15))) * r.uniform(0.3, 1), r)
    place = low(in_air(out, 0.8, -2, 0.2), 2300, 1)[: count(n)] * swell(n, 1.1, 0.5)
    return layers((0, -6, place), (1.35, 0, cough), (0, -10, feet), (0, -17, cloth(r, n)), air=(0.6, -15,
            0.25))[: count(2.95)]


@sound(0.42, "somebody whistles the head of the wardens' song and leaves it there")
def whistle(r):
    n = 2.35
    at = ((0, D5), (0.30, 2 * A4), (1.02, 2 * G4), (1.32, 2 * B4), (1.62, 2 * A4), (n, 2 * A4))
    f, power = np.zeros(count(n)), np.zeros(count(n))
    for (a, pitch), (b, _) in zip(at, at[1:]):
        i, k = count(a), count(b)
        own = times(n)[: k - i]
        f[i:k] = pitch * 2 ** (-0.9 * np.exp(-own / 0.022) / 12)
        power[i:k] = np.minimum(1, own / 0.03) * np.minimum(1, (b - a - own) / 0.05) * 0.4 + 0.6
    f *= 2 ** ((0.22 * np.sin(2 * np.pi * 5.4 * times(n)) * np.clip(power, 0, 1) + drift(n, 3, r, 0.10)) / 12)
    power *= curve(n, (0, 0), (0.04, 0.8), (0.6, 1), (1.7, 0.9), (n - 0.05, 0.15), (n, 0))
    breath = moving_band(noise(n, r), f, 0.08)
    return layers((0, 0, (tone(f) + 0.05 * tone(2 * f)) * power), (0, -21, breath * power), air=(0.9, -12, 0.35))


@sound(0.44, "the lantern is blown out")
def lantern_out(r):
    n = 0.42
    lips = band(noise(n, r, 0.5), 350, 3200) * curve(n, (0, 0), (0.05, 0.7), (0.22, 1), (0.30, 0.3), (n, 0))
    return layers(
        (0, 0, lips),
        (0.16, -5, flame(r, 0.22, 700, 0.03)),
        (0.21, -6, thump(r, 150, 80, 0.10, 0.8)),
        (0.34, -19, band(noise(0.7, r), 2500, 6000) * fall(0.7, 0.8, 0.02)),     # the wick smokes
        (0.62, -13, steel(r, 1900, 0.16, -3)),
        air=(0.4, -20),
    )


@sound(0.46, "the lantern is lit: steel, flame, the little door")
def lantern_lit(r):
    return layers(
        (0, -5, steel(r, 2300, 0.06, -1)),
        (0.0, -8, band(noise(0.07, r), 1800, 6000) * fall(0.07, 0.07, 0.003)),
        (0.24, -4, steel(r, 2200, 0.06, -1)),
        (0.24, -7, band(noise(0.07, r), 1800, 6000) * fall(0.07, 0.07, 0.003)),
        (0.27, 0, flame(r, 0.5, 1150, 0.09)),
        (0.28, -5, thump(r, 130, 72, 0.16, 0.7)),
        (0.45, -13, crackle(r, 0.5, 26, fall(0.5, 0.9))),
        (0.86, -6, plate(r, 980, 0.07)),
        (0.865, -9, wood(r, 520, 0.04, 0.3)),
        air=(0.45, -19),
    )
