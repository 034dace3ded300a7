import {areasOf} from './areas.mjs';
import {crop, landOf, projectionOf} from './coast.mjs';
import {flatten} from './curves.mjs';
import {readGazetteer} from './gazetteer.mjs';
import {judge} from './judge.mjs';
import {resample, round} from './plane.mjs';
import {nameBox, signAt} from './room.mjs';
import {curvesOf, Ground, layRoutes} from './routes.mjs';
import {standingOn, standingOnLine, standingSign, waitingShips} from './sight.mjs';
import {middleOf, placeSigns} from './signs.mjs';
import {settle} from './stands.mjs';
import {stretch} from './stretch.mjs';

/** The colours of the provinces, in their order. */
const inks = [
  '#b5484a', '#4f7f9b', '#c58a3c', '#6b8f5a', '#7a6a9c', '#a8704f', '#4f8f86', '#9a5a83', '#a39a3e', '#5f78b5',
  '#b5673f', '#8a7a52'
];

/**
 * Obstacles for the lines. Lines keep a greater distance from cities than from other places, so that they don't seem to
 * end there.
 */
const cityObstacle = (city) => ({at: city.at, radius: 1, berth: 2, box: nameBox(city)});
const plainObstacle = ({at}) => ({at, radius: 1, berth: 1, box: nameBox({name: ''})});

/** Returns the contents of a board's file, and texts about everything on it that would disturb players. */
export function makeBoard(map, gazetteer) {
  const size = gazetteer.size ?? [62, 42];
  const projection = projectionOf(gazetteer.view);
  const places = readGazetteer(gazetteer, projection.toBoard);
  const bent = stretch(places, places.followers, landOf(projection, size), size, gazetteer.apart ?? 5.4);
  const land = crop(bent, size);
  shareLand(places, land, size);
  layLines(places, land, size);
  const signs = places.provinces.map((province) => ({province: province.name, box: signAt(province, province.header)}));
  shareLand(places, land, size, signs);

  const {provinces, seaStarts, posts, coins} = places;
  const served = provinces.map((province, i) => provinceRecord(province, places.lines, inks[i]));
  const lines = served.flatMap((province) => province.lines);
  if (gazetteer.passOver) {
    for (const line of lines) line.passOver = line.kind === 'sea';
  }
  const board = {
    map,
    size,
    offset: [0, 0],
    halves: 1,
    bonusCoins: coins.length ? round(coins[0].at) : null,
    coast: land.map((ring) => ring.map(round)),
    provinces: served,
    seaStarts: seaStarts.map(({name, at, joined}) => ({name, at: round(at), lines: indexesOf(joined, lines)})),
    posts: posts.map(({name, type, at}) => ({name, type, at: round(at)})),
    starts: Object.entries(gazetteer.starts).map(([at, type]) => ({at, type})),
  };
  return {board, complaints: judge(board)};
}

function shareLand({provinces, nobody}, land, size, signs) {
  const cities = provinces.flatMap(({name, cities}) => cities.map(({at}) => ({at, province: name})));
  const sites = [...cities, ...provinces.flatMap((province) => province.land), ...nobody];
  const areas = areasOf(provinces.map(({name}) => name), sites, land, size, signs);
  provinces.forEach((province, i) => {
    province.area = areas[i];
  });
}

/** Finds places for the lines and for the signs of the provinces, so that they don't cover each other. */
function layLines(places, land, size) {
  const {provinces, seaStarts, posts, coins, lines, marks} = places;
  const cities = provinces.flatMap((province) => province.cities);
  const obstacles = [...cities.map(cityObstacle), ...[...seaStarts, ...posts, ...coins].map(plainObstacle)];
  const ground = new Ground(land, size);
  const paths = layRoutes(lines, ground, obstacles);
  const laid = lines.filter(({virtual}) => !virtual);
  const things = standingOn({...places, lines: []});
  const fixed = things.filter(({spare}) => !spare);
  let signs = [];
  for (let turn = 0; turn < 2; ++turn) {
    const curves = curvesOf(paths, lines, ground, marks, [...fixed, ...signs], size);
    lines.forEach((line, i) => {
      line.points = curves[i].points.map(round);
      line.stand = curves[i].stand;
    });
    settle(laid, fixed, size);
    const ways = lines.flatMap(({points}) => resample(flatten(points), 0.5));
    const stands = laid.map((line) => standingOnLine(line, line.stand));
    const spots = placeSigns(provinces, [...things, ...waitingShips(places)], stands, ways, size);
    provinces.forEach((province, i) => {
      province.header = spots[i];
    });
    signs = signsOf(provinces);
  }
  settle(laid, [...fixed, ...signsOf(provinces)], size);
  for (const line of lines) line.stand = round(line.stand);
}

const signsOf = (provinces) => provinces.map((province) => standingSign(province, province.header));

function provinceRecord({name, cities, header, area, post, bonusFood, freeChoice}, lines, ink) {
  return {
    name,
    at: round(middleOf({cities})),
    header: round(header),
    area: area.map((ring) => ring.map(round)),
    colors: [ink, darker(ink)],
    post,
    bonusFood,
    freeChoice,
    cities: cities.map((city) => cityRecord(city, lines)),
    lines: lines.filter((line) => cities.includes(line.from)).map(lineRecord),
  };
}

/** A city as in the file of a board. `holder` says which colonists can stay there: 0 none, 1 land, 2 sea, 3 both. */
function cityRecord(city, lines) {
  const {name, at, type, harbor, castle} = city;
  const served = (kind) => !castle && lines.some((line) => line.kind === kind && [line.from, line.to].includes(city));
  return {name, at: round(at), type, holder: (served('land') ? 1 : 0) + (served('sea') ? 2 : 0), harbor, castle};
}

function lineRecord({from, to, kind, virtual = false, multiple = false, draw, points, stand}) {
  return {start: from.name, end: to.name, kind, virtual, multiple, passOver: false, distance: 1, draw, points, stand};
}

function indexesOf(pairs, lines) {
  return pairs.map(([start, end]) => {
    const index = lines.findIndex((line) => line.kind === 'sea' && line.start === start && line.end === end);
    if (index < 0) throw new Error(`there is no sea line ${start}-${end} to start on`);
    return index;
  });
}

function darker(color) {
  const parts = [1, 3, 5].map((i) => Math.round(parseInt(color.slice(i, i + 2), 16) * 0.62));
  return `#${parts.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
}
