#pragma once

#include <vector>

#include "game/learning/rulebook/RulebookCategory.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ScoringType.h"

namespace engine {
class Node;
}

namespace game {

/// A card of a table. Most cards have one personality, and NoType as the second one.
struct PersonalitiesInRulebook {
  PersonalityType Personality1 = PersonalityType::NoType;
  PersonalityType Personality2 = PersonalityType::NoType;
};

/// A table of cards in the rulebook. If it shows decks, each of them is a list in Groups.
struct RulebookCardTable {
  std::string_view Title;
  bool ShowsGroups = false;
  std::vector<std::vector<PersonalitiesInRulebook>> Groups;
  /// Whether these are the cards that every player has at the start.
  bool IsFirstHand = false;

  bool IsOfTeamPlay() const;
  /// The god who gives points for a card. `deck` is its index in Groups.
  ScoringType GodOf(const PersonalitiesInRulebook& card, size_t deck) const;
};

const RulebookCardTable& CardsOf(RulebookCategory::CardsType type);

/// Adds a button that opens the table.
void AddRulebookButton(engine::Node& parent, RulebookCategory::CardsType type);

}  // namespace game
