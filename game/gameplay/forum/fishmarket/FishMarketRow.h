#pragma once

#include <array>

#include "engine/interface/ToggleGroup.h"
#include "engine/motion/Ticket.h"
#include "game/gameplay/forum/fishmarket/FishMarketSlotView.h"

namespace game {

/// The path of the fish market, in one or two lines of slots. In front of them wait the tokens that are not on the
/// market yet, and a sign at the end tells that the path is a circle.
class FishMarketRow : public engine::Element {
public:
  /// The slots in the order of the path.
  std::vector<engine::Ref<FishMarketSlotView>> Slots;
  engine::Ref<FishMarketCrestContainer> StartingSpace;
  engine::Ref<engine::ToggleGroup> Choice;
  engine::Ref<engine::Node> RepeatIcon;
  std::array<engine::Ref<engine::Node>, 2> Lines;

  /// Shows the slots from this one on; -1 stands for the first one. The first slots of the path follow the last ones.
  void BeginAt(int32_t spot);
  /// Like BeginAt, but fades the row out before, and in again afterwards.
  engine::Ticket FadeTo(int32_t spot);
  /// Makes the slots as large as this space allows. If they would be too small to be read, they are in one line that
  /// can be scrolled.
  void FitInto(const glm::vec2& room);
  /// The height of the row if this space is free for it.
  static float HeightIn(const glm::vec2& room);

private:
  int32_t first = 0;
  int32_t lines = 1;
};

FishMarketRow& AddFishMarketRow(engine::Node& parent, const FishMarketPath& path);

}  // namespace game
