// Those with sword and shield who are nobody's heroes: each has one thing by which one knows him. Name to parts.
'use strict';
const {curve, polygon, ellipse, box, band, shift, scale, times} = require('../../geometry');
const W = require('../../wardrobe');
const C = W.COLOUR;

const STRAW = '#c09a55', STRAW_DARK = '#8a6a3a', FAIR = '#cfa45f', FAIR_DARK = '#93713f',
  FLOUR = '#ddd5c2', FLOUR_DARK = '#a69f90';
const COPPER = '#b0683f', COPPER_LIGHT = '#cf8a58', BLACK = '#3b3a44', GREY = '#b9b7ae';
const MITTEN = '#b5423c';

// Fritz: what he wears is the soup pot.
const pot = () => [
  {fill: COPPER, shade: 0.38, light: 0.24,
    shape: curve('-12.8,-14! -12.6,-28 -10.4,-33.4! 0,-35.4 9.4,-34.4! 12,-28 12.4,-16!'),
    marks: [[band('-14,-29! 0,-31 14,-30!', 1.2), '#7d4529'], [ellipse(-5, -22, 2.4, 1.8), '#7d4529', 0.7]]},
  {fill: COPPER_LIGHT, light: 0, shape: curve('-15,-16! 0,-18 14.8,-18.4! 15,-14! 0,-13.4 -15,-11.6!')},
  {...W.FLAT, fill: '#4a3a34', rim: 0.8, shape: band('-13,-17! -22,-20 -33,-19.4!', 3.2)},
  {...W.FLAT, fill: COPPER_LIGHT, rim: 0.8, shape: ellipse(-13.4, -16.8, 2.2, 2.6)}];

// Hanne: one red mitten. Her brother has the other.
const braid = () => [{fill: FAIR, light: 0.14, shade: 0.3,
  shape: curve('-5,-13! -12,-11 -17.4,-5 -16.6,0! -21.4,1.6 -24,7 -22.6,11! -27,13.4 -28.6,19 -26.4,23! -29,27 ' +
    '-28.6,33! ' +
    '-22.6,28 -21,23! -17.4,20 -17,15! -13,12 -12,7! -7,4 -3,-3!'),
  marks: [[band('-18,-1! -13,4.4 -9,4!', 1.4), FAIR_DARK], [band('-24,10! -18,13.6 -14,12!', 1.4), FAIR_DARK],
    [band('-29,21.6! -24,24 -19,22!', 2.6), MITTEN]]}];

// Egon: a gravedigger's hat, a gravedigger's beard and his own spade.
const gravehat = () => [
  {fill: GREY, light: 0.14, shade: 0.3, shape: curve('-4,-10! 2,-6.6 9.6,-7! 12.6,-4 13,4 9,16! 4,12 -3,9 -6,1')},
  {fill: BLACK, shade: 0.34, light: 0.2, shape: curve('-10,-17! -9.4,-30 -7,-37! 0,-38.6 6.4,-37! 8.6,-30 10.4,-18.6!'),
    marks: [[polygon('-14,-22.4 14,-24.4 14,-19.4 -14,-17.4'), '#77736c']]},
  {fill: BLACK, light: 0.1, shade: 0.2,
    shape: curve('-21,-12! -11,-17.4 0,-19 11,-19.4 22,-15.4! 11,-15.4 0,-14.4 -11,-12.6')}];

const spade = () => [
  {...W.FLAT, fill: '#80603f', rim: 0.8, shape: box(-1.8, -34, 3.6, 46, 1)},
  {...W.FLAT, fill: '#80603f', rim: 0.8, shape: box(-5.4, 9.6, 10.8, 3.6, 1.4)},
  {fill: C.blade, light: 0, rim: 0.9, shape: curve('-7.4,-32! 7.4,-32! 8,-46 5,-54 0,-58! -5,-54 -8,-46'),
    marks: [[polygon('0,-30 0,-60 10,-60 10,-30'), C.bladeDark], [band('0,-31! 0,-42!', 2), '#5a4433']]}];

// Pim: the helmet was his brother's.
const tooLarge = hat => [
  hat[0],
  {fill: C.skin, shade: 0.26, light: 0.18,
    shape: curve('-2.6,-16! 8.6,-16! 9.6,-10 12.4,-7! 9.8,-5.4 9.6,-2.6 7,1 2.6,1.4 -2.6,-2.6'),
    marks: [[polygon('-4,-20 16,-20 16,-8.6 -4,-7.4'), '#33252a', 0.75], [ellipse(8.4, -2.6, 1.5, 1.2), '#6d4538']]},
  ...W.changed(hat.slice(2), times(shift(1, 8), scale(1.34, 1.3)))];

// Lorenz: a baker.
const bakersCap = () => [
  {fill: '#4b3628', light: 0, shape: curve('-9,-18! 3,-20 2,-12 -1,-3! -5,-1! -9.6,-5 -11,-12')},
  W.fineFace(),
  {...W.FLAT, fill: '#4b3628', shape: curve('2.4,-4.6! 7,-6.6 12.4,-5.6! 14,-2.4! 9.6,-3 5,-1.8!')},
  {fill: FLOUR, shade: 0.28, light: 0.18,
    shape: curve('11,-18! 13,-23 9,-27.6 1,-29.4 -8,-29.6 -16,-27 -22,-19.4 -19.6,-12 -11.4,-14!'),
    marks: [[band('-2,-29! -8,-25 -14,-15!', 1.2), FLOUR_DARK], [band('-12,-28! -17,-22 -18,-14!', 1.2), FLOUR_DARK]]},
  {fill: FLOUR_DARK, light: 0, shade: 0.1,
    shape: curve('-12.4,-17.4! 0,-21.4 11.6,-21.4! 12,-16.6! 0,-17 -11.6,-12.6!')}];

