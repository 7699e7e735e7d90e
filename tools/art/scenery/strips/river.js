// River: wide black water, the broken span of the toll bridge, and posts with lanterns that nobody lights.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const W = require('../lib/water.js');
const March = require('../lib/march.js');
const air = '#a3bfce';

const sky = () => March.sky(['#0f1a29', '#1b2e40', '#304b63', '#517086', '#7c99aa'], 71, [
    [260, 78, 440, 13, '#24394e', 0.9],
    [780, 112, 440, 13, '#2f4a61', 0.8],
    [1220, 64, 420, 12, '#21354a', 0.8],
    [1040, 164, 400, 10, '#52728a', 0.5],
]);

// The far shore and all the water; it is black near us and takes the sky's light in the distance.
const shore = 252;
function far() {
    const far = March.layer('far', 0.08, March.WALK);
    const hills = March.waves(226, [10, 2, 1.4], [7, 5, 0.4], [2, 11]);
    const wood = March.waves(240, [4, 3, 2], [3, 8]);
    const range = P.clip(March.land(hills, shore), P.box(-60, 0, 1560, shore));
    const firs = N.firs(22, 0, 1432, x => wood(x) + 1, 10, 7, 21);
    far.fill(range, far.down(206, shore, '#4a667b', '#7892a3'));
    far.fill(March.land(wood, shore) + firs, far.down(222, shore, '#365065', '#4f6b7f'));
    far.fill(P.box(-20, shore, 1480, 90), far.down(shore, 330, '#6d899a', '#3d5669', '#1d2f3e', '#101b26', '#0c151e'));
    far.fill(
        P.box(-20, shore, 1480, 17), far.down(shore, shore + 17, ['#345064', 0.8], ['#345064', 0.45], ['#345064', 0])
    );
    far.glow(260, shore, 420, 13, air, 0.5).glow(980, shore, 460, 13, air, 0.5);
    return far.fill(
        W.glints(9, 46, March.WIDTH, shore + 8, 312, [14, 52]),
        far.down(shore, 316, ['#a9c0cd', 0.55], ['#7d98a8', 0.4], ['#56707f', 0.2])
    );
}

// The toll bridge lost its middle. On the broken end the barrier is still down.
function middle() {
    const middle = March.layer('middle', 0.3, March.WALK);
    const [deck, water] = [204, 290];
    const arches = [150, 236, 322, 408, 830, 916, 1002];
    const holes = arches.map(x => B.roundArch(x, water + 2, 62, 68));
    const rings = arches.map(x => B.roundArch(x, water + 2, 70, 73));
    const left = P.cut(
        P.polygon(`
            96,${water} 96,${deck} 470,${deck} 472,211 484,212 481,221 489,224 483,234 473,233 470,244
            460,250 458,264 452,268 454,${water}
        `),
        holes,
    );
    const right = P.cut(
        P.polygon(`
            1080,${water} 1080,${deck} 778,${deck} 776,210 762,211 764,219 755,224 762,233 772,235 776,250
            786,256 784,${water}
        `),
        holes,
    );
    const stumps = P.polygon(`566,${water} 567,262 563,258 570,250 578,254 584,247 592,256 590,${water}`) +
        P.polygon(`672,${water} 673,274 678,268 688,271 695,278 694,${water}`);
    const spans = P.join(left, right);
    const house = P.join(P.polygon('76,206 76,176 114,176 114,206'), P.polygon('69,178 80,159 110,157 121,178'));
    const lamps = P.join(
        [[204, 1], [290, 1], [376, 1], [862, -1], [948, -1], [1034, -1]].map(([x, side]) => lampPost(x, deck, side))
    );
    const islets = [
        `
            -16,${water} -6,272 10,266 18,246 34,240 44,222 62,214 74,205 112,203 118,220 110,236 122,250
            116,268 132,276 138,${water}
        `,
        `
            1056,${water} 1062,274 1052,262 1064,244 1058,226 1066,204 1104,204 1118,216 1134,220 1144,240
            1162,248 1172,268 1190,276 1200,${water}
        `,
    ].map(line => P.polygon(line));
    const firs = [[12, 276, 56], [32, 254, 64], [52, 230, 46], [1118, 226, 50], [1138, 250, 64], [1160, 270, 48]].map(
        ([x, foot, height]) => N.fir(x, foot, height, 0.4)
    );
    const all = P.join(spans, stumps, house, islets, firs);
    middle.fill(
        W.mirrored(all, water, { squash: 0.6, ripples: 4, depth: 25 }),
        middle.down(water, water + 24, ['#2c4356', 0.9], ['#263c4e', 0.5], ['#22384a', 0])
    );
    middle.fill(P.join(lamps, house), '#1b2c3c')
        .fill(P.box(97, 182, 10, 11), '#3d586c')
        .fill(P.box(95, 181, 14, 1.6) + P.box(95, 193, 14, 2) + P.box(101.4, 182, 1.2, 11), '#14222e')
        .fill(P.box(121, 178, 12, 1.6) + P.box(128, 179, 1, 5), '#1b2c3c')
        .fill(P.ellipse(128.5, 188, 4.4), '#8a744a')
        .fill(P.ellipse(128.5, 188, 1.8), '#4a4334');
    middle.fill(spans, middle.down(deck, water, '#263c50', '#3d586c'));
    middle.fill(stumps, '#22364a').fill(P.facing(stumps, 1.2, -1.4), '#8aa6b8', 0.8);
    const rims = P.clip(P.cut(P.join(rings), holes), spans);
    middle.fill(rims, '#4a667b', 0.8)
        .fill(P.facing(spans, 1.2, -1.6), '#8aa6b8', 0.8)
        .fill(
            B.stones(4, P.clip(spans, P.box(90, deck + 12, 1000, 44)), 34, { width: 11, height: 3.6, row: 9 }),
            '#4a667b',
            0.6
        )
        .fill(P.clip(spans, P.box(90, deck + 7.4, 1000, 2)), '#182838', 0.7);
    middle.fill(firs.join(''), '#1a2a38')
        .fill(P.join(islets), middle.down(200, water, '#1d2e3d', '#2b4153'))
        .fill(P.facing(P.join(islets), 1.2, -1.4), '#5b7891', 0.8);
    barrier(middle, 446, deck);
    return middle.fill(
        ripples([[-16, 138], [448, 462], [560, 596], [668, 698], [780, 792], [1056, 1200]], water), '#b3c9d5', 0.7
    );
}
const ripples = (places, y) =>
    places.map(([from, to]) => N.patch((from + to) / 2, y + 0.6, (to - from) / 2 + 9, 0.9)).join('');
