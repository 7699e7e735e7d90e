// Walls: the capital keeps its gate shut; before it stand the tents, above it the tower without a fire.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const March = require('../lib/march.js');
const { beaconTower } = require('../lib/last-tower.js');
const TOWER = 1010;
const GATE = 560;

const sky = () =>
    March.sky(['#0f1526', '#1b2740', '#2f4159', '#4a6079', '#647b90'], 29, [
        [260, 70, 460, 14, C.cloud[0], 0.9],
        [1010, 128, 520, 13, C.cloud[1], 0.8],
        [640, 150, 380, 10, C.cloud[3], 0.5],
    ]);
function far() {
    const far = March.layer('far', 0.12, March.WALK);
    const spire = ([x, top, w, roof]) => P.join(
        P.box(x - w / 2, top + roof, w, 340 - top - roof),
        P.polygon(`${-w / 2 - 4},${top + roof} 0,${top} ${w / 2 + 4},${top + roof}`, x, 0)
    );
    const roofs = [
        [90, 168, 26, 48],
        [150, 196, 40, 26],
        [330, 150, 22, 52],
        [372, 190, 46, 28],
        [720, 184, 44, 30],
        [772, 148, 24, 52],
        [880, 190, 50, 28],
        [1120, 186, 46, 30],
        [1180, 156, 22, 48],
        [1330, 190, 44, 28],
    ].map(spire);
    const town = P.join(roofs);
    const tower = beaconTower(TOWER);
    far.fill(town, far.down(20, 300, '#2a3d57', '#4a647c')).fill(P.facing(town, 1.2, -0.8), '#6d89a3', 0.6);
    far.fill(
           tower, far.down(20, 300, '#121b2c', '#1f2f46', '#3f5871')
    ).fill(P.facing(tower, -1.3, -0.9), '#6d89a3', 0.8);
    return far.fill([124, 166, 208].map(y => B.roundArch(TOWER + 4, y, 6, 17)).join(''), '#0c1320');
}

// The wall with its towers, and the gate that has not opened for six winters.
function middle() {
    const middle = March.layer('middle', 0.35, March.WALK);
    const top = 222;
    const tower = (x, w, up) => P.join(
        P.polygon(`${-w / 2 - 4},340 ${-w / 2},${up + 20} ${w / 2},${up + 20} ${w / 2 + 4},340`, x, 0),
        P.polygon(
            `${-w / 2},${up + 24} ${-w / 2 - 7},${up + 12} ${-w / 2 - 7},${up} ${w / 2 + 7},${up}
                ${w / 2 + 7},${up + 12} ${w / 2},${up + 24}`,
            x,
            0
        ),
        B.battlement(x - w / 2 - 7, x + w / 2 + 7.1, up + 1, (w + 14) / 5.8, (w + 14) / 7.25, 11),
    );
    const arch = B.roundArch(GATE, 334, 74, 92);
    const wall = P.join(P.box(0, top, 1440, 120), B.battlement(0, 1440, top + 1, 20, 16, 12));
    const towers =
        P.join(tower(GATE - 76, 58, 168), tower(GATE + 76, 58, 168), tower(170, 66, 186), tower(1290, 66, 186));
    const house = P.join(P.box(GATE - 52, 196, 104, 140), B.battlement(GATE - 50, GATE + 50, 197, 15, 6, 11));
    middle.fill(
              wall, middle.down(210, 330, '#263850', '#2b4159')
    ).fill(P.clip(P.facing(wall, 0, -1.5), P.box(0, 200, 1440, 30)), '#5f7c96', 0.75);
    middle.fill(P.box(0, top + 14, 1440, 4), '#1b2a3d', 0.7);
    middle.fill(B.stones(14, P.box(0, top + 24, 1440, 80), 70, { width: 18, height: 6, row: 14 }), '#34495f', 0.65);
    middle.fill(
              P.join(house, towers), middle.down(170, 330, '#1e2e44', '#24374e')
    ).fill(P.facing(P.join(house, towers), 1.5, -1.3), '#6784a0', 0.8);
    middle.fill([GATE - 76, GATE + 76, 170, 1290].map(x => B.roundArch(x, 238, 7, 22)).join(''), '#0f1826');
    middle.fill(
        B.stones(
            3,
            P.join(
                P.box(GATE - 104, 244, 56, 80),
                P.box(GATE + 48, 244, 56, 80),
                P.box(140, 244, 58, 80),
                P.box(1262, 244, 58, 80)
            ),
            30,
            { width: 14, height: 5, row: 13 }
        ),
        '#2e435b',
        0.7
    );
    return gate(middle, arch);
}
function gate(layer, arch) {
    const doors = P.clip(arch, P.box(GATE - 34, 240, 68, 100));
    layer.fill(P.cut(B.roundArch(GATE, 334, 88, 100), arch), '#3a5069');
    layer.fill(arch, '#0d1420').fill(doors, layer.down(242, 330, '#2b2730', '#221f29'));
    layer.fill(
        P.clip(
            [-25, -16, -7, 7, 16, 25].map(dx => P.box(GATE + dx - 0.6, 240, 1.2, 95)).join('') +
                P.box(GATE - 1, 240, 2, 95),
            doors
        ),
        '#12131b'
    );
    layer.fill(P.clip(P.box(GATE - 34, 268, 68, 5) + P.box(GATE - 34, 300, 68, 5), doors), '#4a5668');
    layer.fill(B.flameSign(GATE, 222, 0.75), '#5d7189');
    // two dead lamps, and a hatch behind which somebody counts who is still there
    layer.fill(
        [-1, 1]
            .map(
                side =>
                    B.beam(GATE + side * 46, 250, GATE + side * 56, 250, 2) + B.deadLantern(GATE + side * 55, 250, 1.2)
            )
            .join(''),
        '#101825'
    );
    return layer.glow(GATE + 14, 286, 22, 20, C.ember, 0.6)
        .fill(P.box(GATE + 9.5, 282, 9, 6.5), C.window)
        .fill(P.box(GATE + 13.4, 282, 1.2, 6.5), '#5b3a22');
}

