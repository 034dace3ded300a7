#include "game/gameplay/goods/trade/SellGoodsFromExpectedGainGoodsController.h"

#include <fmt/format.h>

#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/gameplay/goods/trade/TradeParts.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 SellOrKeepWindowSize{760, 280};
constexpr float ButtonWidth = 300;

}  // namespace

void SellGoodsFromExpectedGainGoodsController::OnCreated() {
  ISellGoodsFromExpectedGainGoodsController::OnCreated();
  Listen(KeepButton->Clicked, [this] { OnKeepClicked(); });
  Listen(SellButton->Clicked, [this] { OnSellClicked(); });
}

void SellGoodsFromExpectedGainGoodsController::Setup(ForumTileType tile, const GoodTypeWithQuantity& good,
                                                     int32_t coins) {
  const std::string goodIcon = PictureInText(SpritesManager::GetGoodSpriteName(good, false));
  Header->SetText(LocalizationHelper::GetLocalizedForumTileName(tile));
  Description->SetText(Translate(
      "LKey_SellBonusGood", {fmt::format("{} {}", good.Quantity, goodIcon), fmt::format("{} {}", coins, CoinInText)}));
  KeepText->SetText(fmt::format("{} {}", Translate("LKey_Keep"), goodIcon));
  SellText->SetText(fmt::format("{} {}", Translate("LKey_Sell"), CoinInText));
  SetKeebButtonInteractability(true);
}

void SellGoodsFromExpectedGainGoodsController::SetKeebButtonInteractability(bool interactable) {
  KeepButton->SetCustomInteractable(interactable);
}

void AddSellOrKeepWindow(engine::Node& screen) {
  GameWindow frame(screen, "SellOrKeep", {}, SellOrKeepWindowSize);
  frame.RemoveShade();
  auto& window = frame.View.GetNode().Add<SellGoodsFromExpectedGainGoodsController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Goods Category";
  window.Header = *frame.Title;
  engine::Node& column = look::AddColumn(*frame.Content, "Content", 14);
  column.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 0.5f});
  window.Description = trade::AddLine(column, "Description");
  engine::Node& row = trade::AddMiddleRow(column, "Buttons", 20, look::ControlHeight);
  const auto addButton = [&](std::string name, auto& button, auto& text) {
    button = look::AddButton(row, std::move(name), {});
    text = look::AddCaption(button->GetNode());
    look::SetLargestSize(button->GetNode(), ButtonWidth, look::ControlHeight);
  };
  addButton("Keep", window.KeepButton, window.KeepText);
  addButton("Sell", window.SellButton, window.SellText);
  window.DefaultSelectable = *window.KeepButton->GetNode().Find<SelectableComponentUI>();
}

}  // namespace game
