#pragma once

#include "engine/graphics/Screen.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

/// Holds a rectangle on the part of the screen that no notch and no rounded corner hides. The interface stands in it.
class SafeAreaHelper : public engine::Element {
public:
  /// Which ends of a phone that stands upright have a notch.
  enum class NotchType : int32_t { Upper, Lower, Double };

  engine::Ref<game::MainCanvasManager> MainCanvasManager;
  engine::Ref<engine::Node> SafeAreaTransform;
  /// On a phone that lies on its side: the parts that stay free below, and opposite the notch.
  float VerticalHomeButtonSizeFactor = 0;
  float HorizontallHomeButtonSizeFactor = 0.35f;

  engine::Event<void(engine::Rectangle& safeArea)> OnSizeChanged;
  /// In pixels.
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
