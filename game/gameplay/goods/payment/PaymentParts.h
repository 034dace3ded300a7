#pragma once

#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/goods/GoodToggle.h"
#include "game/gameplay/goods/trade/TradeParts.h"

/// What the windows are built from in which goods are chosen.
namespace game {

constexpr glm::vec2 ChoiceSize{112, 116};

/// Lines and rows below each other, in the middle.
engine::Node& AddContent(GameWindow& window);
/// For toggles of goods. They shrink where they are many.
engine::Node& AddChoices(engine::Node& column);
/// For keyboard and gamepad.
void ConnectNeighbours(GoodToggle& left, GoodToggle& right);

}  // namespace game
