// The four places where people still live. Each shows what its first sentence says.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const { thing, lit, shadow, grass, WARM, COOL } = require('../lib/roadside.js');
const TIMBER = '#141b24';

// A house that shows its gable, and to the left of it one long side under the roof. x is the gable's left corner.
function house(layer, x, { foot = 0, front = 60, side = 60, wall = 44, rise = 46, tone = 0, sag = 5 } = {}) {
    const eave = foot - wall;
    const ridge = eave - rise;
    const middle = x + front / 2;
    const back = middle - side;
    const [dark, own, light] = [
        ['#18222d', '#24313e', '#3a4147'],
        ['#1a2027', '#2a2d33', '#433f3d'],
        ['#15202b', '#1f2c39', '#303a44'],
    ][tone];
    layer.fill(P.polygon(`${x - side},${foot} ${x - side},${eave + 2} ${x + 2},${eave} ${x + 2},${foot}`), dark);
    const gable = P.polygon(
        `${x},${foot} ${x - 1},${eave} ${middle},${ridge + 3} ${x + front + 1},${eave} ${x + front},${foot}`,
    );
    layer.fill(gable, layer.along(x, 0, x + front, 0, own, light));
    const frame = [
        [x - 1, eave, x + front + 1, eave, 3.6],
        [x + 1.4, foot, x, eave, 3.6],
        [x + front - 1.4, foot, x + front, eave, 3.6],
        [middle, eave, middle, ridge + 6, 3],
        [x + front * 0.24, eave - rise * 0.46, x + front * 0.76, eave - rise * 0.46, 2.6],
        [x - side + 1.6, foot, x - side + 1.6, eave + 2, 3],
        [x - side / 2, foot, x - side / 2, eave + 2, 2.6],
    ];
    layer.fill(P.join(frame.map(b => B.beam(...b))), TIMBER);
    const roof = P.smooth(
        `
            ${x - side - 6},${eave + 6}! ${(x - side + back) / 2 - 2},${(eave + ridge) / 2 + 3} ${back},${ridge + 1}!
            ${back + side / 2},${ridge + sag} ${middle},${ridge - 3}! ${x + front * 0.2},${(eave + ridge) / 2 + 4}
            ${x - 6},${eave + 7}! ${x - side / 2},${eave + 7 + sag * 0.6}
        `,
    );
    layer.fill(roof, layer.down(ridge, eave + 8, '#33475b', '#1d2a38'));
    const boards = P.join(
        B.beam(x - 7, eave + 7, middle + 1, ridge - 2, 5),
        B.beam(x + front + 7, eave + 7, middle - 1, ridge - 2, 5),
    );
    layer
        .fill(boards, '#1a2029')
        .fill(P.facing(boards, 1.3, -1.1), WARM, 0.6)
        .fill(P.facing(roof, -0.6, -1.4), '#6c8ba6', 0.6);
    return { eave, ridge, middle, back };
}
// Lit windows [x, y, width, height] with the cross of their frame.
function windows(layer, list, glow = 0.42) {
    if (glow) for (const [x, y, w, h] of list) layer.glow(x + w / 2, y + h / 2, w * 2.6, h * 2.1, C.ember, glow);
    layer.fill(list.map(([x, y, w, h]) => P.box(x, y, w, h)).join(''), '#f3b75f');
    return layer.fill(
        list
            .map(([x, y, w, h]) => P.box(
                x + w / 2 - 0.6,
                y,
                1.2,
                h,
            ) + P.box(x, y + h * 0.45, w, 1.2) + P.box(x - 2, y + h, w + 4, 2))
            .join(''),
        '#4a2c1a',
    );
}
const chimney = (layer, x, foot, top, width = 11) => {
    const stack = P.join(
        P.polygon(
            `${x - width / 2},${foot} ${x - width * 0.4},${top} ${x + width * 0.4},${top} ${x + width / 2},${foot}`,
        ),
        P.box(x - width * 0.56, top - 3, width * 1.12, 4),
    );
    return lit(layer, stack, '#202b37', { warm: 0.5, cool: 0.4 });
};

