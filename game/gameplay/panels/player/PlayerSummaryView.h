#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"

namespace game {

class TextTooltipTrigger;
enum class PlayerColor : int32_t;
struct PlayerSummary;

/// The house in a player's colour, and his name.
struct PlayerNameView {
  engine::Ref<engine::Label> Name;
  engine::Ref<engine::PictureView> PlayerIconFill, PlayerIconStroke;

  void ShowName(std::string_view name, PlayerColor color, const glm::vec4& tint) const;
};

/// The places on a panel that show what everybody may know of a player.
struct PlayerSummaryView : PlayerNameView {
  engine::Ref<engine::Label> Coins, Houses, Cards, Moves, Points;
  engine::Ref<engine::PictureView> TeamIcon, PraefectusIcon;
  /// Signs of the card that was played last, which may have two.
  std::vector<engine::Ref<engine::PictureView>> LastAction;
  /// Explains the coins of partners, who help each other.
  std::string_view TeamCoinsKey = "LKey_Playerspanel_Coins_Teamplay_Tooltip";

  /// Once all its places are there.
  void AddTooltips();
  void ShowSummary(const PlayerSummary& summary);

private:
  void explain(const PlayerSummary& summary) const;

  engine::Ref<TextTooltipTrigger> coinsTooltip, praefectusTooltip;
  std::vector<engine::Ref<TextTooltipTrigger>> lastActionTooltips;
};

/// As much of the name as fits beside the house.
void AddPlayerName(engine::Node& row, PlayerNameView& view, float size, float textSize);
/// Large and in the middle, for him whose turn it is.
void AddCalledPlayer(engine::Node& column, PlayerNameView& view);
void AddLastAction(engine::Node& row, PlayerSummaryView& view, float size);

}  // namespace game
