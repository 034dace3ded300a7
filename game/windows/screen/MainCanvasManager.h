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

/// Gives the canvas on the same node a resolution that suits the device, so that everything on it can be read and
/// touched, and tells whether the screen is a small one.
class MainCanvasManager : public engine::Element {
public:
  // Panels at the edges that cover a part of the canvas. There may be none.
  engine::Ref<engine::Node> RightPanel;
  engine::Ref<engine::Node> LeftPanel;
  engine::Ref<engine::Node> UppertPanel;
  engine::Ref<engine::Node> BottomPanel;

  /// It is held in the hand, and so its size counts by the diagonal.
  bool IsPhoneOrTablet = PlatformVerifier::IsMobilePlatform();
  int MinimalCustomHeight = 700;
  /// In narrow windows and on tablets it counts more than the height: panels stand beside each other.
  float MinimalWidth = 1200;
  /// On phones and tablets.
  int MaximalCustomHeight = 1080;
  int MaximalCustomHeightOnPC = 1350;
  /// The highest resolution that is still a small screen.
  float SmallScreenHeightLimit = 800;
  /// In place of those that hold for all canvases.
  std::optional<std::vector<BreakpointSpecialRuleStruct>> LocalBreakpointRules;

  /// Unknown until the end of the first frame.
  ScreenSizeType CurrentScreenSizeType() const { return currentScreenSizeType; }
  engine::Event<void(ScreenSizeType)> OnScreenBreakpointChanged;
  glm::vec2 ReferenceResolution() const;
  engine::Event<void(MainCanvasManager&)> OnMainCanvasReferenceResolutionChanged;
  /// What the screen would get at that scale of the interface.
  glm::vec2 GetReferenceResolution(float uiScaleModifer) const;
  float GetMinimalCustomHeight() const;
  int GetMaximalCustomHeight() const { return IsPhoneOrTablet ? MaximalCustomHeight : MaximalCustomHeightOnPC; }
  /// The part of the canvas that no panel covers, from 0 to 1.
  const engine::Rect& VisibleScreenSpace() const { return visibleScreenSpace; }
  /// The user has changed the scale of the interface. It is seen in the next frame.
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
