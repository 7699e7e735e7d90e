// Causeway: planks on piles over the Ash Moor, black pools, and far off the old tower that nobody lights.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const W = require('../lib/water.js');
const March = require('../lib/march.js');

const sky = () => March.sky(['#0e1624', '#1a2939', '#2f4355', '#4d6677', '#748b99'], 41, [
    [330, 62, 480, 14, C.cloud[0], 0.9],
    [860, 112, 460, 13, C.cloud[1], 0.8],
    [1290, 66, 400, 12, C.cloud[0], 0.8],
    [560, 172, 420, 10, '#4a6072', 0.5],
    [1130, 186, 380, 9, '#4a6072', 0.45],
]);

// The plain lies flat as far as one sees; only the tower has a hill.
const towerAt = 262;
const plain = March.waves(270, [2, 3, 1], [1, 8]);
const rise = x => plain(x) - 24 * Math.exp(-(((x - towerAt) / 105) ** 2)) - 9 * Math.exp(-(((x - 900) / 170) ** 2));
function far() {
    const far = March.layer('far', 0.1, March.WALK);
    const peaks = March.waves(250, [9, 2, 2.4], [6, 5, 1], [3, 9]);
    far.fill(March.land(peaks, 300), far.down(228, 282, '#3d566b', '#6b8494'));
    tower(far, towerAt, 250);
    far.fill(
        March.land(rise, 345, 24) + N.grass(4, 0, March.WIDTH, rise, 150, 2, 7, { width: 1.6 }),
        far.down(246, 322, '#3c5366', '#4a6274', '#2c3f51')
    );
    beacon(far, 1060, rise(1060));
    far.fill(
        N.firs(14, 800, 960, x => rise(x) + 1, 6, 6, 17) +
            [[640, 196, 1], [662, 204, 0.8], [618, 206, 0.7], [690, 215, 0.7]]
                .map(([x, y, size]) => N.bird(x, y, size, -6))
                .join(''),
        '#34495b'
    );
    const pools = [
        [90, 283, 130, 2.2],
        [470, 288, 210, 4],
        [700, 280, 90, 1.5],
        [905, 292, 150, 3.4],
        [1150, 284, 110, 2.2],
        [1330, 294, 120, 3.6],
        [640, 302, 120, 3.6],
        [180, 301, 150, 4],
    ].map(pool => N.patch(...pool));
    far.fill(pools.map(pool => P.shift(pool, 0, -1)).join(''), '#233546', 0.8).fill(pools.join(''), '#7f97a5', 0.75);
    return wanderers(far, 455, rise(480) + 0.6);
}
function tower(layer, x, foot) {
    const walls = P.polygon(
        `
            19,4 19,-66 26,-71 31,-69 34,-72 39,-67 41,-58 46,-53 45,-39 50,-28 51,4
            56,4 56,-18 60,-21 63,-18 66,-25 70,-21 75,-17 77,-28 85,-33 94,-31 99,-24 101,4 91,4 91,-12 87,-18
            83,-12 82,4
        `,
        x - 30,
        foot,
    );
    const front = P.polygon(
        `
            -2,4 1,-34 3,-72 -1,-77 -1,-94 4,-94 4,-89 8,-89 8,-95 13,-95 13,-90 17,-90 17,-93 21,-92 24,-87
            27,-85 27,-80 23,-77 24,-69 30,-63 28,-55 34,-47 35,-36 39,-27 42,4
        `,
        x - 30,
        foot,
    );
    layer.fill(walls, '#41596c').fill(front, layer.down(160, 262, '#1f3041', '#31475a'));
    return layer.fill(P.facing(front, 1.3, -0.9), '#6f8ba0', 0.8);
}
// One of the beacons that warned each other once: a mast, a ladder, and a basket without a fire.
function beacon(layer, x, foot) {
    const mast = P.join(
        B.beam(x, foot + 3, x + 3, foot - 62, 2.6),
        B.beam(x - 13, foot + 3, x + 1.6, foot - 36, 1.6),
        B.beam(x + 15, foot + 3, x + 2, foot - 36, 1.6),
        P.polygon(
            `
                -8,-74 -5,-61 11,-61 14,-74 11.6,-74 10,-69 7,-69 6.4,-75 4.4,-75 4,-69 1,-69 0.4,-75
                -1.6,-75 -1.4,-69 -4.6,-69 -5.8,-74
            `,
            x,
            foot
        ),
    );
    return layer.fill(mast, '#2f4456');
}
// Across the water somebody walks with a lantern, as fast as you.
function wanderers(layer, x, foot) {
    const people = [0, 9, 17, 27, 35, 45].map((dx, i) => {
        const tall = [12, 13, 11.5, 13, 12.4, 13.6][i];
        return P.join(
            P.ellipse(x + dx, foot - tall + 1.6, 1.5, 1.7),
            P.smooth(
                `
                    -1.9,${-tall + 3.4} 0,${-tall + 2.6} 1.9,${-tall + 3.6} 2.2,-4! 2.9,0! 1.3,0! 0.2,-3.4!
                    -1.6,0! -3,0! -2.1,-4!
                `,
                x + dx,
                foot
            ),
        );
    });
    const pole = N.tapered([[x + 46, foot - 6], [x + 50, foot - 15], [x + 53, foot - 15.6]], 0.9, 0.8, 0.7);
    const all = P.join(people, pole);
    layer.fill(all, '#1f3040').glow(x + 53.4, foot - 13, 20, 20, C.ember, 0.6);
    return layer.fill(P.box(x + 52.1, foot - 15, 2.7, 3.6), C.window);
}

