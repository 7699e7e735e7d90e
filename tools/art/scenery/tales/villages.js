// What the stories of the Low Villages speak of.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const { thing, lit, shadow } = require('../lib/roadside.js');
const { OLD_WOOD, STONE, IRON, BRONZE, INK, GLOW, solid, tufts, writing, rope } = require('./kit.js');

// "Please don't knock." The clapper is their bench now.
function bellHouse() {
    const layer = thing(
        'bell-house',
        150,
        130,
        124,
        'a fallen bell, mouth down, with stovepipe, door and a lit window: a family lives in it',
    );
    shadow(layer, 0, 1, 72);
    const pipe = P.join(
        B.beam(-30, -72, -47, -76, 7),
        P.box(-51, -112, 7, 38),
        P.polygon('-56,-112 -47.5,-120 -39,-112'),
    );
    solid(layer, pipe, IRON, { warm: 0.5, cool: 0.7 });
    const ring = P.cut(
        P.join(P.smooth('-10,-100! -9,-110 1,-116 11,-110 12,-100!')),
        P.ellipse(-4, -106, 2.4, 3.4),
        P.ellipse(6, -106, 2.4, 3.4),
    );
    solid(layer, ring, BRONZE, { warm: 0.7 });
    const bell = P.smooth(
        '-68,4! -67,-5! -52,-19 -42,-44 -37,-74 -29,-94 -10,-102! 12,-102! 31,-94 39,-74 44,-44 54,-19 69,-5! 70,4!',
    );
    solid(layer, bell, ['#866641', '#26292d'], { warm: 0.85, width: 1.3 });
    const bands = [
        [-86, 1.6],
        [-81, 1],
        [-22, 1.6],
        [-16, 1],
    ].map(([y, h]) =>
        P.smooth(`-72,${y - 2}! 0,${y + 3} 74,${y - 2}! 74,${y - 2 + h}! 0,${y + 3 + h} -72,${y - 2 + h}!`),
    );
    layer.fill(P.clip(bands.join(''), bell), '#1c1a1c', 0.65);
    layer.fill(
        P.clip(
            P.smooth('-40,-70! -34,-72 -32,-40 -36,-14! -42,-20 -38,-46') +
                P.smooth('-22,-94! -18,-96 -18,-66 -21,-52! -23,-70'),
            bell,
        ),
        '#55796f',
        0.4,
    );
    layer.fill(B.flameSign(-14, -50, 1), '#2a2727', 0.7);
    // door and window
    layer.glow(20, -20, 40, 34, GLOW, 0.42);
    layer.fill(B.roundArch(20, 4, 31, 47), '#1c1618');
    const door = B.roundArch(20, 4, 26, 43);
    solid(layer, door, ['#7a4d38', '#46302a'], { warm: 0.5, cool: 0 });
    layer.fill(P.box(13, -36, 1, 40) + P.box(26.4, -36, 1, 40), INK, 0.6);
    layer
        .fill(P.ellipse(20, -25, 6.4), '#2a1c17')
        .fill(P.ellipse(20, -25, 5), '#ffc671')
        .fill(P.box(19.4, -30, 1.2, 10) + P.box(15, -25.6, 10, 1.2), '#4b2d1a');
    layer.fill(P.ellipse(29.6, -13, 1.3), '#d8b46a');
    const board = P.turn(P.box(7, -62, 28, 12), -5, 20, -56);
    solid(layer, board, ['#97805f', '#5d4d3f'], { warm: 0.7 });
    layer.fill(P.turn(writing(10, -59.4, [21, 14], { line: 4, height: 1.7, seed: 7 }), -5, 20, -56), INK, 0.85);
    // bench, boots
    solid(layer, P.join(P.box(-52, -9, 5, 13), P.box(-16, -9, 5, 13)), STONE, { warm: 0.4 });
    solid(layer, P.join(B.beam(-62, -11.6, -14, -11.6, 5), P.ellipse(-12, -12, 7.4, 6.4)), IRON, { warm: 0.7 });
    const boot = x => P.smooth(`${x},4.6! ${x},-9! ${x + 5},-9! ${x + 5},-1 ${x + 10},1 ${x + 10},4.6!`);
    solid(layer, boot(38) + P.shift(P.transform(boot(0), [0.66, 0, 0, 0.66, 0, 1.4]), 50), ['#3a2e2e', '#14141a'], {
        warm: 0.9,
    });
    return tufts(
        layer,
        [
            [-66, 5],
            [-34, 5],
            [66, 5],
            [1, 5],
        ],
        12,
    );
}

