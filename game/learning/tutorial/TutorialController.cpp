#include "game/learning/tutorial/TutorialController.h"

#include <fmt/format.h>

#include <algorithm>
#include <span>

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Canvases.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/board/camera/GamepadMapCursorController.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/gameplay/panels/player/ConfirmButton.h"
#include "game/learning/tutorial/AllowedAnswers.h"
#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"
#include "game/shell/menu/MenuWindowsGameplayNavigator.h"
#include "game/windows/input/GamepadMeanings.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

/// Coins that the player gets at the start, so that he doesn't run out of money.
constexpr int32_t GiftOfCoins = 10;
constexpr double SelectionTime = 1;
constexpr double OpeningTime = 0.6;
constexpr float RoomAroundPlaces = 1.3f;

}  // namespace

void TutorialController::OnStarted() {
  if (GameOf(*this).GameModeType() == GameModeType::Tutorial) setup();
}

void TutorialController::setup() {
  gameplay = GetNode().Find<GameplayController>();
  helper.emplace(HelperOf(*this));
  screen.emplace(*helper, *GetNode().Find<ViewControllersManager>());
  Listen(TutorialPanel->Next->Clicked, &TutorialController::GoOn);
  Listen(TutorialPanel->Previous->Clicked, &TutorialController::UndoState);
  Listen(EndWindow->BackButton->Clicked, &TutorialController::UndoState);
  auto& input = PadlinkDozezInputManager::Instance();
  Listen(input.OnButtonDown, [this](ActionType action, int) { onButtonDown(action); });
  // The text depends on the input device and on the language.
  const auto tellAgain = [this] {
    if (step().Page != EndPage) showText();
  };
  Listen(input.OnControllTypeChanged, [tellAgain](ControllType) { tellAgain(); });
  Listen(LanguageManager::OnTextsChanged(), tellAgain);
  doneBefore.resize(TutorialSteps().size());
  helper->SetHoldsPraefectusMagnus(*gameplay->gameModel(), false);
  helper->GiveCoins(*gameplay->gameModel(), GiftOfCoins);
  enterState(0, doneCount());
}

int32_t TutorialController::doneCount() const {
  return helper->Model().GetSystem<TimelineSystem>().GetDoneCount();
}

void TutorialController::enterState(int index, int32_t actionsBefore) {
  actualStateIndex = index;
  wantedSince = GetScene().GetClock().Time();
  doneBefore[static_cast<size_t>(index)] = actionsBefore;
  // Error reports contain the step.
  AnalyticsHelper_core::Instance().SetCrashlyticsKeys(
      {{"Tutorial Data", fmt::format("Step: {} Page: {}", index, step().Page)}});
  Lights->Show({});
  if (step().Begin) step().Begin(*helper, *gameplay->gameModel());
  const bool isEnd = step().Page == EndPage;
  if (!isEnd) showText();
  EndWindow->GetNode().SetActive(isEnd);
  GetScene().Find<TopLeftPanelController>()->ShowPanelAndHideOld(step().LeftPanel);
  screen->ShowCardBank(step().ShowsCardBank);
  // The input state has to apply what the new step allows.
  gameplay->RefreshCurrentState();
}

void TutorialController::showText() {
  const auto& shown = isWelcoming() ? TutorialSteps()[1] : step();
  TutorialPanel->ShowPages(shown.FirstPage, shown.Page, isReading() || isWelcoming(), previousState().has_value());
  TutorialPanel->MoveWindow(step().ShowsCardBank ? WindowPosition::LowerEdge
                            : isReading()        ? WindowPosition::BottomRight
                                                 : WindowPosition::TopRight);
  for (const auto note : {shown.Note, hasGamepad() ? std::string_view() : shown.PointerNote}) {
    if (!note.empty()) TutorialPanel->AddParagraph(LanguageManager::GetLocalized(note));
  }
  if (hasGamepad() && shown.ExplainsGamepad) {
    for (const auto& [pictures, key] : std::span(GamepadMeanings).first(MovementMeaningCount)) {
      TutorialPanel->AddParagraph(PictureInText(pictures[0]) + " " + LanguageManager::GetLocalized(key));
    }
  }
  // With a gamepad, the button that ends the turn has to be held.
  if (hasGamepad() && CurrentTask() == TutorialStateType::TutorialEndTurnState)
    TutorialPanel->AddParagraph(LanguageManager::GetLocalized("LKey_Tutorial_HoldA"));
}

void TutorialController::proceedNextState() {
  if (actualStateIndex + 1 == static_cast<int>(TutorialSteps().size())) return;
  // What the player did while he was still reading counts for the next step.
  const bool isAfterWelcome = actualStateIndex == 0 && !isWelcoming();
  enterState(actualStateIndex + 1, isReading() ? doneBefore[static_cast<size_t>(actualStateIndex)] : doneCount());
  if (isAfterWelcome) proceedNextState();
}