// Three houses have light, the others none. The smith has not left.
function ashford() {
    const layer = thing('ashford', 420, 210, 204, 'Ashford: three houses with light, a smithy');
    const dark = [
        '-196,0 -196,-46 -204,-44 -180,-92 -150,-94 -128,-46 -134,-48 -134,0',
        '22,0 22,-70 14,-68 40,-116 84,-118 108,-66 100,-70 100,0',
    ].map(text => P.polygon(text));
    layer.fill(dark.join(''), '#22354a').fill(P.facing(dark.join(''), -0.5, -1.2), '#506b84', 0.6);
    layer.fill(P.box(-171, -74, 9, 11) + P.box(48, -92, 10, 12) + P.box(66, -92, 10, 12), '#16222f');
    shadow(layer, 0, 2, 208, 4);
    chimney(layer, -74, -100, -176, 13);
    house(layer, -66, { front: 70, side: 66, wall: 62, rise: 62 });
    layer.glow(-40, -62, 44, 52, C.ember, 0.4);
    windows(
        layer,
        [
            [-38, -92, 13, 15],
            [-54, -44, 15, 17],
        ],
        0,
    );
    layer.fill(
        P.join(P.ellipse(-45.6, -34, 3, 3.4), P.smooth('-52,-27! -51,-31 -45,-31.6 -40,-31 -39.6,-27!')),
        '#7a451f',
    );
    const door = B.roundArch(-12, 1, 18, 36);
    layer.fill(door, '#3b2c27').fill(P.facing(door, 1, -0.6), WARM, 0.5);
    house(layer, -140, { foot: 2, front: 50, side: 48, wall: 34, rise: 36, tone: 1 });
    windows(layer, [[-122, -26, 14, 14]]);
    house(layer, 34, { foot: 1, front: 44, side: 34, wall: 38, rise: 34, tone: 2 });
    windows(layer, [[49, -30, 12, 14]]);
    smithy(layer);
    const post = [-186, -170, -154].map((x, i) => P.turn(P.box(x, -17, 3.6, 20), (i * 5) % 7 - 3, x, 3));
    layer.fill(P.join(post, B.beam(-194, -12, -146, -10, 2.6)), '#131b25');
    return grass(layer, [
        [-198, 4, 12],
        [-84, 4, 10],
        [16, 4, 11],
        [203, 4, 9],
    ]);
}
// An open shed with the forge at its back; its fire and smoke are laid over it.
function smithy(layer) {
    chimney(layer, 120, -60, -198, 24);
    layer.fill(
        B.stones(4, P.polygon('110,-62 112,-190 128,-190 130,-62'), 8, { width: 8, height: 4, row: 11 }),
        '#37495a',
        0.8,
    );
    layer.fill(P.box(98, -66, 96, 67), layer.along(98, 0, 194, 0, '#1d1a1d', '#38251e', '#1b191d'));
    layer.glow(140, -32, 42, 36, C.ember, 0.8);
    lit(layer, P.polygon('102,1 103,-28 142,-28 143,1'), '#27252a', { warm: 0.5, cool: 0 });
    layer
        .fill(P.smooth('107,-28! 112,-36 122,-39 132,-36 138,-28!'), '#e9853a')
        .fill(P.smooth('114,-28! 119,-34 126,-33 131,-28!'), '#ffd084');
    // anvil on its block, hammer on the anvil
    layer.fill(P.polygon('158,1 159,-12 174,-12 175,1'), '#3b2b25');
    const anvil = P.polygon('148,-24 154,-25 181,-25 181,-20 172,-18 171,-15 175,-12 158,-12 162,-15 161,-18 152,-20');
    lit(layer, anvil, '#2e3a46', { warm: 0, cool: 0 }).fill(P.facing(anvil, -1.2, -1.2), '#ffae62', 0.8);
    layer.fill(
        P.join(B.beam(101, 2, 100, -68, 5), B.beam(192, 2, 191, -68, 5), B.beam(190, -48, 176, -66, 3.4)),
        '#2c2424',
    );
    const roof = P.smooth('88,-60! 104,-88 112,-96! 140,-93 182,-97! 194,-78 206,-60! 196,-57! 146,-62 92,-56!');
    layer
        .fill(roof, layer.down(-96, -56, '#33475b', '#1e2b39'))
        .fill(P.facing(roof, -0.6, -1.3), '#6c8ba6', 0.6)
        .fill(P.facing(roof, 0.8, 1.3), WARM, 0.7);
    // hammer, and his sign: a horseshoe
    const shoe = P.cut(P.ellipse(181, -46, 6, 7), P.ellipse(181, -45, 3, 4.4), P.box(178.6, -44, 4.8, 8));
    layer.fill(
        P.box(180.4, -60, 1.2, 8) + shoe + P.box(164, -29.6, 8, 4.8) + B.beam(168, -27, 183, -32, 1.8),
        '#8d99a4',
    );
}