// Whoever is not let in sleeps here.
function tent(x, foot, s, side = 1) {
    const put = points => P.outline(points.map(([a, b]) => [x + a * s * side, foot + b * s]));
    return {
        front: put([[-30, 0], [-3, -48], [0, -50], [26, 0]]),
        cloth: put([[-2, -50], [52, -44], [80, 0], [26, 0]]),
        gap: put([[-9, 0], [-2, -38], [6, 0]]),
        poles: P.join(
            B.beam(x - 5 * s * side, foot - 57 * s, x + 1 * s * side, foot - 40 * s, 2),
            B.beam(x + 56 * s * side, foot - 50 * s, x + 51 * s * side, foot - 40 * s, 2)
        ),
        ropes: P.join(
            N.tapered([[x + 52 * s * side, foot - 43 * s], [x + 98 * s * side, foot]], 1, 1),
            N.tapered([[x - 3 * s * side, foot - 48 * s], [x - 46 * s * side, foot]], 1, 1)
        ),
        patch: put([[38, -30], [50, -28], [53, -17], [41, -18]]),
    };
}
function near() {
    const near = March.layer('near', 0.75, March.WALK);
    const bank = March.waves(319, [2, 4], [1.2, 9, 1]);
    const back =
        [[250, 318, 0.82, 1], [420, 317, 0.74, -1], [790, 318, 0.84, 1], [1150, 317, 0.8, -1], [1385, 318, 0.78, 1]]
            .map(t => tent(...t));
    const front =
        [[70, 321, 1.12, 1], [360, 322, 1, -1], [900, 322, 1.15, 1], [1130, 322, 1.05, 1], [1330, 322, 1, -1]].map(
            t => tent(...t)
        );
    const draw = (tents, cloth, side, edge) => {
        const of = part => tents.map(t => t[part]).join('');
        near.fill(of('ropes') + of('poles'), '#131c29')
            .fill(of('cloth'), cloth)
            .fill(of('front'), side)
            .fill(of('patch'), edge, 0.35);
        near.fill(tents.map(t => P.facing(P.join(t.front, t.cloth), 0.4, -1.3)).join(''), edge, 0.85);
        return near.fill(of('gap'), '#0b111b');
    };
    draw(back, '#213247', '#1a293b', '#56718b');
    draw(front, '#1d2b3d', '#152131', '#5b7690');
    const lit = front[2];
    near.glow(899, 306, 44, 34, C.ember, 0.5).fill(lit.gap, '#e9a657');
    // sacks, a handcart that leans on its shafts, a pot on three sticks
    const wheel = P.cut(P.ellipse(674, 309, 13), P.ellipse(674, 309, 9.6));
    const spokes = [0, 60, 120].map(turn => P.turn(P.box(673.2, 297, 1.6, 24), turn, 674, 309));
    const cart = P.join(
        P.turn(P.polygon('636,286 708,286 702,304 642,304'), -9, 674, 309), B.beam(706, 290, 742, 318, 3), wheel, spokes
    );
    const sacks = [[612, 320, 17], [628, 321, 14], [200, 321, 15], [1040, 321, 16], [1054, 321, 13]].map(
        ([x, y, r]) => P.smooth(
            `${-r},0! ${-r * 0.9},${-r * 0.9} ${-r * 0.2},${-r * 1.25} 0,${-r * 1.6}!
                ${r * 0.3},${-r * 1.2} ${r * 0.95},${-r * 0.8} ${r},0!`,
            x,
            y
        )
    );
    const pot = P.join(
        B.beam(1244, 284, 1232, 322, 2),
        B.beam(1244, 284, 1256, 322, 2),
        B.beam(1244, 284, 1246, 322, 1.6),
        P.box(1243.4, 286, 1.2, 10),
        P.smooth('-8,296! -8,306 0,309 8,306 8,296!', 1244, 0)
    );
    const things = P.join(cart, sacks, pot);
    near.fill(things, '#141e2b').fill(P.facing(things, 0.9, -1.1), '#4d667e', 0.8);
    return near.fill(March.land(bank, 340) + N.grass(16, 0, March.WIDTH, bank, 130, 3, 11), '#1a2634');
}
function ground() {
    const ground = March.ground(['#27313f', '#1c2632', '#10171f'], 37);
    const slabs =
        [
            [60, 338, 74],
            [240, 350, 90],
            [420, 336, 66],
            [610, 346, 84],
            [690, 335, 60],
            [900, 340, 78],
            [1080, 352, 92],
            [1240, 337, 70],
        ]
            .map(
                ([x, y, w]) =>
                    P.polygon(`${x},${y} ${x + w},${y} ${x + w * 1.06},${y + w * 0.1} ${x - w * 0.04},${y + w * 0.1}`),
            );
    return ground.fill(slabs.join(''), '#34424f', 0.55);
}
module.exports = {
    frame: March.frame,
    use: 'march strip: wall and shut gate of the capital, tents, the dark tower above',
    layers: () => [sky(), March.moon(), far(), middle(), near(), ground(), March.front(41)],
};
