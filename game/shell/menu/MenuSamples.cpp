#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/shell/ShellTemplates.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

constexpr std::string_view Menu = "Scenes/Menu";

void saveGame(engine::Node& menu) {
  SavedGamesManager::Instance().SaveLocalGameModelOnSlot(*GameModelBase_core::Instance(), 0);
  menu.FindBelow<MainMenuWhiteBarButtons>()->RefreshtButtonsVisibility();
}

}  // namespace

void OpenMenuWindow(engine::Node& menu, std::string_view name) {
  menu.Find<MainMenuNavigator_core>()->SwitchFromDefaultScreenToWindow(
      menu.FindChild(name)->Find<MainMenuWindowTemplate_core>());
}

void AddMenuSamples(Samples& samples) {
  for (const auto& [name, board] : {std::pair("A game", MapName::Hellas), std::pair("The menu", MapName::Invalid)}) {
    samples.Add(SceneLoader_core::Template, name, [board](engine::Node& node) {
      engine::Rectangle::Of(node).Stretch();
      auto& screen = *node.Find<LoadingSceneView_core>();
      screen.StartRoutine(screen.ShowLoadingScreen(board));
    });
  }
  samples.Add(Menu, "Without a game");
  samples.Add(Menu, "With a saved game", {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()}, saveGame);
  samples.Add(Menu, "With a finished game", {.Expects = engine::ComponentTypes::Of<EndGameFlagE>()}, saveGame);
  for (const char* window : {"Settings", "SelectLanguage", "ResolutionSettings", "HotKeys", "Credits", "Promotions"}) {
    samples.Add(Menu, window, [window](engine::Node& menu) { OpenMenuWindow(menu, window); });
  }
  const auto addFeedback = [&](std::string name, const FeedbackParts& parts) {
    samples.Add(Menu, std::move(name), [parts](engine::Node& menu) {
      engine::Node& layer = menu.AddChild("Form", [&](engine::Node& made) {
        engine::Rectangle::Of(made).Stretch();
        AddFeedbackWindow(made, parts);
      });
      menu.Find<MainMenuNavigator_core>()->SwitchFromDefaultScreenToWindow(
          layer.FindBelow<MainMenuWindowTemplate_core>(engine::Search::All));
    });
  };
  addFeedback("Feedback", {});
  addFeedback("Feedback with all its parts", {.DiagnosticData = true, .OpensGamesOfOthers = true});
  samples.Add(std::string(PopUpWindow::pathToPopUpPrefabs).append(PauseMenuWindow::TemplateName), "Local game",
              [](engine::Node&) {
                constexpr bool IsOnline = false, HasReplay = false;
                PauseMenuWindow::Instance().Show(IsOnline, HasReplay);
              });
}

}  // namespace game
