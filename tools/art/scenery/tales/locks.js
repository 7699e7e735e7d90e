// Four locks. Whoever looks first pays less: what opens them can be seen from the road.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const { thing, shadow } = require('../lib/roadside.js');
const { WOOD, OLD_WOOD, STONE, IRON, INK, ROPE, solid, tufts, writing } = require('./kit.js');

const BRASS = ['#e3ad58', '#7d5a34'];
const keyhole = (x, y, size = 1) => P.join(P.ellipse(x, y - 1.4 * size, 1.7 * size), P.polygon(`${x - 0.7 * size},${y - size} ${x + 0.7 * size},${y - size} ${x + 1.5 * size},${y + 3.4 * size} ${x - 1.5 * size},${y + 3.4 * size}`));
const mirrored = path => P.transform(path, [-1, 0, 0, 1, 0, 0]); // what is to be read: the game turns the thing round

// Courses of stones inside `wall`.
function masonry(layer, wall, seed, colours, opacity = 0.6) {
    const chance = P.random(seed);
    const { left, top, right, bottom } = P.bounds(wall);
    let stones = '';
    for (let y = bottom - 13, row = 0; y > top - 13; y -= 13, row++)
        for (let x = left - chance.between(0, 20); x < right;) {
            const width = chance.between(20, 34);
            if (chance() < 0.6) stones += P.polygon(`1,2.4 2.6,1 ${width - 2.6},1 ${width - 1},2.6 ${width - 1.4},10.6 ${width - 3},12 2.4,12 1,10.4`, x, y);
            x += width;
        }
    return layer.fill(P.clip(stones, wall), layer.along(right, 0, left, 0, ...colours), opacity);
}
const planks = (shape, from, step, count) => P.clip(Array.from({ length: count }, (_, i) => P.box(from + i * step, -300, 1.3, 400)).join(''), shape);

// ---------------------------------------------------------------- three keys
const key = (x, y, size, turn) => {
    const whole = P.join(P.cut(P.ellipse(0, 6, 6.4), P.ellipse(0, 6, 3.4)), P.box(-1.5, 11, 3, 22), P.box(0, 25, 6.4, 2.8), P.box(0, 30, 7.6, 3));
    return P.turn(P.transform(whole, [size, 0, 0, size, x, y]), turn, x, y);
};

