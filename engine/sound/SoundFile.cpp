/*
 * Turns a name such as "click" into sounds/click.ogg and returns the contents of that asset, or
 * logs the missing path.
 */
#include "engine/sound/SoundFile.h"

#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"

namespace engine {

std::optional<std::string> ReadSound(std::string_view name) {
  const auto file = fmt::format("sounds/{}.ogg", name);
  auto sound = ReadAsset(file);
  if (!sound) LogWarning("There is no sound \"{}\"", file);
  return sound;
}

}  // namespace engine
