// What has been dug, lain in, built or left standing: a peat pit, seven hollows, a doorstep, an empty tree.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const { thing, shadow, WARM } = require('../lib/roadside.js');
const { STONE, INK, solid, tufts, writing } = require('./kit.js');

const boot = (x, y, way = 1, turn = 0) => P.turn(P.transform(P.smooth('-5,-17! 3.6,-17! 4,-8 11,-5 12.6,0! -5.4,0! -5,-7'), [way, 0, 0, 1, x, y]), turn, x, y);

// Three older roads, one below the other, and every one stops at a black line.
function peatPit() {
    const layer = thing('peat-pit', 340, 140, 84, 'a peat pit with a ladder; in its wall lie three older roads, each below a line of ash');
    const wall = P.smooth('-122,-44! -60,-47 0,-45 60,-48 124,-43! 121,0 113,31! 40,36 -40,37 -114,32! -120,0');
    // the bog as it was, before somebody began to cut: it falls away on both sides
    const bog = P.smooth('-166,8! -152,-14 -136,-38 -118,-50! -60,-56 0,-53 60,-57 120,-50! 140,-36 154,-12 168,8! 122,16! 124,-43! -122,-44! -120,16!');
    solid(layer, bog, ['#414a3f', '#18232a'], { warm: 0.5, cool: 0.7, width: 1.2 });
    layer.fill(wall, layer.down(-46, 34, '#553d31', '#43302a', '#332523', '#251b1d', '#150f13'));
    // how peat looks where a spade has cut it
    const chance = P.random(8);
    const cuts = Array.from({ length: 26 }, () => P.turn(P.box(chance.between(-122, 112), chance.between(-42, 24), chance.between(5, 15), 1.2), chance.between(-6, 6)));
    layer.fill(P.clip(P.join(cuts.slice(0, 16)), wall), '#120c10', 0.6).fill(P.clip(P.join(cuts.slice(16)), wall), '#7a5a45', 0.5);
    const seam = (y, height) => P.smooth(`-130,${y}! -70,${y + 1.4} -10,${y - 0.6} 60,${y + 1} 130,${y - 1}! 130,${y + height}! 60,${y + 1 + height} -10,${y - 0.6 + height} -70,${y + 1.4 + height} -130,${y + height}!`);
    layer.fill(P.clip(seam(-31, 4) + seam(-9.6, 4) + seam(11, 4), wall), '#06060a');
    const row = (y, step, draw) => {
        let all = '';
        for (let x = -124, i = 0; x < 124; x += step, i++) all += draw(x, y + Math.sin(i * 1.7) * 0.5, i);
        return P.clip(P.join(all), wall);
    };
    const roads = [
        [row(-23.4, 7.6, (x, y) => P.ellipse(x, y, 3.6, 3.3)), ['#a98a64', '#5e493b']],
        [row(-2, 10.8, (x, y, i) => P.ellipse(x, y, 5.1, 2.8 + (i % 3) * 0.4)), ['#8794a0', '#435060']],
        [row(15.6, 25, (x, y) => P.box(x, y, 23.4, 4.6)), ['#8b8271', '#45464a']],
    ];
    for (const [road, [light, dark]] of roads) layer.fill(road, layer.along(120, 0, -120, 0, light, dark)).fill(P.facing(road, 0.4, -0.9), '#e0b984', 0.4);
    layer.fill(row(-23.4, 7.6, (x, y) => P.ellipse(x, y, 1.2, 1.1)), '#46342b');
    // turf hangs over the edge; the near edge of the pit hides its floor
    const edge = Array.from({ length: 19 }, (_, i) => `${124 - i * 13.8},${-39.6 + ((i * 7) % 5) * 1.7}`).join(' ');
    layer.fill(P.clip(P.smooth(`-126,-54! 126,-54! ${edge}`), P.join(wall, P.box(-122, -54, 245, 8))), '#2c3833');
    const roots = [-98, -66, -37, -12, 20, 44, 108].map((x, i) => N.tapered([[x, -42], [x + 2, -36], [x - 1, -31 + (i % 3) * 2]], 1.5, 1, 0.3));
    layer.fill(roots.join(''), '#8a735a', 0.6);
    layer.fill([-112, -84, -58, -30, -4, 22, 48, 104].map((x, i) => N.tuft(i + 3, x, -51, 13)).join(''), '#3b4b41');
    layer.fill(P.clip(N.patch(-30, 30, 74, 3.4), wall), '#5d7587', 0.85);
    // a boot of the third road, still in the wall
    const lost = P.turn(boot(-70, 17), 90, -70, 10);
    solid(layer, lost, ['#8a6a4a', '#4b382f'], { warm: 0.8 });
    // the ladder
    const ladder = P.join(B.beam(60, 33, 72, -76, 4), B.beam(82, 34, 90, -76, 4), [0.08, 0.23, 0.38, 0.53, 0.68, 0.83].map(s => B.beam(58 + 12 * s, 28 - 110 * s, 86 + 8 * s, 29 - 110 * s, 3.2)));
    layer.fill(P.clip(P.shift(ladder, -5, 2), wall), '#060508', 0.6);
    solid(layer, ladder, ['#a47d56', '#5a4435'], { warm: 0.8, cool: 0.3 });
    const lip = P.smooth('-168,8! -140,14 -114,29 -60,33 0,31 60,33 114,28 140,14 168,8! 158,30 110,46 30,50 -40,50 -112,46 -158,30');
    layer.fill(lip, layer.down(8, 50, '#28343c', '#1b2630', '#141d27')).fill(P.clip(P.facing(lip, 0, -1.3), P.box(-130, 10, 262, 30)), '#6d6a52', 0.85);
    // sods, stacked to dry
    const heap = (x, y) => [[0, 0], [15, 0], [30, 0], [45, 0], [7, -7.6], [23, -7.8], [38, -7.4], [15, -15], [31, -15.2]].map(([dx, dy], i) =>
        P.turn(P.smooth(`0,0! -0.6,-3 0.8,-6.6! 7,-7 13,-6.4! 13.8,-3 13,0!`, x + dx, y + dy), ((i * 5) % 7) - 3, x + dx + 6, y + dy));
    for (const [x, y] of [[-160, 20], [-112, 44]]) {
        const sods = heap(x, y);
        layer.fill(N.patch(x + 29, y + 1, 38, 3), '#05080c', 0.7);
        [0, 1].forEach(k => layer.fill(sods.filter((_, i) => i % 2 === k).join(''), layer.along(x + 60, 0, x, 0, ...[['#5b4538', '#2c2224'], ['#4b382f', '#221b1f']][k])));
        layer.fill(sods.map(s => P.facing(s, 0.6, -0.9)).join(''), WARM, 0.5);
    }
    // nobody has ever found two of a pair
    const boots = [boot(128, 34), boot(106, 43, -1), boot(80, 45)];
    solid(layer, P.join(boots), ['#94704c', '#43332d'], { warm: 0.9 });
    return tufts(layer, [[-160, 12], [-40, 42], [10, 45], [48, 44], [150, 20]], 10);
}