function middle() {
    const middle = March.layer('middle', 0.36, March.WALK);
    const bog = March.waves(304, [3, 3, 0.5], [1.6, 7, 1]);
    const trees = [
        N.bareTree(71, 210, 306, 104, 6, { lean: 0.14, forks: 3 }),
        N.bareTree(75, 262, 306, 70, 4.6, { lean: -0.1, forks: 3 }),
        N.bareTree(77, 1180, 306, 96, 6, { lean: -0.1, forks: 3 }),
    ];
    middle.fill(trees.join(''), '#273a4b');
    const reeds = [
        [600, 34, 22, 34],
        [690, 20, 12, 26],
        [960, 40, 24, 36],
        [1330, 30, 18, 32],
        [60, 26, 16, 28],
        [420, 22, 12, 24],
    ].map(([x, spread, count, height], i) => W.reeds(i + 5, x, bog(x) + 4, spread, count, height));
    middle.fill(reeds.join(''), '#26394a');
    middle.fill(
        March.land(bog, 345) + N.grass(7, 0, March.WIDTH, bog, 170, 3, 11, { width: 2.2 }),
        middle.down(298, 328, '#2a3e4f', '#22323f'),
    );
    const pools = [
        [330, 316, 120, 3],
        [800, 315, 170, 3.6],
        [1090, 317, 90, 2.6],
        [1400, 316, 90, 2.6],
    ].map(pool => N.patch(...pool));
    return middle
        .fill(pools.map(pool => P.shift(pool, 0, -1.2)).join(''), '#172531')
        .fill(pools.join(''), '#637c8c', 0.8);
}

