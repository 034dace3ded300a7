#pragma once

#include <span>
#include <string_view>

#include "game/gameplay/panels/bars/TopLeftPanelController.h"
#include "game/learning/tutorial/TutorialScreen.h"

namespace game {

/// What the steps teach. Elsewhere the player cannot answer it.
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

/// What the player does or reads before the tutorial goes on.
struct TutorialStep {
  /// The last page of the text that is read now, from 1. Steps with the same page follow each other without going back.
  int Page = 0;
  /// Where more than one stand in the window, the first of them. The next page for none.
  int FirstPage = Page;
  /// One more line below them.
  std::string_view Note = {};
  /// Another one for who has a mouse or fingers.
  std::string_view PointerNote = {};
  /// And one for each way in which a gamepad leads around.
  bool ExplainsGamepad = false;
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
  void (*Begin)(const TutorialHelper& helper, GameModel& game) = nullptr;
};

/// While the other player has his turn.
constexpr int WaitingPage = 0;
/// The window that asks what to do next.
constexpr int EndPage = 43;

std::span<const TutorialStep> TutorialSteps();
/// What the player has read up to that page, counted as he sees it: one text may hold several pages.
int CountTextsUntil(int page);

}  // namespace game
