// What the stories that follow the band need: a pine to sit in, a cat, a kite, a goat, a ball of string, a fork, a barrier.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const Layer = require('../lib/layer.js');
const { thing, shadow, WARM } = require('../lib/roadside.js');
const { WOOD, OLD_WOOD, INK, ROPE, solid, tufts, writing } = require('./kit.js');

// It leaves the picture at its top. On the branch somebody has worn a place smooth.
function tallPine() {
    const layer = thing('tall-pine', 190, 350, 344, 'the tallest pine; its branch carries a child, 214 above the ground');
    shadow(layer, 0, 1, 52);
    const foot = P.smooth('-50,4! -30,-4 -24,-24 -21,-80! 21,-80! 24,-24 32,-4 54,4!');
    const stem = N.tapered('0,-40 -3,-120 3,-200 -2,-280 1,-344', 44, 40, 36, 31, 28);
    const branches = [
        N.tapered('6,-204 34,-211 62,-212 88,-207', 13, 10, 8, 3),
        N.tapered('-8,-262 -36,-276 -70,-274', 11, 7, 2.4),
        N.tapered('8,-306 40,-322 78,-318', 11, 7, 2.4),
        N.tapered('-10,-148 -28,-153 -40,-151', 9, 6, 2.6),
        N.tapered('12,-92 26,-97 34,-96', 8, 5, 2.4),
    ];
    solid(layer, P.join(foot, stem, branches), ['#413f40', '#141d29'], { warm: 0.6, width: 1.3 });
    const bark = ['-12,-12 -12,-60 -10,-110', '2,-20 0,-80 3,-130', '11,-30 9,-70', '-8,-140 -5,-190 -9,-240', '6,-170 8,-200', '2,-230 -1,-270 3,-310'];
    layer.fill(bark.map(line => N.tapered(line, 0.6, 2.2, 0.6)).join(''), '#0c1119', 0.8);
    const sprays = [[-72, -272, 19], [-58, -272, 16], [-42, -273, 13], [80, -316, 19], [64, -318, 16], [48, -317, 13], [86, -205, 13]];
    layer.fill(sprays.map(([x, y, size], i) => N.tuft(i + 4, x, y, size) + P.turn(N.tuft(i + 9, x, y, size), 180, x, y)).join(''), '#172a2d');
    layer.fill(P.box(38, -215.6, 24, 1.6), WARM, 0.5);
    return tufts(layer, [[-44, 4], [-32, 5], [38, 5], [50, 4]], 12);
}

// As drawn with charcoal: a line here and there doesn't meet the next.
function cat() {
    const layer = thing('cat', 110, 118, 112, 'a cat that is larger than a cat');
    shadow(layer, 0, 1, 36);
    const body = P.smooth('-25,2! -32,-22 -24,-46 -14,-58! -20,-70 -18,-82! -21,-104! -8,-93! 8,-93! 21,-104! 19,-82 20,-70 14,-58! 22,-44 25,-20 24,2!');
    const tail = N.tapered('-22,-3 -40,-3 -48,-14 -42,-27 -34,-24', 8, 8.4, 8, 7, 4);
    solid(layer, P.join(body, tail), ['#2d3038', '#0f131b'], { warm: 0.95, cool: 0.8, width: 1.4 });
    layer
        .fill(P.ellipse(-8, -77, 4.4, 5) + P.ellipse(9, -77, 4.4, 5), '#ffcf7a')
        .fill(P.ellipse(-7, -77, 1.1, 4.4) + P.ellipse(10, -77, 1.1, 4.4), INK)
        .fill(P.polygon('-2,-70 4,-70 1,-66.6'), '#a9705c');
    const lines = ['5,-68 18,-71 31,-73', '5,-66 18,-65 31,-64', '-4,-68 -17,-71 -29,-73', '-4,-66 -17,-65 -29,-64', '-4,0 -5,-16 -3,-30', '8,0 9,-16 7,-30'];
    return layer.fill(lines.map(line => N.tapered(line, 0.5, 1, 0.4)).join(''), '#8d97a3', 0.75);
}