// All faces are black, and the shirt on the line is very white.
function coalpit() {
    const layer = thing('coalpit', 420, 170, 164, 'Coalpit: five kilns that smoke, two black huts');
    const plumes = [
        [3, -104, -42, 118, 46, -26],
        [7, -6, -52, 112, 50, -30],
        [12, 92, -44, 116, 44, -24],
    ];
    for (const [seed, x, y, height, width, drift] of plumes)
        layer.fill(
            N.plume(seed, x, y, height, width, drift),
            layer.down(y - height * 0.96, y, ['#8a9aa8', 0], ['#70818f', 0.3], ['#5c6874', 0.6]),
        );
    kiln(layer, -52, -3, 66, 42, '#22303d', 0);
    kiln(layer, 46, -3, 70, 44, '#22303d', 0);
    shadow(layer, 0, 2, 206, 4);
    hut(layer, -168, 1);
    hut(layer, 160, 1.12);
    kiln(layer, -104, 2, 84, 48, '#1b252f', 2);
    kiln(layer, 92, 2, 80, 49, '#1b252f', 2);
    kiln(layer, -6, 4, 100, 60, '#1d2731', 3);
    // ladder and shovel of the one who watches them
    layer.fill(
        P.join(
            B.beam(34, 4, 12, -50, 2.4),
            B.beam(43, 4, 20, -52, 2.4),
            [0.15, 0.35, 0.55, 0.75].map(t => B.beam(34 - 22 * t, 4 - 54 * t, 43 - 23 * t, 4 - 56 * t, 2)),
        ),
        '#5b4636',
    );
    // the washing
    const shirt = P.smooth(
        `
            -154,-42! -147,-40 -140,-43! -134,-40 -131,-30 -131,-19! -135,-18.6! -137,-28 -139,-31! -138,-10!
            -147,-8.6 -157,-11! -155,-32! -158,-28 -160,-18! -164,-19! -163,-30 -160,-40
        `,
    );
    layer.fill(N.tapered('-196,-36 -160,-39 -122,-45', 1, 1, 1) + B.beam(-122, 4, -121, -49, 2.8), '#4a5662');
    layer
        .fill(shirt, '#dbe2e6')
        .fill(P.clip(shirt, P.smooth('-170,-50! -151,-50! -149,-30 -152,0! -170,0!')), '#9cafbc');
    return grass(layer, [
        [-204, 4, 10],
        [-58, 5, 9],
        [50, 5, 9],
        [206, 4, 9],
    ]);
}
// A heap of earth over smouldering wood, with holes that breathe.
function kiln(layer, x, foot, width, height, tone, holes) {
    const half = width / 2;
    const heap = P.smooth(
        `
            ${-half},0! ${-half * 0.86},${-height * 0.5} ${-half * 0.42},${-height * 0.92} ${-4},${-height}!
            ${4},${-height}! ${half * 0.42},${-height * 0.92} ${half * 0.86},${-height * 0.5} ${half},0!
        `,
        x,
        foot,
    );
    layer.glow(x, foot - height, 16, 12, C.ember, 0.7);
    layer.fill(heap, layer.along(x - half, 0, x + half, 0, '#131b24', tone, '#3a3735'));
    layer.fill(P.facing(heap, -1, -1), COOL, 0.4).fill(P.facing(heap, 1.2, -0.4), WARM, 0.5);
    // turf in rows, props against the heap, and small holes that breathe
    const rows = [0.3, 0.55, 0.78].map(share => {
        const w = half * Math.sqrt(1 - share * share) * 0.96;
        return N.tapered(
            [[x - w, foot - height * share], [x, foot - height * share + 5], [x + w, foot - height * share]],
            0.4,
            1.6,
            0.4,
        );
    });
    layer.fill(P.join(rows), '#0e151c', 0.5);
    if (!holes) return;
    const props = [-0.8, -0.46, 0.1, 0.5, 0.84].map(
        at => B.beam(x + half * at * 1.12, foot + 1, x + half * at * 0.86, foot - 15, 2.4),
    );
    layer.fill(P.join(props), '#35302f');
    const vents = Array.from(
        { length: holes },
        (_, i) => P.ellipse(x + half * (0.62 - i * 0.34), foot - height * (0.34 + ((i * 5) % 3) * 0.11), 2.3, 1.5),
    );
    layer.fill(vents.join(''), '#f08a3c');
}
function hut(layer, x, size) {
    const at = text => P.transform(P.polygon(text), [size, 0, 0, size, x, 2]);
    layer.fill(at('-30,0 -28,-40 28,-40 30,0'), '#12171e');
    const roof = at('-38,-36 -6,-80 8,-80 38,-36 30,-34 -30,-34');
    lit(layer, roof, '#171e27', { warm: 0.5, cool: 0.6 });
    layer.fill(at('4,0 4,-28 20,-28 20,0'), '#080b10').fill(at('-20,-28 -9,-28 -9,-18 -20,-18'), '#e8a04e');
}

