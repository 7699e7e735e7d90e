// Those with a bow who are nobody's heroes: each has one thing by which one knows him. Name to parts.
'use strict';
const {curve, polygon, ellipse, box, band, join, cut} = require('../../geometry');
const {halo, AMBER} = require('../../paint');
const W = require('../../wardrobe');
const C = W.COLOUR;

const WHITE = '#d3d0c8', WHITE_DARK = '#9a9890', PLUM = '#86688a', PLUM_DARK = '#5c4862', WAX = '#e3d8bd';
const FAIR = '#cfa45f', FAIR_DARK = '#93713f', MITTEN = '#963a39', RED = '#a8532f', RED_DARK = '#6f3524';
const INK = '#454553', INK_DARK = '#2a2b36', LINEN = '#dcd6c6', LINEN_DARK = '#a8a294',
  FELT = '#7b5c43', FELT_DARK = '#523d30';

// Edda: a bun, spectacles, a shawl, and eleven arrows with names.
const bun = () => [
  {fill: WHITE, light: 0.16, shade: 0.3, shape: ellipse(-13.4, -19.4, 6.8, 6.4),
    marks: [[band('-18,-22! -13,-19 -11,-14!', 1.1), WHITE_DARK]]},
  W.fineFace({lips: '#8a5a4c'}),
  {...W.FLAT, fill: '#e8d9a8', shape: cut(ellipse(7.2, -10, 3.6, 3.8), ellipse(7.2, -10, 2.5, 2.7))},
  {...W.FLAT, fill: '#e8d9a8', shape: band('3.8,-10.6! -3,-12!', 0.9)},
  {fill: WHITE, shade: 0.3, light: 0.2,
    shape: curve('10.4,-17! 8.8,-24 2,-27.6 -5.4,-26.6 -10.8,-21.6 -11,-13 -8.6,-5! -4.4,-6 -2.6,-11! 1,-15.4 6,-16.6'),
    marks: [[band('6,-26! 0,-20 -9,-18!', 1.1), WHITE_DARK], [band('-1,-27! -6,-22 -11,-19!', 1.1), WHITE_DARK]]}];

const shawl = tunic => [...tunic.slice(0, 1),
  {fill: PLUM, shade: 0.32, light: 0.16,
    shape: curve('-10.8,-31! 0,-35.4 9.6,-31! 14.6,-24 15.6,-15! 8,-15 2,-6! -3,-13 -16,-11! -15.6,-22.8'),
    marks: [[band('-15,-15! -3,-17 2,-10 8,-18 16,-18!', 1.5), PLUM_DARK]]},
  ...tunic.slice(2)];

const eleven = quiver => [
  ...[['-9.4,-21 -5.4,-23 -3.4,-12 -6,-12', '#c98c3e'], ['-5,-25 -0.6,-25.6 -0.6,-12 -3.4,-12', '#7fa3b7'],
    ['0,-26 4,-25 2.6,-12 0,-12', PLUM], ['4.6,-24 8.6,-22 5.4,-12 2.6,-12', '#d2caae'],
    ['8.4,-20.6 11.6,-17.4 6.4,-11 4,-12', '#8fa95e']]
    .map(([points, fill]) => ({...W.FLAT, fill, rim: 0.7, shape: polygon(points)})), ...quiver.slice(3)];

// Lars: afraid of the dark.
const candle = hood => [...hood,
  {...W.FLAT, fill: WAX, rim: 0.9,
    shape: curve('-4.6,-28! -4,-40! 2,-40! 2.2,-34 3.6,-33 3.4,-28.6! 6,-26.4! -1,-25 -7.6,-25.4!')},
  halo(-1, -45, 15, 15, AMBER(0.55)),
  {...W.FLAT, fill: '#ffdf9a', shape: curve('-1,-52.6! 2.2,-46.6 1.4,-41.6 -1,-40 -3.4,-41.6 -4.2,-46')},
  {...W.FLAT, fill: '#fffdf4', shape: ellipse(-1, -43.4, 1.2, 2.2)}];

