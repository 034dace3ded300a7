#include "game/gameplay/cards/hand/CardContainer.h"

#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <iterator>

#include "engine/interface/Pointers.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Places.h"
#include "game/gameplay/cards/card/CardTooltipTrigger.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/forum/CardSubstitutes.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/windows/controls/tooltips/TextTooltipTrigger.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Gap = 8;
/// The width of a card that must stay visible below the next one: its name, or at least the icon beside it.
constexpr float NameWidth = 158;
constexpr float SignWidth = 56;
/// The largest number of stacks in one row. More stacks are arranged in two rows, and the upper row is visible above
/// the lower one.
constexpr int MostInRow = 6;
constexpr float MostStackHeight = 18;
constexpr float SmallestScale = 0.5f;
/// The largest scale of cards in two rows, so that they don't cover the map.
constexpr float LargestScaleInTwoRows = 0.9f;
/// The smallest scale of a card at which its name has the usual size. On smaller cards, names are written larger.
constexpr float ReadableScale = 0.78f;
/// The fan: degrees by which a card is rotated for each unit of distance from the middle, and how far it is lowered for
/// the square of this distance.
constexpr float Turn = 0.012f;
constexpr float Sinking = 0.00006f;
/// The factor for Turn and Sinking in two rows, so that all names stay visible.
constexpr float BendOfTwoRows = 0.4f;
/// The space between two rows, for the numbers on the stacks of the lower row.
constexpr float RowGap = 26;
/// A margin above the names, since outer cards are lower.
constexpr float HeadMargin = 2;
constexpr float StackOffset = 10;
constexpr float SlideHeight = 74;
constexpr double SlideTime = 0.3;
/// Seconds in which a dragged card catches up with the pointer.
constexpr double FollowTime = 0.08;
constexpr double MoveTime = 0.55;
constexpr float HintSize = 60;
/// The position of the number of cards, from the upper right corner of the visible part of the card.
constexpr glm::vec2 NumberPlace{-24, 10};
constexpr float NumberScale = 1.15f;

CardTitle titleAt(float scale) {
  CardTitle title{.HasSignsOfTwo = false};
  if (scale >= ReadableScale) return title;
  title.NameSize = 34;
  title.Height = 46;
  title.HasSign = false;
  return title;
}

std::vector<CardPose> fanOutRow(int count, float width, float scale, bool isOneOfTwo) {
  const float bend = isOneOfTwo ? BendOfTwoRows : 1;
  // Cards of the lower row have no gaps, through which parts of the upper row would be visible.
  const float gap = isOneOfTwo ? 0 : Gap;
  const auto others = static_cast<float>(std::max(count - 1, 0));
  const float cardWidth = CardSize.x * scale;
  const float step = count < 2 ? 0 : std::min(cardWidth + gap, (width - cardWidth) / others);
  const float covered = count < 2 ? 0 : std::max(CardSize.x - step / scale, 0.f);
  std::vector<CardPose> poses;
  for (int i = 0; i < count; ++i) {
    const float x = (static_cast<float>(i) - others / 2) * step;
    // Aligns the upper edges of cards of all sizes.
    const float rise = CardSize.y * (1 - scale) / 2;
    poses.push_back({{x, rise - x * x * Sinking * bend}, -x * Turn * bend, scale, covered});
  }
  return poses;
}

}  // namespace

CardData DescribeInHand(const ReadableGame& model, Entity card) {
  CardData data{card, {}};
  const int32_t owner = model.HasComponent<PlayerID>(card) ? model.GetComponentData<PlayerID>(card).Value : -1;
  for (const auto& personality : model.GetBetterList<Personality>(card)) {
    data.Personalities.push_back({personality.PersonalityType, CardData::PersonalityOrigin::Base});
    for (const auto& [tile, printed, extra] : CardSubstitutes) {
      if (printed != personality.PersonalityType || !model.ForumTilesSystem()) continue;
      if (!model.ForumTilesSystem()->HasPlayerTile(owner, tile)) continue;
      data.Personalities.push_back({extra, CardData::PersonalityOrigin::Forum});
    }
  }
  return data;
}

int CountUpperRow(int count) {
  return count > MostInRow ? count / 2 : 0;
}

float HeadHeight(float scale) {
  const CardTitle title = titleAt(scale);
  return (CardBorder + title.Height + title.SignsHeight) * scale + HeadMargin;
}

std::vector<CardPose> FanOut(int count, float width) {
  const int upper = CountUpperRow(count);
  const auto others = static_cast<float>(std::max(count - upper - 1, 0));
  const float scale =
      std::clamp(width / (CardSize.x + others * NameWidth), SmallestScale, upper > 0 ? LargestScaleInTwoRows : 1);
  if (upper == 0) return fanOutRow(count, width, scale, false);
  auto poses = fanOutRow(upper, width, scale, true);
  for (auto& pose : poses) pose.Position.y += HeadHeight(scale) + RowGap * scale;
  std::ranges::copy(fanOutRow(count - upper, width, scale, true), std::back_inserter(poses));
  return poses;
}

void CardContainer::OnCreated() {
  Control::OnCreated();
  tooltip = GetNode().Add<CardTooltipTrigger>();
  tooltip->Rise = SlideHeight;
  tooltip->Hand = GetNode().FindAbove<PlayersCardsPanel>()->GetNode();
}

/// Lowers the card, since a disabled component doesn't get OnPointerExit.
void CardContainer::OnDisabled() {
  Control::OnDisabled();
  isRaised = isUnderRestingMouse = false;
  if (!slots.empty()) slide({0, 0}, 0);
}

