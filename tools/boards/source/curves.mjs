import {lineLength, mix, pointAt} from './plane.mjs';

const spacing = 0.5;  // of the points at which colonists may stand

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

/** Where a colonist stands on a line: its middle, or two thirds on where several may stand. */
export function standingPoint({points, multiple}) {
  const line = flatten(points);
  const samples = Math.floor(lineLength(line) / spacing) + 1;
  const index = multiple ? Math.round((samples * 2) / 3) : samples >> 1;
  return pointAt(line, Math.min(1, (index * spacing) / lineLength(line)));
}
