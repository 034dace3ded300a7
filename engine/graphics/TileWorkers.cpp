/*
 * Paints tiles on background threads. Under one mutex, a place moves from asked to begun, and then
 * with its image to painted, where Take or TakeAll collects it. The same condition variable wakes
 * workers that wait for places and a TakeAll that waits for the last tile.
 */
#include "engine/graphics/TileWorkers.h"

#include <algorithm>

#include "engine/graphics/TileSource.h"
#include "engine/storage/Log.h"

namespace engine {

namespace {

constexpr unsigned MostThreads = 3;

}  // namespace

TileWorkers::TileWorkers(std::shared_ptr<const TileSource> source) : source(std::move(source)) {
  // Leaves processor cores for the game itself.
  const unsigned count = std::clamp(std::thread::hardware_concurrency() / 2, 1u, MostThreads);
  // With 8 hardware threads this starts 3 workers; if the number is unknown, which is reported as
  // 0, it still starts one.
  for (unsigned index = 0; index < count; ++index) {
    threads.emplace_back([this](const std::stop_token& stop) { work(stop); });
  }
}

TileWorkers::~TileWorkers() {
  // All are told to stop before the first is joined, so they finish side by side instead of one
  // after another.
  for (std::jthread& thread : threads) thread.request_stop();
  threads.clear();
}

Image TileWorkers::Paint(const TileSource& source, const TilePlace& place) {
  // Tiles advance by Inside but are Size wide: column 1 begins at 1 * 248 - 4 = 244, so it shares
  // 8 pixels with column 0.
  return source.Paint(place.Level, glm::ivec2(place.Column, place.Row) * Inside - Border, glm::ivec2(Size));
}

void TileWorkers::Ask(std::vector<TilePlace> places) {
  const std::scoped_lock lock(mutex);
  const auto isKnown = [&](const TilePlace& place) {
    return std::ranges::find(begun, place) != begun.end() ||
           std::ranges::find(painted, place, &std::pair<TilePlace, Image>::first) != painted.end();
  };
  std::erase_if(places, isKnown);
  asked = std::move(places);
  news.notify_all();
}

std::vector<std::pair<TilePlace, Image>> TileWorkers::Take() {
  const std::scoped_lock lock(mutex);
  return std::exchange(painted, {});
}

std::vector<std::pair<TilePlace, Image>> TileWorkers::TakeAll() {
  std::unique_lock lock(mutex);
  // An empty `asked` isn't enough, since a worker removes the place before it paints.
  news.wait(lock, [&] { return asked.empty() && begun.empty(); });
  return std::exchange(painted, {});
}

void TileWorkers::work(const std::stop_token& stop) {
  std::unique_lock lock(mutex);
  while (news.wait(lock, stop, [&] { return !asked.empty(); })) {
    const TilePlace place = asked.front();
    asked.erase(asked.begin());
    // Noted before the lock is released, so that Ask doesn't request a tile again while it is
    // being painted.
    begun.push_back(place);
    lock.unlock();
    Image image{glm::ivec2(Size)};
    try {
      image = Paint(*source, place);
    } catch (const std::exception& error) {
      // A tile that can't be painted becomes an empty one, so that it isn't requested again and again.
      LogError("A part of a picture cannot be painted: {}", error.what());
    }
    lock.lock();
    std::erase(begun, place);
    painted.emplace_back(place, std::move(image));
    news.notify_all();
  }
}

}  // namespace engine
