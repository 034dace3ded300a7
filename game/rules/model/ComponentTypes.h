#pragma once

#include "engine/world/ComponentType.h"

namespace engine {
class Record;
}

namespace game {

/// Registers every component type of the rules. A program calls it before its first world and its first thread; more
/// calls change nothing.
void RegisterComponentTypes();

/// The id by which saved games name a component type, the same in every version of the game; -1 for a foreign type.
int32_t GetComponentId(engine::ComponentType componentType);
/// The type with this id, or no type.
engine::ComponentType GetComponentType(int32_t componentTypeId);

/// Whether the type says what kind of action an action is.
bool IsExpected(engine::ComponentType type);
/// Whether a player may answer with a component of this type.
bool IsComponentAnswer(engine::ComponentType type);
/// Whether a player may answer with a buffer of this type.
bool IsBufferAnswer(engine::ComponentType type);

/// Whether a component or element holds only what a game can hold: members of enumerations, and numbers that could be
/// counted up to.
bool HasKnownValues(const engine::Record& record);

}  // namespace game
