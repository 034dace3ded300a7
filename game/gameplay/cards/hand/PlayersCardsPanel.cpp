#include "game/gameplay/cards/hand/PlayersCardsPanel.h"

#include <algorithm>

#include "engine/interface/Properties.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/cards/SpecialistWarning.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/rules/cards/PlayOwnLastPlayedCardSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/SpecialistCardSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/State.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

constexpr double SlideTime = 0.35;
/// So much of the cards is seen while the hand waits, and while a card is to be chosen.
constexpr float WaitingHeight = 60;
constexpr float ShownHeight = 170;
constexpr double CardDelay = 0.0325;

std::vector<PersonalityType> personalitiesOf(Entity card) {
  std::vector<PersonalityType> personalities;
  for (const auto& personality : GameModel::Instance()->GetBetterList<Personality>(card)) {
    personalities.push_back(personality.PersonalityType);
  }
  return personalities;
}

void explain(std::string message, std::string title) {
  PopUpWindowWithMessage::Instance().Show(std::move(message), {},
                                          {.Title = std::move(title),
                                           .ConfirmKey = "Core_OK",
                                           .ConfrimButtonColor = PositiveConfrimButtonColor,
                                           .CancelButtonAvailable = false,
                                           .TextWithIconsKey = true});
}

}  // namespace

void PlayersCardsPanel::OnCreated() {
  Listen(Options->OnOptionChoosen, &PlayersCardsPanel::onOptionChoosen);
  Listen(Details->Back->Clicked, &PlayersCardsPanel::cancel);
  Listen(Details->Next->Clicked, [this] { turnTo(1); });
  Listen(Details->Previous->Clicked, [this] { turnTo(-1); });
  Listen(Details->Card->OnCardClicked, [this](CardView& card) { play(card.CardEntity()); });
}

void PlayersCardsPanel::SetupCardsForPlayer(int32_t playerId, bool animating, bool /*showLastPlayed*/,
                                            bool /*animateDiscardedCards*/) {
  const auto* model = GameModel::Instance();
  if (!model) return;
  RemoveCurrentSelected();
  std::map<CardSortPersonalityType, std::vector<Entity>> cards;
  for (const Entity card : model->GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(playerId)) {
    cards[EnumsLogic::GetCardSortPersonalityTypeFromPersonalityList(personalitiesOf(card))].push_back(card);
  }
  for (const auto& [kind, stack] : cards) {
    auto& container = containers[kind];
    if (!container) container = addContainer();
  }
  for (const auto& [kind, container] : containers) {
    const auto found = cards.find(kind);
    container->GetNode().SetActive(found != cards.end());
    if (found != cards.end()) container->Setup(found->second);
  }
  layOut(animating && playerId == lastPlayerId);
  lastPlayerId = playerId;
}

std::vector<CardContainer*> PlayersCardsPanel::shownContainers() const {
  std::vector<CardContainer*> shown;
  for (const auto& [kind, container] : containers) {
    if (container->GetNode().IsSwitchedOn()) shown.push_back(container.Get());
  }
  return shown;
}

void PlayersCardsPanel::layOut(bool animating) {
  const auto shown = shownContainers();
  const auto poses = FanOut(static_cast<int>(shown.size()), GetRectangle().Width());
  for (size_t i = 0; i < shown.size(); ++i) {
    shown[i]->GetNode().SetLast();
    shown[i]->MoveTo(poses[i], animating, CardDelay * static_cast<double>(i));
  }
}

CardContainer& PlayersCardsPanel::addContainer() {
  engine::Node& node = Row->AddChild("Stack");
  engine::Rectangle::Of(node).SetSizeDelta(CardSize);
  auto& container = node.Add<CardContainer>();
  Listen(container.OnCardContainerClicked, &PlayersCardsPanel::onClicked);
  Listen(container.OnCardDragged, [](CardContainer& stack) { stack.SlideOut(true); });
  Listen(container.OnCardDragEnded, [this](CardContainer& stack) {
    stack.SlideOut(false);
    if (isInteractable) play(stack.TopCard());
  });
  return container;
}

