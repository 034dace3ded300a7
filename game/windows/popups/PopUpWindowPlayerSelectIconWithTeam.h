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

  /// Called with the chosen colour and its team. Both are Invalid if the player has cancelled.
  using ColorHandler = std::function<void(bool userConfirmedAction, PlayerColor selectedColor, GroupColor groupColor)>;
  /// Asks the player for a team and a colour.
  void Show(std::vector<TeamData> teamData, ColorHandler handler);

  std::vector<engine::Ref<ChooseSymbolTeam>> Teams;
  /// The node that separates the teams. It is only shown if there are more than two teams.
  engine::Ref<engine::Node> Splitter;
  engine::Ref<SelectableComponent> DefaultSelectable;

protected:
  void OnCreated() override;
  void SelectDefaultSelectable() override;

private:
  void showNow(const std::vector<TeamData>& teamData, ColorHandler handler);

  PlayerColor selectedColor{};
  GroupColor selectedGroup{};
};

}  // namespace game
