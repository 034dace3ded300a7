#pragma once

#include <functional>

#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/cards/slot/CardDescription.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// The contents of a window in which the player looks at cards or selects one: groups of cards side by side, and the
/// description of the selected one.
class CardChoice : public engine::Element {
public:
  struct Group {
    std::string Caption;
    std::vector<Entity> Cards;
    /// The key of the text that is shown if Cards is empty. Without it, the place stays empty.
    std::string_view NoticeKey = {};
    /// Whether a line stands before the group.
    bool HasDivider = false;
  };

  // Parts, which are set when the view is built.
  engine::Ref<engine::Node> Row;
  /// The scrolled area that shows the row.
  engine::Rectangle* Cards = nullptr;
  engine::Ref<CardDescription> Description;

  engine::Event<void()> SelectionChanged;
  engine::Event<void(Entity card)> DoubleClicked;
  /// The function that tells why a card can't be selected. It returns an empty text if the card can be selected. The
  /// window sets this function.
  std::function<std::string(Entity card)> Refusal;
  /// Whether a click on the selected card ends its selection.
  bool Toggles = true;

  /// Shows these cards and clears the selection. `withCosts` adds their prices.
  void Show(const std::vector<Group>& groups, bool withCosts = false);
  Entity Selected() const { return selected ? selected->CardEntity() : Entity(); }
  /// Selects a card as a click does, but without a sound. Does nothing if the card can't be selected.
  void Select(Entity card);
  void Deselect();
  /// Returns the first card, at which keyboard and gamepad begin. Null if there is no card.
  SelectableComponent* FirstSelectable() const;

protected:
  void OnRectangleChanged() override { fitCards(); }

private:
  void fitCards();
  void addGroup(const Group& group, bool withCosts);
  std::string refusalOf(Entity card) const { return Refusal ? Refusal(card) : ""; }
  void onClicked(BankCardSlot& slot);
  void select(BankCardSlot* slot);

  engine::Ref<BankCardSlot> selected;
  bool hasCaptions = false;
  bool hasCosts = false;
};

/// Adds an empty choice that fills the contents of a window.
CardChoice& AddCardChoice(engine::Node& content);

}  // namespace game
