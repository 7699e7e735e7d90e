// Graves: leaning stones, a chapel with a green glimmer, twelve open tombs and a thirteenth stone without a name.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const March = require('../lib/march.js');
const glimmer = '#7df0b8';
const mist = '#7fa39c';
const edge = '#5f8087';

const sky = () => March.sky(['#0d1722', '#182a35', '#28414b', '#3f5f68', '#5d8083'], 61, [
    [240, 70, 460, 14, '#1f343f', 0.9],
    [900, 100, 480, 14, '#253c47', 0.85],
    [1290, 60, 360, 11, '#1f343f', 0.8],
    [640, 168, 400, 10, '#3b5a63', 0.5],
]);

function far() {
    const far = March.layer('far', 0.12, March.WALK);
    const back = March.waves(252, [12, 2, 1], [5, 5, 2]);
    const hill = x => March.waves(276, [5, 3, 2], [2, 8])(x) - 14 * Math.exp(-(((x - 300) / 130) ** 2));
    far.fill(March.land(back, 340), far.down(232, 320, '#3b565e', '#5b7c80'));
    chapel(far, 300, 268, 0.4);
    crypt(far, 1010, hill(1010) + 3);
    const firs = N.firs(15, 420, 940, x => hill(x) + 1, 13, 8, 34) +
        N.firs(17, 1080, 1440, x => hill(x) + 1, 13, 8, 34) + N.firs(16, 0, 170, x => hill(x) + 1, 14, 8, 30);
    return far.fill(March.land(hill, 345, 24) + firs, far.down(244, 322, '#2b434c', '#4a6a70'))
        .glow(300, 318, 380, 36, mist, 0.4)
        .glow(1000, 318, 420, 36, mist, 0.4);
}
// The old kings' crypt; its door is open as well.
function crypt(layer, x, foot) {
    const walls = P.join(
        P.polygon('-38,6 -38,-30 -42,-31 -42,-36 42,-36 42,-31 38,-30 38,6', x, foot),
        P.polygon('-31,-35 -31,-42 31,-42 31,-35', x, foot),
        P.smooth('-27,-41! -25,-56 -12,-66 0,-68 12,-66 25,-56 27,-41!', x, foot),
        P.polygon('-2,-66 -1,-79 1,-79 2,-66', x, foot),
        P.box(x - 4.5, foot - 76, 9, 2),
    );
    const openings =
        [B.roundArch(x, foot + 6, 15, 29), B.roundArch(x - 23, foot - 6, 7, 17), B.roundArch(x + 23, foot - 6, 7, 17)];
    layer.fill(walls, layer.down(foot - 70, foot, '#243942', '#304a52')).fill(P.facing(walls, -1, -1), edge, 0.7);
    return layer.fill(openings.join(''), '#14222a');
}
// The chapel of the graveyard from afar; the glimmer stands in its great window.
function chapel(layer, x, foot, size) {
    const place = path => P.transform(path, [size, 0, 0, size, x - 498 * size, foot - 520 * size]);
    const great = B.pointedArch(498, 474, 66, 138);
    const sides = [B.pointedArch(616, 524, 26, 78), B.pointedArch(674, 528, 26, 70)];
    const nave = P.polygon(
        `
            566,566 570,394 596,394 600,404 618,400 628,424 650,420 656,446 688,442 698,468 724,470 734,492
            760,494 768,566
        `
    );
    const front = P.polygon(
        `
            412,566 412,474 424,460 424,404 430,392 430,364 420,356 424,346 478,262 482,262 482,236 478,232 498,206
            518,232 514,236 514,262 530,270 536,282 546,280 560,304 570,306 580,330 578,356 570,364 570,392 572,404
            572,460 584,474 584,566
        `,
    );
    const bars = P.join(P.box(495, 380, 6, 96), P.cut(P.ellipse(498, 372, 18), P.ellipse(498, 372, 11)));
    layer.glow(x, foot - 34, 92, 92, glimmer, 0.26);
    layer.fill(
        place(P.join(great, sides)),
        layer.around(x, foot - 22, 80, ['#94e2bb', 0.95], ['#4fa586', 0.85], ['#2c625a', 0.8])
    );
    const wall = place(P.cut(nave, sides));
    const gable = place(P.join(P.cut(front, great, P.ellipse(498, 306, 11), B.roundArch(498, 256, 15, 20)), bars));
    layer.fill(wall, '#23383f').fill(gable, '#1a2b33');
    return layer.fill(P.facing(P.join(wall, gable), -1, -1), edge, 0.8);
}

