import {Delaunay} from 'd3-delaunay';
import clipping from 'polygon-clipping';

import {evenOdd, outlines} from './coast.mjs';
import {add, distance, minus, mix, randomFrom, times, within} from './plane.mjs';

const [farthest, farthestAtSea] = [8, 11];  // land beyond this distance from every city belongs to nobody

/**
 * Shares the land out: every piece goes to the province of the nearest site. A site is {at, province}; one without a
 * province stands for land that belongs to nobody. Returns the outlines of each province.
 */
export function areasOf(provinces, sites, land, [width, height]) {
  const all = [...sites, ...wilderness(sites, land, width, height)];
  const margin = 6;
  const cells = Delaunay.from(all.map((site) => site.at)).voronoi([
    -width / 2 - margin, -height / 2 - margin, width / 2 + margin, height / 2 + margin
  ]);
  const ground = evenOdd(land);
  return provinces.map((province) => {
    const own = all.flatMap((site, i) => (site.province === province ? [cells.cellPolygon(i)] : []));
    return outlines(clipping.intersection(evenOdd(borderOf(own)), ground));
  });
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

/** The rings around cells that belong together: edges that two of them share fall away. */
function borderOf(cells) {
  const edges = new Map();
  for (const cell of cells) {
    for (let i = 1; i < cell.length; ++i) {
      const [from, to] = [cell[i - 1], cell[i]];
      if (!edges.delete(`${to}>${from}`)) edges.set(`${from}>${to}`, [from, to]);
    }
  }
  const next = new Map();
  for (const [from, to] of edges.values()) next.set(String(from), [from, to]);
  const rings = [];
  while (next.size) {
    const ring = [];
    let edge = next.values().next().value;
    while (edge) {
      next.delete(String(edge[0]));
      ring.push(...wind(...edge).slice(0, -1));
      edge = next.get(String(edge[1]));
    }
    rings.push(ring);
  }
  return rings;
}

/** A straight border as it would run in a landscape, the same from both sides. */
function wind(from, to) {
  if (String(from) > String(to)) return wind(to, from).reverse();
  const random = randomFrom(`${from}${to}`);
  const halve = (a, b) => {
    if (distance(a, b) < 0.6) return [a, b];
    const [dx, dy] = times(minus(b, a), (random() - 0.5) * 0.34);
    const middle = add(mix(a, b, 0.4 + random() * 0.2), [-dy, dx]);
    return [...halve(a, middle).slice(0, -1), ...halve(middle, b)];
  };
  return halve(from, to);
}
