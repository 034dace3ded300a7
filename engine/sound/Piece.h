#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct OggVorbis_File;

namespace engine {

/// A playing piece of music. The audio thread calls MixInto; other threads may call the rest.
class Piece {
public:
  /// Takes the contents of an Ogg Vorbis file. Throws if `file` isn't valid.
  explicit Piece(std::string file);

  /// Mixes the next part of the piece into the stream. The volume is in the units of SDL's mixer, from 0 to 128.
  void MixInto(std::span<std::uint8_t> stream, int volume);

  /// The length and the present position, in seconds.
  double Length() const;
  double Position() const;
  bool IsOver() const { return position >= length; }

private:
  struct Close {
    void operator()(OggVorbis_File* reader) const;
  };

  /// The decoded bytes from the present position on.
  std::span<std::uint8_t> decodedAhead();
  void decode();

  std::string file;
  std::unique_ptr<OggVorbis_File, Close> reader;
  /// The length of the piece in audio frames. The positions below have the same unit.
  std::int64_t length = 0;
  std::atomic<std::int64_t> position = 0;
  std::vector<std::uint8_t> decoded;
  std::int64_t decodedFrom = 0;
};

}  // namespace engine
