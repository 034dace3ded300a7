#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// The price of a house in a city: goods and coins. What the player lacks is marked.
class CityCost : public engine::Element {
public:
  /// Shows a price. `usual` is the price without forum tiles. If `cost` has fewer coins, their number is green, with
  /// the usual one in brackets beside it. Goods that needn't be paid are struck out.
  void Show(const CostData& cost, const CostData& usual);
  /// Marks a good as missing. GoodType::NONE stands for coins.
  void SetMissing(GoodType good);
  void ResetMissing();
  void AnimateMissing();
  void ShadeOff(bool shaded);

private:
  void build();

  engine::PictureView& addIcon(bool isMissing);
  engine::Label& addNumber(std::string name, const std::string& text, float size);

  std::optional<CostData> shown;
  CostData full;
  /// Whether a house stands before the price, so that players who can't tell colours see what it is for.
  bool hasHouse = false;
  std::vector<GoodType> missing;
};

CityCost& AddCityCost(engine::Node& parent);

}  // namespace game
