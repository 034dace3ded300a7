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

/// The elements of a panel that show a PlayerSummary.
struct PlayerSummaryView : PlayerNameView {
  engine::Ref<engine::Label> Coins, Houses, Cards, Moves, Points;
  engine::Ref<engine::PictureView> TeamIcon, PraefectusIcon;
  /// The icons of the card that was played last, which may have two personalities.
  std::vector<engine::Ref<engine::PictureView>> LastAction;
  /// The text key of the tooltip for coins in team play.
  std::string_view TeamCoinsKey = "LKey_Playerspanel_Coins_Teamplay_Tooltip";

  /// Adds the tooltips. All elements must have been set before.
  void AddTooltips();
  void ShowSummary(const PlayerSummary& summary);

private:
  void explain(const PlayerSummary& summary) const;

  engine::Ref<TextTooltipTrigger> coinsTooltip, praefectusTooltip;
  std::vector<engine::Ref<TextTooltipTrigger>> lastActionTooltips;
};

/// Adds the house in the player's colour and his name, which is shortened if there isn't enough room.
void AddPlayerName(engine::Node& row, PlayerNameView& view, float size, float textSize);
/// Adds the large, centred name for a view that tells a player that it's his turn.
void AddCalledPlayer(engine::Node& column, PlayerNameView& view);
void AddLastAction(engine::Node& row, PlayerSummaryView& view, float size);

}  // namespace game
