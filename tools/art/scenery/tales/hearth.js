// What the band finds at old fires and small shrines: somebody asleep, a goose, a bath, a game of cards, seven stones.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const C = require('../lib/colours.js');
const { thing, shadow } = require('../lib/roadside.js');
const { WOOD, OLD_WOOD, STONE, IRON, BRONZE, LINEN, INK, ROPE, solid, tufts, writing } = require('./kit.js');

const ASH = ['#6c6a6c', '#34363d'];

// Warm ash with what still glows in it.
function ash(layer, x, width, coals) {
    layer.fill(N.patch(x, 0, width, width * 0.16), '#4c4b51').fill(N.patch(x - 3, -1.6, width * 0.66, width * 0.1), '#6f6d70');
    layer.glow(x, -3, width * 0.9, width * 0.42, C.ember, 0.45);
    return layer.fill(coals.map(([at, y, size = 1]) => P.ellipse(x + at, y, 2.6 * size, 1.7 * size)).join(''), '#ff9a4a');
}

// His beard has grown over the blanket. The slate stands where nobody can overlook it.
function sleeper() {
    const layer = thing('sleeper', 170, 64, 50, 'a man asleep in warm ash, his hat over his face; a slate beside him');
    shadow(layer, 0, 2, 74, 6);
    ash(layer, -6, 66, [[-58, 1], [-50, 3, 0.8], [54, 2], [46, 4, 0.7]]);
    const body = P.smooth('-52,2! -55,-6 -48,-12 -30,-14 -6,-19 16,-20 30,-15! 36,-8 34,2!');
    solid(layer, body, ['#7c4b4c', '#33282f'], { warm: 0.8, width: 1.2 });
    layer.fill(P.clip(P.box(-34, -24, 4, 30) + P.box(-22, -24, 4, 30) + P.box(4, -24, 4, 30), body), '#b08a5a', 0.6);
    const boots = P.join(P.smooth('-56,2! -57,-14! -50,-15! -47,-6 -46,2!'), P.smooth('-64,2! -64,-11! -57,-12! -55,-4 -54,2!'));
    solid(layer, boots, ['#5b4334', '#2b2323'], { warm: 0.6 });
    const beard = P.smooth('30,-9! 24,-13 12,-14 0,-10! 12,-6 20,-2 33,-1!');
    solid(layer, beard, ['#d6cfc0', '#85858a'], { warm: 0.7 });
    const head = P.ellipse(40, -8, 9, 8.4);
    solid(layer, head, ['#c08a66', '#5b4238']);
    const hat = P.smooth('24,-10! 32,-17 38,-25 47,-24 51,-15 56,-8! 44,-11 34,-12');
    solid(layer, hat, ['#6a7f8e', '#2d3947'], { warm: 0.95, width: 1.2 });
    const slate = P.turn(P.polygon('60,3 61,-22 80,-22 81,3'), 5, 70, 0);
    solid(layer, slate, ['#8a6744', '#4b3a30'], { warm: 0.8 });
    layer.fill(P.turn(P.polygon('62.6,0 63.4,-19.4 77.8,-19.4 78.4,0'), 5, 70, 0), '#1d252f');
    layer.fill(P.turn(writing(64.6, -16, [11, 9, 12, 6], { seed: 5 }), 5, 70, 0), '#dfe3e0');
    return tufts(layer, [[-70, 4], [52, 5], [84, 4]], 10);
}

function drawGoose(layer) {
    const body = P.smooth('-48,-21! -38,-20 -30,-27 -10,-31 12,-28 21,-34! 23,-46 22,-54 27,-62 35,-61 38,-55! 35,-50 31,-46 32,-34 33,-20 26,-6 10,-1 -12,-1 -30,-7');
    solid(layer, body, ['#e8dfcb', '#7d8591'], { warm: 0.85, width: 1.3 });
    const wing = P.smooth('16,-22! 8,-26 -12,-26 -32,-18 -44,-13! -28,-9 -8,-8 8,-11 17,-17!');
    solid(layer, wing, ['#c9c2b3', '#69717d'], { warm: 0.5 });
    layer
        .fill(N.tapered('10,-15 -8,-14 -30,-14', 0.6, 1.3, 0.5) + N.tapered('4,-20 -10,-20 -26,-18', 0.6, 1.2, 0.5), '#8a8d92')
        .fill(P.polygon('36,-58.4 47,-54.6 36.4,-51.6'), '#d98a45')
        .fill(P.ellipse(32.6, -57, 1.5, 1.3), INK);
}

