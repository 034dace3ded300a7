#pragma once

#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"
#include "game/gameplay/controller/windows/IHintRulesWindowController.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/SavedGames.h"
#include "game/scene/GameplayScene.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "tests/game/rules/NewGames.h"
#include "tests/game/shell/MenuTest.h"

namespace game {

/// The whole program. Games are started, saved and loaded in their real scene.
struct GameSceneTest : MenuTest {
  /// Starts the program. `addMore` adds further templates to it.
  explicit GameSceneTest(const std::function<void(engine::Templates&)>& addMore = {})
      : MenuTest([&addMore](engine::Templates& templates) {
          AddGameplayScene(templates);
          AddPauseMenuTemplate(templates);
          if (addMore) addMore(templates);
        }) {
    OpenSavedGames();
    // Shortens the tests, which wait for many animations.
    GlobalPrefs_core::Instance().AnimationTimeScale.Set(2);
  }

  static ReadableGame& model() { return static_cast<ReadableGame&>(*GameModelBase_core::Instance()); }

  /// Waits until the requested scene is loaded.
  void load() {
    while (SceneLoader_core::Instance().IsSceneLoading()) wait(0.05);
    wait(0.5);
  }
  void open(const NewGameData& data) {
    SceneLoader_core::Instance().LoadNewGame(data);
    load();
  }
  /// Opens a game and waits for the first player's turn. Another player may begin. Leaves the pages about the rules.
  void openForFirstPlayer(const NewGameData& data) {
    open(data);
    // Another player only begins when the pages have been left.
    const auto isReading = [this] {
      const auto* pages = scene.Find<IHintRulesWindowController>();
      return pages && pages->State() == ViewState::OPENED;
    };
    const auto leavePages = [&] {
      for (; isReading(); wait(1)) {
        scene.Find<ViewControllersManager>()->CurrentPlayerPanelController().ConfirmAction();
      }
    };
    for (; model().GetCurrentPlayerId() != 0; wait(0.05)) {
      leavePages();
      // Another player would wait until the first one has chosen his forum tile.
      if (model().Expects<SelectForumTileTypeFromListE>(0)) open(data);
    }
    wait(3);
    leavePages();
  }
};

}  // namespace game
