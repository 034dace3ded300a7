#pragma once

#include "engine/scene/Routine.h"
#include "game/online/menus/talk/PopUpNotificationsPanel.h"
#include "game/services/statistics/AchievementsController.h"

namespace game {

/// Shows the user a notification when he has unlocked an achievement, in local and online games.
class AchievementNews : public engine::Component {
public:
  engine::Ref<PopUpNotificationsPanel> PopUps;

protected:
  void OnCreated() override;

private:
  engine::Routine tell(Achievement achievement);
  bool isWinnerCelebrated() const;
  void makeWayForPoints();
};

/// Adds the notifications about achievements to the screen of a game.
void AddAchievementNews(engine::Node& screen);

}  // namespace game