// The rusty key and the chest have the same dust. The shining one belongs next door, and the warm one to the boots.
function guardroom() {
    const layer = thing('guardroom', 352, 170, 160, 'wall of a guardroom: a chest under dust, three keys, a clean door, and a curtain with boots');
    shadow(layer, 0, 2, 168, 5);
    const wall = P.polygon('-168,3 -166,-116 -146,-118 -144,-134 -112,-132 -108,-146 -40,-147 -36,-141 34,-142 38,-150 104,-149 108,-134 138,-133 140,-117 170,-115 173,3');
    solid(layer, wall, ['#4a5158', '#222c38'], { warm: 0.6, width: 1.3 });
    masonry(layer, wall, 5, ['#5f6263', '#2c3947'], 0.55);
    // somebody's curtain, somebody's boots
    layer.fill(P.box(-157, -111, 58, 108), '#0e131b');
    const boots = [-140, -121].map((x, i) => P.transform(P.smooth('-5,-17! 4,-17! 4.4,-8 11,-5 12.6,0! -5.6,0! -5,-7'), [i ? 1.15 : -1.15, 0, 0, 1.15, x, 2]));
    solid(layer, P.join(boots), ['#a0734a', '#4c3a30'], { warm: 0.9, width: 1.1 });
    const curtain = P.smooth('-158,-110! -98,-110! -99,-60 -97,-15! -104,-12 -111,-15 -119,-11 -127,-14 -136,-11 -145,-14 -153,-11 -159,-14! -157,-60');
    solid(layer, curtain, ['#7f3d48', '#3a2430'], { warm: 0.6 });
    layer.fill(P.clip([-148, -137, -124, -112, -104].map((x, i) => N.tapered([[x, -110], [x + 2, -60], [x - 1 + (i % 2) * 3, -8]], 1.4, 3, 4.4)).join(''), curtain), '#2c1a26', 0.7);
    layer.fill(P.box(-163, -113, 70, 3.4, 1), '#8a6a4a');
    // the cleanest door of the whole road
    const door = P.polygon('-76,2 -76,-104 -26,-104 -26,2');
    layer.fill(P.polygon('-82,2 -82,-111 -20,-111 -20,2'), '#2b2a2e');
    solid(layer, door, ['#a98a66', '#5a4d44'], { warm: 0.9 });
    layer.fill(planks(door, -64, 12.4, 3), '#4a3b33', 0.8).fill(P.box(-74, -88, 46, 4) + P.box(-74, -20, 46, 4), '#4f4037', 0.7);
    layer.fill(P.smooth('-51,-62! -61,-72 -59,-79 -54,-79.6 -51,-75! -48,-79.6 -43,-79 -41,-72'), '#10141b');
    layer.fill(P.ellipse(-34, -46, 4.2, 6.4), '#ffe2a0').fill(keyhole(-34, -46), INK);
    // the chest, and its blanket of dust
    const chest = P.polygon('4,3 2,-34 92,-34 90,3');
    const lid = P.smooth('0,-33! 1,-46 10,-53 47,-55 84,-53 93,-46 94,-33!');
    shadow(layer, 47, 3, 56, 4);
    solid(layer, P.join(chest, lid), ['#6b4d39', '#30272a'], { warm: 0.7, width: 1.2 });
    layer.fill(P.clip(P.box(12, -60, 6, 64) + P.box(76, -60, 6, 64) + P.box(0, -35, 94, 3), P.join(chest, lid)), '#3b4149');
    const plate = P.smooth('38,-38! 56,-38! 57,-24 47,-16! 37,-24');
    solid(layer, plate, ['#b0603a', '#5f3529'], { warm: 0.7 });
    layer.fill(keyhole(47, -28, 1.5), INK);
    const dust = P.smooth('-4,-38! -3,-52 8,-61 30,-62 47,-64 66,-62 86,-61 97,-52 98,-37! 93,-31 88,-39 80,-42 73,-35 65,-43 55,-44 47,-41 38,-45 28,-42 22,-34 15,-41 7,-42 2,-32');
    solid(layer, dust, ['#b5b0a6', '#656c76'], { warm: 0.4, cool: 0.6, width: 1.2 });
    // three keys: one shines, one is rusty, one still swings
    const board = P.polygon('101,-110 159,-110 159,-101 101,-101');
    solid(layer, board, WOOD, { warm: 0.8 });
    layer.glow(149, -82, 22, 28, '#ff8a3c', 0.8);
    const keys = [[110, 0, ['#fffaf0', '#b9c4ca']], [129.5, 0, ['#b5552c', '#6f3525']], [148, 13, ['#ffc070', '#e07a35']]];
    for (const [x, turn, colours] of keys) solid(layer, key(x, -107, 1.3, turn), colours, { warm: 0.5, cool: 0 });
    layer.fill(P.polygon('103,-101 104,-96 109,-95 104,-94 103,-89 102,-94 97,-95 102,-96'), '#ffffff', 0.95);
    return tufts(layer, [[-160, 5], [-92, 5], [-8, 5], [112, 5], [158, 5]], 9);
}

