#include "game/shell/newgame/StartTutorial.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/rules/model/NewGameData.h"
#include "game/shell/loading/SceneLoader_core.h"

namespace game {

void StartTutorial() {
  NewGameData data;
  // The opponent is blue, but goes by the name of the yellow player.
  data.PlayersData = {
      {LocalizationHelper::GetLocalizedPlayerName(PlayerColor::Red), PlayerType::Human, PlayerColor::Red},
      {LocalizationHelper::GetLocalizedPlayerName(PlayerColor::Yellow), PlayerType::AIEasy, PlayerColor::Blue}};
  data.RulesDataContainer.emplace();
  data.RulesDataContainer->ruleVariantShowOpponentsCards = RuleVariantShowOpponentsCards::Enabled;
  data.MapName = MapName::DivoziduRevorav;
  data.GameModeType = GameModeType::Tutorial;
  SceneLoader_core::Instance().LoadNewGame(data);
}

}  // namespace game
