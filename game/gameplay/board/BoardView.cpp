#include "game/gameplay/board/BoardView.h"

#include <algorithm>

#include "game/gameplay/board/BoardTag.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/GameModel.h"

namespace game {

namespace {

/// They are seen from farther away.
constexpr MapName LargeMaps[] = {MapName::Aegyptus, MapName::Germania};
constexpr float RoomAroundStart = 1.25f;

}  // namespace

void BoardView::Setup() {
  const auto* model = GameModel::Instance();
  const auto* board = GetScene().Find<BoardTag>();
  if (!model || !board) return;
  Camera->SetBoard(ReadBoard(model->MapName()).Size, std::ranges::count(LargeMaps, model->MapName()) > 0);
  Map->Show(model->MapName());
  Canvas->Setup(*board);
  Listen(Canvas->ProvinceSignClicked, [this](Entity province) { OnProvinceCliceked(province); });
  Listen(Ground->Clicked, [this] { OnMapClicked(); });
  showStart(*board, *model);
}

void BoardView::showStart(const BoardTag& board, const GameModel& model) {
  std::vector<glm::vec3> places;
  const auto cities = model.GetSystem<CitiesSystem>().GetStartingCities();
  for (const CityTag* tag : board.CitiesTags()) {
    if (std::ranges::count(cities, tag->Entity) > 0) places.push_back(tag->GetTransform().Position());
  }
  if (places.empty()) {
    for (const auto* tag : board.SeaStartingPlacesTags()) places.push_back(tag->GetTransform().Position());
  }
  Camera->MoveClearViewToTransformList(places, RoomAroundStart);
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

}  // namespace game
