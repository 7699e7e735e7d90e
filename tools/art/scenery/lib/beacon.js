// The top of the last tower, cold and burning: one drawing, so that the player knows the place again.
const P = require('./paths.js');
const N = require('./nature.js');
const B = require('./buildings.js');
const C = require('./colours.js');
const Layer = require('./layer.js');
const Battle = require('./battle.js');
const { LEFT, RIGHT } = Battle;

const FIRE = [360, 430]; // middle of the bowl's rim
const HORIZON = 360;
const FLAME = '#ff9c3f';
const AMBER = '#ffc671';

// Points along a smooth line, closer together where `step` is small; step gets the share of the way.
function along(line, step) {
    const found = [];
    const at = (k, t) => {
        const [a, b, c, d] = [-1, 0, 1, 2].map(i => line[Math.max(0, Math.min(line.length - 1, k + i))]);
        return [0, 1].map(
            i =>
                0.5 *
                (2 * b[i] +
                    (c[i] - a[i]) * t +
                    (2 * a[i] - 5 * b[i] + 4 * c[i] - d[i]) * t * t +
                    (3 * b[i] - a[i] - 3 * c[i] + d[i]) * t ** 3),
        );
    };
    let last = null;
    let way = 0;
    for (let k = 0; k < line.length - 1; k++)
        for (let t = 0; t < 1; t += 0.02) {
            const point = at(k, t);
            if (last) way += Math.hypot(point[0] - last[0], point[1] - last[1]);
            last = point;
            const share = (k + t) / (line.length - 1);
            if (!found.length || way >= step(share)) {
                found.push([...point, share]);
                way = 0;
            }
        }
    return found;
}
// Specks and small discs that cost few characters.
const n = P.number;
const speck = (x, y, r) => `M${n(x)} ${n(y - r)}L${n(x + r)} ${n(y)}L${n(x)} ${n(y + r)}L${n(x - r)} ${n(y)}Z`;
const disc = (x, y, r) =>
    `M${n(x)} ${n(y - r)}Q${n(x + r)} ${n(y - r)} ${n(x + r)} ${n(y)}Q${n(x + r)} ${n(y + r)} ${n(x)} ${n(y + r)}` +
    `Q${n(x - r)} ${n(y + r)} ${n(x - r)} ${n(y)}Q${n(x - r)} ${n(y - r)} ${n(x)} ${n(y - r)}Z`;

// ---- sky -----------------------------------------------------------------------------------------
function sky(lit) {
    const colours = lit
        ? ['#0a1220', '#12213a', '#20405f', '#4b6c86', '#a79a8c']
        : ['#090b14', '#10131f', '#1c2335', '#313e57', '#4c5c74'];
    const sky = Battle.sky(colours, { horizon: 470 });
    if (!lit) return eatenMoon(sky, 558, 238);
    const chance = P.random(12);
    let band = '';
    let field = '';
    for (let i = 0; i < 250; i++) {
        const x = chance.between(-120, 840);
        const off = (chance() + chance() + chance() - 1.5) * 90;
        band += speck(x, 250 - x * 0.22 + off, 0.5 + 0.9 * chance() ** 3);
    }
    for (let i = 0; i < 90; i++)
        field += speck(chance.between(-120, 840), 74 + 250 * chance() ** 1.5, 0.7 + 0.7 * chance() ** 2);
    const sparkle = (x, y, r) => {
        const waist = r * 0.16;
        const sides = `${waist},${-waist} ${r},0! ${waist},${waist}
            0,${r}! ${-waist},${waist} ${-r},0! ${-waist},${-waist}`;
        return P.polygon(`0,${-r} ${sides}`, x, y);
    };
    const bright = [
        [122, 118, 5],
        [214, 92, 3.6],
        [566, 128, 4.4],
        [640, 214, 5],
        [88, 262, 3.8],
        [760, 120, 4],
    ].map(star => sparkle(...star));
    return sky
        .glow(100, 230, 460, 96, '#86a5cc', 0.2)
        .glow(640, 110, 460, 96, '#86a5cc', 0.2)
        .fill(band, C.star, 0.6)
        .fill(field, C.star, 0.8)
        .fill(bright.join(''), '#e6eef4', 0.95);
}
// All that the night has left of the moon.
function eatenMoon(sky, x, y) {
    const disc = P.ellipse(x, y, 34);
    return sky
        .glow(x, y, 230, 190, '#7d7fa8', 0.3)
        .fill(disc, '#0b0d17')
        .fill(P.cut(disc, P.ellipse(x - 3.4, y + 2.2, 33.6)), '#c9cfe4', 0.95);
}
function clouds(lit) {
    const clouds = new Layer('clouds', { parallax: 0.06 });
    const streaks = lit
        ? [
              [3, 40, 176, 420, 13, 0.7],
              [8, 690, 160, 430, 14, 0.7],
              [6, 330, 246, 680, 17, 0.5],
              [11, 90, 306, 480, 13, 0.75],
              [5, 650, 296, 520, 14, 0.75],
          ]
        : [
              [3, 40, 126, 560, 26, 0.9],
              [8, 700, 264, 440, 9, 0.95],
              [6, 230, 196, 560, 20, 0.75],
              [11, 60, 286, 460, 15, 0.6],
              [5, 660, 284, 520, 16, 0.7],
          ];
    // lit from the fire: warm round it, blue far away
    const paint = lit
        ? clouds.around(FIRE[0], 300, 480, '#f3b06a', '#d08f62', '#77707a', '#40597a', '#2b435e')
        : clouds.down(100, 320, '#0b0e18', '#171e2f', '#303c54');
    if (lit) clouds.glow(360, 300, 440, 300, '#e8893f', 0.4);
    for (const [seed, x, y, length, height, strength] of streaks)
        clouds.fill(N.streak(seed, x, y, length, height), paint, strength);
    return clouds;
}

