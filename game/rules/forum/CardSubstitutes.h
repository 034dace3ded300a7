#pragma once

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

/// A forum tile that lets its owner play a card as another personality.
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

/// The personality that the tile adds to a choice; NoType if it adds none.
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
