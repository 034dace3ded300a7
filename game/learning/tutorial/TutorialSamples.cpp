#include <fmt/format.h>

#include "game/learning/tutorial/AddTutorial.h"
#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddTutorialSamples(Samples& samples) {
  constexpr std::string_view Guide = "Game/Tutorial";
  samples.AddView(std::string(Guide), [](engine::Node& screen) { AddTutorialPanel(screen); });
  constexpr bool HasNext = true, HasPrevious = true;
  // The longest texts, one with a picture, and a short one.
  constexpr std::pair<int, int> Pages[] = {{7, 8}, {40, 40}, {19, 21}, {6, 6}};
  for (const auto& [first, last] : Pages) {
    samples.Add(Guide, fmt::format("Page {}", last), [first, last](engine::Node& view) {
      auto& panel = *view.FindBelow<TutorialPanelWindow>();
      panel.ShowPages(first, last, HasNext, HasPrevious);
      panel.MoveWindow(WindowPosition::BottomRight);
      panel.SetWarningVisible(last == 6);
    });
  }
  samples.Add(Guide, "Below the card bank", [](engine::Node& view) {
    auto& panel = *view.FindBelow<TutorialPanelWindow>();
    panel.ShowPages(30, 32, !HasNext, HasPrevious);
    panel.SetWarningVisible(false);
    panel.MoveWindow(WindowPosition::LowerEdge);
  });
  samples.AddView("Game/End of the tutorial",
                  [](engine::Node& screen) { AddEndOfTutorial(screen).GetNode().SetActive(true); });
}

}  // namespace game
