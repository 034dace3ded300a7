#pragma once

#include <string>

#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/goods/GoodToggle.h"

/// What the windows are built from in which goods are chosen.
namespace game {

constexpr glm::vec2 ChoiceSize{112, 116};

/// Below each other, in the middle.
engine::Node& AddContent(GameWindow& window);
/// A text that shrinks where it does not fit.
TextWithIcon& AddLine(engine::Node& column, std::string name, std::string_view key = {});
/// Its children stand in the middle.
engine::Node& AddMiddleRow(engine::Node& column, std::string name, float height);
/// For toggles of goods. They shrink where they are many.
engine::Node& AddChoices(engine::Node& column);
/// For keyboard and gamepad.
void ConnectNeighbours(GoodToggle& left, GoodToggle& right);

}  // namespace game
