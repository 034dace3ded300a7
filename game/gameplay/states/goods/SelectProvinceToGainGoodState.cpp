#include "game/gameplay/states/goods/SelectProvinceToGainGoodState.h"

#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"

namespace game {

void SelectProvinceToGainGoodState::showGains() {
  const Entity province = selectedProvince();
  std::vector<GoodTypeWithQuantity> goods;
  if (province) goods.push_back(gameModel().GetSystem<ProvincesSystem>().GetProductionGood(province));
  showHint(Translate("LKey_ConfirmProvince"));
  showGoods(goods);
}

void SelectProvinceToGainGoodState::OnConfirmButtonClicked() {
  if (!selectedProvince() || !isExpected<SelectProvinceToGainGoodE>()) return;
  makeMove(SelectProvinceToGainGoodA{selectedProvince()}, gameModel().GetCurrentPlayerId());
  decideNextState();
}

}  // namespace game
