#include "game/shell/menu/MenuWindowsGameplayNavigator.h"

#include "game/shell/menu/MenuWindows.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void MenuWindowsGameplayNavigator::Show(WindowToLoad windowToLoad, const WindowParameters& parameters) {
  auto* window = FindWindow(windowToLoad);
  if (!window) return PopUpWindowWithMessage::ShowNotFeatureImpelementedPopUp();
  MainCanvasGroup->SetBlocksHits(true);
  MainCanvasGroup->SetInteractable(true);
  SwitchFromDefaultScreenToWindow(window, parameters);
}

void MenuWindowsGameplayNavigator::Close() {
  CloseCurrentlyOpenedWindow();
  MainCanvasGroup->SetBlocksHits(false);
  MainCanvasGroup->SetInteractable(false);
  OnMenuClose();
}

void MenuWindowsGameplayNavigator::SwitchToDefaultScreenFromWindow(MainMenuWindowTemplate_core* /*window*/) {
  Close();
}

MenuWindowsGameplayNavigator& AddGameplayMenu(engine::Node& canvas) {
  engine::Node& layer = look::AddLayer(canvas, "Menu");
  auto& navigator = layer.Add<MenuWindowsGameplayNavigator>();
  navigator.MainCanvasGroup = layer.Add<engine::ElementGroup>();
  navigator.MainCanvasGroup->SetBlocksHits(false);
  navigator.MainCanvasGroup->SetInteractable(false);
  navigator.MenuOverlay = AddMenuOverlay(layer);
  AddMenuWindows(layer, navigator);
  return navigator;
}

}  // namespace game
