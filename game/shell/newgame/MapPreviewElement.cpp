#include "game/shell/newgame/MapPreviewElement.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/catalogue/maps/MapDataHelper.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

std::string noteOn(MapName map) {
  if (map == MapDataHelper::GetMapList().front().Name)
    return LanguageManager::GetLocalized("LKey_Menu_MapForBeginners");
  const bool hasRules = MapDataHelper::GetMap(map).RulesModification == RulesModification::Yes;
  if (!hasRules) return {};
  return LanguageManager::GetLocalized("LKey_Menu_MapWithRules") + " " +
         LocalizationHelper::GetLocalizedMapDescription(map);
}

}  // namespace

void MapPreviewElement::Setup(MapName mapName) {
  MapHeaderText->SetText(LocalizationHelper::GetLocalizedMapName(mapName));
  MapImage->SetPicture(SpritesManager::GetSelectionPreviewSpriteForMap(mapName));
  Note->SetText(noteOn(mapName));
}

}  // namespace game
