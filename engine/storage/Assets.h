#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// The folder with the files that come with the program: the nearest "assets" beside the program or in a folder above
/// it.
std::filesystem::path AssetsFolder();

/// The contents of a file in the assets folder, for example "texts/Rulebook.json"; nullopt if there is none.
std::optional<std::string> ReadAsset(std::string_view name);

}  // namespace engine
