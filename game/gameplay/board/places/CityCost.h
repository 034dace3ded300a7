#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Element.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// What a house costs: its goods and its coins. What the player lacks is marked.
class CityCost : public engine::Element {
public:
  /// A tile can lower what it usually costs in coins.
  void Show(const CostData& cost, int32_t usualCoins = 0);
  /// NONE stands for coins.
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
