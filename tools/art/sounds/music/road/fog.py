"""2. Fog. Five to a bar, so that one foot always comes too late. The theme's head is turned down instead of up. No
sharps or flats: what is wrong here are F against B and E against F, which have been in the mode all the time."""
from score import Score, raised
from music.theme import LOWERED

s = Score("road-fog", speed=74, beats=5, bars=18, loop=False, breath=0.02, phrase=4, hold={16: 1.05, 18: 1.08},
          room=2.4,
          accents={0: 0.07, 3: 0.03, 1: -0.04, 4: -0.04}, tail=10)

cello = s.part("cello", 0, pan=-0.18, room=0.45)
viola = s.part("viola", -4, pan=0.28, room=0.55)
pizz = s.part("pizz", -5, pan=0.10, room=0.35)
drum = s.part("frame", -10, pan=-0.05, room=0.40)
strings = s.part("strings", -9, room=0.55)
low = s.part("basses", -9, pan=0.10, room=0.30)
harp = s.part("harp", -12, pan=-0.40, room=0.75)
wheel = s.part("wheel", -13, pan=-0.10, room=0.40)
wind = s.part("breeze", -9, pan=0.30, room=0.50)

LIMP, LATE, LOST = "D3:1 -:1 A2:1 -:2", "D3:1 -:1 A2:1 F3:1 E3:1", "D3:1 E3:1 F3:1 -:1 B2:1"
TREAD, ODD = "C2:3 E2:2", "C2:2 -:1 C2:1 D2:1"

# 1: steps, and something that is nearly their echo
wheel.play(1, "D3:46", 0.5, check=False)
wind.play(1, "D4:20 -:14 E4:18 -:12 D4:26", (0.7, 1.0, 0.7), check=False)
pizz.play(1, [LIMP, LIMP, LATE, LIMP], (0.38, 0.48))
drum.play(2, [TREAD, TREAD, ODD], (0.30, 0.40))
harp.play(2, "-:3 B4:2 | -:5 | -:1 E5:4", (0.30, 0.36))

# 5: the lantern is lowered
cello.play(5, raised(LOWERED, -12, {}) + " | -:5", (0.45, 0.65, 0.45))
pizz.play(5, [LIMP, LATE, LIMP, LOST], (0.42, 0.50))
drum.play(5, [TREAD, ODD, TREAD, ODD], 0.38)
harp.play(8, "-:1 F5:1 B4:3", (0.36, 0.30))

# 9: the viola asks the same higher up, the bass sinks away under it
viola.play(9, "A4:2 D4:3 | E4:1 C4:1 D4:3 | F4:2 G4:3 | F4:1 E4:4", (0.45, 0.72, 0.42))
low.play(9, "D2:5 | C2:5 | B1:5 | A1:5", (0.42, 0.55, 0.40))
strings.play(9, "F3+A3:5 | E3+G3:5 | D3+F3:5 | C3+E3:5", (0.35, 0.50, 0.32))
pizz.play(9, ["D3:1 -:1 A2:1 F3:1 E3:1", "C3:1 -:1 G2:1 E3:1 D3:1", "B2:1 -:1 F3:1 D3:1 B2:1", "A2:1 -:1 E3:1 -:2"],
          (0.45, 0.55, 0.40))
drum.play(9, [TREAD, ODD, ODD, "C2:5"], (0.40, 0.48, 0.34))

# 13: for a moment the theme itself, coming down a stair; the viola is a step behind
cello.play(13, "D4:2 A3:3 | C4:1 B3:1 A3:3 | F3:2 E3:3 | D3:5", (0.55, 0.60, 0.32))
viola.play(14, "D5:2 A4:3 | -:1 F4:1 E4:3 | -:3 A4:2 | D4:7", (0.45, 0.48, 0.25), check=False)
wheel.play(12.6, "D3+A3:26", 0.45, check=False)
pizz.play(13, [LIMP, "-:5", LIMP, "-:5", "D3:5"], (0.42, 0.28))
drum.play(14, ["C2:5", "-:5", "-:3 C2:2", "-:5"], (0.32, 0.25))
low.play(13, "D2:5 | F2:5 | A1:5 | D2:10", (0.42, 0.25), check=False)

# 17: nobody; a drop falls
harp.play(17, "-:2 E5:1 B4:2 | -:3 A4:2", (0.34, 0.24))
