/*
 * Edits a private copy of the rules, `rules`, through toggles and a drop-down. A change of a
 * toggle goes into `rules`, is corrected for modules that depend on each other, and is then shown
 * on all controls. Showing uses only quiet setters, so that a control set by code doesn't start
 * another change. The choice goes to NewGameData when the user confirms, and the network mode then
 * decides which window follows.
 */
#include "game/shell/newgame/ModulesWindow.h"

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/maps/RulesModulesDataHelper.h"
#include "game/rules/model/NewGameData.h"
#include "game/shell/newgame/LastGame.h"
#include "game/shell/newgame/ModuleSlot.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

namespace {

/// The options of the drop-down, in their order.
constexpr Modules FishMarkets[] = {Modules::FishMarketCaostal, Modules::FishMarketMountainside};

}  // namespace

void ModulesWindow::OnCreated() {
  MainMenuWindowTemplate_core::OnCreated();
  // The rules are loaded here and not in OnEnabled, so that a choice isn't overwritten when the
  // user comes back from a later window. They are adjusted at once, because nothing else checks
  // the loaded set before it is shown.
  rules = RulesOfLastGame();
  adjustDependentModules();
  for (const auto& [module, toggle] : Toggles) {
    Listen(toggle->Changed, [this, module = module](bool on) { change(module, on); });
  }
  Listen(FishMarketDropdown->Changed, &ModulesWindow::changeFishMarket);
  for (const auto& slot : ModuleSlots) {
    Listen(slot->HelpButton->Clicked, [this, slot] {
      ViewSpecificRuleLocalizationKey = slot->RulebookKey;
      OnHelpButtonClicked();
    });
  }
}

void ModulesWindow::OnEnabled() {
  gameNetworkModeType.Read(showParameters());
  std::vector<engine::DropDown::Option> options;
  // The index of an option is the index in FishMarkets, which changeFishMarket relies on. The
  // options are filled before setTogglesAndDropdown selects one of them by its index.
  for (const auto market : FishMarkets) options.push_back({LocalizationHelper::GetLocalizedModuleShortName(market)});
  FishMarketDropdown->SetOptions(std::move(options));
  setTogglesAndDropdown();
  ConfirmCaption->Setup(LocalizationHelper_core::ConfirmButtonTextType::Next);
  MainMenuWindowTemplate_core::OnEnabled();
  for (const auto& slot : ModuleSlots) {
    slot->HelpButton->SetInteractable(hasRulebook());
    slot->HelpSign->SetActive(hasRulebook());
  }
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnCurrentSelectableComponentChanged,
                     &ModulesWindow::showHelpOfSelected);
}

/// Lets the controls show the rules, without raising the controls' events.
void ModulesWindow::setTogglesAndDropdown() {
  using Helper = RulesModulesDataHelper;
  for (const auto& [module, toggle] : Toggles) toggle->SetOnQuietly(Helper::IsEnabled(rules, module));
  Toggles.at(Modules::ExtraForumTiles)->SetInteractable(Helper::IsEnabled(rules, Modules::ForumTabelum));
  // The Venus deck is locked during team play, because adjustDependentModules would switch it on
  // again anyway.
  Toggles.at(Modules::VenusDeck)->SetInteractable(!Helper::IsEnabled(rules, Modules::TeamPlay));
  FishMarketDropdown->SetInteractable(Helper::IsEnabled(rules, Modules::FishMarket));
  // Only the second option is set here. The way back to option 0 is the user's own choice in the
  // drop-down or the reset in change().
  if (Helper::IsEnabled(rules, Modules::FishMarketMountainside)) FishMarketDropdown->SetValueQuietly(1);
}

void ModulesWindow::change(Modules module, bool enabled) {
  const bool isTeamPlay = module == Modules::TeamPlay;
  // The state of the deck has to be remembered before adjustDependentModules switches it on.
  // Example: with the deck off, team play on stores false and activates the deck; team play off
  // then writes the false back.
  if (isTeamPlay && enabled) {
    venusDeckActiveBeforeTeamPlay = RulesModulesDataHelper::IsEnabled(rules, Modules::VenusDeck);
  }
  // The toggle stands for the fish market in general, but the rules take one of its kinds. So the
  // first kind is used, and the drop-down goes back to option 0 to match.
  if (module == Modules::FishMarket) {
    module = FishMarkets[0];
    FishMarketDropdown->SetValueQuietly(0);
  }
  RulesModulesDataHelper::SetEnabled(rules, module, enabled);
  if (isTeamPlay && !enabled) {
    RulesModulesDataHelper::SetEnabled(rules, Modules::VenusDeck, venusDeckActiveBeforeTeamPlay);
  }
  adjustDependentModules();
  setTogglesAndDropdown();
}

void ModulesWindow::adjustDependentModules() {
  using Helper = RulesModulesDataHelper;
  // Switching the forum on again doesn't bring the extra tiles back, unlike the Venus deck after
  // team play.
  if (!Helper::IsEnabled(rules, Modules::ForumTabelum)) Helper::SetEnabled(rules, Modules::ExtraForumTiles, false);
  if (Helper::IsEnabled(rules, Modules::TeamPlay)) Helper::SetEnabled(rules, Modules::VenusDeck, true);
}

void ModulesWindow::changeFishMarket(int option) {
  RulesModulesDataHelper::SetEnabled(rules, FishMarkets[option], true);
  setTogglesAndDropdown();
}

/// Makes the rulebook open at the group of modules in which the selected control is.
void ModulesWindow::showHelpOfSelected() {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  const auto* slot = selected ? selected->GetNode().FindAbove<ModuleSlot>() : nullptr;
  // If nothing is selected, or the selected control is outside the slots, the last key stays.
  if (slot) ViewSpecificRuleLocalizationKey = slot->RulebookKey;
}

void ModulesWindow::OnConfirmButtonClicked() {
  // The rules are stored before the switch, so that the next window finds them. They are stored
  // even if there is no window to switch to.
  NewGameData::Instance().RulesDataContainer = rules;
  const bool isOnline = gameNetworkModeType.Get() == GameNetworkMode::Online;
  auto* next = isOnline ? RoomSettingsWindow.Get() : PlayersSelectionWindow.Get();
  if (next) SwitchToWindow(next);
}

}  // namespace game
