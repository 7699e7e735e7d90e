// Beacon: the top of the last tower; its fire is cold, and the night has hung up every lantern that it took.
const layers = require('../lib/beacon.js');
module.exports = {
    frame: { ...require('../lib/battle.js').frame, pan: 0 }, // there is only this one
    use: 'for stories: top of the last tower, a cold fire bowl among hundreds of dead lanterns',
    layers: () => layers(false),
};
