#pragma once

#include <span>
#include <string_view>

#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/learning/tutorial/TutorialScreen.h"

namespace game {

/// The tasks that steps teach. An answer that belongs to a task is refused in all other steps.
enum class TutorialStateType : int32_t {
  Other,
  TutorialBuildState,
  TutorialConfirmGainFromGalliaState,
  TutorialConfirmMoveState,
  TutorialEndTurnState,
  TutorialMercatorState,
  TutorialPlayArchitectState,
  TutorialPlayPrefectState,
  TutorialPlaySenatorState,
  TutorialRefreshProvincesState,
  TutorialSelectGalliaState,
  TutorialTribuneState,
};

/// A step of the tutorial: something that the player has to do or to read.
struct TutorialStep {
  /// The last page that is shown, counted from 1. The back button passes over steps with the same page.
  int Page = 0;
  /// The first page that is shown, if there are several. With the value Page + 1, the step shows no page.
  int FirstPage = Page;
  /// The key of a line below the pages.
  std::string_view Note = {};
  /// The key of another line, which is left out while a gamepad is in use.
  std::string_view PointerNote = {};
  /// Whether lines are added on how to move the selection with a gamepad.
  bool ExplainsGamepad = false;
  /// The task that the player may carry out during the step.
  TutorialStateType Type{};
  /// Whether the step is done. Null for a step that is only read: the player ends it himself.
  bool (*IsDone)(const TutorialScreen& screen) = nullptr;
  TutorialScreen::Lights (*PointsAt)(const TutorialScreen& screen) = nullptr;
  /// Whether the player has chosen something that he has to take back first.
  bool (*IsWrong)(const TutorialScreen& screen) = nullptr;
  LeftPage LeftPanel = LeftPage::Players;
  /// Whether the window with the cards on sale is open during the step.
  bool ShowsCardBank = false;
  /// Called whenever the step begins, also when the player comes back to it. May be null.
  void (*Begin)(const TutorialHelper& helper, GameModel& game) = nullptr;
};

/// The page for the opponent's turn.
constexpr int WaitingPage = 0;
/// The page that stands for the window at the end of the tutorial.
constexpr int EndPage = 43;

std::span<const TutorialStep> TutorialSteps();
/// The number of texts that the player has seen when he reads this page. A text may consist of several pages.
int TextNumberOf(int page);

}  // namespace game
