#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// A toggle for a good that can be chosen: its picture, its price below it, and the number of goods in the corner.
class GoodToggle : public CustomInteractabilityToggle_core {
public:
  GoodType Good() const { return good; }
  /// Sets the good and its picture. The quantity only matters for fish, since two or more have a picture of their own.
  void SetGood(const GoodTypeWithQuantity& shown);
  /// Sets the number in the corner; an empty text hides it.
  void SetNumber(std::string_view text);
  void SetPrice(std::string_view text);

  // Parts, which are set when the view is built.
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<TextWithIcon> Number;
  engine::Ref<TextWithIcon> Price;

private:
  GoodType good = GoodType::NONE;
};

/// Adds a toggle of this size. The picture fills the space above the price.
GoodToggle& AddGoodToggle(engine::Node& parent, std::string name, const glm::vec2& size);

}  // namespace game
