#pragma once

#include <cstdint>

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/GameTypes.h"

namespace game {

enum class GroupColor : int32_t;
enum class PlayerColor : int32_t;

/// A button for one player colour. It can be pressed while nobody has the colour.
class PlayerColorButton : public engine::Component {
public:
  engine::Ref<engine::Button> MainButton;
  engine::Ref<engine::PictureView> Portrait;
  engine::Ref<engine::PictureView> Crest;

  engine::Event<void(PlayerColor, GroupColor)> OnPlayerColorButtonClicked;
  game::PlayerColor PlayerColor() const { return color; }
  /// Shows a colour on the button. `newGroup` is the team of the colour, or Invalid if there are no teams. The two
  /// colours of a team look alike.
  void Setup(game::PlayerColor newColor, GroupColor newGroup, bool isFree);

protected:
  void OnCreated() override;

private:
  game::PlayerColor color{};
  GroupColor group{};
};

}  // namespace game
