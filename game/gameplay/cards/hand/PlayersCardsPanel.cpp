#include "game/gameplay/cards/hand/PlayersCardsPanel.h"

#include <algorithm>

#include "engine/interface/Properties.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/UselessCards.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IForumPanelViewController.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/SelectableComponentUI.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr double SlideTime = 0.35;
/// The height of the visible part of the cards while the hand is raised.
constexpr float ShownHeight = 170;
/// The height of the visible part of the lower row while a hand of two rows is lowered: only the names.
constexpr float WaitingHeightBelow = TitleHeight + 8;
constexpr double CardDelay = 0.0325;
/// Played cards appear from below the screen. When they return to the hand, they first meet above its middle.
constexpr glm::vec2 HiddenPlace{0, -CardSize.y};
constexpr glm::vec2 GatheringPlace{0, 180};

std::vector<PersonalityType> personalitiesOf(const ReadableGame& model, Entity card) {
  std::vector<PersonalityType> personalities;
  for (const auto& personality : model.GetBetterList<Personality>(card)) {
    personalities.push_back(personality.PersonalityType);
  }
  return personalities;
}

bool isIn(const std::vector<engine::Ref<CardContainer>>& row, const CardContainer& container) {
  return std::ranges::any_of(row, [&](const auto& shown) { return shown == &container; });
}

}  // namespace

void PlayersCardsPanel::OnCreated() {
  Listen(Options->OnOptionChoosen, &PlayersCardsPanel::onOptionChoosen);
  Listen(Details->Back->Clicked, &PlayersCardsPanel::cancel);
  Listen(Details->Next->Clicked, [this] { turnTo(1); });
  Listen(Details->Previous->Clicked, [this] { turnTo(-1); });
  Listen(Details->Play->Clicked, &PlayersCardsPanel::playShown);
  Listen(Details->Card->OnCardClicked, [this](CardView&) { playShown(); });
  Listen(DiscardedSwitch->Clicked, [this] {
    showsDiscardedCards = !showsDiscardedCards;
    fillRow(lastPlayerId, {});
  });
}

PlayersCardsPanel::Stacks PlayersCardsPanel::stacksOf(const std::vector<Entity>& cards) const {
  Stacks stacks;
  const auto& model = GameOf(*this);
  for (const Entity card : cards) {
    const auto personality = EnumsLogic::GetCardSortPersonalityTypeFromPersonalityList(personalitiesOf(model, card));
    stacks[{!model.HasComponent<CardInHandTag>(card), personality}].push_back(card);
  }
  return stacks;
}

void PlayersCardsPanel::SetupCardsForPlayer(int32_t playerId, const HandSetup& setup) {
  if (!mustChooseOption()) RemoveCurrentSelected();
  fillRow(playerId, setup);
}

void PlayersCardsPanel::fillRow(int32_t playerId, const HandSetup& setup) {
  const auto& model = GameOf(*this);
  const auto& cards = model.GetSystem<PlayerCardsSystem>();
  shownHand = cards.GetPlayersCardsInHand(playerId);
  auto played = cards.GetDiscardedPlayersCards(playerId);
  DiscardedSwitch->GetNode().SetActive(!played.empty());
  if (!setup.ShowsLastPlayed) std::erase(played, model.GetLastPlayedCard(playerId));
  auto shown = shownHand;
  if (showsDiscardedCards) shown.insert(shown.end(), played.begin(), played.end());

  const auto before = std::exchange(row, {});
  for (const auto& [kind, stack] : stacksOf(shown)) {
    auto& container = containerOf(kind);
    container.Setup(stack);
    row.emplace_back(container);
    // A card that was played or has returned moves from its former stack to the new one.
    const auto other = containers.find({!kind.IsPlayed, kind.Personality});
    if (other == containers.end() || isIn(before, container) || !isIn(before, *other->second)) continue;
    container.GetRectangle().SetAnchoredPosition(other->second->GetRectangle().AnchoredPosition());
  }
  for (const auto& container : before) container->GetNode().SetActive(isIn(row, *container));
  layOut(setup.Animating && playerId == lastPlayerId);
  lastPlayerId = playerId;
}

CardContainer& PlayersCardsPanel::containerOf(const StackKind& kind) {
  auto& container = containers[kind];
  if (!container) container = addContainer();
  container->GetNode().SetActive(true);
  return *container;
}

