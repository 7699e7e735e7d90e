// What the stories of the Black Pines speak of.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const Layer = require('../lib/layer.js');
const { thing, lit, shadow, WARM, COOL } = require('../lib/roadside.js');
const { WOOD, OLD_WOOD, IRON, EARTH, INK, GLOW, solid, tufts, writing, lanterns } = require('./kit.js');

// "Please ring." Below it, in a tidy hand: "Please don't." Somebody has packed the clapper in cloth.
function bellPost() {
    const layer = thing('bell-post', 60, 150, 144, 'post with a cold lantern, a bell and a sign with two opinions');
    shadow(layer, 0, 1, 20);
    const arm = P.join(P.box(-26, -132, 52, 5), B.beam(0, -108, -17, -129, 3.4), B.beam(0, -108, 17, -129, 3.4));
    solid(layer, arm, OLD_WOOD, { warm: 0.5 });
    solid(layer, P.polygon('-4.4,3 -3.4,-138 0,-143 3.4,-138 4.4,3'), ['#66564a', '#252630'], { warm: 0.8 });
    // the lantern that nobody lights
    const cold = B.deadLantern(-19, -127, 1.75);
    solid(layer, cold, IRON, { warm: 0.25, cool: 0.8 });
    layer
        .fill(P.polygon('-24,-110.6 -14,-110.6 -15.6,-97 -22.4,-97'), '#0e1620')
        .fill(P.polygon('-23,-109 -20.4,-109 -21.4,-99 -22.4,-99'), COOL, 0.45);
    // the bell
    layer.fill(P.box(18.2, -128, 1.6, 7), '#12161d');
    const bell = P.smooth('16,-122! 19,-123.4 22,-122! 25,-118 25.4,-110 29,-102! 19,-100 9,-102! 12.6,-110 13,-118');
    solid(layer, bell, ['#a87f49', '#413527'], { warm: 0.9 });
    layer.fill(P.clip(P.box(8, -106.4, 22, 1.2), bell), INK, 0.6);
    layer
        .fill(P.smooth('15.6,-101! 22.4,-101! 23,-94 19,-91 15,-94'), '#a9a18e')
        .fill(P.box(15, -98.4, 8, 1.4), '#8d3c42');
    // both signs
    const board = P.turn(P.polygon('-24,-86 24,-87.4 25,-69 -24,-70'), 2, 0, -78);
    solid(layer, board, ['#8a6a4b', '#43362f'], { warm: 0.8 });
    layer.fill(P.turn(writing(-17, -82, [32, 22], { line: 6, height: 2.4, seed: 8 }), 2, 0, -78), INK, 0.85);
    const note = P.turn(P.polygon('-13,-65 12,-65 12,-51 -13,-51'), -4, 0, -65);
    layer
        .fill(P.shift(note, -1.2, 1.4), '#0b0f16', 0.6)
        .fill(note, '#a39c88')
        .fill(P.turn(writing(-10, -60, [18, 12], { line: 4, height: 1, seed: 3 }), -4, 0, -65), '#33303a');
    layer.fill(P.ellipse(-0.4, -63.4, 1.2), '#1b2129');
    const stones = [
        [-8, 4, 12, 8],
        [9, 5, 15, 9],
    ].map(s => N.boulder(...s));
    layer.fill(stones.map(s => s.whole).join(''), '#1d2834').fill(stones.map(s => s.top).join(''), '#40505f');
    return tufts(
        layer,
        [
            [-15, 4],
            [18, 5],
        ],
        9,
    );
}

