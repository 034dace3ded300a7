#include "game/gameplay/goods/trade/FinalSaleGoodsController.h"

#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/goods/trade/PlayerSaleGoodsElement.h"
#include "game/rules/goods/ConvertAllGoodsToCoinsSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 FinalSaleWindowSize{1100, 430};

void show(PlayerSaleGoodsElement& row, const ReadableGame& model, Entity player) {
  const auto sold =
      model.GetSystem<ConvertAllGoodsToCoinsSystem>().GetConvertedGoods(model.GetComponentData<PlayerID>(player).Value);
  std::vector<GoodTypeWithQuantity> goods;
  for (size_t index = 0; index < sold.size(); ++index) {
    if (sold[index] > 0) {
      goods.push_back({EnumsLogic::ToGoodType(static_cast<int32_t>(index)), static_cast<int32_t>(sold[index])});
    }
  }
  row.Setup(model.GetComponentData<ColorComponent>(player).Value, model.GetComponentData<Name>(player).Value.View(),
            goods, StorehouseGoodsValue(sold));
}

}  // namespace

void FinalSaleGoodsController::Open(bool animating) {
  IFinalSaleGoodsController::Open(animating);
  Refresh();
}

void FinalSaleGoodsController::Refresh() {
  const auto& model = GameOf(*this);
  const auto players = model.GetPlayersWithStorehouses();
  const auto count = static_cast<int>(players.size());
  while (Rows->ChildCount() < count) AddPlayerSale(*Rows);
  while (Rows->ChildCount() > count) Rows->Child(Rows->ChildCount() - 1).DestroyNow();
  for (int i = 0; i < count; ++i) {
    auto& row = *Rows->Child(i).Find<PlayerSaleGoodsElement>();
    show(row, model, players[static_cast<size_t>(i)].first);
    row.SetDivider(i + 1 < count);
  }
}

void AddFinalSaleWindow(engine::Node& screen) {
  GameWindow frame(screen, "FinalSale", "LKey_EndGame_Vesta", FinalSaleWindowSize);
  auto& window = frame.View.GetNode().Add<FinalSaleGoodsController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Goods Category";
  engine::Node& rows = look::AddColumn(*frame.Content, "Players");
  rows.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
  window.Rows = rows;
}

}  // namespace game