// She sits as one sits on eggs. They are glowing.
function goose() {
    const layer = thing('goose', 112, 76, 68, 'a goose that sits on embers');
    shadow(layer, 0, 2, 46, 6);
    ash(layer, 0, 46, [[-38, 0], [-30, 2, 1.1], [-21, 3.4, 1.2], [-11, 4.2, 1.3], [0, 4.6, 1.3], [11, 4.2, 1.3], [21, 3.4, 1.2], [30, 2, 1.1], [38, 0]]);
    layer.glow(0, 0, 44, 16, C.ember, 0.6);
    drawGoose(layer);
    layer.fill(P.facing(P.smooth('-30,-7! -12,-1 10,-1 26,-6!'), 0, 1.4), '#ffb060', 0.8);
    return tufts(layer, [[-48, 4], [48, 4]], 10);
}

function marketGoose() {
    const layer = thing('market-goose', 112, 76, 68, 'a goose that sits and waits');
    shadow(layer, 0, 2, 46, 6);
    drawGoose(layer);
    return layer;
}

// The thing that nobody carries this far for fun. Somebody did.
function bathtub() {
    const layer = thing('bathtub', 156, 112, 104, 'a bathtub of copper, full and steaming, far from any house');
    shadow(layer, 0, 2, 66, 6);
    const steam = [-34, -8, 20, 42].map((x, i) => N.tapered([[x, -48], [x - 7, -62], [x + 3, -78], [x - 4, -92 + (i % 3) * 5]], 3, 6, 6.4, 0.6));
    layer.fill(steam.join(''), layer.down(-94, -44, ['#c3ccd2', 0.04], ['#c3ccd2', 0.5]));
    const feet = [-42, 42].map(x => P.smooth(`${x - 6},-10! ${x - 8},-2 ${x - 10},3! ${x + 8},3! ${x + 5},-3 ${x + 6},-10!`)).join('');
    layer.fill(feet, '#3a2c28');
    const tub = P.smooth('-68,-50! -58,-46 40,-42 60,-46 70,-54! 66,-24 54,-7 30,-3 -32,-3 -54,-9 -64,-26');
    solid(layer, tub, ['#c0774a', '#4a2f2c'], { warm: 1, cool: 0.6, width: 1.5 });
    layer.fill(P.ellipse(0, -46.6, 58, 4.8), '#7e9aa3').fill(P.ellipse(-6, -47, 44, 2.8), '#a9c0c4');
    const rim = P.smooth('-72,-52! -58,-47 0,-41 58,-47 73,-56! 70,-49 58,-42 0,-36.6 -58,-42');
    solid(layer, rim, ['#e0995f', '#6b4438'], { warm: 0.9 });
    const towel = P.smooth('26,-43! 44,-44! 45,-22 42,-12! 29,-11! 28,-26');
    solid(layer, towel, LINEN, { warm: 0.8 });
    layer.fill(P.clip(P.box(24, -19, 24, 2) + P.box(24, -15, 24, 1.2), towel), '#8d3c42');
    return tufts(layer, [[-66, 4], [62, 4]], 11);
}

