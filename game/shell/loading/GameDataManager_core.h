#pragma once

#include <future>
#include <vector>

#include "engine/scene/Event.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/shell/loading/ScriptableSaveMode.h"

namespace engine {
class Scene;
}

namespace game {

/// Saves the open game by itself: an online game in its own place, a local one on the slot that it has, or on a free
/// one. The tutorial is not saved: it must not take the place of a real game.
class GameDataManager_core {
public:
  explicit GameDataManager_core(engine::Scene& scene);
  static GameDataManager_core& Instance();

  /// At once or in the background, whichever suits this platform.
  void MakeAutoSave();
  /// False when the game should be safe now and is not.
  bool MakeAutoSaveSync();
  /// The game goes on while another thread writes a copy of it down.
  void MakeAutoSaveAsync();
  /// Waits for the saves in the background. They belong to the open game: ask for this before it is left.
  void FinishSaves();

private:
  struct BackgroundSave {
    /// Later saves have higher ones.
    int Number;
    std::future<SavedGamesManager::ModelText> Text;
  };

  static GameModelBase_core* gameToSave();
  static bool write(const GameModelBase_core& model, std::string_view text);
  void finish(BackgroundSave& save);
  void finishReadySaves();

  const SaveMode_core saveMode;
  std::vector<BackgroundSave> running;
  int lastNumber = 0;
  int newestWritten = 0;
  engine::Subscription frames;
};

}  // namespace game
