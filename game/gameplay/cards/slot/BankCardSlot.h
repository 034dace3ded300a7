#pragma once

#include <array>

#include "game/gameplay/cards/card/CardView.h"
#include "game/gameplay/cards/slot/GoodCostElement.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/effects/HoverEffects.h"

namespace game {

/// A place for a card in a window where cards are looked at or chosen. The window decides what a click does.
class BankCardSlot : public engine::Element {
public:
  using SlotEvent = engine::Event<void(BankCardSlot&)>;
  SlotEvent Clicked;
  /// After the second click within a moment.
  SlotEvent DoubleClicked;

  // Its parts.
  engine::Ref<CustomInteractabilityButton_core> Button;
  engine::Ref<engine::Node> Body;
  engine::Ref<ChangeScaleOnHover> Hover;
  engine::Ref<CardView> Card;
  engine::Ref<engine::PictureView> Back;
  /// Shows where a card may lie.
  engine::Ref<engine::Node> Place;
  /// Around a card that is selected or explained.
  engine::Ref<engine::PictureView> Outline;
  engine::Ref<engine::PictureView> Tick;
  engine::Ref<TextWithIcon_Core> Notice;
  engine::Ref<engine::Node> PriceTag, Goods, Plus;
  /// No price has more goods.
  using Price = std::array<engine::Ref<GoodCostElement>, 2>;
  Price CardCost, SlotCost;

  /// Its place in the window.
  int32_t SlotPosition = 0;

  void SetupCard(Entity card);
  /// A text in place of a card. Without one the place is empty.
  void ShowNotice(std::string_view key);
  /// Something lies here, but nobody knows what.
  void ShowBack();
  Entity CardEntity() const { return HoldsCard() ? Card->CardEntity() : Entity(); }
  bool HoldsCard() const { return Card->GetNode().IsSwitchedOn(); }
  /// What the card costs anywhere, and what this place adds to it.
  void SetupCosts(const std::vector<GoodTypeWithQuantity>& card, const std::vector<GoodTypeWithQuantity>& slot,
                  const std::vector<GoodTypeWithQuantity>& baseSlot);
  /// For each good of both prices.
  void ForEachCost(const std::function<void(GoodCostElement&, bool ofSlot)>& call);

  void SetCardSelected(bool value);
  bool IsSlotSelected() const { return isSelected; }
  /// A text of the window tells of it.
  void SetCardExplained(bool value);
  void SetInteractable(bool value);
  /// Its figure may be seen that much further down than on other cards, in units of the window.
  void SetCardWidth(float width, float moreFigure = 0);

protected:
  void OnCreated() override;

private:
  void onClicked();
  void show(const engine::Node* shown);
  void showOutline();

  bool isSelected = false;
  bool isExplained = false;
  double lastClick = -1;
};

constexpr float LargestCardWidth = 152;
float SlotHeightFor(float cardWidth, bool showsCosts);
/// What lies below the card.
float PriceHeightFor(float cardWidth);
/// How wide a card may be so that its place fits into that height.
float CardWidthFor(float slotHeight, bool showsCosts, float largest = LargestCardWidth);

BankCardSlot& AddBankCardSlot(engine::Node& row, bool showsCosts);

}  // namespace game