// Somebody up there is fishing. So far he has caught a boot.
function threadLanterns() {
    const layer = new Layer('thread-lanterns', {
        area: [-150, 0, 300, 210],
        pivot: [0, 0],
        use: 'five lit lanterns on long threads with hooks; its upper edge belongs where the branches begin',
    });
    const spots = [
        [-122, 96, 1.1],
        [-66, 142, 1.25],
        [-8, 74, 1],
        [52, 150, 1.3],
        [116, 112, 1.1],
    ];
    const threads = spots.map(([x, y], i) =>
        N.tapered(
            [
                [x + (i % 2 ? 3 : -3), 0],
                [x - (i % 2 ? 1 : -1), y / 2],
                [x, y],
            ],
            0.9,
            0.9,
        ),
    );
    layer.fill(threads.join(''), layer.down(0, 140, ['#9fb4c4', 0.15], ['#c3cdd2', 0.75]));
    lanterns(layer, spots, 27);
    const hook = ([x, y, size]) =>
        P.transform(N.tapered('0,19.6 0,27 -1,31 -4.4,32 -6.8,29 -6.4,26', 1.1, 1.3, 0.5), [size, 0, 0, size, x, y]);
    layer.fill(spots.map(hook).join(''), '#93a5b4');
    const boot = P.turn(
        P.smooth(
            '-59,179! -47,178! -47.4,189 -38,193 -36,199! -37,201! -48,201! -49,199.4! -53,199.4! -53,202! -59,202! -59,190',
        ),
        16,
        -58,
        180,
    );
    solid(layer, P.shift(boot, -13, 2), ['#5d4636', '#241e20'], { warm: 0.8 });
    return layer;
}

// The fire in there has learned to keep quiet. It has not learned to close its eyes.
function kiln() {
    const layer = thing('kiln', 170, 110, 104, 'a charcoal kiln: a smoking hill of turf with holes at its foot');
    layer.fill(
        N.plume(4, 2, -56, 44, 30, -16),
        layer.down(-104, -56, ['#8b9ba6', 0], ['#97a5ae', 0.24], ['#a3b0b7', 0.5], ['#b4bec3', 0.7]),
    );
    shadow(layer, 0, 1, 84);
    const hill = P.smooth('-79,3! -75,-14 -58,-38 -32,-56 0,-62 28,-57 56,-39 74,-15 79,3!');
    solid(layer, hill, EARTH, { warm: 0.65, width: 1.2 });
    const chance = P.random(12);
    const sods = ['', '', ''];
    for (let row = 0; row < 8; row++) {
        const y = -3 - row * 7;
        const half = 78 * Math.sqrt(1 - ((row * 7 + 3) / 66) ** 2);
        for (let x = -half - 6 + (row % 2) * 8; x < half; x += 16) {
            const tone = chance() < 0.4 ? 0 : x > chance.between(-50, 60) ? 2 : 1;
            const drop = chance.between(-1.6, 1.6);
            sods[tone] += P.smooth(
                `${x},${y + drop}! ${x + 3},${y - 6 + drop} ${x + 12},${y - 6.6 - drop} ${x + 16},${y - 1}! ${x + 8},${y + 0.6}`,
            );
        }
    }
    ['#232a33', '#30353b', '#5a4c42'].forEach((colour, i) => layer.fill(P.clip(sods[i], hill), colour, 0.55));
    const blades = [
        [-70, -20],
        [-60, -33],
        [-46, -46],
        [-30, -56],
        [-12, -61],
        [20, -59],
        [36, -53],
        [50, -43],
        [62, -31],
        [72, -17],
    ];
    layer.fill(blades.map(([x, y], i) => N.tuft(i + 20, x, y + 3, 9, 5)).join(''), '#252c33');
    // air holes; behind two of them one sees the fire
    const holes = [
        [-50, -12],
        [-18, -10],
        [12, -29],
        [33, -28],
        [62, -11],
    ];
    layer.glow(22.5, -29, 25, 13, GLOW, 0.4);
    layer.fill(holes.map(([x, y]) => B.roundArch(x, y + 4, 9.6, 8.4)).join(''), '#090a0f');
    layer.fill(
        holes
            .slice(2, 4)
            .map(([x, y]) =>
                P.smooth(`${x - 3.6},${y + 3.4}! ${x - 3},${y} ${x},${y - 1.4} ${x + 3},${y} ${x + 3.6},${y + 3.4}!`),
            )
            .join(''),
        '#d9772f',
    );
    // thin smoke out of the small holes
    layer.fill(
        N.tapered('-50,-14 -54,-26 -49,-38 -55,-52', 2, 4, 5, 1) + N.tapered('62,-13 66,-25 61,-39 67,-53', 2, 4, 5, 1),
        layer.down(-52, -10, ['#a7b2b8', 0], ['#a7b2b8', 0.4]),
    );
    // logs round its foot, and a ladder cut from a trunk
    const logs = [
        [-80, 1, -2],
        [-48, 4, 1],
        [-14, 4, -1],
        [20, 4, 1],
        [50, 3, -3],
    ].map(([x, y, lean]) => P.turn(P.box(x, y - 6, 33, 6), lean, x + 16, y));
    solid(layer, P.join(logs), WOOD, { warm: 0.5 });
    layer.fill(
        logs
            .map(log => P.bounds(log))
            .map(({ right, top, bottom }) => P.ellipse(right - 1.6, (top + bottom) / 2, 2, 2.6))
            .join(''),
        '#8d6c4c',
    );
    solid(
        layer,
        P.join(
            B.beam(-64, 2, -30, -62, 4.6),
            [0.2, 0.4, 0.6, 0.8].map(s => B.beam(-70 + 34 * s, 0 - 64 * s, -55 + 34 * s, 3 - 64 * s, 2.4)),
        ),
        OLD_WOOD,
        { warm: 0.6 },
    );
    return tufts(
        layer,
        [
            [-76, 4],
            [72, 4],
            [80, 4],
        ],
        9,
    );
}