// Wrens live in it, in the third generation at least.
function hedgeKite() {
    const layer = thing('hedge-kite', 220, 130, 124, 'an old kite in a hedge; a wren looks out of it');
    shadow(layer, 0, 1, 96);
    const outline = '-98,3 -104,-20 -92,-44 -66,-54 -40,-46 -14,-56 16,-60 40,-48 66,-56 92,-42 104,-18 98,3';
    const hedge = P.clip(N.foliage(31, outline, 15, -999), P.box(-118, -90, 236, 93));
    solid(layer, hedge, ['#2f4140', '#111d26'], { warm: 0.3, cool: 0.4, width: 1.2 });
    const chance = P.random(31);
    const sprigs = colour => {
        let leaves = '';
        for (let i = 0; i < 16; i++) leaves += N.tuft(i, chance.between(-88, 88), chance.between(-38, -4), chance.between(8, 13));
        layer.fill(leaves, colour);
    };
    ['#17252b', '#3d504a'].forEach(sprigs);
    const sail = P.turn(P.polygon('0,-112 27,-78 0,-32 -27,-78'), 17, 0, -74);
    solid(layer, sail, ['#b98a5c', '#6a4a42'], { warm: 0.8, width: 1.2 });
    const half = P.turn(P.polygon('0,-112 27,-78 0,-78') + P.polygon('0,-78 -27,-78 0,-32'), 17, 0, -74);
    layer.fill(half, '#8d3c42', 0.85).fill(P.turn(P.box(-0.8, -112, 1.6, 80) + P.box(-27, -78.8, 54, 1.6), 17, 0, -74), '#3a2a26');
    const tail = '-13,-36 -2,-26 -16,-16 -4,-7 -14,0';
    layer.fill(N.tapered(tail, 1, 1, 1, 1, 1), '#a08a63');
    [['#4e8a86', -3, -27], ['#c0a060', -15, -17], ['#8d3c42', -5, -8]].forEach(([colour, x, y]) =>
        layer.fill(P.polygon(`${x},${y} ${x - 8},${y - 4} ${x - 8},${y + 4}`) + P.polygon(`${x},${y} ${x + 8},${y - 4} ${x + 8},${y + 4}`), colour));
    layer.fill(P.ellipse(8, -67, 6, 6.6), '#120f13');
    const wren = P.join(P.ellipse(10, -66, 4.6, 3.8), P.polygon('13.6,-67.6 18,-66 13.6,-65'));
    return layer.fill(wren, '#9a7650').fill(P.ellipse(11.8, -67, 0.8), INK);
}

function goat() {
    const layer = thing('goat', 92, 82, 76, 'a goat; it has an opinion about tolls');
    shadow(layer, 0, 1, 32);
    const far = P.join(P.polygon('-19,-26 -13,-26 -14,1 -18,1'), P.polygon('12,-26 18,-26 17.4,1 13.4,1'));
    layer.fill(far, '#3d4450');
    const body = P.smooth('-29,-43! -33,-50 -28,-47! -14,-47 4,-46 14,-51 22,-65! 26,-68 33,-66 42,-59 43,-55! 38,-53 32,-54! 28,-48 25,-34 20,-25! 0,-22 -22,-24! -29,-32');
    const legs = P.join(P.polygon('-26,-30 -18,-28 -21,2 -26,2'), P.polygon('18,-32 24,-34 24,2 19.4,2'));
    solid(layer, P.join(body, legs), ['#b4ab99', '#5d6370'], { warm: 0.7, width: 1.2 });
    layer
        .fill(N.tapered('26,-66 21,-74 12,-75', 4, 3, 0.8) + N.tapered('29,-67 26,-75 18,-78', 4, 3, 0.8), '#6d5a48')
        .fill(P.smooth('24,-64! 17,-62 14,-58! 20,-58 25,-61!'), '#8b8274')
        .fill(P.polygon('36,-54 39,-54 36,-44'), '#d0c7b4')
        .fill(P.ellipse(33.4, -62, 1.5, 1.2), INK)
        .fill(P.box(-27, -1, 6, 3) + P.box(19, -1, 6, 3), '#2c2a30');
    return layer.fill(N.tapered('21,-56 26,-50 29,-47', 2, 2.2, 2), '#8d3c42');
}

// As high as a house. The end that one looks for is on the other side.
function stringBall() {
    const layer = thing('string-ball', 190, 180, 172, 'a ball of string, as high as a house; flat enough on top for two');
    shadow(layer, 0, 1, 74);
    const ball = P.smooth('-30,2! -66,-14 -84,-54 -82,-104 -60,-146 -26,-166! 26,-166! 60,-146 82,-104 84,-54 66,-14 30,2!');
    solid(layer, ball, ['#a48a62', '#3f3a3c'], { warm: 0.8, width: 1.5 });
    const strand = (from, bend, to) => N.tapered([from, bend, to], 1.1, 2.2, 1.1);
    let dark = '';
    let light = '';
    for (let i = 0; i < 13; i++) {
        const s = i * 13;
        dark += strand([-92, -10 - s], [-10, -40 - s], [92, -4 - s]);
        if (i % 2) light += strand([-92, -16 - s], [-10, -46 - s], [92, -10 - s]);
    }
    layer.fill(P.clip(dark, ball), '#2b2524', 0.6).fill(P.clip(light, ball), '#d8bd8c', 0.32);
    const band = P.clip(N.tapered('-70,8 -20,-70 44,-176', 40, 46, 40), ball);
    layer.fill(band, layer.along(60, -160, -60, 0, '#b0956b', '#4a4140'));
    let across = '';
    for (let i = -3; i < 4; i++) across += strand([-70 + i * 6.4, 8], [-20 + i * 7, -70], [44 + i * 6.4, -176]);
    layer.fill(P.clip(across, band), '#2b2524', 0.6);
    return layer.fill(N.tapered('64,-8 80,0 92,1', 2.4, 2.4, 2), ROPE);
}

