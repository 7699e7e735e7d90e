// Where something lies hidden: the fallen tower, the mine, the door in the bank.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const { thing, lit, shadow, grass, WARM } = require('../lib/roadside.js');

// Leaves of ivy along hanging strands [x, y, length, sway].
function ivy(seed, strands, size = 3.4) {
    const chance = P.random(seed);
    let leaves = '';
    for (const [x, y, length, sway = 0] of strands)
        for (let at = 0; at < length; at += size * 0.85) {
            const s = size * chance.between(0.75, 1.25) * (1 - (at / length) * 0.4);
            const px = x + sway * (at / length) ** 2 + chance.between(-1, 1) * size * 0.9;
            const turned = chance.between(0, 6.3);
            const corners = [1, 0.62, 0.95, 0.6, 0.95, 0.62].map((reach, i) => {
                const angle = turned + (i * Math.PI) / 3;
                return [px + Math.cos(angle) * reach * s, y + at + Math.sin(angle) * reach * s];
            });
            leaves += P.outline(corners);
        }
    return leaves;
}

// The stairs are still there, and half of the door that they led to. A raven has the room above.
function fallenTower() {
    const layer = thing('fallen-tower', 190, 230, 224, 'stairs that lead nowhere, a wrapped bundle on the lowest step');
    shadow(layer, 0, 1, 94, 5);
    const shell = P.cut(
        P.polygon(
            `
                -92,2 -88,-150 -91,-192 -85,-204 -80,-202 -77,-218 -68,-221 -64,-209 -54,-212 -42,-208 -33,-200 -37,-192
                -44,-197 -51,-193 -55,-183 -56,-139 -40,-136 -36,-112 -28,-90 -20,-40 -16,2
            `,
        ),
        B.pointedArch(-66, -58, 12, 34),
    );
    layer.fill(shell, layer.along(-92, 0, -20, 0, '#1a2735', '#2a3a4a', '#39444f'));
    const marks = B.stones(
        5,
        P.polygon('-86,-8 -84,-196 -62,-196 -58,-140 -40,-90 -26,-8'),
        15,
        { width: 12, height: 5, row: 13 },
    );
    layer.fill(P.clip(marks, shell), '#3c5064', 0.7);
    layer.fill(P.facing(shell, -1.2, -1), '#6c8ba6', 0.6).fill(P.facing(shell, 1.3, -0.3), WARM, 0.55);
    // from the lowest step up to the threshold
    const steps = 9;
    const treads = [];
    let profile = '88,2';
    for (let i = 0; i < steps; i++) {
        const x = 88 - i * 15.5;
        const y = -(i + 1) * 15.4;
        profile += ` ${x},${y} ${x - 15.5},${y}`;
        treads.push(P.box(x - 15.5, y, 15.5, 2.4));
    }
    const stair = P.cut(
        P.polygon(`${profile} -52,-118 -48,-112 -38,-110 -30,-96 -20,-92 -14,-76 -16,2`),
        B.roundArch(18, 3, 26, 46),
    );
    layer.fill(stair, layer.along(-50, 0, 88, 0, '#202c38', '#2c3844', '#4a4640'));
    const worn = B.stones(
        11,
        P.polygon('-10,-4 -10,-84 6,-70 38,-40 70,-10 70,-4'),
        14,
        { width: 13, height: 5, row: 11 },
    );
    layer.fill(P.clip(worn, stair), '#18232e', 0.6);
    layer.fill(P.join(treads), '#8a6d4b').fill(P.join(treads.slice(5)), '#55697c', 0.7);
    layer.fill(P.facing(stair, 1.2, 0), WARM, 0.6);
    layer.fill(
        ivy(4, [[-86, -196, 76, 3], [-79, -204, 46, -3], [-40, -202, 22, 2], [-30, -84, 40, 4], [-23, -60, 34, -2]]),
        '#2b4038',
    );
    const rubble = [
        [-74, 4, 30, 16],
        [-50, 5, 20, 10],
        [40, 5, 17, 9],
    ].map(s => N.boulder(...s));
    layer.fill(rubble.map(s => s.whole).join(''), '#17212c').fill(rubble.map(s => s.top).join(''), '#34434f');
    // the bundle
    const cloth = P.smooth('62,-15! 61,-24 66,-30 73,-31! 70,-37! 75,-35! 80,-38! 77,-31! 85,-28 88,-22 86,-15!');
    lit(layer, cloth, '#8f7a5c', { warm: 0, cool: 0.5 });
    layer
        .fill(P.facing(cloth, 1.8, -0.8), '#ffd79a', 0.85)
        .fill(P.clip(cloth, P.polygon('60,-14 60,-30 70,-30 68,-14')), '#4b4238', 0.7);
    layer.fill(
        N.tapered('62,-22 74,-20 87,-23', 1.3, 1.6, 1.3) + N.tapered('74,-31 73,-22 74,-15', 1.3, 1.6, 1.3),
        '#8d3c42',
    );
    raven(layer, -44, -138.6);
    return grass(layer, [
        [-88, 4, 15],
        [-22, 4, 12],
        [90, 4, 8],
    ]);
}
function raven(layer, x, y) {
    const bird = P.smooth('-12,-2! -6,-9 0,-14 3,-17 7,-17 9,-15! 14,-13.4! 9,-12.4! 8,-8 4,-4 1,-3.4! -2,-4!', x, y);
    return layer
        .fill(bird + P.box(x + 0.6, y - 4, 1, 4.4) + P.box(x + 3.2, y - 4.4, 1, 4.8), '#0b1017')
        .fill(P.facing(bird, 0.8, -0.8), '#a9814f', 0.7);
}

