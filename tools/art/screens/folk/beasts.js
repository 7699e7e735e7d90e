// Ravens with a ledger, a wolf who looks past you, and the guest whom the trees shine through.
'use strict';
const {curve, polygon, ellipse, band, join, cut, common, moved, transformed,
  shift, scale, turn, times} = require('../../figures/geometry');
const {fading} = require('../../figures/paint');
const W = require('../../figures/wardrobe');
const {shadow} = require('./still');
const C = W.COLOUR;

// ---------------------------------------------------------------- ravens; each stands on 0, 0

const BLACK = '#262c38', FEATHER = '#39424f', BEAK = '#5d6570';

const raven = (puffed = 0) => [
  {...W.FLAT, fill: BEAK, shape: join(band('-1,-7! -0.6,0!', 1.3), band('4,-7! 4.6,0!', 1.3), band('-2,0! 2.6,0!', 1.3),
    band('3.2,0! 7.8,0!', 1.3))},
  {fill: BLACK, shade: 0.3, light: 0, rim: 0.9, edge: 0.8,
    shape: curve('9.4,-24 7,-29.4 1.6,-29.6 -2.4,-25 -6,-19 -12,-12 -21,-2! -13,-4.6 -11,-2! -6,-6.4 2,-5.4 ' +
      `${8 + puffed},-9.4 ${9.4 + puffed},-15 8,-20`)},
  {fill: FEATHER, light: 0, shade: 0.3, rim: 0.6, edge: 0.6, shape: curve('2,-20 -3,-20 -9,-12 -19,-3! -9,-6.6 -1,-8 3,-13'),
    marks: [[band('0,-14! -8,-9 -16,-5!', 0.9), BLACK]]},
  {fill: BEAK, light: 0, rim: 0.8, edge: 0, shape: curve('8,-27! 15,-26 19,-22.4! 13,-21.6 8,-21.4!')},
  {...W.FLAT, fill: '#d9dfe2', shape: ellipse(6, -25.4, 1.2)}];

// A negative size looks to the left.
const at = (pieces, x, y, size = 1) => W.changed(pieces, times(shift(x, y), scale(size, Math.abs(size))));

const stone = () => [
  {fill: '#5f6e7d', shade: 0.3, light: 0.12, rim: 1,
    shape: curve('-44,0! -45,-9 -41,-17.6! -30,-19.6 0,-20.6 30,-19.4! 38,-18 43,-12 44,-5 42,0!'),
    marks: [[join(band('11.4,-15! 17.6,-5!', 1.7), band('17.6,-15! 11.4,-5!', 1.7), band('21.5,-15! 21.5,-5!', 1.7),
      band('25.4,-15! 31.6,-5!', 1.7), band('31.6,-15! 25.4,-5!', 1.7),
      band('10,-15.6! 33,-15.6!', 0.9), band('10,-4.6! 33,-4.6!', 0.9)), '#37434f'],
      [curve('-46,-7! -34,-4 -30,2! -46,2!'), '#4d5f46'], [band('-22,-22! -18,-13 -21,-8 -17,2!', 0.9), '#37434f']]},
  {fill: '#3d4c3c', light: 0, rim: 0.7, shape: curve('-49,0! -46,-6! -44,-2! -41,-8! -39,-2! -35,-5! -33,0!')}];

const ledger = () => [
  {fill: '#7c3a36', light: 0, shade: 0, rim: 0.7, shape: polygon('-9,-8 0,-3 9,-8 10,-0.6 0,4 -10,-0.6')},
  {...W.FLAT, fill: '#cdbb8f', shape: polygon('-8,-9 0,-4 0,2 -8,-2.4')},
  {...W.FLAT, fill: '#f3e7c4', shape: polygon('0,-4 8,-9 8,-2.4 0,2')},
  {...W.FLAT, fill: '#8f7b55', shape: join(...[0, 2, 4].flatMap(y => [-1, 1].map(side => polygon(
    `${1.6 * side},${y - 3.4} ${6.6 * side},${y - 6.6} ${6.6 * side},${y - 5.8} ${1.6 * side},${y - 2.6}`))))}];

const button = () => [{fill: C.gold, light: 0, edge: 0, rim: 0.6, shape: ellipse(0, 0, 2.6),
  marks: [[join(ellipse(-0.8, 0, 0.5), ellipse(0.9, 0, 0.5)), '#5a3820']]}];
const eyeglass = () => [{...W.FLAT, fill: C.gold,
  shape: join(cut(ellipse(0, 0, 2.6), ellipse(0, 0, 1.9)), band('-2.4,-0.4! -7,-1.6!', 0.7))}];

const ravens = feet => W.changed([shadow(50, 0), ...stone(),
  ...at(raven(1), -31.4, -18.6, 0.94), ...at(button(), -12.4, -39.6), ...at(raven(), 34, -18.6, -0.92),
  ...at(raven(2.4), -1, -20, 1.14), ...at(eyeglass(), 6, -48.8), ...at(ledger(), 15.6, -22, 0.92)], shift(...feet));

// ---------------------------------------------------------------- the wolf sits very straight, and looks past you

const FUR = '#5f6470', FUR_DARK = '#3d424e', PALE = '#8d8f92';