// An open tomb, standing on 0, 0: one looks into it, and its slab has slid down on one side.
function tomb(width, height, side, lean = 0) {
    const w = width / 2;
    const depth = height * 0.36;
    const chest = P.join(
        P.box(-w, -height, width, height + 3),
        P.box(-w - 2.5, -3, width + 5, 6),
        P.polygon(`
            ${-w - 2},${-height + 2.5} ${-w - 2},${-height} ${-w + 3},${-height - depth}
            ${w - 3},${-height - depth} ${w + 2},${-height} ${w + 2},${-height + 2.5}
        `),
    );
    const inside = P.polygon(`
        ${-w + 3},${-height - 1.2} ${-w + 6.5},${-height - depth + 1.4} ${w - 6.5},${-height - depth + 1.4}
        ${w - 3},${-height - 1.2}
    `);
    const [top, reach] = [height + depth + 5 + lean, w + height * 0.7];
    const slab = P.polygon(
        `
            ${side * w * 0.5},${-top} ${side * (w * 0.5 + height * 0.42)},${-top + 2}
            ${side * (reach + height * 0.55)},1 ${side * reach},2
        `,
    );
    return [chest, inside, slab];
}
// Twelve kings. All of them are out.
function middle() {
    const middle = March.layer('middle', 0.38, March.WALK);
    const rise = x => March.waves(309, [2, 3, 1], [1.2, 7])(x) - 10 * Math.exp(-(((x - 964) / 300) ** 4));
    const crosses = [[40, 24], [70, 17], [108, 28], [440, 20], [474, 27], [508, 18], [1414, 22]].map(
        ([x, h], i) => P.turn(
            P.join(P.box(x - 1.8, rise(x) - h, 3.6, h + 5), P.box(x - h * 0.26, rise(x) - h * 0.76, h * 0.52, 3.4)),
            ((i * 5) % 13) - 6,
            x,
            rise(x)
        ),
    );
    middle.fill(N.bareTree(71, 196, 314, 122, 7, { lean: 0.14, forks: 3 }) + crosses.join(''), '#20343c');
    const chance = P.random(5);
    const tombs = Array.from({ length: 12 }, (_, i) => {
        const x = 592 + i * 68;
        return tomb(40, 15, chance() < 0.6 ? 1 : -1, chance.between(0, 4)).map(part => P.shift(part, x, rise(x) + 1));
    });
    const [chests, insides, slabs] = [0, 1, 2].map(part => P.join(tombs.map(one => one[part])));
    middle.fill(chests, middle.down(280, 306, '#2e464f', '#20343c')).fill(P.facing(chests, -0.8, -1), '#7f9da1', 0.8);
    middle.fill(insides, '#0d171d').fill(slabs, '#243a43').fill(P.facing(slabs, 0, -1), '#7f9da1', 0.8);
    return middle.fill(
        March.land(rise, 345, 24) + N.grass(5, 0, March.WIDTH, rise, 150, 2, 8, { width: 2 }),
        middle.down(296, 328, '#21353d', '#1c2d35'),
    );
}

