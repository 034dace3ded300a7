#include "game/shell/newgame/LocalGameWindow.h"

#include <algorithm>

#include "game/foundation/NewGameData_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/texts/FillText.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/newgame/MapSelectionWindow.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void LocalGameWindow::OnEnabled() {
  refresh();
  ChoiceWindow::OnEnabled();
}

void LocalGameWindow::refresh() {
  const auto& records = SavedGamesManager::Instance().SavedLocalGamesData();
  while (savedGameSlots.size() < records.size()) {
    engine::Node& node = GameSlotContainer->AddChild("Slot", GameSlotTemplate);
    auto& slot = *node.Find<SavedGameSlot>();
    savedGameSlots.emplace_back(slot);
    add(*slot.Card);
    Listen(slot.DeleteButton->Clicked, &LocalGameWindow::askToDelete);
  }
  for (size_t index = 0; index < records.size(); ++index) savedGameSlots[index]->Setup(records[index]);
  NoPlaceNotice->SetActive(SavedGamesManager::Instance().GetFreeLocalSlotId() == -1);
}

SavedGameSlot* LocalGameWindow::chosenSlot() const {
  const auto* card = CurrentSelected();
  return card ? card->GetNode().Find<SavedGameSlot>() : nullptr;
}

int LocalGameWindow::getSlotId(const SavedGameSlot& slot) const {
  const auto found = std::ranges::find(savedGameSlots, &slot, [](const auto& each) { return each.Get(); });
  return found == savedGameSlots.end() ? -1 : static_cast<int>(found - savedGameSlots.begin());
}

void LocalGameWindow::RefreshButtons() {
  ChoiceWindow::RefreshButtons();
  for (const auto& slot : savedGameSlots) {
    slot->DeleteButton->GetNode().SetActive(slot->Card->IsSelected() && !slot->IsEmpty());
  }
  const auto* slot = chosenSlot();
  if (!slot) return;
  using enum LocalizationHelper_core::ConfirmButtonTextType;
  ConfirmCaption->Setup(slot->IsEmpty() ? NewGame : slot->SavedGameData().IsFinished ? SeeResults : LoadGame);
}

void LocalGameWindow::OnConfirmButtonClicked() {
  const auto* slot = chosenSlot();
  if (!slot) return ChoiceWindow::OnConfirmButtonClicked();
  // Drops the settings that were chosen for an earlier game.
  NewGameData_core::ResetInstance();
  RememberSelection(*slot);
  auto& games = SavedGamesManager::Instance();
  if (!slot->IsEmpty()) {
    const auto& file = slot->SavedGameData().GameModelJsonFileName;
    return SceneLoader_core::Instance().LoadSavedGame(games.GetIdOfLocalFile(file));
  }
  games.SetCurrendOpenedId(getSlotId(*slot));
  SwitchToWindow(MapSelectionWindow.Get(), NetworkModeParameter::Of(GameNetworkMode::Local));
}

void LocalGameWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  if (buttonType != ActionType::Delete) return ChoiceWindow::onControllerButtonDown(buttonType, controllerId);
  const auto* slot = chosenSlot();
  if (!slot || slot->IsEmpty() || !PadlinkDozezInputManager::Instance().CanControllerButtonsBeProceededInWindows()) {
    return;
  }
  FxSingleton_core::Instance().PlayFx(SoundType::Click);
  askToDelete();
}

/// Asks whether to delete the game of the chosen slot, the only one with a delete button.
void LocalGameWindow::askToDelete() {
  const auto* slot = chosenSlot();
  if (!slot || slot->IsEmpty()) return;
  std::string name = slot->SavedGameData().SaveName;
  if (name.starts_with("LKey_")) name = Translate(name);
  // Local games have no names of their own.
  if (name.empty()) name = slot->GameSlotName->Text();
  PopUpWindowWithMessage::ShowDeletePopUp(
      name, engine::BoundTo(*this, [this](bool confirmed) { deleteCurrentSelectedSlot(confirmed); }));
}

void LocalGameWindow::deleteCurrentSelectedSlot(bool confirmed) {
  const auto* slot = chosenSlot();
  if (confirmed && slot) {
    SavedGamesManager::Instance().DeleteLocalSavedGame(slot->SavedGameData().GameModelJsonFileName);
    refresh();
    RefreshButtons();
  }
  SelectDefaultSelectable();
}

}  // namespace game
