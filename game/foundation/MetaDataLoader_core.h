#pragma once

#include <string>

namespace game {

/// The game's title, from assets/configuration/MetaData.json. If the file is missing, that is logged and the title is
/// empty.
std::string GameTitle();

}  // namespace game
