#pragma once

#include <glm/vec4.hpp>

#include "game/rules/model/CardTypes.h"

namespace engine {
class Node;
}

namespace game {

constexpr float EffectHeight = 40;

/// Parchment in a shade of the personality's badge, so that its cards are known by their heads.
glm::vec4 HeadColorOf(PersonalityType personality);
/// What a card does, in two or three signs. Between them stands "/" where the player has the choice.
void AddCardEffect(engine::Node& header, PersonalityType personality);
/// As high as that, or smaller where only so much of the card is seen.
void FitCardEffect(const engine::Node& header, float width, float height);

}  // namespace game
