#pragma once

#include <cstdint>

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/GameTypes.h"

namespace game {

enum class GroupColor : int32_t;
enum class PlayerColor : int32_t;

/// A colour that a player can take, if nobody has it.
class PlayerColorButton : public engine::Component {
public:
  engine::Ref<engine::Button> MainButton;
  /// The face of the colour, and the sign of its player.
  engine::Ref<engine::PictureView> Portrait;
  engine::Ref<engine::PictureView> Crest;
  /// On the colour that the player has now.
  engine::Ref<engine::Node> Tick;

  engine::Event<void(PlayerColor, GroupColor)> OnPlayerColorButtonClicked;
  game::PlayerColor PlayerColor() const { return color; }
  /// The colours of a team look alike. Without one, the group is Invalid. One's own can be taken again.
  void Setup(game::PlayerColor newColor, GroupColor newGroup, bool isFree, bool isOwn);

protected:
  void OnCreated() override;

private:
  game::PlayerColor color{};
  GroupColor group{};
};

}  // namespace game
