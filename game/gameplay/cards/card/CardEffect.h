#pragma once

#include "game/rules/model/CardTypes.h"

namespace engine {
class Node;
}

namespace game {

constexpr float EffectHeight = 40;

/// What a card does, in two or three signs. Between them stands "/" where the player has the choice.
void AddCardEffect(engine::Node& header, PersonalityType personality);
/// Its signs get smaller where only so much of the card is seen.
void FitCardEffect(const engine::Node& header, float width);

}  // namespace game
