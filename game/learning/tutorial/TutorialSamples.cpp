#include <fmt/format.h>

#include "game/learning/tutorial/AddTutorial.h"
#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddTutorialSamples(Samples& samples) {
  constexpr std::string_view Guide = "Game/Tutorial";
  samples.AddView(std::string(Guide), [](engine::Node& screen) { AddTutorialPanel(screen); });
  // The longest texts, those with pictures, and a short one.
  for (const int page : {3, 7, 9, 11, 13, 18, 19, 26, 30, 31, 32, 33, 40}) {
    samples.Add(Guide, fmt::format("Page {}", page), [page](engine::Node& view) {
      auto& panel = *view.FindBelow<TutorialPanelWindow>();
      panel.ShowPage(page);
      panel.SetNextButtonActivity(true);
      panel.SetPrevButtonActivity(page != 3);
      panel.SetWarningVisible(page == 3);
    });
  }
  samples.AddView("Game/End of the tutorial",
                  [](engine::Node& screen) { AddEndOfTutorial(screen).GetNode().SetActive(true); });
}

}  // namespace game
