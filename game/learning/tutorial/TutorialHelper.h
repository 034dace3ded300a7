#pragma once

#include <string_view>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

class GameModel;
class GameplayHelper;

/// What the steps of the tutorial ask about its game.
class TutorialHelper {
public:
  static constexpr std::string_view CapitalName = "ROMA";
  static constexpr std::string_view CityToBuildName = "MASSILIA";
  static constexpr std::string_view CityToMoveName = "NOVARIA";
  static constexpr std::string_view ProvinceToSelectName = "GALLIA";

  enum class ValidateTargetLineResult { Invalid, OK, WrongLines };

  explicit TutorialHelper(const GameplayHelper& helper);

  const ReadableGame& Model() const { return model; }
  /// The seat of the player who learns.
  int32_t Player() const { return player; }
  template <typename Expected>
  bool IsAskedFor() const {
    return model.Expects<Expected>(player);
  }
  bool IsPlayersTurn() const { return model.GetCurrentPlayerId() == player; }
  bool HasPlayed(PersonalityType personality) const;

  // Places of the script.
  Entity City(std::string_view name) const;
  Entity Province() const;
  bool IsNamed(Entity place, std::string_view name) const;
  /// The first moves of both colonists lead there: one on land, one at sea.
  const std::vector<Entity>& TargetLines() const { return targetLines; }
  bool IsOccupied(Entity line) const;
  /// Whether his colonists stand exactly there.
  ValidateTargetLineResult ValidateTargetLines() const;
  bool HasHouseInCityToBuild() const;

  // What the script gives and takes, beside the rules.
  void SetHoldsPraefectusMagnus(GameModel& game, bool holds) const;
  void GiveCoins(GameModel& game, int32_t coins) const;
  /// One food and one tool, if he lacks them.
  void GivePriceOfColonist(GameModel& game) const;

private:
  Entity lineBetween(std::string_view first, std::string_view second) const;

  const ReadableGame& model;
  int32_t player;
  std::vector<Entity> targetLines;
};

}  // namespace game
