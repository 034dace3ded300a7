#pragma once

#include <vector>

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

enum class GroupColor : int32_t;

/// A team of a team game, as a player sees it who wants to join.
struct TeamData {
  int TeamId = 0;
  game::GroupColor GroupColor{};
  std::vector<PlayerColor> UsedColors;
  std::vector<int> UsedSlotIds;
};

/// The place of a colour that a player can take.
class PlayerColorButton : public engine::Component {
public:
  engine::Ref<engine::Button> MainButton;
  /// The face of the colour, and the sign of its player.
  engine::Ref<engine::Graphic> Portrait;
  engine::Ref<engine::PictureView> Crest;

  engine::Event<void(PlayerColor, GroupColor)> OnPlayerColorButtonClicked;
  game::PlayerColor PlayerColor() const { return color; }
  void Setup(game::PlayerColor color, GroupColor group, bool isFree);

protected:
  void OnCreated() override;

private:
  game::PlayerColor color{};
  GroupColor group{};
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