// Half a ham, and a line that is very exact.
function wolfPit() {
    const layer = thing(
        'wolf-pit',
        180,
        70,
        20,
        'a pit in the road with a ladder; on its floor half a ham lies on a line',
    );
    const edge = '-86,6! -70,-2 -40,-7 0,-8 44,-7 72,-2 87,6! 80,26 62,41 20,47 -24,47 -64,40 -80,25';
    const hole = P.smooth(edge);
    layer.fill(P.smooth(edge.replace('-86,6!', '-90,6!').replace('87,6!', '90,6!')), '#0b1018', 0.5);
    layer.fill(hole, layer.down(-8, 46, '#4a3d35', '#251f22', '#0c0d12'));
    const floor = P.clip(P.ellipse(0, 40, 66, 15), hole);
    layer.fill(floor, layer.around(0, 34, 70, '#4b4039', '#1d1b20'));
    const chance = P.random(5);
    let marks = '';
    for (let x = -74; x < 76; x += 8)
        marks += P.turn(P.box(x, chance.between(0, 6), 1.2, chance.between(8, 18)), chance.between(-8, 8), x, 8);
    layer.fill(P.clip(marks, hole), '#120f13', 0.65);
    layer.fill(
        N.tapered('-30,-5 -33,4 -28,10 -31,17', 2, 1.4, 0.4) + N.tapered('52,-4 48,5 52,12', 2, 1.2, 0.4),
        '#6c5442',
        0.8,
    );
    layer.fill(P.box(-0.7, 25.6, 1.4, 21), '#cfc6b2', 0.9);
    // the ham: cut straight down the line
    layer.fill(P.ellipse(6, 39, 12, 2.4), '#07080c', 0.7);
    const ham = P.smooth('0,25! 8,24 15,28 18,33 12,38 0,38.6!');
    solid(layer, ham, ['#a05a48', '#5b3330'], { warm: 0.7 });
    layer
        .fill(P.box(0, 25, 2.4, 13.6), '#c99a84')
        .fill(P.join(P.box(17, 31.4, 7, 2.2), P.ellipse(25, 31, 1.8), P.ellipse(25, 33.8, 1.8)), '#b3ad98');
    const rails = [B.beam(-58, 38, -50, -19, 2.8), B.beam(-44, 39, -37, -19, 2.8)];
    const rungs = [0.1, 0.28, 0.46, 0.64, 0.82].map(s => B.beam(-58 + 8 * s, 38 - 57 * s, -44 + 7 * s, 39 - 58 * s, 2));
    solid(layer, P.join(rails, rungs), ['#8a6a4c', '#4a3a31'], { warm: 0.6, cool: 0.3 });
    // what covered it
    layer.fill(
        [
            N.tapered('60,-9 74,-3 88,-4', 2.6, 1.8, 0.6),
            N.tapered('64,2 78,-2 84,-10', 2, 1.4, 0.4),
            N.tapered('-88,12 -74,8 -62,12', 2.4, 1.8, 0.5),
            N.tapered('40,44 56,45 72,38', 2.6, 2, 0.6),
        ].join(''),
        '#3a3433',
    );
    layer.fill(P.clip(P.facing(hole, 0, 1.6), P.box(-90, 10, 180, 50)), '#53483f', 0.8);
    return tufts(
        layer,
        [
            [-84, 8],
            [82, 8],
            [-66, 42],
            [56, 44],
            [8, 49],
            [-20, 49],
        ],
        9,
    );
}

