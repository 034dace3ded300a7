#pragma once

#include "game/windows/controls/toggles/SwitchController.h"

namespace game {

/// Options that decide how the board is shown. They are stored in the user's settings.
class MapOptionsController : public engine::Component {
public:
  /// Each has two items: no and yes.
  engine::Ref<SwitchController> StrategicMap, HousesCost;

protected:
  void OnCreated() override;
  void OnEnabled() override;
};

/// Builds the options in their page of the left panel.
void AddMapOptions(engine::Node& page);

}  // namespace game
