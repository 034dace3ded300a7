#pragma once

#include "game/rules/model/State.h"

namespace game {

/// In the order in which they are created, which is also that of every list of tiles.
inline constexpr ForumTile BaseForumTiles[] = {
    {ForumTileType::ClaudiaAgrippina, ForumTilePlayability::Patrician, PersonalityType::NoType},
    {ForumTileType::AnnaeusArcadius, ForumTilePlayability::Patrician, PersonalityType::Architect},
    {ForumTileType::AppiusArcadius, ForumTilePlayability::Patrician, PersonalityType::Architect},
    {ForumTileType::AulusArcadius, ForumTilePlayability::Patrician, PersonalityType::Architect},
    {ForumTileType::LuciusFlavius, ForumTilePlayability::Patrician, PersonalityType::Diplomat},
    {ForumTileType::FaustusMarcellus, ForumTilePlayability::Patrician, PersonalityType::Mercator3},
    {ForumTileType::GaiusMarcellus, ForumTilePlayability::Patrician, PersonalityType::Mercator3},
    {ForumTileType::ServiusMarcellus, ForumTilePlayability::Patrician, PersonalityType::Mercator3},
    {ForumTileType::ClaudiusPompeius, ForumTilePlayability::Patrician, PersonalityType::Prefect},
    {ForumTileType::DonatusPompeius, ForumTilePlayability::Patrician, PersonalityType::Prefect},
    {ForumTileType::SextusPompeius, ForumTilePlayability::Patrician, PersonalityType::Prefect},
    {ForumTileType::CorneliusScipio, ForumTilePlayability::Patrician, PersonalityType::Senator},
    {ForumTileType::TitusValerius, ForumTilePlayability::Patrician, PersonalityType::Tribune},
    {ForumTileType::Augustus, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Commodus, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Julius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Laurentius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Mamercus, ForumTilePlayability::Citizen, PersonalityType::Architect},
    {ForumTileType::Mamilius, ForumTilePlayability::Citizen, PersonalityType::Architect},
    {ForumTileType::Marcus, ForumTilePlayability::Citizen, PersonalityType::Architect},
    {ForumTileType::Novius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Numerius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Publius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Quintus, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Spurius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Tiberius, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Victoria, ForumTilePlayability::Citizen, PersonalityType::NoType},
};
inline constexpr ForumTile ExtraForumTiles[] = {
    {ForumTileType::AdventusArcadius, ForumTilePlayability::Patrician, PersonalityType::Architect},
    {ForumTileType::CursusArcadius, ForumTilePlayability::Patrician, PersonalityType::Architect},
    {ForumTileType::MinusDenarius, ForumTilePlayability::Patrician, PersonalityType::NoType},
    {ForumTileType::VitusMarcellus, ForumTilePlayability::Patrician, PersonalityType::Mercator3},
    {ForumTileType::LinusPompeius, ForumTilePlayability::Patrician, PersonalityType::Prefect},
    {ForumTileType::EmeritusScipio, ForumTilePlayability::Patrician, PersonalityType::Senator},
    {ForumTileType::Returnus, ForumTilePlayability::Citizen, PersonalityType::NoType},
    {ForumTileType::Sextus, ForumTilePlayability::Citizen, PersonalityType::Mercator3},
};

}  // namespace game
