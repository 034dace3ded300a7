// How large the things on a board are. Whoever changes them in the game changes them here. A box is [left, bottom,
// right, top], from the middle of the place at which it stands: `hides` is as much of the board as it hides under a
// tilted camera that sees it from afar, `drawn` is the thing itself.

/** The round mark of a city. */
export const disc = {drawn: [-1.15, -1.15, 1.15, 1.15]};
export const houses = {hides: [-1.8, -1.4, 1.8, 2.6], drawn: [-1.9, 1, 1.9, 2.3]};
export const price = {hides: [-1.6, -3.8, 1.6, -2.3], drawn: [-1.8, -2.85, 1.8, -1.9]};
/** Upwards and downwards, the name of a place is as high as these say; sideways as long as it is. */
export const name = {hides: [-2.35, -1.3], drawn: [-1.9, -1.15]};
/** Colonists wait above a capital, ships below its name. */
export const capital = {
  hides: [[-2.5, -1.4, 2.5, 3.6], [-2.5, -4.6, 2.5, -2.3]],
  drawn: [[-2.2, 1, 2.2, 3.1], [-2.2, -4, 2.2, -2]],
};
/** Without a capital, they wait in every city. */
export const waiting = {
  hides: [[-0.95, 2.4, 0.95, 4.8], [-0.95, -5.6, 0.95, -3.2]],
  drawn: [[-0.95, 2.3, 0.95, 4.1], [-0.95, -4.8, 0.95, -2.9]],
};
export const atSea = {hides: [-2, -3.6, 2, 1.5], drawn: [-1.7, -3.1, 1.7, 1.3]};
export const bonusCoins = {hides: [-2, -1, 2, 1], drawn: [-2, -1, 2, 1]};
/** The number on a line. */
export const steps = {drawn: [-0.7, -0.7, 0.7, 0.7]};
export const colonist = {hides: [-1, -1.3, 1, 1.3], drawn: [-0.95, -0.95, 0.95, 1.2]};
/** Wooden ones are taller. */
export const woodenColonist = {hides: [-1, -1.3, 1, 2.3]};

/**
 * What neighbours on one meridian keep between them: the name and the price of the upper one, and the houses of the
 * lower one. On the line that joins them stands a colonist, and more of them at a capital. Without a capital they land
 * in every city, above its houses.
 */
export const onMeridian = {apart: 5.4, forColonist: 2, forCapital: 1.2, aboveHouses: 2.6};
