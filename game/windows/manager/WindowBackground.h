#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/places/RectTransformHelper.h"
#include "game/windows/screen/StretchToScreenEdge.h"

namespace game {

/// Lies between a window and the board: it dims the board and hears clicks beside the window. Where much of the board
/// is still free it steps aside, so that the board can be used.
class WindowBackground : public engine::Element {
public:
  /// Without it, clicks raise nothing.
  bool Interactable = true;
  engine::Ref<RectTransformHelper> Window;
  engine::Ref<game::StretchToScreenEdge> StretchToScreenEdge;
  // Those on the same node if they are not set.
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::PictureView> Image;

  engine::Event<void(WindowBackground&)> OnBackgroundClicked;
  /// Decides anew whether the board is dimmed.
  void Refresh();

protected:
  void OnCreated() override;
  void OnEnabled() override;
};

}  // namespace game