// One name under each knife. The last one is not finished.
function knifeTree() {
    const layer = thing(
        'knife-tree',
        120,
        220,
        214,
        'a broken pine full of knives, with a name under each; the resin still runs',
    );
    shadow(layer, 0, 1, 50);
    const trunk = P.smooth(`
        -50,4! -32,-2 -25,-18 -23,-60 -25,-110 -21,-150 -21,-176! -17,-171! -15,-186! -9,-178! -3,-212! 1,-190! 4,-194! 8,-172!
        12,-178! 16,-160! 18,-140 17,-100 21,-50 25,-18 34,-3 54,4!
    `);
    const stubs = [
        N.tapered('-18,-146 -32,-149 -47,-144', 8, 5, 2.4),
        N.tapered('-20,-64 -32,-69 -40,-68', 7, 4.4, 2),
        N.tapered('12,-148 26,-156 36,-155', 7, 4.4, 2),
    ];
    const tree = P.join(trunk, stubs);
    solid(layer, tree, ['#44403f', '#141d29'], { warm: 0.6, width: 1.3 });
    const bark = [
        '-14,-18 -14,-56 -16,-92',
        '-5,-8 -6,-46 -4,-78',
        '12,-10 10,-30 11,-44',
        '-13,-112 -11,-142 -14,-168',
        '-2,-128 0,-156 -3,-180',
    ];
    layer.fill(bark.map(line => N.tapered(line, 0.6, 2.2, 0.6)).join(''), '#0c1119', 0.8);
    // where each has gone in, and how it leans; the far ones stick out to the left
    const knives = [
        [13, -128, -16, 1],
        [12, -98, 10, 1],
        [15, -66, -8, 1],
        [18, -36, 14, 1],
        [-17, -112, -12, -1],
        [-16, -40, 8, -1],
    ];
    const all = path =>
        P.join(knives.map(([x, y, lean, way]) => P.turn(P.transform(path, [way, 0, 0, 1, x, y]), lean, x, y)));
    const near = knives.slice(0, 4);
    layer.fill(
        near
            .map(([x, y]) =>
                P.smooth(
                    `${x - 20},${y + 7}! ${x - 10},${y + 5} ${x},${y + 7}! ${x - 1},${y + 14}! ${x - 10},${y + 15.6} ${x - 19},${y + 14}!`,
                ),
            )
            .join(''),
        '#85694f',
    );
    layer.fill(
        near.map(([x, y], i) => writing(x - 17, y + 9, i === 3 ? [6] : [14], { height: 2.6, seed: i + 2 })).join(''),
        INK,
        0.9,
    );
    layer.fill(
        knives
            .map(([x, y], i) =>
                N.tapered(
                    [
                        [x - 0.5, y],
                        [x + 0.6, y + 9],
                        [x, y + 17 + (i % 3) * 4],
                    ],
                    1.4,
                    2.2,
                    2.8,
                ),
            )
            .join(''),
        '#d08a36',
        0.9,
    );
    layer
        .fill(all(P.polygon('-2,-0.4 0,-2.6 16,-2.6 16,2.6 2,2.4')), '#b9c5ce')
        .fill(all(P.polygon('-2,0 16,0.4 16,2.6 2,2.4')), '#6f7f8d');
    layer
        .fill(all(P.box(15.4, -4.6, 2.2, 9.2)), '#8f6b3c')
        .fill(all(P.smooth('17.6,-2! 22,-2.8 29,-2.4! 30.4,0 29,2.4! 22,2.4 17.6,2!')), '#2c2023');
    layer.fill(all(P.box(18, -2.2, 11, 1)), WARM, 0.7);
    return tufts(
        layer,
        [
            [-44, 4],
            [-34, 4],
            [36, 5],
            [48, 4],
        ],
        12,
    );
}

module.exports = [bellPost(), threadLanterns(), kiln(), wolfPit(), knifeTree()];
