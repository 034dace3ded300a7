#pragma once

#include <vector>

#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/popups/PlayerColorButton.h"

namespace game {

/// A team of a team game, as a player sees it who wants to join.
struct TeamData {
  int TeamId = 0;
  game::GroupColor GroupColor{};
  std::vector<PlayerColor> UsedColors;
  std::vector<int> UsedSlotIds;
};

/// A team with its two colours.
class ChooseSymbolTeam : public engine::Component {
public:
  engine::Ref<TextWithIcon_Core> Header;
  engine::Ref<PlayerColorButton> PlayerColorButton1;
  engine::Ref<PlayerColorButton> PlayerColorButton2;

  void Setup(const TeamData& teamData);
};

}  // namespace game
