// Street: the burnt villages. Doorsteps without houses, light under a cellar door, and washing on a line far off.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const March = require('../lib/march.js');
const edge = '#536c85';
const timber = '#141e29';

const sky = () => March.sky(['#10182a', '#1b293d', '#2e4259', '#4a6076', '#6e7180'], 51, [
    [180, 120, 420, 12, '#27384d', 0.9],
    [820, 74, 520, 15, '#22324a', 0.9],
    [1240, 138, 380, 11, '#3b4d63', 0.7],
    [560, 176, 380, 10, '#56657a', 0.5],
]);

function far() {
    const far = March.layer('far', 0.12, March.WALK);
    const hill = March.waves(262, [14, 2, 2.2], [5, 5], [3, 9, 1]);
    far.glow(330, 282, 300, 90, '#b0633a', 0.34);
    far.fill(N.plume(3, 330, 262, 176, 56, 130), far.down(92, 262, ['#35455a', 0], ['#35455a', 0.6], ['#4b4f5c', 0.9]));
    far.fill(
        N.plume(8, 1010, 262, 130, 40, 90), far.down(132, 262, ['#35455a', 0], ['#35455a', 0.5], ['#4b5361', 0.8])
    );
    // A village as it was: roofs round a chapel whose spire lost its top.
    const chapel = P.polygon(
        `
            -17,28 -17,-26 -19,-29 -12,-32 -9,-62 -12,-66 -4,-59 -1,-67 3,-58 8,-32 15,-29 13,-26 13,-19
            34,-19 41,-9 41,28
        `,
        350,
        266
    );
    const roof = (x, w, h) => P.polygon(
        `
            ${-w / 2},20 ${-w / 2},${-h * 0.45} ${-w * 0.3},${-h} ${w * 0.28},${-h * 0.96}
            ${w / 2},${-h * 0.42} ${w / 2},20
        `,
        x,
        hill(x) + 2
    );
    const roofs =
        [[288, 34, 22], [252, 26, 17], [415, 32, 20], [452, 24, 16], [1000, 34, 20], [1040, 28, 24], [968, 22, 15]].map(
            place => roof(...place)
        );
    far.fill(P.join(chapel, roofs), far.down(200, 276, '#2b3b4f', '#3d4a5a'));
    far.fill(
        March.land(hill, 345) + N.firs(12, 0, 1430, x => hill(x) + 1, 15, 6, 19),
        far.down(246, 322, '#33465c', '#586473'),
    );
    return far.glow(360, 312, 420, 36, '#7b7a84', 0.45).glow(1080, 312, 420, 36, '#7b7a84', 0.4);
}

