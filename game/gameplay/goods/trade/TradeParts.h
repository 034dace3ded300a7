#pragma once

#include <string>

#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/GoodType.h"

/// What the windows of the market are built from.
namespace game::trade {

/// In the order of their prices.
constexpr GoodType MarketGoods[] = {GoodType::BRICK, GoodType::FOOD, GoodType::TOOL, GoodType::WINE, GoodType::CLOTH};

/// One line that shrinks where it does not fit.
TextWithIcon& AddLine(engine::Node& column, std::string name);
/// Its children stand in the middle.
engine::Node& AddMiddleRow(engine::Node& column, std::string name, float spacing, float height);

}  // namespace game::trade
