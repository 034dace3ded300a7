#pragma once

#include <string>

namespace game {

/// The title that players see, from assets/configuration/MetaData.json. Empty, with a line in the log, without it.
std::string GameTitle();

}  // namespace game
