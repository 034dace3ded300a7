import * as sizes from './sizes.mjs';

// The boxes of the things on a board, as [left, bottom, right, top] in board units.

/**
 * The box of the name and the price below a city, relative to the middle of the city. Only the longest names have
 * smaller letters.
 */
export function nameBox({name, type}) {
  const letters = type === 'Capital' ? 1.25 * name.length : name.length;
  const half = Math.max(Math.min(0.285 * letters, 3.7), 0.245 * name.length) + 0.15;
  return [-half, -2.95, half, -0.9];
}

export const boxAt = ([left, bottom, right, top], [x, y]) => [x + left, y + bottom, x + right, y + top];

/** The box of a province's sign at this spot. */
export function signAt({name, bonusFood, post}, spot) {
  const row = 4.15 + (bonusFood < 0 ? 0 : 1.25) + (post === 'Francincense' ? 1.05 : 0);
  const half = Math.max(row, 0.6 + 0.515 * name.length) / 2;
  return boxAt([-half, -1.2, half, 1.2], spot);
}

/** The area that two boxes share. */
export function overlap(one, other) {
  const wide = Math.min(one[2], other[2]) - Math.max(one[0], other[0]);
  const high = Math.min(one[3], other[3]) - Math.max(one[1], other[1]);
  return wide > 0 && high > 0 ? wide * high : 0;
}
