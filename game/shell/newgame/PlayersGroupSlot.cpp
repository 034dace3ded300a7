#include "game/shell/newgame/PlayersGroupSlot.h"

#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

void GroupSlot::SetName(size_t teamNumber) {
  HeaderText->SetText(FillText(LanguageManager::GetLocalized("LKey_Team"), {std::to_string(teamNumber)}));
}

}  // namespace game
