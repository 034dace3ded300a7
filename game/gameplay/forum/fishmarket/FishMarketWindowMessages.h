#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/gameplay/controller/windows/IFishMarketWindow.h"

namespace game {

/// The margin between the notice's edge and its contents, in units of the canvas.
constexpr float NoticeMargin = 20;

/// The notice in the middle of the fish market. It shows the rules, and after a choice the description of the chosen
/// counter.
class FishMarketWindowMessages : public engine::Element {
public:
  engine::Ref<engine::Label> Upper;
  engine::Ref<engine::Label> Lower;

  /// Explains what the market is for, to a player who only looks at it.
  void ShowPurpose(bool hasFish);
  /// Shows the rules for moving. Before his first move, the player is only told to place his token.
  void ShowRules(bool isCoastal, bool isOnMarket);
  /// Adds a text about the partner's card before the rules. In team play, that card follows after the visit and may
  /// need the same goods.
  void ShowPartnersCard(const std::string& text) { Upper->SetText(text + "\n" + Upper->Text()); }
  /// Tells the player that his visit is over.
  void ShowEnd();
  /// Shows the description of the chosen counter; if it is empty, the rules are shown again. If the counter can't be
  /// used, `type` tells why; otherwise `warning` is added.
  void Show(FishMarketMessageType type, const std::string& description, std::string warning);
  /// Leaves this width free at the right end, for a button.
  void LeaveFree(float width);
};

FishMarketWindowMessages& AddFishMarketMessages(engine::Node& sheet);

}  // namespace game
