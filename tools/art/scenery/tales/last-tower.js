// The end of the road, as wide as the march view: the topmost landing with its door, and the tower seen from below when
// it burns. They lie over the country behind the band, and are placed unmirrored.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const Layer = require('../lib/layer.js');
const { beaconTower, names, door } = require('../lib/last-tower.js');
const { thing, shadow } = require('../lib/roadside.js');

const [LEFT, RIGHT, TOP, BOTTOM] = [-430, 430, -330, 90];
const across = (top, height) => P.box(LEFT - 2, top, RIGHT - LEFT + 4, height);
const wide = (name, use) =>
    new Layer(name, { area: [LEFT, TOP, RIGHT - LEFT, BOTTOM - TOP], pivot: [0, 0], use: `as wide as the march view, behind the band: ${use}` });

// Slabs, nearer ones larger.
function slabs(layer, colours, joint) {
    layer.fill(across(-10, 102), layer.down(-10, BOTTOM, ...colours));
    return layer.fill(B.slabJoints(across, 2.6, LEFT, RIGHT, BOTTOM), joint, 0.6);
}

// ---- the landing -------------------------------------------------------------------------------------------------

const DOOR = 196;
function landing() {
    const layer = wide('last-landing', 'the topmost landing of the last tower, and the door that is held shut from the inside');
    const wall = across(TOP - 2, 326);
    layer.fill(wall, layer.down(TOP, 0, '#0b101a', '#172233', '#26364b'));
    layer.fill(B.stones(6, P.box(LEFT, TOP + 10, RIGHT - LEFT, 300), 90, { width: 28, height: 9, row: 20 }), '#34465d', 0.5);
    // through a slit falls what little night there is
    const slit = -196;
    layer.fill(B.roundArch(slit, -150, 32, 96), '#33465f').fill(B.roundArch(slit, -154, 16, 80), layer.down(-234, -154, '#7288a8', '#93a9c2'));
    layer.fill(P.polygon(`${slit - 7},-222 ${slit + 7},-236 ${slit + 190},0 ${slit + 100},0`), layer.down(-230, 0, ['#93abc8', 0.26], ['#93abc8', 0.03]));
    // the stairs end here
    const way = B.roundArch(-330, -9, 130, 178);
    layer.fill(P.cut(B.roundArch(-330, -9, 158, 194), way), '#33465e').fill(way, layer.down(-180, -9, '#05070d', '#0d1420'));
    // names: six below, and here only one
    layer.fill(names(34, -132, 1, 5), '#b3c6d8', 0.95);
    door(layer, DOOR, -8);
    slabs(layer, ['#2b3644', '#1d2733', '#0f161f'], '#0a1019');
    const dead = [[-20, 2, 1.7, 84], [52, 6, 1.5, -10], [316, 4, 1.8, -80], [352, 3, 1.5, 6]].map(([x, y, s, turn]) =>
        P.turn(B.deadLantern(x, y - 18.5 * s, s), turn, x, y - 7 * s));
    layer.fill([-20, 52, 316, 352].map(x => N.patch(x, 5, 18, 3)).join(''), '#060a10', 0.6);
    const frames = P.join(dead);
    return layer.fill(frames, '#0b111b').fill(P.facing(frames, 0.6, -1.2), '#6a83a0', 0.8);
}

// ---- the top ------------------------------------------------------------------------------------------------------

