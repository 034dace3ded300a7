#include "game/online/menus/creation/PlayerSelectableSymbol.h"

#include "game/catalogue/SpritesManager.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

void PlayerSelectableSymbol::RefreshSymbolView(bool groupMode) {
  const auto color =
      groupMode ? EnumsLogic::GetPlayerGroupColor32(SymbolColor) : EnumsLogic::GetPlayerColor32(SymbolColor);
  PlayerSymbolIconImage->SetPicture(SpritesManager::GetPlayerIcon(SymbolColor));
  PlayerSymbolIconImage->SetColor(ColorExtender::FromBytes(color.R, color.G, color.B, color.A));
}

}  // namespace game