// ---- the land far below ----------------------------------------------------------------------------
const ROAD = [
    [60, 560],
    [84, 520],
    [170, 490],
    [330, 476],
    [520, 468],
    [628, 450],
    [612, 432],
    [490, 422],
    [290, 416],
    [130, 405],
    [124, 394],
    [230, 387],
    [400, 383],
    [520, 377],
    [530, 371],
    [450, 366],
    [390, 361],
    [376, 355],
];
const RIVER =
    [[850, 368], [770, 374], [700, 386], [664, 404], [590, 424], [548, 452], [540, 490], [556, 530], [580, 570]];
const FARMS = [
    [716, 420, 0.9],
    [744, 424, 1],
    [566, 398, 0.7],
    [584, 402, 0.8],
    [96, 428, 1],
    [126, 424, 0.9],
    [70, 422, 0.8],
    [470, 440, 0.9],
    [446, 436, 0.8],
    [256, 396, 0.5],
    [274, 395, 0.5],
    [600, 388, 0.5],
    [622, 389, 0.5],
    [160, 378, 0.4],
    [174, 377, 0.4],
];
const HILL_FIRES = [[176, 300, 24], [596, 290, 28], [734, 306, 18], [-64, 294, 20], [486, 314, 13], [44, 308, 15]];
function far(lit) {
    const far = new Layer('far', { parallax: 0.12 });
    const tones = lit
        ? {
              peaks: ['#1c3048', '#5f788c'],
              plains: [['#6c849c', '#456079'], ['#38536b', '#2a435a'], ['#203850', '#182b3f']],
              road: '#b98a58',
              river: '#a9bccb',
          }
        : {
              peaks: ['#28344a', '#43526b'],
              plains: [['#37465d', '#2c3a50'], ['#243146', '#1d293b'], ['#182334', '#131c2a']],
              road: '#3b4a61',
              river: '#4d607c',
          };
    far.fill(
        P.smooth(
            `-130,340! -90,318 -64,296! -40,318 -8,338! 20,322 44,310! 72,328 110,346! 150,326 176,302! 204,322 238,344!
                290,338 338,350! 372,356 404,348! 450,336 486,316! 510,330 540,342! 572,316 596,292! 626,318 662,340!
                700,326 734,308! 760,326 790,340! 820,326 850,318! 850,400! -130,400!`,
        ),
        far.down(292, 372, ...tones.peaks),
    );
    [HORIZON, 398, 444].forEach((level, i) =>
        far.fill(
            N.land(N.rolling(level, [3 + i * 3, 420 + i * 90, i * 2], [1.5 + i, 170, i]), LEFT, RIGHT, 600),
            far.down(level - 6, level + 70, ...tones.plains[i]),
        ),
    );
    far.fill(N.tapered(along(RIVER, () => 20).map(([x, y]) => [x, y]), 1, 2.4, 4, 7, 10, 14, 20), tones.river, 0.55);
    far.fill(
        N.tapered(ROAD, 12, 10, 8, 6, 5.5, 5, 4.4, 3.6, 3, 2.4, 2, 1.8, 1.4, 1.2, 1, 0.8, 0.6, 0.5), tones.road, 0.8
    );
    const wood = (seed, left, right, level, low, high) => N.firs(seed, left, right, () => level, high * 0.5, low, high);
    far.fill(
        wood(4, -120, 40, 406, 7, 14) + wood(5, 330, 480, 404, 6, 12) + wood(6, 730, 850, 404, 7, 14),
        lit ? '#2c465e' : '#1c2838',
    ).fill(
        wood(7, -120, 44, 456, 15, 28) + wood(8, 190, 330, 456, 10, 18) + wood(9, 690, 850, 452, 16, 30),
        lit ? '#182c40' : '#111a28',
    );
    const scaled = (points, x, y, s) => P.outline(points.map(([a, b]) => [x + a * s, y + b * s]));
    const farm = [[-8, 0], [-8, -8], [-10, -8], [-2, -16], [2, -16], [10, -8], [8, -8], [8, 0]];
    far.fill(FARMS.map(spot => scaled(farm, ...spot)).join(''), lit ? '#14253a' : '#101826');
    if (!lit) return far.glow(360, 380, 520, 46, '#566a88', 0.35);

    // every lamp of the road burns again; far off, other beacons answer
    const lamps = along(ROAD, share => 22 * (1 - share) ** 1.3 + 3.2).filter(([, y]) => y < 540);
    const size = share => 2.3 * (1 - share) + 0.7;
    far.fill(N.tapered(ROAD, 44, 36, 30, 26, 22, 19, 16, 13, 11, 9, 8, 7, 6, 5, 4, 3, 2, 2), FLAME, 0.16);
    far.fill(
        lamps.filter(([, , share]) => share < 0.75).map(([x, y, share]) => disc(x, y, size(share) * 2.8)).join(''),
        '#ffb560',
        0.3
    );
    far.fill(lamps.map(([x, y, share]) => speck(x, y, size(share))).join(''), '#ffe2a6');
    const pane = [[-4.4, -6], [-1.4, -6], [-1.4, -2], [-4.4, -2]];
    far.fill(
        FARMS.map(spot => scaled(pane, ...spot) + scaled(pane.map(([a, b]) => [a + 6, b]), ...spot)).join(''), AMBER
    );
    for (const [x, y, r] of HILL_FIRES)
        far.glow(x, y, r, r, '#ffb560', 0.9).fill(P.ellipse(x, y - 1, r * 0.1 + 0.5), '#fffaf0');
    return far;
}

