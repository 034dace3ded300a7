#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Element.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// The price of a house in a city: its goods and coins. Those that the player lacks are marked.
class CityCost : public engine::Element {
public:
  /// Shows a price. `usualCoins` is the number of coins without the player's forum tiles; a lower number is green.
  void Show(const CostData& cost, int32_t usualCoins = 0);
  /// Marks a good that the player lacks. NONE stands for coins.
  void SetMissing(GoodType good);
  void ResetMissing();
  void AnimateMissing();
  void ShadeOff(bool shaded);

private:
  void build();

  std::optional<CostData> shown;
  int32_t usual = 0;
  std::vector<GoodType> missing;
};

CityCost& AddCityCost(engine::Node& parent);

}  // namespace game
