#pragma once

#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/goods/GoodToggle.h"
#include "game/gameplay/goods/trade/TradeParts.h"

/// What the windows are built from in which goods are chosen.
namespace game {

/// Lines and rows below each other, in the middle.
engine::Node& AddContent(GameWindow& window);
/// For toggles of goods, in as many rows as they need.
engine::Node& AddChoices(engine::Node& column);
/// One of so many. They are smaller where they are many.
GoodToggle& AddChoice(engine::Node& choices, size_t count);
/// For keyboard and gamepad.
void ConnectNeighbours(GoodToggle& left, GoodToggle& right);

}  // namespace game