void PlayersCardsPanel::layOut(bool animating) {
  const auto poses = FanOut(static_cast<int>(row.size()), GetRectangle().Width() - SwitchWidth);
  const float headHeight = CountUpperRow(static_cast<int>(row.size())) > 0 ? HeadHeight(poses.front().Scale) : 0;
  if (std::exchange(lowerHeadHeight, headHeight) != headHeight) slide();
  for (size_t i = 0; i < row.size(); ++i) {
    row[i]->GetNode().SetLast();
    transformAnimation = row[i]->MoveTo(poses[i], animating, CardDelay * static_cast<double>(i));
  }
  connect(poses);
}

/// Connects the stacks for keyboard and gamepad. The default would take the nearest stack, which isn't always the next
/// one when they overlap.
void PlayersCardsPanel::connect(const std::vector<CardPose>& poses) {
  const auto selectable = [this](size_t i) {
    return i < row.size() ? row[i]->GetNode().Find<SelectableComponentUI>() : nullptr;
  };
  const auto upper = static_cast<size_t>(CountUpperRow(static_cast<int>(row.size())));
  const auto nearestOf = [&](size_t i, size_t first, size_t end) {
    size_t nearest = first;
    const auto distance = [&](size_t other) { return std::abs(poses[other].Position.x - poses[i].Position.x); };
    for (size_t other = first; other < end; ++other) {
      if (distance(other) < distance(nearest)) nearest = other;
    }
    return selectable(nearest);
  };
  for (size_t i = 0; i < row.size(); ++i) {
    auto& card = *selectable(i);
    card.SetSelectableInDirection(NavigationDirection::LEFT, selectable(i - 1));
    card.SetSelectableInDirection(NavigationDirection::RIGHT, selectable(i + 1));
    const bool isAbove = i < upper;
    const bool isBelow = upper > 0 && !isAbove;
    card.SetSelectableInDirection(NavigationDirection::DOWN, isAbove ? nearestOf(i, upper, row.size()) : nullptr);
    card.SetSelectableInDirection(NavigationDirection::UP, isBelow ? nearestOf(i, 0, upper) : nullptr);
  }
}

CardContainer& PlayersCardsPanel::addContainer() {
  engine::Node& node = Row->AddChild("Stack");
  engine::Rectangle::Of(node).SetSizeDelta(CardSize);
  engine::Rectangle::Of(node).SetAnchoredPosition(HiddenPlace);
  auto& container = node.Add<CardContainer>();
  container.SetTransition(engine::Control::Transition::None);
  // The gamepad's button icon is where it covers neither the description above nor the next card.
  auto& selectable = look::MakeSelectable(container);
  selectable.SignCorner = {1, 0.9f};
  container.Frame = node.FindChild("Selection")->Find<engine::PictureView>();
  Listen(container.OnCardContainerClicked, &PlayersCardsPanel::onClicked);
  Listen(container.OnCardDragEnded, [this](CardContainer& stack) {
    stack.SlideOut(false);
    if (isInteractable && stack.FirstCardView().IsOverMap()) play(stack.TopCard());
  });
  return container;
}

void PlayersCardsPanel::ShowDiscardedCardsOneTime(int32_t playerId) {
  const bool before = std::exchange(showsDiscardedCards, true);
  SetupCardsForPlayer(playerId);
  showsDiscardedCards = before;
  FxSingleton_core::Instance().PlayFx("SOUND_TRYBUN_DISCARDED_CARDS_TO_HAND");
}

void PlayersCardsPanel::AnimateDiscardedCardsToCenter() {
  double delay = 0;
  for (const auto& container : row) {
    if (!container->IsDiscarded()) continue;
    transformAnimation = container->MoveTo({.Position = GatheringPlace}, true, delay);
    delay += CardDelay;
  }
}

void PlayersCardsPanel::ShowPanel() {
  const auto& model = GameOf(*this);
  if (model.Expects<SelectCardFromHandE>(model.GetCurrentPlayerId())) {
    isRaised = true;
    slide();
  }
  // Shows the options again if an opened window has hidden them.
  if (mustChooseOption() && !Options->IsVisible()) SetStateAfterCardPlayed(true);
}

void PlayersCardsPanel::HidePanel() {
  isRaised = false;
  slide();
  Options->Hide();
}

