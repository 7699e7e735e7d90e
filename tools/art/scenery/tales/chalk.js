// What people write into the earth, on slate, and on a grave: a house, the odds, and a farmer.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const { thing, shadow } = require('../lib/roadside.js');
const { WOOD, INK, solid, tufts } = require('./kit.js');

const mirrored = path => P.transform(path, [-1, 0, 0, 1, 0, 0]); // what is to be read: the game turns the thing round
const strokes = (lines, width) => lines.map(line => N.tapered(line, width, width)).join('');

// ---------------------------------------------------------------- Ulrich's house
// It lies on the ground. One can still see where the roof was yesterday.
const ground = ([u, v]) => [u * (1.14 - v * 0.0029), 23 - v * 0.46];
const scratch = (lines, width) => {
    const chance = P.random(lines.length); // a stick in earth never goes quite straight
    return lines
        .map(line => {
            const [[x1, y1], [x2, y2]] = line.split(' ').map(p => p.split(',').map(Number));
            const on = share => [x1 + (x2 - x1) * share + chance.between(-0.8, 0.8), y1 + (y2 - y1) * share + chance.between(-0.7, 0.7)];
            return N.tapered([[x1, y1], on(0.35), on(0.7), [x2, y2]].map(ground), width * 0.8, width * 1.15, width, width * 0.6);
        })
        .join('');
};

function housePlan() {
    const layer = thing('house-plan', 290, 124, 92, 'the plan of a house, scratched into the earth: it gets an upper floor; a stick');
    const earth = P.smooth('-144,14 -126,-8 -84,-23 0,-27 84,-23 126,-8 144,14 116,30 0,33 -116,30');
    layer.fill(earth, layer.around(20, 0, 150, ['#6f5542', 1], ['#54443b', 0.85], ['#2c2c31', 0]));
    const walls = ['-100,0 100,0', '-92,0 -92,62', '92,0 92,62', '-92,31 92,31', '-92,62 92,62', '-108,57 0,100', '0,100 108,57', '40,82 40,101', '40,101 56,101', '56,101 56,77'];
    const rooms = ['30,0 30,31', '58,0 58,23', '58,23 78,23', '78,23 78,0', '-22,31 -22,62', '40,31 40,62',
        '24,0 24,6', '24,6 14,6', '14,6 14,12', '14,12 4,12', '4,12 4,18', '4,18 -6,18', '-6,18 -6,24', '-6,24 -16,24', '-16,24 -16,31'];
    const bed = (x, y, w) => [`${x},${y} ${x},${y + 16}`, `${x},${y + 8} ${x + w},${y + 8}`, `${x + w},${y} ${x + w},${y + 10}`];
    const beds = [...bed(-40, 2, 30), ...bed(34, 2, 18), ...bed(-78, 33, 40), ...bed(-8, 33, 36), ...bed(50, 33, 30)];
    const before = P.join(scratch(['-100,30 -60,45', '-50,48 -20,59', '-6,62 0,63', '0,63 34,51', '46,46 100,30'], 3));
    layer.fill(before, '#8b6c52', 0.45);
    const groove = (lines, width, strength) => {
        const cut = scratch(lines, width);
        layer.fill(P.shift(cut, -1, -1.3), '#d9a266', strength * 0.72).fill(cut, '#0d0c10');
    };
    groove(walls, 2.9, 0.95);
    groove(rooms, 2, 0.8);
    groove(beds, 1.7, 0.6);
    // on the nail, on the left
    const [kx, ky] = ground([86, 21]);
    layer.fill(P.join(P.cut(P.ellipse(kx, ky, 2.8, 2.4), P.ellipse(kx, ky, 1.3, 1)), P.box(kx - 0.7, ky + 2, 1.5, 7), P.box(kx, ky + 6.6, 3, 1.5)), '#f0c67c');
    // the stick stands where he has stopped to think
    const [sx, sy] = ground([108, 57]);
    layer.fill(N.patch(sx - 6, sy + 1, 12, 2), '#05070b', 0.6);
    solid(layer, N.tapered([[sx, sy + 1], [sx + 5, sy - 26], [sx + 7, sy - 54], [sx + 13, sy - 76]], 2.2, 3.6, 4, 3.4), ['#a67b50', '#54402f'], { warm: 0.9 });
    return layer;
}

