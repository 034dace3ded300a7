#include "game/rules/cards/PersonalitiesSystem.h"

#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/TriggerGainCoinsForColonistsOnBoardSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/cards/BuyCardFromBankSystem.h"
#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/cards/PlayOwnLastPlayedCardSystem.h"
#include "game/rules/cards/ReturnCardsToHandSystem.h"
#include "game/rules/cards/SelectCardFromHandSystem.h"
#include "game/rules/cards/SelectPersonalitySystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/cards/SuggestCardToPlaySystem.h"
#include "game/rules/cards/TriggerGainCoinsFromProvincesSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/SelectActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

using enum PersonalityType;

/// Creates the actions that a personality grants a player.
class Grants {
public:
  Grants(engine::World& world, Entity requester, int32_t player, PersonalityType personality)
      : world(world), requester(requester), player(player), personality(personality) {}

  std::vector<Entity> InOwnTurn() {
    switch (personality) {
      case Tribune:
        return {system<ReturnCardsToHandSystem>().CreateNewReturnCardsToHandExpected(player), tribunesColonist()};
      case Architect:
        return {system<TriggerMoveColonistsSystem>().CreateTriggerMoveColonistsExpected(
                    player, system<PlayersSystem>().GetMaximumPossibleMoveRange(player), Architect, false),
                houses()};
      case Prefect:
        return {oneOf({system<TriggerProductionInAProvinceSystem>().CreateTriggerProductionExpected(player),
                       system<TriggerGainCoinsFromProvincesSystem>().CreateGetCoinsFromProvincesExpected(player)})};
      case Mercator3:
        return {coins(3), trade(), trade()};
      case Mercator5:
        return {coins(5), trade(), trade()};
      case Diplomat:
        return {system<PlayOtherPlayerDiscardedCardSystem>().CreateSelectCardFromListExpected(player)};
      case Magister:
        return {system<PlayOwnLastPlayedCardSystem>().CreatePlayOwnLastPlayedCardExpected(player)};
      case Colonist:
        return {oneOf(
            {colonistsColonist(),
             system<TriggerGainCoinsForColonistsOnBoardSystem>().CreateGainCoinsForColonistsOnBoardExpected(player)})};
      case Mason:
      case Farmer:
      case Smith:
      case Vintner:
      case Weaver:
        return {system<SpecialistCardSystem>().CreateSpecialistCardExpected(
            player, EnumsLogic::GetGoodTypeForSpecialistPersonality(personality))};
      case Senator:
        return {cards(2, CardCostType::FULL_COST, true)};
      case Praetor:
        return {cards(1, CardCostType::FULL_COST, true)};
      case Consul:
      case Proconsul:
        // A partner who has copied this card may skip the purchase. Otherwise he would be stuck if he can't pay.
        return {cards(1, CardCostType::COST_ON_CARD, system<ConfirmEndTurnSystem>().HasPlayedAsPartner(player))};
      case Zerevod:
        return {system<SuggestCardToPlaySystem>().CreateSuggestCardToPlayExpected(player)};
      case NoType:
        break;
    }
    return {};
  }

  std::vector<Entity> AsPartner() {
    switch (personality) {
      case Tribune:
        return {tribunesColonist()};
      case Diplomat:
        // There may be no card to copy, since partners can't copy the same card, and nobody copies a Diplomat. The
        // player would then be stuck, since he can't undo his partner's choice.
        if (!system<PlayOtherPlayerDiscardedCardSystem>().WillBePlayOtherPlayerDiscardedCardLegal(player)) return {};
        return InOwnTurn();
      case Consul:
        // The purchase can be skipped. Without a card that he can pay, the player would be stuck, since he can't undo
        // his partner's choice.
        return {cards(1, CardCostType::COST_ON_CARD, true)};
      case Prefect:
      case Praetor:
        return {samePersonality()};
      case Senator:
        return {samePersonality(), cards(2, CardCostType::FULL_COST, true)};
      case Proconsul:
      case Zerevod:
        return {system<SelectCardFromHandSystem>().CreateSelectCardFromHandExpected(player, personality)};
      default:
        return InOwnTurn();
    }
  }

private:
  template <typename System>
  System& system() {
    return world.GetSystem<System>();
  }

  Entity oneOf(const std::vector<Entity>& actions) {
    return system<SelectActionSystem>().CreateSelectActionExpected(requester, player, actions, personality);
  }
  Entity samePersonality() {
    return system<SelectPersonalitySystem>().CreateSelectPersonalityExpected(player, std::vector{personality});
  }

