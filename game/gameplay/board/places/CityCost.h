#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Element.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// What a house costs: its goods and its coins. What the player lacks is marked.
class CityCost : public engine::Element {
public:
  void Show(const CostData& cost);
  /// NONE stands for coins.
  void SetMissing(GoodType good);
  void ResetMissing();
  void AnimateMissing();
  void ShadeOff(bool shaded);

private:
  void build();

  std::optional<CostData> shown;
  std::vector<GoodType> missing;
};

CityCost& AddCityCost(engine::Node& parent);

}  // namespace game