/// Moves the hand to its raised or lowered position. Of two rows, only the headers are visible, so that they don't
/// cover the map.
void PlayersCardsPanel::slide() {
  const bool hasTwoRows = lowerHeadHeight > 0;
  const float shownHeight = hasTwoRows ? lowerHeadHeight : ShownHeight;
  const float waitingHeight = hasTwoRows ? WaitingHeightBelow : WaitingHeight;
  const float visibleHeight = isRaised ? shownHeight : waitingHeight;
  const glm::vec2 place{SwitchWidth / 2, visibleHeight - CardSize.y / 2};
  engine::Move(engine::AnchoredPositionOf(*Row), place, {.Duration = SlideTime});
}

void PlayersCardsPanel::SelectDefaultSelectable() {
  if (Details->IsVisible()) return Details->SelectDefaultSelectable();
  if (!row.empty()) row.front()->GetNode().Find<SelectableComponentUI>()->Enter(NavigationDirection::RIGHT);
}

bool PlayersCardsPanel::IsCurrentSelectedDiscarded() const {
  return selected && !GameOf(*this).HasComponent<CardInHandTag>(selected);
}

void PlayersCardsPanel::onClicked(CardContainer& container) {
  // Clicks have no effect while options are shown for a card that has left the hand.
  if (!isInteractable || (mustChooseOption() && !selected)) return;
  const Entity card = container.TopCard();
  if (card == selected) {
    if (!Details->IsVisible()) return play(card);
    // A double click on a card that can't be played only opens it, so that the player can read why.
    const bool isUnread = !Details->Play->GetNode().IsActive() && container.FirstCardView().IsDoubleClicked();
    if (!isUnread) playShown();
    return;
  }
  // Only a card that was played already has changed the game and needs an undo.
  const bool isHalfPlayed = mustChooseOption();
  if (ReturnSelectedCardCardIfNeeded() && isHalfPlayed) RequestUndoUntilSelectCardFromHandE();
  selected = card;
  SetCardSelectedState();
  FxSingleton_core::Instance().PlayFx(SoundType::Click);
}

void PlayersCardsPanel::SetCardSelectedState() {
  Options->Hide();
  // A card whose play was undone has returned to the hand.
  const auto& cards = GameOf(*this).GetSystem<PlayerCardsSystem>();
  if (cards.GetPlayersCardsInHand(lastPlayerId) != shownHand) fillRow(lastPlayerId, {});
  if (!selected) return;
  // Close the windows before the details are shown, because closing a window shows the hand again.
  if (auto* windows = GetNode().FindAbove<ViewControllersManager>()) {
    windows->CloseAllWindows();
    windows->ForumPanelViewController().ResetSelectedTile();
  }
  for (const auto& container : row) {
    if (container->TopCard() == selected) Details->Show(container->FirstCardView().Shown());
  }
  const auto& model = GameOf(*this);
  const int32_t player = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
  const auto card = personalitiesOf(model, selected);
  if (card == std::vector{PersonalityType::Magister} && WhyUseless(model, player, card).empty()) {
    Details->Card->ShowLastPlayedCard(personalitiesOf(model, model.GetLastPlayedCard(player)));
  }
  OnCardChoosen(selected);
}

/// Plays the card whose details are shown. If the card can't be played, puts it back into the hand.
void PlayersCardsPanel::playShown() {
  if (!selected) return HideCardDetailsPanel();
  if (Details->Play->GetNode().IsActive()) {
    play(selected);
  } else {
    cancel();
  }
}

void PlayersCardsPanel::play(Entity card) {
  selected = card;
  if (IsCurrentSelectedDiscarded()) return;
  if (OnCardPlayed(card) == ActionStatus::OK) {
    // The handlers of the event have entered a new state, which clears the selection.
    selected = card;
    return SetStateAfterCardPlayed(false);
  }
  RequestUndoUntilSelectCardFromHandE();
  ReturnSelectedCardCardIfNeeded();
}

void PlayersCardsPanel::SetStateAfterCardPlayed(bool disableSound) {
  const auto& model = GameOf(*this);
  const Entity expected = model.GetExpected(model.GetCurrentPlayerId());
  std::vector<PersonalityType> choices;
  for (const auto& choice : model.GetBetterList<SelectPersonalityE>(expected)) {
    choices.push_back(choice.PersonalityType);
  }
  if (!choices.empty()) {
    Options->Setup(choices);
  } else if (model.HasComponent<SelectActionE>(expected)) {
    const auto played = personalitiesOf(model, model.GetLastPlayedCard(model.GetCurrentPlayerId()));
    const bool isRepeated = !played.empty() && played.front() == PersonalityType::Magister;
    Options->Setup(model.GetComponentData<PersonalitySource>(expected).Personality, isRepeated);
  } else {
    if (!disableSound && selected) Flights->Play(selected, PersonalityType::NoType, false);
    RemoveCurrentSelected();
    HidePanel();
    RequestSetup();
    RequestNewState();
    return;
  }
  Details->Hide();
  Options->Show();
}