// ---------------------------------------------------------------- a clock
// Three people have scratched something beside it. One has sat here until his candles were down.
function tickingChest() {
    const layer = thing('ticking-chest', 236, 114, 96, 'a chest with a clock for a lock, writing scratched beside it; a seat, and candles that have burnt down');
    shadow(layer, -20, 3, 84, 6);
    const chest = P.polygon('-86,4 -90,-46 50,-46 46,4');
    const lid = P.smooth('-93,-45! -92,-64 -80,-76 -20,-79 40,-76 52,-64 53,-45!');
    const whole = P.join(chest, lid);
    solid(layer, whole, ['#7a573d', '#33282a'], { warm: 0.8, width: 1.4 });
    layer.fill(P.clip(P.box(-100, -31, 160, 1.4) + P.box(-100, -14, 160, 1.4) + N.tapered('-96,-62 -20,-65 56,-62', 1.2, 1.2, 1.2), whole), '#2c2122', 0.8);
    const bands = P.clip(P.box(-82, -90, 10, 100) + P.box(32, -90, 10, 100) + P.box(-96, -48, 152, 5), whole);
    layer.fill(bands, layer.along(50, 0, -90, 0, '#5d6871', '#2a3440')).fill(P.facing(bands, 1, -0.5), '#e0a868', 0.6);
    layer.fill([-77, 37].flatMap(x => [-66, -37, -22, -6].map(y => P.ellipse(x, y, 1.6))).join(''), '#a9a290');
    // the clock; it lacks one minute
    const x = 8;
    const y = -41;
    solid(layer, P.join(P.ellipse(x, y, 22), P.polygon(`${x - 7},${y + 16} ${x + 7},${y + 16} ${x + 9},${y + 32} ${x},${y + 37} ${x - 9},${y + 32}`)), BRASS, { warm: 1, width: 1.3 });
    layer.fill(P.ellipse(x, y, 17.4), '#f0e3bf');
    layer.fill(Array.from({ length: 12 }, (_, i) => P.turn(P.box(x - 0.9, y - 16, 1.8, i % 3 ? 3 : 5.4), i * 30, x, y)).join(''), '#5a4535');
    layer.fill(P.join(P.turn(P.polygon(`${x - 1.7},${y + 3} ${x},${y - 14.6} ${x + 1.7},${y + 3}`), 9, x, y), P.turn(P.polygon(`${x - 2},${y + 2} ${x},${y - 9.6} ${x + 2},${y + 2}`), 3, x, y), P.ellipse(x, y, 2.4)), '#1d1719');
    layer.fill(keyhole(x, y + 27, 1.5), INK);
    // what others have scratched: a warning, a question, and a line that runs downhill
    const ask = P.join(N.tapered('45,-30 47,-33 50.6,-32.4 50,-29 47.6,-27 47.6,-24.6', 1.3, 1.4, 1.4, 1.4, 1.2), P.ellipse(47.6, -22, 1.2));
    const scratched = mirrored(writing(20, -40, [36], { height: 2.6, seed: 3 }) + writing(24, -28.4, [17], { height: 2.6, seed: 12 }) + ask) + P.turn(mirrored(writing(20, -16, [42, 28], { line: 6.4, height: 2.2, seed: 8 })), -4, -40, -14);
    layer.fill(scratched, '#dcb98a', 0.95);
    // a seat with a good view of it
    const stump = P.smooth('70,9! 72,-4 71,-15! 99,-15! 98,-4 102,10! 92,8 85,12 78,8');
    layer.fill(N.patch(86, 10, 30, 4), '#05080c', 0.7);
    solid(layer, stump, ['#6b503d', '#2a2528'], { warm: 0.9 });
    layer.fill(P.ellipse(85, -15, 14.4, 4.4), '#c39a69').fill(P.cut(P.ellipse(85, -15, 9.6, 2.8), P.ellipse(85, -15, 7.8, 2)), '#8d6a48').fill(P.ellipse(85, -15, 3.4, 1), '#8d6a48');
    const stubs = [[59, 11, 9], [111, 11, 6], [66, 13, 4.6]];
    const wax = stubs.map(([cx, cy, h]) => P.join(P.box(cx - 2.6, cy - h, 5.2, h), P.ellipse(cx, cy, 6, 2)));
    solid(layer, P.join(wax), ['#eadbb4', '#8e836f'], { warm: 0.7, cool: 0.2 });
    layer.fill(stubs.map(([cx, cy, h]) => P.box(cx - 0.6, cy - h - 3, 1.2, 3.4)).join(''), INK);
    return tufts(layer, [[-98, 5], [-84, 6], [-30, 6], [20, 6]], 11);
}

