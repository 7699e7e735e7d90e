"""What is between the movements: wind that never quite stops, and a note or two, so far apart that nobody counts."""
from score import Score


def air(name, low, high, notes="", player="harp", pan=0.35):
    """Twelve seconds of wind that leans first to one pitch, then to the other, with single notes in it."""
    s = Score(f"road-air-{name}", speed=60, beats=4, bars=4, loop=False, breath=0, room=2.8, tail=8)
    s.part("breeze", -14, pan=-0.25, room=0.50).play(1, f"{low}:13", 0.9, check=False)
    s.part("breeze", -15, pan=0.35, room=0.50).play(1, f"-:4 {high}:14", 0.9, check=False)
    if notes:
        s.part(player, -10, pan=pan, room=0.75, near=0.6).play(1, notes, (0.36, 0.28), check=False)
    return s


halt = air("halt", "D4", "A4", "-:7 E5:4 | B4:4")
awake = air("awake", "E4", "A4", "-:6 A4:1 D5:4")
far = air("far", "G4", "D4")
door = air("door", "A4", "G4", "-:7 D4:4", "bell", -0.40)
morning = air("morning", "D4", "A4", "-:6 D5:1 A5:4")
evening = air("evening", "A4", "D4", "-:7 E5:2 A4:5")
