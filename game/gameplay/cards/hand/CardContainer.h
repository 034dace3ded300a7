#pragma once

#include <vector>

#include "engine/interface/Control.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

class CardTooltipTrigger;
class ReadableGame;

/// The position, rotation and size of a stack in the hand. The position is relative to the node of the row.
struct CardPose {
  glm::vec2 Position{0};
  float Degrees = 0;
  float Scale = 1;
  /// The width of the card's right part, which the next card covers. In units of the canvas, for a card at scale 1.
  float CoveredWidth = 0;
};

/// The poses of `count` stacks that are fanned out over a width, like cards in a hand. If there is little room, they
/// overlap and get smaller, so that their names stay visible.
std::vector<CardPose> FanOut(int count, float width);
/// How many of `count` stacks are in a second row above the others; 0 if one row is enough.
int CountUpperRow(int count);
/// The height of a card's name and effect at this scale, in units of the canvas.
float HeadHeight(float scale);

/// The data of a card, including the personalities that its owner's forum tiles add.
CardData DescribeInHand(const ReadableGame& model, Entity card);

/// A stack of equal cards, which are either all in the hand or all played.
class CardContainer : public engine::Control, public engine::SubmitHandler {
public:
  using ContainerEvent = engine::Event<void(CardContainer&)>;
  ContainerEvent OnCardContainerClicked;
  ContainerEvent OnCardDragEnded;
  /// The frame around the top card while the keyboard or gamepad is on it.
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
  /// The node of the top card while SlideOut has raised it; otherwise null.
  engine::Node* Raised() const { return isRaised && !slots.empty() ? &FirstCardView().GetNode() : nullptr; }
  /// Shows an icon above the card: the partner suggests playing it. `message` is the icon's tooltip.
  void ShowHint(const std::string& message);
  void HideHint();

protected:
  void OnCreated() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  CardView& addCard();
  void showNumber();
  /// Moves the top card by `way` from its place in the stack, within `duration` seconds. If `way` is 0, the card moves
  /// back to its place.
  void slide(const glm::vec2& way, double duration);

  std::vector<engine::Ref<CardView>> slots;
  bool isRaised = false;
  /// Whether the card has slid under a resting mouse. Such a card is only raised when the mouse moves.
  bool isUnderRestingMouse = false;
  engine::Ref<engine::PictureView> hint;
  engine::Ref<CardTooltipTrigger> tooltip;
  /// The number of cards in the stack; hidden for a single card.
  engine::Ref<TextWithIcon> number;
  glm::vec2 numberPlace{0};
};

}  // namespace game
