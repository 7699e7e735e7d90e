// Greta, the king's last knight: she fights as the others do, but her armour shines, and one sees her face.
'use strict';
const {curve, polygon, band} = require('../../geometry');
const knight = require('../marauders/knight');
const W = require('../../wardrobe');
const C = W.COLOUR;

const SHINE = '#a9b6c0', SHINE_DARK = '#6f7f8e', IVORY = '#d9cba8', IVORY_DARK = '#a08e6c', HAIR = '#d3b06a', HAIR_DARK = '#93713f';

// What the knights of the crown wear, polished, and in the colours of the band.
const COLOURS = {'#454652': SHINE, '#62636f': '#c2ccd3', '#33343f': SHINE_DARK, '#292a34': '#566472', '#24252e': '#3b4147',
  '#b98a45': IVORY, '#835f30': IVORY_DARK, '#b38a4b': C.gold};
const polished = pieces => pieces.map(piece => (piece.svg ? piece : {...piece, fill: COLOURS[piece.fill] || piece.fill,
  marks: (piece.marks || []).map(([shape, colour, ...more]) => [shape, COLOURS[colour] || colour, ...more])}));

// The visor stands open.
const sallet = () => [
  {fill: HAIR_DARK, light: 0, shape: curve('-9,-14 0,-18 6,-14 3,-5 1,1 -1,5! -10,4! -9,-3')},
  W.fineFace(),
  {fill: HAIR, light: 0.1, shade: 0.3, rim: 0.7, shape: curve('-6,-17! 3.4,-17! 3.6,-12 1.4,-7! 1.6,-2 -2.4,2! -7,1 -9,-4')},
  {fill: SHINE, shade: 0.34, light: 0.24,
    shape: curve('11.4,-17.4! 9.6,-27 1,-31.4 -7.6,-29.4 -12.6,-22 -13.6,-13 -21,-5.4! -12,-4 -5.4,-6.6! -3.6,-12.4 0.6,-16!'),
    marks: [[band('11,-19.6! -1,-18 -8,-9 -19,-5!', 1.5), C.gold]]},
  {fill: '#c2ccd3', light: 0.2, shade: 0.26, rim: 0.9, shape: curve('-3,-22! 3,-25 10,-24! 18.4,-29.4! 14.6,-34.6 6,-34.4 -1,-29.6!'),
    marks: [[polygon('6,-29.6 14.6,-31.4 14.8,-30 6.2,-28'), '#2a323c']]}];

const plume = () => [{fill: C.teal, light: 0.12, shade: 0.3, rim: 0.8,
  shape: curve('3,2! 2,-9 -5,-17 -15,-17.6 -25,-10 -31,3! -24.4,-0.6 -27,10! -19,3.4 -18.4,11! -11.6,1 -7,-2 -2,4!'),
  marks: [[band('1,0! -4,-10 -14,-11 -26,2!', 1.5), C.tealDark], [band('-6,-7! -14,-4 -20,6!', 1.2), C.tealDark]]}];

const FLAME = W.flame(0.62, 1.6, -15);
const surcoat = () => {
  const [plate, ...belt] = polished(knight.parts.torso);
  return [{...plate, marks: [...plate.marks.slice(0, 2), [FLAME, C.teal]]}, ...belt];
};

const heater = () => {
  const [back, rim, field] = polished(knight.parts.shield);
  return [back, rim, {...field, fill: C.teal, marks: [[W.flame(0.86, 0, 1), C.gold], [W.flame(0.4, 0, 4), '#f7dfa6']]}];
};

const cape = W.stretched(W.shortCape(C.teal, C.tealDark), 1.25, 1.35);
const parts = Object.fromEntries(Object.entries(knight.parts).map(([name, pieces]) => [name, polished(pieces)]));
delete parts.mantling;

module.exports = {
  ...knight, name: 'greta', use: "hero: the king's last knight, in polished plate, with long sword and heater shield",
  parts: {...parts, torso: surcoat(), head: sallet(), plume: plume(), cape, shield: heater()},
  bones: [{name: 'cape', parent: 'torso', at: [-5.5, 28.5], hang: {rest: -16, air: 0.3}},
    {name: 'plume', parent: 'head', at: [-4, 27], hang: {rest: -4, follow: 0.8, air: 0.1, least: -24, most: 14}},
    ...knight.bones.filter(({name}) => name !== 'mantling')],
  slots: [{slot: 'cape', bone: 'cape', group: 'shield', image: 'cape'}, ...knight.slots.map(entry =>
    (entry.slot === 'mantling' ? {...entry, slot: 'plume', bone: 'plume', image: 'plume'} : entry))],
};
