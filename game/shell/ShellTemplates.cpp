#include "game/shell/ShellTemplates.h"

#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MenuScene.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "game/windows/popups/PopUpTemplates.h"

namespace game {

void AddShellTemplates(engine::Templates& templates) {
  AddPopUpTemplates(templates);
  AddSceneLoaderTemplate(templates);
  AddMenuScene(templates);
  AddPauseMenuTemplate(templates);
}

}  // namespace game
