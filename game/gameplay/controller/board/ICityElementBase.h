#pragma once

#include <cstdint>
#include <functional>

#include "game/rules/model/ColonistType.h"
#include "game/rules/model/GoodType.h"

namespace game {

enum class PlayerColor : int32_t;
struct CostData;

/// A city as the player sees it on the board.
class ICityElementBase {
public:
  struct StandIn;
  virtual ~ICityElementBase() = default;

  virtual void SetSelected(bool selected) = 0;
  /// Starts or stops the animation by which a city shows that it can be selected.
  virtual void EnableSelectionAnimation(bool enabled) = 0;
  virtual void SetAsAvailableToSelect(bool available) = 0;
  /// Shows the city normally if it is available, and otherwise greyed out.
  virtual void SetViewAsAvailable(bool available) = 0;
  virtual void ShowGlow(int32_t playerId, bool withGlowOnColonists) = 0;
  virtual void ResetGlow() = 0;
  virtual void ShadeOff(bool shaded) = 0;
  virtual void ShadeOffWithoutHouses(bool shaded) = 0;
  virtual void PulseCity() = 0;
  /// Plays the animation of a house that a player has just built.
  virtual void PlayOneShotOfBuildingAnimation(int32_t playerId) = 0;
  virtual void PlayOneShotOfProductionAnimation() = 0;
  /// Plays the animation of new colonists in the city.
  virtual void PlayOneShotOfRecruitAnimation(bool ofBothKinds) = 0;

  // A preview of the colonists that the player is about to buy.
  virtual void AddBoughtColonist(int32_t playerId, ColonistType type) = 0;
  virtual void ResetBoughtColonist(int32_t playerId, ColonistType type) = 0;
  virtual void AnimateBuyColonists(int32_t playerId, std::function<void()> finished) = 0;

  // A preview of a house that the player is about to build.
  virtual void CreateTemporaryHouse(PlayerColor color, bool withoutAnimation) = 0;
  virtual void RemoveDummyHouse() = 0;
  /// Ends all glows that show where the player can build.
  virtual void ResetBuildGlow() = 0;
  /// Lets the city flash in red, to show that no house can be built here.
  virtual void CantBuildGlow() = 0;

  // The price tag. GoodType::NONE stands for coins.
  /// Shows this price for a house in place of the usual one, until SetDefaultCost is called.
  virtual void ShowCost(const CostData& cost) = 0;
  virtual void SetMissing(GoodType good) = 0;
  virtual void ResetMissing() = 0;
  virtual void AnimateMissing() = 0;
  virtual void SetDefaultCost() = 0;
};

struct ICityElementBase::StandIn : ICityElementBase {
  void SetSelected(bool) override {}
  void EnableSelectionAnimation(bool) override {}
  void SetAsAvailableToSelect(bool) override {}
  void SetViewAsAvailable(bool) override {}
  void ShowGlow(int32_t, bool) override {}
  void ResetGlow() override {}
  void ShadeOff(bool) override {}
  void ShadeOffWithoutHouses(bool) override {}
  void PulseCity() override {}
  void PlayOneShotOfBuildingAnimation(int32_t) override {}
  void PlayOneShotOfProductionAnimation() override {}
  void PlayOneShotOfRecruitAnimation(bool) override {}
  void AddBoughtColonist(int32_t, ColonistType) override {}
  void ResetBoughtColonist(int32_t, ColonistType) override {}
  void AnimateBuyColonists(int32_t, std::function<void()> finished) override { finished(); }
  void CreateTemporaryHouse(PlayerColor, bool) override {}
  void RemoveDummyHouse() override {}
  void ResetBuildGlow() override {}
  void CantBuildGlow() override {}
  void ShowCost(const CostData&) override {}
  void SetMissing(GoodType) override {}
  void ResetMissing() override {}
  void AnimateMissing() override {}
  void SetDefaultCost() override {}
};

}  // namespace game
