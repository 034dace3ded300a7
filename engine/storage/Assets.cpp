/*
 * Climbs from the running executable's folder to find the assets and reads them through a Disk.
 */
#include "engine/storage/Assets.h"

#include "engine/storage/Disk.h"

namespace engine {

std::filesystem::path AssetsFolder() {
  // At the root, which has no relative path, the search ends even without a match.
  auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  while (!std::filesystem::is_directory(folder / "assets") && folder.has_relative_path()) folder = folder.parent_path();
  return folder / "assets";
}

std::optional<std::string> ReadAsset(std::string_view name) {
  return Disk().Read(AssetsFolder() / name);
}

}  // namespace engine
