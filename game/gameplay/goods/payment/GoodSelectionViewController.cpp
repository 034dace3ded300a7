#include "game/gameplay/goods/payment/GoodSelectionViewController.h"

#include <algorithm>

#include "game/gameplay/goods/payment/PaymentParts.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/services/texts/FillText.h"
#include "game/windows/controls/effects/Fading.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr glm::vec2 PaymentWindowSize{860, 408};

}  // namespace

void GoodSelectionViewController::SetupSelectionWindow(const GoodSelection& selection) {
  setup = selection;
  Header->SetText(setup.Title);
  Information->SetText(FillText(setup.Information, {std::to_string(setup.ExpectedCount)}));
  CantUndoNote->GetNode().SetActive(setup.ShowCantUndoNote);
  CantUndoNote->SetText(Translate("LKey_ActionCantUndo"));
  selected.clear();
  addUnits(setup.Offer);
  SetWarningVisible(false);
  showProgress();
}

void GoodSelectionViewController::addUnits(const GoodsArray& offer) {
  std::vector<GoodTypeWithQuantity> goods;
  for (int32_t index = 1; index <= LogicConsts::GoodTypesCount; ++index) {
    const GoodType good = EnumsLogic::ToGoodType(index);
    if (good == GoodType::SALT && !setup.SaltSelectable) continue;
    const int32_t most = good == GoodType::FISH ? 2 : 1;
    for (auto left = static_cast<int32_t>(offer[index]); left > 0; left -= most) {
      goods.push_back({good, std::min(left, most)});
    }
  }
  for (engine::Node* child : Goods->Children()) child->DestroyNow();
  units.clear();
  for (const auto& good : goods) addUnit(good, goods.size());
  DefaultSelectable = units.empty() ? nullptr : units.front().Toggle->GetNode().Find<SelectableComponentUI>();
  if (State() == ViewState::OPENED) SelectDefaultSelectable();
}

void GoodSelectionViewController::addUnit(const GoodTypeWithQuantity& good, size_t count) {
  auto& toggle = AddChoice(*Goods, count);
  toggle.SetGood(good);
  const auto index = static_cast<int32_t>(units.size());
  Listen(toggle.Changed, [this, index](bool on) { onToggled(index, on); });
  if (!units.empty()) ConnectNeighbours(*units.back().Toggle, toggle);
  units.push_back({toggle, good});
}

void GoodSelectionViewController::onToggled(int32_t index, bool on) {
  const auto count = static_cast<int32_t>(selected.size());
  if (!on) {
    if (std::erase(selected, index) > 0) announce(index, false);
    return;
  }
  if (count >= setup.ExpectedCount) {
    // If only one good is expected, the new choice replaces the old one. Otherwise, the player can't choose more goods
    // than expected.
    if (count != 1) {
      units[index].Toggle->SetOnQuietly(false);
      Progress->SetText(Translate("LKey_MaxGoodsSelected"));
      return SetWarningVisible(true);
    }
    units[selected.front()].Toggle->SetOn(false);
  }
  selected.push_back(index);
  announce(index, true);
}

void GoodSelectionViewController::announce(int32_t index, bool on) {
  SetWarningVisible(false);
  showProgress();
  OnToggleWithIndexChanged(on, units[index].Good.GoodType, index);
  GoodsArray goods{};
  for (const auto& [good, quantity] : GetSelectedGoodsTypeWithQuantityList()) {
    goods[EnumsLogic::ToIndex(good)] = quantity;
  }
  const bool isComplete = static_cast<int32_t>(selected.size()) == setup.ExpectedCount;
  if (isComplete) {
    OnAllGoodsSelected(goods);
  } else {
    OnSelectedGoodsChanged(goods);
  }
}

void GoodSelectionViewController::showProgress() {
  const int32_t left = setup.ExpectedCount - static_cast<int32_t>(selected.size());
  const auto key = setup.ExactCount ? "LKey_NotEnoughGoodsSelectedWarning" : "LKey_MaySelectMoreGoodsWarning";
  std::string text = setup.CustomWarning;
  if (text.empty() && left > 0) text = Translate(key, {std::to_string(left)});
  Progress->SetText(text);
}

void GoodSelectionViewController::SetWarningVisible(bool visible) {
  Progress->SetColor(visible ? look::Terracotta : look::FadedInk);
  Progress->Restyle([visible](engine::TextStyle& style) { style.Bold = visible; });
  if (visible) DrawAttention(Progress->GetNode());
}

GoodsArray GoodSelectionViewController::GetSelectedGoods() const {
  GoodsArray goods{};
  for (const int32_t index : selected) ++goods[EnumsLogic::ToIndex(units[index].Good.GoodType)];
  return goods;
}

std::vector<GoodTypeWithQuantity> GoodSelectionViewController::GetSelectedGoodsTypeWithQuantityList() const {
  std::vector<GoodTypeWithQuantity> goods;
  for (const int32_t index : selected) EnumsLogic::Add(goods, {units[index].Good});
  std::ranges::sort(goods, {}, &GoodTypeWithQuantity::GoodType);
  return goods;
}

UnconfirmedChoice GoodSelectionViewController::GetChoice() const {
  UnconfirmedChoice choice;
  for (const int32_t index : selected) choice.Numbers.push_back(EnumsLogic::ToIndex(units[index].Good.GoodType));
  return choice;
}

void GoodSelectionViewController::ChooseAgain(const UnconfirmedChoice& choice) {
  for (const int32_t good : choice.Numbers) {
    const auto unit = std::ranges::find_if(units, [good](const Unit& each) {
      return EnumsLogic::ToIndex(each.Good.GoodType) == good && !each.Toggle->IsOn();
    });
    if (unit != units.end()) unit->Toggle->SetOn(true);
  }
}

void AddGoodSelectionWindow(engine::Node& screen) {
  GameWindow frame(screen, "GoodSelection", {}, PaymentWindowSize);
  frame.RemoveShade();
  auto& window = frame.View.GetNode().Add<GoodSelectionViewController>();
  window.ViewSpecificRuleLocalizationKey = "LKey_Goods Category";
  window.Header = *frame.Title;
  engine::Node& column = AddContent(frame);
  window.Information = trade::AddLine(column, "Information");
  window.Goods = AddChoices(column);
  window.Progress = trade::AddLine(column, "Progress");
  window.CantUndoNote = trade::AddLine(column, "CantUndo");
}

}  // namespace game
