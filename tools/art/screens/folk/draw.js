// node draw.js: prints the folk as JSON: name, size, pivot, what for, shapes. ../folk.py makes the files.
'use strict';
const {ready, join, cut} = require('../../figures/geometry');
const {lit} = require('../../figures/light');
const {compact} = require('../../scenery/lib/paths.js');

const STANDING = [80, 112, 40, 106], CHILD = [60, 78, 30, 73];       // width, height, and where the feet are
const FOLK = {
  'old-man': [STANDING, 'cap, stick, and an onion for the queue'],
  woman: [STANDING, 'shawl, basket, a paper in her hand'],
  'old-woman': [STANDING, 'bent over her pot of soup'],
  sitting: [[80, 84, 40, 78], 'old man on a stool with one leg, a slate on his knees'],
  beggar: [[66, 62, 33, 57], 'hood, and a bowl with nothing in it but light'],
  girl: [CHILD, 'three pairs of trousers, a lamp of the size of a walnut'],
  boy: [CHILD, 'cap too large for him, one hand up'],
  ferryman: [[70, 140, 35, 134], 'hat, cloak, long pole'],
  'grey-man': [STANDING, 'plain grey coat, a cup of tea'],
  ghost: [STANDING, 'guest at the fire, hat in hand; what is behind shows through'],
  ravens: [[110, 60, 55, 56], 'three on a milestone, with their ledger'],
  wolf: [[100, 66, 50, 61], 'sits, and looks past you'],
  knight: [[80, 126, 40, 120], 'of the crown, leans on the sword'],
  greta: [[90, 134, 44, 128], 'leans on her sword'],
  raider: [STANDING, 'off duty, on a log, with soup'],
  merchant: [STANDING, 'without his pack, with a lamp'],
  champion: [[130, 106, 66, 100], 'of the crown, beaten: without his helm, with a bowl and a napkin'],
  mistress: [[132, 84, 66, 78], 'of the knives, beaten: gets her breath back'],
  packhorse: [[126, 150, 56, 144], "with a small chest; the king's courier holds out a purse"],
  'knife-woman': [[110, 112, 46, 106], 'in black; warms a knife'],
  'door-captain': [[84, 84, 36, 78], 'of the last patrol: sits with her back against a door'],
};

// The shapes of the pieces, without those that lie wholly behind others.
function shapes(pieces) {
  let cover = '';
  const visible = shape => {
    const [, outline] = / d="([^"]+)"/.exec(shape);
    if (cover && !cut(outline, cover)) return false;
    if (!shape.includes('opacity')) cover = cover ? join(cover, outline) : outline;
    return true;
  };
  return pieces.reverse().flatMap(piece => (piece.svg ? [piece.svg] : lit(piece).split(/(?=<path)/).reverse().filter(visible)))
    .reverse().join('\n').replace(/ d="([^"]+)"/g, (_, outline) => ` d="${compact(outline)}"`);
}

function main() {
  const {still} = require('./still');
  const drawn = Object.assign({}, ...['people', 'seated', 'children', 'beasts', 'guests', 'beaten', 'rider'].map(file => require(`./${file}`)));
  const pieces = (name, feet) => {
    const who = drawn[name.replace(/-./, letters => letters[1].toUpperCase())];
    const person = typeof who === 'function' ? who(feet) : who;
    return Array.isArray(person) ? person : still(person, feet);
  };
  console.log(JSON.stringify(Object.entries(FOLK).map(([name, [[width, height, ...pivot], use]]) =>
    ({name, size: [width, height], pivot, use, shapes: shapes(pieces(name, pivot))}))));
}

ready.then(main).catch(error => {
  console.error(error);
  process.exitCode = 1;
});
