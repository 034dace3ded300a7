#pragma once

#include <algorithm>
#include <array>
#include <iterator>

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/FishMarketTypes.h"
#include "game/rules/model/State.h"

namespace game {

/// When a tile is in the game. Salt tiles deal in salt, and exist only where there is some.
enum class ForumTileSet : int32_t { Base, Salt, Extra };

/// What AI players think of a tile.
struct ForumTileWorth {
  // To take it and to own it, early in the game and late.
  int32_t TakenEarly, TakenLate, OwnedEarly, OwnedLate;
  /// The personality whose action they play it in; NoType for a tile that they play on its own.
  PersonalityType PlayedWith;
  /// They need not play it.
  bool IsAutomatic;
};

struct ForumTileRow {
  ForumTileType Type;
  ForumTilePlayability Playability;
  PersonalityType Personality;
  ForumTileSet Set;
  /// The counter of the fish market that it changes.
  FishMarketActionType Counter;
  ForumTileWorth Worth;

  constexpr ForumTile Tile() const { return {Type, Playability, Personality}; }
};

/// All that single tiles are. In the order in which they are created, which is also that of every list of tiles.
inline constexpr auto ForumTiles = [] {
  using enum ForumTilePlayability;
  using enum ForumTileSet;
  using Tile = ForumTileType;
  using Of = PersonalityType;
  using At = FishMarketActionType;
  return std::to_array<ForumTileRow>({
      {Tile::ClaudiaAgrippina, Patrician, Of::NoType, Base, At::Invalid, {8000, 2000, 5000, 500, Of::NoType, true}},
      {Tile::AnnaeusArcadius, Patrician, Of::Architect, Base, At::Architect, {4000, 100, 5000, 500, Of::NoType, true}},
      {Tile::AppiusArcadius, Patrician, Of::Architect, Base, At::Architect, {5000, 100, 5000, 500, Of::NoType, true}},
      {Tile::AulusArcadius, Patrician, Of::Architect, Base, At::Architect, {4500, 100, 5000, 500, Of::NoType, true}},
      {Tile::LuciusFlavius, Patrician, Of::Diplomat, Base, At::Invalid, {7000, 0, 5000, 500, Of::NoType, true}},
      {Tile::FaustusMarcellus, Patrician, Of::Mercator3, Base, At::Mercator, {3500, 0, 5000, 500, Of::NoType, true}},
      {Tile::GaiusMarcellus, Patrician, Of::Mercator3, Base, At::Mercator, {5000, 0, 5000, 500, Of::NoType, true}},
      {Tile::ServiusMarcellus, Patrician, Of::Mercator3, Base, At::Invalid, {5000, 0, 5000, 500, Of::NoType, true}},
      {Tile::ClaudiusPompeius, Patrician, Of::Prefect, Base, At::Invalid, {4500, 500, 5000, 500, Of::NoType, true}},
      {Tile::DonatusPompeius, Patrician, Of::Prefect, Base, At::Invalid, {4600, 500, 5000, 500, Of::NoType, true}},
      {Tile::SextusPompeius, Patrician, Of::Prefect, Base, At::Invalid, {6000, 500, 5000, 500, Of::NoType, true}},
      {Tile::CorneliusScipio, Patrician, Of::Senator, Base, At::Senator, {5800, 500, 5000, 500, Of::NoType, true}},
      {Tile::TitusValerius, Patrician, Of::Tribune, Salt, At::Invalid, {3500, 50, 5000, 500, Of::NoType, true}},
      {Tile::Augustus, Citizen, Of::NoType, Salt, At::Invalid, {5000, 2500, 5000, 500, Of::NoType, false}},
      {Tile::Commodus, Citizen, Of::NoType, Base, At::Invalid, {4000, 2500, 5000, 500, Of::NoType, false}},
      {Tile::Julius, Citizen, Of::NoType, Base, At::Invalid, {3000, 50, 5000, 500, Of::Architect, false}},
      {Tile::Laurentius, Citizen, Of::NoType, Base, At::Invalid, {2000, 500, 5000, 500, Of::NoType, false}},
      {Tile::Mamercus, Citizen, Of::Architect, Base, At::Architect, {3000, 0, 5000, 500, Of::Architect, false}},
      {Tile::Mamilius, Citizen, Of::Architect, Base, At::Architect, {3000, 0, 5000, 500, Of::Architect, false}},
      {Tile::Marcus, Citizen, Of::Architect, Salt, At::Architect, {3000, 1000, 5000, 500, Of::Architect, false}},
      {Tile::Novius, Citizen, Of::NoType, Base, At::Invalid, {1000, 1000, 5000, 500, Of::Tribune, false}},
      {Tile::Numerius, Citizen, Of::NoType, Base, At::Invalid, {2000, 1000, 5000, 500, Of::NoType, false}},
      {Tile::Publius, Citizen, Of::NoType, Base, At::Invalid, {2000, 1000, 5000, 500, Of::NoType, false}},
      {Tile::Quintus, Citizen, Of::NoType, Base, At::Invalid, {3000, 150, 5000, 500, Of::NoType, false}},
      {Tile::Spurius, Citizen, Of::NoType, Salt, At::Invalid, {2000, 1000, 5000, 500, Of::NoType, false}},
      {Tile::Tiberius, Citizen, Of::NoType, Base, At::Invalid, {1500, 500, 5000, 5000, Of::NoType, false}},
      {Tile::Victoria, Citizen, Of::NoType, Base, At::Invalid, {5000, 5000, 5000, 5000, Of::NoType, true}},
      {Tile::AdventusArcadius,
       Patrician,
       Of::Architect,
       Extra,
       At::Architect,
       {4000, 100, 5000, 5000, Of::Architect, true}},
      {Tile::CursusArcadius,
       Patrician,
       Of::Architect,
       Extra,
       At::Architect,
       {5000, 100, 5000, 5000, Of::Architect, true}},
      {Tile::MinusDenarius, Patrician, Of::NoType, Extra, At::Invalid, {3000, 0, 5000, 5000, Of::NoType, false}},
      {Tile::VitusMarcellus,
       Patrician,
       Of::Mercator3,
       Extra,
       At::Mercator,
       {3000, 100, 5000, 5000, Of::Mercator3, true}},
      {Tile::LinusPompeius, Patrician, Of::Prefect, Extra, At::Invalid, {5000, 500, 5000, 5000, Of::NoType, true}},
      {Tile::EmeritusScipio, Patrician, Of::Senator, Extra, At::Invalid, {5000, 1500, 5000, 5000, Of::NoType, true}},
      {Tile::Returnus, Citizen, Of::NoType, Extra, At::Invalid, {3000, 1000, 5000, 5000, Of::NoType, false}},
      {Tile::Sextus, Citizen, Of::Mercator3, Extra, At::Mercator, {2000, 150, 5000, 5000, Of::Mercator3, false}},
  });
}();

/// A tile is found by its number.
static_assert(std::ranges::all_of(ForumTiles, [number = 0](const ForumTileRow& row) mutable {
  return row.Type == static_cast<ForumTileType>(++number);
}));
static_assert(!holdsNames(memberSignature<ForumTileType, static_cast<ForumTileType>(std::size(ForumTiles) + 1)>()),
              "A forum tile has no row.");

}  // namespace game
