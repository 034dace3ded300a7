#pragma once

#include <string>

#include "game/services/web/DozezServerConnectionManager_core.h"

namespace game {

/// Fetches the game that a player sent with a report, so that developers can open it like a saved one: it has the slot
/// SavedGamesManager::FeedbackSaveSlotId.
class FeedbackSaveDownloader : public DozezServerConnectionManager_core {
public:
  /// Does nothing while a download is under way.
  void DownloadFeedbackSave(std::string feedbackId);
  bool FeedbackSaveExists() const;

  /// After a game has come and is stored.
  engine::Event<void()> OnFeedbackSaveDownloaded;

protected:
  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  bool save(const engine::HttpResponse& response);

  std::string feedbackId;
};

}  // namespace game
