#pragma once

#include <span>

#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/learning/tutorial/TutorialScreen.h"

namespace game {

class GameModel;

/// The tasks that steps teach. An answer that belongs to a task is refused in all other steps. Only colonists can
/// always be moved.
enum class TutorialStateType : int32_t {
  Other,
  TutorialBuildState,
  TutorialBuyColonistState,
  TutorialConfirmGainFromGalliaState,
  TutorialConfirmMoveState,
  TutorialEndTurnState,
  TutorialMercatorState,
  TutorialMoveColonistsState,
  TutorialPlayArchitectState,
  TutorialPlayPrefectState,
  TutorialPlaySenatorState,
  TutorialRefreshProvincesState,
  TutorialSelectGalliaState,
  TutorialSelectRomeState,
  TutorialTribuneState,
};

/// A step of the tutorial: a text to read, something to do, or the opponent's turn.
struct TutorialStep {
  /// The page that is shown, counted from 1. Steps of the same page are one step for the button that leads back.
  int Page = 0;
  TutorialStateType Type{};
  /// Whether the step is done. Null for a text, which the player ends by the button for the next page.
  bool (*IsDone)(const TutorialScreen& screen) = nullptr;
  /// The targets that are lit or pointed at during the step. May be null.
  TutorialScreen::Lights (*PointsAt)(const TutorialScreen& screen) = nullptr;
  /// Whether the player has chosen something that he has to take back first. May be null.
  bool (*IsWrong)(const TutorialScreen& screen) = nullptr;
  WindowPosition Position = WindowPosition::Default;
  /// The places on the map that are shown when the step begins. May be null.
  std::vector<glm::vec3> (*Shows)(const TutorialScreen& screen) = nullptr;
  /// Called whenever the step begins, also when the player comes back to it. May be null.
  void (*Begin)(const TutorialScreen& screen, GameModel& game) = nullptr;
  /// Called when the step ends, in both directions. May be null.
  void (*End)(const TutorialScreen& screen) = nullptr;
};

/// The page for the opponent's turn.
constexpr int WaitingPage = 0;
/// The page that stands for the window at the end of the tutorial.
constexpr int EndPage = 43;

std::span<const TutorialStep> TutorialSteps();

}  // namespace game