// A language: sheet, stocking, spoon. Nobody has said yet what the red shirt means.
function washingLine() {
    const layer = thing(
        'washing-line',
        230,
        110,
        104,
        'washing on a line: a sheet, a black stocking, a spoon, a red shirt',
    );
    shadow(layer, -104, 1, 11);
    shadow(layer, 104, 1, 11);
    const post = (x, lean) => P.turn(P.join(P.box(x - 2.6, -100, 5.2, 103), P.box(x - 8, -96, 16, 3.4)), lean, x, 0);
    solid(layer, P.join(post(-104, -3), post(104, 3)), OLD_WOOD, { warm: 0.7 });
    const sag = x => -80 - 14 * (x / 106) ** 2;
    layer.fill(
        rope(
            [-108, -70, -30, 0, 30, 70, 108].map(x => [x, sag(x)]),
            1.4,
        ),
        '#b9a680',
    );
    const sheet = P.smooth(
        '-92,-90! -74,-86 -54,-83 -34,-81! -31,-60 -36,-38 -33,-22! -50,-26 -66,-20 -82,-26 -95,-22! -90,-46 -95,-68',
    );
    solid(layer, sheet, ['#a39c8c', '#59606b'], { warm: 0.7 });
    layer.fill(
        N.tapered('-76,-85 -74,-60 -79,-26', 0.6, 4, 3) + N.tapered('-54,-82 -57,-56 -52,-27', 0.6, 4, 3),
        '#4d5561',
        0.55,
    );
    layer.fill(P.turn(P.box(-49, -46, 10, 10), 9, -44, -41), '#7d8894');
    const stocking = P.smooth('-19,-80! -9,-80! -8.6,-62 -9,-46 2,-40 2,-35! -12,-35! -19,-42 -18,-62');
    solid(layer, stocking, ['#2b2a33', '#0e1118'], { warm: 0.8, cool: 0.9 });
    layer.fill(P.clip(P.ellipse(-18, -36, 6, 6), stocking), '#8d8676');
    const spoon = P.join(P.box(16.2, -80, 3, 27), P.smooth('17.7,-55! 23,-50 23.4,-42 17.7,-37 12,-42 12.4,-50'));
    solid(layer, spoon, ['#b08a5c', '#5d4635'], { warm: 0.8 });
    layer.fill(P.ellipse(18, -46, 3.4, 6), '#4b382c', 0.7);
    const shirt = P.smooth(
        '44,-82! 56,-78 62,-81! 76,-84! 80,-82 94,-90! 100,-66! 92,-63! 87,-72! 85,-54 88,-36! 72,-39 54,-35! 56,-54 53,-69! 47,-61! 38,-65!',
    );
    solid(layer, shirt, ['#8f3b3c', '#452129'], { warm: 0.8 });
    layer.fill(
        N.tapered('66,-76 64,-56 67,-38', 0.6, 3, 2) + N.tapered('80,-78 78,-58 81,-38', 0.6, 2.4, 1.6),
        '#4b2229',
        0.7,
    );
    const stitch = (x, y) =>
        B.beam(x - 2.4, y - 2.4, x + 2.4, y + 2.4, 1) + B.beam(x - 2.4, y + 2.4, x + 2.4, y - 2.4, 1);
    layer.fill(stitch(73, -62), '#d9c9a4');
    layer.fill(
        [-88, -62, -37, -17, -11, 17.7, 48, 92].map(x => P.box(x - 1, sag(x) - 3.4, 2.2, 7)).join(''),
        '#c7a673',
    );
    const basket = P.smooth('-24,3! -29,-13! -14,-15 -1,-13! -6,3!');
    solid(layer, basket, ['#7d6144', '#3a302c'], { warm: 0.7 });
    layer
        .fill(P.clip([-9.6, -5.4, -1.2].map(y => P.box(-30, y, 30, 1)).join(''), basket), INK, 0.6)
        .fill(P.smooth('-27,-13! -20,-19 -12,-16 -6,-18 -2,-13!'), '#868a8c');
    return tufts(
        layer,
        [
            [-110, 3],
            [110, 3],
            [-34, 4],
            [60, 4],
        ],
        9,
    );
}