// One board is older than the other. The newer one points into the wood.
function fork() {
    const layer = thing('fork', 130, 150, 144, 'a post with two boards, one for each road, and the prints of boots');
    const print = ([x, y, size]) => P.ellipse(x, y, 4.4 * size, 1.7 * size) + P.ellipse(x + 6.4 * size, y, 2 * size, 1.4 * size);
    const many = Array.from({ length: 15 }, (_, i) => [-58 + (i % 5) * 10, -6 + Math.floor(i / 5) * 4 + (i % 2), 0.9]);
    const few = [[22, 0, 1], [36, 3, 1], [50, 0, 1]];
    shadow(layer, 0, 1, 14);
    layer.fill([...many, ...few].map(print).join(''), '#05080d', 0.85);
    solid(layer, P.polygon('-4.6,4 -3.6,-136 0,-142 3.6,-136 4.6,4'), ['#66564a', '#252630'], { warm: 0.8 });
    const left = P.turn(P.polygon('10,-128 -46,-128 -58,-118 -46,-108 10,-108'), -3, 0, -118);
    const right = P.turn(P.polygon('-10,-98 44,-98 56,-88 44,-78 -10,-78'), 4, 0, -88);
    solid(layer, left, OLD_WOOD, { warm: 0.6 });
    solid(layer, right, WOOD, { warm: 0.8 });
    layer.fill(P.turn(writing(-42, -121, [40], { height: 3, seed: 2 }), -3, 0, -118) + P.turn(writing(-2, -91, [40], { height: 3, seed: 7 }), 4, 0, -88), INK, 0.9);
    return tufts(layer, [[-9, 4], [10, 5]], 10);
}

// Nobody has ever seen the road to which it belongs.
function barrier() {
    const layer = thing('barrier', 230, 84, 78, 'a barrier with a counterweight, in the middle of a meadow');
    shadow(layer, -78, 1, 16);
    shadow(layer, 88, 1, 10);
    solid(layer, P.join(P.polygon('-86,3 -84,-62 -72,-62 -70,3'), P.polygon('84,3 84,-42 90,-42 90,3'), P.box(80, -46, 3.4, 12), P.box(91, -46, 3.4, 12)), WOOD, { warm: 0.7 });
    const pole = P.polygon('-106,-54.6 100,-45.6 100,-40.4 -106,-46.4');
    solid(layer, pole, ['#b5ab97', '#6f7480'], { warm: 0.7 });
    let red = '';
    for (let x = -58; x < 96; x += 34) red += P.polygon(`${x},-60 ${x + 17},-60 ${x + 13},-36 ${x - 4},-36`);
    layer.fill(P.clip(red, pole), '#8d3c42');
    const stone = N.boulder(-104, -34, 24, 20);
    layer.fill(N.tapered('-101,-50 -102,-44 -101,-38', 1.6, 1.6, 1.6), ROPE).fill(stone.whole, '#2c3946').fill(stone.top, '#5a6b7b');
    const board = P.box(-8, -40, 26, 15, 1);
    layer.fill(P.box(-3, -46, 1.2, 8) + P.box(12, -45, 1.2, 8), ROPE);
    solid(layer, board, ['#8a6a4b', '#43362f'], { warm: 0.8 });
    layer.fill(writing(-4, -36, [18, 10], { line: 5, height: 2, seed: 4 }), INK, 0.85);
    return tufts(layer, [[-92, 4], [-66, 4], [-30, 5], [20, 5], [52, 4], [96, 4]], 10);
}

// It goes up into the fog, and it pulls.
function kiteString() {
    const layer = new Layer('kite-string', { area: [-20, -270, 40, 270], pivot: [0, 0], use: 'a string that goes up; its foot belongs into a hand' });
    return layer.fill(N.tapered('0,0 5,-60 4,-130 9,-200 16,-268', 1.8, 1.7, 1.6, 1.4, 1.1), layer.down(-268, 0, ['#d9d3c3', 0], ['#d9d3c3', 0.75], ['#e6dfcd', 1]));
}

// Everybody holds it who comes along behind.
function rope() {
    const layer = new Layer('rope', { area: [-120, -4, 240, 16], pivot: [0, 0], use: 'a rope that several people hold; also a string that runs along the road' });
    return layer.fill(N.tapered('-120,0 -92,5 -62,1 -32,6 -2,1 28,6 58,1 90,5 120,0', 2.4, 2.4, 2.4, 2.4, 2.4, 2.4, 2.4, 2.4, 2.4), '#c9b184');
}

module.exports = [tallPine(), cat(), hedgeKite(), goat(), stringBall(), fork(), barrier(), kiteString(), rope()];
