// How large the things on a board are, as they stand upright before the camera. If they change in the game, they must
// be changed here, too. A box is [left, bottom, right, top], from the middle of the place at which the thing stands.

/** The round mark of a city. */
export const disc = [-1.15, -1.15, 1.15, 1.15];
export const houses = [-1.9, 1, 1.9, 2.3];
export const price = [-2.2, -3.1, 2.2, -1.9];
/** The bottom and the top of the name of a place. Its width depends on the name. */
export const name = [-1.9, -1.15];
/** The colonists that wait above a capital, and the ships that wait below its name. */
export const capital = [[-2.9, 1, 2.9, 3.1], [-2.9, -4, 2.9, -2]];
/** The colonists and ships that wait in each city of a board without a capital. */
export const waiting = [[-0.95, 2.3, 0.95, 4.1], [-0.95, -5, 0.95, -3.1]];
export const atSea = [-1.7, -3.1, 1.7, 1.3];
export const bonusCoins = [-2, -1, 2, 1];
/** The number on a line. */
export const steps = [-0.7, -0.7, 0.7, 0.7];
export const colonist = [-0.95, -0.95, 0.95, 1.2];
/** Two ships side by side, on a line that can hold several. */
export const twoShips = [-2, -0.95, 2, 1.2];

/** The width of the frame around a board. */
export const frame = 0.4;

/**
 * The least distance between a city and another one above it: `apart`, for the name and the price of the upper one and
 * the houses of the lower one. More is added for the colonist on a line that joins them, for the colonists at a
 * capital, and, on a board without a capital, for those above the houses of each city.
 */
export const onMeridian = {
  apart: 7.2,
  forColonist: 2,
  forCapital: 1.2,
  aboveHouses: 2.6
};
