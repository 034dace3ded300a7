#pragma once

#include <vector>

#include "game/learning/rulebook/RulebookCategory.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ScoringType.h"

namespace engine {
class Node;
}

namespace game {

/// A card of a table. The second personality is NoType for most.
struct PersonalitiesInRulebook {
  PersonalityType Personality1 = PersonalityType::NoType;
  PersonalityType Personality2 = PersonalityType::NoType;
};

/// The cards that the rulebook shows together. Where they are decks, each has its list.
struct RulebookCardTable {
  std::string_view Title;
  bool ShowsGroups = false;
  std::vector<std::vector<PersonalitiesInRulebook>> Groups;
  /// Everybody begins with them.
  bool IsFirstHand = false;

  bool IsOfTeamPlay() const;
  /// The god who counts that card. Decks begin with 0.
  ScoringType GodOf(const PersonalitiesInRulebook& card, size_t deck) const;
};

const RulebookCardTable& CardsOf(RulebookCategory::CardsType type);

/// A button that opens the table.
void AddRulebookButton(engine::Node& parent, RulebookCategory::CardsType type);

}  // namespace game
