#include "game/shell/newgame/MapPreviewElement.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"

namespace game {

void MapPreviewElement::Setup(MapName mapName) {
  MapHeaderText->SetText(LocalizationHelper::GetLocalizedMapName(mapName));
  MapImage->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(mapName));
}

}  // namespace game