TutorialStateType TutorialController::CurrentTask() const {
  const auto steps = TutorialSteps().subspan(static_cast<size_t>(actualStateIndex));
  const auto task = std::ranges::find_if(steps, [](const TutorialStep& next) { return next.IsDone != nullptr; });
  return task == steps.end() ? TutorialStateType::Other : task->Type;
}

/// Whether the button that leads to the next text is available. The button is hidden together with the text.
bool TutorialController::IsNextButtonAvailable() const {
  return (isReading() || isWelcoming()) && TutorialPanel->GetNode().IsActive();
}

void TutorialController::GoOn() {
  if (!IsNextButtonAvailable()) return;
  if (!isWelcoming()) return proceedNextState();
  wasWelcomeRead = true;
  showText();
}

bool TutorialController::isDone() const {
  if (!isReading()) return step().IsDone(*screen);
  return doneCount() > doneBefore[static_cast<size_t>(actualStateIndex)] ||
         (IsNextButtonAvailable() && Lights->WereClicked()) ||
         (step().PointsAt && screen->IsCardLookedAt(step().PointsAt(*screen)));
}

void TutorialController::OnLateUpdate() {
  if (actualStateIndex < 0) return;
  if (isDone()) proceedNextState();
  // The wrong choice may have moved the camera, so the tutorial may move it again.
  if (isWrong() && !TutorialPanel->Warning->GetNode().IsActive()) cameraMoves = 0;
  TutorialPanel->SetWarningVisible(isWrong());
  // While the player reads, the banner that calls him to his turn is closed. When it appeared, the hand selected a
  // card, so the time for the right selection begins again.
  if (IsNextButtonAvailable() && screen->CloseBanner()) wantedSince = GetScene().GetClock().Time();
  // A window over the board has texts of its own, so that of the tutorial is hidden.
  const bool isCovered = !step().ShowsCardBank && screen->IsCovered();
  const bool isSeen = step().Page != EndPage && !isCovered;
  if (isSeen != TutorialPanel->GetNode().IsActive()) {
    TutorialPanel->GetNode().SetActive(isSeen);
    gameplay->RefreshMainButtons();
  }
  auto lights = step().PointsAt ? step().PointsAt(*screen) : TutorialScreen::Lights();
  if (!step().ShowsCardBank) lights = screen->TargetsToReach(lights);
  if (isCovered) std::erase_if(lights, [](const Spotlight& light) { return !light.IsToPress; });
  Lights->Show(withoutCovered(lights));
  const bool isSettled = GetScene().GetClock().Time() > wantedSince + OpeningTime;
  if (isSettled) bringIntoView(lights);
  select(nextControl(lights));
}

engine::Node* TutorialController::nextControl(const TutorialScreen::Lights& lights) const {
  const auto next = std::ranges::find(lights, true, &Spotlight::IsToPress);
  if (next != lights.end()) return next->Target;
  if (step().Page == EndPage) return &EndWindow->NewGameButton->GetNode();
  return IsNextButtonAvailable() ? &TutorialPanel->Next->GetNode() : nullptr;
}

/// Moves the camera if targets on the board are hidden by the cards or by the text. The camera is moved twice at most,
/// because the player may move the board again.
void TutorialController::bringIntoView(const TutorialScreen::Lights& lights) {
  constexpr int MostCameraMoves = 2;
  std::vector<engine::Node*> places;
  std::vector<glm::vec3> corners;
  for (const auto& light : lights) {
    if (!isOnBoard(light.Target)) continue;
    places.push_back(light.Target);
    const auto around = engine::Rectangle::Find(*light.Target)->WorldCorners();
    corners.insert(corners.end(), around.begin(), around.end());
  }
  if (std::exchange(shownPlaces, places) != places) cameraMoves = 0;
  auto& camera = *GetScene().Find<CameraControllerBase_core>();
  if (places.empty() || cameraMoves == MostCameraMoves || camera.IsAnimating()) return;
  // The camera uses the area that the text leaves free. Only the first view of the game needs the whole screen, to show
  // all places.
  camera.ClearView = TutorialPanel->Board;
  camera.MoveClearViewToTransformList(corners, RoomAroundPlaces);
  if (camera.IsAnimating()) ++cameraMoves;
}

/// Leaves out places on the board that the player only has to look at, while cards or panels cover them.
TutorialScreen::Lights TutorialController::withoutCovered(TutorialScreen::Lights lights) const {
  const auto area = GetScene().Find<CameraControllerBase_core>()->ClearArea();
  std::erase_if(lights, [&](const Spotlight& light) {
    return !light.IsToPress && isOnBoard(light.Target) && !area.Contains(Lights->MiddleOf(light));
  });
  return lights;
}

bool TutorialController::hasGamepad() {
  return PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
}

// Selects for keyboard and gamepad what has to be pressed next.

