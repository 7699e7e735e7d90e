// Stairs: the foot of the last tower's stairwell, drawn from the march strip, so that a story goes on where it was.
const P = require('../lib/paths.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const Layer = require('../lib/layer.js');
const Battle = require('../lib/battle.js');
const strip = require('../strips/beacon-stairs.js');
const { LEFT, RIGHT } = Battle;
const SCALE = 1.6;
const FLOOR = 550;
const FIRST_STEP = 250;

// The strip's floor lies at 319, its first step at 610.
const wall = layer => {
    const { left, top, width, height } = layer.box;
    return {
        name: layer.name,
        file: `../beacon-stairs/${layer.name}.svg`,
        at: [FIRST_STEP + (left - 610) * SCALE, FLOOR + (top - 319) * SCALE].map(Math.round),
        size: [width * SCALE, height * SCALE].map(Math.round),
        parallax: layer.parallax,
        repeat: false,
    };
};
function ground() {
    const ground = Battle.ground(['#263140', '#1e2835', '#171f2b', '#0d141e'], { swells: [] });
    return Battle.paving(ground, 5, { from: 552 }).fill(P.box(LEFT, 543, 980, 9), '#131b27');
}
function foreground() {
    const front = new Layer('foreground');
    const kerb = P.polygon('-130,990 -130,930 150,930 156,936 420,934 428,928 690,928 698,934 850,932 850,990');
    const lanterns = [[40, 934, 3.2, 84], [108, 936, 2.8, -6], [640, 934, 3, -80]].map(([x, y, size, turn]) =>
        P.turn(B.deadLantern(x, y - 18.5 * size, size), turn, x, y - 7 * size),
    );
    const all = P.join(kerb, lanterns);
    return front.fill(all, C.front).fill(P.facing(all, 0, -1.5), '#35465e', 0.7);
}
module.exports = {
    frame: { ...Battle.frame, pan: 0 }, // the way up lies behind the enemy
    use: 'battle ground: foot of the stairs inside the last tower, a cold lantern on each step',
    layers: () => [...strip.layers().slice(0, 4).map(wall), ground(), foreground()],
};
