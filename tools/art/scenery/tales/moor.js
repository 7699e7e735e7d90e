// What the stories of the Ash Moor speak of.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const { thing, shadow, COOL } = require('../lib/roadside.js');
const { WOOD, OLD_WOOD, STONE, LINEN, INK, ROPE, GLOW, solid, tufts, writing, rope, lanterns } = require('./kit.js');

// The seat in the bow is taken: somebody's hat lies there.
function ferry() {
    const layer = thing('ferry', 230, 60, 44, 'flat boat on a strip of black water, with a lantern on its bow');
    const water = P.smooth('-115,4! -92,-5 -40,-7 40,-7 94,-5 115,4! 90,13 30,16 -40,16 -92,12');
    layer
        .fill(P.shift(water, 0, -0.8), '#0d1620', 0.5)
        .fill(water, layer.around(60, 4, 150, '#4b6678', '#2a3d50', '#182431'));
    layer.fill(
        N.patch(-70, 8, 34, 0.9) + N.patch(20, 11, 46, 0.9) + N.patch(92, -1, 16, 0.7) + N.patch(-96, 0, 14, 0.7),
        '#6f8b9c',
        0.7,
    );
    layer.fill(N.patch(4, 6, 98, 3.4), '#070b12', 0.75).glow(86, 7, 26, 5, GLOW, 0.75);
    const inside = P.smooth('-94,-17! -40,-16 40,-16 100,-22! 84,-9 60,-7! -66,-7! -84,-9');
    solid(layer, inside, ['#3d302b', '#171920'], { warm: 0, cool: 0.6 });
    const benches = P.polygon('-54,-15.6 -46,-15.6 -42,-7 -51,-7') + P.polygon('52,-16.4 61,-17 63,-8 53,-7.4');
    layer.fill(P.shift(benches, -2, 1.4), '#0b0e14', 0.8).fill(benches, '#6b4f3b');
    const hull = P.smooth('-97,-18! -84,-9.4 -66,-8! 60,-8! 84,-10 104,-24! 98,-8 80,4! -76,4! -90,-4');
    solid(layer, hull, WOOD, { warm: 0.75 });
    layer.fill(P.clip(P.box(-100, -3.2, 210, 1) + P.box(-100, 0.6, 210, 0.8), hull), INK, 0.6);
    // hat
    layer
        .fill(P.smooth('48,-17! 53,-19.5 57,-19.5 66,-18! 58,-15.4 53,-15.6'), '#1c1a20')
        .fill(P.smooth('52,-18! 53,-25 57,-24.4 61,-25 62,-18!'), '#2b272d')
        .fill(P.box(52.4, -20, 9.4, 1.6), '#8d3c42');
    layer.fill(N.tapered('94,-17 96,-34 92,-41 86,-41', 2.4, 1.8, 1.6), '#7a5a40');
    return lanterns(layer, [[86, -41, 0.95]], 13);
}