// Seven people lay here side by side. The grass has not forgotten it; in the last hollow lies a letter.
function sevenHollows() {
    const layer = thing('seven-hollows', 360, 62, 32, 'a ditch with seven hollows in its grass; in the last one lies a letter');
    const places = [-138, -92, -46, 0, 46, 92, 138];
    const grassAt = (spots, colour) => layer.fill(spots.map(([x, y, size], i) => N.tuft(i + 3, x, y, size, 9)).join(''), colour);
    const around = (y, size) => [-165, ...places.map(x => x + 23)].map((x, i) => [x, y, size + (i % 3) * 2]);
    const behind = [...places, ...places.map(x => x + 14)].map((x, i) => [x - 7, -3, 15 + (i % 4)]);
    const ditch = P.smooth('-176,6! -120,-5 0,-7 120,-5 176,6! 150,20 60,25 -60,25 -150,20');
    grassAt(behind, '#3c4d49');
    layer.fill(ditch, layer.down(-7, 25, '#3a4b46', '#43544b', '#27363a'));
    const beds = places.map(x => P.ellipse(x, 7, 19.6, 8.4));
    layer.fill(beds.join(''), layer.down(-2, 16, '#0c141a', '#1b2729', '#34453f')).fill(beds.map(b => P.facing(b, 0, 1.5)).join(''), '#93a285', 0.8);
    // combed flat, all one way
    const comb = places.flatMap(x => [-4, 0, 4, 8].map((dy, i) => N.tapered([[x - 13 + i, 6 + dy * 0.9], [x, 8 + dy * 0.8], [x + 13 - i, 5 + dy * 0.9]], 0.4, 1.3, 0.3)));
    layer.fill(comb.join(''), '#6f8070', 0.75);
    grassAt(around(13, 19), '#6c7f69');
    grassAt(around(21, 13).map(([x, y, s]) => [x + 3, y, s]), '#33443f');
    const letter = path => P.turn(path, -9, 138, 6);
    solid(layer, letter(P.polygon('129,1 147,1 149,12 128,12')), ['#efe0b8', '#a99d82'], { cool: 0 });
    return layer.fill(letter(P.polygon('129,1 138,7 147,1 147,2 138,8.4 129,2')), '#8a7a5c').fill(P.ellipse(138, 7.6, 2.4, 2), '#a8434a');
}

