#pragma once

#include "engine/interface/Element.h"

namespace game {

/// The area on which the player drops a dragged card to read its details instead of playing it.
class MoreInfoButton : public engine::Component {
public:
  void Show() { GetNode().SetActive(true); }
  void Hide() { GetNode().SetActive(false); }
  bool IsVisible() const { return GetNode().IsSwitchedOn(); }
};

/// Adds the hidden area to the screen of a game.
MoreInfoButton& AddMoreInfoButton(engine::Node& screen);

}  // namespace game
