#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Element.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// The price of a house in a city: goods and coins. What the player lacks is marked.
class CityCost : public engine::Element {
public:
  /// Shows a price. `usualCoins` is the number of coins that a house costs without forum tiles. If the price has fewer
  /// coins, their number is green.
  void Show(const CostData& cost, int32_t usualCoins = 0);
  /// Marks a good as missing. GoodType::NONE stands for coins.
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