const apron = tabard => [...tabard.slice(0, 1),
  {fill: FLOUR, light: 0.12, shade: 0.26, shape: curve('-4,-27! 9.6,-27! 11.6,-17 10.4,-8 11,-1! -6,-1! -5.4,-14'),
    marks: [[band('-4,-27.4! -9,-34!', 2), FLOUR_DARK], [polygon('0,-14 8,-14.6 8,-7 0.6,-6.6'), FLOUR_DARK, 0.6]]},
  ...tabard.slice(1)];

// Stig: a winter as a scarecrow. One raven still believes it.
const perch = () => [
  {fill: STRAW_DARK, light: 0,
    shape: curve('-9,-18! 4,-20 2,-10 -1,-2! -4,3! -5.4,-2! -8.6,1! -9.6,-5! -13,-4! -11.4,-14')},
  W.face({brow: 0.5, beard: '#7b6247'}),
  {fill: STRAW, shade: 0.34, light: 0.2, shape: curve('-11.4,-16! -11,-24 -6,-28.6 2,-29.4 8,-26 10.4,-18!'),
    marks: [[band('-14,-20! 0,-22.4 12,-22!', 2), '#7c4a3a'], [band('-3,-34! -5,-22!', 1), STRAW_DARK, 0.7]]},
  {fill: STRAW, light: 0, shade: 0.2,
    shape: curve('-24,-8! -21.6,-13.4! -10,-18.4 6,-20 17,-21.4 23,-17.6! 18.4,-16.4! 17.4,-13.4! ' +
    '7,-15.4 -3,-14.6 -10,-12.4! -14,-7.6! -16,-9.4! -19,-4! -21,-8!')},
  {fill: '#2c3444', shade: 0.2, light: 0, rim: 1, edge: 1,
    shape: curve('12.4,-41.4! 8.6,-45.6 3.4,-44.4 1.4,-40 -6,-36.4 -14,-35.4 -21,-30.6! -12,-30.6 -7,-27.4! -1,-26.4 ' +
      '4.4,-29 6.6,-34.6 7.6,-39.4!'),
    marks: [[band('0,-37! -7,-33 -16,-31.6!', 1.2), '#4d5b73']]},
  {...W.FLAT, fill: '#a08a5c', shape: polygon('7.6,-43.6 15,-40.6 8,-39.8')},
  {...W.FLAT, fill: '#e6dcc8', shape: ellipse(6, -42, 1, 1.1)}];

const strawCuff = sleeve => [...sleeve,
  {...W.FLAT, fill: STRAW, rim: 0.8, shape: polygon('-5,9 -7.6,15 -3.4,13 -2,17 0.4,13 3,16.6 4,12.6 7.4,14 5.4,8.6')}];

// Conrad: the old king's red, and the moustache that went with it.
const guardsman = hat => [...hat.slice(0, 2),
  {fill: GREY, light: 0.1, shade: 0.28, shape: curve('1,-5.6! 7,-7.4 13.4,-5! 17.4,1.4! 12.6,0.4 8,1 4,3!')},
  ...hat.slice(2),
  {fill: C.wine, light: 0.16, shade: 0.3,
    shape: curve('2,-30! -2,-38 -10,-42 -18,-40! -15,-36 -17,-31! -11,-32 -8,-27!')}];

const recoloured = (pieces, colours) => pieces.map(piece => ({...piece, fill: colours[piece.fill] || piece.fill,
  marks: (piece.marks || []).map(([shape, colour, ...more]) => [shape, colours[colour] || colour, ...more])}));
const KINGS_RED = {[C.teal]: C.wine, [C.cloth]: '#5d3a44', '#2f5a68': '#6b333b', '#1f3a45': '#47242c'};

// What they all wear comes from their family.
module.exports = ({kettleHat, tabard, scarf, sleeve, shield}) => {
  const tied = colour => recoloured(scarf(), {[C.teal]: colour});
  const kings = recoloured(shield(), KINGS_RED);
  return {
    fritz: {head: [...kettleHat({beard: '#7a5a3f'}).slice(0, 2), ...pot()]},
    hanne: {head: [...braid(), ...kettleHat()], 'arm-near-lower': W.foreArm(C.leather, MITTEN)},
    egon: {head: [...kettleHat().slice(1, 2), ...gravehat()], cape: tied(BLACK), weapon: spade()},
    pim: {head: tooLarge(kettleHat())},
    lorenz: {head: bakersCap(), torso: apron(tabard()), cape: tied(FLOUR)},
    stig: {head: perch(), 'arm-near-lower': strawCuff(sleeve()), cape: tied(STRAW_DARK)},
    conrad: {head: guardsman(kettleHat({strip: C.gold})), torso: recoloured(tabard(), KINGS_RED), cape: tied(C.wine),
      skirt: W.skirt('#5d3a44', '#331f29'), shield: kings},
  };
};
