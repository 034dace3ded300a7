import {pointAt} from './plane.mjs';
import {colonistAt, overlap} from './room.mjs';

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
