#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/gameplay/controller/windows/IFishMarketWindow.h"

namespace game {

/// The texts of the fish market: the rules above the counters, and below them the description of the chosen counter, or
/// why it can't be used.
class FishMarketWindowMessages : public engine::Element {
public:
  engine::Ref<engine::Label> Upper;
  engine::Ref<engine::Label> Lower;

  /// Shows the rules. Without lines of their own, the sentences take less room.
  void RefreshUpperMessage(bool isCoastal, bool isOnMarket, bool isDense);
  /// Shows the message of this type. `description` is that of the chosen counter.
  void RefreshLowerMessages(FishMarketMessageType type, const std::string& description);
};

}  // namespace game
