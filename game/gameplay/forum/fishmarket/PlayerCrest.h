#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/foundation/Enums.h"

namespace game {

/// The token of a player: his sign on a round stone.
class PlayerCrest : public engine::Element {
public:
  engine::Ref<engine::PictureView> Sign;
  /// The mark of his team, for who cannot tell the colours.
  engine::Ref<engine::PictureView> TeamMark;
  engine::Ref<engine::ElementGroup> Whole;
  /// All that is seen of it. It may be on its way to where the token belongs.
  engine::Ref<engine::Node> Figure;

  void Setup(PlayerColor color, bool isTeamPlay);
  game::PlayerColor PlayerColor() const { return playerColor; }

  void SetAlpha(float alpha, bool animating);
  /// The player would go to this place.
  void StartScaleAnimation();
  void StopScaleAnimation();
  void Walk(const std::vector<glm::vec3>& way);

protected:
  void OnCreated() override;

private:
  void showTeamMark();

  game::PlayerColor playerColor = game::PlayerColor::Invalid;
  bool isTeamPlay = false;
};

PlayerCrest& AddPlayerCrest(engine::Node& parent);

}  // namespace game
