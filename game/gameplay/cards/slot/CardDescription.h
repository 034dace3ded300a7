#pragma once

#include "engine/interface/Element.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// For what the card's god gives points. Empty without one.
std::string DescribeScoring(const ReadableGame& model, Entity card);

/// Tells below the cards of a window what the one that was clicked does, and for what its god gives points. Keyboard
/// and gamepad need only select a card.
class CardDescription : public engine::Element {
public:
  /// It tells of another card, or of none.
  engine::Event<void()> Changed;

  engine::Ref<TextWithIcon_Core> Text;
  /// Without a card it asks to choose one. It need not where the window does.
  bool Invites = true;

  void Show(Entity card);
  /// Why the card cannot be had. It goes with the next call of Show.
  void Warn(const std::string& warning);
  /// The card that it tells of, if any.
  Entity Card() const { return card; }

protected:
  void OnEnabled() override;
  void OnRectangleChanged() override { refresh(); }

private:
  /// In the same window, by keyboard or gamepad.
  Entity selectedCard() const;

  void refresh();

  Entity card;
  std::string warning, effect, scoring;
};

CardDescription& AddCardDescription(engine::Node& parent);

}  // namespace game
