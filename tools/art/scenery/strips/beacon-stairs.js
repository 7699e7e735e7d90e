// Inside the last tower: on its steps lie the lanterns that the Night ate, all cold.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const March = require('../lib/march.js');
const { names, door } = require('../lib/last-tower.js');
const DOOR = 236;
const STEP = [44, 19];
const FIRST = [610, 320];

function sky() {
    const wall = March.layer('sky', 0.02, March.WALK);
    return wall.fill(P.box(-10, -10, 1460, 350), wall.down(0, 330, '#0a0d16', '#111826', '#1a2434'));
}
const slits = [70, 430, 790, 1150];
const ARCHES = [610, 1330];
// The far side of the stairwell: niches, and slits through which a little night falls.
function far() {
    const far = March.layer('far', 0.35, March.WALK);
    far.fill(P.box(-10, -10, 1460, 350), far.down(0, 330, '#0b101a', '#121a27', '#1a2536'));
    far.fill(B.stones(6, P.box(0, 10, 1440, 310), 120, { width: 26, height: 9, row: 20 }), '#233145', 0.45);
    const arches = ARCHES.map(x => P.cut(B.roundArch(x, 340, 124, 236), B.roundArch(x, 340, 106, 227)));
    far.fill(arches.join(''), '#223046', 0.8);
    far.fill(ARCHES.map(x => B.roundArch(x, 340, 106, 227)).join(''), far.down(90, 330, '#090d15', '#0f1621'));
    far.fill(
           slits.map(x => B.roundArch(x, 150, 30, 84)).join(''), '#2c3d55'
    ).fill(slits.map(x => B.roundArch(x, 146, 15, 70)).join(''), far.down(76, 146, '#7288a8', '#93a9c2'));
    const shafts = slits.map(x => P.polygon(`${x - 7},90 ${x + 7},76 ${x + 150},330 ${x + 78},330`));
    return far.fill(shafts.join(''), far.down(80, 330, ['#93abc8', 0.26], ['#93abc8', 0.03]));
}
function stairs() {
    const stairs = March.layer('middle', 0.9, March.WALK);
    const [w, h] = STEP;
    const count = 18;
    const [x0, y0] = FIRST;
    const edge = [];
    for (let i = 0; i < count; i++) edge.push([x0 + i * w, y0 - i * h], [x0 + i * w, y0 - (i + 1) * h]);
    const end = x0 + count * w;
    const holes = [[860, 70, 62], [990, 92, 118], [1130, 104, 172], [1280, 110, 226]].map(
        ([x, width, height]) => B.roundArch(x, 345, width, height)
    );
    const outline = P.outline([...edge, [end, y0 - count * h], [end, 345], [x0 - 4, 345]]);
    const body = P.cut(outline, holes);
    stairs.fill(P.join(holes), stairs.down(100, 330, '#0a0f18', '#101723'));
    stairs.fill(body, stairs.down(0, 330, '#2a3a51', '#2f4059'));
    stairs.fill(B.stones(12, P.cut(P.shift(body, 6, 16), holes), 46, { width: 22, height: 8, row: 19 }), '#3b4f69', 0.6);
    const rims = P.cut(
        P.join([[860, 70, 62], [990, 92, 118], [1130, 104, 172], [1280, 110, 226]].map(
            ([x, width, height]) => B.roundArch(x, 345, width + 14, height + 8)
        )),
        holes
    );
    stairs.fill(P.clip(rims, body), '#435872', 0.9);
    const treads = Array.from({ length: count }, (_, i) => P.box(x0 + i * w - 4, y0 - (i + 1) * h, w + 4, 5));
    const faces = Array.from({ length: count }, (_, i) => P.box(x0 + i * w, y0 - (i + 1) * h + 5, 3, h - 5));
    stairs.fill(faces.join(''), '#18222f', 0.7)
        .fill(treads.join(''), '#526982')
        .fill(treads.map(t => P.facing(t, 0, -1.3)).join(''), '#9ab1c8', 0.8);
    // one lantern a step; whoever went up last carried the missing one
    const lanterns = Array.from({length: count}, (_, i) => i)
                         .filter(i => i !== 3)
                         .map(
                             i =>
                                 [x0 + i * w + 17 + ((i * 7) % 9),
                                  y0 - (i + 1) * h - 24 * (1 + ((i * 5) % 4) * 0.07),
                                  1.3 + ((i * 5) % 4) * 0.09]
                         );
    const frames = lanterns.map(([x, y, s]) => B.deadLantern(x, y, s)).join('');
    stairs.fill(frames, '#0c121d')
        .fill(
            lanterns
                .map(
                    ([x, y, s]) =>
                        P.outline([[-2.6, 10], [2.6, 10], [2, 17], [-2, 17]].map(([a, b]) => [x + a * s, y + b * s]))
                )
                .join(''),
            '#3a4b64'
        );
    return stairs.fill(P.facing(frames, 0.5, -1), '#6a83a0', 0.7);
}
function near() {
    const near = March.layer('near', 0.9, March.WALK);
    const foot = 319;
    door(near, DOOR, foot);
    // the patrol's names and, below them, the hats that nobody needed on the next landing
    near.fill(names(DOOR + 96, 236, 1, 5) + names(436, 176, 6, 8) + names(1424, 172, 4, 3), '#8ea4bb', 0.85);
    for (const [x, count] of [[446, 3], [1432, 2]]) hats(near, x, foot, count);
    return near.fill(P.box(-10, foot - 1, 1460, 20), '#1a2431');
}
function hats(layer, from, foot, count) {
    const spots = Array.from({ length: count }, (_, i) => from + i * 40);
    const shield = x => P.ellipse(x, foot - 19, 16, 18);
    const hat = x => P.join(
        P.smooth('-11,-37! -10,-48 0,-53 10,-48 11,-37!', x, foot), P.smooth('-20,-32! 0,-41 20,-32! 0,-35', x, foot)
    );
    const all = draw => spots.map(draw).join('');
    layer.fill(all(shield), '#2c3d52')
        .fill(P.cut(P.join(spots.map(shield)), spots.map(x => P.ellipse(x, foot - 19, 13.2, 15.2))), '#5d7289')
        .fill(all(x => B.flameSign(x, foot - 17, 0.66)), '#8a6d48');
    return layer.fill(all(hat), '#4a5d74').fill(all(x => P.facing(hat(x), 0.6, -1.3)), '#a9bccf', 0.85);
}
function ground() {
    const ground = March.layer('ground', 1);
    ground.fill(P.box(-10, 318, 1460, 110), ground.down(318, March.HEIGHT, '#28323f', '#1c2531', '#0f161f'));
    const chance = P.random(4);
    let joints = P.box(-10, 318, 1460, 2.4);
    for (let y = 334, row = 0; y < 420; y += 16 + row * 5, row++) {
        joints += P.box(-10, y, 1460, 1 + row * 0.4);
        for (let x = 20 + (row % 2) * 40; x < 1440; x += 90 + row * 14)
            joints += B.beam(
                x + chance.between(-8, 8),
                y,
                x + (x - 720) * 0.02 + chance.between(-8, 8),
                y + 16 + row * 5,
                1.2 + row * 0.4
            );
    }
    return ground.fill(joints, '#0b121c', 0.6);
}
function front() {
    const front = March.layer('foreground', 1);
    const edge = P.outline([
        [-10, 430],
        [-10, 400],
        [200, 400],
        [208, 405],
        [470, 403],
        [480, 396],
        [800, 396],
        [806, 402],
        [1130, 400],
        [1138, 396],
        [1450, 400],
        [1450, 430],
    ]);
    const fallen = [[330, 403, 1.9, 82], [372, 403, 1.6, -8], [930, 402, 1.9, -78], [1240, 397, 1.7, 6]].map(
        ([x, y, s, turn]) => P.turn(B.deadLantern(x, y - 18.5 * s, s), turn, x, y - 7 * s)
    );
    const all = P.join(edge, fallen);
    return front.fill(all, C.front).fill(P.facing(all, 0, -1.3), '#35465e', 0.7);
}
module.exports = {
    frame: March.frame,
    use: 'march strip: inside the last tower, stairs with cold lanterns, a door that is held shut from the inside',
    layers: () => [sky(), far(), stairs(), near(), ground(), front()],
};
