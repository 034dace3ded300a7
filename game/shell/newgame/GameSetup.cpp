#include "game/shell/newgame/GameSetup.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/catalogue/maps/MapDataHelper.h"
#include "game/rules/model/NewGameData.h"
#include "game/services/texts/FillText.h"
#include "game/shell/newgame/ActiveModulesView.h"

namespace game {

std::string GameSetup::RecommendedPlayers(MapName name) {
  const auto map = MapDataHelper::GetMap(name);
  return Translate("LKey_Recommended",
                   {std::to_string(map.RecommendedPlayersMin), std::to_string(map.RecommendedPlayersMax)});
}

void GameSetup::OnEnabled() {
  const auto& data = NewGameData::Instance();
  const auto map = MapDataHelper::GetMap(data.MapName);
  MapImage->SetPicture(SpritesManager::GetSpriteForMapSquare(map.Name));
  MapNameText->SetText(LocalizationHelper::GetLocalizedMapName(map.Name));
  RecommendedPlayersText->SetText(RecommendedPlayers(map.Name));
  ModulesText->SetText(ActiveModulesView::IconsOf(data.RulesDataContainer.value_or(RulesDataContainer{})));
}

}  // namespace game
