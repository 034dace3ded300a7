#include "game/gameplay/controller/services/IMultiplayerHelper.h"

#include "game/rules/model/GameModel.h"

namespace game {

void IMultiplayerHelper::StandIn::SetGameModel(std::unique_ptr<GameModel> /*model*/) {}

}  // namespace game
