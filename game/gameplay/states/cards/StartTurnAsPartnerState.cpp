#include "game/gameplay/states/cards/StartTurnAsPartnerState.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/LastRound.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

std::string nameOf(PersonalityType personality) {
  return LocalizationHelper::GetLocalizedPersonalityName(personality);
}

}  // namespace

void StartTurnAsPartnerState::onEnter() {
  player = helper().GetLastLocalAndHuman();
  partner = gameModel().GetSystem<PlayersSystem>().GetPartnersId(player);
  viewControllersManager().SwitchSelectableController().SetIsTurnAsPartner(true);
  auto& hand = viewControllersManager().PlayersCardsPanel();
  hand.SetupCardsForPlayer(player, {.Animating = false});
  listenToHand();
  listen(hand.OnCardDetailsHidden, [this] { startTurn(); });
  viewControllersManager().SwitchSelectableController().SelectWindow();
  // Close an open window, which would cover the partner's card.
  closeCurrentltyOpenedWidnowIfNeeded();
  RefreshState();
  showLastRound();
  // Partners mustn't see each other's cards, so the player has to take the shared device first.
  // Where they may, the partner's card already says what he does, and would cover a banner.
  if (helper().HidesCardsFromNextPlayer()) viewControllersManager().YourTurnWindow().Open(player);
}

void StartTurnAsPartnerState::onExit() {
  viewControllersManager().SwitchSelectableController().SetIsTurnAsPartner(false);
  // The large view of the partner's card is still open if the state ends because a replay begins.
  viewControllersManager().PlayersCardsPanel().HideCardDetailsPanel();
}

bool StartTurnAsPartnerState::RefreshState() {
  refreshVisibleViews();
  if (!isExpected<StartTurnAsAPartnerE>()) return true;
  auto& hand = viewControllersManager().PlayersCardsPanel();
  hand.HideAllZerevodHints();
  const Entity card = gameModel().GetLastPlayedCard(partner);
  const auto personalities = gameModel().GetSystem<PersonalitiesSystem>().GetPersonalities(card);
  hand.FousOnPartnerCard(card, describe(personalities, false));
  if (!personalities.empty() && personalities.front() == PersonalityType::Zerevod) {
    hand.SetupPartnerZerevodHint(suggestion());
  }
  return true;
}

ButtonInteractableResult StartTurnAsPartnerState::ShouldConfirmButtonBeInteractable() {
  return ToButtonResult(isExpected<StartTurnAsAPartnerE>());
}

ConfirmButtonType StartTurnAsPartnerState::WhatIconTypeShouldConfirmButtonShow() {
  return isExpected<StartTurnAsAPartnerE>() ? ConfirmButtonType::Confirm : ConfirmButtonType::ChooseAction;
}

void StartTurnAsPartnerState::startTurn() {
  if (!isExpected<StartTurnAsAPartnerE>()) return;
  if (makeMove(StartTurnAsAPartnerA(), gameModel().GetCurrentPlayerId()) != ActionStatus::OK) return;
  auto& hand = viewControllersManager().PlayersCardsPanel();
  hand.AnimateZerevodHintToCard(suggestion());
  hand.HideCardDetailsPanel();
  // chooseWhatFor may destroy this state, so only `controller` can be used after it.
  auto& controller = parent();
  chooseWhatFor();
  controller.RefreshMainButtons();
}

std::string StartTurnAsPartnerState::describe(const std::vector<PersonalityType>& card, bool isCopied) const {
  if (card.empty()) return {};
  const std::string name = partnersName();
  if (card.size() == 2) {
    const PersonalityType own =
        gameModel().GetComponentData<StartTurnAsAPartnerE>(gameModel().GetExpected(player)).PersonalityTypeToPlay;
    const PersonalityType partners = card[0] == own ? card[1] : card[0];
    return Translate(isCopied ? "LKey_PartnerSelectsChoseThePersonality" : "LKey_PartnerChoseThePersonality",
                     {name, nameOf(card[0]) + "/" + nameOf(card[1]), nameOf(partners)}) +
           "\n" + Translate("LKey_PerformActionsRelatedToThePersonality", {nameOf(own)});
  }
  const PersonalityType personality = card.front();
  if (personality == PersonalityType::Zerevod) {
    return Translate(isCopied ? "LKey_PartnerChoosesYouACard" : "LKey_PartnerSuggestsYouACard",
                     {name, nameOf(personality), nameOf(suggestion())});
  }
  const std::string played =
      Translate(isCopied ? "LKey_PartnerSelectsACard" : "LKey_PartnerPlaysACard", {name, nameOf(personality)}) + "\n";
  if (personality == PersonalityType::Diplomat && !isCopied) return played + describe(copiedCard(), true);
  if (personality == PersonalityType::Proconsul) {
    return played + Translate("LKey_AnythingButZerevod", {nameOf(PersonalityType::Zerevod)});
  }
  return played + Translate("LKey_PerformActionsRelatedToTheCard");
}

std::vector<PersonalityType> StartTurnAsPartnerState::copiedCard() const {
  const Entity choice =
      gameModel().GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<SelectCardFromListA>(partner);
  if (!choice) return {};
  return gameModel().GetSystem<PersonalitiesSystem>().GetPersonalities(
      gameModel().GetComponentData<SelectCardFromListA>(choice).SelectedCard);
}

PersonalityType StartTurnAsPartnerState::suggestion() const {
  const Entity action =
      gameModel().GetSystem<TimelineSystem>().GetLastDoneActionWithComponent<SuggestCardToPlayA>(partner);
  if (!action) return PersonalityType::NoType;
  return gameModel().GetSystem<PersonalitiesSystem>().GetFirstPersonality(
      gameModel().GetComponentData<SuggestCardToPlayA>(action).SuggestedCard);
}

std::string StartTurnAsPartnerState::partnersName() const {
  return WithoutTags(gameModel().GetComponentData<Name>(gameModel().GetPlayerEntityWithID(partner)).Value.View());
}

void StartTurnAsPartnerState::showLastRound() const {
  const auto& data = gameModel().GetSystem<GameDataSystem>();
  if (data.IsLastTurn() && data.GetPlayerIdThatTriggeredEndGame() != player) TellOfLastRound(gameModel());
}

}  // namespace game