// ---- roofs of the capital under the tower -------------------------------------------------------------
function city(lit) {
    const city = new Layer('middle', { parallax: 0.3 });
    const house = ([x, top, w, roof]) =>
        P.polygon(
            `${-w / 2},560 ${-w / 2},${top + roof} ${-w / 2 - 4},${top + roof} ${-w * 0.14},${top} ${w * 0.14},${top}
                ${w / 2 + 4},${top + roof} ${w / 2},${top + roof} ${w / 2},560`,
            x,
            0,
        );
    const spire = ([x, top, w, roof]) => P.join(
        P.box(x - w / 2, top + roof, w, 560 - top - roof),
        P.polygon(`${-w / 2 - 4},${top + roof} 0,${top} ${w / 2 + 4},${top + roof}`, x, 0)
    );
    const back =
        [[608, 474, 46, 24], [742, 462, 50, 24], [812, 470, 44, 22], [-104, 468, 50, 24], [-52, 478, 40, 20]].map(house
        );
    const front = [
        [644, 486, 42, 22],
        [704, 476, 46, 24],
        [776, 488, 46, 22],
        [574, 492, 38, 18],
        [-84, 490, 42, 20],
        [-20, 488, 36, 18],
    ].map(house);
    const spires = [[670, 430, 18, 38], [760, 420, 20, 40], [-78, 430, 18, 36]].map(spire);
    const behind = P.join(back, spires);
    const before = P.join(front);
    city.fill(
            behind, lit ? '#24405c' : '#1b2638'
    ).fill(P.facing(behind, -1.3, -0.9), lit ? '#d09a64' : '#3a4a64', lit ? 0.6 : 0.8);
    city.fill(
            before, lit ? '#182d44' : '#131c2b'
    ).fill(P.facing(before, -1.3, -0.9), lit ? '#d09a64' : '#2f3e56', lit ? 0.6 : 0.8);
    const windows = [
        [602, 501],
        [613, 501],
        [738, 492],
        [752, 492],
        [808, 496],
        [-108, 494],
        [634, 511],
        [646, 511],
        [694, 504],
        [706, 504],
        [772, 514],
        [566, 513],
        [577, 513],
        [-88, 514],
        [-24, 510],
    ].map(([x, y]) => P.box(x, y, 5, 7));
    const high = [[668, 476], [758, 468], [-80, 472]].map(([x, y]) => B.roundArch(x + 2, y + 10, 5, 10));
    return city.fill(windows.join('') + high.join(''), lit ? AMBER : '#0a0e17');
}

