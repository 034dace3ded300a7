#pragma once

#include <compare>
#include <condition_variable>
#include <glm/vec2.hpp>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/graphics/Image.h"

namespace engine {

class TileSource;

/// Names a tile: its level of detail, and its column and row from the upper-left corner.
struct TilePlace {
  int Level = 0;
  int Column = 0;
  int Row = 0;

  auto operator<=>(const TilePlace&) const = default;
};

/// Threads that paint tiles in the background.
class TileWorkers {
public:
  /// Width and height of a tile, in pixels. The outermost Border pixels overlap with the neighbours, for mipmaps.
  static constexpr int Size = 256;
  static constexpr int Border = 4;
  static constexpr int Inside = Size - 2 * Border;

  explicit TileWorkers(std::shared_ptr<const TileSource> source);
  /// Waits until the tiles that are being painted are finished.
  ~TileWorkers();

  static Image Paint(const TileSource& source, const TilePlace& place);

  /// Sets the tiles to be painted, the most urgent first. Earlier requests that haven't been begun are dropped.
  void Ask(std::vector<TilePlace> places);
  /// Returns the tiles that were painted since the last call.
  std::vector<std::pair<TilePlace, Image>> Take();
  /// Waits for all requested tiles, and returns them.
  std::vector<std::pair<TilePlace, Image>> TakeAll();

private:
  void work(const std::stop_token& stop);

  std::shared_ptr<const TileSource> source;
  std::mutex mutex;
  std::condition_variable_any news;
  std::vector<TilePlace> asked;
  std::vector<TilePlace> begun;
  std::vector<std::pair<TilePlace, Image>> painted;
  std::vector<std::jthread> threads;
};

}  // namespace engine
