#include "game/ai/state/AIForumTile.h"

#include <algorithm>
#include <iterator>

namespace game::ai {
namespace {

// The type, what it is worth to take it and to own it (early and late), whose action it belongs to, and whether the
// rules apply it on their own.
constexpr AIForumTile ForumTiles[] = {
    {ForumTileType::NoType, {0, 0}, {0, 0}, PersonalityType::NoType, true},
    {ForumTileType::ClaudiaAgrippina, {8000, 2000}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::AnnaeusArcadius, {4000, 100}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::AppiusArcadius, {5000, 100}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::AulusArcadius, {4500, 100}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::LuciusFlavius, {7000, 0}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::FaustusMarcellus, {3500, 0}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::GaiusMarcellus, {5000, 0}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::ServiusMarcellus, {5000, 0}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::ClaudiusPompeius, {4500, 500}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::DonatusPompeius, {4600, 500}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::SextusPompeius, {6000, 500}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::CorneliusScipio, {5800, 500}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::TitusValerius, {3500, 50}, {5000, 500}, PersonalityType::NoType, true},
    {ForumTileType::Augustus, {5000, 2500}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Commodus, {4000, 2500}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Julius, {3000, 50}, {5000, 500}, PersonalityType::Architect, false},
    {ForumTileType::Laurentius, {2000, 500}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Mamercus, {3000, 0}, {5000, 500}, PersonalityType::Architect, false},
    {ForumTileType::Mamilius, {3000, 0}, {5000, 500}, PersonalityType::Architect, false},
    {ForumTileType::Marcus, {3000, 1000}, {5000, 500}, PersonalityType::Architect, false},
    {ForumTileType::Novius, {1000, 1000}, {5000, 500}, PersonalityType::Tribune, false},
    {ForumTileType::Numerius, {2000, 1000}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Publius, {2000, 1000}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Quintus, {3000, 150}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Spurius, {2000, 1000}, {5000, 500}, PersonalityType::NoType, false},
    {ForumTileType::Tiberius, {1500, 500}, {5000, 5000}, PersonalityType::NoType, false},
    {ForumTileType::Victoria, {5000, 5000}, {5000, 5000}, PersonalityType::NoType, true},
    {ForumTileType::AdventusArcadius, {4000, 100}, {5000, 5000}, PersonalityType::Architect, true},
    {ForumTileType::CursusArcadius, {5000, 100}, {5000, 5000}, PersonalityType::Architect, true},
    {ForumTileType::MinusDenarius, {3000, 0}, {5000, 5000}, PersonalityType::NoType, false},
    {ForumTileType::VitusMarcellus, {3000, 100}, {5000, 5000}, PersonalityType::Mercator3, true},
    {ForumTileType::LinusPompeius, {5000, 500}, {5000, 5000}, PersonalityType::NoType, true},
    {ForumTileType::EmeritusScipio, {5000, 1500}, {5000, 5000}, PersonalityType::NoType, true},
    {ForumTileType::Returnus, {3000, 1000}, {5000, 5000}, PersonalityType::NoType, false},
    {ForumTileType::Sextus, {2000, 150}, {5000, 5000}, PersonalityType::Mercator3, false},
};

/// A tile is found by its number.
static_assert(std::ranges::all_of(ForumTiles, [row = 0](const AIForumTile& tile) mutable {
  return tile.Type == static_cast<ForumTileType>(row++);
}));

}  // namespace

const AIForumTile& GetForumTile(ForumTileType type) {
  const auto index = static_cast<size_t>(type);
  return ForumTiles[index < std::size(ForumTiles) ? index : 0];
}

}  // namespace game::ai
