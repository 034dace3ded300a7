#pragma once

#include <vector>

#include "game/gameplay/board/colonists/ColonistBase.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The colonists of one kind at one place, in a row: one piece for each player. The local player's piece comes last, in
/// front of the others.
class ColonistHolder : public engine::Element {
public:
  /// Shows the colonists of one kind at a place. Leaves out `hidden` of the colonists of the player `hidingPlayer`,
  /// because they are shown elsewhere.
  void Setup(const ReadableGame& model, Entity place, ColonistType type, int32_t hidingPlayer = -1, int32_t hidden = 0);
  void ShadeOff(bool shaded);
  /// The piece of a player; null if he has no colonist of this kind here.
  ColonistBase* GetPlayerColonistInHolder(int32_t playerId) const;
  const std::vector<engine::Ref<ColonistBase>>& Colonists() const { return colonists; }

private:
  std::vector<engine::Ref<ColonistBase>> colonists;
  bool isShaded = false;
};

/// Adds an empty row. Its width follows from the pieces in it.
ColonistHolder& AddColonistHolder(engine::Node& parent, std::string name);

}  // namespace game