void CardContainer::Setup(const std::vector<Entity>& cards) {
  while (slots.size() < cards.size()) slots.emplace_back(addCard());
  while (slots.size() > cards.size()) {
    slots.back()->GetNode().DestroyNow();
    slots.pop_back();
  }
  // High stacks get smaller offsets between their cards, so that they don't cover the row above.
  const float offset = std::min(StackOffset, MostStackHeight / static_cast<float>(cards.size()));
  for (size_t i = 0; i < cards.size(); ++i) {
    slots[i]->Setup(DescribeInHand(GameOf(*this), cards[i]));
    const float depth = static_cast<float>(cards.size() - 1 - i);
    slots[i]->GetRectangle().SetAnchoredPosition({depth * offset / 2, depth * offset});
  }
  if (!slots.empty()) tooltip->Card = FirstCardView().Shown();
  if (Frame) Frame->GetNode().SetLast();
  showNumber();
}

/// Shows the number of cards if there are several.
void CardContainer::showNumber() {
  if (!number) {
    number = look::AddNumberBadge(GetNode());
    number->GetNode().Parent()->GetTransform().SetLocalScale(glm::vec3(NumberScale));
  }
  number->SetText(std::to_string(slots.size()));
  engine::Node& badge = *number->GetNode().Parent();
  badge.SetActive(slots.size() > 1);
  badge.SetLast();
}

CardView& CardContainer::addCard() {
  auto& card = AddCard(GetNode());
  // Extends the area of a raised card downwards, so that the pointer doesn't leave the card when it rises.
  engine::Node& below = look::AddLayer(card.GetNode(), "Below", {0, -SlideHeight, 0, 0});
  below.Add<engine::Graphic>();
  Listen(card.OnCardClicked, [this](CardView&) {
    tooltip->Dissmiss();
    OnCardContainerClicked(*this);
  });
  Listen(card.OnCardDragged, [this](CardView& dragged) {
    tooltip->Dissmiss();
    slide(dragged.DragWay(), FollowTime);
  });
  Listen(card.OnCardDragEnded, [this](CardView&) { OnCardDragEnded(*this); });
  return card;
}

engine::Ticket CardContainer::MoveTo(const CardPose& pose, bool animating, double delay) {
  engine::Node& badge = *number->GetNode().Parent();
  CardTitle title = titleAt(pose.Scale);
  title.HiddenWidth = pose.CoveredWidth;
  for (const auto& card : slots) card->SetTitle(title);
  numberPlace = NumberPlace - glm::vec2(pose.CoveredWidth, 0);
  engine::Rectangle::Of(badge).SetAnchoredPosition(numberPlace);
  // Stop earlier motions. One with a delay could still start, and move the stack back.
  engine::StopMotions(GetNode());
  const auto rotation = glm::angleAxis(glm::radians(pose.Degrees), glm::vec3(0, 0, 1));
  const engine::Pace pace{.Duration = animating ? MoveTime : 0, .Delay = animating ? delay : 0};
  engine::Move(engine::LocalRotation(GetNode()), rotation, pace);
  engine::Move(engine::LocalScale(GetNode()), glm::vec3(pose.Scale), pace);
  return engine::Move(engine::AnchoredPositionOf(GetNode()), pose.Position, pace).End();
}

void CardContainer::SlideOut(bool out) {
  isRaised = out;
  if (!slots.empty() && !FirstCardView().IsDragging()) slide({0, out ? SlideHeight : 0.f}, SlideTime);
}

void CardContainer::slide(const glm::vec2& way, double duration) {
  const engine::Pace pace{.Duration = duration, .Curve = engine::Ease::InOutCubic};
  engine::Move(engine::AnchoredPositionOf(FirstCardView().GetNode()), way, pace);
  if (Frame) engine::Move(engine::AnchoredPositionOf(Frame->GetNode()), way, pace);
  engine::Move(engine::AnchoredPositionOf(*number->GetNode().Parent()), numberPlace + way, pace);
}

void CardContainer::OnPointerEnter(engine::Pointer& pointer) {
  Control::OnPointerEnter(pointer);
  isUnderRestingMouse = IsRestingMouse(pointer);
  if (!isUnderRestingMouse) SlideOut(true);
}

void CardContainer::OnUpdate() {
  auto* mouse =
      isUnderRestingMouse ? GetScene().Service<engine::Pointers>().Find(engine::Pointer::LeftButton) : nullptr;
  if (!mouse || IsRestingMouse(*mouse)) return;
  isUnderRestingMouse = false;
  SlideOut(true);
  tooltip->OnPointerEnter(*mouse);
}

void CardContainer::OnPointerExit(engine::Pointer& pointer) {
  Control::OnPointerExit(pointer);
  isUnderRestingMouse = false;
  SlideOut(false);
}

void CardContainer::ShowHint(const std::string& message) {
  if (!hint) {
    hint = look::AddPicture(GetNode(), "Hint", "ic_action_suggestcard");
    hint->GetNode().Add<TextTooltipTrigger>();
    hint->GetRectangle().SetSizeDelta(glm::vec2(HintSize));
    // The hint is above the part of the card that other cards never cover.
    hint->GetRectangle().SetAnchoredPosition({(SignWidth - CardSize.x) / 2, (CardSize.y + HintSize) / 2});
  }
  hint->GetNode().Find<TextTooltipTrigger>()->SetMessage(message);
  hint->GetNode().SetLast();
  hint->GetNode().SetActive(true);
}

void CardContainer::HideHint() {
  if (hint) hint->GetNode().SetActive(false);
}

}  // namespace game