// ---------------------------------------------------------------- nine locks
const LOCKS = [
    P => P.ellipse(0, 0, 7.4),
    P => P.join(P.box(-6.4, -6.4, 12.8, 12.8), [[-6, -6], [6, -6], [-6, 6], [6, 6]].map(([x, y]) => P.ellipse(x, y, 2.4))),
    P => P.smooth('0,8! -8,-1 -6.6,-7 -2.6,-7.6 0,-4! 2.6,-7.6 6.6,-7 8,-1'),
    P => P.join(P.box(-6.6, -2, 13.2, 10), P.cut(P.ellipse(0, -2.4, 5.4, 6.4), P.ellipse(0, -2.4, 3, 4))),
    P => P.join([0, 60, 120, 180, 240, 300].map(a => P.turn(P.ellipse(0, -4.8, 3.6), a))),
    P => P.smooth('-7,-7! 0,-8.6 7,-7! 6.8,1 0,9! -6.8,1'),
    P => P.polygon('0,-9.4 7.4,0 0,9.4 -7.4,0'),
    P => P.polygon('-7.4,7 -8,-5 -4,-1 0,-8 4,-1 8,-5 7.4,7'),
    P => P.smooth('0,-10! 5,-3 6.6,3 3.6,7.6 0,8.6 -3.6,7.6 -6.6,3 -5,-3'),
];

// The handle is bright, and the doormat worn through: people go in and out here all day.
function nineLocks() {
    const layer = thing('nine-locks', 260, 204, 192, 'a small house with nine locks on its door, a bright handle, a doormat worn through, cabbages');
    shadow(layer, 0, 3, 112, 6);
    const chimney = P.polygon('-66,-130 -66,-184 -46,-184 -46,-130');
    solid(layer, P.join(chimney, P.box(-69, -187, 26, 6)), STONE, { warm: 0.8 });
    const wall = P.polygon('-98,4 -95,-112 95,-112 98,4');
    solid(layer, wall, ['#75695a', '#2f3640'], { warm: 0.7, width: 1.3 });
    layer.fill(P.clip(P.box(-97, -113, 9, 120) + P.box(88, -113, 9, 120) + P.box(-10, -113, 7, 120) + P.box(-100, -50, 92, 6) + P.polygon('-88,4 -80,4 -52,-46 -60,-46'), wall), '#30272a');
    const roof = P.smooth('-118,-98! -92,-136 -62,-170! 0,-173 64,-169! 94,-134 119,-97! 60,-103 0,-101 -60,-104');
    solid(layer, roof, ['#594c46', '#1f2833'], { warm: 0.8, width: 1.5 });
    const rows = [-118, -134, -150].map((y, i) => N.tapered([[-130, y + 3], [-60, y], [0, y + 2], [60, y - 1], [130, y + 3]], 1.6, 2.4, 2, 2.4, 1.6 + i * 0));
    layer.fill(P.clip(rows.join(''), roof), '#12181f', 0.7);
    // the window: a bowl of plums
    layer.glow(-50, -72, 46, 42, '#ffa64c', 0.55);
    layer.fill(P.box(-72, -92, 44, 38), '#2c2224').fill(P.box(-68, -88, 36, 31), layer.down(-88, -57, '#ffd88c', '#f2a24c'));
    layer.fill(P.smooth('-68,-88! -54,-88! -57,-74 -68,-66!') + P.smooth('-32,-88! -46,-88! -43,-74 -32,-66!'), '#b0603f', 0.85);
    layer.fill([[-57, -64], [-51, -65], [-45, -64], [-54, -68], [-48, -68.6]].map(([x, y]) => P.ellipse(x, y, 3.4)).join(''), '#4c2c4e');
    layer.fill(P.smooth('-62,-63! -50,-61 -39,-63! -42,-57! -58,-57!'), '#5b3a2e').fill(P.box(-75, -57, 50, 4.4), '#8a6a4a');
    // the door
    const frame = P.smooth('2,4! 2,-92 10,-104 40,-107 70,-104 78,-92 78,4!');
    const door = P.smooth('7,4! 7,-90 14,-99 40,-101 66,-99 73,-90 73,4!');
    layer.fill(frame, '#241d20');
    solid(layer, door, ['#7c4f38', '#46302b'], { warm: 0.8, width: 1.2 });
    layer.fill(planks(door, 20, 13.4, 4), '#2c1f1f', 0.8);
    const metals = [['#e8b45e', '#98703f'], ['#c3cfd6', '#74818c'], ['#d08552', '#834c36']];
    const places = LOCKS.map((draw, i) => [draw(P), 21 + (i % 3) * 19, -83 + Math.floor(i / 3) * 21]);
    metals.forEach((colours, k) => {
        const some = places.filter((_, i) => (i + Math.floor(i / 3)) % 3 === k).map(([shape, x, y]) => P.shift(shape, x, y));
        solid(layer, some.join(''), colours, { warm: 0.9, cool: 0.3 });
    });
    layer.fill(places.map(([, x, y], i) => keyhole(x, y + (i === 3 ? 2.4 : 0.4), 1.05)).join(''), INK);
    // the handle
    layer.glow(22, -20, 17, 15, '#ffcf7a', 0.6);
    solid(layer, P.join(P.ellipse(17, -20, 4.4, 6), P.smooth('16,-23! 30,-23.4 37,-21! 37,-17.6 30,-18 16,-17!')), ['#fff0bf', '#e0a850'], { warm: 1, cool: 0 });
    // the doormat: more hole than mat
    const mat = P.cut(P.smooth('4,3! 76,3! 84,13! -3,13!'), P.smooth('24,6 40,4.6 58,6.4 60,9.4 42,11 23,9.8'));
    solid(layer, mat, ['#b18f5c', '#6b5640'], { warm: 0.8, cool: 0 });
    layer.fill([27, 34, 42, 49, 56].map((x, i) => P.box(x, 5.6, 0.9, 2 + (i % 2) * 1.4)).join(''), ROPE);
    // cabbages
    const cabbages = [[-88, 7, 1], [-66, 9, 1.08], [-43, 7, 0.95], [-22, 10, 1]];
    const head = ([x, y, s]) => P.transform(P.join(P.ellipse(0, -7, 8, 7.6), P.smooth('-12,-1! -12,-8 -6,-8! 0,-3 6,-8! 12,-8 12,-1! 5,2 -5,2')), [s, 0, 0, s, x, y]);
    solid(layer, cabbages.map(head).join(''), ['#7f9a6a', '#34504a'], { warm: 0.8 });
    layer.fill(cabbages.map(([x, y, s]) => N.tapered([[x, y - 14 * s], [x + 1, y - 8 * s], [x, y - s]], 0.6, 1.3, 0.8) + N.tapered([[x - 6 * s, y - 9 * s], [x - 3, y - 5 * s], [x, y - 2]], 0.5, 1, 0.5) + N.tapered([[x + 6 * s, y - 9 * s], [x + 3, y - 5 * s], [x, y - 2]], 0.5, 1, 0.5)).join(''), '#c8d3a4', 0.6);
    return tufts(layer, [[-108, 6], [92, 6], [106, 6]], 12);
}