// ---- parapet, masts and the lanterns that were taken ---------------------------------------------------
const lanternGlass = (x, y, s) =>
    P.outline([[-3.4, 8.6], [3.4, 8.6], [2.6, 17], [-2.6, 17]].map(([a, b]) => [x + a * s, y + b * s]));
const lanternFrame = (x, y, s) => P.outline(
    [[-0.5, 0], [0.5, 0], [0.6, 4], [5.4, 8.8], [3.7, 9], [2.9, 18.6], [-2.9, 18.6], [-3.7, 9], [-5.4, 8.8], [-0.6, 4]]
        .map(([a, b]) => [x + a * s, y + b * s])
);

const CHAINS = [
    [[28, 122], [86, 232], [164, 330], [262, 428]], // from a mast to the bowl
    [[694, 106], [640, 224], [560, 328], [458, 428]],
    [[-130, 226], [-76, 228], [-24, 190], [28, 122]], // and on to the next mast
    [[-130, 330], [-70, 344], [-16, 308], [28, 226]],
    [[694, 106], [736, 184], [784, 222], [850, 224]],
    [[694, 214], [738, 306], [786, 338], [850, 330]],
];
// Right across the sky, until somebody took them down to free the fire.
const WEB = [
    [[28, 122], [190, 178], [360, 196], [530, 172], [694, 106]],
    [[28, 226], [180, 296], [360, 324], [540, 292], [694, 214]],
];
function near(lit) {
    const chains = lit ? CHAINS : [...CHAINS, ...WEB];
    const near = new Layer('near', { parallax: 0.9 });
    const chance = P.random(7);
    const mast = (x, top, lean) => P.join(
        N.tapered([[x + lean, 540], [x + lean * 0.4, (540 + top) / 2], [x, top]], 9, 7, 5),
        P.box(x - 9, top + 4, 18, 4),
        P.polygon('-3,0 0,-16 3,0', x, top),
        B.beam(x - 14, top + 108, x + 14, top + 108, 4)
    );
    const masts = P.join(mast(28, 118, -4), mast(694, 102, 5));
    near.fill(masts, lit ? '#172231' : '#0b1019');
    const pennant = lit
        ? '0,-12! 20,-17 38,-9 62,-13! 46,-5 64,3! 40,5 20,0 0,6!' // flies again
        : '0,-12! 7,-8 9,6 6,20! 4,12 2,24! 0,10!';
    near.fill(P.smooth(pennant, 29, 118) + P.smooth(pennant, 695, 102), lit ? '#a8434a' : '#2b2230');
    if (lit) {
        const [left, right] = [P.box(0, 90, 60, 460), P.box(660, 90, 60, 460)];
        near.fill(P.clip(P.facing(masts, 1.6, 0), left) + P.clip(P.facing(masts, -1.6, 0), right), '#f0a860', 0.8);
        nest(near, 30, 219, 0.62, ['#4a4340', '#a07a58']); // somebody carried it up here before the fire was lit
    }
    const ropes = chains.map(
        line => N.tapered(along(line, () => 24).concat([line[line.length - 1]]).map(([x, y]) => [x, y]), 1.5, 1.5)
    );
    near.fill(ropes.join(''), lit ? '#33302f' : '#0b1019');
    const hung =
        chains.flatMap(line => along(line, () => 25).slice(1).map(([x, y]) => [x, y, chance.between(0.85, 1.3)]));
    near.fill(hung.map(l => lanternFrame(...l)).join(''), lit ? '#2a1f1a' : '#0a0e16');
    if (lit) {
        near.fill(hung.map(([x, y, s]) => disc(x, y + 13 * s, 13 * s)).join(''), FLAME, 0.15);
        near.fill(hung.map(([x, y, s]) => disc(x, y + 13 * s, 8 * s)).join(''), '#ffb560', 0.25);
        near.fill(hung.map(l => lanternGlass(...l)).join(''), '#ffe2a0');
    } else near.fill(hung.map(l => lanternGlass(...l)).join(''), '#3d4c66');
    parapet(near, lit);
    barrels(near, lit);
    if (lit) smallNight(near, 486, 489);
    return near;
}
// The keepers' oil: forty barrels, all full.
function barrels(layer, lit) {
    const barrel = (x, foot) => P.smooth('-12,0! -15,-17 -12,-34! 12,-34! 15,-17 12,0!', x, foot);
    const row = (from, count, foot) => Array.from({ length: count }, (_, i) => [from + i * 30, foot]);
    const [upper, lower] = [
        [...row(-100, 5, 522), ...row(595, 3, 522), ...row(730, 4, 522)],
        [...row(-116, 7, 554), ...row(580, 9, 554)],
    ];
    for (const places of [upper, lower]) {
        const all = places.map(place => barrel(...place));
        const hoops = places.map(([x, foot]) => P.box(x - 14, foot - 27, 28, 2.4) + P.box(x - 14, foot - 10, 28, 2.4));
        layer.fill(all.join(''), layer.down(488, 556, ...(lit ? ['#4a352c', '#2c2225'] : ['#1d2431', '#141a25'])))
            .fill(hoops.join(''), lit ? '#1d1a20' : '#0b1018')
            .fill(
                all.map((b, i) => P.facing(b, places[i][0] < 360 ? 1.4 : -1.4, -1)).join(''),
                lit ? '#e8a860' : '#40506a',
                0.75
            );
    }
    return layer;
}
// What is left of the Night: no bigger than a dog. It looks at the fire, like everybody else.
function smallNight(layer, x, y) {
    const body = P.smooth(
        `17,0! 21,-9 15,-21 5,-28 3,-36 6,-45! -1,-40 -7,-40 -13,-44! -13,-36 -17,-31! -11,-27 -9,-17 -11,-6 -13,0!`,
        x,
        y,
    );
    const tail = N.tapered([[x + 12, y - 3], [x + 26, y - 3], [x + 31, y + 7], [x + 27, y + 15]], 7, 5.5, 4, 0.5);
    const whole = P.join(body, tail);
    return layer
        .fill(whole, '#15121f')
        .fill(P.facing(whole, 1.5, -0.6), '#8a6fc0')
        .fill(P.facing(whole, -1.6, 0), '#ffb560', 0.9)
        .fill(P.ellipse(x - 8.5, y - 34, 1.6, 2), '#ffe9b8');
}
function parapet(near, lit) {
    const top = 520;
    const torn = P.polygon(
        '86,470 86,512 100,518 104,528 120,530 128,540 150,543 176,538 190,541 206,530 214,519 230,514 232,470'
    );
    const chipped = P.polygon('556,470 556,500 566,504 572,514 590,518 604,508 610,496 616,470');
    const wall = P.cut(P.join(P.box(LEFT, top, 980, 50), B.battlement(-126, RIGHT, top, 44, 30, 32)), torn, chipped);
    near.fill(wall, near.down(486, 560, ...(lit ? ['#2c3644', '#222b38'] : ['#182130', '#121925'])));
    near.fill(
        B.stones(4, P.clip(wall, P.box(LEFT, 524, 980, 40)), 34, { width: 24, height: 8, row: 12 }),
        lit ? '#4a4744' : '#1f2a3b',
        0.6
    );
    near.fill(P.clip(P.facing(wall, 0, -1.8), P.box(LEFT, 470, 980, 80)), lit ? '#c98f58' : '#35455d', 0.85);
    if (lit)
        near.fill(
            wall, near.around(360, 500, 420, ['#f0a050', 0.62], ['#d9823c', 0.3], ['#c06a30', 0.08], ['#c06a30', 0])
        );
    return near;
}

