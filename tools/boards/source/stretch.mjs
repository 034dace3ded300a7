import {nameBox} from './headers.mjs';
import {add, distance, minus, times} from './plane.mjs';

// Where cities lie too close together, the map itself is stretched, coasts and all: a place stays on its side of every
// bay. Many small smooth steps can't fold the map.

const steps = 500;
const reach = 3.2;  // how far a push is felt
const step = 0.12;

/**
 * Moves places at least `apart` from each other and into the frame, and returns the land moved with them. Followers go
 * where the land goes.
 */
export function stretch(places, followers, land, [width, height], apart) {
  for (let i = 0; i < steps; ++i) {
    const pushes = places.map((place) => pushOn(place, places, frameOf(place, width, height), apart));
    if (pushes.every(([x, y]) => Math.hypot(x, y) < 0.03)) break;
    const centers = places.map((place) => place.at);
    const move = (point) => add(point, times(flow(point, centers, pushes), step));
    land = land.map((ring) => ring.map(move));
    for (const place of [...places, ...followers]) place.at = move(place.at);
  }
  return land;
}

/** How far from the middle a place may lie, so that its name stays on the board. */
const frameOf = ({name}, width, height) => [width / 2 - Math.max(3, 1.2 + nameBox(name)[2]), height / 2 - 2.4];

function pushOn(place, places, frame, apart) {
  let push = [0, 1].map((axis) => {
    const over = Math.abs(place.at[axis]) - frame[axis];
    return over > 0 ? -Math.sign(place.at[axis]) * over * 2 : 0;
  });
  for (const other of places) {
    if (other === place) continue;
    const away = minus(place.at, other.at);
    // Names stand below the marks: neighbours on one height need more room than those on one meridian.
    const gap = Math.hypot(away[0] / 1.08, away[1]);
    if (gap < apart) push = add(push, times(away, (apart - gap) / (distance(place.at, other.at) || 1)));
  }
  return push;
}

function flow(point, centers, pushes) {
  let total = 0;
  let sum = [0, 0];
  centers.forEach((center, i) => {
    const square = (point[0] - center[0]) ** 2 + (point[1] - center[1]) ** 2;
    if (square > 9 * reach * reach) return;
    const weight = Math.exp(-square / (reach * reach));
    total += weight;
    sum = add(sum, times(pushes[i], weight));
  });
  return times(sum, 1 / Math.max(1, total));
}
