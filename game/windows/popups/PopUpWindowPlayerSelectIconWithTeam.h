#pragma once

#include "game/windows/popups/ChooseSymbolTeam.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Lets a player choose his team and his colour in it.
class PopUpWindowPlayerSelectIconWithTeam : public PopUpWindow {
public:
  static PopUpWindowPlayerSelectIconWithTeam& Instance() {
    return instance<PopUpWindowPlayerSelectIconWithTeam>("Popup ChooseSymbolTeam");
  }
  static bool IsAnyInstanceLive() { return live<PopUpWindowPlayerSelectIconWithTeam>() != nullptr; }

  /// Both colours are Invalid when the player has cancelled.
  using ColorHandler = std::function<void(bool userConfirmedAction, PlayerColor selectedColor, GroupColor groupColor)>;
  /// The player may have a colour already.
  void Show(std::vector<TeamData> teamData, ColorHandler handler, PlayerColor own = {});

  std::vector<engine::Ref<ChooseSymbolTeam>> Teams;
  /// Stands between many teams.
  engine::Ref<engine::Node> Splitter;
  engine::Ref<SelectableComponent> DefaultSelectable;

protected:
  void OnCreated() override;
  void SelectDefaultSelectable() override;

private:
  void showNow(const std::vector<TeamData>& teamData, ColorHandler handler, PlayerColor own);

  PlayerColor selectedColor{};
  GroupColor selectedGroup{};
};

}  // namespace game
