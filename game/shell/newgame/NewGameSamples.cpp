/*
 * Registers samples that open the windows for a new game, each in a certain state. Where a window
 * needs data, the sample first writes it to a shared singleton, NewGameData or SavedGamesManager,
 * and then opens the window. What a sample writes there stays after it, so a sample has to set all
 * that it relies on.
 */
#include "game/catalogue/maps/RulesModulesDataHelper.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/ReadableGame.h"
#include "game/shell/ShellTemplates.h"
#include "game/shell/newgame/LocalGameWindow.h"
#include "game/shell/newgame/MapSelectionWindow.h"
#include "game/shell/newgame/ModulesWindow.h"
#include "game/shell/newgame/PlayersSelectionWindow.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

template <typename Window>
void open(engine::Node& menu) {
  // The menu node itself must carry the navigator, while the window may be anywhere below it.
  menu.Find<MainMenuNavigator_core>()->SwitchFromDefaultScreenToWindow(menu.FindBelow<Window>(engine::Search::All));
}

void prepare(std::initializer_list<Modules> modules) {
  auto& data = NewGameData::Instance();
  data.MapName = MapName::Hellas;
  // Starts from new rules, so that no module of an earlier sample stays active. The defaults come
  // first, and the given modules are switched on over them; an empty list leaves the defaults.
  auto& rules = data.RulesDataContainer.emplace();
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  for (const auto module : modules) RulesModulesDataHelper::SetEnabled(rules, module, true);
}

/// Chooses the first slot after a second, when the window has its cards.
void chooseFirstSlot(engine::Node& menu) {
  auto& window = *menu.FindBelow<LocalGameWindow>(engine::Search::All);
  // The routine keeps a reference to the window, which must therefore still exist after the
  // second.
  menu.Find<MainMenuNavigator_core>()->StartRoutine(
      engine::Later(engine::Seconds(1), [&window] { window.SelectFirst(); }));
}

}  // namespace

void AddNewGameSamples(Samples& samples) {
  const auto add = [&](std::string name, Samples::Show show) { samples.Add("Scenes/Menu", std::move(name), show); };
  add("LocalGame, all slots free", open<LocalGameWindow>);
  samples.Add("Scenes/Menu", "LocalGame", {.Expects = engine::ComponentTypes::Of<SelectCardFromHandE>()},
              [](engine::Node& menu) {
                // Saves the running game in slots 0 and 2, which leaves slot 1 free between two
                // taken ones. A current game model has to exist, since it is dereferenced.
                auto& games = SavedGamesManager::Instance();
                games.SaveLocalGameModelOnSlot(*GameModelBase_core::Instance(), 0);
                games.SaveLocalGameModelOnSlot(*GameModelBase_core::Instance(), 2);
                open<LocalGameWindow>(menu);
                chooseFirstSlot(menu);
              });
  samples.Add("Scenes/Menu", "LocalGame, no slot free", {.Expects = engine::ComponentTypes::Of<EndGameFlagE>()},
              [](engine::Node& menu) {
                auto& games = SavedGamesManager::Instance();
                for (int slot = 0; slot < SavedGamesManager::MaxSavedGamesCount; ++slot) {
                  games.SaveLocalGameModelOnSlot(*GameModelBase_core::Instance(), slot);
                }
                open<LocalGameWindow>(menu);
              });
  add("MapSelection", open<MapSelectionWindow>);
  add("Modules", [](engine::Node& menu) {
    // The map is enough here, because ModulesWindow takes its rules from the last game and not
    // from NewGameData.
    NewGameData::Instance().MapName = MapName::Hellas;
    open<ModulesWindow>(menu);
  });
  add("Players", [](engine::Node& menu) {
    prepare({});
    open<PlayersSelectionWindow>(menu);
  });
  add("Players in teams", [](engine::Node& menu) {
    // The Venus deck is named explicitly, because this path doesn't go through ModulesWindow,
    // which would add it to team play.
    prepare({Modules::TeamPlay, Modules::VenusDeck});
    open<PlayersSelectionWindow>(menu);
  });
}

}  // namespace game