// ---------------------------------------------------------------- the odds
const DIGITS = {
    0: () => P.cut(P.ellipse(4, 6.5, 4.6, 6.8), P.ellipse(4, 6.5, 2.6, 4.7)),
    1: () => P.join(strokes(['1.4,3 4.6,0', '4.6,0 4.6,13'], 2.1)),
    4: () => P.join(strokes(['5.4,0 -0.6,8.4', '-0.6,8.4 8.6,8.4', '6.2,4.4 6.2,13'], 2.1)),
    6: () => P.join(N.tapered('7,0 2,3.4 0.6,8.6', 2, 2.2, 2), P.cut(P.ellipse(4.2, 9, 4.4, 4.2), P.ellipse(4.2, 9, 2.4, 2.2))),
    ':': () => P.ellipse(3, 4, 1.4) + P.ellipse(3, 9.6, 1.4),
};
const digits = (text, x, y, size) => P.join([...text].map((c, i) => P.transform(DIGITS[c](), [size, 0, 0, size, x + i * 11.4 * size, y])));

// Sixty, and then forty, to one against the band. The line above it is six winters old, and has one coin on it.
function oddsBoard() {
    const layer = thing('odds-board', 190, 92, 80, 'a slate with odds: seven wardens, even, with one gold coin on them; one lantern and the walls, forty to one');
    shadow(layer, 0, 4, 78, 5);
    const legs = P.join(P.polygon('-70,6 -62,6 -56,-66 -63,-66'), P.polygon('70,6 62,6 56,-66 63,-66'));
    solid(layer, legs, WOOD, { warm: 0.8 });
    const frame = P.polygon('-81,-72 81,-72 81,-4 -81,-4');
    solid(layer, frame, ['#9a7148', '#4d3a30'], { warm: 0.9, width: 1.4 });
    layer.fill(P.box(-76, -67, 152, 58), layer.along(76, -67, -76, -9, '#29343b', '#18212a'));
    layer.fill(mirrored(P.smooth('-70,-28 -30,-33 10,-29 6,-14 -40,-12') + P.smooth('-4,-62 30,-60 60,-63 64,-46 20,-44')), '#6f7f86', 0.16);
    // seven of them, side by side, each with a light
    const seven = Array.from({ length: 7 }, (_, i) => {
        const x = -69 + i * 9.6;
        return P.join(P.ellipse(x, -60.4, 2.1), strokes([`${x},-58 ${x},-51`, `${x},-52 ${x - 2.4},-44.6`, `${x},-52 ${x + 2.4},-44.6`, `${x},-56 ${x + 3.8},-53.6`], 1.3));
    });
    layer.fill(mirrored(P.join(seven, digits('1:1', 9, -61, 1.12))), '#9aa8a9', 0.9);
    layer.fill(mirrored(P.box(-71, -39.4, 142, 1)), '#8b9899', 0.5);
    // the band: one lantern on its way to the walls
    const lantern = P.join(P.cut(P.polygon('-66,-14 -67.4,-26 -56.6,-26 -58,-14'), P.polygon('-63.8,-16.4 -64.6,-23.8 -59.4,-23.8 -60.2,-16.4')), P.polygon('-68.6,-26 -62,-32 -55.4,-26'), P.cut(P.ellipse(-62, -33.4, 2.6), P.ellipse(-62, -33.4, 1.2)));
    const arrow = P.join(strokes(['-51,-21 -40,-21', '-44,-24.6 -39.6,-21', '-44,-17.4 -39.6,-21'], 1.7));
    const castle = P.cut(P.polygon('-34,-13 -34,-33 -30,-33 -30,-29 -26.6,-29 -26.6,-33 -22,-33 -22,-29 -18.6,-29 -18.6,-33 -14,-33 -14,-13'), P.smooth('-27.4,-13! -27.4,-20 -24,-23 -20.6,-20 -20.6,-13!'));
    layer.fill(mirrored(P.join(lantern, arrow, castle)), '#e8ebe2');
    layer.fill(mirrored(digits('60', -5, -31, 0.96)), '#7f8d90', 0.9).fill(mirrored(P.join(strokes(['-8,-17 18,-32', '-8,-21 19,-27'], 1.6))), '#c0685a');
    layer.fill(mirrored(digits('40:1', 24, -33, 1.22)), '#fff3d2');
    // the coin lies on the frame of the line above
    const coin = P.ellipse(-62, -53, 7.2);
    layer.glow(-62, -53, 18, 18, '#ffc45e', 0.5);
    solid(layer, coin, ['#ffd777', '#b9802f'], { warm: 1, cool: 0, width: 1.2 });
    layer.fill(P.smooth('-62,-58! -59,-53 -62,-49 -65,-53'), '#9a6526');
    // chalk, and the sponge that he never used for it
    layer.fill(P.box(30, -75, 11, 3.2), '#f0eee4').fill(P.smooth('46,-72! 46,-78 54,-80 62,-78 62,-72!'), '#b58c58');
    return tufts(layer, [[-74, 7], [-60, 7], [60, 7], [74, 7]], 10);
}

