import {add, distance, minus, times} from './plane.mjs';
import {nameBox} from './room.mjs';
import {onMeridian} from './sizes.mjs';

// Where cities are too close together, the map is stretched together with its coasts, so that each city stays on its
// side of a bay. This is done in many small steps, which can't fold the map.

const steps = 500;
const reach = 3.2;  // the distance at which a push has little effect
const step = 0.12;

const usualWidth = 62;

/**
 * Moves the marks of a gazetteer into the frame, and apart from each other until everything at them has room. `apart`
 * is their least distance; `spaces` has more room for some pairs. The land and the followers are moved with them.
 * Returns the new land.
 */
export function stretch({marks, lines, spaces}, followers, land, [width, height], apart) {
  const joined = new Set(lines.flatMap(({from, to}) => [`${from.name}-${to.name}`, `${to.name}-${from.name}`]));
  const hasCapital = marks.some(({type}) => type === 'Capital');
  const forLanding = ({type}) =>
      (type === 'Capital' ? onMeridian.forCapital : type && !hasCapital ? onMeridian.aboveHouses : 0);
  // Larger boards are seen from farther away, so the things on them need more board units.
  const size = Math.sqrt(width / usualWidth);
  const roomOf = (one, other) => {
    const space = spaces[`${one.name}-${other.name}`] ?? spaces[`${other.name}-${one.name}`] ?? 0;
    const wide = nameBox(one)[2] + nameBox(other)[2] + 0.2;
    const high = onMeridian.apart + (joined.has(`${one.name}-${other.name}`) ? onMeridian.forColonist : 0) +
        Math.max(forLanding(one), forLanding(other));
    return [Math.max(apart * 1.08, size * wide) + space, Math.max(apart, size * high) + space];
  };
  for (let i = 0; i < steps; ++i) {
    const pushes = marks.map((mark) => pushOn(mark, marks, frameOf(mark, width, height), roomOf));
    if (pushes.every(([x, y]) => Math.hypot(x, y) < 0.03)) break;
    const centers = marks.map((mark) => mark.at);
    const move = (point) => add(point, times(flow(point, centers, pushes), step));
    land = land.map((ring) => ring.map(move));
    for (const place of [...marks, ...followers]) place.at = move(place.at);
  }
  return land;
}

/** How far from the middle a place may lie, so that its name stays on the board. */
const frameOf = (mark, width, height) => [width / 2 - Math.max(3, 1.2 + nameBox(mark)[2]), height / 2 - 2.8];

function pushOn(mark, marks, frame, roomOf) {
  let push = [0, 1].map((axis) => {
    const over = Math.abs(mark.at[axis]) - frame[axis];
    return over > 0 ? -Math.sign(mark.at[axis]) * over * 2 : 0;
  });
  for (const other of marks) {
    if (other === mark) continue;
    const away = minus(mark.at, other.at);
    const [wide, high] = roomOf(mark, other);
    // The space around a place has round corners, so that neighbours can slip past each other.
    const part = Math.hypot(...away.map((way, axis) => (way / [wide, high][axis]) ** 2)) ** 0.5;
    if (part < 1) push = add(push, times(away, Math.min(1 / part - 1, 1)));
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
