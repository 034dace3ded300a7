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

/// The map and the rule variants of this game, and what follows from the map alone.
class RulesSystem : public engine::System {
public:
  void SetRulesData(const NewGameData& newGameData);
  RulesDataContainer GetRulesDataContainer() const;
  MapName GetMapName() const;
  const MapRules& GetMapRules() const { return RulesOf(GetMapName()); }

  /// How much further a colonist moves on this map.
  int32_t GetMoveMultiplier(ColonistType colonistType) const;
  int32_t GetAdditionalCoinsForPrefectAction() const;

protected:
  void OnCreate() override;

private:
  Entity rulesDataEntity;
};

}  // namespace game
