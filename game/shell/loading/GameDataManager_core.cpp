#include "game/shell/loading/GameDataManager_core.h"

#include "game/foundation/SavedGamesManager.h"
#include "game/rules/model/GameModel.h"

namespace game {

void GameDataManager_core::MakeAutoSave() {
  const auto* model = GameModelBase_core::Instance();
  const auto* played = dynamic_cast<const GameModel*>(model);
  if (!model || (played && played->GameModeType() == GameModeType::Tutorial)) return;
  auto& games = SavedGamesManager::Instance();
  if (model->GameNetworkMode() == GameNetworkMode::Online) {
    games.SaveMultiGameModel(*model);
  } else if (games.CurrentOpenedGameId() == -1) {
    games.SaveLocalGameModelOnFreeSlot(*model);
  } else {
    games.SaveLocalGameModelOnSlot(*model, games.CurrentOpenedGameId());
  }
}

}  // namespace game
