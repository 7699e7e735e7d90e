"""4. A village dances, a valley away. The wind brings the drum first, then the fiddle. Near the listener only a cello,
and what it hums to the dance is the wardens' song: the two belong together. Then somebody over there shuts the door."""
from score import Score, broken, raised
from music.road.walking import ACCENTS, C, F, Am, Dm, G
from music.theme import ANSWER68, CALL68, DANCE, DANCE2

s = Score("road-dance", speed=262, beats=6, bars=44, loop=False, breath=0.010, phrase=8, room=2.6, accents=ACCENTS,
          tail=12)

# over there
fiddle = s.part("fiddle", -6, pan=0.42, room=0.85, near=0.12)
whistle = s.part("flute", -9, pan=0.52, room=0.85, near=0.12)
lute = s.part("lute", -10, pan=0.36, room=0.80, near=0.12)
drum = s.part("frame", -12, pan=0.46, room=0.80, near=0.15)
# here
cello = s.part("cello", -3.5, pan=-0.22, room=0.45)
strings = s.part("strings", -9, pan=-0.10, room=0.50, late=20)
low = s.part("basses", -10, room=0.25)
harp = s.part("harp", -8, pan=-0.35, room=0.60)
wind = s.part("breeze", -10, pan=0.10, room=0.50)

JIG, JIG2 = "C2:2 D2:1 C2:2 D2:1", "C2:1 D2:1 D2:1 C2:2 D2:1"
SONG = [Dm, G, Am, Am, Dm, C, G, Dm]


def strum(bar, chords, loud):
    lute.play(bar, [broken(c, "1 - 3 2 - 4") for c in chords], loud)


wind.play(1, "A4:40 -:30 D5:48 -:60 A4:70", (0.9, 0.5, 0.9), check=False)

# 1: is that a drum?
drum.play(1, ["-:6", JIG, JIG, JIG2], (0.20, 0.45))

# 5: it is, and a fiddle
fiddle.play(5, DANCE, (0.45, 0.60, 0.55))
drum.play(5, [JIG, JIG, JIG, JIG2] * 2, 0.48)
strum(9, SONG[4:], (0.35, 0.45))
harp.play(8, "-:3 E4:3 | -:6 | -:6 | -:6 | D4+A4:6", (0.30, 0.34), roll=0.05)

# 13: the second strain, and a whistle with it; here somebody lifts the head
fiddle.play(13, DANCE2, (0.55, 0.68, 0.58))
whistle.play(13, DANCE2, (0.45, 0.60, 0.50))
drum.play(13, [JIG, JIG2] * 4, 0.52)
strum(13, [F, G, Dm, Am, F, G, Am, Dm], 0.48)
cello.play(13, "A3:6 | G3:6 | F3:6 | E3:6 | F3:3 A3:3 | B3:6 | C4:3 B3:3 | A3:6", (0.35, 0.58, 0.42))
strings.play(15, "D3+A3:6 | A2+E3:6 | C3+F3:6 | D3+G3:6 | E3+A3:6 | D3+A3:6", (0.28, 0.42, 0.30))

# 21: the wardens' song under it
fiddle.play(21, DANCE, (0.60, 0.66, 0.58))
whistle.play(25, " | ".join(DANCE.split(" | ")[4:]), 0.52)
drum.play(21, [JIG, JIG2] * 4, 0.52)
strum(21, SONG, 0.48)
cello.play(21, raised(CALL68, -12) + " | -:6 | " + raised(ANSWER68, -12) + " | -:6", (0.55, 0.75, 0.50))
low.play(21, "D2:6 | G2:6 | A2:12 | D2:6 | C2:6 | G2:6 | D2:6", (0.40, 0.52, 0.36))
strings.play(21, "D3+F3:6 | D3+G3:6 | C3+F3:2 C3+E3:10 | D3+F3:6 | E3+G3:6 | D3+G3:6 | D3+A3:6", (0.35, 0.48, 0.32))

# 29: the second strain once more, as far as it gets
fiddle.play(29, " | ".join(DANCE2.split(" | ")[:5]) + " | D5:2 C5:1 B4:1'", (0.58, 0.62, 0.48), check=False)
drum.play(29, [JIG, JIG2, JIG, JIG2, JIG, "C2:2 D2:1 C2:1"], (0.52, 0.40), check=False)
strum(29, [F, G, Dm, Am, F], (0.46, 0.36))
cello.play(29, "F3:6 | D3:6 | A3:3 F3:3 | E3:6 | -:6 | -:6 | B3:3 A3:3 | G3:6 | A3:12", (0.48, 0.40, 0.50, 0.28),
           check=False)
strings.play(30, "B2+D3:6 | D3+F3:6 | C3+E3:6 | -:12 D3+G3:12 D3+A3:16", (0.34, 0.25), check=False)
low.play(35, "G2:12 D2:18", (0.36, 0.24), check=False)

# 37: dark again. One of the company has kept the last notes.
harp.play(37, "-:3 D5:2 C5:1 | B4:6 | -:6 | -:3 A4:2 F4:1 | D4:6 | -:6 | -:3 A4:3 | -:6", (0.36, 0.26))
