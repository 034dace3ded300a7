#pragma once

#include "game/gameplay/controller/windows/ISellGoodsFromExpectedGainGoodsController.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

/// The window in which the player keeps a good from a province or sells it at once.
class SellGoodsFromExpectedGainGoodsController : public ISellGoodsFromExpectedGainGoodsController {
public:
  // Parts, which are set when the view is built.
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
