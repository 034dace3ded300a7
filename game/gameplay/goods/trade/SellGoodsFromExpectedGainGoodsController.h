#pragma once

#include "game/gameplay/controller/windows/ISellGoodsFromExpectedGainGoodsController.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// A good of a province may be sold at once: the player keeps it or takes the coins.
class SellGoodsFromExpectedGainGoodsController : public ISellGoodsFromExpectedGainGoodsController {
public:
  // Its parts.
  engine::Ref<TextWithIcon> Header;
  engine::Ref<TextWithIcon> Description;
  engine::Ref<CustomInteractabilityButton_core> KeepButton;
  engine::Ref<TextWithIcon> KeepText;
  engine::Ref<CustomInteractabilityButton_core> SellButton;
  engine::Ref<TextWithIcon> SellText;

  void Setup(ForumTileType tile, const GoodTypeWithQuantity& good, int32_t coins) override;
  void SetKeebButtonInteractability(bool interactable) override;

protected:
  void OnCreated() override;
};

void AddSellOrKeepWindow(engine::Node& screen);

}  // namespace game