// Four hands, face down. All of them are bad.
function cards() {
    const layer = thing('card-game', 120, 46, 36, 'a game of cards on a flat stone: four hands, and money in the middle');
    shadow(layer, 0, 3, 56, 6);
    const stone = P.smooth('-54,4! -56,-7 -44,-17! 40,-19! 55,-9 54,4! 30,7 -30,7');
    solid(layer, stone, STONE, { warm: 0.6, width: 1.2 });
    layer.fill(P.smooth('-51,-8! -40,-16! 38,-18! 51,-9! 20,-4 -24,-4'), '#6b7680');
    const hand = (x, y, turn) => [-1, 0, 1].map(i => P.turn(P.polygon(`${x - 4},${y} ${x + 4},${y} ${x + 3.4},${y - 6.4} ${x - 3.4},${y - 6.4}`), turn + i * 13, x, y + 3)).join('');
    const hands = hand(-34, -7, -8) + hand(-10, -12.4, 4) + hand(15, -12.8, -5) + hand(37, -8, 9);
    layer.fill(P.shift(hands, -0.8, 0.9), INK, 0.7).fill(hands, '#9a4048').fill(P.facing(hands, 0.9, -0.5), '#e6d6b2', 0.9);
    const coins = [[-4, -7], [2, -6], [7, -7.6], [0, -8.6], [4, -9.4]].map(([x, y]) => P.ellipse(x, y, 3, 1.5)).join('');
    layer.fill(P.shift(coins, 0, 1), '#6a4a24').fill(coins, '#f0bb55');
    return tufts(layer, [[-56, 5], [57, 5]], 10);
}

// Six are worn smooth. On the seventh there is moss.
function stones() {
    const layer = thing('seven-stones', 230, 58, 40, 'seven stones round old ash; six are worn smooth');
    ash(layer, -8, 58, [[-14, -1], [4, 1, 1.2], [18, -1, 0.8]]);
    const seat = (x, y, w, h) => P.smooth(`${x - w},${y}! ${x - w * 0.98},${y - h * 0.7} ${x - w * 0.6},${y - h} ${x + w * 0.6},${y - h} ${x + w * 0.98},${y - h * 0.7} ${x + w},${y}! ${x},${y + h * 0.16}`);
    for (const [x, y, w, h] of [[-62, -6, 13, 12], [-30, -11, 12, 11], [6, -12, 12, 11], [40, -8, 13, 12], [-86, 5, 15, 15], [-38, 10, 16, 15]]) {
        shadow(layer, x, y + 1, w + 4, 4);
        solid(layer, seat(x, y, w, h), STONE, { warm: 0.6 });
        layer.fill(P.ellipse(x, y - h + 1.4, w * 0.62, 1.7), '#8b98a3', 0.8);
    }
    shadow(layer, 78, 5, 22, 4);
    const rough = P.polygon('61,5 58,-8 66,-19 74,-16 80,-24 91,-18 96,-7 95,5');
    solid(layer, rough, ['#6a6f70', '#28333d'], { warm: 0.8, width: 1.2 });
    layer.fill(N.tapered('68,-13 76,-8 74,0', 0.5, 1.5, 0.4) + N.tapered('86,-17 84,-9 90,-3', 0.5, 1.4, 0.4), INK, 0.7);
    layer.fill(P.smooth('59,-8! 66,-19! 72,-16 70,-11 64,-6!') + P.ellipse(90, 1, 5, 2), '#4f6a4c', 0.85);
    return tufts(layer, [[-102, 6], [56, 6], [100, 6]], 11);
}

// Inside costs. Outside one has to lean.
function fence() {
    const layer = thing('string-fence', 190, 46, 34, 'four pegs and a string round what is left of a fire; a dish for the coins');
    ash(layer, -10, 62, [[-30, 0], [-12, 1, 1.2], [6, -1], [22, 1, 1.3], [34, -1, 0.8]]);
    const pegs = [[-86, 2, 24], [-40, -7, 20], [36, -7, 20], [84, 3, 25]];
    solid(layer, P.join(pegs.map(([x, y, h]) => P.polygon(`${x - 2.4},${y} ${x - 2},${y - h} ${x + 2},${y - h - 1} ${x + 2.4},${y}`))), WOOD, { warm: 0.9 });
    const line = N.tapered('-86,-18 -64,-16 -40,-23 -2,-19 36,-23 62,-17 84,-18', 1.5, 1.5, 1.5);
    layer.fill(line, ROPE).fill(N.tapered('-86,-18 -30,-8 0,-6 40,-8 84,-18', 1.6, 1.6, 1.6), '#c4ab7c');
    layer.fill([-30, 22, 48].map((x, i) => P.polygon(`${x},-8 ${x + 6},-8.4 ${x + 3},${0.4 - (i % 2)}`)).join(''), '#8d3c42');
    const dish = P.smooth('58,2! 78,2! 75,8 68,9.4 61,8');
    solid(layer, dish, BRONZE, { warm: 1 });
    return layer.fill(P.ellipse(66, 2, 3, 1.4) + P.ellipse(71, 1.6, 3, 1.4), '#f0bb55');
}

