#pragma once

#include "engine/interface/Button.h"
#include "game/gameplay/forum/fishmarket/FishMarketSlotView.h"

namespace game {

/// The picture of the market with its spots, which form a ring in the order of the path. Picture and spots are scaled
/// to the available space.
class FishMarketPlace : public engine::Element {
public:
  std::vector<engine::Ref<FishMarketSlotView>> Slots;
  /// The tokens that are not on the market yet.
  engine::Ref<FishMarketCrestContainer> Entrance;
  engine::Ref<engine::ToggleGroup> Choice;
  engine::Ref<engine::Button> Leave;
  /// The panel in the middle, for messages.
  engine::Ref<engine::Node> Notice;

protected:
  void OnEnabled() override { fit(); }
  void OnRectangleChanged() override { fit(); }

private:
  void fit();
};

/// Adds the picture of the market with its spots. It fills its parent.
FishMarketPlace& AddFishMarketPlace(engine::Node& parent, const FishMarketPath& path);

}  // namespace game
