/*
 * After each action this checks whether the last round has to begin, and on request it tells
 * whether that round is over. AfterActionUpdate takes the reason from reasonForLastTurn and stores
 * the triggering player in GameDataSystem. DetermineIfGameEnded later reads that flag and player
 * id, so its answer stays false until a trigger has been recorded.
 */
#include "game/rules/timeline/DetermineGameEndSystem.h"

#include <algorithm>

#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

void DetermineGameEndSystem::AfterActionUpdate(Entity) {
  auto& world = GetWorld();
  auto& gameData = world.GetSystem<GameDataSystem>();
  // The first trigger counts. Without this return, a later house or purchase in the last round
  // would replace the triggering player and so move the end of the game.
  if (gameData.IsLastTurn()) return;
  const EndGameReason reason = reasonForLastTurn();
  if (reason == EndGameReason::Invalid) return;

  for (const Entity action : world.Entities(engine::With<CurrentActionTag, DoneActionTag, PlayerID>())) {
    const int32_t player = world.Get<PlayerID>(action).Value;
    const Entity playerEntity = world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(player);
    gameData.SetLastTurn(action, true, player, true);
    world.GetSystem<AddAndRemoveComponentsSystem>().AddComponent<TolvarineCard>(action, playerEntity, true);
    world.Set(playerEntity, TolvarineCard{reason});
  }
}

EndGameReason DetermineGameEndSystem::reasonForLastTurn() const {
  auto& world = GetWorld();
  if (world.Count(engine::With<BuildHousesE, BuildHousesA, CurrentActionTag, DoneActionTag>()) > 0) {
    // The actor isn't singled out: one player with no unbuilt houses is enough, once a
    // house-building action is done.
    const auto hasBuiltAll = [&](Entity player) { return world.Get<UnbuiltHouses>(player).Value == 0; };
    if (std::ranges::any_of(world.Entities(engine::With<UnbuiltHouses, PlayerID, Order>()), hasBuiltAll)) {
      return EndGameReason::Houses;
    }
  }
  if (world.Count(engine::With<BuyCardsFromBankE, BuyCardsFromBankA, CurrentActionTag, DoneActionTag>()) > 0) {
    auto& bank = world.GetSystem<CardBankSystem>();
    // Both the bank and the pile have to be empty.
    if (bank.GetAllCardsFromBank(false).empty() && bank.GetAllCardsFromPile(true).empty()) return EndGameReason::Cards;
  }
  return EndGameReason::Invalid;
}

bool DetermineGameEndSystem::DetermineIfGameEnded() const {
  auto& world = GetWorld();
  const auto& gameData = world.GetSystem<GameDataSystem>();
  // The last turn belongs to the player before the one who triggered the end. With 4 players and a
  // trigger by the player with order 2, the turns of orders 3, 0 and 1 still follow, and the
  // result becomes true during the turn of order 1.
  return gameData.IsLastTurn() &&
         world.GetSystem<PlayersSystem>().GetPreviousPlayerIdBasedOnGivenId(
             gameData.GetPlayerIdThatTriggeredEndGame()) == world.GetSystem<CurrentActionSystem>().GetCurrentPlayerId();
}

}  // namespace game
