#include "game/gameplay/goods/trade/BuyStartingGoodsWindow.h"

#include <fmt/format.h>

#include <numeric>

#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/controller/StorehousePreview.h"
#include "game/gameplay/goods/trade/TradeParts.h"
#include "game/rules/board/GoodsSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 StartingGoodsWindowSize{1000, 370};
constexpr glm::vec2 StartingGoodSize{150, 130};

}  // namespace

void BuyStartingGoodsWindow::OnCreated() {
  IBuyStartingGoodsWindow::OnCreated();
  for (const auto& [available, selected] : Offers) {
    const GoodType good = available->Good();
    Listen(available->OnToggleClicked, [this, good] {
      if (CanBuyGood(good)) {
        add(good, 1);
      } else {
        Refresh();
      }
    });
    Listen(selected->Clicked, [this, good] {
      if (selectedGoods[EnumsLogic::ToIndex(good)] > 0) add(good, -1);
    });
  }
}

void BuyStartingGoodsWindow::Setup(int32_t freeSpace, int32_t coins) {
  storageSpaceLeft = freeSpace;
  playersCoins = coins;
  selectedGoods = {};
  Refresh();
}

void BuyStartingGoodsWindow::ResetGoods() {
  selectedGoods = {};
  Refresh();
  OnGoodsChanged();
}

void BuyStartingGoodsWindow::add(GoodType good, int32_t count) {
  selectedGoods[EnumsLogic::ToIndex(good)] += count;
  Refresh();
  OnGoodsChanged();
}

int32_t BuyStartingGoodsWindow::GetStorageSpaceTaken() const {
  return static_cast<int32_t>(std::accumulate(selectedGoods.begin(), selectedGoods.end(), int64_t{0}));
}

int32_t BuyStartingGoodsWindow::GetCurrentCost() const {
  return StorehouseGoodsValue(selectedGoods);
}

bool BuyStartingGoodsWindow::CanBuyGood(GoodType good) const {
  return GetStorageSpaceTaken() < storageSpaceLeft &&
         GetCurrentCost() + EnumsLogic::GetValue(good, true) <= playersCoins;
}

void BuyStartingGoodsWindow::Refresh() {
  for (const auto& [available, selected] : Offers) {
    const GoodType good = available->Good();
    const int64_t count = selectedGoods[EnumsLogic::ToIndex(good)];
    available->SetOnQuietly(count > 0);
    available->SetCustomInteractable(CanBuyGood(good));
    available->SetNumber(count > 0 ? std::to_string(count) : "");
    selected->SetCustomInteractable(count > 0);
    selected->GetNode().SetActive(GetStorageSpaceTaken() > 0);
  }
  Summary->SetText(Translate("LKey_BuySummary", {fmt::format("{} {}", GetCurrentCost(), CoinInText)}));
}

UnconfirmedChoice BuyStartingGoodsWindow::GetChoice() const {
  return {.Numbers = {selectedGoods.begin(), selectedGoods.end()}};
}

void BuyStartingGoodsWindow::ChooseAgain(const UnconfirmedChoice& choice) {
  for (size_t index = 0; index < choice.Numbers.size(); ++index) {
    const GoodType good = EnumsLogic::ToGoodType(static_cast<int32_t>(index));
    for (int32_t left = choice.Numbers[index]; left > 0 && CanBuyGood(good); --left) add(good, 1);
  }
}

void AddBuyStartingGoodsWindow(engine::Node& screen) {
  GameWindow frame(screen, "StartingGoods", "LKey_Starting Goods Paragraph", StartingGoodsWindowSize);
  auto& window = frame.View.GetNode().Add<BuyStartingGoodsWindow>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Goods Category";
  engine::Node& column = look::AddColumn(*frame.Content, "Content", 8);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
  window.Summary = trade::AddLine(column, "Summary");
  engine::Node& row = trade::AddMiddleRow(column, "Goods", 14, StartingGoodSize.y + look::ControlHeight + 6);
  for (const GoodType good : MarketGoods) {
    engine::Node& offer = look::AddColumn(row, "Offer", 6);
    look::SetLargestSize(offer, StartingGoodSize.x, StartingGoodSize.y + look::ControlHeight + 6);
    auto& available = AddGoodToggle(offer, "Available", StartingGoodSize);
    available.SetGood({good, 1});
    available.SetPrice(fmt::format("{} {}", EnumsLogic::GetValue(good, true), CoinInText));
    auto& selected = look::AddIconButton(offer, "Selected", "ic_minus");
    window.Offers.push_back({available, selected});
  }
  window.DefaultSelectable = *window.Offers.front().Available->GetNode().Find<SelectableComponentUI>();
}

}  // namespace game
