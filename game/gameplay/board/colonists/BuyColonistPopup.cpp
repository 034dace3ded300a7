#include "game/gameplay/board/colonists/BuyColonistPopup.h"

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/rules/model/GameModel.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float ButtonSize = 116;
constexpr glm::vec2 PanelSize{ButtonSize * 2 + 60, ButtonSize + 40};
/// Above the colonists who stand there already.
constexpr float Height = 210;

}  // namespace

void BuyColonistPopup::Setup(PlayerColor, int32_t ownerId, bool) {
  const auto* model = GameModel::Instance();
  if (!model) return;
  Land->Setup(*model, ownerId, ColonistType::LandColonist, 1);
  Sea->Setup(*model, ownerId, ColonistType::SeaColonist, 1);
}

void BuyColonistPopup::RefreshPosition() {
  const auto* windows = GetNode().FindAbove<ViewControllersManager>();
  if (!windows) return;
  const glm::vec2 at(windows->BoardView().PositionOf(city));
  engine::Rectangle::Of(GetNode()).SetAnchoredPosition(at * UnitsPerBoardUnit);
}

glm::vec3 BuyColonistPopup::TopAbove(const glm::vec3& place) const {
  const auto* windows = GetNode().FindAbove<ViewControllersManager>();
  if (!windows) return place;
  const auto& camera = windows->CameraControllerBase();
  const float reach = (Height + PanelSize.y / 2) / UnitsPerBoardUnit * camera.PieceScale();
  return place + camera.FacingRotation() * glm::vec3(0, reach, 0);
}

void BuyColonistPopup::Open(bool) {
  state = ViewState::OPENED;
  Panel->SetActive(true);
  engine::MoveFrom(engine::LocalScale(*Panel), glm::vec3(0.3f), glm::vec3(1),
                   {.Duration = 0.25, .Curve = engine::Ease::OutBack});
  SelectDefaultSelectable();
}

void BuyColonistPopup::Close(bool) {
  state = ViewState::CLOSED;
  Panel->SetActive(false);
}

BuyColonistPopup& AddBuyColonistPopup(engine::Node& canvas) {
  engine::Node& node = look::AddBox(canvas, "BuyColonistPopup").GetNode();
  auto& popup = node.Add<BuyColonistPopup>();
  auto& panel = look::AddPanel(node, "Panel", PanelSize);
  panel.SetAnchoredPosition({0, Height});
  popup.Panel = panel.GetNode();
  engine::Node& row = look::AddRow(panel.GetNode(), "Row", 12);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  const auto add = [&](std::string name, ColonistType type) -> engine::Button& {
    engine::Node& button = look::AddPicture(row, std::move(name), "button_round").GetNode();
    look::SetSize(button, ButtonSize, ButtonSize);
    auto& choice = button.Add<engine::Button>();
    popup.Listen(choice.Clicked, [&popup, type] { popup.OnBuyColonistClicked(type, popup.CurrentCity()); });
    return choice;
  };
  auto& land = add("Land", ColonistType::LandColonist);
  auto& sea = add("Sea", ColonistType::SeaColonist);
  popup.Land = AddColonist(land.GetNode());
  popup.Sea = AddColonist(sea.GetNode());
  popup.DefaultSelectable = look::MakeSelectable(land);
  popup.DefaultSelectable->Connect(NavigationDirection::RIGHT, look::MakeSelectable(sea));
  panel.GetNode().SetActive(false);
  return popup;
}

}  // namespace game
