#pragma once

#include "engine/interface/Element.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/Entity.h"

namespace game {

class ReadableGame;

/// Names each personality of the card and tells what it does, in a line of its own.
std::string DescribeEffect(const ReadableGame& model, Entity card);
/// Tells for what the card's god gives points; empty for a card without a god.
std::string DescribeScoring(const ReadableGame& model, Entity card);

/// A text below the cards of a window: what the clicked card does, and for what its god gives points. With keyboard or
/// gamepad, it describes the selected card.
class CardDescription : public engine::Element {
public:
  /// Raised after Show, which may have changed the described card.
  engine::Event<void()> Changed;

  engine::Ref<TextWithIcon_Core> Text;

  void Show(Entity card);
  /// Shows a warning before the description, until the next call of Show.
  void Warn(const std::string& warning);
  /// The described card; null for none.
  Entity Card() const { return card; }

protected:
  void OnEnabled() override;
  void OnRectangleChanged() override { refresh(); }

private:
  /// The card of the same window that keyboard or gamepad has selected; null for none.
  Entity selectedCard() const;

  void refresh();

  Entity card;
  std::string warning, effect, scoring;
};

CardDescription& AddCardDescription(engine::Node& parent);

}  // namespace game
