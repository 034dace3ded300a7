#pragma once

#include <vector>

#include "engine/interface/Control.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

class CardTooltipTrigger;
class ReadableGame;

/// Where a stack stands in the hand: from the middle of its lower edge.
struct CardPose {
  glm::vec2 Position{0};
  float Degrees = 0;
  float Scale = 1;
  /// At its right end the next card lies over it, in units of the card.
  float CoveredWidth = 0;
};

/// The poses of so many cards in a row of that width, like cards in a hand. They overlap where there is no room, but
/// each sign stays visible: cards of a large hand are smaller.
std::vector<CardPose> FanOut(int count, float width);
/// How many of them lie in a row above the others.
int CountUpperRow(int count);
/// Of a card of that scale: its name, and what it does.
float HeadHeight(float scale);

/// With the personalities that its owner's forum tiles add.
CardData DescribeInHand(const ReadableGame& model, Entity card);

/// A stack of like cards, all in the hand or all played.
class CardContainer : public engine::Control, public engine::SubmitHandler {
public:
  using ContainerEvent = engine::Event<void(CardContainer&)>;
  ContainerEvent OnCardContainerClicked;
  ContainerEvent OnCardDragEnded;
  /// Around the top card while it is selected.
  engine::Ref<engine::PictureView> Frame;

  void Setup(const std::vector<Entity>& cards);
  /// The top card.
  CardView& FirstCardView() const { return *slots.back(); }
  Entity TopCard() const { return slots.empty() ? Entity() : FirstCardView().CardEntity(); }
  bool IsDiscarded() const { return FirstCardView().IsDiscarded(); }

  engine::Ticket MoveTo(const CardPose& pose, bool animating, double delay);
  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnSubmitted() override { OnCardContainerClicked(*this); }
  /// Raises the top card out of the row, or lowers it again.
  void SlideOut(bool out);
  /// The top card while it stands out of the row, with its description above it.
  engine::Node* Raised() const { return isRaised && !slots.empty() ? &FirstCardView().GetNode() : nullptr; }
  /// The partner suggests this card: the sign above it tells so.
  void ShowHint(const std::string& message);
  void HideHint();

protected:
  void OnCreated() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  CardView& addCard();
  void showNumber();
  /// The top card, to there from its place.
  void slide(const glm::vec2& way, double duration);

  std::vector<engine::Ref<CardView>> slots;
  bool isRaised = false;
  /// The card has come under a mouse that rests, which means nothing until it is moved.
  bool isUnderRestingMouse = false;
  engine::Ref<engine::PictureView> hint;
  engine::Ref<CardTooltipTrigger> tooltip;
  /// How many cards like the top one there are, where it hides others.
  engine::Ref<TextWithIcon> number;
  glm::vec2 numberPlace{0};
};

}  // namespace game