void PlayersCardsPanel::ShowPanel() {
  const auto* model = GameModel::Instance();
  const auto expected =
      model ? model->GetCurrentExpectedComponentType(model->GetCurrentPlayerId()) : engine::ComponentType();
  if (expected != engine::ComponentTypes::Of<SelectCardFromHandE>()) return;
  engine::Move(engine::AnchoredPositionOf(*Row), {0, ShownHeight - CardSize.y / 2}, {.Duration = SlideTime});
}

void PlayersCardsPanel::HidePanel() {
  engine::Move(engine::AnchoredPositionOf(*Row), {0, WaitingHeight - CardSize.y / 2}, {.Duration = SlideTime});
}

void PlayersCardsPanel::SelectDefaultSelectable() {}

bool PlayersCardsPanel::IsCurrentSelectedDiscarded() const {
  return selected && !GameModel::Instance()->HasComponent<CardInHandTag>(selected);
}

PersonalityType PlayersCardsPanel::selectedPersonality() const {
  const auto personalities = personalitiesOf(selected);
  return personalities.empty() ? PersonalityType::NoType : personalities.front();
}

void PlayersCardsPanel::onClicked(CardContainer& container) {
  if (!isInteractable) return;
  const Entity card = container.TopCard();
  if (card == selected) return play(card);
  if (ReturnSelectedCardCardIfNeeded()) RequestUndo();
  selected = card;
  SetCardSelectedState(true);
}

void PlayersCardsPanel::SetCardSelectedState(bool /*animating*/) {
  Options->Hide();
  if (!selected) return;
  for (CardContainer* container : shownContainers()) {
    if (container->TopCard() == selected) Details->Show(container->FirstCardView().Shown());
  }
  OnCardChoosen(selected);
}

void PlayersCardsPanel::play(Entity card) {
  selected = card;
  const bool isAllowed = CanPlaySpecialist() && CanPlayMagister(selectedPersonality(), true);
  if (isAllowed && OnCardPlayed(card) == ActionStatus::OK) return SetStateAfterCardPlayed(false);
  RequestUndoUntilSelectCardFromHandE();
  ReturnSelectedCardCardIfNeeded();
}

void PlayersCardsPanel::SetStateAfterCardPlayed(bool /*disableSound*/) {
  const auto* model = GameModel::Instance();
  const int32_t player = model->GetCurrentPlayerId();
  const auto expected = model->GetCurrentExpectedComponentType(player);
  if (expected == engine::ComponentTypes::Of<SelectActionE>()) {
    SetupAsSelectActionFromPersonality(GameplayHelper::Instance()->GetLastPlayedCardPersonality(player), false);
  } else if (expected == engine::ComponentTypes::Of<SelectPersonalityE>()) {
    std::vector<PersonalityType> choices;
    for (const auto& choice : model->GetBetterList<SelectPersonalityE>(model->GetExpected(player))) {
      choices.push_back(choice.PersonalityType);
    }
    SetupAsSelectActionFromPersonalityWithSpecialForumTile(choices, true);
  } else {
    RemoveCurrentSelected();
    HidePanel();
    RequestNewState();
  }
}

void PlayersCardsPanel::SetupAsSelectActionFromPersonality(PersonalityType personality, bool fromMagister) {
  if (personality == PersonalityType::NoType) return;
  Details->Hide();
  Options->Setup(personality, fromMagister);
  Options->Show();
}

void PlayersCardsPanel::SetupAsSelectActionFromPersonalityWithSpecialForumTile(
    const std::vector<PersonalityType>& personalities, bool /*animating*/) {
  Details->Hide();
  Options->Setup(personalities);
  Options->Show();
}

