#include "game/gameplay/board/canvas/BoardCanvas.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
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
  addProvinces(board);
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

void BoardCanvas::addProvinces(const BoardTag& board) {
  provinces.clear();
  for (const ProvinceTag* tag : board.ProvincesTags()) {
    auto& sign = AddProvinceSign(GetNode(), tag->Entity, tag->GetNode().Name);
    placeAt(sign, tag->GetTransform().Position() + glm::vec3(tag->HeaderMarker, 0));
    sign.GetNode().Add<MatchRotationWithCamera>();
    Listen(makeClickable(sign.GetNode()).Clicked, [this, entity = tag->Entity] { ProvinceSignClicked(entity); });
    provinces.emplace_back(sign);
  }
}

void BoardCanvas::Refresh() {
  isRefreshRequested = false;
  const auto* model = GameModel::Instance();
  if (!model) return;
  for (const auto& line : lines) line->Show(*model);
  for (const auto& province : provinces) province->Show(*model);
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
