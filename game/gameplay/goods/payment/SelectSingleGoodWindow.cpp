#include "game/gameplay/goods/payment/SelectSingleGoodWindow.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/ToggleGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/goods/payment/PaymentParts.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/input/SelectableComponentUI.h"

namespace game {

namespace {

constexpr glm::vec2 SingleGoodWindowSize{860, 320};
constexpr std::string_view FishMarketIcon = "ic_action_fishmarket";
constexpr std::string_view ForumTileIcon = "ic_action_playforum";

}  // namespace

void SelectSingleGoodWindow::SetupAsSelectGoodToPay(const std::vector<GoodType>& goodsToPay,
                                                    const GoodsArray& playerGoods) {
  std::vector<GoodTypeWithQuantity> offer;
  for (const GoodType good : goodsToPay) offer.push_back({good, 1});
  show(FishMarketIcon, Translate("LKey_Module_FishMarket"), "LKey_AnyGoodPaymentInfo", offer);
  for (const auto& toggle : toggles) {
    toggle->SetCustomInteractable(playerGoods[EnumsLogic::ToIndex(toggle->Good())] > 0);
  }
}

void SelectSingleGoodWindow::SetupAsFishMarketAction(const std::vector<GoodTypeWithQuantity>& offer, bool isPrefect) {
  std::string title = Translate("LKey_Module_FishMarket");
  if (isPrefect) {
    title = WithHeadline(Translate("LKey_Fishmarket Prefect Subcategory"),
                         Translate("LKey_Production Reactivation Subcategory"));
  }
  show(FishMarketIcon, title, "LKey_Fishmarket_ChooseGoodToGet", offer);
}

void SelectSingleGoodWindow::SetupAsFreeGoodChoice(const std::vector<GoodTypeWithQuantity>& offer,
                                                   const std::string& province) {
  show(SpritesManager::GetGoodSpriteName(GoodType::ANY, false), province, "LKey_ChooseBonusGood", offer);
}

void SelectSingleGoodWindow::Setup(const std::vector<GoodTypeWithQuantity>& offer, ForumTileType tile) {
  show(ForumTileIcon, LocalizationHelper::GetLocalizedForumTileName(tile), "LKey_ChooseBonusGood", offer);
}

void SelectSingleGoodWindow::show(std::string_view icon, const std::string& title, std::string_view descriptionKey,
                                  const std::vector<GoodTypeWithQuantity>& offer) {
  Header->SetText(fmt::format("{} {}", PictureInText(icon), title));
  Description->SetText(Translate(descriptionKey, {"1"}));
  selected = {GoodType::NONE, 0};
  toggles.clear();
  for (engine::Node* child : Goods->Children()) child->DestroyNow();
  auto& group = *Goods->Find<engine::ToggleGroup>();
  auto sorted = offer;
  std::ranges::sort(sorted, {}, [](const auto& good) { return EnumsLogic::ToIndex(good.GoodType); });
  for (const auto& good : sorted) addGood(good, sorted.size(), group);
  DefaultSelectable = toggles.empty() ? nullptr : toggles.front()->GetNode().Find<SelectableComponentUI>();
  if (State() == ViewState::OPENED) SelectDefaultSelectable();
}

void SelectSingleGoodWindow::addGood(const GoodTypeWithQuantity& good, size_t count, engine::ToggleGroup& group) {
  auto& toggle = AddChoice(*Goods, count);
  toggle.SetGood(good);
  toggle.SetGroup(group);
  Listen(toggle.Changed, [this, good](bool on) { onToggled(good, on); });
  if (!toggles.empty()) ConnectNeighbours(*toggles.back(), toggle);
  toggles.emplace_back(toggle);
}

void SelectSingleGoodWindow::onToggled(const GoodTypeWithQuantity& good, bool on) {
  selected = on ? good : GoodTypeWithQuantity{GoodType::NONE, 0};
  if (on) {
    OnGoodSelected(good.GoodType);
  } else {
    OnGoodDeselected();
  }
}

UnconfirmedChoice SelectSingleGoodWindow::GetChoice() const {
  return {.Numbers = {EnumsLogic::ToIndex(selected.GoodType)}};
}

void SelectSingleGoodWindow::ChooseAgain(const UnconfirmedChoice& choice) {
  for (const auto& toggle : toggles) {
    const bool isChosen = choice.Numbers == std::vector{EnumsLogic::ToIndex(toggle->Good())};
    if (isChosen && toggle->IsCustomInteractable()) toggle->SetOn(true);
  }
}

void AddSelectSingleGoodWindow(engine::Node& screen) {
  GameWindow frame(screen, "SelectSingleGood", {}, SingleGoodWindowSize);
  frame.RemoveShade();
  auto& window = frame.View.GetNode().Add<SelectSingleGoodWindow>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Goods Category";
  window.Header = *frame.Title;
  engine::Node& column = AddContent(frame);
  window.Description = trade::AddLine(column, "Description");
  // The title only says where the goods come from.
  frame.View.Prompt = window.Description;
  window.Goods = AddChoices(column);
  window.Goods->Add<engine::ToggleGroup>().AllowsNone = true;
}

}  // namespace game
