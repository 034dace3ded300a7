#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/cards/bank/CardBankController.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr glm::vec2 WindowSize{1240, 530};
constexpr float Spacing = 8;
constexpr float CardGap = 14;
constexpr float FootHeight = 112;
constexpr float PileWidth = 250;

/// Stands on the contents of the window and shows all places beside each other, as large as there is room for.
class FitsCards : public engine::Element {
public:
  engine::Ref<CardBankController> Bank;

protected:
  void OnRectangleChanged() override {
    const auto& room = GetRectangle();
    const float width = room.Width() / static_cast<float>(Bank->Slots.size()) - CardGap;
    const float height = room.Height() - FootHeight - Spacing;
    for (const auto& slot : Bank->Slots) slot->SetCardWidth(std::min(width, CardWidthFor(height, true)), width);
  }
};

void addSlots(Node& column, CardBankController& bank) {
  Node& row = look::AddRow(column, "Slots");
  auto& group = *row.Find<engine::HorizontalGroup>();
  group.SetSpreads(engine::Horizontal, true);
  for (size_t i = 0; i < bank.Slots.size(); ++i) {
    bank.Slots[i] = AddBankCardSlot(row, true);
    bank.Slots[i]->SlotPosition = static_cast<int32_t>(i);
  }

  Node& cover = look::AddLayer(row, "Reveal");
  cover.Add<engine::LayoutElement>().SetIgnored(true);
  bank.Reveal = look::AddButton<CustomInteractabilityButton_core>(cover, "Button", "LKey_Reveal");
  bank.RevealCover = cover;
}

void addFoot(Node& column, CardBankController& bank) {
  Node& foot = look::AddRow(column, "Foot", 20);
  look::SetSize(foot, -1, FootHeight);
  look::Stretch(foot, engine::Vertical);
  auto& pile = look::AddButton<CustomInteractabilityButton_core>(foot, "DrawPile", "", "ic_playerspanel_cards");
  look::SetSize(pile.GetNode(), PileWidth, 92);
  pile.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 16, .Right = 16, .Top = 6, .Bottom = 10});
  bank.DrawPile = pile;
  bank.DrawPileCount = look::AddCaption(pile.GetNode());
  bank.Description = AddCardDescription(foot);
  look::SetSize(bank.Description->GetNode(), 0, FootHeight);
  look::Stretch(bank.Description->GetNode(), engine::Horizontal);
  look::Stretch(bank.Description->GetNode(), engine::Vertical);
  Node& summary = look::AddRow(foot, "Summary", 6);
  for (auto& card : bank.SummaryCards) card = AddCardInCardsBank(summary, 60);
  bank.Summary = summary;
}

}  // namespace

void AddCardBank(Node& screen) {
  GameWindow window(screen, "CardBank", "", WindowSize);
  auto& bank = window.View.GetNode().Add<CardBankController>();
  bank.ViewSpecificRuleLocalizationKey = "LKey_Card Bank Category";
  bank.Title = *window.Title;
  Node& column = look::AddColumn(*window.Content, "Column", Spacing);
  addSlots(column, bank);
  addFoot(column, bank);
  column.Add<FitsCards>().Bank = bank;
}

}  // namespace game