// ---------------------------------------------------------------- a face
// The gutter above has a hole, and it rains into its left eye. One corner of the step doesn't lie quite flat.
function ironFace() {
    const layer = thing('iron-face', 220, 194, 182, 'a door whose lock is a weeping face of iron, below a broken gutter; something gleams under the step');
    shadow(layer, 0, 4, 98, 6);
    const wall = P.smooth('-98,5! -96,-60 -92,-120! -80,-124! -78,-146 -56,-158! 0,-163 58,-158! 78,-146 82,-128! 94,-124! 97,-60 99,5!');
    solid(layer, wall, ['#535a5f', '#232e3a'], { warm: 0.7, width: 1.4 });
    masonry(layer, wall, 17, ['#686b6a', '#2f3c4a'], 0.55);
    const opening = P.smooth('-57,4! -57,-100 -44,-128 0,-141 44,-128 57,-100 57,4!');
    const door = P.smooth('-51,-4! -51,-98 -40,-122 0,-134 40,-122 51,-98 51,-4!');
    layer.fill(opening, '#10161e');
    solid(layer, door, ['#46505a', '#1d2732'], { warm: 0.8, width: 1.3 });
    layer.fill(planks(door, -30, 19.4, 4), '#121921', 0.8);
    const straps = P.clip(P.box(-60, -112, 120, 7) + P.box(-60, -26, 120, 7), door);
    layer.fill(straps, '#2a333e').fill([-42, -22, 22, 42].flatMap(x => [-108.5, -22.5].map(y => P.ellipse(x, y, 1.8))).join(''), '#8d979c');
    // the face
    const head = P.smooth('0,-119 20,-114 31,-97 32,-74 25,-53 12,-40 0,-36 -12,-40 -25,-53 -32,-74 -31,-97 -20,-114');
    layer.fill(P.shift(head, -3, 3), '#0a0f16', 0.8);
    solid(layer, head, ['#a3a9a8', '#4a5866'], { warm: 1, cool: 0.8, width: 1.8 });
    const sockets = P.smooth('-26,-84 -16,-91 -5,-84 -15,-77') + P.smooth('26,-84 16,-91 5,-84 15,-77');
    layer.fill(P.smooth('-28,-70! -20,-68 -15,-58 -17,-47! -24,-55') + P.smooth('28,-70! 20,-68 15,-58 17,-47! 24,-55'), '#2c3844', 0.4);
    const brows = N.tapered('-29,-88 -19,-98 -5,-95', 2, 5.4, 3.4) + N.tapered('29,-88 19,-98 5,-95', 2, 5.4, 3.4);
    layer.fill(sockets, '#10161d').fill(P.ellipse(-14.4, -83.6, 4) + P.ellipse(15.6, -83.6, 4), '#c9cfc8').fill(P.ellipse(-13.4, -83, 1.9) + P.ellipse(16.6, -83, 1.9), INK);
    layer.fill(brows, '#37434f').fill(P.facing(brows, 0.6, -1), '#f0c58c', 0.8);
    const nose = P.smooth('-3,-92! 3,-92! 4,-76 8,-67 4,-63! -4,-63! -8,-67 -4,-76');
    solid(layer, nose, ['#b3b5ae', '#566471'], { warm: 1, cool: 0 });
    layer.fill(P.smooth('-14,-53! -5,-58.6 0,-57 5,-58.6 14,-53! 8,-43 0,-40.4 -8,-43'), '#66727b').fill(P.smooth('-11,-52.6! 0,-55.6 11,-52.6! 6,-45 0,-43.4 -6,-45'), '#1a222b').fill(keyhole(0, -49.6, 1.9), '#f0b060');
    // rust: from the gutter to the eye, and from the eye to the chin
    const tear = P.clip(N.tapered('-15,-80 -17,-68 -19,-56 -12,-44 -7,-37', 7, 5.4, 6, 5, 4.4), head);
    layer.fill(tear, '#a04a22').fill(P.clip(N.tapered('-14,-79 -16,-67 -17.6,-56 -11,-45', 2, 1.6, 2, 1.4), head), '#e07f3e');
    layer.fill(P.ellipse(-15, -77.6, 7, 2), '#a04a22', 0.9);
    layer.fill(N.tapered('-16,-150 -15,-132 -17,-112 -15,-92', 5, 4, 3, 5), '#7d4128', 0.7);
    const gutter = P.polygon('-92,-158 92,-164 92,-156 -4,-152 -9,-147 -13,-153 -19,-148 -24,-151.6 -92,-149');
    solid(layer, gutter, ['#7c8589', '#36434f'], { warm: 0.9, width: 1.2 });
    layer.fill(P.smooth('-15,-145! -12.8,-139 -15,-136.4 -17.2,-139') + P.smooth('-15.4,-104! -13.6,-99 -15.4,-97 -17.2,-99'), '#c2dbe6');
    // the step
    layer.fill(P.polygon('-66,10 -64,0 66,0 68,10'), '#05080c');
    solid(layer, P.polygon('-70,-1 -64,-9 64,-12 72,-4 72,4 -70,8'), ['#7b7d7a', '#35424f'], { warm: 0.9, width: 1.3 });
    layer.fill(P.polygon('-70,-0.6 72,-4 72,-2.6 -70,0.8'), '#1d2732', 0.6);
    solid(layer, P.join(P.ellipse(50, 7.4, 6, 3.2), P.box(54, 5.6, 8, 3.2)), ['#7fd0a8', '#2d6a60'], { warm: 0.9, cool: 0 });
    return tufts(layer, [[-94, 6], [-80, 7], [80, 7], [94, 6]], 12);
}

module.exports = [guardroom(), tickingChest(), nineLocks(), ironFace()];
