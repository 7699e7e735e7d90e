// The top of the old tower on the moor, as wide as the march view: it lies over the country below, and is placed unmirrored.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const Layer = require('../lib/layer.js');
const { WOOD, INK, GLOW } = require('./kit.js');

const [LEFT, RIGHT, TOP, BOTTOM] = [-430, 430, -330, 90];
const HORIZON = -112;
const FIRE = [150, -74]; // middle of the basin's rim
const across = (top, height) => P.box(LEFT - 2, top, RIGHT - LEFT + 4, height);

function sky(layer, lit) {
    layer.fill(across(TOP, 226), layer.down(TOP, HORIZON, ...(lit ? ['#101a2a', '#1f3046', '#3a5068', '#7a7774'] : C.sky)));
    const chance = P.random(9);
    const stars = Array.from({ length: 34 }, () => P.ellipse(chance.between(LEFT, RIGHT), TOP + 4 + 140 * chance() ** 1.6, 0.5 + 0.7 * chance() ** 2));
    layer.fill(stars.join(''), C.star, 0.6);
    layer.glow(268, -246, 120, 100, C.haze, 0.4).fill(P.ellipse(268, -246, 25), '#bccbd6');
    layer.fill(P.ellipse(260, -252, 5) + P.ellipse(274, -238, 4) + P.ellipse(277, -255, 3), '#a3b5c3');
    layer.fill(N.streak(4, -190, -236, 420, 11) + N.streak(8, 330, -190, 380, 9), '#3c5670', 0.7);
    const far = N.rolling(HORIZON - 8, [9, 420, 1], [5, 130, 2], [2, 47]);
    layer.fill(N.land(far, LEFT, RIGHT, HORIZON + 10, 24), layer.down(HORIZON - 24, HORIZON, '#3b5369', '#5a7388'));
}

// Far below: water and land. By night nobody knows where one ends; with a fire up here the moor has edges again.
function moor(layer, lit) {
    layer.fill(across(HORIZON - 1, 92), layer.down(HORIZON, -24, ...(lit ? ['#5f6d74', '#35424c', '#1d2731'] : ['#4d6578', '#2c3e4f', '#172330'])));
    const chance = P.random(21);
    let water = '';
    for (let i = 0; i < 27; i++) {
        const near = chance() ** 1.3;
        water += N.patch(chance.between(LEFT, RIGHT), HORIZON + 5 + near * 74, 10 + near * 44 * chance.between(0.6, 1.3), 0.7 + near * 3.4);
    }
    const pools = P.join(water);
    layer.fill(pools, lit ? '#8d8b84' : '#6f8b9c', lit ? 0.9 : 0.55);
    if (lit) layer.fill(P.facing(pools, 0, 0.9), '#ffc071', 0.95).fill(P.facing(pools, 0, -0.8), '#141c26', 0.7);
    // the causeway, and Ashford at its end
    layer.fill(N.tapered('-40,-24 -96,-48 -60,-70 -128,-88 -150,-102', 7, 4.6, 3, 1.8, 1), lit ? '#c99a66' : '#243342');
    const houses = [-166, -158, -149, -141].map((x, i) => P.polygon(`${x - 3},-101 ${x - 3},${-105 - (i % 2)} ${x},${-109 - (i % 2)} ${x + 4},-105 ${x + 4},-101`));
    layer.fill(houses.join(''), '#1b2836').fill(P.box(-159, -104, 1.6, 1.8) + P.box(-149, -104, 1.6, 1.8), C.window);
    if (!lit) return layer.glow(-210, -84, 220, 15, '#9db2c2', 0.4).glow(120, -70, 300, 17, '#9db2c2', 0.34).glow(330, -92, 190, 12, '#9db2c2', 0.4);
    // the hollow that is on no map: two tents round a fire
    const hollow = [34, -84];
    layer.fill(N.patch(...hollow, 40, 8), '#0f161f').fill(P.facing(N.patch(...hollow, 40, 8), 0, 1.3), '#ffc071', 0.9);
    return layer.fill(P.polygon('-21,2 -14,-8 -7,2', ...hollow) + P.polygon('8,2 15,-7 22,2', ...hollow), '#7d6a58')
        .glow(...hollow, 22, 10, GLOW, 0.8)
        .fill(P.polygon('-2.6,2 0,-5 2.6,2', ...hollow), '#ffdf9a');
}

