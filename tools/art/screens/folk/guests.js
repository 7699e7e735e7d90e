// People who fight elsewhere, off duty: clothes and limbs of the game's figures, other things in their hands.
'use strict';
const {curve, ellipse, band, join} = require('../../figures/geometry');
const W = require('../../figures/wardrobe');
const {steam} = require('./people');
const {shadow} = require('./still');

// `holds`: slot to part, in place of what the figure has there; an empty text leaves it out.
function guest(figure, holds, more) {
  const {rig, scale, bones, slots, parts} = require(`../../figures/families/${figure}`);
  return {rig, size: scale, bones, ...more, parts: {...parts, ...more.parts},
    slots: slots.filter(({behind}) => !behind).map(entry => ({...entry, image: holds[entry.slot] ?? entry.image}))};
}

// ---------------------------------------------------------------- the raider sits on a log; he has the ladle

const ladle = () => [
  {fill: '#8d6a45', light: 0, shade: 0.2, rim: 0.8, shape: band('0,12! 0,-24!', 2.4)},
  {fill: '#8d6a45', light: 0.16, shade: 0.3, rim: 0.9, shape: curve('-7,-31! 0,-29.4 7,-31! 6,-25 0,-22 -6,-25')}];
const bowl = () => W.changed([steam(-2, -7, 17, 0.5), steam(4, -7, 13, 0.45),
  {...W.FLAT, fill: '#2a211f', shape: ellipse(0, -6, 10, 2.6)},
  {...W.FLAT, fill: '#c98a4a', shape: ellipse(0.6, -5.6, 7.8, 1.6)},
  {fill: '#7a5a3e', light: 0.16, shade: 0.34, rim: 0.9, shape: curve('-10,-6! 0,-3.6 10,-6! 8.4,0 4,3! -4,3! -8.4,0')}],
[1, 0, 0, 1, 7, -2]);
const log = () => [{fill: '#5f4937', light: 0.1, shade: 0.3, shape: curve('-26,-17! 2,-18! 6,-9 2,0! -26,0! -29,-9'),
  marks: [[band('-30,-11! 8,-12!', 1), '#3f3029'], [band('-30,-5! 8,-6!', 1), '#3f3029']]},
  {fill: '#a0805a', light: 0, shade: 0.2, shape: ellipse(2, -9, 5.4, 9),
    marks: [[join(band('2,-16! 5,-9 2,-2!', 0.9), band('2,-12! 3,-9 2,-6!', 0.9)), '#6a4f3c']]}];

const raider = () => guest('marauders/raider', {weapon: 'bowl', shield: 'ladle'}, {
  size: 0.98, under: [shadow(34, 0), ...log()], parts: {ladle: ladle(), bowl: bowl()},
  pose: {hips: [-9, 25], lean: 4, look: 6, footNear: [12, 0, 0], footFar: [19, 0, 0], handNear: [14, 42], weapon: 90,
    handFar: [25, 71], shield: 80}});

// ---------------------------------------------------------------- knights lean on their swords; at the belt a polishing cloth

const cloth = () => [{fill: '#cdbf9f', light: 0, shade: 0.3, rim: 0.9,
  shape: curve('-9,-3! -1,-3! 0,6 -2,14! -5,11! -8,15.4! -11,9'),
  marks: [[ellipse(-5, 7, 2.6, 3), '#7d8285', 0.8], [band('-5,-4! -6,14!', 1), '#94866a']]}];

const leaning = figure => () => {
  const person = guest(figure, {shield: ''}, {under: [shadow(30)], parts: {cloth: cloth()},
    pose: {hips: [0, 44], lean: 3, look: -2, footNear: [-7, 0, 0], footFar: [7, 0, 0], handNear: [19, 62], weapon: -90,
      handFar: [22, 62], shield: 60}});
  const waist = person.slots.findIndex(({slot}) => slot === 'torso');
  person.slots.splice(waist, 0, {image: 'cloth', bone: 'hips'});
  return person;
};

// ---------------------------------------------------------------- the merchant has put down his pack, and shows you a lamp

const merchant = () => guest('heroes-ranged/merchant', {pack: '', pan: '', glow: ''}, {under: [shadow(27)],
  pose: {hips: [0, 43.4], lean: -2, look: 2, footNear: [-6, 0, 0], footFar: [7, 0, 0], handNear: [11, 47], weapon: 60,
    handFar: [30, 66], shield: 90}});

// ---------------------------------------------------------------- the woman with the knives warms one of them, over the fire

const knifeWoman = () => guest('marauders/assassin', {'weapon-far': ''}, {under: [shadow(29)],
  pose: {hips: [0, 43], lean: 7, look: 2, footNear: [-7, 0, 0], footFar: [8, 0, 0], handNear: [22, 48], weapon: 8,
    handFar: [15, 44], shield: 20}});

// ---------------------------------------------------------------- the captain of the last patrol has her back against a door

const GREY = '#b3aa98', GREY_DARK = '#7a736a';
const greyPlait = () => [
  {fill: GREY, light: 0.1, shade: 0.3, shape: curve('-10,-19! -16,-24 -21,-20 -21.6,-13 -17,-8 -11,-9!'),
    marks: [[band('-20,-19! -15,-15 -12,-10!', 1.1), GREY_DARK]]},
  {fill: GREY_DARK, light: 0, shape: curve('-9.4,-18 -2,-22 4,-18 2,-8 1,0 -1.4,5! -5,3 -9,-3')},
  W.fineFace(),
  {fill: W.COLOUR.skin, light: 0, rim: 0.6, edge: 0, shape: ellipse(-1.4, -9.4, 1.9, 2.7)},
  {fill: GREY, shade: 0.3, light: 0.2,
    shape: curve('11,-15.6! 11.4,-21 6.6,-26.4 -2,-27.6 -9.6,-24 -12.4,-16.6 -10.4,-8.6 -7,-5.4! -3.6,-7.4 -3.4,-12! 0,-13.4 4.6,-17.4 7.4,-21! 8.6,-18'),
    marks: [[band('7,-22! 0,-19 -10,-11!', 1.1), GREY_DARK], [band('4,-26! -4,-22 -12,-15!', 1.1), GREY_DARK]]},
  {fill: GREY, light: 0, edge: 0, shape: curve('2.6,-14! 4.8,-10 4,-5 5.6,-1! 2.4,-4.6 2.2,-9.6')}];

const BARE = {weapon: '', lantern: '', glow: '', crest: '', plait: '', cloak: '', 'cloak-hem': ''};
const doorCaptain = () => guest('heroes-ranged/captain', BARE, {
  under: [shadow(38, 4)], parts: {head: greyPlait(),
    skirt: [{fill: '#51637b', light: 0, shade: 0.3, shape: curve('-11,-6! 9,-6! 15,0 12,8! -2,11 -13,10!')}]},
  pose: {hips: [-10, 10], lean: -8, look: 10, footNear: [15, 0, 0], footFar: [27, 0, 6], handNear: [13, 31], weapon: 90,
    handFar: [19, 29], shield: 60}});

module.exports = {raider, merchant, knifeWoman, doorCaptain, knight: leaning('marauders/knight'),
  greta: leaning('heroes-ranged/greta')};
