#include "game/gameplay/controller/GameplayControllerState.h"

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/board/IArrowsController.h"
#include "game/gameplay/controller/board/IBoardView.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/rules/model/Expected.h"

namespace game {

namespace {

constexpr int32_t MostUndone = 100;

}  // namespace

GameplayControllerState::GameplayControllerState() = default;
GameplayControllerState::~GameplayControllerState() = default;

void GameplayControllerState::SetReferences(GameplayController& controller, ViewControllersManager& manager,
                                            const ReadableGame& game) {
  owner = &controller;
  windows = &manager;
  model = &game;
}

GameplayHelper& GameplayControllerState::helper() const {
  return HelperOf(parent());
}

void GameplayControllerState::CleanUpOnDestroy() {
  listen.Clear();
  for (auto& routine : std::exchange(routines, {})) routine.Stop();
}

void GameplayControllerState::Exit() {
  CleanUpOnDestroy();
  onExit();
  viewControllersManager().HintController().Close();
}

bool GameplayControllerState::Undo() {
  return viewControllersManager().PlayersCardsPanel().ReturnSelectedCardCardIfNeeded();
}

UnconfirmedChoice GameplayControllerState::GetChoice() {
  const auto* window = dynamic_cast<IChoiceWindow*>(WhichViewControllerShouldBeActiveNow());
  return window ? window->GetChoice() : UnconfirmedChoice();
}

void GameplayControllerState::ChooseAgain(const UnconfirmedChoice& choice) {
  if (auto* window = dynamic_cast<IChoiceWindow*>(WhichViewControllerShouldBeActiveNow())) window->ChooseAgain(choice);
}

bool GameplayControllerState::undoPlayedCard() {
  int32_t undone = 0;
  while (undone < MostUndone && !isExpected<SelectCardFromHandE, StartTurnAsAPartnerE>() &&
         undoMoveInGameModel(gameModel().GetCurrentPlayerId())) {
    ++undone;
  }
  return undone > 0;
}

void GameplayControllerState::setupHint(std::string localizedMessage, const std::string& helpKey) {
  confirmTooltipText = std::move(localizedMessage);
  viewControllersManager().HintController().Setup(confirmTooltipText, helpKey);
}

std::vector<glm::vec3> GameplayControllerState::lookAt(const std::vector<Entity>& places) {
  auto& windows = viewControllersManager();
  std::vector<glm::vec3> positions;
  for (const Entity place : places) positions.push_back(windows.BoardView().PositionOf(place));
  windows.CameraControllerBase().MoveClearViewToTransformList(positions, ICameraControllerBase::RoomAroundPlaces);
  return positions;
}

void GameplayControllerState::leadTo(const std::vector<Entity>& places) {
  viewControllersManager().ArrowsController().Setup(lookAt(places));
}

void GameplayControllerState::startRoutine(engine::Routine routine) {
  std::erase_if(routines, [](const engine::RoutineHandle& handle) { return !handle.IsRunning(); });
  // The handle must be in the list before the routine starts, because the routine may leave this state at once.
  parent().StartRoutine(std::move(routine), routines.emplace_back());
}

void GameplayControllerState::closeCurrentltyOpenedWidnowIfNeeded() {
  if (auto* window = viewControllersManager().CurrentActiveViewController()) window->RequestClosing();
}

}  // namespace game
