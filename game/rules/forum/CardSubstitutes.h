#pragma once

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// Whoever owns the tile may play a card as another personality, too.
struct CardSubstitute {
  ForumTileType Tile;
  PersonalityType Card;
  PersonalityType PlayedAs;
};

inline constexpr CardSubstitute CardSubstitutes[] = {
    {ForumTileType::SextusPompeius, PersonalityType::Prefect, PersonalityType::Diplomat},
    {ForumTileType::EmeritusScipio, PersonalityType::Senator, PersonalityType::Consul},
    {ForumTileType::EmeritusScipio, PersonalityType::Praetor, PersonalityType::Proconsul},
};

/// What the tile adds to a choice of personalities; NoType where it adds none.
template <typename Offer>
PersonalityType SubstituteIn(const Offer& offer, ForumTileType tile) {
  for (const auto& offered : offer) {
    for (const auto& substitute : CardSubstitutes) {
      if (substitute.Tile == tile && substitute.Card == offered.PersonalityType) return substitute.PlayedAs;
    }
  }
  return PersonalityType::NoType;
}

}  // namespace game
