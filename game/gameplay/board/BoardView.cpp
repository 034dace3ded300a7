#include "game/gameplay/board/BoardView.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardTag.h"
#include "game/rules/maps/BoardFile.h"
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

void BoardView::Setup() {
  const auto* model = GameModel::Instance();
  const auto* board = GetScene().Find<BoardTag>();
  if (!model || !board) return;
  for (engine::Node* child : Places->Children()) child->DestroyNow();
  Camera->SetBounds(ReadBoard(model->MapName()).Size * 0.5f);
  Map->Show(model->MapName());
  addLines(*board);
  addProvinces(*board);
  addCities(*board);
  Listen(Ground->Clicked, [this] { OnMapClicked(); });
  Refresh();
}

void BoardView::addLines(const BoardTag& board) {
  lines.clear();
  for (const LineTag* tag : board.LinesTags()) {
    engine::Node& node = look::AddBox(*Places, tag->GetNode().Name).GetNode();
    auto& line = node.Add<LineView>();
    line.Setup(*tag);
    engine::Node& row = look::AddRow(node, "Colonists", -12);
    row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
    engine::Rectangle::Of(row).SetAnchoredPosition(line.Middle());
    line.Colonists = row;
    auto& button = node.Add<engine::Button>();
    Listen(button.Clicked, [this, entity = tag->Entity] { OnSelectedPathChanged(entity, {}, false); });
    lines.emplace_back(line);
  }
}

void BoardView::addCities(const BoardTag& board) {
  cities.clear();
  for (const CityTag* tag : board.CitiesTags()) {
    auto& city = AddCityView(*Places, tag->Entity, tag->GetNode().Name, tag->CityType == CityType::Capital);
    placeAt(city, tag->GetTransform().Position());
    Listen(makeClickable(city.GetNode()).Clicked, [this, entity = tag->Entity] { OnCityClicked(entity); });
    cities.emplace_back(city);
  }
}

void BoardView::addProvinces(const BoardTag& board) {
  provinces.clear();
  for (const ProvinceTag* tag : board.ProvincesTags()) {
    auto& sign = AddProvinceSign(*Places, tag->Entity, tag->GetNode().Name);
    placeAt(sign, tag->GetTransform().Position() + glm::vec3(tag->HeaderMarker, 0));
    Listen(makeClickable(sign.GetNode()).Clicked, [this, entity = tag->Entity] { OnProvinceCliceked(entity); });
    provinces.emplace_back(sign);
  }
}

glm::vec3 BoardView::PositionOf(Entity place) const {
  const auto* board = GetScene().Find<BoardTag>();
  if (!board) return {};
  for (const CityTag* tag : board->CitiesTags()) {
    if (tag->Entity == place) return tag->GetTransform().Position();
  }
  for (const LineTag* tag : board->LinesTags()) {
    if (tag->Entity == place) return tag->MiddlePosition();
  }
  return {};
}

void BoardView::Refresh() {
  isRefreshRequested = false;
  const auto* model = GameModel::Instance();
  if (!model) return;
  for (const auto& line : lines) line->Show(*model);
  for (const auto& province : provinces) province->Show(*model);
  RefreshCities();
}

void BoardView::RefreshCities() {
  const auto* model = GameModel::Instance();
  if (!model) return;
  for (const auto& city : cities) city->Show(*model);
}

void BoardView::OnLateUpdate() {
  if (isRefreshRequested) Refresh();
}

}  // namespace game
