#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/DataRecords.h"

namespace game {

/// The price of a house in a city: goods and coins. What the player lacks is pale.
class CityCost : public engine::Element {
public:
  /// Shows a price. `usual` is the price without forum tiles. If `cost` has fewer coins, their number is green, with
  /// the usual one in brackets beside it. Goods that needn't be paid are struck out.
  void Show(const CostData& cost, const CostData& usual);
  /// Marks a good as missing. GoodType::NONE stands for coins.
  void SetMissing(GoodType good);
  void ResetMissing();
  /// Lets everything that is missing light up in red for a moment.
  void AnimateMissing();
  void ShadeOff(bool shaded);

private:
  /// A picture or a number in the price.
  struct Sign {
    /// The good that it stands for; NONE for coins.
    GoodType Good;
    engine::Ref<engine::Graphic> Look;
    /// Its alpha while the player has the good.
    float Alpha = 1;
  };

  void build();
  bool isMissing(const Sign& sign) const;
  void refreshMissing();
  engine::PictureView& addIcon();
  void addCoins();
  engine::Label& addNumber(std::string name, const std::string& text, float size);

  std::optional<CostData> shown;
  CostData full;
  /// Whether a house stands before the price, so that players who can't tell colours see what it is for.
  bool hasHouse = false;
  std::vector<Sign> signs;
  std::vector<GoodType> missing;
};

CityCost& AddCityCost(engine::Node& parent);

}  // namespace game