// "Mind the step." Five rooms, and nettles in all of them.
function doorstep() {
    const layer = thing('doorstep', 250, 96, 84, 'a house of which only step, doormat and nettles are left; it is for sale');
    shadow(layer, 0, 2, 118);
    const nettles = seed => {
        const chance = P.random(seed);
        let stems = '';
        let leaves = '';
        for (let i = 0; i < 15; i++) {
            const x = -104 + i * 14.6 + chance.between(-4, 4);
            const height = chance.between(26, 48);
            const lean = chance.between(-5, 5);
            stems += N.tapered([[x, -4], [x + lean * 0.4, -4 - height / 2], [x + lean, -4 - height]], 1.6, 1.3, 0.5);
            for (let h = 8; h < height; h += 8) {
                const size = 9.4 * (1 - (h / height) * 0.5);
                const at = x + lean * (h / height);
                leaves += P.polygon(`${at},${-4 - h} ${at - size * 0.5},${-8 - h} ${at - size},${-4 - h} ${at - size * 0.5},${-2 - h}`) + P.polygon(`${at},${-4 - h} ${at + size * 0.5},${-8 - h} ${at + size},${-4 - h} ${at + size * 0.5},${-2 - h}`);
            }
        }
        return [stems, leaves];
    };
    const [farStems, farLeaves] = nettles(4);
    layer.fill(P.shift(farStems + farLeaves, 6, -5), '#22332f');
    const [stems, leaves] = nettles(9);
    layer.fill(stems, '#3f5238').fill(leaves, layer.along(110, 0, -110, 0, '#64784f', '#2d3f39'));
    // one course of stones is left of the wall
    const wall = P.cut(P.join(P.polygon('-118,3 -116,-12 -92,-14 -70,-11 -46,-13 -27,-12 -27,3'), P.polygon('27,3 27,-13 52,-12 74,-15 96,-11 116,-10 118,3')), '');
    solid(layer, wall, STONE, { warm: 0.8 });
    layer.fill(P.clip([-100, -82, -62, -44, 44, 62, 84, 102].map(x => P.box(x, -16, 1.4, 20)).join('') + P.box(-120, -5, 240, 1.1), wall), '#141d27', 0.7);
    // the step: worn in the middle, and higher than one thinks
    const tread = P.smooth('-33,-9! -14,-8 0,-6.6 14,-8 33,-9! 39,-2! 16,-0.6 0,1 -16,-0.6 -39,-2!');
    solid(layer, P.polygon('-39,-2 39,-2 40,9 -40,9'), ['#76828c', '#374452'], { warm: 0.6 });
    solid(layer, tread, ['#b0aca0', '#6b7986'], { warm: 0.9, width: 1.3 });
    const mat = P.polygon('-20,-8 20,-8 24,-2.6 -24,-2.6');
    solid(layer, mat, ['#a57a48', '#5d4636'], { warm: 0.5, cool: 0 });
    layer.fill(writing(-13, -6.4, [26], { height: 2, seed: 3 }), INK, 0.8);
    // whoever fell over it last has left a shoe
    solid(layer, P.turn(boot(-60, 9, -1), 66, -60, 4), ['#7a5b41', '#3a2d2a'], { warm: 0.8 });
    // the sign
    layer.fill(P.polygon('80,6 81,-70 86,-70 87,6'), '#3b2f2c').fill(P.polygon('85,6 84.6,-70 86,-70 87,6'), WARM, 0.7);
    const board = P.turn(P.polygon('54,-78 110,-78 112,-45 55,-44'), -3, 83, -60);
    solid(layer, board, ['#a88560', '#594537'], { warm: 0.9 });
    const house = P.cut(P.polygon('60,-50 60,-61 57,-61 69,-73 81,-61 78,-61 78,-50'), P.box(66, -59, 6, 9));
    layer.fill(P.turn(house, -3, 83, -60), '#2a1d1a').fill(P.turn(writing(85, -70, [20, 14, 20], { line: 7, height: 3, seed: 5 }), -3, 83, -60), INK, 0.85);
    return tufts(layer, [[-112, 5], [-90, 6], [46, 8], [62, 5], [112, 5]], 10);
}

