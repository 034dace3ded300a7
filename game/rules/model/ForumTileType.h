#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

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
