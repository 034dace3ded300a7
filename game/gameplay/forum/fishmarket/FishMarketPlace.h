#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/fishmarket/FishMarketSlotView.h"

namespace game {

/// The painted market: its spots stand in a ring, in the order of the path, and grow with the room that they have.
class FishMarketPlace : public engine::Element {
public:
  std::vector<engine::Ref<FishMarketSlotView>> Slots;
  /// Tokens that are not on the market yet.
  engine::Ref<FishMarketCrestContainer> Entrance;
  engine::Ref<engine::ToggleGroup> Choice;
  engine::Ref<engine::Button> Leave;
  /// An empty sheet in the middle.
  engine::Ref<engine::Node> Notice;

protected:
  void OnEnabled() override { fit(); }
  void OnRectangleChanged() override { fit(); }

private:
  void fit();
};

/// Fills its parent.
FishMarketPlace& AddFishMarketPlace(engine::Node& parent, const FishMarketPath& path);

}  // namespace game