// Rolf: the other red mitten.
const fairHair = () => [
  {fill: C.moss, shade: 0.3, light: 0.1, shape: curve('-8,-8! -16,-8 -19,0! -13,8 0,8.6 8.6,4! 2,1 -4,-3')},
  W.fineFace(),
  {fill: FAIR, light: 0.1, shade: 0.28, shape: curve('-2,-8! 2,-4.6 7,-5! 12,-3.6 10.4,3.4 4,5 -2,0')},
  {fill: FAIR, shade: 0.3, light: 0.2,
    shape: curve('12.6,-16! 14.4,-22! 9,-25! 8,-30! 0,-29.6! -5,-32! -8,-27.4! -14.6,-26! -12.6,-20! -15.6,-14! ' +
      '-11,-11.6! -10,-5! -5,-6 -3,-12! 1,-15.6 6,-17! 8.6,-15!'),
    marks: [[band('6,-28! 1,-22 -3,-13!', 1.2), FAIR_DARK], [band('-3,-29! -8,-22 -9,-11!', 1.2), FAIR_DARK]]}];

// Titus: a clerk with his pen.
const clerksCap = () => [
  {fill: '#5c4a3c', light: 0, shape: curve('-9,-18! 3,-20 1,-11 -1.4,-4! -7,-3! -10.6,-9')},
  W.fineFace(),
  {...W.FLAT, fill: '#5c4a3c', shape: polygon('6.4,0.6 9.4,-0.6 9.6,7 7.6,5.4')},
  {fill: INK, shade: 0.3, light: 0.22,
    shape: curve('11.4,-17.4! 12.4,-24 4,-28.6 -8,-28 -16,-23.4 -15.4,-17! -11,-15! 0,-18.6')},
  {...W.FLAT, fill: '#eee6d2', rim: 1,
    shape: curve('5.6,-14.6! -2,-14.8 -6,-18.6 -14,-21.4 -25,-20.6! -21.6,-15.6 -20,-12! -13,-9.6 -5,-11.4!'),
    marks: [[band('5,-14.2! -8,-14.6 -23,-18.6!', 1), '#a89b80'], [polygon('2,-16 8,-16 8,-12 2,-12'), '#35353f']]}];

const clerksCoat = tunic => [{...tunic[0], fill: INK, marks: [[band('1,-24! 2,1!', 1.4), INK_DARK],
  ...[-20, -14, -8].map(y => [ellipse(4.4, y, 1.1), C.brass])]},
  {fill: LINEN, light: 0.1, shade: 0.24,
    shape: curve('-11,-29! -3,-35.6 7,-35 12.4,-29! 11,-23.6! 6.4,-26! 3,-22! -1,-25.4! -5,-21.4! -8,-24.6! ' +
      '-13.6,-21.6!')},
  ...tunic.slice(2)];

// Selma: her bow was a harp.
const longHair = () => [
  {fill: RED_DARK, light: 0, shape: curve('-8,-18! 2,-20 1,-8 -2,2! -8,12 -17,18! -16,8 -14,-4')},
  W.fineFace({lips: '#9b4f45'}),
  {fill: RED, shade: 0.3, light: 0.2,
    shape: curve('11,-17! 9.8,-24.6 3,-29 -5,-28 -11.6,-22.6 -14,-13 -14.6,-2 -20,9 -24,14! -14,13 -7,5! -8,11! ' +
      '-3.6,3 -3.4,-6! -1,-13 6,-16.6'),
    marks: [[band('2,-28! -7,-18 -10,-2 -17,10!', 1.3), RED_DARK], [band('-5,-27! -12,-14 -14,0!', 1.3), RED_DARK],
      [band('12,-20! 0,-21 -14,-15!', 2.2), '#7d9a52']]}];

const harp = ({wood, tip: [x, y]}) => [
  {...W.FLAT, fill: '#f0dfae',
    shape: join(...[[3.6, 3], [7.6, 6], [11.4, 10]].map(([into, up]) => box(x + into, up - y, 0.8, 2 * (y - up))))},
  ...wood,
  {fill: C.gold, light: 0, shade: 0.1, rim: 1,
    shape: cut(ellipse(x - 2.6, -y - 3, 5.4, 5.8), ellipse(x - 3.2, -y - 2.6, 2.6, 2.8))}];

