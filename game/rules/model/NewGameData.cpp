#include "game/rules/model/NewGameData.h"

#include <algorithm>

#include "game/foundation/JsonValues.h"

namespace game {

NewPlayerData::NewPlayerData(const JsonDictionary& dict) {
  PlayerName = initObject<std::string>(dict, "playerName");
  PlayerColor = initObject<game::PlayerColor>(dict, "playerColor");
  PlayerType = initObject<game::PlayerType>(dict, "playerType");
}

JsonDictionary NewPlayerData::toDict() const {
  JsonDictionary dict;
  AddObject(dict, "playerName", RemoveIllegalCharactersFromString(PlayerName));
  AddObject(dict, "playerColor", PlayerColor);
  AddObject(dict, "playerType", PlayerType);
  return dict;
}

NewGameData::NewGameData(const JsonDictionary& dict) {
  const auto read = [&]<typename T>(std::string_view key, T& value) {
    if (dict.Contains(key)) value = initObject<T>(dict, key);
  };
  read("mapName", MapName);
  read("gameNetworkMode", GameNetworkMode);
  read("gameModeType", GameModeType);
  read("gameName", GameName);
  read("gameVersion", GameAppVersion);
  if (dict.Contains("playersData")) {
    for (const auto& seat : initList<NewPlayerData>(dict, "playersData")) PlayersData.push_back(seat);
  }
  if (dict.Contains("singleGameData")) {
    RulesDataContainer.emplace().SetupFromHashedValue(initObject<int64_t>(dict, "singleGameData"));
    if (!RulesDataContainer->IsValid()) throw std::invalid_argument("the rule variants of a new game do not exist");
  }
}

JsonDictionary NewGameData::toDict() const {
  JsonDictionary dict;
  AddObject(dict, "mapName", MapName);
  AddObject(dict, "gameNetworkMode", GameNetworkMode);
  AddObject(dict, "gameModeType", GameModeType);
  AddList(dict, "playersData", std::vector<NewPlayerData>(PlayersData.begin(), PlayersData.end()));
  AddObject(dict, "gameName", RemoveIllegalCharactersFromString(GameName));
  AddObject(dict, "gameVersion", GameAppVersion);
  if (RulesDataContainer) AddObject(dict, "singleGameData", RulesDataContainer->GetHashedValue());
  return dict;
}

std::unique_ptr<NewGameData_core> NewGameData::GetCopy() const {
  auto copy = std::make_unique<NewGameData>(*this);
  copy->TutorialData.reset();
  return copy;
}

NewGameData& NewGameData::Instance() {
  auto& shared = NewGameData_core::Instance();
  if (auto* data = dynamic_cast<NewGameData*>(&shared)) return *data;
  auto data = std::make_unique<NewGameData>();
  data->TutorialData = shared.TutorialData;
  SetInstance(std::move(data));
  return static_cast<NewGameData&>(NewGameData_core::Instance());
}

void NewGameData::SortPlayersInColorOrder() {
  std::ranges::stable_sort(PlayersData, {}, &NewPlayerData_core::PlayerColor);
}

}  // namespace game
