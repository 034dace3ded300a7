#include "engine/graphics/Clips.h"

#include <stdexcept>

#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"

namespace engine {

std::shared_ptr<const std::vector<Clip>> Clips::Find(std::string_view figure) {
  if (const auto known = figures.find(figure); known != figures.end()) return known->second;
  auto clips = std::make_shared<std::vector<Clip>>();
  const std::string file = fmt::format("clips/{}.json", figure);
  try {
    const auto json = ReadAsset(file);
    if (!json) throw std::runtime_error("it is missing");
    *clips = ReadClips(*json);
  } catch (const std::exception& error) {
    LogError("{} cannot be read: {}", file, error.what());
  }
  return figures.emplace(figure, std::move(clips)).first->second;
}

}  // namespace engine
