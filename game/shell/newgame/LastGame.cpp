#include "game/shell/newgame/LastGame.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/maps/MapDataHelper.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/shell/loading/SceneLoader_core.h"

namespace game {

namespace {

constexpr PlayerColor Colors[] = {PlayerColor::Red, PlayerColor::Yellow, PlayerColor::Green, PlayerColor::Orange};

}  // namespace

NewGameData LikeLastGame() {
  const auto& prefs = GlobalPrefsExtensions::Instance();
  NewGameData data;
  data.MapName = MapDataHelper::GetMap(prefs.LastMap.Get()).Name;
  if (data.MapName == MapName::Invalid) data.MapName = MapDataHelper::GetMapList().front().Name;
  data.RulesDataContainer = RulesOfLastGame();
  for (const auto& seat : prefs.GetPlayersPreferredData<NewPlayerData>()) data.PlayersData.push_back(seat);
  if (data.PlayersData.empty()) {
    data.PlayersData = DefaultSeats(data.RulesDataContainer->ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled);
  }
  return data;
}

bool StartGameLikeLast() {
  auto& games = SavedGamesManager::Instance();
  if (games.GetFreeLocalSlotId() == -1) return false;
  games.ResetCurrentOpenedId();
  SceneLoader_core::Instance().LoadNewGame(LikeLastGame());
  return true;
}

RulesDataContainer RulesOfLastGame() {
  RulesDataContainer rules;
  rules.SetupFromHashedValue(GlobalPrefsExtensions::Instance().LastRulesData.Get());
  if (!rules.IsValid()) rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  return rules;
}

std::vector<NewPlayerData_core> DefaultSeats(bool teamPlay) {
  const size_t people = teamPlay ? 2 : 1;
  const size_t count = teamPlay ? 4 : 3;
  std::vector<NewPlayerData_core> seats;
  for (size_t index = 0; index < count; ++index) {
    seats.push_back(SeatOf(Colors[index], index < people ? PlayerType::Human : PlayerType::AIEasy));
  }
  return seats;
}

NewPlayerData_core SeatOf(PlayerColor color, PlayerType type) {
  return {LocalizationHelper::GetLocalizedPlayerName(color), type, color};
}

}  // namespace game
