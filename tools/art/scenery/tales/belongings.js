// What people spread out by the road: cushions with a fiddle, two blankets with goods, bowls on a wall, a stool.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const { thing, shadow } = require('../lib/roadside.js');
const { STONE, INK, solid, tufts } = require('./kit.js');

const LINEN = ['#cfc4a8', '#7d7a74'];

// Stay a week. Stay two. Below the last cushion lies a slate with what he has bet.
function cushions() {
    const layer = thing('cushions', 190, 84, 72, 'cushions on a rug, and a fiddle; a slate shows from below them');
    const rug = P.smooth('-90,-3! 0,-6 88,-3! 94,9! 0,12 -95,9!');
    shadow(layer, 0, 4, 98, 8);
    solid(layer, rug, ['#6d3440', '#33232f'], { warm: 0.6 });
    layer.fill(P.clip(P.box(-100, -0.4, 200, 1.6) + P.box(-100, 5.6, 200, 1.6), rug), '#c99a5a', 0.75);
    layer.fill(Array.from({ length: 9 }, (_, i) => P.polygon('0,-1.6 4,2.8 0,7.2 -4,2.8', -76 + i * 19, 0)).join(''), '#4e7a78', 0.8);
    const slate = P.turn(P.polygon('-92,-2 -64,-3 -62,8 -92,9'), -4, -76, 3);
    solid(layer, slate, ['#8a6744', '#4b3a30'], { warm: 0.7 });
    layer.fill(P.turn(P.polygon('-90,-0.4 -66,-1.2 -64.4,6.2 -90,7'), -4, -76, 3), '#1d252f').fill([-86, -82.6, -79.2, -75.8].map(x => P.box(x, 1, 1.1, 5)).join('') + P.turn(P.box(-88, 3, 15, 1.1), -14, -80, 3), '#dfe3e0');
    const pillow = (x, y, w, h) => P.smooth(`${x - w},${y}! ${x - w * 0.9},${y - h / 2} ${x - w},${y - h}! ${x},${y - h * 1.12} ${x + w},${y - h}! ${x + w * 0.9},${y - h / 2} ${x + w},${y}! ${x},${y + h * 0.1}`);
    const tassels = spots => layer.fill(spots.map(([x, y]) => P.polygon('-2,-2 2,-2 3.4,6 -3.4,6', x, y)).join(''), '#d9a85c');
    const piece = (shape, colours, seam) => {
        solid(layer, shape, colours, { warm: 0.85, width: 1.2 });
        layer.fill(P.clip(seam, shape), INK, 0.35);
    };
    piece(pillow(-32, 4, 34, 20), ['#3f7f7f', '#20404a'], N.tapered('-66,-8 -32,-4 2,-8', 0.8, 1.6, 0.8));
    piece(P.turn(pillow(-28, -17, 29, 17), -3, -28, -20), ['#b88a4a', '#5d4636'], N.tapered('-58,-25 -28,-22 2,-26', 0.8, 1.6, 0.8));
    piece(P.turn(pillow(-31, -35, 23, 15), 5, -31, -38), ['#9a4048', '#4a2634'], N.tapered('-55,-43 -31,-40 -8,-41', 0.8, 1.6, 0.8));
    const round = P.smooth('22,5 14,-6 24,-17 46,-20 68,-16 77,-5 69,5 46,8');
    piece(round, ['#8b6f9a', '#3d3550'], [-22, -8, 8, 22].map(dx => N.tapered([[46, -9], [46 + dx * 0.7, -3], [46 + dx, 8]], 0.4, 1.2, 0.6)).join(''));
    layer.fill(P.ellipse(46, -10, 3, 2), '#d9a85c');
    tassels([[-66, 2], [2, 2], [-57, -16], [1, -19]]);
    // the fiddle leans on them, the bow lies across
    const body = P.smooth('0,0! 9,-2 12,-10 7.6,-17 10,-25 5,-31 0,-32! -5,-31 -10,-25 -7.6,-17 -12,-10 -9,-2');
    const lean = path => P.turn(P.shift(path, 12, 5), -20, 12, 5);
    solid(layer, lean(P.join(P.polygon('-1.9,-30 -1.4,-58 1.4,-58 1.9,-30'), P.ellipse(0, -60, 3.4, 3.8), P.box(-5.4, -57, 10.8, 1.8))), ['#5a3d2e', '#2a2023'], { warm: 0.8 });
    solid(layer, lean(body), ['#c27a3e', '#6a3b28'], { warm: 0.95, width: 1.2 });
    layer.fill(lean(P.box(-1.8, -36, 3.6, 21) + P.box(-4, -12, 8, 1.6) + N.tapered('-6.4,-19 -5.4,-15 -6.4,-11', 0.8, 1.4, 0.8) + N.tapered('6.4,-19 5.4,-15 6.4,-11', 0.8, 1.4, 0.8)), '#24181a');
    return layer.fill(N.tapered('30,4 58,-22 88,-41', 1.6, 1.8, 1.2), '#8a5a3a').fill(N.tapered('31,6 60,-17 88,-39', 0.8, 0.8, 0.8), '#e0dac8');
}