  Entity tribunesColonist() {
    auto places = system<CitiesSystem>().GetStartingCities();
    if (places.empty()) places = system<CitiesSystem>().GetAllCitiesWithHouseOfPlayer(player);
    return system<BuyColonistSystem>().CreateBuyColonistExpected(player, places, Tribune, true);
  }
  Entity colonistsColonist() {
    auto places = system<CitiesSystem>().GetStartingCities();
    const auto withHouse = system<CitiesSystem>().GetAllCitiesWithHouseOfPlayer(player);
    places.insert(places.end(), withHouse.begin(), withHouse.end());
    return system<BuyColonistSystem>().CreateBuyColonistExpected(player, places, Colonist, true);
  }
  Entity houses() {
    auto& building = system<BuildHousesSystem>();
    const int32_t left = world.Get<UnbuiltHouses>(system<PlayersSystem>().GetPlayerEntityWithID(player)).Value;
    return building.CreateBuildHousesExpected(player, building.GetLegalCitiesToBuildBasedOnColonistsPlacement(player),
                                              left, Architect);
  }

  Entity coins(int32_t count) { return system<GainCoinsSystem>().CreateGetCoinsExpected(player, count); }
  Entity trade() {
    return system<TradeSystem>().CreateTradeExpected(player, -1, personality, TradeActionType::All, true);
  }
  Entity cards(int32_t count, CardCostType cost, bool skippable) {
    return system<BuyCardFromBankSystem>().CreateBuyCardFromBankExpected(player, count, cost, cardSource(), skippable);
  }

  /// The card that was played or copied; for a Magister, the card that he repeats. Null if there is none.
  Entity cardSource() {
    const Entity choice = system<TimelineSystem>().GetLastDoneActionWithComponent<SelectCardFromListA>(-1);
    if (!choice) return {};
    const Entity card = world.Get<SelectCardFromListA>(choice).SelectedCard;
    return system<PersonalitiesSystem>().GetFirstPersonality(card) == Magister
               ? system<PlayOwnLastPlayedCardSystem>().GetLastPlayedCardOfPlayer(player)
               : card;
  }

  engine::World& world;
  Entity requester;
  int32_t player;
  PersonalityType personality;
};

}  // namespace

std::vector<Entity> PersonalitiesSystem::CreateActionEntitiesForPersonality(Entity requester, int32_t playerId,
                                                                            PersonalityType personalityType,
                                                                            bool asPartnerInTeamPlay) {
  Grants grants(GetWorld(), requester, playerId, personalityType);
  return asPartnerInTeamPlay ? grants.AsPartner() : grants.InOwnTurn();
}

std::vector<PersonalityType> PersonalitiesSystem::GetPersonalities(Entity card) const {
  std::vector<PersonalityType> personalities;
  if (!GetWorld().Has<Personality>(card)) return personalities;
  for (const auto& [personality] : GetWorld().GetBuffer<Personality>(card)) personalities.push_back(personality);
  return personalities;
}

PersonalityType PersonalitiesSystem::GetFirstPersonality(Entity card) const {
  const auto personalities = GetPersonalities(card);
  return personalities.empty() ? NoType : personalities.front();
}

PersonalityType PersonalitiesSystem::GetLastSelectedPersonality() const {
  return GetLastSelectedPersonality(-1);
}

PersonalityType PersonalitiesSystem::GetLastSelectedPersonality(int32_t playerId) const {
  const Entity choice =
      GetWorld().GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<SelectPersonalityA>(playerId);
  return choice ? GetWorld().Get<SelectPersonalityA>(choice).SelectedPersonality : NoType;
}

std::vector<PersonalityType> PersonalitiesSystem::GetLastPersonalitiesToChooseFrom() const {
  std::vector<PersonalityType> offered;
  const Entity choice =
      GetWorld().GetSystem<TimelineSystem>().GetLastDoneActionWithBufferedComponent<SelectPersonalityE>(-1);
  if (!choice) return offered;
  for (const auto& [personality] : GetWorld().GetBuffer<SelectPersonalityE>(choice)) offered.push_back(personality);
  return offered;
}

PersonalityType PersonalitiesSystem::GetPersonalitySelectedThisTurn(int32_t playerId) const {
  const Entity choice =
      GetWorld()
          .GetSystem<TimelineSystem>()
          .GetLastDoneActionWithComponentTillAnotherAction<SelectPersonalityA, SelectCardFromHandA>(playerId);
  return choice ? GetWorld().Get<SelectPersonalityA>(choice).SelectedPersonality : NoType;
}

}  // namespace game
