#include "game/windows/screen/MainCanvasManager.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Screen.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/Layout.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/TestSettings_core.h"

namespace game {

namespace {

// The height of the canvas grows with the size of the screen: with its diagonal on phones and tablets, with its height
// on PCs. Diagonals are in inches.
constexpr float SmallestDiagonalOnMobile = 6;
constexpr float UnitsPerInchOnMobile = 70;
constexpr float LeastUnitsPerInchOnPC = 100;
constexpr float MostUnitsPerInchOnPC = 160;
constexpr float UnitsPerPixelOnUnknownPC = 1.3f;
/// In a small window on a PC, the canvas gets up to WantedHeightOnPC, so that panels don't cover the board.
/// UnitsPerInchInSmallWindow limits the height, so that texts can still be read.
constexpr float WantedHeightOnPC = 900;
constexpr float UnitsPerInchInSmallWindow = 120;
/// A screen with at least this ratio of width to height, and at most this height in pixels, belongs to a phone,
/// whatever physical size it reports.
constexpr float LeastAspectOfPhone = 1.95f;
constexpr float MostPixelsOfPhone = 800;
/// The largest scale of the interface. Beyond it texts couldn't be read, and the user couldn't find the setting again.
constexpr float LargestScaleModifier = 3;

}  // namespace

engine::CanvasScaler& MainCanvasManager::scaler() const {
  auto* found = GetNode().Find<engine::CanvasScaler>();
  return found ? *found : GetNode().Add<engine::CanvasScaler>();
}

glm::vec2 MainCanvasManager::ReferenceResolution() const {
  return scaler().ReferenceResolution();
}

glm::vec2 MainCanvasManager::GetReferenceResolution(float uiScaleModifer) const {
  const auto& screen = GetScene().Service<engine::Screen>();
  const glm::vec2 size = screen.Size();
  const float aspect = size.x / size.y;
  const float diagonal = screen.DotsPerInch > 0 ? std::sqrt(size.x * size.x + size.y * size.y) / screen.DotsPerInch : 0;

  float height = size.y;
  if (IsPhoneOrTablet) {
    if (diagonal > 0) {
      height = static_cast<float>(MinimalCustomHeight) +
               std::max(0.f, diagonal - SmallestDiagonalOnMobile) * UnitsPerInchOnMobile;
    }
  } else if (aspect >= LeastAspectOfPhone && size.y <= MostPixelsOfPhone) {
    height = 0;
  } else {
    const float inches = std::sqrt(diagonal * diagonal / (aspect * aspect + 1));
    height = diagonal > 0
                 ? std::max(std::clamp(screen.DotsPerInch, LeastUnitsPerInchOnPC, MostUnitsPerInchOnPC) * inches,
                            std::min(WantedHeightOnPC, UnitsPerInchInSmallWindow * inches))
                 : height * UnitsPerPixelOnUnknownPC;
  }
  const float least = GetMinimalCustomHeight();
  height = std::min(height, static_cast<float>(GetMaximalCustomHeight()));
  // The user's scale also has an effect on the smallest screens.
  height = std::max(std::max(height, least) * uiScaleModifer, least);
  return {aspect * height, height};
}

float MainCanvasManager::GetMinimalCustomHeight() const {
  const glm::vec2 size = GetScene().Service<engine::Screen>().Size();
  return std::max(static_cast<float>(MinimalCustomHeight), MinimalWidth * size.y / size.x);
}

void MainCanvasManager::refreshUIResolution() {
  const float modifier = std::min(GlobalPrefs_core::Instance().UIScaleModifer.Get(), LargestScaleModifier);
  const glm::vec2 resolution = GetReferenceResolution(modifier);
  knownScreen = GetScene().Service<engine::Screen>().Size();
  if (resolution == ReferenceResolution()) return;
  scaler().SetReferenceResolution(resolution);
  GetScene().Service<engine::Layout>().UpdateNow();
  OnMainCanvasReferenceResolutionChanged(*this);
}

ScreenSizeType MainCanvasManager::classify() const {
  if (TestSettings_core::ForceDeviceType == DeviceType::Handheld) return ScreenSizeType::Small;
  if (TestSettings_core::ForceDeviceType == DeviceType::Desktop) return ScreenSizeType::Regular;
  const glm::vec2 resolution = ReferenceResolution();
  const auto& rules = LocalBreakpointRules ? *LocalBreakpointRules : GlobalBreakpointRules();
  const bool isTreatedAsSmall = std::ranges::any_of(rules, [&](const BreakpointSpecialRuleStruct& rule) {
    return rule.BreakpointRule == BreakpointSpecialRuleStruct::BreakpointRuleType::AlwaysTreatAsSmallScreen &&
           rule.Matches(resolution.x / resolution.y);
  });
  return isTreatedAsSmall || resolution.y <= SmallScreenHeightLimit ? ScreenSizeType::Small : ScreenSizeType::Regular;
}

void MainCanvasManager::checkIfBreakpointPassed() {
  if (currentScreenSizeType == ScreenSizeType::Unknown) return;
  if (std::exchange(currentScreenSizeType, classify()) == currentScreenSizeType) return;
  OnScreenBreakpointChanged(currentScreenSizeType);
}

void MainCanvasManager::recalculateVisibleScreenSpace() {
  knownCanvas = GetRectangle().Size();
  const auto covered = [&](const engine::Ref<engine::Node>& panel, engine::Axis axis) {
    return panel ? std::max(0.f, engine::Rectangle::Of(*panel).Size()[axis] / knownCanvas[axis]) : 0;
  };
  const glm::vec2 min{covered(LeftPanel, engine::Horizontal), covered(BottomPanel, engine::Vertical)};
  const glm::vec2 max{1 - covered(RightPanel, engine::Horizontal), 1 - covered(UppertPanel, engine::Vertical)};
  visibleScreenSpace = {min, max - min};
}

engine::Routine MainCanvasManager::initializeBreakpoint() {
  co_await engine::EndOfFrame();
  currentScreenSizeType = classify();
  co_await engine::NextFrame();
  OnScreenBreakpointChanged(currentScreenSizeType);
}

void MainCanvasManager::OnCreated() {
  refreshUIResolution();
  recalculateVisibleScreenSpace();
  StartLastingRoutine(initializeBreakpoint());
}

void MainCanvasManager::OnUpdate() {
  if (knownScreen != GetScene().Service<engine::Screen>().Size()) {
    refreshUIResolution();
    checkIfBreakpointPassed();
  }
  if (knownCanvas != GetRectangle().Size()) recalculateVisibleScreenSpace();
}

}  // namespace game
