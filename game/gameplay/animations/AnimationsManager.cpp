/*
 * Runs the animations of an action and tells the rest of the game when they are over. show sets
 * the speed and a time limit and calls ShowAction; animation code then adds tickets to the running
 * list through WaitFor, Completion or Play. IsAnimating is true while a ticket in that list is
 * unsettled. Each frame, OnUpdate drops settled tickets, refreshes the panels when the last one
 * goes, and aborts what remains once the time limit is reached. Setup has to supply the model
 * first, since show does nothing without it.
 */
#include "game/gameplay/animations/AnimationsManager.h"

#include <algorithm>
#include <span>

#include "engine/scene/Scene.h"
#include "engine/scene/Tempo.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/animations/ShowAction.h"
#include "game/gameplay/animations/ShownAction.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/board/IColonistsController.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/panels/IPlayersPanelController.h"
#include "game/gameplay/controller/services/IChangePraefectusMagnusOwnerAnimation.h"
#include "game/gameplay/controller/windows/IAIMoveWindow.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

namespace {

/// Seconds after which the animations of an action are aborted. All animations are shorter, unless they have got stuck.
constexpr double AnimationResetDelay = 7;
/// The lowest animation speed that the user can set, as a factor of the normal speed.
constexpr float Slowest = 0.5f;
/// The highest animation speed that the user can set, as a factor of the normal speed.
constexpr float Fastest = 4;

/// Returns a function that settles the ticket. If the function is never called, the ticket is settled when the last
/// copy of the function is destroyed.
std::function<void()> settlerOf(engine::Ticket ticket) {
  // All copies of the returned function share one keeper, because std::function copies its target.
  // The destructor therefore runs once, with the last copy, and an animation that drops its
  // callback can't keep IsAnimating true.
  struct Keeper {
    explicit Keeper(engine::Ticket kept) : End(std::move(kept)) {}
    Keeper(const Keeper&) = delete;
    Keeper& operator=(const Keeper&) = delete;
    ~Keeper() { End.Settle(false); }
    engine::Ticket End;
  };
  return [keeper = std::make_shared<Keeper>(std::move(ticket))] { keeper->End.Settle(true); };
}

// Takes the first personality in list order. The caller passes the actions from the current one
// onwards, so a choice made before it isn't found.
PersonalityType findChosenPersonality(std::span<const ActionInfo> actions) {
  for (const auto& action : actions) {
    for (const auto& answer : action.ComponentDataList) {
      if (answer.Is<SelectPersonalityA>()) return answer.As<SelectPersonalityA>().SelectedPersonality;
    }
  }
  return PersonalityType::NoType;
}

}  // namespace

ViewControllersManager& AnimationsManager::Windows() const {
  return WindowsOf(*this);
}

void AnimationsManager::OnEnabled() {
  ListenWhileEnabled(Windows().CameraControllerBase().OnCameraDragged,
                     [this] { cancelCameraMoveAnimations |= IsAnimating(); });
}

void AnimationsManager::OnDisabled() {
  engine::Tempo::Set(1);
}

void AnimationsManager::ActionIntoAnimationCheckout(const ActionInfo& action) {
  show(action, false, PersonalityType::NoType);
}

void AnimationsManager::ActionIntoAnimationCheckout(const ActionInfo& action, bool isReplay,
                                                    const std::vector<ActionInfo>& allActions, size_t currentAction) {
  // The setting skips only live actions of players who aren't local humans, never a replay.
  // currentAction must not exceed the size of allActions, or subspan is undefined.
  const bool isSkipped = !isReplay && GlobalPrefs_core::Instance().SkipOppnentsAnimations.Get() &&
                         !HelperOf(*this).IsPlayerLocalAndHuman(action.PlayerID);
  if (!isSkipped) show(action, isReplay, findChosenPersonality(std::span(allActions).subspan(currentAction)));
}

void AnimationsManager::show(const ActionInfo& action, bool isReplay, PersonalityType playedAs) {
  if (!model) return;
  // One limit covers all running animations, and each shown action moves it. An action shown at
  // 100 seconds sets it to 107, and another at 105 moves it to 112.
  animationResetTime = GetScene().GetClock().Time() + AnimationResetDelay;
  engine::Tempo::Set(std::clamp(GlobalPrefs_core::Instance().AnimationTimeScale.Get(), Slowest, Fastest));
  const bool isLocal = !isReplay && HelperOf(*this).IsPlayerLocalAndHuman(action.PlayerID);
  ShowAction(*this, {action.PlayerID, isLocal, model->GetLastDoneMoveEntity(-1), action, playedAs});
  // If the action has no animation, return to normal speed at once.
  if (!IsAnimating()) engine::Tempo::Set(1);
}

