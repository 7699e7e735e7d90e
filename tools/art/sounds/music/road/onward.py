"""6. On. The company has the villages' dance on its lips; the cello puts their own song under it. Then everybody, and
then the road, which does not end."""
from score import Score, raised
from music.road.walking import (ACCENTS, C, D5, F, FILL, FOOT, FOOT2, HUSH, LEAN, OPEN, ROAD, STEP, TURN, Am, Dm, Em, G,
                                walk)
from music.theme import ANSWER68, CALL68, DANCE, DANCE2

s = Score("road-onward", speed=240, beats=6, bars=56, loop=False, breath=0.012, phrase=8, hold={28: 1.02, 44: 1.02,
        56: 1.05},
          room=1.7, accents=ACCENTS, tail=10)

song = s.part("lute", 0, pan=0.22, room=0.30)
lute = s.part("lute", -5, pan=-0.30, room=0.25, late=4)
drum = s.part("frame", -7, pan=0.05, room=0.22, late=-3)
cello = s.part("cello", -2, pan=-0.12, room=0.35)
low = s.part("basses", -8, pan=0.10, room=0.20, late=8)
strings = s.part("strings", -10, room=0.45)
flute = s.part("flute", -5, pan=0.30, room=0.55)

SONG = [Dm, G, Am, Am, Dm, C, G, Dm]

# 1: feet first
walk(lute, 1, [D5, D5, D5, Am], [OPEN, LEAN], (0.36, 0.45))
drum.play(1, [HUSH, FOOT2, FOOT, FOOT2], (0.28, 0.46))
low.play(1, "D2:18 | A2:6", (0.30, 0.42))

# 5: who is whistling that?
flute.play(5, DANCE, (0.42, 0.58, 0.45))
walk(lute, 5, SONG, [LEAN, STEP, OPEN, STEP], (0.42, 0.50, 0.42))
drum.play(5, [FOOT, FOOT2, FOOT, FOOT2, FOOT, FOOT2, FOOT, ROAD], 0.46)
low.play(5, "D2:6 | G2:6 | A2:12 | D2:6 | C2:6 | G2:6 | D2:6", (0.40, 0.50, 0.40))

# 13: the lute has it too, and underneath goes the song it was made for
song.play(13, DANCE, (0.55, 0.68, 0.52))
cello.play(13, raised(CALL68, -12) + " | -:6 | " + raised(ANSWER68, -12) + " | -:6", (0.55, 0.75, 0.50))
walk(lute, 13, SONG, [OPEN, LEAN], (0.42, 0.48, 0.42))
drum.play(13, [ROAD, FOOT, ROAD, FOOT2, ROAD, ROAD, FOOT, FILL], 0.50)
low.play(13, "D2:6 | G2:6 | A2:12 | D2:6 | C2:6 | G2:6 | D2:6", (0.45, 0.55, 0.42))

# 21: the second strain; the cello takes the long steps
song.play(21, DANCE2, (0.55, 0.72, 0.50))
cello.play(21, "A3:6 | G3:6 | F3:3 A3:3 | E3:6 | F3:3 A3:3 | B3:6 | C4:3 B3:3 | A3:6", (0.48, 0.65, 0.45))
flute.play(24, "-:3 C5:1 B4:1 A4:1 | A4:3 C5:3 | B4:6 | -:6", (0.40, 0.50, 0.38))
walk(lute, 21, [F, G, Dm, Am, F, G, Am, Dm], [STEP, TURN, STEP, LEAN], (0.44, 0.52, 0.40))
drum.play(21, [ROAD, FOOT, ROAD, FOOT2, ROAD, FOOT, ROAD, HUSH], (0.52, 0.52, 0.38))
low.play(21, "F2:6 | G2:6 | D2:6 | A2:6 | F2:6 | G2:6 | A2:6 | D2:6", (0.45, 0.55, 0.40))
strings.play(21, "F3+A3+C4:6 | D3+G3+B3:6 | F3+A3+D4:6 | E3+A3+C4:6 | F3+A3+C4:6 | D3+G3+B3:6 | E3+A3:6 | "
             "D3+F3+A3:6", (0.35, 0.48, 0.30))

# 29: the head of the theme, climbing
song.play(29, "D4:2 A4:4 | G4:3 A4:3 | E4:2 B4:4 | A4:3 B4:3 | F4:2 C5:4 | B4:3 C5:3 | A4:2 D5:4 | "
          "C5:2 B4:2 A4:2", (0.50, 0.62, 0.80))
walk(lute, 29, [Dm, Dm, Em, Em, F, F, G, Am], [STEP, TURN], (0.42, 0.62))
drum.play(29, [FOOT2, FOOT, FOOT, ROAD, ROAD, ROAD, ROAD, FILL], (0.42, 0.65))
low.play(29, "D2:12 | E2:12 | F2:12 | G2:6 | A2:6", (0.40, 0.62))
strings.play(33, "F3+A3:12 | G3+B3+D4:6 | A3+C4+E4:6", (0.35, 0.60))

# 37: everyone, but as a company sings on the march, not as an army shouts
cello.play(37, raised(CALL68, -12) + " | -:6", (0.65, 0.80, 0.60))
song.play(37, "D4+A4:3 D5:3 | B4:3 D5:2 B4:1 | C5:3 A4:2 E4:1 | "
          "-:1 E4:1 A4:1 C5:1 B4:1 A4:1", (0.60, 0.65, 0.60), roll=0.02)
cello.play(41, raised(ANSWER68, -12) + " | -:6", (0.65, 0.85, 0.55))
song.play(41, "F4+A4:3 D5:3 | E5:2 D5:1 C5:3 | B4:2 G4:4 | "
          "-:1 A3:1 D4:1 F4:1 E4:1 D4:1", (0.65, 0.68, 0.50), roll=0.02)
walk(lute, 37, SONG, [STEP, TURN, STEP, STEP], (0.55, 0.58, 0.48))
drum.play(37, [ROAD, ROAD, ROAD, FILL, ROAD, ROAD, ROAD, FOOT], (0.62, 0.62, 0.52))
low.play(37, "D2:6 | D2:6 | A2:12 | D2:6 | C2:6 | G2:6 | D2:6", (0.60, 0.62, 0.50))
strings.play(37, "F3+A3+D4:6 | D3+G3+B3:6 | A3+C4:2 A3+C4+E4:10 | F3+A3+D4:6 | E3+G3+C4:6 | D3+G3+B3:6 | "
             "D3+A3:6", (0.50, 0.62, 0.40))

# 45: the road goes on; the dance is only a few notes by now
song.play(45, "-:3 D4:2 A4:1 | -:6 | -:3 G4:1 B4:1 A4:1 | -:6 | -:6 | -:4 F4:2 | E4:6 | -:6 | "
          "-:3 A4:2 F4:1 | D4:6 | -:6 | -:6", (0.45, 0.36, 0.30, 0.28))
walk(lute, 45, [D5, D5, G, D5, D5, C, Am, D5, D5, D5, D5], [OPEN, LEAN], (0.45, 0.36, 0.28))
drum.play(45, [FOOT, FOOT2, FOOT, FOOT2, FOOT, FOOT2, HUSH, HUSH, "-:6", HUSH], (0.48, 0.22))
low.play(45, "D2:12 | G2:6 | D2:12 | C2:6 | A2:6 | D2:24", (0.45, 0.28, 0.22), check=False)
lute.play(56, "D3+A3:6", 0.28, roll=0.05)
