"""5. Hope, with a coat on. The theme begun on G, where it is warm, then a climb, then all of it in its own key with the
light that the B has over D. The only loud minute of the road, and it is not very loud."""
from score import Score, broken
from music.theme import HOME, WARM

s = Score("road-hope", speed=68, beats=4, bars=30, loop=False, breath=0.03, phrase=4, hold={8: 1.04, 16: 1.07,
        24: 1.06, 30: 1.08},
          room=2.6, accents={0: 0.05, 1: -0.03, 2: 0.02, 3: -0.02}, tail=10)

viola = s.part("viola", 0, pan=-0.25, room=0.45)
cello = s.part("cello", -1, pan=0.15, room=0.42)
flute = s.part("flute", -3, pan=0.30, room=0.60)
horns = s.part("horns", -5, pan=-0.30, room=0.55)
strings = s.part("strings", -6, room=0.45, late=15)
high = s.part("strings", -3, pan=0.05, room=0.50)
oohs = s.part("oohs", -9, room=0.60)
low = s.part("basses", -7, pan=0.10, room=0.25)
harp = s.part("harp", -5, pan=0.38, room=0.50)
drum = s.part("war", -12, room=0.45)

RISE, ROCK = "1:1/2 2:1/2 3:1/2 4:1/2 3:1 -:1", "1:1/2 2:1/2 3:1/2 4:1/2 5:1/2 4:1/2 3:1/2 2:1/2"

# 1: somebody remembers a kitchen
viola.play(1, WARM + " | -:4", (0.42, 0.62, 0.42))
viola.play(5, HOME + " | -:4", (0.45, 0.65, 0.40))
strings.play(1, "D3+G3:4 | E3+G3:2 D3+G3:2 | D3+F3:4 | C3+E3:4 | D3+G3:4 | C3+F3:1 C3+E3:3 | C3+E3:4 | "
             "B2+D3:4", (0.30, 0.45, 0.32))
low.play(1, "G2:4 | C2:2 G2:2 | D2:4 | A2:4 | G2:4 | F2:1 C2:3 | C2:4 | G2:4", (0.35, 0.45, 0.32))
harp.play(4, "-:1 C5:1 E5:2 | -:4 | -:4 | -:4 | -:1 B4:1 D5:1 G5:1", (0.34, 0.38))

# 9: the cello gets up and looks; the flute answers each time it stops
cello.play(9, "E3:1 A3:2 C4:1 | B3:3 G3:1 | A3:2 C4:1 A3:1 | G3:4", (0.48, 0.60, 0.52))
cello.play(13, "F3:1 A3:2 D4:1 | C4:2 B3:1 A3:1 | C4:1 D4:1 F4:2 | E4:1 D4:3", (0.55, 0.78, 0.70))
flute.play(10, "-:2 B4:1 D5:1 | C5:3 -:1 | -:1 E5:1 D5:1 C5:1 | A4:3 -:1", (0.38, 0.52, 0.42))
flute.play(14, "-:2 E5:1 D5:1 | C5:2 A4:2 | B4:4", (0.45, 0.62, 0.55))
strings.play(9, "A3+C4:4 | G3+B3:4 | A3+C4:4 | G3+C4:4 | A3+D4:4 | A3+E4:4 | A3+C4+F4:4 | G3+B3+D4:4",
             (0.35, 0.62))
low.play(9, "A2:4 | E2:4 | F2:4 | C2:4 | D2:4 | A2:4 | F2:4 | G2:4", (0.40, 0.58))
Am, Em, F, C, Dm, G = ("A2 E3 A3 C4 E4", "E3 B3 E4 G4 B4", "F3 C4 F4 A4 C5", "C3 G3 C4 E4 G4", "D3 A3 D4 F4 A4",
                       "G2 D3 G3 B3 D4")
harp.play(9, [broken(c, RISE) for c in (Am, Em, F, C)] + [broken(c, ROCK) for c in (Dm, Am, F, G)], (0.36, 0.55))

# 17: the lantern is lifted, and this time everybody looks up
high.play(17, "D4+D5:1 A4+A5:3 | G4+G5:1 B4+B5:1 A4+A5:2 | F4+F5:1 E4+E5:3 | -:4", (0.66, 0.82, 0.60))
high.play(21, "D4+D5:1 A4+A5:3 | C5+C6:1 B4+B5:1 G4+G5:2 | E4+E5:1 D4+D5:3 | -:4", (0.70, 0.88, 0.50))
horns.play(17, "-:1 F3:1 A3:1 D4:1 | D4:3 B3:1 | A3:2 C4:2 | E4:2 D4:1 C4:1 | -:1 F3:1 A3:1 F4:1 | E4:2 D4:2 | "
           "B3:2 G3:2 | A3:4", (0.55, 0.78, 0.50))
cello.play(19, "-:2 E3:2 | A3:2 G3:1 E3:1 | F3:4 | G3:4 | -:2 B3:1 G3:1 | F3:1 E3:1 D3:2", (0.55, 0.70, 0.45))
strings.play(17, "F3+A3+D4:4 | G3+B3+D4:4 | A3+C4:4 | E3+A3+C4:4 | F3+A3+D4:4 | E3+G3+C4:4 | D3+G3+B3:4 | "
             "D3+A3:4", (0.58, 0.70, 0.42))
oohs.play(17, "A3+D4:4 | B3+D4:4 | A3+C4:4 | C4+E4:4 | A3+D4:4 | C4+E4:4 | B3+D4:4 | A3+D4:4", (0.50, 0.70, 0.40))
low.play(17, "D2:4 | G2:4 | A2:8 | D2:4 | C2:4 | G2:4 | D2:4", (0.58, 0.68, 0.42))
harp.play(17, [broken(c, ROCK) for c in (Dm, G, Am, Am, Dm, C, G)] + ["D3+A3+D4:4"], (0.52, 0.60, 0.40))
drum.play(17, "C2:4 | -:3 C2:1 | C2:4 | -:2 C2:1 C2:1 | C2:4 | -:3 C2:1 | C2:4", (0.45, 0.55, 0.35))

# 25: it goes down again, as lanterns do. It was there.
viola.play(25, "D4:1 A4:3 | G4:1 B4:1 A4:2 | -:4 | F4:1 E4:3 | D4:6", (0.52, 0.55, 0.30), check=False)
flute.play(27, "-:1 A4:1 B4:1 C5:1 | A4:4", (0.40, 0.32))
strings.play(25, "D3+F3:4 | D3+G3:4 | C3+E3+A3:4 | A2+C3+A3:4 | D3+A3:12", (0.38, 0.40, 0.22), check=False)
low.play(25, "D2:4 | G2:4 | A2:8 | D2:10", (0.40, 0.25), check=False)
harp.play(25, "-:4 | -:2 D5:1 G5:1 | -:4 | -:2 C5:1 A4:1 | -:4 | -:1 A4:1 D5:2", (0.38, 0.26))