// It has burned three times and begun again three times.
function lowmere() {
    const layer = thing('lowmere', 420, 150, 144, 'Lowmere: houses without roofs, light in every one');
    shadow(layer, 0, 2, 208, 4);
    const burnt = [
        [-206, -30, -178, -82, 4],
        [-122, -30, -146, -70, 4],
        [-106, -50, -66, -118, 4.4],
        [-14, -40, -46, -94, 4.4],
        [-84, -92, -30, -98, 3.6],
        [4, -30, 34, -84, 4],
        [84, -30, 66, -66, 4],
    ].map(b => B.beam(...b));
    layer.fill(P.join(burnt), '#121922').fill(P.facing(P.join(burnt), 1, -0.4), WARM, 0.5);
    // the last one gets a new roof
    const fresh = [
        [104, -46, 152, -128, 4.6],
        [200, -46, 152, -128, 4.6],
        [124, -84, 180, -84, 4],
        [152, -126, 152, -48, 3.4],
        [100, -42, 138, -124, 4],
        [138, -124, 154, -128, 4],
    ].map(b => B.beam(...b));
    lit(layer, P.join(fresh), '#80674a', { warm: 0.7, cool: 0.3 });
    umbrella(layer, -152, -56);
    ruin(
        layer,
        -180,
        '-206,2 -206,-34 -198,-40 -190,-36 -180,-48',
        '-180,2 -180,-48 -168,-54 -160,-44 -148,-50 -138,-38 -128,-40 -120,-28 -120,2',
        [[-164, -30, 14, 16]],
    );
    const tall = '-76,3 -76,-72 -68,-84 -60,-96 -50,-92 -44,-74 -34,-70 -28,-52 -18,-54 -12,-40 -12,3';
    ruin(layer, -76, '-108,3 -108,-54 -98,-62 -90,-56 -76,-72', tall, [
        [-58, -78, 11, 13],
        [-64, -38, 15, 17],
    ]);
    ruin(
        layer,
        26,
        '2,2 2,-30 10,-34 18,-28 26,-40',
        '26,2 26,-40 36,-44 44,-34 58,-38 66,-28 78,-32 86,-22 86,2',
        [[36, -24, 12, 13]],
    );
    ruin(
        layer,
        128,
        '98,3 98,-44 108,-50 118,-46 128,-54',
        '128,3 128,-54 142,-60 156,-52 172,-58 186,-50 200,-50 202,3',
        [[140, -36, 15, 17]],
    );
    const doors = [
        [-26, 3, 15, 31],
        [70, 2, 14, 25],
        [180, 3, 16, 33],
    ].map(d => B.roundArch(...d));
    layer.fill(P.join(doors[0], doors[1]), '#0d131a').fill(doors[2], layer.down(-30, 3, '#a0602f', '#e0a052'));
    const rungs = [0.14, 0.3, 0.46, 0.62, 0.78, 0.92].map(
        t => B.beam(100 + 16 * t, 5 - 88 * t, 109 + 16 * t, 5 - 88 * t, 2),
    );
    layer.fill(P.join(B.beam(100, 5, 116, -84, 2.4), B.beam(109, 5, 125, -84, 2.4), rungs), '#7a5f45');
    return grass(layer, [
        [-114, 4, 11],
        [-4, 4, 12],
        [92, 4, 10],
    ]);
}
// Walls without a roof: a side in the dark, a front that the fire inside lights along its broken edge.
function ruin(layer, corner, sideText, frontText, holes) {
    const side = P.polygon(`${sideText} ${corner},3`);
    const front = P.polygon(frontText);
    const b = P.bounds(front);
    layer.glow((corner + b.right) / 2 - 8, b.top + 22, 56, 36, C.ember, 0.5);
    layer.fill(side, '#131b24').fill(front, layer.along(b.left, 0, b.right, 0, '#222d38', '#403f3e'));
    layer.fill(P.clip(B.stones(corner, front, 9, { width: 10, height: 4, row: 9 }), front), '#18212b', 0.55);
    // soot above every window
    layer.fill(
        P.clip(
            holes
                .map(([x, y, w]) => P.smooth([
                    { x: x - 2, y, corner: true },
                    { x: x + w * 0.1, y: y - 12 },
                    { x: x + w * 0.6, y: y - 22, corner: true },
                    { x: x + w, y: y - 10 },
                    { x: x + w + 2, y, corner: true },
                ]))
                .join(''),
            front,
        ),
        '#0c1117',
        0.65,
    );
    layer.fill(P.facing(P.join(side, front), 0.3, -1.6), '#e09a55', 0.7);
    windows(layer, holes, 0.32);
}
// Somebody has a roof of a kind.
function umbrella(layer, x, y) {
    const cloth = P.smooth(
        '-26,-8! -22,-24 -8,-33 0,-34! 8,-33 22,-24 26,-8! 20,-12 13,-8! 6,-12 0,-8! -7,-12 -13,-8! -20,-12',
        x,
        y,
    );
    layer.fill(P.box(x - 0.9, y - 38, 1.8, 50), '#2b2322');
    lit(layer, cloth, '#7a343a', { warm: 0, cool: 0.5 });
    layer.fill(P.clip(cloth, P.smooth('0,-34! 9,-22 13,-8! -13,-8! -9,-22', x, y)), '#a04a41');
}

