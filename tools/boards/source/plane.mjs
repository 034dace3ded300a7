// Small geometry in board units. A point is [x, y], y upwards.

export const add = (a, b) => [a[0] + b[0], a[1] + b[1]];
export const minus = (a, b) => [a[0] - b[0], a[1] - b[1]];
export const times = (a, k) => [a[0] * k, a[1] * k];
export const length = (a) => Math.hypot(a[0], a[1]);
export const distance = (a, b) => Math.hypot(a[0] - b[0], a[1] - b[1]);
export const mix = (a, b, t) => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t];
export const round = (a) => a.map((value) => Math.round(value * 100) / 100 + 0);

export function ringArea(ring) {
  let sum = 0;
  for (let i = 0, j = ring.length - 1; i < ring.length; j = i++) {
    sum += ring[j][0] * ring[i][1] - ring[i][0] * ring[j][1];
  }
  return sum / 2;
}

/** Whether a point lies within rings, by the even-odd rule. */
export function within(rings, [x, y]) {
  let inside = false;
  for (const ring of rings) {
    for (let i = 0, j = ring.length - 1; i < ring.length; j = i++) {
      const [ax, ay] = ring[i];
      const [bx, by] = ring[j];
      if (ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax) inside = !inside;
    }
  }
  return inside;
}

export function distanceToSegment(point, a, b) {
  const along = minus(b, a);
  const square = along[0] ** 2 + along[1] ** 2;
  const [dx, dy] = minus(point, a);
  const t = square ? Math.min(1, Math.max(0, (dx * along[0] + dy * along[1]) / square)) : 0;
  return distance(point, mix(a, b, t));
}

/** Simplifies a polyline by the Douglas-Peucker algorithm. `tolerance` is the greatest distance of a removed point. */
export function simplify(line, tolerance) {
  if (line.length < 3) return line;
  let farthest = 0;
  let most = 0;
  for (let i = 1; i < line.length - 1; ++i) {
    const off = distanceToSegment(line[i], line[0], line.at(-1));
    if (off > most) [farthest, most] = [i, off];
  }
  if (most <= tolerance) return [line[0], line.at(-1)];
  return [
    ...simplify(line.slice(0, farthest + 1), tolerance).slice(0, -1), ...simplify(line.slice(farthest), tolerance)
  ];
}

export function simplifyRing(ring, tolerance) {
  const half = ring.length >> 1;
  return [
    ...simplify(ring.slice(0, half + 1), tolerance).slice(0, -1),
    ...simplify([...ring.slice(half), ring[0]], tolerance).slice(0, -1)
  ];
}

/** Points every `step` along a polyline, both ends included. */
export function resample(line, step) {
  const parts = Math.max(1, Math.round(lineLength(line) / step));
  return Array.from({length: parts + 1}, (_, i) => pointAt(line, i / parts));
}

export const lineLength = (line) => line.slice(1).reduce((sum, point, i) => sum + distance(line[i], point), 0);

/** The point on a polyline after this share of its length, from 0 to 1. */
export function pointAt(line, share) {
  let rest = share * lineLength(line);
  for (let i = 1; i < line.length; ++i) {
    const step = distance(line[i - 1], line[i]);
    if (step >= rest && step > 0) return mix(line[i - 1], line[i], rest / step);
    rest -= step;
  }
  return line.at(-1);
}

/** Whether two polylines cross. */
export function cross(one, other) {
  const side = (a, b, c) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  return one.slice(1).some((b, i) => other.slice(1).some((d, k) => {
    const [a, c] = [one[i], other[k]];
    return side(a, b, c) * side(a, b, d) < 0 && side(c, d, a) * side(c, d, b) < 0;
  }));
}

/**
 * Returns a function that returns random numbers from 0 to 1. The same text always gives the same numbers, so that a
 * board is made alike each time.
 */
export function randomFrom(text) {
  let state = 2166136261;
  for (const letter of text) state = Math.imul(state ^ letter.charCodeAt(0), 16777619);
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9 | 0;
    let bits = Math.imul(state ^ (state >>> 13), 3266489917);
    bits ^= bits >>> 16;
    return (bits >>> 0) / 2 ** 32;
  };
}