void TutorialController::select(engine::Node* target) {
  const double now = GetScene().GetClock().Time();
  if (target != wanted.Get()) {
    wanted = target;
    selection = target ? target->FindBelow<SelectableComponent>(engine::Search::All) : nullptr;
    wantedSince = now;
    if (isOnBoard(target)) leadToMap(*target);
  }
  // Some buttons can't be selected, and show the gamepad's button that presses them. The selection then stays as it is.
  if (hasGamepad() && !selection && !isOnBoard(target)) return;
  if (selection && !selection->IsActive()) wantedSince = now;
  // Windows and the hand select something of their own when they open, which is corrected for a moment. After that, the
  // player can select whatever he likes.
  if (now > wantedSince + SelectionTime) return;
  auto& input = PadlinkDozezInputManager::Instance();
  if (input.CurrentSelectedComponent() != selection.Get()) {
    if (selection) {
      selection->Enter(NavigationDirection::RIGHT);
    } else {
      input.SetCurrentSelected(nullptr);
    }
  }
}

void TutorialController::leadToMap(const engine::Node& place) {
  GetNode().Find<ViewControllersManager>()->SwitchSelectableController().FocusAtMap({.SavesLastState = false});
  auto& cursor = *GetScene().Find<GamepadMapCursorController>();
  cursor.ResetCursorPosition();
  const auto corners = engine::Rectangle::Find(place)->WorldCorners();
  cursor.BeginAt((corners[0] + corners[2]) * 0.5f);
}

bool TutorialController::isOnBoard(const engine::Node* target) {
  return target && target->FindAbove<engine::Canvas>()->GetMode() == engine::Canvas::Mode::World;
}

/// Turns the pages by NextTab and PrevTab, and lets Confirm on the keyboard click on the target on the board. With a
/// gamepad, the player clicks on the board by a cursor.
void TutorialController::onButtonDown(ActionType action) {
  if (actualStateIndex < 0 || PopUpWindow::IsAnyPopupInstanceVisible()) return;
  if (action == ActionType::NextTab && TutorialPanel->Next->GetNode().IsActive()) TutorialPanel->Next->OnSubmitted();
  if (action == ActionType::PrevTab && TutorialPanel->Previous->GetNode().IsActive()) {
    TutorialPanel->Previous->OnSubmitted();
  }
  // Confirm also presses the confirm button of the turn: a beginner doesn't know yet that this button has a key of its
  // own.
  const bool hasKeyboard = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::KEYBOARD;
  auto* confirm = wanted ? wanted->Find<ConfirmButton>() : nullptr;
  if (action == ActionType::Confirm && hasKeyboard && confirm) return confirm->OnSubmitted();
  const bool hasRing = GetScene().Find<GamepadMapCursorController>()->IsCursorActive();
  if (action != ActionType::Confirm || !isOnBoard(wanted.Get()) || selection || hasRing) return;
  const auto& canvas = wanted->FindAbove<engine::Canvas>()->Root();
  engine::Pointer pointer;
  pointer.Position = Lights->MiddleOf({wanted.Get()});
  const auto hits = GetScene().Service<engine::Canvases>().HitsAt(canvas, pointer.Position);
  if (hits.empty()) return;
  pointer.Hit = hits.front();
  engine::SendUp(pointer.Hit.Target.Get(), &engine::PointerClickHandler::OnPointerClick, pointer);
}

std::optional<int> TutorialController::previousState() const {
  const auto steps = TutorialSteps();
  const auto pageOf = [&](int index) { return steps[static_cast<size_t>(index)].Page; };
  if (step().Page == WaitingPage) return {};
  int index = actualStateIndex - 1;
  while (index >= 0 && (pageOf(index) == WaitingPage || pageOf(index) == step().Page)) --index;
  while (index > 0 && pageOf(index - 1) == pageOf(index)) --index;
  return index < 0 ? std::nullopt : std::optional(index);
}

void TutorialController::UndoState() {
  const auto previous = previousState();
  if (!previous) return;
  const int32_t before = doneBefore[static_cast<size_t>(*previous)];
  actualStateIndex = *previous;
  // Choices of the previous step have to be made again.
  if (doneCount() != before || !isReading()) gameplay->GoBackTo(before);
  enterState(*previous, before);
}

/// Undoes what the player did in this step. Actions of earlier steps can't be undone.
void TutorialController::OnUndo() {
  const bool hasChosen = !screen->ChosenCities().empty() || (isWrong() && screen->SelectedProvince());
  if (hasChosen || doneCount() > doneBefore[static_cast<size_t>(actualStateIndex)]) {
    gameplay->UndoMove(-1);
  } else if (!gameplay->MenuWindowsNavigator || !gameplay->MenuWindowsNavigator->IsAnyWindowVisible()) {
    PopUpWindowWithMessage::ShowTutorialUndoPopUp();
  }
}

void TutorialController::Remind() {
  if (actualStateIndex >= 0) TutorialPanel->Remind();
}

bool TutorialController::isWrong() const {
  return step().IsWrong && step().IsWrong(*screen);
}

bool TutorialController::Allows(const ActionInfo& answer) const {
  return actualStateIndex < 0 || answer.PlayerID != helper->Player() ||
         IsAllowedIn({CurrentTask(), isWrong()}, answer, *helper);
}

}  // namespace game
