import {Delaunay} from 'd3-delaunay';
import clipping from 'polygon-clipping';

import {evenOdd, outlines} from './coast.mjs';
import {add, distance, minus, mix, randomFrom, resample, ringArea, round, times, within} from './plane.mjs';

const [farthest, farthestAtSea] = [8, 11];  // land beyond this distance from every city belongs to nobody
/** The distance from a sign at which the land keeps its owner. */
const besideSign = 1.4;
const island = 30;  // land up to this area belongs to one province as a whole

/**
 * Divides the land among the provinces. Each piece belongs to the province of the nearest site. A small island belongs
 * as a whole to the province that is nearest to most of its coast. A site is {at, province}; one without a province
 * stands for land that belongs to nobody. Returns the outlines of each province.
 */
export function areasOf(provinces, sites, land, [width, height], signs = []) {
  const places = [...sites, ...wilderness(sites, land, width, height)];
  const all = [...places, ...sitesOfSigns(signs, places, land)];
  const margin = 6;
  const cells = Delaunay.from(all.map((site) => site.at)).voronoi([
    -width / 2 - margin, -height / 2 - margin, width / 2 + margin, height / 2 + margin
  ]);
  const ground = evenOdd(land);
  const owners = ground.map((piece) => ownerOfIsland(piece, all));
  const shared = ground.filter((_, i) => owners[i] === undefined);
  return provinces.map((province) => {
    const own = all.flatMap((site, i) => (site.province === province ? [cells.cellPolygon(i).map(round)] : []));
    const islands = ground.filter((_, i) => owners[i] === province);
    return outlines([...clipping.intersection(evenOdd(borderOf(own)), shared), ...islands]);
  });
}

/**
 * Sites that give all land below a sign to its province, if a part of it belongs to that province already. Around the
 * sign, the land keeps its owners.
 */
function sitesOfSigns(signs, sites, land) {
  const ownerAt = (at) => nearest(sites, at).province;
  const isBelowSign = ([x, y]) =>
      signs.some(({box: [left, bottom, right, top]}) => x > left && x < right && y > bottom && y < top);
  return signs.flatMap(({province, box}) => {
    const below = edgeOf(box, 0).filter((at) => within(land, at));
    if (!below.some((at) => ownerAt(at) === province)) return [];
    const beside = edgeOf(box, besideSign).filter((at) => within(land, at) && !isBelowSign(at));
    return [...below.map((at) => ({at, province})), ...beside.map((at) => ({at, province: ownerAt(at)}))];
  });
}

/** Points on the edge of a box that is larger than this one by `more` on each side. */
function edgeOf([left, bottom, right, top], more) {
  const [low, high] = [[left - more, bottom - more], [right + more, top + more]];
  return resample([low, [high[0], low[1]], high, [low[0], high[1]], low], 0.8).slice(1);
}

function nearest(sites, at) {
  const off = sites.map((site) => distance(site.at, at));
  return sites[off.indexOf(Math.min(...off))];
}

/** The province that a piece of land belongs to as a whole, null for nobody; undefined where provinces share it. */
function ownerOfIsland([coast], sites) {
  if (Math.abs(ringArea(coast)) > island) return undefined;
  const held = new Set(sites.filter(({at}) => within([coast], at)).map(({province}) => province));
  if (held.size > 1) return undefined;
  const votes = new Map();
  for (const point of coast) {
    const owner = nearest(sites, point).province ?? null;
    votes.set(owner, (votes.get(owner) ?? 0) + 1);
  }
  return [...votes].sort(([, a], [, b]) => b - a)[0][0];
}

function wilderness(sites, land, width, height) {
  const spots = [];
  for (let x = -width / 2; x <= width / 2; x += 3) {
    for (let y = -height / 2; y <= height / 2; y += 3) {
      const off = Math.min(...sites.map((site) => distance(site.at, [x, y])));
      if (off > (within(land, [x, y]) ? farthest : farthestAtSea)) spots.push({at: [x, y]});
    }
  }
  return spots;
}

/** The outlines of the area that some cells form together. Edges between two of these cells are left out. */
function borderOf(cells) {
  const edges = new Map();
  for (const cell of cells) {
    for (let i = 1; i < cell.length; ++i) {
      const [from, to] = [cell[i - 1], cell[i]];
      if (String(from) === String(to)) continue;
      if (!edges.delete(`${to}>${from}`)) edges.set(`${from}>${to}`, [from, to]);
    }
  }
  const next = new Map();
  for (const [from, to] of edges.values()) next.set(String(from), [...next.get(String(from)) ?? [], [from, to]]);
  const takeFrom = (start) => {
    const [edge, ...others] = next.get(start) ?? [];
    if (others.length) {
      next.set(start, others);
    } else {
      next.delete(start);
    }
    return edge;
  };
  const rings = [];
  while (next.size) {
    const ring = [];
    let edge = takeFrom(next.keys().next().value);
    while (edge) {
      ring.push(...wind(...edge).slice(0, -1));
      edge = takeFrom(String(edge[1]));
    }
    rings.push(ring);
  }
  return rings;
}

/** Makes a straight border winding, as in a landscape. Both neighbours get the same border. */
function wind(from, to) {
  if (String(from) > String(to)) return wind(to, from).reverse();
  const random = randomFrom(`${from}${to}`);
  const halve = (a, b) => {
    if (distance(a, b) < 0.6) return [a, b];
    const [dx, dy] = times(minus(b, a), (random() - 0.5) * 0.26);
    const middle = add(mix(a, b, 0.4 + random() * 0.2), [-dy, dx]);
    return [...halve(a, middle).slice(0, -1), ...halve(middle, b)];
  };
  return halve(from, to);
}
