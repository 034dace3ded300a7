#pragma once

#include <functional>

#include "game/gameplay/cards/slot/BankCardSlot.h"
#include "game/gameplay/cards/slot/CardDescription.h"
#include "game/windows/input/SelectableComponent.h"

namespace game {

/// The inside of a window in which one card is looked at or chosen: groups of cards beside each other, and
/// what the selected one does.
class CardChoice : public engine::Element {
public:
  struct Group {
    std::string Caption;
    std::vector<Entity> Cards;
    /// Stands in the place of a card where there is none.
    std::string_view NoticeKey = {};
  };

  // Its parts.
  engine::Ref<engine::Node> Row;
  /// Through which the row is seen.
  engine::Rectangle* Cards = nullptr;
  engine::Ref<CardDescription> Description;

  engine::Event<void()> SelectionChanged;
  /// The card is selected, and the player wants to go on with it.
  engine::Event<void()> DoubleClicked;
  /// Tells why a card cannot be selected; nothing where it can.
  std::function<std::string(Entity card)> Refusal;

  /// Nothing is selected then.
  void Show(const std::vector<Group>& groups, bool withCosts = false);
  Entity Selected() const { return selected ? selected->CardEntity() : Entity(); }
  /// As a click on it would, but silently. A card that is refused stays as it is.
  void Select(Entity card);
  void Deselect();
  /// Of the first card; null where there is none.
  SelectableComponent* FirstSelectable() const;

protected:
  void OnRectangleChanged() override { fitCards(); }

private:
  void fitCards();
  void addGroup(const Group& group, bool withCosts);
  std::string refusalOf(Entity card) const { return Refusal ? Refusal(card) : ""; }
  void onClicked(BankCardSlot& slot);
  void onDoubleClicked(BankCardSlot& slot);

  engine::Ref<BankCardSlot> selected;
  bool hasCaptions = false;
  bool hasCosts = false;
};

/// Fills the contents of a window.
CardChoice& AddCardChoice(engine::Node& content);

}  // namespace game
