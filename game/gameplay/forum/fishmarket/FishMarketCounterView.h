#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/Toggle.h"
#include "game/gameplay/forum/fishmarket/CounterTexts.h"

namespace game {

class TextTooltipTrigger;

/// The size of a counter at scale 1, in units of the canvas.
constexpr glm::vec2 CounterSize{178, 151};

/// A counter of the fish market. The colour of its awning shows how expensive it is, and its sign shows what it gives.
/// A counter that can't be used can still be chosen, so that the player learns why.
class FishMarketCounterView : public engine::Toggle {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<engine::PictureView> Awning;
  engine::Ref<engine::Label> Offer;
  engine::Ref<engine::Label> Price;
  /// The badge that is visible if one of the player's forum tiles has an effect at this counter.
  engine::Ref<engine::Node> TileBadge;
  engine::Ref<engine::Graphic> Glow;
  engine::Ref<TextTooltipTrigger> Tooltip;

  void Setup(const FishMarketPath& path, CounterPlace place);
  CounterPlace Place() const { return place; }
  /// Updates the texts for the player's forum tiles.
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

/// Adds a counter. Call Setup next.
FishMarketCounterView& AddFishMarketCounter(engine::Node& parent);

}  // namespace game
