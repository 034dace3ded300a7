#pragma once

#include <cstdint>

#include "engine/world/ComponentType.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

// What a player can choose now.

bool IsDuringArchitectAction(const ReadableGame& model, int32_t playerId);
bool CanLocalPlayerGetAnyGoodFromRomanCastle(const ReadableGame& model, int32_t playerId);
int32_t HowManyColonistsPlayerHasLeft(const ReadableGame& model, int32_t playerId);
/// Whether an option that leads to this has anything to do.
bool CanPlayerChooseAction(const ReadableGame& model, int32_t playerId, engine::ComponentType expected);
bool CanPlayAnyForumTile(const ReadableGame& model, int32_t playerId);
PersonalityType GetLastPlayedCardPersonality(const ReadableGame& model, int32_t playerId);

}  // namespace game
