#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/places/RectTransformHelper.h"
#include "game/windows/screen/StretchToScreenEdge.h"

namespace game {

/// The background between a window and the board. It dims the board and receives clicks beside the window. Where much
/// of the board stays free, the background is switched off, so that the player can use the board.
class WindowBackground : public engine::Element {
public:
  /// Whether clicks raise OnBackgroundClicked.
  bool Interactable = true;
  engine::Ref<RectTransformHelper> Window;
  engine::Ref<game::StretchToScreenEdge> StretchToScreenEdge;
  // The button and the picture of the background. If they aren't set, those on the same node are used.
  engine::Ref<engine::Button> Button;
  engine::Ref<engine::PictureView> Image;

  engine::Event<void(WindowBackground&)> OnBackgroundClicked;
  /// Decides again whether the board is dimmed. Called when the size of window or screen changes.
  void Refresh();

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnRectangleChanged() override { Refresh(); }
};

}  // namespace game