// On every sack a name. One name is a sign that you know.
function flourSacks() {
    const layer = thing('flour-sacks', 170, 80, 74, 'a heap of flour sacks with names on them, and the mill stone');
    shadow(layer, 0, 1, 84);
    const wheel = P.ellipse(-52, -29, 29, 31);
    solid(layer, P.join(P.shift(wheel, -6, 0), wheel), ['#3a4654', '#1d2732'], { warm: 0 });
    solid(layer, P.cut(wheel, P.ellipse(-52, -29, 6.4, 7)), ['#6b7783', '#3a4755'], { warm: 0.7 });
    const grooves = Array.from({ length: 12 }, (_, i) => {
        const angle = (i / 12) * 2 * Math.PI;
        const at = (r, turn) => [-52 + Math.cos(angle + turn) * r, -29 + Math.sin(angle + turn) * r * 1.07];
        return B.beam(...at(10, 0), ...at(26, 0.3), 1.3);
    });
    layer.fill(grooves.join(''), '#222e3a', 0.8);
    const sack = (x, y, w = 32, h = 24) =>
        P.smooth(`
        ${x - w * 0.46},${y}! ${x - w * 0.52},${y - h * 0.45} ${x - w * 0.36},${y - h * 0.86} ${x - 4},${y - h}! ${x - 7},${y - h - 6}! ${x},${y - h - 4} ${x + 7},${y - h - 6}!
        ${x + 4},${y - h}! ${x + w * 0.38},${y - h * 0.86} ${x + w * 0.52},${y - h * 0.45} ${x + w * 0.46},${y}!
    `);
    const heap = [
        [6, -42, 30, 22],
        [36, -43, 31, 23],
        [-10, -20, 32, 25],
        [22, -20, 33, 26],
        [54, -20, 32, 25],
        [-22, 3, 34, 26],
        [8, 3, 33, 25],
        [38, 3, 34, 26],
        [68, 3, 31, 25],
    ];
    heap.forEach(place => solid(layer, sack(...place), ['#9a8f78', '#4a4a50'], { warm: 0.65, cool: 0.3 }));
    const ours = 3;
    layer.fill(
        heap
            .map(([x, y, , h], i) =>
                i === ours
                    ? ''
                    : writing(x - 8, y - h * 0.58, [16, i % 2 ? 10 : 0], { line: 4, height: 2, seed: i + 3 }),
            )
            .join(''),
        INK,
        0.75,
    );
    layer.fill(B.flameSign(22, -31, 0.5), '#7a3438');
    layer.fill(N.patch(20, 4.4, 48, 1.2), '#a9a498', 0.5);
    return tufts(
        layer,
        [
            [-80, 4],
            [82, 4],
        ],
        9,
    );
}

