#pragma once

#include <map>
#include <vector>

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/windows/popups/PopUpWindow.h"

namespace engine {
class Templates;
}

namespace game {

/// What the user can choose while the game pauses.
enum class PauseMenuButton {
  MainMenu,
  StartAgain,
  Lobby,
  Replay,
  Achievements,
  Rulebook,
  Feedback,
  Settings,
  Ranking,
  Exit,
};

/// The menu of a paused game. It raises OnButtonClicked for the choice and closes; subscribers do the rest.
class PauseMenuWindow : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "PopUp Pause Menu";
  static PauseMenuWindow& Instance() { return instance<PauseMenuWindow>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<PauseMenuWindow>() != nullptr; }

  /// Each button may be missing. The cancel button continues the game.
  std::map<PauseMenuButton, engine::Ref<engine::Button>> Buttons;
  /// The canvases that are hidden while the menu is open.
  std::vector<engine::Ref<engine::Canvas>> CanvasesToHideWhenPauseIsActive;

  engine::Event<void(PauseMenuButton)> OnButtonClicked;
  engine::Event<void()> OnCancelClicked;
  engine::Event<void()> OnMenuClosed;
  engine::Event<void()> OnShowed;

  void Show(bool multiplayerGame, bool replayAvailable);
  void Close() override;
  void OnCancelButtonClicked() override;

protected:
  void OnCreated() override;
  void onButtonDown(ActionType action) override;

private:
  void show(PauseMenuButton button, bool visible);
  void showOtherCanvases(bool visible);
};

void AddPauseMenuTemplate(engine::Templates& templates);

}  // namespace game
