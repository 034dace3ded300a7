#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/world/World.h"

namespace engine {

/// Why a saved world was refused.
struct WorldFileError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

enum class LoadedHandles {
  Kept,
  /// Gives every entity another index, which finds code that keeps handles where it should keep ids. For tests.
  Renumbered,
};

/// The bytes of a world: the same for equal worlds, and for a world that was saved and loaded in between.
std::string SaveWorld(const World& world);

/// The world that was saved, without systems. A WorldFileError for bytes that are damaged in any way.
std::unique_ptr<World> LoadWorld(std::string_view bytes, std::string name, LoadedHandles handles = LoadedHandles::Kept);

}  // namespace engine
