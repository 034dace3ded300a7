#pragma once

#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

/// A card as views show it, including personalities that forum tiles add.
struct CardData {
  enum class PersonalityOrigin : int32_t { Invalid, Base, Forum };

  struct PersonalityViewType {
    game::PersonalityType PersonalityType;
    CardData::PersonalityOrigin PersonalityOrigin;
  };

  Entity CardEntity;
  std::vector<PersonalityViewType> Personalities;
};

}  // namespace game
