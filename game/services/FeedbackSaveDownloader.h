#pragma once

#include <future>
#include <string>

#include "engine/network/HttpClient.h"
#include "engine/scene/Event.h"

namespace game {

class SaveDataHandler_core;

/// Fetches the game that a player sent with a report, so that developers can open it like a saved one: it has the slot
/// SavedGamesManager::FeedbackSaveSlotId.
class FeedbackSaveDownloader {
public:
  FeedbackSaveDownloader(engine::HttpClient& http, SaveDataHandler_core& store) : http(http), store(store) {}

  /// Does nothing while a download is under way.
  void DownloadFeedbackSave(std::string_view feedbackId);
  /// Takes the answer when it is there. To be called in every frame.
  void Update();
  bool FeedbackSaveExists() const;

  /// After a game has come and is stored.
  engine::Event<void()> OnFeedbackSaveDownloaded;

private:
  bool save(const engine::HttpResponse& response);

  engine::HttpClient& http;
  SaveDataHandler_core& store;
  std::future<engine::HttpResponse> download;
};

}  // namespace game
