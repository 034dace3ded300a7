#include "game/gameplay/scene/AchievementNews.h"

#include "game/gameplay/controller/ScreenAreas.h"
#include "game/online/menus/talk/PopUpNotificationsPanel.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/statistics/PlayerStatisticsAndAchievementsManager.h"

namespace game {

void AchievementNews::OnCreated() {
  Listen(PlayerStatisticsAndAchievementsManager::Instance().AchievementsController.OnAchievementUnlocked,
         &AchievementNews::tell);
}

void AchievementNews::tell(const Achievement& achievement) {
  PopUps->RequestShowNotification({.Title = achievement.GetLocalizedTitle(),
                                   .Message = achievement.GetLocalizedDescription(),
                                   .Image = {SpritesManager_core::GetSprite("ic_achievements")}});
}

void AddAchievementNews(engine::Node& screen) {
  auto* popUps = screen.FindBelow<PopUpNotificationsPanel>();
  screen.AddChild("Achievements", [&](engine::Node& node) {
    node.Add<AchievementNews>().PopUps =
        popUps ? *popUps : AddPopUpNotificationsPanel(AddScreenArea(screen, ScreenArea::Windows, "News"));
  });
}

}  // namespace game
