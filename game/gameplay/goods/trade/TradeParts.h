#pragma once

#include <string>

#include "game/localization/TextWithIcon_Core.h"

/// Parts of the windows for trade.
namespace game::trade {

constexpr float LineHeight = 32;

/// Adds a text of one line, which gets smaller if it doesn't fit.
TextWithIcon& AddLine(engine::Node& column, std::string name);
/// Adds a row whose children are centred.
engine::Node& AddMiddleRow(engine::Node& column, std::string name, float spacing, float height);

}  // namespace game::trade
