#include "game/gameplay/cards/slot/BankCardSlot.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Places.h"
#include "engine/scene/Scene.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Margin = 6;
constexpr float CostHeight = 44;
constexpr float SmallestCardWidth = 80;
/// With a gap to those of the next card.
constexpr float WidthForCosts = 152;
/// Of the green rim around a selected card.
constexpr float RimWidth = 7;
/// In the lower right corner of the illustration.
constexpr glm::vec2 TickPlace{-27, 83};
/// Nothing covers the card here: its name fills its strip.
constexpr CardTitle Title{.NameSize = 30, .FootHeight = 44};
constexpr float SmallCard = 0.72f;
constexpr float SelectedScale = 1.03f;
constexpr double SelectionTime = 0.3;
constexpr double DoubleClickTime = 0.3;

/// Prices get smaller with their cards.
float costHeightFor(float cardWidth) {
  return CostHeight * std::min(1.f, cardWidth / WidthForCosts);
}

void setupPrice(BankCardSlot::Price& elements, const std::vector<GoodTypeWithQuantity>& price,
                const std::vector<GoodTypeWithQuantity>& basePrice) {
  const auto goods = UnitsOf(price);
  const auto baseGoods = UnitsOf(basePrice);
  for (size_t i = 0; i < elements.size(); ++i) {
    elements[i]->GetNode().SetActive(i < goods.size());
    if (i < goods.size()) elements[i]->Setup(goods[i], i < baseGoods.size() ? baseGoods[i] : goods[i]);
  }
}

void build(engine::Node& node, bool showsCosts) {
  node.Add<engine::Graphic>();
  auto& slot = node.Add<BankCardSlot>();
  auto& button = node.Add<CustomInteractabilityButton_core>();
  button.SetTransition(engine::Control::Transition::None);
  look::MakeSelectable(button);
  slot.Button = button;

  auto& body = look::AddBox(node, "Body", CardSize);
  body.SetAnchors({0.5f, 1}, {0.5f, 1});
  body.SetPivot({0.5f, 1});
  body.SetAnchoredPosition({0, -Margin});
  body.GetNode().Add<engine::ElementGroup>().SetBlocksHits(false);
  slot.Body = body.GetNode();
  auto& hover = node.Add<ChangeScaleOnHover>();
  hover.Scaled = body.GetNode();
  slot.Hover = hover;

  auto& place = look::AddPicture(body.GetNode(), "Place", "field");
  place.SetKeepsAspect(false);
  place.GetRectangle().Stretch();
  place.SetAlpha(0.6f);
  auto& rim = look::AddPicture(body.GetNode(), "Rim", "button_laurel");
  rim.SetKeepsAspect(false);
  rim.GetRectangle().Stretch(glm::vec4(-RimWidth));
  rim.SetAlpha(0);
  slot.Rim = rim;
  slot.Card = AddCard(body.GetNode());
  auto& tick = look::AddPicture(body.GetNode(), "Tick", "ic_check_small");
  tick.SetTakesHits(false);
  tick.GetRectangle().SetAnchors({1, 0}, {1, 0});
  tick.GetRectangle().SetAnchoredPosition(TickPlace);
  tick.SetAlpha(0);
  slot.Tick = tick;
  slot.Back = AddCardBack(body.GetNode());
  auto& notice = look::AddText(body.GetNode(), "Notice");
  notice.GetRectangle().Stretch(glm::vec4(16));
  notice.SetColor(look::FadedInk);
  slot.Notice = notice;

  if (showsCosts) {
    engine::Node& costs = look::AddRow(node, "Costs", 3);
    auto& line = engine::Rectangle::Of(costs);
    line.SetAnchors({0, 0}, {1, 0});
    line.SetPivot({0.5f, 0});
    line.SetSizeDelta({0, CostHeight});
    line.SetAnchoredPosition({0, 0});
    costs.Find<engine::LayoutGroup>()->SetAlignment({0.5f, 0.5f});
    for (auto& element : slot.CardCost) element = AddGoodCost(costs);
    auto& plus = look::AddText(costs, "Plus");
    plus.SetText("+");
    slot.Plus = plus.GetNode();
    for (auto& element : slot.SlotCost) element = AddGoodCost(costs);
    slot.Costs = costs;
  }
  slot.SetCardWidth(LargestCardWidth);
  slot.ShowNotice("");
}

}  // namespace

