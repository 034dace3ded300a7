#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/Toggle.h"
#include "game/gameplay/forum/fishmarket/CounterTexts.h"

namespace game {

class TextTooltipTrigger;

/// A stall of the fish market. Its awning tells the price from afar, its sign what it gives. It can be chosen also
/// while it cannot be used, so that the player learns why.
class FishMarketCounterView : public engine::Toggle {
public:
  // Its parts.
  engine::Ref<engine::PictureView> Stall;
  engine::Ref<engine::PictureView> Awning;
  engine::Ref<engine::Label> Offer;
  engine::Ref<engine::Label> Price;
  /// One of the player's forum tiles helps here.
  engine::Ref<engine::Node> TileBadge;
  engine::Ref<engine::Graphic> Glow;
  engine::Ref<TextTooltipTrigger> Tooltip;

  void Setup(const FishMarketPath& path, CounterPlace place);
  CounterPlace Place() const { return place; }
  /// Those of the player.
  void ShowTiles(const FishMarketPath& path, const std::vector<ForumTileType>& tiles);
  const std::string& Description() const { return description; }

  bool IsAvailable() const { return available; }
  void SetAvailable(bool value);

protected:
  void OnCreated() override;

private:
  void showChoice(bool isOn);

  CounterPlace place;
  std::string description;
  bool available = true;
};

/// An empty stall, for Setup.
FishMarketCounterView& AddFishMarketCounter(engine::Node& parent);

}  // namespace game
