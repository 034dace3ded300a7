#pragma once

#include <cstdint>

#include "engine/world/System.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

class NewGameData;
enum class MapName : int32_t;

/// The map and rule variants of the game, and the special rules of the map.
class RulesSystem : public engine::System {
public:
  void SetRulesData(const NewGameData& newGameData);
  RulesDataContainer GetRulesDataContainer() const;
  MapName GetMapName() const;
  const MapRules& GetMapRules() const { return RulesOf(GetMapName()); }

  /// The number of steps that an Architect grants on this map for each colonist of this type on the board.
  int32_t GetMoveMultiplier(ColonistType colonistType) const;
  int32_t GetAdditionalCoinsForPrefectAction() const;

protected:
  void OnCreate() override;

private:
  Entity rulesDataEntity;
};

}  // namespace game