// Doors, carried out before the fire came. Behind one of them there is light, though there is no house.
function doors() {
    const layer = thing('doors', 220, 130, 124, 'house doors in a row, with burnt-in numbers');
    shadow(layer, 0, 1, 108);
    const back = [
        [-92, 98],
        [-58, 104],
        [-20, 112],
        [18, 100],
        [52, 108],
        [88, 102],
    ].map(([x, h], i) => P.turn(P.box(x - 15, -h - 6, 30, h), [-1, 1.4][i % 2], x, 0));
    layer.fill(back.join(''), '#1a2430').fill(P.facing(P.join(back), 1, -1), '#4a5c6c', 0.8);
    const rows = [
        [-88, 36, 90, -2, 'arch', ['#5c5148', '#272a32']],
        [-47, 40, 104, 1.4, 'box', ['#4b5f63', '#1f2c36']],
        [-5, 38, 96, -1, 'box', ['#6f5038', '#2b2528']],
        [36, 38, 108, 1.8, 'arch', ['#6a3f3b', '#2c2026']],
        [78, 42, 94, -1.6, 'box', ['#5a5a48', '#262a2d']],
    ];
    const turned = (path, [x, , , lean]) => P.turn(path, lean, x, 3);
    rows.forEach(row => {
        const [x, w, h, , kind, colours] = row;
        const shape = kind === 'arch' ? B.roundArch(x, 3, w, h) : P.box(x - w / 2, 3 - h, w, h);
        solid(layer, turned(shape, row), colours, { warm: 0.75 });
    });
    const each = draw => P.join(rows.map((row, i) => turned(draw(row, i), row)));
    layer.fill(
        each(([x, w, h]) => [-0.25, 0, 0.25].map(s => P.box(x + w * s - 0.5, -h + 14, 1, h - 12)).join('')),
        '#0f1218',
        0.7,
    );
    layer.fill(
        each(([x, w, h]) => P.box(x - w / 2, -h + 24, w * 0.72, 3.6) + P.box(x - w / 2, -16, w * 0.72, 3.6)),
        '#141a22',
    );
    layer.fill(
        each(([x, w]) => P.ellipse(x + w * 0.34, -42, 2)),
        '#b08a52',
    );
    // numbers that are numbers in a mirror too
    const one = (x, y) => P.box(x - 1.3, y, 2.6, 13);
    const eight = (x, y) =>
        P.join(
            P.cut(P.ellipse(x, y + 3.4, 3.6, 3.6), P.ellipse(x, y + 3.4, 1.3)),
            P.cut(P.ellipse(x, y + 9.4, 4.2, 4), P.ellipse(x, y + 9.4, 1.7)),
        );
    const numbers = [
        (x, y) => eight(x, y),
        (x, y) => P.join(one(x - 4, y), one(x + 4, y)),
        (x, y) => P.join(one(x - 6, y), eight(x + 2, y)),
        (x, y) => one(x, y),
        (x, y) => P.join(eight(x - 4, y), one(x + 5, y)),
    ];
    layer.fill(
        each(([x, , h], i) => numbers[i](x, -h + 33)),
        '#0a0808',
    );
    // the light behind the red door
    const gleam = turned(
        P.ellipse(49, -33, 1.2) + P.polygon('48.4,-33 49.6,-33 50.2,-29 47.8,-29') + P.box(19, 1.6, 34, 1.6),
        rows[3],
    );
    layer.glow(49, -32, 9, 9, GLOW, 0.5).fill(gleam, '#ffc671');
    return tufts(
        layer,
        [
            [-106, 4],
            [-66, 5],
            [-24, 5],
            [16, 5],
            [58, 5],
            [104, 4],
        ],
        10,
    );
}

// It has come a long way, and it was sent with care.
function keg() {
    const layer = thing(
        'keg',
        44,
        48,
        44,
        'a powder keg that has rolled here; the spark belongs at the upper end of its fuse',
    );
    shadow(layer, 0, 1, 21, 2.6);
    const body = P.smooth('-16,-25! -4,-29.4 9,-27! 14,-14 9,0! -4,3 -16,-1! -20,-13');
    solid(layer, body, ['#8a6141', '#332828'], { warm: 0.8 });
    layer.fill(
        P.clip(
            P.smooth('-17,-20! -4,-23 12,-21! 12,-20! -4,-22 -17,-19!') +
                P.smooth('-20,-12! -4,-13 14,-13! 14,-12! -4,-12 -20,-11!') +
                P.smooth('-18,-5! -4,-4 12,-5! 12,-4! -4,-3 -18,-4!'),
            body,
        ),
        INK,
        0.7,
    );
    const hoop = x => P.smooth(`${x},-32! ${x + 5},-13 ${x},6! ${x + 3.4},6! ${x + 8.4},-13 ${x + 3.4},-32!`);
    layer.fill(P.clip(hoop(-15) + hoop(-1), body), '#56636f');
    const end = P.ellipse(9, -13.4, 5.6, 13.6);
    solid(layer, end, ['#a57a50', '#5e4533'], { warm: 0.7, cool: 0 });
    layer.fill(P.cut(end, P.ellipse(9, -13.4, 4, 11.6)), '#3b4652');
    layer.fill(P.box(7.2, -23, 0.9, 19) + P.box(10.6, -23, 0.9, 19), INK, 0.6);
    layer.fill(N.tapered('-3,-27 -6,-34 -1,-38 3,-34 -1,-31 -2,-36 6,-38 14,-42', 2, 1.8, 1.6), '#c9b48a');
    const tag = P.turn(P.polygon('-13,-16 -4,-16 -4,-8 -13,-8 -15,-12'), -12, -9, -12);
    layer
        .fill(P.shift(tag, -0.8, 1), INK, 0.5)
        .fill(tag, '#b3aa93')
        .fill(P.turn(writing(-11.6, -14, [6, 5], { line: 2.8, height: 1 }), -12, -9, -12), '#33303a');
    return layer;
}

module.exports = [bellHouse(), washingLine(), flourSacks(), doors(), keg()];