// "Dry. Nothing in it." But the rope is new, and light comes up from below.
function well() {
    const layer = thing('well', 120, 130, 124, 'a dry well with winch, new rope and a sign; light comes out of it');
    shadow(layer, 0, 1, 50);
    const post = x => P.polygon(`${x - 3},-30 ${x - 2.4},-106 ${x + 2.4},-106 ${x + 3},-30`);
    solid(layer, post(-31), OLD_WOOD, { warm: 0.35 });
    const mouth = P.ellipse(0, -40, 37, 9.4);
    const hole = P.ellipse(0, -40, 29, 6.4);
    solid(layer, mouth, ['#6c7784', '#3a4857'], { warm: 0.5 });
    layer.fill(hole, layer.down(-46, -34, '#0c0f16', '#b06a30'));
    layer.glow(0, -52, 30, 26, GLOW, 0.34);
    layer.fill(rope('2,-84 2.4,-60 2,-37.5', 1.8), '#c9ad78');
    const wall = P.cut(
        P.smooth('-37,-40! -35.6,-20 -36,-1! -20,4 0,5.4 20,4 36,-1! 35.6,-20 37,-40! 26,-33 0,-30.6 -26,-33'),
        hole,
    );
    solid(layer, wall, STONE, { warm: 0.5 });
    const joints = [
        [-34, -24, 13],
        [-16, -21, 15],
        [4, -20.6, 14],
        [22, -23, 11],
        [-27, -12, 15],
        [-7, -9.6, 15],
        [13, -10, 14],
        [-34, -2, 9],
        [-19, 0, 14],
        [0, 1, 13],
        [19, -1, 12],
    ].map(([x, y, w]) => P.box(x, y - 8, w - 1.6, 7.6));
    layer.fill(P.clip(joints.join(''), wall), '#6a7784', 0.28);
    solid(layer, post(31), OLD_WOOD, { warm: 0.7 });
    // winch with its crank, roof
    solid(layer, P.join(P.box(-38, -87, 78, 5), P.box(40, -86, 3, 15), P.box(40, -73, 9, 3)), WOOD, { warm: 0.5 });
    layer
        .fill(P.join(P.box(-9, -89, 21, 9)), '#c9ad78')
        .fill(
            [-6, -2, 2, 6, 10].map(x => P.polygon(`${x},-89 ${x + 1},-89 ${x - 1},-80 ${x - 2},-80`)).join(''),
            '#6d5635',
        );
    const roof = P.smooth('-47,-100! -20,-114 -2,-123! 2,-123! 22,-114 47,-100! 44,-96! 0,-103 -44,-96!');
    solid(layer, roof, ['#4b4a50', '#1d2530'], { warm: 0.7 });
    layer.fill(P.clip(P.smooth('-40,-97! 0,-104 40,-97! 40,-94! 0,-101 -40,-94!'), roof), '#c98545', 0.55);
    // sign
    layer.fill(P.polygon('43,4 42,-50 45.4,-50 47,4'), '#2f2829');
    const board = P.turn(P.polygon('27,-52 58,-51 59,-31 28,-30'), -5, 43, -40);
    solid(layer, board, ['#8a6d4f', '#4d3d33'], { warm: 0.8 });
    layer.fill(P.turn(writing(31, -47.6, [22, 14, 18], { line: 4.6, height: 1.7, seed: 4 }), -5, 43, -40), INK, 0.85);
    return tufts(layer, [
        [-40, 4],
        [-30, 6],
        [30, 6],
        [54, 4],
    ]);
}

// Somebody small has waited here for many days, and has counted them.
function milestone() {
    const layer = thing('milestone', 46, 56, 52, 'a milestone to sit on; somebody has scratched days into it');
    shadow(layer, 0, 1, 22);
    const front = P.smooth('-17,3! -16,-20 -14.6,-37! 8,-38! 9,-18 9.6,3!');
    const side = P.smooth('9.6,3! 9,-18 8,-38! 15,-41! 17,-20 18,0!');
    const seat = P.smooth('-15,-37! -9,-43 0,-45.4 9,-44.6! 15.6,-40.6! 8,-37.4!');
    solid(layer, front, STONE, { warm: 0, cool: 0.7 });
    solid(layer, side, ['#8a8478', '#55606a'], { warm: 0.8, cool: 0 });
    solid(layer, seat, ['#8d8f8c', '#5d6b79'], { warm: 0.7, cool: 0.6 });
    layer.fill(B.flameSign(-3.6, -24, 0.5), '#17212d');
    const days = [-13, -10.6, -8.2, -5.8, 1, 3.4, 5.8].map(x => P.turn(P.box(x, -12, 1.1, 6.4), x % 3, x, -9));
    layer.fill(days.join('') + B.beam(-14.4, -6.4, -3.6, -11.6, 1.1), '#b4bec6', 0.85);
    layer.fill(P.smooth('-17,3! -17,-12 -15.4,-24! -14,-14 -13.4,-7! -10,-3 -8,3!'), '#3d4f3a', 0.9);
    return tufts(layer, [
        [-14, 3],
        [15, 4],
        [8, 4],
    ]);
}

