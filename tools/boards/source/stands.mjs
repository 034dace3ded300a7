import {flatten} from './curves.mjs';
import {distance, pointAt} from './plane.mjs';
import {boxAt, overlap} from './room.mjs';
import {coveredBy} from './sight.mjs';
import {colonist, frame} from './sizes.mjs';

// The costs of a bad place for a colonist. A hidden square unit of the board costs 1.
const behindSign = 30;
const overSign = 20;
const offTheBoard = 10;
const tooNear = 30;
const nearAnotherLine = 1;

/** The least distance between a colonist and the middle of anything else. */
const apart = 1.85;
/** Things at a greater distance than this never touch a colonist. */
const farAway = 9;
/** The least distance of a colonist from another line, so that he doesn't seem to stand on that one. */
const ofHisOwn = 1.3;
const rounds = 4;

const shares = Array.from({length: 31}, (_, i) => 0.2 + i * 0.02);

/** The possible places for a colonist on a path, each with a cost `lack` for the room that is missing there. */
export function standsOn(path, things, size) {
  return shares.map((share) => {
    const spot = pointAt(path, share);
    return {spot, lack: Math.abs(share - 0.5) + offTheBoard * outside(spot, size) + lackBeside(spot, things, size)};
  });
}

/** The best of these places if other colonists stand at `others`. */
export function bestStand(stands, others, size) {
  const pieces = others.map((at) => ({at, box: colonist}));
  let best = {lack: Infinity};
  for (const {spot, lack: alone} of stands) {
    if (alone >= best.lack) continue;
    const lack = alone + lackBeside(spot, pieces, size);
    if (lack < best.lack) best = {spot, lack};
  }
  return best;
}

/** Finds the best places for the colonists on all lines. The lines aren't changed. */
export function settle(lines, things, size) {
  const paths = new Map(lines.map((line) => [line, flatten(line.points)]));
  const stands = new Map(lines.map((line) => {
    const others = lines.filter((other) => other !== line).map((other) => paths.get(other));
    const spots = standsOn(paths.get(line), things, size);
    return [line, spots.map(({spot, lack}) => ({spot, lack: lack + doubtAt(spot, others)}))];
  }));
  for (let round = 0; round < rounds; ++round) {
    for (const line of lines) {
      const others = lines.filter((other) => other !== line).map(({stand}) => stand);
      line.stand = bestStand(stands.get(line), others, size).spot;
    }
  }
}

/** The cost of a place that is too close to another line. */
function doubtAt(spot, others) {
  const gap = Math.min(...others.flat().map((point) => distance(point, spot)));
  return nearAnotherLine * Math.max(0, ofHisOwn - gap);
}

function lackBeside(spot, things, size) {
  let lack = 0;
  for (const thing of things) {
    const {at, isSign} = thing;
    if (Math.abs(at[0] - spot[0]) > farAway || Math.abs(at[1] - spot[1]) > farAway) continue;
    if (distance(at, spot) < apart) lack += tooNear;
    const hidden = coveredBy(thing, spot, size);
    lack += isSign && hidden ? behindSign + overSign * hidden : hidden;
  }
  return lack;
}

/** How much of a colonist stands on the frame of the board or beyond it. */
function outside(spot, [width, height]) {
  const [left, bottom, right, top] = boxAt(colonist, spot);
  const inside = [frame - width / 2, frame - height / 2, width / 2 - frame, height / 2 - frame];
  return (right - left) * (top - bottom) - overlap([left, bottom, right, top], inside);
}
