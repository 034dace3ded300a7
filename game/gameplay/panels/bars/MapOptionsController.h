#pragma once

#include "engine/interface/Toggle.h"

namespace game {

/// How the player wants to see the board. The board follows the settings.
class MapOptionsController : public engine::Component {
public:
  engine::Ref<engine::Toggle> StrategicMap, HousesCost;

protected:
  void OnCreated() override;
  void OnEnabled() override;
};

/// On that page of the left panel.
void AddMapOptions(engine::Node& page);

}  // namespace game
