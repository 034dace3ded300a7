/*
 * Packs and unpacks texts in memory with zlib. Zip finishes in one call on a buffer sized
 * beforehand, while Unzip lets its buffer grow, because the unpacked size isn't known. Both
 * streams borrow the input instead of copying it.
 */
#include "game/foundation/StringZipper_core.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

namespace game {

namespace {

// The added 16 makes zlib use a gzip header and trailer instead of its own.
constexpr int GzipWindow = MAX_WBITS + 16;

z_stream streamOver(std::string_view input) {
  z_stream stream{};
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
  stream.avail_in = static_cast<uInt>(input.size());
  return stream;
}

}  // namespace

std::string StringZipper_core::Zip(std::string_view text) {
  auto stream = streamOver(text);
  // Uses the fastest level, because online games are packed after each move. It takes a fifth of the usual time, and
  // the result is little larger.
  if (deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
    throw std::runtime_error("a text cannot be compressed");
  }
  // deflateBound gives an upper limit for the packed size, so a single call with Z_FINISH can
  // complete the stream.
  std::string bytes(deflateBound(&stream, static_cast<uLong>(text.size())), '\0');
  stream.next_out = reinterpret_cast<Bytef*>(bytes.data());
  stream.avail_out = static_cast<uInt>(bytes.size());
  deflate(&stream, Z_FINISH);
  bytes.resize(stream.total_out);
  deflateEnd(&stream);
  return bytes;
}

std::string StringZipper_core::Unzip(std::string_view bytes, size_t most) {
  auto stream = streamOver(bytes);
  if (inflateInit2(&stream, GzipWindow) != Z_OK) throw std::runtime_error("a compressed text cannot be read");
  std::string text;
  int result = Z_OK;
  while (result == Z_OK && text.size() < most) {
    const auto size = text.size();
    // Doubles the buffer, but adds at least 64 KiB: 64, 128, 256 KiB and so on, up to `most`.
    text.resize(std::min(most, size + std::max<size_t>(size, 1 << 16)));
    stream.next_out = reinterpret_cast<Bytef*>(text.data() + size);
    stream.avail_out = static_cast<uInt>(text.size() - size);
    result = inflate(&stream, Z_NO_FLUSH);
    text.resize(stream.total_out);
  }
  inflateEnd(&stream);
  // Z_OK here means that `most` was reached before the end. Input that is cut short gives
  // Z_BUF_ERROR once inflate can't progress.
  if (result != Z_STREAM_END) throw std::runtime_error("a compressed text is damaged or too long");
  return text;
}

}  // namespace game
