"""How the company walks, six to a bar: chords, what the lute makes of them, and the hand drum's steps."""
from score import broken

Dm, G, C, Am, F, Em = "D3 A3 D4 F4", "D3 B3 D4 G4", "C3 G3 C4 E4", "A2 E3 A3 C4", "F3 C4 F4 A4", "E3 B3 E4 G4"
D5 = "D3 A3 D4 E4"                                        # no third: neither light nor dark
STEP, LEAN, OPEN, TURN = "1 3 2 4 2 3", "1 - 3 4:2 2", "1 - 2 3 - 2", "1 2 3 4 3 2"

# Drum: C thumb, D finger at the rim, E the flat of the hand brushing.
FOOT = "C2:2 D2:1 C2:1 -:1 D2:1"
FOOT2 = "C2:2 D2:1 -:1 D2:1 D2:1"
ROAD = "C2:2 D2:1 C2:1 D2:1 D2:1"
HUSH = "C2:3 E2:3"
FILL = "C2:1 D2:1 D2:1 C2:1 C2:1! D2:1"

ACCENTS = {0: 0.10, 1: -0.07, 2: -0.02, 3: 0.04, 4: -0.07, 5: -0.01}


def walk(lute, bar, chords, figures, loud):
    """The walking lute: one chord and one figure a bar, both going round."""
    lute.play(bar, [broken(c, figures[i % len(figures)]) for i, c in enumerate(chords)], loud)
