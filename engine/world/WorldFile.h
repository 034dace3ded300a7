#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/world/World.h"

namespace engine {

/// Thrown for a saved world that can't be loaded. The message says why.
struct WorldFileError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

enum class LoadedHandles {
  Kept,
  /// Gives every entity another index. Tests use it to find code that stores handles where it should store ids.
  Renumbered,
};

/// The bytes of a saved world. Equal worlds give equal bytes, also after saving and loading.
std::string SaveWorld(const World& world);

/// Loads a saved world, without systems. Throws a WorldFileError if the bytes are damaged.
std::unique_ptr<World> LoadWorld(std::string_view bytes, std::string name, LoadedHandles handles = LoadedHandles::Kept);

}  // namespace engine