// ---- the tower's floor with the bowl ----------------------------------------------------------------------
function ground(lit) {
    const ground = new Layer('ground');
    const colours = lit ? ['#3a3b43', '#2b303b', '#1c2430', '#0d141e'] : ['#243041', '#1c2534', '#141b27', '#0b1018'];
    ground.fill(P.box(LEFT, 546, 980, 440), ground.down(546, 960, ...colours));
    // rings of slabs round the bowl, and joints that run away from it
    const [cx, cy] = [360, 584];
    const radii = [176, 262, 366, 492, 650, 850];
    const flat = 0.34;
    const ring = (r, w) => P.cut(P.ellipse(cx, cy, r + w, (r + w) * flat), P.ellipse(cx, cy, r, r * flat));
    const chance = P.random(3);
    let joints = '';
    radii.slice(0, -1).forEach((r, i) => {
        const count = 16 + i * 5;
        for (let k = 0; k < count; k++) {
            const a = ((k + chance.between(0.2, 0.8)) / count) * Math.PI * 2;
            const [c, s] = [Math.cos(a), Math.sin(a)];
            const next = radii[i + 1];
            const from = [cx + c * r, cy + s * r * flat];
            if (from[1] < 550 || chance() < 0.18) continue;
            joints += N.tapered([from, [cx + c * next, cy + s * next * flat]], 1 + i * 0.2, 1.3 + i * 0.25);
        }
    });
    const field = P.box(LEFT, 552, 980, 430);
    const rings = radii.map((r, i) => P.clip(ring(r, 2 + i * 0.5), field)).join('');
    if (lit)
        ground.fill(
            field, ground.around(360, 590, 470, ['#f0a050', 0.66], ['#e08a40', 0.4], ['#b9652e', 0.14], ['#b9652e', 0])
        );
    ground.fill(P.clip(P.join(joints), field) + rings, lit ? '#15161c' : '#080c13', lit ? 0.5 : 0.55);
    ground.fill(P.box(LEFT, 545, 980, 8), lit ? '#1c1d24' : '#0a0e16', 0.8);
    bowl(ground, lit);
    if (lit) sparks(ground, ...FIRE);
    return ground;
}
// One step of a round plinth: its side and its upper face.
const step = (cx, top, height, rx, ry) => {
    const low = top + height;
    const bend = low + ry * 0.72;
    const lower = `${-rx},${low}! ${-rx * 0.7},${bend} 0,${low + ry} ${rx * 0.7},${bend} ${rx},${low}!`;
    return { side: P.smooth(`${-rx},${top}! ${lower} ${rx},${top}!`, cx, 0), face: P.ellipse(cx, top, rx, ry) };
};
function bowl(layer, lit) {
    const [x, y] = FIRE;
    const stone = lit ? ['#3d3033', '#7a5540', '#4a3733', '#2b2428'] : ['#1a2434', '#2b394e', '#1d2738', '#121a27'];
    const face = lit ? '#9a6c49' : '#34435a';
    if (lit) layer.glow(x, y - 90, 330, 330, FLAME, 0.5);
    layer.glow(x, 608, 230, 30, '#05070c', lit ? 0.75 : 0.9);
    for (const [top, height, rx, ry] of [[588, 14, 152, 17], [572, 14, 112, 13]]) {
        const s = step(x, top, height, rx, ry);
        layer.fill(s.side, layer.along(x - rx, 0, x + rx, 0, ...stone)).fill(s.face, face);
    }
    const foot = P.smooth(
        `-66,572! -46,546 -32,512 -40,476! 40,476! 32,512 46,546 66,572! 32,581 -32,581`,
        x,
        0,
    );
    layer.fill(foot, layer.along(x - 60, 0, x + 60, 0, ...stone));
    // six winters, scratched into the stone by whoever waited here
    layer.fill(
        [0, 1, 2, 3, 4, 5].map(
                              i => B.beam(x - 13 + i * 5, 528 + (i % 2), x - 14.5 + i * 5, 541 - (i % 3), 1.4)
        ).join(''),
        lit ? '#2b2024' : '#0d131d',
        0.9
    );
    const rx = 116;
    layer.fill(P.ellipse(x, y, rx, 17), lit ? '#ffb650' : '#06080e');
    if (lit) flames(layer, x, y + 10);
    else nest(layer, x - 42, y + 4, 1, ['#272d3b', '#47546c']);
    const body = P.smooth(`${-rx},0! -99,34 -62,58 0,65 62,58 99,34 ${rx},0! 62,14 0,18 -62,14`, x, y);
    layer.fill(
        body, layer.down(y, y + 65, ...(lit ? ['#5a3a2b', '#2c2022', '#17151b'] : ['#202b3d', '#151d2b', '#0d131e']))
    );
    const band = P.cut(body, P.shift(body, 0, 10));
    // iron tines of the fire basket; one broke off long ago
    const tines = [-104, -64, -22, 22, 64, 104].map((dx, i) => {
        const foot = y + 17 * Math.sqrt(1 - (dx / rx) ** 2);
        const height = i === 4 ? 17 : 46;
        return N.tapered(
            [[x + dx, foot + 6], [x + dx * 1.05, foot - height * 0.5], [x + dx * 1.14, foot - height]],
            7,
            6,
            i === 4 ? 5 : 1
        );
    });
    const iron = P.join(band, tines);
    layer.fill(iron, lit ? '#3a2722' : '#2a374b').fill(P.facing(iron, 0, -1.7), lit ? '#ffd48a' : '#566a88', 0.95);
    const rivets = [-84, -43, 0, 43, 84].map(dx => P.ellipse(x + dx, y + 5.5 + 17 * Math.sqrt(1 - (dx / rx) ** 2), 2));
    layer.fill(rivets.join(''), lit ? '#e0a055' : '#4a5c76');
    layer.fill(B.flameSign(x, y + 43, 1.05), lit ? '#e0a055' : '#3a4a63');
    return lit ? keepersBook(layer, x + 30, 588) : layer;
}
// "Nobody has waved back for a year", says its last page.
function keepersBook(layer, x, y) {
    return layer.fill(P.polygon('-21,2 -15,-9 15,-9 21,2', x, y), '#4b2a2a')
        .fill(P.smooth('-19,0! -13,-10 -6,-11 0,-8! 6,-11 13,-10 19,0! 8,-2 0,1! -8,-2', x, y), '#e8cfa0')
        .fill(
            P.polygon('-0.6,-8 0.6,-8 0.8,1 -0.8,1', x, y) +
                [-6, -4, -2].map(dy => P.box(x - 13 - dy * 0.4, y + dy - 1, 9, 0.8)).join(''),
            '#7a5a40'
        );
}
// Ravens have lived in the cold bowl.
function nest(layer, x, y, s, [straw, light]) {
    const twigs = Array.from({ length: 11 }, (_, i) =>
        B.beam(-30 + i * 3, 3 - (i % 4) * 2.6, -2 + i * 3, -6 + ((i * 5) % 9), 1.7),
    );
    const heap = P.join(P.smooth('-27,10! -30,-2 -18,-7 0,-8 18,-7 30,-2 27,10!'), twigs);
    const put = shape => P.transform(shape, [s, 0, 0, s, x, y]);
    return layer
        .fill(put(raven), '#0a0c14')
        .fill(put(P.facing(raven, 0.6, -1.4)), '#5f6f8c', 0.9)
        .fill(put(heap), straw)
        .fill(put(P.facing(heap, 0, -1.3)), light, 0.8);
}
const raven = 'M-26 2L-10 -14Q-2 -24 8 -27Q10 -35 18 -35Q24 -35 26 -30L35 -27L25 -25Q24 -14 12 -6Q2 0 -10 0Z';

