#pragma once

#include <functional>
#include <optional>
#include <random>
#include <vector>

#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/NewGameData.h"

namespace game {

class GameModel;
class ReadableGame;

/// The modules of a game. Numbers in a row differ in most of them; 144 in a row are all combinations.
NewGameData ModulesOf(int number, MapName map);

/// Answers whatever a game expects, by chance. Not every answer is legal.
class RandomPlayer {
public:
  explicit RandomPlayer(uint32_t seed) : random(seed) {}

  /// An answer to one of the current actions; none when the game is over.
  std::optional<ActionInfo> Answer(GameModel& model);
  /// To be told after each answer. Some actions must be answered and have no legal answer: then the player goes back to
  /// the choice that led there.
  void Learn(GameModel& model, ActionStatus status);

  /// Plays for everybody, up to there or to the end of the game.
  void PlayUntil(GameModel& model, const std::function<bool(const ReadableGame&)>& isReached);
  /// The same to the end, which comes soon: chance builds slowly, so it gets money and needs few houses.
  void PlayShortGame(GameModel& model);

private:
  int32_t draw(int32_t count) { return static_cast<int32_t>(random() % static_cast<uint32_t>(count)); }
  template <typename T>
  T pick(const std::vector<T>& list) {
    return list.empty() ? T() : list[draw(static_cast<int32_t>(list.size()))];
  }
  bool chance(int32_t percent) { return draw(100) < percent; }
  ColonistType drawColonist() { return chance(50) ? ColonistType::LandColonist : ColonistType::SeaColonist; }
  GoodType drawGood() { return EnumsLogic::ToGoodType(1 + draw(7)); }
  /// False where the action is none of the market, the storehouse or the provinces.
  bool answerWithGoods(GameModel& model, Entity action, ActionInfo& answer);
  static std::vector<int32_t> payableCounters(GameModel& model, int32_t playerId, int32_t spot);
  std::vector<engine::Record> drawGain(GameModel& model, int32_t playerId, const std::vector<GainGoodE>& offer);
  std::vector<engine::Record> drawRoute(GameModel& model, int32_t playerId, ColonistType colonistType);
  std::vector<engine::Record> drawPayment(GameModel& model, int32_t playerId, const std::vector<PayGoodsE>& price);

  std::mt19937 random;
  int refusals = 0;
};

}  // namespace game