// ---------------------------------------------------------------- a farmer
function farmerGrave() {
    const layer = thing('farmer-grave', 210, 78, 62, 'a fresh grave: a straw hat at its head, and ears of corn tied with a ribbon');
    shadow(layer, 0, 5, 92, 7);
    const spade = P.join(N.tapered('-84,2 -80,-34 -77,-56', 3.4, 3.2, 3.2), P.turn(P.box(-84, -59, 15, 3.6), 8, -77, -57));
    solid(layer, spade, ['#94704c', '#43342c'], { warm: 0.8 });
    const mound = P.smooth('-80,7! -72,-9 -50,-20 -10,-24 34,-22 62,-12 78,7! 40,13 -40,13');
    solid(layer, mound, ['#6b4f3c', '#292527'], { warm: 0.8, width: 1.5 });
    const chance = P.random(21);
    const clod = (low, high) => {
        const x = chance.between(-66, 64);
        const top = -20 + (Math.abs(x) / 70) ** 2 * 20;
        return P.ellipse(x, chance.between(top + 3, 9), chance.between(low, high), chance.between(0.8, 1.5));
    };
    layer.fill(P.clip(P.join(Array.from({ length: 26 }, () => clod(2.6, 6))), mound), '#1f1b1e', 0.6);
    layer.fill(P.clip(P.join(Array.from({ length: 18 }, () => clod(2, 4.6))), mound), '#a67c58', 0.55);
    // his hat hangs on a post
    solid(layer, P.polygon('-55,-14 -54,-48 -49,-48 -48,-14'), WOOD, { warm: 0.8 });
    const hat = P.join(P.smooth('-76,-41 -62,-46 -40,-46 -27,-41 -40,-37.6 -62,-37.6'), P.smooth('-64,-43! -62,-56 -52,-59 -42,-56 -39,-43!'));
    solid(layer, hat, ['#d8b26c', '#7c6242'], { warm: 0.9, width: 1.3 });
    layer.fill(P.smooth('-64,-46! -52,-43.4 -39.4,-46! -39,-42.6! -52,-40 -64.4,-42.6!'), '#8d3c42');
    // ears of corn, tied with his daughter's ribbon
    const ears = [-30, -15, 0, 14, 27].map(a => {
        const grain = [0, 1, 2, 3].flatMap(i => [P.ellipse(-1.3, -32 + i * 3.6, 1.5, 2.5), P.ellipse(1.3, -33.6 + i * 3.6, 1.5, 2.5)]);
        return P.turn(P.join(P.box(-0.7, -22, 1.4, 30), grain), a + 68, 0, 0);
    });
    layer.fill(P.shift(P.join(ears), -2, -17), layer.along(34, 0, -10, 0, '#f0cd7e', '#a57f45'));
    layer.fill(P.polygon('2,-21 7,-20 6,-13 1,-14') + P.polygon('3,-15 -1,-7 2,-7 5,-14') + P.polygon('5,-15 8,-7 11,-8 7,-15'), '#b04a50');
    return tufts(layer, [[-92, 6], [-70, 9], [66, 10], [84, 7]], 11);
}

// It belongs into a hand, or points up on a grave, as one does with spears.
function pitchfork() {
    const layer = thing('pitchfork', 50, 132, 126, 'a pitchfork, points up; stands in a hand or in the ground');
    solid(layer, N.tapered('0,2 0.8,-40 0,-84', 3.6, 3.2, 3.4), ['#b5875a', '#5d4633'], { warm: 0.9 });
    const tines = P.join(N.tapered('0,-80 0,-100 0.6,-122', 3, 2.6, 0.8), N.tapered('0,-86 -10,-89 -11.6,-100 -10,-120', 3, 3, 2.6, 0.8), N.tapered('0,-86 10,-89 11.6,-100 11,-120', 3, 3, 2.6, 0.8), P.box(-2.6, -90, 5.2, 9));
    solid(layer, tines, ['#b9c2c4', '#566473'], { warm: 1, cool: 0.5, width: 0.9 });
    return layer;
}

module.exports = [housePlan(), oddsBoard(), farmerGrave(), pitchfork()];