// No lantern beyond this point.
function mine() {
    const layer = thing('mine', 220, 160, 154, 'a timbered mouth in the rock, rails, three kegs of powder');
    shadow(layer, 0, 2, 110, 4);
    const rock = P.polygon(
        `
            -110,4 -108,-32 -98,-58 -86,-66 -80,-96 -62,-112 -52,-136 -26,-148 -4,-142 16,-152 38,-140 46,-118 66,-104
            72,-74 84,-58 88,-24 98,-8 100,4
        `,
    );
    layer.fill(rock, layer.along(-100, 0, 90, 0, '#16202b', '#202c39', '#2c3742'));
    const planes = [
        '-80,-96 -62,-112 -52,-136 -26,-148 -36,-118 -54,-100',
        '-4,-142 16,-152 38,-140 46,-118 28,-122 10,-118',
        '46,-118 66,-104 72,-74 60,-86 50,-96',
        '-108,-32 -98,-58 -86,-66 -84,-46 -94,-34',
    ].map(text => P.polygon(text));
    layer
        .fill(planes.join(''), '#33465a')
        .fill(P.polygon('72,-74 84,-58 88,-24 98,-8 100,4 74,4 66,-40'), '#463f3b', 0.8);
    layer.fill(P.facing(rock, -1, -1.2), '#6c8ba6', 0.45);
    // the shaft: each frame smaller and darker
    layer.fill(P.polygon('-44,3 -37,-82 37,-82 44,3'), '#070b11');
    layer.fill(P.polygon('-44,3 -19,-15 19,-15 44,3'), layer.down(-15, 3, '#0b1017', '#1a222b'));
    layer.fill(
        P.join(B.beam(-22, -12, -19, -62, 4), B.beam(22, -12, 19, -62, 4), B.beam(-25, -62, 25, -62, 5)),
        '#242024',
    );
    const sleepers = [
        [-12, 7],
        [-8, 10],
        [-3, 14],
        [3, 19],
    ];
    layer.fill(sleepers.map(([y, half]) => P.box(-half, y - 0.8, 2 * half, 1.2 + half / 12)).join(''), '#443329');
    layer.fill(N.tapered('-4,-14 -8,-6 -15,6', 0.8, 1.5, 2.6) + N.tapered('4,-14 8,-6 15,6', 0.8, 1.5, 2.6), '#71879a');
    const timber = P.join(B.beam(-46, 4, -39, -86, 10), B.beam(46, 4, 39, -86, 10));
    lit(layer, timber, '#3a2f2b', { warm: 0.75, cool: 0.5 });
    lit(layer, B.beam(-58, -86, 57, -90, 13), '#46372e', { warm: 0.75, cool: 0.6 });
    layer.fill(
        N.tapered('-50,-86 -10,-88 40,-90', 0.5, 1.6, 0.5) + P.ellipse(-41, -86, 1.5) + P.ellipse(41, -89, 1.5),
        '#1b181b',
    );
    sign(layer, 1, -60);
    for (const [x, y, s] of [
        [62, 3, 1],
        [88, 3, 1],
        [75, -24, 0.96],
    ])
        keg(layer, x, y, s);
    const stones = [
        [-72, 5, 34, 20],
        [-97, 5, 22, 12],
    ].map(s => N.boulder(...s));
    layer.fill(stones.map(s => s.whole).join(''), '#141d27').fill(stones.map(s => s.top).join(''), '#32414f');
    return grass(layer, [
        [-54, 4, 12],
        [-106, 4, 12],
        [104, 4, 9],
    ]);
}
// A lantern, crossed out.
function sign(layer, x, y) {
    layer.fill(P.box(x - 10, y - 26, 1.2, 12) + P.box(x + 9, y - 26, 1.2, 12), '#5d4a3a');
    const board = P.turn(P.box(x - 15, y - 15, 30, 31), -4, x, y - 15);
    lit(layer, board, '#7d674b', { warm: 0.8 });
    const lamp = P.join(P.polygon('-8,-5 0,-11 8,-5 5,-5 5,8 7,8 7,11 -7,11 -7,8 -5,8 -5,-5', x, y));
    layer.fill(P.cut(lamp, P.box(x - 2.6, y - 3, 5.2, 9)), '#17161a');
    return layer.fill(P.turn(P.box(x - 18, y - 1.6, 36, 3.2), 42, x, y), '#b0463a');
}
function keg(layer, x, y, size) {
    const at = path => P.transform(path, [size, 0, 0, size, x, y]);
    const body = at(P.smooth('-10,0! -12.6,-8 -12.6,-18 -10,-26! 10,-26! 12.6,-18 12.6,-8 10,0!'));
    lit(layer, body, layer.along(x - 12, 0, x + 12, 0, '#2a2226', '#54402f', '#73573c'), { warm: 0.7, cool: 0.4 });
    return layer
        .fill(at(P.box(-12, -20.6, 24, 2.6) + P.box(-12, -7.6, 24, 2.6)), '#1b1f27')
        .fill(at(P.smooth('0,-17.4! 3,-13 0,-9.6 -3,-13')), '#17141a');
}

