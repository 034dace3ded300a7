#include "engine/interface/LayoutElement.h"
#include "engine/interface/LineGroup.h"
#include "game/gameplay/cards/bank/CardBankController.h"
#include "game/gameplay/controller/GameWindow.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr glm::vec2 WindowSize{1700, 590};
constexpr float Spacing = 8;
constexpr float CardGap = 10;
constexpr float LargestWidth = 250;
/// How much higher than usual a card can be to show more of its illustration, as a part of its width.
constexpr float MoreFigure = 0.15f;
/// The factor by which cards must be larger in two rows than in one row. Otherwise they are arranged in one row.
constexpr float WorthARow = 1.25f;
/// The height of the part below the cards. The usual one has room for a warning and four lines of description; the
/// lowest one for three lines that can be read on a phone.
constexpr float FootHeight = 140;
constexpr float LeastFoot = 88;
/// The lowest height of the part below the cards at which its texts aren't shortened.
constexpr float RoomyFoot = 130;
/// Margins around the contents of the window.
constexpr glm::vec4 ContentMargins{36, 18, 36, 88};
constexpr float PileHeight = 66;
/// The width of a small card in the summary, relative to the height of the area below the cards.
constexpr float SummaryCard = 0.6f;
constexpr float WidestSummaryCard = 60;
/// The smallest height of the button that reveals cards. It may be higher than the prices beside it.
constexpr float LeastRevealHeight = 54;
constexpr float RevealGap = 4;
constexpr float SmallestRevealText = 10;

struct Arrangement {
  size_t InRow = 0;
  float CardWidth = 0;
  float MoreFigure = 0;
  float Foot = 0;
  float Height = 0;
};

/// Chooses one or two rows, and the size of the cards in them, for a window with this much room.
Arrangement arrange(const glm::vec2& room) {
  Arrangement best;
  for (const size_t rows : {1, 2}) {
    const size_t inRow = (CardBankSystem::RevealedCount + rows - 1) / rows;
    const float width = room.x / static_cast<float>(inRow) - CardGap;
    const float widest = std::min(width, LargestWidth);
    const auto heightFor = [rows](float card) {
      return (SlotHeightFor(card, true) + Spacing) * static_cast<float>(rows);
    };
    const float foot = std::clamp(room.y - heightFor(widest), LeastFoot, FootHeight);
    const float height = (room.y - foot) / static_cast<float>(rows) - Spacing;
    const float card = std::min(widest, CardWidthFor(height, true, LargestWidth));
    if (card < best.CardWidth * WorthARow) continue;
    const float free = room.y - heightFor(card) - foot;
    const float more = std::clamp(free / static_cast<float>(rows), 0.f, card * MoreFigure);
    best = {inRow, card, more, foot, heightFor(card) + more * static_cast<float>(rows) + foot};
  }
  return best;
}

/// Arranges the slots in one or two rows, with cards as large as the window allows.
class FitsCards : public engine::Element {
public:
  engine::Ref<CardBankController> Bank;
  std::array<engine::Ref<Node>, 2> Rows;

protected:
  void OnRectangleChanged() override {
    const auto arrangement = arrange({GetRectangle().Width(), GetRectangle().Height()});
    for (size_t i = 0; i < Bank->Slots.size(); ++i) {
      Node& row = *Rows[i / arrangement.InRow];
      Node& slot = Bank->Slots[i]->GetNode();
      if (slot.Parent() != &row) slot.SetParent(&row, false);
      Bank->Slots[i]->SetCardWidth(arrangement.CardWidth, arrangement.MoreFigure);
    }
    Rows[1]->SetActive(arrangement.InRow < Bank->Slots.size());
    for (const auto& card : Bank->SummaryCards) {
      const float width = std::min(arrangement.Foot * SummaryCard, WidestSummaryCard);
      look::SetSize(card->GetNode(), width, width * 1.5f);
    }
    auto& reveal = Bank->Reveal->GetRectangle();
    const float priceHeight = PriceHeightFor(arrangement.CardWidth);
    reveal.SetSizeDelta({-CardGap, std::max(priceHeight - RevealGap, LeastRevealHeight)});
    reveal.SetAnchoredPosition({0, priceHeight - RevealGap});
    Bank->PlaceRevealCover();
    Bank->SetFootLow(arrangement.Foot < RoomyFoot);
  }
};

