/** The kinds of line that a gazetteer knows. */
export const lineKinds = {
  land: {kind: 'land', draw: 'Land'},
  crossing: {kind: 'land', draw: 'Land', virtual: true},
  sea: {kind: 'sea', draw: 'Sea'},
  river: {kind: 'sea', draw: 'River'},
  stream: {kind: 'sea', draw: 'River', multiple: true},
};

/**
 * Reads a gazetteer, and converts longitudes and latitudes to places on the board. `marks` are the places that
 * colonists can reach. `followers` are other places, which are moved with the land when the map is stretched.
 */
export function readGazetteer(gazetteer, toBoard) {
  const provinces = Object.entries(gazetteer.provinces).map(([name, entry]) => readProvince(name, entry, toBoard));
  const seaStarts = Object.entries(gazetteer.seaStarts ?? {});
  const posts = Object.entries(gazetteer.posts ?? {});
  const read = {
    provinces,
    seaStarts: seaStarts.map(([name, {at, lines = ''}]) => ({name, at: toBoard(at), joined: pairsIn(lines)})),
    posts: posts.map(([name, [type, ...at]]) => ({name, type, at: toBoard(at)})),
    nobody: (gazetteer.nobody ?? []).map((at) => ({at: toBoard(at)})),
    spaces: gazetteer.spaces ?? {},
    coins: gazetteer.bonusCoins ? [{name: '', at: toBoard(gazetteer.bonusCoins)}] : [],
  };
  read.marks = [...provinces.flatMap((province) => province.cities), ...read.seaStarts, ...read.posts];
  read.followers = [...provinces.flatMap(({land}) => land), ...read.nobody, ...read.coins];
  read.lines = readLines(gazetteer.lines, read.marks);
  return read;
}

function readProvince(name, {cities, land = [], sign, post, bonusFood, freeChoice}, toBoard) {
  return {
    name,
    sign,
    post: post ?? 'NoType',
    bonusFood: bonusFood ?? -1,
    freeChoice: freeChoice ?? false,
    cities: Object.entries(cities).map(([city, entry]) => readCity(city, entry, toBoard)),
    land: land.map((at) => ({at: toBoard(at), province: name})),
  };
}

function readCity(name, [type, lon, lat, harbor], toBoard) {
  const castle = type === 'Castle';
  return {name, type: castle ? 'NoType' : type, castle, harbor: harbor === 'harbor', at: toBoard([lon, lat])};
}

/**
 * Reads the lines. They refer to the marks at their ends, so that they stay joined to these when the marks are moved.
 */
function readLines(lines, marks) {
  const places = new Map(marks.map((mark) => [mark.name, mark]));
  const read = [];
  for (const [terrain, text] of Object.entries(lines)) {
    for (const ends of pairsIn(text)) {
      const [from, to] = ends.map((name) => places.get(name));
      if (!from || !to) throw new Error(`${ends.join('-')} leads to a place that is not there`);
      read.push({from, to, terrain, ...lineKinds[terrain]});
    }
  }
  return read;
}

/** Reads pairs of names, such as "ROMA-NOVARIA NOVARIA-AQVILEIA". In a name, _ stands for a space. */
const pairsIn = (text) => text.split(/\s+/).filter(Boolean).map((pair) => pair.replaceAll('_', ' ').split('-'));
