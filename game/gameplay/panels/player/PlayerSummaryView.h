#pragma once

#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"

namespace game {

struct PlayerSummary;

/// The places on a panel that show what everybody may know of a player.
struct PlayerSummaryView {
  engine::Ref<engine::Label> Name, Coins, Houses, Cards, Moves, Points;
  engine::Ref<engine::PictureView> PlayerIconFill, PlayerIconStroke, TeamIcon, PraefectusIcon;
  /// Signs of the card that was played last, which may have two.
  std::vector<engine::Ref<engine::PictureView>> LastAction;

  void ShowSummary(const PlayerSummary& summary);
};

/// The house in the player's colour, and as much of the name as fits beside it.
void AddPlayerName(engine::Node& row, PlayerSummaryView& view, float size, float textSize);
void AddLastAction(engine::Node& row, PlayerSummaryView& view, float size);

}  // namespace game
