/*
 * Converts the screen's safe area from pixels into canvas units and fits SafeAreaTransform to it.
 * applySafeArea does the work, and updateSafeArea also raises OnSizeChanged. The latter runs after
 * a new reference resolution and when the notch changes sides.
 */
#include "game/windows/screen/SafeAreaHelper.h"

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvas.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

engine::Rect SafeAreaHelper::GetSafeArea() const {
  const auto& screen = GetScene().Service<engine::Screen>();
  return screen.SafeArea.value_or(engine::Rect{{0, 0}, screen.Size()});
}

float SafeAreaHelper::GetCanvasScale() const {
  const auto* canvas = GetNode().FindAbove<engine::Canvas>();
  return canvas ? canvas->Scale() : 1;
}

SafeAreaHelper::NotchType SafeAreaHelper::GetNotchType() const {
  static const bool hasTwo = PlatformVerifier::DeviceModel().find("AQUOS R2 compact") != std::string::npos;
  return hasTwo ? NotchType::Double : NotchType::Upper;
}

void SafeAreaHelper::applySafeArea() {
  if (!SafeAreaTransform || !MainCanvasManager) return;
  using Notch = engine::Screen::Notch;
  knownNotch = GetScene().Service<engine::Screen>().NotchSide;
  const glm::vec2 resolution = MainCanvasManager->ReferenceResolution();
  const glm::vec2 unitsPerPixel = resolution / GetScene().Service<engine::Screen>().Size();
  const engine::Rect free = GetSafeArea();
  glm::vec2 min = free.Min * unitsPerPixel;
  glm::vec2 max = free.Max() * unitsPerPixel;

  if (knownNotch != Notch::None) min.y *= VerticalHomeButtonSizeFactor;
  // The margin opposite the notch shrinks. With the notch on the left, a width of 2000, max.x =
  // 1900 and the factor 0.35, 35 of the 100 hidden units stay free, so max.x becomes 1965. With
  // two notches, both margins stay whole.
  if (GetNotchType() != NotchType::Double) {
    if (knownNotch == Notch::Left) max.x = resolution.x - (resolution.x - max.x) * HorizontallHomeButtonSizeFactor;
    if (knownNotch == Notch::Right) min.x *= HorizontallHomeButtonSizeFactor;
  }

  auto& rectangle = engine::Rectangle::Of(*SafeAreaTransform);
  rectangle.SetAnchors({0, 0}, {0, 0});
  rectangle.SetPivot({0, 0});
  rectangle.SetAnchoredPosition(min);
  rectangle.SetSizeDelta(max - min);
}

void SafeAreaHelper::updateSafeArea() {
  applySafeArea();
  if (SafeAreaTransform) OnSizeChanged(engine::Rectangle::Of(*SafeAreaTransform));
}

void SafeAreaHelper::OnEnabled() {
  if (!MainCanvasManager) MainCanvasManager = GetNode().FindAbove<game::MainCanvasManager>();
  if (!MainCanvasManager) return;
  ListenWhileEnabled(MainCanvasManager->OnMainCanvasReferenceResolutionChanged,
                     [this](game::MainCanvasManager&) { updateSafeArea(); });
  // Places the area without raising OnSizeChanged, so listeners have to do their own first
  // refresh.
  applySafeArea();
}

void SafeAreaHelper::OnUpdate() {
  // Turning the phone half round moves the notch but keeps the screen size, so no resolution event
  // would report it.
  if (knownNotch != GetScene().Service<engine::Screen>().NotchSide) updateSafeArea();
}

}  // namespace game
