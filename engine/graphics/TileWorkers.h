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

/// A square of a level of detail, by its column and row from the upper left corner.
struct TilePlace {
  int Level = 0;
  int Column = 0;
  int Row = 0;

  auto operator<=>(const TilePlace&) const = default;
};

/// Paints tiles in the background.
class TileWorkers {
public:
  /// Pixels on a side, of which the outermost ones also belong to the neighbours, for smaller copies on the device.
  static constexpr int Size = 256;
  static constexpr int Border = 4;
  static constexpr int Inside = Size - 2 * Border;

  explicit TileWorkers(std::shared_ptr<const TileSource> source);
  /// Waits for what is being painted.
  ~TileWorkers();

  static Image Paint(const TileSource& source, const TilePlace& place);

  /// What is needed now, the most urgent first. What was asked for before and has not begun is forgotten.
  void Ask(std::vector<TilePlace> places);
  /// Those that were painted since the last call.
  std::vector<std::pair<TilePlace, Image>> Take();
  /// The same, after a wait for all that was asked for.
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
