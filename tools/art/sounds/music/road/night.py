"""3. Lying awake. Nearly nothing: wind, a string, a note that the next one answers when it has thought about it. The
theme is there, so slow that one only notices it when it is over."""
from score import Score

s = Score("road-night", speed=54, beats=4, bars=16, loop=False, breath=0.03, phrase=4, hold={8: 1.05, 16: 1.10},
          room=3.0,
          tail=12)

reed = s.part("reed", 0, pan=-0.10, room=0.60)
harp = s.part("harp", -7, pan=0.35, room=0.70)
strings = s.part("strings", -8, room=0.55, late=25)
low = s.part("basses", -9, pan=0.10, room=0.30)
bell = s.part("bell", -8, pan=-0.45, room=0.90, near=0.25)
wind = s.part("breeze", -5, pan=-0.25, room=0.50)
other = s.part("breeze", -8, pan=0.45, room=0.50)

# each rises while the other one falls
wind.play(1, "A4:15 D4:14 A4:16 G4:23", (0.9, 0.6, 0.7, 0.9), check=False)
other.play(2.5, "E5:14 D5:15 B4:16 A4:20", (0.7, 0.6, 0.8), check=False)

harp.play(1, "-:2 D5:2 | -:4 | -:1 A4:1 E5:2 | -:4", (0.36, 0.42))
low.play(2, "D2:12", 0.35, check=False)

# 5: the call, each note as long as a thought
reed.play(5, "D4:2 A4:5 -:1 | G4:2 B4:2 | A4:4", (0.38, 0.62, 0.42), check=False)
strings.play(5, "D3+A3:8 D3+G3:4 D3+A3:6", (0.30, 0.42, 0.25), check=False)
harp.play(8, "-:2 F5:1 E5:1 | -:4", (0.34, 0.28))
bell.play(9, "D4:4", 0.40)

# 10: it settles, and is not answered
reed.play(10, "F4:2 E4:6 | -:4", (0.45, 0.34), check=False)
strings.play(10, "A2+C4:2 A2+E3+C4:8", (0.35, 0.25), check=False)
low.play(10, "A1:10", 0.32, check=False)
harp.play(12, "-:1 C5:1 B4:1 G4:1 | -:4 | -:2 E5:1 D5:1 | -:4", (0.38, 0.34, 0.26))
strings.play(13, "G3+D4:5 D3+A3:9", (0.30, 0.22), check=False)
low.play(13, "G1:5 D2:9", (0.34, 0.25), check=False)
