// Who sells something, or is about to leave: the lonely hut and the lamp seller's cart.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const { thing, lit, shadow, grass, WARM } = require('../lib/roadside.js');

// The door is open, everything is packed; only the cat hasn't been told.
function hut() {
    const layer = thing('hut', 230, 180, 176, 'a crooked hut with an open door, bundles before it');
    shadow(layer, 4, 1, 110, 4);
    const chimney = P.polygon('-46,-110 -54,-164 -57,-164 -57,-171 -33,-172 -33,-165 -36,-165 -24,-110');
    lit(layer, chimney, '#1f2c39', { warm: 0.5 });
    layer.fill(
        B.stones(3, P.polygon('-46,-112 -53,-162 -37,-163 -26,-112'), 6, { width: 8, height: 3.4, row: 9 }),
        '#33465a',
    );
    const wall = P.polygon('-84,1 -76,-84 84,-98 80,1');
    layer.fill(wall, layer.along(-84, 0, 84, 0, '#1b2632', '#242f3a', '#3a3c3f'));
    let planks = '';
    for (let x = -70; x < 82; x += 13) planks += N.tapered([[x, 0], [x + 2, -50], [x + 4, -96]], 0.8, 1.3, 0.8);
    layer.fill(planks, '#111922', 0.75);
    // inside it is warm; a table is left behind
    const door = P.polygon('12,1 15,-70 45,-73 46,1');
    layer.glow(30, -34, 46, 54, C.ember, 0.42).fill(door, layer.down(-74, 2, '#94552c', '#d8934a', '#96532a'));
    layer.fill(
        P.box(12, -27, 17, 3) + P.box(14, -25, 2.4, 26) + P.box(25, -25, 2.4, 26) + P.polygon(
            '18,-27 17.4,-34 22.6,-34 22,-27',
        ),
        '#5b321f',
    );
    layer.fill(B.beam(13, 2, 16, -74, 5) + B.beam(47, 2, 46, -76, 5) + B.beam(10, -71, 52, -75, 5.4), '#161920');
    lit(layer, P.polygon('49,-74 67,-67 66,5 49,1'), '#3f342f', { warm: 0.9, cool: 0 });
    layer.fill(P.polygon('50,-60 66.6,-54 66.6,-50 50,-56') + P.polygon('50,-14 66.2,-10 66.2,-6 50,-10'), '#1d1b1f');
    // the shutter, nailed up
    layer.fill(P.polygon('-54,-34 -53,-62 -25,-64 -25,-34'), '#10161e');
    layer.fill(
        B.beam(-58, -57, -20, -60, 6) + B.beam(-57, -40, -22, -45, 6) + B.beam(-55, -36, -26, -62, 5.4),
        '#34343a',
    );
    layer
        .fill(B.beam(-108, 3, -74, -66, 6), '#1c222b')
        .fill(P.facing(B.beam(-108, 3, -74, -66, 6), 1, -0.6), '#5d7b96', 0.4);
    const roof = P.smooth(
        `
            -106,-66! -96,-88 -74,-118 -60,-138! -28,-134 18,-138 60,-158! 80,-132 98,-104 112,-84! 104,-77! 60,-84
            0,-74 -56,-69 -98,-60!
        `,
    );
    layer.fill(roof, layer.along(-100, -60, 100, -130, '#1b2735', '#293a4c', '#3f4a55'));
    for (const line of ['-88,-92 -40,-98 10,-103 78,-116', '-76,-112 -30,-116 20,-121 70,-134'])
        layer.fill(N.tapered(line, 0.8, 2.4, 2.4, 0.8), '#141e2a', 0.8);
    // where the thatch is gone
    const hole = `
        -22,-130 -14,-132 -8,-131 2,-133 12,-132 17,-127 12,-123 14,-118 4,-120 -4,-116 -10,-120 -19,-119 -16,-124
    `;
    layer
        .fill(P.polygon(hole), '#0d141c', 0.85)
        .fill(B.beam(-6, -131, -11, -118, 3) + B.beam(7, -132, 5, -119, 3), '#3b3a3e');
    layer.fill(P.facing(roof, -1, -1.4), '#6c8ba6', 0.55);
    layer.fill(P.facing(roof, 0.8, 1.4), WARM, 0.5);
    layer.fill(P.polygon('12,2 46,2 72,4 -6,4'), '#e09a4c', 0.5);
    bundles(layer);
    return grass(layer, [
        [-92, 3, 15],
        [-30, 3, 10],
        [110, 4, 9],
    ]);
}
function bundles(layer) {
    const chest = P.polygon('70,4 69,-17 103,-18 104,4');
    lit(layer, chest, '#4a3628', { warm: 0.8 });
    layer.fill(P.box(69, -11, 35, 2) + P.box(85, -14, 4, 6), '#1e1a1b');
    const sack = P.smooth('71,-17! 69,-30 77,-38 82,-40! 80,-45! 87,-46! 86,-40! 94,-35 95,-24 92,-17!');
    lit(layer, sack, '#6a5d4d', { warm: 0.9, width: 1.2 });
    layer.fill(N.tapered('80,-40 84,-39 87,-40', 1.2, 1.8, 1.2), '#8d3c42');
    const roll = P.ellipse(54, 0, 6.6, 6.6);
    lit(layer, P.join(P.box(28, -6.6, 26, 13), P.ellipse(28, 0, 4, 6.6)), '#3a5257', { warm: 0.5 });
    layer
        .fill(roll, '#587274')
        .fill(P.cut(P.ellipse(54, 0, 4.4), P.ellipse(54, 0, 3)), '#2a3b41')
        .fill(P.ellipse(54, 0, 1.4), '#2a3b41');
    // the cat
    const cat = P.smooth(
        '96,-18! 95,-26 98,-32 98,-36! 97,-41! 100,-39! 103,-39! 106,-41! 106,-36 104,-32! 107,-26 107,-18!',
    );
    layer.fill(P.join(cat, N.tapered('97,-18 93,-13 95,-7 92,-4', 2.4, 2.6, 2.2, 1.2)), '#10141b');
    layer
        .fill(P.facing(cat, 1, -0.5), WARM, 0.8)
        .fill(P.ellipse(100.6, -36, 0.9) + P.ellipse(104, -36, 0.9), '#ffd98a');
}

