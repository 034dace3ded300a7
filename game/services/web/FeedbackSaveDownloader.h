#pragma once

#include <string>

#include "game/services/web/DozezServerConnectionManager_core.h"

namespace game {

/// Downloads the game that was attached to a player's report. Developers can then open it like a saved game, in the
/// slot SavedGamesManager::FeedbackSaveSlotId.
class FeedbackSaveDownloader : public DozezServerConnectionManager_core {
public:
  /// Starts a download, unless one is running.
  void DownloadFeedbackSave(std::string feedbackId);
  bool FeedbackSaveExists() const;

  /// Raised when a game was downloaded and stored.
  engine::Event<void()> OnFeedbackSaveDownloaded;

protected:
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  bool save(const engine::HttpResponse& response);

  std::string feedbackId;
};

}  // namespace game
