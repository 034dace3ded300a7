#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/interface/Element.h"
#include "game/foundation/Enums.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/windows/screen/ScreenBreakpoints.h"

namespace engine {
class CanvasScaler;
}

namespace game {

/// Sets the reference resolution of the canvas on the same node, so that everything on it can be read and touched on
/// this device. It also classifies the screen as small or regular.
class MainCanvasManager : public engine::Element {
public:
  // Panels that cover the edges of the canvas. May be missing.
  engine::Ref<engine::Node> RightPanel;
  engine::Ref<engine::Node> LeftPanel;
  engine::Ref<engine::Node> UppertPanel;  // Misspelt: UpperPanel.
  engine::Ref<engine::Node> BottomPanel;

  /// Whether the device is a phone or a tablet. The resolution then depends on the diagonal of the screen, and
  /// otherwise on its height.
  bool IsPhoneOrTablet = PlatformVerifier::IsMobilePlatform();
  int MinimalCustomHeight = 700;
  /// The least width of the canvas in its own units, so that panels fit side by side. In narrow windows and on tablets,
  /// the canvas is made larger to reach this width.
  float MinimalWidth = 1200;
  /// The greatest height of the canvas in its own units, on phones and tablets.
  int MaximalCustomHeight = 1080;
  int MaximalCustomHeightOnPC = 1350;
  /// The height, in units of the canvas, up to which a canvas counts as a small screen.
  float SmallScreenHeightLimit = 800;
  /// The rules by which this canvas counts as a small screen. If they aren't set, GlobalBreakpointRules() are used.
  std::optional<std::vector<BreakpointSpecialRuleStruct>> LocalBreakpointRules;

  /// Whether the screen counts as small or regular. Unknown until the end of the first frame.
  ScreenSizeType CurrentScreenSizeType() const { return currentScreenSizeType; }
  engine::Event<void(ScreenSizeType)> OnScreenBreakpointChanged;
  glm::vec2 ReferenceResolution() const;
  engine::Event<void(MainCanvasManager&)> OnMainCanvasReferenceResolutionChanged;
  /// The reference resolution that the present screen has at a given scale of the interface.
  glm::vec2 GetReferenceResolution(float uiScaleModifer) const;
  float GetMinimalCustomHeight() const;
  int GetMaximalCustomHeight() const { return IsPhoneOrTablet ? MaximalCustomHeight : MaximalCustomHeightOnPC; }
  /// The part of the canvas that no panel covers, from 0 to 1.
  const engine::Rect& VisibleScreenSpace() const { return visibleScreenSpace; }
  /// Computes the resolution again in the next frame. To be called after the user has changed the scale of the
  /// interface.
  void RequestRefresh() { knownScreen = {0, 0}; }

protected:
  void OnCreated() override;
  void OnUpdate() override;

private:
  engine::Routine initializeBreakpoint();
  void refreshUIResolution();
  ScreenSizeType classify() const;
  void checkIfBreakpointPassed();
  void recalculateVisibleScreenSpace();

  engine::CanvasScaler& scaler() const;

  ScreenSizeType currentScreenSizeType = ScreenSizeType::Unknown;
  engine::Rect visibleScreenSpace{{0, 0}, {1, 1}};
  glm::vec2 knownCanvas{0};
  glm::vec2 knownScreen{0};
};

}  // namespace game
