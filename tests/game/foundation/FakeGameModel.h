#pragma once

#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/JsonValues.h"
#include "game/foundation/SavedGameData.h"

namespace game {

/// A game without rules. It has a name, a round and a world of any size.
class FakeGameModel : public GameModelBase_core {
public:
  FakeGameModel(std::string name, int32_t round, std::string version = "2.0.0", std::string world = "d29ybGQ=")
      : round(round), world(std::move(world)) {
    gameName = std::move(name);
    gameAppVersion = std::move(version);
    gameNetworkMode = game::GameNetworkMode::Local;
  }

  explicit FakeGameModel(const JsonDictionary& dictionary)
      : FakeGameModel(initObject<std::string>(dictionary, "gameName"),
                      dictionary.Contains("round") ? initObject<int32_t>(dictionary, "round") : 0,
                      initObject<std::string>(dictionary, "gameVersion"), dictionary.At("world")) {}

  static std::unique_ptr<GameModelBase_core> Make(const JsonDictionary& dictionary) {
    return std::make_unique<FakeGameModel>(dictionary);
  }

  std::unique_ptr<GameModelBase_core> GetCopy() const override { return std::make_unique<FakeGameModel>(*this); }

  JsonDictionary toDict() const override {
    JsonDictionary dictionary;
    AddObject(dictionary, "gameName", gameName);
    AddObject(dictionary, "gameVersion", gameAppVersion);
    AddObject(dictionary, "round", round);
    AddByteArrayFormatedString(dictionary, "world", world);
    return dictionary;
  }

  void FillSavedGameData(SavedGameData& record) const override {
    record.Round = round;
    record.SaveMap = MapName::Italy;
    record.PlayersData = {{PlayerType::Human, PlayerColor::Red}, {PlayerType::AIEasy, PlayerColor::Blue}};
  }

  std::string_view Fault() const override { return fault; }
  void Damage() { fault = "a fault"; }

  int32_t Round() const { return round; }
  const std::string& World() const { return world; }

private:
  int32_t round;
  std::string world;
  std::string_view fault;
};

}  // namespace game
