#include "game/gameplay/panels/gamepad/AddSwitchSelectableController.h"

#include "engine/interface/LayoutElement.h"
#include "game/gameplay/panels/PanelParts.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/panels/bars/UpperPanelController.h"
#include "game/gameplay/panels/gamepad/SwitchSelectableController.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float SignSize = 42;

/// Over a corner of what the gamepad's button leads to or presses.
void addSign(SwitchSelectableController& controller, SelectableArea area, engine::Node& node, const char* button,
             const glm::vec2& corner, const glm::vec2& offset) {
  auto& sign = look::AddPicture(node, "GamepadSign", "circle");
  sign.SetTakesHits(false);
  sign.SetColor(ColorExtender::ModifyAlpha(look::Ink, 0.8f));
  panels::AddLayer(sign.GetNode(), "Button", button, 4);
  sign.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  auto& place = sign.GetRectangle();
  place.SetAnchors(corner, corner);
  place.SetSizeDelta(glm::vec2(SignSize));
  place.SetAnchoredPosition(offset);
  controller.Signs.push_back({area, sign});
}

}  // namespace

void AddSwitchSelectableController(engine::Node& screen) {
  auto& left = *screen.FindBelow<TopLeftPanelController>(engine::Search::All);
  auto& upper = *screen.FindBelow<UpperPanelController>(engine::Search::All);
  auto& player = *screen.FindBelow<CurrentPlayerPanelController>(engine::Search::All);
  left.GetNode().Add<SelectableComponentContainer>();
  upper.GetNode().Add<SelectableComponentContainer>();

  auto& controller = screen.Add<SwitchSelectableController>();
  controller.LeftPanel = left;
  controller.UpperPanel = upper;
  controller.PlayerPanel = player;
  addSign(controller, SelectableArea::LeftPanel, left.GetNode(), "XboxOne_Dpad_Left", {1, 1}, {0, -60});
  addSign(controller, SelectableArea::UpperPanel, upper.GetNode(), "XboxOne_Dpad_Up", {1, 0}, {-30, -12});
  addSign(controller, SelectableArea::PlayerPanel, player.GetNode(), "XboxOne_Dpad_Down", {1, 1}, {-22, -22});
  addSign(controller, SelectableArea::Invalid, player.Confirm->GetNode(), "XboxOne_X", {0.85f, 0.85f}, {0, 0});
  addSign(controller, SelectableArea::Invalid, player.Back->GetNode(), "XboxOne_B", {0.15f, 0.15f}, {0, 0});
}

}  // namespace game