// One is for thanks. The other has been made wider, twice.
function slots() {
    const layer = thing('two-slots', 96, 118, 112, 'a small stone house with two slots, one narrow, one wide');
    shadow(layer, 0, 1, 42);
    const wall = P.polygon('-31,3 -30,-68 30,-68 31,3');
    solid(layer, wall, ['#65707a', '#2b3946'], { warm: 0.8, cool: 0.5, width: 1.3 });
    const courses = [-54, -40, -26, -12].map((y, i) => P.box(-30, y, 60, 1.2) + P.box(-14 + (i % 2) * 16, y - 13, 1.2, 13)).join('');
    layer.fill(P.clip(courses, wall), '#27323d', 0.7);
    const roof = P.smooth('-45,-64! -30,-74 -12,-92 0,-108! 12,-92 30,-74 45,-64! 0,-61');
    solid(layer, roof, ['#4a5563', '#1c2937'], { warm: 0.8, width: 1.3 });
    layer.fill(P.box(-22, -50, 15, 3.4, 1.4) + P.smooth('2,-52! 13,-54 25,-52! 26,-45 24,-40! 13,-38 3,-40! 1,-46'), '#0b0f15');
    layer.fill(P.facing(P.smooth('2,-52! 13,-54 25,-52! 26,-45 24,-40! 13,-38 3,-40! 1,-46'), 0.6, 1.4), '#c98f56', 0.8);
    layer.fill(writing(-22, -43, [14, 10], { line: 4, seed: 3 }) + writing(3, -33, [22, 18], { line: 4, seed: 8 }), INK, 0.8);
    const slip = P.turn(P.polygon('9,-46 19,-46 18,-34 10,-33'), 6, 14, -46);
    solid(layer, slip, ['#efe2bd', '#98907e'], { warm: 0.6 });
    layer.fill(P.turn(writing(11, -42, [6, 5], { line: 3, height: 1, seed: 2 }), 6, 14, -46), INK);
    const step = P.box(-38, -4, 76, 7);
    solid(layer, step, STONE, { warm: 0.7 });
    return tufts(layer, [[-40, 4], [41, 4]], 11);
}

// It sings. One should listen to whether it does.
function canary() {
    const layer = thing('canary', 60, 96, 90, 'a cage with a canary on a post, and a board under it');
    shadow(layer, 0, 1, 13);
    solid(layer, P.join(P.polygon('-2.6,3 -2,-84 2,-84 2.6,3'), P.polygon('-1,-84 20,-84 20,-80.6 -1,-80.6')), OLD_WOOD, { warm: 0.8 });
    const bars = [6, 10.5, 15, 19.5, 24].map(x => P.box(x - 0.5, -71, 1, 22)).join('');
    const cage = P.join(P.cut(P.ellipse(15, -70, 11, 9), P.ellipse(15, -70, 9.6, 7.6), P.box(2, -70, 26, 12)), P.box(3.4, -49, 23.2, 2.4), P.box(14.3, -82, 1.4, 5));
    layer.fill(P.box(5, -70, 20, 21), '#0d131b', 0.45);
    const bird = P.join(P.smooth('9,-57! 13,-60 15,-65 20,-66 22,-62 20,-56 15,-52.6!'), P.polygon('11,-57 5.6,-52 12,-53'));
    layer.fill(bird, '#f3c64e').fill(P.polygon('21.4,-64 24.6,-62.6 21.4,-61.6'), '#d98a45').fill(P.ellipse(19.4, -63.4, 0.8), INK);
    layer.fill(N.tapered('8,-52.4 15,-51.6 23,-52.4', 1, 1, 1), '#7b5f49');
    solid(layer, P.join(bars, cage), IRON, { warm: 0.9, width: 0.6 });
    const board = P.turn(P.box(-20, -36, 40, 19, 1), -3, 0, -28);
    solid(layer, board, WOOD, { warm: 0.9 });
    layer.fill(P.turn(writing(-15, -32, [30, 22], { line: 6, height: 2.4, seed: 6 }), -3, 0, -28), INK, 0.9);
    return tufts(layer, [[-8, 4], [9, 5]], 10);
}

