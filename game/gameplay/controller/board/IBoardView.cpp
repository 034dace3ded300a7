#include "game/gameplay/controller/board/IBoardView.h"

#include "game/gameplay/controller/StandIn.h"
#include "game/gameplay/controller/board/IProvinceView.h"

namespace game {

IProvinceView& IBoardView::StandIn::GetProvinceViewByEntity(Entity /*province*/) {
  return StandInFor<IProvinceView>();
}

}  // namespace game
