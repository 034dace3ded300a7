#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "game/windows/look/PlayerTint.h"

namespace game {

class ReadableGame;

bool IsTeamPlay(const ReadableGame& model);
glm::vec4 TintOf(const ReadableGame& model, PlayerColor color);
glm::vec4 TintOf(const ReadableGame& model, int32_t playerId);

/// The rich-text tag for a small picture in the player's colour. `figure` is a house, a colonist or the player's sign.
std::string FigureInText(std::string_view figure, PlayerColor color, bool isTeamPlay);

}  // namespace game
