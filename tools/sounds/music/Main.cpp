#include <fmt/format.h>

#include <exception>
#include <string_view>

#include "tools/sounds/Recording.h"
#include "tools/sounds/music/Orchestra.h"
#include "tools/sounds/music/Performance.h"
#include "tools/sounds/music/Score.h"

namespace {

constexpr sounds::Room Atrium{2.2, 0.5};

}  // namespace

/// Records the pieces of music, which are stored in the repository. Each version stays in its history, so record only
/// finished pieces.
int main(int count, char** arguments) {
  if (count < 3) {
    fmt::print(stderr,
               "usage: record-music INSTRUMENTS.sf2 FOLDER [PIECE]\n"
               "The instruments are those of the Debian package fluid-soundfont-gm.\n");
    return 2;
  }
  try {
    for (const auto& piece : sounds::Pieces()) {
      if (count > 3 && piece.Name != std::string_view(arguments[3])) continue;
      const auto file = std::filesystem::path(arguments[2]) / fmt::format("{}.ogg", piece.Name);
      sounds::Record(sounds::Play(sounds::Perform(piece), arguments[1]), Atrium, piece.Loudness, file, piece.Silence);
    }
  } catch (const std::exception& error) {
    fmt::print(stderr, "record-music: {}\n", error.what());
    return 1;
  }
}