/// Whether the local player still has to choose an action or a personality for his card.
bool PlayersCardsPanel::mustChooseOption() const {
  const auto& model = GameOf(*this);
  const auto& helper = HelperOf(*this);
  const int32_t player = model.GetCurrentPlayerId();
  if (!helper.IsPlayerLocalAndHuman(player)) return false;
  const Entity expected = model.GetExpected(player);
  return model.HasComponent<SelectActionE>(expected) || model.GetBetterList<SelectPersonalityE>(expected).size() > 1;
}

void PlayersCardsPanel::onOptionChoosen(int32_t option) {
  if (!Options->Options[static_cast<size_t>(option)].Button->IsCustomInteractable()) return cancel();
  const auto& model = GameOf(*this);
  const int32_t player = model.GetCurrentPlayerId();
  if (model.Expects<SelectPersonalityE>(player)) {
    choosePersonality(option);
  } else {
    OnActionChoosen(option);
  }
  SetStateAfterCardPlayed(false);
}

/// Plays the card as the personality that an option stands for. With three personalities, each has one option. With two
/// personalities, the first two options stand for the first one, which may be a Prefect with two actions.
void PlayersCardsPanel::choosePersonality(int32_t option) {
  const auto& model = GameOf(*this);
  const auto choices = model.GetBetterList<SelectPersonalityE>(model.GetExpected(model.GetCurrentPlayerId()));
  const size_t index = choices.size() == 3 ? static_cast<size_t>(option) : option == 2 ? choices.size() - 1 : 0;
  const PersonalityType personality = choices.at(index).PersonalityType;
  OnPersonalityChoosen(personality);
  const bool hasChosenAction = choices.size() == 2 && option != 2 && personality == PersonalityType::Prefect;
  OnActionChoosen(hasChosenAction ? option : -1);
}

void PlayersCardsPanel::turnTo(int step) {
  const auto found = std::ranges::find(row, selected, &CardContainer::TopCard);
  if (found == row.end()) return;
  const auto count = static_cast<int>(row.size());
  const int next = (static_cast<int>(found - row.begin()) + step + count) % count;
  selected = row[static_cast<size_t>(next)]->TopCard();
  SetCardSelectedState();
}

void PlayersCardsPanel::cancel() {
  if (RequestUndo() || !ReturnSelectedCardCardIfNeeded()) return;
  // Opens the window again in which the player has to choose something. The details have closed it.
  auto* windows = GetNode().FindAbove<ViewControllersManager>();
  if (windows) windows->RequestOpenViewControllerThatShouldBeActiveIfPossible();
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
  Details->ReturnSelection();
  RemoveCurrentSelected();
  if (hadOne) {
    ShowPanel();
    OnCardReturnedToHand();
  }
  return hadOne;
}

/// Shows the partner's card in the details. They aren't hidden before, because OnCardDetailsHidden would begin the
/// player's turn.
void PlayersCardsPanel::FousOnPartnerCard(Entity card, const std::string& hint) {
  selected = {};
  Options->Hide();
  Details->ShowAsPartnerHint(card, hint);
}

void PlayersCardsPanel::RefreshZerevodHint(PersonalityType personality) {
  const auto& model = GameOf(*this);
  const Entity partner = model.GetPlayerEntityWithID(
      model.GetSystem<PlayersSystem>().GetPartnersId(HelperOf(*this).GetLastLocalAndHuman()));
  const auto message = LocalizationHelper::GetLocalizedStringWithFormatParams(
      "LKey_Partners Suggestion", {model.GetComponentData<Name>(partner).Value.String()});
  for (const auto& container : row) {
    const auto personalities = personalitiesOf(model, container->TopCard());
    if (!personalities.empty() && personalities.front() == personality) return container->ShowHint(message);
  }
}

/// Hides the hints on all stacks, even on hidden ones, because the suggested card may have left the hand.
void PlayersCardsPanel::HideAllZerevodHints() {
  for (const auto& [kind, container] : containers) container->HideHint();
}

}  // namespace game
