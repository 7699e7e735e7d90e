// The standard of one who leads foes, as the lantern is that of the band: a pole on the back that stands above the crowd,
// and a cloth with the sign of his people. It stays upright, however he bends, and the cloth swings.
'use strict';
const {curve, polygon, ellipse, box, cut, moved, shift} = require('./geometry');
const W = require('./wardrobe');
const C = W.COLOUR;

const HORNS = [curve('-8.6,3! -9.4,8.6 -4.4,11.4! 4.4,11.4! 9.4,8.6 8.6,3! 5.4,7.4 0,8 -5.4,7.4'),
  polygon('-4.6,9.6 4.6,9.6 3.4,16.6 1.8,20.4 -1.8,20.4 -3.4,16.6')];
const SKULL = [curve('-7.4,8.4 -4.8,3.4 0,2 4.8,3.4 7.4,8.4 6.4,13 4.2,15! 4.2,19! -4.2,19! -4.2,15! -6.4,13')];
const EYES = [ellipse(-2.9, 9.6, 1.9, 2.1), ellipse(2.9, 9.6, 1.9, 2.1)];
const KNIFE = [curve('-2.6,15! -3.4,9 0,1.6! 3.4,9 2.6,15!'),
  polygon('-5.6,15 5.6,15 5.6,17 1.4,17 1.4,22 -1.4,22 -1.4,17 -5.6,17')];
const BLADE = [polygon('-1.8,3 0,0.6 1.8,3 1.8,16 -1.8,16'),
  polygon('-6,16 6,16 6,18 1.4,18 1.4,22.6 -1.4,22.6 -1.4,18 -6,18')];
const FLAME = [W.flame(0.5, 0, 13.4)];

const PEOPLE = {
  marauders: {cloth: C.rust, dark: '#74331f', pole: C.wood, sign: HORNS, ink: '#e2d3b4'},
  brother: {cloth: '#d8cdb6', dark: '#a3967f', pole: C.wood, sign: HORNS, ink: '#5a2620'},
  dead: {cloth: '#3f6f63', dark: '#27483f', pole: '#8d917f', sign: SKULL, holes: EYES, ink: '#d5e8cc'},
  knives: {cloth: '#7a5299', dark: '#523668', pole: '#4a4058', sign: KNIFE, ink: '#ecdcf6'},
  ghosts: {cloth: '#5f6b76', dark: '#3f4954', pole: '#7d8894', sign: BLADE, ink: '#cfeee6'},
  embers: {cloth: '#5e231c', dark: '#3a1715', pole: '#4a3430', sign: FLAME, ink: '#ffa04a'},
};

const TORN = polygon('14,5 8,8 10,11 7,14 14,17');
const cloth = ({cloth: fill, dark}, points, signs = [], holes = '') => [{fill, light: 0, shade: 0, rim: 0.9, edge: 0.7,
  shape: cut(polygon(points), holes), marks: [[polygon('-15,-5 -8,-5 -10,50 -15,50'), dark, 0.7], ...signs]}];

// Its parts, named like their slots. The cloth hangs so high that health, names and words stand below it. Of one who is no
// taller than others it hangs lower, or it would hide the face of whoever stands behind him.
function standard(people, size, height, lower) {
  const look = PEOPLE[people], {pole, dark, sign, holes = [], ink} = look, down = lower / size, top = down - height / size;
  const hung = pieces => W.changed(pieces, shift(0, down));
  return {
    standard: [{...W.FLAT, fill: pole, rim: 0.8, shape: box(-1.5, top - 5, 3, 11 - top)},
      {fill: pole, light: 0, rim: 0.8, shape: box(-28, top - 1.6, 32, 3.4)},
      {fill: ink, light: 0, shape: moved(polygon('-3.6,0 0,-10 3.6,0 0,4'), 0, top - 5)}],
    'standard-cloth': hung(cloth(look, '-12,-1 12,-1 12,25 -12,25',
      [...sign.map(shape => [shape, ink]), ...holes.map(shape => [shape, dark])])),
    'standard-end': hung(cloth(look, '-12,-1.4 12,-1.4 11,17 6,11 2,19 -3,12 -8,21 -12,16', [], TORN)),
  };
}

const SLOTS = ['standard-end', 'standard-cloth', 'standard'];

// Its bones, for a figure that bears it at this place of its torso.
const bones = (at, height, size = 1) => [
  {name: 'standard', parent: 'torso', at,
    hang: {rest: 7, follow: 0.25, weight: 220, drag: 22, air: 0.04, least: -90, most: 90}},
  {name: 'standard-cloth', parent: 'standard', at: [-12.6 * size, height],
    hang: {weight: 120, drag: 12, air: 0.2, least: -40, most: 24}},
  {name: 'standard-end', parent: 'standard-cloth', at: [0, -24 * size], hang: {weight: 90, drag: 9, air: 0.24, least: -40, most: 30}}];

const sized = (parts, size) =>
  Object.fromEntries(Object.entries(parts).map(([name, pieces]) => [name, W.stretched(pieces, size, size)]));

// The slots, behind the body: empty for those who lead nobody.
const slots = worn => SLOTS.map(slot => ({slot, bone: slot, image: worn ? slot : ''}));

module.exports = {bones, slots,
  standard: (people, height, size = 1, lower = 0) => sized(standard(people, size, height, lower), size),
  WORN: Object.fromEntries(SLOTS.map(slot => [slot, slot]))};
