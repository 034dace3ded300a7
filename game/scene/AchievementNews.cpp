#include "game/scene/AchievementNews.h"

#include <algorithm>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/gameplay/scoring/ending/FinalScoringController.h"
#include "game/gameplay/scoring/ending/FinalScreenViewController.h"
#include "game/gameplay/scoring/tables/ScoringDetailsController.h"
#include "game/gameplay/states/turns/EndGameState.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/online/menus/talk/PopUpNotificationsPanel.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/ReadableGame.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/statistics/PlayerStatisticsAndAchievementsManager.h"
#include "game/services/texts/FillText.h"
#include "game/windows/manager/BaseMinimizedView.h"
#include "game/windows/screen/MainCanvasManager.h"
#include "game/windows/screen/SmallScreen.h"

namespace game {

namespace {

constexpr float BarHeight = 76;
/// The width at the right end of a window's head that its close button takes.
constexpr float CloseButtonWidth = 76;

}  // namespace

void AchievementNews::OnCreated() {
  Listen(PlayerStatisticsAndAchievementsManager::Instance().AchievementsController.OnAchievementUnlocked,
         [this](const Achievement& achievement) { StartRoutine(tell(achievement)); });
}

/// Whether a notification has to wait at the end of a game. It could reveal the winner before he is announced, and
/// would cover his laurels afterwards.
bool AchievementNews::isWinnerCelebrated() const {
  const auto* ending = GetScene().Find<FinalScreenViewController>(engine::Search::All);
  if (!ending || !GameOf(*this).Expects<TriggerEndGameE, ConvertAllGoodsToCoinsE, EndGameFlagE>(-1)) return false;
  // If the game was already over when it was opened, only the points are shown, and no winner is announced.
  if (dynamic_cast<const EndGameState*>(GetScene().Find<GameplayController>()->currentState())) return false;
  return !ending->HasNamedWinner() || ending->State() == ViewState::OPENED;
}

/// Moves the notifications higher up, in place of the bar at the top, and beside the close button of the points. On
/// phones, the final scoring reaches up to them, too, and is narrower than the details.
void AchievementNews::makeWayForPoints() {
  const auto& canvas = *GetNode().FindAbove<MainCanvasManager>();
  const auto* scores = GetScene().Find<FinalScoringController>(engine::Search::All);
  const float width = IsOnSmallScreen(GetNode()) && scores ? engine::Rectangle::Of(*scores->View->MainWindow).Width()
                                                           : ScoringDetailsController::MostWidth;
  const float way = std::max((canvas.ReferenceResolution().x - width) / 2, 0.f) + CloseButtonWidth;
  auto& place = engine::Rectangle::Of(PopUps->GetNode());
  place.SetOffsetMin({-way, 0});
  place.SetOffsetMax({-way, BarHeight});
}

engine::Routine AchievementNews::tell(Achievement achievement) {
  auto celebrated = engine::Until([this] { return !isWinnerCelebrated(); });
  co_await celebrated;
  if (GameOf(*this).GetSystem<GameDataSystem>().IsGameEnded()) makeWayForPoints();
  PopUps->RequestShowNotification({.Title = Translate("LKey_Achievement", {achievement.GetLocalizedTitle()}),
                                   .Message = achievement.GetLocalizedDescription(),
                                   .Image = {SpritesManager_core::GetSprite("ic_achievements")}});
}

namespace {

/// Returns the area in which the notifications appear. In the tutorial this is the board, because the tutorial's text
/// takes their usual place.
engine::Node& addRoom(engine::Node& screen) {
  if (GameOf(screen).GameModeType() != GameModeType::Tutorial) {
    return AddScreenArea(screen, ScreenArea::Windows, "News");
  }
  return *screen.FindBelow<TutorialPanelWindow>(engine::Search::All)->Board;
}

}  // namespace

void AddAchievementNews(engine::Node& screen) {
  auto* popUps = screen.FindBelow<PopUpNotificationsPanel>();
  screen.AddChild("Achievements", [&](engine::Node& node) {
    node.Add<AchievementNews>().PopUps = popUps ? *popUps : AddPopUpNotificationsPanel(addRoom(screen));
  });
}

}  // namespace game
