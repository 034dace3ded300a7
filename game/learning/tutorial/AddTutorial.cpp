#include "game/learning/tutorial/AddTutorial.h"

#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/windows/look/Controls.h"

namespace game {

void AddTutorial(engine::Node& game, engine::Node& screen) {
  auto& tutorial = game.Add<TutorialController>();
  // The lights stand below the text, which may cover their targets.
  tutorial.Lights = look::AddLayer(screen, "Spotlights").Add<Spotlights>();
  auto& panel = AddTutorialPanel(screen);
  panel.GetNode().SetActive(false);
  tutorial.TutorialPanel = panel;
  tutorial.EndWindow = AddEndOfTutorial(screen);
}

}  // namespace game
