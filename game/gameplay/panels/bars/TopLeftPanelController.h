#pragma once

#include <array>

#include "engine/interface/Toggle.h"
#include "game/gameplay/controller/panels/ITopLeftPanelController.h"
#include "game/windows/input/ActionType.h"

namespace game {

/// The pages of the left panel. The page Map only has options of the board, and covers little of the board.
enum class LeftPage : int32_t { Players, PersonalPoints, Log, Provinces, Map };
constexpr size_t LeftPages = 5;

/// The left panel, which shows one page at a time. An input state (the code for one kind of decision) can switch to a
/// page and later back, unless the player has chosen another page meanwhile.
class TopLeftPanelController : public engine::Component, public ITopLeftPanelController {
public:
  struct Page {
    engine::Ref<engine::Toggle> Button;
    /// The node with the contents of the page. Null until AddPage was called for the page.
    engine::Ref<engine::Node> Content;
  };
  std::array<Page, LeftPages> Pages;

  /// Adds an empty page. The caller builds its contents.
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

private:
  void switchTo(LeftPage page);
  void turnPage(int step);
  Page& at(LeftPage page) { return Pages[static_cast<size_t>(page)]; }

  LeftPage current = LeftPage::Players;
  LeftPage lastActive = LeftPage::Players;
  bool isAutomatic = false;
};

/// Adds the left panel with the buttons for its pages. The pages themselves are added by AddPage.
TopLeftPanelController& AddTopLeftPanel(engine::Node& screen);

}  // namespace game
