#include "game/learning/tutorial/AddTutorial.h"

#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/windows/look/Controls.h"

namespace game {

void AddTutorial(engine::Node& game, engine::Node& screen) {
  auto& tutorial = game.Add<TutorialController>();
  auto& panel = AddTutorialPanel(screen);
  panel.GetNode().SetActive(false);
  tutorial.TutorialPanel = panel;
  tutorial.Lights = look::AddLayer(screen, "Spotlights").Add<Spotlights>();
  tutorial.EndWindow = AddEndOfTutorial(screen);
}

}  // namespace game
