#pragma once

#include "engine/interface/Toggle.h"

namespace game {

/// Options that decide how the board is shown. They are stored in the user's settings.
class MapOptionsController : public engine::Component {
public:
  engine::Ref<engine::Toggle> StrategicMap, HousesCost;

protected:
  void OnCreated() override;
  void OnEnabled() override;
};

/// Builds the options in their page of the left panel.
void AddMapOptions(engine::Node& page);

}  // namespace game
