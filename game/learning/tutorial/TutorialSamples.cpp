#include <fmt/format.h>

#include "game/learning/tutorial/AddTutorial.h"
#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddTutorialSamples(Samples& samples) {
  constexpr std::string_view Guide = "Game/Tutorial";
  samples.AddView(std::string(Guide), [](engine::Node& screen) { AddTutorialPanel(screen); });
  // The longest text, one with a picture, and a short one.
  for (const int page : {40, 25, 12}) {
    samples.Add(Guide, fmt::format("Page {}", page), [page](engine::Node& view) {
      auto& panel = *view.FindBelow<TutorialPanelWindow>();
      panel.ShowPage(page, true, true);
      panel.SetWarningVisible(page == 12);
    });
  }
  samples.AddView("Game/End of the tutorial",
                  [](engine::Node& screen) { AddEndOfTutorial(screen).GetNode().SetActive(true); });
}

}  // namespace game
