#pragma once

#include <array>

#include "engine/interface/Button.h"
#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/panels/ITopLeftPanelController.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// What the panel on the left can show. The map leaves the board free, but for what it shall look like.
enum class LeftPage : int32_t { Players, PersonalPoints, Log, Provinces, Map };
constexpr size_t LeftPages = 5;

/// Shows one page at a time. One that the game has switched to is left again, unless the player has chosen another
/// one meanwhile.
class TopLeftPanelController : public engine::Component, public ITopLeftPanelController {
public:
  struct Page {
    engine::Ref<engine::Toggle> Button;
    /// None until its room has put it there.
    engine::Ref<engine::Node> Content;
  };
  std::array<Page, LeftPages> Pages;
  /// Shows the last moves on the board once more.
  engine::Ref<engine::Button> Replay;

  /// An empty place for that page, which its room fills in.
  engine::Node& AddPage(LeftPage page);

  void ShowPanelAndHideOld(LeftPage page);
  void OpenNextView() { turnPage(1); }
  void OpenPrevView() { turnPage(-1); }
  LeftPage Current() const { return current; }

  void ShowPlayersPanel() { switchTo(LeftPage::Players); }
  void ShowProvinces() override { switchTo(LeftPage::Provinces); }
  void ShowPersonalPoints() override { switchTo(LeftPage::PersonalPoints); }
  void BackToLastViewIfNeeded() override;

protected:
  void OnCreated() override;
  void OnStarted() override;
  void OnUpdate() override;

private:
  void switchTo(LeftPage page);
  void turnPage(int step);
  Page& at(LeftPage page) { return Pages[static_cast<size_t>(page)]; }

  LeftPage current = LeftPage::Players;
  LeftPage lastActive = LeftPage::Players;
  bool isAutomatic = false;
  /// Whose turn it was when the map was chosen.
  int32_t mapPlayer = -1;
};

/// Below its area, with its buttons.
TopLeftPanelController& AddTopLeftPanel(engine::Node& screen);

}  // namespace game