bool AnimationsManager::IsAnimating() const {
  return !std::ranges::all_of(running, &engine::Ticket::IsSettled);
}

void AnimationsManager::WaitFor(engine::Ticket end) {
  // A ticket that is already settled isn't kept, so it can't cause a panel refresh in the next
  // frame.
  if (!end.IsSettled()) running.push_back(std::move(end));
}

std::function<void()> AnimationsManager::Completion() {
  const auto end = engine::Ticket::Open();
  WaitFor(end);
  return settlerOf(end);
}

void AnimationsManager::Play(engine::Routine steps) {
  // Completion is called before the routine starts, so IsAnimating is already true by then. If the
  // routine is destroyed midway, it releases the function, and the ticket is settled all the same.
  StartRoutine(playToEnd(std::move(steps), Completion()));
}

engine::Routine AnimationsManager::playToEnd(engine::Routine steps, std::function<void()> finished) {
  co_await steps;
  finished();
}

void AnimationsManager::OnUpdate() {
  // AbortAllAnimations empties the list itself, so the refresh below doesn't notice an abort. This
  // request, made once in the next frame, covers that case.
  if (std::exchange(wasAborted, false)) RequestRefreshAfterAnimationFinished();
  const auto ended = std::erase_if(running, [](const engine::Ticket& ticket) { return ticket.IsSettled(); });
  // Refresh the panels with the new coins and goods. This happens after the animations that explain them, and before
  // the next move.
  if (ended > 0 && running.empty()) {
    const int32_t viewer = HelperOf(*this).GetLastLocalAndHumanOrReplayRequester();
    Windows().PlayersPanelController().CustomRefreshPlayersPanel(viewer);
    if (Model().GetCurrentPlayerId() != viewer) Windows().CurrentPlayerPanelController().Refresh();
  }
  if (running.empty()) engine::Tempo::Set(1);
  if (running.empty() || !GetScene().GetClock().HasReached(animationResetTime)) return;
  DebugLogger_core::LogError("An animation takes too long and is ended");
  AbortAllAnimations();
}

void AnimationsManager::AbortAllAnimations() {
  // This has to be read before the list is emptied below. The |= keeps an earlier abort in the
  // same frame from being forgotten when a second call finds nothing running.
  wasAborted |= IsAnimating();
  StopRoutines();
  // The list is emptied before the tickets are settled, so code that reacts to a ticket by adding
  // a new one doesn't change the vector under the loop.
  for (auto& ticket : std::exchange(running, {})) ticket.Settle(false);
  HideAiMoveWindow();
  Windows().ColonistsController().Refresh(true);
  Windows().Get<IChangePraefectusMagnusOwnerAnimation>().StopCurrentAnimation();
  Windows().PlayersPanelController().Refresh();
}

void AnimationsManager::HideAiMoveWindow() {
  Windows().Get<IAIMoveWindow>().Hide();
}

double AnimationsManager::Travel(const std::vector<glm::vec3>& places) {
  const bool follows = GlobalPrefs_core::Instance().FollowOpponentsCameraMovement.Get();
  if (cancelCameraMoveAnimations || !follows || places.empty()) return 0;
  auto& camera = Windows().CameraControllerBase();
  camera.MoveClearViewToTransformList(places, ICameraControllerBase::RoomAroundPlaces);
  return camera.GetCameraMoveAnimationTime();
}

void AnimationsManager::PlayAt(const std::vector<glm::vec3>& places, std::function<void()> task) {
  Play(travelAndExecute(places, std::move(task)));
}

// The places and the task are taken by value, because the routine can outlive the call of PlayAt
// that passed them.
engine::Routine AnimationsManager::travelAndExecute(std::vector<glm::vec3> places, std::function<void()> task) {
  if (const double seconds = Travel(places); seconds > 0) {
    auto arrival = engine::Seconds(seconds);
    co_await arrival;
  }
  task();
}

}  // namespace game