// One for each. On every bowl lies a slip of paper, and on none of them the right name.
function laidBowls() {
    const layer = thing('laid-bowls', 210, 46, 34, 'seven full bowls on the ground, a slip of paper on each');
    const bowl = ([x, y, size]) => P.smooth(`${x - 9 * size},${y - 8 * size}! ${x + 9 * size},${y - 8 * size}! ${x + 6 * size},${y - 1.4 * size} ${x},${y} ${x - 6 * size},${y - 1.4 * size}`);
    const places = [[-52, -7, 0.86], [-18, -10, 0.84], [18, -10, 0.84], [54, -7, 0.86], [-78, 4, 1.06], [0, 7, 1.1], [80, 4, 1.06]];
    for (const [x, y, size] of places) {
        shadow(layer, x, y, 11 * size, 3);
        solid(layer, bowl([x, y, size]), ['#a97c52', '#4b3a33'], { warm: 0.9 });
    }
    layer.fill(places.map(([x, y, size]) => P.ellipse(x, y - 8 * size, 9 * size, 2.1 * size)).join(''), '#c98a45');
    layer.fill(places.map(([x, y, size], i) => P.turn(P.box(x - 4, y - 10.4 * size, 9 * size, 3.4), i * 5 - 14, x, y - 9)).join(''), '#efe2bd');
    const steam = places.map(([x, y], i) => N.tapered([[x + 3, y - 11], [x, y - 17], [x + 4, y - 23 + (i % 2)]], 1.4, 2.4, 0.5));
    return layer.fill(steam.join(''), '#c3ccd2', 0.28);
}

// What people would like to be rid of. Forty of them hold the same.
function jars() {
    const layer = thing('jar-shelf', 130, 92, 86, 'two boards full of jars, their lids tied down');
    shadow(layer, 0, 1, 54);
    solid(layer, P.join(P.polygon('-56,3 -55,-72 -50,-72 -49,3'), P.polygon('49,3 50,-72 55,-72 56,3')), OLD_WOOD, { warm: 0.7 });
    const chance = P.random(23);
    for (const board of [-42, -10]) {
        const spots = Array.from({ length: 8 }, (_, i) => [-43 + i * 12.3, chance.between(12, 20), chance.between(4, 5.4)]);
        const bodies = spots.map(([x, h, w]) => P.smooth(`${x - w},${board}! ${x - w * 1.1},${board - h * 0.6} ${x - w * 0.7},${board - h}! ${x + w * 0.7},${board - h}! ${x + w * 1.1},${board - h * 0.6} ${x + w},${board}!`));
        solid(layer, bodies.join(''), ['#7f9aa0', '#2c4350'], { warm: 0.9, cool: 0.3 });
        layer.fill(spots.map(([x, h, w]) => P.smooth(`${x - w},${board - h + 2}! ${x - w * 0.8},${board - h - 2.4} ${x + w * 0.8},${board - h - 2.4} ${x + w},${board - h + 2}!`)).join(''), '#a9604a');
        layer.fill(spots.map(([x, h, w]) => P.box(x - w * 0.7, board - h * 0.55, w * 1.4, 3.4)).join(''), '#e6dcc0');
        solid(layer, P.box(-58, board, 116, 4), WOOD, { warm: 0.9 });
    }
    return tufts(layer, [[-58, 4], [58, 4]], 11);
}

module.exports = [laidBowls(), jars(), sleeper(), goose(), marketGoose(), bathtub(), cards(), stones(), fence(), slots(), canary()];
