#pragma once

#include <string_view>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

class GameModel;
class GameplayHelper;

/// Questions about the game of the tutorial, and the changes that the tutorial makes to it.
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

  // Places on the board that the tutorial uses.
  Entity City(std::string_view name) const;
  Entity Province() const;
  bool IsNamed(Entity place, std::string_view name) const;
  /// The lines to which the two colonists have to move first: one on land, one at sea.
  const std::vector<Entity>& TargetLines() const { return targetLines; }
  bool IsOccupied(Entity line) const;
  /// Whether the player's colonists are on the target lines. WrongLines if one is elsewhere, Invalid if one hasn't
  /// moved yet.
  ValidateTargetLineResult ValidateTargetLines() const;
  bool HasHouseInCityToBuild() const;

  // Changes to the game that its rules don't provide for.
  void SetHoldsPraefectusMagnus(GameModel& game, bool holds) const;
  void GiveCoins(GameModel& game, int32_t coins) const;
  /// Gives the player the price of a colonist, one food and one tool, as far as he lacks them.
  void GivePriceOfColonist(GameModel& game) const;

private:
  Entity lineBetween(std::string_view first, std::string_view second) const;

  const ReadableGame& model;
  int32_t player;
  std::vector<Entity> targetLines;
};

}  // namespace game
