#include "game/shell/menu/LanguageSettingsDetector_core.h"

#include "engine/scene/Scene.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/shell/settings/SelectLanguageWindow.h"

namespace game {

void LanguageSettingsDetector_core::OnStarted() {
  auto& navigator = *GetNode().Find<MainMenuNavigator_core>();
  if (GlobalPrefs_core::Instance().IsAnyLanguageSet() || !navigator.IsMainMenuCurrentlyOpened()) return;
  navigator.SwitchFromDefaultScreenToWindow(GetScene().Find<SelectLanguageWindow>(engine::Search::All));
}

}  // namespace game