const WOOD = { cold: ['#6b4f3b', '#2a2428'], lit: ['#b07a4c', '#4c342d'] };
const STONE = { cold: ['#43566a', '#1f2b3a'], lit: ['#8d6c58', '#33303a'] };
// Standing barrels, each by the middle of its foot.
function barrels(layer, spots, paint, edge) {
    const all = draw => spots.map(([x, y]) => draw(x, y)).join('');
    const body = (x, y) => P.smooth('-13,0! -15.6,-9 -15.6,-21 -13,-30! 13,-30! 15.6,-21 15.6,-9 13,0!', x, y);
    const top = spots[0][1] - 30;
    layer.fill(all(body), layer.down(top, top + 30, ...paint));
    layer.fill(all((x, y) => P.clip(P.box(x + 2, y - 31, 14, 32), body(x, y))), '#0d1017', 0.45);
    layer.fill(all((x, y) => P.box(x - 8, y - 30, 0.9, 30) + P.box(x - 1, y - 30, 0.9, 30)), '#1a1518', 0.5);
    layer.fill(all((x, y) => P.clip(P.box(x - 17, y - 25, 34, 2.6) + P.box(x - 17, y - 8, 34, 2.6), body(x, y))), '#2c333d');
    return layer.fill(all((x, y) => P.facing(body(x, y), -1.2, -0.7)), edge, 0.8);
}
// Where the stairs come out: the inside of the door, seen from its side, and behind it the oil that nobody has burnt.
function stairhead(lit, isGiven) {
    const name = isGiven ? 'last-oil-given' : lit ? 'last-oil-lit' : 'last-oil';
    const oil = isGiven ? 'no oil any more' : "forty barrels, the keepers' book";
    const layer = new Layer(name, { area: [-40, -200, 300, 215], pivot: [0, 0],
        use: `beside the beacon: the door's other side, ${oil}${lit ? '; in the light of the fire' : ''}` });
    const [stone, wood, edge] = lit ? [STONE.lit, WOOD.lit, '#ffc98a'] : [STONE.cold, WOOD.cold, '#cf9456'];
    layer.fill(N.patch(90, 4, 130, 7), '#060a10', 0.6);
    const front = P.join(P.polygon('26,4 26,-170 214,-170 214,4'), B.battlement(20, 222, -169, 26, 16, 17));
    const side = P.polygon('0,4 0,-160 26,-170 26,4');
    layer.fill(front, layer.along(26, 0, 214, 0, stone[1], '#141c28'));
    layer.fill(B.stones(3, P.box(34, -160, 170, 150), 34, { width: 22, height: 8, row: 16 }), stone[0], 0.35);
    layer.fill(side, layer.down(-170, 0, stone[0], stone[1])).fill(P.facing(side, -1.4, -0.6), edge, 0.7);
    const planks = P.polygon('4,4 4,-124 12,-138 22,-142 22,4');
    layer.fill(planks, layer.down(-140, 0, wood[0], wood[1])).fill(P.box(12, -138, 1, 141), '#1a1518', 0.6);
    layer.fill(P.polygon('3,-96 23,-99 23,-94 3,-91') + P.polygon('3,-28 23,-29 23,-24 3,-23'), '#475569');
    layer.fill(P.smooth('6,-44 9,-58 15,-62 19,-52 19,-22 14,-14 8,-18'), lit ? '#e0b080' : '#a98a68', 0.55); // worn by a back
    if (isGiven) return layer;
    const rows = [[[52, -30], [84, -30], [116, -30], [148, -30], [180, -30], [212, -30]], [[68, -60], [100, -60], [132, -60], [164, -60], [196, -60]], [[84, -90], [116, -90], [148, -90], [180, -90]]];
    for (const row of rows.reverse()) barrels(layer, row.map(([x, y]) => [x, y + 34]), wood, edge);
    const book = P.polygon('78,-87 80,-93 104,-93 106,-87');
    layer.fill(book, '#6b3338').fill(P.smooth('79,-90! 85,-97 90,-96 92,-93.6! 95,-96 100,-97 105,-90! 98,-91.6 92,-90! 86,-91.6'), lit ? '#ffe6b4' : '#d5c8a4');
    return layer;
}

// ---- from below -----------------------------------------------------------------------------------------------------

