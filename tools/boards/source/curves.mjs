import {mix} from './plane.mjs';

/** A line's cubic curves as a fine polyline. */
export function flatten(points) {
  const line = [points[0]];
  for (let i = 0; i + 3 < points.length; i += 3) {
    for (let t = 1; t <= 24; ++t) line.push(cubic(points.slice(i, i + 4), t / 24));
  }
  return line;
}

function cubic([a, b, c, d], t) {
  const [ab, bc, cd] = [mix(a, b, t), mix(b, c, t), mix(c, d, t)];
  return mix(mix(ab, bc, t), mix(bc, cd, t), t);
}
