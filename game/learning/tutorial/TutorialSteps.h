#pragma once

#include <span>

#include "game/gameplay/controller/services/ITutorialController.h"
#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/learning/tutorial/TutorialScreen.h"

namespace game {

/// Where the text stands: beside what it speaks of.
enum class WindowPosition : int32_t {
  Top,
  TopLeft,
  TopRight,
  BottomLeft,
  Bottom,
  BottomRight,
  /// Over the hand, so that an open window can be read.
  LowerEdge
};

/// What the player does or reads before the tutorial goes on.
struct TutorialStep {
  /// Page of the text, from 1. Steps with the same page follow each other without another text.
  int Page = 0;
  WindowPosition Position{};
  /// What the game lets the player do meanwhile.
  TutorialStateType Type{};
  /// None where the player has read enough when he says so.
  bool (*IsDone)(const TutorialScreen& screen) = nullptr;
  TutorialScreen::Lights (*PointsAt)(const TutorialScreen& screen) = nullptr;
  /// Whether the player has chosen something that he has to take back first.
  bool (*IsWrong)(const TutorialScreen& screen) = nullptr;
  LeftPage LeftPanel = LeftPage::Players;
  /// The window of the cards on sale is open meanwhile.
  bool ShowsCardBank = false;
  /// Happens whenever the step begins, also when the player comes back to it.
  void (*Begin)(const TutorialHelper& game) = nullptr;
};

/// While the other player has his turn.
constexpr int WaitingPage = 0;
/// The window that asks what to do next.
constexpr int EndPage = 43;

std::span<const TutorialStep> TutorialSteps();

}  // namespace game
