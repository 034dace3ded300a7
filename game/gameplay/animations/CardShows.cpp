/*
 * Animates what players do with cards and forum tiles, and at the fish market. Apart from card
 * purchases, each action starts one animation in a panel or window and passes its ticket to
 * WaitFor, which keeps IsAnimating true until the end. A purchase can have two steps and runs as a
 * routine under Play. Where the data gives nothing to show, a function returns without adding a
 * ticket, so nothing has to wait for it.
 */
#include "game/gameplay/animations/CardShows.h"

#include <algorithm>

#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/animations/ShownAction.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/services/IChangePraefectusMagnusOwnerAnimation.h"
#include "game/gameplay/controller/windows/IAIMoveWindow.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

// A null tile is ignored, so callers can pass on the tile of an answer unchecked.
void showGainedTile(AnimationsManager& stage, Entity tile) {
  if (tile) stage.WaitFor(stage.Windows().ForumPanelViewController().AnimateGainTileForNonLocal(tile));
}

/// The player's forum tile that has helped him buy cards: it allows another personality, or lowers the price. Null for
/// none.
Entity tileOfPurchase(const ReadableGame& model, int32_t player, const std::vector<BuyCardsFromBankA>& answer) {
  const auto* tiles = model.ForumTilesSystem();
  const auto choices = model.GetSystem<TimelineSystem>()
                           .GetAllDoneEntitiesOfTypeTillAnotherAction<SelectPersonalityA, SelectCardFromHandA>(player);
  if (!tiles || choices.empty()) return {};
  // Cards 0 to 2 don't count as far. For a Senator who buys cards 1 and 4, the CorneliusScipio
  // tile is looked up, because 4 is at least 3; with cards 0 and 2 the result is null.
  constexpr int32_t FirstFarCard = 3;
  const auto chosen = model.GetComponentData<SelectPersonalityA>(choices.front()).SelectedPersonality;
  // With a single option there was nothing to choose, so a Consul then yields no tile.
  const bool hadChoice = model.GetBetterList<SelectPersonalityE>(choices.front()).size() > 1;
  if (chosen == PersonalityType::Consul && hadChoice) {
    return tiles->GetPlayerForumTileOfType(ForumTileType::EmeritusScipio, player);
  }
  const bool isFar = std::ranges::any_of(answer, [](const auto& card) { return card.CardIndex >= FirstFarCard; });
  if (chosen == PersonalityType::Senator && isFar) {
    return tiles->GetPlayerForumTileOfType(ForumTileType::CorneliusScipio, player);
  }
  return {};
}

/// The bought cards in the order in which they left the bank.
std::vector<Entity> cardsOf(const ReadableGame& model, Entity purchase, size_t count) {
  // Changes without a card are skipped, and nothing is added beyond count: with a count of 2,
  // changes for A, none, B and C give A and B. This relies on the bought cards being listed before
  // any other card whose index has changed.
  std::vector<Entity> cards;
  for (const auto& result : model.GetBetterList<ResultEntityID>(purchase)) {
    for (const auto& change : model.GetBetterList<CardInBankIndexChangedResult>(result.Entity)) {
      if (change.CardEntity && cards.size() < count) cards.push_back(change.CardEntity);
    }
  }
  return cards;
}

// The tile's animation has to end before the cards move. Both steps run under one ticket from
// Play, so IsAnimating stays true in between.
engine::Routine buyWith(AnimationsManager& stage, Entity tile, std::vector<Entity> cards) {
  if (tile) {
    const auto played = stage.Windows().ForumPanelViewController().AnimatePlayTileForNonLocal({tile}).Settled();
    co_await played;
  }
  const auto bought = stage.Windows().PlayersCardsPanel().BuyAICard(cards).Settled();
  co_await bought;
}

}  // namespace