// Three guards in a field where nothing grows. The third wears darned socks, and looks at you.
function scarecrows() {
    const layer = thing(
        'scarecrows',
        190,
        140,
        134,
        'three scarecrows with spears: one with a crow, one without its head, one in socks',
    );
    const places = [-62, 0, 62];
    places.forEach(x => shadow(layer, x, 1, 16));
    const poles = P.join(places.slice(0, 2).map(x => P.join(P.box(x - 2, -96, 4, 98), P.box(x - 27, -80, 54, 3.4))));
    solid(layer, poles, OLD_WOOD, { warm: 0.5 });
    const spears = P.join(places.map((x, i) => P.turn(P.box(x + 25, -120, 2.4, 121), [2, -2.4, 1][i], x + 26, 0)));
    const points = P.join(
        places.map((x, i) =>
            P.turn(P.polygon('0,-134 4,-124 1.6,-117 -1.6,-117 -4,-124', x + 26.2), [2, -2.4, 1][i], x + 26, 0),
        ),
    );
    solid(layer, spears, WOOD, { warm: 0.6, cool: 0 });
    solid(layer, points, ['#8593a0', '#3c4957'], { warm: 0.7 });
    const straw = places
        .slice(0, 2)
        .map((x, i) => N.tuft(i + 5, x - 27, -76, 9, 6) + N.tuft(i + 9, x + 27, -76, 9, 6))
        .map((path, i) => P.transform(path, [1, 0, 0, -1, 0, -154 + i]));
    layer.fill(straw.join(''), '#a08a55');
    // the real one stands in his socks
    const legs = P.smooth('52,-40! 50,-22 52,-4! 59,-4! 61,-26 63,-34! 66,-24 67,-4! 74,-4! 75,-22 73,-42!');
    solid(layer, legs, ['#51453d', '#231f24'], { warm: 0.5 });
    const socks =
        P.smooth('51,-18! 60,-18! 60,-4 66,-1 65,2! 51,2!') + P.smooth('66,-18! 75,-18! 75,-4 82,-1 81,2! 66,2!');
    layer
        .fill(socks, '#8f8672')
        .fill(P.clip(P.box(50, -14, 34, 2.4) + P.box(50, -9, 34, 2.4), socks), '#8d3c42')
        .fill(P.box(52.4, -5, 4.6, 4.6) + P.box(75, -3.4, 4, 3.6), '#5a7a86');
    const coat = x =>
        P.smooth(
            `
                ${x - 28},-84! ${x - 10},-87 ${x - 5},-90! ${x + 5},-90! ${x + 10},-87 ${x + 28},-84! ${x + 29},-74!
                ${x + 22},-71! ${x + 14},-72! ${x + 13},-56 ${x + 17},-36! ${x + 12},-40! ${x + 8},-33! ${x + 3},-39!
                ${x - 3},-32! ${x - 8},-39! ${x - 14},-34! ${x - 13},-56 ${x - 14},-72! ${x - 22},-70! ${x - 29},-74!
            `,
        );
    const coats = [
        ['#5b4a3e', '#262329'],
        ['#46525e', '#1d2631'],
        ['#5a5140', '#25262a'],
    ];
    places.forEach((x, i) => solid(layer, coat(x), coats[i], { warm: 0.75 }));
    const patches = P.turn(P.box(-70, -58, 9, 9), 8, -66, -54) + P.turn(P.box(3, -52, 8, 8), -9, 7, -48);
    layer
        .fill(patches, '#76614a')
        .fill(places.map(x => P.box(x - 0.6, -84, 1.2, 46)).join(''), INK, 0.6)
        .fill(places.map(x => P.box(x - 13, -62, 26, 2.6)).join(''), ROPE, 0.7);
    // heads: a sack, a sack on the ground, a man's
    const sack = x => P.smooth(`${x - 8},-88 ${x - 10},-99 ${x},-107 ${x + 10},-99 ${x + 7},-88`);
    const fallen = P.smooth('-31,-1! -28,-6! -33,-10! -26,-10 -21,-17 -10,-16 -6,-7 -10,1 -20,3 -26,-2');
    solid(layer, P.join(sack(-62), fallen), LINEN, { warm: 0.6 });
    const face = P.ellipse(-60, -95.4, 1.5) + P.ellipse(-55, -95.4, 1.5) + P.box(-61, -91.4, 7.4, 1.2);
    const cross = (x, y) =>
        B.beam(x - 1.6, y - 1.6, x + 1.6, y + 1.6, 1) + B.beam(x - 1.6, y + 1.6, x + 1.6, y - 1.6, 1);
    layer.fill(face + cross(-16, -11.6) + cross(-15.4, -5) + P.box(-22, -11.4, 1.2, 7), INK);
    layer.fill(N.tuft(4, 0, -88, 11, 7), '#a08a55');
    const man = P.smooth('54,-86! 53.6,-100! 69,-101! 69.6,-97! 74.4,-92.6! 70,-91! 70,-86.6 66,-84!');
    solid(layer, man, ['#b98863', '#5b4136'], { warm: 0.8 });
    layer.fill(P.smooth('54,-86! 53.6,-96! 58,-93 61,-89 70,-88.4! 69,-84 61,-82!'), '#4a382d');
    layer.fill(P.ellipse(66, -96, 2.4, 2.1), '#e6e3d4').fill(P.ellipse(67.2, -96, 1.1), INK);
    const hand = (x, side) => P.smooth(`${x},-84 ${x + side * 6},-83 ${x + side * 7},-77 ${x},-75`);
    layer.fill(hand(34, -1) + hand(89, 1), '#9b7356');
    const hat = x =>
        P.smooth(
            `
                ${x - 18},-100! ${x - 8},-103 ${x - 8},-112 ${x - 3},-116! ${x + 6},-115 ${x + 9},-103
                ${x + 19},-99! ${x + 8},-98 ${x - 8},-98
            `,
        );
    solid(layer, P.join(hat(-62), hat(62)), ['#5c4a35', '#231f22'], { warm: 0.8 });
    const crow = P.smooth('-79,-119! -70,-122 -64,-128 -60,-131 -56,-129 -50,-127! -55,-125.6 -58,-117 -66,-115');
    layer
        .fill(P.join(crow, P.box(-64, -118, 1.2, 4), P.box(-60, -118, 1.2, 4)), '#0a0e15')
        .fill(P.facing(crow, 0.6, -0.9), COOL, 0.8)
        .fill(P.ellipse(-57.4, -128.4, 0.8), '#d8b46a');
    return tufts(
        layer,
        [
            [-70, 3],
            [8, 3],
            [-40, 4],
            [40, 4],
        ],
        8,
    );
}

