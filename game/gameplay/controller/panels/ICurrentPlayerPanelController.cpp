#include "game/gameplay/controller/panels/ICurrentPlayerPanelController.h"

namespace game {

ICurrentPlayerPanelController::~ICurrentPlayerPanelController() = default;

std::vector<StorehouseGoodStatus> ICurrentPlayerPanelController::GetStorageGoodList(int32_t /*playerId*/,
                                                                                    Entity /*storehouse*/) const {
  return {};
}

}  // namespace game