// Seven lanterns, one of them lit: oil is dear. The dog has seen the fog come and go.
function lampCart() {
    const layer = thing('lamp-cart', 190, 165, 161, 'a handcart with seven lanterns on a frame, one of them lit');
    shadow(layer, -4, 1, 90, 4);
    const frame = [
        [-64, -44, -60, -156, 5],
        [44, -44, 42, -156, 5],
        [-72, -152, 54, -152, 5],
        [-63, -98, 44, -98, 4],
        [-62, -132, -46, -150, 3.4],
        [43, -132, 28, -150, 3.4],
    ].map(b => B.beam(...b));
    layer.glow(19, -124, 62, 62, C.ember, 0.55);
    lit(layer, P.join(frame), '#2b292d', { warm: 0.75, cool: 0.5 });
    // the little roof keeps off the rain
    const roof = P.polygon('-76,-153 -60,-161 42,-161 58,-153 58,-150 -76,-150');
    lit(layer, roof, '#34434f', { warm: 0.4, cool: 0.6 });
    const dead = [
        [-48, -149, 1.5],
        [-22, -149, 1.7],
        [2, -149, 1.5],
        [-47, -96, 1.7],
        [-18, -96, 1.4],
        [14, -96, 1.6],
    ];
    for (const [x, y, size] of dead) lantern(layer, x, y, size);
    lantern(layer, 20, -149, 2, true);
    // bed, with jars of oil and a bolt of bandages
    layer.fill(
        P.smooth(
            '-58,-55! -60,-68 -55,-73! -55,-77! -47,-77! -47,-73! -42,-68 -44,-55!',
        ) + P.smooth('-40,-55! -41,-64 -37,-68! -37,-71! -31,-71! -31,-68! -27,-64 -28,-55!'),
        '#33505a',
    );
    layer.fill(P.ellipse(4, -60, 9, 6) + P.box(-10, -66, 14, 12), '#8e8677').fill(P.ellipse(4, -60, 4, 2.6), '#5b564f');
    bed(layer);
    dog(layer, 34, 2);
    wheel(layer, -20, -32, 33);
    return grass(layer, [
        [-78, 3, 12],
        [84, 3, 9],
    ]);
}
// For loads that have pictures of their own.
function handcart() {
    const layer = thing('handcart', 190, 66, 62, 'a handcart; its load is another picture, drawn before it');
    shadow(layer, -4, 1, 80, 4);
    bed(layer);
    lit(layer, B.beam(46, -44, 48, 2, 5), '#3a2e2a', { warm: 0.8 });
    wheel(layer, -20, -32, 33);
    return grass(layer, [
        [-62, 3, 11],
        [66, 3, 9],
    ]);
}
function bed(layer) {
    const boards = P.polygon('-76,-56 60,-56 62,-42 -72,-42');
    lit(layer, boards, layer.along(-70, 0, 62, 0, '#2a2327', '#55402f'), { warm: 0.8 });
    layer.fill(P.box(-71, -49.6, 131, 1.2), '#17151a');
    lit(
        layer,
        P.join(N.tapered('54,-47 76,-50 93,-58', 5, 4, 4), B.beam(62, -46, 66, 2, 4.4)),
        '#4b382c',
        { warm: 0.8 },
    );
}
function lantern(layer, x, y, size, burns = false) {
    const at = text => P.transform(P.polygon(text), [size, 0, 0, size, x, y]);
    const iron = P.join(
        P.box(x - 0.7, y - 2, 1.4, 6 * size),
        at('-5.8,9 -1.6,4.6 1.6,4.6 5.8,9'),
        at('-4.4,9 -3.4,9 -3.2,18 -4,18'),
        at('4.4,9 3.4,9 3.2,18 4,18'),
        at('-4.4,17.8 4.4,17.8 3,19.8 -3,19.8'),
    );
    const glass = at('-4,8.6 4,8.6 3.4,18 -3.4,18');
    if (burns)
        return layer
            .fill(glass, '#ffd58c')
            .fill(P.smooth('0,-5! 2,0 1.4,3 -1.4,3 -2,0', x, y + 14 * size), '#fffbee')
            .fill(iron, '#2a1e1b');
    return layer
        .fill(glass, '#3b5163')
        .fill(P.clip(glass, P.box(x + size, y, 5 * size, 30 * size)), '#736a5a')
        .fill(iron, '#151b23');
}
function wheel(layer, x, y, r) {
    const rim = P.cut(P.ellipse(x, y, r), P.ellipse(x, y, r - 4.6));
    const spokes = [0, 36, 72, 108, 144].map(a => P.turn(P.box(x - r + 2, y - 1.5, 2 * r - 4, 3), a + 9, x, y));
    return lit(
        layer,
        P.join(rim, spokes, P.ellipse(x, y, 6)),
        '#3a2e2a',
        { warm: 0.8, cool: 0.5 },
    ).fill(P.ellipse(x, y, 2.6), '#8a6646');
}
function dog(layer, x, y) {
    const body = P.smooth('-22,0! -25,-7 -20,-15 -8,-17 2,-14 8,-10! 18,-2 16,0!', x, y);
    const head = P.smooth('2,-8! 4,-15 9,-17! 15,-15 19,-10 27,-7! 28,-3 25,0! 8,0!', x, y);
    const ear = P.smooth('6,-16! 12,-16 13,-9 11,-4! 6,-7', x, y);
    lit(layer, body, '#3f3b39', { warm: 0.5, cool: 0.4 });
    lit(layer, head, '#575049', { warm: 0.9, cool: 0 });
    return layer
        .fill(ear, '#2b2829')
        .fill(
            P.ellipse(x + 26.6, y - 5.6, 1.7, 1.4) + N.tapered(
                [[x + 16, y - 8.4], [x + 18, y - 7.6], [x + 20, y - 8]],
                0.6,
                1.1,
                0.6,
            ),
            '#141316',
        )
        .fill(N.tapered([[x - 22, y - 2], [x - 30, y - 1], [x - 34, y - 5]], 3.4, 2.6, 0.8), '#3f3b39');
}

module.exports = [hut(), lampCart(), handcart()];
