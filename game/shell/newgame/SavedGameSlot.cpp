#include "game/shell/newgame/SavedGameSlot.h"

#include <fmt/chrono.h>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/texts/PictureInText.h"

namespace game {

namespace {

/// In the time of this device.
std::string dateOf(int64_t milliseconds) {
  const auto time = static_cast<std::time_t>(milliseconds / 1000);
  std::tm local{};
  localtime_r(&time, &local);
  return fmt::format("{:%d/%m/%Y %H:%M}", local);
}

}  // namespace

void SavedGameSlot::Setup(const game::SavedGameData& record) {
  data = record;
  EmptyPart->SetActive(IsEmpty());
  GamePart->SetActive(!IsEmpty());
  DeleteButton->GetNode().SetActive(!IsEmpty() && Card->IsSelected());
  if (IsEmpty()) return;
  GameFinishedLabel->SetActive(data.IsFinished);
  GameSlotName->SetText(
      Enumerate({LocalizationHelper::GetLocalizedMapName(data.SaveMap),
                 WithHeadline(LanguageManager::GetLocalized("LKey_Round"), std::to_string(data.Round))}));
  MapImage->SetPicture(SpritesManager::GetSpriteForMapSquare(data.SaveMap));
  Players->SetText(fmt::format("{} {}", PictureInText("ic_player"), data.PlayersData.size()));
  SaveDate->SetText(dateOf(data.LastSavedDate));
  if (data.RulesDataContainer) {
    ActiveModulesView->Setup(*data.RulesDataContainer);
  } else {
    ActiveModulesView->Clear();
  }
}

}  // namespace game