// Iron under ivy. Nobody has come for years, but the keyhole gleams, and somebody small lives there.
function hiddenDoor() {
    const layer = thing('hidden-door', 170, 150, 144, 'an iron door under ivy in a bank; its keyhole gleams');
    const tree = N.bareTree(21, -40, -88, 58, 7, { lean: -0.35, forks: 3 });
    layer.fill(tree, '#16212c').fill(P.facing(tree, -0.7, -0.5), '#5d7b96', 0.4);
    const tufts = [
        [-58, -80, 13],
        [-22, -101, 14],
        [-6, -106, 17],
        [12, -106, 13],
        [28, -101, 18],
        [46, -88, 14],
        [60, -72, 12],
    ].map(([x, y, size], i) => N.tuft(i * 5 + 2, x, y + 3, size, 6));
    layer.fill(tufts.join(''), '#243440');
    const bank = P.smooth(
        `
            -85,4! -84,-26 -76,-44! -72,-64 -58,-80 -44,-88! -26,-101 0,-108 26,-104 44,-90! 54,-82 64,-66 68,-48!
            80,-34 85,4!
        `,
    );
    layer.fill(bank, layer.along(-84, 0, 84, 0, '#16212c', '#1f2c37', '#2e3638'));
    layer.fill(P.facing(bank, -1.2, -1.6), '#5d7b96', 0.4).fill(P.facing(bank, 1.2, 0), WARM, 0.35);
    const root = N.tapered('-46,-90 -46,-76 -53,-62 -50,-46', 6, 4, 2.4, 0.6);
    layer.fill(P.join(root, N.tapered('-46,-78 -40,-70 -41,-58', 3, 2, 0.5)), '#111920');
    const arch = P.cut(B.roundArch(4, 3, 80, 94), B.roundArch(4, 4, 60, 82));
    layer.fill(arch, layer.along(-38, 0, 44, 0, '#2a3949', '#3f4d5a', '#5c5a54'));
    const joints = [-88, -62, -36, 0, 36, 62, 88].map(a => P.turn(P.box(3.2, -92, 1.6, 16), a, 4, -51));
    layer.fill(P.clip(P.join(joints, P.box(-40, -32, 88, 1.5), P.box(-40, -14, 88, 1.5)), arch), '#141d27');
    const door = B.roundArch(4, 3, 60, 82);
    layer.fill(door, layer.along(-26, 0, 34, 0, '#141c26', '#26323e', '#3b4650'));
    layer.fill(P.cut(door, P.shift(door, 4, 3)), '#080d14', 0.8);
    const bands = P.clip(P.join(P.box(-30, -59, 68, 6.6), P.box(-30, -20, 68, 6.6)), door);
    layer.fill(bands, '#4a5966').fill(P.facing(bands, 0, -1), '#8fa3b2', 0.7).fill(P.box(3.2, -79, 1.6, 80), '#0c1219');
    const rivets = [-20, -9, 15, 27].map(x => P.ellipse(x, -55.6, 1.5) + P.ellipse(x, -16.6, 1.5));
    layer.fill(rivets.join(''), '#11171f');
    layer.glow(17, -38, 26, 26, C.ember, 0.5);
    lit(layer, P.smooth('11,-47! 23,-47! 24,-37 17,-27! 10,-37'), '#8a6638', { warm: 0.9, cool: 0 });
    layer.fill(P.join(P.ellipse(17, -40.6, 2.3), P.polygon('16,-40 18,-40 19,-33 15,-33')), '#fff0c0');
    const strands = [
        [-34, -86, 80, 4],
        [-25, -94, 66, -4],
        [-15, -97, 52, 5],
        [-4, -99, 34, -3],
        [6, -100, 22, 2],
        [17, -99, 30, 4],
        [28, -95, 40, 3],
        [38, -88, 62, 4],
        [45, -78, 44, 2],
    ];
    const nearer = (from, share) => strands.slice(from).map(
        ([x, y, length, sway]) => [x + 2, y - 3, length * share, sway],
    );
    layer.fill(ivy(3, strands, 5), '#1d3230').fill(ivy(8, nearer(0, 0.8), 4), '#33504a');
    layer.fill(ivy(12, nearer(4, 0.6), 3), '#6d7350', 0.9);
    const rocks = [
        [-62, 4, 40, 34],
        [-74, 5, 22, 17],
        [68, 4, 30, 22],
    ].map(s => N.boulder(...s));
    layer.fill(rocks.map(s => s.whole).join(''), '#1a2530').fill(rocks.map(s => s.top).join(''), '#394957');
    rat(layer, 58, 3);
    return grass(layer, [
        [-46, 4, 11],
        [78, 4, 9],
    ]);
}
function rat(layer, x, y) {
    const body = P.smooth('-10,0! -12,-8 -6,-14 0,-18! -1,-22 3,-22.6! 5,-20! 10,-17 12,-15! 8,-12.6 6,-8 7,0!', x, y);
    return lit(layer, body, '#4b4441', { warm: 0.9, cool: 0.4 }).fill(
        N.tapered([[x - 9, y - 1], [x - 17, y], [x - 20, y - 5]], 1.8, 1.4, 0.6),
        '#7b5f56',
    ).fill(P.ellipse(x + 6, y - 17, 0.9), '#ffe2a6');
}

module.exports = [fallenTower(), mine(), hiddenDoor()];
