#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

enum class ForumTileType : int32_t {
  NoType,
  ClaudiaAgrippina,
  AnnaeusArcadius,
  AppiusArcadius,
  AulusArcadius,
  LuciusFlavius,
  FaustusMarcellus,
  GaiusMarcellus,
  ServiusMarcellus,
  ClaudiusPompeius,
  DonatusPompeius,
  SextusPompeius,
  CorneliusScipio,
  TitusValerius,
  Augustus,
  Commodus,
  Julius,
  Laurentius,
  Mamercus,
  Mamilius,
  Marcus,
  Novius,
  Numerius,
  Publius,
  Quintus,
  Spurius,
  Tiberius,
  Victoria,
  AdventusArcadius,
  CursusArcadius,
  MinusDenarius,
  VitusMarcellus,
  LinusPompeius,
  EmeritusScipio,
  Returnus,
  Sextus,
};

enum class ForumTilePlayability : int32_t { NoType, Citizen, Patrician };

}  // namespace game
