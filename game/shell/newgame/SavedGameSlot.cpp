#include "game/shell/newgame/SavedGameSlot.h"

#include <fmt/format.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/Moments.h"
#include "game/services/texts/PictureInText.h"

namespace game {

void SavedGameSlot::Setup(const game::SavedGameData& record) {
  data = record;
  EmptyPart->SetActive(IsEmpty());
  GamePart->SetActive(!IsEmpty());
  DeleteButton->GetNode().SetActive(!IsEmpty() && Card->IsSelected());
  if (IsEmpty()) return;
  GameFinishedLabel->SetActive(data.IsFinished);
  GameSlotName->SetText(Enumerate({LocalizationHelper::GetLocalizedMapName(data.SaveMap),
                                   WithHeadline(Translate("LKey_Round"), std::to_string(data.Round))}));
  MapImage->SetPicture(SpritesManager::GetSpriteForMapSquare(data.SaveMap));
  Players->SetText(fmt::format("{} {}", PictureInText("ic_player"), data.PlayersData.size()));
  SaveDate->SetText(DateAndTime(data.LastSavedDate));
  if (data.RulesDataContainer) {
    ActiveModulesView->Setup(*data.RulesDataContainer);
  } else {
    ActiveModulesView->Clear();
  }
}

}  // namespace game