function parapet(layer, lit) {
    const torn = P.polygon('296,-90 299,-52 308,-44 312,-32 330,-28 344,-34 352,-30 362,-44 366,-90');
    const wall = P.cut(P.join(across(-40, 50), B.battlement(LEFT - 14, RIGHT + 40, -40, 46, 32, 27)), torn);
    layer.fill(wall, layer.down(-68, 0, ...(lit ? ['#4a4a50', '#2b313b'] : ['#233242', '#172130'])));
    layer.fill(B.stones(4, P.clip(wall, across(-62, 60)), 46, { width: 24, height: 8, row: 13 }), lit ? '#6b5f58' : '#3a4d61', 0.5);
    layer.fill(P.facing(wall, 0.8, -1.5), lit ? '#ffc98a' : '#7d97ae', 0.75);
    const moss = [-402, -246, -88, 70, 226, 384].map((x, i) => P.smooth(`${x - 20},-40! ${x},-42.4 ${x + 18},-40! ${x + 10},-34 ${x + 4},-37 ${x - 4},${-28 + (i % 3) * 3} ${x - 10},-36`));
    layer.fill(P.clip(P.join(moss), wall), '#3d4f43', 0.8);
}
function floor(layer, lit) {
    layer.fill(across(-10, 102), layer.down(-10, BOTTOM, ...(lit ? ['#474348', '#2b2d36', '#12171f'] : ['#2b3947', '#1d2833', '#0e151e'])));
    layer.fill(B.slabJoints(across, 3, LEFT, RIGHT, BOTTOM), '#0a1019', 0.6);
    const weeds = [-330, -208, 40, 216, 372].map((x, i) => N.tuft(i + 2, x, 4 + (i % 2) * 13, 10));
    layer.fill(weeds.join(''), lit ? '#3d4336' : '#22332f');
}

// For six winters the moon was the only light in it.
function basin(layer, lit) {
    const [x, y] = FIRE;
    const stone = lit ? ['#5b463f', '#a17554', '#54403c'] : ['#43566a', '#5b6d7e', '#2a3847'];
    layer.fill(N.patch(x, 3, 78, 6), '#060a10', 0.7);
    const foot = P.polygon('-42,3 -42,-6 -32,-8 -20,-20 -18,-42 18,-42 20,-20 32,-8 42,-6 42,3', x, 0);
    layer.fill(foot, layer.along(x - 42, 0, x + 42, 0, ...stone)).fill(P.facing(foot, -1, -1), lit ? '#ffc98a' : '#cf9456', 0.7);
    layer.fill(B.flameSign(x, -24, 0.52), lit ? '#e0a055' : '#22303e');
    const rim = P.ellipse(x, y, 62, 9);
    layer.fill(rim, lit ? '#ffb650' : layer.along(x - 50, 0, x + 50, 0, '#15202c', '#3d5568', '#1c2a38'));
    if (lit) flames(layer, x, y + 5);
    else layer.fill(P.ellipse(x + 20, y + 1, 11, 2.8), '#c9d6de').fill(N.tapered([[x - 44, y + 2], [x - 20, y + 4], [x + 2, y + 3]], 0.5, 1, 0.4), '#7f97a8', 0.8);
    const bowl = P.smooth('-62,0! -52,21 -30,34 0,38 30,34 52,21 62,0! 34,7.6 0,9.4 -34,7.6', x, y);
    layer.fill(bowl, layer.down(y, y + 38, ...(lit ? ['#6a4432', '#2b2125'] : ['#46525f', '#1b2430'])));
    const band = P.cut(bowl, P.shift(bowl, 0, 6));
    const tines = [-54, -32, 32, 54].map(dx => N.tapered([[x + dx, y + 8], [x + dx * 1.05, y - 7], [x + dx * 1.16, y - 22]], 4.6, 4, 0.8));
    const iron = P.join(band, tines);
    layer.fill(iron, lit ? '#4a3128' : '#5a6876').fill(P.facing(iron, -0.9, -1), lit ? '#ffd48a' : '#d79d60', 0.85);
}
function flames(layer, x, y) {
    const tongue = ([dx, w, h, lean]) =>
        P.smooth(
            `${dx - w * 0.4},0! ${dx - w * 0.58},${-h * 0.2} ${dx - w * 0.34 + lean * 0.1},${-h * 0.46} ${dx - w * 0.22 + lean * 0.6},${-h * 0.74} ${dx + lean},${-h}!
             ${dx + w * 0.14 + lean * 0.8},${-h * 0.72} ${dx + w * 0.4 + lean * 0.3},${-h * 0.46} ${dx + w * 0.6},${-h * 0.2} ${dx + w * 0.4},0!`,
            x,
            y,
        );
    const blaze = list => P.join(list.map(tongue));
    layer
        .fill(blaze([[0, 70, 134, 14], [-27, 46, 98, -18], [29, 48, 106, 24], [-43, 30, 58, -14], [44, 30, 70, 8], [-12, 40, 116, -16]]), layer.down(y - 128, y, '#cf5a2b', '#f28a36'), 0.95)
        .fill(blaze([[2, 54, 96, 6], [-26, 36, 66, -12], [27, 38, 74, 14]]), '#ffab48')
        .fill(blaze([[1, 36, 60, 4], [-20, 24, 36, -6], [22, 26, 42, 8]]), '#ffe6a4');
    const chance = P.random(3);
    const sparks = Array.from({ length: 16 }, () => P.ellipse(x + chance.between(-60, 80), y - chance.between(90, 210), 0.8 + chance()));
    layer.fill(sparks.join(''), '#ffcf7d', 0.9);
}