// A flame that bends: foot, width, height, how far its tip leans.
const tongue = ([dx, w, h, lean]) =>
    P.smooth(
        `${dx - w / 2},0! ${dx - w * 0.56},${-h * 0.2} ${dx - w * 0.36 + lean * 0.1},${-h * 0.48}
            ${dx - w * 0.2 + lean * 0.62},${-h * 0.76} ${dx + lean},${-h}!
            ${dx + w * 0.1 + lean * 0.8},${-h * 0.74} ${dx + w * 0.4 + lean * 0.3},${-h * 0.46}
            ${dx + w * 0.57},${-h * 0.2} ${dx + w / 2},0!`,
    );
// Thin bright lines in which the flames draw upwards.
const licks = (x, y) =>
    [
        ['-64,-40 -72,-78 -62,-112 -74,-146', 7],
        ['-34,-70 -44,-118 -30,-158 -42,-204', 8],
        ['6,-110 -6,-160 12,-206 4,-256', 9],
        ['44,-76 57,-120 52,-160 73,-208', 8],
        ['68,-40 78,-76 70,-104 84,-138', 7],
    ]
        .map(([line, width]) => P.shift(N.tapered(line, 0, width, width * 0.6, 0), x, y))
        .join('');
function flames(layer, x, y) {
    const blaze = list => P.shift(P.join(list.map(tongue)), x, y);
    const outer = [
        [0, 130, 290, 12],
        [-44, 96, 214, -30],
        [48, 100, 236, 34],
        [-74, 62, 136, -22],
        [74, 64, 156, 14],
        [-20, 80, 254, -26],
    ];
    const middle = [[4, 108, 228, 2], [-40, 80, 164, -20], [44, 82, 182, 26], [-66, 50, 96, -20], [68, 52, 108, 22]];
    const inner = [[2, 84, 168, 8], [-34, 58, 112, -10], [36, 60, 126, 14], [-56, 36, 58, -10], [56, 38, 66, 12]];
    const core = [[0, 64, 112, 0], [-28, 42, 66, -4], [30, 42, 76, 6]];
    const leaf = (dx, dy, s, lean) =>
        P.transform(P.smooth('1,11! -5,5 -4,-3 3,-15! 3,-4 6,4'), [s, 0, lean, s, x + dx, y + dy]);
    return layer
        .fill(
            blaze(outer) + leaf(-100, -168, 0.8, -0.3) + leaf(94, -262, 1, 0.3) + leaf(-60, -278, 0.9, -0.2) +
                leaf(126, -186, 0.7, 0.3),
            layer.down(y - 290, y, '#cf5a2b', '#e6702e', '#f28a36'),
            0.95
        )
        .fill(blaze(middle), layer.down(y - 228, y, '#f08436', '#fba045'))
        .fill(licks(x, y), '#ffc870', 0.55)
        .fill(blaze(inner), layer.down(y - 168, y, '#ffb650', '#ffd070'))
        .fill(blaze(core), layer.down(y - 112, y, '#ffe29a', '#fffaf0'))
        .glow(x, y - 50, 150, 130, '#ffe9b8', 0.5);
}
// Sparks that rise and drift off with the wind.
function sparks(layer, x, y) {
    const chance = P.random(31);
    let small = '';
    let large = '';
    for (let i = 0; i < 70; i++) {
        const up = chance() ** 0.8;
        const px = x + (chance() - 0.5) * (150 + 190 * up) + 50 * up * up;
        const py = y - 120 - 270 * up;
        if (i % 4) small += speck(px, py, 0.9 + chance());
        else large += speck(px, py, 1.8 + chance());
    }
    return layer.fill(small, '#ffcf7d', 0.85).fill(large, '#fff0c2');
}

