#include "game/gameplay/controller/board/IBoardView.h"

#include "game/gameplay/controller/board/IProvinceView.h"

namespace game {

IBoardView::~IBoardView() = default;

IProvinceView& IBoardView::GetProvinceViewByEntity(Entity /*province*/) {
  static IProvinceView none;
  return none;
}

}  // namespace game
