import {flatten} from './curves.mjs';
import {add, cross, distance, lineLength, minus, pointAt, resample, times, within} from './plane.mjs';
import {standingOnLine} from './sight.mjs';
import {bestStand, standsOn} from './stands.mjs';

// Finds the courses of lines, round capes or along coasts, and clear of marks, names and other lines. Each line is laid
// several times, since its best course depends on the others.

const cell = 0.25;
const rounds = 5;
const gap = 1.05;  // between a mark and the end of a line
const bends = [0, 0.5, -0.5, 1, -1, 1.5, -1.5, 2, -2, 2.5, -2.5, 3, -3];
const bendingRounds = 10;
/** The costs of strange terrain: for a road, of the sea, and for a sea route, of land. Roads may only cross straits. */
const dearness = {land: 14, sea: 4.5};
const dearnessOfBends = {land: 4, sea: 3};
const neighbours =
    [[1, 0], [0, 1], [1, 1], [1, -1], [2, 1], [1, 2], [2, -1], [1, -2]].flatMap(([x, y]) => [[x, y], [-x, -y]]);

export class Ground {
  constructor(land, [width, height]) {
    this.columns = Math.round(width / cell) + 1;
    this.rows = Math.round(height / cell) + 1;
    this.corner = [-width / 2, -height / 2];
    this.land = this.field((point) => (within(land, point) ? 1 : 0));
    this.crowd = new Float32Array(this.columns * this.rows);
  }

  field(value) { return Float32Array.from({length: this.columns * this.rows}, (_, i) => value(this.place(i))); }

  place(i) { return add(this.corner, [(i % this.columns) * cell, Math.floor(i / this.columns) * cell]); }

  index([x, y]) {
    const column = Math.min(this.columns - 1, Math.max(0, Math.round((x - this.corner[0]) / cell)));
    const row = Math.min(this.rows - 1, Math.max(0, Math.round((y - this.corner[1]) / cell)));
    return row * this.columns + column;
  }

  /** The distance of a point from the edge of the board, negative beyond it. */
  gapToEdge(point) { return Math.min(...point.map((place, axis) => -this.corner[axis] - Math.abs(place))); }

  /** Raises the cost of the ground around a path, or lowers it again if `sign` is -1. */
  crowdAround(path, sign) {
    for (const [x, y] of resample(path, 0.5)) {
      for (let dx = -2; dx <= 2; dx += cell) {
        for (let dy = -2; dy <= 2; dy += cell) {
          const off = Math.hypot(dx, dy);
          if (off > 2 || Math.abs(x + dx) > -this.corner[0] || Math.abs(y + dy) > -this.corner[1]) continue;
          this.crowd[this.index([x + dx, y + dy])] += sign * (off < 0.6 ? 3 : 0.6 * (2 - off));
        }
      }
    }
  }
}

/** The cost for a line that crosses a point at which something stands. */
function obstructed(point, obstacles, ends) {
  let price = 0;
  for (const {at, radius, berth, box} of obstacles) {
    const own = ends.includes(at);
    const off = distance(point, at);
    if (!own && off < radius + berth) price += off < radius ? 30 : 5 * (radius + berth - off);
    const [dx, dy] = minus(point, at);
    if (dx > box[0] && dx < box[2] && dy > box[1] && dy < box[3]) price += own ? 2 : 9;
  }
  return price;
}

function findPath(ground, line, obstacles) {
  const {columns, rows, land, crowd} = ground;
  const [from, to] = [line.from.at, line.to.at];
  const [start, goal] = [ground.index(from), ground.index(to)];
  const dearTerrain = {land: 0, sea: 1}[line.terrain];
  const known = new Map();
  const price = (i) => {
    if (!known.has(i)) {
      const point = ground.place(i);
      const near = Math.min(distance(point, from), distance(point, to));
      known.set(
          i,
          1 + (land[i] === dearTerrain ? dearness[line.terrain] : 0) + crowd[i] * Math.min(1, near / 3) +
              (ground.gapToEdge(point) < 1 ? 20 : 0) + obstructed(point, obstacles, [from, to]));
    }
    return known.get(i);
  };

  const cost = new Float32Array(columns * rows).fill(Infinity);
  const previous = new Int32Array(columns * rows).fill(-1);
  const queue = new Queue();
  cost[start] = 0;
  queue.push(start, 0);
  while (queue.size) {
    const i = queue.pop();
    if (i === goal) break;
    const [x, y] = [i % columns, Math.floor(i / columns)];
    for (const [dx, dy] of neighbours) {
      if (x + dx < 0 || x + dx >= columns || y + dy < 0 || y + dy >= rows) continue;
      const j = i + dx + dy * columns;
      const reached = cost[i] + Math.hypot(dx, dy) * cell * price(j);
      if (reached >= cost[j] - 1e-6) continue;
      cost[j] = reached;
      previous[j] = i;
      queue.push(j, reached + distance(ground.place(j), to));
    }
  }
  const path = [to];
  for (let i = previous[goal]; i > -1 && i !== start; i = previous[i]) path.push(ground.place(i));
  return [...path, from].reverse();
}

