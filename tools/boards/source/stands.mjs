import {flatten} from './curves.mjs';
import {pointAt} from './plane.mjs';
import {colonistAt, overlap} from './room.mjs';
import {coveredBy} from './sight.mjs';

// What is bad about standing behind a sign, against room that is lacking.
const touching = 30;
const over = 20;

const shares = Array.from({length: 12}, (_, i) => 0.225 + i * 0.05);

/** The places for a colonist near the middle of a path, with the room that each of them lacks. */
export function standsOn(path, things) {
  return shares.map((share) => {
    const spot = pointAt(path, share);
    const own = colonistAt(spot);
    return {spot, lack: Math.abs(share - 0.5) + things.reduce((sum, {box}) => sum + overlap(own, box), 0)};
  });
}

/** The best of these places beside those of others. */
export function bestStand(stands, others) {
  let best = {lack: Infinity};
  for (const {spot, lack: alone} of stands) {
    const own = colonistAt(spot);
    let lack = alone;
    for (const other of others) {
      if (lack >= best.lack) break;
      lack += overlap(own, colonistAt(other));
    }
    if (lack < best.lack) best = {spot, lack};
  }
  return best;
}

/** Who would be covered by a sign stands elsewhere on his line, where he hides as little as possible. */
export function leaveSigns(lines, signs, things, size) {
  const covered = (spot) => Math.max(...signs.map((sign) => coveredBy(sign, spot, size)));
  for (const line of lines) {
    if (covered(line.stand) === 0) continue;
    const others = lines.filter((other) => other !== line).map(({stand}) => stand);
    const stands = standsOn(flatten(line.points), things).map(({spot, lack}) => {
      const hidden = covered(spot);
      return {spot, lack: lack + (hidden && touching + over * hidden)};
    });
    line.stand = bestStand(stands, others).spot;
  }
}
