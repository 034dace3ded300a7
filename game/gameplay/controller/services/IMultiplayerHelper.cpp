#include "game/gameplay/controller/services/IMultiplayerHelper.h"

#include "game/rules/model/GameModel.h"

namespace game {

IMultiplayerHelper::~IMultiplayerHelper() = default;

void IMultiplayerHelper::SetGameModel(std::unique_ptr<GameModel> /*model*/) {}

}  // namespace game
