import {crc32, deflateSync} from 'node:zlib';

/** Returns the contents of a PNG file. `bytes` are three for each pixel, in rows from the top. */
export function pngOf(width, height, bytes) {
  const rows = Buffer.alloc((width * 3 + 1) * height);
  for (let y = 0; y < height; ++y) {
    const [row, start] = [y * width * 3, y * (width * 3 + 1)];
    rows[start] = 1;  // each byte is stored as the difference to its left neighbour
    for (let x = 0; x < width * 3; ++x) rows[start + 1 + x] = bytes[row + x] - (x > 2 ? bytes[row + x - 3] : 0);
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head.set([8, 2, 0, 0, 0], 8);
  const chunks = [['IHDR', head], ['IDAT', deflateSync(rows, {level: 9})], ['IEND', Buffer.alloc(0)]];
  return Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'), ...chunks.map(chunk)]);
}

function chunk([name, data]) {
  const content = Buffer.concat([Buffer.from(name), data]);
  const ends = [Buffer.alloc(4), Buffer.alloc(4)];
  ends[0].writeUInt32BE(data.length);
  ends[1].writeUInt32BE(crc32(content) >>> 0);
  return Buffer.concat([ends[0], content, ends[1]]);
}
