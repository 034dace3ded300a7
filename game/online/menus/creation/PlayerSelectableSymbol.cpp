/*
 * Takes the picture and the tint from SymbolColor, so that must be set first; groupMode affects
 * only the tint.
 */
#include "game/online/menus/creation/PlayerSelectableSymbol.h"

#include "game/catalogue/SpritesManager.h"
#include "game/windows/look/PlayerTint.h"

namespace game {

void PlayerSelectableSymbol::RefreshSymbolView(bool groupMode) {
  PlayerSymbolIconImage->SetPicture(SpritesManager::GetPlayerIcon(SymbolColor));
  PlayerSymbolIconImage->SetColor(TintOf(SymbolColor, groupMode));
}

}  // namespace game