// Lanterns without number, thrown on a heap; x, y is the middle of its foot.
function hoard(layer, seed, x, y, width, rows, lit) {
    const chance = P.random(seed);
    for (let row = rows - 1; row >= 0; row--) {
        const count = Math.max(1, Math.round(((width / 34) * (rows - row)) / rows));
        const spots = Array.from({ length: count }, (_, i) => {
            const s = chance.between(2.3, 2.9);
            const at = [x + (i - (count - 1) / 2) * 35 + chance.between(-5, 5), y - row * 27];
            const turn = chance() < 0.45 ? chance.between(-12, 12) : chance.between(50, 95) * (chance() < 0.5 ? -1 : 1);
            return draw => P.turn(draw(at[0], at[1] - 18.6 * s, s), turn, at[0], at[1] - 8 * s);
        });
        const frames = P.join(spots.map(spot => spot(lanternFrame)));
        layer.fill(frames, ['#0a0e17', '#0d131e', '#111927'][row] || '#111927')
            .fill(
                P.join(spots.map(spot => spot(lanternGlass))), lit ? '#ffd48a' : ['#141c2a', '#1a2434', '#202b3e'][row]
            )
            .fill(P.facing(frames, 0.3, -1.4), lit ? '#a8703f' : '#4a5c78', 0.8);
    }
    return layer;
}
function foreground(lit) {
    const front = new Layer('foreground');
    const wall = P.polygon(
        `-130,990 -130,934 60,934 66,940 250,938 262,946 300,952 360,948 410,952 470,944 480,936 660,936 668,932
            850,932 850,990`,
    );
    if (lit) front.glow(-40, 910, 170, 80, FLAME, 0.4).glow(772, 900, 180, 90, FLAME, 0.4);
    hoard(front, 5, -30, 940, 230, 3, lit);
    hoard(front, 8, 764, 938, 230, 3, lit);
    return front.fill(wall, C.front).fill(P.facing(wall, 0, -1.5), lit ? '#6b4a33' : '#2c3a52', 0.8);
}

module.exports = lit => [sky(lit), clouds(lit), far(lit), city(lit), near(lit), ground(lit), foreground(lit)];