// A blanket on the ground, seen from where one would stand and haggle.
function blanket(name, colours, stripes, use) {
    const layer = thing(name, 250, 60, 40, use);
    shadow(layer, 0, 6, 124, 10);
    const cloth = P.smooth('-104,-11! -40,-13 30,-12 104,-11! 122,13! 40,16 -40,14.6 -122,13!');
    solid(layer, cloth, colours, { warm: 0.7, width: 1.2 });
    const lines = [-84, -70, 70, 84].map(x => P.polygon(`${x},-16 ${x + 5},-16 ${(x + 5) * 1.17},18 ${x * 1.17},18`));
    layer.fill(P.clip(lines.join(''), cloth), stripes, 0.8);
    layer.fill(Array.from({ length: 31 }, (_, i) => P.box(-119 + i * 7.8, 13, 1.3, 4)).join(''), stripes, 0.9);
    return layer;
}
const spoon = (x, y, size = 1, turn = 0) => P.turn(P.join(P.ellipse(x, y - 13 * size, 3 * size, 4.2 * size), P.polygon(`${x - 0.9 * size},${y - 10 * size} ${x + 0.9 * size},${y - 10 * size} ${x + 1.3 * size},${y} ${x - 1.3 * size},${y}`)), turn, x, y);
const price = (x, y) => P.polygon('0,0 2.6,-2 9,-2 9,4 2.6,4', x, y);

// Everything has its price but the child's shoe.
function stock() {
    const layer = blanket('blanket-stock', ['#56697d', '#28323f'], '#b98a54', "a blanket with Odo's stock: spoons, a doorknob, half a flute, a child's shoe");
    const rows = [[-6, 12, 0.86], [6, 13, 1]].flatMap(([y, count, size]) => Array.from({ length: count }, (_, i) => spoon(-96 + i * 7.6 * size - (y > 0 ? 4 : 0), y, size, (i * 7) % 9 - 4)));
    const spoons = P.join(rows);
    solid(layer, spoons, ['#c9cfd2', '#76828c'], { warm: 0.8, cool: 0 });
    const knob = P.join(P.ellipse(20, -15, 7.4, 7), P.polygon('16,-9 24,-9 25,-4 15,-4'), P.ellipse(20, -3.4, 9, 2.8));
    solid(layer, knob, ['#e0ab55', '#7a5733'], { warm: 1 });
    const flute = P.turn(P.polygon('-4,4 34,4 37,6 33,7.4 35,9.4 -4,9.4'), -7, 14, 6);
    solid(layer, flute, ['#b78752', '#6a4b35'], { warm: 0.8 });
    layer.fill(P.turn([4, 11, 18, 25].map(x => P.ellipse(x, 6, 1.3, 1)).join(''), -7, 14, 6), INK);
    const kettle = P.join(P.smooth('46,1! 44,-10 50,-18 66,-18 72,-10 70,1!'), P.polygon('70,-9 80,-16 82,-14 71,-3'), P.cut(P.ellipse(58, -19, 10, 9), P.ellipse(58, -19, 8, 7)));
    solid(layer, kettle, ['#8a6a52', '#3a3032'], { warm: 0.9 });
    const shoe = P.smooth('91,9! 90,-1! 97,-2! 99,2 107,3.4 109,9!');
    solid(layer, shoe, ['#a8434a', '#5a2a34'], { warm: 0.9 });
    layer.fill(P.box(90, 7.6, 19, 1.8), '#e0d3b0').fill(P.ellipse(98, 1.4, 1.1), '#e3b878');
    const tags = price(28, -6) + price(36, 2) + price(72, -2) + price(-4, 3) + price(-2, -11);
    return layer.fill(tags, '#efe2bd').fill([[32, -5], [40, 3], [76, -1], [0, 4], [2, -10]].map(([x, y]) => P.box(x, y, 4, 1)).join(''), INK);
}

