#include "game/shell/newgame/MapListElement.h"

#include <fmt/format.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/FillText.h"

namespace game {

void MapListElement::Setup(const game::MapData& mapData) {
  data = mapData;
  const auto fill = [](std::string_view key, std::initializer_list<int> numbers) {
    std::vector<std::string> texts;
    for (const int number : numbers) texts.push_back(std::to_string(number));
    return Translate(key, texts);
  };
  Miniature->SetPicture(SpritesManager::GetSpriteForMapSquare(data.Name));
  MapNameText->SetText(LocalizationHelper::GetLocalizedMapName(data.Name));
  SizeText->SetText(fill("LKey_Menu_MapSize", {data.CitiesCount, data.ProvincesCount}));
  RecommendedPlayersText->SetText(fill("LKey_Recommended", {data.RecommendedPlayersMin, data.RecommendedPlayersMax}));
}

}  // namespace game
