#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The files that come with the program: the nearest folder "assets" beside the program or above it.
std::filesystem::path AssetsFolder();

/// A whole file of that folder, for example "texts/Rulebook.json". Nothing when there is none.
std::optional<std::string> ReadAsset(std::string_view name);

}  // namespace engine