// Nine candles, a clock without hands, and a spoon that you know.
function loot() {
    const layer = blanket('blanket-loot', ['#7d4350', '#38262f'], '#c7b184', 'a blanket with nine candles, a clock without hands, and a spoon');
    const spots = Array.from({ length: 9 }, (_, i) => [-92 + i * 13.4, i % 2 ? 7 : -3, 15 + ((i * 5) % 4) * 3]);
    const sticks = P.join(spots.map(([x, y, h]) => P.join(P.smooth(`${x - 2.7},${y}! ${x - 2.6},${y - h + 1.4}! ${x - 1},${y - h} ${x + 1.4},${y - h + 0.6} ${x + 2.6},${y - h + 2}! ${x + 2.7},${y}!`), P.ellipse(x - 2.4, y - h + 5, 1.3, 3.4), P.ellipse(x, y, 5, 1.7))));
    solid(layer, sticks, ['#ead9b0', '#94866f'], { warm: 0.8, cool: 0.3 });
    layer.fill(spots.map(([x, y, h]) => P.box(x, y - h - 3.6, 1, 4)).join(''), INK);
    const frame = P.join(P.ellipse(52, -14, 18, 17), P.polygon('36,5 40,-4 64,-4 68,5'), P.ellipse(52, -32, 3.6));
    solid(layer, frame, ['#946a45', '#4a3631'], { warm: 0.95, width: 1.2 });
    const marks = Array.from({ length: 12 }, (_, i) => P.turn(P.box(51.4, -26, 1.2, i % 3 ? 2 : 3.4), i * 30, 52, -14));
    layer.fill(P.ellipse(52, -14, 13.4, 12.8), '#e6dcc0').fill(marks.join('') + P.ellipse(52, -14, 1.5), '#3a2b26');
    const ours = spoon(92, 10, 1.5, 58);
    solid(layer, ours, ['#d8b07a', '#7a5a40'], { warm: 1, cool: 0 });
    return layer;
}