// A walk of planks on piles. Where it has a gap, exactly eleven planks are missing.
function near() {
    const near = March.layer('near', 0.75, March.WALK);
    const bank = March.waves(318, [2, 4, 1], [1.4, 9, 2]);
    const [from, to, deck] = [150, 720, 294];
    const plank = 11;
    const gap = 30; // number of the first missing plank
    const chance = P.random(12);
    const planks = [];
    const piles = [];
    for (let i = 0; from + i * plank < to; i++) {
        const x = from + i * plank;
        if (i < gap || i >= gap + 11)
            planks.push(P.turn(P.box(x, deck - 4, plank - 1.2, 4.4), chance.between(-2.5, 2.5), x + 5, deck));
        if (i % 7 === 2)
            piles.push(P.polygon(`-3,34 -2.6,${-6 - 9 * chance()} 2.6,${-7 - 9 * chance()} 3,34`, x, deck));
    }
    const beams = P.join(
        B.beam(from - 8, deck + 3, from + gap * plank + 9, deck + 2.6, 4),
        B.beam(from + (gap + 11) * plank - 7, deck + 2, to + 6, deck + 3, 4)
    );
    // Somebody's boot, put there to dry.
    const boot = P.smooth(
        '-4.2,2! -4,-12 -5,-15 -12,-17 -12.6,-20.4! 3.4,-21! 4.2,-14 4,2!', from + 44 * plank, deck - 6
    );
    const walk = P.join(planks, piles, beams, boot);
    near.fill(N.bareTree(52, 1090, 320, 196, 13, { lean: -0.13 }), '#16222e');
    near.fill(walk, '#16212c').fill(P.facing(walk, 0.7, -1), '#5b748a', 0.75);
    const reeds = [
        [90, 30, 20, 52],
        [560, 26, 16, 44],
        [800, 44, 30, 58],
        [930, 24, 14, 40],
        [1270, 46, 30, 60],
        [1400, 22, 14, 44],
    ].map(([x, spread, count, height], i) => W.reeds(i + 31, x, bank(x) + 4, spread, count, height));
    return near.fill(
        March.land(bank, 345) + N.grass(6, 0, March.WIDTH, bank, 150, 3, 13) + reeds.join(''),
        near.down(270, 326, '#182530', '#1a2833'),
    );
}

// Where it is soft, planks lie across the way.
function ground() {
    const ground = March.ground(['#232f39', '#1a252e', '#0e161d'], 44);
    const chance = P.random(3);
    const planks = [];
    const sleepers = [];
    for (const [from, to] of [[90, 500], [800, 1130]]) {
        for (const [y, height] of [[325.5, 4.4], [331.6, 5.2], [338.6, 6]])
            for (let x = from + chance.between(0, 40); x < to;) {
                const length = chance.between(80, 130);
                const drop = chance.between(-0.8, 0.8);
                if (chance() < 0.85)
                    planks.push(P.polygon(`
                        ${x},${y} ${x + length},${y + drop} ${x + length + 2},${y + height + drop}
                        ${x - 1},${y + height}
                    `));
                x += length + 4;
            }
        for (let x = from + 24; x < to; x += 62)
            sleepers.push(P.polygon(`${x},323 ${x + 7},323 ${x + 9},349 ${x + 1},349`));
    }
    ground.fill(sleepers.join(''), '#0f171e')
        .fill(planks.map(plank => P.shift(plank, 0, 2)).join(''), '#0b1219', 0.8)
        .fill(planks.join(''), ground.down(324, 346, '#303e49', '#28343e'));
    const pools = [
        [600, 362, 96, 5],
        [690, 366, 84, 4.4],
        [1230, 358, 120, 5],
        [1160, 363, 70, 4],
        [250, 374, 110, 5],
        [930, 378, 90, 5],
    ];
    const water = P.join(pools.map(pool => N.patch(...pool)));
    return ground.fill(P.shift(water, 0, -1.6), '#090f15')
        .fill(water, ground.down(353, 380, '#324552', '#16222c'))
        .fill(P.facing(water, 0, 1), '#5d7686', 0.6);
}
function foreground() {
    const front = March.front(46);
    const reeds = [
        [140, 50, 22, 46],
        [700, 60, 26, 50],
        [1120, 40, 18, 44],
    ].map(([x, spread, count, height], i) => W.reeds(i + 61, x, 402, spread, count, height));
    return front.fill(reeds.join(''), C.front);
}
module.exports = {
    frame: March.frame,
    use: 'march strip: black pools, reeds, planks on piles, the old tower far off',
    layers: () => [sky(), March.moon(), far(), middle(), near(), ground(), foreground()],
};
