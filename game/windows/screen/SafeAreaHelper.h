#pragma once

#include "engine/graphics/Screen.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

/// Fits SafeAreaTransform, which holds the interface, into the safe area of the screen: the part that no notch and no
/// rounded corner hides.
class SafeAreaHelper : public engine::Element {
public:
  /// Which ends of a phone that stands upright have a notch.
  enum class NotchType : int32_t { Upper, Lower, Double };

  engine::Ref<game::MainCanvasManager> MainCanvasManager;
  engine::Ref<engine::Node> SafeAreaTransform;
  /// For a phone that is held sideways: the part of the hidden margin that stays free at the lower edge, and at the
  /// side opposite the notch.
  float VerticalHomeButtonSizeFactor = 0;
  float HorizontallHomeButtonSizeFactor = 0.35f;  // Misspelt: HorizontalHomeButtonSizeFactor.

  engine::Event<void(engine::Rectangle& safeArea)> OnSizeChanged;
  /// The safe area in pixels of the screen.
  engine::Rect GetSafeArea() const;
  /// Pixels per unit of the canvas.
  float GetCanvasScale() const;
  virtual NotchType GetNotchType() const;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  void applySafeArea();
  void updateSafeArea();

  engine::Screen::Notch knownNotch = engine::Screen::Notch::None;
};

}  // namespace game
