#include "game/gameplay/board/BoardView.h"

#include "game/gameplay/board/BoardTag.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/model/GameModel.h"

namespace game {

void BoardView::Setup() {
  const auto* model = GameModel::Instance();
  const auto* board = GetScene().Find<BoardTag>();
  if (!model || !board) return;
  Camera->SetBounds(ReadBoard(model->MapName()).Size * 0.5f);
  Map->Show(model->MapName());
  Canvas->Setup(*board);
  Listen(Canvas->ProvinceSignClicked, [this](Entity province) { OnProvinceCliceked(province); });
  Listen(Ground->Clicked, [this] { OnMapClicked(); });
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