// They meant to stay for one night. Now there is a chimney, and a door with a step.
function gatefield() {
    const layer = thing('gatefield', 420, 150, 144, 'Gatefield: patched tents, one of them with a chimney');
    shadow(layer, 0, 2, 208, 4);
    const back = ['-178,0 -140,-84 -132,-84 -96,0', '70,0 108,-92 116,-92 156,0'].map(text => P.polygon(text));
    layer.fill(back.join(''), '#263a4e').fill(P.facing(back.join(''), -0.6, -1), '#5d7b96', 0.5);
    // the chimney, of good stone
    const stack = P.join(P.polygon('-46,2 -44,-124 -24,-124 -20,2'), P.box(-48, -130, 28, 7));
    lit(layer, stack, '#2b3845', { warm: 0.7, cool: 0.5 });
    layer.fill(
        B.stones(6, P.polygon('-42,-64 -41,-120 -28,-120 -26,-64'), 10, { width: 8, height: 4, row: 8 }),
        '#4d6072',
        0.8,
    );
    tent(layer, { x: -6, foot: 3, half: 74, height: 94, tones: ['#2e3a41', '#56584f', '#86795f'], lit: true });
    tent(layer, { x: -150, foot: 3, half: 52, height: 66, tones: ['#27353a', '#3d4c4b', '#5a6157'] });
    tent(layer, { x: 138, foot: 3, half: 62, height: 74, tones: ['#33292e', '#563a3c', '#7a5046'] });
    const patches = [
        ['-48,-22 -34,-31 -24,-16 -38,-7', '#7a4a3c'],
        ['22,-44 33,-50 41,-38 30,-31', '#3f5a63'],
        ['-184,-14 -172,-19 -167,-7 -179,-3', '#7d7258'],
        ['152,-38 161,-41 167,-30 158,-26', '#6f6a58'],
        ['166,-20 175,-17 179,-5 169,-7', '#47545a'],
    ].map(([text, tone]) => [P.polygon(text), tone]);
    for (const [patch, tone] of patches) layer.fill(patch, tone);
    layer.fill(P.join(patches.map(([patch]) => P.cut(patch, P.transform(patch, shrunk(patch))))), '#161b21', 0.4);
    door(layer, 72, 4);
    const lines = [
        [-204, 4, -182, -30, 1.2],
        [202, 4, 178, -34, 1.2],
    ].map(b => B.beam(...b));
    layer.fill(lines.join(''), '#8a7a62', 0.7);
    return grass(layer, [
        [-96, 5, 11],
        [-204, 4, 8],
        [204, 4, 8],
    ]);
}
// Matrix that makes a shape a little smaller about its middle.
function shrunk(path, by = 0.84) {
    const { left, right, top, bottom } = P.bounds(path);
    return [by, 0, 0, by, ((left + right) / 2) * (1 - by), ((top + bottom) / 2) * (1 - by)];
}
// A ridge tent from its open end: cloth left and right of the gap.
function tent(layer, { x, foot, half, height, tones, lit: burns = false }) {
    const top = foot - height;
    const whole = P.smooth(
        `
            ${x - half},${foot}! ${x - half * 0.42},${foot - height * 0.5} ${x - 2},${top}! ${x + 3},${top}!
            ${x + half * 0.44},${foot - height * 0.5} ${x + half},${foot}!
        `,
    );
    if (burns) layer.glow(x + 6, foot - 30, half * 1.1, height * 0.7, C.ember, 0.4);
    layer.fill(B.beam(x - 6, top - 9, x + 3, top + 12, 2.6) + B.beam(x + 8, top - 9, x - 1, top + 12, 2.6), '#3c2f29');
    layer.fill(whole, layer.along(x - half, 0, x + half, 0, ...tones));
    layer.fill(P.facing(whole, -1, -0.7), COOL, 0.5).fill(P.facing(whole, 1.2, -0.8), WARM, 0.7);
    const gap = P.smooth(
        `
            ${x - 2},${top + 12}! ${x + half * 0.06},${foot - height * 0.4} ${x + half * 0.26},${foot}!
            ${x - half * 0.2},${foot}! ${x - half * 0.1},${foot - height * 0.4}
        `,
    );
    layer.fill(gap, burns ? layer.down(top + 12, foot, '#7c4526', '#eaa552') : '#0e141b');
    const folds = [-0.66, -0.42, 0.5, 0.74].map(share => N.tapered(
        [[x, top + 6], [x + half * share * 0.5, foot - height * 0.44], [x + half * share, foot]],
        0.4,
        1.2,
        2,
    ));
    layer.fill(folds.join(''), '#10161d', 0.35);
}
function door(layer, x, foot) {
    layer.fill(P.box(x - 18, foot - 4, 36, 4), '#4a5560').fill(P.box(x - 18, foot - 4, 36, 1.2), '#a88357');
    lit(
        layer,
        P.join(
            P.box(x - 14, foot - 56, 28, 52),
            P.polygon(`${x - 18},${foot - 55} ${x},${foot - 64} ${x + 18},${foot - 55}`),
        ),
        '#2b2625',
        { warm: 0.8, cool: 0.5 },
    );
    layer
        .fill(P.box(x - 10, foot - 51, 20, 47), '#3e6a68')
        .fill(
            P.box(x - 7, foot - 47, 6, 16) + P.box(x + 1.4, foot - 47, 6, 16) + P.box(x - 7, foot - 27, 14.4, 18),
            '#2b4d4f',
        );
    layer.fill(P.ellipse(x + 7.4, foot - 28, 1.4), '#ffcf7d');
    const pot = P.polygon(`${x + 20},${foot - 9} ${x + 31},${foot - 9} ${x + 29},${foot} ${x + 22},${foot}`);
    layer
        .fill(N.tuft(4, x + 25.5, foot - 8, 13, 6), '#3d5a48')
        .fill(pot, '#8a5138')
        .fill(
            [[20, -19], [25.5, -23], [31, -18]].map(([dx, dy]) => P.ellipse(x + dx, foot + dy, 2.3)).join(''),
            '#d9a25c',
        );
}

module.exports = [ashford(), coalpit(), lowmere(), gatefield()];