void ShowPlayedCard(AnimationsManager& stage, const ShownAction& action, const SelectCardFromListA& answer) {
  const auto& model = stage.Model();
  const auto choices = model.GetSystem<TimelineSystem>()
                           .GetAllDoneEntitiesOfTypeTillAnotherAction<SelectCardFromListA, SelectCardFromHandA>(
                               model.GetCurrentPlayerId());
  const Entity card = answer.SelectedCard;
  // A single choice since the last card from hand means that the card itself is played. PlayedAs
  // is NoType if the actions passed to the manager named no personality.
  if (choices.size() == 1) return stage.WaitFor(stage.Windows().PlayersCardsPanel().PlayAICard(card, action.PlayedAs));

  // The player first chooses the card that he plays. If he chooses another card afterwards, he copies that card.
  const auto& personalities = model.GetSystem<PersonalitiesSystem>();
  const auto copied = personalities.GetFirstPersonality(card);
  // Past this line the list has at least two entries, so choices[1] exists.
  if (choices.empty() || copied == PersonalityType::NoType) return;
  const int32_t owner = model.HasComponent<PlayerID>(card) ? model.GetComponentData<PlayerID>(card).Value : -1;
  // The list is read newest first, so the second entry is the card chosen before, which does the
  // copying. The window is also told whether that card is a Prefect.
  const Entity before = model.GetComponentData<SelectCardFromListA>(choices[1]).SelectedCard;
  stage.WaitFor(stage.Windows().Get<IAIMoveWindow>().SetupAsDiplomat(
      action.PlayerId, owner, copied, personalities.GetFirstPersonality(before) == PersonalityType::Prefect));
}

void ShowReturnedCards(AnimationsManager& stage, const ShownAction& action, const ReturnCardsToHandA&) {
  const auto& model = stage.Model();
  const auto returns =
      model.GetSystem<TimelineSystem>()
          .GetAllDoneEntitiesOfTypeTillAnotherAction<ReturnCardsToHandA, SelectPersonalityA>(action.PlayerId);
  // The list reaches back to the last SelectPersonalityA, so the count starts anew with each
  // personality: 1 gives the player himself, 2 his partner.
  if (returns.empty()) return;
  // In team play, the first action of this kind in a turn returns the player's cards, the second one his partner's.
  const int32_t owner =
      returns.size() == 2 ? model.GetSystem<PlayersSystem>().GetPartnersId(action.PlayerId) : action.PlayerId;
  stage.WaitFor(stage.Windows().Get<IAIMoveWindow>().SetupAsTribune(owner));
}

void ShowBoughtCards(AnimationsManager& stage, const ShownAction& action,
                     const std::vector<BuyCardsFromBankA>& answer) {
  const auto& model = stage.Model();
  // Tile and cards are worked out before the routine starts, and it keeps its own copies. Later
  // changes in the model therefore don't alter what is shown.
  stage.Play(
      buyWith(stage, tileOfPurchase(model, action.PlayerId, answer), cardsOf(model, action.Done, answer.size())));
}

void ShowPraefectusOnHisWay(AnimationsManager& stage, const ShownAction&, const ChangePraefectusMagnusOwnerA&) {
  stage.WaitFor(stage.Windows().Get<IChangePraefectusMagnusOwnerAnimation>().PlayPassToNextPlayerAnimation());
}

void ShowForumTileFromBank(AnimationsManager& stage, const ShownAction&, const SelectForumTileFromBankA& answer) {
  showGainedTile(stage, answer.SelectedTile);
}

void ShowForumTileFromList(AnimationsManager& stage, const ShownAction&, const SelectForumTileFromListA& answer) {
  showGainedTile(stage, answer.SelectedTile);
}

void ShowForumTileOfType(AnimationsManager& stage, const ShownAction&, const SelectForumTileTypeFromListA& answer) {
  // The answer names only a kind of tile, so its entity has to be looked up. Without a forum tiles
  // system nothing is shown.
  if (const auto* tiles = stage.Model().ForumTilesSystem()) {
    showGainedTile(stage, tiles->GetForumTileEntityWithType(answer.SelectedForumTile));
  }
}

void ShowPlayedForumTile(AnimationsManager& stage, const ShownAction&, const PlayForumTileA& answer) {
  stage.WaitFor(stage.Windows().ForumPanelViewController().AnimatePlayTileForNonLocal({answer.ChoosenTile}));
}

void ShowFishMarket(AnimationsManager& stage, const ShownAction& action, const SelectFishMarketActionA& answer) {
  const auto& model = stage.Model();
  if (action.Answer.Skipped) return;
  // The window gets 0 coins if the action has no Coins component.
  const int32_t coins = model.HasComponent<Coins>(action.Done) ? model.GetComponentData<Coins>(action.Done).Value : 0;
  const int32_t place = model.GetSystem<FishMarketSystem>().GetIndexOfPlayerToken(action.PlayerId);
  stage.WaitFor(stage.Windows().Get<IAIMoveWindow>().SetupAsFishMarketAction(place, answer.SelectedActionIndex,
                                                                             action.PlayerId, coins));
}

}  // namespace game
