#include "game/windows/popups/ChooseSymbolTeam.h"

#include <algorithm>

#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/LogicConsts.h"
#include "game/services/texts/FillText.h"

namespace game {

void ChooseSymbolTeam::Setup(const TeamData& teamData) {
  if (Header) {
    Header->SetText(Translate("LKey_Team", {std::to_string(teamData.TeamId + 1)}));
  }
  const bool hasRoom = teamData.UsedSlotIds.size() < LogicConsts::PlayersInTeam;
  const auto colors = EnumsLogic::ToPlayerColors(teamData.GroupColor);
  const std::array buttons{PlayerColorButton1, PlayerColorButton2};
  for (size_t index = 0; index < buttons.size() && index < colors.size(); ++index) {
    const bool isTaken = std::ranges::find(teamData.UsedColors, colors[index]) != teamData.UsedColors.end();
    if (!buttons[index]) continue;
    buttons[index]->Setup(colors[index], teamData.GroupColor, hasRoom && !isTaken);
  }
}

}  // namespace game