const wolf = feet => W.changed([shadow(42, -2),
  {fill: FUR_DARK, light: 0, shade: 0.3, shape: curve('-14,-8! -26,-12 -38,-9 -46,-1! -36,-1.4 -24,0! -12,0!'),
    marks: [[curve('-38,-12! -36,-4 -38,2! -50,2! -50,-8!'), '#2c313c']]},
  {fill: FUR_DARK, light: 0, shade: 0.2, shape: curve('12,-26! 19,-16 18.4,-5 23.4,-3 24,0! 13,0! 12,-10')},
  {fill: FUR, shade: 0.22, light: 0, rim: 0.9,
    shape: curve('18,-44! 20,-34 18,-26 12,-17 6,-8 4,0! -18,0! -23,-7 -20,-20 -11,-32 -2,-44! 8,-50'),
    marks: [[curve('22,-46! 22,-30 15,-18 8,-14! 8,-26 5,-36 10,-46!'), PALE],
      [curve('3,-1! -2,-8 -3,-14 3,-21! -8,-20 -13,-12 -10,0!'), FUR_DARK, 0.8]]},
  {fill: FUR, shade: 0.24, light: 0.2, edge: 0, quiet: [[9, -31, 8]],
    shape: curve('4,-30! 15,-32! 16.4,-20 14,-5! 18.6,-3 19.4,0! 8,0! 7.6,-12')},
  {fill: FUR, light: 0, shade: 0.2, rim: 0.8, shape: curve('-12,-4! 0,-5.4 5.6,-3 6.4,0! -14,0!')},
  {fill: FUR_DARK, light: 0, shape: curve('9,-55! 14,-64! 16,-54!')},
  {fill: FUR, shade: 0.3, light: 0.18,
    shape: curve('-3,-41! -5,-50 1,-57! 2,-67! 9,-58! 16,-57 21,-52! 31,-50 34,-47.4! 32,-44 24,-42.6! 17,-40 14,-34! 10,-37! ' +
    '7,-31! 3,-36! -1,-32!'),
    marks: [[curve('36,-46! 24,-46.6 17,-47 12,-40 8,-30! 20,-30! 36,-38!'), PALE], [polygon('3.4,-64 7,-58 3,-57'), '#2c313c'],
      [curve('14.6,-53! 18,-54.4 21.4,-51.4! 17.6,-50.2'), '#ffcf7d'], [ellipse(18.6, -52.2, 0.8, 1.4), '#1b1d24'],
        [band('13.6,-54! 21.6,-53!', 1.1), '#2c313c'], [band('24,-45.4! 32,-45.6!', 0.8), '#2c313c']]},
  {...W.FLAT, fill: '#1b1d24', shape: ellipse(32.6, -48, 2, 1.7)},
  {fill: '#d8cfb4', light: 0, shade: 0.3, rim: 0.7, shape: join(band('20,-2! 31,-3.4!', 2.2), ellipse(32, -4.8, 2),
    ellipse(32.4, -2, 2), ellipse(19.6, -3.4, 1.8), ellipse(19.8, -0.8, 1.8))}],
times(shift(...feet), scale(0.9)));

// ---------------------------------------------------------------- the guest from the fire: trees shine through

const LIGHT = '#9ff7f0', VEIL = '#5b929b', FOLD = '#2c5763';
const fade = (shape, colour, ...strengths) => fading(shape, 0, 106,
  strengths.map((strength, i) => [i / (strengths.length - 1), colour, strength]));

function ghost(feet) {
  const put = shape => transformed(shape, times(shift(...feet), scale(0.9)));
  const bowed = points => put(transformed(curve(points), times(shift(3, -72), turn(9))));
  const head = bowed('-10,-12 -9.6,-21 -3,-27 4,-26.6 9,-22 9.8,-14.6! 10.4,-11 14,-7.4! 10.8,-5.6 14,-2.4 12.4,1.6 7,6 ' +
    '-1,5.6 -8,-2');
  const coat = put(curve('-7,-74! -14,-67 -15.4,-50 -17,-30 -23,-10! -16,-13 -13,-2! -7,-12 -1,-5! 3,-14 9,-9! 13,-14 ' +
    '17,-10! 14,-28 12,-44 13.6,-60 9,-73! 0,-76'));
  const arm = put(band('-5,-64 -9.4,-51 4,-46 12,-50!', 10.4)), hand = put(ellipse(15, -51, 6, 5.6));
  const crown = put(curve('14,-55! 16,-67 23,-70 30,-66 30.6,-57!'));
  const brim = put(curve('6,-55! 15,-57.6 30,-59 39,-60! 34,-54 20,-51.6'));
  const arrow = put(join(band('-13,-57! -29,-61.6!', 1.5), polygon('-24,-63.6 -32,-66.4 -30.4,-62 -33,-58.4 -25,-57.6')));
  const folds = [band('5,-72! 7,-50 4,-8!', 1.3), band('-7,-40! -10,-24 -15,-6!', 1.3)].map(put);
  const front = shape => cut(shape, moved(shape, -1.2, 0.9)), whole = join(head, coat, arm, hand, crown, brim, arrow);
  return [fade(whole, VEIL, 0.66, 0.62, 0.55, 0.4, 0),
    fade(join(cut(arm, moved(arm, 1.4, -1.2)), ...folds), FOLD, 0.5, 0.5, 0.5, 0.2, 0),
    fade(join(front(whole), common(front(arm), coat), front(crown), front(brim), front(hand)), LIGHT, 0.8, 0.7, 0.5, 0.2, 0),
    {...W.FLAT, fill: '#e9fffc', shape: put(ellipse(12.4, -81.4, 1.3, 2))},
    fade(bowed('2,-3.4! 6,-7.6 11,-7! 16,-5.6 18,-1! 13,-2.6 8,-1.6'), '#d4f4ef', 0.75, 0.6),
    fade(bowed('-11,-13! -8,-17 -3,-14 -4,-6! -8,-1 -11,-6'), '#d4f4ef', 0.45, 0.3)];
}

module.exports = {ravens, wolf, ghost};