// What a fire leaves: rafters over two walls. `frames` are [how far back, share of the left rafter, of the right one].
function burntHouse(layer, x, foot, width, {rise = 62, wall = 48, frames, glow}) {
    const spar = ([shift, left, right]) => {
        const [l, r, apex] = [x - width / 2 + shift, x + width / 2 + shift, x + shift];
        const [low, high] = [foot - wall + 6, foot - wall - rise];
        const part = (from, share) => B.beam(from, low, from + (apex - from) * share, low + (high - low) * share, 4.4);
        return P.join(part(l - 6, left), part(r + 6, right));
    };
    const back = frames.slice(1).map(spar);
    const last = Math.max(...frames.filter(([, left, right]) => left === 1 || right === 1).map(([shift]) => shift));
    back.push(B.beam(x - 3, foot - wall - rise + 3, x + last + 7, foot - wall - rise + 4, 4));
    if (glow) layer.glow(x + 10, foot - 16, 80, 52, '#c4552a', 0.42);
    layer.fill(P.join(back), '#26364a').fill(spar(frames[0]), '#1a2737');
    const [l, r] = [x - width / 2, x + width / 2];
    const side = P.polygon(
        `
            ${r - 2},4 ${r - 2},${-wall + 4} ${r + 12},${-wall + 2} ${r + 18},${-wall + 14}
            ${r + 34},${-wall + 18} ${r + 40},${-wall + 4} ${r + last - 6},${-wall + 6}
            ${r + last},${-wall + 22} ${r + last + 4},4
        `,
        0,
        foot
    );
    layer.fill(side, layer.down(foot - wall, foot, '#2c3f54', '#2a3a49')).fill(P.facing(side, 0.8, -1.4), edge, 0.7);
    const front = P.polygon(
        `
            ${l - 3},4 ${l - 4},${-wall} ${l + 8},${-wall - 3} ${l + 14},${-wall + 9} ${l + 27},${-wall + 5}
            ${l + 34},${-wall + 20} ${x - 6},${-wall + 26} ${x + 8},${-wall + 20} ${x + 20},${-wall + 4}
            ${r - 18},${-wall + 8} ${r - 10},${-wall - 4} ${r + 3},${-wall} ${r + 3},4
        `,
        0,
        foot,
    );
    const door = B.roundArch(x + 12, foot + 4, 19, 33);
    const hole = P.polygon(`${l + 13},-12 ${l + 13},-27 ${l + 27},-26 ${l + 28},-12`, 0, foot);
    if (glow) layer.fill(P.join(door, hole), layer.down(foot - 34, foot, '#5b2c24', '#a8482a'));
    layer.fill(P.cut(front, door, hole), layer.down(foot - wall, foot, '#1d2b3b', '#23313f'));
    return layer.fill(P.facing(P.cut(front, door, hole), 0.9, -1.4), edge, 0.7);
}
// A chimney outlives its house; its hearth is open to both sides, and the kettle still hangs in it.
function chimney(x, foot, height, size = 1) {
    const stack = P.polygon(
        `
            -25,4 -25,-30 -22,-34 -13,-46 -9,-50 -9,${-height + 14} -12,${-height + 13} -12,${-height + 7}
            -6,${-height + 6} -4,${-height} 2,${-height + 2} 4,${-height + 9} 12,${-height + 8} 12,${-height + 13}
            9,${-height + 14} 9,-50 14,-45 23,-33 25,-30 25,4
        `,
    );
    const hearth = B.roundArch(0, -3, 25, 24);
    const kettle = P.join(P.box(-0.5, -28, 1, 12), P.smooth('-5,-15! 5,-15! 5.6,-10 3,-7 -3,-7 -5.6,-10'));
    return P.transform(P.join(P.cut(stack, hearth), kettle), [size, 0, 0, size, x, foot]);
}
function middle() {
    const middle = March.layer('middle', 0.4, March.WALK);
    const rise = x => March.waves(309, [3, 2, 2], [2, 5])(x) - 15 * Math.exp(-(((x - 720) / 120) ** 2));
    burntHouse(middle, 190, 313, 104, { frames: [[0, 1, 1], [26, 0.3, 1], [52, 0.24, 1], [78, 0, 0.4]], glow: true });
    const stack = chimney(318, 313, 124, 0.86);
    middle.fill(stack, '#203042').fill(P.facing(stack, 1.6, -1), edge, 0.8);
    burntHouse(middle, 1010, 314, 122, { rise: 54, wall: 44, frames: [[0, 1, 1], [30, 0.34, 1], [60, 0.3, 0.5]] });
    const gable = P.cut(
        P.polygon(
            `
                1150,4 1150,-52 1142,-54 1180,-104 1190,-112 1200,-102 1212,-84 1206,-78 1222,-66 1218,-40
                1230,-30 1230,4
            `,
            0,
            314
        ),
        P.box(1180, 314 - 76, 12, 17),
        B.roundArch(1176, 318, 17, 34),
        P.box(1200, 314 - 34, 11, 14),
    );
    middle.fill(gable, middle.down(200, 314, '#223244', '#263543')).fill(P.facing(gable, 1.2, -1.2), edge, 0.75);
    washing(middle, 668, 770, rise);
    return middle.fill(
        March.land(rise, 345, 24) + N.grass(5, 0, March.WIDTH, rise, 130, 2, 9, { width: 2 }),
        middle.down(294, 328, '#2a3a49', '#25323f'),
    );
}
// Sheet: soldiers. Stocking: raiders. Spoon: soup. The red shirt is only a shirt.
function washing(layer, from, to, hill) {
    const line = x => hill(from) - 36 + 5 * Math.sin(((x - from) / (to - from)) * Math.PI);
    const posts = P.join(
        B.beam(from, hill(from) + 4, from - 2, hill(from) - 39, 2.6),
        B.beam(to, hill(to) + 4, to + 3, hill(to) - 38, 2.6),
        N.tapered([from, (from * 2 + to) / 3, (from + to * 2) / 3, to].map(x => [x, line(x)]), 0.9, 0.9),
    );
    layer.fill(posts, '#1c2a38');
    const hung = (text, x) => P.smooth(text, x, line(x));
    layer.fill(hung('0,0! 26,0.6! 27,13 24,23! 16,21 8,24 1,22!', from + 9), '#788e9d');
    layer.fill(hung('0,0! 5,0! 5.4,11 10,15 9,18 2,17 0.6,12!', from + 43), '#121b26');
    layer.fill(
        P.join(hung('0,0! 1.4,0! 1.5,10! 0,10!', from + 58), P.ellipse(from + 58.7, line(from + 58) + 12, 2.1, 3)),
        '#8fa3b1'
    );
    return layer.fill(
        hung('0,2! 5,0! 12,0! 17,2! 21,11! 17,13! 14.6,8! 15.4,20! 2,20.6! 2.6,8! 0,12! -3.6,10!', from + 71), '#83393f'
    );
}

