"""1. Out of the gate, in the last light. A lute and a hand drum that keep walking; low strings carry the weight."""
from score import Score, raised
from music.road.walking import (ACCENTS, C, D5, F, FILL, FOOT, FOOT2, HUSH, LEAN, OPEN, ROAD, STEP, TURN, Am, Dm, G,
                                walk)
from music.theme import ANSWER68, CALL68, FAR68

s = Score("road-out", speed=236, beats=6, bars=50, loop=False, breath=0.012, phrase=8,
          hold={24: 1.02, 40: 1.02, 48: 1.03, 50: 1.06}, room=1.7, accents=ACCENTS, tail=10)

song = s.part("lute", 0, pan=0.22, room=0.30)
lute = s.part("lute", -5, pan=-0.30, room=0.25, late=4)
drum = s.part("frame", -7, pan=0.05, room=0.22, late=-3)
cello = s.part("cello", -2, pan=-0.12, room=0.35)
low = s.part("basses", -8, pan=0.10, room=0.20, late=8)
strings = s.part("strings", -10, room=0.45)
flute = s.part("flute", -5, pan=0.30, room=0.60)
viola = s.part("viola", -6, pan=-0.35, room=0.45)

# 1: on the road
walk(lute, 1, [D5, D5, C, D5, D5, D5, G, Am], [OPEN, LEAN], (0.42, 0.50))
drum.play(1, [HUSH, HUSH, FOOT2, HUSH, FOOT, FOOT2, FOOT, FOOT2], (0.30, 0.50))
low.play(1, "D2:24 | D2:12 | G2:6 | A2:6", (0.30, 0.45))

# 9: the theme, plainly
song.play(9, CALL68 + " | -:3 E4:1 C4:1 A3:1", (0.55, 0.70, 0.50))
song.play(13, ANSWER68 + " | -:4 A3:2", (0.55, 0.75, 0.50))
walk(lute, 9, [Dm, G, Am, Am, Dm, C, G, Dm], [LEAN, STEP, OPEN, STEP], (0.42, 0.50, 0.42))
drum.play(9, [FOOT, FOOT2, FOOT, FOOT2, FOOT, FOOT2, FOOT, ROAD], 0.48)
low.play(9, "D2:6 | D2:6 | A2:12 | D2:6 | C2:6 | G2:6 | D2:6", (0.40, 0.50, 0.40))

# 17: the cello looks further
cello.play(17, raised(FAR68, -12), (0.50, 0.72, 0.55))
cello.play(21, "D4:3 C4:1 A3:2 | B3:4 D4:2 | E4:2 D4:4 | -:6", (0.55, 0.75, 0.45))
walk(lute, 17, [F, G, Dm, Am, F, G, Am, Dm], [STEP, TURN, STEP, LEAN], (0.42, 0.55, 0.42))
drum.play(17, [ROAD, FOOT, ROAD, FOOT2, ROAD, FOOT, ROAD, FILL], 0.50)
low.play(17, "F2:6 | G2:6 | F2:6 | A2:6 | F2:6 | G2:6 | A2:6 | D2:6", (0.45, 0.55, 0.45))

# 25: the theme again, the way a player who has walked with it for years would play it
song.play(25, "D4:1 E4:1 A4:4 | G4:1 A4:1 B4:1 A4:2 G4:1 | F4:1 G4:1 E4:4 | "
          "-:1 A3:1 C4:1 E4:1 D4:1 C4:1", (0.55, 0.75, 0.50))
song.play(29, "D4:1 F4:1 A4:3 B4:1 | C5:2 B4:1 G4:2 F4:1 | E4:1 F4:1 D4:4 | -:6", (0.60, 0.80, 0.45))
cello.play(28, "E3:2 C3:4", 0.40)
cello.play(31, "-:3 G3:1 F3:1 E3:1 | D3:6", (0.50, 0.40))
walk(lute, 25, [Dm, G, Am, Am, Dm, C, G, D5], [STEP, STEP, OPEN, LEAN], (0.45, 0.52, 0.38))
drum.play(25, [ROAD, FOOT, ROAD, FOOT2, ROAD, ROAD, FOOT, HUSH], (0.52, 0.52, 0.38))
low.play(25, "D2:6 | D2:6 | A2:12 | D2:6 | C2:6 | G2:6 | D2:6", (0.45, 0.55, 0.35))
strings.play(25, "D3+A3:12 E3+A3+C4:12 F3+A3+D4:6 E3+G3+C4:6 D3+G3+B3:6 D3+A3:9", (0.30, 0.50, 0.25), check=False)

# 33: the tail of the column has a song too; a viola walks beside it
song.play(33, "A4:2 C5:1 A4:2 G4:1 | B4:3 G4:3 | A4:2 F4:1 E4:2 D4:1 | E4:6", (0.50, 0.62, 0.45))
song.play(37, "F4:2 A4:1 C5:2 B4:1 | C5:2 G4:1 E4:3 | D4:2 B3:1 D4:2 E4:1 | D4:6", (0.52, 0.62, 0.38))
viola.play(33, "-:3 F4:3 | D4:6 | -:3 A3:3 | C4:6 | -:3 A4:3 | G4:6 | G4:3 B4:3 | A4:6", (0.40, 0.58, 0.35))
walk(lute, 33, [F, G, D5, Am, F, C, G, D5], [TURN, STEP, LEAN, OPEN], (0.42, 0.50, 0.36))
drum.play(33, [FOOT, FOOT2, FOOT, FOOT2, FOOT, FOOT2, FOOT2, HUSH], (0.46, 0.46, 0.32))
low.play(33, "F2:6 | G2:6 | D2:6 | A2:6 | F2:6 | C2:6 | G2:6 | D2:6", (0.42, 0.50, 0.35))

# 41: they halt and listen
lute.play(41, "D3+A3+E4:6 | -:6 | C3+G3+D4:6 | -:3 E4:1 D4:2 | D3+A3+F4:6 | -:6 | G2+D3+B3:6 | "
          "A2+E3:6", (0.38, 0.30), roll=0.05)
flute.play(42, "-:4 D4:2 | G4:1/4 A4:35/4 -:3 | G4:2 B4:1 A4:9", (0.35, 0.55, 0.35), check=False)
strings.play(41, "D3+A3:12 C3+G3+D4:12 D3+F3+A3:12 G3+D4:6 E3+A3:14", (0.35, 0.45, 0.25), check=False)
drum.play(43, [HUSH, "-:6", HUSH, "-:6", HUSH, "-:6", "C2:6"], (0.25, 0.30))
