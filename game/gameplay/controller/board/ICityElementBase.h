#pragma once

#include <cstdint>
#include <functional>

#include "game/rules/model/Enumerations.h"

namespace game {

enum class PlayerColor : int32_t;
struct CostData;

/// A city as the player sees it on the board.
class ICityElementBase {
public:
  virtual ~ICityElementBase() = default;

  virtual void SetSelected(bool /*selected*/) {}
  virtual void EnableSelectionAnimation(bool /*enabled*/) {}
  virtual void SetAsAvailableToSelect(bool /*available*/, bool /*animateHover*/, bool /*showGoodBackground*/) {}
  /// Greyed if not.
  virtual void SetViewAsAvailable(bool /*available*/) {}
  virtual void ShowGlow(int32_t /*playerId*/, bool /*withGlowOnColonists*/) {}
  virtual void ResetGlow() {}
  virtual void ShadeOff(bool /*shaded*/) {}
  virtual void ShadeOffWithoutHouses(bool /*shaded*/) {}
  virtual void PulseCity() {}
  /// The house of that player has just been built.
  virtual void PlayOneShotOfBuildingAnimation(int32_t /*playerId*/) {}
  virtual void PlayOneShotOfProductionAnimation() {}
  /// New colonists have come.
  virtual void PlayOneShotOfRecruitAnimation(bool /*ofBothKinds*/) {}
  /// An animation shows the change that the next refresh would show too early.
  virtual void IgnoreNextRefresh() {}

  // Colonists who are about to come.
  virtual void AddBoughtColonist(int32_t /*playerId*/, ColonistType /*type*/) {}
  virtual void ResetBoughtColonist(int32_t /*playerId*/, ColonistType /*type*/) {}
  virtual void AnimateBuyColonists(int32_t /*playerId*/, std::function<void()> finished) { finished(); }

  // A house that the player thinks of.
  virtual void CreateTemporaryHouse(PlayerColor /*color*/, bool /*groupMode*/, bool /*withoutAnimation*/) {}
  virtual void RemoveDummyHouse() {}
  /// All glows of building off.
  virtual void ResetBuildGlow() {}
  /// Flashes red.
  virtual void CantBuildGlow() {}

  // Its price. NONE stands for coins.
  /// What it would cost beside what is chosen already.
  virtual void ShowCost(const CostData& /*cost*/) {}
  virtual void SetMissing(GoodType /*good*/) {}
  virtual void ResetMissing() {}
  virtual void AnimateMissing() {}
  virtual void SetDefaultCost() {}
};

}  // namespace game
