#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/PictureView.h"

namespace game {

/// A layer that dims the game behind a large card or its options. It leaves the player's panel and the main buttons as
/// they are.
class OverlayBackground : public engine::Component {
public:
  engine::Event<void()> OnBackgroundClicked;

  engine::Ref<engine::PictureView> Surface;

  void Show();
  void Hide();
  /// Whether the layer is shown. False as soon as it begins to fade out.
  bool IsVisible() const { return isVisible; }

protected:
  void OnCreated() override;

private:
  bool isVisible = false;
};

/// Adds a hidden layer behind the player's panel.
OverlayBackground& AddOverlayBackground(engine::Node& screen, std::string name);

}  // namespace game
