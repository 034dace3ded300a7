#include "game/gameplay/controller/board/IBoardCanvas.h"

#include "game/gameplay/controller/board/ICityElementBase.h"
#include "game/gameplay/controller/board/ILineViewUI.h"
#include "game/gameplay/controller/board/IProvinceBonusToken.h"

namespace game {

IBoardCanvas::~IBoardCanvas() = default;

ICityElementBase& IBoardCanvas::GetCityElement(Entity /*city*/) {
  static ICityElementBase none;
  return none;
}

ILineViewUI& IBoardCanvas::GetLineViewUIByLineEntity(Entity /*line*/) {
  static ILineViewUI none;
  return none;
}

IProvinceBonusToken& IBoardCanvas::GetProvinceBonusToken(Entity /*province*/) {
  static IProvinceBonusToken none;
  return none;
}

}  // namespace game
