import {areasOf} from './areas.mjs';
import {crop, landOf, projectionOf} from './coast.mjs';
import {headerBox, placeHeaders} from './headers.mjs';
import {judge} from './judge.mjs';
import {round} from './plane.mjs';
import {curveOf, Ground, layRoutes} from './routes.mjs';
import {stretch} from './stretch.mjs';

const [landBit, seaBit] = [1, 2];

/** How much room a place takes on the board: its mark and the name below. */
const obstacleOf = ({name, at}) => ({at, radius: 1, box: [-0.2 * name.length - 0.2, -1.7, 0.2 * name.length + 0.2, -0.8]});

export function makeBoard(map, gazetteer) {
  const size = gazetteer.size ?? [62, 42];
  const {project, toBoard} = projectionOf(gazetteer.view);
  const provinces = Object.entries(gazetteer.provinces).map(([name, entry]) => ({name, ...entry,
    cities: Object.entries(entry.cities).map(([city, [type, lon, lat]]) => ({name: city, type, at: toBoard([lon, lat])})),
    land: (entry.land ?? []).map((at) => ({at: toBoard(at), province: name})),
    header: entry.header && toBoard(entry.header),
  }));
  const seaStarts = Object.entries(gazetteer.seaStarts ?? {}).map(([name, at]) => ({name, at: toBoard(at)}));
  const posts = Object.entries(gazetteer.posts ?? {}).map(([name, [type, ...at]]) => ({name, type, at: toBoard(at)}));
  const marks = [...provinces.flatMap((province) => province.cities), ...seaStarts, ...posts];
  const hints = provinces.flatMap((province) => province.land);

  const headers = provinces.filter(({header}) => header).map((province) => ({province, at: province.header}));
  const bent = stretch(marks, [...hints, ...headers], landOf({project}, size), size, gazetteer.apart ?? 5.4);
  for (const {province, at} of headers) province.header = at;
  const land = crop(bent, size);

  const lines = linesOf(gazetteer, new Map(marks.map((mark) => [mark.name, mark])));
  const sites = provinces.flatMap(({name, cities}) => cities.map(({at}) => ({at, province: name}))).concat(hints);
  areasOf(provinces.map(({name}) => name), sites, land, size).forEach((area, i) => { provinces[i].area = area; });

  const obstacles = marks.map(obstacleOf);
  placeHeaders(provinces, obstacles, layRoutes(lines, new Ground(land, size), obstacles), size);
  obstacles.push(...provinces.map(({name, header}) => ({at: header, radius: 1, box: headerBox(name)})));
  const paths = layRoutes(lines, new Ground(land, size), obstacles);
  lines.forEach((line, i) => { line.points = curveOf(paths[i]).map(round); });

  const board = {
    map, size, offset: [0, 0], halves: gazetteer.halves ?? 1,
    bonusCoins: gazetteer.bonusCoins ? round(toBoard(gazetteer.bonusCoins)) : null,
    coast: land.map((ring) => ring.map(round)),
    provinces: provinces.map((province) => provinceOf(province, lines)),
    seaStarts: seaStarts.map(({name, at}) => ({name, at: round(at), lines: adjacent(name, provinces, lines)})),
    posts: posts.map(({name, type, at}) => ({name, type, at: round(at)})),
    starts: Object.entries(gazetteer.starts).map(([at, type]) => ({at, type})),
  };
  return {board, complaints: judge(board)};
}

/** Reads "ROMA-NOVARIA NOVARIA-AQVILEIA": names with _ for their spaces. */
function linesOf({lines}, marks) {
  return Object.entries(lines).flatMap(([terrain, text]) => text.trim().split(/\s+/).map((pair) => {
    const [from, to] = pair.split('-').map((name) => marks.get(name.replaceAll('_', ' ')) ?? fail(`${pair}: no ${name}`));
    return {start: from.name, end: to.name, from: from.at, to: to.at, terrain};
  }));
}

function provinceOf({name, cities, header, area, color, post, bonusFood, freeChoice}, lines) {
  const middle = cities.reduce(([x, y], {at}) => [x + at[0] / cities.length, y + at[1] / cities.length], [0, 0]);
  return {
    name, at: round(middle), header: round(header), area: area.map((ring) => ring.map(round)),
    colors: [color, darker(color)], post: post ?? 'NoType', bonusFood: bonusFood ?? -1, freeChoice: freeChoice ?? false,
    cities: cities.map((city) => ({name: city.name, at: round(city.at), type: city.type,
      holder: holderOf(city, lines), harbor: city.harbor ?? false, castle: city.castle ?? false})),
    lines: lines.filter((line) => cities.some((city) => city.name === line.start)).map(lineOf),
  };
}

function holderOf({name, castle}, lines) {
  if (castle) return 0;
  return lines.filter(({start, end}) => start === name || end === name)
      .reduce((bits, {terrain}) => bits | (terrain === 'land' ? landBit : seaBit), 0);
}

function lineOf({start, end, terrain, points}) {
  return {start, end, kind: terrain === 'land' ? 'land' : 'sea', virtual: false, multiple: false, passOver: false,
    distance: 1, draw: {land: 'Land', sea: 'Sea', river: 'River'}[terrain], points};
}

function adjacent(name, provinces, lines) {
  return [];
}

const darker = (color) => `#${[1, 3, 5].map((i) => Math.round(parseInt(color.slice(i, i + 2), 16) * 0.62)
    .toString(16).padStart(2, '0')).join('')}`;

function fail(message) {
  throw new Error(message);
}
