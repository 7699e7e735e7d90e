// Stops of the road: what the band finds at a site of the map.
module.exports = ['camp', 'trade', 'ruins', 'villages'].flatMap(name => require(`../stops/${name}.js`));