void BankCardSlot::OnCreated() {
  Listen(Button->Clicked, &BankCardSlot::onClicked);
}

void BankCardSlot::onClicked() {
  const double now = GetScene().GetClock().Time();
  const bool isDouble = lastClick >= 0 && now - lastClick < DoubleClickTime;
  lastClick = isDouble ? -1 : now;
  Clicked(*this);
  if (isDouble) DoubleClicked(*this);
}

void BankCardSlot::show(const engine::Node* shown) {
  for (engine::Node* part : {&Card->GetNode(), &Back->GetNode(), &Notice->GetNode()}) part->SetActive(part == shown);
  if (Costs) Costs->SetActive(shown == &Card->GetNode());
  SetInteractable(shown == &Card->GetNode());
}

void BankCardSlot::SetupCard(Entity card) {
  show(&Card->GetNode());
  Card->Setup(card);
  Card->EnableDiscardedOverlay(false);
}

void BankCardSlot::ShowNotice(std::string_view key) {
  Notice->SetText(key.empty() ? "" : LanguageManager::GetLocalized(key));
  show(&Notice->GetNode());
}

void BankCardSlot::ShowBack() {
  show(&Back->GetNode());
}

void BankCardSlot::SetupCosts(const std::vector<GoodTypeWithQuantity>& card,
                              const std::vector<GoodTypeWithQuantity>& slot,
                              const std::vector<GoodTypeWithQuantity>& baseSlot) {
  setupPrice(CardCost, card, card);
  setupPrice(SlotCost, slot, baseSlot);
  Plus->SetActive(!card.empty() && !slot.empty());
}

void BankCardSlot::ForEachCost(const std::function<void(GoodCostElement&, bool ofSlot)>& call) {
  for (const Price* price : {&CardCost, &SlotCost}) {
    for (const auto& element : *price) {
      if (element->GetNode().IsSwitchedOn()) call(*element, price == &SlotCost);
    }
  }
}

void BankCardSlot::SetCardSelected(bool value) {
  isSelected = Hover->IsSelected = value;
  const engine::Pace pace{.Duration = SelectionTime};
  for (const auto& sign : {Rim, Tick}) engine::Move(engine::AlphaOf(*sign), value ? 1.f : 0.f, pace);
  engine::Move(engine::LocalScale(*Body), glm::vec3(value ? scale * SelectedScale : scale), pace);
}

void BankCardSlot::SetInteractable(bool value) {
  Button->SetInteractable(value);
}

void BankCardSlot::SetCardWidth(float width, float room) {
  scale = width / CardSize.x;
  Card->SetTitle(scale < SmallCard ? SmallCardTitle : Title);
  Hover->NormalSize = scale;
  Hover->BiggerSize = scale * SelectedScale;
  engine::LocalScale(*Body).Set(glm::vec3(isSelected ? scale * SelectedScale : scale));
  // Prices are read as long as there is room for them.
  if (Costs) {
    const float costWidth = std::max(width, room);
    const float costScale = std::min(1.f, costWidth / WidthForCosts);
    engine::LocalScale(*Costs).Set(glm::vec3(costScale));
    engine::Rectangle::Of(*Costs).SetSizeDelta({costWidth / costScale - costWidth, CostHeight});
  }
  look::SetSize(GetNode(), width + 2 * Margin, SlotHeightFor(width, static_cast<bool>(Costs)));
}

float SlotHeightFor(float cardWidth, bool showsCosts) {
  return cardWidth * CardSize.y / CardSize.x + 2 * Margin + (showsCosts ? costHeightFor(cardWidth) : 0);
}

float CardWidthFor(float slotHeight, bool showsCosts, float largest) {
  constexpr float Ratio = CardSize.y / CardSize.x;
  const float height = slotHeight - 2 * Margin;
  const float whole = showsCosts
                          ? std::max((height - CostHeight) / Ratio, height / (Ratio + CostHeight / WidthForCosts))
                          : height / Ratio;
  return std::clamp(whole, SmallestCardWidth, largest);
}

BankCardSlot& AddBankCardSlot(engine::Node& row, bool showsCosts) {
  return *row.AddChild("Slot", [=](engine::Node& node) { build(node, showsCosts); }).Find<BankCardSlot>();
}

}  // namespace game
