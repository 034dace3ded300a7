#pragma once

#include "engine/world/ComponentType.h"

namespace game {

/// Registers every component type of the rules. A program calls it before its first world and its first thread; more
/// calls change nothing.
void RegisterComponentTypes();

/// The id by which saved games name a component type, the same in every version of the game; -1 for a foreign type.
int32_t GetComponentId(engine::ComponentType componentType);
/// The type with this id, or no type.
engine::ComponentType GetComponentType(int32_t componentTypeId);

/// Whether a player may answer with a component of this type.
bool IsComponentAnswer(engine::ComponentType type);
/// Whether a player may answer with a buffer of this type.
bool IsBufferAnswer(engine::ComponentType type);

}  // namespace game