// One for each of you, and a small one below for the dog.
function bowls() {
    const layer = thing('bowl-wall', 300, 92, 82, 'a village wall with seven steaming bowls on it');
    shadow(layer, 0, 1, 142);
    const places = [-118, -79, -40, 0, 39, 79, 118];
    const steam = places.map((x, i) => N.tapered([[x - 3, -48], [x - 7, -58], [x - 1, -68], [x - 5, -79 + (i % 3) * 3]], 2, 4, 4.6, 0.6) + N.tapered([[x + 5, -48], [x + 2, -56], [x + 7, -64], [x + 4, -72 + (i % 2) * 4]], 1.6, 3, 3, 0.5));
    layer.fill(steam.join(''), layer.down(-80, -46, ['#c3ccd2', 0.05], ['#c3ccd2', 0.5]));
    const wall = P.polygon('-140,4 -138,-31 -96,-33 -30,-31 44,-33 104,-31 137,-32 140,4');
    solid(layer, wall, STONE, { warm: 0.7, width: 1.3 });
    const chance = P.random(14);
    let stones = '';
    for (let row = 0; row < 4; row++) for (let x = -140 + (row % 2) * 9; x < 140;) {
        const width = chance.between(14, 25);
        stones += P.smooth(`${x + 1},${-28 + row * 8.4} ${x + width / 2},${-29 + row * 8.4} ${x + width - 1.4},${-28 + row * 8.4} ${x + width - 1.4},${-22.6 + row * 8.4} ${x + width / 2},${-21.8 + row * 8.4} ${x + 1},${-22.6 + row * 8.4}`);
        x += width;
    }
    layer.fill(P.clip(stones, wall), layer.along(140, 0, -140, 0, '#6b7078', '#34424f'), 0.65);
    const cap = P.polygon('-144,-30 -143,-36 143,-36 144,-30');
    solid(layer, cap, ['#82807a', '#3e4c5a'], { warm: 0.9 });
    const cloth = P.clip(P.smooth('-22,-37! 24,-37! 26,-24 14,-17 0,-15 -14,-18 -24,-25'), P.box(-40, -37, 80, 30));
    solid(layer, cloth, LINEN, { warm: 0.5, cool: 0 });
    layer.fill([[-14, -26], [-4, -22], [7, -26], [16, -23], [-8, -31], [12, -31]].map(([x, y]) => P.ellipse(x, y, 1.5)).join(''), '#8d3c42');
    const bowl = (x, y, s) => P.transform(P.smooth('-14,-11! 0,-8 14,-11! 11.6,-3 6,0! -6,0! -11.6,-3'), [s, 0, 0, s, x, y]);
    const soup = (x, y, s) => P.ellipse(x, y - 11 * s, 14 * s, 3.6 * s);
    const all = [...places.map(x => [x, -36, 1]), [74, 7, 0.74]];
    layer.fill(all.map(([x, y, s]) => soup(x, y, s)).join(''), '#3a2a25').fill(all.map(([x, y, s]) => P.ellipse(x, y - 10.6 * s, 11.6 * s, 2.5 * s)).join(''), '#d99a52');
    layer.fill(places.map(x => P.turn(P.box(x + 5, -62, 1.9, 15), 24, x + 5, -47)).join(''), '#a5805a');
    const dishes = all.map(([x, y, s]) => bowl(x, y, s));
    ['#a5673f', '#5f7f83', '#b08c56'].forEach((colour, k) => layer.fill(dishes.filter((_, i) => i % 3 === k).join(''), colour));
    layer.fill(dishes.map(d => P.facing(d, -1.6, 0.8)).join(''), '#1a1a22', 0.45).fill(dishes.map(d => P.facing(d, 1.2, -0.5)).join(''), '#ffd6a0', 0.85);
    return tufts(layer, [[-132, 5], [-104, 6], [-52, 5], [20, 6], [100, 6], [130, 5]], 11);
}

// Somebody will be back: nobody leaves a good cloth out in the dew.
function stool() {
    const layer = thing('stool', 60, 50, 42, 'a stool with a polishing cloth over it');
    shadow(layer, 0, 1, 18, 3);
    const leg = (x, foot) => P.polygon(`${x - 2},-22 ${x + 2},-22 ${foot + 1.6},1 ${foot - 1.6},1`);
    solid(layer, P.join(leg(-9, -13), leg(9, 13), leg(0, 1)), ['#6b4f3b', '#2a2428'], { warm: 0.7 });
    solid(layer, P.smooth('-16,-26! 16,-26! 15,-21! -15,-21!'), ['#8a6648', '#3b2f2c'], { warm: 0.9 });
    solid(layer, P.smooth('-8,-28! 8,-28! 10,-18 8,-9! 2,-11 -4,-8! -8,-17'), LINEN, { warm: 0.9 });
    return layer;
}

module.exports = [cushions(), stock(), loot(), bowls(), stool()];
