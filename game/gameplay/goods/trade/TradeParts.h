#pragma once

#include <string>

#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/GoodType.h"

/// Parts of the windows for trade.
namespace game::trade {

/// The goods that can be traded, in the order of their prices.
constexpr GoodType MarketGoods[] = {GoodType::BRICK, GoodType::FOOD, GoodType::TOOL, GoodType::WINE, GoodType::CLOTH};

/// Adds a text of one line, which gets smaller if it doesn't fit.
TextWithIcon& AddLine(engine::Node& column, std::string name);
/// Adds a row whose children are centred.
engine::Node& AddMiddleRow(engine::Node& column, std::string name, float spacing, float height);

}  // namespace game::trade