// Nine doorsteps, an empty bowl on each, and one frame that still holds its door.
function near() {
    const near = March.layer('near', 0.75, March.WALK);
    const bank = March.waves(318, [2, 4], [1.4, 9, 2]);
    const steps = [60, 168, 300, 520, 640, 800, 1010, 1130, 1345];
    const stones = steps.map((x, i) => P.join(P.box(x - 24, 309, 48, 14), P.box(x - 17, 302, 33 - (i % 3), 9)));
    const bowls = steps.map(
        (x, i) => P.transform(
            'M-6 -5L6 -5Q5 0 2.4 0L-2.4 0Q-5 0 -6 -5Z',
            [i === 6 ? 0.7 : 1, 0, 0, i === 6 ? 0.7 : 1, x + ((i * 7) % 11) - 5, 302.4]
        )
    );
    const frame = P.cut(P.join(P.box(500, 216, 42, 88), P.box(495, 212, 52, 6)), P.box(506, 222, 30, 84));
    const leaf = P.polygon('506,222 487,229 487,309 506,304');
    const posts = P.join(
        B.beam(620, 304, 622, 252, 5),
        B.beam(1118, 304, 1114, 268, 5),
        B.beam(1148, 304, 1149, 240, 5),
        B.beam(1146, 244, 1122, 262, 4)
    );
    const stack = chimney(884, 321, 152);
    near.fill(N.bareTree(61, 224, 320, 172, 12, { lean: 0.1, forks: 4 }), '#15202b');
    const standing = P.join(frame, posts, stack);
    const boards = P.polygon('493,228 494,228 494,306 493,306') + P.polygon('499.4,225 500.4,225 500.4,305 499.4,305') +
        P.ellipse(489.8, 268, 1.1);
    near.fill(standing, timber).fill(P.facing(standing, 1.2, -1), '#465d74', 0.8);
    near.fill(leaf, '#26343f').fill(boards, '#101821');
    near.fill(P.join(stones), near.down(300, 320, '#495a67', '#2f3d49'));
    near.fill(P.facing(P.join(stones), 0, -1.3), '#6a8195', 0.8);
    near.fill(bowls.join(''), '#18222c').fill(bowls.map(bowl => P.facing(bowl, 0, -1)).join(''), '#7d93a5', 0.9);
    cellar(near, 1232, 320);
    return near.fill(March.land(bank, 345) + N.grass(6, 0, March.WIDTH, bank, 120, 3, 11), '#1a2530');
}
// Of this house only the cellar is left, bolted from outside. In chalk it says that it is still burning.
function cellar(layer, x, foot) {
    const stone = P.polygon('-42,4 -42,-9 -37,-12 -34,-33 34,-33 37,-12 42,-9 42,4', x, foot);
    layer.glow(x, foot - 14, 84, 46, C.ember, 0.46);
    layer.fill(stone, '#27343f').fill(P.facing(stone, 0, -1.4), '#6a8195', 0.8);
    layer.fill(P.polygon('-31,-2 -28,-29 28,-29 31,-2', x, foot), layer.down(foot - 30, foot - 2, '#b86a2e', C.window));
    const leaves = P.polygon('-30.4,-5 -27.6,-28.2 -0.7,-28.2 -0.8,-5', x, foot) +
        P.polygon('30.4,-5 27.6,-28.2 0.7,-28.2 0.8,-5', x, foot);
    const joints = [-20, -10.5, 10.5, 20].map(
        dx => P.polygon(`${dx - 0.5},-5 ${dx * 0.92 - 0.4},-28.2 ${dx * 0.92 + 0.4},-28.2 ${dx + 0.5},-5`, x, foot)
    );
    const chalk = [[-22, -21, 14], [-20, -18, 9], [5, -21, 11], [6, -18, 15]].map(
        ([dx, dy, w]) => P.box(x + dx, foot + dy, w, 0.9)
    );
    return layer.fill(leaves, '#332b29')
        .fill(joints.join(''), '#1c1a1d')
        .fill(chalk.join(''), '#93a5b2', 0.6)
        .fill(B.beam(x - 17, foot - 12.6, x + 17, foot - 12.6, 2.8), '#12181f');
}

function ground() {
    const ground = March.ground(['#29333e', '#1f2933', '#10171f'], 55);
    const chance = P.random(23);
    let cobbles = '';
    for (const [y, height] of [[325, 1.9], [329.6, 2.2], [335, 2.6], [341.4, 3]])
        for (let x = 0; x < March.WIDTH; x += height * 5) {
            const worn = Math.sin((x / March.WIDTH) * 6 * Math.PI + y / 14) +
                0.7 * Math.sin((x / March.WIDTH) * 14 * Math.PI + y / 5);
            if (worn + chance.between(-0.4, 0.4) < 0.4) continue;
            const [w, h] = [height * chance.between(2, 2.3), height * 0.9];
            cobbles += P.polygon(
                `${-w},0 ${-w * 0.75},${-h} ${w * 0.7},${-h} ${w},0 ${w * 0.7},${h} ${-w * 0.75},${h}`, x, y
            );
        }
    return ground.fill(cobbles, ground.down(322, 354, ['#35424e', 0.85], ['#35424e', 0.25]));
}
module.exports = {
    frame: March.frame,
    use: 'march strip: burnt houses, doorsteps without houses, light under a cellar door, washing far off',
    layers: () => [sky(), March.moon(), far(), middle(), near(), ground(), March.front(57)],
};