class Queue {
  items = [];
  get size() { return this.items.length; }
  push(value, rank) {
    const {items} = this;
    let i = items.push(null) - 1;
    for (let up; i > 0 && items[(up = (i - 1) >> 1)][1] > rank; i = up) items[i] = items[up];
    items[i] = [value, rank];
  }
  pop() {
    const {items} = this;
    const [top, last] = [items[0], items.pop()];
    if (!items.length) return top[0];
    let i = 0;
    for (let down; (down = 2 * i + 1) < items.length; i = down) {
      if (down + 1 < items.length && items[down + 1][1] < items[down][1]) ++down;
      if (items[down][1] >= last[1]) break;
      items[i] = items[down];
    }
    items[i] = last;
    return top[0];
  }
}

function smooth(path) {
  let line = resample(path, 0.5);
  for (let i = 0; i < 14; ++i) {
    line = line.map(
        (point, k) =>
            (k && k < line.length - 1 ? times(add(add(line[k - 1], line[k + 1]), times(point, 2)), 0.25) : point));
  }
  return line;
}

/** Lays all lines, each {from, to, terrain}, and returns their paths. */
export function layRoutes(lines, ground, obstacles) {
  const paths = lines.map(() => null);
  for (let round = 0; round < rounds; ++round) {
    lines.forEach((line, i) => {
      if (paths[i]) ground.crowdAround(paths[i], -1);
      paths[i] = smooth(findPath(ground, line, obstacles));
      ground.crowdAround(paths[i], 1);
    });
  }
  return paths;
}

/** A path as cubic curves that end short of the marks. */
function curveOf(path) {
  const whole = lineLength(path);
  const [first, last] = [shareAt(path, gap), 1 - shareAt([...path].reverse(), gap)];
  const parts = Math.max(1, Math.round((whole * (last - first)) / 4));
  const at = (share) => pointAt(path, first + (last - first) * share);
  const points = [at(0)];
  const slope = (share) => {
    const [a, b] = [Math.max(0, share - 0.12 / parts), Math.min(1, share + 0.12 / parts)];
    return times(minus(at(b), at(a)), 1 / (b - a) / parts / 3);
  };
  for (let i = 1; i <= parts; ++i) {
    const [a, b] = [(i - 1) / parts, i / parts];
    points.push(add(at(a), slope(a)), minus(at(b), slope(b)), at(b));
  }
  return points;
}

/** The share of a path, from 0 to 1, that lies within this radius around its start. */
function shareAt(path, radius) {
  for (let share = 0; share < 0.5; share += 0.002) {
    if (distance(pointAt(path, share), path[0]) >= radius) return share;
  }
  return 0.4;
}

/** Bends a path to its left by this distance, or to its right if `by` is negative. */
function bend(path, by) {
  const [from, to] = [path[0], path.at(-1)];
  const [x, y] = times(minus(to, from), by / distance(from, to));
  return path.map((point, i) => add(point, times([-y, x], Math.sin((Math.PI * i) / (path.length - 1)))));
}

/** The cost of a way for a line: for strange terrain, the edge of the board, and places that it passes too closely. */
function priceOfWay(way, line, ground, marks) {
  const strange = line.terrain === 'land' ? 0 : 1;
  let price = 0;
  for (const point of way) {
    price += ground.land[ground.index(point)] === strange ? dearnessOfBends[line.terrain] : 0;
    price += Math.max(0, 1 - ground.gapToEdge(point)) * 20;
  }
  for (const mark of marks) {
    if (mark === line.from || mark === line.to) continue;
    price += Math.max(0, 2.3 - Math.min(...way.map((point) => distance(point, mark.at)))) * 25;
  }
  return price;
}

/** A cost for two lines that cross or come too close to each other, except near the ends of the first one. */
function closeness(one, other) {
  let sum = 0;
  for (const point of one.slice(3, -3)) {
    for (const there of other) sum += Math.max(0, 1 - distance(point, there)) * 1.5;
  }
  return sum && cross(one, other) ? sum + 60 : sum;
}

/**
 * Turns paths into curves, each with the place where its colonists stand. Where there is no room for the colonists, the
 * curve is bent to the side with more room.
 */
export function curvesOf(paths, lines, ground, marks, things, size) {
  const choices = paths.map((path, i) => bends.map((by) => {
    const bent = bend(path, by);
    const way = resample(bent, 0.75);
    const stands = lines[i].virtual ? [{piece: standingOnLine(lines[i], pointAt(bent, 0.5)), lack: 0}] :
                                      standsOn(lines[i], bent, things, size);
    return {bent, way, stands, price: Math.abs(by) * 0.3 + priceOfWay(way, lines[i], ground, marks)};
  }));
  const chosen = choices.map(([straight]) => ({...straight, stand: bestStand(straight.stands, [], size).piece}));
  for (let round = 1; round <= bendingRounds; ++round) {
    // In the first rounds, the distance from other lines counts little, so that all lines make room for the one that
    // needs it most.
    const care = Math.min(1, round / 8);
    choices.forEach((ways, i) => {
      const others = chosen.filter((_, k) => k !== i);
      const stands = others.map(({stand}) => stand);
      let best = Infinity;
      for (const choice of ways) {
        const {piece, lack} = bestStand(choice.stands, stands, size);
        let price = choice.price + lack * 8;
        for (const other of others) price += closeness(choice.way, other.way) * care;
        if (price < best) [best, chosen[i]] = [price, {...choice, stand: piece}];
      }
    });
  }
  return chosen.map(({bent, stand}) => {
    const points = curveOf(bent);
    // A curve is a little shorter than its path.
    const nearest = (best, point) => (distance(point, stand.at) < distance(best, stand.at) ? point : best);
    return {points, stand: flatten(points).reduce(nearest)};
  });
}