void PlayersCardsPanel::onOptionChoosen(int32_t option) {
  if (!Options->Options[static_cast<size_t>(option)].Button->IsCustomInteractable()) return cancel();
  const auto* model = GameModel::Instance();
  const int32_t player = model->GetCurrentPlayerId();
  const auto expected = model->GetCurrentExpectedComponentType(player);
  if (expected == engine::ComponentTypes::Of<SelectPersonalityE>()) {
    choosePersonality(option);
  } else {
    OnActionChoosen(option);
  }
  if (model->GetCurrentExpectedComponentType(player) != engine::ComponentTypes::Of<SelectActionE>()) {
    SetStateAfterCardPlayed(false);
  }
}

/// With three choices each option is one. With two, the first two options are the actions of the first one.
void PlayersCardsPanel::choosePersonality(int32_t option) {
  const auto* model = GameModel::Instance();
  const auto choices = model->GetBetterList<SelectPersonalityE>(model->GetExpected(model->GetCurrentPlayerId()));
  const size_t index = choices.size() == 3 ? static_cast<size_t>(option) : option == 2 ? 1 : 0;
  const PersonalityType personality = choices.at(index).PersonalityType;
  OnPersonalityChoosen(personality);
  const bool hasChosenAction = choices.size() == 2 && option != 2 && personality == PersonalityType::Prefect;
  OnActionChoosen(hasChosenAction ? option : -1);
}

void PlayersCardsPanel::turnTo(int step) {
  const auto shown = shownContainers();
  const auto found = std::ranges::find(shown, selected, &CardContainer::TopCard);
  if (found == shown.end()) return;
  const auto count = static_cast<int>(shown.size());
  const int next = (static_cast<int>(found - shown.begin()) + step + count) % count;
  selected = shown[static_cast<size_t>(next)]->TopCard();
  SetCardSelectedState(false);
}

void PlayersCardsPanel::cancel() {
  if (!RequestUndo()) ReturnSelectedCardCardIfNeeded();
}

void PlayersCardsPanel::RemoveCurrentSelected() {
  selected = {};
  Options->Hide();
  HideCardDetailsPanel();
}

void PlayersCardsPanel::HideCardDetailsPanel() {
  if (!Details->IsVisible()) return;
  Details->Hide();
  OnCardDetailsHidden();
}

bool PlayersCardsPanel::ReturnSelectedCardCardIfNeeded() {
  const bool hadOne = static_cast<bool>(selected);
  RemoveCurrentSelected();
  if (hadOne) {
    ShowPanel();
    OnCardReturnedToHand();
  }
  return hadOne;
}

bool PlayersCardsPanel::CanPlaySpecialist() {
  const auto personality = selectedPersonality();
  const auto* model = GameModel::Instance();
  if (!EnumsLogic::IsSpecialistPersonality(personality) ||
      model->GetSystem<SpecialistCardSystem>().CanPlaySpecialist(model->GetCurrentPlayerId(), personality)) {
    return true;
  }
  auto warning = GetTitleAndTextByProduction(personality);
  explain(std::move(warning.Text), std::move(warning.Title));
  return false;
}

bool PlayersCardsPanel::CanPlayMagister(PersonalityType personality, bool showHint) {
  if (personality != PersonalityType::Magister) return true;
  const auto* model = GameModel::Instance();
  const auto copied = personalitiesOf(model->GetLastPlayedCard(GameplayHelper::Instance()->GetLastLocalAndHuman()));
  constexpr PersonalityType NeverCopied[] = {PersonalityType::Tribune, PersonalityType::Senator};
  if (!copied.empty() && std::ranges::count(NeverCopied, copied.front()) == 0) return true;
  if (!showHint) return false;
  const std::string title = LocalizationHelper::GetLocalizedPersonalityName(PersonalityType::Magister);
  explain(copied.empty() ? FillText(LanguageManager::GetLocalized("LKey_DiplomatNoCardToCopy"), {title})
                         : LanguageManager::GetLocalized("LKey_MagisterCantCopy"),
          title);
  return false;
}

}  // namespace game