// She keeps it free. Somebody has planed a place for a name, and has not written one.
function emptyTree() {
    const layer = thing('empty-tree', 190, 350, 344, 'the only tree without a knife; a smooth place waits for a name');
    shadow(layer, 0, 1, 76);
    const foot = P.smooth('-78,5! -50,-3 -38,-16 -33,-52 -28,-108! 26,-108! 32,-50 38,-18 52,-3 80,5! 56,6 40,-3 24,4 6,-3 -12,5 -34,-2 -54,6');
    const stem = N.tapered('0,-70 -3,-140 3,-220 -1,-290 2,-344', 64, 58, 53, 48, 45);
    const branches = [N.tapered('-14,-236 -52,-254 -92,-250', 15, 9, 3), N.tapered('14,-286 54,-306 94,-302', 14, 8, 3), N.tapered('20,-190 42,-198 56,-197', 9, 6, 2.6)];
    const tree = P.join(foot, stem, branches);
    solid(layer, tree, ['#4c4542', '#141d29'], { warm: 0.65, width: 1.4 });
    const bark = ['-22,-10 -20,-66 -17,-124', '-6,-14 -9,-74 -5,-108', '16,-16 14,-60 17,-96', '24,-118 21,-170 24,-214', '-20,-150 -16,-206 -20,-262', '4,-180 7,-236 3,-290', '-6,-230 -9,-290 -7,-330', '14,-226 12,-268'];
    layer.fill(bark.map(line => N.tapered(line, 0.7, 3, 0.7)).join(''), '#0c1119', 0.75);
    const sprays = [[-92, -248, 20], [-74, -250, 17], [-56, -250, 14], [94, -300, 20], [76, -302, 17], [56, -200, 13]];
    layer.fill(sprays.map(([x, y, size], i) => N.tuft(i + 4, x, y, size) + P.turn(N.tuft(i + 9, x, y, size), 180, x, y)).join(''), '#172a2d');
    const place = P.smooth('-10,-168! 1,-170 11,-167! 12.4,-150 10.6,-128! 0,-126 -11,-129! -12,-148');
    layer.fill(P.shift(place, -1.2, 1.4), '#0c1119', 0.7);
    solid(layer, place, ['#a98763', '#5f4c3f'], { warm: 0.7, cool: 0 });
    layer.fill(['-6,-166 -5,-148 -6,-131', '1,-167 2,-150 1,-129', '7,-165 6,-146 7,-131'].map(line => N.tapered(line, 0.4, 0.9, 0.4)).join(''), '#6b523f', 0.7);
    return tufts(layer, [[-70, 6], [-52, 7], [54, 7], [70, 6]], 13);
}

module.exports = [peatPit(), sevenHollows(), doorstep(), emptyTree()];
