#include "game/gameplay/cards/choice/CardChoice.h"

#include <algorithm>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CaptionHeight = 34;
constexpr float DescriptionHeight = 100;
constexpr float CardGap = 6;
constexpr float Spacing = 8;
constexpr float GroupGap = 22;
constexpr float SlotGap = 20;
/// The width of the place for the line before a group, and the space above and below the line.
constexpr float DividerPlace = 12;
constexpr float DividerMargin = 32;
constexpr float LargestWidth = 230;
/// The smallest size of cards, as a part of their usual size. If there isn't room for cards of this size, the row is
/// scrolled.
constexpr float WorthScrolling = 0.62f;
constexpr float DescriptionWidth = 340;
/// The total width of the two arrows for scrolling.
constexpr float ArrowsWidth = 90;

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

/// Chooses the size of the cards, and places the description: below the cards, or beside them if the cards can then be
/// larger, as when there are few.
void CardChoice::fitCards() {
  const auto slots = Row->FindAllBelow<BankCardSlot>(engine::Search::All);
  const glm::vec2 room = GetRectangle().Size();
  const float above = hasCaptions ? CaptionHeight + Spacing : 0;
  const auto count = static_cast<float>(slots.size());
  const float gaps = count * SlotGap + static_cast<float>(Row->ChildCount()) * GroupGap;
  const auto widthWith = [&](float widthOfText, float heightOfText) {
    const float share = (room.x - widthOfText - gaps) / std::max(count, 1.f);
    return std::min(share, CardWidthFor(room.y - above - heightOfText, hasCosts, LargestWidth));
  };
  const float below = DescriptionHeight + Spacing;
  const float usual = CardWidthFor(room.y - above - below, hasCosts);
  const float fitting = widthWith(ArrowsWidth, below);
  const float widthAbove = fitting > usual * WorthScrolling ? fitting : usual;
  const float widthBeside = widthWith(DescriptionWidth, 0);
  const bool isBeside = widthBeside > widthAbove;
  const float width = isBeside ? widthBeside : widthAbove;
  const float cardsWidth = count * width + gaps;
  if (isBeside) {
    Cards->Stretch({0, 0, room.x - cardsWidth, 0});
    Description->GetRectangle().Stretch({cardsWidth, 0, 0, 0});
  } else {
    constexpr float GapBehindLast = GroupGap + CardGap;
    const float left = std::max((room.x - cardsWidth + GapBehindLast) / 2, 0.f);
    Cards->Stretch({left, below, std::max(left - GapBehindLast, 0.f), 0});
    Description->GetRectangle().Stretch({0, 0, 0, room.y - DescriptionHeight});
  }
  Description->Text->Restyle([isBeside](engine::TextStyle& style) {
    style.Alignment = isBeside ? engine::TextAlignment::MiddleLeft : engine::TextAlignment::MiddleCenter;
  });
  for (auto* slot : slots) slot->SetCardWidth(width);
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
  if (group.HasDivider) {
    engine::Node& place = look::AddBox(cards, "Divider").GetNode();
    look::SetSize(place, DividerPlace, 0);
    look::Stretch(place, engine::Vertical);
    auto& line = look::AddSurface(place, "Line", ColorExtender::ModifyAlpha(look::Ink, 0.25f));
    line.GetRectangle().Stretch({0, DividerMargin, DividerPlace - 2, DividerMargin});
  }
  if (group.Cards.empty()) {
    auto& slot = AddBankCardSlot(cards, withCosts);
    slot.ShowNotice(group.NoticeKey);
    // An empty frame would look like a button.
    slot.Place->SetActive(!group.NoticeKey.empty());
  }
  for (const Entity card : group.Cards) {
    auto& slot = AddBankCardSlot(cards, withCosts);
    slot.SetupCard(card);
    slot.Card->DimIllustration(!refusalOf(card).empty());
    if (withCosts) slot.SetupCosts(GameOf(*this).GetSystem<CardBankSystem>().GetCardCost(card), {}, {});
    Listen(slot.Clicked, &CardChoice::onClicked);
    Listen(slot.DoubleClicked, [this](BankCardSlot& clicked) { DoubleClicked(clicked.CardEntity()); });
  }
}

void CardChoice::onClicked(BankCardSlot& slot) {
  if (const std::string refusal = refusalOf(slot.CardEntity()); !refusal.empty()) {
    FxSingleton_core::Instance().PlayFx("SOUND_INACTIVE_CLICK");
    return Description->Warn(refusal);
  }
  FxSingleton_core::Instance().PlayFx("SOUND_CLICK");
  select(Toggles && selected == &slot ? nullptr : &slot);
  SelectionChanged();
}

void CardChoice::select(BankCardSlot* slot) {
  if (selected) selected->SetCardSelected(false);
  selected = slot;
  if (slot) slot->SetCardSelected(true);
  Description->Show(Selected());
}

void CardChoice::Select(Entity card) {
  const auto slots = Row->FindAllBelow<BankCardSlot>(engine::Search::All);
  const auto slot = std::ranges::find(slots, card, [](const auto* each) { return each->CardEntity(); });
  if (slot == slots.end() || !refusalOf(card).empty()) return;
  select(*slot);
  SelectionChanged();
}

void CardChoice::Deselect() {
  select(nullptr);
}

SelectableComponent* CardChoice::FirstSelectable() const {
  // Search inactive slots, too, because the window may still be closed.
  const auto slots = Row->FindAllBelow<BankCardSlot>(engine::Search::All);
  const auto first = std::ranges::find_if(slots, &BankCardSlot::HoldsCard);
  return first == slots.end() ? nullptr : (*first)->GetNode().Find<SelectableComponentUI>();
}

CardChoice& AddCardChoice(engine::Node& content) {
  engine::Node& node = look::AddLayer(content, "Choice");
  auto& choice = node.Add<CardChoice>();
  engine::Node& row = look::AddScrolledRow(node, "Cards", GroupGap);
  choice.Row = row;
  choice.Cards = &engine::Rectangle::Of(*row.Parent()->Parent());
  choice.Description = AddCardDescription(node);
  return choice;
}

}  // namespace game
