#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct OggVorbis_File;

namespace engine {

/// A piece of music while it plays. The sound card's thread takes it piecemeal; everybody else may ask how far it is.
class Piece {
public:
  /// Throws if the file holds none.
  explicit Piece(std::string file);

  /// Adds what follows to what the sound card plays next. The volume is that of SDL's mixer.
  void MixInto(std::span<std::uint8_t> stream, int volume);

  /// In seconds.
  double Length() const;
  double Position() const;
  bool IsOver() const { return position >= length; }

private:
  struct Close {
    void operator()(OggVorbis_File* reader) const;
  };

  /// Of the decoded music, from the place that is played next.
  std::span<std::uint8_t> ahead();
  void decode();

  std::string file;
  std::unique_ptr<OggVorbis_File, Close> reader;
  /// In frames, as everything here that is not in bytes.
  std::int64_t length = 0;
  std::atomic<std::int64_t> position = 0;
  std::vector<std::uint8_t> decoded;
  std::int64_t decodedFrom = 0;
};

}  // namespace engine
