#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// The token of a player: his sign on a round stone.
class PlayerCrest : public engine::Element {
public:
  engine::Ref<engine::PictureView> Sign;
  /// The mark of the player's team, for users who can't tell the colours apart.
  engine::Ref<engine::PictureView> TeamMark;
  engine::Ref<engine::ElementGroup> Whole;

  void Setup(PlayerColor color, bool isTeamPlay);
  game::PlayerColor PlayerColor() const { return playerColor; }

  void SetAlpha(float alpha, bool animating);
  /// Lets the token pulse, to show where the player would go.
  void StartScaleAnimation();
  void StopScaleAnimation();

protected:
  void OnCreated() override;

private:
  void showTeamMark();

  game::PlayerColor playerColor = game::PlayerColor::Invalid;
  bool isTeamPlay = false;
};

PlayerCrest& AddPlayerCrest(engine::Node& parent);

}  // namespace game
