#pragma once

#include <vector>

#include "game/gameplay/board/colonists/ColonistBase.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The colonists of one kind at one place, in a row: one piece for each player. That of the player at this device is
/// the last one, before the others.
class ColonistHolder : public engine::Element {
public:
  /// The hidden ones of a player are shown elsewhere.
  void Setup(const ReadableGame& model, Entity place, ColonistType type, int32_t hidingPlayer = -1, int32_t hidden = 0);
  /// None without a colonist of his.
  ColonistBase* GetPlayerColonistInHolder(int32_t playerId) const;
  const std::vector<engine::Ref<ColonistBase>>& Colonists() const { return colonists; }

private:
  std::vector<engine::Ref<ColonistBase>> colonists;
};

/// An empty row, as wide as what will stand in it.
ColonistHolder& AddColonistHolder(engine::Node& parent, std::string name);

}  // namespace game
