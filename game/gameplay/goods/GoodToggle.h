#pragma once

#include "engine/interface/PictureView.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// A good that can be chosen: its picture, below it what one costs or brings, and in the corner how many there are.
class GoodToggle : public CustomInteractabilityToggle_core {
public:
  GoodType Good() const { return good; }
  /// Two fish or more have a picture of their own.
  void SetGood(const GoodTypeWithQuantity& shown);
  /// None for an empty text.
  void SetNumber(std::string_view text);
  void SetPrice(std::string_view text);

  // Its parts.
  engine::Ref<engine::PictureView> Picture;
  engine::Ref<TextWithIcon> Number;
  engine::Ref<TextWithIcon> Price;

private:
  GoodType good = GoodType::NONE;
};

/// Its picture takes what the price leaves of the size.
GoodToggle& AddGoodToggle(engine::Node& parent, std::string name, const glm::vec2& size);

}  // namespace game
