#include "game/gameplay/controller/board/IBoardCanvas.h"

#include "game/gameplay/controller/StandIn.h"
#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/board/ILineViewUI.h"
#include "game/gameplay/controller/board/IProvinceBonusToken.h"

namespace game {

// The entity is ignored, even a null one. Callers can therefore chain a call onto the result
// without checking whether a board exists.
ICityElementBase& IBoardCanvas::StandIn::GetCityElement(Entity /*city*/) {
  return StandInFor<ICityElementBase>();
}

ILineViewUI& IBoardCanvas::StandIn::GetLineViewUIByLineEntity(Entity /*line*/) {
  return StandInFor<ILineViewUI>();
}

IProvinceBonusToken& IBoardCanvas::StandIn::GetProvinceBonusToken(Entity /*province*/) {
  return StandInFor<IProvinceBonusToken>();
}

}  // namespace game
