#pragma once

#include <string>

#include "engine/interface/Label.h"
#include "game/gameplay/controller/windows/IFishMarketWindow.h"

namespace game {

/// Between its edge and what stands on it.
constexpr float NoticeMargin = 20;

/// The notice in the middle of the fish market: the rules until something is chosen, then what it is.
class FishMarketWindowMessages : public engine::Element {
public:
  engine::Ref<engine::Label> Upper;
  engine::Ref<engine::Label> Lower;

  /// For who only looks at the market.
  void ShowPurpose(bool hasFish);
  /// Before his first move the player is told only to place his token: the way has no rules yet.
  void ShowRules(bool isCoastal, bool isOnMarket);
  /// In team play the visit comes before the partner's card, which may ask for the same goods.
  void ShowPartnersCard(const std::string& text) { Upper->SetText(text + "\n" + Upper->Text()); }
  /// The player has been there, and nothing else is left for him.
  void ShowEnd();
  /// The description is that of the chosen counter; empty where there is none. The warning is for who can use it.
  void Show(FishMarketMessageType type, const std::string& description, std::string warning);
  /// So much at the right end.
  void LeaveFree(float width);
};

FishMarketWindowMessages& AddFishMarketMessages(engine::Node& sheet);

}  // namespace game
