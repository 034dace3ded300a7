#pragma once

#include "game/foundation/Enums.h"
#include "kit/framework/pieces/Cards.h"

namespace game {

/// A player of the general game model. Games derive their own from it.
class Player_core : public EntityRecord {
public:
  Player_core() = default;
  Player_core(int32_t playerId, game::PlayerType playerType, std::string name)
      : Name(std::move(name)), Id(playerId), PlayerType(playerType) {}

  std::string Name;
  /// The player's index in the game's list of players.
  int32_t Id = 0;
  game::PlayerType PlayerType = game::PlayerType::Invalid;
  CardList cardInHand;

  using Parent = EntityRecord;
  using Contents = FieldsOf<&Player_core::Name, &Player_core::Id, &Player_core::PlayerType, &Player_core::cardInHand>;
};

/// The look of a piece.
class Skin_core : public RecordOf<Skin_core, Component_core> {
public:
  Skin_core() = default;
  explicit Skin_core(int32_t skinType) : SkinType(skinType) {}

  int32_t SkinType = 0;
  using Contents = FieldsOf<&Skin_core::SkinType>;
};

}  // namespace game
