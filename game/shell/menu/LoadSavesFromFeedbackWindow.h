#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/TextField.h"
#include "game/services/web/FeedbackSaveDownloader.h"

namespace game {

/// For developers: opens the game that came with a player's message, by the message's number.
class LoadSavesFromFeedbackWindow : public engine::Component {
public:
  engine::Ref<engine::TextField> LoadSaveInputField;
  engine::Ref<engine::Button> LoadSaveButton;
  /// The button that opens the game that was downloaded last.
  engine::Ref<engine::Button> LoadLastSaveButton;
  engine::Ref<FeedbackSaveDownloader> Downloader;

protected:
  void OnCreated() override;

private:
  void load();
};

}  // namespace game
