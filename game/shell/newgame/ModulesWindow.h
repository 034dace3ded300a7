#pragma once

#include <map>

#include "engine/interface/DropDown.h"
#include "engine/interface/Toggle.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/Modules.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/newgame/NetworkModeParameter.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"

namespace game {

class ModuleSlot;

/// The third step to a new game: the user chooses its rule modules. The choice is the same for local games and online
/// rooms. At first it is that of the last local game.
class ModulesWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<MainMenuWindowTemplate_core> PlayersSelectionWindow;
  /// The window that follows for an online game. May be missing.
  engine::Ref<MainMenuWindowTemplate_core> RoomSettingsWindow;

  engine::Ref<ConfirmButtonSetup> ConfirmCaption;
  std::map<Modules, engine::Ref<engine::Toggle>> Toggles;
  /// Chooses between the fish markets by the sea and in the mountains.
  engine::Ref<engine::DropDown> FishMarketDropdown;
  std::vector<engine::Ref<ModuleSlot>> ModuleSlots;

  const game::RulesDataContainer& RulesDataContainer() const { return rules; }

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;

private:
  void setTogglesAndDropdown();
  void change(Modules module, bool enabled);
  void changeFishMarket(int option);
  /// Adjusts modules that depend on others: the additional forum tiles need the forum, and team play needs the Venus
  /// deck.
  void adjustDependentModules();
  void showHelpOfSelected();

  game::RulesDataContainer rules{};
  /// Whether the Venus deck was active before team play activated it.
  bool venusDeckActiveBeforeTeamPlay = false;
  NetworkModeParameter gameNetworkModeType;
};

}  // namespace game
