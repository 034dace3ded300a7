#include "game/gameplay/cards/choice/CardChoice.h"

#include <algorithm>

#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CaptionHeight = 34;
constexpr float DescriptionHeight = 100;
constexpr float CardGap = 6;
constexpr float Spacing = 8;
constexpr float GroupGap = 22;

}  // namespace

void CardChoice::Show(const std::vector<Group>& groups, bool withCosts) {
  for (engine::Node* old : Row->Children()) old->DestroyNow();
  selected = {};
  hasCosts = withCosts;
  hasCaptions = std::ranges::any_of(groups, [](const Group& group) { return !group.Caption.empty(); });
  for (const Group& group : groups) addGroup(group, withCosts);
  fitCards();
  Description->Show({});
}

void CardChoice::fitCards() {
  const float above = hasCaptions ? CaptionHeight + Spacing : 0;
  const float height = GetRectangle().Height() - DescriptionHeight - Spacing - above;
  for (auto* slot : Row->FindAllBelow<BankCardSlot>(engine::Search::All))
    slot->SetCardWidth(CardWidthFor(height, hasCosts));
}

void CardChoice::addGroup(const Group& group, bool withCosts) {
  engine::Node& column = look::AddColumn(*Row, "Group", Spacing);
  if (!group.Caption.empty()) {
    auto& caption = look::AddText(column, "Caption", "", look::SmallTextSize);
    caption.SetText(group.Caption);
    look::FitText(caption);
    look::SetSize(caption.GetNode(), 0, CaptionHeight);
  }
  engine::Node& cards = look::AddRow(column, "Cards", CardGap);
  if (group.Cards.empty()) AddBankCardSlot(cards, withCosts).ShowNotice(group.NoticeKey);
  for (const Entity card : group.Cards) {
    auto& slot = AddBankCardSlot(cards, withCosts);
    slot.SetupCard(card);
    if (withCosts) slot.SetupCosts(GameModel::Instance()->GetSystem<CardBankSystem>().GetCardCost(card), {}, {});
    Listen(slot.Clicked, &CardChoice::onClicked);
    Listen(slot.DoubleClicked, &CardChoice::onDoubleClicked);
  }
}

void CardChoice::onClicked(BankCardSlot& slot) {
  const std::string refusal = Refusal ? Refusal(slot.CardEntity()) : "";
  FxSingleton_core::Instance().PlayFx(refusal.empty() ? "SOUND_CLICK" : "SOUND_INACTIVE_CLICK");
  if (selected) selected->SetCardSelected(false);
  selected = {};
  if (refusal.empty()) {
    selected = slot;
    slot.SetCardSelected(true);
  }
  Description->Show(slot.CardEntity());
  if (!refusal.empty()) Description->Warn(refusal);
  SelectionChanged();
}

void CardChoice::onDoubleClicked(BankCardSlot& slot) {
  if (selected == &slot) DoubleClicked();
}

void CardChoice::Deselect() {
  if (selected) selected->SetCardSelected(false);
  selected = {};
  Description->Show({});
}

SelectableComponent* CardChoice::FirstSelectable() const {
  const auto* slot = Row->FindBelow<BankCardSlot>();
  return slot ? slot->GetNode().Find<SelectableComponentUI>() : nullptr;
}

CardChoice& AddCardChoice(engine::Node& content) {
  engine::Node& column = look::AddColumn(content, "Choice", Spacing);
  auto& choice = column.Add<CardChoice>();
  engine::Node& row = look::AddScrolledRow(column, "Cards", GroupGap);
  look::Stretch(*row.Parent()->Parent(), engine::Vertical);
  row.Add<SelectableComponentContainer>();
  choice.Row = row;
  choice.Description = AddCardDescription(column);
  look::SetSize(choice.Description->GetNode(), -1, DescriptionHeight);
  return choice;
}

}  // namespace game
