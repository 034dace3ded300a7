#include "game/shell/menu/LoadSavesFromFeedbackWindow.h"

#include "game/foundation/SavedGamesManager.h"
#include "game/shell/loading/SceneLoader_core.h"

namespace game {

void LoadSavesFromFeedbackWindow::OnCreated() {
  Listen(LoadSaveButton->Clicked, [this] { Downloader->DownloadFeedbackSave(LoadSaveInputField->Text()); });
  Listen(Downloader->OnFeedbackSaveDownloaded, &LoadSavesFromFeedbackWindow::load);
  Listen(LoadLastSaveButton->Clicked, &LoadSavesFromFeedbackWindow::load);
}

void LoadSavesFromFeedbackWindow::load() {
  if (!Downloader->FeedbackSaveExists()) return;
  SceneLoader_core::Instance().LoadSavedGame(SavedGamesManager::FeedbackSaveSlotId);
}

}  // namespace game
