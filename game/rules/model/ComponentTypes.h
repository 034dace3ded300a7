#pragma once

#include "engine/world/ComponentType.h"

namespace engine {
class Record;
}

namespace game {

/// Registers all component types of the rules. Call it before the first world and the first thread are created; further
/// calls do nothing.
void RegisterComponentTypes();

/// The id of a component type in saved games, which is the same in every version; -1 if the type isn't one of the
/// rules.
int32_t GetComponentId(engine::ComponentType componentType);
/// The type with this id, or no type.
engine::ComponentType GetComponentType(int32_t componentTypeId);

/// Whether the type is one of the expected components (Expected.h), which determine the kind of an action.
bool IsExpected(engine::ComponentType type);
/// Whether a player may answer with a component of this type.
bool IsComponentAnswer(engine::ComponentType type);
/// Whether a player may answer with a buffer (a list of records) of this type.
bool IsBufferAnswer(engine::ComponentType type);

/// Whether all values of a received record are possible in a game: members of enumerations, and numbers up to
/// LargestNumber.
bool HasKnownValues(const engine::Record& record);

}  // namespace game