// The keeper's chair looks at the basin. On it lies his book; the oil beside it is still sealed.
function keeper(layer, lit) {
    const chair = P.join(
        P.polygon('250,4 253,-30 258,-30 256,4'), P.polygon('281,4 280,-76 285.6,-78 287,4'), P.polygon('262,0 263,-28 266,-28 265.4,0'), P.polygon('273,0 273,-28 276,-28 276,0'),
        P.polygon('248,-34 287,-34 287,-28.6 248,-28.6'), P.polygon('276,-73 282,-74 282,-66 277,-65'), P.polygon('277,-58 282,-59 282,-52 277.6,-51'), P.box(254, -14, 30, 3),
    );
    layer.fill(N.patch(268, 4, 32, 3.4) + N.patch(318, 5, 20, 3), '#060a10', 0.65);
    layer.fill(chair, layer.along(248, 0, 288, 0, ...(lit ? ['#a0704a', '#4c382f'] : WOOD))).fill(P.facing(chair, -1, -0.8), lit ? '#ffd08f' : '#cf9456', 0.75);
    layer.fill(P.polygon('252,-34 256,-38.4 279,-38.4 281,-34'), '#6b3338')
        .fill(P.smooth('253,-36! 258,-41.6 263,-41 266,-38.6! 269,-41 274,-41.6 279,-36! 272,-37 266,-35! 260,-37'), lit ? '#ffe6b4' : '#d5c8a4')
        .fill(P.box(258, -39.6, 5, 0.8) + P.box(270, -39.6, 4, 0.8), '#6d5a48');
    const jar = P.smooth('308,4! 301,-8 300,-24 306,-36 313,-41! 313,-47! 323,-47! 323,-41! 330,-36 336,-24 335,-8 328,4!');
    layer.fill(jar, layer.along(300, 0, 336, 0, ...(lit ? ['#c98a58', '#5d3d33'] : ['#8d6148', '#35292c']))).fill(P.facing(jar, -1.1, -0.6), lit ? '#ffd08f' : '#d79d60', 0.8);
    layer.fill(B.flameSign(317, -19, 0.42), '#e3b878', 0.8);
    const cork = P.box(313.6, -52, 8.8, 6);
    layer.fill(lit ? P.turn(P.shift(cork, -26, 54), 24, 292, 5) : cork, '#b59468').fill(lit ? P.ellipse(318, -47, 4.6, 1.4) : P.box(312.4, -46, 11.2, 2), lit ? INK : '#8d3c42');
}

function towerTop(lit) {
    const use = `as wide as the march view, behind the band: the top of the old tower, its basin ${lit ? 'burning' : 'cold'}`;
    const layer = new Layer(lit ? 'tower-top-lit' : 'tower-top', { area: [LEFT, TOP, RIGHT - LEFT, BOTTOM - TOP], pivot: [0, 0], use });
    sky(layer, lit);
    if (lit) layer.glow(FIRE[0], -130, 420, 200, GLOW, 0.42);
    moor(layer, lit);
    parapet(layer, lit);
    floor(layer, lit);
    if (lit) layer.glow(FIRE[0], 8, 300, 60, '#f0a050', 0.6).glow(FIRE[0], -110, 170, 150, GLOW, 0.6);
    basin(layer, lit);
    keeper(layer, lit);
    return layer;
}

module.exports = [towerTop(false), towerTop(true)];