// Grave markers, standing on 0, 0.
const markers = {
    slab: (w, h) => B.roundArch(0, 4, w, h + 4),
    pointed: (w, h) => B.pointedArch(0, 4, w, h + 4),
    cross: (w, h) => P.join(
        P.polygon(`${-w * 0.15},4 ${-w * 0.12},${-h} ${w * 0.12},${-h} ${w * 0.15},4`),
        P.box(-w / 2, -h * 0.77, w, h * 0.15)
    ),
    ringed: (w, h) => P.join(
        markers.cross(w, h),
        P.cut(P.ellipse(0, -h * 0.69, w * 0.38), P.ellipse(0, -h * 0.69, w * 0.25)),
        P.polygon(`${-w * 0.36},4 ${-w * 0.28},${-h * 0.13} ${w * 0.28},${-h * 0.13} ${w * 0.36},4`)
    ),
    broken: (w, h) => P.polygon(`
        ${-w / 2},4 ${-w / 2},${-h * 0.6} ${-w * 0.2},${-h * 0.52} ${w * 0.06},${-h * 0.78}
        ${w * 0.2},${-h * 0.7} ${w / 2},${-h} ${w / 2},4
    `),
};
function near() {
    const near = March.layer('near', 0.75, March.WALK);
    const bank = March.waves(318, [2.4, 4], [1.4, 9, 2]);
    near.fill(N.bareTree(45, 1010, 320, 200, 14, { lean: -0.12 }), near.down(130, 320, '#1c2e37', '#13202a'));
    const stones = [
        ['ringed', 66, 38, 78, 4],
        ['slab', 122, 32, 44, -7],
        ['slab', 164, 27, 32, 9],
        ['cross', 300, 30, 60, -6],
        ['pointed', 346, 30, 48, 5],
        ['broken', 392, 32, 32, -3],
        ['slab', 640, 34, 50, -5],
        ['cross', 690, 28, 66, 7],
        ['slab', 736, 28, 34, -10],
        ['ringed', 900, 36, 70, -5],
        ['slab', 1090, 30, 40, 6],
        ['pointed', 1140, 30, 54, -6],
        ['cross', 1330, 30, 62, 5],
        ['slab', 1376, 32, 40, -8],
    ].map(([kind, x, w, h, lean]) => P.shift(P.turn(markers[kind](w, h), lean), x, bank(x)));
    const faces = P.join(stones);
    near.fill(P.shift(faces, 4, 0.5), '#0f1a22');
    near.fill(faces, near.down(238, 322, '#263a43', '#1a2b33')).fill(P.facing(faces, -1.5, -1), edge, 0.8);
    bed(near, 520, bank(520));
    blank(near, 1236, bank(1236));
    return near.fill(March.land(bank, 345) + N.grass(6, 0, March.WIDTH, bank, 130, 3, 13), '#17252d');
}
// Somebody has got up. His boots stand beside the bed.
function bed(layer, x, foot) {
    const [chest, inside, slab] = tomb(84, 25, 1).map(part => P.shift(part, x, foot));
    const panels = P.join([-26, 0, 26].map(dx => P.box(x + dx - 9.5, foot - 19, 19, 14)));
    layer.fill(chest, layer.down(foot - 36, foot, '#2c434c', '#1d3038')).fill(P.facing(chest, -1.3, -1.3), edge, 0.8);
    layer.fill(panels, '#182830').fill(inside, '#0a1217');
    layer.fill(slab, '#2e464f').fill(P.facing(slab, 0.4, -1.6), '#7f9da1', 0.8);
    const boots = P.join([-68, -56].map(dx => P.smooth('-3.8,-18! 3,-18! 3,-7 9,-4 9.6,1! -3.8,1!', x + dx, foot - 2)));
    return layer.fill(boots, '#2b3032').fill(P.facing(boots, -0.6, -1), '#8d9a98', 0.8);
}
// The mason is paid by the letter, and nobody has told him what to write.
function blank(layer, x, foot) {
    const stone = P.shift(P.join(markers.slab(46, 66), P.box(-29, -5, 58, 9)), x, foot);
    const mallet = P.join(
        B.beam(x + 37, foot + 1, x + 30, foot - 19, 2.2),
        P.turn(P.box(x + 23, foot - 25, 14, 8), -18, x + 30, foot - 20)
    );
    layer.fill(stone, layer.down(foot - 66, foot, '#6c8a8f', '#3d565d'));
    layer.fill(P.facing(stone, -1.5, -1), '#a3c0c0', 0.8);
    return layer.fill(mallet, '#2b3032').fill(P.facing(mallet, 0, -1), '#8d9a98', 0.7);
}

function ground() {
    const ground = March.ground(['#22333b', '#1a2830', '#0e171e'], 66);
    const slabs = [[210, 336, 66], [560, 346, 84], [930, 334, 60], [1280, 350, 90]].map(
        ([x, y, w]) =>
            P.polygon(`${x},${y} ${x + w},${y} ${x + w * 1.05},${y + w * 0.1} ${x - w * 0.05},${y + w * 0.1}`)
    );
    ground.fill(slabs.map(slab => P.shift(slab, 0, 1.8)).join(''), '#0c151b', 0.7);
    return ground.fill(slabs.join(''), '#2e434b', 0.7);
}
function foreground() {
    const front = March.front(67, '#070d12');
    const stones = [['slab', 250, 34, 34, -8], ['cross', 860, 30, 46, 8], ['broken', 1210, 38, 34, 5]].map(
        ([kind, x, w, h, lean]) => P.shift(P.turn(markers[kind](w, h), lean), x, 402)
    );
    return front.fill(stones.join(''), '#070d12').fill(P.facing(P.join(stones), -1.2, -1), '#2b3f48', 0.7);
}
module.exports = {
    frame: March.frame,
    use: 'march strip: leaning stones, twelve open tombs, a chapel with a green glimmer',
    layers: () => [sky(), March.moon(), far(), middle(), near(), ground(), foreground()],
};
