#pragma once

#include <array>
#include <optional>

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/gameplay/controller/windows/IInformationAboutPlayersController.h"
#include "game/gameplay/scoring/information/PlayersInformation.h"
#include "game/gameplay/scoring/tables/ScoringInformationController.h"

namespace game {

/// The window about all players: their cards, forum tiles and points, as far as the rules of the game make them public.
class InformationAboutPlayersController : public IInformationAboutPlayersController, public IVisibleView {
public:
  enum class Views { Cards, ForumTiles, Scoring };
  struct Tab {
    engine::Ref<engine::Toggle> Button;
    engine::Ref<engine::Node> Content;
  };
  /// One tab for each member of Views, in the same order.
  std::array<Tab, 3> Tabs;
  /// The signs at both ends of the tabs for the gamepad buttons that turn to the previous and to the next tab.
  std::array<engine::Ref<engine::Node>, 2> TabGamepadIcons;

  void Open(bool animating) override;
  void Refresh() override;

protected:
  void OnCreated() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void showTabs(const ReadableGame& model);
  void open(Views view);
  void turn(int step);
  bool hasSeveralTabs() const;
  Tab& at(Views view) { return Tabs[static_cast<size_t>(view)]; }

  std::optional<Views> activeView;
};

void AddInformationAboutPlayers(engine::Node& screen);

}  // namespace game