Node& addRow(Node& column) {
  Node& row = look::AddRow(column, "Slots");
  row.Find<engine::HorizontalGroup>()->SetSpreads(engine::Horizontal, true);
  return row;
}

void addSlots(Node& row, CardBankController& bank) {
  for (size_t i = 0; i < bank.Slots.size(); ++i) {
    bank.Slots[i] = AddBankCardSlot(row, true);
    bank.Slots[i]->SlotPosition = static_cast<int32_t>(i);
  }
}

void addReveal(Node& row, CardBankController& bank) {
  Node& cover = look::AddLayer(row, "Reveal");
  cover.Add<engine::LayoutElement>().SetIgnored(true);
  bank.Reveal = look::AddButton<CustomInteractabilityButton_core>(cover, "Button", "LKey_Reveal");
  bank.Reveal->GetRectangle().SetAnchors({0, 0}, {1, 0});
  bank.Reveal->GetRectangle().SetPivot({0.5f, 1});
  // The margins are narrow, because over a single hidden card the button is only as wide as this card.
  bank.Reveal->GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 8, .Right = 8, .Top = 6, .Bottom = 10});
  bank.Reveal->GetNode().FindChild("Caption")->Find<engine::Label>()->Restyle(
      [](engine::TextStyle& style) { style.SmallestSize = SmallestRevealText; });
  bank.RevealCover = cover;
}

void addFoot(Node& column, CardBankController& bank) {
  Node& foot = look::AddRow(column, "Foot", 20);
  look::SetSize(foot, -1, LeastFoot);
  look::Stretch(foot, engine::Vertical);
  auto& pile = look::AddButton<CustomInteractabilityButton_core>(foot, "DrawPile", "", "ic_playerspanel_cards");
  look::SetSize(pile.GetNode(), -1, PileHeight);
  pile.GetNode().Find<engine::LayoutGroup>()->SetPadding({.Left = 16, .Right = 16, .Top = 6, .Bottom = 10});
  bank.DrawPile = pile;
  bank.DrawPileCount = look::AddCaption(pile.GetNode());
  bank.Description = AddCardDescription(foot);
  look::SetSize(bank.Description->GetNode(), 0, LeastFoot);
  look::Stretch(bank.Description->GetNode(), engine::Horizontal);
  look::Stretch(bank.Description->GetNode(), engine::Vertical);
  Node& summary = look::AddRow(foot, "Summary", 6);
  for (auto& card : bank.SummaryCards) card = AddCardInCardsBank(summary, WidestSummaryCard);
  bank.Summary = summary;
}

}  // namespace

void AddCardBank(Node& screen) {
  GameWindow window(screen, "CardBank", "", WindowSize);
  engine::Rectangle::Of(*window.Content).Stretch(ContentMargins);
  window.FitHeight([](const glm::vec2& room) { return arrange(room).Height; });
  auto& bank = window.View.GetNode().Add<CardBankController>();
  bank.ViewSpecificRuleLocalizationKey = "LKey_Card Bank Category";
  bank.Title = *window.Title;
  Node& column = look::AddColumn(*window.Content, "Column", Spacing);
  Node& row = addRow(column);
  addSlots(row, bank);
  addReveal(row, bank);
  Node& secondRow = addRow(column);
  addFoot(column, bank);
  auto& cards = column.Add<FitsCards>();
  cards.Bank = bank;
  cards.Rows = {row, secondRow};
}

}  // namespace game
