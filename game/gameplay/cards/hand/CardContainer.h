#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Control.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/localization/TextWithIcon_Core.h"

namespace game {

class CardTooltipTrigger;
class ReadableGame;

/// The position and rotation of a stack in the hand. The position is relative to the node of the row.
struct CardPose {
  glm::vec2 Position{0};
  float Degrees = 0;
  /// The width of the card's right part, which the next card covers, in units of the canvas.
  float CoveredWidth = 0;
};

/// The poses of `count` stacks that are fanned out in one row, like cards in a hand. The more stacks, the more they
/// overlap.
std::vector<CardPose> FanOut(int count, float width);

/// The data of a card, including the personalities that its owner's forum tiles add.
CardData DescribeInHand(const ReadableGame& model, Entity card);

/// A stack of equal cards. Played cards, which are only shown at times, lie beneath those in the hand.
class CardContainer : public engine::Control, public engine::SubmitHandler {
public:
  using ContainerEvent = engine::Event<void(CardContainer&)>;
  ContainerEvent OnCardContainerClicked;
  ContainerEvent OnCardDragged;
  ContainerEvent OnCardDragEnded;
  /// The frame around the top card while the keyboard or gamepad is on it.
  engine::Ref<engine::PictureView> Frame;

  void Setup(const std::vector<Entity>& cards);
  /// The top card.
  CardView& FirstCardView() const { return *slots.back(); }
  Entity TopCard() const { return slots.empty() ? Entity() : FirstCardView().CardEntity(); }
  /// The number of cards, on the upper edge of the stack. Null for a single card.
  const engine::Node* Badge() const { return slots.size() > 1 ? number->GetNode().Parent() : nullptr; }
  /// Whether the stack contains a played card.
  bool IsDiscarded() const;

  /// Moves the stack within the hand. A stack that contains a played card overshoots its place.
  engine::Ticket MoveTo(const CardPose& pose, bool animating, double delay);
  /// Moves a stack of played cards out of the row, while their dust fades.
  engine::Ticket GatherAt(const glm::vec2& place, double delay);
  void OnPointerEnter(engine::Pointer& pointer) override;
  void OnPointerExit(engine::Pointer& pointer) override;
  void OnSubmitted() override { OnCardContainerClicked(*this); }
  /// Raises the top card out of the row, or lowers it again.
  void SlideOut(bool out);
  /// The node of the top card while SlideOut has raised it; otherwise null.
  engine::Node* Raised() const { return isRaised && !slots.empty() ? &FirstCardView().GetNode() : nullptr; }
  /// Hides the top card while a copy of it flies across the screen. Setup shows it again.
  void ShowTopCard(bool visible);
  /// Shows an icon above the card: the partner suggests playing it. `message` is the icon's tooltip. With a position in
  /// the world, the icon moves from there to its place.
  void ShowHint(const std::string& message, const std::optional<glm::vec3>& from = {});
  void HideHint();

protected:
  void OnCreated() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  CardView& addCard();
  void showNumber();
  void showTitles();
  engine::Ticket moveTo(const CardPose& pose, const engine::Pace& pace);
  /// How far the top card and what is on it rise out of the row.
  float slideHeight() const;
  float raisedHeight() const { return isRaised ? slideHeight() : 0; }
  /// Moves the top card to this height above its place in the stack, within `duration` seconds.
  void slide(double duration);

  std::vector<engine::Ref<CardView>> slots;
  bool isRaised = false;
  /// Whether the mouse is over the card without pointing at it (see IsPassingBy). Once it does, the card is raised.
  bool waitsForMouse = false;
  engine::Ref<engine::PictureView> hint;
  engine::Ref<CardTooltipTrigger> tooltip;
  /// The number of cards in the stack; hidden for a single card.
  engine::Ref<TextWithIcon> number;
  glm::vec2 numberPlace{0};
  /// The width of the cards' right part, which the next stack covers.
  float coveredWidth = 0;
};

}  // namespace game