// The nails come out by themselves.
function coffin() {
    const layer = thing('coffin', 130, 46, 42, 'a closed coffin on two beams; the lid does not lie quite still');
    shadow(layer, 0, 1, 62, 3);
    solid(layer, P.join(P.polygon('-44,3 -40,-4 -30,-4 -34,3'), P.polygon('36,3 38,-4 48,-4 47,3')), OLD_WOOD);
    const side = P.polygon('-60,-20 28,-17 28,0 -58,-5');
    const end = P.polygon('28,-17 60,-22 58,-6 28,0');
    solid(layer, side, ['#5a4232', '#2a2225'], { warm: 0, cool: 0.5 });
    solid(layer, end, ['#8a6443', '#5c4331'], { warm: 0.5, cool: 0 });
    layer.fill(P.polygon('-58,-14 28,-10.4 28,-9.6 -58,-13') + P.polygon('-58,-9.6 28,-5 28,-4.2 -58,-8.6'), INK, 0.5);
    // the gap under the lid; it is widest at the head
    layer.fill(P.polygon('-60,-20 28,-18 61,-23 61,-25.6 28,-21.6 -60,-21.4'), '#08090d');
    layer.glow(38, -22, 18, 5, '#d5dde0', 0.55);
    const lid = P.polygon('-61,-24 -52,-29 24,-36 52,-35 62,-29 62,-26 28,-21.6 -61,-21');
    const top = P.polygon('-61,-24 -52,-29 24,-36 52,-35 62,-29 28,-24.6');
    solid(layer, lid, ['#4e3a2e', '#231c20'], { warm: 0, cool: 0 });
    solid(layer, top, ['#7a5a40', '#3b2e2c'], { warm: 0.8, cool: 0.6 });
    const nail = (x, y, h, lean = 0) =>
        P.turn(P.join(P.box(x - 0.6, y - h, 1.2, h), P.box(x - 1.7, y - h - 1, 3.4, 1.4)), lean, x, y);
    layer.fill(
        [
            nail(-48, -24, 1),
            nail(-20, -24.4, 2),
            nail(6, -24.6, 4, 8),
            nail(27, -25, 6, -14),
            nail(54, -29, 5, 16),
        ].join(''),
        '#aab6c0',
    );
    // a wreath that has slipped
    const wreath = P.cut(P.ellipse(-22, -30, 10, 4.4), P.ellipse(-22, -30, 5.4, 1.9));
    layer.fill(wreath, '#3f5138').fill(
        [
            [-30, -31],
            [-24, -33.6],
            [-15, -31.6],
            [-20, -26.6],
            [-28, -27.8],
        ]
            .map(([x, y]) => P.ellipse(x, y, 1.7, 1.3))
            .join(''),
        '#a9a08a',
    );
    return layer;
}

module.exports = [ferry(), well(), milestone(), scarecrows(), coffin()];
