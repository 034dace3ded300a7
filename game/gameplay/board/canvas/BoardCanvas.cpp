#include "game/gameplay/board/canvas/BoardCanvas.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/provinces/ProvinceTokenViewController.h"
#include "game/rules/model/GameModel.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

void placeAt(engine::Element& element, const glm::vec3& position) {
  element.GetRectangle().SetAnchoredPosition(glm::vec2(position) * UnitsPerBoardUnit);
}

engine::Button& makeClickable(engine::Node& node) {
  node.Add<engine::Graphic>();
  auto& button = node.Add<engine::Button>();
  return button;
}

}  // namespace

void BoardCanvas::Setup(const BoardTag& board) {
  for (engine::Node* child : GetNode().Children()) child->DestroyNow();
  addLines(board);
  addCities(board);
  Refresh();
}

void BoardCanvas::addLines(const BoardTag& board) {
  lines.clear();
  for (const LineTag* tag : board.LinesTags()) {
    engine::Node& node = look::AddBox(GetNode(), tag->GetNode().Name).GetNode();
    auto& line = node.Add<LineView>();
    line.Setup(*tag);
    engine::Node& row = look::AddRow(node, "Colonists", -12);
    row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
    engine::Rectangle::Of(row).SetAnchoredPosition(line.Middle());
    row.Add<MatchRotationWithCamera>();
    line.Colonists = row;
    auto& button = node.Add<engine::Button>();
    Listen(button.Clicked, [this, entity = tag->Entity] { OnSelectedPathChanged(entity, {}, false); });
    lines.emplace_back(line);
  }
}

void BoardCanvas::addCities(const BoardTag& board) {
  cities.clear();
  for (const CityTag* tag : board.CitiesTags()) {
    auto& city = AddCityView(GetNode(), tag->Entity, tag->GetNode().Name, tag->CityType == CityType::Capital);
    placeAt(city, tag->GetTransform().Position());
    city.GetNode().Add<MatchRotationWithCamera>();
    Listen(makeClickable(city.GetNode()).Clicked, [this, entity = tag->Entity] { OnCityClicked(entity); });
    cities.emplace_back(city);
  }
}

IProvinceBonusToken& BoardCanvas::GetProvinceBonusToken(Entity province) {
  auto* token = Provinces ? Provinces->Find(province) : nullptr;
  return token ? *token : IBoardCanvas::GetProvinceBonusToken(province);
}

void BoardCanvas::Refresh() {
  isRefreshRequested = false;
  const auto* model = GameModel::Instance();
  if (!model) return;
  for (const auto& line : lines) line->Show(*model);
  RefreshCities();
}

void BoardCanvas::RefreshCities() {
  const auto* model = GameModel::Instance();
  if (!model) return;
  for (const auto& city : cities) city->Show(*model);
}

void BoardCanvas::OnLateUpdate() {
  if (isRefreshRequested) Refresh();
}

}  // namespace game
