/*
 * Writes the translated name of a team, including its number, into the header.
 */
#include "game/shell/newgame/PlayersGroupSlot.h"

#include "game/services/texts/FillText.h"

namespace game {

void GroupSlot::SetName(size_t teamNumber) {
  HeaderText->SetText(Translate("LKey_Team", {std::to_string(teamNumber)}));
}

}  // namespace game
