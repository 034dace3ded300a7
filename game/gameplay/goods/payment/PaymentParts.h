#pragma once

#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/goods/GoodToggle.h"
#include "game/gameplay/goods/trade/TradeParts.h"

/// Parts of the windows in which the player chooses goods.
namespace game {

/// Adds a column in the middle of a window, which adjusts its height to the column.
engine::Node& AddContent(GameWindow& window);
/// Adds an area for toggles of goods, in as many rows as necessary.
engine::Node& AddChoices(engine::Node& column);
/// Adds one of `count` toggles. They are smaller if there are many.
GoodToggle& AddChoice(engine::Node& choices, size_t count);
/// Lets keyboard and gamepad move the selection between two toggles that are side by side.
void ConnectNeighbours(GoodToggle& left, GoodToggle& right);

}  // namespace game