const lampPost = (x, y, side) => P.join(
    P.box(x - 1.2, y - 32, 2.4, 34),
    B.beam(x - 2 * side, y - 30.5, x + 9 * side, y - 30.5, 1.8),
    B.deadLantern(x + 9 * side, y - 31, 0.85)
);
function barrier(layer, x, y) {
    const pole = i => P.box(x - 36 + i * 8, y - 15, 8, 3.4);
    layer.fill(
        P.join(P.box(x - 2, y - 20, 4, 21), P.box(x - 38, y - 17, 2.4, 18), P.box(x + 3, y - 17, 8, 7)), '#1b2c3c'
    );
    return layer.fill([0, 2, 4].map(pole).join(''), '#a3a89f').fill([1, 3].map(pole).join(''), '#83393f');
}

// Posts along the bank, a dead lantern on each and a chain between them; the last one belongs to a heron.
function near() {
    const near = March.layer('near', 0.72, March.WALK);
    const bank = March.waves(316, [3, 3, 1], [1.6, 8, 2]);
    const posts = [80, 330, 580, 830, 1080, 1320].map((x, i) => {
        const top = 214 + ((i * 7) % 12);
        const lean = ((i * 5) % 9) - 4;
        return P.turn(
            P.join(
                P.polygon(`-4.4,${330 - top} -3.4,0 0,-5 3.4,0 4.4,${330 - top}`, x, top),
                B.beam(x - 1, top + 10, x + 21, top + 5, 3.2),
                B.beam(x + 2, top + 24, x + 15, top + 7, 2.4),
                B.deadLantern(x + 19, top + 6, 1.5)
            ),
            lean,
            x,
            322,
        );
    });
    const chain = [0, 1, 2, 3].map(
        i => N.tapered(
            [0, 0.25, 0.5, 0.75, 1].map(t => [80 + i * 250 + 250 * t, 268 + 26 * Math.sin(t * Math.PI)]), 1.5, 1.5
        )
    );
    const all = P.join(posts);
    near.fill(chain.join(''), '#1a2936')
        .fill(all, near.down(210, 320, '#15222e', '#121c26'))
        .fill(P.facing(all, 1, -1), '#6d8a9e', 0.8);
    heron(near, 1325.5, 222);
    const reeds = [[190, 36, 20, 50], [460, 24, 14, 38], [700, 46, 28, 56], [960, 22, 12, 36], [1210, 40, 22, 52]].map(
        ([x, spread, count, height], i) => W.reeds(i + 81, x, bank(x) + 4, spread, count, height)
    );
    const rocks = [[400, 52, 20], [436, 30, 12], [880, 60, 22], [1400, 44, 17], [30, 40, 15]].map(
        ([x, w, h]) => N.boulder(x, bank(x) + 6, w, h)
    );
    near.fill(rocks.map(rock => rock.whole).join(''), '#192733').fill(rocks.map(rock => rock.top).join(''), '#3a5163');
    return near.fill(
        March.land(bank, 345) + N.grass(6, 0, March.WIDTH, bank, 120, 3, 12) + reeds.join(''),
        near.down(266, 326, '#16232e', '#1a2834')
    );
}
const heron = (layer, x, y) => layer.fill(
    P.smooth(
        `
            -1,0! -0.6,-9 -8,-13 -13,-9! -9,-18 -1,-22 1,-27 0,-33 4,-36 13,-33.4! 5,-32.6 4,-28 5,-22 3,-13
            0.8,-9 0.6,0!
        `,
        x,
        y
    ),
    '#22323f'
);

function ground() {
    const ground = March.ground(['#25323d', '#1b2731', '#0f1820'], 77);
    const stones = [
        [130, 336, 22, 8],
        [150, 338, 12, 5],
        [610, 346, 28, 11],
        [1010, 334, 16, 6],
        [1330, 348, 26, 10],
    ].map(rock => N.boulder(...rock));
    return ground
        .fill(stones.map(stone => stone.whole).join(''), '#15202b')
        .fill(stones.map(stone => stone.top).join(''), '#31465a');
}
module.exports = {
    frame: March.frame,
    use: 'march strip: wide black water, a broken toll bridge, posts with dead lanterns',
    layers: () => [sky(), March.moon(), far(), middle(), near(), ground(), March.front(78)],
};
