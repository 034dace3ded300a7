#pragma once

#include "engine/scene/Routine.h"
#include "game/online/menus/talk/PopUpNotificationsPanel.h"
#include "game/services/statistics/AchievementsController.h"

namespace game {

/// Tells the user what he has just achieved, in games of every kind.
class AchievementNews : public engine::Component {
public:
  engine::Ref<PopUpNotificationsPanel> PopUps;

protected:
  void OnCreated() override;

private:
  engine::Routine tell(Achievement achievement);
  bool isWinnerCelebrated() const;
};

/// Adds the news about achievements, next to those of an online game.
void AddAchievementNews(engine::Node& screen);

}  // namespace game
