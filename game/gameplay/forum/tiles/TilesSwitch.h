#pragma once

#include "engine/interface/PictureView.h"
#include "engine/interface/Toggle.h"

namespace game {

/// The switch in the player's panel that slides his forum tiles in and out.
class TilesSwitch : public engine::Toggle {
public:
  /// The glow behind the switch. It is visible while one of the hidden tiles can be played.
  engine::Ref<engine::PictureView> Attention;

protected:
  void OnCreated() override;
};

/// Adds the switch to a row. In games without forum tiles, it stays hidden.
TilesSwitch& AddTilesSwitch(engine::Node& row);

}  // namespace game
