#include "game/windows/popups/PopUpWindowPlayerSelectIconWithTeam.h"

namespace game {

namespace {

constexpr size_t MostTeamsWithoutSplitter = 2;

}  // namespace

void PopUpWindowPlayerSelectIconWithTeam::OnCreated() {
  PopUpWindow::OnCreated();
  for (const auto& team : Teams) {
    for (const auto& button : {team->PlayerColorButton1, team->PlayerColorButton2}) {
      Listen(button->OnPlayerColorButtonClicked, [this](PlayerColor color, GroupColor group) {
        selectedColor = color;
        selectedGroup = group;
        OnConfirmButtonClicked();
      });
    }
  }
}

void PopUpWindowPlayerSelectIconWithTeam::Show(std::vector<TeamData> teamData, ColorHandler handler) {
  showWhenFree([this, teamData = std::move(teamData), handler = std::move(handler)] { showNow(teamData, handler); });
}

void PopUpWindowPlayerSelectIconWithTeam::showNow(const std::vector<TeamData>& teamData, ColorHandler handler) {
  for (size_t index = 0; index < Teams.size(); ++index) {
    const bool isShown = index < teamData.size();
    Teams[index]->GetNode().SetActive(isShown);
    if (isShown) Teams[index]->Setup(teamData[index]);
  }
  if (Splitter) Splitter->SetActive(teamData.size() > MostTeamsWithoutSplitter);
  selectedColor = {};
  selectedGroup = {};
  showWindow(DefaultAnchorPosition, [this, handler = std::move(handler)](bool confirmed) {
    if (handler) handler(confirmed, selectedColor, selectedGroup);
  });
}

void PopUpWindowPlayerSelectIconWithTeam::SelectDefaultSelectable() {
  if (DefaultSelectable) DefaultSelectable->Enter(NavigationDirection::INVALID);
}

}  // namespace game
