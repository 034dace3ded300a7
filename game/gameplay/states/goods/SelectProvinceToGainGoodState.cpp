#include "game/gameplay/states/goods/SelectProvinceToGainGoodState.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

void SelectProvinceToGainGoodState::showGains() {
  const Entity province = selectedProvince();
  std::vector<GoodTypeWithQuantity> goods;
  if (province) goods.push_back(gameModel().GetSystem<ProvincesSystem>().GetProductionGood(province));
  showGoods(goods, LanguageManager::GetLocalized(province ? "LKey_ConfirmProvince" : "LKey_ChooseProvince"),
            "LKey_Production Subcategory");
}

void SelectProvinceToGainGoodState::OnConfirmButtonClicked() {
  if (!selectedProvince() || !isExpected<SelectProvinceToGainGoodE>()) return;
  makeMove(SelectProvinceToGainGoodA{selectedProvince()}, gameModel().GetCurrentPlayerId());
  decideNextState();
}

}  // namespace game
