/*
 * Creates the players and answers questions about their identity, turn order and teams.
 * CreatePlayersEntities must run first, because SetupPlayers derives partners, coins and the title
 * from the orders drawn there. The state lives in components of the world, not in this class, so
 * the queries search the player entities each time. Most of them go through findPlayer and idOf,
 * which turn a missing player into the null entity or -1 and pass that on along the chain.
 */
#include "game/rules/timeline/PlayersSystem.h"

#include <numeric>

#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/RandomizerSystem.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"

namespace game {
namespace {

/// Selects the players. Storehouses and cards have a PlayerID, too, but only players have an Order.
const engine::Filter& players() {
  static const engine::Filter filter = engine::With<PlayerID, Order>();
  return filter;
}

std::vector<int32_t> numbers(size_t count) {
  std::vector<int32_t> list(count);
  std::iota(list.begin(), list.end(), 0);
  return list;
}

}  // namespace

void PlayersSystem::OnCreate() {
  auto& world = GetWorld();
  rulesSystem = &world.GetSystem<RulesSystem>();
  storehouseSystem = &world.GetSystem<StorehouseSystem>();
  forumTilesSystem = &world.GetSystem<ForumTilesSystem>();
  randomizerSystem = &world.GetSystem<RandomizerSystem>();
}

void PlayersSystem::CreatePlayersEntities(const NewGameData& newGameData) {
  auto& world = GetWorld();
  // Index i in this list means the same player as seat i, whose index also becomes his player id.
  const auto order = drawOrder(newGameData);
  for (size_t i = 0; i < newGameData.PlayersData.size(); ++i) {
    const auto& seat = newGameData.PlayersData[i];
    const auto id = static_cast<int32_t>(i);
    const Entity player =
        world.Create<PlayerID, Order, Coins, Name, ColorComponent, PlayerTypeComponent, UnbuiltHouses>();
    world.Set(player, PlayerID{id});
    world.Set(player, Order{order[i]});
    world.Set(player, Name{std::string_view(seat.PlayerName)});
    world.Set(player, ColorComponent{seat.PlayerColor});
    world.Set(player, PlayerTypeComponent{seat.PlayerType});
    world.Set(player, UnbuiltHouses{LogicConsts::StartHousesCount});
    // The storehouse is a separate entity, tied to its player by the equal PlayerID. Its contents
    // follow in SetupPlayers.
    world.Set(world.Create<PlayerID, StorehouseGood, ColonistsCount, StorageSpace>(), PlayerID{id});
  }
}

/// Draws the turn order. Returns each player's place in the turn order, from 0, by his player id.
std::vector<int32_t> PlayersSystem::drawOrder(const NewGameData& newGameData) const {
  const size_t seats = newGameData.PlayersData.size();
  // Player 0 gets order 1 and player 1 gets order 0, so player 1 begins. The list has just two
  // places, so a tutorial must not have more than two seats.
  if (newGameData.GameModeType == GameModeType::Tutorial) return {1, 0};
  if (rulesSystem->GetRulesDataContainer().ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled) {
    // The shuffled numbers are read as places by player id: {2, 0, 1} means that player 1 begins,
    // then player 2, then player 0.
    return randomizerSystem->Shuffle(numbers(seats), 0);
  }
  // Neighbouring seats form a team, and the seats must divide evenly into teams, or the last seat
  // would read beyond teamOrder. With 4 seats, teams of 2 and a teamOrder of {1, 0}, the result is
  // {1, 3, 0, 2}: seats 2 and 0 play first, then their partners 3 and 1.
  const size_t teams = seats / LogicConsts::PlayersInTeam;
  const auto teamOrder = randomizerSystem->Shuffle(numbers(teams), 0);
  std::vector<int32_t> order;
  for (size_t seat = 0; seat < seats; ++seat) {
    const size_t member = seat % LogicConsts::PlayersInTeam;
    order.push_back(teamOrder[seat / LogicConsts::PlayersInTeam] + static_cast<int32_t>(member * teams));
  }
  return order;
}

void PlayersSystem::SetupPlayers() {
  auto& world = GetWorld();
  const RulesDataContainer rules = rulesSystem->GetRulesDataContainer();
  const bool teamPlay = rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  const bool alternativeStart = rules.ruleVariantAlternativeStart == RuleVariantAlternativeStart::Enabled;
  if (teamPlay) addTeamplayComponentToAllPlayers();

  const int32_t count = GetPlayersCount();
  const int32_t firstCoins =
      alternativeStart ? LogicConsts::AlternativeStartCoins : LogicConsts::StartCoinsForFirstPlayer;
  for (const Entity player : world.Entities(players())) {
    const int32_t order = world.Get<Order>(player).Value;
    // Each later place in the turn order is worth one more coin. Four players get 0, 1, 2 and 3
    // extra coins. In two teams of two they get 0, 1, 0 and 1, so partners start with equal coins.
    world.Set(player, Coins{firstCoins + (teamPlay ? order % (count / LogicConsts::PlayersInTeam) : order)});
    // The title starts with the last player in the turn order.
    if (order + 1 == count) world.Add<PraefectusMagnusTag>(player);
  }

  if (alternativeStart) {
    storehouseSystem->SetupAlternativeStartStorehouseValues();
  } else {
    storehouseSystem->SetupDefaultStorehouseValues();
  }
}

void PlayersSystem::addTeamplayComponentToAllPlayers() {
  const int32_t teams = GetPlayersCount() / LogicConsts::PlayersInTeam;
  for (int32_t team = 0; team < teams; ++team) {
    const Entity first = GetPlayerEntityWithOrder(team);
    // Relies on the layout from drawOrder, where partners are as many places apart as there are
    // teams. With 4 players, order 0 is paired with 2, and 1 with 3.
    const Entity second = GetPlayerEntityWithOrder(teams + team);
    GetWorld().Put(first, TeamPlayerID{idOf(second)});
    GetWorld().Put(second, TeamPlayerID{idOf(first)});
  }
}

void PlayersSystem::ChangeCoinsValue(Entity playerEntity, int32_t change) {
  // There is no lower limit here, so the caller must check first that the player can pay.
  if (GetWorld().Has<Coins>(playerEntity)) GetWorld().Edit<Coins>(playerEntity).Value += change;
}

int32_t PlayersSystem::GetPlayersCount() const {
  return GetWorld().Count(players());
}

int32_t PlayersSystem::GetAIPlayersCount() const {
  int32_t count = 0;
  for (const Entity player : GetWorld().Entities(players())) {
    if (GetWorld().Get<PlayerTypeComponent>(player).Value != PlayerType::Human) ++count;
  }
  return count;
}

std::vector<PlayerData> PlayersSystem::GetPlayersData() const {
  std::vector<PlayerData> data;
  // The list isn't sorted by turn order. Use GetPlayersIdsInOrder where the order matters.
  for (const Entity player : GetWorld().Entities(players())) {
    const int32_t id = idOf(player);
    data.push_back({player, storehouseSystem->GetStorehouseEntityWithPlayerID(id), id});
  }
  return data;
}

template <typename T>
Entity PlayersSystem::findPlayer(int32_t value) const {
  // Only player entities are searched, so a storehouse with the same PlayerID is never returned.
  for (const Entity player : GetWorld().Entities(players())) {
    if (GetWorld().Get<T>(player).Value == value) return player;
  }
  return {};
}

int32_t PlayersSystem::idOf(Entity player) const {
  return player ? GetWorld().Get<PlayerID>(player).Value : -1;
}

Entity PlayersSystem::GetPlayerEntityWithID(int32_t playerId) const {
  return findPlayer<PlayerID>(playerId);
}

PlayerType PlayersSystem::GetPlayerType(int32_t playerId) const {
  const Entity player = GetPlayerEntityWithID(playerId);
  return player ? GetWorld().Get<PlayerTypeComponent>(player).Value : PlayerType::Invalid;
}

bool PlayersSystem::IsPlayerAI(int32_t playerId) const {
  // Depends on the numbering in PlayerType: a type counts as AI if its unsigned value is above
  // that of Human. Inserting or reordering types can change the answer.
  return static_cast<uint32_t>(GetPlayerType(playerId)) > static_cast<uint32_t>(PlayerType::Human);
}

PlayerColor PlayersSystem::GetPlayerColor(int32_t playerId) const {
  const Entity player = GetPlayerEntityWithID(playerId);
  return player ? GetWorld().Get<ColorComponent>(player).Value : PlayerColor::Invalid;
}

Entity PlayersSystem::GetPlayerEntityWithOrder(int32_t order) const {
  return findPlayer<Order>(order);
}

int32_t PlayersSystem::GetPlayerOrderWithId(int32_t playerId) const {
  const Entity player = GetPlayerEntityWithID(playerId);
  return player ? GetWorld().Get<Order>(player).Value : -1;
}

int32_t PlayersSystem::GetPlayerIdWithOrder(int32_t order) const {
  return idOf(GetPlayerEntityWithOrder(order));
}

std::vector<int32_t> PlayersSystem::GetPlayersIdsInOrder() const {
  std::vector<int32_t> ids;
  for (int32_t order = 0; order < GetPlayersCount(); ++order) ids.push_back(GetPlayerIdWithOrder(order));
  return ids;
}

Entity PlayersSystem::neighbour(int32_t order, int32_t step) const {
  const int32_t count = GetPlayersCount();
  // Adding the count keeps a step back from going negative: with 4 players, order 0 and step -1
  // give (0 - 1 + 4) % 4 = 3. The range check stops the -1 of an unknown player, which a step
  // forward would otherwise turn into order 0.
  return order >= 0 && order < count ? GetPlayerEntityWithOrder((order + step + count) % count) : Entity{};
}

int32_t PlayersSystem::GetNextPlayerId(int32_t playerId) const {
  return idOf(GetNextPlayer(GetPlayerOrderWithId(playerId)));
}

int32_t PlayersSystem::GetPreviousPlayerIdBasedOnGivenId(int32_t playerId) const {
  return idOf(GetPreviousPlayerBasedOnGivenOrder(GetPlayerOrderWithId(playerId)));
}

int32_t PlayersSystem::GetFirstHumanPlayerIdInTurnOrder(int32_t playerId) const {
  const int32_t count = GetPlayersCount();
  // For an unknown player the search begins with the first player in the turn order.
  const int32_t start = std::max(GetPlayerOrderWithId(playerId), 0);
  for (int32_t step = 0; step < count; ++step) {
    const int32_t candidate = GetPlayerIdWithOrder((start + step) % count);
    if (GetPlayerType(candidate) == PlayerType::Human) return candidate;
  }
  return -1;
}

int32_t PlayersSystem::GetPreviousHumanPlayerIDBasedOnGivenCurrentPlayerID(int32_t playerId) const {
  int32_t candidate = playerId;
  // The last step arrives at the player himself, so a lone human gets his own id back. An unknown
  // id stays -1 throughout and ends in the 0 below, which is also a valid player id.
  for (int32_t step = 0; step < GetPlayersCount(); ++step) {
    candidate = GetPreviousPlayerIdBasedOnGivenId(candidate);
    if (candidate >= 0 && GetPlayerType(candidate) == PlayerType::Human) return candidate;
  }
  return 0;
}

int32_t PlayersSystem::GetPartnersId(int32_t playerId) const {
  const Entity player = GetPlayerEntityWithID(playerId);
  // The component is only added by SetupPlayers in team play, so without teams the result is -1.
  return GetWorld().Has<TeamPlayerID>(player) ? GetWorld().Get<TeamPlayerID>(player).PlayerID : -1;
}

bool PlayersSystem::IsPlayerWithOrderASecondTeammate(int32_t order) const {
  // First members hold the lower orders. With 4 players in teams of 2, orders 2 and 3 are second
  // teammates, and the -1 of an unknown player gives false.
  return rulesSystem->GetRulesDataContainer().ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled &&
         order >= GetPlayersCount() / LogicConsts::PlayersInTeam;
}

bool PlayersSystem::IsPlayerWithIdASecondTeammate(int32_t playerId) const {
  return IsPlayerWithOrderASecondTeammate(GetPlayerOrderWithId(playerId));
}

int32_t PlayersSystem::GetMaximumPossibleMoveRange(Entity storehouseEntity) const {
  auto& world = GetWorld();
  if (!world.Has<ColonistsCount>(storehouseEntity)) return 0;
  // The names bind by position, so this depends on ColonistsCount declaring the land colonists
  // before the sea colonists.
  const auto [land, sea] = world.Get<ColonistsCount>(storehouseEntity);
  const int32_t owner = world.Get<PlayerID>(storehouseEntity).Value;
  const int32_t fromTile = forumTilesSystem->HasPlayerTile(owner, ForumTileType::AppiusArcadius) ? 1 : 0;
  // ColonistsCount holds those still in the storehouse, so the difference is what stands on the
  // board. If there were 6 of a kind, with 4 land and 5 sea colonists left, a multiplier of 2 and
  // the tile, the range would be 2 + 2 * 1 + 1 = 5.
  return LogicConsts::ColonistsOfAKind - land +
         rulesSystem->GetMoveMultiplier(ColonistType::SeaColonist) * (LogicConsts::ColonistsOfAKind - sea) + fromTile;
}

int32_t PlayersSystem::GetMaximumPossibleMoveRange(int32_t playerId) const {
  return GetMaximumPossibleMoveRange(storehouseSystem->GetStorehouseEntityWithPlayerID(playerId));
}

int32_t PlayersSystem::GetNumberOfColonistsOnBoard(int32_t playerId) const {
  const Entity storehouse = storehouseSystem->GetStorehouseEntityWithPlayerID(playerId);
  if (!GetWorld().Has<ColonistsCount>(storehouse)) return 0;
  // Both kinds count once here, without the multiplier for ships.
  return 2 * LogicConsts::ColonistsOfAKind - GetWorld().Get<ColonistsCount>(storehouse).GetTotalCount();
}

}  // namespace game
