import {flatten} from './curves.mjs';
import {distance, pointAt} from './plane.mjs';
import {boxAt, overlap} from './room.mjs';
import {coveredBy, standingOnLine} from './sight.mjs';
import {frame} from './sizes.mjs';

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

/**
 * The possible places for the colonists of a line on its path, each with a cost `lack` for the room that is missing
 * there.
 */
export function standsOn(line, path, things, size) {
  return shares.map((share) => {
    const piece = standingOnLine(line, pointAt(path, share));
    return {piece, lack: Math.abs(share - 0.5) + offTheBoard * outside(piece, size) + lackBeside(piece, things, size)};
  });
}

/** The best of these places beside the colonists on other lines. */
export function bestStand(stands, others, size) {
  let best = {lack: Infinity};
  for (const {piece, lack: alone} of stands) {
    if (alone >= best.lack) continue;
    const lack = alone + lackBeside(piece, others, size);
    if (lack < best.lack) best = {piece, lack};
  }
  return best;
}

/** Finds the best places for the colonists on all lines. The lines aren't changed. */
export function settle(lines, things, size) {
  const paths = new Map(lines.map((line) => [line, flatten(line.points)]));
  const stands = new Map(lines.map((line) => {
    const others = lines.filter((other) => other !== line).map((other) => paths.get(other));
    const places = standsOn(line, paths.get(line), things, size);
    return [line, places.map(({piece, lack}) => ({piece, lack: lack + doubtAt(piece.at, others)}))];
  }));
  for (let round = 0; round < rounds; ++round) {
    for (const line of lines) {
      const others = lines.filter((other) => other !== line).map((other) => standingOnLine(other, other.stand));
      line.stand = bestStand(stands.get(line), others, size).piece.at;
    }
  }
}

/** The cost of a place that is too close to another line. */
function doubtAt(spot, others) {
  const gap = Math.min(...others.flat().map((point) => distance(point, spot)));
  return nearAnotherLine * Math.max(0, ofHisOwn - gap);
}

function lackBeside(piece, things, size) {
  let lack = 0;
  for (const thing of things) {
    const {at, isSign} = thing;
    if (Math.abs(at[0] - piece.at[0]) > farAway || Math.abs(at[1] - piece.at[1]) > farAway) continue;
    if (distance(at, piece.at) < apart) lack += tooNear;
    const hidden = coveredBy(thing, piece, size);
    lack += isSign && hidden ? behindSign + overSign * hidden : hidden;
  }
  return lack;
}

/** How much of a colonist stands on the frame of the board or beyond it. */
function outside({at, box}, [width, height]) {
  const [left, bottom, right, top] = boxAt(box, at);
  const inside = [frame - width / 2, frame - height / 2, width / 2 - frame, height / 2 - frame];
  return (right - left) * (top - bottom) - overlap([left, bottom, right, top], inside);
}