const TOWER = [170, 66]; // its middle, and how much lower than on the strip of the walls it stands
function below() {
    const layer = wide('last-tower-lit', 'the capital by night, from the road, with the last beacon burning above it');
    const [x, dy] = TOWER, fire = [x, -330 + 44 + dy];
    layer.fill(across(TOP - 2, 326), layer.down(TOP, -20, '#0c1422', '#182a40', '#33506b', '#71808a'));
    const chance = P.random(9);
    layer.fill(Array.from({ length: 46 }, () => P.ellipse(chance.between(LEFT, RIGHT), TOP + 4 + 190 * chance() ** 1.5, 0.5 + 0.8 * chance() ** 2)).join(''), C.star, 0.7);
    layer.glow(...fire, 330, 200, '#ff9c3f', 0.4).glow(...fire, 150, 110, '#ffc071', 0.55);
    layer.fill(N.streak(4, -250, -236, 420, 11) + N.streak(8, 20, -180, 420, 10) + N.streak(6, 360, -226, 300, 9), layer.around(...fire, 420, '#f0b070', '#8d7468', '#3c5670'), 0.75);
    const hills = N.rolling(-92, [12, 420, 1], [6, 130, 2], [2, 47]);
    layer.fill(N.land(hills, LEFT, RIGHT, 0, 24), layer.down(-110, -20, '#3f566c', '#2b4056'));

    const house = ([px, top, w, roof]) => P.polygon(`${-w / 2},0 ${-w / 2},${top + roof} ${-w / 2 - 4},${top + roof} ${-w * 0.14},${top} ${w * 0.14},${top} ${w / 2 + 4},${top + roof} ${w / 2},${top + roof} ${w / 2},0`, px, 0);
    const town = P.join([[-40, -112, 44, 26], [6, -128, 40, 28], [58, -118, 46, 26], [104, -138, 24, 44], [232, -134, 24, 44], [282, -120, 46, 28], [330, -130, 40, 30], [384, -114, 48, 26], [-88, -100, 40, 22]].map(house));
    layer.fill(town, layer.down(-140, 0, '#2f4a64', '#1f3349')).fill(P.facing(town, 1, -0.9), '#d09a64', 0.7);
    const tower = P.shift(beaconTower(x), 0, -330 + dy);
    layer.fill(tower, layer.down(-320, 0, '#2a2d3a', '#24364d', '#1c2c41')).fill(P.facing(tower, 0, -1.4), '#ffc98a', 0.8);
    const tongue = ([dx, w, h, lean]) => P.smooth(`${dx - w * 0.4},0! ${dx - w * 0.56},${-h * 0.22} ${dx - w * 0.3 + lean * 0.2},${-h * 0.5} ${dx + lean},${-h}! ${dx + w * 0.36 + lean * 0.3},${-h * 0.46} ${dx + w * 0.58},${-h * 0.2} ${dx + w * 0.4},0!`, fire[0], fire[1]);
    const blaze = list => P.join(list.map(tongue));
    layer.fill(blaze([[0, 26, 42, 4], [-11, 18, 28, -6], [12, 18, 31, 8]]), '#f08a36').fill(blaze([[0, 18, 28, 2], [8, 11, 18, 4], [-8, 11, 16, -4]]), '#ffc663').fill(blaze([[0, 10, 15, 1]]), '#fff3cf');
    const wall = P.join(across(-62, 70), B.battlement(LEFT, RIGHT, -61, 24, 17, 13), P.cut(P.polygon('-8,2 -8,-104 -16,-112 -16,-124 96,-124 96,-112 88,-104 88,2'), ''), B.battlement(-16, 97, -123, 15, 9, 11));
    const gate = B.roundArch(40, -9, 58, 74);
    layer.fill(P.cut(wall, gate), layer.down(-130, -8, '#2b3c52', '#1a2738')).fill(P.facing(P.cut(wall, gate), 0.9, -1.3), '#b98a62', 0.75);
    layer.fill(gate, layer.down(-80, -9, '#7b5535', '#e0a055')); // for six winters it was shut
    const panes = [[-44, -80], [-36, -80], [2, -94], [60, -86], [101, -84], [229, -82], [276, -84], [288, -84], [326, -92], [336, -92], [380, -80], [-92, -74]];
    layer.fill(panes.map(([px, py]) => P.box(px, py, 4, 6)).join('') + [-196, -152, -110].map(py => B.roundArch(x + 4, py, 6, 17)).join(''), C.window);
    layer.fill(across(-10, 102), layer.down(-10, BOTTOM, '#33404c', '#212c39', '#10171f'));
    const road = P.smooth('16,-9! 64,-9! 78,12 120,44 196,92! -60,92! -24,44 2,12');
    layer.fill(road, layer.down(-9, BOTTOM, '#a5794f', '#4b4340', '#1d232c'));
    const ruts = Array.from({ length: 26 }, () => N.patch(chance.between(LEFT, RIGHT), 6 + 70 * chance() ** 1.4, chance.between(24, 70), 1.4));
    layer.fill(ruts.join(''), '#0b121c', 0.5);
    const tufts = Array.from({ length: 18 }, (_, i) => N.tuft(i + 2, LEFT + 24 + i * 48 + chance.between(-16, 16), -6 + 20 * chance(), 10));
    layer.fill(tufts.join(''), '#1a2530');
    return layer;
}

// ---- what is left of the Night -------------------------------------------------------------------------------------

// No bigger than a dog. In its ribs there is still a little of the last lantern.
function nightDog() {
    const layer = thing('night-dog', 70, 64, 58, 'what is left of the Night: no bigger than a dog, it sits and looks at the fire');
    layer.glow(2, -20, 40, 34, '#8a6fc0', 0.35);
    shadow(layer, 0, 1, 24, 3.4);
    const tail = N.tapered([[16, -3], [27, -6], [31, -16], [26, -24]], 6, 5, 3.4, 0.8);
    const body = P.smooth('-13,0! -12,-9 -9,-19 -11,-27 -8,-35 0,-37 6,-32 10,-24 16,-15 19,-6 18,0! 4,0! 3,-6 0,-2! -4,0!');
    const head = P.smooth('-25,-37! -20,-43 -13,-47 -6,-47 0,-42 1,-35 -5,-29 -12,-29 -18,-32 -23,-33!');
    const spikes = [[-9, -46, -8, -57], [-4, -46, 1, -57], [1, -42, 10, -51], [4, -36, 15, -43], [7, -29, 18, -33], [11, -22, 22, -24]]
        .map(([x, y, tx, ty]) => N.tapered([[x, y], [(x + tx) / 2 - 1, (y + ty) / 2], [tx, ty]], 6, 3.4, 0.5));
    const whole = P.join(tail, body, head, spikes);
    layer.fill(whole, layer.down(-56, 0, '#1a1b30', '#0c0e18')).fill(P.facing(whole, -1.1, -0.8), '#8f7bc4', 0.85);
    const ribs = [-23, -17, -11].map((y, i) => N.tapered([[-8 + i, y], [0 + i, y + 3.4], [8 + i * 1.6, y + 1]], 0.8, 2.4, 0.8));
    layer.glow(1, -15, 13, 12, '#ffb560', 0.75).fill(P.join(ribs), '#e6a350', 0.9);
    return layer.fill(P.ellipse(-13.6, -38.4, 2.5, 2.9), '#dfe7ff').fill(P.ellipse(-14.4, -38.2, 1.1, 1.6), '#16182a')
        .fill(N.tapered([[-23, -34.4], [-17, -33.6], [-11, -34.4]], 0.4, 1.1, 0.4), '#5a4d86');
}

module.exports = [landing(), stairhead(false), stairhead(true), stairhead(true, true), below(), nightDog()];
