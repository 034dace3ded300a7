#pragma once

#include <cstdint>

#include "engine/world/ComponentType.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

// Functions that tell what a player can choose now.

bool IsDuringArchitectAction(const ReadableGame& model, int32_t playerId);
bool CanLocalPlayerGetAnyGoodFromRomanCastle(const ReadableGame& model, int32_t playerId);
int32_t HowManyColonistsPlayerHasLeft(const ReadableGame& model, int32_t playerId);
/// Whether it makes sense to offer the player an option of a card that leads to this kind of decision.
bool CanPlayerChooseAction(const ReadableGame& model, int32_t playerId, engine::ComponentType expected);
PersonalityType GetLastPlayedCardPersonality(const ReadableGame& model, int32_t playerId);

}  // namespace game