// Vera: dressed for a wedding.
const wreath = () => [
  {fill: '#3d2c2a', light: 0, shape: curve('-9,-18! 3,-20 2,-10 -1,0! -8,3! -13,-4')},
  W.fineFace({lips: '#a4483f'}),
  {fill: '#4b3530', shade: 0.3, light: 0.2,
    shape: curve('10.8,-17! 9.6,-24 3,-28 -5,-27.4 -11,-22.6 -12.6,-14 -11,-5! -5,-5 -3,-11! 1,-15.4 6,-16.6')},
  {fill: LINEN, light: 0.14, shade: 0.24,
    shape: curve('-3,-28.4! -10,-28 -16,-21 -18.6,-8 -25,8! -16,6 -9,9! -9.6,-3 -9,-14 -6,-22'),
    marks: [[band('-8,-27! -14,-12 -18,6!', 1.2), LINEN_DARK]]},
  ...[[-8.6, -25], [-3.4, -28], [2.4, -28.4], [7.4, -25.6], [10.6, -21]].map(([x, y], i) =>
    ({...W.FLAT, fill: i % 2 ? '#f1ead8' : '#dba9a0', rim: 0.8, shape: ellipse(x, y, 3.3, 3.1),
      marks: [[ellipse(x, y, 1, 1), '#c99a45']]}))];

// Bruno: a cowherd's cap, and the bell of his cow.
const woolCap = () => [
  {fill: '#5b3f2e', light: 0.1, shade: 0.3,
    shape: curve('-9,-18! 3,-20 3,-10! 12,-6.4 13.4,1 9,9.6 2,12.4 -5,7 -9.6,-2')},
  {...W.fineFace(), shape: curve('0,-18! 8.2,-18! 9.6,-11.8 13,-7.6! 9.4,-6 4,-6.4 0,-9')},
  {fill: FELT, shade: 0.34, light: 0.2, shape: curve('-12.4,-14! -14,-23 -9,-30 -1,-32 7,-28.6 11.4,-18!'),
    marks: [[band('-1,-33! -3,-24 -3,-16!', 1.2), FELT_DARK]]},
  {fill: WHITE_DARK, light: 0.1, shade: 0.26, rim: 0.9,
    shape: curve('12.6,-21.6! 13,-16! 3,-16 -1,-13.4! -2.6,-5 -6.4,1.4! -12,0 -14.6,-6 -14.4,-16! 0,-21.6')},
  {fill: WHITE_DARK, light: 0.1, shade: 0.3, shape: ellipse(-2, -33, 3.6, 3.4)}];

const cowbell = tunic => [...tunic,
  {...W.FLAT, fill: C.leatherDark, shape: band('-9,-30! -2,-22 5,-20.6 10,-27!', 2.6)},
  {fill: '#dca048', light: 0.2, shade: 0.3, rim: 1,
    shape: curve('0.6,-20.6! 8,-21! 10,-15 12.6,-7! 4.6,-5 -3.6,-6.4! -1,-14'),
    marks: [[polygon('-6,-10.6 14,-11.6 14,-9.8 -6,-8.8'), '#8d5f2f']]},
  {...W.FLAT, fill: '#6a4526', shape: ellipse(4.6, -4.8, 2)}];

// What they all wear comes from their family.
module.exports = ({hood, tunic, quiver, bow, tip}) => ({
  edda: {head: bun(), torso: shawl(tunic()), quiver: eleven(quiver())},
  lars: {head: candle(hood())},
  rolf: {head: fairHair(), 'arm-far-lower': W.foreArm(C.leatherDark, MITTEN)},
  titus: {head: clerksCap(), torso: clerksCoat(tunic()), 'arm-near-upper': W.upperArm(INK)},
  selma: {head: longHair(), bow: harp({wood: bow({wood: '#c08f4a', grip: C.wine, metal: C.gold}), tip})},
  vera: {head: wreath()},
  bruno: {head: woolCap(), torso: cowbell(tunic())},
});
